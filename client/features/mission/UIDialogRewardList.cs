/*
 * Opens the list of an event's rewards on the tab that the caller needs. Init names the event and
 * comes first; the public ways in then differ in what they prepare, and all end in Open.
 */
namespace Quorel.Features.Mission;

/// <summary>Everything that an event gives: for points, and for places in its ranking.</summary>
public sealed class UIDialogRewardList : UIDialog
{
    int m_current_event_id;
    UIDialogRewardListScrollMain Main => ui!.FindFirst<UIDialogRewardListScrollMain>()!;

    public void Init(int eventID, Tag tagName)
    {
        m_current_event_id = eventID;
        Main.Init(eventID, tagName);
        if (SysMaster.GetEventObjectPassEventId(eventID)?.event_type == (int)Sys.EventType.Petit)
            SetTitleText(Ev_Dialog_Title15.Text());
    }

    /// <param name="rankingBorderInfoObject">The points that each place asks for now; null for events without a
    /// ranking.</param>
    public void In(RewardTab rewardTab, RankingBorderInfoObject[]? rankingBorderInfoObject,
        ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        // Set before Open, so that the points are there when the tab is shown. Null becomes an
        // empty array.
        Main.Body = rankingBorderInfoObject ?? [];
        Open(rewardTab, spot: null, finishDel, updateDel);
    }

    /// <summary>
    /// The spot travels as a number beside the tab; the other ways in pass null for it.
    /// </summary>
    public void InOutingMap(Sys.OutingSpot spot, ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null) =>
        Open(RewardTab.PointOutingMap, (int)spot, finishDel, updateDel);

    public void InRevivalEvent(int event_id, ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        // The content is built again only for another event: after Init with 5, a call with 5 goes
        // straight to Open, and one with 6 runs Init first.
        if (event_id != m_current_event_id) Init(event_id, TagName);
        Open(RewardTab.Revival, spot: null, finishDel, updateDel);
    }

    void Open(RewardTab tab, int? spot, ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        // The dialog is opened first, then its content switches to the tab.
        In(finishDel, updateDel);
        Main.Show(tab, spot);
    }
}
