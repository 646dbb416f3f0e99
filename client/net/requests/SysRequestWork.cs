/*
 * Sets the pair of cards that work, and starts and ends a job at a spot. The callback gets each
 * status.
 */
namespace Quorel.Net.Requests;

public static class SysRequestWork
{
    /// <summary>
    /// Uses the first two entries only. A shorter array throws before the request is made.
    /// </summary>
    public static void Deck(long[] cardNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.WorkDeck, callback, new() { card_no_1 = cardNoList[0], card_no_2 = cardNoList[1] });

    public static void Start(int areaId, int spotId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.WorkStart, callback, new() { workarea_id = areaId, workspot_id = spotId });

    /// <summary>
    /// The coins and the item count come from the caller, together with the hash; nothing is
    /// calculated here.
    /// </summary>
    public static void End(string hash, int areaId, int spotId, int coin, int itemCount,
        Action<enStatusCode> callback) => SysRequest.Request(Calls.WorkEnd, callback, new()
        {
            hash = hash, workarea_id = areaId, workspot_id = spotId, get_coin = coin, get_item_count = itemCount
        });
}
