namespace Quorel.Engine.Net;

/// <summary>
/// Runs transfers beside the game, a fixed number at a time. The shortest comes first, for short files often tell which
/// others are needed: then all are asked for before the long ones have come.
/// </summary>
public sealed class TransferLane(HttpConnections connections, int places)
{
    readonly PriorityQueue<Func<Task>, (uint Size, int Turn)> m_waiting = new();
    int m_free = places, m_turn;

    /// <param name="transfer">Tells of its failures itself; an exception would cost the lane a place.</param>
    /// <param name="size">Its bytes. What has 0 isn't known, may still be made, and comes last.</param>
    public void Add(Func<Task> transfer, uint size)
    {
        connections.Count(1);
        lock (m_waiting)
        {
            m_waiting.Enqueue(transfer, (size == 0 ? uint.MaxValue : size, m_turn++));
            if (m_free == 0) return;
            m_free--;
        }
        _ = Task.Run(Work);
    }

    async Task Work()
    {
        while (true)
        {
            Func<Task>? transfer;
            lock (m_waiting)
            {
                if (!m_waiting.TryDequeue(out transfer, out _))
                {
                    m_free++;
                    return;
                }
            }
            await transfer();
            connections.Count(-1);
        }
    }
}
