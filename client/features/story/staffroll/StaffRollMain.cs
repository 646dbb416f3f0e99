namespace Quorel.Features.Story.Staffroll;

/// <summary>
/// The credits: the title rises, the names follow in time with the song, and the last one stays. A tap on the way asks
/// whether to leave, and a tap at the end leaves.
/// </summary>
public abstract partial class StaffRollMain : Component
{
    /// <summary>The height of the credits that a wide window shows.</summary>
    public const float WideWindowHeight = 640;

    /// <summary>The name of the only animator that goes on while the player is asked whether to leave.</summary>
    public const string FlickeringLamp = "Flicker";

    [Authored] ScrollControl m_control = null!;
    [Authored] LastData m_last = null!;
    LastData FinalAnimation => m_last;
    [Authored] Panel m_window = null!;
    [Authored] SceneObject m_end = null!;
    [Authored] SceneObject[] m_passing = [];
    [Authored] TouchArea m_tap = null!;

    readonly Procedure m_proc = new();
    readonly List<Animator> m_pausedAnimators = [];
    readonly MoveManager m_moveManager = new();
    StaffRollDialogManager m_dialogManager = null!;
    BgmManager m_bgmManager = null!;

    /// <summary>Seconds since the title began to rise, and later since the names did.</summary>
    float m_periodTime;

    /// <summary>Seconds for which the names rise, and the title.</summary>
    float m_scrollTime, m_titleScrollTime;

    /// <summary>
    /// What a tap does now, and what it does again when a player who was asked whether to leave has stayed; null for
    /// nothing.
    /// </summary>
    Action? m_onPressUpFunc, m_tapAfterAsking;

    /// <summary>The length of the song, in seconds.</summary>
    public float MusicTime { get; private set; }

    /// <summary>Seconds from the start until the names begin to rise.</summary>
    public float IntroTime { get; private set; }

    /// <summary>Seconds since the start.</summary>
    public float TotalTime { get; private set; }

    protected abstract ScrollData Data { get; }

    /// <summary>
    /// How much further than in a wide window a name must rise to come to the middle, in the units of the credits.
    /// </summary>
    protected float AddedRiseToMiddle => (m_moveManager.WindowHeight - WideWindowHeight) / 2;

    /// <summary>Called after each step of the credits.</summary>
    protected virtual void lateUpdate() { }

    public void onAwake(StaffRollDataAsset asset)
    {
        m_dialogManager = new(Resume, nextScene);
        setting(asset);
        m_control.SetDefaultY();
        calculateSize();
        m_control.SetPostionY(-m_moveManager.WindowHeight);
    }

    /// <summary>Lets the credits use the window from its lower to its upper edge, whatever their scale.</summary>
    void calculateSize()
    {
        float height = UiRoot.HeightIn(Canvas.Current.Size) / m_window.Object.Scale.Y;
        if (height == m_moveManager.WindowHeight) return;
        m_moveManager.WindowHeight = height;
        m_window.ClipArea = m_window.ClipArea with { Y = -height / 2, Height = height };
        Data.SetPage(height);
        if (m_proc.Func == UpdateScroll) m_moveManager.SetSpeed(Data.RiseOfNames, m_scrollTime);
        else m_moveManager.SetSpeed(height, m_titleScrollTime);
    }

    protected virtual void setting(StaffRollDataAsset asset)
    {
        Data.Fill(asset.labelList);
        m_end.Active = false;
        // One of several things, drawn at random, passes by during the credits.
        int passerbyIndex = Random.Shared.Next(Math.Max(1, m_passing.Length));
        for (int i = 0; i < m_passing.Length; i++) m_passing[i].Active = i == passerbyIndex;
        var bgm = asset.bgmList.FirstOrDefault() ?? new();
        m_bgmManager = new(bgm);
        MusicTime = bgm.length;
        IntroTime = bgm.introTime;
        m_titleScrollTime = bgm.titleScrollTime;
        float restAtEnd = bgm.aidleTime;
        m_scrollTime = bgm.length - bgm.introTime - restAtEnd;
    }

    public void onStart()
    {
        m_bgmManager.Play();
        m_onPressUpFunc = TapSkipEvent;
        TouchEvents.Of(m_tap).Click = _ => m_onPressUpFunc?.Invoke();
        m_proc.Func = UpdateIntro;
    }

    protected override void Tick(float step)
    {
        calculateSize();
        if (m_proc.Func == null || m_bgmManager.pauseFlg) return;
        float passedTime = m_bgmManager.GetPassedTime(step);
        TotalTime += passedTime;
        m_periodTime += passedTime;
        m_proc.Update();
        lateUpdate();
    }

    void UpdateIntro()
    {
        float risenDistance = m_moveManager.getDistance(m_periodTime);
        float pageHeight = m_moveManager.WindowHeight;
        m_control.SetPostionY(Math.Min(risenDistance, pageHeight) - pageHeight);
        if (risenDistance >= pageHeight) m_proc.Func = UpdateIntroEndWait;
    }

    void UpdateIntroEndWait()
    {
        if (m_periodTime < IntroTime) return;
        m_periodTime = 0;
        m_moveManager.SetSpeed(Data.RiseOfNames, m_scrollTime);
        m_proc.Func = UpdateScroll;
    }

    void UpdateScroll()
    {
        float distance = m_moveManager.getDistance(m_periodTime);
        float fullDistance = Data.RiseOfNames;
        m_control.SetPostionY(Math.Min(distance, fullDistance));
        if (distance < fullDistance) return;
        m_proc.Func = () => m_control.SetPostionY(Data.RiseOfNames); // the window's size may change
        m_onPressUpFunc = null; // until the last animation has ended
        UpdateScrollEnd();
    }

    void UpdateScrollEnd()
    {
        // Some figures move together with the last words: Pebblo claps while the board with the words turns.
        foreach (var animator in Object.FindAll<Animator>())
            if (animator != FinalAnimation.animator && animator.Has("In")) AnimatorHelper.Get(animator).Play("In");
        FinalAnimation.Finish(() =>
        {
            m_end.Active = true;
            m_onPressUpFunc = TapEndEvent;
        });
    }

    void TapSkipEvent()
    {
        AppBasicCueSheet.ClickPlay();
        m_bgmManager.Pause();
        AskToLeave();
    }

    void AskToLeave()
    {
        m_tapAfterAsking = m_onPressUpFunc;
        m_onPressUpFunc = null;
        // While the player is asked whether to leave, everything but a flickering lamp stands still.
        m_pausedAnimators.Clear();
        m_pausedAnimators.AddRange(Object.FindAll<Animator>()
            .Where(static animator => animator.Weight > 0 && animator.Object.Name != FlickeringLamp));
        foreach (var animator in m_pausedAnimators) animator.Weight = 0;
        m_dialogManager.SkipIn();
    }

    void Resume()
    {
        foreach (var animator in m_pausedAnimators) animator.Weight = 1;
        m_bgmManager.Resume();
        m_onPressUpFunc = m_tapAfterAsking;
    }

    void TapEndEvent()
    {
        m_onPressUpFunc = null;
        AppBasicCueSheet.ClickPlay();
        nextScene();
    }

    /// <summary>Asks a player who has been away from the game's window whether to leave.</summary>
    protected override void Paused(bool isInBackground)
    {
        if (m_onPressUpFunc == null) return;
        if (isInBackground) m_bgmManager.Pause();
        else AskToLeave();
    }

    void nextScene()
    {
        m_bgmManager.Stop();
        AppSceneManager.Next(ScreenType.Story_Main_Top, AppSceneStaffRoll.Instance!.SceneData.args);
    }
}
