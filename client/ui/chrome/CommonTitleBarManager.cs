namespace Quorel.Ui.Chrome;

/// <summary>
/// The bar with the screen's title, a line about the screen, and the back button. The home page has no such bar.
/// </summary>
public sealed class CommonTitleBarManager : ChromePart
{
    public enum CurrentState { On, Off, Play }

    [Authored] TitleBarButton m_titleBarButton = null!;
    [Authored] TitleBarText m_titleBarText = null!;

    public CurrentState State { get; private set; } = CurrentState.Off;

    /// <summary>The change of screens that waits until the open screen is ready to leave.</summary>
    public Action? Next { get => m_titleBarButton.Next; set => m_titleBarButton.Next = value; }

    public string Title => m_titleBarText.Title;

    public void Init()
    {
        m_titleBarButton.Init();
        m_titleBarText.Init();
        Off(finishDel: null, updateDel: null);
    }

    public void In(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        if (State == CurrentState.On) return;
        State = CurrentState.On;
        showAndPlay("In", finishDel, updateDel);
    }

    public void Out(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        if (State == CurrentState.Off) return;
        State = CurrentState.Play;
        playAndHide("Out", finishDel, updateDel, () => State = CurrentState.Off);
    }

    public void On(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        State = CurrentState.On;
        showAndPlay("On", finishDel, updateDel);
    }

    public void Off(ObjectDelegate? finishDel, ObjectDelegate? updateDel) =>
        playAndHide("Off", finishDel, updateDel, () => State = CurrentState.Off);

    public void SetText(string titleText, string? infoText_1, string? infoText_2, string? infoText_3) =>
        m_titleBarText.SetText(titleText, infoText_1, infoText_2, infoText_3);

    /// <summary>Fits the text to its room after the counters beside it have changed.</summary>
    public void FitText() => m_titleBarText.FitTextWindow();

    public void OnFixedUpdate() => m_titleBarText.OnFixedUpdate();
    public void AddBack(int shownId, AppScreen.ScreenType? screenType) => m_titleBarButton.AddBack(shownId, screenType);
    public void AddDelegate(Action areaBackDelegate) => m_titleBarButton.AddDelegate(areaBackDelegate);
    public void SubBack() => m_titleBarButton.SubBack(); // forgets the newest screen of the way back
    public void ClearBack() => m_titleBarButton.ClearBack();
    public void Back() => m_titleBarButton.Back();
    public bool CanBack() => m_titleBarButton.CanBack();
    public void ClearDelegateList() => m_titleBarButton.ClearDelegateList();

    public void ChangeScene()
    {
        m_titleBarButton.ChangeScene();
        var nextScreen = AppSceneManager.NextScreen;
        if (AppScreen.GetHeader(nextScreen) != AppScreen.HeaderType.None
            && AppScreen.GetScene(nextScreen) != AppSceneType.SceneType.Mypage)
            In(finishDel: null, updateDel: null);
        else Out(finishDel: null, updateDel: null);
        SetText("", "", "", "");
    }
}
