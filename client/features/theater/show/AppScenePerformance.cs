using StartAnswer = Comm.Core.Api.Theater.Start.Response.Main;

namespace Quorel.Features.Theater.Show;

/// <summary>The screen that shows a play, up to its rewards. The server has settled the outcome before.</summary>
[ScreenOf(AppSceneType.SceneType.Performance)]
public sealed class AppScenePerformance()
    : AppScene<AppScenePerformance>(TagName, Texts.ShowMain, Texts.Event, Texts.D_EventPointName)
{
    public static readonly Tag TagName = new("Performance");

    PerformanceLoadManager m_loadManager = null!;

    public PerformanceSceneData SceneData { get; private set; } = new();
    public PerformanceEvent Event { get; private set; } = null!;
    public PerformanceDataManager DataManager { get; private set; } = null!;
    public PerformanceMain Main => m_loadManager.Main;
    public PerformanceStageAllMain StageAll => m_loadManager.StageAll;
    public PerformanceResultMain Result { get; private set; } = null!;
    public TouchScreen TouchScreen { get; private set; } = null!;

    /// <param name="cardIdList">The six cards of the cast, in the order of the roles.</param>
    /// <param name="prev_event_point">The player's event points from before the server was asked to start the
    /// play.</param>
    public static void Open(int program_id, int theater_id,
        List<int> cardIdList, StartAnswer? response, long prev_event_point) =>
            AppSceneManager.Next(ScreenType.Acting_Performance_Game, ("program_id", program_id),
                ("theater_id", theater_id), ("cardIdList", cardIdList), ("response", response),
                ("prev_event_point", prev_event_point));

    protected override void onAwake() =>
        Object.Add<TouchManager>().Object.Add<PerformanceTimeManager>().Object.Add<PerformanceReelManager>();

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        SceneData = PerformanceSceneData.Of(args);
        Event = new PerformanceEvent(SceneData); // its points
    }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定");
    public override void FromBack(int shownId) => App.Assert("FromBackが未設定");

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(SysSound.GeResultSe(), TagName);
        SysDownload.CreateGetRewardEventPt(Event.GetAchievementList(), TagName);
        DataManager = new(SceneData.theaterId, SceneData.cardIdList, TagName);
        // The play's files were already downloaded while the player chose the cast. This page's tag keeps them now that
        // the casting page has gone.
        for (var steps = DataManager.Download.All(static () => { }); steps.MoveNext();) yield return null;
    }

    public override IEnumerator Init()
    {
        Event.Init();
        AppCueSheetManager.LoadSheet(SysSound.GeResultSe());
        AppIdleTimerDisabled.On();
        StaticMenu.Instance?.BgOff();
        m_loadManager = DataManager.Load(Object);
        for (var steps = m_loadManager.Setting(); steps.MoveNext();) yield return null;
        Main.Create();
        yield return null;
        Result = AppUIManager.CreateInstance<PerformanceResultMain>(PerformanceData.PathResult, App.UI.Footer, TagName);
        TouchScreen = AppUIManager.CreateInstance<TouchScreen>(PerformanceData.PathTouchScreen, App.UI.Front, TagName);
        Result.Object.Active = TouchScreen.Object.Active = false;
        yield return null;
        var reels = PerformanceReelManager.Instance!;
        reels.SetPerformanceTimeEvent(PerformanceTimeManager.Instance!.SetLength);
        reels.Play();
        reels.Pause();
        yield return null;
    }

    public override void UpdateStart() => Main.OnStart();

    public override void UnloadResource()
    {
        PerformanceReelManager.Instance?.Stop();
        AppIdleTimerDisabled.Off();
        StaticMenu.Instance?.BgOn();
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GeResultSe().cueSheetName);
        base.UnloadResource();
    }
}

/// <summary>The data that the screens of a play hand to each other.</summary>
public sealed class PerformanceSceneData
{
    public int programId = 1, theaterId = 1;
    public int[] cardIdList = [];

    /// <summary>The server's answer to the start of the play.</summary>
    public StartAnswer? response;
    public long prevEventPoint;

    public static PerformanceSceneData Of(Dictionary<string, object?>? args)
    {
        var sceneData = new PerformanceSceneData();
        if (args == null) return sceneData;
        sceneData.programId = args.GetValueOrDefault("program_id") as int? ?? sceneData.programId;
        sceneData.theaterId = args.GetValueOrDefault("theater_id") as int? ?? sceneData.theaterId;
        sceneData.cardIdList = [.. args.GetValueOrDefault("cardIdList") as List<int> ?? []];
        sceneData.response = args.GetValueOrDefault("response") as StartAnswer;
        sceneData.prevEventPoint = args.GetValueOrDefault("prev_event_point") as long? ?? 0;
        return sceneData;
    }
}

/// <summary>The event points that a play has brought.</summary>
public sealed class PerformanceEvent
{
    readonly Comm.Core.Api.GenericObjects.Master.MEventObject? m_eventRow;
    readonly PerformanceSceneData m_sceneData;

    public PerformanceEvent(PerformanceSceneData sceneData)
    {
        m_sceneData = sceneData;
        m_eventRow = SysMaster.GetEventObject(sceneData.programId);
        HavePtPrev = sceneData.prevEventPoint;
        HavePt = m_eventRow == null ? 0 : SysUser.GetEventPoint(m_eventRow.event_id);
    }

    public long HavePt { get; }
    public long HavePtPrev { get; }

    /// <summary>The points that the play has brought. Never negative, although some may have been spent.</summary>
    public long GetPt => Math.Max(0, HavePt - HavePtPrev);
    public int BoostPt => m_sceneData.response?.boost_event_point ?? 0;
    public string PointName { get; private set; } = "";
    public string BoostPointText { get; private set; } = "";

    /// <summary>Whether the play has brought event points. After an event its plays go on, but bring none.</summary>
    public bool IsEvent =>
        GetPt > 0 && SysMaster.GetProgramObject(m_sceneData.programId)?.program_type == (int)Sys.ProgramType.Event;

    /// <summary>The rewards that the player has reached with the points.</summary>
    public ItemEventInfoObject[] GetAchievementList() =>
        m_sceneData.response?.event_point_achievement?.item_event_info ?? [];

    /// <summary>Reads the names of the points, for which the screen's texts must have been loaded.</summary>
    public void Init()
    {
        if (m_eventRow == null) return;
        PointName = SysString.GetEventPointName(m_eventRow.event_point_name_id);
        if (BoostPt > 0)
            BoostPointText = Common.ResultBoost.Text(BoostPt, SysString.GetEventUnitName(m_eventRow.unit_name_id));
    }
}
