namespace Quorel.Core;

/// <summary>
/// Changes screens: the new one is made and loads while the old one still stands under the fade, then the old one goes,
/// the new one is set up, and the fade opens. One change runs at a time, and a request that comes meanwhile is dropped.
/// </summary>
public sealed partial class AppSceneManager : SingletonComponent<AppSceneManager>
{
    sealed class SceneData
    {
        public SceneObject? sceneObject;
        public IAppScene? scene;
        public ScreenType screen;
    }

    const int ScreenListMax = 7;

    /// <summary>
    /// The closed curtain that is seen during the start-up, until the title opens a curtain of its own.
    /// </summary>
    [Authored] public SceneObject m_curtain = null!;

    readonly Procedure m_proc = new();
    readonly SceneData m_currentScene = new(), m_nextScene = new();
    readonly List<ScreenType> m_screenList = [];
    readonly List<IPersistentUi> m_persistentUis = [];
    IEnumerator? m_enumerator;
    bool m_isFade, m_isJumpTop, m_releaseStatic, m_isLoading;

    /// <summary>Whether the new screen is being made while the old one is still there.</summary>
    bool IsPending => m_nextScene.scene != null;

    public static ScreenType CurrentScreen => Instance?.m_currentScene.screen ?? ScreenType.Free;
    public static SceneObject? CurrentObject => Instance?.m_currentScene.sceneObject;

    /// <summary>The screen to which the running change leads, or the last one led.</summary>
    public static ScreenType NextScreen => Instance?.m_nextScene.screen ?? ScreenType.Free;

    /// <summary>Whether no change runs and the open screen has been started.</summary>
    public static bool IsIdle => Instance is { m_proc.Func: null, m_currentScene.scene: not null };

    /// <summary>Whether the next screen is still finding out which files it needs.</summary>
    public static bool IsAskingForFiles => Instance is { IsPending: true, m_enumerator: not null };

    /// <summary>The screens asked for last, for error reports.</summary>
    public static IReadOnlyList<ScreenType>? ScreenList => Instance?.m_screenList;

    /// <summary>
    /// The kind of screen for the opening movie: the one that shows the movie, or downloads it while it is missing.
    /// </summary>
    public static AppSceneType.SceneType MovieScene =>
        AppResourceManager.IsDownloaded("movie/op_movie.mp4")
            ? AppSceneType.SceneType.Movie
            : AppSceneType.SceneType.DownloadMovie;

    /// <param name="args">Arguments for the screen, by keys that it knows.</param>
    public static void Next(ScreenType screen, params (string Key, object? Value)[] args)
    {
        AppResourceManager.AssetManager?.AbortNoUIAll(); // the downloads without a display
        var arguments = args.Length == 0 ? null : args.ToDictionary(arg => arg.Key, arg => arg.Value);
        Instance?.nextScene(screen, scene => scene.FromNext(screen, arguments));
    }

    public static void Jump(ulong screenId) => Jump(AppScreen.GetScreen(screenId));
    public static void Jump(ScreenType screen) => Instance?.nextScene(screen, scene => scene.FromJump(screen));

    /// <param name="shownId">What the screen showed, as that screen numbers it.</param>
    public static void Back(ScreenType screen, int shownId) =>
        Instance?.nextScene(screen, scene => scene.FromBack(shownId), leadsBack: true);

    /// <summary>Starts over with the start-up download, from wherever the player is.</summary>
    public static void JumpTop() => Instance?.jumpTop();

    /// <summary>The kind of the open screen.</summary>
    public static AppSceneType.SceneType CurrentScene =>
        Instance?.m_currentScene.scene == null ? AppSceneType.SceneType.None : AppScreen.GetScene(CurrentScreen);

    /// <summary>Whether the title is open, or a later screen. Those before the title only load the game.</summary>
    public static bool IsTitleReached => CurrentScreen >= ScreenType.Title_Top;

    /// <summary>Whether a dialog tells of a failure. No screen changes while it is open.</summary>
    public static bool IsErrorShown =>
        Instance is { } sceneManager
            && sceneManager.Object.FindAll<IErrorDialog>().Exists(static dialog => dialog.IsActive);

    /// <summary>Does what the menu's back button does. Returns false where the menu can't go back.</summary>
    public static bool BackInMenu()
    {
        if (Instance?.m_persistentUis.Find(static ui => ui.CanBack()) is not { } menu) return false;
        menu.Back();
        return true;
    }

    /// <summary>Tells a part of the interface of all screen changes until it is destroyed.</summary>
    public static void AddPersistentUi(IPersistentUi ui) => Instance?.m_persistentUis.Add(ui);

    /// <summary>Begins to load the texts that are needed everywhere.</summary>
    public static void CreateStaticString()
    {
        foreach (var category in SysString.GetStaticCategory())
            FixedStringManager.Instance!.LoadCategoryAsync(category);
    }

    /// <summary>Whether the texts that are needed everywhere are loaded.</summary>
    public static bool AreSharedTextsLoaded =>
        SysString.GetStaticCategory().TrueForAll(static category => FixedStringManager.Instance!.IsLoaded(category));

    public static bool IsStaticString => AreSharedTextsLoaded;

    /// <summary>Makes the fade and the objects that keep touches away.</summary>
    internal static void CreateFadeAndTouchBlockers()
    {
        AppUIManager.CreateInstance("Prefab/UI/Dialog/Fade", App.UI.System, AppTag.Static);
        AppUIManager.CreateInstance(DialogShade.Path, App.UI.Front, AppTag.Static);
        AppUIManager.CreateInstance(LeavingDialog.Path, App.UI.Front, AppTag.Static);
        AppScreenCollider.Instance!.Create(AppTag.Static);
        AppUICollider.Instance!.Create(AppTag.Static);
    }

    public void CreateSingletonAsset()
    {
        foreach (var asset in Object.FindAll<ISingletonAsset>()) asset.Create(AppTag.Singleton);
    }

    public void DeleteSingletonAsset()
    {
        foreach (var asset in Object.FindAll<ISingletonAsset>()) asset.Delete();
    }

    /// <summary>Adds the managers of the whole run. The overlays among them are made in the same order.</summary>
    void AddManagers()
    {
        Object.Add<AppUser>();
        Object.Add<CardBloomManager>();
        Object.Add<LocalNotificationsManager>();
        Object.Add<LtvManager>(); // does nothing
        Object.Add<Features.Shop.InAppPurchaseManager>();
        ApiCommManager.Instance!.Hooks[RequestHook.PushServiceManager] = Object.Add<PushServiceManager>();
        Object.Add<CommunityManager>();
        Object.Add<AttributionManager>();
        Object.Add<AppScreenCollider>();
        Object.Add<AppUICollider>();
        Object.Add<AppParticleTapManager>();
        Object.Add<AppParticleDragManager>();
        Object.Add<AppConnecting>();
        Object.Add<AppLoading>();
        Object.Add<AppDownloadProgress>();
        Object.Add<DialogNetworkError>();
        Object.Add<DialogResourceError>();
    }

    protected override void Begin()
    {
        AddManagers();
        CreateStaticString();
        m_proc.FuncUpdate = loadStaticString;
    }

    protected override void Tick(float step) => m_proc.Update();

    void loadStaticString()
    {
        if (!AreSharedTextsLoaded) return; // these texts are still being read
        m_proc.Func = null;
        var lastSplashPicture = AppUIManager.Instance!.LastSplashPicture;
        AppUIManager.Instance.LastSplashPicture = null;
        lastSplashPicture?.Discard();
        CreateFadeAndTouchBlockers();
        CreateSingletonAsset();
        AppResourceManager.Setup();
        Next(ScreenType.DownloadShort_Top);
    }
}
