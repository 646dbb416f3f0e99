using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

public enum FCueSoundAction { Play, Stop, ChangeVolume }

/// <summary>The cue of an event, and whether the event starts, stops or only changes it.</summary>
[Authored]
public class FCueSoundData
{
    public FCueSoundAction m_action;

    /// <summary>The cue's number in the feature's table.</summary>
    public int m_seId;
    public float m_volume = 1;

    /// <summary>The second of the cue at which it starts.</summary>
    public float m_startTime;
    public bool m_fadeIn;
    public float m_fadeInTime;
    public bool m_fadeOut;
    public float m_fadeOutTime;

    /// <summary>Whether the cue ends with the event.</summary>
    public bool m_finish = true;
}

/// <summary>The voice of an event, and what is done with it.</summary>
[Authored]
public sealed class FCueVoiceData : FCueSoundData;

/// <summary>
/// Plays a cue during the event, at the normal speed only. When the normal speed returns, the cue goes on at the
/// sequence's current time.
/// </summary>
public abstract class FCueEvent<TData> : ReelEvent where TData : FCueSoundData, new()
{
    [Authored] public TData m_data = new();

    ReelCueBaseManager.ReelSoundData? m_soundData;
    float m_currentSpeed;

    protected abstract ReelCueBaseManager? Service { get; }

    public override string Caption => $"{m_data.m_action} {m_data.m_seId}";

    protected override void OnTrigger()
    {
        m_soundData = Service?.GetData(m_data);
        m_currentSpeed = Sequence.Speed;
        if (m_data.m_action == FCueSoundAction.Stop) m_soundData?.StopCue();
        else if (m_data.m_action == FCueSoundAction.ChangeVolume) m_soundData?.ChangeVolume();
        else if (m_currentSpeed == 1) m_soundData?.Play();
    }

    protected override void OnUpdate(float seconds)
    {
        if (Sequence.Speed == m_currentSpeed) return;
        m_currentSpeed = Sequence.Speed;
        if (m_data.m_action != FCueSoundAction.Play || m_soundData == null) return;
        if (m_currentSpeed != 1) m_soundData.Stop(force: true);
        else if (m_soundData.HasEnded)
        {
            m_soundData.SetSeek(m_data.m_startTime + seconds);
            m_soundData.SetFadeOut(m_data.m_fadeOutTime);
            m_soundData.Play();
        }
    }

    protected override void OnFinish()
    {
        if (m_data is { m_action: FCueSoundAction.Play, m_finish: true }) m_soundData?.Stop();
    }

    protected override void OnPause() => m_soundData?.Pause();
    protected override void OnResume() => m_soundData?.Resume();
    protected override void OnStop() => m_soundData?.Stop();
}

public sealed class FCueSoundEvent : FCueEvent<FCueSoundData>
{
    protected override ReelCueBaseManager? Service => ReelManager.Instance?.Sound;
}

public sealed class FCueVoiceEvent : FCueEvent<FCueVoiceData>
{
    protected override ReelCueBaseManager? Service => ReelManager.Instance?.Voice;
}
