namespace Quorel.Features.Shop;

/// <summary>Opens the dialogs behind the shop's signs.</summary>
public static class ShopDialogManager
{
    static Tag Tag => AppSceneShop.TagName;

    public static void InConfirmJewel() =>
        UIDialogManager.CreateConfirmJewel(App.UI.Front, Tag, finishDel: null).InOnce();

    /// <summary>
    /// Sells chairs, which are room for cards, to a player who has the pearls and fewer chairs than the most.
    /// </summary>
    public static void InExtendConfirm()
    {
        const int fewestNewChairs = ShopExtendConfirm.DiamondConsumption, lowestPrice = fewestNewChairs;
        if (SysUser.CardCountMax + fewestNewChairs > Sys.CardListCountMax)
        {
            InExtendMax();
            return;
        }
        if (SysUser.DiamondCount < lowestPrice)
        {
            InLackJewel(Tag);
            return;
        }
        var content = UIDialogManager.CreateContent<ShopExtendConfirm>(ShopExtendConfirm.Path, Tag);
        content.Init();
        UIDialogManager.Open(UIDialog.Icon.Info, Sp_Dialog_Title10.Text(), content, UIDialog.Button.L_Ne_Po,
            [new(SysString.Cancel),
                new(SysString.OK, dialog => SysRequestShop.Cardmax(content.ExtendCount, // buys the chairs
                    dialog.CloseOnRefusal(SysRequest.OnSuccess(() =>
                    {
                        StaticMenu.Instance?.Refresh();
                        dialog.Out(_ => InExtendResult(content.ExtendCount));
                    }))))]);
    }

    static void InExtendResult(int addedChairs)
    {
        var content = UIDialogManager.CreateContent<ShopExtendResult>(ShopExtendResult.Path, Tag, App.UI.Fore);
        content.Init(addedChairs);
        UIDialogManager.Tell(UIDialog.Icon.Info, Sp_Dialog_Title11.Text(), content);
    }

    static void InExtendMax() =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Sp_Dialog_Title12.Text(), Sp_Dialog_Text14.Text(), Tag);

    /// <summary>Asks whether the player would like to buy the pearls that are missing.</summary>
    /// <param name="openDialog">The dialog that is open now; it closes before the packs of pearls are shown.</param>
    public static void InLackJewel(Tag tagName, UIDialog? openDialog = null) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, Notice.Di_Dialog_Recov_Title05.Text(),
            Notice.Di_Dialog_Recov_Text08.Text(), new(SysString.No), new(SysString.Yes, () =>
            {
                if (openDialog == null) HeaderDialogs.OpenPearlShop();
                else openDialog.Out(static _ => HeaderDialogs.OpenPearlShop());
            }), tagName, App.UI.Fore);

    /// <summary>
    /// Shows where the player's pearls came from and what they were spent on. The server keeps this history.
    /// </summary>
    public static void InBopJewel() => SysRequestShop.Support(SysRequest.OnSuccess(Calls.ShopSupport, static answer =>
    {
        var content = UIDialogManager.CreateContent<ShopBopJewel>(ShopBopJewel.Path, Tag);
        content.Init(answer);
        UIDialogManager.Tell(UIDialog.Icon.Info, Sp_Dialog_Title13.Text(), content);
    }));
}
