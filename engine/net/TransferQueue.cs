namespace Quorel.Engine.Net;

/// <summary>
/// Runs transfers beside the game, a fixed number at a time. The shortest come first, because short files often tell
/// which others are needed. Where there are several slots, one is for the longest, which often ends last.
/// </summary>
public sealed class TransferQueue(HttpConnections connections, int maxParallel)
{
    sealed record WaitingTransfer(uint Size, int QueueNumber, Func<Task> Run);

    readonly SortedSet<WaitingTransfer> m_waiting = new(Comparer<WaitingTransfer>.Create(static (a, b) =>
        (a.Size, a.QueueNumber).CompareTo((b.Size, b.QueueNumber))));
    int m_freeSlots = maxParallel, m_nextQueueNumber;

    /// <summary>Whether there is a slot for the longest transfer, and it is free.</summary>
    volatile bool m_isLongestTransferSlotFree = maxParallel > 1;

    /// <param name="transfer">Reports its failures itself; an exception would cost the queue a slot.</param>
    /// <param name="size">The size in bytes. 0 means that it isn't known, as of a file that may still be made, and
    /// counts as the longest.</param>
    public void Add(Func<Task> transfer, uint size)
    {
        connections.ChangeRunningCount(1);
        lock (m_waiting)
        {
            m_waiting.Add(new(size == 0 ? uint.MaxValue : size, m_nextQueueNumber++, transfer));
            if (m_freeSlots == 0) return;
            m_freeSlots--;
        }
        _ = Task.Run(RunTransfers);
    }

    async Task RunTransfers()
    {
        while (true)
        {
            WaitingTransfer nextTransfer;
            bool takesLongestTransfer;
            lock (m_waiting)
            {
                if (m_waiting.Count == 0)
                {
                    m_freeSlots++;
                    return;
                }
                takesLongestTransfer = m_isLongestTransferSlotFree;
                nextTransfer = takesLongestTransfer ? m_waiting.Max! : m_waiting.Min!;
                // Only the task that takes this slot marks it as taken: another task may free it at any moment.
                if (takesLongestTransfer) m_isLongestTransferSlotFree = false;
                m_waiting.Remove(nextTransfer);
            }
            await nextTransfer.Run();
            if (takesLongestTransfer) m_isLongestTransferSlotFree = true;
            connections.ChangeRunningCount(-1);
        }
    }
}
