namespace Quorel.Features.Menu;

/// <summary>A title, and whether the player has it, has received its reward, and wears it now.</summary>
public sealed record MenuTitleListData(MTitleObject Row)
{
    public int Id => Row.title_id;
    public string Name => SysString.GetD_Title(Row.title_name_id) ?? "";
    public string HowToEarn => SysString.GetD_TitleText(Row.get_explanation_id) ?? "";
    public ItemEventInfoObject? Reward => Row.reward?.item_event_info?.FirstOrDefault();
    public string RewardLine =>
        Reward is { num: > 0 } reward
            ? SysString.GetReward(reward.type, reward.num, reward.option_id).Replace('\n', ' ')
            : "-";

    public bool IsOwned => SysUser.GetTitleObject(Id) != null;
    public bool IsWornInFirstPlace => SysUser.Instance.title_id == Id;
    public bool IsWornInSecondPlace => SysUser.Instance.title_id2 == Id;

    /// <summary>Whether the title's reward was received. Only then can the title be worn.</summary>
    public bool IsReceived => SysUser.GetTitleObject(Id) is { receipt_flag: > 0 };

    /// <summary>The path of the title's picture; the common plate for a title that the player doesn't have.</summary>
    public string Picture => SysPath.GetTitle(IsOwned ? Id : 0);
}

/// <summary>All titles that the game has, by kind.</summary>
public sealed class MenuTitleListDataManager
{
    readonly ILookup<int, MenuTitleListData> m_titles = (SysMaster.Instance.m_title ?? [])
        .Select(static row => new MenuTitleListData(row)).ToLookup(static title => title.Row.title_type);

    public IReadOnlyList<MenuTitleListData> this[Sys.TitleType type] => [.. m_titles[(int)type]];

    public int OpenCount(Sys.TitleType type) => m_titles[(int)type].Count(static title => title.IsOwned);

    /// <summary>Returns how many titles of a kind have a reward that waits to be received.</summary>
    public int RewardCount(Sys.TitleType type) =>
        m_titles[(int)type].Count(static title => title.IsOwned && !title.IsReceived);
}
