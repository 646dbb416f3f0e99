using Quorel.Features.Event.Top;
using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Shop;

/// <summary>Creates dialogs that refill LP and SP, that bring experience, and that sell and count pearls.</summary>
public static class ShopDialogs
{
    extension(UIDialogManager)
    {
        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        public static UIDialogRecoverLP CreateRecoverLP(Action? finishDel, App.UI ui, Tag tagName) =>
            CreateRefillDialog<UIDialogRecoverLP>(Notice.Di_Dialog_Recov_Title01.Text(SysString.Lp),
                "DialogContL_Scroll_V", finishDel, ui, tagName);

        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        public static UIDialogRecoverSP CreateRecoverSP(Action? finishDel, App.UI ui, Tag tagName) =>
            CreateRefillDialog<UIDialogRecoverSP>(Notice.Di_Dialog_Recov_Title01.Text(SysString.Sp),
                "DialogContL_Scroll_RecoverSp", finishDel, ui, tagName);

        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        public static UIDialogGetEXP CreateGetEXP(Action? finishDel, App.UI ui, Tag tagName) =>
            CreateRefillDialog<UIDialogGetEXP>(Notice.Di_Dialog_Exp_Title01.Text(), "DialogContL_Scroll_V", finishDel,
                ui, tagName);

        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        public static UIDialogEXPResult CreateResultEXP(Action? finishDel, App.UI ui, Tag tagName) =>
            create<UIDialogEXPResult>(UIDialog.Window.Middle, UIDialog.Icon.Info, Notice.Di_Dialog_Exp_Title02.Text(),
                UI_DIALOG_PREFAB_PATH + "DialogContM_RankResult", UIDialog.Button.S_Mi, [new(SysString.Close, () =>
                {
                    // More experience may have changed what the open page of the event "Small Talk" says.
                    AppSceneEventTop.Refresh();
                    finishDel?.Invoke();
                })], ui, tagName);

        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        public static UIDialogLPResult CreateResultLpSp(Action? finishDel, App.UI ui, Tag tagName) =>
            create<UIDialogLPResult>(UIDialog.Window.Middle, UIDialog.Icon.Info, "",
                UI_DIALOG_PREFAB_PATH + "DialogContM_LpResult", UIDialog.Button.S_Mi, [new(SysString.Close, finishDel)],
                ui, tagName);

        /// <summary>Creates the dialog that sells pearls for money.</summary>
        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        public static UIDialogBuy CreateBuy(Action? finishDel, App.UI ui, Tag tagName)
        {
            var dialog = create<UIDialogBuy>(UIDialog.Window.Wide, UIDialog.Icon.Info, Common.BuyDiamond.Text(),
                UIDialogBuy.Path, UIDialog.Button.S_Mi, [new(SysString.Close, finishDel)], ui, tagName);
            dialog.Additional(tagName);
            return dialog;
        }

        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        public static UIDialogConfirmJewel CreateConfirmJewel(App.UI ui, Tag tagName, Action? finishDel)
        {
            var dialog = create<UIDialogConfirmJewel>(UIDialog.Window.Middle, UIDialog.Icon.Info,
                Notice.Di_Dialog_ShopTitle01.Text(), UIDialogConfirmJewelMain.Path, UIDialog.Button.S_Mi,
                [new(SysString.Close, finishDel)], ui, tagName);
            dialog.Refresh();
            return dialog;
        }

        /// <summary>
        /// Creates the dialog for a new rank, which covers the whole screen once <see cref="UIDialogRankUp.In"/> is
        /// called.
        /// </summary>
        public static UIDialogRankUp CreateRankUp(Tag tagName)
        {
            var panel = AppUIManager.CreateInstance("Prefab/UI/RankUp/RankUp", App.UI.Footer, tagName);
            panel.Name = nameof(UIDialogRankUp);
            var dialog = panel.Get<UIDialogRankUp>()!;
            dialog.Init(tagName);
            return dialog;
        }
    }

    static T CreateRefillDialog<T>(string? title, string content, Action? onClosed, App.UI ui, Tag tagName)
        where T : UIDialogRecoverBase, new()
    {
        var dialog = create<T>(UIDialog.Window.Large, UIDialog.Icon.None, title, UI_DIALOG_PREFAB_PATH + content,
            UIDialog.Button.S_Mi, [new(SysString.Close)], ui, tagName);
        dialog.Additional(onClosed, tagName);
        return dialog;
    }
}
