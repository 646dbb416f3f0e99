namespace Quorel.Features.Digest;

/// <summary>Something of the camp's card that has risen, and how far it is to the next step.</summary>
public abstract class DigestMainCampResultCtrlModeItemBase : Component
{
    [Authored] Label m_next = null!;

    protected UEventTrainingCardObject Before { get; private set; } = null!;
    protected UEventTrainingCardObject After { get; private set; } = null!;

    public abstract bool HasRisen { get; }

    /// <summary>There is no further step.</summary>
    public abstract bool IsMax { get; }
    protected abstract string Next { get; }

    public void Init(UEventTrainingCardObject before, UEventTrainingCardObject after)
    {
        (Before, After, m_next.Text) = (before, after, "");
        Object.Active = HasRisen;
        ShowBefore();
    }

    protected abstract void ShowBefore();

    /// <summary>Rises.</summary>
    public abstract IEnumerator OnStart();

    /// <summary>As it stands now, for whoever doesn't wait.</summary>
    public abstract void TapSkip();

    public void Finish() => m_next.Text = Next;
}
