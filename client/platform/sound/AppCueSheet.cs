using Quorel.Engine.Sound;

namespace Quorel.Platform.Sound;

/// <summary>
/// A loaded cue sheet. Volume, fades, loop and start position count for all following starts. A cue's name stands for
/// the cue's latest start.
/// </summary>
public sealed partial class AppCueSheet : Component
{
    public enum CueState { Preparing = 1, Playing, Removed }

    const int SePriority = 0, BgmPriority = 50, VoicePriority = 100;
    const float MaxFadeInTime = 2000, MaxFadeOutTime = 10000;
    const int MillisecondsPerSecond = 1000;

    readonly Dictionary<string, Playback> m_cuePlayDic = [];
    SoundSource? m_atomSource;
    List<string>? m_cueNameList;
    int m_priority;
    bool m_isLoop, m_checkFlg;

    /// <summary>Whether developers are told of the next error of the sound.</summary>
    bool IsLookingForErrors { get => m_checkFlg; set => m_checkFlg = value; }

    float m_volume;

    /// <summary>
    /// The durations of the fades, and the position at which every start begins, all in milliseconds.
    /// </summary>
    float m_fadeInTime, m_fadeOutTime, m_startSeconds;
    float StartMilliseconds { get => m_startSeconds; set => m_startSeconds = value; }

    public string cueSheetName { get; private set; } = "";

    /// <summary>Whether the background music no longer needs this sheet. Loading the sheet again resets it.</summary>
    public bool IsNoLongerNeeded { get; set; }

    public void Init(string cueSheetName, bool androidUseLowLatencyVoicePool = false)
    {
        this.cueSheetName = cueSheetName;
        m_atomSource = Object.Add<SoundSource>();
        m_atomSource.Sheet = cueSheetName;
        InitStatus();
    }

    public void InitStatus()
    {
        SetStatus();
        IsLookingForErrors = true;
    }

    /// <param name="fadeInTime">In seconds, as the fade-out.</param>
    public void SetStatus(float volume = 1, bool isLoop = false, float fadeInTime = 0, float fadeOutTime = 0)
    {
        setVolume(volume);
        setLoopFlg(isLoop);
        setFadeInTime(fadeInTime);
        setFadeOutTime(fadeOutTime);
    }

    public void setVolume(float volume) => m_volume = volume;
    public void setLoopFlg(bool isLoop) => m_isLoop = isLoop;
    public void setFadeInTime(float fadeInTime) =>
        m_fadeInTime = Math.Min(fadeInTime * MillisecondsPerSecond, MaxFadeInTime);

    public void setFadeOutTime(float fadeOutTime) =>
        m_fadeOutTime = Math.Min(fadeOutTime * MillisecondsPerSecond, MaxFadeOutTime);

    /// <summary>Sets the position at which every start begins, until it is reset.</summary>
    public void setSeek(float startSeconds) => StartMilliseconds = startSeconds * MillisecondsPerSecond;
    public void resetSeek() => StartMilliseconds = 0;

    public void playSe(string cueName, Action? onFinish = null) => playSe(cueName, SePriority, onFinish);
    public void playSe(string cueName, int priority, Action? onFinish = null) =>
        play(cueName, SysOption.GetOptionVolumeSe(), priority, onFinish);
    public Playback playBgm(string cueName, Action? onFinish = null) => playBgm(cueName, BgmPriority, onFinish);
    public Playback playBgm(string cueName, int priority, Action? onFinish = null) =>
        play(cueName, SysOption.GetOptionVolumeBgm(), priority, onFinish);
    public void playVoice(string cueName, Action? onFinish = null) => playVoice(cueName, VoicePriority, onFinish);
    public void playVoice(string cueName, int priority, Action? onFinish = null) =>
        play(cueName, SysOption.GetOptionVolumeVoice(), priority, onFinish);

    // Plays an effect of a cut-scene, which gives each sound a volume of its own.
    public Playback playSeReel(string cueName, float volumeInScene, Action? onFinish = null) =>
        play(cueName, SysOption.GetOptionVolumeSe() * volumeInScene, SePriority, onFinish);

    /// <summary>Plays music that doesn't report its end: the callback is ignored.</summary>
    public Playback playBgmReel(string cueName, float volumeInScene, Action? onFinish = null) =>
        play(cueName, SysOption.GetOptionVolumeBgm() * volumeInScene, BgmPriority, onFinish: null);
    public Playback playVoiceReel(string cueName, float volumeInScene, Action? onFinish = null) =>
        play(cueName, SysOption.GetOptionVolumeVoice() * volumeInScene, VoicePriority, onFinish);

    // Plays an effect at a volume that the player tries out in the options, where nothing is saved yet.
    public void playSeOption(string cueName, float triedVolume, Action? onFinish = null) =>
        play(cueName, triedVolume, SePriority, onFinish);
    public void playVoiceOption(string cueName, float triedVolume, Action? onFinish = null) =>
        play(cueName, triedVolume, VoicePriority, onFinish);

    Playback play(string cueName, float volume, int priority, Action? onFinish)
    {
        (m_volume, m_priority) = (volume, priority);
        return play(cueName, onFinish);
    }

    /// <summary>Starts a cue beside those that play already.</summary>
    /// <param name="onFinish">Runs when the latest start of this cue has ended; at once for a cue that the sheet
    /// doesn't have.</param>
    public Playback play(string cueName, Action? onFinish = null)
    {
        if (!m_atomSource.IsLive())
        {
            App.LogError("atomSource is null " + cueSheetName);
            return default;
        }
        float startMilliseconds = MathF.Truncate(Math.Max(0, StartMilliseconds));
        var playback = m_atomSource.Play(cueName,
            new(m_volume, m_isLoop, startMilliseconds / MillisecondsPerSecond, m_fadeInTime / MillisecondsPerSecond,
                m_fadeOutTime / MillisecondsPerSecond, m_priority));
        m_cuePlayDic[cueName] = playback;
        if (onFinish != null) setPlayEndFunc(cueName, onFinish);
        return playback;
    }

    public void setPlayEndFunc(string cueName, Action onFinish) => Run(PlayEnd(cueName, onFinish));

    IEnumerator PlayEnd(string cueName, Action onFinish)
    {
        while (getCueState(cueName) != CueState.Removed) yield return null;
        onFinish();
    }
}
