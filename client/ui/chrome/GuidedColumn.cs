namespace Quorel.Ui.Chrome;

/// <summary>
/// A page's column with a guide's figure beside it. In upright windows the figure looks over the column's upper edge,
/// and the column grows with the window, so that its letters are as large as in wide windows.
/// </summary>
public sealed class GuidedColumn : WindowFit
{
    /// <summary>
    /// The heights of title and footer in wide windows. The anchors add what both grow by in upright windows.
    /// </summary>
    const float Title = 74, Footer = 84;

    /// <summary>How much of the guide is seen above the column in upright windows.</summary>
    public const float Guide = 234;

    /// <summary>The distance of the column's highest parts from the window's upper edge, in wide windows.</summary>
    const float Top = 82;

    /// <summary>The column's middle, and its width in upright windows, in units.</summary>
    [Authored] public float m_x, m_width = 640;

    /// <summary>The height of column and guide that has to fit into upright windows.</summary>
    [Authored] public float m_height = 820;

    /// <summary>The height of anything else above the column in upright windows.</summary>
    [Authored] public float m_above;

    readonly List<(UIAnchor Anchor, UIAnchor.Side Side)> m_edges = [];

    protected override void Fit(float width, float height)
    {
        if (m_edges.Count == 0)
            foreach (var anchor in Object.All<UIAnchor>())
                if (!anchor.container.IsLive() && !anchor.widgetContainer.IsLive()) m_edges.Add((anchor, anchor.side));
        bool narrow = height > Upright;
        float size = narrow ? Math.Min(width / m_width, (height - PageFrame.Above - PageFrame.Below) / m_height) : 1;
        float above = narrow ? Title + (Guide + m_above) * size : 0;
        Object.Scale = new(size, size, 1);
        Object.Place = narrow
            ? new(-m_x * size, (Footer + PageFrame.MoreBelow - above - PageFrame.MoreAbove) / 2, Object.Place.Z)
            : new(0, 0, Object.Place.Z);
        foreach (var (anchor, side) in m_edges)
        {
            // In upright windows, what stands beside the column moves above it.
            bool beside = side is UIAnchor.Side.BottomLeft or UIAnchor.Side.TopLeft;
            anchor.side = narrow && beside ? UIAnchor.Side.TopLeft : side;
            float lower = !narrow ? 0 : beside ? Title : side switch
            {
                UIAnchor.Side.Top or UIAnchor.Side.TopRight => above - Top * size,
                UIAnchor.Side.Bottom or UIAnchor.Side.BottomRight => Footer * (size - 1),
                _ => 0,
            };
            anchor.pixelOffset = new Vector2(!narrow ? 0 : beside ? (width - m_width * size) / 2 : -m_x * size, -lower)
                * (Canvas.Current.Size.X / width);
            if (anchor.Started) anchor.OnUpdate();
        }
    }
}
