using System.Diagnostics.CodeAnalysis;

namespace Quorel.Ui.Dialog;

/// <summary>A dialog with a text.</summary>
public sealed class UIDialogSimple : UIDialog
{
    public Label Body => ui!.Get<UIDialogText>()!.label;

    /// <summary>
    /// The dialog's text. The server's texts can be of any length, so the letters of long ones are smaller. Setting
    /// null changes nothing.
    /// </summary>
    [AllowNull]
    public string Text
    {
        get => Body.Text;
        set
        {
            if (value == null) return;
            Body.Text = value;
            Body.ShrinkToFit();
        }
    }
}
