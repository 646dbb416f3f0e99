using System.Text;

namespace Quorel.Messages;

/// <summary>A record's keys in the order of its declaration, and the places of its members on the wire.</summary>
public sealed class Layout(string keys, int[] wireOrder)
{
    readonly byte[][] m_keys =
        [.. keys.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Encoding.UTF8.GetBytes)];

    public int Count => m_keys.Length;
    public ReadOnlySpan<int> WireOrder => wireOrder;
    public string Name(int member) => Encoding.UTF8.GetString(m_keys[member]);

    /// <summary>
    /// Finds the member with this key, or -1. Keys mostly come in wire order, so the place at which this one came is
    /// tried first.
    /// </summary>
    public int Find(ReadOnlySpan<byte> key, int expectedPlace)
    {
        int expectedMember = expectedPlace < wireOrder.Length ? wireOrder[expectedPlace] : -1;
        if (expectedMember >= 0 && key.SequenceEqual(m_keys[expectedMember])) return expectedMember;
        for (int member = 0; member < m_keys.Length; member++)
        {
            if (key.SequenceEqual(m_keys[member])) return member;
        }
        return -1;
    }
}
