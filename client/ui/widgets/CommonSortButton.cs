namespace Quorel.Ui.Widgets;

/// <summary>
/// One of several choices. Its look is its state: lit, unlit or greyed out; a greyed-out one still tells of its
/// presses.
/// </summary>
public class CommonSortButton : CommonButtonBase
{
    public enum State { SelectOn, SelectOff, GreyedOut }

    public const string SelectOffSpriteName = "SortSelBtn_0", SelectOnSpriteName = "SortSelBtn_1";
    public const int Label_SelectOffColorIndex = 0, Label_SelectOnColorIndex = 1, Label_GreyedOutColorIndex = 2;

    Action<State>? onPress;

    /// <summary>What the button stands for.</summary>
    public virtual int Value { get; set; }

    public State CurrentState => m_labelCC?.ApplyColorIndex switch
    {
        Label_GreyedOutColorIndex => State.GreyedOut,
        Label_SelectOnColorIndex => State.SelectOn,
        _ => State.SelectOff,
    };

    public bool IsLit => CurrentState == State.SelectOn;

    /// <summary>Lights it, or not.</summary>
    public void EnableButtonColor(bool enabled)
    {
        SetSprite(enabled ? SelectOnSpriteName : SelectOffSpriteName);
        m_labelCC?.ApplyColor(enabled ? Label_SelectOnColorIndex : Label_SelectOffColorIndex);
    }

    public override void SetGreyedOut(bool isGreyedOut)
    {
        int lit = m_sprite?.Name == SelectOnSpriteName ? Label_SelectOnColorIndex : Label_SelectOffColorIndex;
        m_labelCC?.ApplyColor(isGreyedOut ? Label_GreyedOutColorIndex : lit);
        foreach (var colours in m_widgetCC) colours.ApplyColor(isGreyedOut ? OffColorIndex : OnColorIndex);
    }

    /// <summary>Replaces what a press does.</summary>
    public virtual void SetDelegate(Action<State>? onPress)
    {
        if (m_collider == null) return;
        this.onPress = onPress;
        TouchEvents.Of(m_collider).Click = _ =>
        {
            AppBasicCueSheet.ClickPlay();
            this.onPress?.Invoke(CurrentState);
        };
    }

    /// <summary>Adds to what a press does, once something has been set.</summary>
    public virtual void AddDelegate(Action<State>? onPress)
    {
        if (m_collider != null) this.onPress += onPress;
    }
}
