using System.Text.Json;

namespace Quorel.Net;

/// <summary>Finds the game server and the content server. It is the first call of every run.</summary>
public static class SysRequestNetWorkConfig
{
    static ApiCommManager? s_configuredClient;

    /// <summary>Whether the servers have been found in this run.</summary>
    public static bool IsNetworkConfigOk =>
        s_configuredClient.LiveOrNull() is { } client && client == ApiCommManager.Instance;

    /// <summary>The addresses of the content server, which are equivalent.</summary>
    public static LocalizedString.ServerURL Resource { get; set; } = new([]);

    /// <summary>The server addresses to try first: those of the delivered config.json, or of this build.</summary>
    public static IReadOnlyList<string> GetConfigUrl()
    {
        var file = new AppFileInfo("config.json", AppPath.Type.Root);
        try
        {
            if (file.Exists)
            {
                using var config = JsonDocument.Parse(file.Read()?.ToArray() ?? "{}"u8.ToArray());
                if (config.RootElement.TryGetProperty("address", out var addresses) && addresses.GetArrayLength() > 0)
                    return [.. addresses.EnumerateArray().Select(address => address.GetString()!)];
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            App.LogWarning($"{file.FullName} names no address: {e.Message}");
        }
        return Scene.Current.Assets.Get<AppVersionData>(App.VersionAssetName)?.ServerAddresses
            is { Count: > 0 } serverAddresses
            ? serverAddresses
            : ["err: url not configed"];
    }

    public static void go(Action<enStatusCode> responseDel)
    {
        var client = ApiCommManager.Instance!;
        ApiType.ServerAddresses = new(GetConfigUrl());
        client.ServerUrl = ApiType.ServerAddresses.Next();
        SysRequest.Request(Calls.NetworkConfig, status =>
        {
            if (status == enStatusCode.OK) UseServers(client, client.DataStoreReader.NetworkConfig?.body);
            else client.Screens?.OpenTop(status);
            responseDel(status);
        });
    }

    static void UseServers(ApiCommManager client, Api.Network.Config.Response.Main? config)
    {
        // When the server names no address, the client stays at the one that has answered.
        if (FilterValidUrls(config?.server) is { Length: > 0 } addresses)
        {
            ApiType.ServerAddresses = new(addresses);
            client.ServerUrl = ApiType.ServerAddresses.Next();
        }
        Resource = new(FilterValidUrls(config?.resource));
        client.CleanUserInfo();
        client.ResetRequestId();
        s_configuredClient = client;
    }

    static string[] FilterValidUrls(string[]? addresses) =>
        [.. (addresses ?? []).Where(static address => Uri.IsWellFormedUriString(address, UriKind.Absolute))];
}
