using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Cards;

/// <summary>Dialogs that show a card, let the player pick one, or choose how cards are listed.</summary>
public static class CardDialogs
{
    extension(UIDialogManager)
    {
        /// <summary>The game keeps one of these: see <see cref="StaticDialog"/>.</summary>
        public static UIDialogCardDetail CreateCardDetail(Action? finishDel, App.UI ui, string? tagName)
        {
            var dialog = create<UIDialogCardDetail>(UIDialog.Window.Wide, UIDialog.Icon.Info,
                Notice.Di_Dialog_Info_Title001.Text(), UI_DIALOG_PREFAB_PATH + "DialogContW_CardInfo",
                UIDialog.Button.S_Mi, [new(SysString.Close, finishDel)], ui, tagName);
            dialog.Additional();
            return dialog;
        }

        /// <summary>Picks one of the player's cards.</summary>
        /// <param name="selectCardDel">Told the card's number.</param>
        /// <param name="animeFinishDel">Whenever it has closed.</param>
        public static UIDialogSelectActor CreateSelectActor(Action<long>? selectCardDel, Action? animeFinishDel,
            App.UI ui, string tagName)
        {
            var dialog = Pick<UIDialogSelectActor>(animeFinishDel, ui, tagName);
            dialog.Additional(selectCardDel, animeFinishDel, tagName);
            return dialog;
        }

        /// <summary>Picks a card of the player's album.</summary>
        /// <param name="selectCardDel">Told the card's id.</param>
        /// <param name="animeFinishDel">Whenever it has closed.</param>
        public static UIDialogSelectActorPerformance CreateSelectActorPerformance(Action<int>? selectCardDel,
            Action? animeFinishDel, App.UI ui, string tagName)
        {
            var dialog = Pick<UIDialogSelectActorPerformance>(animeFinishDel, ui, tagName);
            dialog.Additional(selectCardDel, animeFinishDel, tagName);
            return dialog;
        }

        /// <summary>Picks one of the player's cards beside the one that it would replace.</summary>
        /// <param name="selectCardDel">Told the card's number after OK.</param>
        /// <param name="animeFinishDel">Whenever it has closed.</param>
        public static UIDialogCompareActor CreateCompareActor(Action<long>? selectCardDel, Action? animeFinishDel,
            App.UI ui, string tagName)
        {
            UIDialogCompareActor dialog = null!;
            dialog = create<UIDialogCompareActor>(UIDialog.Window.Wide, UIDialog.Icon.Info,
                Notice.Di_Dialog_Cont_Title01.Text(),
                UI_DIALOG_PREFAB_PATH + "DialogContW_Scroll_Icon_Info", UIDialog.Button.S_Ne_Po,
                SysString.Cancel, _ => dialog.Out(_ => animeFinishDel?.Invoke()), null, null,
                SysString.OK, _ => dialog.Out(_ =>
                {
                    if (dialog.Targer_u_card is { } card) selectCardDel?.Invoke(card.card_no);
                    animeFinishDel?.Invoke();
                }), ui, tagName);
            dialog.Additional(selectCardDel, animeFinishDel, tagName);
            return dialog;
        }

        /// <param name="finishDel">Whenever it has closed.</param>
        /// <param name="sortFilterDel">After OK, before that.</param>
        public static UIDialogSort CreateSort(Action? finishDel,
            Action<SortFilterCommon.SortType, SortFilterCommon.FilterType>? sortFilterDel, App.UI ui, string? tagName)
        {
            UIDialogSort dialog = null!;
            return dialog = create<UIDialogSort>(UIDialog.Window.Wide, UIDialog.Icon.None,
                Notice.Di_Dialog_Sort_Title001.Text(),
                UI_DIALOG_PREFAB_PATH + "DialogContW_SortBtn10_FilterBtn10", UIDialog.Button.S_Ne_Po,
                SysString.Cancel, _ => dialog.Out(_ => finishDel?.Invoke()), null, null,
                SysString.OK, _ => dialog.Out(_ =>
                {
                    sortFilterDel?.Invoke(dialog.currentSortType, dialog.currentFilterType);
                    finishDel?.Invoke();
                }), ui, tagName);
        }

        /// <summary>For lists of cards; it may be opened again and again.</summary>
        /// <param name="finishDel">Whenever it has closed.</param>
        /// <param name="sortFilterDel">After OK, before that.</param>
        public static UIDialogCardSort CreateCardSort(Action? finishDel,
            Action<SortFilterCommon.SortType, SortFilterCommon.FilterData>? sortFilterDel, App.UI ui, string? tagName)
        {
            UIDialogCardSort dialog = null!;
            dialog = create<UIDialogCardSort>(UIDialog.Window.Wide, UIDialog.Icon.None,
                Notice.Di_Dialog_Sort_Title001.Text(),
                UI_DIALOG_PREFAB_PATH + "DialogContW_CommonSortFilter", UIDialog.Button.S_Ne_Po,
                SysString.Cancel, _ => dialog.Out(_ => finishDel?.Invoke()), null, null,
                SysString.OK, _ => dialog.Out(_ =>
                {
                    sortFilterDel?.Invoke(dialog.GetSortType(), dialog.GetFilterData());
                    finishDel?.Invoke();
                }), ui, tagName);
            dialog.Additional();
            return dialog;
        }
    }

    static T Pick<T>(Action? closed, App.UI ui, string tagName) where T : UIDialogCardPick, new() =>
        create<T>(UIDialog.Window.Wide, UIDialog.Icon.Info, Notice.Di_Dialog_Cont_Title01.Text(),
            UI_DIALOG_PREFAB_PATH + "DialogContW_Scroll_Icon", UIDialog.Button.S_Mi, [new(SysString.Close, closed)], ui,
            tagName);
}
