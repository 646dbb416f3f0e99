namespace Quorel.Features.Growth;

/// <summary>In upright windows the sheet about a card is larger, and the cards to choose from lie below it.</summary>
public sealed class SheetFit : WindowFit
{
    /// <summary>The height of the sheet in wide windows.</summary>
    public const float Height = 470;

    /// <summary>
    /// The upper edge of the sheet in wide windows, and the gap between the sheet and the cards in upright ones.
    /// </summary>
    const float Top = 238, Gap = 20;

    /// <summary>
    /// How much larger the sheet is at most in upright windows. It is smaller in low ones, which must hold the sheet
    /// with its tabs, nearly two rows of cards, and what stands above and below them.
    /// </summary>
    const float MaxScale = 1.6f, FullSheetHeight = 551, OtherHeight = 535;

    /// <summary>
    /// The horizontal middle of the content in wide windows, where sheet and cards stand side by side.
    /// </summary>
    [Authored] public float m_x;
    [Authored] public bool m_isBelow;

    protected override void Fit(float width, float height)
    {
        float scale = height > MinUprightHeight ? Math.Min((height - OtherHeight) / FullSheetHeight, MaxScale) : 1,
            top = Top - (m_isBelow && scale > 1 ? Height * scale + Gap : 0);
        Object.Scale = new(scale, scale, 1);
        Object.Position = scale > 1 ? new(-m_x * scale, top - Top * scale, 0) : default;
    }
}
