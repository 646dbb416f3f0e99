using Quorel.Ui.People;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>Something that small figures can do. They land on their feet.</summary>
public sealed class Move : Motion<Joint>
{
    /// <summary>From so high up people land on bent knees, for so long.</summary>
    const float High = 20, Knees = 0.18f, Deep = 9, Apart = 9;

    float[]? m_landings;

    /// <summary>Animators know it under these names, too.</summary>
    public string[] Also { get; set; } = [];

    /// <summary>The characters whose own way this is; nobody means everybody.</summary>
    public int[] Who { get; set; } = [];

    /// <summary>When the feet come down again.</summary>
    float[] Landings => m_landings ??= FindLandings();

    float[] FindLandings()
    {
        var up = Array.Find(Tracks, static track => track.Joint == Joint.Y)?.Keys ?? [];
        return [.. up.Where((key, i) => i > 0 && up[i - 1].Value > High && key.Value is <= 0 and > -20)
            .Select(static key => key.At)];
    }

    /// <summary>How the joints stand after so many seconds. What isn't named is at rest.</summary>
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

    /// <summary>Its own face at that second, by its place among <see cref="Puppet.Faces"/>, or -1.</summary>
    public int FaceAt(float seconds)
    {
        seconds = InRound(seconds);
        string? face = null;
        foreach (var look in Looks) if (look.At <= seconds) face = look.Name;
        return Array.IndexOf(Puppet.Faces, face);
    }
}
