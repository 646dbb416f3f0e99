namespace Quorel.Platform;

/// <summary>Takes the place of the attribution service on a machine without one. Nothing leaves the machine.</summary>
public sealed class AttributionStandIn : Component, IAttributionService
{
    /// <summary>What it has been told, for a look at it.</summary>
    public List<string> Reports { get; } = [];

    public void SetAppId(string id) => Reports.Add($"app {id}");
    public void Begin(string developerKey, string callbackObject) => Reports.Add($"begin {developerKey} {callbackObject}");
    public void TrackEvent(string name, params (string Key, string Value)[] values) =>
        Reports.Add($"{name} {string.Join(' ', values.Select(static value => $"{value.Key}={value.Value}"))}");
}
