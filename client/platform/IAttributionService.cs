namespace Quorel.Platform;

/// <summary>An outside service that hears how players came to the game. It stands as a component beside <see cref="AttributionStartUp"/>.</summary>
public interface IAttributionService
{
    void SetAppId(string id);

    /// <param name="callbackObject">The name of the object that hears its answers.</param>
    void Begin(string developerKey, string callbackObject);
    void TrackEvent(string name, params (string Key, string Value)[] values);
}
