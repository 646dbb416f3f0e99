namespace Quorel.Engine.Motion;

/// <summary>
/// Curves that say how far a tween is at a time from 0 to 1, as a share of its way. Some run past the end and come
/// back.
/// </summary>
public static class TweenCurve
{
    public enum Family { Quad, Cubic, Quart, Quint, Sine, Expo, Circ, Bounce, Back, Elastic }

    /// <summary>In starts slowly, Out ends slowly, and InOut does both, each on half the way.</summary>
    public enum EaseDirection { In, Out, InOut }

    const float Overshoot = 1.70158f, InOutOvershootGrowth = 1.525f, Period = 0.3f;

    /// <summary>
    /// Returns the curve of the name that scripts give it: linear, spring, punch, or easeIn, easeOut and easeInOut with
    /// a family. Every other name means easeOutExpo.
    /// </summary>
    public static Func<float, float> Find(string? name)
    {
        if (name == "linear") return static t => t;
        if (name == "spring") return Spring;
        if (name == "punch") return Punch;
        foreach (var direction in (EaseDirection[])[EaseDirection.InOut, EaseDirection.Out, EaseDirection.In])
            if (name?.StartsWith($"ease{direction}", StringComparison.Ordinal) == true
                && Enum.TryParse(name[$"ease{direction}".Length..], out Family family))
                return t => At(family, direction, t);
        return static t => At(Family.Expo, EaseDirection.Out, t);
    }

    /// <summary>
    /// Returns how far a curve is at a time. Bounce and elastic curves meet their ends exactly; the exponential one
    /// doesn't.
    /// </summary>
    public static float At(Family family, EaseDirection direction, float t) => direction switch
    {
        EaseDirection.In => EaseIn(family, t),
        EaseDirection.Out => 1 - EaseIn(family, 1 - t),
        _ => t < 0.5f ? EaseIn(family, 2 * t, isInOut: true) / 2 : 1 - EaseIn(family, 2 - 2 * t, isInOut: true) / 2,
    };

    /// <summary>Swings round 0 and comes to rest there.</summary>
    public static float Punch(float t) =>
        t is 0 or 1 ? 0 : MathF.Pow(2, -10 * t) * MathF.Sin(t * MathF.Tau / Period);

    public static float Spring(float t) =>
        (1 + 1.2f * (1 - t)) * (t + MathF.Sin(MathF.PI * t * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f));

    static float EaseIn(Family family, float t, bool isInOut = false) => family switch
    {
        // Quad is the second power of the time, Cubic the third, and so on.
        <= Family.Quint => MathF.Pow(t, (int)family + 2),
        Family.Sine => 1 - MathF.Cos(t * MathF.PI / 2),
        Family.Expo => MathF.Pow(2, 10 * (t - 1)),
        Family.Circ => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t)),
        Family.Bounce => 1 - Bounce(1 - t),
        Family.Back => Back(t, isInOut ? Overshoot * InOutOvershootGrowth : Overshoot),
        _ => t is 0 or 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - Period / 4) * MathF.Tau / Period),
    };

    static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => BounceArc(t, lowestTime: 0, lowestValue: 0),
        < 2 / 2.75f => BounceArc(t, lowestTime: 1.5f / 2.75f, lowestValue: 0.75f),
        < 2.5f / 2.75f => BounceArc(t, lowestTime: 2.25f / 2.75f, lowestValue: 0.9375f),
        _ => BounceArc(t, lowestTime: 2.625f / 2.75f, lowestValue: 0.984375f),
    };

    static float BounceArc(float t, float lowestTime, float lowestValue)
    {
        const float steepness = 7.5625f;
        return steepness * (t - lowestTime) * (t - lowestTime) + lowestValue;
    }
}
