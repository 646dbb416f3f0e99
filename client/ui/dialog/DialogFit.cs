namespace Quorel.Ui.Dialog;

/// <summary>
/// Dialogs grow with the window's height, up to letters that are as large on a phone held upright as on one that lies. Those whose content stands upright there
/// become high and narrow.
/// </summary>
public sealed class DialogFit : WindowFit
{
    const float Largest = UiRoot.DesignWidth / UiRoot.DesignHeight, Margins = 36;

    [Authored] Sprite m_frontCollider = null!;

    /// <summary>What keeps to the window's edges.</summary>
    [Authored] SceneObject m_upper = null!, m_lower = null!;
    Vector2 m_usual, m_upright;

    /// <summary>The window's size in upright windows, before it grows.</summary>
    public Vector2 UprightSize
    {
        set
        {
            m_upright = value;
            Follow();
        }
    }

    protected override void Fit(float width, float height)
    {
        if (m_usual == default) m_usual = new(m_frontCollider.Width, m_frontCollider.Height);
        var paper = height > Upright && m_upright != default ? m_upright : m_usual;
        (m_frontCollider.Width, m_frontCollider.Height) = (paper.X, paper.Y);
        m_upper.Place = new(0, (paper.Y - m_usual.Y) / 2, 0);
        m_lower.Place = -m_upper.Place;
        float fits = Math.Min(height / Math.Max(UiRoot.DesignHeight, paper.Y + 2 * Margins), (width - Margins) / paper.X);
        float size = Math.Clamp(fits, paper == m_usual ? 1 : 0, Largest);
        Object.Size = new(size, size, 1);
    }
}

/// <summary>The content of a dialog that is high and narrow in upright windows.</summary>
public sealed class UprightContent : Component
{
    [Authored] public Vector2 m_window;

    protected override void Begin()
    {
        if (Object.Above<UIDialogWindow>()?.Object.Get<DialogFit>() is { } fit) fit.UprightSize = m_window;
    }
}
