namespace Quorel.Features.Story.Select;

/// <summary>
/// Enlarges a page of the list of stories, or its buttons, in high windows, as far as there is room below the tabs.
/// </summary>
public sealed class StoryPageFit : WindowFit
{
    /// <summary>The width that stays free, both sides together.</summary>
    const float Margin = 48;

    /// <summary>The height of title, tabs and footer in wide windows.</summary>
    const float FrameHeight = 220;

    /// <summary>How far the footer's open tab and its labels reach into upright windows.</summary>
    const float FooterLabelsHeight = 30;

    /// <summary>How far above a page's origin its list begins.</summary>
    const float ListTop = 178;

    /// <summary>The width of all tabs together.</summary>
    const float TabsWidth = 1088;

    /// <summary>The height of the buttons between the tabs and the page, in upright windows.</summary>
    const float ButtonsHeight = 70;

    /// <summary>How far a line of cards grows where no second line fits below it.</summary>
    const float MaxLineScale = 1.33f;

    /// <summary>The least scale by which a page grows. A smaller growth would hardly be seen.</summary>
    const float MinScale = 1.1f;

    /// <summary>The page's size before it grows.</summary>
    [Authored] public Vector2 m_page;

    /// <summary>
    /// Whether the page is a line of cards, which is broken into as many lines as fit. The first card stands below the
    /// first tab, or in the middle of upright windows.
    /// </summary>
    [Authored] public bool m_isLineOfCards;

    /// <summary>Whether the buttons beside the tabs stand between them and the page in upright windows.</summary>
    [Authored] public bool m_isBelowButtons;

    protected override void Fit(float width, float height)
    {
        bool isUpright = height > MinUprightHeight;
        float buttonsHeight = m_isBelowButtons && isUpright ? ButtonsHeight : 0;
        float footerLabelsHeight = isUpright ? FooterLabelsHeight : 0;

        // In upright windows the page becomes as wide as the window.
        float wideWindowScale = m_isLineOfCards ? MaxLineScale : 1;
        float wantedScale = isUpright ? (width - Margin) / m_page.X : wideWindowScale;

        // In its height the page, or each line of cards, must fit into the room below the tabs.
        float freeHeight = height - PageFrame.ExtraTopMargin - PageFrame.ExtraBottomMargin - FrameHeight
            - buttonsHeight - footerLabelsHeight;
        float singleLineScale = freeHeight / m_page.Y;
        float lineCount = m_isLineOfCards ? MathF.Max(1, MathF.Round(singleLineScale / wantedScale)) : 1;
        float largestScale = singleLineScale / lineCount;

        float scale = MathF.Min(wantedScale, largestScale);
        if (scale < MinScale) scale = 1;
        Object.Scale = new(scale, scale, 1);
        // The upper edge of the list stays where it is, or moves below the buttons.
        Object.Position = Object.Position with { Y = ListTop * (1 - scale) - buttonsHeight };
        if (!m_isLineOfCards) return;

        // Room before the first card puts the line below the first tab, or into the window's middle.
        float usedWidth = isUpright ? m_page.X * scale : TabsWidth;
        float roomBefore = (width - usedWidth) / 2;
        Object.FindFirst<UIDraggableCamera>()!.RoomBeforeFirstItem = roomBefore / scale;
    }
}
