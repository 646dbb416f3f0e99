/*
 * Maps item types to reward groups and builds a summary text from them. GetRewardAll groups its
 * rewards with GetRewardGroup, which the present filter also uses to find a present's kind, so a
 * changed mapping alters both the summary and the filter.
 */
namespace Quorel.Features.Present;

/// <summary>Sorts presents into groups, and names the groups.</summary>
public static class PresentString
{
    public enum RewardGroup { Diamond = 1, Coin, FriendPoint, Card, VotePoint, Item }

    /// <summary>
    /// Types without an arm of their own land in Item, so an unknown number gives a group instead
    /// of an exception.
    /// </summary>
    public static RewardGroup GetRewardGroup(int itemType) => (Sys.ItemType)itemType switch
    {
        Sys.ItemType.FreeDiamond => RewardGroup.Diamond,
        Sys.ItemType.Coin => RewardGroup.Coin,
        Sys.ItemType.FriendPoint => RewardGroup.FriendPoint,
        Sys.ItemType.Card or Sys.ItemType.TrainingCard => RewardGroup.Card,
        Sys.ItemType.VotePoint => RewardGroup.VotePoint,
        _ => RewardGroup.Item,
    };

    /// <summary>A line for each group with its sum, in the order in which the groups came.</summary>
    public static string GetRewardAll(IEnumerable<ItemEventInfoObject> rewards) =>
        string.Join('\n', rewards.GroupBy(static reward => GetRewardGroup(reward.type)).Select(static group =>
        {
            var (name, unit) = group.Key switch
            {
                RewardGroup.Diamond => (Common.FreeDiamond, Common.UnitPiece),
                RewardGroup.Coin => (Common.Coin, Common.UnitSheet),
                RewardGroup.FriendPoint => (Common.FriendPoint, Common.UnitPt),
                RewardGroup.Card => (Common.Card, Common.UnitSheet),
                RewardGroup.VotePoint => (Common.YellPt_01, Common.UnitPt),
                _ => (Common.Item, Common.UnitPiece),
            };
            // Types that share a group share a line: a Card with num 1 and a TrainingCard with num
            // 2 give one line with the sum 3.
            return Pr_Dialog_Text03.Text(SysString.GetCommon(name),
                SysString.CreateSeparatedString(group.Sum(static reward => reward.num)), SysString.GetCommon(unit));
        }));
}
