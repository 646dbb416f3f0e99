namespace Quorel.Engine.Text;

/// <summary>
/// What makes one picture of a letter differ from another. The outline's width counts quarters of a pixel, the phase
/// too.
/// </summary>
public readonly record struct GlyphKey(FontWeight Weight, int Code, float Pixels, byte Outline, byte Phase)
{
    /// <summary>Sizes are kept in quarters of a pixel, so that nearly equal ones share their letters.</summary>
    public static float Even(float pixels) => Math.Max(1, MathF.Round(pixels * 4) / 4);
    public static byte Quarters(float pixels) => (byte)Math.Clamp(pixels * 4 + 0.5f, 0, 255);

    /// <summary>
    /// Small letters stand on quarters of a pixel, so that their gaps look even; large and square ones on whole pixels.
    /// </summary>
    public static bool HasPhases(int code, float pixels) => pixels < 40 && !TextLayout.IsWide(code);
}
