using Quorel.Engine.Playing;

namespace Quorel.Features.Story;

/// <summary>
/// The player's controls during a story: text window, menu bar, auto, skip, back, log and a view of the bare stage.
/// </summary>
public sealed partial class StoryUIManager : Component
{
    const int EnabledColorIndex = 0, DisabledColorIndex = 1;

    /// <summary>The animators that move just now and keep touches off.</summary>
    readonly HashSet<Animator> m_movingAnimators = [];
    Action? onTouch;

    /// <summary>
    /// Whether the menu is open. The value changes when the menu begins to move, not when it has arrived.
    /// </summary>
    public bool isMenuOpen { get; set; } = true;
    public bool isMenuBar { get; set; }
    public bool isWindow { get; set; }

    /// <summary>Whether the script has removed the text window, which then only the script brings back.</summary>
    public bool IsTextWindowRemovedByScript { get; set; }
    public bool isSystem { get => IsTextWindowRemovedByScript; set => IsTextWindowRemovedByScript = value; }

    /// <summary>Whether the script wants the menu bar to be shown.</summary>
    public bool IsMenuBarWanted { get; set; }
    public bool isMenuBarOn { get => IsMenuBarWanted; set => IsMenuBarWanted = value; }

    /// <summary>Whether the script wants the text window to be shown.</summary>
    public bool IsTextWindowWanted { get; set; }
    public bool isWindowOn { get => IsTextWindowWanted; set => IsTextWindowWanted = value; }

    /// <summary>Whether the player looks at the bare stage.</summary>
    public bool isFullScreen { get; private set; }
    public bool isHistoryLog { get; private set; }
    public bool isBackBtn { get; private set; }

    /// <summary>Whether a question lies over the story. The text isn't typed on meanwhile.</summary>
    public bool IsAskingToSkip { get; private set; }

    static StoryEngine Engine => StoryEngine.Current;
    static StoryMain Page => Engine.storyMain;

    public bool chkPlayingScenario() => Engine.scenarioPlayer.isPlayingScenario;
    public void SetOnTouch(Action onTouch) => this.onTouch += onTouch;

    public void appUIColliderOn()
    {
        if (AppSceneStoryMain.Instance is { IsTestEpisode: false }) AppUICollider.BlockTouches();
    }

    public void appUIColliderOff()
    {
        if (AppSceneStoryMain.Instance is { IsTestEpisode: false }) AppUICollider.UnblockTouches();
    }

    public void MakeButton()
    {
        _storyLogTemplate = AppResourceManager.Load<Template>(LogItemPath, Tag);
        OnClick(Page.menuBtnSkip, AskToSkip);
        OnClick(Page.menuBtnAuto, () => AutoOn(isStoryStart: false));
        OnClick(Page.menuBtnAutoStop, () => autoOff());
        OnClick(Page.menuBtnBack, () =>
        {
            if (!chkPlayingScenario() || !isBackBtn) return;
            autoOff();
            Engine.historyManager.RestoreHistory();
        });
        OnClick(Page.menuBtnLog, makeHistoryIn);
        OnClick(Page.menuBtnMenu, () =>
        {
            if (isMenuOpen) menuOut();
        });
        AppAndroidBackManager.SetDelegate(setAndroidBackButton);
        OnClick(Page.menuBtnMenu2, () =>
        {
            if (!isMenuOpen) menuIn();
        });
        OnClick(Page.HideMenusButton, () =>
        {
            if (!isFullScreen) FullScreenOn(); // shows the bare stage
        });
        ListenToStage();

        static void OnClick(SceneObject button, Action onClick) =>
            AppClickSoundEventClick.Get(button).Click += _ => onClick();
    }

    /// <summary>The back key closes the menu, unless something lies over it.</summary>
    public void setAndroidBackButton()
    {
        if (ScreenFinder.FindOnScreen(Page.menuBtnMenu) is { } position
            && TouchSystem.Instance.FindTouched(position, out _) == Page.menuBtnMenu.FindFirst<TouchArea>()!.Object)
            TouchEvents.Of(Page.menuBtnMenu).Click?.Invoke(null);
    }

    void AskToSkip()
    {
        autoOff();
        if (!chkPlayingScenario()) return;
        IsAskingToSkip = true;
        // A sample episode isn't marked as read, so the question doesn't say so.
        bool marksAsRead = AppSceneStoryMain.Instance is not { storyType: StoryType.CampSample };
        UIDialogManager.Ask(UIDialog.Icon.Caution, Stm_Dialog_Title01.Text(),
            (marksAsRead ? Stm_Dialog_Text01 : Stm_Dialog_Text03).Text(),
            new(SysString.No, () => IsAskingToSkip = false), new(SysString.Yes, Engine.scenarioPlayer.EndCommand), Tag);
    }

    /// <param name="isStoryStart">Whether the story begins in auto mode, still without the button that ends it.</param>
    public void AutoOn(bool isStoryStart)
    {
        bool isButtonShown = Engine.scenarioPlayer.isAuto && !isStoryStart;
        if (isButtonShown || !chkPlayingScenario() || isFullScreen) return;
        AnimatePart(Page.menuAutoStopAnimator, "In");
        Engine.scenarioPlayer.isAuto = true;
    }

    /// <param name="endsAutoMode">Whether auto mode ends. Otherwise only its button goes.</param>
    public void autoOff(bool endsAutoMode = true)
    {
        if (!Engine.scenarioPlayer.isAuto || !chkPlayingScenario()) return;
        AnimatePart(Page.menuAutoStopAnimator, "Out");
        if (endsAutoMode) Engine.scenarioPlayer.StopAuto();
    }

    public void FullScreenOn()
    {
        isFullScreen = true;
        // Silent figures get their full colours, until the view of the bare stage ends.
        foreach (var figure in Engine.story3DMain.storyChrMainList)
            figure.SetGreyedOut(isGreyedOut: false, isForBareStage: true);
        menuBarOut();
        windowOut();
        autoOff();
    }

    public void FullScreenOff()
    {
        foreach (var figure in Engine.story3DMain.storyChrMainList) figure.RestoreGrey();
        if (isMenuBar) isFullScreen = false;
        else menuBarIn(() => isFullScreen = false);
        windowIn();
    }

    /// <param name="waitType">Not read: commands always wait until the window is there.</param>
    public void windowIn(string waitType = StorySetting.WaitType.Wait, Action? onEnd = null)
    {
        if (isWindow || IsTextWindowRemovedByScript) return;
        isWindow = true;
        AnimatePart(Page.windowAnimator, "In", onEnd, isWaitedFor: true);
    }

    public void BringInEmptyWindow(Action? onEnd = null)
    {
        Page.ClearMessageWindow();
        windowIn(onEnd: onEnd);
    }

    /// <param name="waitType">Not read, as in <see cref="windowIn"/>.</param>
    [ForPatches] public void windowInSystem(string waitType = StorySetting.WaitType.Wait, Action? onEnd = null) =>
        BringInEmptyWindow(onEnd);

    public void windowOut()
    {
        if (isWindow) AnimatePart(Page.windowAnimator, "Out");
        isWindow = false;
    }

    public void menuBarIn(Action? onEnd = null)
    {
        if (isMenuBar)
        {
            // The caller waits for its callback, also when the menu bar is there already.
            onEnd?.Invoke();
            return;
        }
        isMenuBar = true;
        AnimatePart(Page.menuBarAnimator, "In", onEnd, isWaitedFor: true);
    }

    public void menuBarOut(Action? onEnd = null)
    {
        if (isMenuBar) AnimatePart(Page.menuBarAnimator, "Out", onEnd, isWaitedFor: true);
        isMenuBar = false;
    }

    public void menuIn()
    {
        if (isMenuOpen) return;
        isMenuOpen = true;
        AnimatePart(Page.menuAnimator, "In");
    }

    public void menuOut()
    {
        if (!isMenuOpen) return;
        isMenuOpen = false;
        AnimatePart(Page.menuAnimator, "Out");
    }

    /// <summary>Shows the sign beside the text that tells that the line is spoken.</summary>
    public void ShowVoiceSign() => Page.VoiceSign.Active = AppSceneStoryMain.Instance is { HasVoices: true };
    public void HideVoiceSign() => Page.VoiceSign.Active = false;
    [ForPatches] public void windowVoiceOn() => ShowVoiceSign();
    [ForPatches] public void windowVoiceOff() => HideVoiceSign();

    /// <summary>Shows or hides the text window without its animation.</summary>
    public void SetTextWindowShown(bool isShown) => SetShown(Page.windowAnimator, isShown);
    [ForPatches] public void systemToWindow(bool isShown) => SetTextWindowShown(isShown);

    /// <summary>Shows or hides the menu bar without its animation.</summary>
    public void SetMenuBarShown(bool isShown)
    {
        SetShown(Page.menuBarAnimator, isShown);
        SetShown(Page.menuAnimator, isShown);
        // When the menu bar comes back later, its menu is open.
        isMenuOpen = true;
    }

    [ForPatches] public void systemToMenuBar(bool isShown) => SetMenuBarShown(isShown);
    [ForPatches] public void historyLogWindowOn() => EnableLogButton(true);
    [ForPatches] public void historyLogWindowOff() => EnableLogButton(false);
    [ForPatches] public void historyBackOn() => EnableBackButton(true);
    [ForPatches] public void historyBackBackOff() => EnableBackButton(false);

    public void EnableLogButton(bool isEnabled)
    {
        isHistoryLog = isEnabled;
        int colorIndex = isEnabled ? EnabledColorIndex : DisabledColorIndex;
        Page.menuBtnLogBase.ApplyColorIndex = Page.menuBtnLogLabelSLog.ApplyColorIndex = colorIndex;
    }

    public void EnableBackButton(bool isEnabled)
    {
        isBackBtn = isEnabled;
        int colorIndex = isEnabled ? EnabledColorIndex : DisabledColorIndex;
        Page.menuBtnBackBase.ApplyColorIndex = Page.menuBtnBackLabelSLog.ApplyColorIndex = colorIndex;
    }

    /// <summary>
    /// Plays a state of a control, and keeps touches off until the state has ended. A control that turns round on its
    /// way keeps touches off only once.
    /// </summary>
    /// <param name="isWaitedFor">Whether commands wait for the animation.</param>
    void AnimatePart(Animator animator, string state, Action? onEnd = null, bool isWaitedFor = false)
    {
        bool wasAtRest = m_movingAnimators.Add(animator);
        if (wasAtRest) appUIColliderOn();
        if (isWaitedFor) Engine.animationManager.Play(StorySetting.WaitType.Wait, animator, state, OnArrived);
        else animator.Restart(state, OnArrived);

        void OnArrived()
        {
            AllowTouchesAfter(animator);
            onEnd?.Invoke();
        }
    }

    void SetShown(Animator animator, bool isShown)
    {
        AnimatorHelper.Get(animator).Stop();
        animator.Play(isShown ? "On" : "Off", startProgress: 0);
        AllowTouchesAfter(animator);
    }

    /// <summary>Lets touches through again when no other part still moves.</summary>
    void AllowTouchesAfter(Animator animator)
    {
        if (m_movingAnimators.Remove(animator)) appUIColliderOff();
    }

    [ForPatches] public void Release(Animator animator) => AllowTouchesAfter(animator);
}
