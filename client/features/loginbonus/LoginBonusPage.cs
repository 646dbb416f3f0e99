namespace Quorel.Features.LoginBonus;

/// <summary>
/// A login bonus page with a ticket. The page comes in, stamps today and lets tomorrow glow; then it waits for a tap
/// and leaves. An earlier tap skips to the waiting.
/// </summary>
public abstract class LoginBonusPage : Component
{
    public enum State { In, On, Off }

    /// <summary>Seconds in which a second tap still belongs to the first.</summary>
    const float DoubleTapDelay = 0.35f;

    [Authored] protected LoginBonusItemList m_itemList = null!;
    float m_timeSinceTap = DoubleTapDelay;

    public State CurrentState { get; private set; } = State.Off;

    /// <summary>Called once, when the page begins to wait for a tap.</summary>
    public Action? OnCallBack { get; set; }

    /// <summary>Called when the page has left.</summary>
    public Action? NextSceneCallBack { get; set; }

    public void In()
    {
        CurrentState = State.In;
        // These steps follow one another.
        Enter(() => StampToday(() => GlowTomorrow(() => Greet(StartWaiting))));
    }

    public void Tap()
    {
        if (CurrentState == State.Off || m_timeSinceTap < DoubleTapDelay) return;
        m_timeSinceTap = 0;
        AppBasicCueSheet.ClickPlay();
        if (CurrentState == State.In)
        {
            StartWaiting();
            return;
        }
        CurrentState = State.Off;
        m_itemList.PutOutTomorrowLight(() => Leave(() => NextSceneCallBack?.Invoke()));
    }

    protected override void Tick(float step) => m_timeSinceTap += step;

    protected abstract void Enter(Action onEntered);

    /// <summary>Plays the actor's greeting after the ticket was stamped, on pages that have one.</summary>
    protected virtual void Greet(Action onGreeted) => onGreeted();

    /// <summary>Shows the page as it is while it waits, and ends what still moves.</summary>
    protected abstract void ShowWaitingState();
    protected abstract void Leave(Action onGone);
    protected virtual void StampToday(LoginBonusItem today, Action onStamped) => today.InStamp(onStamped);

    void StampToday(Action onStamped)
    {
        if (m_itemList.TodayItem is { } today) StampToday(today, onStamped);
        else onStamped();
    }

    void GlowTomorrow(Action onGlowing)
    {
        if (m_itemList.TomorrowItem is { } tomorrow) tomorrow.InLightline(onGlowing);
        else onGlowing();
    }

    void StartWaiting()
    {
        CurrentState = State.On; // the page waits for a tap
        ShowWaitingState();
        m_itemList.TodayItem?.OnStamp();
        m_itemList.TomorrowItem?.OnLightline();
        var onWaiting = OnCallBack;
        OnCallBack = null; // called only once
        onWaiting?.Invoke();
    }

    /// <summary>Shows a picture, or nothing where there is none.</summary>
    protected static void ShowPicture(Picture picture, string path)
    {
        picture.Texture = path == "" ? null : AppResourceManager.Load<Texture>(path, AppSceneLoginBonus.TagName);
        picture.Object.Active = picture.Texture != null;
    }

    protected static AppCueSheet? LoadVoice(int charaId)
    {
        if (charaId == 0) return null;
        var cueSheet = SysSound.GetLoignVoice(charaId);
        return AppCueSheetManager.Instance?.addCueSheetList(cueSheet.cueSheetName,
            androidUseLowLatencyVoicePool: false, cueSheet.cueSheetPath);
    }
}
