namespace Quorel.Features.Outing;

/// <summary>Puts the map and the panel beside it together, and opens a new spot.</summary>
public sealed class OutingMapMain
{
    static Tag Tag => AppSceneOutingMap.TagName;

    readonly OutingMapEventData m_data;
    readonly OutingMapControl3D m_map;

    public OutingMapControlMain Panel { get; }
    public int SelectedSpot => (int)m_map.SelectedSpot.OutingSpot;

    public OutingMapMain(OutingMapEventData data, int? spot_id)
    {
        m_data = data;
        StaticMenu.Instance?.SetTitleBarText(Ot_Title01.Text(),
            data.IsEventEnd ? Ev_Title03_FlowText02.Text() : Ot_Title01_FlowText01.Text(),
            (data.IsEventEnd ? Ot_Title01_FlowText05 : Ot_Title01_FlowText02).Text(),
            data.IsEventEnd ? null : Ot_Title01_FlowText03.Text());
        m_map = AppUIManager.CreateInstance<OutingMapControl3D>(
            OutingMapResourceManager.Path_OutingSpotSel_Map(data.OutingMapId), App.UI.D3D, Tag);
        Panel = ScreenPage.Open<OutingMapControlMain>(OutingMapResourceManager.Path_OutingSpotSel,
            "", Tag, ScreenType.Acting_Main);
        Panel.Init(data);
        m_map.OnClickSpot = Panel.SetSpotData;
        m_map.Init(data, OutingMapSpotData.CreateCollection(data), spot_id);
        AppSceneOutingMap.AddBackWithSpot(data.EventId, SelectedSpot);
    }

    /// <summary>Brings in the panel, then starts the tutorial or opens a new spot.</summary>
    public IEnumerator Start(bool isTutorial)
    {
        yield return Wait.For(Panel.In);
        if (isTutorial)
        {
            OutingMapUtil.SaveAccessedEvent(m_data.EventId);
            TutorialMainManager.Instance?.InNavi(TutorialMainDef.ID.Outing_Lesson_1,
                static () => TutorialMainManager.Instance?.InCursor(
                    TutorialMainDef.CursorType.OutingLesson, onEndSpot: null));
        }
        else if (!m_data.IsEventEnd && m_map.NewestSpot is { IsNew: true } spot) yield return OpenSpot(spot);
    }

    /// <summary>
    /// Asks the server to open the spot, then announces the spot, and shows the reward and how the lock falls off.
    /// </summary>
    IEnumerator OpenSpot(OutingMapSpotData spot)
    {
        Api.Outing.Open.Response.Main? openAnswer = null;
        SysRequestOuting.Open(m_data.EventId, (int)spot.OutingSpot,
            SysRequest.Then(Calls.OutingOpen, answer => openAnswer = answer));
        while (openAnswer == null) yield return null;
        AppUICollider.On();
        var belt = AppUIManager.CreateInstance<OutingMapControlFront>(
            OutingMapResourceManager.Path_OutingSpotSel_ReleaseCutin, App.UI.Front, Tag);
        yield return belt.Cutin(m_data.SeasonId);
        belt.Object.Discard();
        AppUICollider.Off();
        yield return OutingMapDialogManager.InRewardItemDialog(openAnswer.outing_spot_open?.item_event_info);
        AppUICollider.On();
        yield return m_map.PlayReleaseEffect(OutingMapSpotData.CreateCollection(m_data), spot.OutingSpot);
        AppUICollider.Off();
    }
}
