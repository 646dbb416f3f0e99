using System.Diagnostics.CodeAnalysis;

namespace Quorel.Ui.Dialog;

/// <summary>A dialog with a text.</summary>
public sealed class UIDialogSimple : UIDialog
{
    public Label Body => ui!.Get<UIDialogText>()!.label;

    /// <summary>
    /// The server writes texts of any length, for which the letters may have to be smaller. Null changes nothing.
    /// </summary>
    [AllowNull]
    public string Text
    {
        get => Body.Text;
        set
        {
            if (value == null) return;
            Body.Text = value;
            Body.Shrink();
        }
    }
}
