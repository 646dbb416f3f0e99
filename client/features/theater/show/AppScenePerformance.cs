using Started = Comm.Core.Api.Theater.Start.Response.Main;

namespace Quorel.Features.Theater.Show;

/// <summary>A play, from the first curtain to the reward. The server has settled everything before it begins.</summary>
[ScreenOf(AppSceneType.SceneType.Performance)]
public sealed class AppScenePerformance()
    : AppScene<AppScenePerformance>(TagName, Texts.ShowMain, Texts.Event, Texts.D_EventPointName)
{
    public static readonly Tag TagName = new("Performance");

    PerformanceLoadManager m_load = null!;

    public PerformanceSceneData SceneData { get; private set; } = new();
    public PerformanceEvent Event { get; private set; } = null!;
    public PerformanceDataManager DataManager { get; private set; } = null!;
    public PerformanceMain Main => m_load.Main;
    public PerformanceStageAllMain StageAll => m_load.StageAll;
    public PerformanceResultMain Result { get; private set; } = null!;
    public TouchScreen TouchScreen { get; private set; } = null!;

    /// <param name="cardIdList">The six of the cast.</param>
    /// <param name="prev_event_point">The player's points before the start was asked for.</param>
    public static void Open(int program_id, int theater_id, List<int> cardIdList, Started? response,
        long prev_event_point) =>
            AppSceneManager.Next(ScreenType.Acting_Performance_Game, ("program_id", program_id),
                ("theater_id", theater_id), ("cardIdList", cardIdList), ("response", response),
                ("prev_event_point", prev_event_point));

    protected override void onAwake() =>
        Object.Add<TouchManager>().Object.Add<PerformanceTimeManager>().Object.Add<PerformanceReelManager>();

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        SceneData = PerformanceSceneData.Of(args);
        Event = new(SceneData);
    }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定");
    public override void FromBack(int enumId) => App.Assert("FromBackが未設定");

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(SysSound.GeResultSe(), TagName);
        SysDownload.CreateGetRewardEventPt(Event.GetAchievementList(), TagName);
        DataManager = new(SceneData.theaterId, SceneData.cardIdList, TagName);
        // All of it is on the device since the play was cast; the tag keeps it there.
        for (var all = DataManager.Download.All(static () => { }); all.MoveNext();) yield return null;
    }

    public override IEnumerator Init()
    {
        Event.Init();
        var counting = SysSound.GeResultSe();
        AppCueSheetManager.Instance?.addCueSheetList(counting.cueSheetName, false, counting.cueSheetPath);
        AppIdleTimerDisabled.On();
        StaticMenu.Instance?.BgOff();
        m_load = DataManager.Load(Object);
        for (var stage = m_load.Setting(); stage.MoveNext();) yield return null;
        Main.Create();
        yield return null;
        Result = AppUIManager.CreateInstance<PerformanceResultMain>(PerformanceData.PathResult, App.UI.Footer, TagName);
        TouchScreen = AppUIManager.CreateInstance<TouchScreen>(PerformanceData.PathTouchScreen, App.UI.Front, TagName);
        (Result.Object.Active, TouchScreen.Object.Active) = (false, false);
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

/// <summary>What the screens of a play tell each other.</summary>
public sealed class PerformanceSceneData
{
    public int programId = 1, theaterId = 1;
    public int[] cardIdList = [];

    /// <summary>What the server said to the start of the play.</summary>
    public Started? response;
    public long prevEventPoint;

    public static PerformanceSceneData Of(Dictionary<string, object?>? args)
    {
        var data = new PerformanceSceneData();
        if (args == null) return data;
        data.programId = args.GetValueOrDefault("program_id") as int? ?? data.programId;
        data.theaterId = args.GetValueOrDefault("theater_id") as int? ?? data.theaterId;
        data.cardIdList = [.. args.GetValueOrDefault("cardIdList") as List<int> ?? []];
        data.response = args.GetValueOrDefault("response") as Started;
        data.prevEventPoint = args.GetValueOrDefault("prev_event_point") as long? ?? 0;
        return data;
    }
}

/// <summary>The event points that a play has brought.</summary>
public sealed class PerformanceEvent
{
    readonly Comm.Core.Api.GenericObjects.Master.MEventObject? m_row;
    readonly PerformanceSceneData m_sceneData;

    public PerformanceEvent(PerformanceSceneData sceneData)
    {
        (m_sceneData, m_row) = (sceneData, SysMaster.GetEventObject(sceneData.programId));
        (HavePtPrev, HavePt) = (sceneData.prevEventPoint, m_row == null ? 0 : SysUser.GetEventPoint(m_row.event_id));
    }

    public long HavePt { get; }
    public long HavePtPrev { get; }

    /// <summary>Points may have been spent meanwhile.</summary>
    public long GetPt => Math.Max(0, HavePt - HavePtPrev);
    public int BoostPt => m_sceneData.response?.boost_event_point ?? 0;
    public string PointName { get; private set; } = "";
    public string BoostPointText { get; private set; } = "";

    /// <summary>The play counted for an event. For some days after that it goes on, and brings no points.</summary>
    public bool IsEvent =>
        GetPt > 0 && SysMaster.GetProgramObject(m_sceneData.programId)?.program_type == (int)Sys.ProgramType.Event;

    /// <summary>What the points have reached.</summary>
    public ItemEventInfoObject[] GetAchievementList() =>
        m_sceneData.response?.event_point_achievement?.item_event_info ?? [];

    /// <summary>Once the texts are there.</summary>
    public void Init()
    {
        if (m_row == null) return;
        PointName = SysString.GetEventPointName(m_row.event_point_name_id);
        if (BoostPt > 0) BoostPointText =
            Common.ResultBoost.Text(BoostPt, SysString.GetEventUnitName(m_row.unit_name_id));
    }
}
