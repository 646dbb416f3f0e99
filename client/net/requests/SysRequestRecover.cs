using Quorel.Features.Shop;

namespace Quorel.Net.Requests;

/// <summary>Uses items or pearls to refill a stamina or to gain experience.</summary>
public static class SysRequestRecover
{
    public static void Lp(UseItemInfo item, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.ShopLp, callback,
            new() { consume_type = (int)item.recoverType, id = item.ID, count = item.count });

    /// <summary>Refills the stamina for shows, and notes the state before for the dialog with the result.</summary>
    public static void Sp(UseItemInfo item, Action<enStatusCode> callback)
    {
        if (UIDialogRecoverManager.Instance is { } recoverManager)
            (recoverManager.TempSpValue, recoverManager.TempDiamondValue) = (AppUser.Sp, SysUser.DiamondCount);
        SysRequest.Request(Calls.ShopSp, callback,
            new() { consume_type = (int)item.recoverType, id = item.ID, count = item.count });
    }

    /// <summary>Gains experience. Only items bring any, so the server refuses a call without one.</summary>
    public static void Exp(UseItemInfo item, Action<enStatusCode> callback)
    {
        App.Assert(item.ID != null, " Expアイテムがnullの為、通信ができません");
        SysRequest.Request(Calls.ShopExp, callback,
            new() { consume_type = (int)item.recoverType, id = item.ID ?? 0, count = item.count });
    }
}
