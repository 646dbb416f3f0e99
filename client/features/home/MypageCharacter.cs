using Quorel.Features.Lesson;
using Quorel.Ui.People;

namespace Quorel.Features.Home;

/// <summary>Whoever stands on the home page. A tap makes them speak.</summary>
public sealed class MypageCharacter : Component
{
    [Authored, Plays("In", "Out")] Animator m_chrAnimation = null!;
    [Authored] TouchArea m_chrPos = null!;
    [Authored] LivingPair m_figures = null!;

    /// <summary>Seconds until a resting pointer is noticed, and until it is forgotten.</summary>
    const float Rest = 0.6f, Forgotten = 8;

    /// <summary>Where the picture begins and how high it is, and the tabs that hide its end.</summary>
    const float Top = 346, UprightTop = 200, Height = 860, Tabs = 70, Largest = 1.6f;

    Vector2 m_pointer;
    float m_still;

    public LivingFigure Figure => m_figures.Figure;

    /// <summary>A nose has met the glass.</summary>
    public Action? Knocked { private get; set; }

    protected override void Shown()
    {
        Canvas.Current.Resized += Stand;
        Stand();
    }

    protected override void Hidden() => Canvas.Current.Resized -= Stand;

    /// <summary>In high windows whoever stands there is larger: nobody's legs end above the ground.</summary>
    void Stand()
    {
        float floor = Tabs - UiRoot.HeightIn(Canvas.Current.Size) / 2, top = WindowFit.IsUpright ? UprightTop : Top,
            size = Math.Clamp((top - floor) / Height, 1, Largest);
        Object.Size = new(size, size, 1);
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

    /// <summary>The background follows the season of whoever is shown.</summary>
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
    /// Has the sheets of whoever comes next read beside the game, so that nobody vanishes in a long frame.
    /// </summary>
    public static void ReadNext() => SheetsOf(AppSceneMypage.Instance!.CardAt(MypageChangeBtn.NextSlot()));

    public void In(Action? action) => Move("In", action);
    public void Out(Action? action) => Move("Out", action);

    /// <summary>One goes while the next one comes, in front. They look at each other on the way.</summary>
    public void chrChangeAnimation(int slot, Action? action, Action? ballonInAction, Action? ballonOutAction)
    {
        ballonOutAction?.Invoke();
        m_figures.Change(SheetsOf(), Who, () =>
        {
            ballonInAction?.Invoke();
            action?.Invoke();
        });
    }

    /// <summary>They look at what the mouse rests on; whoever is pointed at looks back.</summary>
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

/// <summary>Brings the next one of the line-up onto the page.</summary>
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

    /// <summary>The next place with a card; it is remembered until the game ends.</summary>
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

/// <summary>What they say, and their first name.</summary>
public sealed class MypageBalloon : Component
{
    [Authored, Plays("In", "Out", "Off")] Animator m_ballonAnimation = null!;
    [Authored] Label m_labelName = null!, m_labelText = null!;
    [Authored] Sprite m_plate = null!;
    bool startFlag;
    int m_selectCharaNumber;

    /// <summary>Hears each line with its face.</summary>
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

    /// <summary>Before it was first shown it has nothing to leave.</summary>
    public void Out(Action? action)
    {
        if (startFlag) m_ballonAnimation.Restart("Out", action);
    }

    public void ChangeCharacter(int slot)
    {
        m_ballonAnimation.Restart("In", null);
        setBallonLabel(slot, true);
    }

    /// <summary>Another line, after a while.</summary>
    public void Auto() => TapChangeMessage(m_selectCharaNumber);

    public void TapChangeMessage(int slot) => m_ballonAnimation.Restart("Out", () =>
    {
        setBallonLabel(slot, false);
        m_ballonAnimation.Restart("In", null);
    });
}
