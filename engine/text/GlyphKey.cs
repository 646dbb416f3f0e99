namespace Quorel.Engine.Text;

/// <summary>
/// All that makes one picture of a letter differ from another. Outline is the width of the outline,
/// QuarterPixelsToRight how far the letter is moved to the right; both count quarters of a pixel.
/// </summary>
public readonly record struct GlyphKey(
    FontWeight Weight, int Code, float Pixels, byte Outline, byte QuarterPixelsToRight)
{
    /// <summary>Quarters of a pixel, in which outlines, places and sizes are counted.</summary>
    public const float StepsPerPixel = 4;

    /// <summary>The size in pixels from which even gaps no longer need letters between whole pixels.</summary>
    const float LargeSize = 40;

    /// <summary>Rounds a size to quarters of a pixel, so that nearly equal sizes share their pictures.</summary>
    public static float RoundSize(float pixels) => Math.Max(1, MathF.Round(pixels * StepsPerPixel) / StepsPerPixel);
    public static byte ToQuarters(float pixels) => (byte)Math.Clamp(pixels * StepsPerPixel + 0.5f, 0, 255);

    /// <summary>
    /// Whether a letter stands on quarters of a pixel, for even gaps. Large letters and square ones stand on whole
    /// pixels.
    /// </summary>
    public static bool StandsOnQuarterPixels(int code, float pixels) => pixels < LargeSize && !TextLayout.IsWide(code);
}
