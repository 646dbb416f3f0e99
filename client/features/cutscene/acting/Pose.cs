using System.Runtime.CompilerServices;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>How each joint of a small figure stands.</summary>
[InlineArray(Count)]
public struct Pose
{
    public const int Count = (int)Mirroring + 1;
    float m_jointValue;

    public const Joint FarArm = Joint.Far, NearArm = Joint.Near;

    /// <summary>The side to which the figure looks: 1, or -1 while the figure is mirrored.</summary>
    public const Joint Mirroring = Joint.Wide;

    /// <summary>The angle between an arm that hangs down and the body, in degrees.</summary>
    const float HangingArmAngle = 6;

    /// <summary>The pose of a standing figure, with its arms a little apart.</summary>
    public static Pose Rest
    {
        get
        {
            var pose = new Pose();
            pose.Set(FarArm, HangingArmAngle);
            pose.Set(NearArm, -HangingArmAngle);
            pose.Set(Mirroring, 1); // not mirrored
            return pose;
        }
    }

    public readonly float Get(Joint joint) => this[(int)joint];
    public void Set(Joint joint, float value) => this[(int)joint] = value;
    public void Add(Joint joint, float value) => this[(int)joint] += value;

    /// <summary>Blends two poses. The side to which the figure looks changes at once.</summary>
    public static Pose Blend(in Pose from, in Pose to, float share)
    {
        if (share >= 1) return to;
        var pose = to;
        const int mirroringIndex = (int)Mirroring; // 1, or -1 while the figure is mirrored
        for (int i = 0; i < mirroringIndex; i++) pose[i] = from[i] + (to[i] - from[i]) * share;
        return pose;
    }
}
