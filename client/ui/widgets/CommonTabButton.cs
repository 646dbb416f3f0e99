namespace Quorel.Ui.Widgets;

/// <summary>A tab of a <see cref="CommonTab"/>, with a badge that counts what waits behind it.</summary>
public class CommonTabButton : CommonButtonBase
{
    public enum State { GreyedOut, On, Off }

    public const string Tab_OnSpriteName = "TabBtn_1", Tab_OffSpriteName = "TabBtn_0";

    /// <summary>The index of the caption's look on a lit tab, after the normal and the greyed-out look.</summary>
    const int LitColorIndex = 2;

    [Authored] SceneObject? m_popRoot;
    [Authored] Label? m_popNum;
    Action<State>? onPress;
    bool m_isInitializedOnPress;

    public State CurrentState
    {
        get
        {
            if (m_widgetCC is [{ ApplyColorIndex: OffColorIndex }, ..]) return State.GreyedOut;
            if (m_sprite?.Name == Tab_OnSpriteName) return State.On;
            if (m_sprite?.Name == Tab_OffSpriteName) return State.Off;
            App.Assert("[CommonButton]予期しない分岐です. :" + m_sprite?.Name);
            return State.GreyedOut;
        }
    }

    public void EnableTabColor(bool enabled)
    {
        SetSprite(enabled ? Tab_OnSpriteName : Tab_OffSpriteName);
        PaintCaption();
    }

    public override void SetGreyedOut(bool isGreyedOut)
    {
        base.SetGreyedOut(isGreyedOut);
        PaintCaption();
    }

    public void SetActivePop(bool enabled)
    {
        if (m_popRoot != null) m_popRoot.Active = enabled;
    }

    public void SetPopNum(int num)
    {
        if (m_popNum != null) m_popNum.Text = num.ToString();
    }

    /// <summary>Adds a handler for presses. The handler gets the tab's state from before the press.</summary>
    public void SetDelegate(Action<State>? onPress)
    {
        if (m_collider == null) return;
        if (!m_isInitializedOnPress) TouchEvents.Of(m_collider).Click = Press;
        m_isInitializedOnPress = true;
        this.onPress += onPress;
    }

    protected override void playSound() => AppBasicCueSheet.TabPlay();

    protected override void Reset()
    {
        base.Reset();
        setHierarchy(out m_popRoot, "Ctrl_Pop");
        if (m_popRoot != null) setHierarchy(m_popRoot, out m_popNum);
    }

    void PaintCaption()
    {
        if (!IsGreyedOut) m_labelCC?.ApplyColor(m_sprite?.Name == Tab_OnSpriteName ? LitColorIndex : OnColorIndex);
    }

    void Press(SceneObject? pressedObject)
    {
        playSound();
        onPress?.Invoke(CurrentState);
    }
}
