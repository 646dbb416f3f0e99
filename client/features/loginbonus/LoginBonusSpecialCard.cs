namespace Quorel.Features.LoginBonus;

/// <summary>
/// A sheet that comes in, stays for a while and leaves by itself. One tap ends its coming in, the next one its stay.
/// </summary>
public abstract class LoginBonusSpecialCard : Component
{
    public enum State { In, On, Out, Off }

    [Authored, Plays("In", "On", "Out", "Off")] Animator m_animeMain = null!;
    [Authored] protected Picture m_texture = null!;
    [Authored] protected Label m_label = null!;
    Action? m_closeDel;

    public State CurrentState { get; private set; } = State.Off;

    public void In(Action onClosed)
    {
        Object.Active = true;
        m_closeDel = onClosed;
        Play(State.In, () => On());
    }

    public void Tap()
    {
        if (CurrentState == State.Off) return;
        AppBasicCueSheet.ClickPlay();
        if (CurrentState == State.In) On();
        else Close();
    }

    void On() => Play(State.On, () => Play(State.Out, Close));

    /// <summary>Lets the next part begin while this sheet still fades.</summary>
    void Close()
    {
        Play(State.Off, onPlayed: null);
        m_closeDel?.Invoke();
    }

    void Play(State state, Action? onPlayed)
    {
        CurrentState = state;
        m_animeMain.Restart(state.ToString(), onPlayed);
    }
}
