using System.Runtime;

namespace Quorel.Core;

public sealed partial class AppSceneManager
{
    /// <summary>The seconds in which panels come in.</summary>
    const float PanelEntryTime = 0.3f;

    /// <summary>The most seconds that the game waits for a page to be ready before it is shown.</summary>
    const float MaxPageWait = 1.5f;

    PageCover.Direction m_coverDirection;
    float m_secondsSinceStart;

    /// <summary>Whether the open screen is on its way out, to make room for another one of its class.</summary>
    bool m_isLeaving;

    /// <summary>Whether the open page is ready to be seen, though it keeps touches away.</summary>
    bool m_isPageReady;

    void nextScene(ScreenType screen, Action<IAppScene> enterScene, bool leadsBack = false)
    {
        m_coverDirection = GetCoverDirection(screen, leadsBack || CommonFooterManager.IsAreaTop(screen));
        new DataRequest(TablesOf(screen), _ => nextSceneAfterGetDate(screen, enterScene)).Do();
    }

    /// <summary>Returns the way in which the old page leaves: sideways to the page of another footer button.</summary>
    PageCover.Direction GetCoverDirection(ScreenType nextScreen, bool leadsBack)
    {
        int currentButton = CommonFooterManager.GetButtonIndex(m_currentScene.screen);
        int nextButton = CommonFooterManager.GetButtonIndex(nextScreen);
        if (nextButton > currentButton) return PageCover.Direction.Left;
        if (nextButton < currentButton) return PageCover.Direction.Right;
        return leadsBack ? PageCover.Direction.Down : PageCover.Direction.Up;
    }

    void nextSceneAfterGetDate(ScreenType screen, Action<IAppScene> enterScene)
    {
        if (m_screenList.Count == ScreenListMax) m_screenList.RemoveAt(0);
        m_screenList.Add(screen);
        if (IsPending || m_isLeaving) return;
        // Only one screen of each kind can live at a time. The name of a screen's object tells its kind, which its type
        // doesn't always: a film and its download have the same.
        if (m_currentScene.sceneObject?.Name == AppScreen.GetScene(screen).ToString())
            LeaveThenCreate(screen, enterScene);
        else CreateScreen(screen, enterScene);
    }

    void CreateScreen(ScreenType screen, Action<IAppScene> enterScene)
    {
        var thing = new SceneObject("Screen", Object);
        if (AppSceneType.AddCompomentScene(thing, AppScreen.GetScene(screen)) is not { } scene) return;
        m_nextScene.sceneObject = thing;
        m_nextScene.scene = scene;
        m_nextScene.screen = screen;
        // The player can't touch the old screen while the new one loads.
        AppUICollider.BlockTouches();
        enterScene(scene);
        m_enumerator = scene.DownloadResource();
        bool willHaveHeader = AppScreen.GetHeader(screen) != AppScreen.HeaderType.None;
        bool isOldPageOnScreen = m_currentScene.scene != null || PageCover.IsOn;
        bool canCoverWithOldPage = HasHeader && willHaveHeader && isOldPageOnScreen;
        // The curtain is closed from the start until the title opens it.
        bool isCurtainClosed =
            IsStartUp(m_currentScene.screen) && (IsStartUp(screen) || screen == ScreenType.Title_Top);
        m_isFade = !canCoverWithOldPage && !isCurtainClosed;
        if (!m_isFade)
        {
            AppFade.FadeOff();
            PageCover.CoverPage();
        }
        else if (AppFade.IsFade) AppFade.FadeOn();
        else AppFade.FadeIn();
        m_proc.Func = changeProc;
    }

    /// <summary>
    /// Removes the open screen before another one of its class is made, as only one can live at a time. A picture of
    /// the old screen or the closed fade hides that.
    /// </summary>
    void LeaveThenCreate(ScreenType screen, Action<IAppScene> enterScene)
    {
        m_isLeaving = true;
        AppUICollider.BlockTouches();
        // The picture that covers the old screen is only taken when the next frame is drawn.
        int oldScreenPictureFrame = Time.Frame + 1;
        if (HasHeader && AppScreen.GetHeader(screen) != AppScreen.HeaderType.None) PageCover.CoverPage();
        else AppFade.FadeIn();
        m_proc.FuncUpdate = () =>
        {
            if (Time.Frame <= oldScreenPictureFrame || !AppFade.IsDone || IsErrorShown) return;
            m_proc.Func = null;
            m_isLeaving = false;
            DiscardScreen();
            CreateScreen(screen, enterScene);
        };
    }

    void changeProc()
    {
        if (m_enumerator != null)
        {
            if (TryRunNextStep(m_enumerator))
            {
                // The long download display fills the screen and must be seen.
                if (AppResourceManager.IsDownload && AppDownloadProgress.IsLong) AppFade.FadeOff();
                return;
            }
            m_enumerator = null;
        }
        if (!AppFade.IsDone || IsErrorShown) return;
        if (AppResourceManager.IsDownload && m_nextScene.screen != ScreenType.DownloadShort_Top && !m_isJumpTop) return;

        ReleaseScreen();
        m_currentScene.sceneObject = m_nextScene.sceneObject;
        m_currentScene.scene = m_nextScene.scene;
        m_currentScene.screen = m_nextScene.screen;
        m_nextScene.sceneObject = null;
        m_nextScene.scene = null;
        if (ShowsCurtain) m_curtain.Active = true;
        AppUICollider.UnblockAllTouches();
        if (m_isJumpTop && m_currentScene.screen != ScreenType.DownloadShort_Top)
        {
            m_proc.Func = null;
            jumpTop();
            return;
        }
        m_isJumpTop = false;
        SetLoading(isLoading: true);
        m_enumerator = m_currentScene.scene!.Init();
        m_proc.FuncUpdate = initProc;
    }

    void ReleaseScreen()
    {
        AppResourceManager.AssetManager?.AbortAll();
        DiscardScreen();
        m_persistentUis.RemoveAll(static ui => ui is IMortal { IsDiscarded: true });
        foreach (var ui in m_persistentUis.ToArray()) ui.ChangeScene();
        AppAndroidBackManager.OnChangeScene();
        if (m_releaseStatic)
        {
            foreach (var ui in m_persistentUis.ToArray()) ui.UnloadResource();
            AppAndroidBackManager.OnJumpTop();
            Features.Departures.ActingUtil.DeleteGlobalData();
            m_releaseStatic = false; // only once after a return to the title
        }
        // The old screen's memory is freed at once. Where that halts the game, the runtime decides whether it is worth
        // it.
        bool haltsGame = GCSettings.LatencyMode == GCLatencyMode.Batch;
        GC.Collect(GC.MaxGeneration, haltsGame ? GCCollectionMode.Optimized : GCCollectionMode.Forced, blocking: false);
    }

    void initProc()
    {
        var setUpSteps = m_enumerator;
        if (TryRunNextStep(setUpSteps!)) return;
        // The last step of this screen's set-up may have opened another screen, whose own set-up must go on.
        if (m_enumerator != setUpSteps) return;
        m_enumerator = null;
        AppBgmManager.Instance?.StopMusicOfClosedScreen();
        bool keepsLoadingSignUntilPageAppears = HasHeader && AppLoading.IsSeen;
        if (!keepsLoadingSignUntilPageAppears) SetLoading(isLoading: false);
        if (m_currentScene.screen is ScreenType.DownloadShort_Top or ScreenType.DownloadShort_Wait) AppFade.FadeOff();
        // Between two episodes there is nothing to see, and the curtain stays closed.
        else if (m_isFade && !HasHeader && m_currentScene.screen != ScreenType.Story_Game_Load)
        {
            PageCover.RemoveCover();
            AppFade.FadeOut();
            m_proc.FuncUpdate = updateStartProc;
            return;
        }
        m_isPageReady = false;
        StartScreen();
        // A page with header and footer is only shown when it is ready.
        if (!HasHeader || m_proc.Func != null || IsPending)
        {
            SetLoading(isLoading: false);
            return;
        }
        m_secondsSinceStart = 0;
        m_proc.Func = uncoverProc;
    }

    /// <summary>
    /// Whether the open screen is a page with header and footer. Other screens fill the window, and begin with an
    /// animation of their own.
    /// </summary>
    bool HasHeader => AppScreen.GetHeader(m_currentScene.screen) != AppScreen.HeaderType.None;

    /// <summary>Called by a page that is ready to be seen, though it still keeps touches away.</summary>
    public static void MarkPageReady()
    {
        if (Instance is { } sceneManager) sceneManager.m_isPageReady = true;
    }

    void uncoverProc()
    {
        // Behind the picture of the old page, the new page's panels are in their places after one frame.
        float panelEntryTime = PageCover.IsOn ? 0 : PanelEntryTime;
        bool isPageStillPreparing = AppUICollider.IsOn && !m_isPageReady || AppResourceManager.IsDownload;
        bool arePanelsEntering = m_secondsSinceStart <= panelEntryTime;
        bool mustWait = m_secondsSinceStart < MaxPageWait && (arePanelsEntering || isPageStillPreparing);
        m_secondsSinceStart += Time.Step;
        if (mustWait) return;
        m_proc.Func = null;
        SetLoading(isLoading: false);
        if (!AppFade.IsFade) PageCover.SlideOldPageOff(m_coverDirection);
        else
        {
            PageCover.RemoveCover();
            AppFade.FadeOut();
            m_proc.Func = finishFadeProc;
        }
    }

    void finishFadeProc()
    {
        if (AppFade.IsDone) m_proc.Func = null;
    }

    void DiscardScreen()
    {
        AppTagManager.ReleaseTags(AppTag.Dynamic);
        m_currentScene.scene?.UnloadResource();
        m_currentScene.sceneObject?.Discard();
        m_currentScene.sceneObject = null;
        m_currentScene.scene = null;
    }

    /// <summary>Runs the next step of a screen's set-up. A fault is fatal, as half a screen causes more.</summary>
    bool TryRunNextStep(IEnumerator steps)
    {
        try { return steps.MoveNext(); }
        catch (Exception e)
        {
            m_proc.FuncUpdate = static () => { }; // the set-up doesn't go on
            App.LogFatal($"{m_nextScene.screen}: {e}");
            throw;
        }
    }

    /// <summary>
    /// Starts the new screen when the fade has opened. If the player has left the game's window, the screen waits.
    /// </summary>
    void updateStartProc()
    {
        if (AppFade.IsDone && (!Scene.Current.IsInBackground || IsStartUp(m_currentScene.screen))) StartScreen();
    }

    void StartScreen()
    {
        m_proc.Func = null;
        m_curtain.Active = ShowsCurtain;
        m_currentScene.scene!.UpdateStart();
    }

    static bool IsStartUp(ScreenType screen) => screen <= ScreenType.DownloadLong;

    /// <summary>Whether the screen has no picture of its own, so that the closed curtain is shown.</summary>
    bool ShowsCurtain => IsStartUp(m_currentScene.screen) || m_currentScene.scene is Download.AppSceneDownloadMovie;

    void jumpTop()
    {
        m_isJumpTop = false;
        AppLoading.Clear();
        m_isLoading = false;
        m_releaseStatic = true;
        if (IsPending)
        {
            m_isJumpTop = true;
            m_enumerator = null;
        }
        else if (m_currentScene is { scene: { } scene, screen: not ScreenType.DownloadShort_Top })
        {
            // The screen is left at once, even if it is still being set up.
            m_isLeaving = false;
            scene.KeepUnsentChanges();
            scene.UnloadResource();
            Next(ScreenType.DownloadShort_Top);
        }
        else if (m_proc.Func == null)
        {
            AppResourceManager.AssetManager?.AbortAll();
            AppSceneDownloadShortTop.JumpTop();
        }
    }

    /// <summary>Shows or hides the loading sign. The manager has at most one hold on the sign.</summary>
    void SetLoading(bool isLoading)
    {
        if (m_isLoading == isLoading) return;
        m_isLoading = isLoading;
        if (isLoading) AppLoading.On();
        else AppLoading.Off();
    }
}
