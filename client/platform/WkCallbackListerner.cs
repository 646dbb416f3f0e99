using System.Text.Json;

namespace Quorel.Platform;

/// <summary>Handles the messages of the publisher's library: JSON with a kind, a code and data.</summary>
public abstract class WkCallbackListerner : QxSdkManagerBase<WkCallbackListerner>
{
    public const string CALLBACKTYPE_Login = "Login", CALLBACKTYPE_IsLogin = "IsLogin", CALLBACKTYPE_Logout = "Logout",
        CALLBACKTYPE_GetUserInfo = "GetUserInfo", CALLBACKTYPE_Register = "Register", CALLBACKTYPE_Pay = "Pay",
        CALLBACKTYPE_Init = "Init", CALLBACKTYPE_AccountInvalid = "AccountInvalid",
        CALLBACKTYPE_isRealNameAuth = "IsRealNameAuth", CALLBACKTYPE_Exit = "Exit",
        CALLBACKTYPE_NotPayExit = "NotPayExit", CALLBACKTYPE_UserCenter = "UserCenter";
    public const int StatusCode_Success = 10010, StatusCode_Failed = 200, StatusCode_Error = 300;

    const string PaymentFailed = "充值失敗";

    sealed record Message(string? callbackType, int code, JsonElement data)
    {
        /// <summary>
        /// Reads a message. Missing parts get no value. Messages come while the game starts, when reading them by
        /// reflection would take too long.
        /// </summary>
        public static Message? Read(string json)
        {
            var root = JsonElement.Parse(json);
            if (root.ValueKind == JsonValueKind.Null) return null;
            return new(
                root.TryGetProperty("callbackType", out var kind) ? kind.GetString() : null,
                root.TryGetProperty("code", out var code) ? code.GetInt32() : 0,
                root.TryGetProperty("data", out var data) ? data : default);
        }
    }

    sealed record LoginData(string? username, string? uid, string? access_token);

    sealed record PayData(string? message, string? out_trade_no,
        string? wk_trade_no, string? total_fee, string? game_money);

    /// <summary>Handles a message of any kind, also one that ends the program.</summary>
    [ForPatches] public void OnWkGameSdkCallback(string jsonstr) => HandleMessage(jsonstr, mayEndProgram: true);

    /// <param name="mayEndProgram">Whether the message may end the program.</param>
    protected void HandleMessage(string json, bool mayEndProgram, bool writesToLog = false)
    {
        try
        {
            if (Message.Read(json) is not { } message) return;
            // The data may hold the player's token.
            if (writesToLog) App.Log($"publisher: {message.callbackType} {message.code}");
            if (message.callbackType != null) HandleMessage(message, mayEndProgram);
        }
        // What the library says comes from outside: a message that can't be read changes nothing.
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            App.LogException(e);
        }
    }

    void HandleMessage(Message message, bool mayEndProgram)
    {
        var (code, messageData) = (message.code, message.data);
        string? text = messageData.ValueKind is JsonValueKind.String ? messageData.GetString() : null;
        switch (message.callbackType)
        {
            case CALLBACKTYPE_Login: OnLoginCallback(code, text); break;
            case CALLBACKTYPE_IsLogin: OnIsLoginCallback(code, messageData); break;
            case CALLBACKTYPE_Logout: OnLogoutCallback(code, text); break;
            case CALLBACKTYPE_GetUserInfo: OnGetUserInfoCallback(code, text); break;
            case CALLBACKTYPE_Register: OnRegisterCallback(code, text); break;
            case CALLBACKTYPE_Pay: OnPayCallback(code, text); break;
            case CALLBACKTYPE_Init: OnInitCallback(code, text); break;
            case CALLBACKTYPE_AccountInvalid: OnAccountInvalidCallback(code, text); break;
            case CALLBACKTYPE_isRealNameAuth: OnIsRealNameAuthCallback(code, messageData); break;
            case CALLBACKTYPE_Exit when mayEndProgram: OnExitCallback(text); break;
            // The publisher ends the program of a player who may not pay.
            case CALLBACKTYPE_NotPayExit when mayEndProgram: OnNotPayExitCallback(text); break;
        }
    }

    static T Read<T>(string? data) =>
        JsonSerializer.Deserialize<T>(data ?? "") ?? throw new JsonException("There is nothing in it");

    public void OnLoginCallback(int code, string? data)
    {
        if (code != StatusCode_Success)
        {
            QxSdkLoginState = QxSdkState.OffLine;
            return;
        }
        var login = Read<LoginData>(data);
        // In the store edition the all-zero id counts as a real one.
        bool hasRealId = IsStoreEdition || mUid != ApiCommManager.DEFAULT_VALUE_UUID;
        if (hasRealId && login.uid == mUid) return;
        ChangeAccount(login, login.uid ?? "", login.username ?? "");
    }

    public void OnGetUserInfoCallback(int code, string? data)
    {
        if (code != StatusCode_Success) return;
        var user = Read<LoginData>(data);
        if (user.uid == mUid && mUid != ApiCommManager.DEFAULT_VALUE_UUID) return;
        ChangeAccount(user, mUid, mName);
    }

    /// <summary>Changes to the account of another player, for whom the game starts anew.</summary>
    void ChangeAccount(LoginData login, string uid, string name)
    {
        mAccessToken = login.access_token ?? "";
        ApiCommManager.Instance?.CleanUserInfo();
        (mUid, mName) = (uid, name);
        QxSdkLoginState = QxSdkState.OnLine;
        if (AppSceneManager.CurrentScreen != ScreenType.Title_Top) AppSceneManager.JumpTop();
    }

    protected virtual bool IsStoreEdition => false;

    public void OnIsLoginCallback(int code, JsonElement data) =>
        QxSdkLoginState = code == StatusCode_Success ? QxSdkState.LoginLoading : QxSdkState.OffLine;

    public void OnLogoutCallback(int code, string? data)
    {
        if (code == StatusCode_Success) ForgetAccount();
        else QxSdkLoginState = QxSdkState.OnLine;
    }

    public void OnPayCallback(int code, string? data)
    {
        var pay = Read<PayData>(data);
        if (code == StatusCode_Success)
        {
            AppSdkHelper.SendPurchaseSuccessData(pay.total_fee, pay.game_money);
            Run(CheckGameServerPayResule(pay.out_trade_no, pay.wk_trade_no, static _ => { }));
        }
        else Purchases?.userErrorDialog(TextColour + (pay.message ?? PaymentFailed), titleBack: false);
    }

    // The game doesn't react to these messages yet.
    public void OnRegisterCallback(int code, string? data) { }
    public virtual void OnInitCallback(int code, string? data) { }
    public void OnAccountInvalidCallback(int code, string? data) { }
    public void OnIsRealNameAuthCallback(int code, JsonElement data) { }

    public virtual void OnExitCallback(string? data) => Scene.Current.Device.Quit();
    public void OnNotPayExitCallback(string? data) => Scene.Current.Device.Quit();
}
