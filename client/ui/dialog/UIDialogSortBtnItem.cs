using Quorel.Engine.Layout;

namespace Quorel.Ui.Dialog;

/// <summary>A titled row of choices that a feature fills and lights by itself.</summary>
public abstract class UIDialogSortBtnItem : Component
{
    [Authored] public Label Label = null!;

    /// <summary>Closes the gaps of hidden choices, unless it is told to keep them.</summary>
    [Authored] public Grid grid = null!;
    [Authored] public CommonSortButton[] buttons = null!;

    public void AllBtnSpriteOff()
    {
        foreach (var button in buttons) button.EnableButtonColor(false);
    }
}

/// <summary>With three choices.</summary>
public sealed class UIDialogSortBtn3Item : UIDialogSortBtnItem;

/// <summary>With six choices in two lines.</summary>
public sealed class UIDialogSortBtn6Item : UIDialogSortBtnItem;
