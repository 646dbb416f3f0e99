/*
 * Plays the close of a lesson as one coroutine, lessonEndAnimation, in which each yield holds back
 * the next step. EndSnapshot.Take has to run before the end of the lesson changes the data in
 * SysUser, because the gains are found by comparing that snapshot with SysUser afterwards. Dialogs
 * for camp training, a newly opened story and the small event come first, then the result view,
 * which waits for taps, and last the change of scene. During the tutorial its step is saved on the
 * way, and a failure there ends the coroutine early.
 */
using Quorel.Features.Event;
using Quorel.Features.Outing;

namespace Quorel.Features.Lesson;

// The end of a lesson: what it brought to an event, who has grown, what was reached, what was found.
public sealed partial class LessonMain
{
    /// <summary>The player's points and training, noted before the end of the lesson changes them.</summary>
    /// <param name="Points">The points for the lesson's own event.</param>
    /// <param name="TalkPoints">The points for the small event that runs beside the lesson's own.</param>
    sealed record EndSnapshot(EventPoints Points, long TalkPoints, UEventTrainingCardObject? Training)
    {
        public static EndSnapshot Take(int program)
        {
            // Stays null outside a camp, or when the program has no event object. The end of the
            // lesson then skips the camp dialog.
            var training =
                Screen.GetProgramType() == Sys.ProgramType.EventCamp && SysMaster.GetEventObject(program) is { } camp
                    ? SysUser.GetEventTrainingCardObject(camp.event_id)
                    : null;
            return new(new(SysUser.EventOf(program)), SysUser.GetPetitEventPoint(), training);
        }
    }

    IEnumerator lessonEndAnimation(EndSnapshot snapshot, Api.Lesson.End.Response.Main answer)
    {
        AppIdleTimerDisabled.Off();
        m_ctrlInfoBtnMenu.Disable();
        HideFindSigns();
        foreach (var panel in (Animator[])[m_ctrlInfoAnimation, m_ctrlMemoAnimation]) panel.Play("Out");
        m_fullSteamFlags.Clear();
        LessonSound.Page.Play();
        if (IsBalloonShown) m_ctrlBallonAnimation.Play("Out");
        // Reads the same event's training again, so that old and new can be compared. It is null
        // whenever the snapshot holds none, which is why snapshot.Training! holds further down.
        var newTraining = snapshot.Training == null
            ? null
            : SysUser.GetEventTrainingCardObject(snapshot.Training.event_id);
        long talkPoints = SysUser.GetPetitEventPoint();
        // Chooses the drum roll or the whistle now, and the curtain sound after the dialogs.
        bool hasNewsToShow = newTraining != null || answer.rank_exp_story_open_flag != 0
            || talkPoints > snapshot.TalkPoints;
        m_ctrlStartLabelTitle.Text = Lsm_Finish.Text();
        (hasNewsToShow ? LessonSound.DrumRoll : LessonSound.Whistle).Play();
        m_ctrlStartAnimation.Restart("In");
        LetCastBow();
        yield return Wait.Seconds(1);

        // A count that goes from 2 to 3 means a rehearsal with the guest. Without training both
        // sides are null, which compares as equal and gives false.
        bool hasRehearsedWithGuest = newTraining?.cutin_count != snapshot.Training?.cutin_count;
        if (newTraining != null && hasRehearsedWithGuest)
            yield return createCampResultDialog(snapshot.Training!, newTraining);
        if (answer.rank_exp_story_open_flag == 1) yield return createMainStoryOpenDialog();
        // The rewards are for the points of the lesson's own event, or of the small event beside it.
        var eventRewards = answer.event_point_achievement?.item_event_info ?? [];
        int? ownEventId = SysUser.EventOf(Screen.programId)?.event_id;
        // This filter and the next are exact opposites, so each reward lands in just one of the
        // two arrays.
        var ownEventRewards = Array.FindAll(eventRewards, reward => reward.option2_id == ownEventId);
        var smallEventRewards = Array.FindAll(eventRewards, reward => reward.option2_id != ownEventId);
        if (talkPoints > snapshot.TalkPoints)
            yield return createPetitResultDialog(talkPoints, snapshot.TalkPoints,
                answer.boost_event_player_exp, smallEventRewards);
        if (hasNewsToShow) LessonSound.Curtain.Play();
        m_ctrlStartAnimation.Play("Out");
        yield return Wait.Seconds(0.2f);

        if (SysRequestTutorial.GetMainTutorialID() < TutorialStep.End)
        {
            // Null means that no answer has come yet. The callback sets the status, and the loop
            // below checks it once a frame.
            enStatusCode? tutorialStatus = null;
            SysRequestTutorial.SetMainTutorialID(
                TutorialStep.AfterLesson, answerStatus => tutorialStatus = answerStatus);
            while (tutorialStatus == null) yield return null;
            if (tutorialStatus != enStatusCode.OK)
            {
                DialogNetworkError.OpenTop(tutorialStatus.Value);
                // Leaves before the result view is made and before any change of scene.
                yield break;
            }
        }

        var resultView = AppUIManager.CreateInstance<LessonResult>(AppSceneLesson.ResultPath, App.UI.Main, Tag);
        yield return resultView.ShowCast(Screen.People.FindAll(static one => !one.IsPartner),
            Tag, Screen.OpenEpisodesBefore, LeaveStage);
        yield return resultView.UntilTap();
        // Prefers the actor shown last if that is a partner, otherwise takes the first partner in
        // the cast. The result is null if the cast has none.
        var partner = Screen.PersonAt(ShownActorPosition) is { IsPartner: true } lastActor
            ? lastActor
            : Screen.People.Find(static one => one.IsPartner);
        if (SysUser.TutorialClear)
        {
            // The small event's rewards are left out, as they belong to its own dialog above.
            // ShowFinds starts only after the downloads have ended.
            SysDownload.Download([.. answer.lesson_clear?.item_event_info ?? [], .. ownEventRewards], Tag);
            while (AppResourceManager.IsDownload) yield return null;
            yield return resultView.ShowFinds(partner, Screen.LessonBefore, m_closeness, LessonClear.Of(answer),
                snapshot.Points, ownEventRewards);
        }
        else yield return resultView.ShowPartner(partner);
        yield return resultView.UntilTap();

        if (SysRequestTutorial.GetMainTutorialID() < TutorialStep.End) AppSceneManager.Next(ScreenType.Acting_Main);
        else if (Screen.IsOutingEvent) AppSceneOutingMap.Open(Screen.Event!.event_id, Screen.SpotId);
        else AppSceneManager.Next(ScreenType.Acting_Main, ("program_id", Screen.programId));
    }

    static IEnumerator createCampResultDialog(UEventTrainingCardObject oldTraining,
        UEventTrainingCardObject newTraining)
    {
        var panel = AppUIManager.CreateInstance<LessonCampResult>(LessonCampResult.Path, App.UI.Front, Tag);
        yield return panel.Show(oldTraining, newTraining, Tag);
        panel.Object.Discard();
    }

    static IEnumerator createMainStoryOpenDialog()
    {
        yield return UIDialogManager.Tell(UIDialog.Icon.None, Notice.Di_Dialog_RankUp_Title01.Text(),
            SysString.GetNeedEXPForAct2(), Tag);
    }

    /// <summary>
    /// Takes the later points first, while In wants the earlier ones first. Both are long, so the
    /// compiler would not notice a swap. The coroutine goes on once the dialog calls onDone.
    /// </summary>
    static IEnumerator createPetitResultDialog(long pointsAfter,
        long pointsBefore, int? bonus, ItemEventInfoObject[] rewards) =>
        Wait.For(onDone => UIDialogManagerEvent.CreateDialogResult_Petit(App.UI.Front, Tag)
            .In(pointsBefore, pointsAfter, bonus, new() { item_event_info = rewards }, onDone));
}
