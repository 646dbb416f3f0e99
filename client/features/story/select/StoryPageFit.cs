namespace Quorel.Features.Story.Select;

/// <summary>
/// Enlarges a page of the list of stories, or its buttons, in high windows, as far as there is room below the tabs.
/// </summary>
public sealed class StoryPageFit : WindowFit
{
    /// <summary>
    /// What stays free at both sides, what title, tabs and footer take in wide windows, and where the lists begin, from
    /// the pages' origin.
    /// </summary>
    const float Margin = 48, FrameHeight = 220, ListTop = 178;

    /// <summary>The width of all tabs together.</summary>
    const float TabsWidth = 1088;

    /// <summary>The height of the buttons between the tabs and a line of cards, in upright windows.</summary>
    const float ButtonsHeight = 70;

    /// <summary>
    /// How far a line of cards grows where no second line fits below it, and the least growth that is worth it.
    /// </summary>
    const float MaxLineScale = 1.33f, MinScale = 1.1f;

    /// <summary>The page's size before it grows.</summary>
    [Authored] public Vector2 m_page;

    /// <summary>
    /// Whether this is a line of cards, of which as many lie below each other as fit. Its first card stands below the
    /// first tab, or in the middle of upright windows.
    /// </summary>
    [Authored] public bool m_isLine;

    protected override void Fit(float width, float height)
    {
        float buttonsHeight = m_isLine && height > MinUprightHeight ? ButtonsHeight : 0;
        float widthScale = height > MinUprightHeight ? (width - Margin) / m_page.X : m_isLine ? MaxLineScale : 1;
        float heightScale = (height - PageFrame.ExtraTopMargin - PageFrame.ExtraBottomMargin - FrameHeight
            - buttonsHeight) / m_page.Y;
        float scale = MathF.Min(widthScale, m_isLine ? heightScale
            / MathF.Max(1, MathF.Round(heightScale / widthScale)) : heightScale);
        if (scale < MinScale) scale = 1;
        (Object.Scale, Object.Position) = (new(scale, scale, 1),
            Object.Position with { Y = ListTop * (1 - scale) - buttonsHeight });
        if (m_isLine)
            Object.FindFirst<UIDraggableCamera>()!.StartRoom =
            (width - (height > MinUprightHeight ? m_page.X * scale : TabsWidth)) / 2
                / scale;
    }
}
