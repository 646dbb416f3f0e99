using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Work;

public static class WorkDialogs
{
    extension(UIDialogManager)
    {
        /// <summary>Creates the dialog in which the player picks a card for a shift.</summary>
        /// <param name="selectCardDel">Called with the number of the picked card.</param>
        /// <param name="animeFinishDel">Called whenever the dialog has closed.</param>
        public static UIDialogSelectActorArbeit CreateSelectActorArbeit(Action<long>? selectCardDel,
            Action? animeFinishDel, App.UI ui, Tag tagName)
        {
            var dialog = create<UIDialogSelectActorArbeit>(UIDialog.Window.Wide, UIDialog.Icon.Info,
                Notice.Di_Dialog_Cont_Title01.Text(), UI_DIALOG_PREFAB_PATH + "DialogContW_Scroll_Icon",
                UIDialog.Button.S_Mi, [new(SysString.Close, animeFinishDel)], ui, tagName);
            dialog.Additional(selectCardDel, animeFinishDel, tagName);
            return dialog;
        }

        /// <summary>Shows what an item is that the player may find at work.</summary>
        public static void ShowItemInfo(ItemEventInfoObject item, Tag tagName)
        {
            var info = UIDialogManager.CreateContent<UIDialogItemInfo>(
                UI_DIALOG_PREFAB_PATH + "DialogContM_ItemInfo", tagName);
            info.Set(item.type, item.option_id, tagName);
            UIDialogManager.Tell(UIDialog.Icon.Info,
                SysString.GetRewardItem(item.type, item.option_id,
                    SysString.CardNameType.Default, SysString.TitleNameType.OneLine), info);
        }
    }
}
