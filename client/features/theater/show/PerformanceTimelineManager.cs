using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Theater.Show;

/// <summary>The sound effects and the music of shows that are written as timelines.</summary>
public sealed class PerformanceTimelineCueSound : TimelineCueSoundBase;
public sealed class PerformanceTimelineCueVoice : TimelineCueSoundBase;

/// <summary>
/// Plays a show that is written as timelines, for developers: the whole show, and beside it its parts, one after
/// another.
/// </summary>
public sealed class PerformanceTimelineManager : TimelineBaseManager<PerformanceTimelineManager>
{
    public const float TimelineDefaultSpeed = 1, TimelineUpSpeed = 3;
    static readonly Tag Tag = new(" ");

    readonly ShowClock m_clock = new();
    DirectorHelperManager m_directorContrl = null!, m_directorAll = null!, m_directorList = null!;

    public double CurrentTime => m_clock.CurrentTime;
    public bool IsShowPlaying => m_clock.IsShowPlaying;
    public bool IsShowFinished => m_clock.IsShowFinished;
    public bool IsPaused => m_directorContrl.IsPause;
    public bool IsSpeedDefault => m_directorContrl.Speed == TimelineDefaultSpeed;

    protected override void onAwake()
    {
        base.onAwake();
        m_directorContrl = DirectorHelperManager.CreateManager(Object, Tag);
        m_directorContrl.Add(m_directorAll = DirectorHelperManager.CreateManager(m_directorContrl.Object, Tag),
            m_directorList = DirectorHelperManager.CreateManager(m_directorContrl.Object, Tag));
    }

    [ForPatches] public void SetDirectorHelper(DirectorHelper director) => m_directorAll.Add(director);
    [ForPatches] public void AddDirectorHelper(DirectorHelper director) => m_directorList.Add(director);

    /// <param name="onLengthSet">Called with the length of the show in seconds, which the player sees count
    /// down.</param>
    [ForPatches] public void SetPerformanceTimeEvent(Action<int> onLengthSet) =>
        m_clock.Follow(TimelineManager.Instance!, onLengthSet);
    [ForPatches]
    public void Play(Action? onFinish, Action<bool>? onPause = null) => m_directorContrl.Play(onFinish, onPause);
    [ForPatches] public void SetFinishDelegate(Action? onFinish) => m_directorContrl.SetFinishDelegate(onFinish);
    [ForPatches] public void Pause() => m_directorContrl.Pause();
    [ForPatches] public void Resume() => m_directorContrl.Resume();
    [ForPatches] public void EvaluateEndFrame() => m_directorContrl.EvaluateEndFrame();

    /// <summary>Switches between the usual speed and three times that speed.</summary>
    [ForPatches] public float SpeedChange() => SetSpeed(IsSpeedDefault ? TimelineUpSpeed : TimelineDefaultSpeed);
    [ForPatches] public float SpeedDefault() => SetSpeed(TimelineDefaultSpeed);

    float SetSpeed(float speed)
    {
        m_directorContrl.SetSpeed(speed);
        return speed;
    }
}
