namespace Quorel.Engine.Scenes;

/// <summary>Converts turns from and to three angles in degrees, around z first, then x, then y.</summary>
public static class Angles
{
    const float RadiansPerDegree = MathF.PI / 180;

    public static Quaternion FromDegrees(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * RadiansPerDegree,
            degrees.X * RadiansPerDegree, degrees.Z * RadiansPerDegree);

    /// <summary>The angles from 0 to under 360.</summary>
    public static Vector3 ToDegrees(Quaternion q)
    {
        float sin = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float x = MathF.Asin(sin), y, z;
        bool looksStraightUpOrDown = MathF.Abs(sin) > 0.99999f;
        if (looksStraightUpOrDown)
        {
            // Looking straight up or down, z and y turn around the same axis, and y takes the whole turn.
            y = MathF.Atan2(-2 * (q.X * q.Z - q.W * q.Y), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            z = 0;
        }
        else
        {
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new(ToPositiveDegrees(x), ToPositiveDegrees(y), ToPositiveDegrees(z));

        static float ToPositiveDegrees(float radians)
        {
            const float roundingError = 0.00005f;
            float degrees = radians / RadiansPerDegree;
            return degrees < -roundingError ? degrees + 360 : Math.Max(0, degrees);
        }
    }
}
