namespace Quorel.Net.Requests;

public static class SysRequestVersion
{
    /// <summary>Asks for the version of the assets, which are the same for all editions.</summary>
    public static void GetVersionResource(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.VersionResource, callback, new() { type = "android" });
}
