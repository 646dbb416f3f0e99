/*
 * Opens the dialogs about rewards for the buttons of an event's page, which reach it through
 * Instance. The dialogs for the next reward, the reward list and the camp's card are kept in
 * fields and reused, while the notices that all rewards are reached go through ConfirmAllRewards
 * and are not kept. The variants for the kinds of events differ only in title, text and the values
 * they pass to In. After DeleteInstance the next use of Instance starts with empty fields, so no
 * dialog of the old page is opened again.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>
/// The dialogs of an event's page. Each is made when it is first needed and stays until the player leaves.
/// </summary>
public sealed partial class EventTopDialogManager
{
    static Tag Tag => AppSceneEventTop.TagName;
    static EventTopDialogManager? s_instance;

    UIDialogEventPtReward? m_nextRewardDialog;
    UIDialogRewardList? m_rewardListDialog;
    UIDialogRewardStatus? m_campRewardCardDialog;

    public static EventTopDialogManager Instance => s_instance ??= new();

    /// <summary>Forgets the dialogs, which are discarded together with the page.</summary>
    public static void DeleteInstance() => s_instance = null;

    public void InNextRewardDialog(long points, ItemEventInfoObject item) =>
        GetNextRewardDialog(Ev_Dialog_Title01).In(Ev_Dialog_Text01.Text(FormatPoints(points)), item);

    /// <summary>Shows the next reward of a camp, which may be for the card that is trained there.</summary>
    public void InNextRewardDialogCamp(int event_id, long points, ItemEventInfoObject item) =>
        GetNextRewardDialog(Ev_Dialog_Title01).In(event_id, Ev_Dialog_Text01.Text(FormatPoints(points)), item);

    public void InNextRewardDialogSeason(long points, int? unitNameId, ItemEventInfoObject item) =>
        GetNextRewardDialog(Ev_Dialog_Title03)
            .In(Ev_Dialog_Text03.Text(FormatPoints(points), SysString.GetEventUnitName(unitNameId)), item);

    public void InNextRewardDialogPetit(long points, ItemEventInfoObject item) =>
        GetNextRewardDialog(Ev_Dialog_Title14).In(Ev_Dialog_Text14.Text(FormatPoints(points)), item);

    public void InNextRewardDialogOuting(long points, int event_id, int spot, ItemEventInfoObject item) =>
        GetNextRewardDialog(Ev_Dialog_Title01).In(Ev_Dialog_Text01.Text(FormatPoints(points)), event_id, spot, item);

    /// <summary>
    /// Shares the season's text; a null unitNameId goes to GetEventUnitName, whose result fills
    /// both places for the unit.
    /// </summary>
    public void InAllRewardGotDialog(int pointsForLastReward, int pointsPerFurtherReward) =>
        InAllRewardGotDialogSeason(pointsForLastReward, pointsPerFurtherReward, unitNameId: null);

    /// <summary>
    /// The text takes its four values in a fixed order: the last mark, the unit, the points for
    /// each further reward, and the unit again.
    /// </summary>
    public void InAllRewardGotDialogSeason(int pointsForLastReward, int pointsPerFurtherReward, int? unitNameId)
    {
        string unit = SysString.GetEventUnitName(unitNameId);
        ConfirmAllRewards(Ev_Dialog_Title01,
            Ev_Dialog_Blank02.Text(
                FormatPoints(pointsForLastReward), unit, FormatPoints(pointsPerFurtherReward), unit));
    }

    public void InAllRewardGotDialogPetit(int pointsForLastReward, int pointsPerFurtherReward) =>
        ConfirmAllRewards(Ev_Dialog_Title14,
            Ev_Dialog_Text15.Text(FormatPoints(pointsForLastReward), FormatPoints(pointsPerFurtherReward)));
    public void InAllRewardGotDialogOuting() => ConfirmAllRewards(Ev_Dialog_Title01, Ev_Dialog_Text17.Text());
    public void InAllRewardGotDialogRevival() => ConfirmAllRewards(Ev_Dialog_Title01, Ev_Dialog_Text26.Text());

    /// <summary>
    /// The title is read only by the call that makes the dialog. Later calls get the same dialog
    /// back, whatever title they pass, so the text and the item must come through In each time.
    /// </summary>
    UIDialogEventPtReward GetNextRewardDialog(Words title)
    {
        m_nextRewardDialog ??= UIDialogManagerEvent.CreateGetRewardEventPt(title.Text(),
            outFinishDel: null, App.UI.Front, Tag);
        m_nextRewardDialog.IsUpcoming = true;
        return m_nextRewardDialog;
    }

    static void ConfirmAllRewards(Words title, string text) =>
        UIDialogManager.Confirm(UIDialog.Icon.Reward, title.Text(), text, Tag);

    /// <summary>
    /// If the event's mypage data or its body is missing, In receives null, the same value that
    /// InRewardListDialogWithoutRank passes.
    /// </summary>
    public void InRewardListDialogWithRank(int event_id, RewardTab tab = RewardTab.Point) =>
        GetRewardList(event_id).In(tab,
            ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body?.ranking_border_info);

    /// <summary>Shows the rewards of an event that has no ranking.</summary>
    public void InRewardListDialogWithoutRank(int event_id, RewardTab tab) =>
        GetRewardList(event_id).In(tab, rankingBorderInfoObject: null);

    public void InRewardListDialogRevivalWithRank(int event_id) => GetRewardList(event_id).InRevivalEvent(event_id);

    /// <summary>
    /// As with the next reward, event_id matters only when the list is made; later calls return the
    /// same list, even for another id.
    /// </summary>
    UIDialogRewardList GetRewardList(int event_id) =>
        m_rewardListDialog ??= UIDialogManagerEvent.CreateGetEventRewardList(event_id,
            outFinishDel: null, App.UI.Front, Tag);

    /// <summary>Shows the progress of a camp's card.</summary>
    public void InCampRewardCardDialog(int event_id)
    {
        // Nothing about the event is fixed at creation here: In receives event_id at each opening.
        m_campRewardCardDialog ??= UIDialogManagerEvent.CreateDialogRewardStatus(App.UI.Front, Tag);
        m_campRewardCardDialog.In(event_id, atty_type: null);
    }

    static string FormatPoints(long points) => SysString.CreateSeparatedString(points);
}
