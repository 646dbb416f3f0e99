namespace Quorel.Engine.Motion;

/// <summary>How a value gets from one key to the next.</summary>
public enum Ease
{
    Linear,

    /// <summary>Keeps the value of a key until the next one, and jumps there.</summary>
    Hold,

    /// <summary>Starts slowly and gets faster.</summary>
    In,

    /// <summary>Starts fast and gets slower.</summary>
    Out,
    InOut,

    /// <summary>Runs a little too far and swings back.</summary>
    Swing,
}

public static class EaseCurves
{
    /// <summary>The share of the way done at <paramref name="t"/>, both from 0 to 1.</summary>
    public static float At(this Ease ease, float t)
    {
        float remaining = 1 - t;
        return ease switch
        {
            Ease.Hold => t < 1 ? 0 : 1,
            Ease.In => t * t * t,
            Ease.Out => 1 - remaining * remaining * remaining,
            Ease.InOut => t < 0.5f ? 4 * t * t * t : 1 - 4 * remaining * remaining * remaining,
            Ease.Swing => 1 - remaining * remaining * (2.2f * remaining - 1.2f),
            _ => t,
        };
    }
}
