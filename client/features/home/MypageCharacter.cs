using Quorel.Features.Lesson;
using Quorel.Ui.People;

namespace Quorel.Features.Home;

/// <summary>The actor who stands on the home page, and who speaks after a tap.</summary>
public sealed class MypageCharacter : Component
{
    [Authored, Plays("In", "Out")] Animator m_chrAnimation = null!;
    [Authored] TouchArea m_chrPos = null!;
    [Authored] LivingPair m_figures = null!;

    /// <summary>
    /// The seconds for which the mouse must rest before the actor looks at it, and after which the actor loses
    /// interest.
    /// </summary>
    const float LookDelay = 0.6f, LookTimeout = 8;

    /// <summary>
    /// The upper edge of the actor's picture in wide and in upright windows, its height, the height of the tabs that
    /// hide its lower end, and how much the picture grows at most.
    /// </summary>
    const float FigureTop = 346, UprightTop = 200, FigureHeight = 860, TabsHeight = 70, MaxScale = 1.6f;

    Vector2 m_lastPointer;
    float m_stillTime;

    public LivingFigure Figure => m_figures.Figure;

    /// <summary>Called when the actor's nose has bumped into the glass of the screen.</summary>
    public Action? Knocked { private get; set; }

    protected override void Shown()
    {
        Canvas.Current.Resized += FitToWindow;
        FitToWindow();
    }

    protected override void Hidden() => Canvas.Current.Resized -= FitToWindow;

    /// <summary>
    /// Fits the actor to the window. The picture is larger in high windows, so that it always ends behind the tabs.
    /// </summary>
    void FitToWindow()
    {
        float floor = TabsHeight - UiRoot.HeightIn(Canvas.Current.Size) / 2,
            top = WindowFit.IsUpright ? UprightTop : FigureTop,
            scale = Math.Clamp((top - floor) / FigureHeight, 1, MaxScale);
        Object.Scale = new(scale, scale, 1);
        Object.Position = Object.Position with
        {
            Y = Math.Min(top, floor + FigureHeight * scale) - FigureHeight / 2
            * scale
        };
    }

    public void Initialize(int selectCharaNumber, Action? ballonAction)
    {
        var touches = TouchEvents.Of(m_chrPos);
        touches.Press = (_, down) =>
        {
            if (down) Figure.AnswerTouch();
        };
        touches.Click = _ =>
        {
            Figure.AnswerTap(TouchSystem.Instance.SideOf(Figure.Object), () =>
            {
                AppBasicCueSheet.KnockPlay();
                if (AppUIManager.GetCamera(Object) is { } camera)
                    AppParticleTapManager.Instance?.ShowKnock(camera.SceneToScreen(Figure.NosePosition));
                Knocked?.Invoke();
            });
            ballonAction?.Invoke();
        };
        loadTexture(selectCharaNumber);
    }

    public void loadTexture(int slot) => m_figures.Show(LoadSheets(), ActorId);

    /// <summary>
    /// Returns the picture of the actor who is shown, and lets the background follow the actor's season.
    /// </summary>
    public Texture? mypageCharaTexture(int slot) => LoadSheets()?.Texture;

    static int ActorId => AppSceneMypage.Instance!.GetDeckFavoriteCharaObj()?.chara_id ?? 0;

    static Atlas? LoadSheets()
    {
        var page = AppSceneMypage.Instance!;
        if (page.GetDeckFavoriteCharaObj() is { } chara)
            StaticMenu.Instance?.BgChange((Sys.TeamType)chara.team_type, true);
        return LoadSheets(page.GetDeckFavoriteCardId());
    }

    static Atlas? LoadSheets(int cardId) =>
        cardId == 0 ? null : AppResourceManager.Load<Atlas>(SysPath.GetAnimatedFigure(cardId), AppSceneMypage.TagName);

    /// <summary>
    /// Has the pictures of the next actor loaded in the background, so that the change of actors makes no long frame.
    /// </summary>
    public static void PreloadNext() => LoadSheets(AppSceneMypage.Instance!.CardIdAt(MypageChangeBtn.NextSlot()));

    public void In(Action? action) => PlayState("In", action);
    public void Out(Action? action) => PlayState("Out", action);

    /// <summary>
    /// Lets the next actor come in front while the other one goes. The two look at each other on the way.
    /// </summary>
    public void chrChangeAnimation(int slot, Action? action, Action? ballonInAction, Action? ballonOutAction)
    {
        ballonOutAction?.Invoke();
        m_figures.Change(LoadSheets(), ActorId, () =>
        {
            ballonInAction?.Invoke();
            action?.Invoke();
        });
    }

    /// <summary>Lets the actor look at the place where the mouse rests.</summary>
    protected override void Tick(float step)
    {
        if (Scene.Current.Touches.Pointer is not { } pointer) return;
        m_stillTime = pointer == m_lastPointer ? m_stillTime + step : 0;
        m_lastPointer = pointer;
        if (m_stillTime is > LookDelay and < LookTimeout && AppUIManager.GetCamera(Object) is { } camera)
            Figure.LookAt(camera.ScreenToScene(new(pointer, 0)), 0.2f);
    }

    void PlayState(string state, Action? action) => m_chrAnimation.Restart(state, action);
}

/// <summary>The button that brings the next actor of the line-up onto the page.</summary>
public sealed class MypageChangeBtn : Component
{
    const int LastSlot = 5;

    [Authored, Plays("In", "Out")] Animator m_changeBtnAnimation = null!;
    [Authored] TouchArea m_changeBtn = null!;
    [Authored] WidgetColorContainer m_changeBtnBase = null!;

    public void Initialize(Action? changeAction) => AppClickSoundEventClick.Get(m_changeBtn.Object).Click += _ =>
    {
        setGloabalValue();
        Enable(false);
        changeAction?.Invoke();
    };

    /// <summary>Moves on to the next place with a card, which is remembered until the game ends.</summary>
    public void setGloabalValue()
    {
        int slot = NextSlot();
        AppGlobalManager.SetInt(AppSceneMypage.SelectCharaKey, slot);
        AppSceneMypage.Instance!.selectCharaNumber = slot;
    }

    public static int NextSlot()
    {
        int slot = selectCharaNumberOverCheck(AppSceneMypage.Instance!.selectCharaNumber);
        for (int i = 0; i < LastSlot && !MypageVoiceManager.Instance!.charaVoiceDic.ContainsKey(slot); i++)
            slot = selectCharaNumberOverCheck(slot);
        return slot;
    }

    public static int selectCharaNumberOverCheck(int slot) => slot >= LastSlot ? 0 : slot + 1;

    public void Enable(bool enable)
    {
        if (enable) AppUICollider.Off();
        else AppUICollider.On();
        m_changeBtnBase.ApplyColorIndex = enable ? 0 : 1;
    }

    public void In(Action? action) => m_changeBtnAnimation.Restart("In", action);
    public void Out(Action? action) => m_changeBtnAnimation.Restart("Out", action);
}

/// <summary>The balloon with the actor's first name and line.</summary>
public sealed class MypageBalloon : Component
{
    [Authored, Plays("In", "Out", "Off")] Animator m_ballonAnimation = null!;
    [Authored] Label m_labelName = null!, m_labelText = null!;
    [Authored] Sprite m_plate = null!;
    bool startFlag;
    int m_selectCharaNumber;

    /// <summary>Called with each line and the face that belongs to it.</summary>
    public Action<string, string>? Said { get; set; }

    public void In(int slot)
    {
        if (!startFlag) setBallonLabel(slot, false);
        startFlag = true;
        m_ballonAnimation.Restart("In", null);
    }

    public void setBallonLabel(int slot, bool changeFlag)
    {
        m_selectCharaNumber = slot;
        m_labelName.Text = charaFirstName();
        if (AppSceneMypage.Instance!.GetDeckFavoriteCharaObj() is { } speaker
            && LessonMainDataAsset.FindPlateColour(speaker.chara_id, AppSceneMypage.TagName) is { } colour)
            m_plate.Tint = colour;
        var voices = MypageVoiceManager.Instance!;
        m_labelText.Text = voices.VoicePlay(slot, changeFlag);
        Said?.Invoke(m_labelText.Text, LivingBook.Current.AtHome.GetValueOrDefault(voices.PlayingVoiceId, "smile"));
        m_labelText.Object.GetOrAdd<LetterShow>().Play();
    }

    public static string charaFirstName() =>
        AppSceneMypage.Instance!.GetDeckFavoriteCharaObj() is { } chara
            ? SysString.GetD_FirstName(chara.chara_first_name_id) ?? ""
            : "";

    /// <summary>Hides the balloon. Before it was first shown, this does nothing.</summary>
    public void Out(Action? action)
    {
        if (startFlag) m_ballonAnimation.Restart("Out", action);
    }

    public void ChangeCharacter(int slot)
    {
        m_ballonAnimation.Restart("In", null);
        setBallonLabel(slot, true);
    }

    /// <summary>Shows another line. The page calls this from time to time.</summary>
    public void Auto() => TapChangeMessage(m_selectCharaNumber);

    public void TapChangeMessage(int slot) => m_ballonAnimation.Restart("Out", () =>
    {
        setBallonLabel(slot, false);
        m_ballonAnimation.Restart("In", null);
    });
}
