namespace Quorel.Ui.Dialog;

/// <summary>The three tabs above a web page.</summary>
public sealed class UIDialogTabTos : Component
{
    [Authored] public CommonDialogTabButton btn01 = null!, btn02 = null!, btn03 = null!;
}
