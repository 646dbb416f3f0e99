using System.Buffers.Binary;
using System.Text;

namespace Quorel.Messages;

/// <summary>
/// Reads records. The type of a member chooses its <c>Get</c>; a nil leaves the member as it is. Any fault in the data
/// ends the whole reading with a <see cref="WireException"/>.
/// </summary>
public ref partial struct Unpacker(ReadOnlyMemory<byte> data, IReadOnlySet<Type>? mapped = null)
{
    delegate T Reader<T>(ref Unpacker from);

    readonly ReadOnlySpan<byte> m_data = data.Span;
    int m_at;

    /// <summary>Reads the record that is the whole data. Empty data and a nil are faults.</summary>
    public T Whole<T>() where T : class, IMessage, new()
    {
        try
        {
            return Record<T>() ?? throw new WireException("there is none");
        }
        catch (WireException e) when (!e.IsPlaced)
        {
            throw new WireException($"{Name(typeof(T))}: {e.Message}", e);
        }
    }

    public void Get<T>(ref T? member) where T : class, IMessage, new() => member = Record<T>() ?? member;
    public void Get(ref string? member) => member = Text() ?? member;
    public void Get(ref int member) { if (!TryNil()) member = Int32(); }
    public void Get(ref int? member) { if (!TryNil()) member = Int32(); }
    public void Get(ref uint member) { if (!TryNil()) member = UInt32(); }
    public void Get(ref uint? member) { if (!TryNil()) member = UInt32(); }
    public void Get(ref long member) { if (!TryNil()) member = Int64(); }
    public void Get(ref long? member) { if (!TryNil()) member = Int64(); }

    public void Get<T>(ref T[]? member) where T : class, IMessage, new() =>
        member = List(static (ref from) => from.Record<T>()!) ?? member;
    public void Get(ref string[]? member) => member = List(static (ref from) => from.Text()!) ?? member;
    public void Get(ref int[]? member) => member = List(static (ref from) => from.Int32()) ?? member;
    public void Get(ref uint[]? member) => member = List(static (ref from) => from.UInt32()) ?? member;
    public void Get(ref long[]? member) => member = List(static (ref from) => from.Int64()) ?? member;
    public void Get(ref long?[]? member) =>
        member = List(static (ref from) => from.TryNil() ? (long?)null : from.Int64()) ?? member;

    public void Get(ref Dictionary<int, int>? member) => member = Map(static (ref from) => from.Int32()) ?? member;
    public void Get(ref Dictionary<int, string>? member) => member = Map(static (ref from) => from.Text()!) ?? member;
    public void Get(ref Dictionary<int, int[]>? member) =>
        member = Map(static (ref from) => from.List(static (ref from) => from.Int32())!) ?? member;
    public void Get(ref Dictionary<int, Dictionary<int, int>>? member) =>
        member = Map(static (ref from) => from.Map(static (ref from) => from.Int32())!) ?? member;

    T? Record<T>() where T : class, IMessage, new()
    {
        if (TryNil()) return null;
        byte code = Peek();
        bool byPlace = code is >= 0x90 and <= 0x9F or Code.Array16 or Code.Array32;
        int count = byPlace ? ArrayHeader() : MapHeader();
        var record = (T)T.New();
        if (byPlace) ByPlace(record, count); else ByKey(record, count);
        return record;
    }

    void ByKey(IMessage record, int count)
    {
        var layout = record.Layout;
        int member = -1, place = 0;
        try
        {
            for (; place < count; place++)
            {
                member = -1;
                member = layout.Find(TextBytes(), place);
                if (member < 0) Skip(); else record.Unpack(ref this, member);
            }
        }
        catch (WireException e)
        {
            throw Failure(record, member, place, e);
        }
    }

    void ByPlace(IMessage record, int count)
    {
        var layout = record.Layout;
        bool declared = mapped?.Contains(record.GetType()) == false;
        int member = -1, place = 0;
        try
        {
            for (; place < count; place++)
            {
                member = place >= layout.Count ? -1 : declared ? place : layout.WireOrder[place];
                if (member >= 0) record.Unpack(ref this, member);
                else if (!declared) Skip();
                else if (!TryNil()) throw new WireException("there is no such member");
            }
        }
        catch (WireException e)
        {
            throw Failure(record, member, place, e);
        }
    }

    T[]? List<T>(Reader<T> read)
    {
        if (TryNil()) return null;
        int count = ArrayHeader(), i = 0;
        if (count == 0) return [];
        var list = new T[count];
        try
        {
            for (; i < list.Length; i++) list[i] = read(ref this);
        }
        catch (WireException e)
        {
            throw new WireException($"element {i}: {e.Message}", e);
        }
        return list;
    }

    Dictionary<int, T>? Map<T>(Reader<T> read)
    {
        if (TryNil()) return null;
        int count = MapHeader();
        var map = new Dictionary<int, T>(count);
        for (int i = 0; i < count; i++)
        {
            int key = Int32();
            if (!map.TryAdd(key, read(ref this))) throw new WireException($"the key {key} comes twice");
        }
        return map;
    }

    int Int32() => Int64() is >= int.MinValue and <= int.MaxValue and var value ? (int)value : throw TooLarge();
    uint UInt32() => Int64() is >= uint.MinValue and <= uint.MaxValue and var value ? (uint)value : throw TooLarge();

    /// <summary>Reads a number in any form. One with a fraction is cut to its whole part.</summary>
    long Int64()
    {
        byte code = Next();
        return code switch
        {
            <= 0x7F or >= 0xE0 => (sbyte)code,
            Code.UInt8 => Next(),
            Code.UInt16 => BinaryPrimitives.ReadUInt16BigEndian(Take(2)),
            Code.UInt32 => BinaryPrimitives.ReadUInt32BigEndian(Take(4)),
            Code.UInt64 => BinaryPrimitives.ReadUInt64BigEndian(Take(8)) is <= long.MaxValue and var value
                ? (long)value
                : throw TooLarge(),
            Code.Int8 => (sbyte)Next(),
            Code.Int16 => BinaryPrimitives.ReadInt16BigEndian(Take(2)),
            Code.Int32 => BinaryPrimitives.ReadInt32BigEndian(Take(4)),
            Code.Int64 => BinaryPrimitives.ReadInt64BigEndian(Take(8)),
            Code.Float32 => Whole(BinaryPrimitives.ReadSingleBigEndian(Take(4))),
            Code.Float64 => Whole(BinaryPrimitives.ReadDoubleBigEndian(Take(8))),
            _ => throw Other(code, "a number"),
        };
    }

    static long Whole(double value) => value is > -9.2e18 and < 9.2e18 ? (long)value : throw TooLarge();

    string? Text() => TryNil() ? null : Encoding.UTF8.GetString(TextBytes());

    /// <summary>Reads the bytes of a text, which may also come as plain bytes.</summary>
    ReadOnlySpan<byte> TextBytes()
    {
        byte code = Next();
        return Take(code switch
        {
            >= 0xA0 and <= 0xBF => code & 0x1F,
            Code.Str8 or Code.Bin8 => Next(),
            Code.Str16 or Code.Bin16 => BinaryPrimitives.ReadUInt16BigEndian(Take(2)),
            Code.Str32 or Code.Bin32 => Count32(1),
            _ => throw Other(code, "a text"),
        });
    }

    int ArrayHeader()
    {
        byte code = Next();
        return code switch
        {
            >= 0x90 and <= 0x9F => code & 0x0F,
            Code.Array16 => BinaryPrimitives.ReadUInt16BigEndian(Take(2)),
            Code.Array32 => Count32(1),
            _ => throw Other(code, "an array"),
        };
    }

    int MapHeader()
    {
        byte code = Next();
        return code switch
        {
            >= 0x80 and <= 0x8F => code & 0x0F,
            Code.Map16 => BinaryPrimitives.ReadUInt16BigEndian(Take(2)),
            Code.Map32 => Count32(2),
            _ => throw Other(code, "a map"),
        };
    }

    /// <summary>Reads a count. One that the rest of the data can't hold fails before room is made for it.</summary>
    int Count32(int bytesEach)
    {
        uint count = BinaryPrimitives.ReadUInt32BigEndian(Take(4));
        return count <= (m_data.Length - m_at) / bytesEach ? (int)count : throw Short();
    }

    /// <summary>Passes over a value. Counts what is left instead of calling itself: no depth is too deep.</summary>
    void Skip()
    {
        for (long left = 1; left > 0; left--)
        {
            byte code = Peek();
            switch (code)
            {
                case >= 0x80 and <= 0x8F or Code.Map16 or Code.Map32: left += 2L * MapHeader(); break;
                case >= 0x90 and <= 0x9F or Code.Array16 or Code.Array32: left += ArrayHeader(); break;
                case >= 0xA0 and <= 0xBF or Code.Str8 or Code.Str16 or Code.Str32 or Code.Bin8 or Code.Bin16
                    or Code.Bin32:
                    TextBytes();
                    break;
                default: Take(1 + SizeBehind(code)); break;
            }
        }
    }

    readonly int SizeBehind(byte code) => code switch
    {
        <= 0x7F or >= 0xE0 or Code.Nil or 0xC2 or 0xC3 => 0,
        Code.UInt8 or Code.Int8 => 1,
        Code.UInt16 or Code.Int16 => 2,
        Code.UInt32 or Code.Int32 or Code.Float32 => 4,
        Code.UInt64 or Code.Int64 or Code.Float64 => 8,
        // Extensions have a type of one byte besides their content.
        >= 0xD4 and <= 0xD8 => 1 + (1 << (code - 0xD4)),
        0xC7 when m_at + 1 < m_data.Length => 2 + m_data[m_at + 1],
        0xC8 when m_at + 2 < m_data.Length => 3 + BinaryPrimitives.ReadUInt16BigEndian(m_data[(m_at + 1)..]),
        0xC9 when m_at + 4 < m_data.Length
            && BinaryPrimitives.ReadUInt32BigEndian(m_data[(m_at + 1)..]) is < int.MaxValue - 8 and var size =>
                5 + (int)size,
        0xC1 => throw Other(code, "a value"),
        _ => throw Short(),
    };

    bool TryNil()
    {
        if (Peek() != Code.Nil) return false;
        m_at++;
        return true;
    }

    readonly byte Peek() => m_at < m_data.Length ? m_data[m_at] : throw Short();
    byte Next() => m_at < m_data.Length ? m_data[m_at++] : throw Short();

    ReadOnlySpan<byte> Take(int length)
    {
        if (length > m_data.Length - m_at) throw Short();
        var taken = m_data.Slice(m_at, length);
        m_at += length;
        return taken;
    }

    static WireException Short() => new("the data ends too early");
    static WireException TooLarge() => new("the number is too large");
    static WireException Other(byte code, string wanted) => new($"0x{code:X2} stands where {wanted} should");

    static string Name(Type record) => record.IsGenericType ? "Root" : record.FullName!.Replace("Comm.Core.Api.", "");

    static WireException Failure(IMessage record, int member, int place, Exception cause) =>
        new($"{Name(record.GetType())}.{(member < 0 ? "?" : record.Layout.Name(member))}, place {place}: "
            + cause.Message, cause)
        { IsPlaced = true };
}
