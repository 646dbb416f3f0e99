using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

// The lines in which somebody or something acts, and those about the stage.
public sealed partial class StagedScene
{
    /// <summary>Beats for one mark; all other ways take 1.</summary>
    static readonly Dictionary<string, double> s_pace = new()
    {
        ["run"] = .5, ["slide"] = .5, ["fly"] = .5, ["sneak"] = 2
    };

    /// <summary>How long a text stands there.</summary>
    public static double Reading(string text) => text[0] == '#' ? 2.4 : .9 + text.Length * .052;

    void ReadActing(double at, string who, string does, string text)
    {
        string[] people = [.. who.Split(" & ").SelectMany(name => m_groups.GetValueOrDefault(name, [name]))];
        foreach (string one in people)
        {
            if (Rigs.TryGetValue(one, out var states))
            {
                if (!states.Contains(does)) Fault($"{one} has no state {does}");
                Add(new(at, one, "state", does));
                continue;
            }
            if (!Roles.Contains(one) && !Things.ContainsKey(one) && !Voices.ContainsKey(one))
            {
                Fault($"who is {one}?");
                return;
            }
            foreach (string chain in does.Split(", ", StringSplitOptions.RemoveEmptyEntries))
            {
                double start = at;
                foreach (string act in chain.Split(" then ")) start += ReadAct(start, one, act);
            }
        }
        if (text == "") return;
        if (!m_where.ContainsKey(people[0])) Fault($"{people[0]} speaks, but is not on stage");
        if (TextLines.Break(text, 18).Count > 3) Fault($"\"{text}\" takes more than 3 lines of 18");
        if (at + .7 * Reading(text) > m_end) Fault($"\"{text}\" outlives its part");
        Add(new(at, people[0], "says", text, Reading(text)) { Speakers = people });
    }

    /// <summary>Adds one act and returns how long it takes.</summary>
    double ReadAct(double at, string who, string act)
    {
        var (deed, given) = Cut(act, " in ");
        var (word, rest) = Cut(deed, " ");
        (word, string slower) = Cut(word, "/");
        double time = given == "" ? 0 : Number(given) * m_beat, slow = slower == "" ? 1 : Number(slower);
        switch (word)
        {
            case var _ when Puppet.Faces.Contains(deed): Add(new(at, who, "face", deed)); return 0;
            case var _ when deed[0] == '*':
                if (!Company.Marks.Contains(deed[1..])) Fault($"no mark {deed}");
                Add(new(at, who, "mark", deed[1..], 1.6));
                return 0;
            case "at" or "from":
                m_where[who] = FindPlace(who, rest);
                if (Things.ContainsKey(rest)) Add(new(at, rest, "opens", "", .8));
                Add(new(at, who, "at") { There = m_where[who] });
                return 0;
            case "into":
                Add(new(at, rest, "opens", "", .8));
                time = ReadAct(at, who, $"run {rest}" + (given == "" ? "" : " in " + given));
                return time + ReadAct(at + time, who, "gone");
            case "opens" when Things.ContainsKey(who): Add(new(at, who, "opens", "", .8)); return 0;
            case "gone":
                m_where.Remove(who);
                Add(new(at, who, "gone"));
                return 0;
            case "turn" or "still" or "pale" or "bare" when rest == "": Add(new(at, who, word)); return 0;
            case "pale" when rest == "off": Add(new(at, who, "pale off")); return 0;
            case "tilt": Add(new(at, who, word) { Number = Number(rest) }); return 0;
            case "takes" or "carries" or "wears" or "hides" or "drops":
                if (!Things.ContainsKey(rest) && !Roles.Contains(rest)) Fault($"nothing is called {rest}");
                m_where[rest] = m_where.TryGetValue(who, out var holder)
                    ? holder
                    : new(0, m_rows[""].Y, m_rows[""].Size);
                Add(new(at, who, word, rest, time));
                return time;
            case "rides":
                m_where[who] = FindPlace(who, rest);
                Add(new(at, who, word, rest));
                return 0;
        }
        var move = m_company.Moves.Find(word);
        if ((word == "roll" || move != null) && IsPlace(rest))
        {
            var there = FindPlace(who, rest);
            if (!m_where.TryGetValue(who, out var here))
            {
                Fault($"{who} goes, but is not on stage");
                here = there;
            }
            if (time == 0)
                time = Math.Max(1, Math.Abs(there.X - here.X) / 115 * s_pace.GetValueOrDefault(word, 1)) * m_beat;
            m_where[who] = there;
            Add(new(at, who, "goes", word, time) { Slow = slow, Here = here, There = there });
            return time;
        }
        if (move == null)
        {
            Fault($"\"{act}\" is no move, face, mark or place");
            return 0;
        }
        if (rest != "" && !rest.StartsWith("for ", StringComparison.Ordinal)) Fault($"\"{act}\" is no place");
        time = rest.StartsWith("for ", StringComparison.Ordinal) ? Number(rest[4..]) * m_beat : move.Seconds * slow;
        Add(new(at, who, "moves", word, time) { Slow = slow, Ends = rest != "" || move.Way == Move.Kind.Once });
        return rest != "" || move.Way != Move.Kind.Loops ? time : 0;
    }

    void ReadStage(double at, string who, string does, string text)
    {
        if (who == "view")
        {
            string[] numbers = (does + " in 0").Split(' ');
            var (x, y) = Cut(numbers[0], ",");
            Add(new(at, who, "moves", "", Number(numbers[3]) * m_beat)
            {
                There = new(Number(x), y == "" ? 0 : Number(y), Number(numbers[1]))
            });
            return;
        }
        if (who == "ground")
        {
            string[] words = (does + " in 0").Split(' ');
            if (words[0] != "by") Fault($"the ground moves \"by\" so much, not \"{does}\"");
            else Add(new(at, who, "moves", "", Number(words[3]) * m_beat) { There = new(Number(words[1]), 0, 1) });
            return;
        }
        (does, string length) = Cut(does, " for ");
        switch (who)
        {
            case "sound":
                foreach (string name in does.Split(", "))
                {
                    if (!m_company.Effects.Contains(name.Replace(" off", ""))) Fault($"no sound called {name}");
                    Add(new(at, who, name));
                }
                return;
            case "music" when does != "off":
                var (song, section) = Cut(does, " ");
                if (!m_company.Songs.ContainsKey(song) || section != "" && !m_company.HasSection(song, section))
                    Fault($"no music called {does}");
                break;
            case "tell" when text.Length > 44: Fault($"\"{text}\" takes more than a line of 44"); break;
            case "sign" when text.Length > 16: Fault($"\"{text}\" is too long for a sign"); break;
            case "rowA" when (text == "" ? does : text).Length > 24:
                Fault($"\"{does}{text}\" is too long to shout");
                break;
        }
        if (s_states.TryGetValue(who, out var states) && does != "" && !states.Contains(does.Split(' ')[0]))
            Fault($"{who} knows no \"{does}\"");
        Add(new(at, who, does, text, length != "" ? Number(length) * m_beat : text != "" ? Reading(text) : 0));
    }

    static (string, string) Cut(string text, string at) =>
        text.IndexOf(at, StringComparison.Ordinal) is >= 0 and var place
            ? (text[..place], text[(place + at.Length)..])
            : (text, "");
}
