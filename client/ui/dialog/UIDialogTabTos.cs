namespace Quorel.Ui.Dialog;

/// <summary>Three tabs above the terms.</summary>
public sealed class UIDialogTabTos : Component
{
    [Authored] public SceneObject btn01 = null!, btn02 = null!, btn03 = null!;
    [Authored] public Label btn01Label = null!, btn02Label = null!, btn03Label = null!;
    [Authored] public Sprite btn01Sprite = null!, btn02Sprite = null!, btn03Sprite = null!;
}
