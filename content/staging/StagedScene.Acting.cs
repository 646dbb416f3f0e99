using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

// Reads the lines in which people and things act.
public sealed partial class StagedScene
{
    /// <param name="Target">The person, thing or place that the act is about.</param>
    /// <param name="Duration">The length in seconds, or 0 if the scene doesn't tell it.</param>
    readonly record struct Act(double Time, string Who, string Verb, double Slowdown, string Target, double Duration);

    /// <summary>The seconds for which a mark hangs over a head, and those in which a door or a box opens.</summary>
    const double MarkSeconds = 1.6, OpenSeconds = .8;

    /// <summary>How long an act takes after which the next one begins at once.</summary>
    const double TakesNoTime = 0;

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
        foreach (string figureName in people)
        {
            if (Rigs.TryGetValue(figureName, out var rig))
            {
                if (!rig.States.Contains(acts)) AddUnknownFault($"state of {figureName}", acts, rig.States);
                AddCue(new(at, figureName, "state", acts));
                continue;
            }
            if (!Roles.Contains(figureName) && !Things.ContainsKey(figureName) && !Voices.ContainsKey(figureName))
            {
                AddUnknownFault("role, thing or line of the stage", figureName,
                    [.. Roles, .. m_groups.Keys, .. Voices.Keys, .. Things.Keys, .. Rigs.Keys, .. StageWords.Keys]);
                return;
            }
            foreach (string chain in acts.Split(", ", StringSplitOptions.RemoveEmptyEntries))
            {
                double start = at;
                foreach (string act in chain.Split(" then ")) start += ReadAct(start, figureName, act);
            }
        }
        if (text == "") return;
        if (!m_places.ContainsKey(people[0])) AddFault($"{people[0]} speaks, but is not on stage");
        const int maxLines = 3;
        if (TextLines.Break(text, SceneTexts.BalloonWidth).Count > maxLines)
            AddFault($"\"{text}\" takes more than {maxLines} lines of {SceneTexts.BalloonWidth}");
        const double minReadShare = .7;
        if (at + minReadShare * GetReadingSeconds(text) > m_partEnd) AddFault($"\"{text}\" outlives its part");
        AddCue(new(at, people[0], "says", text, GetReadingSeconds(text)) { Speakers = people });
    }

    /// <summary>Adds one act and returns how long it takes.</summary>
    double ReadAct(double at, string who, string text)
    {
        var (act, beats) = SplitAt(text, " in ");
        if (Puppet.FaceNames.Contains(act))
        {
            AddCue(new(at, who, "face", act));
            return TakesNoTime;
        }
        if (act.StartsWith('*'))
        {
            if (!SceneVocabulary.Marks.Contains(act[1..])) AddUnknownFault("mark", act[1..], SceneVocabulary.Marks);
            AddCue(new(at, who, "mark", act[1..], MarkSeconds));
            return TakesNoTime;
        }
        var (word, what) = SplitAt(act, " ");
        (word, string slowness) = SplitAt(word, "/");
        double slowdown = slowness == "" ? 1 : ParseNumber(slowness);
        double duration = beats == "" ? 0 : ParseNumber(beats) * m_beatSeconds;
        var readAct = Acts.GetValueOrDefault(word, Perform);
        return readAct(new(at, who, word, slowdown, what, duration));
    }

    double Appear(Act act)
    {
        m_places[act.Who] = FindPlace(act.Who, act.Target);
        bool comesOutOfThing = Things.ContainsKey(act.Target);
        if (comesOutOfThing) AddCue(new(act.Time, act.Target, "opens", Text: "", OpenSeconds));
        AddCue(new(act.Time, act.Who, "at") { Destination = m_places[act.Who] });
        return TakesNoTime;
    }

    double Leave(Act act)
    {
        AddCue(new(act.Time, act.Target, "opens", Text: "", OpenSeconds));
        double seconds = Go(act with { Verb = "run" });
        return seconds + Vanish(act with { Time = act.Time + seconds });
    }

    double Vanish(Act act)
    {
        m_places.Remove(act.Who);
        AddCue(new(act.Time, act.Who, "gone"));
        return TakesNoTime;
    }

    double AddPlainAct(Act act)
    {
        if (act.Target != "" && act is not { Verb: "pale", Target: "off" })
            AddFault($"\"{act.Verb}\" stands alone, without \"{act.Target}\"");
        AddCue(new(act.Time, act.Who, $"{act.Verb} {act.Target}".TrimEnd()));
        return TakesNoTime;
    }

    double Tilt(Act act)
    {
        AddCue(new(act.Time, act.Who, act.Verb) { Degrees = ParseNumber(act.Target) });
        return TakesNoTime;
    }

    double Open(Act act)
    {
        if (!Things.ContainsKey(act.Who)) return Perform(act);
        AddCue(new(act.Time, act.Who, act.Verb, Text: "", OpenSeconds));
        return TakesNoTime;
    }

    double Hold(Act act)
    {
        if (!Things.ContainsKey(act.Target) && !Roles.Contains(act.Target))
            AddUnknownFault("thing or role", act.Target, [.. Things.Keys, .. Roles]);
        m_places[act.Target] = m_places.TryGetValue(act.Who, out var holderPlace)
            ? holderPlace
            : new(0, m_rows[FrontRow].Y, m_rows[FrontRow].Size);
        AddCue(new(act.Time, act.Who, act.Verb, act.Target, act.Duration));
        return act.Duration;
    }

    double Ride(Act act)
    {
        m_places[act.Who] = FindPlace(act.Who, act.Target);
        AddCue(new(act.Time, act.Who, act.Verb, act.Target));
        return TakesNoTime;
    }

    double Go(Act act)
    {
        var destination = FindPlace(act.Who, act.Target);
        if (!m_places.TryGetValue(act.Who, out var origin))
        {
            AddFault($"{act.Who} goes, but is not on stage");
            origin = destination;
        }
        double distanceInMarks = Math.Abs(destination.X - origin.X) / Spot.MarkWidth;
        double beats = distanceInMarks * s_beatsPerMark.GetValueOrDefault(act.Verb, 1);
        double time = act.Duration > 0 ? act.Duration : Math.Max(1, beats) * m_beatSeconds;
        m_places[act.Who] = destination;
        AddCue(new(act.Time, act.Who, "goes", act.Verb, time)
        {
            Slowdown = act.Slowdown, Origin = origin, Destination = destination
        });
        return time;
    }

    /// <summary>Reads a move. If it has a place, the figure goes there.</summary>
    double Perform(Act act)
    {
        if (m_vocabulary.Moves.Find(act.Verb) is not { } move)
        {
            AddUnknownFault("act, face or move", act.Verb, [.. Acts.Keys, .. Puppet.FaceNames,
                .. m_vocabulary.Moves.Moves.Select(static one => one.Name).Distinct()]);
            return TakesNoTime;
        }
        bool hasEnd = act.Target.StartsWith("for ", StringComparison.Ordinal);
        bool hasDestination = act.Target != "" && !hasEnd;
        if (hasDestination) return Go(act);
        double time = hasEnd ? ParseNumber(act.Target["for ".Length..]) * m_beatSeconds : move.Seconds * act.Slowdown;
        AddCue(new(act.Time, act.Who, "moves", act.Verb, time)
        {
            Slowdown = act.Slowdown, HasEnd = hasEnd || move.Way == Move.Kind.Once
        });
        bool goesOnForever = !hasEnd && move.Way == Move.Kind.Loops;
        return goesOnForever ? TakesNoTime : time;
    }

    static (string Before, string After) SplitAt(string text, string separator) =>
        text.IndexOf(separator, StringComparison.Ordinal) is >= 0 and var separatorIndex
            ? (text[..separatorIndex], text[(separatorIndex + separator.Length)..])
            : (text, "");
}
