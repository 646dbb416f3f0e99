using Step = Quorel.Features.Tutorial.TutorialMainDef.ID;

namespace Quorel.Features.Story;

// The end of an episode: tells the server that it was read, and opens what follows.
public sealed partial class StoryEngine
{
    static AppSceneStoryMain Screen => AppSceneStoryMain.Instance!;

    void onEndScenario()
    {
        Log("[シナリオ終了] NextScene", "white");
        soundManager.removeCueSheet();
        if (!Screen.IsTestEpisode && !ReportEpisodeRead(onAnswer: null)) nextScene();
    }

    /// <summary>
    /// Reports the episode as read when the panel at its end appears, so that it counts even if the player closes the
    /// game there.
    /// </summary>
    public void onEndPanel()
    {
        if (!Screen.IsTestEpisode) ReportEpisodeRead(SysRequest.SendLater);
    }

    /// <summary>Tells the server that the episode was read.</summary>
    /// <param name="onAnswer">Called with the server's answer; null to open the next screen after the answer.</param>
    /// <returns>False when there is nothing to tell the server.</returns>
    bool ReportEpisodeRead(Action<enStatusCode>? onAnswer)
    {
        if (!string.IsNullOrEmpty(Screen.storyReturn))
        {
            if (Screen.storyReturn == AppSceneStoryMain.ToLesson) apiStoryLesson(onAnswer);
            else App.LogFatal($"[storyReturn][{Screen.storyReturn}]Invalid value");
            return true;
        }
        if (Screen.WasReadBefore) return false;
        switch (Screen.storyType)
        {
            case StoryType.Back: apiStoryBack(onAnswer); break;
            case StoryType.Event: apiStoryEvent(onAnswer); break;
            case StoryType.Cross: apiStoryCross(onAnswer); break;
            case StoryType.Camp: apiStoryCamp(onAnswer); break;
            case StoryType.Mini or StoryType.CampSample or AppSceneStoryMain.TestStory: return false;
            default: apiStoryMain(onAnswer); break;
        }
        return true;
    }

    void apiStoryMain(Action<enStatusCode>? onAnswer) =>
        SysRequestStory.Main(Screen.storyId, Screen.storyEpisodeId,
            onAnswer ?? Read(Calls.StoryMain, static answer =>
            {
                if (Screen.IsLastEpisode) SysOption.SetTitleScreenIdStoryEnd(SectionOf(Screen.storyId));
                return answer.story_first_read;
            }));

    void apiStoryBack(Action<enStatusCode>? onAnswer) =>
        SysRequestStory.Backstage(Screen.storyId, Screen.storyEpisodeId,
            onAnswer ?? Read(Calls.StoryBackstage, findReward: static answer => answer.story_first_read));
    void apiStoryEvent(Action<enStatusCode>? onAnswer) =>
        SysRequestStory.Event(Screen.storyId, Screen.storyEpisodeId,
            onAnswer ?? Read(Calls.StoryEvent, findReward: static answer => answer.story_first_read));
    void apiStoryCross(Action<enStatusCode>? onAnswer) =>
        SysRequestStory.Crossbackstage(Screen.storyEpisodeId,
            onAnswer ?? Read(Calls.StoryCrossbackstage, findReward: static answer => answer.story_first_read));
    void apiStoryCamp(Action<enStatusCode>? onAnswer) =>
        SysRequestStory.Campbackstage(Screen.storyEpisodeId,
            onAnswer ?? Read(Calls.StoryCampbackstage, findReward: static answer => answer.story_first_read));

    /// <summary>
    /// Returns what handles the server's answer after an episode was read: it keeps the reward, and opens the next
    /// screen.
    /// </summary>
    /// <param name="findReward">Takes the reward for the first reading from the answer.</param>
    Action<enStatusCode> Read<TBody>(Api.Call<Api.Root<TBody>> call, Func<TBody, ItemEventInfoRootObject?> findReward)
        where TBody : class, IMessage, new() => status =>
        {
            var handleAnswer = SysRequest.OnSuccess(call, answer =>
            {
                if (findReward(answer) is { } reward) Screen.rewards.Add(reward);
                nextScene();
            });
            if (status == enStatusCode.AlreadyFlagged) errorDialogAlreadyFlagged(); // the episode was read before
            else handleAnswer(status);
        };

    void errorDialogAlreadyFlagged() =>
        UIDialogManager.CreateError(Error_020.Text(), nextScene, App.UI.Fore, Tag).InOnce();

    /// <summary>Ends a story that is told in a lesson, and resumes the lesson.</summary>
    void apiStoryLesson(Action<enStatusCode>? onAnswer) =>
        SysRequestLesson.EndStory(Screen.storyProgramId, Screen.storyId, Screen.storyEpisodeId,
            onAnswer ?? SysRequest.OnSuccess(apiLessonResume));

    void apiLessonResume() => SysRequestLesson.Resume(Lesson.Program, Lesson.Lesson, SysRequest.OnSuccess(nextScene));

    /// <summary>The lesson to which the player returns after a story that a lesson has told.</summary>
    static (int Program, int Lesson) Lesson =>
        SysUser.Instance.u_continue?.continue_main is { program_id: { } program, lesson_id: { } lesson }
            ? (program, lesson)
            : (Screen.storyProgramId, Screen.storyId);

    static int SectionOf(int act) => SysMaster.GetStoryActObject(act)?.section_id ?? 1;

    void nextScene()
    {
        var (program, lesson) = Lesson;
        var tutorialStep = (Step)SysUser.Instance.main_tutorial_id;
        switch (tutorialStep)
        {
            case Step.Title_Prologue_1:
                AppSceneManager.Next(ScreenType.Story_Movie_Top,
                    (AppSceneDownloadMovie.NextScreenKey, ScreenType.Story_Main_Top));
                return;
            case Step.Story_Episode_1 or Step.Story_Episode_2 or Step.Story_Episode_4 or Step.Story_Episode_5:
                SysRequestTutorial.SetMainTutorialID((int)tutorialStep + 1, static _ => { });
                AppSceneManager.Next(ScreenType.Story_Main_Top,
                    ("storyInitial", Screen.PageToReturnTo), ("storyId", Screen.storyId));
                return;
            case Step.Story_Episode_3:
                SysRequestTutorial.SetMainTutorialID((int)tutorialStep + 1, static _ => { });
                AppSceneManager.Next(ScreenType.Scout_Top);
                return;
            case Step.Story_Episode_6:
                SysRequestTutorial.SetMainTutorialID((int)tutorialStep + 1, static _ => { });
                AppSceneManager.Next(ScreenType.Acting_Main);
                return;
        }
        if (Screen.storyReturn == AppSceneStoryMain.ToLesson)
            AppSceneManager.Next(ScreenType.Acting_Lesson_Game, ("program_id", program),
                ("lesson_id", lesson), ("lessonReturnFlag", true));
        else if (Screen.IsLastEpisode)
            AppSceneManager.Next(ScreenType.Story_Staffroll, ("sectionId", SectionOf(Screen.storyId)),
                ("storyInitial", Screen.PageToReturnTo), ("storyId", Screen.storyId), ("itemEventInfo", Screen.rewards),
                ("storyEpisodeId", Screen.storyEpisodeId));
        else if (!nextStory()) next_StorySelect();
    }

    /// <summary>
    /// Begins the next episode, or asks the player whether to do so. False when the next episode isn't open.
    /// </summary>
    bool nextStory()
    {
        if (FindNextEpisode() is not var (story, episode)) return false;
        if (scenarioPlayer.isAuto) next_StoryLoad(story, episode);
        else InNextStory(story, episode);
        return true;
    }

    /// <summary>
    /// The next episode of the same story or, in the main story, the first one of the next act; null when neither is
    /// open.
    /// </summary>
    static (int Story, int Episode)? FindNextEpisode()
    {
        int story = Screen.storyId;
        int nextEpisode = Screen.storyEpisodeId + 1;
        if (Screen.storyType == StoryType.Event)
        {
            var openEventEpisodes = SysUser.Instance.u_story_event_episode ?? [];
            bool isNextOpen = openEventEpisodes.Any(row =>
                (row.event_story_id, row.event_story_episode_id) == (story, nextEpisode));
            return isNextOpen ? (story, nextEpisode) : null;
        }
        if (Screen.storyType != StoryType.Main) return null;
        var openEpisodes = SysUser.Instance.u_story_episode ?? [];
        if (openEpisodes.Any(row => (row.act_id, row.episode_id) == (story, nextEpisode))) return (story, nextEpisode);
        int nextAct = story + 1;
        const int firstEpisode = 1;
        bool isNextActOpen = openEpisodes.Any(row => (row.act_id, row.episode_id) == (nextAct, firstEpisode));
        return isNextActOpen ? (nextAct, firstEpisode) : null;
    }

    void InNextStory(int act_id, int episode_id) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, Stm_Dialog_Title02.Text(), Stm_Dialog_Text02.Text(),
            new(SysString.No, next_StorySelect), new(SysString.Yes, () => next_StoryLoad(act_id, episode_id)), Tag);

    void next_StorySelect() =>
        AppSceneManager.Next(ScreenType.Story_Main_Top, ("storyType", (int)Screen.storyType),
            ("storyId", Screen.storyId), ("storyEpisodeId", Screen.storyEpisodeId),
            ("storySoundDL", Screen.isStorySoundDL), ("storyProgramId", Screen.storyProgramId),
            ("storyInitial", Screen.PageToReturnTo), ("itemEventInfo", Screen.rewards));

    void next_StoryLoad(int act_id, int episode_id) =>
        AppSceneManager.Next(ScreenType.Story_Game_Load, ("storyType", (int)Screen.storyType), ("storyId", act_id),
            ("storyEpisodeId", episode_id), ("storySoundDL", Screen.isStorySoundDL),
            ("storyProgramId", Screen.storyProgramId), ("storyInitial", Screen.PageToReturnTo),
            ("itemEventInfo", Screen.rewards), ("isAuto", scenarioPlayer.isAuto));
}
