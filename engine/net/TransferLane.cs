namespace Quorel.Engine.Net;

/// <summary>Runs transfers beside the game, a fixed number at a time, in the order in which they came.</summary>
public sealed class TransferLane(HttpConnections connections, int places)
{
    readonly Queue<Func<Task>> m_waiting = [];
    int m_free = places;

    /// <param name="transfer">Tells of its failures itself; an exception would cost the lane a place.</param>
    public void Add(Func<Task> transfer)
    {
        connections.Count(1);
        lock (m_waiting)
        {
            m_waiting.Enqueue(transfer);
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
                if (!m_waiting.TryDequeue(out transfer))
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
