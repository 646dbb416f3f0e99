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
    const float Margin = 48, Chrome = 220, Top = 178;

    /// <summary>The width of all tabs together.</summary>
    const float Tabs = 1088;

    /// <summary>The height of the buttons between the tabs and a line of cards, in upright windows.</summary>
    const float Buttons = 70;

    /// <summary>
    /// How far a line of cards grows where no second line fits below it, and the least growth that is worth it.
    /// </summary>
    const float LargestLine = 1.33f, LeastGain = 1.1f;

    /// <summary>The page's size before it grows.</summary>
    [Authored] public Vector2 m_page;

    /// <summary>
    /// Whether this is a line of cards, of which as many lie below each other as fit. Its first card stands below the
    /// first tab, or in the middle of upright windows.
    /// </summary>
    [Authored] public bool m_isLine;

    protected override void Fit(float width, float height)
    {
        float buttons = m_isLine && height > Upright ? Buttons : 0;
        float widest = height > Upright ? (width - Margin) / m_page.X : m_isLine ? LargestLine : 1;
        float pages = (height - PageFrame.MoreAbove - PageFrame.MoreBelow - Chrome - buttons) / m_page.Y;
        float size = MathF.Min(widest, m_isLine ? pages / MathF.Max(1, MathF.Round(pages / widest)) : pages);
        if (size < LeastGain) size = 1;
        (Object.Scale, Object.Place) = (new(size, size, 1), Object.Place with { Y = Top * (1 - size) - buttons });
        if (m_isLine)
            Object.First<UIDraggableCamera>()!.StartRoom = (width - (height > Upright ? m_page.X * size : Tabs)) / 2
                / size;
    }
}
