using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Work;

/// <summary>Dialogs about shifts.</summary>
public static class WorkDialogs
{
    extension(UIDialogManager)
    {
        /// <summary>Picks one of the two.</summary>
        /// <param name="selectCardDel">Told the card's number.</param>
        /// <param name="animeFinishDel">Whenever it has closed.</param>
        public static UIDialogSelectActorArbeit CreateSelectActorArbeit(Action<long>? selectCardDel, Action? animeFinishDel, App.UI ui, string tagName)
        {
            UIDialogSelectActorArbeit dialog = null!;
            dialog = create<UIDialogSelectActorArbeit>(UIDialog.Window.Wide, UIDialog.Icon.Info,
                SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Cont_Title01),
                UI_DIALOG_PREFAB_PATH + "DialogContW_Scroll_Icon", UIDialog.Button.S_Mi, null, null, SysString.Close, _ =>
                    dialog.Out(_ => animeFinishDel?.Invoke()), null, null, ui, tagName);
            dialog.Additional(selectCardDel, animeFinishDel, tagName);
            return dialog;
        }
    }

    /// <summary>Tells something once.</summary>
    public static void Say(UIDialog.Icon icon, string? title, string? text, string tagName, Action? then = null)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Ok(icon, title, text, _ => dialog.Out(_ => then?.Invoke()), App.UI.Front, tagName);
        dialog.InOnce();
    }
}
