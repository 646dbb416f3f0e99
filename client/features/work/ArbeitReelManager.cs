using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Work;

/// <summary>Plays the two actors' work on the stage: they roll up their sleeves, work, and come back.</summary>
public sealed class ArbeitReelManager : BaseReelManager<ArbeitReelManager>
{
    /// <summary>The three sequences of a shift.</summary>
    sealed class ArbeitReelFlow
    {
        public ReelSequence? start, show, end;

        public ReelSequence? Running =>
            Array.Find([start, show, end],
                static sequence => sequence is { IsPlaying: true } or { IsPaused: true, IsFinished: false });
    }

    sealed class Cues : ReelCueSoundBase;

    static Tag Tag => AppSceneArbeit.TagName;
    const string Tables = "DataAsset/Performance/ReelFiles/", Icons = Tables + "EmoIcon/EmoIcon_001.asset",
        Balloons = Tables + "MessageInfo/MessageInfo_001.asset";

    /// <summary>The table with the sounds of every shift's start and end.</summary>
    const string SharedSounds = "common";

    /// <summary>The name of the object on the stage that holds the figures.</summary>
    const string FigureParent = "ctrlScaleObj";

    /// <summary>The seconds in which the figures come to the front, or go back to the stage.</summary>
    const float ApproachDuration = 0.6f;

    readonly Dictionary<int, ArbeitReelFlow> m_reelList = [];
    SceneObject m_stage = null!;
    SceneObject[] m_figureParents = [];

    public int SequenceId { get; private set; }

    ArbeitReelFlow CurrentSequences => GetShiftSequences(SequenceId);

    static string GetSoundPath(string scene) => $"{Tables}CRI/Sound/shifts_{scene}.asset";
    static string GetWordsPath(int sequenceId) => $"{Tables}MessageData/shifts_act-{sequenceId}.asset";

    /// <summary>The tables that name the signs and balloons, whose paths are in <see cref="Paths"/>.</summary>
    public static readonly string[] TablePaths = [Icons, Balloons];

    /// <summary>The paths of everything that may be played at the places of an area.</summary>
    public static IEnumerable<string> Paths(ArbeitDataAsset level) =>
    [
        .. (AppResourceManager.Load<ReelEmoIconAsset>(Icons, Tag)?.FilledRows ?? []).Select(static row => row.filePath),
        .. (AppResourceManager.Load<ReelMessageInfoAsset>(Balloons, Tag)?.FilledRows ?? [])
            .Select(static row => row.filePath),
        GetSoundPath(SharedSounds),
        .. level.reelRateList.SelectMany(static place => place.rateData).Where(static row => row.rate > 0)
            .Select(static row => row.sequenceId).Distinct()
            .SelectMany(static id => (string[]) [AppSceneArbeit.Path.GetSeqAct01(id),
                AppSceneArbeit.Path.GetSeqAct02(id), AppSceneArbeit.Path.GetSeqAct03(id),
                GetSoundPath($"act-{id}"), GetWordsPath(id)]),
        .. level.reelPathList.SelectMany(static sequence => sequence.dataList)
            .Select(static prop => prop.resourcePath),
    ];

    public void SetCurrentSequenceId(int id, SceneObject stage) => (SequenceId, m_stage) = (id, stage);
    public void SetReelSequenceStart(SceneObject sequence, int id) =>
        GetShiftSequences(id).start = GetReelSequence(sequence, parent: null);
    public void SetReelSequenceShow(SceneObject sequence, int id) =>
        GetShiftSequences(id).show = GetReelSequence(sequence, parent: null);
    public void SetReelSequenceEnd(SceneObject sequence, int id) =>
        GetShiftSequences(id).end = GetReelSequence(sequence, parent: null);

    /// <summary>Puts the two figures onto the stage. They move there from their places for the talk.</summary>
    public void EnterStage(ArbeitMapMainCharactor workers, SceneObject linkBalloon)
    {
        m_figureParents = [.. workers.Figures.Select((figure, i) =>
        {
            var place = new SceneObject($"Link{i + 1}", m_stage.FindByPath(FigureParent)!);
            figure.Object.PutUnder(place, NewPlace.OfParent);
            return place;
        })];
        SetSdChrObject([.. workers.Figures.Select(static figure => figure.Object)]);
        GetOrAddStageView().SetStage(m_stage);
        SetLinkBalloon(linkBalloon);
        AddEmoIconData(Icons, Tag);
        AddMessageInfoData(Balloons, Tag);
        SetMessageData(GetWordsPath(SequenceId), Tag);
        Run(MoveFigures(toTalkPlace: false));
    }

    public void PlayStart(Action finish) => Play(CurrentSequences.start, SharedSounds, finish);
    public void PlayShow(Action? finish = null) => Play(CurrentSequences.show, $"act-{SequenceId}", finish);

    public void PlayEnd(Action finish)
    {
        Play(CurrentSequences.end, SharedSounds, finish);
        if (CurrentSequences.end != null) Run(ReturnToTalkPlaces(CurrentSequences.end));
    }

    public void Pause() => CurrentSequences.Running?.Pause();
    public void Resume() => CurrentSequences.Running?.Resume();
    public void Stop() => CurrentSequences.Running?.Stop();

    ArbeitReelFlow GetShiftSequences(int id)
    {
        if (!m_reelList.TryGetValue(id, out var sequences)) m_reelList[id] = sequences = new();
        return sequences;
    }

    /// <summary>Plays a sequence with its sounds. A missing sequence counts as finished at once.</summary>
    void Play(ReelSequence? sequence, string soundTable, Action? finish)
    {
        Stop();
        if (sequence == null)
        {
            finish?.Invoke();
            return;
        }
        AddSoundData(GetSoundPath(soundTable), new Cues(), Tag);
        sequence.Finished = finish;
        sequence.Play();
    }

    IEnumerator ReturnToTalkPlaces(ReelSequence end)
    {
        while (end.Time < end.Duration - ApproachDuration) yield return null;
        for (var steps = MoveFigures(toTalkPlace: true); steps.MoveNext();)
            yield return null;
    }

    /// <summary>Moves the figures from the stage to their places for the talk, or back onto the stage.</summary>
    IEnumerator MoveFigures(bool toTalkPlace)
    {
        for (float time = 0; ; time += AppTime.deltaTime)
        {
            float progress = Math.Min(time / ApproachDuration, 1);
            float easedProgress = progress * progress * (3 - 2 * progress);
            float progressToTalkPlace = toTalkPlace ? easedProgress : 1 - easedProgress;
            for (int i = 0; i < m_figureParents.Length; i++)
                ArbeitMapMainCharactor.PlaceFigure(m_figureParents[i], i, progressToTalkPlace);
            if (progress >= 1) yield break;
            yield return null;
        }
    }
}
