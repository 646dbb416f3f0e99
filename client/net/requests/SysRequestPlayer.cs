/*
 * Registers a new player under the two chosen names, and passes a changed birthday on to
 * SysRequestMenuProfile.
 */
namespace Quorel.Net.Requests;

public static class SysRequestPlayer
{
    /// <summary>
    /// Without a manager or an account, channel_uname is null and the request still goes out.
    /// </summary>
    public static void Register(string playerName, string heroineName, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.PlayerRegister, callback, new()
        {
            player_name = playerName, heroine_name = heroineName,
            channel_uname = ApiCommManager.Instance?.Account?.Name
        });

    [ForPatches] public static void Update(string birthday, Action<enStatusCode> callback) =>
        SysRequestMenuProfile.UpdateBirthday(birthday, callback);
}
