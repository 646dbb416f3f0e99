namespace Quorel.Platform;

/// <summary>
/// Takes the place of the outside service that hears how players came to the game. It stands beside
/// <see cref="AttributionStartUp"/>, and nothing leaves the machine.
/// </summary>
public sealed class AttributionStandIn : Component
{
    /// <summary>Everything that was reported to the service, for developers.</summary>
    public List<string> ReceivedReports { get; } = [];

    public void SetAppId(string id) => ReceivedReports.Add($"app {id}");

    /// <param name="callbackObject">The name of the object that gets the service's answers.</param>
    public void Begin(string developerKey, string callbackObject) =>
        ReceivedReports.Add($"begin {developerKey} {callbackObject}");

    public void TrackEvent(string name, params (string Key, string Value)[] values) =>
        ReceivedReports.Add($"{name} {string.Join(' ', values.Select(static value => $"{value.Key}={value.Value}"))}");
}
