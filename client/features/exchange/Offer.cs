namespace Quorel.Features.Exchange;

/// <summary>One thing on offer, and how often the player can have it now.</summary>
public sealed record Offer(MExchangeObject Row)
{
    public ItemEventInfoObject[] Costs => Row.from?.item_event_info ?? [];
    public ItemEventInfoObject Reward { get; } = Row.to?.item_event_info?.FirstOrDefault() ?? new();

    /// <summary>The name of the reward, with its number if there is more than one: "Coins ×300".</summary>
    public string NameWith(SysString.CardNameType cardNameType) =>
        SysString.GetRewardItem(Reward.type, Reward.option_id, cardNameType, SysString.TitleNameType.OneLine)
            + (Reward.num > 1 ? " " + SysString.GetRewardCount(Reward.type, Reward.num, Reward.option_id) : "");

    /// <summary>What the reward is good for, or what is said in a voice set; for a card, the card's own name.</summary>
    public string Info => ((Sys.ItemType)Reward.type switch
    {
        Sys.ItemType.Card => SysString.GetCardName_bracket(Reward.option_id ?? 0).Trim(),
        Sys.ItemType.VoiceSet => SysString.GetD_VoiceText((int)Row.exchange_explanation_id),
        _ => SysString.GetItemText((int)Row.exchange_explanation_id),
    })?.Replace('\n', ' ') ?? "";

    /// <summary>The year of the game in which a set of voices was new.</summary>
    public static string YearOf(int voiceSet) => SysMaster.GetVoiceObjectList(voiceSet) is [{ op_date: { } date }, ..]
        ? Common.Year0.Text(Sys.GetYearCount(SysRequest.StringToDate(date))) : "";

    /// <summary>How often the player can still take the offer; null when there is no limit.</summary>
    public int? RemainingCount =>
        Row.max_count == 0
            ? null
            : Math.Max(0, Row.max_count - (SysUser.GetExchangeObject(Row.exchange_id)?.get_count ?? 0));

    /// <summary>When the offer ends; null when it stays.</summary>
    public DateTime? End =>
        Row.exchange_type == (int)AppSceneExchange.LimitType_Ex.Limited ? SysRequest.StringToDate(Row.ed_date!) : null;

    /// <summary>How often the player can still take the offer, in words.</summary>
    public string RemainingText => RemainingCount switch
    {
        null => Ec_InfoSet04.Text(),
        0 => Ec_InfoSet03.Text(),
        { } count => Ec_InfoSet02.Text(count),
    };

    /// <summary>How often the player can pay all costs.</summary>
    public int AffordableCount => Costs.Select(CountAffordable).DefaultIfEmpty(0).Min();

    static int CountAffordable(ItemEventInfoObject cost) =>
        cost.num == 0 ? int.MaxValue : SysUser.GetRewardItemCount(cost.type, cost.option_id) / cost.num;

    public int MaxCount => Math.Min(AffordableCount, RemainingCount ?? int.MaxValue);

    /// <summary>
    /// Whether the player has too few pearls. A part of the price may have to be paid with pearls that were bought.
    /// </summary>
    public bool LacksPearls(int count)
    {
        int paidPearls = GetPrice(Sys.ItemType.PaidDiamomd);
        return SysUser.DiamondCount < GetPrice(Sys.ItemType.FreeDiamond) + paidPearls
            || SysUser.User.u_status?.diamond_purchase < paidPearls;

        int GetPrice(Sys.ItemType type) =>
            Costs.Where(cost => cost.type == (int)type).Sum(static cost => cost.num) * count;
    }

    public static List<Offer> All(AppSceneExchange.TabType_Ex tab) =>
        [.. (SysMaster.Instance.m_exchange ?? [])
            .Where(row => row.exchange_category == (int)tab && !Sys.IsOverDate(row.ed_date))
            .OrderBy(static row => row.sort_no).Select(static row => new Offer(row))];

    public static string TimeText(TimeSpan remainingTime) =>
        remainingTime.Days > 0
            ? Ec_InfoSet01.Text(remainingTime.Days, SysString.UnitDay)
            : TimeLeft.HoursAndMinutes(remainingTime);
}
