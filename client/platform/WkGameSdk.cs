/*
 * Sends the game's requests to the publisher's library, which is reached through a component on
 * the same object as the WkCallbackListerner instance. The public methods pass an operation's name
 * and its arguments to callSdkApi, which finds that component anew at each call and picks the
 * bridge class. Only channel hands back the returned text; messages from the library are handled
 * by WkCallbackListerner. That listener must exist before the first call.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Quorel.Platform;

/// <summary>The operations of the publisher's library by their names there.</summary>
public static class WkGameSdk
{
    const string SDK_JAVA_CLASS = "example.publisher.Bridge", TwBridgeClass = "example.publisher.tw.Bridge";
    static readonly JsonSerializerOptions s_json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// The parameter names become the JSON keys unchanged, so renaming one changes what the library
    /// receives.
    /// </summary>
    sealed record Order(string? uid, string? username, string? role, string? serverId,
        int total_fee, int game_money, string? out_trade_no, string? subject,
        string? body, string? extension_info, string? notify_url, string? order_sign);

    public static void init(bool debug, string merchant_id, string app_id, string server_id, string app_key) =>
        callSdkApi("init", debug, merchant_id, app_id, server_id, app_key);

    public static void login(int? type = null)
    {
        // Null sends no argument at all, while 0 counts as a kind and is sent.
        if (type is { } kind) callSdkApi("login", kind);
        else callSdkApi("login");
    }

    [ForPatches] public static void checkLogin() => callSdkApi("checkLogin");
    [ForPatches] public static void isRealNameAuth() => callSdkApi("isRealNameAuth");
    public static void logout() => callSdkApi("logout");
    public static void getUserInfo() => callSdkApi("getUserInfo");
    [ForPatches] public static void register() => callSdkApi("register");
    public static string? channel() => callSdkApi("channel");

    public static void notifyZone(string server_id, string server_name, string role_id, string role_name) =>
        callSdkApi("notifyZone", server_id, server_name, role_id, role_name);

    public static void createRole(string role_name, string role_id) => callSdkApi("createRole", role_name, role_id);

    /// <summary>Reports an event. Exactly two keys and their values are sent.</summary>
    public static void trackEvent(string eventName, string[] eventkeys, string[] eventValues) =>
        callSdkApi("trackEvent", eventName, eventkeys[0], eventValues[0], eventkeys[1], eventValues[1]);

    /// <summary>Pays the order that the game server has opened last.</summary>
    public static void pay(string uid, string username, string role, string serverId, int total_fee, int game_money,
        string out_trade_no, string subject, string body, string extension_info)
    {
        // Without an answer from the server here, notify_url and order_sign go out as JSON nulls.
        var order = ApiCommManager.Instance?.DataStoreReader.ShopNimbocreateorder?.body;
        callSdkApi("pay",
            JsonSerializer.Serialize(new Order(uid, username, role, serverId, total_fee, game_money, out_trade_no,
                subject, body, extension_info, order?.notify_url, order?.order_sign), s_json));
    }

    static string? callSdkApi(string apiName, params object?[] args)
    {
        // A missing listener and a missing component both end in this exception, so no request is
        // dropped silently.
        var sdk = WkCallbackListerner.Instance?.Object.Get<IPublisherSdk>()
            ?? throw new InvalidOperationException("There is no publisher's library here");
        return sdk.Call(App.isAndroidTw ? TwBridgeClass : SDK_JAVA_CLASS, apiName, args);
    }
}
