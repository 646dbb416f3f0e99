/*
 * Prepares an outing and runs it from the link skills to the next scene as a single coroutine.
 * OnInit stores the scene and the controls, builds the timelines, works out the result and fills
 * the list of closing steps. OnStart may only follow once OnInit has run to its end, because
 * Outing reads the fields set there. Outing then waits for each stage in turn, and starts with Run
 * what has to go on beside the next one.
 */
using Quorel.Features.Casting;
using Quorel.Features.Digest;
using Part = Quorel.Features.Outing.OutingMainTimeline.Part;

namespace Quorel.Features.Outing;

/// <summary>
/// Leads through an outing: link skills, the scene at the spot with its five stamps, the way home, and the rewards.
/// </summary>
public sealed partial class OutingMainManager : Component
{
    /// <summary>Seconds for which the stamps stay after a skipped scene.</summary>
    const float StampsDuration = 0.5f;

    /// <summary>Seconds for which the figures cheer or hang their heads when they have nothing to say.</summary>
    const float ReactionDuration = 1;

    static Tag Tag => AppSceneOutingMain.TagName;

    AppSceneOutingMain m_scene = null!;
    OutingCtrlManager m_outingCtrlManager = null!;
    OutingMainTimeline m_outingMainTimeline = null!;
    InnerOutingMainManager m_innerOutingMainManager = null!;
    OutingCtrlBase m_resultPaper = null!;
    /// <summary>
    /// Filled at the end of OnInit and only read afterwards.
    /// </summary>
    List<State> m_nextStates = [];

    DigestData.Info Info => m_scene.Info;
    ShowResult Result => m_scene.Result;

    public IEnumerator OnInit(AppSceneOutingMain scene, OutingCtrlManager controls)
    {
        // Set first, since Info and Result read through it.
        m_scene = scene;
        m_outingCtrlManager = controls;
        controls.Create();
        yield return null;
        m_outingMainTimeline = Object.Add<OutingMainTimeline>();
        string spotName = OutingMapUtil.NameOf(scene.EventData.OutingMapId, Info.Digest.spot_id);
        string levelName = OutingMapUtil.LevelOf((Sys.OutingType)Info.Digest.type);
        controls.CtrlMain.OnInit(spotName, controls.TapArea, onSkip: m_outingMainTimeline.StopSpot);
        // Stepped by hand, with one frame between steps, which spreads the creation of the
        // timelines over several frames. It has to finish before SpotSceneFrameCount is used
        // below.
        for (var steps = m_outingMainTimeline.OnInit(scene, controls.CtrlMain.LinkSdBalloon); steps.MoveNext();)
            yield return null;
        // The flag alone isn't enough: the program must also have an outing that adds a level.
        bool hasNewLevel = Info.Digest.isAddOutingLevel
            && SysMaster.GetProgramOutingObjectList(Info.BasicInfo.programId)
                .Exists(static outing => outing.add_outing_level > 0);
        // The points from before count towards the goal. With 1,000 needed, 300 before and a score
        // of 700, the total is 1,000, and reaching the goal exactly is a clear.
        m_innerOutingMainManager = new(Result.NeededPoints, Result.PointsBefore + Result.Score,
            Info.Digest.isNewOutingSpot, hasNewLevel, m_outingMainTimeline.SpotSceneFrameCount);
        controls.LinkSkill.OnInit(Info, scene.CardIds);
        string spotTitle = levelName == "" ? spotName : $"{spotName}, {levelName}";
        controls.ResultClear.SetResult(spotTitle);
        controls.ResultFilure.SetResult(spotTitle);
        // IsEventEnd stays as it was when the scene opened: points still count when the event ends during the outing.
        m_resultPaper = scene.EventData.IsEventEnd ? controls.ResultEvEnd : controls.Result;
        if (m_resultPaper == controls.Result) controls.Result.Init(Result, Info, scene.Guest);
        else controls.ResultEvEnd.Init(Result, Info.CurrentCoin);
        if (Result.IsCleared) controls.Balloon.ConversationDecision(scene);
        // Has to stay behind the creation of m_innerOutingMainManager, which decides several of
        // the steps.
        m_nextStates = resultFrow();
    }

    public void OnStart() => Run(Outing());

    IEnumerator Outing()
    {
        var controls = m_outingCtrlManager;
        var timeline = m_outingMainTimeline;
        yield return controls.LinkSkill.OnStart();
        yield return controls.StartMask.ShowLogo();
        AppSceneOutingMain.PlayMusic();
        // Not waited for, so the belts leave while the scene already plays; the stamp times allow
        // 60 frames for this.
        Run(controls.StartMask.Leave());
        // The length is passed in seconds, so 900 frames become 30. The position is passed as a
        // function, because it changes while the scene plays.
        controls.CtrlMain.OnStart(m_innerOutingMainManager,
            timeline.SpotSceneFrameCount / (float)OutingMainTimeline.FrameRate,
            () => timeline.SpotSeconds);
        yield return timeline.PlaySpot();
        controls.CtrlMain.OnEnd(m_innerOutingMainManager);
        // A player who skips the scene still sees the stamps for a moment.
        if (!controls.CtrlMain.HasStageDarkened) yield return Wait.Seconds(StampsDuration);

        controls.CtrlMain.Leave();
        m_scene.SpotStage.Active = false;
        m_scene.WayHomeStage.Active = true;
        // Switches figures and sounds before the first part of the way home is played.
        timeline.StartWayHome();
        yield return timeline.Play(Part.Appearance);
        OutingMainTimeline.StandBy(m_scene.WayHomeFigures);
        OutingCtrlResultWord resultWord = Result.IsCleared ? controls.ResultClear : controls.ResultFilure;
        yield return resultWord.In();
        var figureReaction = resultWord.FigureReaction;
        yield return timeline.Play(figureReaction.FirstPart);
        // Returns at once and keeps repeating while the coroutine goes on.
        timeline.PlayRoop(figureReaction.RepeatedPart);
        if (controls.Balloon.IsConversation)
        {
            yield return WaitForTap();
            // Ends the repeated part before the conversation's timeline moves the same figures.
            // The word leaves at the same time, as its Out isn't waited for.
            timeline.Stop(figureReaction.RepeatedPart);
            Run(resultWord.Out());
            yield return timeline.Play(Part.Conversation);
            yield return controls.Balloon.StartConversation(m_scene.WayHomeFigures, controls.TapArea);
            yield return WaitForTap();
            controls.Balloon.Object.Active = false;
        }
        else yield return Wait.Seconds(ReactionDuration);
        AppSceneOutingMain.StopMusic();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        // After a conversation the word has already left, and this ends at once; otherwise the
        // word leaves here.
        yield return resultWord.Out();
        foreach (var state in m_nextStates) yield return next(state);
        nextScreen();
    }

    static IEnumerator WaitForTap() => UIDialogManager.WaitForTap(App.UI.Front, Tag);

    protected override void Paused(bool isInBackground) => AppSceneOutingMain.PauseMusic(isInBackground);
}
