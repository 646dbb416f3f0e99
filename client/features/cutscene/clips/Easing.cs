namespace Quorel.Features.Cutscene.Clips;

public enum EasingType
{
    Linear, Clerp, Spring, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic,
    EaseInQuart, EaseOutQuart, EaseInOutQuart, EaseInQuint, EaseOutQuint, EaseInOutQuint, EaseInSine, EaseOutSine,
    EaseInOutSine, EaseInExpo, EaseOutExpo, EaseInOutExpo, EaseInCirc, EaseOutCirc, EaseInOutCirc, EaseInBounce,
    EaseOutBounce, EaseInOutBounce, EaseInBack, EaseOutBack, EaseInOutBack, EaseInElastic, EaseOutElastic,
    EaseInOutElastic,
}

/// <summary>Ways from one value to another, over a time from 0 to 1.</summary>
public static class Easing
{
    const float Overshoot = 1.70158f, Period = 0.3f;

    public static float Tween(this EasingType type, float start, float end, float t) => type switch
    {
        EasingType.Linear => start + (end - start) * t,
        EasingType.Clerp => Clerp(start, end, t),
        EasingType.Spring => start + (end - start) * Spring(Math.Clamp(t, 0, 1)),
        _ => start + (end - start) * Share(type, t),
    };

    /// <summary>Swings round 0 and comes to rest there.</summary>
    public static float Punch(float amplitude, float t) =>
        t is 0 or 1 ? 0 : amplitude * MathF.Pow(2, -10 * t) * MathF.Sin(t * MathF.Tau / Period);

    /// <summary>In swells, Out dies away, and InOut does both, each at half the size.</summary>
    static float Share(EasingType type, float t)
    {
        int kind = type - EasingType.EaseInQuad, family = kind / 3, way = kind % 3;
        // Bounce and elastic curves meet their ends exactly; the exponential one doesn't.
        return way switch
        {
            0 => In(family, t),
            1 => 1 - In(family, 1 - t),
            _ => t < 0.5f ? In(family, 2 * t, true) / 2 : 1 - In(family, 2 - 2 * t, true) / 2,
        };
    }

    static float In(int family, float t, bool both = false) => family switch
    {
        < 4 => MathF.Pow(t, family + 2),
        4 => 1 - MathF.Cos(t * MathF.PI / 2),
        5 => MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t)),
        7 => 1 - Bounce(1 - t),
        8 => Back(t, both ? Overshoot * 1.525f : Overshoot),
        _ => t is 0 or 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - Period / 4) * MathF.Tau / Period),
    };

    static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t -= 1.5f / 2.75f) * t + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t -= 2.25f / 2.75f) * t + 0.9375f,
        _ => 7.5625f * (t -= 2.625f / 2.75f) * t + 0.984375f,
    };

    /// <summary>Between angles, the shorter way round.</summary>
    static float Clerp(float start, float end, float t)
    {
        float way = end - start;
        return start + (way < -180 ? way + 360 : way > 180 ? way - 360 : way) * t;
    }

    static float Spring(float t) =>
        (1 + 1.2f * (1 - t)) * (t + MathF.Sin(MathF.PI * t * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f));
}
