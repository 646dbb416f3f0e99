/*
 * Asks for the player's own page, without parameters.
 */
namespace Quorel.Net.Requests;

public static class SysRequestMypage
{
    public static void Mypage(Action<enStatusCode> callback) => SysRequest.Request(Calls.MypageMypage, callback);
}
