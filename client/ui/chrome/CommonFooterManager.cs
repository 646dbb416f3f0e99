using AreaType = Quorel.Core.AppScreen.AreaType;

namespace Quorel.Ui.Chrome;

/// <summary>
/// Seven buttons that lead to the parts of the game. The one where the player is stands lit and leads to its first
/// page.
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

        /// <summary>The mark that something is new there, with a count on the shifts' button.</summary>
        public SceneObject? pop;
        public Label? labelNum;

        /// <summary>Names what runs there just now.</summary>
        public SceneObject? popInfo;
        public Label? labelInfo;
        internal List<string> Campaigns = [];
    }

    /// <summary>The marks hang at the icons; a lit icon is larger, and its mark hangs at the button's corner.</summary>
    public static readonly Vector3 MarkPlace = new(32, 70, 0), LitMarkPlace = new(60, 88, 0);

    /// <summary>Right below the edge of the bar, or of the lit button: there they hide nothing of a page.</summary>
    static readonly Vector3 s_balloonPlace = new(0, 67, 0), s_litBalloonPlace = new(0, 82, 0);

    /// <summary>Of marks that have a balloon above them.</summary>
    static readonly Vector3 s_lowMarkPlace = new(40, 41, 0), s_litLowMarkPlace = new(48, 50, 0);
    static readonly Colour s_lit = Colour.Parse("2D2145");
    static readonly (ButtonType Button, AreaType Area, ScreenType Screen)[] s_places =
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

    /// <summary>What the lit button does.</summary>
    public Action? JumpSceneTop { get; set; }

    /// <summary>Which button leads to the area of a screen, from the left; -1 for none.</summary>
    public static int PlaceOf(ScreenType screen) =>
        Array.FindIndex(s_places, place => place.Area == AppScreen.GetArea(screen));

    /// <summary>The first page of its area: whoever comes there from within goes back.</summary>
    public static bool IsFirst(ScreenType screen) => Array.Exists(s_places, place => place.Screen == screen);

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
        Off(null, null);
    }

    public void In(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        if (CurrentState == CurrentFooter.On) return;
        CurrentState = CurrentFooter.On;
        playShown("In", finishDel, updateDel);
    }

    public void Out(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        if (CurrentState == CurrentFooter.Off) return;
        CurrentState = CurrentFooter.Off;
        playHidden("Out", finishDel, updateDel);
    }

    public void On(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        CurrentState = CurrentFooter.On;
        playShown("On", finishDel, updateDel);
    }

    public void Off(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        CurrentState = CurrentFooter.Off;
        playHidden("Off", finishDel, updateDel);
    }

    public void ChangeScene()
    {
        var next = AppSceneManager.NextScreen;
        var area = AppScreen.GetArea(next);
        if (AppScreen.GetScene(next) != AppSceneType.SceneType.None)
        {
            JumpSceneTop = null;
            Light(getButton(Array.Find(s_places, place => place.Area == area).Button));
            // Banners lead there, too. On the first evening there is only one boat to be seen.
            if (area == AreaType.Scout && SysUser.TutorialClear) FooterBadgeScoutDone();
        }
        // Some have begun or ended since the last page.
        foreach (var button in m_buttons) ShowCampaigns(button);
        if (AppScreen.GetHeader(next) != AppScreen.HeaderType.None)
        {
            In(null, null);
            return;
        }
        // Scenes that fill the screen begin without the area's music, which is heard while they load.
        if (area is not (AreaType.DownloadShort or AreaType.DownloadLong or AreaType.Title or AreaType.Mypage)
            && next != ScreenType.Member_Viewer) AppBgmManager.Instance?.Leave();
        Out(null, null);
    }

    void Light(Button? button)
    {
        if (button == m_currentOnButton) return;
        var before = m_currentOnButton;
        // Some places have no button of their own; from there every button has to lead on.
        m_currentOnButton = button;
        buttonOn(before, false);
        buttonOn(button, true);
    }

    void buttonOn(Button? button, bool enable)
    {
        if (button == null) return;
        button.sprite.Name = $"BtnFt0{(int)button.buttonType}_{(enable ? 1 : 0)}";
        button.sprite.Fit();
        button.labelName.Tint = enable ? s_lit : Colour.White;
        button.rise.Play(enable ? "Lit" : "On", 0);
        Hang(button);
    }

    void tapButton(Button button)
    {
        if (button == m_currentOnButton) JumpSceneTop?.Invoke();
        else if (Array.Find(s_places, place => place.Button == button.buttonType).Screen is var screen)
        {
            PageCover.Keep();
            void Go()
            {
                Light(button);
                AppSceneManager.Next(screen);
            }
            if (StaticMenu.Instance?.NextSceneCallBack is { } leave)
            {
                Next = Go;
                leave();
            }
            else Go();
        }
        if (button.buttonType == ButtonType.Scout) FooterBadgeScoutDone();
    }
}
