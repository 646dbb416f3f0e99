using Quorel.Features.Cutscene.Events;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Clips;

/// <summary>
/// Something is heard, at the usual speed only. When that comes back, also after a pause, the cue goes on where the timeline stands by then.
/// </summary>
public abstract class CustomCueBehaviour : CustomBaseClipBehaviour
{
    public FCueSoundData data { get; set; } = new();

    CuePlayer? m_player;
    bool m_isChange;

    /// <summary>That of the timeline.</summary>
    internal double CurrentSpeed { get; set; } = 1;
    protected abstract CueService? Service { get; }

    protected override void onInit()
    {
        if (Service is { } service) m_player = service.GetData(data.Order);
        else App.Assert("m_soundDataを初期化できません");
    }

    protected override void onPlay()
    {
        if (CurrentSpeed != 1) return;
        if (data.m_action == FCueSoundAction.Stop) m_player?.StopCue();
        else if (data.m_action == FCueSoundAction.ChangeVolume) m_player?.ChangeCueVolume();
        else m_player?.Play();
    }

    protected override void onProcess(double time)
    {
        if (!m_isChange || m_player == null) return;
        m_isChange = false;
        if (data.m_action != FCueSoundAction.Play) return;
        if (CurrentSpeed != 1) m_player.Stop(force: true);
        else if (m_player.IsOver && time < clip.Duration) m_player.Play((float)time);
    }

    protected override void onFinish()
    {
        if (data is { m_action: FCueSoundAction.Play, m_finish: true }) m_player?.Stop(force: !data.m_fadeOut);
    }

    protected override void onStop() => m_player?.Stop();
    protected override void onPause() => m_player?.Stop(force: true);

    protected override void onSetSpeed(double speed)
    {
        m_isChange = true;
        CurrentSpeed = speed;
    }
}

public abstract class CueMixer : CustomBaseMixerBehaviour
{
    protected override void OnGraphStart()
    {
        base.OnGraphStart();
        foreach (var behaviour in m_behaviours) ((CustomCueBehaviour)behaviour).CurrentSpeed = Speed;
    }
}

public sealed class CustomCueSoundBehaviour : CustomCueBehaviour
{
    protected override CueService? Service => TimelineManager.Instance?.Sound;
}

public sealed class CustomCueSoundAsset : CustomBaseAsset<CustomCueSoundBehaviour>;
public sealed class CustomCueSoundMixerBehaviour : CueMixer;
public sealed class CustomCueSoundTrack : CustomBaseTrack<CustomCueSoundAsset, CustomCueSoundBehaviour, CustomCueSoundMixerBehaviour>;

public sealed class CustomCueVoiceBehaviour : CustomCueBehaviour
{
    protected override CueService? Service => TimelineManager.Instance?.Voice;
}

public sealed class CustomCueVoiceAsset : CustomBaseAsset<CustomCueVoiceBehaviour>;
public sealed class CustomCueVoiceMixerBehaviour : CueMixer;
public sealed class CustomCueVoiceTrack : CustomBaseTrack<CustomCueVoiceAsset, CustomCueVoiceBehaviour, CustomCueVoiceMixerBehaviour>;
