using Quorel.Features.Menu;

namespace Quorel.Features.Shop;

/// <summary>
/// Leads through a purchase before and after its payment: asks for the player's birthday, asks minors whether they may
/// buy, and shows what was bought.
/// </summary>
public static class UIDialogBuyManager
{
    /// <summary>
    /// Buys a pack of pearls. A player without a birthday gives it first, and minors are asked at each purchase.
    /// </summary>
    public static void Buy(MProductObject product)
    {
        const Notice aboutPurchase = Notice.Di_BuyInfo_04, tooManyPearls = Notice.Di_Buy_Text_05;
        if (SysUser.DiamondCount + product.num > Sys.DiamondCountMax)
            InSimpleMi(aboutPurchase, tooManyPearls, finishDel: null);
        else if (string.IsNullOrEmpty(SysUser.Instance.birthday)) inBirthDay(() => Buy(product));
        else if (SysUser.IsMinor) InConfirmMinor((int)product.product_id);
        else InAppPurchaseManager.Instance!.DiaPurchase((int)product.product_id);
    }

    static void inBirthDay(Action onKnown) => MenuProfileDialogManager.AskBirthday(AppTag.Dynamic, () =>
    {
        var date = DateTime.Parse(SysUser.Instance.birthday!, System.Globalization.CultureInfo.InvariantCulture);
        TellBirthday(Notice.Di_Dialog_BirthTitle02,
            Notice.Di_Dialog_BirthText02.Text($"{date.Year}", date.Month, date.Day), onKnown);
    }, static () => TellBirthday(Notice.Di_Dialog_BirthTitle01, Notice.Di_Dialog_BirthText01.Text(), onRead: null));

    static void TellBirthday(Notice title, string text, Action? onRead) =>
        UIDialogManager.Tell(UIDialog.Icon.None, title.Text(), text, AppTag.Dynamic, onRead, App.UI.Overlay);

    static void InConfirmMinor(int product_id) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, Notice.Di_BuyInfo_02.Text(), Notice.Di_Buy_Text_03.Text(),
            new(SysString.Cancel, TellToAskParents),
            new(SysString.OK, () => InAppPurchaseManager.Instance!.DiaPurchase(product_id)), AppTag.Dynamic,
            App.UI.Fore);

    static void TellToAskParents() => InSimpleMi(Notice.Di_BuyInfo_03, Notice.Di_Buy_Text_04, finishDel: null);

    /// <summary>Shows what was bought, and how many pearls the player has now.</summary>
    public static void InBuyResult(int product_id)
    {
        if (SysMaster.GetProductObject(product_id) is not { } product) return;
        PushServiceManager.Instance?.Purchase(product_id);
        var content = UIDialogManager.CreateContent<UIDialogResultJewelMain>(UIDialogResultJewelMain.Path,
            AppTag.Dynamic, App.UI.Fore);
        content.SetResult(product);
        UIDialogManager.Tell(UIDialog.Icon.Info, Notice.Di_BuyInfo_01.Text(), content, RefreshBuyDialog);
    }

    /// <summary>Refreshes the packs, and the marks for gifts in the footer and the shop.</summary>
    public static void RefreshBuyDialog()
    {
        UIDialogBuy.OnFilter();
        StaticMenu.Instance?.FooterCampaignCheckMenu();
        AppSceneShop.ResetPop();
    }

    public static void InSimpleMi(Notice title, Notice text, Action? finishDel) =>
        InSimpleMi(title.Text(), text.Text(), finishDel);

    public static void InSimpleMi(string title, string text, Action? finishDel) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, title, text, AppTag.Dynamic, finishDel, App.UI.Overlay);
}

/// <summary>The content of the dialog that shows what was bought.</summary>
public sealed class UIDialogResultJewelMain : Component
{
    public const string Path = "Prefab/UI/Dialog/DialogContS_JewelResult";

    [Authored] Picture m_imgIcon = null!;
    [Authored] Label m_labelText = null!, m_labelHaveNum = null!;

    public void SetResult(MProductObject product)
    {
        m_imgIcon.Texture = AppResourceManager.Load<Texture>(
            SysPath.GetItem(product.icon_file_name ?? ""), AppTag.Dynamic);
        m_labelText.Text = (InAppPurchaseManager.HasGift(product) ? Notice.Di_Buy_WithGift : Notice.Di_Buy_Text_01)
            .Text(product.num);
        m_labelHaveNum.Text = Sys.GetFixedString(m_labelHaveNum, SysString.CreateSeparatedString(SysUser.DiamondCount))
            ?? "";
    }
}
