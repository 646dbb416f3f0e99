using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

// Reads the lines in which people and things act.
public sealed partial class StagedScene
{
    /// <param name="What">The person, thing or place that the act is about.</param>
    /// <param name="Duration">The length in seconds, or 0 if the scene doesn't tell it.</param>
    readonly record struct Act(double Time, string Who, string Word, double Slowdown, string What, double Duration);

    /// <summary>The beats that a move takes from one mark to the next. All other moves take 1.</summary>
    static readonly Dictionary<string, double> s_beatsPerMark = new()
    {
        ["run"] = .5, ["slide"] = .5, ["fly"] = .5, ["sneak"] = 2
    };

    /// <summary>All acts besides moves, faces and marks. Each function returns how long its act takes.</summary>
    Dictionary<string, Func<Act, double>> Acts => field ??= new()
    {
        ["at"] = Appear, ["from"] = Appear, ["into"] = Leave, ["gone"] = Vanish, ["roll"] = Go,
        ["takes"] = Hold, ["carries"] = Hold, ["wears"] = Hold, ["hides"] = Hold, ["drops"] = Hold, ["rides"] = Ride,
        ["turn"] = AddPlainAct, ["still"] = AddPlainAct, ["pale"] = AddPlainAct, ["bare"] = AddPlainAct,
        ["tilt"] = Tilt, ["opens"] = Open,
    };

    /// <summary>Returns for how many seconds a text is shown.</summary>
    public static double GetReadingSeconds(string text) => text[0] == '#' ? 2.4 : .9 + text.Length * .052;

    void ReadActing(double at, string who, string acts, string text)
    {
        string[] people = [.. who.Split(" & ").SelectMany(name => m_groups.GetValueOrDefault(name, [name]))];
        foreach (string one in people)
        {
            if (Rigs.TryGetValue(one, out var rig))
            {
                if (!rig.States.Contains(acts)) AddUnknownFault($"state of {one}", acts, rig.States);
                AddCue(new(at, one, "state", acts));
                continue;
            }
            if (!Roles.Contains(one) && !Things.ContainsKey(one) && !Voices.ContainsKey(one))
            {
                AddUnknownFault("role, thing or line of the stage", one,
                    [.. Roles, .. m_groups.Keys, .. Voices.Keys, .. Things.Keys, .. Rigs.Keys, .. StageWords.Keys]);
                return;
            }
            foreach (string chain in acts.Split(", ", StringSplitOptions.RemoveEmptyEntries))
            {
                double start = at;
                foreach (string act in chain.Split(" then ")) start += ReadAct(start, one, act);
            }
        }
        if (text == "") return;
        if (!m_places.ContainsKey(people[0])) AddFault($"{people[0]} speaks, but is not on stage");
        if (TextLines.Break(text, 18).Count > 3) AddFault($"\"{text}\" takes more than 3 lines of 18");
        if (at + .7 * GetReadingSeconds(text) > m_partEnd) AddFault($"\"{text}\" outlives its part");
        AddCue(new(at, people[0], "says", text, GetReadingSeconds(text)) { Speakers = people });
    }

    /// <summary>Adds one act and returns how long it takes.</summary>
    double ReadAct(double at, string who, string text)
    {
        var (deed, beats) = SplitAt(text, " in ");
        if (Puppet.FaceNames.Contains(deed))
        {
            AddCue(new(at, who, "face", deed));
            return 0;
        }
        if (deed.StartsWith('*'))
        {
            if (!SceneVocabulary.Marks.Contains(deed[1..])) AddUnknownFault("mark", deed[1..], SceneVocabulary.Marks);
            AddCue(new(at, who, "mark", deed[1..], 1.6));
            return 0;
        }
        var (word, what) = SplitAt(deed, " ");
        (word, string slower) = SplitAt(word, "/");
        return Acts.GetValueOrDefault(word, Perform)(new(at, who, word, slower == "" ? 1 : Number(slower), what,
            beats == "" ? 0 : Number(beats) * m_beatSeconds));
    }

    double Appear(Act act)
    {
        m_places[act.Who] = FindPlace(act.Who, act.What);
        if (Things.ContainsKey(act.What)) AddCue(new(act.Time, act.What, "opens", "", .8));
        AddCue(new(act.Time, act.Who, "at") { Destination = m_places[act.Who] });
        return 0;
    }

    double Leave(Act act)
    {
        AddCue(new(act.Time, act.What, "opens", "", .8));
        double time = Go(act with { Word = "run" });
        return time + Vanish(act with { Time = act.Time + time });
    }

    double Vanish(Act act)
    {
        m_places.Remove(act.Who);
        AddCue(new(act.Time, act.Who, "gone"));
        return 0;
    }

    double AddPlainAct(Act act)
    {
        if (act.What != "" && act is not { Word: "pale", What: "off" })
            AddFault($"\"{act.Word}\" stands alone, without \"{act.What}\"");
        AddCue(new(act.Time, act.Who, $"{act.Word} {act.What}".TrimEnd()));
        return 0;
    }

    double Tilt(Act act)
    {
        AddCue(new(act.Time, act.Who, act.Word) { Degrees = Number(act.What) });
        return 0;
    }

    double Open(Act act)
    {
        if (!Things.ContainsKey(act.Who)) return Perform(act);
        AddCue(new(act.Time, act.Who, act.Word, "", .8));
        return 0;
    }

    double Hold(Act act)
    {
        if (!Things.ContainsKey(act.What) && !Roles.Contains(act.What))
            AddUnknownFault("thing or role", act.What, [.. Things.Keys, .. Roles]);
        m_places[act.What] = m_places.TryGetValue(act.Who, out var holder)
            ? holder
            : new(0, m_rows[""].Y, m_rows[""].Size);
        AddCue(new(act.Time, act.Who, act.Word, act.What, act.Duration));
        return act.Duration;
    }

    double Ride(Act act)
    {
        m_places[act.Who] = FindPlace(act.Who, act.What);
        AddCue(new(act.Time, act.Who, act.Word, act.What));
        return 0;
    }

    double Go(Act act)
    {
        var there = FindPlace(act.Who, act.What);
        if (!m_places.TryGetValue(act.Who, out var here))
        {
            AddFault($"{act.Who} goes, but is not on stage");
            here = there;
        }
        double beats = Math.Abs(there.X - here.X) / Spot.MarkWidth * s_beatsPerMark.GetValueOrDefault(act.Word, 1);
        double time = act.Duration > 0 ? act.Duration : Math.Max(1, beats) * m_beatSeconds;
        m_places[act.Who] = there;
        AddCue(new(act.Time, act.Who, "goes", act.Word, time)
        {
            Slowdown = act.Slowdown, Origin = here, Destination = there
        });
        return time;
    }

    /// <summary>Reads a move. If it has a place, the figure goes there.</summary>
    double Perform(Act act)
    {
        if (m_company.Moves.Find(act.Word) is not { } move)
        {
            AddUnknownFault("act, face or move", act.Word, [.. Acts.Keys, .. Puppet.FaceNames,
                .. m_company.Moves.Moves.Select(static one => one.Name).Distinct()]);
            return 0;
        }
        bool hasEnd = act.What.StartsWith("for ", StringComparison.Ordinal);
        if (act.What != "" && !hasEnd) return Go(act);
        double time = hasEnd ? Number(act.What[4..]) * m_beatSeconds : move.Seconds * act.Slowdown;
        AddCue(new(act.Time, act.Who, "moves", act.Word, time)
        {
            Slowdown = act.Slowdown, HasEnd = hasEnd || move.Way == Move.Kind.Once
        });
        return hasEnd || move.Way != Move.Kind.Loops ? time : 0;
    }

    static (string, string) SplitAt(string text, string separator) =>
        text.IndexOf(separator, StringComparison.Ordinal) is >= 0 and var place
            ? (text[..place], text[(place + separator.Length)..])
            : (text, "");
}
