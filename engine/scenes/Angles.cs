namespace Quorel.Engine.Scenes;

/// <summary>Converts turns from and to three angles in degrees, around z first, then x, then y.</summary>
public static class Angles
{
    const float Degree = MathF.PI / 180;

    public static Quaternion FromDegrees(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    /// <summary>The angles from 0 to under 360.</summary>
    public static Vector3 ToDegrees(Quaternion q)
    {
        float sin = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float x = MathF.Asin(sin), y, z;
        if (MathF.Abs(sin) > 0.99999f)
        {
            // Looking straight up or down, z and y turn around the same axis: all of it is told as y.
            y = MathF.Atan2(-2 * (q.X * q.Z - q.W * q.Y), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            z = 0;
        }
        else
        {
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new(Round(x), Round(y), Round(z));

        static float Round(float angle)
        {
            float degrees = angle / Degree;
            return degrees < -0.00005f ? degrees + 360 : Math.Max(0, degrees);
        }
    }
}
