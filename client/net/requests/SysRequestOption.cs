namespace Quorel.Net.Requests;

public static class SysRequestOption
{
    public static void Update(int autoCardLockBit, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.OptionUpdate, callback,
            new Api.Option.Update.Request.Main { auto_card_lock_bit = autoCardLockBit });
}
