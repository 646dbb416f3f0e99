namespace Quorel.Engine.Assets;

/// <summary>The published FNV-1 checksums: multiply first, then mix the byte in.</summary>
public static class Fnv
{
    /// <summary>The checksum of no bytes, with which every other begins.</summary>
    public const ulong Start64 = 14695981039346656037;

    /// <param name="hash">The checksum of the bytes before these.</param>
    public static ulong Hash64(ReadOnlySpan<byte> bytes, ulong hash = Start64)
    {
        foreach (byte value in bytes) hash = hash * 1099511628211 ^ value;
        return hash;
    }

    /// <summary>Returns the checksum of the rest of a stream.</summary>
    public static ulong Hash64(Stream stream)
    {
        ulong hash = Start64;
        byte[] buffer = new byte[1 << 16];
        for (int count; (count = stream.Read(buffer)) > 0;) hash = Hash64(buffer.AsSpan(0, count), hash);
        return hash;
    }

    public static uint Hash32(ReadOnlySpan<byte> bytes)
    {
        uint hash = 2166136261;
        foreach (byte value in bytes) hash = hash * 16777619 ^ value;
        return hash;
    }
}
