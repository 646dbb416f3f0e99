namespace Quorel.Features.Story;

/// <summary>What lies over the stage: the window with its text, the menu bar, titles and choices.</summary>
public sealed class StoryMain : Component
{
    [Authored, Plays("In", "Out", "On", "Off")]
    public Animator menuBarAnimator = null!, menuAnimator = null!, windowAnimator = null!, menuAutoStopAnimator = null!;
    [Authored, Plays("In", "Out", "On", "Off")]
    public Animator titleAnimator = null!, subTitleAnimator = null!, choiceAnimator = null!;
    [Authored]
    public SceneObject menuBtnBack = null!, menuBtnSkip = null!, menuBtnAuto = null!, menuBtnLog = null!,
        menuBtnDisp = null!, menuBtnMenu = null!, menuBtnMenu2 = null!, menuBtnAutoStop = null!;
    [Authored] public WidgetColorContainer menuBtnLogBase = null!, menuBtnBackBase = null!;
    [Authored] public UILabelColorContainer menuBtnLogLabelSLog = null!, menuBtnBackLabelSLog = null!;

    [Authored]
    public Label windowUILabel = null!, windowUILabelRuby = null!, windowUILabelRuby2 = null!,
        windowNameUILabel = null!;
    [Authored] public SceneObject windowName = null!, windowVoice = null!, windowChgtxt = null!;
    [Authored] public Sprite windowNameUISprite = null!;

    /// <summary>The sign beside the text that tells that the line is spoken.</summary>
    public SceneObject VoiceSign => windowVoice;

    /// <summary>The sign below the text that tells that the story goes on after a tap.</summary>
    public SceneObject TapToGoOnSign => windowChgtxt;

    /// <summary>The button that hides everything but the stage.</summary>
    public SceneObject HideMenusButton => menuBtnDisp;

    [Authored]
    public SceneObject title = null!, subTitle = null!, txtDai01 = null!, txtMaku = null!, txtDai02 = null!,
        txtWa = null!;
    [Authored] public Label titleUILabel = null!, subTitleUILabel = null!;
    [Authored] public Table subTitleUITable = null!;

    /// <summary>The pictures of three digits: one for the act's number, and two for the episode's.</summary>
    [Authored]
    public Sprite subTitleNum01UISprite = null!, subTitleNum02UISprite = null!, subTitleNum03UISprite = null!;

    /// <summary>The parent of a choice's buttons, and the pattern from which the buttons are copied.</summary>
    [Authored] public SceneObject choiceBase = null!, choiceBtn = null!;

    /// <summary>The line to be answered, above the buttons of a choice.</summary>
    [Authored] public SceneObject choiceQuestion = null!;
    [Authored] public Sprite choicePlate = null!;
    [Authored] public Label choiceAsked = null!;

    public void ClearWindowText() =>
        windowNameUILabel.Text = windowUILabel.Text = windowUILabelRuby.Text = windowUILabelRuby2.Text = "";

    public void ClearMessageWindow()
    {
        ClearWindowText();
        windowName.Active = VoiceSign.Active = TapToGoOnSign.Active = false;
    }
}
