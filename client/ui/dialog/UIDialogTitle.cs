namespace Quorel.Ui.Dialog;

/// <summary>The plate above a dialog.</summary>
public sealed class UIDialogTitle : Component
{
    [Authored] public Label? label;
    [Authored] public Sprite? icon;

    public void SetText(string text)
    {
        if (label != null) label.Text = text;
    }

    public void SetIcon(UIDialog.Icon type)
    {
        if (icon != null) icon.Name = UIDialogManagerBase.GetBeltIconName(type);
    }
}
