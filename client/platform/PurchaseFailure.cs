namespace Quorel.Platform;

/// <summary>Why a purchase has failed, by the numbers that the stores use.</summary>
public enum PurchaseFailure
{
    PurchasingUnavailable = 0, ExistingPurchasePending = 1, ProductUnavailable = 2, SignatureInvalid = 3,
    UserCancelled = 4, PaymentDeclined = 5,

    /// <summary>The store doesn't say what went wrong, so the player may have paid.</summary>
    Unknown = 7,
}
