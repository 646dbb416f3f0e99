/*
 * Creates the dialogs in which the player filters or sorts a list. The choice stays in the dialog
 * and is read only in the callback that OK hands to Out, so the caller's delegates get what was
 * set last. The filter dialog reports nothing on Cancel, while the two sort dialogs run finishDel
 * for both buttons.
 */
using Quorel.Features.Cards;

namespace Quorel.Ui.Dialog;

// What a list shows, and in which order.
public partial class UIDialogManager
{
    /// <param name="finishDel">After OK, the choice; Cancel tells nothing.</param>
    public static UIDialogFilterScroll CreateFilterScroll(UIDialog.Window size, string? titleString, UIDialogFilterScroll.State state,
        Action<List<Enum>>? finishDel, App.UI ui, string? tagName)
    {
        // The button lambdas capture the variable and not its value, so they find the dialog that
        // is assigned once create has returned.
        UIDialogFilterScroll dialog = null!;
        // Large takes the L template and other sizes the W one. UIDialogFilterScrollMain.Init
        // splits the row prefabs by the same test, so the two must change together.
        dialog = create<UIDialogFilterScroll>(size, UIDialog.Icon.None, titleString,
            UI_DIALOG_PREFAB_PATH + (size == UIDialog.Window.Large ? "DialogContL_Filter_Scroll" : "DialogContW_Filter_Scroll"), UIDialog.Button.S_Ne_Po,
            SysString.Cancel, _ => dialog.Out(), null, null, SysString.OK, _ => dialog.Out(_ => finishDel?.Invoke(dialog.GetEnumList())), ui, tagName);
        // Creates the rows, and so must run before the caller lights any choice with SetEnumList.
        dialog.Init(size, state, tagName);
        return dialog;
    }

    /// <param name="finishDel">Whenever it has closed.</param>
    /// <param name="sortFilterDel">After OK, before that.</param>
    public static UIDialogSort CreateSort(Action? finishDel, Action<SortFilterCommon.SortType, SortFilterCommon.FilterType>? sortFilterDel, App.UI ui, string? tagName)
    {
        UIDialogSort dialog = null!;
        return dialog = create<UIDialogSort>(UIDialog.Window.Wide, UIDialog.Icon.None, SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Sort_Title001),
            UI_DIALOG_PREFAB_PATH + "DialogContW_SortBtn10_FilterBtn10", UIDialog.Button.S_Ne_Po,
            SysString.Cancel, _ => dialog.Out(_ => finishDel?.Invoke()), null, null,
            SysString.OK, _ => dialog.Out(_ =>
            {
                // Runs before finishDel, so code that refreshes the list there already finds the
                // new order and filter applied.
                sortFilterDel?.Invoke(dialog.currentSortType, dialog.currentFilterType);
                finishDel?.Invoke();
            }), ui, tagName);
    }

    /// <summary>For lists of cards; it may be opened again and again.</summary>
    /// <param name="finishDel">Whenever it has closed.</param>
    /// <param name="sortFilterDel">After OK, before that.</param>
    public static UIDialogCardSort CreateCardSort(Action? finishDel, Action<SortFilterCommon.SortType, SortFilterCommon.FilterData>? sortFilterDel, App.UI ui, string? tagName)
    {
        UIDialogCardSort dialog = null!;
        dialog = create<UIDialogCardSort>(UIDialog.Window.Wide, UIDialog.Icon.None, SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Sort_Title001),
            UI_DIALOG_PREFAB_PATH + "DialogContW_CommonSortFilter", UIDialog.Button.S_Ne_Po,
            SysString.Cancel, _ => dialog.Out(_ => finishDel?.Invoke()), null, null,
            SysString.OK, _ => dialog.Out(_ =>
            {
                // Passes on a whole FilterData, where CreateSort hands over a single FilterType.
                sortFilterDel?.Invoke(dialog.GetSortType(), dialog.GetFilterData());
                finishDel?.Invoke();
            }), ui, tagName);
        dialog.Additional();
        return dialog;
    }
}
