using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Clips;

/// <summary>
/// Plays a cue during the clip, at the normal speed only. When the normal speed returns, also after a pause, the cue
/// goes on at the timeline's current time.
/// </summary>
public abstract class CustomCueBehaviour : CustomBaseClipBehaviour
{
    public enum CueAction { Play, Stop, ChangeVolume }

    /// <summary>The cue of a clip, and whether the clip starts, stops or only changes it.</summary>
    public sealed class Data
    {
        public CueAction action;

        /// <summary>The cue's number in the feature's table.</summary>
        public int seId;
        public float volume = 1;

        /// <summary>Where in the cue's sound the clip begins to play, in seconds.</summary>
        public float startTime;
        public bool isFadeIn;
        public float fadeInTime;
        public bool isFadeOut;
        public float fadeOutTime;

        /// <summary>Whether the cue ends with the clip.</summary>
        public bool isFinish = true;
    }

    public Data data { get; set; } = new();

    TimelineCueBaseManager.TimelineSoundData? m_soundData;
    bool m_isSpeedChanged;

    /// <summary>The timeline's speed.</summary>
    internal double CurrentSpeed { get; set; } = 1;
    protected abstract TimelineCueBaseManager? Service { get; }

    /// <summary>Whether the fade times count even when fading is switched off.</summary>
    protected virtual bool AlwaysFades => false;

    protected override void onInit()
    {
        if (Service is { } service) m_soundData = service.GetData(data);
        else App.Assert("m_soundDataを初期化できません");
    }

    protected override void onPlay()
    {
        if (CurrentSpeed != 1) return;
        if (data.action == CueAction.Stop) m_soundData?.StopCue();
        else if (data.action == CueAction.ChangeVolume) m_soundData?.ChangeVolume();
        else Play(elapsed: 0, data.isFadeIn || AlwaysFades ? data.fadeInTime : 0);
    }

    protected override void onProcess(double time)
    {
        if (!m_isSpeedChanged || m_soundData == null) return;
        m_isSpeedChanged = false;
        if (data.action != CueAction.Play) return;
        if (CurrentSpeed != 1) m_soundData.Stop(force: true);
        else if (m_soundData.HasEnded && time < clip.Duration) Play((float)time, fadeInTime: 0);
    }

    protected override void onFinish()
    {
        if (data is { action: CueAction.Play, isFinish: true }) m_soundData?.Stop(force: !data.isFadeOut);
    }

    protected override void onStop() => m_soundData?.Stop();
    protected override void onPause() => m_soundData?.Stop(force: true);

    protected override void onSetSpeed(double speed)
    {
        m_isSpeedChanged = true;
        CurrentSpeed = speed;
    }

    /// <param name="elapsed">Seconds of the clip that have passed.</param>
    void Play(float elapsed, float fadeInTime)
    {
        if (m_soundData == null) return;
        m_soundData.SetSeek(data.startTime + elapsed);
        m_soundData.SetFadeIn(fadeInTime);
        m_soundData.SetFadeOut(data.isFadeOut || AlwaysFades ? data.fadeOutTime : 0);
        m_soundData.Play();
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
    protected override TimelineCueBaseManager? Service => TimelineManager.Instance?.Sound;
}

public sealed class CustomCueSoundAsset : CustomBaseAsset<CustomCueSoundBehaviour>;
public sealed class CustomCueSoundMixerBehaviour : CueMixer;
public sealed class CustomCueSoundTrack
    : CustomBaseTrack<CustomCueSoundAsset, CustomCueSoundBehaviour, CustomCueSoundMixerBehaviour>;

public sealed class CustomCueVoiceBehaviour : CustomCueBehaviour
{
    protected override TimelineCueBaseManager? Service => TimelineManager.Instance?.Voice;
    protected override bool AlwaysFades => true;
}

public sealed class CustomCueVoiceAsset : CustomBaseAsset<CustomCueVoiceBehaviour>;
public sealed class CustomCueVoiceMixerBehaviour : CueMixer;
public sealed class CustomCueVoiceTrack
    : CustomBaseTrack<CustomCueVoiceAsset, CustomCueVoiceBehaviour, CustomCueVoiceMixerBehaviour>;
