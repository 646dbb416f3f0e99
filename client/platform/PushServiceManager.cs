namespace Quorel.Platform;

/// <summary>The place to tell an outside service for push messages about the player. No edition has one.</summary>
public sealed class PushServiceManager : SingletonComponent<PushServiceManager>, Quorel.Net.IRequestHook
{
    public void BeforeRequest(enApiType call) { }
    public void AfterRequest(enApiType call) { }
    public void Purchase(int productId) { }
    public void EnablePushService(bool enable) { }
    [ForPatches] public void SetTag(string name, string value) { }
    [ForPatches] public void TrackEvent(string name, string value) { }
    [ForPatches] public void initialization() { }
}
