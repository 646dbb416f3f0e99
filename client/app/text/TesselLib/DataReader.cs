using System.Text;

namespace TesselLib;

/// <summary>Reads little-endian numbers and texts one after another. Behind the end all is 0.</summary>
public sealed class DataReader
{
    byte[] m_uBuf = [];
    int m_uBufSize;
    uint m_uAddress;

    public bool IsAtEnd => m_uAddress >= m_uBufSize;

    public void setData(byte[] buf, int size)
    {
        m_uBuf = buf;
        m_uBufSize = Math.Min(size, buf.Length);
        m_uAddress = 0;
    }

    public void setAddress(uint address) => m_uAddress = Math.Min(address, (uint)m_uBufSize);
    [ForPatches] public uint getAddress() => m_uAddress;

    [ForPatches] public sbyte get8() => (sbyte)getUByte(1);
    [ForPatches] public short get16() => (short)getUByte(2);
    public int get32() => getByte(4);
    [ForPatches] public byte getU8() => (byte)getUByte(1);
    [ForPatches] public ushort getU16() => (ushort)getUByte(2);
    public uint getU32() => getUByte(4);

    public int getByte(int size) => (int)getUByte(size);

    /// <param name="size">1, 2 or 4; any other reads nothing.</param>
    public uint getUByte(int size)
    {
        if (size is not (1 or 2 or 4)) return 0;
        uint value = 0;
        var bytes = Take((uint)size);
        if (bytes.Length == size) for (int i = 0; i < size; i++) value |= (uint)bytes[i] << 8 * i;
        return value;
    }

    /// <summary>Returns the prefix, followed by a text of so many UTF-16 units.</summary>
    public string getString(string prefix, uint size) => prefix + Encoding.Unicode.GetString(Take(size * 2ul));

    ReadOnlySpan<byte> Take(ulong count)
    {
        var bytes = m_uBuf.AsSpan((int)m_uAddress, (int)Math.Min(count, (ulong)m_uBufSize - m_uAddress));
        m_uAddress += (uint)bytes.Length;
        return bytes;
    }
}
