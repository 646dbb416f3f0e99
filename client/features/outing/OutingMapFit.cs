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
    const float MapLeft = -556, MapRight = 214, MapTop = 226, MapBottom = -262;
    const float PanelWidth = 340, PanelHeight = 468;
    const float MaxPanelScale = 2.2f;

    /// <summary>
    /// Whether this is the panel, which hangs on the right edge. Otherwise it is the map, on the window's middle.
    /// </summary>
    [Authored] public bool m_isPanel;

    protected override void Fit(float width, float height)
    {
        float mapScale = width / (MapRight - MapLeft), top = height / 2 - PageFrame.TopMargin - Gap,
            panelTop = top - (MapTop - MapBottom) * mapScale - Gap, panelBottom = -height / 2 + PageFrame.BottomMargin + Gap;
        float panelScale = Math.Min(Math.Min((panelTop - panelBottom) / PanelHeight, (width - 2 * Gap) / PanelWidth),
            MaxPanelScale);
        bool isPanelBelow = panelScale >= 1;
        float scale = !isPanelBelow ? 1 : m_isPanel ? panelScale : mapScale;
        Object.Scale = new(scale, scale, 1);
        if (m_isPanel)
            Object.Position = isPanelBelow
                ? new(-width / 2, (panelTop + panelBottom) / 2, 0)
                : new(-PanelWidth / 2 - Gap, 3, 0);
        else Object.Position = isPanelBelow ? new(-(MapLeft + MapRight) / 2 * mapScale, top - MapTop * mapScale, 0) : default;
    }
}
