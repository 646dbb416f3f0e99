namespace Quorel.Features.Growth;

/// <summary>In upright windows the sheet about a card is larger, and the cards to choose from lie below it.</summary>
public sealed class SheetFit : WindowFit
{
    /// <summary>The height of the sheet in wide windows.</summary>
    public const float Height = 470;

    /// <summary>The upper edge of the sheet in wide windows.</summary>
    const float Top = 238;

    /// <summary>The gap between the sheet and the cards below it, in upright windows.</summary>
    const float Gap = 20;

    /// <summary>How many times larger the sheet is at most in upright windows; in low ones it is smaller.</summary>
    const float MaxScale = 1.6f;

    /// <summary>The height of the sheet with its tabs, before it grows.</summary>
    const float FullSheetHeight = 551;

    /// <summary>The height that nearly two rows of cards need, with what stands above and below them.</summary>
    const float CardRowsHeight = 535;

    /// <summary>
    /// The horizontal middle of the content in wide windows, where sheet and cards stand side by side.
    /// </summary>
    [Authored] public float m_x;

    /// <summary>Whether this is the part that lies below the sheet in upright windows: the cards.</summary>
    [Authored] public bool m_isBelow;

    protected override void Fit(float width, float height)
    {
        float fittingScale = (height - CardRowsHeight) / FullSheetHeight;
        float scale = height > MinUprightHeight ? Math.Min(fittingScale, MaxScale) : 1;
        bool isEnlarged = scale > 1, isBelowSheet = m_isBelow;
        float heightOfSheetAbove = isBelowSheet && isEnlarged ? Height * scale + Gap : 0;
        float enlargedTop = Top - heightOfSheetAbove;
        Object.Scale = new(scale, scale, 1);
        if (!isEnlarged)
        {
            Object.Position = Vector3.Zero;
            return;
        }
        // Centres the enlarged content in the window and puts its upper edge at the right height.
        float middleX = m_x * scale; // the middle of the content
        Object.Position = new(-middleX, enlargedTop - Top * scale, 0);
    }
}
