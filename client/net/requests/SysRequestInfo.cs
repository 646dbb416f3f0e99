/*
 * Sends the Info calls. Basic and Low act on the answer before they call back, so that the
 * callback already finds the client up to date; the others pass the status straight on.
 */
namespace Quorel.Net.Requests;

/// <summary>The calls that bring the master data and the player's data.</summary>
public static class SysRequestInfo
{
    public static void Config(Action<enStatusCode> callback) => SysRequest.Request(Calls.InfoConfig, callback);

    public static void Basic(Action<enStatusCode> callback) => SysRequest.Request(Calls.InfoBasic, status =>
    {
        // Only these two statuses say whether player info is still required. After another one,
        // such as a failed connection, the flag keeps its value.
        if (ApiCommManager.Instance?.AppUser is { } appUser
            && status is enStatusCode.OK or enStatusCode.RequiredPlayerInfo)
            appUser.IsRequiredPlayerInfo = status == enStatusCode.RequiredPlayerInfo;
        callback(status);
    });

    public static void Low(Action<enStatusCode> callback) => SysRequest.Request(Calls.InfoLow, status =>
    {
        if (status == enStatusCode.OK && ApiCommManager.Instance is { } client)
        {
            client.AppUser?.LocalPush_lp();
            // The shop is set up from the products in the master data, so it is left alone while
            // that table is null or empty.
            if (client.DataStoreReader.masterData.m_product is { Length: > 0 }) client.Account?.InitializePurchasing();
        }
        callback(status);
    });

    public static void Event(Action<enStatusCode> callback) => SysRequest.Request(Calls.InfoEvent, callback);

    /// <param name="allLists">1 for all lists of friends, 0 for the guests alone.</param>
    public static void Friend(int allLists, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.InfoFriend, callback, new() { all_flag = allLists });
}
