using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Download;

/// <summary>Looks through the card pictures on the device on several threads. A broken one is deleted, and fetched again when it is needed.</summary>
public sealed class CardPictureCheck
{
    const int CreateThreadNum = 4;

    readonly List<MCardObject> m_cardList;
    volatile bool m_stop;
    int m_verifyFinishNum;

    public CardPictureCheck(IEnumerable<MCardObject> cards)
    {
        // The last bloom has the pictures of the one before.
        m_cardList = [.. cards.Where(card => card.bloom != 2 && AppResourceManager.IsNeedVerify(IconOf(card)))];
        int threads = Math.Min(m_cardList.Count, CreateThreadNum);
        for (int i = 0; i < threads; i++)
        {
            int first = i;
            Task.Run(() => Verify(first, threads));
        }
    }

    public float Progress => m_cardList.Count == 0 ? 1 : (float)Volatile.Read(ref m_verifyFinishNum) / m_cardList.Count;
    public bool IsDone => Volatile.Read(ref m_verifyFinishNum) >= m_cardList.Count;

    /// <summary>Every thread ends after the card it is at.</summary>
    public void Stop() => m_stop = true;

    static string IconOf(MCardObject card) => SysPath.GetCardIcon(card.chara_id, card.variation_no);

    void Verify(int first, int threads)
    {
        for (int i = first; i < m_cardList.Count && !m_stop; i += threads)
        {
            SysDownload.VerifyCard(m_cardList[i], IconOf(m_cardList[i]));
            Interlocked.Increment(ref m_verifyFinishNum);
        }
    }
}
