namespace Quorel.Ui.Chrome;

/// <summary>
/// A page's column with a guide's figure beside it. In upright windows the figure looks over the column's upper edge,
/// and the column grows with the window, so that its letters are as large as in wide windows.
/// </summary>
public sealed class GuidedColumn : WindowFit
{
    /// <summary>
    /// The heights of title and footer in wide windows. In upright windows both are higher, which the anchors of the
    /// column's parts allow for.
    /// </summary>
    const float TitleHeight = 74, FooterHeight = 84;

    /// <summary>How much of the guide is seen above the column in upright windows.</summary>
    public const float GuideHeight = 234;

    /// <summary>The distance of the column's highest parts from the window's upper edge, in wide windows.</summary>
    const float TopDistance = 82;

    /// <summary>Where the column's middle lies from the page's middle, and how wide the column is, in units.</summary>
    [Authored] public float m_x, m_width = 640;

    /// <summary>The height that column and guide take together in upright windows, in units.</summary>
    [Authored] public float m_height = 820;

    /// <summary>The height of anything else above the column in upright windows.</summary>
    [Authored] public float HeightAbove { get; set; }

    readonly List<(UIAnchor Anchor, UIAnchor.Side Side)> m_edgeAnchors = [];

    protected override void Fit(float width, float height)
    {
        if (m_edgeAnchors.Count == 0)
            foreach (var anchor in Object.FindAll<UIAnchor>())
            {
                bool isAtWindowEdge = !anchor.container.IsLive() && !anchor.widgetContainer.IsLive();
                if (isAtWindowEdge) m_edgeAnchors.Add((anchor, anchor.side));
            }
        bool isUpright = height > MinUprightHeight;
        float scale = isUpright
            ? Math.Min(width / m_width, (height - PageFrame.TopMargin - PageFrame.BottomMargin) / m_height)
            : 1;
        float guideAndExtraHeight = GuideHeight + HeightAbove;
        float heightAbove = isUpright ? TitleHeight + guideAndExtraHeight * scale : 0;
        float columnMiddleX = m_x * scale;
        Object.Scale = new(scale, scale, 1);
        float bottomMargin = FooterHeight + PageFrame.ExtraBottomMargin;
        float uprightY = (bottomMargin - heightAbove - PageFrame.ExtraTopMargin) / 2;
        Object.Position = isUpright
            ? new(-columnMiddleX, uprightY, Object.Position.Z)
            : new(0, 0, Object.Position.Z);
        foreach (var (anchor, side) in m_edgeAnchors)
        {
            // In upright windows, what stands beside the column moves above it.
            bool isBesideColumn = side is UIAnchor.Side.BottomLeft or UIAnchor.Side.TopLeft;
            anchor.side = isUpright && isBesideColumn ? UIAnchor.Side.TopLeft : side;
            float downwardShift = 0, sidewaysShift = 0;
            if (isUpright && isBesideColumn)
            {
                downwardShift = TitleHeight;
                float widthBesideColumn = width - m_width * scale;
                sidewaysShift = widthBesideColumn / 2;
            }
            else if (isUpright)
            {
                float shiftBelowGuide = heightAbove - TopDistance * scale;
                float shiftAtFooter = FooterHeight * (scale - 1);
                downwardShift = side switch
                {
                    UIAnchor.Side.Top or UIAnchor.Side.TopRight => shiftBelowGuide,
                    UIAnchor.Side.Bottom or UIAnchor.Side.BottomRight => shiftAtFooter,
                    _ => 0,
                };
                sidewaysShift = -columnMiddleX;
            }
            float pixelsPerUnit = Canvas.Current.Size.X / width;
            anchor.pixelOffset = new Vector2(sidewaysShift, -downwardShift) * pixelsPerUnit;
            if (anchor.Started) anchor.Place();
        }
    }
}
