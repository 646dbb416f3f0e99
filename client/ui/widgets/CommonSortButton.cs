namespace Quorel.Ui.Widgets;

/// <summary>
/// One of several choices. Its look is its state: lit, unlit or greyed out; a greyed-out button still reports its
/// presses.
/// </summary>
public class CommonSortButton : CommonButtonBase
{
    public enum State { SelectOn, SelectOff, GreyedOut }

    public const string SelectOffSpriteName = "SortSelBtn_0", SelectOnSpriteName = "SortSelBtn_1";
    public const int Label_SelectOffColorIndex = 0, Label_SelectOnColorIndex = 1, Label_GreyedOutColorIndex = 2;

    Action<State>? onPress;

    /// <summary>The number for which the button stands.</summary>
    public virtual int Value { get; set; }

    public State CurrentState => m_labelCC?.ApplyColorIndex switch
    {
        Label_GreyedOutColorIndex => State.GreyedOut,
        Label_SelectOnColorIndex => State.SelectOn,
        _ => State.SelectOff,
    };

    public bool IsLit => CurrentState == State.SelectOn;

    /// <summary>Shows the button lit or unlit.</summary>
    public void EnableButtonColor(bool enabled)
    {
        SetSprite(enabled ? SelectOnSpriteName : SelectOffSpriteName);
        m_labelCC?.ApplyColor(enabled ? Label_SelectOnColorIndex : Label_SelectOffColorIndex);
    }

    public override void SetGreyedOut(bool isGreyedOut)
    {
        int colorIndex = m_sprite?.Name == SelectOnSpriteName ? Label_SelectOnColorIndex : Label_SelectOffColorIndex;
        m_labelCC?.ApplyColor(isGreyedOut ? Label_GreyedOutColorIndex : colorIndex);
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

    /// <summary>Adds a handler for presses. It runs only if <see cref="SetDelegate"/> was called, too.</summary>
    public virtual void AddDelegate(Action<State>? onPress)
    {
        if (m_collider != null) this.onPress += onPress;
    }
}
