using System.Text.Json;

namespace Quorel.Features.Shop;

/// <summary>
/// Buys pearls through the publisher's payment. The server decides what an order costs and brings; the price that is
/// sent from here is only shown to the player. Until the purchase ends nothing else can be touched.
/// </summary>
public sealed partial class InAppPurchaseManager : SingletonComponent<InAppPurchaseManager>, IPurchases
{
    const string CurrencyKey = "SaveCoinSelectedInt", WithdrawnKey = "SaveIgnoreProductIDs";

    /// <summary>The kind of product that packs are, as the publisher's list names it.</summary>
    const string ConsumableKind = "消耗型項目";

    /// <summary>The currency that players of some editions choose once, with its number in price lists.</summary>
    public enum Currency { None, Taiwan = 2, HongKong }

    HashSet<int> m_hiddenProducts = [], m_boughtProducts = [];
    int m_product_id;

    /// <summary>
    /// The screen on which touches are off during a purchase. No longer live if the purchase has led to the title.
    /// </summary>
    SceneObject? m_blockedScreen;

    public static Currency ChosenCurrency
    {
        get => (Currency)AppSaveDataManager.GetInt(CurrencyKey, 0);
        set
        {
            AppSaveDataManager.SetInt(CurrencyKey, (int)value);
            AppSaveDataManager.Save();
        }
    }

    /// <summary>Forgets the chosen currency, so that the player is asked for it again.</summary>
    public static void clearBuyCache() => ChosenCurrency = Currency.None;

    /// <summary>Whether the player has never bought this product.</summary>
    public bool IsFirstPurchase(int product_id) => !m_boughtProducts.Contains(product_id);
    [ForPatches] public bool isShowDoubleTips(int product_id) => IsFirstPurchase(product_id);

    /// <summary>
    /// The products on offer, in their order. While a product with a bonus can be bought, it replaces the plain one.
    /// </summary>
    public List<MProductObject> FindOffers()
    {
        var hiddenIds = getIgnoreProductIDs();
        hiddenIds.UnionWith(m_hiddenProducts);
        var visibleProducts = (SysMaster.Instance.m_product ?? [])
            .Where(row => !hiddenIds.Contains((int)row.product_id))
            .OrderBy(static row => row.sort_no).ToList();
        var bonusProducts = visibleProducts.Where(static row => HasGift(row)
            && (row.max_count == 0 || (SysUser.GetProductObject((int)row.product_id)?.get_count ?? 0) < row.max_count))
            .ToList();
        return [.. visibleProducts.Where(static row => !HasGift(row))
            .Select(row => bonusProducts.Find(bonus => bonus.target_product_id == (int)row.product_id) ?? row)];
    }

    /// <summary>Whether a product is a pack of pearls with a gift, which is sold in place of a plain pack.</summary>
    public static bool HasGift(MProductObject product) =>
        product.target_product_id != null; // the plain pack that this one replaces

    /// <summary>The price in words for the player, and in hundredths for the order.</summary>
    public static (string Text, string Amount) PriceOf(MProductObject product)
    {
        string price = FindListedPrice(product, ((int)ChosenCurrency).ToString()) ?? product.price.ToString();
        var priceFormat = ChosenCurrency switch
        {
            Currency.Taiwan => Notice.Di_Price_Taiwan,
            Currency.HongKong => Notice.Di_Price_HongKong,
            _ => Notice.Di_Price
        };
        int reportedCurrency = ApiCommManager.Instance!.DataStoreReader.MypageMypage?.body?.pay_type_sdk_report ?? 0;
        string amountFormat = ChosenCurrency == Currency.None ? "0.00" : "0.##";
        string shownPrice = (int.Parse(price) / 100m).ToString(amountFormat);
        string paidAmount = FindListedPrice(product, $"{reportedCurrency}") ?? $"{product.price}";
        return (priceFormat.Text(shownPrice), paidAmount);
    }

    static string? FindListedPrice(MProductObject product, string key)
    {
        if (string.IsNullOrEmpty(product.price_list)) return null;
        using var list = JsonDocument.Parse(product.price_list);
        return list.RootElement.TryGetProperty(key, out var price) ? price.ToString() : null;
    }

    public void DiaPurchase(int productID)
    {
        if (m_blockedScreen.LiveOrNull() != null) return;
        // The store failed after the player had left the shop.
        if (exceptionFlag) ExceptionDialog(null);
        else if (!Scene.Current.Device.HasNetwork) ShowError(Notice.Di_Buy_Text_12);
        // The player may already have paid, and try again because no pearls came.
        else if (IsPending) VerifyCheckDialog(action: null, ReceiptCheckType.ReBoot); // ends the open purchase first
        else
        {
            BlockTouches(isBlocked: true);
            m_product_id = productID;
            purchaseCheck();
        }
    }

    void purchaseCheck()
    {
        Action<int, Action<enStatusCode>> check = App.isIos
            ? SysRequestPurchase.Ioscheck
            : SysRequestPurchase.Androidcheck;
        var onOrder = CheckPurchaseLimit(SysRequest.OnSuccess(Calls.ShopNimbocreateorder, Pay));
        check(m_product_id, CheckPurchaseLimit(SysRequest.OnSuccess(() =>
            SysRequestPurchase.Nimbocreateorder($"{m_product_id}", onOrder))));
    }

    Action<enStatusCode> CheckPurchaseLimit(Action<enStatusCode> onAllowed) => status =>
    {
        if (status == enStatusCode.PurchaseLimit) ShowError(Notice.Di_Buy_Text_21);
        else onAllowed(status);
    };

    void Pay(Api.Shop.Nimbocreateorder.Response.Main order)
    {
        if (SysMaster.GetProductObject(m_product_id) is not { } product) ShowError(Notice.Di_Buy_Text_07);
        else if (string.IsNullOrEmpty(order.out_trade_no)) userErrorDialog(
            Notice.Di_Buy_Text_20.Text(), leadsToTitle: true);
        else
        {
            string price = PriceOf(product).Amount, name = SysString.GetCommon(product.product_name_id) ?? "";
            WkCallbackListerner.Instance!.SdkPay(product.platform_product_id ?? "", order.out_trade_no, price, name,
                $"{product.num}", ConsumableKind, order.extension_info ?? "", price);
        }
    }

    void ShowError(Notice text) => userErrorDialog(text.Text(), leadsToTitle: false);

    public void userErrorDialog(string text, bool leadsToTitle)
    {
        BlockTouches(isBlocked: false);
        UIDialogBuyManager.InSimpleMi(Notice.Di_BuyInfo_04.Text(), text,
            leadsToTitle ? static () => AppSceneManager.JumpTop() : UIDialogBuyManager.RefreshBuyDialog);
    }

    public void OnPurchaseOk()
    {
        BlockTouches(isBlocked: false);
        finishPurchase();
        UIDialogBuyManager.InBuyResult(m_product_id);
        m_product_id = 0;
    }

    public void InitializePurchasing() { }

    public void setIgnoreProductIDs(int productId)
    {
        AppSaveDataManager.SetString(WithdrawnProductsKey,
            $"{AppSaveDataManager.GetString(WithdrawnProductsKey, "")}{productId}:");
        AppSaveDataManager.Save();
    }

    /// <summary>The products that this account is never offered again, besides those that the server hides.</summary>
    static HashSet<int> getIgnoreProductIDs() => Read(AppSaveDataManager.GetString(WithdrawnProductsKey, ""), ':');
    static string WithdrawnProductsKey => WithdrawnKey + ApiCommManager.Instance?.Uuid;

    public void setMypageIgnoreProduceIDs(string ids) => m_hiddenProducts = Read(ids);

    public void setAlreadyBuyProduceIDs(string ids)
    {
        m_boughtProducts = Read(ids);
        UIDialogBuy.OnFilter();
    }

    static HashSet<int> Read(string ids, char separator = ',') =>
        [.. ids.Split(separator).Select(static id => int.TryParse(id, out int number) ? number : 0)
            .Where(static id => id != 0)];

    /// <summary>Turns touches off for a purchase, and on again exactly once, however the purchase ends.</summary>
    void BlockTouches(bool isBlocked)
    {
        bool wasBlocked = m_blockedScreen.LiveOrNull() != null;
        m_blockedScreen = isBlocked ? AppSceneManager.CurrentObject : null;
        if (isBlocked && !wasBlocked) AppUICollider.BlockTouches();
        else if (!isBlocked && wasBlocked) AppUICollider.UnblockTouches();
    }
}
