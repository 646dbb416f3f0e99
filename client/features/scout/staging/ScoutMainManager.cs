using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;

namespace Quorel.Features.Scout.Staging;

/// <summary>
/// Plays an arrival: the figures wait on the gangway until a tap, come down, light their lamps, go in, and appear
/// behind the door one after another. A tap shortens the waiting, but no actor's entrance; skipping lets the curtain
/// fall.
/// </summary>
public sealed class ScoutMainManager : BaseReelManager<ScoutMainManager>
{
    /// <summary>
    /// The paths in the sequences at which a placeholder stands for an arriving figure, on the gangway and at the door.
    /// </summary>
    public const string PrevOwnerPath = "Link_SdChr03/SdChr00", FigureOnGangwayPath = PrevOwnerPath,
        FigureAtDoorPath = "Link_SdChr/SdChr00";

    public const string SequencePath = "Prefab/3D/ScoutMain/Sequence/Controller/Scout_";
    static Tag Tag => AppSceneScoutMain.TagName;
    const string SoundsPath = "DataAsset/Scout/ScoutSound.asset";

    // What happens on the stage, by the numbers of the sequences.
    const string GuestsWait = "000", DoorOpens = "010", TenGuestsComeDown = "020", OneGuestComesDown = "021",
        PaidDrawRareLights = "030", PaidDrawMilkBoat = "031", FriendDrawRareLights = "032", FriendDrawLights = "033",
        TenGuestsGoIn = "040", OneGuestGoesIn = "041",
        ActorComes = "050_1", ActorStays = "050_2", ActorGoes = "050_3",
        RarestActorComes = "053_1", RarestActorStays = "053_2",
        CurtainFalls = "060";

    // What a figure does on the gangway: it waits, or comes down in one of three ways.
    const string GuestWaits = "000", SteadyDescent = "020", LateDescent = "021", PoliteDescent = "022";

    // How a figure on the gangway lights its lamp. "Later" means a moment later, so that not all figures move at once.
    const string GuestRattlesLamp = "030", GuestRattlesLampLater = "031",
        GuestWatchesLamp = "032", GuestWatchesLampLater = "033",
        GuestWaves = "034", GuestWavesLater = "035", GuestNoticesLamp = "036", GuestNoticesLampLater = "037",
        GuestRattlesLampAndJumps = "038", GuestWavesTillStartled = "039", GuestWavesTillStartledLater = "03A";

    // How a figure goes into the hall.
    const string GuestJumpsAndRunsLater = "040", GuestJumpsAndRuns = "041",
        GuestBowsAndRuns = "042", GuestBowsAndRunsLater = "043",
        GuestRuns = "044", GuestRunsLater = "045";

    /// <summary>The cue with which an actor of the highest rarity greets the player behind the door.</summary>
    const string GreetingCue = "0";

    /// <summary>
    /// The numbers before those of the sequences in which an actor, or the crab, appears behind the door. The sequences
    /// follow in the order of the rarities, from 1.
    /// </summary>
    const int NumberBeforeActorRarities = 49, NumberBeforeCrabRarities = 54;

    static readonly int RarityCount = Enum.GetValues<Sys.Rarity>().Length;

    /// <summary>The last number in the names of an actor's sequences behind the door.</summary>
    const int ActorComesPart = 1, ActorStaysPart = 2, ActorGoesPart = 3;

    /// <summary>The number of places on the gangway that are in front.</summary>
    const int FrontPlaceCount = 5;

    /// <summary>Seconds for which the player sees the lamps on the ship's rail before the list opens.</summary>
    const float RailDuration = 0.7f;

    /// <summary>The time in its sequence, in seconds, at which the falling curtain hides the stage.</summary>
    const float TimeOfClosedCurtain = 0.42f;

    /// <summary>The sequences in which figures light their lamps, and in which they go into the hall.</summary>
    static readonly string[]
        s_lampMoves =
        [
            GuestRattlesLamp, GuestRattlesLampLater, GuestWatchesLamp, GuestWatchesLampLater,
            GuestWaves, GuestWavesLater, GuestNoticesLamp, GuestNoticesLampLater,
            GuestRattlesLampAndJumps, GuestWavesTillStartled, GuestWavesTillStartledLater,
        ],
        s_entryMoves =
        [
            GuestJumpsAndRunsLater, GuestJumpsAndRuns, GuestBowsAndRuns, GuestBowsAndRunsLater,
            GuestRuns, GuestRunsLater,
        ];

    /// <summary>How the figure at each place comes down the gangway.</summary>
    static readonly Dictionary<int, string> s_descentSequences = new()
    {
        [1] = SteadyDescent, [2] = LateDescent, [3] = SteadyDescent, [4] = LateDescent, [5] = SteadyDescent,
        [6] = SteadyDescent, [7] = LateDescent, [8] = PoliteDescent, [9] = PoliteDescent, [10] = LateDescent,
        [11] = SteadyDescent,
    };

    readonly Dictionary<string, ReelSequence> m_sequences = [];
    List<ReelSequence> m_fSequenceCurrentList = [];
    ScoutStage m_stage = null!;
    ScoutCutIn m_cutIn = null!;
    ScoutMainUI m_ui = null!;

    /// <summary>Whether a tap may end what plays now.</summary>
    bool m_isTappable;
    bool m_sequenceIsSkip, m_sequenceIsAllSkip, m_isPlayStage00;

    /// <summary>Whether the figures still wait on the gangway for the first tap.</summary>
    bool AreFiguresWaiting { get => m_isPlayStage00; set => m_isPlayStage00 = value; }

    MScoutObject m_scout = null!;
    IReadOnlyList<ScoutResultCardClass> m_cards = [];

    public static void Download(IEnumerable<ScoutResultCardClass> cards)
    {
        SysDownload.DownloadAll(Tag, ScoutStage.Path, ScoutStage.GuestPath, ScoutCutIn.Path, ScoutMainUI.Path,
            SoundsPath, ScoutStage.PathBaseMonitor);
        SysDownload.Download(ScoutCutIn.Paths, Tag);
        SysDownload.Download(SysSound.GetScoutSe(), Tag);
        SysDownload.Download(SysSound.TheaterSounds, Tag);
        foreach (string name in SequenceNames()) AppResourceManager.Download($"{SequencePath}{name}", Tag);
        foreach (var card in cards)
        {
            SysDownload.DownloadAll(Tag, SysPath.GetCard20(card.card_id),
                SysPath.GetSdChr(card.card_id), card.FigurePath);
            if (card.rarity == Sys.Rarity.SSR) SysDownload.Download(SysSound.GetScoutVoice(card.chara_id), Tag);
        }
    }

    static IEnumerable<string> SequenceNames() =>
    [
        .. from stage in (string[])[GuestsWait, DoorOpens, TenGuestsComeDown, OneGuestComesDown,
            PaidDrawRareLights, PaidDrawMilkBoat, FriendDrawRareLights, FriendDrawLights, TenGuestsGoIn,
            OneGuestGoesIn, ActorComes, ActorStays, ActorGoes, RarestActorComes, RarestActorStays, CurtainFalls]
            select "Stage_" + stage,
        .. from rarity in Enumerable.Range((int)Sys.Rarity.N, RarityCount)
            from part in (int[])[ActorComesPart, ActorStaysPart, ActorGoesPart]
            select $"CutIn_0{NumberBeforeActorRarities + rarity}_0{part}",
        .. from numberBeforeRarities in (int[])[NumberBeforeActorRarities, NumberBeforeCrabRarities]
            from rarity in Enumerable.Range((int)Sys.Rarity.N, RarityCount)
            from part in (int[])[ActorComesPart, ActorStaysPart, ActorGoesPart]
            select $"SdChr_0{numberBeforeRarities + rarity}_0{part}",
        .. from move in (string[])[GuestWaits, SteadyDescent, LateDescent, PoliteDescent,
            .. s_lampMoves, .. s_entryMoves]
            select "SdChr_" + move,
    ];

    protected override void onDestroy()
    {
        foreach (var part in (SceneObject?[])[m_stage?.Object, m_cutIn?.Object, m_ui?.Object])
            part.LiveOrNull()?.Discard();
    }

    /// <summary>Sets up the stage, where the figures wait from now on.</summary>
    public void ScoutStandby(MScoutObject scout, IReadOnlyList<ScoutResultCardClass> cards)
    {
        (m_scout, m_cards) = (scout, cards);
        m_stage = AppUIManager.CreateInstance<ScoutStage>(ScoutStage.Path, App.UI.Main, Tag);
        m_stage.CreateSd(scout, cards);
        m_cutIn = AppUIManager.CreateInstance<ScoutCutIn>(ScoutCutIn.Path, App.UI.Main, Tag);
        m_cutIn.Object.Active = false;
        m_ui = AppUIManager.CreateInstance<ScoutMainUI>(ScoutMainUI.Path, App.UI.Front, Tag);
        m_ui.Listen(Tap, Skip);
        SetSdChrObject([.. m_stage.Guests.Select(static guest => guest.Figure)]);
        AddSoundData(SoundsPath, new ScoutCueSound(), Tag);
        AreFiguresWaiting = m_isTappable = true;
        Run(coStage00()); // the figures wait for a tap
    }

    /// <summary>Plays the whole arrival, then opens the list of its cards.</summary>
    public IEnumerator ScoutStart()
    {
        while (AreFiguresWaiting) yield return null;
        yield return coStage01(); // the ship's door opens
        yield return coStage02(); // the figures come down
        // A player who skips the way down doesn't want to wait for the lamps either.
        if (!m_sequenceIsSkip && !m_sequenceIsAllSkip) yield return coStage03(); // they light their lamps
        if (!m_sequenceIsAllSkip) yield return coStage04(); // they go into the hall
        if (!m_sequenceIsAllSkip) yield return coStage05(); // each actor appears behind the door
        yield return coStage06(); // the curtain falls
        yield return coResult(); // the list of the cards opens
    }

    bool IsSingle => m_cards.Count == 1;
    bool IsPaid => m_scout.scout_type != (int)Sys.ScoutType.Friend;

    /// <summary>The figures wait until a tap.</summary>
    IEnumerator coStage00()
    {
        yield return coSeqPlay(StageSequence(GuestsWait), GuestSequences(static _ => GuestWaits), isEndless: true);
        AreFiguresWaiting = false;
    }

    /// <summary>The ship's door opens, and light falls on the figures.</summary>
    IEnumerator coStage01()
    {
        m_isTappable = false;
        return coSeqPlay(StageSequence(DoorOpens), []);
    }

    /// <summary>The figures come down the gangway.</summary>
    IEnumerator coStage02()
    {
        m_ui.ShowSkip();
        m_isTappable = true;
        return coSeqPlay(StageSequence(IsSingle ? OneGuestComesDown : TenGuestsComeDown),
            GuestSequences(static guest => s_descentSequences[guest.Place]));
    }

    /// <summary>The figures light their lamps.</summary>
    IEnumerator coStage03()
    {
        var bestRarity = m_cards.Max(static card => card.rarity);
        string lightSequence = (IsPaid, bestRarity) switch
        {
            (IsPaid: true, bestRarity: >= Sys.Rarity.SR) => PaidDrawRareLights,
            (IsPaid: true, _) => PaidDrawMilkBoat,
            (IsPaid: false, bestRarity: >= Sys.Rarity.R) => FriendDrawRareLights,
            _ => FriendDrawLights
        };
        return coSeqPlay(StageSequence(lightSequence),
            GuestSequences(guest => LampSequenceOf(guest.Rarity, IsInFrontOnGangway(guest.Place), IsPaid, IsSingle)));
    }

    /// <summary>The figures go into the hall.</summary>
    IEnumerator coStage04()
    {
        ScoutCutIn.PreloadPictures(m_cards[0]);
        return coSeqPlay(StageSequence(IsSingle ? OneGuestGoesIn : TenGuestsGoIn),
            GuestSequences(static guest => EntranceSequenceOf(guest.Rarity, IsInFrontOnGangway(guest.Place))));
    }

    /// <summary>The actors appear behind the door, one after another.</summary>
    IEnumerator coStage05()
    {
        m_stage.SetActiveLinkSdChr(isVisible: false);
        for (int i = 0; i < m_cards.Count && !m_sequenceIsAllSkip; i++) yield return coStage05Detail(i);
    }

    /// <summary>An actor comes, stays until a tap, and goes.</summary>
    IEnumerator coStage05Detail(int cardIndex)
    {
        var card = m_cards[cardIndex];
        m_cutIn.Show(card, cardIndex, m_cards.Count);
        bool isRarest = card.rarity == Sys.Rarity.SSR;
        string doorSequencePrefix = $"CutIn_0{NumberBeforeActorRarities + (int)card.rarity}_0";
        bool isCrab = card.chara_type == Sys.CharaType.SkillOthers;
        int numberBeforeRarities = isCrab ? NumberBeforeCrabRarities : NumberBeforeActorRarities;
        string actorSequencePrefix = $"SdChr_0{numberBeforeRarities + (int)card.rarity}_0";
        m_isTappable = true;
        yield return coSeqPlay(GetSequence(doorSequencePrefix + ActorComesPart),
            [StageSequence(isRarest ? RarestActorComes : ActorComes),
                DoorSequence(actorSequencePrefix + ActorComesPart)]);
        if (m_sequenceIsAllSkip) yield break;
        // The next picture loads while this actor is shown.
        if (cardIndex + 1 < m_cards.Count) ScoutCutIn.PreloadPictures(m_cards[cardIndex + 1]);
        var voice = isRarest && !isCrab ? PlayVoice(card.chara_id) : null;
        yield return coSeqPlay(GetSequence(doorSequencePrefix + ActorStaysPart),
            [StageSequence(isRarest ? RarestActorStays : ActorStays),
                DoorSequence(actorSequencePrefix + ActorStaysPart)],
            isEndless: true);
        if (voice != null) AppCueSheetManager.Instance?.removeCueSheet(voice);
        if (m_sequenceIsAllSkip) yield break;
        // A tap can't cut an actor's bow short.
        m_isTappable = false;
        yield return coSeqPlay(GetSequence(doorSequencePrefix + ActorGoesPart),
            [StageSequence(ActorGoes), DoorSequence(actorSequencePrefix + ActorGoesPart)]);
    }

    /// <summary>The curtain falls, and opens on the empty ship.</summary>
    IEnumerator coStage06()
    {
        m_isTappable = false;
        m_ui.HideControls();
        var curtain = StageSequence(CurtainFalls);
        m_fSequenceCurrentList = [curtain];
        curtain.Play();
        // The scene behind the door is removed while the curtain hides it.
        while (curtain.Time < TimeOfClosedCurtain) yield return null;
        m_cutIn.Object.Active = false;
        while (!curtain.IsFinished) yield return null;
        // The lamps on the ship's rail show for a moment who has come.
        for (float time = 0; time < RailDuration; time += AppTime.deltaTime) yield return null;
    }

    /// <summary>Shows the card that is promised for the next draw, if there is one, and then the list.</summary>
    IEnumerator coResult()
    {
        if (AppSceneScoutMain.Instance!.Disicion_card_id is { } promisedCard)
            yield return ScoutMainDecisionBeltMain.Show(promisedCard);
        ScoutResultDialog.Open(m_stage);
    }

    static string? PlayVoice(int charaId)
    {
        var sheet = SysSound.GetScoutVoice(charaId);
        AppCueSheetManager.LoadSheet(sheet)?.playVoice(GreetingCue);
        return sheet.cueSheetName;
    }

    /// <summary>
    /// Plays sequences in step until the first one ends, or until a tap, which lets all of them jump to their end.
    /// </summary>
    /// <param name="isEndless">Whether only a tap ends the sequences.</param>
    IEnumerator coSeqPlay(ReelSequence mainSequence, List<ReelSequence> otherSequences, bool isEndless = false)
    {
        m_sequenceIsSkip = false;
        m_fSequenceCurrentList = [mainSequence, .. otherSequences];
        foreach (var sequence in m_fSequenceCurrentList) sequence.Play();
        while (!m_sequenceIsSkip && !m_sequenceIsAllSkip && (isEndless || !mainSequence.IsFinished)) yield return null;
        foreach (var sequence in m_fSequenceCurrentList)
        {
            sequence.Pause();
            if (m_sequenceIsAllSkip || sequence.IsFinished) continue;
            // A sequence that was cut short ends as if it had been played.
            sequence.Speed = ReelSequence.SkipSpeed;
            sequence.Play(frame: sequence.Length);
            sequence.Speed = ReelSequence.DefaultSpeed;
            sequence.Pause();
        }
        // With an empty list the ended sequences don't go on when the game's window comes back to the front.
        m_fSequenceCurrentList = [];
    }

    void Tap()
    {
        if (!m_isTappable) return;
        if (AreFiguresWaiting) AppBasicCueSheet.ClickPlay();
        m_sequenceIsSkip = true;
    }

    void Skip() => m_sequenceIsAllSkip = true;

    ReelSequence StageSequence(string name) => GetSequence("Stage_" + name);

    /// <summary>A sequence of the stage, created on first use.</summary>
    ReelSequence GetSequence(string name)
    {
        if (m_sequences.TryGetValue(name, out var sequence)) return sequence;
        return m_sequences[name] = AppUIManager.CreateInstance<ReelSequence>(SequencePath + name, Object, Tag);
    }

    /// <summary>
    /// Creates a sequence for each figure on the gangway; the given function names the figure's own variant.
    /// </summary>
    List<ReelSequence> GuestSequences(Func<(SceneObject Figure, int Place, Sys.Rarity Rarity), string> getVariant) =>
        [.. m_stage.Guests.Select(guest =>
        {
            string path = $"{SequencePath}SdChr_{getVariant(guest)}";
            var sequence = AppUIManager.CreateInstance<ReelSequence>(path, Object, Tag);
            sequence.ReplaceObject(FigureOnGangwayPath, guest.Figure);
            return sequence;
        })];

    ReelSequence DoorSequence(string name)
    {
        var sequence = GetSequence(name);
        sequence.ReplaceObject(FigureAtDoorPath, m_cutIn.Figure);
        return sequence;
    }

    static bool IsInFrontOnGangway(int place) => place <= FrontPlaceCount;

    static string LampSequenceOf(Sys.Rarity rarity, bool isInFrontOnGangway, bool isPaid, bool isSingle) =>
        (rarity, isPaid) switch
        {
            (rarity: >= Sys.Rarity.SR, isPaid: true) when isSingle => GuestRattlesLampAndJumps,
            (rarity: >= Sys.Rarity.SR, isPaid: true) => isInFrontOnGangway ? GuestRattlesLampLater : GuestRattlesLamp,
            (rarity: >= Sys.Rarity.SR, isPaid: false) =>
                isInFrontOnGangway ? GuestWavesTillStartledLater : GuestWavesTillStartled,
            (rarity: Sys.Rarity.R, isPaid: true) => isInFrontOnGangway ? GuestWatchesLampLater : GuestWatchesLamp,
            (rarity: Sys.Rarity.R, isPaid: false) => isInFrontOnGangway ? GuestWavesLater : GuestWaves,
            _ => isInFrontOnGangway ? GuestNoticesLampLater : GuestNoticesLamp,
        };

    static string EntranceSequenceOf(Sys.Rarity rarity, bool isInFrontOnGangway) => rarity switch
    {
        >= Sys.Rarity.SR => isInFrontOnGangway ? GuestJumpsAndRuns : GuestJumpsAndRunsLater,
        Sys.Rarity.R => isInFrontOnGangway ? GuestBowsAndRuns : GuestBowsAndRunsLater,
        _ => isInFrontOnGangway ? GuestRuns : GuestRunsLater,
    };

    protected override void Paused(bool isInBackground)
    {
        foreach (var sequence in m_fSequenceCurrentList)
            if (isInBackground) sequence.Pause();
            else sequence.Resume();
    }
}
