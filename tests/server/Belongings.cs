/*
 * Takes a count of a player's possessions, to be compared with a count taken earlier. Of fills a
 * dictionary from the player's data on the server, under names made of a kind and an id, such as
 * "Card 4". The other public methods compare two such dictionaries, and a name that is missing
 * from one counts as zero there. Both counts should be taken with the same separatePresents, or
 * the names of presents won't match.
 */
using Quorel.Server;

namespace Quorel.Tests.Server;

/// <summary>Counts everything of which a player can have more or less, wherever it lies.</summary>
sealed class Belongings
{
    readonly Dictionary<string, long> m_counts = [];
    /// <summary>
    /// Kept apart from the counts, so ChangesSince doesn't list it. Only FindGiftsSince looks at
    /// it, to notice that something was paid.
    /// </summary>
    long m_stamina;

    /// <param name="separatePresents">Whether the things in each present are counted by themselves.</param>
    public static Belongings Of(GameServer server, bool separatePresents = false)
    {
        var belongings = new Belongings();
        server.ChangePlayer(visit =>
        {
            var (user, status) = (visit.User, visit.Status);
            belongings.m_stamina = status.lp + status.sp;
            belongings.Add(ItemType.FreeDiamond, id: null, status.diamond_free + status.diamond_purchase);
            belongings.Add(ItemType.Coin, id: null, status.coin);
            belongings.Add(ItemType.FriendPoint, id: null, status.friend_point);
            foreach (var thing in user.u_item ?? []) belongings.Add(ItemType.OthersItem, thing.item_id, thing.num);
            // Cards in storage count like those at hand, so putting one away changes nothing.
            foreach (var card in (user.u_card ?? []).Concat(visit.Player.Notes.storage ?? []))
                belongings.Add(ItemType.Card, card.card_id, count: 1);
            foreach (var pile in user.u_card_material ?? []) belongings.Add(ItemType.Card, pile.card_id, pile.num);
            // Without the suffix a present counts as what is in it, and moving that from the box
            // to the player leaves the sum as it was.
            foreach (var present in user.u_box ?? [])
                belongings.Add((ItemType)present.type, present.option_id, present.num,
                    separatePresents ? $" in {present.box_no}" : "");
            foreach (var eventRow in user.u_event ?? [])
                belongings.Add("points", eventRow.event_id, eventRow.remaining_event_point ?? 0);
            foreach (var cheerRow in user.u_cheer_point ?? [])
                belongings.Add("cheers", cheerRow.event_id, (long)cheerRow.cheer_point);
            belongings.Add("experience", id: null, (long)status.player_exp);
            belongings.Add("chairs", id: null, status.card_max);
        });
        return belongings;
    }

    void Add(ItemType type, int? id, long count, string suffix = "") => Add(Kind(type), id, count, suffix);

    void Add(string kind, int? id, long count, string suffix = "")
    {
        // Trim removes the space that a missing id leaves. The suffix is added afterwards and
        // keeps its own: "Coin" and " in 12" make "Coin in 12".
        string name = $"{kind} {id}".Trim() + suffix;
        m_counts[name] = m_counts.GetValueOrDefault(name) + count;
    }

    /// <summary>
    /// The rows of u_item are counted as OthersItem, while a present names its own type. One common
    /// word lets item 18 be the same thing in both places.
    /// </summary>
    static string Kind(ItemType type) =>
        type is ItemType.ConsumeItem or ItemType.TrainingItem or ItemType.OthersItem ? "thing" : $"{type}";

    /// <summary>Returns everything of which there is now more or less than before.</summary>
    public IEnumerable<(string Name, long OldCount, long NewCount)> ChangesSince(Belongings oldBelongings) =>
        from name in m_counts.Keys.Union(oldBelongings.m_counts.Keys)
        let oldCount = oldBelongings.m_counts.GetValueOrDefault(name)
        let newCount = m_counts.GetValueOrDefault(name)
        where oldCount != newCount
        select (name, oldCount, newCount);

    /// <summary>Returns how much more there is of one thing than before.</summary>
    public long GainSince(int type, int? id, Belongings oldBelongings)
    {
        string name = $"{Kind((ItemType)type)} {id}".Trim();
        return m_counts.GetValueOrDefault(name) - oldBelongings.m_counts.GetValueOrDefault(name);
    }

    /// <summary>
    /// Returns what the player has gained since the older count; null when nothing was gained or something was paid.
    /// </summary>
    public string? FindGiftsSince(Belongings oldBelongings)
    {
        var changes = ChangesSince(oldBelongings).ToList();
        // A single loss hides all gains. Otherwise the text reads like "Coin +70, Card 4 +1".
        return changes.Count == 0 || m_stamina < oldBelongings.m_stamina
            || changes.Exists(static change => change.NewCount < change.OldCount)
                ? null
                : string.Join(", ",
                    changes.Select(static change => $"{change.Name} +{change.NewCount - change.OldCount}"));
    }
}
