namespace Quorel.Ui.Dialog;

/// <summary>The plate above a dialog.</summary>
public sealed class UIDialogTitle : Component
{
    /// <summary>What the plate is wider than the text in it.</summary>
    const float Margins = 136;

    [Authored] public Label? label;
    [Authored] public Sprite? icon;

    /// <summary>Grows with long texts.</summary>
    [Authored] public Sprite? plate;
    float m_leastWidth;

    public void SetText(string text)
    {
        if (label == null) return;
        label.Text = text;
        if (plate == null) return;
        if (m_leastWidth == 0) m_leastWidth = plate.Width;
        plate.Width = MathF.Max(m_leastWidth, MathF.Ceiling(label.Width) + Margins);
        if (icon != null) icon.Object.Place = icon.Object.Place with { X = -plate.Width / 2 };
    }

    public void SetIcon(UIDialog.Icon type)
    {
        if (icon != null) icon.Name = UIDialogManagerBase.GetBeltIconName(type);
    }
}
