using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Mission;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The dialogs of an event's page. Each is made when it is first needed and stays until the player leaves.</summary>
public sealed partial class EventTopDialogManager
{
    const string Tag = AppSceneEventTop.TagName;
    static EventTopDialogManager? s_instance;

    UIDialogEventPtReward? m_nextRewardDialog;
    UIDialogSimple? m_allRewardGotDialog;
    UIDialogRewardList? m_rewardListDialog;
    UIDialogRewardStatus? m_campRewardCardDialog;

    public static EventTopDialogManager Instance => s_instance ??= new();

    /// <summary>The dialogs go with the page's things.</summary>
    public static void DeleteInstance() => s_instance = null;

    /// <param name="spot">The place of an outing whose points count.</param>
    public void InNextRewardDialog(MEventObject row, long points, ItemEventInfoObject item, int? spot = null)
    {
        bool season = HasUnits(row);
        string unit = SysString.GetEventUnitName(row.unit_name_id);
        string? title = row.event_type == (int)Sys.EventType.Petit ? Text(Words.Ev_Dialog_Title14) : season ? Text(Words.Ev_Dialog_Title03, Text(Words.Ev_GetNum)) : Text(Words.Ev_Dialog_Title01);
        string text = Text(row.event_type == (int)Sys.EventType.Petit ? Words.Ev_Dialog_Text14 : season ? Words.Ev_Dialog_Text03 : Words.Ev_Dialog_Text01,
            SysString.CreateSeparatedString(points), unit);
        m_nextRewardDialog ??= UIDialogManagerEvent.CreateGetRewardEventPt(title, null, App.UI.Front, Tag);
        if (spot is { } place) m_nextRewardDialog.In(text, row.event_id, place, item);
        else m_nextRewardDialog.In(row.event_type == (int)Sys.EventType.Camp ? row.event_id : null, text, item);
    }

    /// <param name="maxPoint">Where the last reward with a mark of its own lies. Behind it a few go round.</param>
    public void InAllRewardGotDialog(MEventObject row, int maxPoint)
    {
        string unit = SysString.GetEventUnitName(row.unit_name_id), most = SysString.CreateSeparatedString(maxPoint), loop = SysString.CreateSeparatedString(row.loop_interval_point ?? 0);
        string text = (Sys.EventType)row.event_type switch
        {
            Sys.EventType.Petit => Text(Words.Ev_Dialog_Text15, most, loop),
            Sys.EventType.Outing => Text(Words.Ev_Dialog_Text17),
            Sys.EventType.RevivalNormal or Sys.EventType.RevivalSeason => Text(Words.Ev_Dialog_Text26),
            _ => Text(Words.Ev_Dialog_Blank02, most, unit, loop, unit),
        };
        m_allRewardGotDialog ??= UIDialogManager.CreateSimple_Ok(UIDialog.Icon.Reward, Text(row.event_type == (int)Sys.EventType.Petit ? Words.Ev_Dialog_Title14 : Words.Ev_Dialog_Title01),
            text, _ => m_allRewardGotDialog!.Out(), App.UI.Front, Tag);
        m_allRewardGotDialog.In();
    }

    public void InRewardListDialogWithRank(int event_id, RewardTab tab = RewardTab.Point) =>
        ListOf(event_id).In(tab, ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body?.ranking_border_info);

    /// <summary>For events in which nobody has a place.</summary>
    public void InRewardListDialogWithoutRank(int event_id, RewardTab tab) => ListOf(event_id).In(tab, null);

    public void InRewardListDialogRevivalWithRank(int event_id) => ListOf(event_id).InRevivalEvent(event_id);

    UIDialogRewardList ListOf(int event_id) => m_rewardListDialog ??= UIDialogManagerEvent.CreateGetEventRewardList(event_id, null, App.UI.Front, Tag);

    /// <summary>How far the card of a camp is.</summary>
    public void InCampRewardCardDialog(int event_id)
    {
        m_campRewardCardDialog ??= UIDialogManagerEvent.CreateDialogRewardStatus(App.UI.Front, Tag);
        m_campRewardCardDialog.In(event_id, null);
    }

    static bool HasUnits(MEventObject row) => row.event_type is (int)Sys.EventType.Season or (int)Sys.EventType.RevivalSeason;
    static string Text(Words text, params object?[] args) => string.Format(SysString.GetEvent(text) ?? "", args);
}
