using Quorel.Features.Cards;

namespace Quorel.Ui.Dialog;

// Dialogs that show a card, or let the player pick one.
public partial class UIDialogManager
{
    /// <summary>The game keeps one of these: see <see cref="StaticDialog"/>.</summary>
    public static UIDialogCardDetail CreateCardDetail(Action? finishDel, App.UI ui, string? tagName)
    {
        UIDialogCardDetail dialog = null!;
        dialog = create<UIDialogCardDetail>(UIDialog.Window.Wide, UIDialog.Icon.Info, SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Info_Title001),
            UI_DIALOG_PREFAB_PATH + "DialogContW_CardInfo", UIDialog.Button.S_Mi, null, null,
            SysString.Close, _ => dialog.Out(_ => finishDel?.Invoke()), null, null, ui, tagName);
        dialog.Additional();
        return dialog;
    }

    /// <summary>Picks one of the player's cards.</summary>
    /// <param name="selectCardDel">Told the card's number.</param>
    /// <param name="animeFinishDel">Whenever it has closed.</param>
    public static UIDialogSelectActor CreateSelectActor(Action<long>? selectCardDel, Action? animeFinishDel, App.UI ui, string tagName)
    {
        var dialog = Pick<UIDialogSelectActor>(animeFinishDel, ui, tagName);
        dialog.Additional(selectCardDel, animeFinishDel, tagName);
        return dialog;
    }

    /// <summary>Picks a card of the player's album.</summary>
    /// <param name="selectCardDel">Told the card's id.</param>
    /// <param name="animeFinishDel">Whenever it has closed.</param>
    public static UIDialogSelectActorPerformance CreateSelectActorPerformance(Action<int>? selectCardDel, Action? animeFinishDel, App.UI ui, string tagName)
    {
        var dialog = Pick<UIDialogSelectActorPerformance>(animeFinishDel, ui, tagName);
        dialog.Additional(selectCardDel, animeFinishDel, tagName);
        return dialog;
    }

    /// <summary>Picks one of the player's cards beside the one that it would replace.</summary>
    /// <param name="selectCardDel">Told the card's number after OK.</param>
    /// <param name="animeFinishDel">Whenever it has closed.</param>
    public static UIDialogCompareActor CreateCompareActor(Action<long>? selectCardDel, Action? animeFinishDel, App.UI ui, string tagName)
    {
        UIDialogCompareActor dialog = null!;
        dialog = create<UIDialogCompareActor>(UIDialog.Window.Wide, UIDialog.Icon.Info, SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Cont_Title01),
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

    static T Pick<T>(Action? closed, App.UI ui, string tagName) where T : UIDialogCardPick, new()
    {
        T dialog = null!;
        return dialog = create<T>(UIDialog.Window.Wide, UIDialog.Icon.Info, SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Cont_Title01),
            UI_DIALOG_PREFAB_PATH + "DialogContW_Scroll_Icon", UIDialog.Button.S_Mi, null, null,
            SysString.Close, _ => dialog.Out(_ => closed?.Invoke()), null, null, ui, tagName);
    }
}
