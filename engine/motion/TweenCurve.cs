namespace Quorel.Engine.Motion;

/// <summary>
/// Curves by the names that scripts give them: linear, spring, punch, or easeIn, easeOut and easeInOut with Quad,
/// Cubic, Quart, Quint, Sine, Expo, Circ, Bounce, Back or Elastic.
/// </summary>
public static class TweenCurve
{
    /// <summary>What tweens follow that name no curve.</summary>
    public const string Usual = "easeOutExpo";

    /// <summary>
    /// The share of the way done at <paramref name="t"/>, both from 0 to 1; some run past the end and come back.
    /// </summary>
    public static float At(string name, float t) => name switch
    {
        "linear" => t,
        "spring" =>
            (MathF.Sin(t * MathF.PI * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t)),
        "punch" => Punch(t),
        _ when name.StartsWith("easeInOut", StringComparison.Ordinal) =>
            t < 0.5f ? In(name[9..], 2 * t) / 2 : 1 - In(name[9..], 2 - 2 * t) / 2,
        _ when name.StartsWith("easeOut", StringComparison.Ordinal) => 1 - In(name[7..], 1 - t),
        _ when name.StartsWith("easeIn", StringComparison.Ordinal) => In(name[6..], t),
        _ => At(Usual, t),
    };

    /// <summary>There and back again, smaller each time.</summary>
    public static float Punch(float t) =>
        t is <= 0 or >= 1 ? 0 : MathF.Pow(2, -10 * t) * MathF.Sin(t * MathF.Tau / 0.3f);

    static float In(string family, float t) => family switch
    {
        "Quad" => t * t,
        "Cubic" => t * t * t,
        "Quart" => t * t * t * t,
        "Quint" => t * t * t * t * t,
        "Sine" => 1 - MathF.Cos(t * MathF.PI / 2),
        "Circ" => 1 - MathF.Sqrt(1 - t * t),
        "Back" => t * t * (2.70158f * t - 1.70158f),
        "Bounce" => 1 - Bounce(1 - t),
        "Elastic" => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        _ => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
    };

    static float Bounce(float t)
    {
        const float strength = 7.5625f, step = 2.75f;
        var (middle, floor) = t < 1 / step
            ? (0f, 0f)
            : t < 2 / step ? (1.5f, 0.75f)
            : t < 2.5f / step ? (2.25f, 0.9375f)
            : (2.625f, 0.984375f);
        t -= middle / step;
        return strength * t * t + floor;
    }
}
