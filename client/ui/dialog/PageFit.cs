namespace Quorel.Ui.Dialog;

/// <summary>Fits the area of a web page into a dialog that is high and narrow in upright windows.</summary>
public sealed class PageFit : WindowFit
{
    [Authored] Panel m_panel = null!;

    /// <summary>The area's size in upright windows. Its middle lies <see cref="m_down"/> below the dialog's.</summary>
    [Authored] public Vector2 m_size;
    [Authored] public float m_down;

    Area? m_wideArea;
    float m_tabsHeight;

    /// <summary>The height that tabs take from the area's upper edge.</summary>
    public float TabsHeight
    {
        set
        {
            m_tabsHeight = value;
            FitToWindow();
        }
    }

    protected override void Fit(float width, float height)
    {
        m_wideArea ??= m_panel.ClipArea;
        float middleY = -m_down;
        var uprightArea = new Area(-m_size.X / 2, middleY - m_size.Y / 2, m_size.X, m_size.Y);
        var area = height > MinUprightHeight ? uprightArea : m_wideArea.Value;
        m_panel.ClipArea = area with { Height = area.Height - m_tabsHeight };
    }
}
