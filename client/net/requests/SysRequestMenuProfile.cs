/*
 * Changes the player's profile. Each public method fills one field of the same request type, and
 * Send passes it on through PlayerUpdate, so several changes need several calls.
 */
using Request = Comm.Core.Api.Player.Update.Request.Main;

namespace Quorel.Net.Requests;

/// <summary>Changes one line of the player's profile; what is not set stays as it is.</summary>
public static class SysRequestMenuProfile
{
    public static void ProfileUserName(string userName, Action<enStatusCode> callback) =>
        Send(new() { player_name = userName }, callback);
    public static void ProfileHeroineName(string heroineName, Action<enStatusCode> callback) =>
        Send(new() { heroine_name = heroineName }, callback);
    public static void ProfileCommentName(string comment, Action<enStatusCode> callback) =>
        Send(new() { self_introduction = comment }, callback);
    /// <summary>
    /// The text is sent as given, so the caller has to bring it into the form the server expects.
    /// </summary>
    public static void UpdateBirthday(string birthday, Action<enStatusCode> callback) =>
        Send(new() { birthday = birthday }, callback);

    static void Send(Request profile, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.PlayerUpdate, callback, profile);
}
