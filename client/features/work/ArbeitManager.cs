namespace Quorel.Features.Work;

/// <summary>Tells the server of a shift, and knows what the server has paid for it.</summary>
public sealed class ArbeitManager : SingletonComponent<ArbeitManager>
{
    static int AreaId => ArbeitDataManager.Instance!.AreaId;

    string m_hash = "";

    /// <summary>The server's answer to the end of the last shift.</summary>
    public Api.Work.End.Response.Main EndAnswer { get; private set; } = new();

    /// <summary>The coins that the player had before the last shift was paid.</summary>
    public int PrevCoin { get; private set; }
    ItemEventInfoObject[] EarnedItems => EndAnswer.work_clear?.item_event_info ?? [];

    /// <param name="onPlaceResting">Called when the place still rests by the server's clock.</param>
    public void ConnectInGameStart(int spotId, Action onSuccess, Action onPlaceResting) =>
        SysRequestWork.Start(AreaId, spotId, status =>
        {
            if (status == enStatusCode.InPreparation)
            {
                onPlaceResting();
                return;
            }
            var handleAnswer = SysRequest.OnSuccess(Calls.WorkStart, answer =>
            {
                m_hash = answer.hash ?? "";
                onSuccess();
            });
            handleAnswer(status);
        });

    /// <summary>Reports the result when time is up, so that a player who leaves during the talk is paid, too.</summary>
    public void ReportResult(int spotId, ArbeitInGame.InGameGet gains) =>
        SysRequestWork.End(m_hash, AreaId, spotId, gains.coin, gains.item, SysRequest.SendLater);

    /// <param name="onRejected">Called when the server doesn't accept the result.</param>
    public void ConnectInGameEnd(int spotId, ArbeitInGame.InGameGet gains, Action onSuccess, Action onRejected)
    {
        PrevCoin = SysUser.CoinCount;
        SysRequestWork.End(m_hash, AreaId, spotId, gains.coin, gains.item, SysRequest.OnSuccess(Calls.WorkEnd, answer =>
        {
            EndAnswer = answer;
            if (answer.injustice_flag == 1) onRejected();
            else onSuccess();
        }));
    }

    /// <summary>What the first shift at a place brings beside its pay.</summary>
    public ItemEventInfoObject[] FirstRewards => EndAnswer.work_first_clear?.item_event_info ?? [];

    /// <summary>Whether some of the reward had no room and was put into the presents.</summary>
    public bool HasRewardInPresents =>
        EndAnswer is { work_clear.over_flag: > 0 } or { work_first_clear.over_flag: > 0 };

    /// <summary>The coins that the shift has brought. If the purse is full they are in the presents.</summary>
    public int GetCoin() => EarnedItems.Where(IsCoin).Sum(static item => item.num);

    /// <summary>The player's coins after the shift, without the reward for the first shift at a place.</summary>
    public int TotalCoin => Math.Min(SysUser.CoinCount, PrevCoin + GetCoin());

    /// <summary>The finds, without the coins.</summary>
    public ItemEventInfoObject[] GetDropItemList() =>
        [.. EarnedItems.Where(static item => !IsCoin(item))];

    static bool IsCoin(ItemEventInfoObject item) => item.type == (int)Sys.ItemType.Coin;
}
