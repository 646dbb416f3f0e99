using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Work;

/// <summary>Tells the server of a shift, and what it has paid for it.</summary>
public sealed class ArbeitManager : SingletonComponent<ArbeitManager>
{
    static int AreaId => ArbeitDataManager.Instance!.AreaId;
    static ItemEventInfoObject[] Paid => SysRequest.Store.WorkEnd?.body?.work_clear?.item_event_info ?? [];

    /// <param name="error">The place still rests: somebody else's clock was quicker.</param>
    public void ConnectInGameStart(int spotId, Action success, Action error) => SysRequestWork.Start(AreaId, spotId, status =>
    {
        if (status == enStatusCode.InPreparation) error();
        else SysRequest.Then(success)(status);
    });

    /// <param name="injustice">The server doesn't believe it.</param>
    public void ConnectInGameEnd(int spotId, ArbeitInGame.InGameGet get, Action success, Action injustice) =>
        SysRequestWork.End(SysRequest.Store.WorkStart!.body!.hash!, AreaId, spotId, get.coin, get.item, SysRequest.Then(() =>
        {
            if (SysRequest.Store.WorkEnd!.body!.injustice_flag == 1) injustice();
            else success();
        }));

    /// <summary>What the player has now, what the shift has added, and what was there before.</summary>
    public int TotalCoin() => SysUser.CoinCount - (SysRequest.Store.WorkEnd?.body?.work_first_clear?.item_event_info ?? []).Where(IsCoin)
        .Sum(static thing => thing.num);
    public int GetCoin() => Paid.FirstOrDefault(IsCoin)?.num ?? 0;
    public int PrevCoin() => TotalCoin() - GetCoin();

    /// <summary>The finds, without the coins.</summary>
    public ItemEventInfoObject[] GetDropItemList() => [.. Paid.Where(static thing => !IsCoin(thing))];

    static bool IsCoin(ItemEventInfoObject thing) => thing.type == (int)Sys.ItemType.Coin;
}
