/*
 * Turns the text of a table cell into the reward object of the game's tables. Read splits the cell
 * at ", ", matches each part with RewardPattern and finds its type in RewardWords. Faults go to
 * the callback and reading goes on, so one cell can report several.
 */
using System.Text.RegularExpressions;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Rules;
using ItemType = Quorel.Core.Sys.ItemType;

namespace Quorel.Content.World;

/// <summary>
/// Reads "500 coin, 3 food 4, 1 card 37 /4": number, kind, id and, behind a capsule's reward, its rarity.
/// </summary>
public static partial class Rewards
{
    static readonly ItemType[] s_typesWithoutId =
        [ItemType.FreeDiamond, ItemType.Coin, ItemType.FriendPoint, ItemType.VotePoint, ItemType.EventStory];

    public static ItemEventInfoRootObject? Read(string cell, Action<string> fault)
    {
        if (cell == "") return null;
        var rewards = new List<ItemEventInfoObject>();
        foreach (var part in cell.Split(", "))
        {
            var match = RewardPattern().Match(part);
            if (!match.Success || !RewardWords.TypesByWord.TryGetValue(match.Groups["kind"].Value, out var itemType))
            {
                // The part is left out of the result, whereas one with a wrong id is reported
                // below and still added.
                fault($"no reward: \"{part}\"");
                continue;
            }
            var id = match.Groups["id"];
            bool needsId = !s_typesWithoutId.Contains(itemType);
            if (id.Success != needsId) fault($"\"{part}\": the id is missing or too many");
            rewards.Add(new()
            {
                type = (int)itemType,
                num = int.Parse(match.Groups["num"].Value),
                option_id = id.Success ? int.Parse(id.Value) : null,
                option2_id = match.Groups["rarity"] is { Success: true } rarity ? int.Parse(rarity.Value) : 0,
            });
        }
        return new() { item_event_info = [.. rewards] };
    }

    /// <summary>
    /// "1 card 37 /4" gives num 1, id 37 and rarity 4. A number of 0 or with a leading zero doesn't
    /// match.
    /// </summary>
    [GeneratedRegex(@"^(?<num>[1-9]\d*) (?<kind>\w+)( (?<id>\d+))?( /(?<rarity>\d))?$")]
    private static partial Regex RewardPattern();
}
