namespace Quorel.Platform;

/// <summary>The shop, as payments know it. It is a component, wherever it stands.</summary>
public interface IPurchases
{
    /// <summary>The products are known.</summary>
    void InitializePurchasing();

    /// <param name="titleBack">Closing it leads to the title; else it brings the open shop up to date.</param>
    void userErrorDialog(string text, bool titleBack);

    /// <summary>The player has agreed to pay. Until the end is seen, the money may be gone.</summary>
    /// <param name="purchaseData">The number of the order.</param>
    void OnPurchaseOpen(string purchaseData, string signature);
    void OnPurchaseFailed(PurchaseFailure reason);

    /// <summary>A payment was credited: shows what has been bought.</summary>
    void OnPurchaseOk();

    /// <summary>The product isn't offered to this account any more.</summary>
    void setIgnoreProductIDs(int productId);

    /// <summary>Products that are not offered, by their ids with commas between them.</summary>
    void setMypageIgnoreProduceIDs(string ids);
    void setAlreadyBuyProduceIDs(string ids);
}
