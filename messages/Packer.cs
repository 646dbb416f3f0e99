/*
 * Encodes records, numbers, texts, lists and maps as MessagePack into a buffer borrowed from the
 * output. Each writing step asks GetFreeBytes for room, fills it and then raises m_usedBytes by
 * what it wrote, so the next step continues behind it. Lists, maps and records write a header with
 * their count and then call back into the Put methods for their content. Bytes reach the output
 * only when Flush advances it, which happens when the buffer runs short and must be done once more
 * by the caller at the end.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Quorel.Messages;

/// <summary>Writes records. The type of a member chooses its <c>Put</c>; everything takes its shortest form.</summary>
public ref partial struct Packer(IBufferWriter<byte> output, IReadOnlySet<Type>? typesPackedAsMaps = null)
{
    /// <summary>
    /// Takes the packer by reference, because a copy would count its used bytes apart from this
    /// one.
    /// </summary>
    delegate void Writer<T>(ref Packer to, T value);

    /// <summary>The most bytes that a number takes, with the code in front.</summary>
    const int MaxNumberBytes = 9;

    /// <summary>
    /// The buffer last obtained from the output; it is empty before the first write and after a
    /// flush.
    /// </summary>
    Span<byte> m_span;
    int m_usedBytes;

    /// <summary>Hands everything written so far to the output.</summary>
    public void Flush()
    {
        // After Advance the old span may no longer be written to, so it is dropped and the next
        // write fetches a new one.
        output.Advance(m_usedBytes);
        m_span = default;
        m_usedBytes = 0;
    }

    public void Put(IMessage? value)
    {
        // Without a set of types, records are packed as maps; with one, only the types in it are.
        if (value is null) PutNil();
        else if (typesPackedAsMaps is null || typesPackedAsMaps.Contains(value.GetType()))
        {
            PutHeader((uint)value.Layout.Count, Code.ShortMap, Code.MaxShortCount, Code.Map16);
            value.Pack(ref this);
        }
        else
        {
            int memberCount = value.Layout.Count;
            PutHeader((uint)memberCount, Code.ShortArray, Code.MaxShortCount, Code.Array16);
            // An array carries no keys, so the place alone names the member: members go in
            // declaration order, not in wire order.
            for (int member = 0; member < memberCount; member++) value.Pack(ref this, member);
        }
    }

    /// <summary>Writes a key whose packed bytes stand in the program.</summary>
    public void Key(ReadOnlySpan<byte> packed)
    {
        packed.CopyTo(GetFreeBytes(packed.Length));
        m_usedBytes += packed.Length;
    }

    /// <summary>Writes a signed number. Signed members never take the unsigned forms: 200 is an int16.</summary>
    public void Put(long value)
    {
        // Room for the longest form is taken up front, so no branch below has to check again.
        var bytes = GetFreeBytes(MaxNumberBytes);
        if (value is >= Code.MinShortNumber and <= Code.MaxShortNumber)
        {
            // The low byte is the code itself: 5 gives 0x05, -1 gives 0xFF and -32 gives 0xE0.
            bytes[0] = (byte)value;
            m_usedBytes++;
        }
        else if (value is >= sbyte.MinValue and <= sbyte.MaxValue)
        {
            (bytes[0], bytes[1]) = (Code.Int8, (byte)value);
            m_usedBytes += 2;
        }
        else if (value is >= short.MinValue and <= short.MaxValue)
        {
            bytes[0] = Code.Int16;
            BinaryPrimitives.WriteInt16BigEndian(bytes[1..], (short)value);
            m_usedBytes += 1 + sizeof(short);
        }
        else if (value is >= int.MinValue and <= int.MaxValue)
        {
            bytes[0] = Code.Int32;
            BinaryPrimitives.WriteInt32BigEndian(bytes[1..], (int)value);
            m_usedBytes += 1 + sizeof(int);
        }
        else
        {
            bytes[0] = Code.Int64;
            BinaryPrimitives.WriteInt64BigEndian(bytes[1..], value);
            m_usedBytes += 1 + sizeof(long);
        }
    }

    public void Put(uint value)
    {
        // PutHeader knows no form with one length byte, so 128 to 255 are written here: 200
        // becomes CC C8.
        if (value is > Code.MaxShortNumber and <= byte.MaxValue)
        {
            var bytes = GetFreeBytes(MaxNumberBytes);
            (bytes[0], bytes[1]) = (Code.UInt8, (byte)value);
            m_usedBytes += 2;
        }
        else PutHeader(value, shortCode: 0, Code.MaxShortNumber, Code.UInt16);
    }

    public void Put(string? value)
    {
        if (value is null)
        {
            PutNil();
            return;
        }
        // The header counts UTF-8 bytes, not chars: "é" has a length of 2.
        int length = Encoding.UTF8.GetByteCount(value);
        if (length is > Code.MaxShortTextLength and <= byte.MaxValue)
        {
            var bytes = GetFreeBytes(2);
            (bytes[0], bytes[1]) = (Code.Str8, (byte)length);
            m_usedBytes += 2;
        }
        else PutHeader((uint)length, Code.ShortText, Code.MaxShortTextLength, Code.Str16);
        Encoding.UTF8.GetBytes(value, GetFreeBytes(length));
        m_usedBytes += length;
    }

    public void Put(long? value)
    {
        if (value is { } number) Put(number); else PutNil();
    }

    public void Put(uint? value)
    {
        if (value is { } number) Put(number); else PutNil();
    }

    /// <summary>
    /// The lambda's parameter type picks the Put for the elements, so null elements become nils
    /// inside the list.
    /// </summary>
    public void Put(IMessage?[]? list) => PutList(list, static (ref to, value) => to.Put(value));
    public void Put(string?[]? list) => PutList(list, static (ref to, value) => to.Put(value));
    public void Put(int[]? list) => PutList(list, static (ref to, value) => to.Put(value));
    public void Put(uint[]? list) => PutList(list, static (ref to, value) => to.Put(value));
    public void Put(long[]? list) => PutList(list, static (ref to, value) => to.Put(value));
    public void Put(long?[]? list) => PutList(list, static (ref to, value) => to.Put(value));

    public void Put(Dictionary<int, int>? map) => PutMap(map, static (ref to, value) => to.Put(value));
    public void Put(Dictionary<int, string>? map) => PutMap(map, static (ref to, value) => to.Put(value));
    public void Put(Dictionary<int, int[]>? map) => PutMap(map, static (ref to, value) => to.Put(value));
    public void Put(Dictionary<int, Dictionary<int, int>>? map) => PutMap(map, static (ref to, value) => to.Put(value));

    void PutList<T>(T[]? list, Writer<T> put)
    {
        // Null and empty stay distinct: null is a nil, while an empty list is a header with count
        // 0.
        if (list is null)
        {
            PutNil();
            return;
        }
        PutHeader((uint)list.Length, Code.ShortArray, Code.MaxShortCount, Code.Array16);
        foreach (var value in list) put(ref this, value);
    }

    void PutMap<T>(Dictionary<int, T>? map, Writer<T> put)
    {
        if (map is null)
        {
            PutNil();
            return;
        }
        PutHeader((uint)map.Count, Code.ShortMap, Code.MaxShortCount, Code.Map16);
        foreach (var (key, value) in map)
        {
            // An int key widens to long and so takes the signed forms.
            Put(key);
            put(ref this, value);
        }
    }

    void PutNil()
    {
        GetFreeBytes(1)[0] = Code.Nil;
        m_usedBytes++;
    }

    /// <summary>
    /// Writes the code of a list, a map or a text with its length. A short length stands inside the code, a longer one
    /// in the two or four bytes behind it.
    /// </summary>
    void PutHeader(uint count, byte shortCode, uint maxShortCount, byte code16)
    {
        var bytes = GetFreeBytes(MaxNumberBytes);
        if (count <= maxShortCount)
        {
            // The short codes have zeros in the bits that the count fills: 0x90 | 3 is 0x93.
            bytes[0] = (byte)(shortCode | count);
            m_usedBytes++;
        }
        else if (count <= ushort.MaxValue)
        {
            bytes[0] = code16;
            BinaryPrimitives.WriteUInt16BigEndian(bytes[1..], (ushort)count);
            m_usedBytes += 1 + sizeof(short);
        }
        else
        {
            // For the codes passed in, the 32-bit form directly follows the 16-bit one, as 0xDD
            // follows 0xDC.
            byte code32 = (byte)(code16 + 1);
            bytes[0] = code32;
            BinaryPrimitives.WriteUInt32BigEndian(bytes[1..], count);
            m_usedBytes += 1 + sizeof(int);
        }
    }

    /// <summary>Gives free bytes behind what is written, at least as many as asked for.</summary>
    Span<byte> GetFreeBytes(int length)
    {
        // An empty span also ends up here, so the first write needs no special case; flushing then
        // advances by 0.
        if (m_span.Length - m_usedBytes < length)
        {
            Flush();
            m_span = output.GetSpan(Math.Max(length, 256));
        }
        // This doesn't count the bytes as used. The caller must do so before the next request, or
        // that one would overwrite them.
        return m_span[m_usedBytes..];
    }
}
