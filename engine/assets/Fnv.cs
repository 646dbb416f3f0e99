namespace Quorel.Engine.Assets;

/// <summary>The published FNV-1 checksums: multiply first, then mix the byte in.</summary>
public static class Fnv
{
    public static ulong Hash64(ReadOnlySpan<byte> bytes)
    {
        ulong hash = 14695981039346656037;
        foreach (byte one in bytes) hash = hash * 1099511628211 ^ one;
        return hash;
    }

    public static uint Hash32(ReadOnlySpan<byte> bytes)
    {
        uint hash = 2166136261;
        foreach (byte one in bytes) hash = hash * 16777619 ^ one;
        return hash;
    }
}
