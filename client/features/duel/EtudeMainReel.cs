using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;

namespace Quorel.Features.Duel;

/// <summary>
/// Plays the sequences of a duel, step by step. All sequences of a step begin in the same frame, and the step ends with
/// its first one. Figures that do the same share copies of one sequence.
/// </summary>
public sealed class EtudeMainReel : BaseReelManager<EtudeMainReel>
{
    /// <summary>How a duel ends for the player's troupe.</summary>
    public enum ResultType { Lose = 1, Win, GreatWin }

    /// <summary>The actors whose ad-lib succeeds; Set means both.</summary>
    public enum AdlibSkill { None, Lead, Guest, Set }

    static Tag Tag => AppSceneEtudeMain.TagName;
    const string Folder = "Prefab/3D/EtudeMain/Sequence/", CommonPrefix = Folder + "Common/Battle_";

    /// <summary>
    /// The places of the player's troupe and of the rivals. The first place is the leader's; the player's last one is
    /// the guest's.
    /// </summary>
    public static readonly int[] OwnPlaces = [1, 11, 21, 31, 41, 3], RivalPlaces = [2, 12, 22, 32, 42, 52];

    /// <summary>
    /// The speeds of copied sequences for the player's troupe, whose actors move out of step; the rivals move as one.
    /// </summary>
    static readonly float[] s_speedsOfOwnTroupe = [1, 0.92f, 1.08f, 0.97f, 1.12f, 1.03f];

    static readonly string[] s_common =
    [
        "Cam_000_Wait", "AnnUi_000_Wait", "MyChr01_000_Wait", "Cam_010_AllIn", "AnnUi_010_AllIn", "MyChr01_010_AllIn",
        "MyChr11_010_AllIn", "MyChr21_010_AllIn", "MyChr31_010_AllIn", "MyChr41_010_AllIn", "MyChr03_010_AllIn",
        "EnmChr02_010_AllIn", "Cam_020_EnmIn", "AnnUi_020_EnmIn", "MyChr01_020_EnmIn", "MyChr11_020_EnmIn",
        "EnmChr02_020_EnmIn", "EnmChr12_020_EnmIn", "EnmChr22_020_EnmIn", "EnmChr32_020_EnmIn", "EnmChr42_020_EnmIn",
        "EnmChr52_020_EnmIn", "Cam_021_EnmEtude", "Cam_022_EnmOut", "MyChr01_022_EnmOut", "MyChr11_022_EnmOut",
        "EnmChr02_022_EnmOut", "EnmChr12_022_EnmOut", "Cam_030_MyIn", "AnnUi_030_MyIn", "MyChr01_030_MyIn",
        "MyChr11_030_MyIn", "MyChr21_030_MyIn", "MyChr31_030_MyIn", "MyChr41_030_MyIn", "MyChr03_030_MyIn",
        "CutIn_031_MyWait_Lead", "CutIn_031_MyWait_Set", "CutIn_031_MyWait_Guest", "Cam_031_MyEtude", "Cam_032_MyOut",
        "MyChr01_032_MyOut", "MyChr11_032_MyOut", "EnmChr02_032_MyOut", "EnmChr02_040_EnmReact", "Cam_050_Win01",
        "AnnUi_050_Win01", "MyChr01_050_Win01", "MyChr11_050_Win01", "MyChr21_050_Win01", "EnmChr02_050_Win01",
        "EnmChr02_051_Win02", "EnmChr02_052_Win03", "Cam_060_Lose", "AnnUi_060_Lose", "MyChr01_060_Lose",
        "MyChr11_060_Lose", "EnmChr02_060_Lose", "EnmChr12_060_Lose",
    ];

    /// <summary>
    /// A step of the duel: the sequences that play at once, and the actions at its start and end that show and hide
    /// banners.
    /// </summary>
    public sealed class SequenceControl(params ReelSequence[] sequences)
    {
        public ReelSequence[] Sequences { get; } = sequences;

        /// <summary>The sequence that decides how long the step takes.</summary>
        public ReelSequence MainSequence => Sequences[0];
        public Action? m_startAction { get; init; }
        public Action? m_finishAction { get; init; }
    }

    readonly Dictionary<ReelSequence, float> m_speeds = [];
    readonly List<SequenceControl> m_playingSteps = [];
    SceneObject m_sequenceRoot = null!;
    EtudeMainAll m_stage = null!;

    SequenceControl m_sequence000Wait = null!, m_sequence010AllIn = null!, m_sequence020EnmIn = null!,
        m_sequence021EnmEtude = null!, m_sequence022EnmOut = null!, m_sequence030MyIn = null!,
        m_sequence031MyEtude = null!, m_sequence032MyOut = null!, m_sequence040EnmReact = null!,
        m_sequence050Result = null!;

    /// <summary>The step that shows the ad-libs; null when none succeeds.</summary>
    SequenceControl? m_sequence031MyWait;

    public static IEnumerable<string> Paths(AppSceneEtudeMain scene) =>
        [.. s_common.Select(static name => CommonPrefix + name), GetOwnScenePath(scene), GetRivalScenePath(scene)];
    static string GetOwnScenePath(AppSceneEtudeMain scene) => GetScenePath(scene, "MyChr01", scene.Score.Result);
    static string GetRivalScenePath(AppSceneEtudeMain scene) =>
        GetScenePath(scene, "EnmChr02", scene.Score.RivalResult);

    /// <summary>
    /// Returns the sequence of a troupe's scene. The scene has the duel's theme, and ends as the duel does for this
    /// troupe.
    /// </summary>
    static string GetScenePath(AppSceneEtudeMain scene, string leadName, ResultType ending)
    {
        string attributeName = scene.Info.BasicInfo.attrType switch
        {
            Sys.AttrType.Action => "Ac",
            Sys.AttrType.Serious => "Sr",
            _ => "Co"
        };
        string emotionNumber = $"{scene.Emotion.etude_emotion_id:00}";
        return $"{Folder}{attributeName}/Battle_{leadName}_Etude_{attributeName}{emotionNumber}_{(int)ending}";
    }

    /// <summary>Makes all steps of the duel, one in each frame, so that no frame takes long.</summary>
    public IEnumerator OnInit(AppSceneEtudeMain scene, EtudeMainAll stage, EtudeBanners banners)
    {
        m_sequenceRoot = new SceneObject("EtudeMainSequence", Object);
        m_stage = stage;
        void ShowArrival()
        {
            banners.ShowStartBanner();
            stage.PlaySurprise(scene.SurprisePicture);
        }

        var camera = MakeSequence("Cam_000_Wait");
        var announcer = MakeSequence("AnnUi_000_Wait");
        var waitingLeadSequence = MakeSequence("MyChr01_000_Wait");
        m_sequence000Wait = new(camera, announcer);
        yield return null;

        ReelSequence[] actorSequences = [MakeSequence("MyChr11_010_AllIn"), MakeSequence("MyChr21_010_AllIn"),
            MakeSequence("MyChr31_010_AllIn"), MakeSequence("MyChr41_010_AllIn")];
        var guestSequence = MakeSequence("MyChr03_010_AllIn");
        // The rivals arrive as the player's troupe does, each like the actor in the same place.
        var rivalSequences = actorSequences.Select((actorSequence, i) =>
            CopySequence(actorSequence, OwnPlaces[i + 1], RivalPlaces[i + 1]));
        var lastRivalSequence = CopySequence(guestSequence, OwnPlaces[^1], RivalPlaces[^1]);
        m_sequence010AllIn = new([.. MakeSequences("Cam_010_AllIn", "AnnUi_010_AllIn", "MyChr01_010_AllIn"),
            .. actorSequences, guestSequence, MakeSequence("EnmChr02_010_AllIn"), .. rivalSequences, lastRivalSequence])
        { m_startAction = ShowArrival, m_finishAction = banners.HideStartBanner };
        yield return null;

        var secondActorSequence = MakeSequence("MyChr11_020_EnmIn");
        m_sequence020EnmIn = new([.. MakeSequences("Cam_020_EnmIn", "AnnUi_020_EnmIn", "EnmChr02_020_EnmIn",
            "EnmChr12_020_EnmIn", "EnmChr22_020_EnmIn", "EnmChr32_020_EnmIn", "EnmChr42_020_EnmIn",
            "EnmChr52_020_EnmIn", "MyChr01_020_EnmIn"), secondActorSequence,
            .. CopyForRestOfTroupe(secondActorSequence, OwnPlaces)])
        { m_startAction = () => banners.ShowTurnBanner(isOurTurn: false), m_finishAction = banners.HideTurnBanner };
        yield return null;

        ReelSequence[] otherWaitingActorSequences =
            [.. OwnPlaces[1..].Select(place => CopySequence(waitingLeadSequence, OwnPlaces[0], place))];
        ReelSequence[] otherWaitingRivalSequences =
            [.. RivalPlaces[1..].Select(place => CopySequence(waitingLeadSequence, OwnPlaces[0], place))];
        m_sequence021EnmEtude = new([LoadSequence(GetRivalScenePath(scene)),
            MakeSequence("Cam_021_EnmEtude"), announcer, waitingLeadSequence,
            .. otherWaitingActorSequences, .. otherWaitingRivalSequences]);
        yield return null;

        m_sequence022EnmOut = new([.. MakeSequences("Cam_022_EnmOut", "MyChr01_022_EnmOut"),
            .. MakeForActorsBehindLead("MyChr11_022_EnmOut", OwnPlaces), MakeSequence("EnmChr02_022_EnmOut"),
            .. MakeForActorsBehindLead("EnmChr12_022_EnmOut", RivalPlaces)]);
        yield return null;

        var waitingRivalLeadSequence = CopySequence(waitingLeadSequence, OwnPlaces[0], RivalPlaces[0]);
        m_sequence030MyIn = new([.. MakeSequences("Cam_030_MyIn", "AnnUi_030_MyIn", "MyChr01_030_MyIn",
            "MyChr11_030_MyIn", "MyChr21_030_MyIn", "MyChr31_030_MyIn", "MyChr41_030_MyIn", "MyChr03_030_MyIn"),
            waitingRivalLeadSequence, .. otherWaitingRivalSequences])
        { m_startAction = () => banners.ShowTurnBanner(isOurTurn: true), m_finishAction = banners.HideTurnBanner };
        if (scene.Adlib != AdlibSkill.None)
            m_sequence031MyWait = new([MakeSequence($"CutIn_031_MyWait_{scene.Adlib}"), .. otherWaitingActorSequences])
            {
                m_startAction = banners.ShowAdlibBanner, m_finishAction = banners.HideAdlibBanner
            };
        yield return null;

        m_sequence031MyEtude = new([LoadSequence(GetOwnScenePath(scene)),
            MakeSequence("Cam_031_MyEtude"), .. otherWaitingActorSequences, waitingRivalLeadSequence,
            .. otherWaitingRivalSequences]);
        yield return null;

        m_sequence032MyOut = new([.. MakeSequences("Cam_032_MyOut", "MyChr01_032_MyOut"),
            .. MakeForActorsBehindLead("MyChr11_032_MyOut", OwnPlaces), .. MakeForRivals("EnmChr02_032_MyOut")]);
        yield return null;

        m_sequence040EnmReact = new([.. MakeForRivals("EnmChr02_040_EnmReact")]);
        yield return null;

        m_sequence050Result = new([.. CreateResult(scene)]) { m_startAction = banners.ShowResult };
        yield return null;
    }

    IEnumerable<ReelSequence> CreateResult(AppSceneEtudeMain scene)
    {
        if (scene.Score.Result == ResultType.Lose)
            return [.. MakeSequences("Cam_060_Lose", "AnnUi_060_Lose", "MyChr01_060_Lose"),
                .. MakeForActorsBehindLead("MyChr11_060_Lose", OwnPlaces), MakeSequence("EnmChr02_060_Lose"),
                .. MakeForActorsBehindLead("EnmChr12_060_Lose", RivalPlaces)];
        // After a victory the second and the third actor react in different ways: one stays, the other runs over to be
        // hugged. Each of the others does the same as one of these two, chosen at random.
        var thirdActorSequence = MakeSequence("MyChr21_050_Win01");
        var secondActorSequence = MakeSequence("MyChr11_050_Win01");
        var otherActorSequences = OwnPlaces[3..].Select(place =>
        {
            bool reactsLikeSecondActor = Random.Shared.Next(2) == 1;
            return reactsLikeSecondActor
                ? CopySequence(secondActorSequence, OwnPlaces[1], place)
                : CopySequence(thirdActorSequence, OwnPlaces[2], place);
        }).ToArray();
        string rivalReaction = scene.Score switch
        {
            { Result: ResultType.GreatWin } => "EnmChr02_052_Win03",
            { LitStarCount: > 0 } => "EnmChr02_050_Win01",
            _ => "EnmChr02_051_Win02",
        };
        return [.. MakeSequences("Cam_050_Win01", "AnnUi_050_Win01", "MyChr01_050_Win01"),
            thirdActorSequence, secondActorSequence, .. otherActorSequences, .. MakeForRivals(rivalReaction)];
    }

    // Play000Wait and the methods after it play one step of the duel each. A step ends at once when the player hurries.
    public IEnumerator Play000Wait(Func<bool> isSkipped) => Play(m_sequence000Wait, isSkipped);
    public IEnumerator Play010AllIn(Func<bool> isSkipped) => Play(m_sequence010AllIn, isSkipped);
    public IEnumerator Play020EnmIn(Func<bool> isSkipped) => Play(m_sequence020EnmIn, isSkipped);
    public IEnumerator Play021EnmEtude(Func<bool> isSkipped) => Play(m_sequence021EnmEtude, isSkipped);
    public IEnumerator Play022EnmOut(Func<bool> isSkipped) => Play(m_sequence022EnmOut, isSkipped);
    public IEnumerator Play030MyIn(Func<bool> isSkipped) => Play(m_sequence030MyIn, isSkipped);
    public IEnumerator Play031MyWait(Func<bool> isSkipped) =>
        m_sequence031MyWait is { } successfulAdlibs
            ? Play(successfulAdlibs, isSkipped)
            : Enumerable.Empty<object>().GetEnumerator();
    public IEnumerator Play031MyEtude(Func<bool> isSkipped) => Play(m_sequence031MyEtude, isSkipped);
    public IEnumerator Play032MyOut(Func<bool> isSkipped) => Play(m_sequence032MyOut, isSkipped);
    public IEnumerator Play040EnmReact(Func<bool> isSkipped) => Play(m_sequence040EnmReact, isSkipped);
    public IEnumerator Play050Result(Func<bool> isSkipped) => Play(m_sequence050Result, isSkipped);

    /// <summary>
    /// Plays a step. When the player hurries, everything stands at once as it would after the whole step.
    /// </summary>
    IEnumerator Play(SequenceControl step, Func<bool> isSkipped)
    {
        // The rivals' reaction and the ad-libs move only some of the figures, while the others continue with the step
        // before. Every other step first ends all sequences that still play.
        bool continuesLastStep = step == m_sequence040EnmReact || step == m_sequence031MyWait;
        if (!continuesLastStep)
        {
            var lastSequences = m_playingSteps.SelectMany(static played => played.Sequences);
            foreach (var sequence in lastSequences.Except(step.Sequences)) sequence.Stop();
            m_playingSteps.Clear();
        }
        m_playingSteps.Add(step);
        step.m_startAction?.Invoke();
        foreach (var sequence in step.Sequences)
        {
            sequence.Stop();
            sequence.Speed = m_speeds.GetValueOrDefault(sequence, ReelSequence.DefaultSpeed);
            sequence.Play();
        }
        while (!step.MainSequence.IsFinished)
        {
            if (isSkipped())
                foreach (var sequence in step.Sequences) sequence.Speed = ReelSequence.SkipSpeed;
            yield return null;
        }
        step.m_finishAction?.Invoke();
    }

    /// <summary>Pauses the sequences while the game is in the background, and resumes them afterwards.</summary>
    public void SetPaused(bool isInBackground)
    {
        foreach (var sequence in m_playingSteps.SelectMany(static step => step.Sequences))
            if (isInBackground) sequence.Pause();
            else sequence.Resume();
    }

    ReelSequence MakeSequence(string name) => LoadSequence(CommonPrefix + name);

    ReelSequence LoadSequence(string path)
    {
        var sequence = AppUIManager.CreateInstance<ReelSequence>(path, m_sequenceRoot, Tag);
        // Three objects are called "Thing": the thrown prop on the bridge, and the one in the hands of each leader.
        // Sequences move the one on the bridge.
        sequence.ReplaceObject("Thing", m_stage.FallenProp);
        return sequence;
    }

    IEnumerable<ReelSequence> MakeSequences(params string[] names) => names.Select(MakeSequence);

    /// <summary>
    /// The sequence for the figure behind a troupe's leader, and copies for all others behind the leader.
    /// </summary>
    IEnumerable<ReelSequence> MakeForActorsBehindLead(string name, int[] troupePlaces)
    {
        var sequenceOfSecondFigure = MakeSequence(name);
        return [sequenceOfSecondFigure, .. CopyForRestOfTroupe(sequenceOfSecondFigure, troupePlaces)];
    }

    /// <summary>Copies the sequence of a troupe's second figure for the third and all after it.</summary>
    IEnumerable<ReelSequence> CopyForRestOfTroupe(ReelSequence sequenceOfSecondFigure, int[] troupePlaces) =>
        troupePlaces[2..].Select(place => CopySequence(sequenceOfSecondFigure, troupePlaces[1], place));

    /// <summary>The sequence for the rivals' leader, and copies for the other five rivals.</summary>
    IEnumerable<ReelSequence> MakeForRivals(string name)
    {
        var leadSequence = MakeSequence(name);
        return [leadSequence, .. RivalPlaces[1..].Select(place => CopySequence(leadSequence, RivalPlaces[0], place))];
    }

    ReelSequence CopySequence(ReelSequence sequence, int sourcePlace, int targetPlace)
    {
        var copy = Template.Of(sequence.Object).Copy(m_sequenceRoot).Get<ReelSequence>()!;
        copy.RedirectOwners(EtudeMainAll.FigureOf(sourcePlace), EtudeMainAll.FigureOf(targetPlace));
        int actorIndex = Array.IndexOf(OwnPlaces, targetPlace);
        bool isForOwnTroupe = actorIndex >= 0;
        if (isForOwnTroupe) m_speeds[copy] = s_speedsOfOwnTroupe[actorIndex];
        return copy;
    }
}
