using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Digest;
using System.Collections;

namespace Quorel.Features.Outing;

/// <summary>A paper on which something is counted up, and then chests open one by one. A tap shows its last picture.</summary>
public abstract class OutingCtrlBase : CommonAnimatorObject
{
    /// <summary>The paper's height with chests, and without; and seconds between the count and the first of them.</summary>
    const int Long = 326, Short = 204;
    const float Between = 0.2f, Apart = 98;

    [Authored] DigestMainResultItem[] m_resultDrop = [];
    [Authored] Sprite m_window = null!;
    int m_tresureCount;

    protected abstract IEnumerator Count();

    /// <summary>Whoever doesn't wait sees the last numbers.</summary>
    protected abstract void Settle();

    protected void SetTresure(IReadOnlyList<ItemEventInfoObject> finds)
    {
        m_tresureCount = Math.Min(finds.Count, m_resultDrop.Length);
        m_window.Height = m_tresureCount > 0 ? Long : Short;
        for (int i = 0; i < m_resultDrop.Length; i++)
        {
            m_resultDrop[i].Init(finds.ElementAtOrDefault(i), AppSceneOutingMain.TagName);
            // However few there are, they stand in the middle.
            m_resultDrop[i].Object.Place = m_resultDrop[i].Object.Place with { X = (i - (m_tresureCount - 1) / 2f) * Apart };
        }
    }

    public IEnumerator In(OutingMainTapArea tapArea)
    {
        bool tapped = false;
        Object.Active = true;
        In(null, true);
        tapArea.Enable(() => tapped = true);
        var show = Run(Show());
        while (show.Waiting && !tapped) yield return null;
        bool hurried = show.Waiting;
        show.Stop();
        tapArea.Disable();
        Settle();
        for (int i = 0; hurried && i < m_tresureCount; i++) m_resultDrop[i].Opened();
    }

    IEnumerator Show()
    {
        yield return Count();
        yield return Wait.Seconds(Between);
        for (int i = 0; i < m_tresureCount; i++)
        {
            m_resultDrop[i].Open();
            yield return Wait.Seconds(m_resultDrop[i].Length);
        }
    }
}
