namespace Quorel.Ui.Dialog;

/// <summary>The text of a dialog that says nothing but that.</summary>
public sealed class UIDialogText : Component
{
    [Authored] public Label label = null!;
}
