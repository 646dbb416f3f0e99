namespace Quorel.Ui.Dialog;

/// <summary>Fits the area of a web page into a dialog that is high and narrow in upright windows.</summary>
public sealed class PageFit : WindowFit
{
    [Authored] Panel m_panel = null!;

    /// <summary>The area's size in upright windows.</summary>
    [Authored] public Vector2 UprightSize { get; set; }

    /// <summary>Where the area's middle lies in upright windows, from the dialog's.</summary>
    [Authored] public float UprightMiddleY { get; set; }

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
        var uprightArea = new Area(
            -UprightSize.X / 2, UprightMiddleY - UprightSize.Y / 2, UprightSize.X, UprightSize.Y);
        var area = height > MinUprightHeight ? uprightArea : m_wideArea.Value;
        m_panel.ClipArea = area with { Height = area.Height - m_tabsHeight };
    }
}
