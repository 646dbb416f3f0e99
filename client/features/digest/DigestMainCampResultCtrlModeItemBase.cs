namespace Quorel.Features.Digest;

/// <summary>
/// A part of the panel about the camp's card after a show: the card's level or skill, and how far the next level is.
/// </summary>
public abstract class DigestMainCampResultCtrlModeItemBase : Component
{
    [Authored] Label m_next = null!;

    protected UEventTrainingCardObject CardBefore { get; private set; } = null!;
    protected UEventTrainingCardObject CardAfter { get; private set; } = null!;

    public abstract bool HasRisen { get; }

    /// <summary>Whether the value can't rise any further.</summary>
    public abstract bool IsMax { get; }
    protected abstract string NextText { get; }

    public void Init(UEventTrainingCardObject cardBefore, UEventTrainingCardObject cardAfter)
    {
        CardBefore = cardBefore;
        CardAfter = cardAfter;
        m_next.Text = ""; // until Finish
        Object.Active = HasRisen;
        ShowOldValue();
    }

    protected abstract void ShowOldValue();

    /// <summary>Animates how the level rises from the old value to the new one.</summary>
    public abstract IEnumerator OnStart();

    /// <summary>Shows the new value at once, for a player who taps.</summary>
    public abstract void TapSkip();

    public void Finish() => m_next.Text = NextText;
}
