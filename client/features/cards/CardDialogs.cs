using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Cards;

/// <summary>Dialogs that show a card, let the player pick one, or choose how cards are listed.</summary>
public static class CardDialogs
{
    extension(UIDialogManager)
    {
        /// <summary>Makes the dialog of a card's details. The game keeps one, see <see cref="StaticDialog"/>.</summary>
        public static UIDialogCardDetail CreateCardDetail(Action? finishDel, App.UI ui, Tag? tagName)
        {
            var dialog = create<UIDialogCardDetail>(UIDialog.Window.Wide, UIDialog.Icon.Info,
                Notice.Di_Dialog_Info_Title001.Text(), UI_DIALOG_PREFAB_PATH + "DialogContW_CardInfo",
                UIDialog.Button.S_Mi, [new(SysString.Close, finishDel)], ui, tagName);
            dialog.Additional(); // prepares the content
            return dialog;
        }

        /// <summary>Makes a dialog that picks one of the player's cards.</summary>
        /// <param name="selectCardDel">Called with the card's number.</param>
        /// <param name="animeFinishDel">Called whenever the dialog has closed.</param>
        public static UIDialogSelectActor CreateSelectActor(
            Action<long>? selectCardDel, Action? animeFinishDel, App.UI ui, Tag tagName)
        {
            var dialog = CreatePick<UIDialogSelectActor>(animeFinishDel, ui, tagName);
            dialog.Additional(selectCardDel, animeFinishDel, tagName); // prepares the list
            return dialog;
        }

        /// <summary>Makes a dialog that picks a card of the player's album.</summary>
        /// <param name="selectCardDel">Called with the card's id.</param>
        /// <param name="animeFinishDel">Called whenever the dialog has closed.</param>
        public static UIDialogSelectActorPerformance CreateSelectActorPerformance(Action<int>? selectCardDel,
            Action? animeFinishDel, App.UI ui, Tag tagName)
        {
            var dialog = CreatePick<UIDialogSelectActorPerformance>(animeFinishDel, ui, tagName);
            dialog.Additional(selectCardDel, animeFinishDel, tagName); // prepares the list
            return dialog;
        }

        /// <summary>Makes a dialog in which the player picks a card beside the one to be replaced.</summary>
        /// <param name="selectCardDel">Called with the card's number after OK.</param>
        /// <param name="animeFinishDel">Called whenever the dialog has closed.</param>
        public static UIDialogCompareActor CreateCompareActor(
            Action<long>? selectCardDel, Action? animeFinishDel, App.UI ui, Tag tagName)
        {
            var dialog = CreateChoice<UIDialogCompareActor>(UIDialog.Icon.Info, Notice.Di_Dialog_Cont_Title01,
                "DialogContW_Scroll_Icon_Info", compareDialog =>
                {
                    if (compareDialog.Targer_u_card is { } card) selectCardDel?.Invoke(card.card_no);
                }, animeFinishDel, ui, tagName);
            dialog.Additional(selectCardDel, animeFinishDel, tagName); // prepares the list
            return dialog;
        }

        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        /// <param name="sortFilterDel">Called after OK, before <paramref name="finishDel"/>.</param>
        [ForPatches] public static UIDialogSort CreateSort(Action? finishDel,
            Action<SortFilterCommon.SortType, SortFilterCommon.FilterType>? sortFilterDel, App.UI ui, Tag? tagName) =>
                CreateChoice<UIDialogSort>(UIDialog.Icon.None, Notice.Di_Dialog_Sort_Title001,
                    "DialogContW_SortBtn10_FilterBtn10",
                    sortDialog => sortFilterDel?.Invoke(sortDialog.currentSortType, sortDialog.currentFilterType),
                    finishDel, ui, tagName);

        /// <summary>Makes a dialog that sorts and filters lists of cards. It may be opened several times.</summary>
        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        /// <param name="sortFilterDel">Called after OK, before <paramref name="finishDel"/>.</param>
        public static UIDialogCardSort CreateCardSort(Action? finishDel,
            Action<SortFilterCommon.SortType, SortFilterCommon.FilterData>? sortFilterDel, App.UI ui, Tag? tagName)
        {
            var dialog = CreateChoice<UIDialogCardSort>(UIDialog.Icon.None, Notice.Di_Dialog_Sort_Title001,
                "DialogContW_CommonSortFilter",
                sortDialog => sortFilterDel?.Invoke(sortDialog.GetSortType(), sortDialog.GetFilterData()),
                finishDel, ui, tagName);
            dialog.Additional(); // prepares the two pages
            return dialog;
        }
    }

    /// <summary>Makes a dialog with OK and Cancel.</summary>
    /// <param name="onChosen">Called after OK, when the dialog has closed.</param>
    /// <param name="onClosed">Called last, whenever the dialog has closed.</param>
    static T CreateChoice<T>(UIDialog.Icon icon, Notice title, string content, Action<T> onChosen, Action? onClosed,
        App.UI ui, Tag? tagName) where T : UIDialog, new()
    {
        T dialog = null!;
        return dialog = create<T>(UIDialog.Window.Wide, icon, title.Text(), UI_DIALOG_PREFAB_PATH + content,
            UIDialog.Button.S_Ne_Po, SysString.Cancel, _ => dialog.Out(_ => onClosed?.Invoke()),
            text_C: null, callback_C: null,
            SysString.OK, _ => dialog.Out(_ =>
            {
                onChosen(dialog);
                onClosed?.Invoke();
            }), ui, tagName);
    }

    static T CreatePick<T>(Action? onClosed, App.UI ui, Tag tagName) where T : UIDialogCardPick, new() =>
        create<T>(UIDialog.Window.Wide, UIDialog.Icon.Info, Notice.Di_Dialog_Cont_Title01.Text(),
            UI_DIALOG_PREFAB_PATH + "DialogContW_Scroll_Icon", UIDialog.Button.S_Mi, [new(SysString.Close, onClosed)],
            ui, tagName);
}
