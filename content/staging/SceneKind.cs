namespace Quorel.Content.Staging;

/// <summary>All in which the scenes of one folder differ from those of another.</summary>
/// <param name="Sequences">What a scene becomes, as the game asks for it.</param>
public sealed record SceneKind(Func<StagedScene, IEnumerable<StagedSequence>> Sequences)
{
    static readonly SceneKind s_unknown = new(static _ => []),
        s_outing = new(SequenceList.Outings)
        {
            IsTold = true, IsTimeline = true, HasVoices = true, HasFreeFront = true, WearsCardboard = true,
            Figures = "Charactor_{0}", Apron = StageRigs.Apron,
        },
        s_shift = new(SequenceList.Shifts) { IsTold = true, Apron = StageRigs.Apron };

    /// <summary>By their folder, or by their own name where one differs from those beside it.</summary>
    static readonly Dictionary<string, SceneKind> s_all = new()
    {
        ["digest"] = new(SequenceList.Company),
        ["digest/turns"] = new(SequenceList.Turns),
        ["duel"] = new(SequenceList.Duel) { IsCopied = true },
        ["duel/etudes"] = new(SequenceList.Etudes) { HasOwnWords = true },
        ["outings"] = s_outing,
        ["outings/common"] = s_outing with { ComesHome = true, Figures = "Result_{0}" },
        ["plays"] = new(SequenceList.Plays) { IsTold = true, IsPerformance = true, TakesBows = true, HasVoices = true },
        ["rewards"] = new(SequenceList.Draw) { HasOwnSheet = true },
        ["shifts"] = s_shift,
        ["shifts/common"] = s_shift with { Sequences = SequenceList.AroundShifts },
    };

    public static SceneKind Of(string folder, string name) =>
        s_all.GetValueOrDefault($"{folder}/{name}") ?? s_all.GetValueOrDefault(folder, s_unknown);

    /// <summary>
    /// Its parts follow one another in a theatre, with texts and sounds of their own. Of all others the game plays
    /// parts as it needs them: each begins anew, with everybody in their own spot.
    /// </summary>
    public bool IsTold { get; init; }

    /// <summary>
    /// The theatre's page shows it, which has a clock, beams of light for whoever speaks and a line for what is sung.
    /// </summary>
    public bool IsPerformance { get; init; }

    /// <summary>Everybody is introduced when they come on, and comes before the curtain at the end.</summary>
    public bool TakesBows { get; init; }

    /// <summary>The game plays it as timelines, on stages without light, curtain and row A.</summary>
    public bool IsTimeline { get; init; }

    /// <summary>Lines are heard, too.</summary>
    public bool HasVoices { get; init; }

    /// <summary>Nothing of the place stands before people, who may fall or lie down anywhere.</summary>
    public bool HasFreeFront { get; init; }

    /// <summary>Cardboard tells who is who.</summary>
    public bool WearsCardboard { get; init; }

    /// <summary>It's played on the quay, by a second cast of the same people.</summary>
    public bool ComesHome { get; init; }

    /// <summary>One acts for several, and the game makes the others' sequences.</summary>
    public bool IsCopied { get; init; }

    /// <summary>Whoever plays it says their own words, in their own voice.</summary>
    public bool HasOwnWords { get; init; }

    /// <summary>Its sounds lie on a sheet of their own, whose cues stand for effects.</summary>
    public bool HasOwnSheet { get; init; }

    /// <summary>How much further the stage reaches towards row A.</summary>
    public float Apron { get; init; }

    /// <summary>What the game calls the figures, by their number.</summary>
    public string Figures { get; init; } = "SdChr{0:00}";
}
