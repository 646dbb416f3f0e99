namespace Quorel.Core;

/// <summary>
/// What the back key does: it closes the dialog that nothing covers, else what else lies over the screen, else runs the
/// screen's own action, else goes back in the menu. To know what covers what it keeps, by owner, everything that can be
/// touched.
/// </summary>
public sealed partial class AppAndroidBackManager : SingletonComponent<AppAndroidBackManager>
{
    /// <summary>Owner of its own dialog and of the table of closing words.</summary>
    static readonly Tag TagName = new("AppAndroidBackManager");
    const string PathAsset = "DataAsset/AndroidBack/KeywordCloseDialog.asset";

    // By tag, in the order in which the tags came.
    readonly List<(Tag Tag, List<SceneObject> Things)> m_colDict = [], m_buttonDict = [];
    readonly List<(SceneObject Thing, Action Back, Action? Enter)> m_covers = [];
    readonly TapRhythm m_enters = new();

    /// <summary>Seconds after the last of several results in which somebody may still expect another.</summary>
    const double ResultTime = 3;

    /// <summary>When Enter last went on where there is only one way.</summary>
    double m_wentOn = double.MinValue;
    Action? onBack, onEnter;

    /// <summary>Which button texts close a dialog; there after the start-up download.</summary>
    public KeywordCloseDialogAsset? GetAsset { get; private set; }

    public static void LoadAsset()
    {
        if (Instance is { } manager)
            manager.GetAsset = AppResourceManager.Load<KeywordCloseDialogAsset>(PathAsset, TagName);
    }

    /// <summary>Notes what of a new object can be touched, and its button bars.</summary>
    public static void OnCreateInstance(SceneObject go, Tag tagName)
    {
        if (Instance is not { } manager) return;
        Add(manager.m_colDict, tagName, go.All<TouchArea>());
        Add(manager.m_buttonDict, tagName, go.All<IDialogButtonBar>().OfType<Component>());
    }

    public static void Release(SceneObject? target_go)
    {
        if (Instance is not { } manager || target_go == null) return;
        if (!Remove(manager.m_colDict, target_go)) Remove(manager.m_buttonDict, target_go);
    }

    public static void ReleaseTags(Tag tagName)
    {
        Find(Instance?.m_colDict, tagName)?.Clear();
        Find(Instance?.m_buttonDict, tagName)?.Clear();
    }

    public static void ReleaseAll()
    {
        Instance?.m_colDict.Clear();
        Instance?.m_buttonDict.Clear();
    }

    /// <summary>Gives the open screen a back action of its own, until the next screen.</summary>
    public static void SetDelegate(Action? onBack)
    {
        if (Instance is { } manager) manager.onBack = onBack;
    }

    /// <summary>What Enter does on the open screen while there is no dialog, until the next screen.</summary>
    public static void SetEnter(Action? onEnter)
    {
        if (Instance is { } manager) manager.onEnter = onEnter;
    }

    /// <summary>
    /// Something other than a dialog lies over the screen whenever it is on. The back key is for it then, and so is
    /// Enter where it has an action of its own.
    /// </summary>
    public static void Cover(SceneObject thing, Action back, Action? enter = null)
    {
        if (Instance is not { } manager) return;
        manager.m_covers.RemoveAll(cover => cover.Thing == thing || !cover.Thing.IsLive());
        manager.m_covers.Add((thing, back, enter));
    }

    public static void OnChangeScene()
    {
        SetDelegate(null);
        SetEnter(null);
    }

    public static void OnJumpTop()
    {
        if (Instance is not { } manager) return;
        AppResourceManager.ReleaseTags(TagName);
        manager.GetAsset = null;
        manager.onBack = null;
    }

    /// <summary>The key was pressed.</summary>
    public static void OnPressEsc() => Instance?.PressEsc();

    protected override void Tick(float step)
    {
        var touches = Scene.Current.Touches;
        if (!touches.Fingers.IsEmpty)
        {
            m_enters.Forget();
            m_wentOn = double.MinValue;
        }
        else if (m_enters.Spot != null && !IsHeld) m_enters.Watch(EnterChooses);
        if (m_isOver)
        {
            if (touches.Pressed(Key.Escape)) Scene.Current.Device.Quit();
        }
        else if (touches.Pressed(Key.Escape)) PressEsc();
        // While somebody types, this key belongs to the line.
        else if (touches.Pressed(Key.Enter) && TouchSystem.Instance.Selected?.Get<Engine.Layout.InputField>() == null)
            PressEnter();
    }

    /// <summary>A panel moves, or the server is being asked: what keeps fingers away keeps the keys away.</summary>
    static bool IsHeld => AppUICollider.IsOn || AppScreenCollider.IsOn;

    (SceneObject Thing, Action Back, Action? Enter) TopCover =>
        m_covers.FindLast(static cover => cover.Thing.IsLive() && cover.Thing.ActiveInScene);

    /// <summary>The question or the page's main button that Enter presses now; null where there's one way on.</summary>
    SceneObject? EnterChooses => PressableBar() is { } bar ? bar.IsChoice ? ((Component)bar).Object : null
        : TopCover.Enter != null || onEnter != null ? null : GoldenTicket()?.Object;

    void PressEnter()
    {
        var bar = PressableBar();
        var choice = EnterChooses;
        // A key isn't aimed: whoever hits it for one result after the other must see that a page begins something.
        bool isHasty = choice != null && (bar != null
            ? m_enters.IsNew(choice, default, 0)
            : m_enters.IsNew(choice, default, 0, TapRhythm.Insistence) || Time.Real < m_wentOn + ResultTime);
        if (bar == null && IsHeld || isHasty)
        {
            m_enters.Beat();
            return;
        }
        if (choice == null) m_wentOn = Time.Real;
        m_enters.Click(choice, default);
        TouchSystem.Instance.TurnAway();
        if (bar != null) bar.Confirm();
        else if (TopCover.Enter is { } enter) enter();
        else if (onEnter != null) onEnter();
        else if (GoldenTicket()?.CallBack is { } press) press(null);
        else TouchSystem.Instance.TapPage();
    }

    void PressEsc()
    {
        if (PressableBar() is { } bar)
        {
            if (AsksToQuit(bar)) InAppKillDialog();
            else bar.ForcePress();
        }
        // What to do about an error is for the player to choose.
        else if (AppSceneManager.IsErrorShown || IsHeld) return;
        else if (TopCover.Back is { } back) back();
        else if (onBack != null) onBack();
        else if (!AppSceneManager.BackInMenu()) TouchSystem.Instance.TapPage();
    }

    IDialogButtonBar? PressableBar()
    {
        foreach (var (_, things) in m_buttonDict)
            foreach (var thing in things)
                if (thing.IsLive() && thing.ActiveInScene && thing.Get<IDialogButtonBar>() is { IsPress: true } bar)
                    return bar;
        return null;
    }

    /// <summary>What the open page is about; null when there are several.</summary>
    CommonButton? GoldenTicket()
    {
        CommonButton? found = null;
        foreach (var (_, things) in m_colDict)
            foreach (var thing in things)
            {
                if (!thing.IsLive() || !thing.ActiveInScene
                    || thing.Get<CommonButton>() is not { IsGolden: true, Collider: { IsActive: true } area } ticket
                    || IsOverlapInList(area))
                    continue;
                if (found != null) return null;
                found = ticket;
            }
        return found;
    }

    static void Add(List<(Tag Tag, List<SceneObject> Things)> all, Tag tagName, IEnumerable<Component> found)
    {
        var things = Find(all, tagName);
        if (things == null) all.Add((tagName, things = []));
        foreach (var one in found) if (!things.Contains(one.Object)) things.Add(one.Object);
    }

    static bool Remove(List<(Tag Tag, List<SceneObject> Things)> all, SceneObject thing)
    {
        foreach (var (_, things) in all) if (things.Remove(thing)) return true;
        return false;
    }

    static List<SceneObject>? Find(List<(Tag Tag, List<SceneObject> Things)>? all, Tag tagName) =>
        all?.Find(one => one.Tag == tagName).Things;
}
