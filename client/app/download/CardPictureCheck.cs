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
        m_cardList = [.. cards.Where(card => card.bloom != 2 && AppResourceManager.IsNeedVerify(PathOf(1, card.chara_id, card.variation_no)))];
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

    /// <param name="size">1 the icon, 2 and 3 the larger pictures.</param>
    public static string PathOf(int size, int chara_id, int variation_no) => $"Img/Card{size:00}/Card{size:00}_{chara_id:000}_{variation_no:000}.png";

    void Verify(int first, int threads)
    {
        for (int i = first; i < m_cardList.Count && !m_stop; i += threads)
        {
            for (int size = 1; size <= 3; size++) AppResourceManager.IsDownloaded(PathOf(size, m_cardList[i].chara_id, m_cardList[i].variation_no));
            Interlocked.Increment(ref m_verifyFinishNum);
        }
    }
}
