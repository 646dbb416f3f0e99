/*
 * Builds the outing map's screen and runs its opening sequence. The constructor creates the map
 * and the panel and ties them together by a callback, so that each newly chosen stamp fills the
 * panel. Start comes after it, as a coroutine: it brings in the panel, then hands over to either
 * the tutorial or OpenSpot. The spot data are immutable snapshots, so OpenSpot builds a new
 * collection once the server has answered.
 */
namespace Quorel.Features.Outing;

/// <summary>Puts the map and the panel beside it together, and opens a new spot.</summary>
public sealed class OutingMapMain
{
    static Tag Tag => AppSceneOutingMap.TagName;

    readonly OutingMapEventData m_outingData;
    readonly OutingMapControl3D m_map;

    public OutingMapControlMain Panel { get; }
    public int SelectedSpot => (int)m_map.SelectedSpot.OutingSpot;

    public OutingMapMain(OutingMapEventData outingData, int? spot_id)
    {
        m_outingData = outingData;
        StaticMenu.Instance?.SetTitleBarText(Ot_Title01.Text(),
            outingData.IsEventEnd ? Ev_Title03_FlowText02.Text() : Ot_Title01_FlowText01.Text(),
            (outingData.IsEventEnd ? Ot_Title01_FlowText05 : Ot_Title01_FlowText02).Text(),
            outingData.IsEventEnd ? null : Ot_Title01_FlowText03.Text());
        m_map = AppUIManager.CreateInstance<OutingMapControl3D>(
            OutingMapResourceManager.Path_OutingSpotSel_Map(outingData.OutingMapId), App.UI.D3D, Tag);
        Panel = ScreenPage.Open<OutingMapControlMain>(OutingMapResourceManager.Path_OutingSpotSel,
            "", Tag, ScreenType.Acting_Main);
        // Must precede the map's Init, since SetSpotData needs the event data and the
        // CurrentSelect that are set here.
        Panel.Init(outingData);
        m_map.OnClickSpot = Panel.SetSpotData;
        // Init selects a spot and thereby calls OnClickSpot at once, which gives the panel its
        // first content. SelectedSpot can be read only after this.
        m_map.Init(outingData, OutingMapSpotData.CreateCollection(outingData), spot_id);
        AppSceneOutingMap.AddBackWithSpot(outingData.EventId, SelectedSpot);
    }

    /// <summary>Brings in the panel, then starts the tutorial or opens a new spot.</summary>
    public IEnumerator Start(bool isTutorial)
    {
        yield return Wait.For(Panel.In);
        if (isTutorial)
        {
            // In a tutorial run a new spot isn't opened: it keeps the status New and still looks
            // locked.
            OutingMapUtil.SaveAccessedEvent(m_outingData.EventId);
            TutorialMainManager.Instance?.InNavi(TutorialMainDef.ID.Outing_Lesson_1,
                static () => TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.OutingLesson));
        }
        else if (!m_outingData.IsEventEnd && m_map.NewestSpot is { IsNew: true } newSpot)
            yield return OpenSpot(newSpot);
    }

    /// <summary>
    /// Asks the server to open the spot, then announces the spot, and shows the reward and how the lock falls off.
    /// </summary>
    IEnumerator OpenSpot(OutingMapSpotData spot)
    {
        Api.Outing.Open.Response.Main? openAnswer = null;
        // The answer arrives in a callback, so the loop below waits frame by frame; nothing is
        // announced before the request has succeeded.
        SysRequestOuting.Open(m_outingData.EventId, (int)spot.OutingSpot,
            SysRequest.OnSuccess(Calls.OutingOpen, answer => openAnswer = answer));
        while (openAnswer == null) yield return null;
        AppUICollider.BlockTouches();
        var announcement = AppUIManager.CreateInstance<OutingMapControlFront>(
            OutingMapResourceManager.Path_OutingSpotSel_ReleaseCutin, App.UI.Front, Tag);
        yield return announcement.Cutin(m_outingData.SeasonId);
        announcement.Object.Discard();
        // Touches are let through again for the reward dialog, then blocked for the release
        // effect. Each block needs its own unblock.
        AppUICollider.UnblockTouches();
        yield return OutingMapDialogManager.InRewardItemDialog(openAnswer.outing_spot_open?.item_event_info);
        AppUICollider.BlockTouches();
        yield return m_map.PlayReleaseEffect(OutingMapSpotData.CreateCollection(m_outingData), spot.OutingSpot);
        AppUICollider.UnblockTouches();
    }
}
