using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Menu;

/// <summary>A title, and what it is to the player at present.</summary>
public sealed record MenuTitleListData(MTitleObject Row)
{
    public int Id => Row.title_id;
    public string Name => SysString.GetD_Title(Row.title_name_id) ?? "";
    public string HowTo => SysString.GetD_TitleText(Row.get_explanation_id) ?? "";
    public ItemEventInfoObject? Reward => Row.reward?.item_event_info?.FirstOrDefault();
    public string RewardLine => Reward is { num: > 0 } reward ? SysString.GetReward(reward.type, reward.num, reward.option_id).Replace('\n', ' ') : "-";

    public bool IsOwned => SysUser.GetTitleObject(Id) != null;
    public bool IsFirst => SysUser.Instance.title_id == Id;
    public bool IsSecond => SysUser.Instance.title_id2 == Id;

    /// <summary>It can only be worn when its reward was received.</summary>
    public bool IsReceived => SysUser.GetTitleObject(Id) is { receipt_flag: > 0 };

    /// <summary>The common plate stands for a title that nobody has seen yet.</summary>
    public string Picture => SysPath.GetTitle(IsOwned ? Id : 0);

    public static MenuTitleListData[] Of(Sys.TitleType type) => [.. (SysMaster.Instance.m_title ?? []).Where(row => row.title_type == (int)type).Select(static row => new MenuTitleListData(row))];
}
