/*
 * Yields one text for each fault in the rewards, occasions, drops and titles of the master and
 * world tables. All first follows every reward that Rewards finds by reflection, notes its type
 * and asks TableChecks whether its thing exists. It then compares s_reward with the occasions in
 * both directions, through IsRewardLookedUp and NumbersThatNeedReward, and ends with tables whose
 * rows may hold only so many rewards. All is an iterator, so a check runs only when its caller
 * reads that far.
 */
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Rules;
using Quorel.Rules.World;
using ItemType = Quorel.Core.Sys.ItemType;

namespace Quorel.Content.World;

/// <summary>Checks that all rewards exist and can be shown, and that every occasion has its own.</summary>
public static class RewardChecks
{
    internal static IEnumerable<string> All(WorldSource world, TableChecks tables)
    {
        var (master, worldData) = (world.Master, world.Data);
        // Prices count here too, because Rewards returns them with the rewards. The loop below
        // must have finished before this set is compared with the known words.
        var givenTypes = new HashSet<ItemType>();
        // A second row with the same item_id makes ToDictionary throw, so that isn't reported as a
        // text.
        var categories = master.m_item!.ToDictionary(item => item.item_id, item => item.item_category);
        foreach (var (where, reward) in Rewards(master).Concat(Rewards(worldData)))
        {
            var itemType = (ItemType)reward.type;
            givenTypes.Add(itemType);
            // A reward without an id has no row to look for. Its type is noted before this line,
            // or types such as coins would be reported as never given.
            if (reward.option_id is not { } thingId) continue;
            // The id is looked up in a table that depends on the type. Both training card types
            // carry the number of an event, and a type not named here counts as an item.
            var table = itemType switch
            {
                ItemType.Card => "m_card",
                ItemType.Music => "m_music",
                ItemType.Title => "m_title",
                ItemType.VoiceSet => "m_voice_package",
                ItemType.TrainingCardTicket or ItemType.TrainingCard => "m_event",
                _ => "m_item",
            };
            // The category is read only after the row was found, so a missing thing gives one
            // fault. The type must lie as far above ConsumeItem as the category lies above
            // Consume: category Consume + 2 wants type ConsumeItem + 2.
            if (!tables.HasRow(table, column: null, thingId)) yield return $"{where}: no {thingId} in {table}";
            else if (itemType >= ItemType.ConsumeItem && TypeOfCategory(categories[thingId]) != itemType)
                yield return $"{where}: thing {thingId} is of category {categories[thingId]}";
        }
        // Except returns each type once, even if several words stand for it.
        foreach (var missingType in RewardWords.TypesByWord.Values.Except(givenTypes))
            yield return $"nobody gives a {missingType}";

        var occasions = Enum.GetValues<Occasion>().ToDictionary(RewardRow.ToNameInTables);
        // First direction: each row must have a known occasion and a number that this occasion
        // asks for. A misspelt occasion gives only the first of the two faults.
        foreach (var row in worldData.s_reward!)
            if (!occasions.TryGetValue(row.when!, out var occasion))
                yield return $"s_reward: no occasion is called {row.when}";
            else if (!IsRewardLookedUp(master, occasion, row.OnlyFor))
                yield return $"s_reward: {row.when} never asks for {(object?)row.OnlyFor ?? "nothing"}";
        // Second direction: each needed number must have its row. A null number is met by a row
        // without OnlyFor, since two nulls are equal here, and TrimEnd removes the space that a
        // null leaves in the text.
        foreach (var (when, occasion) in occasions)
            foreach (int? numberThatNeedsReward in NumbersThatNeedReward(master, occasion))
                if (!worldData.s_reward!.Any(row => row.when == when && row.OnlyFor == numberThatNeedsReward))
                    yield return $"s_reward: nothing for {$"{when} {numberThatNeedsReward}".TrimEnd()}";

        foreach (var drop in worldData.s_drop!.Where(static drop => drop.from is not ("lesson" or "show" or "tipping")))
            yield return $"s_drop: nobody finds anything in \"{drop.from}\"";
        string?[] deeds = [.. Enum.GetValues<Deed>().Select(RewardRow.ToNameInTables), "register",
            "read", "hour", "event"];
        foreach (var title in worldData.s_title!.Where(title => !deeds.Contains(title.when)))
            yield return $"s_title: title {title.title_id} comes with no \"{title.when}\"";

        // RewardCount gives 0 for a missing reward, so an empty cell is a fault here as well as
        // two rewards.
        foreach (var row in master.m_event_point_reward!)
            if (RewardCount(row.reward) != 1)
                yield return $"m_event_point_reward {row.event_id} {row.event_point_reward_id}: "
                    + "the game shows exactly one reward";
        foreach (var row in master.m_event_point_loop_reward!)
            if (RewardCount(row.reward) != 1)
                yield return $"m_event_point_loop_reward {row.event_id}: one reward is shown";
        // Six rewards pass; none or seven don't.
        foreach (var row in master.m_event_ranking_reward!)
            if (RewardCount(row.reward) is 0 or > 6)
                yield return $"m_event_ranking_reward {row.event_id} {row.event_ranking_reward_id}: "
                    + "one to six rewards are shown";
        // Unlike the tables above, a title may come without a reward.
        foreach (var row in master.m_title!)
            if (RewardCount(row.reward) > 1) yield return $"m_title {row.title_id}: one reward is shown";
        // The list pattern matches only a list of exactly one thing, so a missing reward, an empty
        // list and two things are all faults. A rarity left out in the cell is read as 0 by
        // Rewards.Read and fails the range. The type is tested only once the pattern has matched.
        foreach (var row in master.m_event_pebbpon_sheet!)
            if (row.reward?.item_event_info is not [{ option2_id: >= 1 and <= 4 } thing] // option2_id is the rarity
                || (ItemType)thing.type is ItemType.Music or ItemType.EventStory)
                yield return $"m_event_pebbpon_sheet {row.event_id} {row.pebbpon_type} {row.pebbpon_id}: "
                    + "a capsule holds one thing with its rarity, no song or story";
    }

    /// <summary>Returns the reward type of the items of a category.</summary>
    internal static ItemType TypeOfCategory(int category) =>
        ItemType.ConsumeItem + (category - (int)Core.Sys.ItemCategory.Consume);

    /// <summary>
    /// Whether the game ever looks up the rewards of an occasion. Single ranks and products may have rewards, but
    /// needn't.
    /// </summary>
    static bool IsRewardLookedUp(MasterObject master, Occasion occasion, int? number) => occasion switch
    {
        Occasion.Rank when number != null => master.m_player_rank!.Any(row => row.player_rank == number),
        Occasion.Product => master.m_product!.Any(row => row.product_id == number),
        _ => NumbersThatNeedReward(master, occasion).Contains(number),
    };

    /// <summary>
    /// Returns the numbers for which an occasion must have a reward: each closeness, each camp, or null where there is
    /// no number.
    /// </summary>
    static IEnumerable<int?> NumbersThatNeedReward(MasterObject master, Occasion occasion) => occasion switch
    {
        Occasion.Learning => LessonRules.StoryCloseness.Select(static closeness => (int?)closeness),
        Occasion.CampEnd => master.m_event!.Where(static row => row.training_card_id != null)
            .Select(static row => (int?)row.event_id),
        Occasion.Product => [],
        _ => [null],
    };

    static int RewardCount(ItemEventInfoRootObject? reward) => reward?.item_event_info?.Length ?? 0;

    /// <summary>
    /// Returns all rewards in the tables of an object, and with them the prices, which are written alike.
    /// </summary>
    public static IEnumerable<(string TableCell, ItemEventInfoObject Reward)> Rewards(object owner) =>
        from table in owner.GetType().GetFields()
        where table.FieldType.IsArray
        from row in ((Array?)table.GetValue(owner) ?? Array.Empty<object>()).Cast<object>()
        from field in row.GetType().GetFields()
        where field.FieldType == typeof(ItemEventInfoRootObject)
        from reward in ((ItemEventInfoRootObject?)field.GetValue(row))?.item_event_info ?? []
        select ($"{table.Name} {row.GetType().GetFields()[0].GetValue(row)} {field.Name}", reward);
}
