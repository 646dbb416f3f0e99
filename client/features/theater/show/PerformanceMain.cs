using Quorel.Features.Theater.Casting;

namespace Quorel.Features.Theater.Show;

/// <summary>Runs a play: the bar with the remaining time and four buttons, and the rewards at the end.</summary>
public sealed class PerformanceMain : Component
{
    const string ResumeButton = "BtnAudio_1", PauseButton = "BtnAudio_0";
    const string LitFastButton = "BtnDouble_1", UnlitFastButton = "BtnDouble_0";

    /// <summary>The colours of the fast button's word, as indexes.</summary>
    const int NormalColor = 0, LitColor = 1;

    /// <summary>The bar with the buttons, whose two parts come in from the sides of the screen.</summary>
    [Authored] CommonAnimatorObject m_leftPartOfBar = null!, m_rightPartOfBar = null!;

    [Authored] Label m_time = null!, m_pauseWord = null!, m_speedWord = null!;
    [Authored] CommonButton m_skip = null!, m_pause = null!, m_disp = null!, m_speed = null!;
    [Authored] Sprite m_pauseLook = null!, m_speedLook = null!;
    [Authored] SceneObject m_linkBalloon = null!, m_tapHint = null!;

    readonly Procedure m_proc = new();

    /// <summary>What the next release of a finger does, wherever it is on the screen. Null for nothing.</summary>
    Action? m_onPressUpFunc;
    readonly PerformanceDialogManager m_dialogManager = new();
    readonly PerformanceDialogManager.SuspendDialog m_suspendDialog = new();
    bool m_isOut = true, m_setUp, m_pauseFlg, m_skipFlg;

    static AppScenePerformance Page => AppScenePerformance.Instance!;
    static PerformanceReelManager Reels => PerformanceReelManager.Instance!;

    public void OnAwake() => Reels.SetLinkBalloon(m_linkBalloon);

    public void Create()
    {
        PerformanceTimeManager.Instance!.TargetLabel(m_time); // shows the remaining time
        m_leftPartOfBar.Object.Active = m_rightPartOfBar.Object.Active = false;
        m_skip.SetDelegate(_ => Skip());
        m_pause.SetDelegate(_ => TogglePause());
        m_disp.SetDelegate(_ => HideBar());
        m_speed.SetDelegate(_ => ToggleSpeed());
        ShowPause(isPaused: false);
        ShowWhetherFast(isFast: false);
    }

    /// <summary>Starts the play, which has been paused at its first frame.</summary>
    public void OnStart()
    {
        TouchManager.Instance!.OnPress += OnTouchPress;
        AppAndroidBackManager.SetDelegate(Skip);
        Reels.Resume();
        m_setUp = true;
        m_proc.Func = WaitForStart;
    }

    protected override void Tick(float step) => m_proc.Update();

    void WaitForStart()
    {
        if (!Reels.IsShowPlaying) return;
        m_proc.Func = UpdateShow;
        In();
    }

    void UpdateShow()
    {
        PerformanceTimeManager.Instance!.UIUpdate(Reels.CurrentTime);
        if (!Reels.IsShowFinished) return;
        Reels.SpeedDefault();
        Out();
        m_onPressUpFunc = null;
        m_proc.Func = WaitForEnd;
    }

    void WaitForEnd()
    {
        if (!Reels.IsAllFinished) return;
        m_proc.Func = null;
        resultCommon(WaitForTap);
    }

    /// <summary>Moves the bar in from both sides.</summary>
    public void In()
    {
        if (!m_isOut) return;
        m_isOut = false;
        m_leftPartOfBar.In(finishDel: null, thenAllowsTouches: true);
        m_rightPartOfBar.In(finishDel: null, thenAllowsTouches: true);
    }

    public void Out()
    {
        if (m_isOut) return;
        m_isOut = true;
        // The player may have hidden the bar already.
        if (!m_leftPartOfBar.Object.Active) return;
        m_leftPartOfBar.Out(finishDel: null, thenAllowsTouches: true);
        m_rightPartOfBar.Out(finishDel: null, thenAllowsTouches: true);
    }

    void ShowBar(bool isShown) => m_leftPartOfBar.Object.Active = m_rightPartOfBar.Object.Active = isShown;

    void OnTouchPress(TouchManager.TouchData touch, SceneObject touchedObject, bool isPressed)
    {
        if (isPressed || m_onPressUpFunc is not { } pressUpAction) return;
        m_onPressUpFunc = null;
        pressUpAction();
    }

    void TogglePause()
    {
        if (Reels.IsPaused)
        {
            ShowPause(isPaused: false);
            Reels.Resume();
        }
        else if (!Reels.IsShowFinished)
        {
            ShowPause(isPaused: true);
            ShowWhetherFast(isFast: false);
            Reels.Pause();
            Reels.SpeedDefault();
        }
    }

    void ToggleSpeed()
    {
        if (!Reels.IsShowPlaying || Reels.IsShowFinished) return;
        Reels.SpeedChange();
        ShowWhetherFast(!Reels.IsSpeedDefault);
        if (Reels.IsSpeedDefault || !Reels.IsPaused) return;
        ShowPause(isPaused: false);
        Reels.Resume();
    }

    void ShowPause(bool isPaused)
    {
        m_pauseFlg = isPaused;
        m_skip.Enable(!isPaused);
        m_pauseLook.Name = isPaused ? ResumeButton : PauseButton; // the button's sprite
        m_pauseWord.Text = (isPaused ? Shm_Btn_Start : Shm_Btn_Stop).Text();
    }

    void ShowWhetherFast(bool isFast)
    {
        m_speedLook.Name = isFast ? LitFastButton : UnlitFastButton; // the button's sprite
        m_speedWord.Object.Get<UILabelColorContainer>()?.ApplyColor(isFast ? LitColor : NormalColor);
    }

    /// <summary>Hides the bar until the next tap.</summary>
    void HideBar()
    {
        if (Reels.IsShowFinished || !m_leftPartOfBar.Object.Active) return;
        ShowBar(isShown: false);
        m_onPressUpFunc = () =>
        {
            AppBasicCueSheet.ClickPlay();
            ShowBar(isShown: true);
            m_leftPartOfBar.On(finishDel: null, thenAllowsTouches: true);
            m_rightPartOfBar.On(finishDel: null, thenAllowsTouches: true);
        };
    }

    void Skip()
    {
        if (!m_setUp || m_isOut || m_skipFlg || Reels.IsShowFinished || Reels.IsPaused) return;
        m_skipFlg = true;
        Reels.Pause();
        m_dialogManager.Skip.In(() =>
        {
            m_proc.Func = null;
            // Removes the last speech balloons, which would otherwise hang in front of the curtain.
            Reels.Stop();
            Page.StageAll.DropCurtain();
            resultCommon(ReturnToCasting);
        }, () =>
        {
            m_skipFlg = false;
            ShowWhetherFast(isFast: false);
            Reels.SpeedDefault();
            Reels.Resume();
        });
    }

    /// <summary>Pauses the play while the player is away from the game.</summary>
    protected override void Paused(bool isInBackground)
    {
        if (PerformanceReelManager.Instance == null || m_pauseFlg || m_skipFlg || !m_setUp || Reels.IsAllFinished)
            return;
        if (isInBackground) Reels.Pause();
        else if (!m_suspendDialog.IsOpen) m_suspendDialog.In(Reels.Resume);
    }

    /// <summary>Ends the play. During an event its points come first, then the rewards reached with them.</summary>
    void resultCommon(Action onFinish)
    {
        if (!Page.Event.IsEvent)
        {
            onFinish();
            return;
        }
        Out();
        Page.Result.Show(Page.Event, () =>
        {
            m_onPressUpFunc = null;
            Run(ShowRewards());
        });
        m_onPressUpFunc = Page.Result.DoForceEnd;
    }

    IEnumerator ShowRewards()
    {
        yield return new PerformanceDialogManager.EventRewardDialog(Page.Event).In();
        WaitForTap();
    }

    void WaitForTap()
    {
        var touchScreen = Page.TouchScreen;
        touchScreen.Object.Active = m_tapHint.Active = true;
        touchScreen.In(_ => m_onPressUpFunc = () =>
        {
            AppBasicCueSheet.ClickPlay();
            ReturnToCasting();
            touchScreen.Out();
        });
    }

    static void ReturnToCasting() => AppScenePerformanceUnitSel.OpenAfterPlay(Page.SceneData);
}
