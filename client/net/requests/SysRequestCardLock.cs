/*
 * Sends a card's number together with the favorite_flag that the caller wants it to have.
 */
namespace Quorel.Net.Requests;

public static class SysRequestCardLock
{
    public static void Lock(long cardNo, int favoriteFlag, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.CardLock, callback, new() { card_no = cardNo, favorite_flag = favoriteFlag });
}
