using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>The coaches in the larder, from whom those are chosen who shall help.</summary>
public sealed class MemberLevelUpData : CommonCamScrollView
{
    public void OnStart(List<int> cards) =>
        OnStart(SysPath.Prefab.UI.Member.Path_Member_LevelUp_Item, cards, MemberManager.TagName);
}
