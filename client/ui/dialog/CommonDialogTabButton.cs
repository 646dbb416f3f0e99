/*
 * Shows a dialog tab as lit or unlit and passes presses to its handlers. The sprite's name is the
 * record of the state: EnableTabColor writes it, and CurrentState and GetIsTabSelect read it back.
 * A press itself doesn't change the state, so a handler or the owner has to call EnableTabColor.
 */
namespace Quorel.Ui.Dialog;

/// <summary>A tab in a dialog. It reports presses; its owner lights it.</summary>
public sealed class CommonDialogTabButton : AutoHierarchy
{
    public enum State { On, Off }

    public const string Tab_OnSpriteName = "TabBtn_1", Tab_OffSpriteName = "TabBtn_0";

    [Authored] TouchArea? m_collider;
    [Authored] Sprite? m_sprite;
    [Authored] Label? m_label;
    [Authored] UILabelColorContainer? m_labelColor;
    Action<State>? onPress;
    bool m_isInitializedOnPress;

    public State CurrentState
    {
        get
        {
            if (m_sprite?.Name == Tab_OnSpriteName) return State.On;
            // A missing sprite or a name other than the two constants fails this check; if
            // execution goes on, the tab counts as Off.
            App.Assert(m_sprite?.Name == Tab_OffSpriteName, "[CommonDialogTabButton]予期しない分岐です. :" + m_sprite?.Name);
            return State.Off;
        }
    }

    public void EnableTabColor(bool enabled)
    {
        if (m_sprite != null) m_sprite.Name = enabled ? Tab_OnSpriteName : Tab_OffSpriteName;
        const int offColour = 0, litColour = 1;
        m_labelColor?.ApplyColor(enabled ? litColour : offColour);
    }

    /// <summary>Adds a handler for presses. The handler gets the tab's state from before the press.</summary>
    public void SetDelegate(Action<State>? onPress)
    {
        if (m_collider == null) return;
        // Press is attached only once, while handlers add up in onPress, so registering the same
        // handler twice runs it twice per press.
        if (!m_isInitializedOnPress) TouchEvents.Of(m_collider).Click = Press;
        m_isInitializedOnPress = true;
        this.onPress += onPress;
    }

    [ForPatches] public void SetFormatTablabel(string format, params object?[] texts) =>
        SetTabLabel(string.Format(CultureInfo.InvariantCulture, format, texts));

    public void SetTabLabel(string text)
    {
        if (m_label != null) m_label.Text = text;
    }

    [ForPatches] public bool GetIsTabSelect()
    {
        // Only a missing sprite fails the check here; an unexpected name simply gives false,
        // unlike in CurrentState.
        App.Assert(m_sprite != null, "報酬タブにスプライトがありません " + Object.Name);
        return m_sprite?.Name == Tab_OnSpriteName;
    }

    protected override void Reset()
    {
        setHierarchy(out m_sprite, "Base");
        setHierarchy(out m_collider, "Base");
        setHierarchy(out m_label);
        setHierarchy(out m_labelColor);
    }

    void Press(SceneObject? pressedObject)
    {
        AppBasicCueSheet.TabPlay();
        onPress?.Invoke(CurrentState);
    }
}
