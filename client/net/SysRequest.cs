namespace Quorel.Net;

/// <summary>
/// The one way on which features reach the server. An error that a feature can't handle is shown in a dialog here, and
/// the feature's callback is not called.
/// </summary>
public static class SysRequest
{
    static readonly HashSet<enStatusCode> s_networkFailures =
    [
        enStatusCode.PhysicalError, enStatusCode.PhysicalError_ConnectionTimedOut,
        enStatusCode.PhysicalError_RequestProcessingTimedOut, enStatusCode.PhysicalError_RequestAbortedForced,
        enStatusCode.CanNotConnectNetwork,
    ];

    static readonly HashSet<enStatusCode> s_fatalStatuses =
    [
        enStatusCode.Unknown, enStatusCode.Forbidden, enStatusCode.NotFound, enStatusCode.ChangeAppleJudgeEnv,
        enStatusCode.SuspendedAccount, enStatusCode.RequiredNewestVersion, enStatusCode.GetNewRevision,
        enStatusCode.DeniedDebugUserAccess, enStatusCode.InvalidSignature, enStatusCode.DateChanged,
        enStatusCode.InternalServerError, enStatusCode.GatewayTimeout, enStatusCode.ServiceUnavailable,
        enStatusCode.PhysicalError_RequestProcessingSuccessButError, enStatusCode.PhysicalError_UnexpectedError,
        enStatusCode.PhysicalError_RequestIdDifferenceSmall, enStatusCode.ClientParseError,
    ];

    /// <summary>
    /// Passed as the callback when nothing waits for the answer. The call is noted at once and sent a little later;
    /// should the game be closed before, it is sent when the player comes back.
    /// </summary>
    public static readonly Action<enStatusCode> SendLater = static _ => { };

    static ApiCommManager Client =>
        ApiCommManager.Instance
            ?? throw new InvalidOperationException("There is no server before the program has started");

    internal static DataStore DataStore => Client.DataStoreReader;

    /// <summary>Whether the server grants a login bonus today.</summary>
    public static bool IsLoginBonus =>
        Client.DataStoreReader.MypageMypage?.body is { } page &&
        (page.u_loginbonus_rookie?.login_count != null || page.u_loginbonus?.login_count != null);

    /// <param name="responseDel">Called with 200 once the answer is merged, and with every status that a feature can
    /// explain itself.</param>
    /// <param name="onBackToTitle">Called instead when the player is led back to the title.</param>
    public static void Request(enApiType apiType, Action<enStatusCode> responseDel,
        IMessage? requestBody = null, Action? onBackToTitle = null)
    {
        var client = Client;
        if (responseDel == SendLater)
        {
            client.AddUndeliveredCall(apiType, requestBody);
            return;
        }
        BlockTouches(client, () =>
        {
            foreach (var hook in client.Hooks.Values) hook.BeforeRequest(apiType);
        });
        client.Request(apiType,
            status => HandleStatus(client, apiType, status, responseDel, onBackToTitle), requestBody);
    }

    public static void Request<TRequest, TRoot>(Api.Call<TRequest, TRoot> call, Action<enStatusCode> responseDel,
        TRequest requestBody, Action? onBackToTitle = null)
        where TRequest : class, IMessage, new() where TRoot : Api.Root, new() =>
            Request(call.Type, responseDel, requestBody, onBackToTitle);

    public static void Request(Api.Call call, Action<enStatusCode> responseDel) => Request(call.Type, responseDel);

    /// <summary>A callback that goes on after a success. Any other status leads back to the title.</summary>
    public static Action<enStatusCode> OnSuccess(Action? onSuccess) => status =>
    {
        if (status == enStatusCode.OK) onSuccess?.Invoke();
        else Client.Screens?.OpenTop(status);
    };

    /// <summary>
    /// A callback that goes on after a success, unless the page has gone by then. Any other status leads back to the
    /// title.
    /// </summary>
    public static Action<enStatusCode> OnSuccess(Component page, Action onSuccess) =>
        IfPageIsOpen(page, OnSuccess(onSuccess));

    /// <summary>Ignores an answer that comes after the page has gone.</summary>
    public static Action<enStatusCode> IfPageIsOpen(Component page, Action<enStatusCode> onAnswer) => status =>
    {
        if (!page.IsDiscarded) onAnswer(status);
    };

    /// <summary>A callback that goes on with the answer. An error or an empty answer leads back to the title.</summary>
    public static Action<enStatusCode> OnSuccess<TBody>(Api.Call<Api.Root<TBody>> call, Action<TBody> onAnswer)
        where TBody : class, IMessage, new() => status =>
        {
            if (status != enStatusCode.OK) Client.Screens?.OpenTop(status);
            else if (DataStore.Last(call)?.body is { } answer) onAnswer(answer);
            else Client.Screens?.OpenTop(enStatusCode.ClientParseError);
        };

    /// <summary>Sends a call for a caller that handles every outcome itself.</summary>
    public static void RequestNoErrorSupport(enApiType apiType,
        Action<enStatusCode> responseDel, IMessage? requestBody = null)
    {
        var client = Client;
        BlockTouches(client);
        client.Request(apiType, status =>
        {
            client.Screens?.SetConnecting(false);
            responseDel(status);
        }, requestBody);
    }

    /// <summary>Reads a date as the server writes it, in the server's time zone.</summary>
    public static DateTime StringToDate(string text) =>
        DateTime.Parse(text.Replace('-', '/'), CultureInfo.InvariantCulture);

    /// <summary>
    /// Reads when something ends. Null if the end is over a year away, as no page shows an end so late.
    /// </summary>
    public static DateTime? ReadEndDate(string? text)
    {
        if (text == null) return null;
        var endDate = StringToDate(text);
        return endDate < AppUser.Date.AddYears(1) ? endDate : null;
    }

    /// <summary>Writes a date as the server does.</summary>
    public static string DateToString(DateTime date) =>
        date.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    public static DateTime LastRequestDate() => StringToDate(Client.DataStoreReader.LatestExecuteDate);

    static void BlockTouches(ApiCommManager client, Action? beforeBlocking = null)
    {
        // All calls in the queue share one hold on the overlay, so the hold of an earlier call is released first.
        if (client.Screens is { IsConnecting: true } screens)
        {
            App.Assert("通信中に通信リクエストを行いました.");
            screens.SetConnecting(false);
        }
        beforeBlocking?.Invoke();
        client.Screens?.SetConnecting(true);
    }

    static void HandleStatus(ApiCommManager client, enApiType apiType, enStatusCode status,
        Action<enStatusCode> responseDel, Action? onBackToTitle)
    {
        if (DataStore.IsFromServer((int)status) && client.DataStoreReader.LatestExecuteDate is { Length: > 0 } date)
            client.AppUser?.SaveServerTime(date);
        // The server has no player for this account, so what belonged to the last player is forgotten. Before anybody
        // has signed in, the answer says nothing about that player.
        if (status == enStatusCode.RequiredPlayerInfo && client.IsSignedIn) client.AppUser?.ForgetLastAccount();
        if (status == enStatusCode.DateChanged) AppGlobalManager.SetInt(SysString.MYPAGE_NOTIFICATION_KEY, 0);

        client.Screens?.SetConnecting(false);
        if (status == enStatusCode.ServiceUnavailable) client.Screens?.SetUnavailable(true);

        if (s_networkFailures.Contains(status))
        {
            var serverAddresses = ApiType.ServerAddresses;
            client.Screens?.OpenTop(enStatusCode.PhysicalError_RequestProcessingTimedOut,
                serverAddresses.CleanErrNo, "Error:" + serverAddresses.ErrNo);
        }
        else if (s_fatalStatuses.Contains(status))
        {
            client.Screens?.OpenTop(status, () =>
            {
                client.Screens?.SetUnavailable(false);
                // Without logging out, the title would log in at once and take the account back from the other device.
                if (status == enStatusCode.InvalidSignature) client.Account?.SdkLogout();
            });
        }
        // When the player has given a call up, the game returns to the title instead of telling the caller.
        else if (status != enStatusCode.PhysicalError_RequestAborted)
        {
            if (status == enStatusCode.OK)
                foreach (var hook in client.Hooks.Values) hook.AfterRequest(apiType);
            responseDel(status);
            return;
        }
        onBackToTitle?.Invoke();
    }
}
