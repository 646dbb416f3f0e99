using System.Numerics;
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

/// <summary>Where the joints of a small figure are.</summary>
static class Body
{
    /// <summary>The far hand or the neck, from the feet.</summary>
    public static Vector2 Point(in Pose pose, bool hand)
    {
        var at = hand ? new Vector2(35, 96) + Turned(new(0, -76), pose.Of(Joint.Far)) : new(0, 124);
        var hips = new Vector2(0, 88 + pose.Of(Joint.HipsY)) + Turned(at, pose.Of(Joint.Hips));
        return new Vector2(pose.Of(Joint.X), pose.Of(Joint.Y)) + Turned(hips, pose.Of(Joint.Turn));
    }

    static Vector2 Turned(Vector2 way, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
    }
}
