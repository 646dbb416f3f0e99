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
    const float Rest = 0.6f, Forgotten = 8;

    /// <summary>
    /// The upper edge of the actor's picture in wide and in upright windows, its height, the height of the tabs that
    /// hide its lower end, and how much the picture grows at most.
    /// </summary>
    const float Top = 346, UprightTop = 200, Height = 860, Tabs = 70, Largest = 1.6f;

    Vector2 m_pointer;
    float m_still;

    public LivingFigure Figure => m_figures.Figure;

    /// <summary>Called when the actor's nose has bumped into the glass of the screen.</summary>
    public Action? Knocked { private get; set; }

    protected override void Shown()
    {
        Canvas.Current.Resized += Stand;
        Stand();
    }

    protected override void Hidden() => Canvas.Current.Resized -= Stand;

    /// <summary>
    /// Fits the actor to the window. The picture is larger in high windows, so that it always ends behind the tabs.
    /// </summary>
    void Stand()
    {
        float floor = Tabs - UiRoot.HeightIn(Canvas.Current.Size) / 2, top = WindowFit.IsUpright ? UprightTop : Top,
            size = Math.Clamp((top - floor) / Height, 1, Largest);
        Object.Scale = new(size, size, 1);
        Object.Place = Object.Place with { Y = Math.Min(top, floor + Height * size) - Height / 2 * size };
    }

    public void Initialize(int selectCharaNumber, Action? ballonAction)
    {
        var touches = TouchEvents.Of(m_chrPos);
        touches.Press = (_, down) =>
        {
            if (down) Figure.Touched();
        };
        touches.Click = _ =>
        {
            Figure.Tapped(TouchSystem.Instance.SideOf(Figure.Object), () =>
            {
                AppBasicCueSheet.KnockPlay();
                if (AppUIManager.GetCamera(Object) is { } camera)
                    AppParticleTapManager.Instance?.Knock(camera.SceneToScreen(Figure.Nose));
                Knocked?.Invoke();
            });
            ballonAction?.Invoke();
        };
        loadTexture(selectCharaNumber);
    }

    public void loadTexture(int slot) => m_figures.Show(SheetsOf(), Who);

    /// <summary>
    /// Returns the picture of the actor who is shown, and lets the background follow the actor's season.
    /// </summary>
    public Texture? mypageCharaTexture(int slot) => SheetsOf()?.Texture;

    static int Who => AppSceneMypage.Instance!.GetDeckFavoriteCharaObj()?.chara_id ?? 0;

    static Atlas? SheetsOf()
    {
        var page = AppSceneMypage.Instance!;
        if (page.GetDeckFavoriteCharaObj() is { } chara)
            StaticMenu.Instance?.BgChange((Sys.TeamType)chara.team_type, true);
        return SheetsOf(page.GetDeckFavoriteCardId());
    }

    static Atlas? SheetsOf(int card) =>
        card == 0 ? null : AppResourceManager.Load<Atlas>(SysPath.GetLive(card), AppSceneMypage.TagName);

    /// <summary>
    /// Has the pictures of the next actor loaded in the background, so that the change of actors makes no long frame.
    /// </summary>
    public static void ReadNext() => SheetsOf(AppSceneMypage.Instance!.CardAt(MypageChangeBtn.NextSlot()));

    public void In(Action? action) => Move("In", action);
    public void Out(Action? action) => Move("Out", action);

    /// <summary>
    /// Lets the next actor come in front while the other one goes. The two look at each other on the way.
    /// </summary>
    public void chrChangeAnimation(int slot, Action? action, Action? ballonInAction, Action? ballonOutAction)
    {
        ballonOutAction?.Invoke();
        m_figures.Change(SheetsOf(), Who, () =>
        {
            ballonInAction?.Invoke();
            action?.Invoke();
        });
    }

    /// <summary>Lets the actor look at the place where the mouse rests.</summary>
    protected override void Tick(float step)
    {
        if (Scene.Current.Touches.Pointer is not { } pointer) return;
        m_still = pointer == m_pointer ? m_still + step : 0;
        m_pointer = pointer;
        if (m_still is > Rest and < Forgotten && AppUIManager.GetCamera(Object) is { } camera)
            Figure.LookAt(camera.ScreenToScene(new(pointer, 0)), 0.2f);
    }

    void Move(string state, Action? action) => m_chrAnimation.Restart(state, action);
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
            && LessonMainDataAsset.PlateOf(speaker.chara_id, AppSceneMypage.TagName) is { } colour)
            m_plate.Tint = colour;
        var voices = MypageVoiceManager.Instance!;
        m_labelText.Text = voices.VoicePlay(slot, changeFlag);
        Said?.Invoke(m_labelText.Text, LivingBook.Current.AtHome.GetValueOrDefault(voices.Playing, "smile"));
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
