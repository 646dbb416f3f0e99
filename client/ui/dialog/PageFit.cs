namespace Quorel.Ui.Dialog;

/// <summary>The area of a web page in a dialog that is high and narrow in upright windows.</summary>
public sealed class PageFit : WindowFit
{
    [Authored] Panel m_panel = null!;

    /// <summary>Its size in upright windows, and how far below the dialog's middle its own lies.</summary>
    [Authored] public Vector2 m_size;
    [Authored] public float m_down;

    Area? m_usual;
    float m_tabs;

    /// <summary>What tabs take from its upper edge.</summary>
    public float Tabs
    {
        set
        {
            m_tabs = value;
            Follow();
        }
    }

    protected override void Fit(float width, float height)
    {
        m_usual ??= m_panel.ClipArea;
        var area = height > Upright ? new(-m_size.X / 2, -m_down - m_size.Y / 2, m_size.X, m_size.Y) : m_usual.Value;
        m_panel.ClipArea = area with { Height = area.Height - m_tabs };
    }
}
