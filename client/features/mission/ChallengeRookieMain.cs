using Quorel.Features.Growth;
using Words = Quorel.Text.FixedStringAppStringRookie.ID;

namespace Quorel.Features.Mission;

/// <summary>
/// The board of the beginners' tasks, with nine panels. Tasks that the player has done since his last visit turn over
/// by themselves; with the ninth the whole board does.
/// </summary>
public sealed class ChallengeRookieMain : GuidedPage
{
    public const string Path = "Prefab/UI/Challenge/Challenge_Rookie",
        PathPanelMain = "Img/ChallengeImg/ChallengeImg_001.png";
    const string PanelTurnCue = "se_Rookie01", BoardTurnedCue = "se_Rookie02", BoardPushCue = "se_Rookie03";

    const int GreetingCue = 0;

    /// <summary>The numbers of the crab's pictures.</summary>
    const int AwakePictureNumber = 4, AsleepPictureNumber = 2;

    static readonly string s_awakeCrab = SysPath.GetCard20(AppSceneMemberStaging.CrabCharaId, AwakePictureNumber),
        s_asleepCrab = SysPath.GetCard20(AppSceneMemberStaging.CrabCharaId, AsleepPictureNumber);

    /// <summary>The pictures of the crab who pushes the board.</summary>
    public static readonly string[] CrabPictures = [s_awakeCrab, s_asleepCrab];

    /// <summary>The tasks in the order of the board.</summary>
    static readonly int[] s_tasksOnBoard =
        [ChallengeRookiePanelMain.Performance, ChallengeRookiePanelMain.FriendRequest,
        ChallengeRookiePanelMain.FriendScout, ChallengeRookiePanelMain.Practice, ChallengeRookiePanelMain.Rank,
        ChallengeRookiePanelMain.MainStory, ChallengeRookiePanelMain.CardLevel, ChallengeRookiePanelMain.Theater,
        ChallengeRookiePanelMain.FirstLogin];

    [Authored] SceneObject[] m_linkItem = [];

    /// <summary>The states of a board that shows its panels, that turns over, and that shows its other side.</summary>
    const string PanelsState = "On", TurningState = "Turn", OtherSideState = "Off";
    [Authored, Plays(PanelsState, TurningState, OtherSideState)] Animator m_turn = null!;
    [Authored] Picture m_panel = null!, m_pushingCrab = null!, m_sleepingCrab = null!;
    [Authored] Label m_done = null!;
    [Authored] TouchArea m_touchScreen = null!;

    ChallengeRookiePanelMain[] m_panelMain = [];
    AppCueSheet? m_cueSheet;
    bool m_hasTapped;

    public void Init()
    {
        string?[] titleTexts = [.. ((Words[])[Rk_Title01, Rk_Title01_FlowText01, Rk_Title01_FlowText02,
            Rk_Title01_FlowText03]).Select(static id => SysString.GetRookie(id))];
        StaticMenu.Instance?.SetTitleBarText(titleTexts[0] ?? "", titleTexts[1], titleTexts[2], titleTexts[3]);
        Show(Rk_ManagerText.Text());
        m_panel.Texture = Load(PathPanelMain);
        m_pushingCrab.Texture = Load(s_awakeCrab);
        m_sleepingCrab.Texture = Load(s_asleepCrab);
        var sheet = SysSound.GetChallengeRookieSe();
        m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName,
            androidUseLowLatencyVoicePool: false, sheet.cueSheetPath);
        m_panelMain = [.. s_tasksOnBoard.Select((task, slot) =>
        {
            var panel = AppUIManager.CreateInstance<ChallengeRookiePanelMain>(ChallengeRookiePanelMain.Path,
                m_linkItem[slot], AppSceneChallengeRookie.TagName);
            panel.BeforeJump = Leave;
            panel.Init(task);
            return panel;
        })];
        bool isBoardDone = Array.TrueForAll(m_panelMain, static panel => panel.IsRevealed);
        m_turn.Play(isBoardDone ? OtherSideState : PanelsState);
        // On later visits the crab who turned the board lies asleep.
        m_sleepingCrab.Object.Active = isBoardDone;
        m_done.Text = Sys.GetFixedString(m_done, m_panelMain.Count(static panel => panel.IsClear)) ?? "";
        AppClickSoundEventClick.Get(m_touchScreen.Object).Click += _ => m_hasTapped = true;
        m_touchScreen.Object.Active = false;

        static Texture? Load(string path) => AppResourceManager.Load<Texture>(path, AppSceneChallengeRookie.TagName);
    }

    /// <summary>
    /// Has the server give the rewards for all tasks that are done. Only then the board shows these tasks as done.
    /// </summary>
    public void Request() =>
        In(() => SysRequestChallengeRookie.InitRequest(SysRequest.OnSuccess(Calls.TaskRookie, answer =>
        {
            var helpPages = AppSceneChallengeRookie.Instance!.subTutorial;
            if (helpPages != null) helpPages.In(GreetAndTurnPanels, reportsAsSeen: true);
            else GreetAndTurnPanels();

            void GreetAndTurnPanels()
            {
                Say(GreetingCue);
                Run(TurnDonePanels(answer.task_rookie_all_achievement?.item_event_info ?? []));
            }
        })));

    /// <param name="boardRewards">The rewards for the whole board; empty until all tasks are done.</param>
    IEnumerator TurnDonePanels(ItemEventInfoObject[] boardRewards)
    {
        const Words boardDoneText = Rk_Dialog_Text02;
        var turningPanels = m_panelMain.Where(static panel => panel is { IsClear: true, IsRevealed: false }).ToList();
        ItemEventInfoObject[] rewards = [.. turningPanels.SelectMany(static panel => panel.GetRewardItem()),
            .. boardRewards];
        if (rewards.Length == 0) yield break;
        m_touchScreen.Object.Active = true;
        if (turningPanels.Count > 0)
        {
            m_cueSheet?.playSe(PanelTurnCue);
            foreach (var panel in turningPanels) panel.PlayTurn();
            yield return WaitUnlessTapped(turningPanels[0].TurnLength);
            foreach (var panel in turningPanels) panel.Off();
        }
        if (boardRewards.Length > 0)
        {
            m_turn.Play(TurningState, startProgress: 0);
            m_cueSheet?.playSe(BoardPushCue);
            yield return WaitUnlessTapped(m_turn.Length);
            m_turn.Play(OtherSideState);
            m_cueSheet?.playSe(BoardTurnedCue);
            Show(boardDoneText.Text());
        }
        m_touchScreen.Object.Active = false;
        ChallengeDialogManager.DialogReceiveManyCreateIn(Rk_Dialog_Title01.Text(), rewards,
            boardRewards.Length > 0 ? boardDoneText.Text() : null, Leave, AppSceneChallengeRookie.TagName);
    }

    /// <summary>Waits until the turning of the panels has ended, or until the player taps.</summary>
    IEnumerator WaitUnlessTapped(float seconds)
    {
        m_hasTapped = false;
        for (float waitTime = 0; waitTime < seconds && !m_hasTapped; waitTime += AppTime.deltaTime) yield return null;
    }

    protected override void Gone()
    {
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetChallengeRookieSe().cueSheetName);
        base.Gone();
    }
}
