/*
 * Looks for faults in scenes and in the templates made from them, and describes them in lines of
 * text. All pairs a sentence that should hold with a function that finds the exceptions. These
 * functions share no state and read the content folder anew: some rehearse a scene to learn where
 * its roles are and what they do, one writes sequences into a log and compares it with the cues,
 * and one searches the JSON of the templates. Times count from the scene, the show or the
 * sequence, so they are converted before they are compared.
 */
using System.Text.Json.Nodes;
using Quorel.Content.Templates;
using Quorel.Content.Tool;
using Quorel.Engine.Motion;
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Events;

namespace Quorel.Content.Staging;

/// <summary>
/// Checks scenes, their sequences and the levels of the shifts. A sequence that waits for something that isn't there
/// would stop the game.
/// </summary>
public static class StagingChecks
{
    /// <summary>
    /// The functions are wrapped in lambdas, so making the list reads no content; that happens when
    /// a check is run.
    /// </summary>
    public static IEnumerable<Check> All(string contentFolder) =>
    [
        new("every sequence ends, finds whom it moves, and plays states that are there",
            () => FindBrokenSequences(contentFolder)),
        new("every sound of a scene is in its table", () => FindMissingSounds(contentFolder)),
        new("whatever is written for a scene is played", () => FindUnplayedCues(contentFolder)),
        new("in each turn of a show its actor has the thing, and the place", () => FindMissingThings(contentFolder)),
        new("nobody turns round while they bow", () => FindTurningRoundInBows(contentFolder)),
        new("nobody in a play is suddenly elsewhere while the curtain is open",
            () => FindSuddenChangesOfPlace(contentFolder)),
        new("every level of the shifts can be played", () => new ShiftLevels(contentFolder).Faults),
        new("lessons at an outing's spot show the place of its outing", () => FindWrongSpotPictures(contentFolder)),
    ];

    /// <summary>
    /// Compares the place that an outing's scene names in its heading with the file names of the
    /// pictures in BgMaster.json.
    /// </summary>
    static IEnumerable<string> FindWrongSpotPictures(string contentFolder)
    {
        var pictures = JsonNode.Parse(File.ReadAllText(Path.Combine(contentFolder, "data", "PreBg", "BgMaster.json")))!;
        foreach (var scene in StagedScene.All(new SceneVocabulary(contentFolder))
            .Where(static scene => scene.Folder == "outings" && scene.Name.StartsWith("spot-")))
        {
            // The last letter of the scene's name gives the number: "spot-C" is spot 3, whose key
            // is "pathOutingSpot03".
            int spot = scene.Name[^1] - 'A' + 1;
            // An entry without a picture for this spot is passed over; one with a picture must end
            // in the place's name, as in "_garden.png" for "garden".
            foreach (var picturesOfEvent in pictures["m_pathSetList"]!.AsArray())
                if ((string?)picturesOfEvent![$"pathOutingSpot{spot:00}"] is { } picture
                    && !picture.EndsWith($"_{scene.Place}.png"))
                    yield return $"BgMaster.json: spot {spot} shows {picture}, and its outing {scene.Place}";
        }
    }

    /// <summary>
    /// Only plays without faults are rehearsed, and a change of place counts only while the curtain
    /// is open.
    /// </summary>
    static IEnumerable<string> FindSuddenChangesOfPlace(string contentFolder)
    {
        var vocabulary = new SceneVocabulary(contentFolder);
        foreach (var scene in StagedScene.All(vocabulary)
            .Where(static scene => scene is { Kind.IsTheatrePlay: true, Faults: [] }))
        {
            // The whole play is rehearsed as one run, with its parts at their own start times, so
            // the times found are seconds of the scene and can be compared with those of cues.
            var rehearsal =
                new Rehearsal(vocabulary, scene, [.. scene.Parts.Select(static part => (part, part.StartTime))]);
            foreach (var (time, who) in rehearsal.SuddenChangesOfPlace)
            {
                // The last curtain cue in the list up to that moment decides, which relies on
                // these cues being in order of time. Before the first one the curtain counts as
                // closed.
                var curtainCue = scene.Cues.LastOrDefault(cue => cue.Who == "curtain" && cue.Time <= time);
                if (curtainCue?.Action == "opens") yield return $"{scene.Name}: {who}, at {time:0.0} s";
            }
        }
    }

    /// <summary>
    /// Writes the sequences of a scene into logs through the same SequenceTemplates.Write that
    /// takes a template's content, then looks in the logs for what the cues should have caused.
    /// </summary>
    static IEnumerable<string> FindUnplayedCues(string contentFolder)
    {
        var vocabulary = new SceneVocabulary(contentFolder);
        foreach (var scene in StagedScene.All(vocabulary).Where(static scene => scene.Faults.Count == 0))
        {
            var texts = new SceneTexts(scene);
            var sounds = new SceneSounds(vocabulary, scene);
            var expectedLog = new ExpectedLog(vocabulary, scene);
            var playedSequences = new List<(StagedSequence Sequence, PlaybackLog Log)>();
            // All sequences are logged before any cue is looked up, because a cue is fine if just
            // one of them plays it.
            foreach (var sequence in SequenceList.Of(scene))
            {
                var playbackLog = new PlaybackLog(sequence.SpeakersByNumber);
                SequenceTemplates.Write(playbackLog, vocabulary, sequence, texts, sounds);
                playedSequences.Add((sequence, playbackLog));
            }
            // A cue can call for several entries, and each of them must be found. The strings of
            // one array are alternatives, of which any will do; the message names the first.
            foreach (var cue in scene.Cues.Where(cue => !IsPlayedByCopy(scene, cue, playedSequences)))
                foreach (string[] possibleEntries in expectedLog.EntriesOf(cue))
                    if (!playedSequences.Exists(played =>
                        possibleEntries.Any(entry => IsPlayed(played.Sequence, played.Log, cue, entry))))
                        yield return $"{scene.Folder}/{scene.Name}, {scene.Parts[cue.PartIndex].Names[0]}, "
                            + $"{cue.Time - scene.Parts[cue.PartIndex].StartTime:0.0} s: "
                            + $"{cue.Who} {cue.Action} {cue.Text}: no \"{possibleEntries[0]}\"";
            // Things have no cue of their own to be missed by, so they are looked for by name
            // among what the logs saw.
            foreach (string thing in scene.Things.Keys)
                if (!playedSequences.Exists(played => played.Log.SeenFiguresAndThings.Contains(thing)))
                    yield return $"{scene.Folder}/{scene.Name}: {thing} is never seen";
        }

        // Tells whether the entry is in the log at the cue's moment, trying each place at which
        // the sequence has the cue's part.
        static bool IsPlayed(StagedSequence sequence, PlaybackLog playbackLog, StageCue cue, string entry)
        {
            foreach (var (part, partStart) in sequence.Parts)
            {
                // Goes from seconds of the scene to seconds of the sequence. A cue at 23 in a part
                // that starts at 20, placed at 4 in a sequence that starts at 2, is due at 23 - 20
                // + 4 - 2 = 5.
                double timeInSequence = cue.Time - part.StartTime + partStart - sequence.StartTime;
                if (part == sequence.Scene.Parts[cue.PartIndex] && playbackLog.Contains(timeInSequence, entry))
                    return true;
            }
            return false;
        }

        // Excuses acts of a role that no sequence moves in that part, if the scene's kind is
        // copied for other figures. Words and icons aren't excused, nor is an act whose role and
        // part meet in some sequence.
        static bool IsPlayedByCopy(StagedScene scene, StageCue cue,
            List<(StagedSequence Sequence, PlaybackLog Log)> playedSequences) =>
                scene.Kind.IsCopiedForOtherFigures && scene.Roles.Contains(cue.Who)
                    && cue.Action is not ("says" or "shows icon")
                    && !playedSequences.Exists(played =>
                        played.Sequence.AnimatedRoles.Any(animatedRole => animatedRole.Role == cue.Who)
                        && played.Sequence.Parts.Any(timed => timed.Part == scene.Parts[cue.PartIndex]));
    }

    /// <summary>
    /// The five turns of a show: the second of the show at which the sequence of each begins, and the second at which
    /// the actor's turn begins in it. The lead, for example, brings the thing that all play with two seconds after the
    /// beginning of the first sequence.
    /// </summary>
    static readonly (string Name, double SequenceStart, double TurnStart)[] s_throwingTurns =
    [
        ("02_01_Sd01", SequenceStart: 0, TurnStart: 2),
        ("03_01_Sd02", SequenceStart: 6, TurnStart: 6),
        ("03_01_Sd03", SequenceStart: 6, TurnStart: 10),
        ("04_01_Sd04", SequenceStart: 14, TurnStart: 14),
        ("04_01_Sd05", SequenceStart: 14, TurnStart: 18),
    ];

    /// <summary>The least distance between two actors, unless both walk past each other.</summary>
    const float MinActorDistance = 60;

    /// <summary>
    /// Finds turns whose own thing isn't held and seen from the first second to the third, and turns whose actor stands
    /// where the one before still is.
    /// </summary>
    static IEnumerable<string> FindMissingThings(string contentFolder)
    {
        // Works on the scene called "turns", which must exist, as First throws without it. Roles
        // are created once per sequence and then asked about single moments.
        var vocabulary = new SceneVocabulary(contentFolder);
        var scene = StagedScene.All(vocabulary).First(static scene => scene.Name == "turns");
        var turns = SequenceList.Of(scene).Select(sequence =>
        {
            // Array.Find returns zeros for a path that contains none of the names, so a new turn
            // of the show needs its own row in the table.
            var turn = Array.Find(s_throwingTurns, turn => sequence.Path.Contains(turn.Name));
            var rehearsal = new Rehearsal(vocabulary, scene, sequence.Parts);
            // The role's times count from the start of its sequence, so seconds of the show must
            // have SequenceStart taken off before they are looked up.
            Role RoleOf(string name) =>
                rehearsal.CreateRole(name, sequence.StartTime, sequence.EndTime, ParentFrame.Stage);
            return (sequence.Path, turn.SequenceStart, turn.TurnStart, Thing: RoleOf("thing"), Actor: RoleOf("Me"));
        }).ToList();
        // The fourth actor comes to the place where the third one was, who must have left it by then.
        var turnsOfThirdActor = turns.Where(static turn => turn.TurnStart == s_throwingTurns[2].TurnStart);
        // Several sequences may belong to one turn, so each of the third actor's is compared with
        // each of the fourth's.
        var turnsOfFourthActor = turns.Where(static turn => turn.TurnStart == s_throwingTurns[3].TurnStart).ToList();
        foreach (var earlierTurn in turnsOfThirdActor)
            foreach (var laterTurn in turnsOfFourthActor)
                for (float time = 0; time < 1; time += 0.1f)
                {
                    // The same moment, counted from the start of the earlier actor's sequence.
                    float timeInEarlierTurn = time + (float)(laterTurn.SequenceStart - earlierTurn.SequenceStart);
                    // With sequences that start at 6 and 14, second 0.3 of the later one is second
                    // 8.3 of the earlier one.
                    var (earlierX, isLeaving) = FindPosition(earlierTurn.Actor, timeInEarlierTurn);
                    var (laterX, isComing) = FindPosition(laterTurn.Actor, time);
                    // Two actors who both walk may pass each other. Otherwise they must be more
                    // than 60 apart: 100 and 150 are reported, and so is a distance of exactly 60.
                    if (isLeaving && isComing || Math.Abs(earlierX - laterX) > MinActorDistance) continue;
                    yield return $"{laterTurn.Path}: at {time:0.0} s in the place of {earlierTurn.Path}";
                    // Leaves only the loop over time, so a pair is reported once, at its first bad
                    // moment.
                    break;
                }
        foreach (var (path, sequenceStart, turnStart, thing, _) in turns)
        {
            // Holding is tested at the two ends of the span, while the loop below tests being seen
            // all through it.
            foreach (double second in (double[])[1, 3])
            {
                // For the turn that starts at 10 in the sequence from 6, these are seconds 5 and 7
                // of the sequence.
                double time = turnStart + second - sequenceStart;
                // The latest hold that has begun decides; an empty By means that nobody has the
                // thing. The 0.01 keeps rounding from missing a hold that begins at this very
                // moment.
                bool isHeld = thing.Holds.LastOrDefault(hold => hold.Begins <= time + 0.01) is { By.Length: > 0 };
                if (!isHeld) yield return $"{path}: nobody has the thing in second {second} of the turn";
            }
            // Here time counts from the start of the show, so that things of other sequences can
            // be looked up at the same moment.
            for (double time = turnStart + 1; time <= turnStart + 3; time += 0.1)
            {
                // Only later turns whose sequence has begun matter. While the turn from 6 is
                // tested at 7 to 9, the thing of the turn from 10 must be hidden, as its sequence
                // runs from 6, too.
                bool isOtherThingHere = turns.Exists(other => other.TurnStart > turnStart && time >= other.SequenceStart
                    && IsHere(other.Thing, time - other.SequenceStart));
                if (!IsHere(thing, time - sequenceStart) || isOtherThingHere)
                {
                    yield return $"{path}: at {time - sequenceStart:0.0} s "
                        + "the turn's thing isn't seen, or that of a later turn is";
                    break;
                }
            }
        }

        // Returns where the role is across the stage, and whether it is still walking. On a way
        // from 0 to 100 between seconds 2 and 4, it is at 50 at second 3; from 4 on it stands at
        // 100. A way must have begun by then, or Last throws.
        static (float X, bool IsMoving) FindPosition(Role role, float time)
        {
            var way = role.Ways.Last(way => way.Begins <= time + 0.01f);
            if (time >= way.Ends) return (way.To.X, false);
            return (way.From.X + (way.To.X - way.From.X) * (time - way.Begins) / (way.Ends - way.Begins), true);
        }

        // The latest switch of Here up to that moment decides; switches of other states are
        // ignored.
        static bool IsHere(Role role, double time) =>
            role.Switches.LastOrDefault(one => one.State == Role.State.Here && one.At <= time + 0.01).On;
    }

    /// <summary>
    /// A figure that bends down by more than these degrees would be seen to jump if it turned round at that moment.
    /// </summary>
    const float MaxTurnDegrees = 35;

    /// <summary>
    /// Rehearses each sequence that moves somebody, and compares the moments of turning round with
    /// the pose of the move under way.
    /// </summary>
    static IEnumerable<string> FindTurningRoundInBows(string contentFolder)
    {
        var vocabulary = new SceneVocabulary(contentFolder);
        // A set, because sequences whose paths end alike, or two turns within the same tenth of a
        // second, can give the same text.
        var faults = new HashSet<string>();
        foreach (var scene in StagedScene.All(vocabulary).Where(static scene => scene.Faults.Count == 0))
            foreach (var sequence in SequenceList.Of(scene).Where(static one => one.AnimatedRoles.Count > 0))
            {
                // Whether people begin where the last sequence left them is passed on, so that the
                // rehearsal starts as the sequence does.
                var rehearsal = new Rehearsal(vocabulary, scene, sequence.Parts, sequence.ContinuesPreviousSequence);
                foreach (var animatedRole in sequence.AnimatedRoles.Where(one => scene.Roles.Contains(one.Role)))
                {
                    var role = rehearsal.CreateRole(animatedRole.Role,
                        sequence.StartTime, sequence.EndTime, animatedRole.ParentFrame);
                    // Both turning to the left and turning back count, as On isn't asked. An act
                    // that begins together with the turn is passed over in favour of the one
                    // before it, whose pose is the one being left. Only moves that play once are
                    // looked at.
                    foreach (var turnRound in role.Switches.Where(static one => one.State == Role.State.LooksLeft))
                        if (role.Acts.LastOrDefault(act => act.At < turnRound.At - 0.01f) is { Move.Length: > 0 } act
                            && vocabulary.Moves.Find(act.Move) is { PlayMode: Move.Kind.Once } move
                            && BendOf(move, act.GetMoveTime(turnRound.At)) > MaxTurnDegrees)
                            faults.Add($"{scene.Folder}/{scene.Name}, {sequence.Path.Split('/')[^1]}, "
                                + $"{turnRound.At:0.0} s: {animatedRole.Role} turns round "
                                + $"in the middle of \"{act.Move}\"");
                }
            }
        return faults;

        // The sign is dropped, so bending forwards and backwards are judged alike.
        static float BendOf(Move move, float time) => MathF.Abs(move.PoseAt(time, Pose.Rest).Get(Joint.Hips));
    }

    /// <summary>
    /// Scenes with faults are searched as well. The action of a "sound" or "music" cue is the
    /// sound's name, except "off"; a name used often is reported once per scene.
    /// </summary>
    static IEnumerable<string> FindMissingSounds(string contentFolder)
    {
        var vocabulary = new SceneVocabulary(contentFolder);
        foreach (var scene in StagedScene.All(vocabulary))
        {
            var sounds = new SceneSounds(vocabulary, scene);
            foreach (string name in scene.Cues.Where(static cue => cue.Who is "sound" or "music" && cue.Action != "off")
                .Select(static cue => cue.Action).Distinct())
                if (sounds.FindNumber(name) == 0)
                    yield return $"{scene.Folder}/{scene.Name}: the table of sounds lacks {name}";
        }
    }

    /// <summary>
    /// Reads the templates as JSON, and tests lengths, the objects that timelines move, and the
    /// states that their events ask for.
    /// </summary>
    static IEnumerable<string> FindBrokenSequences(string contentFolder)
    {
        var templates = TemplateJobs.MakeTemplates(contentFolder).Where(static template => template.Faults.Count == 0)
            .Select(static template => (template.Path, Tree: JsonNode.Parse(template.Json)!)).ToList();
        // The states of the animators on an object and below it, by the object's name.
        var statesByName = new Dictionary<string, HashSet<string>>();
        // All templates are gathered first, because a timeline may move an object that is in
        // another template.
        foreach (var (_, tree) in templates) CollectStates(tree, statesByName);
        foreach (var (path, tree) in templates)
        {
            // A missing length counts as 0 and is reported, too.
            foreach (var sequence in PartsOfType(tree, typeof(ReelSequence)))
                if (((int?)sequence["Length"] ?? 0) <= 0)
                    yield return $"{path} has no length: whoever waits for its end waits for ever";
            foreach (var timeline in Objects(tree).Where(static one =>
                one["parts"]?.AsArray().Any(static part => IsOfType(part, typeof(ReelTimeline))) == true))
            {
                string owner = (string?)PartsOfType(timeline, typeof(ReelTimeline)).First()["OwnerPath"] ?? "";
                // Takes what follows the last slash: "a/b/c" gives "c". Without a slash,
                // LastIndexOf returns -1 and the whole text is the name.
                string name = owner[(owner.LastIndexOf('/') + 1)..];
                // Figures get their names only in the running game, so this looks for the object above the figure.
                if (owner.Split('/') is [.., var parentName, _] && !statesByName.ContainsKey(parentName))
                    yield return $"{path}: nothing is called {parentName} in {owner}";
                foreach (var stateEvent in PartsOfType(timeline, typeof(FStateEvent)))
                {
                    string state = (string?)stateEvent["m_state"] ?? "";
                    string childName = (string?)stateEvent[nameof(FStateEvent.PartName)] ?? "";
                    // An event that names a part is meant for that one, and otherwise for the
                    // timeline's owner.
                    string movedName = childName == "" ? name : childName;
                    // A name that is unknown or has no states can't be judged here, so it isn't
                    // reported. The message lists at most 12 states.
                    if (statesByName.TryGetValue(movedName, out var states) && states.Count > 0
                        && !states.Contains(state))
                        yield return $"{path}: {movedName} has no state {state}, only "
                            + string.Join(", ", states.Take(12));
                }
            }
        }
    }

    /// <summary>
    /// Returns the states of an object and of all below it, and notes them under its name on the
    /// way. If a child has the state "Open", its parent is noted with "Open", too. Objects need a
    /// name, as null can't be a key.
    /// </summary>
    static HashSet<string> CollectStates(JsonNode thing, Dictionary<string, HashSet<string>> statesByName)
    {
        var states = new HashSet<string>();
        foreach (var part in thing["parts"]?.AsArray() ?? [])
            if (IsOfType(part, typeof(Animator)) && part!["States"]?["clips"] is JsonArray clips)
                foreach (var clip in clips) states.Add((string)clip!["name"]!);
        foreach (var child in thing["children"]?.AsArray() ?? []) states.UnionWith(CollectStates(child!, statesByName));
        string name = (string)thing["name"]!;
        // Objects of the same name share one set, so a state of any of them counts for the name.
        if (!statesByName.TryAdd(name, states)) statesByName[name].UnionWith(states);
        return states;
    }

    /// <summary>
    /// Gives the object itself first, then all below it, at any depth.
    /// </summary>
    static IEnumerable<JsonNode> Objects(JsonNode thing) =>
        (thing["children"]?.AsArray() ?? []).SelectMany(static child => Objects(child!)).Prepend(thing);
    static IEnumerable<JsonNode> PartsOfType(JsonNode thing, Type type) =>
        (thing["parts"]?.AsArray() ?? []).Where(part => IsOfType(part, type))!;
    /// <summary>
    /// The full name must match exactly, so a derived type isn't found under its base; a missing
    /// part is of no type.
    /// </summary>
    static bool IsOfType(JsonNode? part, Type type) => (string?)part?["is"] == type.FullName;
}
