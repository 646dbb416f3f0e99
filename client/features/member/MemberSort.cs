/*
 * Picks the saved sort settings and their defaults by the present screen and, for the list screen,
 * by what the list was opened for. The arm for the level-up list has to stay above the general
 * list arm, which would otherwise catch it.
 */
using Quorel.Features.Cards;
using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;

namespace Quorel.Features.Member;

/// <summary>How the list of each of the company's screens is sorted.</summary>
public static class MemberSort
{
    /// <summary>For the present screen.</summary>
    public static SavedSort Current => (AppSceneMember.CurrentJumpType, AppSceneMember.listType) switch
    {
        (Jump.LevelUp, _) => Of("LevelUpPartner", SortType.Rarity),
        (Jump.ParamUp, _) => Of("ParamUp", SortType.SpecialTrainingLevel),
        (Jump.Evolution, _) => Of("BloomPartner", SortType.BloomCount),
        (Jump.List, AppSceneMember.ListType.LevelUp) => Of("LevelUpBase", SortType.Rarity),
        (Jump.List, _) => Of("BloomBase", SortType.BloomCount),
        (Jump.Sale, _) => Of("Sale", SortType.Rarity, OrderType.Ascending),
        (Jump.Storage, _) => Of("Storage", SortType.Rarity),
        _ => Of("List", SortType.Rarity),
    };

    /// <summary>
    /// One name yields three separate keys, such as Member_Sale_SortIndex, so screens with
    /// different names don't share settings. Changing a name points to other keys.
    /// </summary>
    static SavedSort Of(string list, SortType sortType, OrderType orderType = OrderType.Descending) =>
        new($"Member_{list}_SortIndex", $"Member_{list}_OrderIndex", $"Member_{list}_FilterIndex", sortType, orderType);
}
