namespace Quorel.Ui.Widgets;

/// <summary>A button with a sound and a handler, which can rest for a time after each press.</summary>
public class CommonButton : CommonButtonBase
{
    /// <summary>Which sound a press makes.</summary>
    public enum Type { None = -1, Positive, Negative, Middle }
    public enum State { NonGreyedOut, GreyedOut }

    [Authored] public Type m_type;

    Action<State>? onPress;
    Procedure? m_proc;
    float m_limitTime, m_tempTime;
    ref float TimeSincePress => ref m_tempTime;

    /// <summary>What a click on the button runs.</summary>
    public Action<SceneObject?>? CallBack => m_collider == null ? null : TouchEvents.Of(m_collider).Click;

    /// <summary>
    /// Whether the button can be pressed or is grey. This is read from its colour, which animations may change.
    /// </summary>
    public State CurrentState =>
        m_widgetCC is [{ ApplyColorIndex: OffColorIndex }, ..] ? State.GreyedOut : State.NonGreyedOut;

    /// <summary>Whether this is a large golden button, which does what its page is for, and can be pressed.</summary>
    public bool IsGolden => m_sprite?.Name == "BtnL_Positive" && CurrentState == State.NonGreyedOut;

    /// <summary>Replaces what a press does.</summary>
    public void SetDelegate(Action<State>? onPress)
    {
        if (m_collider == null) return;
        this.onPress = onPress;
        TouchEvents.Of(m_collider).Click = Press;
    }

    /// <summary>Adds to what a press does.</summary>
    [ForPatches] public void AddDelegate(Action<State>? onPress)
    {
        if (m_collider != null) this.onPress += onPress;
    }

    /// <summary>Lets the button rest for some seconds after each press.</summary>
    public void SetTimer(float time)
    {
        m_proc ??= new();
        m_limitTime = time;
    }

    protected override void Tick(float step)
    {
        base.Tick(step);
        m_proc?.Update();
    }

    protected override void playSound()
    {
        switch (m_type)
        {
            case Type.Positive: AppBasicCueSheet.OkPlay(); break;
            case Type.Negative: AppBasicCueSheet.ClosePlay(); break;
            case Type.Middle: AppBasicCueSheet.ClickPlay(); break;
        }
    }

    void Press(SceneObject? pressedObject)
    {
        playSound();
        onPress?.Invoke(CurrentState);
        if (m_proc == null || CurrentState == State.GreyedOut) return;
        EnableCollider(false);
        SetGreyedOut(true);
        TimeSincePress = 0;
        m_proc.Func = countUp;
    }

    void countUp()
    {
        TimeSincePress += AppTime.deltaTime;
        if (TimeSincePress <= m_limitTime) return;
        EnableCollider(true);
        SetGreyedOut(false);
        m_proc!.Func = null;
    }
}
