namespace Quorel.Features.Cutscene.Acting;

/// <summary>Something that small figures can do.</summary>
public sealed class Move
{
    public enum Kind
    {
        /// <summary>Ends, and what was before goes on.</summary>
        Once,

        /// <summary>Begins again and again.</summary>
        Loops,

        /// <summary>Keeps its last pose.</summary>
        Stays,
    }

    /// <summary>A value at a second; it is reached slowly from the one before and left slowly.</summary>
    public readonly record struct Key(float At, float Value);

    /// <summary>All that a move does with one joint.</summary>
    public sealed record Track(Joint Joint, Key[] Keys);

    /// <summary>A face that is put on at a second, by its place in the list of faces.</summary>
    public readonly record struct Look(float At, int Face);

    public string Name { get; init; } = "";

    /// <summary>Animators know it under these names, too.</summary>
    public string[] Also { get; init; } = [];

    /// <summary>The characters whose own way this is; nobody means everybody.</summary>
    public int[] Who { get; init; } = [];
    public float Seconds { get; init; }
    public Kind Way { get; init; }
    public Track[] Tracks { get; init; } = [];
    public Look[] Looks { get; init; } = [];

    /// <summary>From so high up people land on bent knees, for so long.</summary>
    const float High = 20, Knees = 0.18f, Deep = 9, Apart = 9;

    float[]? m_landings;

    /// <summary>When the feet come down again.</summary>
    float[] Landings => m_landings ??= FindLandings();

    float[] FindLandings()
    {
        var up = Array.Find(Tracks, static track => track.Joint == Joint.Y)?.Keys ?? [];
        return [.. up.Where((key, i) => i > 0 && up[i - 1].Value > High && key.Value is <= 0 and > -20)
            .Select(static key => key.At)];
    }

    /// <summary>
    /// How the joints stand after so many seconds. What isn't named is at rest; what is named later than at 0 starts
    /// from where it was.
    /// </summary>
    public Pose At(float seconds, in Pose before)
    {
        seconds = InRound(seconds);
        var pose = Pose.Rest;
        foreach (var track in Tracks) pose.Set(track.Joint, Of(track, seconds, before.Of(track.Joint)));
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

    /// <summary>Its own face at that second, or -1.</summary>
    public int FaceAt(float seconds)
    {
        seconds = InRound(seconds);
        int face = -1;
        foreach (var look in Looks) if (look.At <= seconds) face = look.Face;
        return face;
    }

    float InRound(float seconds) => Way == Kind.Loops ? seconds % Seconds : Math.Min(seconds, Seconds);

    static float Of(Track track, float seconds, float before)
    {
        var keys = track.Keys;
        int next = 0;
        while (next < keys.Length && keys[next].At <= seconds + 1e-5f) next++;
        if (next == keys.Length) return keys[^1].Value;
        var from = next == 0 ? new(0, before) : keys[next - 1];
        if (track.Joint == Joint.Wide) return from.Value;
        float part = (seconds - from.At) / (keys[next].At - from.At);
        return from.Value + (keys[next].Value - from.Value) * part * part * (3 - 2 * part);
    }
}
