using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>The list of the coaches that the player can use up for a level-up.</summary>
public sealed class MemberLevelUpData : CommonCamScrollView
{
    public void OnStart(List<int> cards) =>
        OnStart(SysPath.Prefab.UI.Member.Path_Member_LevelUp_Item, cards, MemberManager.TagName);
}
