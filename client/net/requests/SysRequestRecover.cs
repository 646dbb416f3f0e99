namespace Quorel.Net.Requests;

/// <summary>Uses an item or jewels. Who wants to show the values of before notes them first.</summary>
public static class SysRequestRecover
{
    /// <param name="recoverType">1 for an item, 2 for jewels.</param>
    /// <param name="id">The item; null for jewels.</param>
    public static void Lp(int recoverType, int? id, int count, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopLp, callback, new Api.Shop.Lp.Request.Main { consume_type = recoverType, id = id, count = count });

    /// <inheritdoc cref="Lp"/>
    public static void Sp(int recoverType, int? id, int count, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopSp, callback, new Api.Shop.Sp.Request.Main { consume_type = recoverType, id = id, count = count });

    /// <param name="id">The item. Without one the server refuses.</param>
    public static void Exp(int recoverType, int? id, int count, Action<enStatusCode> callback)
    {
        App.Assert(id != null, " Expアイテムがnullの為、通信ができません");
        SysRequest.Request(enApiType.ShopExp, callback, new Api.Shop.Exp.Request.Main { consume_type = recoverType, id = id ?? 0, count = count });
    }
}
