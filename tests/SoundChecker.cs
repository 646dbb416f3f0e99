using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Sound;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests;

/// <summary>
/// Finds faults in the sound while a play runs: two songs at once, a song that jumps back, a silent screen, many
/// effects in one frame.
/// </summary>
sealed class SoundChecker
{
    /// <summary>
    /// The seconds that two songs may sound together. The jukebox blends songs within two seconds, on a busy machine in
    /// a little more.
    /// </summary>
    const double MaxBlendSeconds = 2.6;

    /// <summary>The seconds that a screen may be silent.</summary>
    const double MaxSilenceSeconds = 2.5;

    /// <summary>
    /// Seconds. A song that is silent for longer was paused on purpose, and a shorter piece that comes twice can't be
    /// heard.
    /// </summary>
    const double JumpTolerance = 0.2;
    const int TooManyEffects = 3;

    /// <summary>Screens whose silences and loud moments are part of a story or a show.</summary>
    static readonly ScreenType[] s_stagedScreens =
        [ScreenType.Story_Game, ScreenType.Story_Movie_Top, ScreenType.Acting_Performance_Game];

    readonly List<string> m_faults = [];

    /// <summary>
    /// When each song was last heard, by the song's name, and how many seconds of it had been played.
    /// </summary>
    readonly Dictionary<string, (double Now, double Place)> m_songPositions = [];
    double? m_overlapStart, m_silenceStart;
    string m_overlappingSongs = "", m_silentScreen = "";
    uint m_lastSoundId;

    public string? Report => m_faults.Count == 0 ? null : string.Join('\n', m_faults);

    /// <summary>Checks the sound of the current frame. Called once in every frame.</summary>
    public void Listen(double now)
    {
        if (SoundServer.Current?.Mixer.GetAudible() is not { } heard) return;
        var screen = AppSceneManager.CurrentScreen;
        bool isStaged = s_stagedScreens.Contains(screen);

        var songs = heard.FindAll(static one => one.Cue.Kind == CueKind.Music);
        if (songs.Count > 1)
        {
            m_overlapStart ??= now;
            m_overlappingSongs = string.Join(" and ", songs.Select(static one => one.Cue.Name));
        }
        else if (m_overlapStart is { } since)
        {
            if (now - since > MaxBlendSeconds)
                m_faults.Add($"{screen}: the songs {m_overlappingSongs} play together for {now - since:0.0} s");
            m_overlapStart = null;
        }

        foreach (var (id, cue) in songs)
        {
            double position = SoundServer.Current.Mixer.GetTime(id);
            var (lastTime, lastPosition) = m_songPositions.GetValueOrDefault(cue.Name);
            if (id > m_lastSoundId && position > 0
                && now - lastTime < JumpTolerance && lastPosition - position > JumpTolerance)
                m_faults.Add($"{screen}: the song {cue.Name} stops and goes on "
                    + $"{lastPosition - position:0.0} s further back");
            m_songPositions[cue.Name] = (now, position);
        }

        // Without a network the game waits in silence, and a player who has turned the music off wants silence.
        bool isOff = AppSaveDataManager.Instance != null && SysOption.GetOptionVolumeBgm() == 0;
        if (heard.Count == 0 && !isStaged && !isOff && Scene.Current.Device is SilentDevice { HasNetwork: true })
            (m_silenceStart, m_silentScreen) = (m_silenceStart ?? now, $"{screen}");
        else if (m_silenceStart is { } since)
        {
            if (now - since > MaxSilenceSeconds)
                m_faults.Add($"{m_silentScreen}: nothing is heard for {now - since:0.0} s");
            m_silenceStart = null;
        }

        string[] newEffects = [.. heard.Where(one => one.Id > m_lastSoundId && one.Cue.Kind == CueKind.Effect)
            .Select(static one => one.Cue.Name)];
        if (newEffects.Length >= TooManyEffects && !isStaged)
            m_faults.Add($"{screen}: {string.Join(", ", newEffects)} begin at once");
        foreach (var (id, _) in heard) m_lastSoundId = Math.Max(m_lastSoundId, id);
    }
}
