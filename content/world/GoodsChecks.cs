/*
 * Collects all goods that the world gives as pairs of type and id, and sets them against prices
 * and against the tables of items, cards, songs, voices and titles. `All` must fill `givenGoods`
 * and `prices` first, as the later loops look things up in them. `TicketPrices` and `LoginGoods`
 * find their columns by field name through reflection, so renaming a field can silently change
 * what counts. The last two steps stand apart: they look for exchanges that gain something and for
 * ranks that cost less than the one before.
 */
using System.Reflection;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Rules;
using Quorel.Rules.World;
using Goods = (Quorel.Core.Sys.ItemType Type, int Id);
using ItemType = Quorel.Core.Sys.ItemType;

namespace Quorel.Content.World;

/// <summary>
/// Compares what the world gives with what it takes: all that costs something can be had, and all that is given is of
/// use.
/// </summary>
static class GoodsChecks
{
    /// <summary>Columns that are written like rewards, and are prices.</summary>
    static readonly string[] s_priceColumns = ["from", "specialtraining1", "specialtraining2", "specialtraining3"];

    public static IEnumerable<string> All(WorldSource world)
    {
        var (master, worldData) = (world.Master, world.Data);
        // Rewards and prices come out of the same columns and are told apart by `IsPrice`, so the
        // list is read twice.
        var columns = RewardChecks.Rewards(master).Concat(RewardChecks.Rewards(worldData)).ToList();
        // Without this filter a price would count as a source of the very thing it asks for.
        var rewards = columns.Where(static one => !IsPrice(one.TableCell));
        // Some draws cost tickets that they sell themselves. Tickets, letters and brass buttons are "others": neither
        // food nor props.
        var soldGoods = master.m_scout!.Where(static draw => draw.purchase_consume > 0)
            .Select(static draw => (ItemType.OthersItem, draw.ticket_item_id1 ?? 0));
        // A missing ticket or change id becomes 0 here. That does no harm to the price check,
        // which passes over id 0.
        HashSet<Goods> givenGoods = [.. rewards.Select(static one => GoodsOf(one.Reward)),
            .. LoginGoods(worldData), .. DrawnCards(worldData), .. soldGoods,
            .. master.m_item!.Select(static item => (ItemType.OthersItem, item.change_item_id ?? 0))];

        // Several rows may ask for the same goods, hence a lookup. `TicketPrices` adds the costs
        // that stand in plain id columns and not in reward form.
        var prices = columns.Where(static one => IsPrice(one.TableCell))
            .Select(static one => (one.TableCell, Goods: GoodsOf(one.Reward)))
            .Concat(TicketPrices(master)).ToLookup(static price => price.Goods, static price => price.TableCell);
        // Each kind of goods is reported once, with the first place that asks for it. Id 0 stands
        // for goods without an id of their own, and is left out.
        foreach (var price in prices)
            if (price.Key.Id != 0 && !givenGoods.Contains(price.Key))
                yield return $"{price.First()} costs {NameOf(price.Key)}, which nothing gives";

        foreach (var item in master.m_item!)
        {
            // The category is turned into a reward type, since `givenGoods` and `prices` are keyed
            // by type and id.
            Goods thing = (RewardChecks.TypeOfCategory(item.item_category), item.item_id);
            // Only items with both a category and an effect must be obtainable; others may lie
            // unused in the table without a complaint.
            if (item is { item_category: not 0, effect_type: not 0 } && !givenGoods.Contains(thing))
                yield return $"m_item: nothing gives {NameOf(thing)}";
            const int noEffect = 0; // when the player uses the thing
            // Something that nobody gets, or that does something when used, needs no place that
            // takes it.
            if (!givenGoods.Contains(thing) || item.effect_type != noEffect) continue;
            // A thing without effect must at least be a price or change into another. Tickets and
            // the like must meet a stricter rule: the thing itself or what it changes into has to
            // be spendable at all times, not only during some event.
            if (item.change_item_id is null && !prices.Contains(thing))
                yield return $"m_item: {NameOf(thing)} is given and good for nothing";
            else if (thing.Type == ItemType.OthersItem && !CanAlwaysBeSpent(item.item_id)
                && !CanAlwaysBeSpent(item.change_item_id ?? 0))
                yield return $"m_item: in some weeks nothing takes {NameOf(thing)}, and it doesn't become another";
        }
        // Cards with a `bloom` other than 0 are passed over. A card that an event names as its
        // training card counts as obtainable too.
        foreach (var card in master.m_card!)
            if (card.bloom == 0 && !givenGoods.Contains((ItemType.Card, card.card_id)) && !IsTrained(card.card_id))
                yield return $"m_card: nothing gives card {card.card_id}";
        foreach (var song in master.m_music!)
            if (!givenGoods.Contains((ItemType.Music, song.music_id)))
                yield return $"m_music: nothing gives song {song.music_id}";
        // `Except` also removes duplicates, so a package with many rows is reported once. Id 100
        // passes without a source, 101 needs one.
        foreach (int voices in master.m_voice_package!.Select(static row => row.voice_package_id)
            .Except(givenGoods.Where(static one => one.Type == ItemType.VoiceSet).Select(static one => one.Id)))
            if (voices >= FirstEarnedVoice) yield return $"m_voice_package: nothing gives the voices {voices}";
        // A title may come from a reward, from a condition in `s_title` or from a cheering place;
        // one of them is enough.
        foreach (var title in master.m_title!)
            if (!givenGoods.Contains((ItemType.Title, title.title_id))
                && worldData.s_title!.All(row => row.title_id != title.title_id)
                && master.m_event_cheer_place!.All(row => row.title_id != title.title_id))
                yield return $"m_title: nothing gives title {title.title_id}";
        // The page of the titles says that each title brings a reward.
        foreach (var title in master.m_title!.Where(static title => title.reward?.item_event_info is not [_, ..]))
            yield return $"m_title: title {title.title_id} brings no reward";

        // A player who exchanges something and exchanges it back must have no more than before.
        var exchanges = master.m_exchange!
            .Where(static row => row is { from.item_event_info: [_], to.item_event_info: [_] })
            .Select(static row => (Id: row.exchange_id, From: row.from!.item_event_info![0],
                To: row.to!.item_event_info![0])).ToList();
        // Asking for a higher id looks at each pair once: 3 with 7, but not 7 with 3, nor 3 with
        // itself.
        foreach (var exchange in exchanges)
            foreach (var reverse in exchanges.Where(other => other.Id > exchange.Id
                && (GoodsOf(other.From), GoodsOf(other.To)) == (GoodsOf(exchange.To), GoodsOf(exchange.From))))
            {
                // Multiplying compares the two rates without fractions. If 10 A buy 1 B and 1 B
                // buys 12 A, then 1 * 12 = 12 is gained for 10 * 1 = 10 paid, which is reported;
                // an equal result passes. The products are long because two large ints could
                // overflow.
                long gained = (long)exchange.To.num * reverse.To.num, paid = (long)exchange.From.num * reverse.From.num;
                if (gained > paid)
                    yield return $"m_exchange {reverse.Id}: after {exchange.Id} it makes more of what one had";
            }

        var ranks = master.m_player_rank!;
        // Two steps need three rows, so the loop starts at 2, and rows must stand in order of
        // rank. With `exp` 0, 100, 250, 380 the steps are 100, 150 and 130, so the last rank is
        // reported. Equal steps pass.
        for (int i = 2; i < ranks.Length; i++)
            if (ranks[i].exp - ranks[i - 1].exp < ranks[i - 1].exp - ranks[i - 2].exp)
                yield return $"m_player_rank {ranks[i].player_rank}: it takes less than the rank before";

        bool IsTrained(int card) => master.m_event!.Any(one => one.training_card_id == card);

        // Looks for one taker that doesn't go away: a permanent draw, a permanent exchange that is
        // unlimited or resets monthly, a play whose program belongs to no event, or an episode of
        // an event story. An exchange with a fixed limit doesn't count, as the player can use it
        // up.
        bool CanAlwaysBeSpent(int thing) =>
            master.m_scout!.Any(draw => (draw.ticket_item_id1 == thing || draw.ticket_item_id2 == thing
                || draw.ticket_item_id3 == thing) && IsPermanent("m_scout", draw.scout_id, draw.ed_date))
                || master.m_exchange!.Any(offer => (offer.max_count == 0 || offer.monthly_reset_flag == 1)
                    && offer.from!.item_event_info!.Any(price => price.option_id == thing)
                    && IsPermanent("m_exchange", offer.exchange_id, offer.ed_date))
                || master.m_program_theater!.Any(play => play.ticket_item_id == thing
                    && master.m_event!.All(one => one.program_id != play.program_id))
                || master.m_story_event_episode!.Any(episode => episode.bookmark_item_id == thing);

        // Both conditions are needed: a row that never ends can still be limited by an entry in
        // `Availabilities`.
        bool IsPermanent(string table, int id, string? until) =>
            worldData.Availabilities.All(availability => (availability.table, availability.id) != (table, id))
                && until == WorldData.NeverEnds;
    }

    /// <summary>
    /// The lowest id of the voices that players must get. All players have those below from the start.
    /// </summary>
    const int FirstEarnedVoice = 101;

    /// <summary>
    /// Returns what draws, plays and old stories take, which stands in columns such as `ticket_item_id1`.
    /// </summary>
    static IEnumerable<(string TableCell, Goods Goods)> TicketPrices(object master) =>
        from table in master.GetType().GetFields()
        where table.FieldType.IsArray
        from row in ((Array?)table.GetValue(master) ?? Array.Empty<object>()).Cast<object>()
        from column in row.GetType().GetFields()
        where column.Name.Contains("_item_id", StringComparison.Ordinal) && column.Name != "change_item_id"
        let item = NumberIn(row, column.Name)
        where item > 0
        select ($"{table.Name} {row.GetType().GetFields()[0].GetValue(row)}", (ItemType.OthersItem, item));

    /// <summary>
    /// The column name is the last word of the cell, as "from" in "m_exchange 7 from". A new price
    /// column must be added to `s_priceColumns`, or its goods count as given.
    /// </summary>
    static bool IsPrice(string tableCell) => s_priceColumns.Contains(tableCell.Split(' ')[^1]);

    static Goods GoodsOf(ItemEventInfoObject reward) => ((ItemType)reward.type, reward.option_id ?? 0);

    /// <summary>
    /// A type without a word in `TypesByWord` makes `First` throw, so a new type needs its word
    /// before a complaint can name it.
    /// </summary>
    static string NameOf(Goods goods) =>
        $"{RewardWords.TypesByWord.First(word => word.Value == goods.Type).Key} {goods.Id}";

    /// <summary>
    /// Any table whose name begins this way is included, and a null table counts as empty. Rows
    /// must call their columns `type` and `option_id`, since `NumberIn` turns unknown names into 0.
    /// </summary>
    static IEnumerable<Goods> LoginGoods(object data) =>
        from table in data.GetType().GetFields()
        where table.Name.StartsWith("m_loginbonus", StringComparison.Ordinal)
        from row in ((Array?)table.GetValue(data) ?? Array.Empty<object>()).Cast<object>()
        select ((ItemType)NumberIn(row, "type"), NumberIn(row, "option_id"));

    /// <summary>
    /// A missing column and a null value both give 0, which `TicketPrices` filters out as no price.
    /// </summary>
    static int NumberIn(object row, string column) =>
        row.GetType().GetField(column) is FieldInfo field ? Convert.ToInt32(field.GetValue(row) ?? 0) : 0;

    static IEnumerable<Goods> DrawnCards(WorldData data) =>
        data.s_scout!.SelectMany(static row => row.cards ?? []).Select(static card => (ItemType.Card, card));
}
