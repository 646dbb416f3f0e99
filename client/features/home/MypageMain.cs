using Quorel.Features.Member;

namespace Quorel.Features.Home;

/// <summary>The home page: it comes in, tells what is new, lets an actor speak, and leaves.</summary>
public sealed partial class MypageMain : AutoHierarchy
{
    const float m_bannerAutoScrollTime = 5, m_subbannerAutoScrollTime = 3, m_ballonAutoChangeTime = 20;
    const int MaxPresentCount = 99;

    /// <summary>The indexes of the colours of buttons and badges: of what is open, and of what is closed.</summary>
    const int OpenColour = 0, ClosedColour = 1;

    [Authored] MypageCharacter m_mypageCharacter = null!;
    [Authored] MypageBalloon m_mypageBalloon = null!;
    [Authored] MypageChangeBtn m_mypageChangeBtn = null!;
    [Authored] MypageMainBanner m_mypageMainBanner = null!;
    [Authored] MypageSubBanner m_mypageSubBanner = null!;

    [Authored, Plays("In", "Out")] Animator m_ctrlPartsLAnimation = null!, m_ctrlPartsRAnimation = null!;
    [Authored] HangingSigns m_signs = null!;
    [Authored] TouchArea m_btnMessage = null!, m_btnPresent = null!, m_btnMission = null!, m_btnFriend = null!;
    [Authored] SceneObject m_messageDisp = null!, m_presentDisp = null!, m_missionDisp = null!, m_friendDisp = null!;
    [Authored] Label m_presentLabelNum = null!, m_missionLabelNum = null!;
    [Authored] WidgetColorContainer m_missionBtnBase = null!;

    UMypageAnnounceObject? _mypageAnnounce;
    bool m_autoFlag;
    float m_bannerAutoScrollCount, m_subbannerAutoScrollCount, m_ballonAutoChangeTimeCount;

    static AppSceneMypage Screen => AppSceneMypage.Instance!;
    static TutorialMainManager? Tutorial => TutorialMainManager.Instance;

    public void Initialize()
    {
        _mypageAnnounce = SysUser.Instance.u_mypage_announce;
        int favouriteSlot = AppGlobalManager.GetInt(AppSceneMypage.SelectCharaKey, 0);
        // The remembered place may be empty, because another account may have had more favourites. The first place
        // always has a card.
        Screen.selectCharaNumber = Screen.CardIdAt(favouriteSlot) == 0 ? 0 : favouriteSlot;
        m_mypageCharacter.Initialize(Screen.selectCharaNumber, () =>
        {
            m_mypageBalloon.TapChangeMessage(Screen.selectCharaNumber);
            m_ballonAutoChangeTimeCount = 0;
        });
        m_mypageCharacter.NoseHitScreen = () => m_signs.Swing(degrees: 4);
        m_mypageBalloon.LineSaid = (line, face) => m_mypageCharacter.Figure.Speak(line,
            face, static () => MypageVoiceManager.IsVoiceHeard);
        m_mypageChangeBtn.Initialize(() => m_mypageCharacter.chrChangeAnimation(Screen.selectCharaNumber, () =>
            {
                m_mypageChangeBtn.Enable(true);
                MypageCharacter.PreloadNext();
            },
            () => m_mypageBalloon.ChangeCharacter(Screen.selectCharaNumber), () =>
            {
                m_mypageBalloon.Out(action: null);
                m_ballonAutoChangeTimeCount = 0;
            }));
        m_mypageMainBanner.Initialize(() => m_mypageMainBanner.FollowLink(SetBeginDelegate, eventId: 0),
            () => m_bannerAutoScrollCount = 0);
        m_mypageSubBanner.Initialize(() => m_mypageSubBanner.FollowLink(SetBeginDelegate,
            m_mypageSubBanner.GetBannerEventId()), () =>
            {
                m_subbannerAutoScrollCount = 0;
                subBannerPopState(); // says whether the event in the banner runs
            });
        StaticMenu.Instance?.SetBeginDelegate(() => SetBeginDelegate(StaticMenu.Instance.Finish));
        StaticMenu.Instance?.SetPageTop(static () => { });
        setMypageBtnDelegate();

        if (!AppUser.Instance!.IsOnGuidedTour) startAnimation();
        else SysRequestAnnounce.ReviewTutorialnnounceDown(SysRequest.OnSuccess(startAnimation));
    }

    void setMypageBtnDelegate()
    {
        foreach (var badge in (SceneObject[])[m_messageDisp,
            m_presentDisp, m_missionDisp, m_friendDisp, m_btnBlog.Object])
            badge.Active = false;
        if (!SysUser.TutorialClear) return;
        setBlogDelegate();

        m_messageDisp.Active = _mypageAnnounce?.news_flag == 1
            && RevisionOfSeenNews != RevisionOfNews;
        Bind(m_btnMessage, informationDialog);

        int presentCount = _mypageAnnounce?.box_count ?? 0;
        m_presentDisp.Active = presentCount > 0;
        m_presentLabelNum.Text = Math.Min(presentCount, MaxPresentCount).ToString();
        Bind(m_btnPresent, () => LeaveFor(ScreenType.Mypage_Pressent_List));

        // Before the beginners' tasks are done, the missions only open when a reward waits there.
        bool areMissionsOpen = AppSceneMypage.TaskRookieAllClear()
            || Enum.GetValues<ChallengeType>().Any(static type => ChallengeUtil.GetNonReceiveIdList(type).Count > 0);
        int openMissionCount = getTaskLimitedCount() + getTaskDailyCount() + getTaskWeeklyCount();
        m_missionDisp.Active = areMissionsOpen && openMissionCount > 0;
        m_missionLabelNum.Text = openMissionCount.ToString();
        m_missionBtnBase.ApplyColorIndex = areMissionsOpen ? OpenColour : ClosedColour;
        Bind(m_btnMission, () =>
        {
            if (areMissionsOpen) LeaveFor(ScreenType.Mypage_Mission_Daily);
            else
                MypageDialogManager.Instance!.CreateBtnMissionDialog(closeAction: null,
                    () => LeaveFor(ScreenType.Mypage_Mission_Rookie));
        });

        m_friendDisp.Active = _mypageAnnounce is { friend_flag: 1 } or { friend_accept_flag: 1 };
        Bind(m_btnFriend, () => LeaveFor(ScreenType.Mypage_Friend_List));

        static void Bind(TouchArea button, Action onPressed) =>
            AppClickSoundEventClick.Get(button.Object).Click += _ => onPressed();
    }

    void LeaveFor(ScreenType screen) => SetBeginDelegate(() => AppSceneManager.Next(screen));

    public static int getTaskLimitedCount() =>
        CountOpenTasks(SysMaster.LimitedTasks is { Length: > 0 } openTasks ? openTasks.Length : null,
            SysUser.Instance.u_task_limited?.Select(static task => task.clear_flag));
    public static int getTaskDailyCount() =>
        CountOpenTasks(SysMaster.Instance.m_task_daily?.Length,
            SysUser.Instance.u_task_daily?.Select(static task => task.clear_flag));
    public static int getTaskWeeklyCount() =>
        CountOpenTasks(SysMaster.Instance.m_task_weekly?.Length,
            SysUser.Instance.u_task_weekly?.Select(static task => task.clear_flag));

    /// <summary>
    /// Counts the missions that are still to be done. A mission that the player has no record of is one of them.
    /// </summary>
    static int CountOpenTasks(int? taskCount, IEnumerable<int>? clearFlags)
    {
        if (taskCount == null) return 0;
        int[] ownClearFlags = [.. clearFlags ?? []];
        return Math.Max(taskCount.Value - ownClearFlags.Length, 0) + ownClearFlags.Count(static flag => flag == 0);
    }

    public void startAnimation()
    {
        subBannerPopState(); // says whether the event in the banner runs
        m_ctrlPartsRAnimation.Restart("In", onEnd: null);
        m_ctrlPartsLAnimation.Restart("In", onEnd: null);
        m_mypageMainBanner.In(action: null);
        m_mypageChangeBtn.In(action: null);
        m_mypageCharacter.In(() => Run(GreetPlayer()));
    }

    /// <summary>
    /// Uncovers the page and lets the actor look up, then tells what is new. Taps don't count before that.
    /// </summary>
    IEnumerator GreetPlayer()
    {
        AppSceneManager.MarkPageReady();
        // The page can be seen while the curtain is still opening, so the actor doesn't wait until the curtain is open.
        while (IsCurtainClosed()) yield return null;
        m_mypageCharacter.Figure.LookInDirection("you", seconds: 2);
        m_signs.Swing(degrees: 3);
        yield return Wait.Seconds(0.4f);
        AppUICollider.UnblockTouches();
        if (AppSceneMypage.Instance == null) yield break;
        MypageCharacter.PreloadNext();
        AppSceneMember.VerifyCardPicturesAhead();
        WelcomePlayer();

        static bool IsCurtainClosed() => !AppSceneManager.IsIdle && AppFade.IsDone;
    }

    void WelcomePlayer()
    {
        int tutorialStep = SysRequestTutorial.GetMainTutorialID();
        if (!SysUser.TutorialClear && tutorialStep == (int)TutorialMainDef.ID.Mypage_Navi_Help) ExplainHelp();
        else if (!SysUser.TutorialClear && tutorialStep == (int)TutorialMainDef.ID.Mypage_Navi_1 && Tutorial != null)
            Tutorial.InNavi(tutorialStep, ExplainHomePage,
                ("User", Label.EscapeColourCodes(SysUser.Instance.player_name ?? "")));
        else if (Screen.subManager is { } helpPages
            && SysRequestTutorial.IsHelpUnseen((int)TutorialSubDef.ScreenType.MyPage))
            helpPages.In(TellNews, reportsAsSeen: true);
        else TellNews();
    }

    /// <summary>Tells what is new. A player who was away for months is shown round first.</summary>
    void TellNews()
    {
        if (!AppUser.Instance!.IsOnGuidedTour || Tutorial == null) ShowNextNotice();
        else
            Tutorial.InNavi(TutorialMainDef.ID.Review_Mypage_1, () =>
            {
                Tutorial.InCursor(TutorialMainDef.CursorType.FooterActing);
                Tutorial.OnDismissed = TellNews;
            });
    }

    void ExplainHomePage()
    {
        if (Screen.subManager == null) GoOnToHelp();
        else Screen.subManager.In(GoOnToHelp, reportsAsSeen: true);

        void GoOnToHelp() =>
            SysRequestTutorial.SetMainTutorialID((int)TutorialMainDef.ID.Mypage_Navi_Help, SysRequest.OnSuccess(() =>
            {
                if (!IsDiscarded) ExplainHelp();
            }));
    }

    void ExplainHelp() =>
        Tutorial!.InNavi(TutorialMainDef.ID.Mypage_Navi_Help,
            () => MypageDialogManager.Instance!.CreateTutorialSecondDialog(() =>
                MypageDialogManager.Instance.CreateTutorialSecondFinishDialog(() =>
                {
                    SetBeginDelegate(AppSceneManager.JumpTop);
                    Tutorial.OffCursor();
                    Tutorial.OffFilter();
                })));

    /// <summary>
    /// Lets the page leave, and then calls <c>finishDel</c>. Nothing can be touched until the next screen stands.
    /// </summary>
    public void SetBeginDelegate(Action? finishDel)
    {
        PageCover.CoverPage();
        AppUICollider.BlockTouches();
        m_autoFlag = false; // banners and lines no longer change by themselves
        if (AppSceneMypage.IsPlayerGuided)
        {
            Tutorial?.OffCursor();
            Tutorial?.OffFilter();
        }
        m_ctrlPartsLAnimation.Restart("Out", onEnd: null);
        m_ctrlPartsRAnimation.Restart("Out", onEnd: null);
        HidePop();
        m_mypageMainBanner.Out(action: null);
        m_mypageChangeBtn.Out(action: null);
        m_mypageBalloon.Out(action: null);
        m_mypageCharacter.Out(() =>
        {
            MypageVoiceManager.Instance!.RemoveCueSheet();
            finishDel?.Invoke();
        });
    }

    /// <summary>Turns the banners and changes the actor's line from time to time, until the page leaves.</summary>
    IEnumerator autoLooping()
    {
        m_autoFlag = true;
        while (m_autoFlag)
        {
            if (HasElapsed(ref m_bannerAutoScrollCount, m_bannerAutoScrollTime))
            {
                m_mypageMainBanner.Auto();
                m_mypageCharacter.Figure.Notice(m_mypageMainBanner.Object);
            }
            if (HasElapsed(ref m_subbannerAutoScrollCount, m_subbannerAutoScrollTime))
            {
                m_mypageSubBanner.Auto();
                m_mypageCharacter.Figure.Notice(m_mypageSubBanner.Object);
            }
            // An actor who plays a gesture doesn't begin to speak.
            if (!m_mypageCharacter.Figure.IsPlaying
                && HasElapsed(ref m_ballonAutoChangeTimeCount, m_ballonAutoChangeTime))
                m_mypageBalloon.Auto();
            yield return null;
        }

        static bool HasElapsed(ref float seconds, float limit)
        {
            seconds += Time.Step;
            if (seconds <= limit) return false;
            seconds = 0;
            return true;
        }
    }
}
