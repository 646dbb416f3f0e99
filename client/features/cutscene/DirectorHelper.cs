using Quorel.Engine.Timelines;
using Quorel.Features.Cutscene.Clips;

namespace Quorel.Features.Cutscene;

/// <summary>
/// Moves one timeline to the times that it is given, and binds its tracks to the objects of their paths.
/// </summary>
public sealed class DirectorHelper : Component
{
    readonly List<CustomBaseMixerBehaviour> m_mixers = [];
    Action<DirectorHelper>? onPlay;
    double m_speed = 1;
    bool m_inited;

    public TimelineDirector Director => field ??= Object.GetOrAdd<TimelineDirector>();
    public DirectorHelperManager? Master { get; private set; }

    /// <summary>The time at which the timeline was evaluated last, in seconds.</summary>
    public double VirtualTime { get; private set; }
    public double Time => Director.Time;

    /// <summary>The seconds by which a developer has moved the director since the last evaluation.</summary>
    public double TimeShiftByDeveloper => Time - VirtualTime;
    public double Duration => Director.Duration;
    public double RemainingTime => Duration - Time;
    public bool IsEnd => Time >= Duration;
    public bool IsPlayng => !IsEnd && Time > 0;

    /// <param name="onStarted">Called whenever the timeline starts from its beginning.</param>
    public void Init(DirectorHelperManager master, Action<DirectorHelper> onStarted)
    {
        Master = master;
        onPlay = onStarted;
        if (m_inited) return;
        m_inited = true;
        RemoveAnimatorController(isRemove: true);
        Director.IsManual = true;
    }

    /// <summary>Sets the timeline and binds its tracks. A track whose object doesn't exist keeps its binding.</summary>
    public void Load(TimelineCustomAsset asset)
    {
        Director.Asset = asset;
        for (int i = 0; i < asset.Tracks.Length; i++)
            if (ObjectAt(i) is { } thing) Director.Bind(i, thing);
    }

    [ForPatches] public void ReLoad() => Load((TimelineCustomAsset)Director.Asset!);

    public void AddMixer(CustomBaseMixerBehaviour mixer)
    {
        if (m_mixers.Contains(mixer)) return;
        m_mixers.Add(mixer);
        mixer.Speed = m_speed;
    }

    public void OnSetSpeed(double speed)
    {
        m_speed = speed;
        foreach (var mixer in m_mixers) mixer.OnSetSpeed(speed);
    }

    public void Evaluate(double virtualTime)
    {
        Director.Play();
        if (VirtualTime == 0) onPlay?.Invoke(this);
        VirtualTime = Director.Time = virtualTime;
        Director.Evaluate();
    }

    public void EvaluateFirstFrame() => EvaluateEdge(0);
    public void EvaluateEndFrame() => EvaluateEdge(Duration);

    /// <summary>
    /// Enables the animators that the timeline drives. With <paramref name="isRemove"/> they lose their states, so that
    /// only the timeline moves them.
    /// </summary>
    public void RemoveAnimatorController(bool isRemove)
    {
        for (int i = 0; i < (Director.Asset?.Tracks.Length ?? 0); i++)
            if (Director.Asset!.Tracks[i] is AnimationTrack && ObjectAt(i)?.Get<Animator>() is { } animator)
            {
                if (isRemove) animator.States = null;
                animator.Enabled = true;
            }
    }

    void EvaluateEdge(double time)
    {
        Evaluate(time);
        TimelineManager.Instance?.Parent.Reset();
    }

    SceneObject? ObjectAt(int trackIndex) =>
        (Director.Asset as TimelineCustomAsset)?.GetPath(trackIndex) is { Length: > 0 } path
            ? Scene.Current.Find(path)
            : null;
}
