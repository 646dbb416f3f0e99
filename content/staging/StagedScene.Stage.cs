namespace Quorel.Content.Staging;

// Reads the lines about the stage itself.
public sealed partial class StagedScene
{
    readonly record struct Line(double At, string Who, string Does, string Text);

    /// <summary>The machinery of every stage with music, and its states.</summary>
    static readonly Dictionary<string, string[]> s_states = new()
    {
        ["light"] = ["follow", "all", "only", "dusk", "night", "dark", "warm", "hush"],
        ["curtain"] = ["title", "open", "opens", "falls"],
        ["rowA"] = ["sits", "stands", "waves", "away"],
    };

    /// <summary>How many letters fit into a narration, on a sign and into a balloon of row A.</summary>
    static readonly Dictionary<string, int> s_room = new() { ["tell"] = 44, ["sign"] = 16, ["rowA"] = 24 };

    Dictionary<string, Action<Line>> StageWords => field ??= new()
    {
        ["view"] = ReadView, ["ground"] = ReadGround, ["sound"] = ReadSounds, ["music"] = ReadMusic,
        ["voice"] = ReadVoice, ["tell"] = Show, ["sign"] = ReadSign,
        ["light"] = ReadState, ["curtain"] = ReadState, ["rowA"] = ReadState,
    };

    void ReadView(Line line)
    {
        var (there, beats) = Cut(line.Does, " in ");
        var (place, size) = Cut(there, " ");
        var (x, y) = Cut(place, ",");
        Add(new(line.At, line.Who, "moves", "", beats == "" ? 0 : Number(beats) * m_beat)
        {
            There = new(Number(x), y == "" ? 0 : Number(y), Number(size))
        });
    }

    void ReadGround(Line line)
    {
        var (by, beats) = Cut(line.Does, " in ");
        if (!by.StartsWith("by ", StringComparison.Ordinal))
            Fault($"the ground moves \"by\" so much, not \"{line.Does}\"");
        else
            Add(new(line.At, line.Who, "moves", "", beats == "" ? 0 : Number(beats) * m_beat)
            {
                There = new(Number(by[3..]), 0, 1)
            });
    }

    void ReadSounds(Line line)
    {
        foreach (string name in line.Does.Split(", "))
        {
            if (!m_company.Effects.Contains(SceneSounds.Bare(name))) Unknown("sound", name, m_company.Effects);
            Add(new(line.At, line.Who, name));
        }
    }

    void ReadMusic(Line line)
    {
        var (song, section) = Cut(line.Does, " ");
        if (song != "off" && !m_company.Songs.ContainsKey(song)) Unknown("song", song, m_company.Songs.Keys);
        else if (section != "" && !m_company.HasSection(song, section)) Fault($"{song} has no [{section}]");
        Show(line);
    }

    void ReadVoice(Line line)
    {
        Number(line.Does);
        Show(line);
    }

    void ReadSign(Line line)
    {
        var (at, _) = Cut(line.Does, " for ");
        if (!at.StartsWith("at ", StringComparison.Ordinal)) Fault($"a sign hangs \"at\" a place, not \"{at}\"");
        else if (!Roles.Contains(at[3..])) Numbers(at[3..], 1);
        Show(line);
    }

    void ReadState(Line line)
    {
        var (state, who) = Cut(Cut(line.Does, " for ").Item1, " ");
        if (state != "" && !s_states[line.Who].Contains(state))
            Unknown($"state of {line.Who}", state, s_states[line.Who]);
        if (state == "only" && !Roles.Contains(who)) Unknown("role", who, Roles);
        Show(line);
    }

    void Show(Line line)
    {
        var (does, beats) = Cut(" " + line.Does, " for ");
        if (s_room.TryGetValue(line.Who, out int room) && line.Text.Length > room)
            Fault($"\"{line.Text}\" has more than {room} letters");
        Add(new(line.At, line.Who, does.Trim(), line.Text,
            beats != "" ? Number(beats) * m_beat : line.Text != "" ? Reading(line.Text) : 0));
    }
}
