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
                static one => one is { IsPlaying: true } or { IsPaused: true, IsFinished: false });
    }

    sealed class Cues : ReelCueSoundBase;

    static Tag Tag => AppSceneArbeit.TagName;
    const string Tables = "DataAsset/Performance/ReelFiles/", Icons = Tables + "EmoIcon/EmoIcon_001.asset",
        Balloons = Tables + "MessageInfo/MessageInfo_001.asset";

    /// <summary>The name of the object on the stage that holds the figures.</summary>
    const string View = "ctrlScaleObj";

    /// <summary>The seconds in which the figures come to the front, or go back to the stage.</summary>
    const float Nearing = 0.6f;

    readonly Dictionary<int, ArbeitReelFlow> m_reelList = [];
    SceneObject m_stage = null!;
    SceneObject[] m_links = [];

    public int SequenceId { get; private set; }

    ArbeitReelFlow Flow => Of(SequenceId);

    static string SoundsOf(string scene) => $"{Tables}CRI/Sound/shifts_{scene}.asset";
    static string WordsOf(int sequenceId) => $"{Tables}MessageData/shifts_act-{sequenceId}.asset";

    /// <summary>The tables that name the signs and balloons, whose paths are in <see cref="Paths"/>.</summary>
    public static readonly string[] TablePaths = [Icons, Balloons];

    /// <summary>The paths of everything that may be played at the places of an area.</summary>
    public static IEnumerable<string> Paths(ArbeitDataAsset level) =>
    [
        .. (AppResourceManager.Load<ReelEmoIconAsset>(Icons, Tag)?.Filled ?? []).Select(static row => row.filePath),
        .. (AppResourceManager.Load<ReelMessageInfoAsset>(Balloons, Tag)?.Filled ?? [])
            .Select(static row => row.filePath),
        SoundsOf("common"),
        .. level.reelRateList.SelectMany(static place => place.rateData).Where(static row => row.rate > 0)
            .Select(static row => row.sequenceId).Distinct()
            .SelectMany(static id => (string[]) [AppSceneArbeit.Path.GetSeqAct01(id),
                AppSceneArbeit.Path.GetSeqAct02(id), AppSceneArbeit.Path.GetSeqAct03(id), SoundsOf($"act-{id}"),
                WordsOf(id)]),
        .. level.reelPathList.SelectMany(static sequence => sequence.dataList)
            .Select(static thing => thing.resourcePath),
    ];

    public void SetCurrentSequenceId(int id, SceneObject stage) => (SequenceId, m_stage) = (id, stage);
    public void SetReelSequenceStart(SceneObject sequence, int id) => Of(id).start = GetReelSequence(sequence, null);
    public void SetReelSequenceShow(SceneObject sequence, int id) => Of(id).show = GetReelSequence(sequence, null);
    public void SetReelSequenceEnd(SceneObject sequence, int id) => Of(id).end = GetReelSequence(sequence, null);

    /// <summary>Puts the two figures onto the stage. They move there from their places for the talk.</summary>
    public void Enter(ArbeitMapMainCharactor pair, SceneObject linkBalloon)
    {
        m_links = [.. pair.Figures.Select((figure, i) =>
        {
            var link = new SceneObject($"Link{i + 1}", m_stage.Named(View)!);
            figure.Object.PutUnder(link, Keep.Nothing);
            return link;
        })];
        SetSdChrObject([.. pair.Figures.Select(static figure => figure.Object)]);
        FollowFigures().LookAt(m_stage);
        SetLinkBalloon(linkBalloon);
        AddEmoIconData(Icons, Tag);
        AddMessageInfoData(Balloons, Tag);
        SetMessageData(WordsOf(SequenceId), Tag);
        Run(Near(1, 0));
    }

    public void PlayStart(Action finish) => Play(Flow.start, "common", finish);
    public void PlayShow(Action? finish = null) => Play(Flow.show, $"act-{SequenceId}", finish);

    public void PlayEnd(Action finish)
    {
        Play(Flow.end, "common", finish);
        if (Flow.end != null) Run(ComeUp(Flow.end));
    }

    public void Pause() => Flow.Running?.Pause();
    public void Resume() => Flow.Running?.Resume();
    public void Stop() => Flow.Running?.Stop();

    ArbeitReelFlow Of(int id)
    {
        if (!m_reelList.TryGetValue(id, out var flow)) m_reelList[id] = flow = new();
        return flow;
    }

    /// <summary>Plays a sequence with its sounds. A missing sequence counts as finished at once.</summary>
    void Play(ReelSequence? sequence, string sounds, Action? finish)
    {
        Stop();
        if (sequence == null)
        {
            finish?.Invoke();
            return;
        }
        AddSoundData(SoundsOf(sounds), new Cues(), Tag);
        sequence.Finished = finish;
        sequence.Play();
    }

    IEnumerator ComeUp(ReelSequence end)
    {
        while (end.Time < end.Seconds - Nearing) yield return null;
        for (var near = Near(0, 1); near.MoveNext();) yield return null;
    }

    /// <summary>Moves the figures between the stage, which is 0, and their places for the talk, which is 1.</summary>
    IEnumerator Near(float from, float to)
    {
        for (float time = 0; ; time += AppTime.deltaTime)
        {
            float way = Math.Min(time / Nearing, 1), near = from + (to - from) * way * way * (3 - 2 * way);
            for (int i = 0; i < m_links.Length; i++) ArbeitMapMainCharactor.Stand(m_links[i], i, near);
            if (way >= 1) yield break;
            yield return null;
        }
    }
}
