using System.Text.RegularExpressions;
using Quorel.Features.Story;

namespace Quorel.Content.Stories;

// Music, noises, and how long there is neither.
public sealed partial class StoryReader
{
    string m_music = "";

    /// <summary>The sounds that go on until they are turned off.</summary>
    HashSet<string> m_looped = [];

    /// <summary>The number of words since anything but voices was heard.</summary>
    int m_quiet;

    /// <summary>Starts the music of the first line with the first picture, so that no title is silent.</summary>
    void Overture(IReadOnlyList<string> lines)
    {
        foreach (Match match in lines.Where(static line => line.Trim() != "" && line[0] != '#')
            .TakeWhile(static line => line[0] == '[').SelectMany(static line => Direction().Matches(line)))
            if (match.Groups[1].Value == "music")
            {
                if (m_world.Songs.ContainsKey(match.Groups[3].Value)) Music(match.Groups[3].Value);
                return;
            }
    }

    void Music(string value)
    {
        if (value != Off && !m_world.Songs.ContainsKey(value)) Unknown("song", value, m_world.Songs.Keys);
        if (value == m_music) return;
        if (m_music != "") Do(StorySetting.IdBgmOff, m_music, control: NoWait);
        m_music = value == Off ? "" : value;
        if (m_music != "")
            Rows.Add(new()
            {
                mCommand = StorySetting.IdBgm, mArg1 = Sound(m_music), mArg3 = "On", mArg5 = "1", mArg6 = "1"
            });
    }

    void Noise(string value)
    {
        var match = Noisy().Match(value);
        var (name, how) = (match.Groups[1].Value, match.Groups[2].Value);
        if (!m_world.Sounds.TryGetValue(name, out bool loops))
        {
            Unknown("sound", name, m_world.Sounds.Keys);
            return;
        }
        if (loops != how is " on" or " off") Bad($"{name}: on and off are for sounds that go on, and only for them");
        if (how == " off" ? !m_looped.Remove(name) : how == " on" && !m_looped.Add(name))
            Bad($"{name} is {how.Trim()} already");
        if (how == " off") Do(StorySetting.IdSeOff, Sound(name), control: NoWait);
        else
            Rows.Add(new()
            {
                mCommand = StorySetting.IdSe, mArg1 = Sound(name), mArg3 = how == " on" ? "On" : "",
                mArg5 = how == " on" ? "0.5" : "", mArg6 = how == " on" ? "0.8" : ""
            });
        // Taps do nothing while a sound keeps the next line back, so it does so only briefly.
        if (how == ", wait") Do(StorySetting.IdWait, six: "1.6");
    }

    /// <summary>Counts the words for which only voices are heard. Too many are a flaw.</summary>
    void Listen(string text)
    {
        const int most = 190;
        int before = m_quiet;
        m_quiet = m_music != "" || m_looped.Count > 0 ? 0 : before + text.Split(' ').Length;
        if (m_quiet > most && before <= most)
            Poor($"{most} words without music; let the place be heard, such as [sound: sea on]");
    }

    [GeneratedRegex("^(.+?)(, wait| on| off)?$")] private static partial Regex Noisy();
}
