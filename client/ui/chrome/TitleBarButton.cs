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

    public Action? Next { get; set; }

    public void Init() => TouchEvents.Of(m_col).Click += _ => Back();

    public void ChangeScene()
    {
        m_delList.Clear();
        var nextScreen = AppSceneManager.NextScreen;
        if (RisetList.Contains(AppScreen.GetScene(nextScreen))
            || AppScreen.GetArea(AppSceneManager.CurrentScreen) != AppScreen.GetArea(nextScreen))
            m_infoList.Clear();
    }

    /// <summary>
    /// Adds a screen to the way back. If the screen is on the way already, everything behind it is cut off.
    /// </summary>
    public void AddBack(int shownId, ScreenType? screenType)
    {
        var screen = screenType ?? AppSceneManager.NextScreen;
        int knownIndex = m_infoList.FindIndex(info =>
            AppScreen.GetScene(info.screenType) == AppScreen.GetScene(screen));
        if (knownIndex >= 0) m_infoList.RemoveRange(knownIndex, m_infoList.Count - knownIndex);
        if (m_infoList.Count > 0 && IsSameHierarchy(m_infoList[^1].screenType, AppSceneManager.CurrentScreen))
            SubBack();
        m_infoList.Add(new(screen, shownId));
    }

    static bool IsSameHierarchy(ScreenType firstScreen, ScreenType secondScreen) =>
        AppSceneType.SameHierarchySceneList.Any(group => group.Contains(AppScreen.GetScene(firstScreen))
            && group.Contains(AppScreen.GetScene(secondScreen)));

    public void SubBack()
    {
        if (m_infoList.Count > 0) m_infoList.RemoveAt(m_infoList.Count - 1);
    }

    public void ClearBack() => m_infoList.Clear();
    public void AddDelegate(Action? areaBackDelegate) => m_delList.Add(areaBackDelegate);
    public void ClearDelegateList() => m_delList.Clear();

    public void Back()
    {
        AppBasicCueSheet.ClosePlay();
        if (m_delList.Count > 0)
        {
            var handler = m_delList[^1];
            m_delList.RemoveAt(m_delList.Count - 1);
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
        if (m_infoList.Count >= 2)
        {
            // The target is removed, too, since its screen adds itself again when it opens.
            var target = m_infoList[^2];
            m_infoList.RemoveRange(m_infoList.Count - 2, 2);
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
            && !AppAndroidBackManager.IsOverlapInList(m_col);
}
