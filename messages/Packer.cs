using System.Buffers;
using MessagePack;

namespace Quorel.Messages;

/// <summary>Writes records. The type of a member chooses its <c>Put</c>.</summary>
public ref struct Packer(IBufferWriter<byte> output, IReadOnlySet<Type>? mapped = null)
{
    delegate void Writer<T>(ref Packer to, T value);

    MessagePackWriter m_writer = new(output);

    public void Flush() => m_writer.Flush();

    public void Put(IMessage? value)
    {
        if (value is null)
        {
            m_writer.WriteNil();
            return;
        }
        var layout = value.Layout;
        if (mapped is null || mapped.Contains(value.GetType()))
        {
            m_writer.WriteMapHeader(layout.Count);
            foreach (int member in layout.WireOrder)
            {
                m_writer.WriteString(layout.Key(member));
                value.Pack(ref this, member);
            }
        }
        else
        {
            m_writer.WriteArrayHeader(layout.Count);
            for (int member = 0; member < layout.Count; member++) value.Pack(ref this, member);
        }
    }

    /// <summary>Signed members never take the unsigned forms: 200 is an int16.</summary>
    public void Put(long value)
    {
        switch (value)
        {
            case >= -32 and <= sbyte.MaxValue: m_writer.Write((sbyte)value); break;
            case >= sbyte.MinValue and < 0: m_writer.WriteInt8((sbyte)value); break;
            case >= short.MinValue and <= short.MaxValue: m_writer.WriteInt16((short)value); break;
            case >= int.MinValue and <= int.MaxValue: m_writer.WriteInt32((int)value); break;
            default: m_writer.WriteInt64(value); break;
        }
    }

    public void Put(uint value) => m_writer.Write(value);
    public void Put(string? value) => m_writer.Write(value);

    public void Put(long? value)
    {
        if (value is { } number) Put(number); else m_writer.WriteNil();
    }

    public void Put(uint? value)
    {
        if (value is { } number) Put(number); else m_writer.WriteNil();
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
            m_writer.WriteNil();
            return;
        }
        m_writer.WriteArrayHeader(list.Length);
        foreach (var value in list) put(ref this, value);
    }

    void Map<T>(Dictionary<int, T>? map, Writer<T> put)
    {
        if (map is null)
        {
            m_writer.WriteNil();
            return;
        }
        m_writer.WriteMapHeader(map.Count);
        foreach (var (key, value) in map)
        {
            Put(key);
            put(ref this, value);
        }
    }
}
