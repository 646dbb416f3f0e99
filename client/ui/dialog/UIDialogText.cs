namespace Quorel.Ui.Dialog;

/// <summary>The text of a dialog that has no other content.</summary>
public sealed class UIDialogText : Component
{
    [Authored] public Label label = null!;
}
