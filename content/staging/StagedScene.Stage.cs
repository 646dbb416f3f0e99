/*
 * Turns the lines about the stage itself into cues, and notes faults in what they ask for.
 * StageWords leads from the word that a line is about to its reader. Readers for view, ground and
 * sound build their own cues, while the others check the command and leave the cue to AddStageCue,
 * which works out how long it lasts. Lengths are written in beats and become seconds through
 * m_beatSeconds.
 */
namespace Quorel.Content.Staging;

// Reads the lines about the stage itself: its view, ground, sounds, light, curtain and signs.
public sealed partial class StagedScene
{
    /// <summary>
    /// Who is the key in StageWords, and also the one by which states and letter limits are looked
    /// up.
    /// </summary>
    readonly record struct Line(double Time, string Who, string Command, string Text);

    /// <summary>The machinery of every stage with music, and its states.</summary>
    static readonly Dictionary<string, string[]> s_rigStates = new()
    {
        ["light"] = ["follow", "all", "only", "dusk", "night", "dark", "warm", "hush"],
        ["curtain"] = ["title", "open", "opens", "falls"],
        ["rowA"] = ["sits", "stands", "waves", "away"],
    };

    /// <summary>How many letters fit into a narration, on a sign and into a balloon of row A.</summary>
    static readonly Dictionary<string, int> s_maxLetters = new() { ["tell"] = 44, ["sign"] = 16, ["rowA"] = 24 };

    /// <summary>
    /// A word that leads to ReadState needs an entry in s_rigStates too, or looking up its states
    /// throws.
    /// </summary>
    Dictionary<string, Action<Line>> StageWords => field ??= new()
    {
        ["view"] = ReadView, ["ground"] = ReadGround, ["sound"] = ReadSounds, ["music"] = ReadMusic,
        ["voice"] = ReadVoice, ["tell"] = AddStageCue, ["sign"] = ReadSign,
        ["light"] = ReadState, ["curtain"] = ReadState, ["rowA"] = ReadState,
    };

    /// <summary>
    /// "3,40 1.5 in 2" means x 3, y 40 and size 1.5, reached in 2 beats. Without "in" the length is
    /// 0, and without a comma y is 0, but the size has no default.
    /// </summary>
    void ReadView(Line line)
    {
        var (target, beatsText) = SplitAt(line.Command, " in ");
        var (place, size) = SplitAt(target, " ");
        var (x, y) = SplitAt(place, ",");
        double duration = beatsText == "" ? 0 : ParseNumber(beatsText) * m_beatSeconds;
        AddCue(new(line.Time, line.Who, "moves", Text: "", duration)
        {
            // The point that gets into the middle of the window, and how large everything is then.
            Destination = new(ParseNumber(x), y == "" ? 0 : ParseNumber(y), ParseNumber(size))
        });
    }

    /// <summary>
    /// In "by 300 in 4" the 300 is a distance, not a place, though it travels in the X of
    /// Destination. A line without "by" adds no cue.
    /// </summary>
    void ReadGround(Line line)
    {
        var (movement, beatsText) = SplitAt(line.Command, " in ");
        double duration = beatsText == "" ? 0 : ParseNumber(beatsText) * m_beatSeconds;
        if (!movement.StartsWith("by ", StringComparison.Ordinal))
            AddFault($"the ground moves \"by\" so much, not \"{line.Command}\"");
        else
            AddCue(new(line.Time, line.Who, "moves", Text: "", duration)
            {
                Destination = new(ParseNumber(movement["by ".Length..]), 0, 1)
            });
    }

    /// <summary>
    /// Sounds parted by ", " start together, each with its own cue. The cue keeps the name as
    /// written, while the check uses what SoundNameOf makes of it.
    /// </summary>
    void ReadSounds(Line line)
    {
        foreach (string name in line.Command.Split(", "))
        {
            if (!m_vocabulary.Effects.Contains(SceneSounds.SoundNameOf(name)))
                AddUnknownFault("sound", name, m_vocabulary.Effects);
            AddCue(new(line.Time, line.Who, name));
        }
    }

    void ReadMusic(Line line)
    {
        var (song, section) = SplitAt(line.Command, " ");
        // "off" is allowed in place of a song. A section is looked up only if the song has passed,
        // so an unknown song gives one fault, not two.
        if (song != "off" && !m_vocabulary.Songs.ContainsKey(song))
            AddUnknownFault("song", song, m_vocabulary.Songs.Keys);
        else if (section != "" && !m_vocabulary.HasSection(song, section)) AddFault($"{song} has no [{section}]");
        AddStageCue(line);
    }

    void ReadVoice(Line line)
    {
        CheckNumber(line.Command);
        AddStageCue(line);
    }

    /// <summary>
    /// Checks only the place, as in "at 4 for 8", where "4" could also be a role. The whole line
    /// goes on, because AddStageCue reads the "for" itself.
    /// </summary>
    void ReadSign(Line line)
    {
        var (place, _) = SplitAt(line.Command, " for ");
        if (!place.StartsWith("at ", StringComparison.Ordinal))
            AddFault($"a sign hangs \"at\" a place, not \"{place}\"");
        else
        {
            string roleOrStageMark = place["at ".Length..];
            // Reading the numbers notes a fault if there are none.
            if (!Roles.Contains(roleOrStageMark)) ParseNumbers(roleOrStageMark, minCount: 1);
        }
        AddStageCue(line);
    }

    void ReadState(Line line)
    {
        var (command, _) = SplitAt(line.Command, " for ");
        var (state, who) = SplitAt(command, " ");
        // An empty state passes, so a line may have nothing but a text or a length.
        if (state != "" && !s_rigStates[line.Who].Contains(state))
            AddUnknownFault($"state of {line.Who}", state, s_rigStates[line.Who]);
        const string lightOnOneRole = "only";
        if (state == lightOnOneRole && !Roles.Contains(who)) AddUnknownFault("role", who, Roles);
        AddStageCue(line);
    }

    void AddStageCue(Line line)
    {
        // The space in front lets a command that is only "for 4" match " for " as well. The
        // command is then empty and the beats are "4".
        var (command, beatsText) = SplitAt(" " + line.Command, " for ");
        if (s_maxLetters.TryGetValue(line.Who, out int maxLetters) && line.Text.Length > maxLetters)
            AddFault($"\"{line.Text}\" has more than {maxLetters} letters");
        double readingSeconds = line.Text == "" ? 0 : GetReadingSeconds(line.Text);
        // Beats after "for" win over the reading time, and a line with neither beats nor text
        // lasts 0 seconds. A narration of 44 letters without "for" lasts .9 + 44 * .052, or about
        // 3.19 seconds, unless it is a message number.
        double duration = beatsText == "" ? readingSeconds : ParseNumber(beatsText) * m_beatSeconds;
        AddCue(new(line.Time, line.Who, command.Trim(), line.Text, duration));
    }
}
