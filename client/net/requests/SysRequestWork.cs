namespace Quorel.Net.Requests;

public static class SysRequestWork
{
    public static void Deck(long[] cardNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.WorkDeck, callback,
            new Api.Work.Deck.Request.Main { card_no_1 = cardNoList[0], card_no_2 = cardNoList[1] });

    public static void Start(int areaId, int spotId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.WorkStart, callback,
            new Api.Work.Start.Request.Main { workarea_id = areaId, workspot_id = spotId });

    public static void End(string hash, int areaId, int spotId, int coin, int itemCount,
        Action<enStatusCode> callback) => SysRequest.Request(enApiType.WorkEnd, callback, new Api.Work.End.Request.Main
        {
            hash = hash, workarea_id = areaId, workspot_id = spotId, get_coin = coin, get_item_count = itemCount,
        });
}
