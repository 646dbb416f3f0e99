using System.Collections;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Departures;
using Quorel.Features.Event;
using Quorel.Features.Mission;
using Quorel.Features.Tutorial;
using EventText = Quorel.Text.FixedStringAppStringEvent.ID;
using Words = Quorel.Text.FixedStringAppStringOutingSpotSel.ID;

namespace Quorel.Features.Outing;

/// <summary>Puts the map and the panel beside it together, and opens a new spot.</summary>
public sealed class OutingMapMain
{
    const string Tag = AppSceneOutingMap.TagName, Folder = "Prefab/UI/OutingSpotSel/";
    public const string PanelPath = Folder + "OutingSpotSel", CutinPath = Folder + "OutingSpotSel_ReleaseCutin", SpotPath = "Prefab/3D/OutingSpotSel/OutingSpotSel_Spot";

    readonly OutingMapEventData m_data;
    readonly OutingMapControl3D m_map;

    public OutingMapControlMain Panel { get; }
    public int SelectedSpot => (int)m_map.Selected.OutingSpot;

    public static string MapOf(int map_id) => $"Prefab/3D/OutingSpotSel/OutingSpotSel_Map{map_id:000}";
    public static string PictureOf(int map_id, Sys.OutingSpot spot) => $"Img/OutingSpot/OutingSpot_{map_id:000}{(char)('A' + (int)spot - 1)}.png";

    public static IEnumerable<string> Paths(OutingMapEventData data) =>
    [
        PanelPath, CutinPath, SpotPath, MapOf(data.OutingMapId),
        .. Enum.GetValues<Sys.OutingSpot>().Select(spot => PictureOf(data.OutingMapId, spot)),
        .. OutingMapLessonData.CreateList(data.ProgramId).Select(static lesson => SysMaster.GetProgramLessonObject(lesson.ProgramId, lesson.LessonId)).OfType<Comm.Core.Api.GenericObjects.Master.MProgramLessonObject>()
            .Select(ActingModeSelectItem.PictureOf),
    ];

    public OutingMapMain(OutingMapEventData data, int? spot_id)
    {
        m_data = data;
        StaticMenu.Instance?.SetTitleBarText(Say(Words.Ot_Title01), data.IsEventEnd ? SysString.GetEvent(EventText.Ev_Title03_FlowText02) : Say(Words.Ot_Title01_FlowText01),
            Say(data.IsEventEnd ? Words.Ot_Title01_FlowText05 : Words.Ot_Title01_FlowText02), data.IsEventEnd ? null : Say(Words.Ot_Title01_FlowText03));
        m_map = AppUIManager.CreateInstance(MapOf(data.OutingMapId), App.UI.D3D, Tag).First<OutingMapControl3D>()!;
        Panel = ScreenPage.Open<OutingMapControlMain>(PanelPath, "", Tag, ScreenType.Acting_Main);
        Panel.Init(data);
        m_map.OnClickSpot = Panel.SetSpotData;
        m_map.Init(data, OutingMapSpotData.CreateCollection(data), spot_id);
        AppSceneOutingMap.AddBackWithSpot(data.EventId, SelectedSpot);
    }

    static string Say(Words text) => SysString.GetOutingSpotSel(text) ?? "";

    /// <summary>The panel comes; then whatever is new.</summary>
    public IEnumerator Start(bool tutorial)
    {
        bool stands = false;
        Panel.In(() => stands = true);
        while (!stands) yield return null;
        if (tutorial)
        {
            OutingMapUtil.SaveAccessedEvent(m_data.EventId);
            TutorialMainManager.Instance?.InNavi(TutorialMainDef.ID.Outing_Lesson_1, static () => TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.OutingLesson, null));
        }
        else if (!m_data.IsEventEnd && m_map.Newest is { IsNew: true } spot) yield return Release(spot);
    }

    /// <summary>Asks the server to open it. The belt, the reward, and then its lock falls off.</summary>
    IEnumerator Release(OutingMapSpotData spot)
    {
        bool opened = false;
        SysRequestOuting.Open(m_data.EventId, (int)spot.OutingSpot, SysRequest.Then(() => opened = true));
        while (!opened) yield return null;
        AppUICollider.On();
        var belt = AppUIManager.CreateInstance(CutinPath, App.UI.Front, Tag).First<OutingMapControlFront>()!;
        yield return belt.Cutin(m_data.SeasonId);
        belt.Object.Discard();
        AppUICollider.Off();
        yield return UIDialogManager.ShowRewards(SysString.GetEvent(EventText.Ev_Dialog_Title18), ApiCommManager.Instance!.DataStoreReader.OutingOpen?.body?.outing_spot_open?.item_event_info, App.UI.Front, Tag);
        AppUICollider.On();
        yield return m_map.PlayReleaseEffect(OutingMapSpotData.CreateCollection(m_data), spot.OutingSpot);
        AppUICollider.Off();
    }

    /// <summary>What the points at a spot bring.</summary>
    public static void ShowRewards(OutingMapEventData data, Sys.OutingSpot spot)
    {
        var dialog = UIDialogManagerEvent.CreateGetEventRewardList(data.EventId, null, App.UI.Front, Tag);
        dialog.FinishOut += dialog.Object.Discard;
        dialog.InOutingMap(spot);
    }
}
