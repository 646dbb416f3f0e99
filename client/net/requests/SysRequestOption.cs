/*
 * Saves the automatic card lock, whose choices share one number.
 */
namespace Quorel.Net.Requests;

public static class SysRequestOption
{
    public static void Update(int autoCardLockBit, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.OptionUpdate, callback, new() { auto_card_lock_bit = autoCardLockBit });
}
