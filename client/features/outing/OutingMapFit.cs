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

    /// <summary>How far the panel stands above the middle in wide windows.</summary>
    const float WidePanelOffsetY = 3;

    /// <summary>
    /// Whether this is the panel, which hangs on the right edge. Otherwise it is the map, on the window's middle.
    /// </summary>
    [Authored] public bool IsSpotPanel { get; set; }

    protected override void Fit(float width, float height)
    {
        float mapScale = width / (MapRight - MapLeft);
        float pageTop = height / 2 - PageFrame.TopMargin - Gap;
        float mapHeight = (MapTop - MapBottom) * mapScale;
        float panelTop = pageTop - mapHeight - Gap;
        float panelBottom = -height / 2 + PageFrame.BottomMargin + Gap;
        float scaleForHeight = (panelTop - panelBottom) / PanelHeight;
        float scaleForWidth = (width - 2 * Gap) / PanelWidth;
        float panelScale = Math.Min(Math.Min(scaleForHeight, scaleForWidth), MaxPanelScale);
        bool panelFitsBelow = panelScale >= 1;
        float uprightScale = IsSpotPanel ? panelScale : mapScale;
        Object.Scale = panelFitsBelow ? new(uprightScale, uprightScale, 1) : Vector3.One;
        if (IsSpotPanel)
            Object.Position = panelFitsBelow
                ? new(-width / 2, (panelTop + panelBottom) / 2, 0)
                : new(-PanelWidth / 2 - Gap, WidePanelOffsetY, 0);
        else
            Object.Position = panelFitsBelow
                ? new(-(MapLeft + MapRight) / 2 * mapScale, pageTop - MapTop * mapScale, 0)
                : Vector3.Zero;
    }
}
