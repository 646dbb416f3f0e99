/*
 * Shows rows of text in a large window that the inherited In makes once through Create and passes
 * to Set before each showing; subclasses supply the title, the row path, the count and the row
 * contents.
 */
using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>Sheets to read, one below the other. It always opens at its beginning.</summary>
public abstract class PerformanceUnitSelDialogBaseScrollView(Words title, string rowPath, int count) : PerformanceUnitSelDialogBase
{
    /// <summary>Writes the sheet of this number.</summary>
    protected abstract void Fill(int index, SceneObject row);

    protected override UIDialog Create()
    {
        var dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Info, title.Text(), SysPath.Dialog.Prefab.DialogContL_Scroll_V,
            UIDialog.Button.S_Po, SysString.OK, _ => Out(), App.UI.Front, Tag);
        var list = dialog.ui!.First<UIDialogScrollView>()!;
        list.SetBlankText("");
        list.scrollViewCamera!.OnStart(rowPath, count, Tag, Fill, null);
        return dialog;
    }

    /// <summary>
    /// Also runs right after Create on the first showing, so the list must have been started there.
    /// </summary>
    protected override void Set(UIDialog dialog) => dialog.ui!.First<UIDialogScrollView>()!.scrollViewCamera!.OnFilter(count, true);
}
