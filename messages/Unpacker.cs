/*
 * Decodes MessagePack data into records, moving one position forward through a span. ReadWhole
 * starts with ReadRecord, which takes a map by its keys or an array by its places and lets the
 * record unpack each member it knows; the record in turn calls back into the Get methods. These
 * read through the helpers for numbers, texts, lists and maps, which all end in the few methods
 * that check the bounds and move the position. A fault travels up as a WireException, and lists
 * and records on its way put their element, member and place in front of the message.
 */
using System.Buffers.Binary;
using System.Text;

namespace Quorel.Messages;

/// <summary>
/// Reads records. The type of a member chooses its <c>Get</c>; a nil leaves the member as it is. Any fault in the data
/// ends the whole reading with a <see cref="WireException"/>.
/// </summary>
public ref partial struct Unpacker(ReadOnlyMemory<byte> data, IReadOnlySet<Type>? typesPackedAsMaps = null)
{
    /// <summary>
    /// The unpacker goes by reference, since a copy would move its own position and leave this one
    /// behind.
    /// </summary>
    delegate T Reader<T>(ref Unpacker unpacker);

    /// <summary>The most content of an extension, so that its whole size is still an int.</summary>
    const int MaxExtensionBytes = int.MaxValue - 8;
    const int ExtensionTypeSize = 1;

    readonly ReadOnlySpan<byte> m_data = data.Span;
    /// <summary>
    /// The index of the next unread byte. ReadByte, ReadBytes and TryReadNil move it, and it
    /// doesn't pass the end of the data.
    /// </summary>
    int m_position;

    /// <summary>Reads the record that is the whole data. Empty data and a nil are faults.</summary>
    public T ReadWhole<T>() where T : class, IMessage, new()
    {
        // A fault inside a member already begins with a record's name. Others, such as a nil or a
        // wrong first code, get the name here.
        try
        {
            return ReadRecord<T>() ?? throw new WireException("there is none");
        }
        catch (WireException e) when (!e.NamesRecord)
        {
            throw new WireException($"{Name(typeof(T))}: {e.Message}", e);
        }
    }

    /// <summary>
    /// A record that is read replaces the old object as a whole; the two are not merged.
    /// </summary>
    public void Get<T>(ref T? member) where T : class, IMessage, new() => member = ReadRecord<T>() ?? member;
    public void Get(ref string? member) => member = ReadText() ?? member;
    /// <summary>
    /// The nil must be tested first, because ReadInt32 would take it for a fault.
    /// </summary>
    public void Get(ref int member) { if (!TryReadNil()) member = ReadInt32(); }
    public void Get(ref int? member) { if (!TryReadNil()) member = ReadInt32(); }
    public void Get(ref uint member) { if (!TryReadNil()) member = ReadUInt32(); }
    public void Get(ref uint? member) { if (!TryReadNil()) member = ReadUInt32(); }
    public void Get(ref long member) { if (!TryReadNil()) member = ReadInt64(); }
    public void Get(ref long? member) { if (!TryReadNil()) member = ReadInt64(); }

    /// <summary>
    /// A nil for the whole list keeps the old one, but a nil among the elements becomes a null
    /// element.
    /// </summary>
    public void Get<T>(ref T[]? member) where T : class, IMessage, new() =>
        member = ReadList(static (ref unpacker) => unpacker.ReadRecord<T>()!) ?? member;
    public void Get(ref string[]? member) => member = ReadList(static (ref unpacker) => unpacker.ReadText()!) ?? member;
    public void Get(ref int[]? member) => member = ReadList(static (ref unpacker) => unpacker.ReadInt32()) ?? member;
    public void Get(ref uint[]? member) => member = ReadList(static (ref unpacker) => unpacker.ReadUInt32()) ?? member;
    public void Get(ref long[]? member) => member = ReadList(static (ref unpacker) => unpacker.ReadInt64()) ?? member;
    public void Get(ref long?[]? member) =>
        member = ReadList(static (ref unpacker) => unpacker.TryReadNil() ? (long?)null : unpacker.ReadInt64())
            ?? member;

    public void Get(ref Dictionary<int, int>? member) =>
        member = ReadMap(static (ref unpacker) => unpacker.ReadInt32()) ?? member;
    public void Get(ref Dictionary<int, string>? member) =>
        member = ReadMap(static (ref unpacker) => unpacker.ReadText()!) ?? member;
    /// <summary>
    /// As in other lists and maps, only the outermost nil keeps the member. A nil inside is stored
    /// as a null value under its key.
    /// </summary>
    public void Get(ref Dictionary<int, int[]>? member) =>
        member = ReadMap(static (ref unpacker) => unpacker.ReadList(ReadNumber)!) ?? member;
    public void Get(ref Dictionary<int, Dictionary<int, int>>? member) =>
        member = ReadMap(static (ref unpacker) => unpacker.ReadMap(ReadNumber)!) ?? member;

    static int ReadNumber(ref Unpacker unpacker) => unpacker.ReadInt32();

    T? ReadRecord<T>() where T : class, IMessage, new()
    {
        if (TryReadNil()) return null;
        // The data tells which form it has, whatever the set of types says. A code that is neither
        // form fails in ReadMapHeader.
        bool isArray = Peek() is >= Code.ShortArray and <= Code.LastShortArray or Code.Array16 or Code.Array32;
        int count = isArray ? ReadArrayHeader() : ReadMapHeader();
        var record = (T)T.New();
        if (isArray) ReadByPlace(record, count); else ReadByKey(record, count);
        return record;
    }

    void ReadByKey(IMessage record, int memberCount)
    {
        var layout = record.Layout;
        int member = -1, place = 0;
        try
        {
            for (; place < memberCount; place++)
            {
                // Reset before the key is read, so that a fault in the key shows as "?" and isn't
                // blamed on the member before.
                member = -1;
                member = layout.Find(ReadTextBytes(), expectedPlace: place);
                // An unknown key still has a value behind it, which must be passed over to reach
                // the next key. Members whose keys don't come keep their initial values.
                if (member < 0) Skip(); else record.Unpack(ref this, member);
            }
        }
        catch (WireException e)
        {
            throw Failure(record, member, place, e);
        }
    }

    void ReadByPlace(IMessage record, int memberCount)
    {
        var layout = record.Layout;
        // True only if a set was given and lacks this type, the case in which Packer writes an
        // array in declared order. Without a set the comparison is null == false, which is false,
        // so wire order applies.
        bool isInDeclaredOrder = typesPackedAsMaps?.Contains(record.GetType()) == false;
        int member = -1, place = 0;
        try
        {
            for (; place < memberCount; place++)
            {
                // The array may be longer or shorter than the record. With fewer values, the
                // members left over stay as they were.
                bool isKnown = place < layout.Count;
                if (!isKnown) member = -1;
                else member = isInDeclaredOrder ? place : layout.WireOrder[place];
                if (isKnown) record.Unpack(ref this, member);
                else if (!isInDeclaredOrder) Skip();
                else if (!TryReadNil()) throw new WireException("there is no such member");
            }
        }
        catch (WireException e)
        {
            throw Failure(record, member, place, e);
        }
    }

    T[]? ReadList<T>(Reader<T> read)
    {
        if (TryReadNil()) return null;
        int itemCount = ReadArrayHeader(), i = 0;
        // An empty list is not null, so it does replace the member's old value.
        if (itemCount == 0) return [];
        var list = new T[itemCount];
        try
        {
            for (; i < list.Length; i++) list[i] = read(ref this);
        }
        catch (WireException e)
        {
            // Nested lists add one index per level, and Failure then puts the record and member in
            // front.
            throw new WireException($"element {i}: {e.Message}", e);
        }
        return list;
    }

    Dictionary<int, T>? ReadMap<T>(Reader<T> read)
    {
        if (TryReadNil()) return null;
        int entryCount = ReadMapHeader();
        var map = new Dictionary<int, T>(entryCount);
        for (int i = 0; i < entryCount; i++)
        {
            int key = ReadInt32();
            // The value is read before the key is tested, so a fault in the value is reported
            // first.
            if (!map.TryAdd(key, read(ref this))) throw new WireException($"the key {key} comes twice");
        }
        return map;
    }

    /// <summary>
    /// Reads at full width and then checks the range, so 3000000000 fails here but passes
    /// ReadUInt32.
    /// </summary>
    int ReadInt32() => ReadInt64() is >= int.MinValue and <= int.MaxValue and var value ? (int)value : throw TooLarge();
    uint ReadUInt32() =>
        ReadInt64() is >= uint.MinValue and <= uint.MaxValue and var value ? (uint)value : throw TooLarge();

    /// <summary>Reads a number in any form. One with a fraction is cut to its whole part.</summary>
    long ReadInt64()
    {
        byte code = ReadByte();
        // Any form is accepted whatever the member's type. The cast to sbyte decodes both short
        // ranges: 0x05 is 5 and 0xE0 is -32.
        return code switch
        {
            <= Code.LastShortNumber or >= Code.FirstShortNegative => (sbyte)code,
            Code.UInt8 => ReadByte(),
            Code.UInt16 => BinaryPrimitives.ReadUInt16BigEndian(ReadBytes(2)),
            Code.UInt32 => BinaryPrimitives.ReadUInt32BigEndian(ReadBytes(4)),
            Code.UInt64 => BinaryPrimitives.ReadUInt64BigEndian(ReadBytes(8)) is <= long.MaxValue and var value
                ? (long)value
                : throw TooLarge(),
            Code.Int8 => (sbyte)ReadByte(),
            Code.Int16 => BinaryPrimitives.ReadInt16BigEndian(ReadBytes(2)),
            Code.Int32 => BinaryPrimitives.ReadInt32BigEndian(ReadBytes(4)),
            Code.Int64 => BinaryPrimitives.ReadInt64BigEndian(ReadBytes(8)),
            Code.Float32 => TruncateNumber(BinaryPrimitives.ReadSingleBigEndian(ReadBytes(4))),
            Code.Float64 => TruncateNumber(BinaryPrimitives.ReadDoubleBigEndian(ReadBytes(8))),
            _ => throw Unexpected(code, "a number"),
        };
    }

    /// <summary>
    /// The bounds lie just inside the range of a long, about 9.22e18, so the cast can't overflow.
    /// NaN fails both comparisons and throws. -2.9 becomes -2.
    /// </summary>
    static long TruncateNumber(double value) => value is > -9.2e18 and < 9.2e18 ? (long)value : throw TooLarge();

    string? ReadText() => TryReadNil() ? null : Encoding.UTF8.GetString(ReadTextBytes());

    /// <summary>Reads the bytes of a text, which may also come as plain bytes.</summary>
    ReadOnlySpan<byte> ReadTextBytes()
    {
        byte code = ReadByte();
        // The length is read before ReadBytes runs, so the position already stands at the content.
        // 0xA5 & 31 gives 5 bytes, which are a view into the data and not a copy.
        return ReadBytes(code switch
        {
            >= Code.ShortText and <= Code.LastShortText => code & Code.MaxShortTextLength,
            Code.Str8 or Code.Bin8 => ReadByte(),
            Code.Str16 or Code.Bin16 => BinaryPrimitives.ReadUInt16BigEndian(ReadBytes(2)),
            Code.Str32 or Code.Bin32 => ReadCount32(1),
            _ => throw Unexpected(code, "a text"),
        });
    }

    int ReadArrayHeader()
    {
        byte code = ReadByte();
        return code switch
        {
            >= Code.ShortArray and <= Code.LastShortArray => code & Code.MaxShortCount,
            Code.Array16 => BinaryPrimitives.ReadUInt16BigEndian(ReadBytes(2)),
            Code.Array32 => ReadCount32(1),
            _ => throw Unexpected(code, "an array"),
        };
    }

    int ReadMapHeader()
    {
        byte code = ReadByte();
        return code switch
        {
            >= Code.ShortMap and <= Code.LastShortMap => code & Code.MaxShortCount,
            Code.Map16 => BinaryPrimitives.ReadUInt16BigEndian(ReadBytes(2)),
            Code.Map32 => ReadCount32(2),
            _ => throw Unexpected(code, "a map"),
        };
    }

    /// <summary>Reads a count. One that the rest of the data can't hold fails before room is made for it.</summary>
    int ReadCount32(int bytesEach)
    {
        uint count = BinaryPrimitives.ReadUInt32BigEndian(ReadBytes(4));
        // The position is already behind the count here. With 10 bytes left, a map can have at
        // most 5 entries, so a forged or damaged count can't cause a huge allocation.
        int maxCount = (m_data.Length - m_position) / bytesEach;
        return count <= maxCount ? (int)count : throw TooShort();
    }

    /// <summary>
    /// Passes over a value with everything in it. A loop does it, because recursion would overflow the stack on deeply
    /// nested data.
    /// </summary>
    void Skip()
    {
        // Counts the values still to pass, the current one included. For [1, [2, 3]] it is 1, then
        // 2 after the outer header, 1 after the 1, 2 after the inner header, then 1 and 0.
        for (long valuesLeft = 1; valuesLeft > 0; valuesLeft--)
        {
            // Only looks at the code, because the methods called below read it themselves.
            byte code = Peek();
            switch (code)
            {
                case >= Code.ShortMap and <= Code.LastShortMap or Code.Map16 or Code.Map32:
                    // The count is doubled as a long, since twice a large int would overflow.
                    valuesLeft += 2L * ReadMapHeader();
                    break;
                case >= Code.ShortArray and <= Code.LastShortArray or Code.Array16 or Code.Array32:
                    valuesLeft += ReadArrayHeader();
                    break;
                case >= Code.ShortText and <= Code.LastShortText or Code.Str8 or Code.Str16 or Code.Str32
                    or Code.Bin8 or Code.Bin16 or Code.Bin32:
                    ReadTextBytes();
                    break;
                // Adds 1 for the code itself, on which the position still stands.
                default: ReadBytes(1 + SizeAfterCode(code)); break;
            }
        }
    }

    /// <summary>
    /// Expects the position on the code, so an extension's length starts one byte further. An
    /// Extension8 with 5 bytes of content gives 1 + 1 + 5 = 7, and 0xD6 gives 1 + 4 = 5. The
    /// conditions make sure the length bytes exist; if they don't, the last case throws.
    /// </summary>
    readonly int SizeAfterCode(byte code) => code switch
    {
        <= Code.LastShortNumber or >= Code.FirstShortNegative or Code.Nil or Code.False or Code.True => 0,
        Code.UInt8 or Code.Int8 => 1,
        Code.UInt16 or Code.Int16 => 2,
        Code.UInt32 or Code.Int32 or Code.Float32 => 4,
        Code.UInt64 or Code.Int64 or Code.Float64 => 8,
        // An extension has a byte for its type besides its content, and before that the content's length unless its
        // code says the length.
        >= Code.FixedExtension1 and <= Code.FixedExtension16 =>
            ExtensionTypeSize + (1 << (code - Code.FixedExtension1)),
        Code.Extension8 when m_position + sizeof(byte) < m_data.Length =>
            sizeof(byte) + ExtensionTypeSize + m_data[m_position + 1],
        Code.Extension16 when m_position + sizeof(ushort) < m_data.Length =>
            sizeof(ushort) + ExtensionTypeSize + BinaryPrimitives.ReadUInt16BigEndian(m_data[(m_position + 1)..]),
        Code.Extension32 when m_position + sizeof(uint) < m_data.Length
            && BinaryPrimitives.ReadUInt32BigEndian(m_data[(m_position + 1)..]) is < MaxExtensionBytes and var length =>
                sizeof(uint) + ExtensionTypeSize + (int)length,
        Code.Unused => throw Unexpected(code, "a value"),
        _ => throw TooShort(),
    };

    bool TryReadNil()
    {
        // At the end of the data Peek throws, so a missing value isn't taken for a nil.
        if (Peek() != Code.Nil) return false;
        m_position++;
        return true;
    }

    readonly byte Peek() => m_position < m_data.Length ? m_data[m_position] : throw TooShort();
    byte ReadByte() => m_position < m_data.Length ? m_data[m_position++] : throw TooShort();

    ReadOnlySpan<byte> ReadBytes(int length)
    {
        // Compares with what is left instead of adding to the position, where a large length could
        // overflow.
        if (length > m_data.Length - m_position) throw TooShort();
        var bytes = m_data.Slice(m_position, length);
        m_position += length;
        return bytes;
    }

    static WireException TooShort() => new("the data ends too early");
    static WireException TooLarge() => new("the number is too large");
    static WireException Unexpected(byte code, string expected) => new($"0x{code:X2} stands where {expected} should");

    /// <summary>
    /// The full name of a generic type also spells out its type arguments, so a short name stands
    /// in for it.
    /// </summary>
    static string Name(Type record) => record.IsGenericType ? "Root" : record.FullName!.Replace("Comm.Core.Api.", "");

    static WireException Failure(IMessage record, int member, int place, Exception cause)
    {
        string recordName = Name(record.GetType());
        // For nested records each level adds its own part, outermost first, as in "Root.body,
        // place 0: …". NamesRecord then keeps ReadWhole from adding the name again.
        string memberName = member < 0 ? "?" : record.Layout.Name(member);
        return new($"{recordName}.{memberName}, place {place}: {cause.Message}", cause) { NamesRecord = true };
    }
}
