/*
 * Turns a purchase's fee from text into an amount with two decimals and reports it in a fixed
 * currency; without a fee nothing is sent.
 */
namespace Quorel.Platform;

public static class AppSdkHelper
{
    public const string DEFAULT_CURRENCY = "CNY";

    /// <summary>Reports a purchase to the publisher. The fee is in hundredths.</summary>
    public static void SendPurchaseSuccessData(string? totalFee, string? gameMoney)
    {
        if (string.IsNullOrEmpty(totalFee)) return;
        _ = decimal.TryParse(totalFee, NumberStyles.Number, CultureInfo.InvariantCulture, out decimal fee);
        // The invariant culture keeps the decimal point on any device: "1250" is sent as "12.50".
        QxSdkManagerAndroid.trackEvent("af_purchase", ["af_revenue", "af_currency"],
            [(fee / 100).ToString("0.00", CultureInfo.InvariantCulture), DEFAULT_CURRENCY]);
    }
}
