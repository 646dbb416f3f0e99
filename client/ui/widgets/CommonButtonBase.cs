/*
 * Keeps a button's look apart from its ability to be pressed: SetGreyedOut recolours it,
 * EnableCollider switches its touch area, and Enable and Disable do both. Reset collects the parts
 * from the object's hierarchy. A button may lack any single part, and the methods then skip it.
 * Subclasses add what a press does and which sound it makes.
 */
namespace Quorel.Ui.Widgets;

/// <summary>A button with a normal look and a greyed-out one.</summary>
public abstract class CommonButtonBase : AutoHierarchy
{
    /// <summary>The indices of the two looks in all colour lists.</summary>
    protected const int OnColorIndex = 0, OffColorIndex = 1;

    [Authored] protected SceneObject? m_root;
    [Authored] protected TouchArea? m_collider;
    [Authored] protected Sprite? m_sprite;
    [Authored] protected Label? m_label;
    [Authored] protected UILabelColorContainer? m_labelCC;
    [Authored] protected UILabelColorContainerMaster? m_labelCCMaster;
    [Authored] protected WidgetColorContainer[] m_widgetCC = [];
    [Authored] protected WidgetColorContainerMaster[] m_widgetCCMaster = [];

    public string Text => m_label?.Text ?? "";
    /// <summary>
    /// Hides the inherited member of this name, so a call through a base type doesn't reach this
    /// one. Without a root it is false.
    /// </summary>
    public new bool IsActive => m_root is { Active: true };
    public bool IsGreyedOut { get; private set; }
    public bool IsCollider => m_collider is { Enabled: true };
    public TouchArea? Collider => m_collider;

    public virtual void Enable()
    {
        SetGreyedOut(false);
        EnableCollider(true);
    }

    /// <summary>
    /// Goes through the virtual methods, so a subclass that overrides them is obeyed here too.
    /// </summary>
    public void Enable(bool enable)
    {
        if (enable) Enable();
        else Disable();
    }

    public virtual void Disable()
    {
        SetGreyedOut(true);
        EnableCollider(false);
    }

    /// <summary>
    /// Changes only the button's look: a greyed-out button can still be pressed, and its handler learns of that state.
    /// </summary>
    public virtual void SetGreyedOut(bool isGreyedOut)
    {
        // Remembers the last call only. CommonButton.CurrentState reads the colour index instead,
        // so the two can differ once something else recolours the button.
        IsGreyedOut = isGreyedOut;
        if (m_collider?.Object.Get<PressMotion>() is { } motion) motion.IsDisabled = isGreyedOut;
        // The same index goes to all containers, so each colour list must hold the normal look at
        // 0 and the grey one at 1.
        int index = isGreyedOut ? OffColorIndex : OnColorIndex;
        m_labelCC?.ApplyColor(index);
        m_labelCCMaster?.ApplyColor(index);
        foreach (var colours in m_widgetCC) colours.ApplyColor(index);
        foreach (var colours in m_widgetCCMaster) colours.ApplyColor(index);
    }

    public void EnableCollider(bool enabled)
    {
        if (m_collider != null) m_collider.Enabled = enabled;
    }

    public void SetLabel(string text)
    {
        if (m_label == null) return;
        Sys.GetFixedString(m_label);
        m_label.Text = text;
    }

    /// <summary>Fills the arguments into the caption's own text.</summary>
    [ForPatches] public void SetFixedString(params object?[] args)
    {
        if (m_label != null) m_label.Text = Sys.GetFixedString(m_label, args) ?? "";
    }

    public void SetSprite(string spriteName)
    {
        if (m_sprite != null) m_sprite.Name = spriteName;
    }

    protected override void Reset()
    {
        setHierarchy("Ctrl_Btn", out m_sprite, "Base");
        setHierarchy(out m_collider);
        setHierarchy(out m_label);
        setHierarchy(out m_labelCC);
        setHierarchyArray(out m_widgetCC);
        setHierarchy(out m_labelCCMaster);
        setHierarchyArray(out m_widgetCCMaster);
        m_root = Object;
    }

    /// <summary>
    /// Silent unless overridden; CommonButton calls it at the start of each press, before the
    /// handler and even when grey.
    /// </summary>
    protected virtual void playSound() { }
}
