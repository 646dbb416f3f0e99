using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Quorel.Features.Lesson;

namespace Quorel.Features.Outing;

/// <summary>
/// The map of an outing event: four spots, the lesson at each, and the outing that leaves from one of them.
/// </summary>
[ScreenOf(AppSceneType.SceneType.OutingMap)]
public sealed class AppSceneOutingMap()
    : AppScene<AppSceneOutingMap>(TagName, Texts.Event, Texts.Acting, Texts.D_Lesson, Texts.D_Program,
        Texts.D_Performance, Texts.D_EventPointName, Texts.OutingSpotSel)
{
    public static readonly Tag TagName = new("OutingMap");
    const string EventIdKey = "event_id", SpotIdKey = "spot_id";

    AppSceneType.SceneType m_previousScene;
    OutingMapMain? m_main;

    /// <summary>The spot to show first, if the screen that opened the map named one.</summary>
    public int? SpecifiedSpotId { get; private set; }

    /// <summary>The event; null when the caller named none and there is no outing event.</summary>
    public OutingMapEventData? EventData { get; private set; }

    /// <summary>Whether this is the player's first visit to this event's map.</summary>
    public bool IsTutorial { get; private set; }

    /// <param name="spot_id">The spot to show first; when null, the spot that the player most likely came for.</param>
    public static void Open(int event_id, int? spot_id = null) =>
        AppSceneManager.Next(ScreenType.Acting_OutingMap, (EventIdKey, event_id), (SpotIdKey, spot_id));

    /// <summary>Adds the map, with this spot chosen, to the screens that the back button returns to.</summary>
    public static void AddBackWithSpot(int event_id, int spot_id) =>
        StaticMenu.Instance?.AddBack(OutingMapUtil.GetEventSpotID(event_id, spot_id), ScreenType.Acting_OutingMap);

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        SetInitData(args?.GetValueOrDefault(EventIdKey) as int? ?? 0, args?.GetValueOrDefault(SpotIdKey) as int?);
    public override void FromBack(int shownId) =>
        SetInitData(OutingMapUtil.GetEventIdFrom(shownId), OutingMapUtil.GetSpotIdFrom(shownId));
    public override void FromJump(ScreenType screen) => SetInitData(event_id: 0, spot_id: null);

    void SetInitData(int event_id, int? spot_id)
    {
        SpecifiedSpotId = spot_id;
        m_previousScene = AppSceneManager.CurrentScene;
        var row = SysMaster.GetEventObjectPassEventId(event_id) ?? (SysMaster.Instance.m_event ?? [])
            .LastOrDefault(static eventRow => eventRow.event_type == (int)Sys.EventType.Outing);
        if (row == null) return;
        EventData = new(row);
        IsTutorial = !EventData.IsEventEnd && OutingMapUtil.LoadAccessedEvent() < EventData.EventId
            && SysUser.GetEventPoint(EventData.EventId) == 0;
    }

    public override IEnumerator DownloadResource()
    {
        if (EventData is not { } outingData) yield break;
        // The event has ended since the player came in. The server creates the free outing only when asked for the
        // program.
        if (outingData.IsEventEnd && SysUser.GetProgramOutingObject(outingData.ProgramId, isEventEnd: true) == null)
        {
            bool hasAnswer = false;
            SysRequestActing.SelectProgram(outingData.ProgramId, _ => hasAnswer = true);
            while (!hasAnswer) yield return null;
        }
        OutingMapResourceManager.DownloadResource(outingData, TagName);
        if (IsTutorial) TutorialMainManager.DownloadResource();
        yield return null;
    }

    public override IEnumerator Init()
    {
        if (EventData is not { } outingData) yield break;
        AppUICollider.BlockTouches();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        StaticMenu.Instance?.BgOff();
        AppCueSheetManager.LoadSheet(SysSound.GetOutingSe());
        if (m_previousScene != AppSceneType.SceneType.Acting)
        {
            StaticMenu.Instance?.ClearBack();
            StaticMenu.Instance?.AddBack(outingData.EventId, ScreenType.Mypage_EventTop);
        }
        m_main = new(outingData, SpecifiedSpotId);
        yield return null;
        if (!IsTutorial) yield break;
        TutorialMainManager.Create();
        TutorialMainManager.Init();
    }

    public override void UpdateStart()
    {
        AppUICollider.UnblockTouches();
        if (m_main != null) Run(m_main.Start(IsTutorial));
        else AppSceneActing.Open();
    }

    public override void UnloadResource()
    {
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetOutingSe().cueSheetName);
        if (IsTutorial) TutorialMainManager.UnloadResource();
        StaticMenu.Instance?.BgOn();
        base.UnloadResource();
    }

    public static void PlaySound(string cue) =>
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetOutingSe().cueSheetName)?.playSe(cue);

    /// <summary>Opens the screen where the player casts the outing.</summary>
    public void NextDigestTop(int program_id, int outing_id, int spot_id) =>
        m_main!.Panel.Leave(() => AppSceneDigest.Open(program_id, outing_id, spot_id));

    /// <summary>
    /// Opens a spot's lesson. If this lesson was left unfinished, it is resumed; another one has to be given up first.
    /// </summary>
    public void NextLessonTop(int program_id, int lesson_id)
    {
        if (IsTutorial) AppSceneActing.RemoveTutorialLight();
        if (ActingUtil.ContinueObject is not { } waitingLesson) OpenLesson();
        else if (waitingLesson == (program_id, lesson_id)) ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game);
        else
            ActingDialogManager.InStopLessonDialog(waitingLesson.Program, waitingLesson.Lesson, OpenLesson,
                ActingUtil.Next_Acting_Lesson_Game, TagName);

        void OpenLesson() => m_main!.Panel.Leave(() =>
        {
            AddBackWithSpot(EventData!.EventId, m_main.SelectedSpot);
            AppSceneLessonUnitSel.Open(program_id, lesson_id);
        });
    }
}
