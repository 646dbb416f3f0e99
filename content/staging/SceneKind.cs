namespace Quorel.Content.Staging;

/// <summary>What the scenes of one folder have in common, and other scenes may not have.</summary>
/// <param name="Sequences">Returns the sequences that a scene becomes, under the names by which the game asks for
/// them.</param>
public sealed record SceneKind(Func<StagedScene, IEnumerable<StagedSequence>> Sequences)
{
    static readonly SceneKind s_unknownKind = new(static _ => []),
        s_outingKind = new(SequenceList.Outings)
        {
            PlaysPartsInOrder = true, IsPlayedAsTimelines = true, HasVoices = true,
            KeepsFrontClear = true, WearsCardboardCostumes = true,
            FigureNameFormat = "Charactor_{0}", StageExtension = StageRigs.StageExtension,
        },
        s_shiftKind = new(SequenceList.Shifts) { PlaysPartsInOrder = true, StageExtension = StageRigs.StageExtension };

    /// <summary>
    /// The kinds by the scenes' folder. A scene that differs from the others in its folder has an entry of its own,
    /// with the folder and the scene's name.
    /// </summary>
    static readonly Dictionary<string, SceneKind> s_kindsByFolder = new()
    {
        ["digest"] = new(SequenceList.Company),
        ["digest/turns"] = new(SequenceList.Turns),
        ["duel"] = new(SequenceList.Duel) { IsCopiedForOtherFigures = true },
        ["duel/etudes"] = new(SequenceList.Etudes) { HasWordsPerActor = true },
        ["outings"] = s_outingKind,
        ["outings/common"] = s_outingKind with { IsWayHome = true, FigureNameFormat = "Result_{0}" },
        ["plays"] = new(SequenceList.Plays)
        {
            PlaysPartsInOrder = true, IsTheatrePlay = true, TakesBows = true, HasVoices = true
        },
        ["rewards"] = new(SequenceList.CardDraw) { HasOwnCueSheet = true },
        ["shifts"] = s_shiftKind,
        ["shifts/common"] = s_shiftKind with { Sequences = SequenceList.BeforeAndAfterShifts },
    };

    public static SceneKind Of(string folder, string name) =>
        s_kindsByFolder.GetValueOrDefault($"{folder}/{name}")
            ?? s_kindsByFolder.GetValueOrDefault(folder, s_unknownKind);

    /// <summary>
    /// Whether the parts follow one another in a theatre, with texts and sounds of their own. Of all other scenes the
    /// game plays parts as it needs them: each begins anew, with all people in their own spots.
    /// </summary>
    public bool PlaysPartsInOrder { get; init; }

    /// <summary>Whether the theatre's page shows the scene, with a clock, beams of light and song words.</summary>
    public bool IsTheatrePlay { get; init; }

    /// <summary>Whether the actors are introduced when they come on, and come before the curtain at the end.</summary>
    public bool TakesBows { get; init; }

    /// <summary>Whether the game plays the scene as timelines, on stages without light, curtain and row A.</summary>
    public bool IsPlayedAsTimelines { get; init; }

    /// <summary>Whether what people say is also heard, not only read in balloons.</summary>
    public bool HasVoices { get; init; }

    /// <summary>Whether nothing of the place stands before people, who may then fall or lie down anywhere.</summary>
    public bool KeepsFrontClear { get; init; }

    /// <summary>Whether the actors wear cardboard that tells who is who.</summary>
    public bool WearsCardboardCostumes { get; init; }

    /// <summary>Whether the scene is the way home, played on the quay by a second set of figures.</summary>
    public bool IsWayHome { get; init; }

    /// <summary>Whether one figure's sequence stands for several, and the game copies it for the others.</summary>
    public bool IsCopiedForOtherFigures { get; init; }

    /// <summary>
    /// Whether each actor who plays the scene says the actor's own words, with the actor's own voice, instead of the
    /// scene's words.
    /// </summary>
    public bool HasWordsPerActor { get; init; }

    /// <summary>
    /// Whether the scene has a cue sheet of its own, which plays the common effects under other names.
    /// </summary>
    public bool HasOwnCueSheet { get; init; }

    /// <summary>How much further the stage reaches towards row A.</summary>
    public float StageExtension { get; init; }

    /// <summary>The format of the names that the game gives to the figures, with their number.</summary>
    public string FigureNameFormat { get; init; } = "SdChr{0:00}";
}
