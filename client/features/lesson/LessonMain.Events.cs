using Quorel.Features.Shop;
using Quorel.Features.Story;
using Answer = Comm.Core.Api.Lesson.Step.Response.Main;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Features.Lesson;

// What a turn brings beside points: ranks, stories and shows. While the player is at a story or a show, the lesson
// waits on the server.
public sealed partial class LessonMain
{
    enum EventSceneNextType { kNone, kLessonAdv, kSpecialLessonAdv, kPerformance, kEtude, kOuting }

    /// <summary>The buttons that lead to a show that is open already: a play, a duel or an outing.</summary>
    [Authored] CommonButton[] m_openShowButtons = [];
    [Authored, Plays("In", "Out")] Animator m_ctrlPop = null!;
    [Authored] Sprite m_ctrlPopBase = null!;
    [Authored, Plays("Off", "Cutin_In", "Cutin_Out")] Animator m_eventCutin = null!;
    [Authored] Label m_eventCutinText = null!;
    [Authored, Plays("In", "Out")] Animator m_rival = null!;
    [Authored] Picture m_rivalImgChr = null!;
    [Authored] Label m_rivalName = null!, m_rivalText = null!;

    EventSceneNextType _eventSceneType;

    /// <summary>
    /// Writes the first line of a lesson that goes on. If a story was still to come when the lesson was left, the next
    /// tap leads there.
    /// </summary>
    void OfferPendingStory()
    {
        var resumeAnswer = ApiCommManager.Instance!.DataStoreReader.LessonResume?.body;
        var firstLine = Lsm_Message020;
        if (resumeAnswer is { lesson_adv_flag: 1, lesson_adv_event_info: not null })
            (_eventSceneType, firstLine) = (EventSceneNextType.kLessonAdv, Lsm_Message021);
        else if (resumeAnswer is { special_lesson_adv_flag: 1, special_lesson_adv_event_info: not null })
        {
            _eventSceneType = EventSceneNextType.kSpecialLessonAdv;
            firstLine = Screen.IsOutingEvent ? Lsm_Message027 : Lsm_Message022;
        }
        ClearMemo(firstLine.Text());
    }

    void OfferOpenShows()
    {
        foreach (var openShowButton in m_openShowButtons) openShowButton.Object.Active = false;
        // Only the show of an event is opened from here. The show of a week's play is opened on the page of the play.
        if (Screen.GetProgramType() is Sys.ProgramType.Normal or Sys.ProgramType.Week) return;
        int program = Screen.programId;
        if (SysUser.GetEventProgramObject(program) is { } play)
            OfferShow(buttonIndex: 0, Lsm_Dialog_Text04,
                Notice.Di_Dialog_Digest_Title01, Notice.Di_Dialog_Digest_Text01,
                () => nextEventPerformance(program, play.performance_id));
        else if (SysUser.GetEventEtudeProgramObject(program) is { } duel)
            OfferShow(buttonIndex: 1, Lsm_Dialog_Text05,
                Notice.Di_Dialog_Digest_Title02, Notice.Di_Dialog_Digest_Text02,
                () => nextEventEtude(program, duel.etude_id));
        else if (SysUser.GetEventOutingProgramObject(program) is { } outing)
            OfferShow(buttonIndex: 2, Lsm_Dialog_Text07,
                Notice.Di_Dialog_Digest_Title03, Notice.Di_Dialog_Digest_Text03,
                () => nextEventOuting(program, outing.outing_id, outing.spot_id ?? Screen.SpotId));

        void OfferShow(int buttonIndex, Words question, Notice closedTitle, Notice closedText, Action onYes)
        {
            m_openShowButtons[buttonIndex].Object.Active = true;
            m_openShowButtons[buttonIndex].SetDelegate(_ =>
            {
                bool isShowStillOpen = Screen.PerformanceLimitedFlag();
                if (isShowStillOpen)
                    eventPerformanceDialog(Lsm_Dialog_Title09.Text(), question.Text(), onYes);
                else eventLimitEndDialog(SysString.GetDialog(closedTitle), SysString.GetDialog(closedText));
            });
        }
    }

    void eventPerformanceDialog(string title, string text, Action onYes)
    {
        IsWaitingForDialog = true;
        UIDialogManager.Ask(UIDialog.Icon.Caution, title, text,
            new(SysString.No, () => IsWaitingForDialog = false), new(SysString.Yes, onYes), Tag);
    }

    void eventLimitEndDialog(string? title, string? text)
    {
        IsWaitingForDialog = true;
        UIDialogManager.Tell(UIDialog.Icon.Caution, title, text, Tag, () =>
        {
            IsWaitingForDialog = false;
            foreach (var openShowButton in m_openShowButtons) openShowButton.Object.Active = false;
        });
    }

    void ShowStorySign(EventSceneNextType nextScene, bool opensStory)
    {
        m_ctrlPopBase.Name = nextScene == EventSceneNextType.kSpecialLessonAdv ? "It_Letter" : "Cn_Heart";
        m_ctrlPop.Play("In", startProgress: 0);
        m_isPopShown = true;
        if (opensStory) _eventSceneType = nextScene;
    }

    /// <summary>
    /// Shows the pearls for a mark of closeness that the player has reached. The mark also opens a story, which the
    /// player reads at once or later.
    /// </summary>
    IEnumerator ShowStoryReward(Answer answer)
    {
        IsWaitingForDialog = true;
        ShowStorySign(EventSceneNextType.kLessonAdv, answer.lesson_adv_event_info != null);
        // The closeness gauge rises to its end first, and then the reward is shown.
        while (AreGaugesRising) yield return null;
        yield return UIDialogManager.ShowRewards(Lsm_Dialog_Title08.Text(), answer.lesson_learning?.item_event_info,
            App.UI.Front, Tag);
        ContinueLesson();
    }

    void ShowRankUp(Answer answer)
    {
        IsWaitingForDialog = true;
        var rankUpInfo = answer.rank_up_event_info;
        UIDialogManager.CreateRankUp(Tag)
            .In(ContinueLesson, m_rankBefore, AppUser.Rank, rankUpInfo is { story_open_flag: 1 },
                rankUpInfo is { program_open_flag: 1 }, rankUpInfo is { spot_open_flag: 1 },
                rankUpInfo is { friend_open_flag: 1 }, answer.rank_up?.item_event_info);
        m_rankBefore = AppUser.Rank;
    }

    void ShowTopRankReward(Answer answer)
    {
        IsWaitingForDialog = true;
        UIDialogManager.CreateRankUp(Tag).InLimit(ContinueLesson, rewards: answer.rank_up?.item_event_info);
    }

    void ContinueLesson() => IsWaitingForDialog = false;

    void ShowCutin(EventSceneNextType nextScene, Words text)
    {
        _eventSceneType = nextScene;
        m_eventCutinText.Text = text.Text();
        m_eventCutin.Play("Cutin_In", startProgress: 0);
        LessonSound.Attention.Play();
    }

    /// <summary>Shows the rival, who challenges the player before a duel.</summary>
    IEnumerator ShowRival(Answer answer)
    {
        m_eventCutin.Play("Cutin_Out", startProgress: 0);
        yield return Wait.Seconds(m_eventCutin.Length);
        if (SysMaster.GetMProgramEtudeObject(Screen.programId, answer.etude_event_info?.etude_id ?? 0) is not { } duel)
            yield break;
        m_rivalImgChr.Texture = AppResourceManager.Load<Texture>(AppSceneLesson.RivalPath(duel), Tag);
        m_rivalName.Text = SysString.GetD_Rival(SysMaster.GetEventObject(Screen.programId)?.rival_name_id ?? 0) ?? "";
        m_rivalText.Text = SysString.GetD_RivalText(duel.appearance_serif_id ?? 0) ?? "";
        m_rival.Play("In", startProgress: 0);
        yield return Wait.Seconds(m_rival.Length);
    }

    /// <summary>Disables all buttons, and leaves the lesson with the next tap.</summary>
    /// <param name="answer">The answer that leads away; null when the lesson was left before and goes on.</param>
    IEnumerator LeaveForEvent(Answer? answer)
    {
        foreach (var button in (CommonButton[])[m_ctrlInfoBtnAuto, m_ctrlInfoBtnMenu, .. m_openShowButtons])
            button.Disable();
        AppIdleTimerDisabled.Off();
        _tapFlag = false;
        SetTapHintVisible(true);
        while (!_tapFlag) yield return null;
        SetTapHintVisible(false);
        eventSceneNext(_eventSceneType, answer);
    }

    void eventSceneNext(EventSceneNextType sceneType, Answer? answer)
    {
        switch (sceneType)
        {
            case EventSceneNextType.kLessonAdv or EventSceneNextType.kSpecialLessonAdv:
                nextShortStory(sceneType, answer);
                break;
            case EventSceneNextType.kPerformance when answer?.performance_event_info is { } play:
                nextEventPerformance(play.program_id, play.performance_id);
                break;
            case EventSceneNextType.kEtude when answer?.etude_event_info is { } duel:
                nextEventEtude(duel.program_id, duel.etude_id);
                break;
            case EventSceneNextType.kOuting when answer?.outing_event_info is { } outing:
                nextEventOuting(outing.program_id, outing.outing_id, outing.spot_id);
                break;
            default: App.Assert("イベントシーンがNone"); break; // there is no event to go to
        }
    }

    void nextEventPerformance(int programId, int performanceId) =>
        AppSceneManager.Next(ScreenType.Acting_Digest_Top,
            ("program_id", programId), ("performance_id", performanceId));
    void nextEventEtude(int programId, int etudeId) =>
        AppSceneManager.Next(ScreenType.Acting_Digest_Top, ("program_id", programId), ("etude_id", etudeId));
    void nextEventOuting(int programId, int outingId, int? spotId) =>
        AppSceneManager.Next(ScreenType.Acting_Digest_Top, ("program_id", programId),
            ("outing_id", outingId), ("spot_id", spotId));

    /// <summary>Opens a story of the lesson, which leads back to the lesson by itself.</summary>
    static void nextShortStory(EventSceneNextType sceneType, Answer? answer)
    {
        var resumeAnswer = ApiCommManager.Instance!.DataStoreReader.LessonResume?.body;
        var (program, lesson, episode) = (Screen.IsResumed, sceneType) switch
        {
            (true, EventSceneNextType.kSpecialLessonAdv)
                when resumeAnswer?.special_lesson_adv_event_info is { } story =>
                    (story.program_id, story.lesson_id, story.lesson_episode_id),
            (true, _) when resumeAnswer?.lesson_adv_event_info is { } story =>
                (story.program_id, story.lesson_id, story.lesson_episode_id),
            (_, EventSceneNextType.kSpecialLessonAdv) when answer?.special_lesson_adv_event_info is { } story =>
                (story.program_id, story.lesson_id, story.lesson_episode_id),
            _ when answer?.lesson_adv_event_info is { } story =>
                (story.program_id, story.lesson_id, story.lesson_episode_id),
            _ => (program_id: 0, lesson_id: 0, lesson_episode_id: 0),
        };
        AppSceneStoryMain.OpenFromLesson(program, lesson, episode);
    }
}
