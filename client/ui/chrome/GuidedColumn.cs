namespace Quorel.Ui.Chrome;

/// <summary>
/// A page with a column beside which somebody stands. In upright windows whoever stands there looks over its upper
/// edge, and the column grows with the window until it fills phones, with letters as large as in wide windows.
/// </summary>
public sealed class GuidedColumn : WindowFit
{
    /// <summary>What title and footer take; what they are larger by in upright windows the anchors know.</summary>
    const float Title = 74, Footer = 84;

    /// <summary>Whoever helps is seen so far above the column.</summary>
    public const float Guide = 234;

    /// <summary>Where the column's highest things begin in wide windows.</summary>
    const float Top = 82;

    /// <summary>The column's middle, and how wide it is in upright windows.</summary>
    [Authored] public float m_x, m_width = 640;

    /// <summary>So much of it has to be seen, with whoever helps.</summary>
    [Authored] public float m_height = 820;

    /// <summary>What else stands above the column in upright windows.</summary>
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
        Object.Size = new(size, size, 1);
        Object.Place = narrow
            ? new(-m_x * size, (Footer + PageFrame.MoreBelow - above - PageFrame.MoreAbove) / 2, Object.Place.Z)
            : new(0, 0, Object.Place.Z);
        foreach (var (anchor, side) in m_edges)
        {
            // What stood beside the column stands above it.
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
