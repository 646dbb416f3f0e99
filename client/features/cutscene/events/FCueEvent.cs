using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

public enum FCueSoundAction { Play, Stop, ChangeVolume }

/// <summary>Which cue, and what becomes of it.</summary>
[Authored]
public sealed class FCueSoundData
{
    public FCueSoundAction m_action;

    /// <summary>Its number in the feature's table.</summary>
    public int m_seId;
    public float m_volume = 1;

    /// <summary>Seconds into the cue.</summary>
    public float m_startTime;
    public bool m_fadeIn;
    public float m_fadeInTime;
    public bool m_fadeOut;
    public float m_fadeOutTime;

    /// <summary>The cue ends with the event.</summary>
    public bool m_finish = true;

    internal CueOrder Order => new(m_seId, m_volume, m_startTime, m_fadeIn ? m_fadeInTime : 0, m_fadeOut ? m_fadeOutTime : 0);
}

/// <summary>
/// Something is heard, at the usual speed only. When that comes back, the cue goes on where the sequence stands by then.
/// </summary>
public abstract class FCueEvent : ReelEvent
{
    [Authored] public FCueSoundData m_data = new();

    CuePlayer? m_player;
    float m_currentSpeed;

    protected abstract CueService? Service { get; }

    public override string Caption => $"{m_data.m_action} {m_data.m_seId}";

    protected override void OnTrigger()
    {
        (m_player, m_currentSpeed) = (Service?.GetData(m_data.Order), Sequence.Speed);
        if (m_data.m_action == FCueSoundAction.Stop) m_player?.StopCue();
        else if (m_data.m_action == FCueSoundAction.ChangeVolume) m_player?.ChangeCueVolume();
        else if (m_currentSpeed == 1) m_player?.Play();
    }

    protected override void OnUpdate(float seconds)
    {
        if (Sequence.Speed == m_currentSpeed) return;
        m_currentSpeed = Sequence.Speed;
        if (m_data.m_action != FCueSoundAction.Play || m_player == null) return;
        if (m_currentSpeed != 1) m_player.Stop(force: true);
        else if (m_player.IsOver) m_player.Play(seconds);
    }

    protected override void OnFinish()
    {
        if (m_data is { m_action: FCueSoundAction.Play, m_finish: true }) m_player?.Stop();
    }

    protected override void OnPause() => m_player?.Pause();
    protected override void OnResume() => m_player?.Resume();
    protected override void OnStop() => m_player?.Stop();
}

public sealed class FCueSoundEvent : FCueEvent
{
    protected override CueService? Service => ReelManager.Instance?.Sound;
}

public sealed class FCueVoiceEvent : FCueEvent
{
    protected override CueService? Service => ReelManager.Instance?.Voice;
}
