using Quorel.Engine.Playing;

namespace Quorel.Features.Story;

/// <summary>
/// The player's controls during a story: text window, menu bar, auto, skip, back, log and a view of the bare stage.
/// </summary>
public sealed partial class StoryUIManager : Component
{
    /// <summary>The animators that move just now and keep touches off.</summary>
    readonly HashSet<Animator> m_moving = [];
    Action? onTouch;

    /// <summary>
    /// Whether the menu is open. Like isMenuBar and isWindow, this changes when the movement begins, not when it ends.
    /// </summary>
    public bool isMenuOpen { get; set; } = true;
    public bool isMenuBar { get; set; }
    public bool isWindow { get; set; }

    /// <summary>Whether the script has removed the text window, which then only the script brings back.</summary>
    public bool isSystem { get; set; }

    /// <summary>Whether the script wants the menu bar to be shown.</summary>
    public bool isMenuBarOn { get; set; }
    /// <summary>Whether the script wants the text window to be shown.</summary>
    public bool isWindowOn { get; set; }

    /// <summary>Whether the player looks at the bare stage.</summary>
    public bool isFullScreen { get; private set; }
    public bool isHistoryLog { get; private set; }
    public bool isBackBtn { get; private set; }

    /// <summary>Whether a question lies over the story. The text isn't typed on meanwhile.</summary>
    public bool IsAsking { get; private set; }

    static StoryEngine Engine => StoryEngine.Current;
    static StoryMain Page => Engine.storyMain;

    public bool chkPlayingScenario() => Engine.scenarioPlayer.isPlayingScenario;
    public void SetOnTouch(Action onTouch) => this.onTouch += onTouch;

    public void appUIColliderOn()
    {
        if (AppSceneStoryMain.Instance is { storyViewerFlag: false }) AppUICollider.On();
    }

    public void appUIColliderOff()
    {
        if (AppSceneStoryMain.Instance is { storyViewerFlag: false }) AppUICollider.Off();
    }

    public void MakeButton()
    {
        _storyLogTemplate = AppResourceManager.Load<Template>(LogItemPath, Tag);
        On(Page.menuBtnSkip, Skip);
        On(Page.menuBtnAuto, () => AutoOn(false));
        On(Page.menuBtnAutoStop, () => autoOff(true));
        On(Page.menuBtnBack, () =>
        {
            if (!chkPlayingScenario() || !isBackBtn) return;
            autoOff(true);
            Engine.historyManager.RestoreHistory();
        });
        On(Page.menuBtnLog, makeHistoryIn);
        On(Page.menuBtnMenu, () =>
        {
            if (isMenuOpen) menuOut();
        });
        AppAndroidBackManager.SetDelegate(setAndroidBackButton);
        On(Page.menuBtnMenu2, () =>
        {
            if (!isMenuOpen) menuIn();
        });
        On(Page.menuBtnDisp, () =>
        {
            if (!isFullScreen) FullScreenOn();
        });
        TakeStage();

        static void On(SceneObject button, Action act) => AppClickSoundEventClick.Get(button).Click += _ => act();
    }

    /// <summary>The back key closes the menu, unless something lies over it.</summary>
    public void setAndroidBackButton()
    {
        if (Sight.Of(Page.menuBtnMenu) is { } place
            && TouchSystem.Instance.At(place, out _) == Page.menuBtnMenu.First<TouchArea>()!.Object)
            TouchEvents.Of(Page.menuBtnMenu).Click?.Invoke(null);
    }

    void Skip()
    {
        autoOff(true);
        if (!chkPlayingScenario()) return;
        IsAsking = true;
        // A sample episode isn't marked as read, so the question doesn't say so.
        bool counts = AppSceneStoryMain.Instance is not { storyType: StoryType.CampSample };
        UIDialogManager.Ask(UIDialog.Icon.Caution, Stm_Dialog_Title01.Text(),
            (counts ? Stm_Dialog_Text01 : Stm_Dialog_Text03).Text(),
            new(SysString.No, () => IsAsking = false), new(SysString.Yes, Engine.scenarioPlayer.EndCommand), Tag);
    }

    /// <param name="isForce">Also shows the button when the script has begun in auto mode.</param>
    public void AutoOn(bool isForce)
    {
        if (Engine.scenarioPlayer.isAuto && !isForce || !chkPlayingScenario() || isFullScreen) return;
        Move(Page.menuAutoStopAnimator, "In");
        Engine.scenarioPlayer.isAuto = true;
    }

    public void autoOff(bool isOff)
    {
        if (!Engine.scenarioPlayer.isAuto || !chkPlayingScenario()) return;
        Move(Page.menuAutoStopAnimator, "Out");
        if (isOff) Engine.scenarioPlayer.StopAuto();
    }

    public void FullScreenOn()
    {
        isFullScreen = true;
        foreach (var one in Engine.story3DMain.storyChrMainList) one.SetGreyedOut(false, false);
        menuBarOut();
        windowOut();
        autoOff(true);
    }

    public void FullScreenOff()
    {
        foreach (var one in Engine.story3DMain.storyChrMainList) one.LoadGreyedOut();
        if (isMenuBar) isFullScreen = false;
        else menuBarIn(() => isFullScreen = false);
        windowIn();
    }

    public void windowIn(string waitType = StorySetting.WaitType.Wait, Action? act = null)
    {
        if (isWindow || isSystem) return;
        isWindow = true;
        Move(Page.windowAnimator, "In", act, waited: true);
    }

    /// <summary>Brings in the text window, emptied.</summary>
    public void windowInSystem(string waitType = StorySetting.WaitType.Wait, Action? act = null)
    {
        Page.ClearMessageWindow();
        windowIn(waitType, act);
    }

    public void windowOut()
    {
        if (isWindow) Move(Page.windowAnimator, "Out");
        isWindow = false;
    }

    public void menuBarIn(Action? act = null)
    {
        if (isMenuBar)
        {
            // The caller waits for this, also when the menu bar is there already.
            act?.Invoke();
            return;
        }
        isMenuBar = true;
        Move(Page.menuBarAnimator, "In", act, waited: true);
    }

    public void menuBarOut(Action? act = null)
    {
        if (isMenuBar) Move(Page.menuBarAnimator, "Out", act, waited: true);
        isMenuBar = false;
    }

    public void menuIn()
    {
        if (isMenuOpen) return;
        isMenuOpen = true;
        Move(Page.menuAnimator, "In");
    }

    public void menuOut()
    {
        if (!isMenuOpen) return;
        isMenuOpen = false;
        Move(Page.menuAnimator, "Out");
    }

    public void windowVoiceOn() => Page.windowVoice.Active = AppSceneStoryMain.Instance is { isStorySoundDL: 1 };
    public void windowVoiceOff() => Page.windowVoice.Active = false;

    public void systemToWindow(bool flag) => Place(Page.windowAnimator, flag);

    public void systemToMenuBar(bool flag)
    {
        Place(Page.menuBarAnimator, flag);
        Place(Page.menuAnimator, flag);
        // When the menu bar comes back later, its menu is open.
        isMenuOpen = true;
    }

    public void historyLogWindowOn() => SetLog(true);
    public void historyLogWindowOff() => SetLog(false);
    public void historyBackOn() => SetBack(true);
    public void historyBackBackOff() => SetBack(false);

    void SetLog(bool on) =>
        (isHistoryLog, Page.menuBtnLogBase.ApplyColorIndex, Page.menuBtnLogLabelSLog.ApplyColorIndex) = (on, on ? 0 : 1,
            on ? 0 : 1);
    void SetBack(bool on) =>
        (isBackBtn, Page.menuBtnBackBase.ApplyColorIndex, Page.menuBtnBackLabelSLog.ApplyColorIndex) = (on, on ? 0 : 1,
            on ? 0 : 1);

    /// <summary>
    /// Plays a state of a control and keeps touches off until it ends. A control that turns round on its way keeps them
    /// off only once.
    /// </summary>
    /// <param name="waited">Whether commands wait for the animation.</param>
    void Move(Animator animator, string state, Action? after = null, bool waited = false)
    {
        if (m_moving.Add(animator)) appUIColliderOn();
        if (waited) Engine.animationManager.Play(StorySetting.WaitType.Wait, animator, state, Arrived);
        else animator.Restart(state, Arrived);

        void Arrived()
        {
            Release(animator);
            after?.Invoke();
        }
    }

    void Place(Animator animator, bool on)
    {
        AnimatorHelper.Get(animator).Stop();
        animator.Play(on ? "On" : "Off", 0);
        Release(animator);
    }

    void Release(Animator animator)
    {
        if (m_moving.Remove(animator)) appUIColliderOff();
    }
}
