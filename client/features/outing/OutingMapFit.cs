namespace Quorel.Features.Outing;

/// <summary>
/// In upright windows the map is as wide as the window, and the panel of a spot stands below it, as large as there is
/// room.
/// </summary>
public sealed class OutingMapFit : WindowFit
{
    /// <summary>The distance between map, panel and the page's frame.</summary>
    const float Gap = 20;

    /// <summary>The edges of the area with something to tap, from the middle of the map.</summary>
    const float Left = -556, Right = 214, Top = 226, Bottom = -262;
    const float PanelWidth = 340, PanelHeight = 468, Largest = 2.2f;

    /// <summary>
    /// Whether this is the panel, which hangs on the right edge. Otherwise it is the map, on the window's middle.
    /// </summary>
    [Authored] public bool m_isPanel;

    protected override void Fit(float width, float height)
    {
        float map = width / (Right - Left), top = height / 2 - PageFrame.Above - Gap,
            middle = top - (Top - Bottom) * map - Gap, bottom = -height / 2 + PageFrame.Below + Gap;
        float panel = Math.Min(Math.Min((middle - bottom) / PanelHeight, (width - 2 * Gap) / PanelWidth), Largest);
        bool below = panel >= 1;
        float size = !below ? 1 : m_isPanel ? panel : map;
        Object.Scale = new(size, size, 1);
        if (m_isPanel)
            Object.Place = below ? new(-width / 2, (middle + bottom) / 2, 0) : new(-PanelWidth / 2 - 20, 3, 0);
        else Object.Place = below ? new(-(Left + Right) / 2 * map, top - Top * map, 0) : default;
    }
}
