/*
 * Lists the packs of pearls on sale and passes a press on one to UIDialogBuyManager.Buy.
 * Additional has to run before In: it fetches the offers, starts the scroll list and registers
 * OnFilter as the payment's callback. In then opens the dialog, after a question about the
 * currency where one is still needed. When the offers change, OnFilter fetches them again for the
 * active dialogs, and the list fills its rows through UIDialogBuyItemMain.Init.
 */
using Currency = Quorel.Features.Shop.InAppPurchaseManager.Currency;

namespace Quorel.Features.Shop;

/// <summary>The packs of pearls, side by side, each with its full price.</summary>
public sealed class UIDialogBuy : UIDialog
{
    public const string Path = "Prefab/UI/Dialog/DialogContL_BuyJewel_Scroll";

    /// <summary>
    /// The row callback reads this field by index each time it fills a row, so the list and the
    /// count given to the scroll view must change together.
    /// </summary>
    List<MProductObject> m_offers = [];
    UIDialogBuyMain Main => ui!.FindFirst<UIDialogBuyMain>()!;

    public void Additional(Tag tagName)
    {
        Main.m_paymentLaw.SetDelegate(_ => OpenWebPage(AppWebViewManager.webViewType.Settlement));
        Main.m_salesLaw.SetDelegate(_ => OpenWebPage(AppWebViewManager.webViewType.Specified));
        UIDialogBuyMain.updateDialogFun = OnFilter;
        m_offers = InAppPurchaseManager.Instance!.FindOffers();
        Main.m_list.OnStart(UIDialogBuyItemMain.Path, m_offers.Count, tagName,
            (index, pack) => pack.Get<UIDialogBuyItemMain>()!.Init(m_offers[index], tagName), outsideCallBack: null);

        void OpenWebPage(AppWebViewManager.webViewType page) =>
            UIDialogManager.CreateWebView(animeFinishDel: null, page, tagName).InOnce();
    }

    /// <summary>Opens the dialog. In an edition with several currencies the player chooses one first.</summary>
    public override void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        // While the question is open, In has returned but the dialog hasn't opened; both delegates
        // travel along until base.In receives them.
        if (App.isTw && InAppPurchaseManager.ChosenCurrency == Currency.None) AskCurrency(finishDel, updateDel);
        else base.In(finishDel, updateDel);
    }

    void AskCurrency(ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        UIDialogManager.OfferChoice(Icon.Info, Common.CurrencyChooseText01.Text(), Common.CurrencyChooseText02.Text(),
            new(Common.NewTaiwanCurrency.Text(), () => ConfirmCurrency(Currency.Taiwan)),
            new(Common.HongKongCurrency.Text(), () => ConfirmCurrency(Currency.HongKong)), TagName);

        void ConfirmCurrency(Currency currency)
        {
            var name = currency == Currency.Taiwan ? Common.NewTaiwanCurrency : Common.HongKongCurrency;
            // "No" leads back to the first question with the same delegates, and the currency is
            // stored only on "Yes".
            UIDialogManager.Ask(Icon.Caution, name.Text(), Common.CurrencyChooseText03.Text(),
                new(SysString.No, () => AskCurrency(finishDel, updateDel)), new(SysString.Yes, () =>
                {
                    InAppPurchaseManager.ChosenCurrency = currency;
                    base.In(finishDel, updateDel);
                    // Additional started the list while no currency was chosen, so the rows are
                    // refreshed after the choice.
                    Main.m_list.OnRefresh();
                }), TagName);
        }
    }

    /// <summary>Updates the packs in open dialogs.</summary>
    public static void OnFilter()
    {
        foreach (var dialog in Scene.Current.Root.FindAll<UIDialogBuy>())
        {
            if (!dialog.IsActive) continue;
            // The new offers are stored before the list gets their count, because its rows index
            // into them: a count of 4 reads indexes 0 to 3.
            dialog.m_offers = InAppPurchaseManager.Instance!.FindOffers();
            dialog.Main.m_list.OnFilter(dialog.m_offers.Count, returnsToTop: false);
        }
    }
}

public sealed class UIDialogBuyMain : Component
{
    [Authored] public UIScrollViewCamera m_list = null!;
    [Authored] public CommonButton m_paymentLaw = null!, m_salesLaw = null!;

    /// <summary>Called by the payment when a pack isn't offered any more.</summary>
    public static UpdateBuyDialog? updateDialogFun
    {
        // The delegate lives in the payment listener, so without one this gives null and the
        // setter does nothing.
        get => WkCallbackListerner.Instance?.updateBuyDialog;
        set
        {
            if (WkCallbackListerner.Instance is { } payments) payments.updateBuyDialog = value;
        }
    }
}

/// <summary>A pack of pearls.</summary>
public sealed class UIDialogBuyItemMain : UIScrollViewItem
{
    public const string Path = "Prefab/UI/Dialog/DialogContL_BuyJewel_Item";
    [Authored] Picture m_imgItem = null!;
    [Authored] Label m_labelName = null!, m_labelPrice = null!, m_labelBadge = null!;
    [Authored] SceneObject m_badge = null!, m_first = null!;
    [Authored] CommonButton m_button = null!;

    public void Init(MProductObject product, Tag tagName)
    {
        m_imgItem.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(product.icon_file_name ?? ""), tagName);
        m_labelName.Text = SysString.GetCommon(product.product_name_id) ?? "";
        m_labelPrice.Text = InAppPurchaseManager.PriceOf(product).Text;
        // Null without a gift; a missing explanation id becomes 0. The badge shows only if a text
        // results.
        string? gift = InAppPurchaseManager.HasGift(product)
            ? SysString.GetCommon((int)(product.sale_explanation_id ?? 0))
            : null;
        m_badge.Active = !string.IsNullOrEmpty(gift);
        m_labelBadge.Text = gift ?? "";
        m_first.Active = InAppPurchaseManager.Instance!.IsFirstPurchase((int)product.product_id);
        // Buy checks the pearl limit, the birthday and the player's age before any payment starts.
        m_button.SetDelegate(_ => UIDialogBuyManager.Buy(product));
    }
}
