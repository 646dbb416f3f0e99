namespace Quorel.Platform;

/// <summary>
/// Starts the attribution service with the program and tells it which edition this is. It stays for the whole run.
/// </summary>
public sealed class AttributionStartUp : Component
{
    /// <summary>The service addresses its answers to the object of this name.</summary>
    public const string ObjectName = "AttributionStartUp";
    AttributionStandIn m_service = null!;

    protected override void Begin()
    {
        m_service = Object.GetOrAdd<AttributionStandIn>();
        m_service.SetAppId(App.BundleIdentity);
        m_service.Begin(PublisherSettings.AttributionKey, ObjectName);
    }

    /// <summary>Reports two purchases that were never made, for developers.</summary>
    [ForPatches] public void Purchase()
    {
        TrackMadeUpPurchase("1.00");
        TrackMadeUpPurchase("6.00");

        void TrackMadeUpPurchase(string price) => m_service.TrackEvent("af_purchase", ("af_revenue", price),
            ("af_currency", AppSdkHelper.DEFAULT_CURRENCY));
    }
}
