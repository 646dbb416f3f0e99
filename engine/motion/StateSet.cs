using System.Text.Json.Serialization;

namespace Quorel.Engine.Motion;

/// <summary>The states of an animator, each a clip. Many animators may share one set.</summary>
/// <param name="First">The state that an animator is in when it is made.</param>
public sealed record StateSet(string Name, string First, MotionClip[] Clips)
{
    MotionClip[]? m_preparedClips;
    ClipTrack[] m_animatedValues = [];
    ClipTrack?[][] m_tracks = [];

    public int IndexOf(string state)
    {
        for (int i = 0; i < Clips.Length; i++) if (Clips[i].Name == state) return i;
        return -1;
    }

    /// <summary>One track for each value that any state moves.</summary>
    [JsonIgnore]
    internal ClipTrack[] AnimatedValues
    {
        get
        {
            Prepare();
            return m_animatedValues;
        }
    }

    /// <summary>For each clip its track for each value, or null where the clip leaves the value alone.</summary>
    [JsonIgnore]
    internal ClipTrack?[][] Tracks
    {
        get
        {
            Prepare();
            return m_tracks;
        }
    }

    void Prepare()
    {
        // Copying this record with other clips also copies the lists that were made for the old clips.
        if (m_preparedClips == Clips) return;
        m_animatedValues = [.. Clips.SelectMany(static clip => clip.Tracks).DistinctBy(AnimatedValueOf)];
        m_tracks = [.. Clips.Select(clip => Array.ConvertAll(m_animatedValues,
            value => Array.Find(clip.Tracks, track => AnimatedValueOf(track) == AnimatedValueOf(value))))];
        m_preparedClips = Clips;

        static (string Target, string Member, bool IsAdditive) AnimatedValueOf(ClipTrack track) =>
            (track.Target, track.Member, track.IsAdditive);
    }

    /// <summary>Returns the tracks that would move nothing on an object, for the check of a template.</summary>
    public IEnumerable<ClipTrack> FindTracksWithoutEffect(SceneObject animated) =>
        AnimatedValues.Where(track => !new ClipTarget(track).TryFindMember(animated));
}
