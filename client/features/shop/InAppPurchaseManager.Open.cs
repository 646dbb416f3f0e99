namespace Quorel.Features.Shop;

// A purchase whose end nobody has seen, and a store that fails.
public sealed partial class InAppPurchaseManager
{
    static string PendingKey => SysUser.OwnKey("SavePendingOrder");

    /// <summary>Whether home looks at an open purchase again, or somebody who wants to buy more.</summary>
    public enum ReceiptCheckType { None, Refresh, ReBoot }

    /// <summary>
    /// The order that the player has agreed to pay and its signature, with a space between them, until the end was
    /// seen; empty for none. It outlives the program.
    /// </summary>
    static string Pending
    {
        get => AppSaveDataManager.GetString(PendingKey, "");
        set
        {
            AppSaveDataManager.SetString(PendingKey, value);
            AppSaveDataManager.Save();
        }
    }

    public static bool IsPending => Pending != "";

    /// <summary>The store has failed when nobody stood in the shop any more. The player is told once.</summary>
    public bool exceptionFlag { get; private set; }

    public void OnPurchaseOpen(string purchaseData, string signature) => Pending = $"{purchaseData} {signature}";

    public void OnPurchaseFailed(PurchaseFailure reason)
    {
        bool isThere = m_held.Live() != null;
        if (reason == PurchaseFailure.Unknown)
        {
            Hold(false);
            if (isThere) VerifyCheckDialog(null, ReceiptCheckType.ReBoot);
            return;
        }
        // Other failures come before anybody has agreed, and an older purchase may still be open.
        if (reason is PurchaseFailure.PaymentDeclined or PurchaseFailure.ProductUnavailable) Pending = "";
        // The texts stand in the order of the reasons.
        if (isThere) Error(Notice.Di_Buy_Text_14 + (int)reason);
        else exceptionFlag = true;
    }

    public void ExceptionDialog(Action? action)
    {
        exceptionFlag = false;
        UIDialogBuyManager.InSimpleMi(Notice.Di_Dialog_RecipeTitle03, Notice.Di_Dialog_RecipeText04, action);
    }

    /// <summary>Tells of the open purchase, and looks what has become of it.</summary>
    /// <param name="action">When the player has read that.</param>
    public void VerifyCheckDialog(Action? action, ReceiptCheckType type) =>
        UIDialogBuyManager.InSimpleMi(Notice.Di_Dialog_RecipeTitle01, Notice.Di_Dialog_RecipeText01, () =>
        {
            // The news may have come meanwhile.
            if (IsPending) VerifyReceiptCheck(action, type);
            else action?.Invoke();
        });

    void VerifyReceiptCheck(Action? action, ReceiptCheckType type)
    {
        string[] receipt = Pending.Split(' ');
        if (App.isIos) SysRequestPurchase.Iosverify(Pending, Answered);
        else SysRequestPurchase.Androidverify(receipt[0], receipt[^1], Answered);

        void Answered(enStatusCode status)
        {
            switch (status)
            {
                case enStatusCode.OK:
                    finishPurchase();
                    Tell(Notice.Di_Dialog_RecipeText02, action);
                    break;
                // Whoever takes the money can't be asked.
                case enStatusCode.InPreparation: Tell(Notice.Di_Dialog_RecipeText03, action); break;
                case enStatusCode.InvalidReceipt:
                    Pending = "";
                    if (!App.isIos) Tell(Notice.Di_Buy_Text_17, action);
                    else if (type == ReceiptCheckType.Refresh) Tell(Notice.Di_Dialog_RecipeText06, action);
                    else
                        UIDialogManager.Open(UIDialog.Icon.Caution, Notice.Di_Dialog_RecipeTitle02.Text(),
                            Notice.Di_Dialog_RecipeText05.Text(), UIDialog.Button.S_Mi,
                            [new(Common.EndApp.Text(), static () => Scene.Current.Device.Quit())], AppTag.Dynamic,
                            App.UI.Overlay);
                    break;
                default: DialogNetworkError.OpenTop(status); break;
            }
        }

        static void Tell(Notice text, Action? action) =>
            UIDialogBuyManager.InSimpleMi(Notice.Di_Dialog_RecipeTitle02, text, action);
    }

    /// <summary>The pearls are there. A pack that is sold once goes.</summary>
    void finishPurchase()
    {
        Pending = "";
        m_bought.Add(m_product_id);
        StaticMenu.Instance?.Refresh();
        UIDialogBuyManager.RefreshBuyDialog();
        LtvManager.Instance?.LtvTrackEvent(LtvManager.ltvPointId.Purchase, m_product_id);
        AttributionManager.Instance?.TrackEvent(AttributionManager.EventType.Purchase, m_product_id);
    }
}
