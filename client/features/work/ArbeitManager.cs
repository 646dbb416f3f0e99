namespace Quorel.Features.Work;

/// <summary>Tells the server of a shift, and what it has paid for it.</summary>
public sealed class ArbeitManager : SingletonComponent<ArbeitManager>
{
    static int AreaId => ArbeitDataManager.Instance!.AreaId;

    string m_hash = "";

    /// <summary>What the last shift has brought.</summary>
    public Api.Work.End.Response.Main Paid { get; private set; } = new();

    /// <summary>The coins that the player had before it.</summary>
    public int PrevCoin { get; private set; }
    ItemEventInfoObject[] Earned => Paid.work_clear?.item_event_info ?? [];

    /// <param name="error">The place still rests: somebody else's clock was quicker.</param>
    public void ConnectInGameStart(int spotId, Action success, Action error) =>
        SysRequestWork.Start(AreaId, spotId, status =>
        {
            if (status == enStatusCode.InPreparation) error();
            else SysRequest.Then(Calls.WorkStart, answer =>
            {
                m_hash = answer.hash ?? "";
                success();
            })(status);
        });

    /// <summary>Time is up. Whoever closes the game while the two still talk is paid when he comes back.</summary>
    public void Earn(int spotId, ArbeitInGame.InGameGet get) =>
        SysRequestWork.End(m_hash, AreaId, spotId, get.coin, get.item, SysRequest.Later);

    /// <param name="injustice">The server doesn't believe it.</param>
    public void ConnectInGameEnd(int spotId, ArbeitInGame.InGameGet get, Action success, Action injustice)
    {
        PrevCoin = SysUser.CoinCount;
        SysRequestWork.End(m_hash, AreaId, spotId, get.coin, get.item, SysRequest.Then(Calls.WorkEnd, answer =>
        {
            Paid = answer;
            if (answer.injustice_flag == 1) injustice();
            else success();
        }));
    }

    /// <summary>What the first shift at a place brings beside its pay.</summary>
    public ItemEventInfoObject[] First => Paid.work_first_clear?.item_event_info ?? [];

    /// <summary>Something had no room, and lies in the presents.</summary>
    public bool HasLeftOver => Paid is { work_clear.over_flag: > 0 } or { work_first_clear.over_flag: > 0 };

    /// <summary>What the shift has brought; for a full purse it lies in the presents.</summary>
    public int GetCoin() => Earned.Where(IsCoin).Sum(static thing => thing.num);

    /// <summary>The player's coins after the shift, without what its first time brings.</summary>
    public int TotalCoin => Math.Min(SysUser.CoinCount, PrevCoin + GetCoin());

    /// <summary>The finds, without the coins.</summary>
    public ItemEventInfoObject[] GetDropItemList() =>
        [.. Earned.Where(static thing => !IsCoin(thing))];

    static bool IsCoin(ItemEventInfoObject thing) => thing.type == (int)Sys.ItemType.Coin;
}
