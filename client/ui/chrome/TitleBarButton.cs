using SceneType = Quorel.Core.AppSceneType.SceneType;

namespace Quorel.Ui.Chrome;

/// <summary>
/// The back button. It leads back through the levels within a screen first, then through the screens that led here.
/// </summary>
public sealed class TitleBarButton : Component
{
    /// <param name="enum_id">What the screen showed: the number of an event or of a play, for example.</param>
    sealed record ScreenInfo(ScreenType screenType, int enum_id);

    /// <summary>The scenes that clear the way back when the player arrives there.</summary>
    static readonly SceneType[] RisetList =
    [
        SceneType.Title, SceneType.Mypage, SceneType.DownloadShortTop, SceneType.DownloadShortWait,
        SceneType.DownloadLong, SceneType.LoginBonus, SceneType.Movie, SceneType.Present,
    ];

    [Authored] TouchArea m_col = null!;
    readonly List<ScreenInfo> m_infoList = [];
    readonly List<Action?> m_delList = [];

    /// <summary>The screens to which the arrow leads back, the present one last.</summary>
    List<ScreenInfo> BackStack => m_infoList;

    /// <summary>What the arrow runs instead, the newest last.</summary>
    List<Action?> BackHandlers => m_delList;

    public Action? Next { get; set; }

    public void Init() => TouchEvents.Of(m_col).Click += _ => Back();

    public void ChangeScene()
    {
        BackHandlers.Clear();
        var nextScreen = AppSceneManager.NextScreen;
        bool mustForgetWayBack = RisetList.Contains(AppScreen.GetScene(nextScreen))
            || AppScreen.GetArea(AppSceneManager.CurrentScreen) != AppScreen.GetArea(nextScreen);
        if (mustForgetWayBack) BackStack.Clear();
    }

    /// <summary>
    /// Adds a screen to the way back. If the screen is on the way already, everything behind it is cut off.
    /// </summary>
    public void AddBack(int shownId, ScreenType? screenType)
    {
        var screen = screenType ?? AppSceneManager.NextScreen;
        int knownIndex = BackStack.FindIndex(info =>
            AppScreen.GetScene(info.screenType) == AppScreen.GetScene(screen));
        if (knownIndex >= 0) BackStack.RemoveRange(knownIndex, BackStack.Count - knownIndex);
        if (BackStack.Count > 0 && IsSameHierarchy(BackStack[^1].screenType, AppSceneManager.CurrentScreen))
            SubBack();
        BackStack.Add(new(screen, shownId));
    }

    static bool IsSameHierarchy(ScreenType firstScreen, ScreenType secondScreen) =>
        AppSceneType.SameHierarchySceneList.Any(group => group.Contains(AppScreen.GetScene(firstScreen))
            && group.Contains(AppScreen.GetScene(secondScreen)));

    public void SubBack()
    {
        if (BackStack.Count > 0) BackStack.RemoveAt(BackStack.Count - 1);
    }

    public void ClearBack() => BackStack.Clear();
    public void AddDelegate(Action? areaBackDelegate) => BackHandlers.Add(areaBackDelegate);
    public void ClearDelegateList() => BackHandlers.Clear();

    public void Back()
    {
        AppBasicCueSheet.ClosePlay();
        if (BackHandlers.Count > 0)
        {
            var handler = BackHandlers[^1];
            BackHandlers.RemoveAt(BackHandlers.Count - 1);
            handler?.Invoke();
        }
        else if (StaticMenu.Instance?.NextSceneCallBack is { } leaveScreen)
        {
            PageCover.CoverPage();
            Next = GoBack;
            leaveScreen();
        }
        else GoBack();
    }

    void GoBack()
    {
        if (BackStack.Count >= 2)
        {
            // The target is removed, too, since its screen adds itself again when it opens.
            var target = BackStack[^2];
            BackStack.RemoveRange(BackStack.Count - 2, 2);
            if (AppScreen.GetScene(target.screenType) != AppScreen.GetScene(AppSceneManager.NextScreen))
            {
                AppSceneManager.Back(target.screenType, target.enum_id);
                return;
            }
        }
        AppSceneManager.Next(ScreenType.Mypage_Top);
    }

    /// <summary>Whether the button shows and nothing lies over it.</summary>
    public bool CanBack() =>
        StaticMenu.Instance?.GetBarState == CommonTitleBarManager.CurrentState.On
            && !AppAndroidBackManager.IsCovered(m_col);
}
