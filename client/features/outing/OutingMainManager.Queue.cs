/*
 * Builds the list of steps that follow the way home, turns each step into something the outing's
 * coroutine can wait for, and opens the next scene. The list is made once, at the end of OnInit,
 * from the outing's result. Outing then passes its states to next one by one, yields what comes
 * back, and calls nextScreen last. The conditions under which a state is listed are also what its
 * step relies on, so the two have to change together.
 */
using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Quorel.Features.Event;
using Quorel.Features.Friend;

namespace Quorel.Features.Outing;

// The dialogs after the way home. They are chosen when the outing begins, and shown one after the other.
public sealed partial class OutingMainManager
{
    /// <summary>
    /// The order of these names has no effect; the steps run in the order in which resultFrow adds
    /// them.
    /// </summary>
    public enum State
    {
        ItemOver, EventPoint, EventReward, NewSpot, FirstClear, LvUpperLimit, FriendDialog, EventEmergencyBelt,
        EndTouchScreen, Wait02, Wait05
    }

    public enum NextSceneType { OutingMap, DigestUnitSel, LessonMain }

    /// <summary>
    /// Needs m_innerOutingMainManager, so it runs after that has been set. A cleared outing that
    /// brings nothing else gives EventPoint, Wait05, EventReward, Wait02, EndTouchScreen.
    /// </summary>
    List<State> resultFrow()
    {
        var outing = m_innerOutingMainManager;
        List<State> states = [];
        // A failed outing can bring points, too.
        if (outing.IsClear || Info.EventInfo.eventPointGet > 0) states.AddRange([State.EventPoint, State.Wait05]);
        if (Result.HaveItemsGoneToPresents) states.Add(State.ItemOver);
        // Listed without a check, because ShowEventRewards ends at once when there are no rewards.
        states.Add(State.EventReward);
        if (outing.isNewSpot) states.Add(State.NewSpot);
        if (outing.isAddACTLevel) states.Add(State.LvUpperLimit); // harder outings come up
        if (outing.IsClear && Result.FirstClearRewards.Length > 0) states.Add(State.FirstClear);
        if (m_scene.Guest.guestType == Sys.DigestGuestType.Guest) states.Add(State.FriendDialog);
        if (Info.Digest.Emergency != null) states.Add(State.EventEmergencyBelt);
        return [.. states, State.Wait02, State.EndTouchScreen]; // after 0.2 seconds waits for a tap
    }

    int NextSpotId => Info.Digest.spot_id + 1;

    /// <summary>
    /// Called only when a state's turn has come, so a dialog is created after the one before it has
    /// been waited for. The last arm takes every state without an arm of its own: a new state that
    /// is forgotten here becomes a wait of half a second.
    /// </summary>
    object next(State state) => state switch
    {
        State.ItemOver => UIDialogManager.ShowWentToPresents(Tag),
        State.EventPoint => m_resultPaper.In(m_outingCtrlManager.TapArea),
        State.EventReward => ShowEventRewards(),
        State.NewSpot => ShowNotice(Notice.Di_Dialog_Act_Title01,
            Notice.Di_Dialog_Act_Text01.Text(
                OutingMapUtil.NameInProgram(Info.BasicInfo.programId, NextSpotId))),
        State.LvUpperLimit => ShowNotice(Notice.Di_Dialog_Act_Title02, Notice.Di_Dialog_Act_Text02.Text()),
        State.FirstClear => UIDialogManager.ShowRewards(Notice.Di_Dialog_Reward_Title01.Text(),
            Result.FirstClearRewards, App.UI.Front, Tag),
        State.FriendDialog => GuestFriendship.Offer(m_scene.Guest, Tag),
        State.EventEmergencyBelt => AnnounceExtraOuting(),
        State.EndTouchScreen => WaitForTap(),
        State.Wait02 => Wait.Seconds(0.2f),
        _ => Wait.Seconds(0.5f), // State.Wait05
    };

    IEnumerator AnnounceExtraOuting()
    {
        // The value is there because resultFrow lists this step only when Emergency isn't null. An
        // outing without a row gets name id 0.
        var extraOuting = Info.Digest.Emergency!.Value;
        int nameId = SysMaster.GetProgramOutingObject(extraOuting.Program, extraOuting.Id)?.outing_name_id ?? 0;
        return m_outingCtrlManager.CutIn.In(m_scene.EventData.SeasonId, SysString.GetD_Performance(nameId));
    }

    /// <summary>Shows the rewards that the spot's points have brought.</summary>
    IEnumerator ShowEventRewards()
    {
        if (Info.EventInfo.eventReward?.item_event_info is not { } rewards) yield break;
        // Comes before the first dialog, which shows what is downloaded here.
        yield return SysDownload.DownloadGained(rewards, Tag);
        foreach (var reward in rewards.OfType<ItemEventInfoObject>())
        {
            var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(Ev_Dialog_Title17.Text(),
                outFinishDel: null, App.UI.Front, Tag);
            string pointName =
                SysString.GetEventPointName(Info.EventInfo.event_point_name_id, reward.min_event_point);
            dialog.In(Notice.Di_Dialog_EventText06.Text($"{reward.min_event_point:#,0}", " " + pointName),
                Info.EventInfo.eventId, Info.Digest.spot_id, reward);
            // The loop waits on the dialog before discarding it, so several rewards appear one
            // after the other.
            yield return dialog;
            dialog.Object.Discard();
        }
    }

    static IEnumerator ShowNotice(Notice title, string text)
    {
        yield return UIDialogManager.Confirm(UIDialog.Icon.Info, title.Text(), text, Tag);
    }

    /// <summary>
    /// Decides what follows: the extra outing; the same outing while it can still be won; the lesson that opened it; or
    /// the map, also when the time for the next outing has run out.
    /// </summary>
    NextSceneType nextSceneDecision()
    {
        int program = Info.BasicInfo.programId;
        // An extra outing comes first, whether this one was won or lost. Without one, a failed
        // outing gives its own id, and a cleared one gives null, which rules out DigestUnitSel.
        int? nextOutingId = Info.Digest.Emergency?.Id ?? (m_innerOutingMainManager.IsClear ? null : Info.BasicInfo.id);
        // An event whose row can't be found counts as over.
        bool isEventOver = SysMaster.GetEventObjectPassEventId(Info.EventInfo.eventId) is not { } eventRow
            || SysMaster.HasEnded(eventRow);
        // The id must still be the program's current outing; otherwise the choice falls to the
        // lesson or the map.
        if (nextOutingId != null && SysUser.GetProgramOutingObject(program, isEventOver)?.outing_id == nextOutingId)
            return NextSceneType.DigestUnitSel;
        return ActingUtil.ContinueObject?.Program == program ? NextSceneType.LessonMain : NextSceneType.OutingMap;
    }

    void nextScreen()
    {
        AppUICollider.BlockTouches();
        switch (nextSceneDecision())
        {
            case NextSceneType.LessonMain: ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game); break;
            // The guard tells apart the two outings that DigestUnitSel can mean: the extra one has
            // a program, id and spot of its own.
            case NextSceneType.DigestUnitSel when Info.Digest.Emergency is { } extraOuting:
                AppSceneDigest.Open(extraOuting.Program, extraOuting.Id, extraOuting.Spot);
                break;
            case NextSceneType.DigestUnitSel:
                AppSceneDigest.Open(Info.BasicInfo.programId, Info.BasicInfo.id, Info.Digest.spot_id);
                break;
            default: AppSceneOutingMap.Open(Info.EventInfo.eventId, Info.Digest.spot_id); break;
        }
    }
}
