using Quorel.Features.Event;
using Quorel.Features.Outing;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Features.Lesson;

// The end of a lesson: what it brought to an event, who has grown, what was reached, what was found.
public sealed partial class LessonMain
{
    /// <summary>What the end of the lesson will change.</summary>
    /// <param name="EventPoints">Of a small event, which every lesson counts for.</param>
    /// <param name="OwnPoints">Of the event whose lesson it is.</param>
    sealed record Before(long EventPoints, long OwnPoints, UEventTrainingCardObject? Training)
    {
        public static Before Now(int program) =>
            new(SysUser.GetPetitEventPoint(), PointsOf(program),
            Page.GetProgramType() == Sys.ProgramType.EventCamp && SysMaster.GetEventObject(program) is { } camp
            ? SysUser.GetEventTrainingCardObject(camp.event_id) : null);
    }

    /// <summary>All encores share one play.</summary>
    static MEventObject? EventOf(int program) =>
        SysMaster.GetEventObject(program) is { } one && Sys.IsRevivalEvent(one.event_type)
            ? SysMaster.GetEventObjectPassEventId(SysUser.Instance.u_event_revival_select?.event_id ?? 0)
            : SysMaster.GetEventObject(program);

    static long PointsOf(int program) => EventOf(program) is { } one ? SysUser.GetEventPoint(one.event_id) : 0;

    /// <summary>"+20 scoops"</summary>
    static string Gained(int program, long points) => points <= 0 ? ""
        : $"+{SysString.CreateSeparatedString(points)} "
            + $"{SysString.GetEventPointName(EventOf(program)?.event_point_name_id, points)}";

    IEnumerator lessonEndAnimation(Before before, Api.Lesson.End.Response.Main answer)
    {
        AppIdleTimerDisabled.Off();
        m_ctrlInfoBtnMenu.Disable();
        TakeDropDown();
        foreach (var panel in (Animator[])[m_ctrlInfoAnimation, m_ctrlMemoAnimation]) panel.Play("Out");
        Page.PlaySe(5);
        if (_ballonAnimationFlag) m_ctrlBallonAnimation.Play("Out");
        var training = before.Training == null ? null : SysUser.GetEventTrainingCardObject(before.Training.event_id);
        long points = SysUser.GetPetitEventPoint();
        bool more = answer is { rank_exp_story_open_flag: not 0 } || points != before.EventPoints || training != null;
        m_ctrlStartLabelTitle.Text = Words.Lsm_Finish.Text();
        Page.PlaySe(more ? 16 : 9);
        m_ctrlStartAnimation.Restart("In");
        Bow();
        yield return Wait.Seconds(1);

        if (training != null && training.cutin_count != before.Training!.cutin_count)
            yield return createCampResultDialog(before.Training, training);
        if (answer is { rank_exp_story_open_flag: 1 }) yield return createMainStoryOpenDialog();
        var own = EventOf(Page.programId);
        var rewards = (answer?.event_point_achievement?.item_event_info ?? []).ToLookup(reward => own != null
            && reward.option2_id == own.event_id);
        if (points != before.EventPoints)
            yield return createPetitResultDialog(before.EventPoints, points, answer?.boost_event_player_exp,
                [.. rewards[false]]);
        if (more) Page.PlaySe(17);
        m_ctrlStartAnimation.Play("Out");
        yield return Wait.Seconds(0.2f);

        if (SysRequestTutorial.GetMainTutorialID() < TutorialStep.End)
        {
            enStatusCode? status = null;
            SysRequestTutorial.SetMainTutorialID(TutorialStep.AfterLesson, heard => status = heard);
            while (status == null) yield return null;
            if (status != enStatusCode.OK)
            {
                DialogNetworkError.OpenTop(status.Value);
                yield break;
            }
        }

        var result = AppUIManager.CreateInstance(AppSceneLesson.ResultPath, App.UI.Main, Tag).First<LessonResult>()!;
        yield return result.ShowCast(Page.People.FindAll(static one => !one.IsPartner), Tag, Page.BackstageBefore,
            GoOff);
        yield return result.UntilTap();
        if (SysUser.TutorialClear)
        {
            foreach (var icon in answer?.lesson_clear?.item_event_info ?? []) SysDownload.Download(icon, Tag);
            while (AppResourceManager.IsDownload) yield return null;
            yield return result.ShowFinds(Page.At(_sileInChrNumber) is { IsPartner: true } last ? last
                : Page.People.Find(static one => one.IsPartner), Page.Before, m_closeness, LessonClear.Of(answer),
                Gained(Page.programId, PointsOf(Page.programId) - before.OwnPoints));
            if (own != null) yield return inEventPtRewardDialog(own, [.. rewards[true]]);
            yield return result.UntilTap();
        }

        if (SysRequestTutorial.GetMainTutorialID() < TutorialStep.End) AppSceneManager.Next(ScreenType.Acting_Main);
        else if (Page.IsOutingEvent) AppSceneOutingMap.Open(Page.Event!.event_id, Page.SpotId);
        else AppSceneManager.Next(ScreenType.Acting_Main, ("program_id", Page.programId));
    }

    static IEnumerator createCampResultDialog(UEventTrainingCardObject before, UEventTrainingCardObject after)
    {
        var panel = AppUIManager.CreateInstance(LessonCampResult.Path, App.UI.Front, Tag).First<LessonCampResult>()!;
        yield return panel.Show(before, after, Tag);
        panel.Object.Discard();
    }

    static IEnumerator createMainStoryOpenDialog()
    {
        yield return UIDialogManager.Tell(UIDialog.Icon.None, Notice.Di_Dialog_RankUp_Title01.Text(),
            SysString.GetNeedEXPForAct2(), Tag);
    }

    static IEnumerator createPetitResultDialog(long before, long after, int? boost, ItemEventInfoObject[] rewards)
    {
        bool closed = false;
        UIDialogManagerEvent.CreateDialogResult_Petit(App.UI.Front, Tag)
            .In(before, after, boost, new() { item_event_info = rewards }, () => closed = true);
        while (!closed) yield return null;
    }

    /// <summary>What the points have brought in the lesson's own event.</summary>
    static IEnumerator inEventPtRewardDialog(MEventObject one, ItemEventInfoObject[] rewards)
    {
        if (rewards.Length == 0 || SysOption.GetOptionActivityNotice() == 0) yield break;
        SysDownload.CreateGetRewardEventPt(rewards, Tag);
        while (AppResourceManager.IsDownload) yield return null;
        var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(
            Notice.Di_Dialog_EventTitle04.Text(SysString.GetEventPointName(one.event_point_name_id)), null,
            App.UI.Front, Tag);
        foreach (var reward in rewards)
        {
            bool card = reward.type == (int)Sys.ItemType.TrainingCardTicket;
            dialog.In(card ? one.event_id : null,
                (card ? Notice.Di_Dialog_EventText03 : Notice.Di_Dialog_EventText06)
                    .Text($"{reward.min_event_point:#,0}",
                        " " + SysString.GetEventPointName(one.event_point_name_id, reward.min_event_point)), reward);
            yield return dialog;
        }
        dialog.Object.Discard();
    }
}
