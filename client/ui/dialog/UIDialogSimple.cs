using System.Diagnostics.CodeAnalysis;

namespace Quorel.Ui.Dialog;

/// <summary>A dialog with a text.</summary>
public sealed class UIDialogSimple : UIDialog
{
    public Label Body => ui!.Get<UIDialogText>()!.label;

    /// <summary>Null changes nothing.</summary>
    [AllowNull]
    public string Text
    {
        get => Body.Text;
        set { if (value != null) Body.Text = value; }
    }
}
