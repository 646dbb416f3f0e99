using Quorel.Content.Templates.Departures;

namespace Quorel.Content.Staging;

/// <summary>All sequences that the scenes become, under the names that the game has for them.</summary>
public static class SequenceList
{
    const string ScoutFolder = "Prefab/3D/ScoutMain/Sequence/Controller/";
    const string DigestFolder = "Prefab/3D/DigestMain/Sequence/";
    const string EtudeFolder = "Prefab/3D/EtudeMain/Sequence/";
    const string PlayFolder = "Prefab/3D/ShowMain/Sequence/";
    const string ArbeitFolder = "Prefab/3D/ArbeitMain/Sequence/";
    const string OutingFolder = "Prefab/3D/OutingMain/Sequence/";

    /// <summary>All roles of a duel with the numbers of their places.</summary>
    static readonly (string Role, int Slot)[] s_duelSlots =
    [
        ("Lead", 1), ("Two", 11), ("Three", 21), ("Four", 31), ("Five", 41), ("Guest", 3),
        ("Rival", 2), ("Rival2", 12), ("Rival3", 22), ("Rival4", 32), ("Rival5", 42), ("Rival6", 52),
    ];

    /// <summary>
    /// The roles that have a sequence in each step of a duel. The game copies these sequences for other roles.
    /// </summary>
    static readonly Dictionary<string, string> s_duelStepRoles = new()
    {
        ["000_Wait"] = "Lead", ["010_AllIn"] = "Lead Two Three Four Five Guest Rival",
        ["020_EnmIn"] = "Lead Two Rival Rival2 Rival3 Rival4 Rival5 Rival6",
        ["022_EnmOut"] = "Lead Two Rival Rival2", ["030_MyIn"] = "Lead Two Three Four Five Guest",
        ["032_MyOut"] = "Lead Two Rival",
        ["040_EnmReact"] = "Rival",
        ["050_Win01"] = "Lead Two Three Rival", ["051_Win02"] = "Rival", ["052_Win03"] = "Rival",
        ["060_Lose"] = "Lead Two Rival Rival2",
    };

    /// <summary>What the announcer's sequences of a duel move. The camera's sequences move everything else.</summary>
    static readonly string[] s_announcerRoles = ["Horn", "Paper"];

    /// <summary>What goes on from part to part of a play, and so belongs to the sequence of the whole play.</summary>
    static readonly string[] s_machineryOfPlay = ["music", "light", "sound", "curtain", "rowA"];

    public static IEnumerable<StagedSequence> Of(StagedScene scene) => scene.Kind.Sequences(scene);

    /// <summary>Returns parts of a scene as a single sequence with all its roles, for developers to look at.</summary>
    public static StagedSequence JoinParts(StagedScene scene, IReadOnlyList<StagedScene.Part> parts)
    {
        bool playsPartsInOrder = scene.Kind.PlaysPartsInOrder;
        var timedParts = new List<(StagedScene.Part, double)>();
        double partStart = 0;
        var lastPart = parts[^1];
        // In a continuous scene, people stand where the parts before have led them, so these are played, too.
        var playedParts = playsPartsInOrder ? scene.Parts.TakeWhile(part => part != lastPart).Append(lastPart) : parts;
        foreach (var part in playedParts)
        {
            timedParts.Add((part, partStart));
            partStart += part.EndTime - part.StartTime;
        }
        // Figures come first, because things are put into hands that have moved already.
        StagedRole[] animatedRoles =
            [.. FindAllAnimatedRoles(scene).OrderBy(animatedRole => scene.Things.ContainsKey(animatedRole.Role))];
        return new("Staging/Everything", scene, timedParts, animatedRoles)
        {
            StartTime = playsPartsInOrder ? parts[0].StartTime : 0,
            SpeakersByNumber = [.. animatedRoles.Select(static animatedRole => animatedRole.Role)]
        };
    }

    /// <summary>Returns the path of a role's figure, for sequences of other roles that need its hands.</summary>
    public static string? FindFigurePath(StagedScene scene, string role) =>
        FindAllAnimatedRoles(scene).FirstOrDefault(animatedRole => animatedRole.Role == role)?.OwnerPath;

    static IEnumerable<StagedRole> FindAllAnimatedRoles(StagedScene scene) =>
        Of(scene).SelectMany(static sequence => sequence.AnimatedRoles)
            .DistinctBy(static animatedRole => animatedRole.Role);

    /// <summary>The first sequence of a draw of cards in which the newcomer stands in the door.</summary>
    const string FirstInDoor = "Scout_SdChr_050";

    internal static IEnumerable<StagedSequence> CardDraw(StagedScene scene) =>
        from part in scene.Parts
        from name in part.Names
        // The names of the draw's sequences are numbered in the order in which the game plays them.
        let isNewcomerInDoor = string.CompareOrdinal(name, FirstInDoor) >= 0
        let figurePath = isNewcomerInDoor ? "Link_SdChr/SdChr00" : "Link_SdChr03/SdChr00"
        let newcomer = new StagedRole("Guest", figurePath, ParentFrame.Of(scene.Spots["Guest"], mirrored: false))
        let movesNewcomer = name.StartsWith("Scout_SdChr")
        select new StagedSequence(ScoutFolder + name, scene, [(part, At: 0)],
            AnimatedRoles: movesNewcomer ? [newcomer] : []);

    /// <summary>Returns the turns of a show, each made of moments for one attribute of the cards.</summary>
    internal static IEnumerable<StagedSequence> Turns(StagedScene scene)
    {
        string[] attributes = ["Comedy", "Action", "Serious"];
        string[] attributeSuffixes = ["01Com", "02Act", "03Ser"];
        (string SequenceName, int ActorNumber, double StartTime)[] turns =
        [
            (SequenceName: "02_01_Sd01", ActorNumber: 1, StartTime: 0),
            (SequenceName: "03_01_Sd02", ActorNumber: 2, StartTime: 0),
            (SequenceName: "03_01_Sd03", ActorNumber: 3, StartTime: 4),
            (SequenceName: "04_01_Sd04", ActorNumber: 4, StartTime: 0),
            (SequenceName: "04_01_Sd05", ActorNumber: 5, StartTime: 4),
        ];
        foreach (var (name, actorNumber, startTime) in turns)
            for (int i = 0; i < attributes.Length; i++)
            {
                // The lead brings the thing, and every other actor catches it from the one before. Each plays with it,
                // throws it to the next one, and has no thing after that.
                bool isLead = actorNumber == 1, catchesLate = actorNumber == 4 && attributes[i] == "Serious";
                string catchingPart = catchesLate ? "Late" : "Catch";
                (string PartName, double StartTime)[] moments = isLead
                    ? [("Bring", StartTime: 2), ("Play", StartTime: 3.4),
                        ("Throw", StartTime: 5.4), ("Off", StartTime: 6)]
                    : [(catchingPart, startTime), ("Play", startTime + 1.7),
                        ("Throw", startTime + 3.4), ("Off", startTime + 4)];
                yield return new($"{DigestFolder}Digest_{name}_{attributeSuffixes[i]}", scene,
                    [.. WaitBefore(moments[0].StartTime),
                        .. moments.Select(moment =>
                            (FindPart(scene, $"{moment.PartName}_{attributes[i]}"), moment.StartTime))],
                    // No frame is mirrored here: the stage itself mirrors figures that come from the other side.
                    [new("Me", $"SdChr{actorNumber:00}", ParentFrame.Stage),
                        new("thing", $"Thing{actorNumber:00}", ParentFrame.Stage)])
                {
                    SpeakersByNumber = [.. Enumerable.Repeat("", actorNumber - 1), "Me"]
                };
            }

        IEnumerable<(StagedScene.Part Part, double StartTime)> WaitBefore(double startTime) =>
            startTime > 0 ? [(FindPart(scene, "Wait"), StartTime: 0)] : [];
    }

    /// <summary>
    /// Returns the sequences of a show in which all six actors are on stage. Those who come from the right are
    /// mirrored.
    /// </summary>
    internal static IEnumerable<StagedSequence> Company(StagedScene scene)
    {
        StagedRole[] animatedRoles = [.. scene.Roles.Select(static (role, i) =>
            new StagedRole(role, $"SdChr{i + 1:00}", new ParentFrame(Mirrored: ShowActors.Places[i].FromRight)))];
        return scene.Parts.Select(part =>
            new StagedSequence($"{DigestFolder}Digest_{part.Names[0]}_01_Sd", scene, [(part, 0)], animatedRoles));
    }

    internal static IEnumerable<StagedSequence> Duel(StagedScene scene)
    {
        string[] speakers = ["Lead", "Rival", "Guest"];
        foreach (var part in scene.Parts)
        {
            string step = part.Names[0];
            bool isCutIn = step.StartsWith("031_MyWait_"),
                hasAnnouncer = step is not ("021_EnmEtude" or "031_MyEtude" or "022_EnmOut" or "032_MyOut"),
                movesOnlyActors = step is "040_EnmReact" or "051_Win02" or "052_Win03";
            if (isCutIn)
                yield return new($"{EtudeFolder}Common/Battle_CutIn_{step}", scene, [(part, At: 0)], AnimatedRoles: [])
                {
                    SpeakersByNumber = speakers
                };
            else if (!movesOnlyActors)
            {
                yield return new($"{EtudeFolder}Common/Battle_Cam_{step}", scene, [(part, At: 0)],
                    [new("thing", "Thing", ParentFrame.Stage)])
                {
                    SpeakersByNumber = speakers, CueFilter = static cue => !IsForAnnouncer(cue),
                    // The first step is short, because loading waits for its end. Two other steps outlast the moving
                    // gauges.
                    EndTime = step switch
                    {
                        "000_Wait" => 0.1,
                        "022_EnmOut" or "032_MyOut" => part.EndTime - part.StartTime + 0.5,
                        _ => part.EndTime - part.StartTime,
                    },
                };
                if (hasAnnouncer)
                    yield return new($"{EtudeFolder}Common/Battle_AnnUi_{step}", scene, [(part, At: 0)],
                        AnimatedRoles: [])
                    {
                        CueFilter = IsForAnnouncer
                    };
            }
            foreach (string role in s_duelStepRoles.GetValueOrDefault(step, "")
                .Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                int slot = s_duelSlots.First(duelSlot => duelSlot.Role == role).Slot;
                string side = role.StartsWith("Rival") ? "Enm" : "My";
                // This sequence only moves the actor: lights, sounds and words belong to the camera's sequence.
                yield return new($"{EtudeFolder}Common/Battle_{side}Chr{slot:00}_{step}",
                    scene, [(part, At: 0)], [Dueller(scene, role, slot)])
                { ContinuesPreviousSequence = true, CueFilter = static _ => false }; // plays no cues
            }
        }

        static bool IsForAnnouncer(StageCue cue) => s_announcerRoles.Contains(cue.Who) || cue.Text == "attention";
    }

    static StagedRole Dueller(StagedScene scene, string role, int slot) =>
        new(role, $"Pos_SdChr{slot:00}/Link_SdChr{slot:00}/SdChr{slot:00}",
            FrameOf(scene, role, role.StartsWith("Rival")));

    static ParentFrame FrameOf(StagedScene scene, string role, bool mirrored)
    {
        float depth = Depth.Of(scene.Spots[role], scene);
        return ParentFrame.Of(scene.Spots[role], mirrored) with
        {
            Z = depth,
            Upright = scene.UprightOwnSpots.TryGetValue(role, out var ownSpot)
                ? ParentFrame.Of(ownSpot, mirrored) with { Z = depth }
                : null,
        };
    }

    /// <summary>Returns the themes of duels with their endings. Rivals play them from the other side.</summary>
    internal static IEnumerable<StagedSequence> Etudes(StagedScene scene)
    {
        // A part is a theme, such as "Co01", or an ending, such as "Own_1" or "Rival_1".
        const int endingCount = 3, ownLeadSlot = 1, rivalLeadSlot = 2;
        foreach (var theme in scene.Parts.Where(static part => !part.Names[0].Contains('_')))
            for (int endingNumber = 1; endingNumber <= endingCount; endingNumber++)
                foreach (bool isRival in new[] { false, true })
                {
                    string themeName = theme.Names[0], genre = themeName[..2];
                    string endingName = $"{(isRival ? "Rival" : "Own")}_{endingNumber}";
                    int slot = isRival ? rivalLeadSlot : ownLeadSlot;
                    if (scene.Parts.Find(part => part.Names.Contains(endingName)) is not { } endingPart) continue;
                    string linkPath = $"Pos_SdChr{slot:00}/Link_SdChr{slot:00}";
                    string side = isRival ? "Enm" : "My";
                    var frame = FrameOf(scene, "Me", mirrored: false);
                    string sequenceName = $"Battle_{side}Chr{slot:00}_Etude_{themeName}_{endingNumber}";
                    yield return new($"{EtudeFolder}{genre}/{sequenceName}",
                        scene, [(theme, At: 0), (endingPart, At: theme.EndTime - theme.StartTime)],
                        [new("Me", $"{linkPath}/SdChr{slot:00}", frame), new("thing", $"{linkPath}/Thing", frame)])
                    {
                        ContinuesPreviousSequence = true, SpeakersByNumber = [.. Enumerable.Repeat("", slot - 1), "Me"]
                    };
                }
    }

    public static string PlayPath(StagedScene scene) => $"{PlayFolder}Play{scene.Name[^1]}_";

    /// <summary>
    /// Returns a sequence for the music, light and curtain of a whole play, and one for the people of each part.
    /// </summary>
    internal static IEnumerable<StagedSequence> Plays(StagedScene scene)
    {
        string play = PlayPath(scene);
        (StagedScene.Part, double)[] parts = [.. scene.Parts.Select(static part => (part, part.StartTime))];
        yield return new(play + "All", scene, parts, [])
            { CueFilter = static cue => s_machineryOfPlay.Contains(cue.Who) };
        for (int i = 0; i < parts.Length; i++)
        {
            // People stand where the parts before have led them, so these are read, too.
            yield return new($"{play}{i + 1}", scene, parts[..(i + 1)], CreateRolesAndThings(scene))
            {
                StartTime = scene.Parts[i].StartTime, CueFilter = static cue => !s_machineryOfPlay.Contains(cue.Who)
            };
        }
    }

    internal static IEnumerable<StagedSequence> Shifts(StagedScene scene) =>
        scene.Parts.Select(part => CreatePartSequence(scene, ArbeitFolder + part.Names[0], part));

    /// <summary>The number of places in town where people work shifts.</summary>
    const int ShiftPlaceCount = 6;

    /// <summary>Returns the scenes before and after shifts, which are the same in all places.</summary>
    internal static IEnumerable<StagedSequence> BeforeAndAfterShifts(StagedScene scene) =>
        from placeNumber in Enumerable.Range(1, ShiftPlaceCount)
        from part in scene.Parts
        let sequenceName = part.Names[0].Replace("00N", $"{placeNumber:000}")
        select CreatePartSequence(scene, ArbeitFolder + sequenceName, part);

    internal static IEnumerable<StagedSequence> Outings(StagedScene scene) =>
        from part in scene.Parts
        let name = part.Names[0]
        // The path of "Timeline_Outing_001A" ends with "001/Outing_001A", because the timeline belongs to map 001.
        let mapNumber = name["Timeline_Outing_".Length..][..3]
        select CreatePartSequence(scene, $"{OutingFolder}{mapNumber}/{name.Replace("Timeline_", "")}", part);

    static StagedSequence CreatePartSequence(StagedScene scene, string path, StagedScene.Part part) =>
        new(path, scene,
            [.. scene.Parts.TakeWhile(one => one != part).Append(part).Select(static one => (one, one.StartTime))],
            CreateRolesAndThings(scene))
        { StartTime = part.StartTime };

    /// <summary>
    /// Returns all roles and things of a scene. Roles play the game's figures in their order; things keep their names.
    /// </summary>
    static StagedRole[] CreateRolesAndThings(StagedScene scene) =>
        [.. scene.Roles.Select((role, i) =>
                new StagedRole(role, string.Format(scene.Kind.FigureNameFormat, i + 1), ParentFrame.Stage)),
            .. scene.Things.Keys.Select(thing => new StagedRole(thing, "Thing_" + thing, ParentFrame.Stage))];

    static StagedScene.Part FindPart(StagedScene scene, string name) =>
        scene.Parts.Find(part => part.Names.Contains(name))
            ?? throw new InvalidDataException($"{scene.Name} has no {name}");
}
