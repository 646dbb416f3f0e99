using Quorel.Ui.People;

namespace Quorel.Features.Home;

/// <summary>The actor who stands on the home page, and who speaks after a tap.</summary>
public sealed class MypageCharacter : Component
{
    [Authored, Plays("In", "Out")] Animator m_chrAnimation = null!;
    [Authored] TouchArea m_chrPos = null!;
    [Authored] LivingPair m_figures = null!;

    /// <summary>The seconds for which the mouse must rest before the actor looks at it.</summary>
    const float LookDelay = 0.6f;

    /// <summary>The seconds after which the actor loses interest in a mouse that rests.</summary>
    const float LookTimeout = 8;

    /// <summary>The upper edge of the actor's picture in wide windows.</summary>
    const float FigureTop = 346;

    /// <summary>The upper edge of the actor's picture in upright windows.</summary>
    const float UprightTop = 200;

    /// <summary>The height of the actor's picture before it grows with the window.</summary>
    const float FigureHeight = 860;

    /// <summary>How many times larger the actor's picture becomes at most.</summary>
    const float MaxScale = 1.6f;

    /// <summary>The height of the tabs that hide the lower end of the picture.</summary>
    const float TabsHeight = 70;

    /// <summary>The width of the strip at the window's left edge in which the signs hang in wide windows.</summary>
    const float SignsWidth = 112;

    /// <summary>The distance between a hand and the left edge of upright windows.</summary>
    const float WindowMargin = 8;

    /// <summary>The balloon's edges in wide windows.</summary>
    const float BalloonLeft = -62, BalloonBottom = 102;

    /// <summary>How far a figure moves away from the balloon at most.</summary>
    const float MaxShiftFromBalloon = 32;

    Vector2 m_lastPointer;
    float m_pointerStillTime;

    public LivingFigure Figure => m_figures.Figure;

    /// <summary>Called when the actor's nose has bumped into the glass of the screen.</summary>
    public Action? NoseHitScreen { private get; set; }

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
        float tabsTop = TabsHeight - UiRoot.HeightIn(Canvas.Current.Size) / 2;
        float figureTop = WindowFit.IsUpright ? UprightTop : FigureTop;
        float scale = Math.Clamp((figureTop - tabsTop) / FigureHeight, 1, MaxScale);
        Object.Scale = new(scale, scale, 1);
        float headTop = Math.Min(figureTop, tabsTop + FigureHeight * scale);
        Object.Position = Object.Position with { Y = headTop - FigureHeight / 2 * scale };
        KeepHandsInSight();
    }

    /// <summary>
    /// Moves the figure to the side when a raised hand would be behind the balloon, or an outstretched one behind the
    /// signs or outside the window.
    /// </summary>
    void KeepHandsInSight()
    {
        if (Figure.Arms.Count == 0) return;
        var window = Canvas.Current.Size;
        float windowWidth = UiRoot.HeightIn(window) * window.X / Math.Max(1, window.Y);
        float minX = (WindowFit.IsUpright ? WindowMargin : SignsWidth) - windowWidth / 2;
        var place = Object.Position;
        float scale = Object.Scale.X * Figure.Object.Scale.X, feetY = place.Y - FigureHeight / 2 * Object.Scale.Y;
        bool isHandBehindBalloon = !WindowFit.IsUpright && Figure.Arms.Any(arm =>
            place.X + arm.Right * scale > BalloonLeft && feetY + arm.Top * scale > BalloonBottom);
        float shift = Math.Max(isHandBehindBalloon ? -MaxShiftFromBalloon : 0,
            minX - place.X - Figure.Arms.Min(static arm => arm.X) * scale);
        Figure.Object.Position = new(shift / Object.Scale.X, 0, 0);
    }

    public void Initialize(int selectCharaNumber, Action? ballonAction)
    {
        var touches = TouchEvents.Of(m_chrPos);
        touches.Press = (_, isDown) =>
        {
            if (isDown) Figure.AnswerTouch();
        };
        touches.Click = _ =>
        {
            Figure.AnswerTap(TouchSystem.Instance.FingerSideOf(Figure.Object), () =>
            {
                AppBasicCueSheet.KnockPlay();
                if (AppUIManager.GetCamera(Object) is { } camera)
                    AppParticleTapManager.Instance?.ShowRingAtNose(camera.SceneToScreen(Figure.NosePosition));
                NoseHitScreen?.Invoke();
            });
            ballonAction?.Invoke();
        };
        loadTexture(selectCharaNumber);
    }

    // Patches pass a slot to this method, to mypageCharaTexture and to chrChangeAnimation. The slot isn't read, because
    // the screen knows which actor is chosen.
    public void loadTexture(int slot)
    {
        m_figures.Show(LoadFigure(), ActorId);
        KeepHandsInSight();
    }

    /// <summary>
    /// Returns the picture of the actor who is shown, and lets the background follow the actor's season.
    /// </summary>
    [ForPatches] public Texture? mypageCharaTexture(int slot) => LoadFigure()?.Texture;

    static int ActorId => AppSceneMypage.Instance!.GetDeckFavoriteCharaObj()?.chara_id ?? 0;

    static Atlas? LoadFigure()
    {
        var screen = AppSceneMypage.Instance!;
        if (screen.GetDeckFavoriteCharaObj() is { } chara)
            StaticMenu.Instance?.BgChange((Sys.TeamType)chara.team_type, switchOn: true);
        return LoadFigure(screen.GetDeckFavoriteCardId());
    }

    static Atlas? LoadFigure(int cardId) =>
        cardId == 0 ? null : AppResourceManager.Load<Atlas>(SysPath.GetAnimatedFigure(cardId), AppSceneMypage.TagName);

    /// <summary>
    /// Has the pictures of the next actor loaded in the background, so that the change of actors makes no long frame.
    /// </summary>
    public static void PreloadNext() => LoadFigure(AppSceneMypage.Instance!.CardIdAt(MypageChangeBtn.NextSlot()));

    public void In(Action? action) => PlayState("In", action);
    public void Out(Action? action) => PlayState("Out", action);

    /// <summary>
    /// Lets the next actor come in front while the other one goes. The two look at each other on the way.
    /// </summary>
    public void chrChangeAnimation(int slot, Action? action, Action? ballonInAction, Action? ballonOutAction)
    {
        ballonOutAction?.Invoke();
        m_figures.Change(LoadFigure(), ActorId, () =>
        {
            ballonInAction?.Invoke();
            action?.Invoke();
        });
        KeepHandsInSight();
    }

    /// <summary>Lets the actor look at the place where the mouse rests.</summary>
    protected override void Tick(float step)
    {
        if (Scene.Current.Touches.Pointer is not { } pointer) return;
        m_pointerStillTime = pointer == m_lastPointer ? m_pointerStillTime + step : 0;
        m_lastPointer = pointer;
        bool isPointerResting = m_pointerStillTime is > LookDelay and < LookTimeout;
        if (isPointerResting && AppUIManager.GetCamera(Object) is { } camera)
            Figure.LookAt(camera.ScreenToScene(new(pointer, 0)), seconds: 0.2f);
    }

    void PlayState(string state, Action? action) => m_chrAnimation.Restart(state, action);
}
