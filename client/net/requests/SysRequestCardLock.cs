namespace Quorel.Net.Requests;

public static class SysRequestCardLock
{
    public static void Lock(long cardNo, int favoriteFlag, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.CardLock, callback,
            new Api.Card.Lock.Request.Main { card_no = cardNo, favorite_flag = favoriteFlag });
}
