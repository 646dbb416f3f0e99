namespace Quorel.Platform;

/// <summary>The shop, as payments use it. It is a component somewhere in the scene.</summary>
public interface IPurchases
{
    /// <summary>Called when the products are known.</summary>
    void InitializePurchasing();

    /// <param name="titleBack">Whether closing the dialog leads to the title, or else updates the open shop.</param>
    void userErrorDialog(string text, bool titleBack);

    /// <summary>Called when the player has agreed to pay. Whether the payment succeeds isn't known yet.</summary>
    /// <param name="purchaseData">The number of the order.</param>
    void OnPurchaseOpen(string purchaseData, string signature);
    void OnPurchaseFailed(PurchaseFailure reason);

    /// <summary>Called when a payment was credited. Shows what has been bought.</summary>
    void OnPurchaseOk();

    /// <summary>Called when the product isn't offered to this account any more.</summary>
    void setIgnoreProductIDs(int productId);

    /// <summary>Sets the products that are not offered, by their ids with commas between them.</summary>
    void setMypageIgnoreProduceIDs(string ids);
    void setAlreadyBuyProduceIDs(string ids);
}
