/*
 * Turns the written actions and speeches of people, things and rigs into timed cues. ReadActing
 * splits a line into chains and hands each action to ReadAction, which picks a reader from
 * ActionReaders, or Perform for other verbs. The reader adds its cues and returns seconds, by
 * which ReadActing moves the start of the next action in the chain. The readers share m_places,
 * which tells where figures stand after the actions read so far, so the result depends on the
 * order of reading.
 */
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

// Reads the lines in which people and things act.
public sealed partial class StagedScene
{
    /// <param name="Target">The person, thing or place that the action is about.</param>
    /// <param name="Duration">The length in seconds, or 0 if the scene doesn't tell it.</param>
    readonly record struct StageAction(double Time, string Who,
        string Verb, double Slowdown, string Target, double Duration);

    /// <summary>The seconds for which a mark hangs over a head, and those in which a door or a box opens.</summary>
    const double EmotionIconSeconds = 1.6, OpenSeconds = .8;

    /// <summary>How long an action takes after which the next one begins at once.</summary>
    const double NextBeginsAtOnce = 0;

    /// <summary>The beats that a move takes from one mark to the next. All other moves take 1.</summary>
    static readonly Dictionary<string, double> s_beatsPerMark = new()
    {
        ["run"] = .5, ["slide"] = .5, ["fly"] = .5, ["sneak"] = 2
    };

    /// <summary>Read all actions besides moves, faces and marks. Each returns how long its action takes.</summary>
    Dictionary<string, Func<StageAction, double>> ActionReaders => field ??= new()
    {
        ["at"] = Appear, ["from"] = Appear, ["into"] = Leave, ["gone"] = Vanish, ["roll"] = Go,
        ["takes"] = Hold, ["carries"] = Hold, ["wears"] = Hold, ["hides"] = Hold, ["drops"] = Hold, ["rides"] = Ride,
        ["turn"] = AddPlainAction, ["still"] = AddPlainAction, ["ghost"] = AddPlainAction,
        ["bare"] = AddPlainAction, // without what the figure has worn so far
        ["tilt"] = Tilt, ["opens"] = Open,
    };

    /// <summary>Returns for how many seconds a text is shown.</summary>
    public static double GetReadingSeconds(string text)
    {
        // A text of 20 letters is shown for .9 + 20 * .052 = 1.94 seconds.
        const double usualSeconds = 2.4, leastSeconds = .9, secondsPerLetter = .052;
        // The words of a row of the game's own table aren't known here.
        return SceneTexts.IsMessageNumber(text) ? usualSeconds : leastSeconds + text.Length * secondsPerLetter;
    }

    /// <summary>
    /// Chains parted by ", " all start at the line's time, while actions joined by " then " follow
    /// one another. In "turn, run 5 then still" the turn and the run begin together, and "still"
    /// begins when the run ends.
    /// </summary>
    void ReadActing(double time, string who, string actionsText, string text)
    {
        // A group's name gives way to its members, and other names stay as they are. The order
        // matters, because the first person gets the cue for the text.
        string[] people = [.. who.Split(" & ").SelectMany(name => m_groups.GetValueOrDefault(name, [name]))];
        foreach (string figureName in people)
        {
            // A rig takes the whole text as one state, so it isn't split into chains.
            if (Rigs.TryGetValue(figureName, out var rig))
            {
                if (!rig.States.Contains(actionsText)) AddUnknownFault($"state of {figureName}",
                    actionsText, rig.States);
                AddCue(new(time, figureName, "state", actionsText));
                continue;
            }
            if (!Roles.Contains(figureName) && !Things.ContainsKey(figureName)
                && !OffstageVoices.ContainsKey(figureName))
            {
                AddUnknownFault("role, thing or line of the stage", figureName,
                    [.. Roles, .. m_groups.Keys, .. OffstageVoices.Keys,
                        .. Things.Keys, .. Rigs.Keys, .. StageWords.Keys]);
                // An unknown name ends the line: the people after it and the text aren't read, but
                // cues of the people before it stay.
                return;
            }
            // Without actions there is no chain, so a line may consist of speech alone.
            foreach (string chain in actionsText.Split(", ", StringSplitOptions.RemoveEmptyEntries))
            {
                double start = time;
                foreach (string actionText in chain.Split(" then ")) start += ReadAction(start, figureName, actionText);
            }
        }
        if (text == "") return;
        if (!m_places.ContainsKey(people[0])) AddFault($"{people[0]} speaks, but is not on stage");
        const int maxLines = 3;
        if (TextLines.Break(text, SceneTexts.BalloonWidth).Count > maxLines)
            AddFault($"\"{text}\" takes more than {maxLines} lines of {SceneTexts.BalloonWidth}");
        const double minReadShare = .7;
        // A text may outlast its part, but at least 70% of its reading time must fit. For 20
        // letters that is .7 * 1.94, or about 1.36 seconds before m_partEnd.
        if (time + minReadShare * GetReadingSeconds(text) > m_partEnd) AddFault($"\"{text}\" outlives its part");
        AddCue(new(time, people[0], "says", text, GetReadingSeconds(text)) { Speakers = people });
    }

    /// <summary>Adds one action and returns how long it takes.</summary>
    double ReadAction(double time, string who, string text)
    {
        var (actionText, beatsText) = SplitAt(text, " in ");
        if (Puppet.FaceNames.Contains(actionText))
        {
            AddCue(new(time, who, "face", actionText));
            return NextBeginsAtOnce;
        }
        if (actionText.StartsWith('*'))
        {
            if (!SceneVocabulary.EmotionIcons.Contains(actionText[1..])) AddUnknownFault("mark",
                actionText[1..], SceneVocabulary.EmotionIcons);
            AddCue(new(time, who, "shows icon", actionText[1..], EmotionIconSeconds));
            return NextBeginsAtOnce;
        }
        // "run/2 5" gives the verb "run", the slowness "2" and the target "5". The target is split
        // off first, or it would end up in the slowness.
        var (verb, target) = SplitAt(actionText, " ");
        (verb, string slowness) = SplitAt(verb, "/");
        double slowdown = slowness == "" ? 1 : ParseNumber(slowness);
        double duration = beatsText == "" ? 0 : ParseNumber(beatsText) * m_beatSeconds;
        // Verbs without an entry, such as "run", go to Perform, which looks them up among the
        // moves.
        var readAction = ActionReaders.GetValueOrDefault(verb, Perform);
        return readAction(new(time, who, verb, slowdown, target, duration));
    }

    /// <summary>
    /// Sets the place that Go later takes as its origin. A thing as target opens at the same moment
    /// as the figure appears.
    /// </summary>
    double Appear(StageAction action)
    {
        m_places[action.Who] = FindPlace(action.Who, action.Target);
        bool comesOutOfThing = Things.ContainsKey(action.Target);
        if (comesOutOfThing) AddCue(new(action.Time, action.Target, "opens", Text: "", OpenSeconds));
        AddCue(new(action.Time, action.Who, "at") { Destination = m_places[action.Who] });
        return NextBeginsAtOnce;
    }

    /// <summary>
    /// The target opens as the run begins, and the figure vanishes on arrival. The verb becomes
    /// "run" because Go takes its pace from the verb and writes it into the cue.
    /// </summary>
    double Leave(StageAction action)
    {
        AddCue(new(action.Time, action.Target, "opens", Text: "", OpenSeconds));
        double seconds = Go(action with { Verb = "run" });
        return seconds + Vanish(action with { Time = action.Time + seconds });
    }

    /// <summary>
    /// Without a place, the figure can't go or speak without a fault until another action gives it
    /// one.
    /// </summary>
    double Vanish(StageAction action)
    {
        m_places.Remove(action.Who);
        AddCue(new(action.Time, action.Who, "gone"));
        return NextBeginsAtOnce;
    }

    /// <summary>
    /// Only "ghost off" may have a second word. The cue's action is then "ghost off", otherwise the
    /// bare verb.
    /// </summary>
    double AddPlainAction(StageAction action)
    {
        if (action.Target != "" && action is not { Verb: "ghost", Target: "off" })
            AddFault($"\"{action.Verb}\" stands alone, without \"{action.Target}\"");
        AddCue(new(action.Time, action.Who, $"{action.Verb} {action.Target}".TrimEnd()));
        return NextBeginsAtOnce;
    }

    double Tilt(StageAction action)
    {
        AddCue(new(action.Time, action.Who, action.Verb) { Degrees = ParseNumber(action.Target) });
        return NextBeginsAtOnce;
    }

    /// <summary>
    /// For a person, "opens" is a move like others. A thing opens while the next action of the
    /// chain already runs.
    /// </summary>
    double Open(StageAction action)
    {
        if (!Things.ContainsKey(action.Who)) return Perform(action);
        AddCue(new(action.Time, action.Who, action.Verb, Text: "", OpenSeconds));
        return NextBeginsAtOnce;
    }

    double Hold(StageAction action)
    {
        if (!Things.ContainsKey(action.Target) && !Roles.Contains(action.Target))
            AddUnknownFault("thing or role", action.Target, [.. Things.Keys, .. Roles]);
        // The thing gets the place that its holder has now, and a later walk of the holder doesn't
        // change it. "drops" comes through here too, and so records where the holder stands then.
        // A holder without a place counts as standing at X 0 in the front row.
        m_places[action.Target] = m_places.TryGetValue(action.Who, out var holderPlace)
            ? holderPlace
            : new(0, m_rows[FrontRow].Y, m_rows[FrontRow].Size);
        AddCue(new(action.Time, action.Who, action.Verb, action.Target, action.Duration));
        return action.Duration;
    }

    /// <summary>
    /// The cue names what is ridden instead of a destination, but the rider's place is set all the
    /// same, so that a later move starts there.
    /// </summary>
    double Ride(StageAction action)
    {
        m_places[action.Who] = FindPlace(action.Who, action.Target);
        AddCue(new(action.Time, action.Who, action.Verb, action.Target));
        return NextBeginsAtOnce;
    }

    /// <summary>
    /// Running from mark 2 to mark 8 takes 6 * .5 = 3 beats, and sneaking takes 12. The slowdown
    /// goes into the cue but doesn't change this time.
    /// </summary>
    double Go(StageAction action)
    {
        var destination = FindPlace(action.Who, action.Target);
        if (!m_places.TryGetValue(action.Who, out var origin))
        {
            AddFault($"{action.Who} goes, but is not on stage");
            // With origin and destination equal, the distance is 0 and the move still gets a time.
            origin = destination;
        }
        // Only the way across counts, so a change of row alone takes the least time.
        double distanceInMarks = Math.Abs(destination.X - origin.X) / Spot.StageMarkDistance;
        double beats = distanceInMarks * s_beatsPerMark.GetValueOrDefault(action.Verb, 1);
        // A length told in the scene wins, even below one beat. A computed one is at least a beat:
        // running one mark takes 1 beat, not .5.
        double time = action.Duration > 0 ? action.Duration : Math.Max(1, beats) * m_beatSeconds;
        m_places[action.Who] = destination;
        AddCue(new(action.Time, action.Who, "goes", action.Verb, time)
        {
            Slowdown = action.Slowdown, Origin = origin, Destination = destination
        });
        return time;
    }

    /// <summary>Reads a move. If it has a place, the figure goes there.</summary>
    double Perform(StageAction action)
    {
        // The verb must be a known move even if it has a place and only leads on to Go.
        if (m_vocabulary.Moves.Find(action.Verb) is not { } move)
        {
            AddUnknownFault("act, face or move", action.Verb, [.. ActionReaders.Keys, .. Puppet.FaceNames,
                .. m_vocabulary.Moves.Moves.Select(static one => one.Name).Distinct()]);
            return NextBeginsAtOnce;
        }
        bool hasDuration = action.Target.StartsWith("for ", StringComparison.Ordinal);
        if (action.Target != "" && !hasDuration) return Go(action);
        // "for 3" lasts 3 beats whatever the slowdown. Without it, a move of 1.2 seconds with "/2"
        // takes 2.4.
        double time = hasDuration
            ? ParseNumber(action.Target["for ".Length..]) * m_beatSeconds
            : move.Seconds * action.Slowdown;
        AddCue(new(action.Time, action.Who, "moves", action.Verb, time)
        {
            Slowdown = action.Slowdown, HasEnd = hasDuration || move.PlayMode == Move.Kind.Once
        });
        // A looping move without "for" doesn't hold up the chain, though its cue has the length of
        // one pass.
        bool goesOnForever = !hasDuration && move.PlayMode == Move.Kind.Loops;
        return goesOnForever ? NextBeginsAtOnce : time;
    }

    /// <summary>
    /// Splits at the first separator only. Without one, the whole text comes before and "" after,
    /// which callers take as "not told".
    /// </summary>
    static (string Before, string After) SplitAt(string text, string separator) =>
        text.IndexOf(separator, StringComparison.Ordinal) is >= 0 and var separatorIndex
            ? (text[..separatorIndex], text[(separatorIndex + separator.Length)..])
            : (text, "");
}
