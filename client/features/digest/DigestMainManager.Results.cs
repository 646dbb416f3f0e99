/*
 * Plans what follows a show, presents it and picks the next scene. PlanResults compares the
 * player's data with values from before the show, and StatesOf turns the outcome into the list in
 * m_nextStates. PlayShow later walks that list, yields what next returns for each state, and then
 * calls nextScene. The conditions in StatesOf also guard the steps: some of these use nullable
 * data with ! and rely on being planned only when that data exists.
 */
using Quorel.Features.Casting;
using Quorel.Features.Departures;
using Quorel.Features.Event;
using Quorel.Features.Friend;

namespace Quorel.Features.Digest;

// The results of a show. Their steps are fixed when the show begins, and shown one after another when it is over.
public sealed partial class DigestMainManager
{
    public enum State
    {
        ResultGauge, ResultClear, ResultFailure, ResultNormal, ResultVote, ResultCamp, ItemOver, EventReward,
        FirstClear, LvUpperLimit, FriendDialog, EventEmergencyBelt, EndTouchScreen, Wait02, Wait05, Wait1,
    }

    const State ShortPause = State.Wait02, Pause = State.Wait05, LongPause = State.Wait1;

    /// <summary>What has risen of a camp's card: its level, its skill, or both.</summary>
    [Flags] public enum CampResultType { None, Card, Skill, Both }

    public enum NextSceneType { actingMain, actingDigestTop, lessonMain }

    static Tag Tag => AppSceneDigestMain.TagName;

    List<State> m_nextStates = [];

    DigestData.Info Info => m_scene.Info;
    ShowResult Result => m_scene.Result;

    /// <param name="hasMoreLevels">Whether the camp's shows have more levels from now on.</param>
    public static List<State> StatesOf(DigestData.Info info, ShowResult showResult, Sys.DigestGuestType guestType,
        CampResultType campResult, bool hasMoreLevels)
    {
        // A cleared show with no extras gives Wait1, ResultGauge, ResultClear, Wait1,
        // ResultNormal, Wait02, EndTouchScreen. Optional steps are added together with any pause
        // of their own, so a step left out leaves no extra wait.
        List<State> states = [LongPause, State.ResultGauge];
        if (showResult.IsCleared)
        {
            states.AddRange([State.ResultClear, LongPause]);
            if (campResult != CampResultType.None) states.AddRange([State.ResultCamp, ShortPause]);
            states.Add(info.BasicInfo.IsEventVote ? State.ResultVote : State.ResultNormal);
        }
        else
        {
            states.Add(State.ResultFailure);
            // A failed show gets no paper, so the pause that otherwise follows the banner is added
            // only when the camp panel comes next.
            if (campResult != CampResultType.None) states.AddRange([LongPause, State.ResultCamp]);
        }
        if (showResult.HaveItemsGoneToPresents) states.AddRange([Pause, State.ItemOver]);
        if (info.BasicInfo.IsEvent && Sys.hasReward(info.EventInfo.eventReward))
            states.AddRange([ShortPause, State.EventReward]);
        if (showResult.IsCleared && showResult.FirstClearRewards.Length > 0)
            states.AddRange([ShortPause, State.FirstClear]);
        if (hasMoreLevels) states.Add(State.LvUpperLimit);
        if (guestType == Sys.DigestGuestType.Guest) states.AddRange([ShortPause, State.FriendDialog]);
        if (info.Digest.Emergency != null) states.AddRange([Pause, State.EventEmergencyBelt]);
        return [.. states, ShortPause, State.EndTouchScreen];
    }

    void PlanResults()
    {
        var campResult = CampResultType.None;
        bool hasMoreLevels = false;
        if (Info.BasicInfo.IsEventCamp)
        {
            // Without both cards the result stays None and ResultCamp isn't planned, which is why
            // that step can use both with !.
            if (Info.Digest.beforeCardObject is { } cardBefore && CampCard is { } cardAfter)
            {
                // The flags are worth 1 and 2. A card that goes from level 3 to 4 and from star
                // level 1 to 2 gives 1 | 2 = 3, which is Both.
                if (cardBefore.card_level < cardAfter.card_level) campResult |= CampResultType.Card;
                if (cardBefore.star_level < cardAfter.star_level) campResult |= CampResultType.Skill;
            }
            bool hadMoreLevels = Info.BasicInfo.addPerformanceLevel != 0;
            // True only for the show that makes the change: a level of 0 when it was played and a
            // flag of 1 now. A show played at an added level never announces it again.
            hasMoreLevels = !hadMoreLevels
                && SysUser.GetEventObject(Info.EventInfo.eventId)?.add_performance_level_flag == 1;
        }
        m_nextStates = StatesOf(Info, Result, m_scene.Guest.guestType, campResult, hasMoreLevels);
    }

    UEventTrainingCardObject? CampCard => SysUser.GetEventTrainingCardObject(Info.EventInfo.eventId);

    /// <summary>
    /// LongPause has no arm of its own and gets its second from the last one. A new State without
    /// an arm would silently become a pause of one second too.
    /// </summary>
    object next(State state) => state switch
    {
        State.ResultGauge => ResultGauge(),
        State.ResultClear or State.ResultFailure => m_view.BannerOf(Result.IsCleared).In(m_view, m_scene.CharaIds[0]),
        State.ResultNormal => ShowResultPaper(DigestMain.ResultPath),
        State.ResultVote => ShowResultPaper(DigestMain.VotePath),
        State.ResultCamp => ResultCamp(),
        State.ItemOver => UIDialogManager.ShowWentToPresents(Tag), // rewards that found no room
        State.EventReward => inEventPtRewardDialog(),
        State.FirstClear => UIDialogManager.ShowRewards(Notice.Di_Dialog_Reward_Title01.Text(),
            Result.FirstClearRewards, App.UI.Front, Tag),
        State.LvUpperLimit => LvUpperLimit(),
        State.FriendDialog => GuestFriendship.Offer(m_scene.Guest, Tag),
        State.EventEmergencyBelt => EventEmergencyBelt(),
        State.EndTouchScreen => touchScreenIn(),
        ShortPause => Wait.Seconds(0.2f),
        Pause => Wait.Seconds(0.5f),
        _ => Wait.Seconds(1),
    };

    IEnumerator ResultGauge()
    {
        var scoreBoard = m_view.ScoreBoard;
        AppSceneDigestMain.PlaySound(SysSound.GetDigestSe(), AppSceneDigestMain.GaugeRiseCue);
        scoreBoard.ComeDown();
        yield return Wait.Seconds(0.7f);
        m_view.RaiseRowA();
        yield return m_view.RunUntilTap(scoreBoard.CountUp());
        // Reached after a full count as well as after a tap. The cue is stopped here because a tap
        // can end the count before the sound is over.
        scoreBoard.Finish();
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetDigestSe().cueSheetName)
            ?.stop(AppSceneDigestMain.GaugeRiseCue);
    }

    /// <summary>Shows the paper that counts what the show has brought. A tap shows the end of the count.</summary>
    IEnumerator ShowResultPaper(string path)
    {
        m_view.ScoreBoard.MakeRoomForPaper();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        // The base type is enough for both papers: DigestMainResultYell adds its votes through the
        // virtual Init and Points.
        var resultPaper = AppUIManager.CreateInstance<DigestMainResultMain>(path, App.UI.Main, Tag);
        resultPaper.Init(Result, Info, m_scene.Guest, Tag);
        Run(m_view.MoveCastUp(Result.IsCleared));
        yield return m_view.RunUntilTap(resultPaper.ResultDialogIn());
        // Also runs when nobody has tapped. The totals then get the values they already show, and
        // the chests restart in their opened state.
        resultPaper.OnSkip();
    }

    IEnumerator ResultCamp()
    {
        var campPanel = AppUIManager.CreateInstance<DigestMainCampResult>(DigestMain.CampPath, App.UI.Main, Tag);
        campPanel.Init(Info.Digest.beforeCardObject!, CampCard!);
        // After a clear, ShowResultPaper follows and makes the same calls to MakeRoomForPaper and
        // MoveCastUp, so both have to bear being called twice in one show.
        m_view.ScoreBoard.MakeRoomForPaper();
        if (!Result.IsCleared) m_view.BannerOf(isCleared: false).Hide();
        Run(m_view.MoveCastUp(Result.IsCleared));
        yield return m_view.RunUntilTap(campPanel.Show());
        campPanel.Finish();
        // The first tap only ends the panel's animation, and this one closes the panel. Out isn't
        // waited for, so the next state begins while the panel leaves.
        yield return touchScreenIn();
        Run(campPanel.Out());
    }

    /// <summary>Shows the rewards that the event points have reached.</summary>
    IEnumerator inEventPtRewardDialog()
    {
        var eventInfo = Info.EventInfo;
        // The choice is made here and not in StatesOf, so the short pause planned before this step
        // still passes.
        if (SysOption.GetOptionActivityNotice() != 1) yield break; // the player wants no such notices
        bool isEncore = Sys.IsRevivalEvent((int)Info.BasicInfo.eventType);
        // The order of the arms matters: a revival of a camp event matches the first arm and gets
        // the revival title, not the camp's.
        string? title = Info.BasicInfo switch
        {
            _ when isEncore => Ev_Dialog_Title17.Text(),
            { IsEventCamp: true } => Notice.Di_Dialog_EventTitle05.Text(),
            _ => Notice.Di_Dialog_EventTitle04.Text(SysString.GetEventPointName(eventInfo.event_point_name_id)),
        };
        foreach (var reward in eventInfo.eventReward!.item_event_info!.OfType<ItemEventInfoObject>())
        {
            var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(title, outFinishDel: null, App.UI.Front, Tag);
            string unit = " " + SysString.GetEventPointName(eventInfo.event_point_name_id, reward.min_event_point);
            bool isCampCard = reward.type == (int)Sys.ItemType.TrainingCardTicket;
            var rewardText = isCampCard ? Notice.Di_Dialog_EventText03 : Notice.Di_Dialog_EventText06;
            // Replaces either text chosen above, so in a revival a card ticket is announced like
            // other rewards, and no event id is passed to the dialog.
            if (isEncore) rewardText = Notice.Di_Result_Revival_Text01;
            dialog.In(isCampCard && !isEncore ? eventInfo.eventId : null,
                rewardText.Text($"{reward.min_event_point:#,0}", unit), reward);
            // The loop goes on only after this wait, so several rewards come one at a time, in the
            // order of the list.
            yield return dialog;
            dialog.Object.Discard();
        }
    }

    static IEnumerator LvUpperLimit()
    {
        yield return UIDialogManager.Tell(UIDialog.Icon.Info, Notice.Di_Dialog_Result_Title02.Text(),
            Notice.Di_Dialog_Result_Text06.Text(), Tag);
    }

    IEnumerator EventEmergencyBelt()
    {
        var flyer = AppUIManager.CreateInstance<DigestMainEvCutin>(DigestMain.CutinPath, App.UI.Front, Tag);
        AppSceneDigestMain.PlaySound(SysSound.GetDigestSe(), AppSceneDigestMain.HornCue);
        yield return flyer.Show(Info.Digest.Emergency!.Value);
    }

    static IEnumerator touchScreenIn() => UIDialogManager.WaitForTap(App.UI.Front, Tag);

    /// <summary>
    /// Where the player goes after the show: to a show that has just opened or that can still be played, to the lesson
    /// that had opened the played show, even when the event has ended since, or back to the board with all plays.
    /// </summary>
    NextSceneType nextSceneDecision()
    {
        var basicInfo = Info.BasicInfo;
        var playedShow = SysUser.GetProgramPerformanceObject(basicInfo.programId, basicInfo.id);
        // A normal show that has been cleared can't be repeated, while an event's show can be,
        // whatever its result. The showing flag must be 1 in both cases.
        bool canBePlayedAgain = basicInfo.IsEvent || !Result.IsCleared;
        bool staysOpen = playedShow is { showing_flag: 1 } && canBePlayedAgain;
        bool hasNewShowOpened = Info.Digest.Emergency != null;
        bool isAnyShowOpen = hasNewShowOpened || staysOpen;
        // A failed normal show whose flag is still 1 leads to actingDigestTop, and so does a newly
        // opened show. Once the program is over, neither counts and the choice falls to the checks
        // below.
        if (isAnyShowOpen && !ActingUtil.IsOver(basicInfo.programId)) return NextSceneType.actingDigestTop;
        // Doesn't ask whether the program is over, so a lesson that waits to be continued is still
        // resumed then.
        bool wasOpenedByLesson = basicInfo.IsEvent && ActingUtil.ContinueObject?.Program == basicInfo.programId;
        return wasOpenedByLesson ? NextSceneType.lessonMain : NextSceneType.actingMain;
    }

    void nextScene()
    {
        AppUICollider.BlockTouches();
        // A newly opened show takes precedence over the played one. With an Emergency of (7, 3, 1)
        // the player is led to program 7, show 3, and the spot is ignored; without one, the played
        // show's own numbers are used.
        var (program, id, _) = Info.Digest.Emergency ?? (Info.BasicInfo.programId, Info.BasicInfo.id, 0);
        switch (nextSceneDecision())
        {
            case NextSceneType.actingDigestTop: ActingUtil.Next_Acting_Digest_Top(program, id); break;
            case NextSceneType.lessonMain: ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game); break;
            default: AppSceneActing.Open(program); break;
        }
    }
}
