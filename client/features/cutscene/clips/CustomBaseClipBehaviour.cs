using System.Text.Json.Serialization;
using Quorel.Engine.Timelines;

namespace Quorel.Features.Cutscene.Clips;

/// <summary>
/// What one clip does. While the timeline plays, the track's mixer tells the clip whether the time is before, inside or
/// after it. Time that stands still inside pauses the clip.
/// </summary>
public abstract class CustomBaseClipBehaviour
{
    [JsonIgnore] public SceneObject? owner { get; internal set; }
    [JsonIgnore] public TimelineClip clip { get; internal set; } = null!;
    [JsonIgnore] public DirectorHelper? helper { get; internal set; }
    bool m_isInit, m_isFinish, m_isPause;
    protected bool m_isPlaying { get; private set; }

    protected virtual void onInit() { }
    protected virtual void onPlay() { }

    /// <param name="time">Seconds since the clip's start; at the end its whole length.</param>
    protected virtual void onProcess(double time) { }
    protected virtual void onFinish() { }
    protected virtual void onStop() { }
    protected virtual void onPause() { }
    protected virtual void onResume() { }
    protected virtual void onSetSpeed(double speed) { }

    public void init()
    {
        if (m_isInit) return;
        m_isInit = true;
        onInit();
    }

    public void OnSetSpeed(double speed) => onSetSpeed(speed);

    public void OnBeforeClip()
    {
        if (m_isPlaying) stop();
    }

    public void OnClip(double currentTime, bool isPause)
    {
        if (m_isFinish) stop();
        if (!m_isPlaying)
        {
            m_isPlaying = true;
            onPlay();
        }
        if (isPause)
        {
            if (m_isPause) return;
            m_isPause = true;
            onPause();
            return;
        }
        if (m_isPause)
        {
            m_isPause = false;
            onResume();
        }
        onProcess(currentTime - clip.Start);
    }

    public void OnAfterClip()
    {
        if (m_isFinish) return;
        onProcess(clip.Duration);
        m_isFinish = true;
        onFinish();
    }

    /// <summary>Copies the authored behaviour, since each clip that plays has its own.</summary>
    internal CustomBaseClipBehaviour Copy() => (CustomBaseClipBehaviour)MemberwiseClone();

    void stop()
    {
        m_isPlaying = m_isFinish = false;
        onStop();
    }
}
