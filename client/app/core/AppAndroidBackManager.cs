namespace Quorel.Core;

/// <summary>
/// Handles the back key: closes the top dialog, else what else lies over the screen, else runs the screen's own action,
/// else goes back in the menu. Keeps all that can be touched by owner, to know what covers what.
/// </summary>
public sealed partial class AppAndroidBackManager : SingletonComponent<AppAndroidBackManager>
{
    /// <summary>The tag of this manager's own dialog and of <see cref="ClosingWords"/>.</summary>
    static readonly Tag TagName = new("AppAndroidBackManager");
    const string PathAsset = "DataAsset/AndroidBack/KeywordCloseDialog.asset";

    // The objects that can be touched and the button bars, by tag, in the order in which the tags came.
    readonly List<(Tag Tag, List<SceneObject> Objects)> m_colDict = [], m_buttonDict = [];
    List<(Tag Tag, List<SceneObject> Objects)> TouchAreas => m_colDict;
    List<(Tag Tag, List<SceneObject> Objects)> ButtonBars => m_buttonDict;
    readonly List<(SceneObject Cover, Action OnBack, Action? OnEnter, bool IsAboveBlocks)> m_covers = [];
    readonly QuickTapGuard m_quickEnterGuard = new();

    /// <summary>
    /// The seconds after <see cref="m_lastEnterWithoutChoiceTime"/> in which the player may still expect another
    /// result.
    /// </summary>
    const double ResultGraceTime = 3;

    /// <summary>The time at which Enter last went on from a page with only one way on.</summary>
    double m_lastEnterWithoutChoiceTime = double.MinValue;
    Action? onBack, onEnter;

    public KeywordCloseDialogAsset? GetAsset { get; private set; }

    /// <summary>The button texts that close a dialog. Null until the start-up download is done.</summary>
    public KeywordCloseDialogAsset? ClosingWords
    {
        get => GetAsset;
        private set => GetAsset = value;
    }

    public static void LoadAsset()
    {
        if (Instance is { } backManager)
            backManager.ClosingWords = AppResourceManager.Load<KeywordCloseDialogAsset>(PathAsset, TagName);
    }

    /// <summary>Registers the parts of a new object that can be touched, and its button bars.</summary>
    public static void OnCreateInstance(SceneObject go, Tag tagName)
    {
        if (Instance is not { } backManager) return;
        Add(backManager.TouchAreas, tagName, go.FindAll<TouchArea>());
        Add(backManager.ButtonBars, tagName, go.FindAll<IDialogButtonBar>().OfType<Component>());
    }

    public static void Release(SceneObject? target_go)
    {
        if (Instance is not { } backManager || target_go == null) return;
        if (!Remove(backManager.TouchAreas, target_go)) Remove(backManager.ButtonBars, target_go);
    }

    public static void ReleaseTags(Tag tagName)
    {
        Find(Instance?.TouchAreas, tagName)?.Clear();
        Find(Instance?.ButtonBars, tagName)?.Clear();
    }

    public static void ReleaseAll()
    {
        Instance?.TouchAreas.Clear();
        Instance?.ButtonBars.Clear();
    }

    /// <summary>Gives the open screen a back action of its own, until the next screen.</summary>
    public static void SetDelegate(Action? onBack)
    {
        if (Instance is { } backManager) backManager.onBack = onBack;
    }

    /// <summary>Sets what Enter does on the open screen while there is no dialog, until the next screen.</summary>
    public static void SetEnterAction(Action? onEnter)
    {
        if (Instance is { } backManager) backManager.onEnter = onEnter;
    }

    /// <summary>
    /// Registers an object that isn't a dialog but lies over the screen while it is active. Meanwhile the back key and
    /// Enter run the object's own actions.
    /// </summary>
    /// <param name="isAboveBlocks">
    /// Whether the object can be touched even while touches are blocked. Then the back key reaches it, too.
    /// </param>
    public static void HandleKeysWhileActive(SceneObject cover, Action onBack, Action? onEnter = null,
        bool isAboveBlocks = false)
    {
        if (Instance is not { } backManager) return;
        backManager.m_covers.RemoveAll(entry => entry.Cover == cover || !entry.Cover.IsLive());
        backManager.m_covers.Add((cover, onBack, onEnter, isAboveBlocks));
    }

    public static void OnChangeScene()
    {
        SetDelegate(null); // the back key does what it usually does
        SetEnterAction(null);
    }

    public static void OnJumpTop()
    {
        if (Instance is not { } backManager) return;
        AppResourceManager.ReleaseTags(TagName);
        backManager.ClosingWords = null;
        backManager.onBack = null;
    }

    /// <summary>Does what the back key does.</summary>
    [ForPatches] public static void OnPressEsc() => Instance?.PressEsc();

    protected override void Tick(float step)
    {
        var touches = Scene.Current.Touches;
        if (!touches.Fingers.IsEmpty)
        {
            m_quickEnterGuard.ForgetLastTap();
            m_lastEnterWithoutChoiceTime = double.MinValue;
        }
        else if (m_quickEnterGuard.LastTapPlace != null && !AreKeysIgnored)
            m_quickEnterGuard.NoteObjectAtTapPlace(ChoiceForEnter); // what another press of Enter would hit
        if (m_hadFatalError)
        {
            if (touches.IsPressed(Key.Escape)) Scene.Current.Device.Quit();
        }
        else if (touches.IsPressed(Key.Escape)) PressEsc();
        // While the player types, Enter belongs to the input field.
        else if (touches.IsPressed(Key.Enter) && !IsPlayerTyping) PressEnter();
    }

    static bool IsPlayerTyping => TouchSystem.Instance.SelectedObject?.Get<Engine.Layout.InputField>() != null;

    /// <summary>Whether keys are ignored as touches are, because a panel moves or the server is being asked.</summary>
    static bool AreKeysIgnored => AppUICollider.IsOn || AppScreenCollider.IsOn;

    (SceneObject Cover, Action OnBack, Action? OnEnter, bool IsAboveBlocks) TopCover =>
        m_covers.FindLast(static entry => entry.Cover.IsLive() && entry.Cover.ActiveInScene);

    /// <summary>
    /// What Enter would press where the player has a choice: a dialog's buttons or the page's golden button. Null where
    /// there is only one way on.
    /// </summary>
    SceneObject? ChoiceForEnter
    {
        get
        {
            if (FindPressableButtonBar() is { } buttonBar)
                return buttonBar.HasChoice ? ((Component)buttonBar).Object : null;
            bool hasEnterAction = TopCover.OnEnter != null || onEnter != null;
            return hasEnterAction ? null : FindGoldenButton()?.Object;
        }
    }

    void PressEnter()
    {
        var buttonBar = FindPressableButtonBar();
        var choice = ChoiceForEnter;
        bool isIgnored = buttonBar == null && AreKeysIgnored;
        if (isIgnored || choice != null && IsTooEarlyFor(choice, isInDialog: buttonBar != null))
        {
            m_quickEnterGuard.NoteTapTime();
            return;
        }
        if (choice == null) m_lastEnterWithoutChoiceTime = Time.RealNow;
        m_quickEnterGuard.NoteClick(choice, position: default);
        TouchSystem.Instance.ForgetLastTap();
        if (buttonBar != null) buttonBar.Confirm();
        else if (TopCover.OnEnter is { } onCoverEnter) onCoverEnter();
        else if (onEnter != null) onEnter();
        else if (FindGoldenButton()?.CallBack is { } press) press(null);
        else TouchSystem.Instance.TapWhatCoversWindow();
    }

    /// <summary>
    /// Returns whether Enter comes too early to be meant for this button: a player who presses it for one result after
    /// the other must first see that there is something to choose now.
    /// </summary>
    bool IsTooEarlyFor(SceneObject button, bool isInDialog)
    {
        if (isInDialog) return m_quickEnterGuard.HasReplacedTappedObject(button, position: default, tolerance: 0);
        bool mayExpectResult = Time.RealNow < m_lastEnterWithoutChoiceTime + ResultGraceTime;
        return mayExpectResult || m_quickEnterGuard.HasReplacedTappedObject(
            button, position: default, tolerance: 0, minSeconds: QuickTapGuard.QuickTapNoticeDelay);
    }

    void PressEsc()
    {
        if (FindPressableButtonBar() is { } buttonBar)
        {
            if (HasTitleStartButton(buttonBar)) InAppKillDialog();
            else buttonBar.ForcePress();
        }
        // What to do about an error is for the player to choose.
        else if (AppSceneManager.IsErrorShown || AreKeysIgnored && !TopCover.IsAboveBlocks) return;
        else if (TopCover.OnBack is { } onCoverBack) onCoverBack();
        else if (onBack != null) onBack();
        else if (!AppSceneManager.BackInMenu()) TouchSystem.Instance.TapWhatCoversWindow();
    }

    IDialogButtonBar? FindPressableButtonBar()
    {
        foreach (var (_, objects) in ButtonBars)
            foreach (var thing in objects)
                if (thing.IsLive() && thing.ActiveInScene
                    && thing.Get<IDialogButtonBar>() is { IsPress: true } buttonBar)
                    return buttonBar;
        return null;
    }

    /// <summary>Returns the open page's golden button, or null when there is none or there are several.</summary>
    CommonButton? FindGoldenButton()
    {
        CommonButton? goldenButton = null;
        foreach (var (_, objects) in TouchAreas)
            foreach (var thing in objects)
            {
                if (!thing.IsLive() || !thing.ActiveInScene
                    || thing.Get<CommonButton>() is not { IsGolden: true, Collider: { IsActive: true } area } button
                    || IsCovered(area))
                    continue;
                if (goldenButton != null) return null; // Enter can't tell which of two is meant
                goldenButton = button;
            }
        return goldenButton;
    }

    static void Add(List<(Tag Tag, List<SceneObject> Objects)> objectsByTag,
        Tag tagName, IEnumerable<Component> components)
    {
        var objects = Find(objectsByTag, tagName);
        if (objects == null) objectsByTag.Add((tagName, objects = []));
        foreach (var component in components) if (!objects.Contains(component.Object)) objects.Add(component.Object);
    }

    static bool Remove(List<(Tag Tag, List<SceneObject> Objects)> objectsByTag, SceneObject thing)
    {
        foreach (var (_, objects) in objectsByTag) if (objects.Remove(thing)) return true;
        return false;
    }

    static List<SceneObject>? Find(List<(Tag Tag, List<SceneObject> Objects)>? objectsByTag, Tag tagName) =>
        objectsByTag?.Find(entry => entry.Tag == tagName).Objects;
}
