namespace Quorel.Ui.Dialog;

/// <summary>Three tabs above the terms.</summary>
public sealed class UIDialogTabTos : Component
{
    [Authored] public CommonDialogTabButton btn01 = null!, btn02 = null!, btn03 = null!;
}
