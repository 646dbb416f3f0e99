namespace Quorel.Engine.Layout;

/// <summary>
/// Movements that slow down by themselves, counted in steps of a millisecond so that they are the same at every frame
/// rate.
/// </summary>
public static class Damping
{
    /// <summary>Returns a place nearer to the target, by a thousandth of the strength in each millisecond.</summary>
    public static Vector3 Toward(Vector3 from, Vector3 target, float strength, float seconds) =>
        target + (from - target) * RemainingShare(strength, seconds);

    public static float Toward(float from, float target, float strength, float seconds) =>
        target + (from - target) * RemainingShare(strength, seconds);

    /// <summary>
    /// Returns the distance that something glides in a time while it slows down, and sets the speed to what is left of
    /// it then. Speeds are distances in a 60th of a second.
    /// </summary>
    public static Vector2 Glide(ref Vector2 speed, float strength, float seconds)
    {
        const float framesPerMillisecond = 0.06f;
        float shareAfterMillisecond = 1 - strength * 0.001f, remainingShare = RemainingShare(strength, seconds);
        // The distance is the integral of the falling speed.
        var distance = speed * ((remainingShare - 1) / MathF.Log(shareAfterMillisecond)) * framesPerMillisecond;
        speed *= remainingShare;
        return distance;
    }

    static float RemainingShare(float strength, float seconds)
    {
        float shareAfterMillisecond = 1 - strength * 0.001f;
        float milliseconds = MathF.Round(Math.Clamp(seconds, 0, 1) * 1000);
        return MathF.Pow(shareAfterMillisecond, milliseconds);
    }
}
