/*
 * Translates reward words into ItemType numbers through one read-only table; PaidDiamomd is the
 * only ItemType without a word.
 */
using ItemType = Quorel.Core.Sys.ItemType;

namespace Quorel.Rules;

/// <summary>The words by which tables and plays name the kinds of rewards.</summary>
public static class RewardWords
{
    /// <summary>
    /// Keys match by exact case, so "Coin" isn't found, and the indexer throws on an unknown word.
    /// No two words share a type.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, ItemType> TypesByWord = new Dictionary<string, ItemType>
    {
        ["pearl"] = ItemType.FreeDiamond, ["coin"] = ItemType.Coin, ["posy"] = ItemType.FriendPoint,
        ["cheer"] = ItemType.VotePoint,
        ["card"] = ItemType.Card, ["song"] = ItemType.Music, ["story"] = ItemType.EventStory,
        ["title"] = ItemType.Title,
        ["voices"] = ItemType.VoiceSet, ["ticket"] = ItemType.TrainingCardTicket, ["guest"] = ItemType.TrainingCard,
        ["food"] = ItemType.ConsumeItem, ["prop"] = ItemType.TrainingItem, ["thing"] = ItemType.OthersItem,
    };
}
