namespace Quorel.Features.Shop;

// Purchases that are paid but not confirmed yet, and failures of the store.
public sealed partial class InAppPurchaseManager
{
    static string PendingKey => SysUser.PlayerSettingKey("SavePendingOrder");

    /// <summary>
    /// When an open purchase is looked at again: on the home screen (Refresh), or before another purchase (ReBoot).
    /// </summary>
    public enum ReceiptCheckType { None, Refresh, ReBoot }

    /// <summary>
    /// The order that the player has agreed to pay and its signature, separated by a space; empty when no purchase is
    /// open. Saved on the device, so that it outlives the program.
    /// </summary>
    static string PendingOrder
    {
        get => AppSaveDataManager.GetString(PendingKey, "");
        set
        {
            AppSaveDataManager.SetString(PendingKey, value);
            AppSaveDataManager.Save();
        }
    }

    public static bool IsPending => PendingOrder != "";

    /// <summary>
    /// Whether the store has failed after the player had left the shop. Reset when the player is told.
    /// </summary>
    public bool exceptionFlag { get; private set; }

    public void OnPurchaseOpen(string purchaseData, string signature) => PendingOrder = $"{purchaseData} {signature}";

    public void OnPurchaseFailed(PurchaseFailure reason)
    {
        bool isInShop = m_blockedScreen.LiveOrNull() != null;
        if (reason == PurchaseFailure.Unknown)
        {
            BlockTouches(isBlocked: false);
            if (isInShop) VerifyCheckDialog(action: null, ReceiptCheckType.ReBoot); // asks again whether it is paid
            return;
        }
        // These two failures end the open purchase. All others come before the player agrees to pay, so an older
        // purchase may still be open.
        if (reason is PurchaseFailure.PaymentDeclined or PurchaseFailure.ProductUnavailable) PendingOrder = "";
        const Notice firstFailureText = Notice.Di_Buy_Text_14;
        // The texts about failures stand in the order of the enum of reasons.
        if (isInShop) ShowError(firstFailureText + (int)reason);
        else exceptionFlag = true; // the shop tells of the failure when the player comes back
    }

    public void ExceptionDialog(Action? action)
    {
        exceptionFlag = false;
        UIDialogBuyManager.InSimpleMi(Notice.Di_Dialog_RecipeTitle03, Notice.Di_Dialog_RecipeText04, action);
    }

    /// <summary>Tells the player of the open purchase, then asks the server what has become of it.</summary>
    /// <param name="action">Called when the player has read the result.</param>
    public void VerifyCheckDialog(Action? action, ReceiptCheckType type) =>
        UIDialogBuyManager.InSimpleMi(Notice.Di_Dialog_RecipeTitle01, Notice.Di_Dialog_RecipeText01, () =>
        {
            // The purchase may have ended meanwhile.
            if (IsPending) VerifyReceiptCheck(action, type);
            else action?.Invoke();
        });

    void VerifyReceiptCheck(Action? action, ReceiptCheckType checkType)
    {
        if (App.isIos) SysRequestPurchase.Iosverify(PendingOrder, OnAnswer);
        else
        {
            string[] orderParts = PendingOrder.Split(' ');
            string order = orderParts[0];
            string signature = orderParts[^1];
            SysRequestPurchase.Androidverify(order, signature, OnAnswer);
        }

        void OnAnswer(enStatusCode status)
        {
            switch (status)
            {
                case enStatusCode.OK:
                    finishPurchase();
                    ShowResult(Notice.Di_Dialog_RecipeText02, action);
                    break;
                // The payment service can't be asked now.
                case enStatusCode.InPreparation: ShowResult(Notice.Di_Dialog_RecipeText03, action); break;
                case enStatusCode.InvalidReceipt:
                    PendingOrder = "";
                    if (!App.isIos) ShowResult(Notice.Di_Buy_Text_17, action);
                    else if (checkType == ReceiptCheckType.Refresh) ShowResult(Notice.Di_Dialog_RecipeText06, action);
                    else
                        UIDialogManager.Open(UIDialog.Icon.Caution, Notice.Di_Dialog_RecipeTitle02.Text(),
                            Notice.Di_Dialog_RecipeText05.Text(), UIDialog.Button.S_Mi,
                            [new(Common.EndApp.Text(), static () => Scene.Current.Device.Quit())],
                            AppTag.Dynamic, App.UI.Overlay);
                    break;
                default: DialogNetworkError.OpenTop(status); break;
            }
        }

        static void ShowResult(Notice text, Action? action) =>
            UIDialogBuyManager.InSimpleMi(Notice.Di_Dialog_RecipeTitle02, text, action);
    }

    /// <summary>Ends a purchase whose pearls have arrived. A pack that is sold only once disappears.</summary>
    void finishPurchase()
    {
        PendingOrder = "";
        m_boughtProducts.Add(m_product_id);
        StaticMenu.Instance?.Refresh();
        UIDialogBuyManager.RefreshBuyDialog();
        LtvManager.Instance?.LtvTrackEvent(LtvManager.ltvPointId.Purchase, m_product_id); // for statistics
        AttributionManager.Instance?.TrackEvent(AttributionManager.EventType.Purchase, m_product_id);
    }
}
