using Quorel.Features.Digest;

namespace Quorel.Features.Outing;

/// <summary>
/// A paper with results: it counts a number up, then opens chests one by one. A tap skips to the end.
/// </summary>
public abstract class OutingCtrlBase : CommonAnimatorObject
{
    /// <summary>The height of the paper with the results, with chests and without.</summary>
    const int HeightWithChests = 318, HeightWithoutChests = 200;

    /// <summary>Seconds to read the old number before the count.</summary>
    const float CountDelay = 1;

    /// <summary>Seconds between the count and the first chest.</summary>
    const float ChestDelay = 0.2f;

    [Authored] DigestMainResultItem m_chests = null!;
    [Authored] Sprite m_window = null!;

    protected abstract IEnumerator CountUp();

    /// <summary>Shows the final numbers at once, also after the player has skipped the count.</summary>
    protected abstract void ShowFinalNumbers();

    protected void ShowChests(IReadOnlyList<ItemEventInfoObject> foundItems)
    {
        m_chests.Init(foundItems, AppSceneOutingMain.TagName);
        m_window.Height = m_chests.Count > 0 ? HeightWithChests : HeightWithoutChests;
    }

    public IEnumerator In(OutingMainTapArea tapArea)
    {
        bool isTapped = false;
        Object.Active = true;
        In(finishDel: null, thenAllowsTouches: true);
        tapArea.Enable(() => isTapped = true);
        var resultRoutine = Run(PlayResults());
        while (resultRoutine.IsPending && !isTapped) yield return null;
        bool wasSkipped = resultRoutine.IsPending;
        resultRoutine.Stop();
        tapArea.Disable();
        ShowFinalNumbers();
        if (wasSkipped) m_chests.OnSkip();
    }

    IEnumerator PlayResults()
    {
        yield return Wait.Seconds(CountDelay);
        yield return CountUp();
        yield return Wait.Seconds(ChestDelay);
        yield return m_chests.OnStart();
    }
}
