namespace Quorel.Download;

/// <summary>
/// Looks through the card pictures on the device on several threads. A broken one is deleted, and fetched again when it
/// is needed.
/// </summary>
public sealed class VerifyThread
{
    const int CreateThreadNum = 4;

    readonly List<MCardObject> m_cardList = [.. UncheckedCards];
    readonly Thread[] m_threads;
    volatile bool m_isStopped;
    int m_verifyFinishNum;

    public VerifyThread()
    {
        m_threads = new Thread[Math.Min(m_cardList.Count, CreateThreadNum)];
        for (int i = 0; i < m_threads.Length; i++)
        {
            int firstIndex = i;
            m_threads[i] = new(() => Verify(firstIndex)) { IsBackground = true };
        }
        foreach (var thread in m_threads) thread.Start();
    }

    /// <summary>
    /// The cards whose pictures lie on the device and weren't checked in this run. A card's last bloom has the pictures
    /// of the one before.
    /// </summary>
    static IEnumerable<MCardObject> UncheckedCards =>
        (SysMaster.Instance.m_card ?? [])
            .Where(static card => card.bloom != Sys.BloomCountMax && AppResourceManager.IsNeedVerify(IconOf(card)));

    public static bool HasUncheckedCards => UncheckedCards.Any();
    public float Progress => m_cardList.Count == 0 ? 1 : (float)Volatile.Read(ref m_verifyFinishNum) / m_cardList.Count;
    public bool IsDone => Volatile.Read(ref m_verifyFinishNum) >= m_cardList.Count;

    /// <summary>
    /// Ends every thread after its present card, and waits for that: the next screen may download the same files.
    /// </summary>
    public void Stop()
    {
        m_isStopped = true;
        foreach (var thread in m_threads) thread.Join();
    }

    static string IconOf(MCardObject card) => SysPath.GetCardIcon(card.chara_id, card.variation_no);

    void Verify(int firstIndex)
    {
        try
        {
            for (int i = firstIndex; i < m_cardList.Count && !m_isStopped; i += m_threads.Length)
            {
                SysDownload.VerifyCard(m_cardList[i], IconOf(m_cardList[i]));
                Interlocked.Increment(ref m_verifyFinishNum);
            }
        }
        // When the game ends, the settings may be gone before this thread is stopped.
        catch (InvalidOperationException) when (AppSaveDataManager.Instance == null) { }
    }
}
