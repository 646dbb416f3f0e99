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
    /// The seconds by which a song may jump back without being heard. A song that was silent for longer was paused on
    /// purpose.
    /// </summary>
    const double JumpTolerance = 0.2;
    const int TooManyEffects = 3;

    /// <summary>Screens whose silences and loud moments are part of a story or a show.</summary>
    static readonly ScreenType[] s_stagedScreens =
        [ScreenType.Story_Game, ScreenType.Story_Movie_Top, ScreenType.Acting_Performance_Game];

    readonly List<string> m_faults = [];

    /// <summary>
    /// By the name of each song: when it was last heard, and how many seconds of it had been played by then.
    /// </summary>
    readonly Dictionary<string, (double Time, double Position)> m_songPositions = [];
    double? m_songOverlapStart, m_silenceStart;
    string m_overlappingSongs = "", m_silentScreen = "";
    uint m_lastSoundId;

    public string? Report => m_faults.Count == 0 ? null : string.Join('\n', m_faults);

    /// <summary>Checks the sound of the current frame. Called once in every frame.</summary>
    public void Listen(double currentTime)
    {
        if (SoundSystem.Current?.Mixer.GetAudible() is not { } audibleSounds) return;
        var screen = AppSceneManager.CurrentScreen;
        bool isStaged = s_stagedScreens.Contains(screen);

        var songs = audibleSounds.FindAll(static sound => sound.Cue.Kind == CueKind.Music);
        if (songs.Count > 1)
        {
            m_songOverlapStart ??= currentTime;
            m_overlappingSongs = string.Join(" and ", songs.Select(static song => song.Cue.Name));
        }
        else if (m_songOverlapStart is { } overlapStart)
        {
            if (currentTime - overlapStart > MaxBlendSeconds)
                m_faults.Add($"{screen}: the songs {m_overlappingSongs} play together for "
                    + $"{currentTime - overlapStart:0.0} s");
            m_songOverlapStart = null;
        }

        foreach (var (id, cue) in songs)
        {
            double position = SoundSystem.Current.Mixer.GetTime(id);
            var (lastTime, lastPosition) = m_songPositions.GetValueOrDefault(cue.Name);
            bool hasBegunAnew = id > m_lastSoundId && position > 0;
            bool hasJustPlayed = currentTime - lastTime < JumpTolerance;
            if (hasBegunAnew && hasJustPlayed && lastPosition - position > JumpTolerance)
                m_faults.Add($"{screen}: the song {cue.Name} stops and goes on "
                    + $"{lastPosition - position:0.0} s further back");
            m_songPositions[cue.Name] = (currentTime, position);
        }

        // Without a network the game waits in silence, and a player who has turned the music off wants silence.
        bool isMusicOff = AppSaveDataManager.Instance != null && SysOption.GetOptionVolumeBgm() == 0;
        bool isOnline = Scene.Current.Device is SilentDevice { HasNetwork: true };
        if (audibleSounds.Count == 0 && !isStaged && !isMusicOff && isOnline)
        {
            m_silenceStart ??= currentTime;
            m_silentScreen = $"{screen}";
        }
        else if (m_silenceStart is { } silenceStart)
        {
            if (currentTime - silenceStart > MaxSilenceSeconds)
                m_faults.Add($"{m_silentScreen}: nothing is heard for {currentTime - silenceStart:0.0} s");
            m_silenceStart = null;
        }

        string[] newEffects = [.. audibleSounds
            .Where(sound => sound.Id > m_lastSoundId && sound.Cue.Kind == CueKind.Effect)
            .Select(static sound => sound.Cue.Name)];
        if (newEffects.Length >= TooManyEffects && !isStaged)
            m_faults.Add($"{screen}: {string.Join(", ", newEffects)} begin at once");
        foreach (var (id, _) in audibleSounds) m_lastSoundId = Math.Max(m_lastSoundId, id);
    }
}
