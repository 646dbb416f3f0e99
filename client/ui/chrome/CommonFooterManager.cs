using AreaType = Quorel.Core.AppScreen.AreaType;

namespace Quorel.Ui.Chrome;

/// <summary>
/// The bar of seven buttons that lead to the areas of the game. The button of the current area is lit and leads to the
/// area's first page.
/// </summary>
public sealed partial class CommonFooterManager : ChromePart
{
    public enum ButtonType { Mypage = 1, Story, Member, Acting, Arbeit, Scout, Menu }
    public enum CurrentFooter { On, Off }

    [Authored]
    public sealed class Button
    {
        public ButtonType buttonType;
        public TouchArea col = null!;
        public Animator rise = null!;
        public Sprite sprite = null!;
        public Label labelName = null!;

        /// <summary>The mark for something new in the button's area. On the shifts' button it shows a count.</summary>
        public SceneObject? pop;
        public Label? labelNum;

        /// <summary>The balloon that names the campaigns running in the button's area.</summary>
        public SceneObject? popInfo;
        public Label? labelInfo;
        internal List<string> Campaigns = [];
    }

    /// <summary>
    /// Where marks hang: at the icon of an unlit button, and at the corner of the lit one, whose icon is larger.
    /// </summary>
    public static readonly Vector3 MarkPlace = new(32, 70, 0), LitMarkPlace = new(50, 88, 0);

    /// <summary>
    /// Where balloons sit: on the upper edge of the bar or of the lit button, to hide little of the icon and the page.
    /// </summary>
    static readonly Vector3 s_balloonPlace = new(0, 76, 0), s_litBalloonPlace = new(0, 92, 0);

    /// <summary>Where marks hang when there is a balloon above them.</summary>
    static readonly Vector3 s_lowMarkPlace = new(38, 47, 0), s_litLowMarkPlace = new(50, 62, 0);

    /// <summary>How much higher than the others the lit button feels fingers: up to its own upper edge.</summary>
    const float LitTouchStretch = 96 / 88f;

    static readonly Colour s_litTextColour = Colour.Parse("2D2145");
    static readonly (ButtonType Button, AreaType Area, ScreenType Screen)[] s_buttonTargets =
    [
        (ButtonType.Mypage, AreaType.Mypage, ScreenType.Mypage_Top),
        (ButtonType.Story, AreaType.Story, ScreenType.Story_Main_Top),
        (ButtonType.Member, AreaType.Member, ScreenType.Member_Top),
        (ButtonType.Acting, AreaType.Acting, ScreenType.Acting_Main),
        (ButtonType.Arbeit, AreaType.Arbeit, ScreenType.Arbeit_Top),
        (ButtonType.Scout, AreaType.Scout, ScreenType.Scout_Top),
        (ButtonType.Menu, AreaType.Menu, ScreenType.Menu_Top),
    ];

    [Authored] public Button[] m_buttons = [];
    Button? m_currentOnButton;

    public CurrentFooter CurrentState { get; set; } = CurrentFooter.Off;
    public Action? Next { get; set; }

    /// <summary>Called when the lit button is tapped.</summary>
    public Action? JumpSceneTop { get; set; }

    /// <summary>The index of the button that leads to a screen's area, from the left; -1 for none.</summary>
    public static int GetButtonIndex(ScreenType screen) =>
        Array.FindIndex(s_buttonTargets, target => target.Area == AppScreen.GetArea(screen));

    /// <summary>
    /// Whether a screen is the first page of its area. To come there from within the area means to go back.
    /// </summary>
    public static bool IsAreaTop(ScreenType screen) => Array.Exists(s_buttonTargets, target => target.Screen == screen);

    Button? getButton(ButtonType type) => Array.Find(m_buttons, button => button.buttonType == type);

    public void Init()
    {
        foreach (var button in m_buttons)
            TouchEvents.Of(button.col).Click += _ =>
            {
                AppBasicCueSheet.ClickPlay();
                tapButton(button);
            };
        initPop();
        Off(finishDel: null, updateDel: null);
    }

    public void In(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        if (CurrentState == CurrentFooter.On) return;
        CurrentState = CurrentFooter.On;
        showAndPlay("In", finishDel, updateDel);
    }

    public void Out(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        if (CurrentState == CurrentFooter.Off) return;
        CurrentState = CurrentFooter.Off;
        playAndHide("Out", finishDel, updateDel);
    }

    public void On(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        CurrentState = CurrentFooter.On;
        showAndPlay("On", finishDel, updateDel);
    }

    public void Off(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        CurrentState = CurrentFooter.Off;
        playAndHide("Off", finishDel, updateDel);
    }

    public void ChangeScene()
    {
        var nextScreen = AppSceneManager.NextScreen;
        var area = AppScreen.GetArea(nextScreen);
        if (AppScreen.GetScene(nextScreen) != AppSceneType.SceneType.None)
        {
            JumpSceneTop = null; // what a tap on the lit button does
            SetLitButton(getButton(Array.Find(s_buttonTargets, target => target.Area == area).Button));
            // Banners lead to the scouts, too. In the tutorial only one scout can be seen, so the others stay new.
            if (area == AreaType.Scout && SysUser.TutorialClear) FooterBadgeScoutDone();
        }
        // Campaigns may have begun or ended since the last page.
        foreach (var button in m_buttons) ShowCampaigns(button);
        if (AppScreen.GetHeader(nextScreen) != AppScreen.HeaderType.None)
        {
            In(finishDel: null, updateDel: null);
            return;
        }
        // The music of the footer's area goes on while a scene that fills the screen is loaded, and stops before the
        // scene begins.
        if (area is not (AreaType.DownloadShort or AreaType.DownloadLong or AreaType.Title or AreaType.Mypage)
            && nextScreen != ScreenType.Member_Viewer) AppBgmManager.Instance?.StopWithNextScreen();
        Out(finishDel: null, updateDel: null);
    }

    void SetLitButton(Button? button)
    {
        if (button == m_currentOnButton) return;
        var previousButton = m_currentOnButton;
        // Some areas have no button of their own. No button is lit there, so that every button leads on.
        m_currentOnButton = button;
        buttonOn(previousButton, isLit: false);
        buttonOn(button, isLit: true);
    }

    void buttonOn(Button? button, bool isLit)
    {
        if (button == null) return;
        button.sprite.Name = $"BtnFt0{(int)button.buttonType}_{(isLit ? 1 : 0)}";
        button.sprite.FitToSprite();
        button.labelName.Tint = isLit ? s_litTextColour : Colour.White;
        button.rise.Play(isLit ? "Lit" : "On", startProgress: 0);
        button.col.Object.Scale = new(1, isLit ? LitTouchStretch : 1, 1);
        PlaceBalloonAndMark(button);
    }

    void tapButton(Button button)
    {
        if (button == m_currentOnButton) JumpSceneTop?.Invoke();
        else if (Array.Find(s_buttonTargets, target => target.Button == button.buttonType).Screen is var screen)
        {
            PageCover.CoverPage();
            void GoToScreen()
            {
                SetLitButton(button);
                AppSceneManager.Next(screen);
            }
            if (StaticMenu.Instance?.NextSceneCallBack is { } leaveScreen)
            {
                Next = GoToScreen;
                leaveScreen();
            }
            else GoToScreen();
        }
        if (button.buttonType == ButtonType.Scout) FooterBadgeScoutDone();
    }
}
