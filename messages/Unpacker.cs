using System.Text;
using MessagePack;

namespace Quorel.Messages;

/// <summary>
/// Reads records. The type of a member chooses its <c>Get</c>; a nil leaves the member as it is.
/// Everything that is not as it should be ends the whole reading.
/// </summary>
public ref struct Unpacker(ReadOnlyMemory<byte> data, IReadOnlySet<Type>? mapped = null)
{
    delegate T Reader<T>(ref Unpacker from);

    MessagePackReader m_reader = new(data);

    /// <summary>The record that is the whole data. Neither nothing nor a nil is one.</summary>
    public T Whole<T>() where T : class, IMessage, new()
    {
        try
        {
            return Record<T>() ?? throw new WireException($"{Name(typeof(T))} is nil");
        }
        catch (Exception e) when (IsMalformed(e))
        {
            throw new WireException($"{Name(typeof(T))}: {e.Message}", e);
        }
    }

    public void Get<T>(ref T? member) where T : class, IMessage, new() => member = Record<T>() ?? member;
    public void Get(ref string? member) => member = Text() ?? member;
    public void Get(ref int member) { if (!m_reader.TryReadNil()) member = Int32(); }
    public void Get(ref int? member) { if (!m_reader.TryReadNil()) member = Int32(); }
    public void Get(ref uint member) { if (!m_reader.TryReadNil()) member = UInt32(); }
    public void Get(ref uint? member) { if (!m_reader.TryReadNil()) member = UInt32(); }
    public void Get(ref long member) { if (!m_reader.TryReadNil()) member = Int64(); }
    public void Get(ref long? member) { if (!m_reader.TryReadNil()) member = Int64(); }

    public void Get<T>(ref T[]? member) where T : class, IMessage, new() =>
        member = List(static (ref from) => from.Record<T>()!) ?? member;
    public void Get(ref string[]? member) => member = List(static (ref from) => from.Text()!) ?? member;
    public void Get(ref int[]? member) => member = List(static (ref from) => from.Int32()) ?? member;
    public void Get(ref uint[]? member) => member = List(static (ref from) => from.UInt32()) ?? member;
    public void Get(ref long[]? member) => member = List(static (ref from) => from.Int64()) ?? member;
    public void Get(ref long?[]? member) =>
        member = List(static (ref from) => from.m_reader.TryReadNil() ? (long?)null : from.Int64()) ?? member;

    public void Get(ref Dictionary<int, int>? member) => member = Map(static (ref from) => from.Int32()) ?? member;
    public void Get(ref Dictionary<int, string>? member) => member = Map(static (ref from) => from.Text()!) ?? member;
    public void Get(ref Dictionary<int, int[]>? member) =>
        member = Map(static (ref from) => from.List(static (ref from) => from.Int32())!) ?? member;
    public void Get(ref Dictionary<int, Dictionary<int, int>>? member) =>
        member = Map(static (ref from) => from.Map(static (ref from) => from.Int32())!) ?? member;

    int Int32() => checked((int)Int64());
    uint UInt32() => checked((uint)Int64());

    /// <summary>A number with a fraction is cut to its whole part.</summary>
    long Int64() =>
        m_reader.NextMessagePackType == MessagePackType.Float ? checked((long)m_reader.ReadDouble()) : m_reader.ReadInt64();

    string? Text()
    {
        if (m_reader.NextMessagePackType != MessagePackType.Binary) return m_reader.ReadString();
        return m_reader.ReadBytes() is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
    }

    T? Record<T>() where T : class, IMessage, new()
    {
        if (m_reader.TryReadNil()) return null;
        var record = new T();
        if (m_reader.NextMessagePackType == MessagePackType.Array) ByPlace(record); else ByKey(record);
        return record;
    }

    void ByKey(IMessage record)
    {
        var layout = record.Layout;
        int count = m_reader.ReadMapHeader();
        int member = -1, place = 0;
        try
        {
            for (; place < count; place++)
            {
                member = -1;
                if (!m_reader.TryReadStringSpan(out var key)) key = KeyInPieces();
                member = layout.Find(key, place);
                if (member < 0) Skip(); else record.Unpack(ref this, member);
            }
        }
        catch (Exception e) when (IsMalformed(e))
        {
            throw Failure(record, member, place, e);
        }
    }

    void ByPlace(IMessage record)
    {
        var layout = record.Layout;
        bool declared = mapped?.Contains(record.GetType()) == false;
        int count = m_reader.ReadArrayHeader();
        int member = -1, place = 0;
        try
        {
            for (; place < count; place++)
            {
                member = place >= layout.Count ? -1 : declared ? place : layout.WireOrder[place];
                if (member >= 0) record.Unpack(ref this, member);
                else if (!declared) Skip();
                else if (!m_reader.TryReadNil()) throw new WireException("there is no such member");
            }
        }
        catch (Exception e) when (IsMalformed(e))
        {
            throw Failure(record, member, place, e);
        }
    }

    /// <summary>A key is a text; the reader gives no span for a nil.</summary>
    ReadOnlySpan<byte> KeyInPieces() =>
        Encoding.UTF8.GetBytes(m_reader.ReadString() ?? throw new WireException("a key is nil"));

    T[]? List<T>(Reader<T> read)
    {
        if (m_reader.TryReadNil()) return null;
        var list = new T[m_reader.ReadArrayHeader()];
        int i = 0;
        try
        {
            for (; i < list.Length; i++) list[i] = read(ref this);
        }
        catch (Exception e) when (IsMalformed(e))
        {
            throw new WireException($"element {i}: {e.Message}", e);
        }
        return list;
    }

    Dictionary<int, T>? Map<T>(Reader<T> read)
    {
        if (m_reader.TryReadNil()) return null;
        int count = m_reader.ReadMapHeader();
        var map = new Dictionary<int, T>(count);
        for (int i = 0; i < count; i++)
        {
            int key = Int32();
            if (!map.TryAdd(key, read(ref this))) throw new WireException($"the key {key} comes twice");
        }
        return map;
    }

    /// <summary>Passes over a value. Counts what is left instead of going down, so that no depth is too deep.</summary>
    void Skip()
    {
        for (long left = 1; left > 0; left--)
        {
            switch (m_reader.NextMessagePackType)
            {
                case MessagePackType.Array: left += m_reader.ReadArrayHeader(); break;
                case MessagePackType.Map: left += 2L * m_reader.ReadMapHeader(); break;
                default: m_reader.Skip(); break;
            }
        }
    }

    static string Name(Type record) => record.IsGenericType ? "Root" : record.FullName!.Replace("Comm.Core.Api.", "");

    static WireException Failure(IMessage record, int member, int place, Exception cause) =>
        new($"{Name(record.GetType())}.{(member < 0 ? "?" : record.Layout.Name(member))}, place {place}: {cause.Message}", cause);

    static bool IsMalformed(Exception e) =>
        e is WireException or MessagePackSerializationException or OverflowException or EndOfStreamException;
}
