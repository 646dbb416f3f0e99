namespace Quorel.Ui.Dialog;

/// <summary>The plate with the title at the top of a dialog.</summary>
public sealed class UIDialogTitle : Component
{
    /// <summary>How much wider the plate is than its text.</summary>
    const float Margins = 136;
    const float Turns = 0.2f;

    [Authored] public Label? label;
    [Authored] public Sprite? icon;

    /// <summary>The plate behind the text, which grows with long texts.</summary>
    [Authored] public Sprite? plate;
    float m_leastWidth, m_turned = Turns;
    (string Text, string Icon) m_next;

    public string Text => IsOld ? m_next.Text : label?.Text ?? "";
    public string Icon => IsOld ? m_next.Icon : icon?.Name ?? "";

    /// <summary>Whether the plate is turning over and still shows the last dialog's title.</summary>
    bool IsOld => m_turned < Turns / 2;

    public void SetText(string text)
    {
        if (IsOld) m_next.Text = text;
        else Write(text);
    }

    public void SetIcon(UIDialog.Icon type) => SetIcon(UIDialogManagerBase.GetBeltIconName(type));

    public void SetIcon(string name)
    {
        if (IsOld) m_next.Icon = name;
        else if (icon != null) icon.Name = name;
    }

    /// <summary>Shows the title of the last dialog first, and turns over to this one's.</summary>
    /// <param name="text">The title of the last dialog; null when it had none.</param>
    public void TurnFrom(string? text, string iconName)
    {
        if ((text, iconName) == (Text, Icon)) return;
        m_next = (Text, Icon);
        m_turned = text == null ? Turns / 2 : 0;
        if (text != null) Show(text, iconName);
        Turn();
    }

    protected override void Tick(float step)
    {
        if (m_turned >= Turns) return;
        bool wasOld = IsOld;
        m_turned = MathF.Min(m_turned + Time.EvenStep, Turns);
        if (wasOld && !IsOld) Show(m_next.Text, m_next.Icon);
        Turn();
    }

    void Turn() => Object.Scale = new(1, MathF.Abs(1 - 2 * m_turned / Turns), 1);

    void Show(string text, string iconName)
    {
        Write(text);
        if (icon != null) icon.Name = iconName;
    }

    void Write(string text)
    {
        if (label == null) return;
        label.Text = text;
        if (plate == null) return;
        if (m_leastWidth == 0) m_leastWidth = plate.Width;
        plate.Width = MathF.Max(m_leastWidth, MathF.Ceiling(label.Width) + Margins);
        if (icon != null) icon.Object.Place = icon.Object.Place with { X = -plate.Width / 2 };
    }
}
