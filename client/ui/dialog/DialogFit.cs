namespace Quorel.Ui.Dialog;

/// <summary>
/// Enlarges a dialog with the window's height, at most until its letters are as large on an upright phone as on a lying
/// one. Dialogs with <see cref="UprightContent"/> become high and narrow in upright windows.
/// </summary>
public sealed class DialogFit : WindowFit
{
    const float MaxScale = UiRoot.DesignWidth / UiRoot.DesignHeight;

    /// <summary>The least room above a dialog, below it, and on its two sides together, in units.</summary>
    const float WindowMargin = 36;

    /// <summary>The seconds in which the last dialog's paper takes this dialog's size.</summary>
    const float GrowDuration = 0.16f;

    /// <summary>The seconds between which the words appear on the growing paper.</summary>
    const float WordsFadeStart = 0.04f, WordsFadeEnd = 0.14f;

    [Authored] Sprite m_frontCollider = null!;

    /// <summary>The parts that keep to the dialog's upper and lower edge.</summary>
    [Authored] SceneObject m_upper = null!, m_lower = null!;
    SceneObject PartsAtUpperEdge => m_upper;
    SceneObject PartsAtLowerEdge => m_lower;
    Vector2 m_usualSize, m_uprightSize, m_startSize, m_startPosition;
    float m_spareHeight;
    float m_growTime = GrowDuration;

    /// <summary>The dialog's size in upright windows, before it is enlarged.</summary>
    public Vector2 UprightSize
    {
        set
        {
            m_uprightSize = value;
            FitToWindow();
        }
    }

    /// <summary>
    /// By how much the dialog is lower in upright windows than <see cref="UprightSize"/>, since its content needs less.
    /// </summary>
    public float SpareHeight
    {
        set
        {
            m_spareHeight = value;
            FitToWindow();
        }
    }

    /// <summary>The visible size of the dialog's paper, in units of the interface.</summary>
    public Vector2 PaperSize => new Vector2(m_frontCollider.Width, m_frontCollider.Height) * Object.Scale.X;

    /// <summary>Lets the dialog grow from the size of the last dialog's paper.</summary>
    public void GrowFrom(Vector2 startSize)
    {
        m_startSize = startSize;
        m_growTime = 0;
        UpdateGrowth();
    }

    /// <summary>Lets the dialog grow out of a sheet of paper that the page behind it shows.</summary>
    public void GrowFrom(Widget paper)
    {
        var parent = Object.Parent!;
        var paperObject = paper.Object;
        m_startPosition = parent.FromScenePoint(paperObject.ScenePosition).AsVector2();
        GrowFrom(new Vector2(paper.Width, paper.Height)
            * paperObject.SceneScale.AsVector2() / parent.SceneScale.AsVector2());
    }

    protected override void Tick(float step)
    {
        if (m_growTime >= GrowDuration) return;
        m_growTime = MathF.Min(m_growTime + Time.StepWithoutHitches, GrowDuration);
        UpdateGrowth();
    }

    void UpdateGrowth()
    {
        FitToWindow();
        var window = Object.Get<UIDialogWindow>()!;
        const float wordsFadeDuration = WordsFadeEnd - WordsFadeStart;
        float wordsProgress = Math.Clamp((m_growTime - WordsFadeStart) / wordsFadeDuration, 0, 1);
        // The words fade in, since they may reach beyond the paper at first.
        float wordsOpacity = wordsProgress * wordsProgress; // rises slowly at first
        window.linkUI.GetOrAdd<Opacity>().Value = wordsOpacity;
        window.linkButton.GetOrAdd<Opacity>().Value = wordsOpacity;
    }

    protected override void Fit(float width, float height)
    {
        if (m_usualSize == default) m_usualSize = new(m_frontCollider.Width, m_frontCollider.Height);
        var paperSize = height > MinUprightHeight && m_uprightSize != default ? m_uprightSize : m_usualSize;
        float paperHeight = paperSize == m_usualSize ? paperSize.Y : paperSize.Y - m_spareHeight;
        float neededHeight = Math.Max(UiRoot.DesignHeight, paperSize.Y + 2 * WindowMargin);
        float fittingScale = Math.Min(height / neededHeight, (width - WindowMargin) / paperSize.X);
        float minScale = paperSize == m_usualSize ? 1 : 0;
        float scale = Math.Clamp(fittingScale, minScale, MaxScale);
        float progress = m_growTime / GrowDuration;
        float easedProgress = progress * progress * (3 - 2 * progress);
        var currentSize = Vector2.Lerp(m_startSize / scale, new(paperSize.X, paperHeight), easedProgress);
        (m_frontCollider.Width, m_frontCollider.Height) = (currentSize.X, currentSize.Y);
        // The title moves with the upper edge, and the buttons with the lower one.
        float addedHeight = currentSize.Y - m_usualSize.Y;
        PartsAtUpperEdge.Position = new(0, addedHeight / 2, 0);
        PartsAtLowerEdge.Position = -PartsAtUpperEdge.Position;
        Object.Scale = new(scale, scale, 1);
        if (m_startPosition != default) Object.Position = new(m_startPosition * (1 - easedProgress), Object.Position.Z);
    }
}
