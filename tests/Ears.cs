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
sealed class Ears
{
    /// <summary>
    /// The seconds that two songs may sound together, and that a screen may be silent. The jukebox blends songs within
    /// two seconds, on a busy machine in a little more.
    /// </summary>
    const double Blend = 2.6, Silence = 2.5;

    /// <summary>
    /// Seconds. A song that is silent for longer was paused on purpose, and a shorter piece that comes twice can't be
    /// heard.
    /// </summary>
    const double Stumble = 0.2;
    const int AtOnce = 3;

    /// <summary>Screens whose silences and loud moments are part of a story or a show.</summary>
    static readonly ScreenType[] s_staged =
        [ScreenType.Story_Game, ScreenType.Story_Movie_Top, ScreenType.Acting_Performance_Game];

    readonly List<string> m_faults = [];

    /// <summary>
    /// When each song was last heard, by the song's name, and how many seconds of it had been played.
    /// </summary>
    readonly Dictionary<string, (double Now, double Place)> m_places = [];
    double? m_together, m_silent;
    string m_songs = "", m_page = "";
    uint m_last;

    public string? Report => m_faults.Count == 0 ? null : string.Join('\n', m_faults);

    /// <summary>Checks the sound of the current frame. Called once in every frame.</summary>
    public void Listen(double now)
    {
        if (SoundServer.Current?.Mixer.Heard() is not { } heard) return;
        var page = AppSceneManager.CurrentScreen;
        bool staged = s_staged.Contains(page);

        var songs = heard.FindAll(static one => one.Cue.Kind == CueKind.Music);
        if (songs.Count > 1)
            (m_together, m_songs) = (m_together ?? now, string.Join(" and ", songs.Select(static one => one.Cue.Name)));
        else if (m_together is { } since)
        {
            if (now - since > Blend) m_faults.Add($"{page}: the songs {m_songs} play together for {now - since:0.0} s");
            m_together = null;
        }

        foreach (var (id, cue) in songs)
        {
            double place = SoundServer.Current.Mixer.Time(id);
            if (id > m_last && place > 0 && m_places.GetValueOrDefault(cue.Name) is var (then, before)
                && now - then < Stumble && before - place > Stumble)
                m_faults.Add($"{page}: the song {cue.Name} stops and goes on {before - place:0.0} s further back");
            m_places[cue.Name] = (now, place);
        }

        // Without a network the game waits in silence, and a player who has turned the music off wants silence.
        bool isOff = AppSaveDataManager.Instance != null && SysOption.GetOptionVolumeBgm() == 0;
        if (heard.Count == 0 && !staged && !isOff && Scene.Current.Device is SilentDevice { HasNetwork: true })
            (m_silent, m_page) = (m_silent ?? now, $"{page}");
        else if (m_silent is { } since)
        {
            if (now - since > Silence) m_faults.Add($"{m_page}: nothing is heard for {now - since:0.0} s");
            m_silent = null;
        }

        string[] begun = [.. heard.Where(one => one.Id > m_last && one.Cue.Kind == CueKind.Effect)
            .Select(static one => one.Cue.Name)];
        if (begun.Length >= AtOnce && !staged) m_faults.Add($"{page}: {string.Join(", ", begun)} begin at once");
        foreach (var (id, _) in heard) m_last = Math.Max(m_last, id);
    }
}
