using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

// Reads the lines in which people and things act.
public sealed partial class StagedScene
{
    /// <param name="What">The person, thing or place that the act is about.</param>
    /// <param name="Lasts">The length in seconds, or 0 if the scene doesn't tell it.</param>
    readonly record struct Act(double At, string Who, string Word, double Slow, string What, double Lasts);

    /// <summary>The beats that a move takes from one mark to the next. All other moves take 1.</summary>
    static readonly Dictionary<string, double> s_pace = new()
    {
        ["run"] = .5, ["slide"] = .5, ["fly"] = .5, ["sneak"] = 2
    };

    /// <summary>All acts besides moves, faces and marks. Each function returns how long its act takes.</summary>
    Dictionary<string, Func<Act, double>> Acts => field ??= new()
    {
        ["at"] = Appear, ["from"] = Appear, ["into"] = Leave, ["gone"] = Vanish, ["roll"] = Go,
        ["takes"] = Hold, ["carries"] = Hold, ["wears"] = Hold, ["hides"] = Hold, ["drops"] = Hold, ["rides"] = Ride,
        ["turn"] = Be, ["still"] = Be, ["pale"] = Be, ["bare"] = Be, ["tilt"] = Tilt, ["opens"] = Open,
    };

    /// <summary>Returns for how many seconds a text is shown.</summary>
    public static double Reading(string text) => text[0] == '#' ? 2.4 : .9 + text.Length * .052;

    void ReadActing(double at, string who, string does, string text)
    {
        string[] people = [.. who.Split(" & ").SelectMany(name => m_groups.GetValueOrDefault(name, [name]))];
        foreach (string one in people)
        {
            if (Rigs.TryGetValue(one, out var rig))
            {
                if (!rig.States.Contains(does)) Unknown($"state of {one}", does, rig.States);
                Add(new(at, one, "state", does));
                continue;
            }
            if (!Roles.Contains(one) && !Things.ContainsKey(one) && !Voices.ContainsKey(one))
            {
                Unknown("role, thing or line of the stage", one,
                    [.. Roles, .. m_groups.Keys, .. Voices.Keys, .. Things.Keys, .. Rigs.Keys, .. StageWords.Keys]);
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
    double ReadAct(double at, string who, string text)
    {
        var (deed, lasts) = Cut(text, " in ");
        if (Puppet.Faces.Contains(deed))
        {
            Add(new(at, who, "face", deed));
            return 0;
        }
        if (deed.StartsWith('*'))
        {
            if (!Company.Marks.Contains(deed[1..])) Unknown("mark", deed[1..], Company.Marks);
            Add(new(at, who, "mark", deed[1..], 1.6));
            return 0;
        }
        var (word, what) = Cut(deed, " ");
        (word, string slower) = Cut(word, "/");
        return Acts.GetValueOrDefault(word, Perform)(new(at, who, word, slower == "" ? 1 : Number(slower), what,
            lasts == "" ? 0 : Number(lasts) * m_beat));
    }

    double Appear(Act act)
    {
        m_where[act.Who] = FindPlace(act.Who, act.What);
        if (Things.ContainsKey(act.What)) Add(new(act.At, act.What, "opens", "", .8));
        Add(new(act.At, act.Who, "at") { There = m_where[act.Who] });
        return 0;
    }

    double Leave(Act act)
    {
        Add(new(act.At, act.What, "opens", "", .8));
        double time = Go(act with { Word = "run" });
        return time + Vanish(act with { At = act.At + time });
    }

    double Vanish(Act act)
    {
        m_where.Remove(act.Who);
        Add(new(act.At, act.Who, "gone"));
        return 0;
    }

    double Be(Act act)
    {
        if (act.What != "" && act is not { Word: "pale", What: "off" })
            Fault($"\"{act.Word}\" stands alone, without \"{act.What}\"");
        Add(new(act.At, act.Who, $"{act.Word} {act.What}".TrimEnd()));
        return 0;
    }

    double Tilt(Act act)
    {
        Add(new(act.At, act.Who, act.Word) { Number = Number(act.What) });
        return 0;
    }

    double Open(Act act)
    {
        if (!Things.ContainsKey(act.Who)) return Perform(act);
        Add(new(act.At, act.Who, act.Word, "", .8));
        return 0;
    }

    double Hold(Act act)
    {
        if (!Things.ContainsKey(act.What) && !Roles.Contains(act.What))
            Unknown("thing or role", act.What, [.. Things.Keys, .. Roles]);
        m_where[act.What] = m_where.TryGetValue(act.Who, out var holder)
            ? holder
            : new(0, m_rows[""].Y, m_rows[""].Size);
        Add(new(act.At, act.Who, act.Word, act.What, act.Lasts));
        return act.Lasts;
    }

    double Ride(Act act)
    {
        m_where[act.Who] = FindPlace(act.Who, act.What);
        Add(new(act.At, act.Who, act.Word, act.What));
        return 0;
    }

    double Go(Act act)
    {
        var there = FindPlace(act.Who, act.What);
        if (!m_where.TryGetValue(act.Who, out var here))
        {
            Fault($"{act.Who} goes, but is not on stage");
            here = there;
        }
        double time = act.Lasts > 0
            ? act.Lasts
            : Math.Max(1, Math.Abs(there.X - here.X) / Spot.MarkWidth * s_pace.GetValueOrDefault(act.Word, 1)) * m_beat;
        m_where[act.Who] = there;
        Add(new(act.At, act.Who, "goes", act.Word, time) { Slow = act.Slow, Here = here, There = there });
        return time;
    }

    /// <summary>Reads a move. If it has a place, the figure goes there.</summary>
    double Perform(Act act)
    {
        if (m_company.Moves.Find(act.Word) is not { } move)
        {
            Unknown("act, face or move", act.Word, [.. Acts.Keys, .. Puppet.Faces,
                .. m_company.Moves.Moves.Select(static one => one.Name).Distinct()]);
            return 0;
        }
        bool ends = act.What.StartsWith("for ", StringComparison.Ordinal);
        if (act.What != "" && !ends) return Go(act);
        double time = ends ? Number(act.What[4..]) * m_beat : move.Seconds * act.Slow;
        Add(new(act.At, act.Who, "moves", act.Word, time)
        {
            Slow = act.Slow, Ends = ends || move.Way == Move.Kind.Once
        });
        return ends || move.Way != Move.Kind.Loops ? time : 0;
    }

    static (string, string) Cut(string text, string at) =>
        text.IndexOf(at, StringComparison.Ordinal) is >= 0 and var place
            ? (text[..place], text[(place + at.Length)..])
            : (text, "");
}
