using System.Text.Json;

namespace Quorel.Platform;

/// <summary>A payment, in the publisher's own format.</summary>
public sealed record QxPayment
{
    public string? identifier { get; init; }
    public string? money { get; init; }
    public string? outTradeNo { get; init; }
    public string? productName { get; init; }
    public string? productCount { get; init; }
    public string? prodectDescription { get; init; }
    public string? extension { get; init; }
    public string? quantity { get; init; }
    public string? qxRechargeOrderNo { get; init; }
    public string? qxOrderNo { get; init; }
    public string? guess { get; init; }
    public string? transactionid { get; init; }
    public string? currency { get; init; }
    public string? countryCode { get; init; }
    public string? price { get; init; }
    public string? title { get; init; }

    public override string ToString() => JsonSerializer.Serialize(this);
}
