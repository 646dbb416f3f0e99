using System.Text.RegularExpressions;
using Quorel.Features.Story;

namespace Quorel.Content.Stories;

// Music, noises, and how long there is neither.
public sealed partial class StoryReader
{
    string m_music = "";

    /// <summary>The sounds that go on until they are turned off.</summary>
    HashSet<string> m_loopedSounds = [];

    /// <summary>The number of words since anything but voices was heard.</summary>
    int m_wordsWithoutSound;

    /// <summary>Starts the music of the first line with the first picture, so that no title is silent.</summary>
    void StartFirstMusic(IReadOnlyList<string> lines)
    {
        foreach (Match match in lines.Where(static line => line.Trim() != "" && line[0] != '#')
            .TakeWhile(static line => line[0] == '[').SelectMany(static line => DirectionPattern().Matches(line)))
            if (match.Groups["name"].Value == "music")
            {
                string song = match.Groups["argument"].Value;
                if (m_world.Songs.ContainsKey(song)) PlayMusic(song);
                return;
            }
    }

    /// <param name="song">The song that begins, or "off".</param>
    void PlayMusic(string song)
    {
        if (song != Off && !m_world.Songs.ContainsKey(song)) AddUnknownFault("song", song, m_world.Songs.Keys);
        if (song == m_music) return;
        if (m_music != "") AddRow(StorySetting.IdBgmOff, m_music, waitMode: NoWait);
        m_music = song == Off ? "" : song;
        if (m_music != "") AddLoop(StorySetting.IdBgm, m_music, fadeInSeconds: "1", fadeOutSeconds: "1");
    }

    /// <summary>Adds a song or a sound that goes on until it is turned off.</summary>
    void AddLoop(string command, string name, string fadeInSeconds, string fadeOutSeconds) =>
        Rows.Add(new()
        {
            mCommand = command, mArg1 = RegisterSound(name), mArg3 = "On", mArg5 = fadeInSeconds, mArg6 = fadeOutSeconds
        });

    void PlaySound(string soundText)
    {
        var match = SoundAndModePattern().Match(soundText);
        var (name, mode) = (match.Groups[1].Value, match.Groups[2].Value);
        if (!m_world.Sounds.TryGetValue(name, out bool loops))
        {
            AddUnknownFault("sound", name, m_world.Sounds.Keys);
            return;
        }
        bool turnsOn = mode == " on", turnsOff = mode == " off";
        if (loops != (turnsOn || turnsOff))
            AddFault($"{name}: on and off are for sounds that go on, and only for them");
        bool wasOn = m_loopedSounds.Contains(name);
        if (turnsOn && wasOn || turnsOff && !wasOn) AddFault($"{name} is {mode.Trim()} already");
        if (turnsOn) m_loopedSounds.Add(name);
        if (turnsOff) m_loopedSounds.Remove(name);
        if (turnsOff) AddRow(StorySetting.IdSeOff, RegisterSound(name), waitMode: NoWait);
        else if (turnsOn) AddLoop(StorySetting.IdSe, name, fadeInSeconds: "0.5", fadeOutSeconds: "0.8");
        else AddRow(StorySetting.IdSe, RegisterSound(name));
        // While a sound keeps the next line back, taps do nothing. So the wait is short.
        const string waitInHalfSeconds = "1.6";
        if (mode == ", wait") AddRow(StorySetting.IdWait, arg6: waitInHalfSeconds);
    }

    /// <summary>
    /// Counts the words that are said while neither music nor a sound is heard. Too many of them are a flaw.
    /// </summary>
    void CountWordsWithoutSound(string text)
    {
        const int maxWordsWithoutSound = 190;
        int wordsBefore = m_wordsWithoutSound;
        bool isWithoutSound = m_music == "" && m_loopedSounds.Count == 0;
        m_wordsWithoutSound = isWithoutSound ? wordsBefore + text.Split(' ').Length : 0;
        if (m_wordsWithoutSound > maxWordsWithoutSound && wordsBefore <= maxWordsWithoutSound)
            AddWarning($"{maxWordsWithoutSound} words without music; let the place be heard, such as [sound: sea on]");
    }

    [GeneratedRegex("^(.+?)(, wait| on| off)?$")] private static partial Regex SoundAndModePattern();
}
