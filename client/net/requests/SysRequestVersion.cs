namespace Quorel.Net.Requests;

public static class SysRequestVersion
{
    /// <summary>The version of the assets. All editions use the same ones.</summary>
    public static void GetVersionResource(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.VersionResource, callback, new() { type = "android" });
}
