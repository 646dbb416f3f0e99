namespace Quorel.Features.Member;

/// <summary>The player's six favourites. They stand on the home page, and side by side in their own screen.</summary>
public sealed class MemberUnitFavorite : MemberUnitPanel
{
    [Authored] CommonButton m_lineup = null!;

    public override Sys.UnitType UnitType => Sys.UnitType.Favorite;
    protected override Sys.DeckVariety UnitCount => Sys.DeckVariety.Favorite;
    protected override string ItemPath => SysPath.Prefab.UI.Member.Path_Member_Unit_Item2;

    protected override void Made() =>
        m_lineup.SetDelegate(static _ => MemberAPIManager.Instance!.DeckFavorite(AppSceneMemberConnectCard.Open));
}
