using Words = Quorel.Text.FixedStringAppStringShop.ID;

namespace Quorel.Features.Shop;

/// <summary>What the shop's signs open.</summary>
public static class ShopDialogManager
{
    const string Tag = AppSceneShop.TagName;

    public static void InConfirmJewel() => UIDialogManager.CreateConfirmJewel(App.UI.Front, Tag, null).InOnce();

    /// <summary>More chairs, as long as there is room for them and a pearl for each.</summary>
    public static void InExtendConfirm()
    {
        if (SysUser.CardCountMax + ShopExtendConfirm.DiamondConsumption > Sys.CardListCountMax)
        {
            InExtendMax();
            return;
        }
        if (SysUser.DiamondCount < ShopExtendConfirm.DiamondConsumption)
        {
            InLackJewel(Tag);
            return;
        }
        UIDialog dialog = null!;
        ShopExtendConfirm chairs = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Info, Words.Sp_Dialog_Title10.Text(), ShopExtendConfirm.Path,
            UIDialog.Button.L_Ne_Po, SysString.Cancel, _ => dialog.Out(),
            SysString.OK, _ => SysRequestShop.Cardmax(chairs.ExtendCount, SysRequest.Then(() =>
            {
                StaticMenu.Instance?.Refresh();
                dialog.Out(_ => InExtendResult(chairs.ExtendCount));
            })), App.UI.Front, Tag);
        chairs = dialog.ui!.First<ShopExtendConfirm>()!;
        chairs.Init();
        dialog.InOnce();
    }

    static void InExtendResult(int added)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Info, Words.Sp_Dialog_Title11.Text(), ShopExtendResult.Path,
            UIDialog.Button.S_Mi, SysString.Close, _ => dialog.Out(), App.UI.Fore, Tag);
        dialog.ui!.First<ShopExtendResult>()!.Init(added);
        dialog.InOnce();
    }

    static void InExtendMax() =>
        UIDialogManager.Tell(UIDialog.Icon.Info, Words.Sp_Dialog_Title12.Text(), Words.Sp_Dialog_Text14.Text(), Tag);

    /// <summary>Asks whether the player would like to buy what is missing.</summary>
    public static void InLackJewel(string tagName) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, Notice.Di_Dialog_Recov_Title05.Text(), Notice.Di_Dialog_Recov_Text08.Text(),
            new(SysString.No), new(SysString.Yes, static () => HeaderDialogs.Jewel()), tagName, App.UI.Fore);

    /// <summary>The server knows where the pearls came from and what they went into.</summary>
    public static void InBopJewel() => SysRequestShop.Support(SysRequest.Then(static () =>
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Info, Words.Sp_Dialog_Title13.Text(), ShopBopJewel.Path,
            UIDialog.Button.S_Mi, SysString.Close, _ => dialog.Out(), App.UI.Front, Tag);
        dialog.ui!.First<ShopBopJewel>()!.Init();
        dialog.InOnce();
    }));
}
