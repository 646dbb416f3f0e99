using System.Text.Json.Serialization;
using Quorel.Ui.People;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// A movement of small figures, such as a walk or a jump. After a high jump the figure lands on bent knees.
/// </summary>
public sealed class Move : Motion<Joint>
{
    /// <summary>The height of a jump from which on the knees bend, in the figure's units.</summary>
    const float MinLandingHeight = 20;

    /// <summary>
    /// The lowest height at which a jump can end, in the figure's units. A figure that goes lower falls through the
    /// ground.
    /// </summary>
    const float MinGroundHeight = -20;

    /// <summary>The seconds for which the knees bend after a high jump.</summary>
    const float LandingDuration = 0.18f;

    /// <summary>How far the hips sink after a high jump, in the figure's units.</summary>
    const float HipsDrop = 9;

    /// <summary>How far the legs turn apart after a high jump, in degrees.</summary>
    const float LegAngle = 9;

    float[]? m_landingTimes;

    /// <summary>Further names under which animators find this move.</summary>
    [JsonPropertyName("also")]
    public string[] OtherNames { get; set; } = [];

    /// <summary>The numbers of the characters who alone move like this; empty for all characters.</summary>
    public int[] Who { get; set; } = [];

    internal bool IsCalled(string name) => Name == name || OtherNames.Contains(name);

    /// <summary>The seconds at which the feet come down after a high jump.</summary>
    float[] LandingTimes => m_landingTimes ??= FindLandingTimes();

    float[] FindLandingTimes()
    {
        var jumpKeys = Array.Find(Tracks, static track => track.Joint == Joint.Y)?.Keys ?? [];
        return [.. jumpKeys
            .Where((key, i) => i > 0 && jumpKeys[i - 1].Value > MinLandingHeight
                && key.Value is <= 0 and > MinGroundHeight)
            .Select(static key => key.At)];
    }

    /// <summary>The pose at this second of the move. Joints that the move doesn't name are at rest.</summary>
    public Pose PoseAt(float seconds, in Pose previousPose)
    {
        seconds = GetMoveTime(seconds);
        var pose = Pose.Rest;
        foreach (var track in Tracks)
        {
            float previousValue = previousPose.Get(track.Joint);
            bool isMirroring = track.Joint == Pose.Mirroring; // -1 while the figure is mirrored
            pose.Set(track.Joint, track.GetValue(seconds, previousValue, jumps: isMirroring));
        }
        foreach (float landingTime in LandingTimes)
        {
            float timeSinceLanding = seconds - landingTime;
            if (PlayMode == Kind.Loops) timeSinceLanding = (timeSinceLanding + Seconds) % Seconds;
            if (timeSinceLanding is <= 0 or >= LandingDuration) continue;
            float bendShare = MathF.Sin(timeSinceLanding / LandingDuration * MathF.PI);
            pose.Add(Joint.HipsY, -HipsDrop * bendShare);
            pose.Add(Joint.LegFar, LegAngle * bendShare);
            pose.Add(Joint.LegNear, -LegAngle * bendShare);
        }
        return pose;
    }

    /// <summary>
    /// The face that the move shows at that second, as an index into <see cref="Puppet.FaceNames"/>, or -1.
    /// </summary>
    public int FaceAt(float seconds)
    {
        seconds = GetMoveTime(seconds);
        string? faceName = null;
        foreach (var look in Looks) if (look.At <= seconds) faceName = look.Name;
        return Array.IndexOf(Puppet.FaceNames, faceName);
    }
}
