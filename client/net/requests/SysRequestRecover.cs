using Quorel.Features.Shop;

namespace Quorel.Net.Requests;

/// <summary>Uses up an item or jewels.</summary>
public static class SysRequestRecover
{
    public static void Lp(UseItemInfo m_item, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.ShopLp, callback,
            new Api.Shop.Lp.Request.Main
            {
                consume_type = (int)m_item.recoverType, id = m_item.ID, count = m_item.count
            });

    /// <summary>Notes what the player has before, for the dialog that tells of the result.</summary>
    public static void Sp(UseItemInfo m_item, Action<enStatusCode> callback)
    {
        if (UIDialogRecoverManager.Instance is { } manager)
            (manager.TempSpValue, manager.TempDiamondValue) = (AppUser.Sp, SysUser.DiamondCount);
        SysRequest.Request(enApiType.ShopSp, callback,
            new Api.Shop.Sp.Request.Main
            {
                consume_type = (int)m_item.recoverType, id = m_item.ID, count = m_item.count
            });
    }

    /// <summary>Only items bring experience; without one the server refuses.</summary>
    public static void Exp(UseItemInfo m_item, Action<enStatusCode> callback)
    {
        App.Assert(m_item.ID != null, " Expアイテムがnullの為、通信ができません");
        SysRequest.Request(enApiType.ShopExp, callback,
            new Api.Shop.Exp.Request.Main
            {
                consume_type = (int)m_item.recoverType, id = m_item.ID ?? 0, count = m_item.count
            });
    }
}
