/*
 * Raises the player's card limit and asks for past purchases, each with one request whose status
 * goes to the callback.
 */
namespace Quorel.Net.Requests;

public static class SysRequestShop
{
    public static void Cardmax(int openCardMaxCount, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ShopCardmax, callback, new() { open_card_max_count = openCardMaxCount });

    /// <summary>Asks for the list of the player's purchases.</summary>
    public static void Support(Action<enStatusCode> callback) => SysRequest.Request(Calls.ShopSupport, callback);
}
