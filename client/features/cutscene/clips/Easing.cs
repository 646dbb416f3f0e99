namespace Quorel.Features.Cutscene.Clips;

public enum EasingType
{
    Linear, Clerp, Spring, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic,
    EaseInQuart, EaseOutQuart, EaseInOutQuart, EaseInQuint, EaseOutQuint, EaseInOutQuint, EaseInSine, EaseOutSine,
    EaseInOutSine, EaseInExpo, EaseOutExpo, EaseInOutExpo, EaseInCirc, EaseOutCirc, EaseInOutCirc, EaseInBounce,
    EaseOutBounce, EaseInOutBounce, EaseInBack, EaseOutBack, EaseInOutBack, EaseInElastic, EaseOutElastic,
    EaseInOutElastic,
}

/// <summary>Eases from one value to another over a time from 0 to 1.</summary>
public static class Easing
{
    public static float Tween(this EasingType type, float start, float end, float t) => type switch
    {
        EasingType.Linear => start + (end - start) * t,
        EasingType.Clerp => Clerp(start, end, t), // turns the shorter way round
        EasingType.Spring => start + (end - start) * TweenCurve.Spring(Math.Clamp(t, 0, 1)),
        _ => start + (end - start) * GetEasedShare(type - EasingType.EaseInQuad, t),
    };

    /// <summary>Swings round 0 and comes to rest there.</summary>
    [ForPatches] public static float Punch(float amplitude, float t) => amplitude * TweenCurve.Punch(t);

    /// <summary>How far a curve has come at a time, usually from 0 to 1.</summary>
    /// <param name="curve">The curve's place in <see cref="EasingType"/>, counted from EaseInQuad. Each family has
    /// three curves there: in, out, in and out.</param>
    static float GetEasedShare(int curve, float t) =>
        TweenCurve.At((TweenCurve.Family)(curve / 3), (TweenCurve.EaseDirection)(curve % 3), t);

    /// <summary>Moves between two angles in degrees, the shorter way round.</summary>
    static float Clerp(float start, float end, float t)
    {
        float difference = end - start;
        if (difference < -180) difference += 360;
        else if (difference > 180) difference -= 360;
        return start + difference * t;
    }
}
