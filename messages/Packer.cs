using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Quorel.Messages;

/// <summary>Writes records. The type of a member chooses its <c>Put</c>; everything takes its shortest form.</summary>
public ref partial struct Packer(IBufferWriter<byte> output, IReadOnlySet<Type>? mapped = null)
{
    delegate void Writer<T>(ref Packer to, T value);

    /// <summary>The most bytes of a number with its mark.</summary>
    const int LongestNumber = 9;

    Span<byte> m_span;
    int m_used;

    /// <summary>Hands everything written so far to the output.</summary>
    public void Flush()
    {
        output.Advance(m_used);
        m_span = default;
        m_used = 0;
    }

    public void Put(IMessage? value)
    {
        if (value is null) PutNil();
        else if (mapped is null || mapped.Contains(value.GetType()))
        {
            Header((uint)value.Layout.Count, 0x80, 15, Code.Map16);
            value.Pack(ref this);
        }
        else
        {
            int count = value.Layout.Count;
            Header((uint)count, 0x90, 15, Code.Array16);
            for (int member = 0; member < count; member++) value.Pack(ref this, member);
        }
    }

    /// <summary>Writes a key whose packed bytes stand in the program.</summary>
    public void Key(ReadOnlySpan<byte> packed)
    {
        packed.CopyTo(Room(packed.Length));
        m_used += packed.Length;
    }

    /// <summary>Writes a signed number. Signed members never take the unsigned forms: 200 is an int16.</summary>
    public void Put(long value)
    {
        var room = Room(LongestNumber);
        if (value is >= -32 and <= sbyte.MaxValue)
        {
            room[0] = (byte)value;
            m_used++;
        }
        else if (value is >= sbyte.MinValue and <= sbyte.MaxValue)
        {
            (room[0], room[1]) = (Code.Int8, (byte)value);
            m_used += 2;
        }
        else if (value is >= short.MinValue and <= short.MaxValue)
        {
            room[0] = Code.Int16;
            BinaryPrimitives.WriteInt16BigEndian(room[1..], (short)value);
            m_used += 3;
        }
        else if (value is >= int.MinValue and <= int.MaxValue)
        {
            room[0] = Code.Int32;
            BinaryPrimitives.WriteInt32BigEndian(room[1..], (int)value);
            m_used += 5;
        }
        else
        {
            room[0] = Code.Int64;
            BinaryPrimitives.WriteInt64BigEndian(room[1..], value);
            m_used += 9;
        }
    }

    public void Put(uint value)
    {
        if (value is > 127 and <= byte.MaxValue)
        {
            var room = Room(LongestNumber);
            (room[0], room[1]) = (Code.UInt8, (byte)value);
            m_used += 2;
        }
        else Header(value, 0, 127, Code.UInt16);
    }

    public void Put(string? value)
    {
        if (value is null)
        {
            PutNil();
            return;
        }
        int length = Encoding.UTF8.GetByteCount(value);
        if (length is > 31 and <= byte.MaxValue)
        {
            var room = Room(2);
            (room[0], room[1]) = (Code.Str8, (byte)length);
            m_used += 2;
        }
        else Header((uint)length, 0xA0, 31, Code.Str16);
        Encoding.UTF8.GetBytes(value, Room(length));
        m_used += length;
    }

    public void Put(long? value)
    {
        if (value is { } number) Put(number); else PutNil();
    }

    public void Put(uint? value)
    {
        if (value is { } number) Put(number); else PutNil();
    }

    public void Put(IMessage?[]? list) => List(list, static (ref to, value) => to.Put(value));
    public void Put(string?[]? list) => List(list, static (ref to, value) => to.Put(value));
    public void Put(int[]? list) => List(list, static (ref to, value) => to.Put(value));
    public void Put(uint[]? list) => List(list, static (ref to, value) => to.Put(value));
    public void Put(long[]? list) => List(list, static (ref to, value) => to.Put(value));
    public void Put(long?[]? list) => List(list, static (ref to, value) => to.Put(value));

    public void Put(Dictionary<int, int>? map) => Map(map, static (ref to, value) => to.Put(value));
    public void Put(Dictionary<int, string>? map) => Map(map, static (ref to, value) => to.Put(value));
    public void Put(Dictionary<int, int[]>? map) => Map(map, static (ref to, value) => to.Put(value));
    public void Put(Dictionary<int, Dictionary<int, int>>? map) => Map(map, static (ref to, value) => to.Put(value));

    void List<T>(T[]? list, Writer<T> put)
    {
        if (list is null)
        {
            PutNil();
            return;
        }
        Header((uint)list.Length, 0x90, 15, Code.Array16);
        foreach (var value in list) put(ref this, value);
    }

    void Map<T>(Dictionary<int, T>? map, Writer<T> put)
    {
        if (map is null)
        {
            PutNil();
            return;
        }
        Header((uint)map.Count, 0x80, 15, Code.Map16);
        foreach (var (key, value) in map)
        {
            Put(key);
            put(ref this, value);
        }
    }

    void PutNil()
    {
        Room(1)[0] = Code.Nil;
        m_used++;
    }

    /// <summary>Writes a count: inside the mark, or behind a mark for 16 bits or the next one, for 32.</summary>
    void Header(uint count, byte small, uint mostSmall, byte wide)
    {
        var room = Room(LongestNumber);
        if (count <= mostSmall)
        {
            room[0] = (byte)(small | count);
            m_used++;
        }
        else if (count <= ushort.MaxValue)
        {
            room[0] = wide;
            BinaryPrimitives.WriteUInt16BigEndian(room[1..], (ushort)count);
            m_used += 3;
        }
        else
        {
            room[0] = (byte)(wide + 1);
            BinaryPrimitives.WriteUInt32BigEndian(room[1..], count);
            m_used += 5;
        }
    }

    /// <summary>Gives free bytes behind what is written, at least as many as asked for.</summary>
    Span<byte> Room(int length)
    {
        if (m_span.Length - m_used < length)
        {
            Flush();
            m_span = output.GetSpan(Math.Max(length, 256));
        }
        return m_span[m_used..];
    }
}
