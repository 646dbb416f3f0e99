using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Cutscene;
using Quorel.Features.Outing;
using Quorel.Features.Theater.Show;

namespace Quorel.Outside;

/// <summary>
/// Plays a list of an outing's timelines, for developers: one after another, each with others beside it. It begins when
/// the component is added. Missing tables are skipped.
/// </summary>
public sealed class OutingMainTimelineManager : TimelineBaseManager<OutingMainTimelineManager>
{
    static readonly Tag Tag = new("OutingMainWork");

    /// <summary>The characters for whom the timelines may play voices.</summary>
    static readonly int[] s_charaIds = [1, 2, 3, 4, 5, 6];

    /// <summary>An object that is found again by its path after it has been replaced.</summary>
    public sealed class TimelineObject
    {
        public SceneObject? obj;
        public string path = "";

        internal void FindObject() => (obj, path) = ObjectPaths.Resolve(obj, path);
    }

    /// <summary>A timeline and those beside it. They are only played if the flag is set.</summary>
    public sealed class TimelineAssetInfo
    {
        public string comment = "";
        public bool isPlay;
        public DirectorHelper? mainDirector;
        public DirectorHelper[] subDirector = [];

        public DirectorHelperManager? MainDirectorHelper { get; private set; }

        /// <summary>Plays the timelines beside the main one.</summary>
        public DirectorHelperManager? SubDirectorHelper { get; private set; }

        /// <summary>The length of the timeline that plays, in frames.</summary>
        public int CurrentMainDirectorAllFrame => ToFrame(MainDirectorHelper?.CurrentDirector?.Duration);
        public int CurrentMainDirectorFrame => ToFrame(MainDirectorHelper?.CurrentDirector?.VirtualTime);

        public void Play(Action? onFinish, Action<bool>? applicationOnPause)
        {
            MainDirectorHelper?.Play(onFinish, applicationOnPause);
            SubDirectorHelper?.Play(onFinish: null, applicationOnPause);
        }

        public void Pause()
        {
            MainDirectorHelper?.Pause();
            SubDirectorHelper?.Pause();
        }

        public void Resume()
        {
            MainDirectorHelper?.Resume();
            SubDirectorHelper?.Resume();
        }

        internal void Prepare(SceneObject parent)
        {
            MainDirectorHelper = DirectorHelperManager.CreateManager(parent, tagName: default);
            SubDirectorHelper = DirectorHelperManager.CreateManager(parent, tagName: default);
            if (mainDirector != null) MainDirectorHelper.Add(mainDirector);
            SubDirectorHelper.Add(subDirector);
        }

        static int ToFrame(double? seconds) => (int)((seconds ?? 0) * OutingMainTimeline.FrameRate);
    }

    public TimelineEmoIconAsset? m_emoIconFile;
    public TimelineSoundAsset? m_soundFile;
    public TimelineVoiceAsset? m_voiceFile;
    public TimelineMessageInfoAsset? m_messageInfoFile;
    public TimelineMessageDataAsset? m_messageDataFile;
    public TimelineObject[] m_charactorObjs = [];
    public TimelineObject? m_linkBaloonObj;
    public TimelineAssetInfo[] m_timelineAssetInfo = [];
    int m_currentMainTimelineNum;

    /// <summary>The timeline that plays, with those beside it; null when all are over.</summary>
    public TimelineAssetInfo? CurrentTimelineAssetInfo { get; private set; }

    protected override void onAwake()
    {
        base.onAwake();
        foreach (var info in m_timelineAssetInfo) if (info.isPlay) info.Prepare(Object);
        SelectPlayedTimelineFrom(0);
    }

    protected override void Begin() => Run(SetUp());

    protected override void Tick(float step)
    {
        foreach (var figure in m_charactorObjs) figure.FindObject();
        m_linkBaloonObj?.FindObject();
    }

    IEnumerator SetUp()
    {
        SetTagName(Tag);
        SetSdChrObject([.. m_charactorObjs.Select(static figure => figure.obj)]);
        AddEmoIconData(m_emoIconFile);
        AddSoundData(m_soundFile, new PerformanceTimelineCueSound());
        AddVoiceData(s_charaIds, m_voiceFile, new PerformanceTimelineCueVoice());
        AddMessageInfoData(m_messageInfoFile);
        AddMessageData(m_messageDataFile);
        if (m_linkBaloonObj?.obj is { } link) SetLinkBalloon(link);
        yield return null;
        PlayCurrent();
    }

    /// <summary>Chooses the first timeline that is set to play, from this index on.</summary>
    void SelectPlayedTimelineFrom(int firstIndex)
    {
        m_currentMainTimelineNum = Array.FindIndex(m_timelineAssetInfo, firstIndex, static info => info.isPlay);
        bool areAllOver = m_currentMainTimelineNum < 0;
        CurrentTimelineAssetInfo = areAllOver ? null : m_timelineAssetInfo[m_currentMainTimelineNum];
    }

    void PlayCurrent() => CurrentTimelineAssetInfo?.Play(PlayNext, OnPause);

    void PlayNext()
    {
        SelectPlayedTimelineFrom(m_currentMainTimelineNum + 1);
        PlayCurrent();
    }

    void OnPause(bool isInBackground)
    {
        if (isInBackground) CurrentTimelineAssetInfo?.Pause();
        else CurrentTimelineAssetInfo?.Resume();
    }
}
