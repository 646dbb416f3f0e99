using Quorel.Features.Digest;

namespace Quorel.Features.Outing;

/// <summary>
/// A paper with results: it counts a number up, then opens chests one by one. A tap skips to the end.
/// </summary>
public abstract class OutingCtrlBase : CommonAnimatorObject
{
    /// <summary>The paper's height with chests, and without.</summary>
    const int Long = 318, Short = 200;

    /// <summary>Seconds to read the old number before the count, and between the count and the first chest.</summary>
    const float Breath = 1, Between = 0.2f;

    [Authored] DigestMainResultItem m_resultDrop = null!;
    [Authored] Sprite m_window = null!;

    protected abstract IEnumerator Count();

    /// <summary>Shows the final numbers at once, also after the player has skipped the count.</summary>
    protected abstract void Settle();

    protected void SetTresure(IReadOnlyList<ItemEventInfoObject> finds)
    {
        m_resultDrop.Init(finds, AppSceneOutingMain.TagName);
        m_window.Height = m_resultDrop.Count > 0 ? Long : Short;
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
        if (hurried) m_resultDrop.OnSkip();
    }

    IEnumerator Show()
    {
        yield return Wait.Seconds(Breath);
        yield return Count();
        yield return Wait.Seconds(Between);
        yield return m_resultDrop.OnStart();
    }
}
