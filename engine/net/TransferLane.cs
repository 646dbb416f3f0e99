namespace Quorel.Engine.Net;

/// <summary>
/// Runs transfers beside the game, a fixed number at a time. The shortest comes first, for short files often tell which
/// others are needed: then all are asked for before the long ones have come. Where there are several places, one is for
/// the longest: it often ends last, and ends sooner the sooner it begins.
/// </summary>
public sealed class TransferLane(HttpConnections connections, int places)
{
    sealed record Waiting(uint Size, int Turn, Func<Task> Transfer);

    readonly SortedSet<Waiting> m_waiting = new(Comparer<Waiting>.Create(static (one, other) =>
        (one.Size, one.Turn).CompareTo((other.Size, other.Turn))));
    int m_free = places, m_turn;

    /// <summary>The place for the longest is there, and free.</summary>
    volatile bool m_isLongFree = places > 1;

    /// <param name="transfer">Tells of its failures itself; an exception would cost the lane a place.</param>
    /// <param name="size">Its bytes. What has 0 isn't known, may still be made, and counts as the longest.</param>
    public void Add(Func<Task> transfer, uint size)
    {
        connections.Count(1);
        lock (m_waiting)
        {
            m_waiting.Add(new(size == 0 ? uint.MaxValue : size, m_turn++, transfer));
            if (m_free == 0) return;
            m_free--;
        }
        _ = Task.Run(Work);
    }

    async Task Work()
    {
        while (true)
        {
            Waiting next;
            bool isLongest;
            lock (m_waiting)
            {
                if (m_waiting.Count == 0)
                {
                    m_free++;
                    return;
                }
                isLongest = m_isLongFree;
                next = isLongest ? m_waiting.Max! : m_waiting.Min!;
                // Only whoever takes the place: it may become free at this moment.
                if (isLongest) m_isLongFree = false;
                m_waiting.Remove(next);
            }
            await next.Transfer();
            if (isLongest) m_isLongFree = true;
            connections.Count(-1);
        }
    }
}
