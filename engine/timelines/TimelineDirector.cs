namespace Quorel.Engine.Timelines;

/// <summary>Plays a timeline: by itself, or only at the times at which it is evaluated.</summary>
public sealed class TimelineDirector : Component
{
    SceneObject?[] m_bindings = [];
    List<(TrackMixer Mixer, int Track)>? m_trackMixers;
    TimelineAsset? m_asset;

    public TimelineAsset? Asset
    {
        get => m_asset;
        set
        {
            if (m_asset == value) return;
            m_asset = value;
            m_trackMixers = null;
            m_bindings = new SceneObject?[value?.Tracks.Length ?? 0];
        }
    }

    [Authored] public bool PlaysOnStart { get; set; }

    /// <summary>Whether <see cref="Time"/> moves only when code sets it.</summary>
    [Authored]
    public bool IsManual { get; set; }
    public double Time { get; set; }
    public double Duration => m_asset?.Duration ?? 0;
    public bool IsPlaying { get; private set; }

    /// <summary>The object that a track drives.</summary>
    public SceneObject? Binding(int track) => track < m_bindings.Length ? m_bindings[track].LiveOrNull() : null;
    public void Bind(int track, SceneObject thing) => m_bindings[track] = thing;

    /// <summary>Starts to play. The first call for an asset makes the mixers of its tracks.</summary>
    public void Play()
    {
        IsPlaying = true;
        if (m_trackMixers != null || m_asset == null) return;
        m_trackMixers = [.. m_asset.Tracks.Select((track, i) => (track.CreateMixer(this, Binding(i)), i))];
        m_asset.OnBuilt();
        foreach (var (mixer, _) in m_trackMixers) mixer.OnGraphStart();
    }

    /// <summary>Shows the state at <see cref="Time"/> at once.</summary>
    public void Evaluate()
    {
        if (m_trackMixers == null) return;
        for (int i = 0; i < m_trackMixers.Count; i++)
            m_trackMixers[i].Mixer.ProcessFrame(Binding(m_trackMixers[i].Track));
    }

    protected override void Begin()
    {
        if (PlaysOnStart) Play();
    }

    protected override void Tick(float step)
    {
        if (!IsPlaying || IsManual) return;
        Time = Math.Min(Time + step, Duration);
        Evaluate();
        IsPlaying = Time < Duration;
    }
}
