using Quorel.Ui.People;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// A movement of small figures, such as a walk or a jump. After a high jump the figure lands on bent knees.
/// </summary>
public sealed class Move : Motion<Joint>
{
    /// <summary>
    /// The height of a jump from which on the knees bend, the seconds for that, how far the hips sink, and the angle of
    /// the legs in degrees.
    /// </summary>
    const float High = 20, Knees = 0.18f, Deep = 9, Apart = 9;

    float[]? m_landings;

    /// <summary>Further names under which animators find this move.</summary>
    public string[] Also { get; set; } = [];

    /// <summary>The numbers of the characters who alone move like this; empty for all characters.</summary>
    public int[] Who { get; set; } = [];

    /// <summary>The seconds at which the feet come down after a high jump.</summary>
    float[] Landings => m_landings ??= FindLandings();

    float[] FindLandings()
    {
        var up = Array.Find(Tracks, static track => track.Joint == Joint.Y)?.Keys ?? [];
        return [.. up.Where((key, i) => i > 0 && up[i - 1].Value > High && key.Value is <= 0 and > -20)
            .Select(static key => key.At)];
    }

    /// <summary>The pose after so many seconds. Joints that the move doesn't name are at rest.</summary>
    public Pose At(float seconds, in Pose before)
    {
        seconds = InRound(seconds);
        var pose = Pose.Rest;
        foreach (var track in Tracks)
            pose.Set(track.Joint, track.At(seconds, before.Of(track.Joint), jumps: track.Joint == Joint.Wide));
        foreach (float landing in Landings)
        {
            float since = Way == Kind.Loops ? (seconds - landing + Seconds) % Seconds : seconds - landing;
            if (since is <= 0 or >= Knees) continue;
            float bent = MathF.Sin(since / Knees * MathF.PI);
            pose.Add(Joint.HipsY, -Deep * bent);
            pose.Add(Joint.LegFar, Apart * bent);
            pose.Add(Joint.LegNear, -Apart * bent);
        }
        return pose;
    }

    /// <summary>
    /// The face that the move shows at that second, as an index into <see cref="Puppet.Faces"/>, or -1.
    /// </summary>
    public int FaceAt(float seconds)
    {
        seconds = InRound(seconds);
        string? face = null;
        foreach (var look in Looks) if (look.At <= seconds) face = look.Name;
        return Array.IndexOf(Puppet.Faces, face);
    }
}
