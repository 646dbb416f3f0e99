namespace Quorel.Server;

/// <summary>Simulated players, who keep the other harbours. Their cards follow from their rank and the day.</summary>
public static class Neighbours
{
    /// <summary>The first ids of neighbours, far from those of players.</summary>
    const uint FirstId = 900_000, FirstPublicId = 700_000_000;
    const int Favorites = 6;

    /// <summary>The days after which a neighbour puts together another line-up.</summary>
    const int DaysOfCast = 4;

    public static uint IdOf(NeighbourRow one) => FirstId + (uint)one.neighbour_id;
    public static uint PublicIdOf(NeighbourRow one) => FirstPublicId + (uint)one.neighbour_id * 1_234_567;

    public static NeighbourRow? Find(House house, uint playerId) =>
        house.Data.s_neighbour!.FirstOrDefault(one => IdOf(one) == playerId);

    public static FriendListObject Show(House house, NeighbourRow one, DateTime now)
    {
        // The random numbers follow from the day, so that all players see the same cards.
        int cast = ((now - DateTime.UnixEpoch).Days + one.neighbour_id) / DaysOfCast;
        Random random = new(one.neighbour_id * 7919 + cast), steady = new(one.neighbour_id);
        var cards = house.Master.m_card!.Where(card => card.chara_id <= 20
            && card.bloom == (one.player_rank > 25 ? 1 : 0) && card.rarity <= 1 + one.player_rank / 12).ToList();
        var favorites = Enumerable.Range(0, Favorites).Select(_ => cards[random.Next(cards.Count)])
            .DistinctBy(card => card.card_id).ToList();
        // A show takes one card for each attribute. The cards that a neighbour lends for shows stay the same.
        var show = Enumerable.Range(1, 3)
            .Select(attribute => cards.Where(card => card.attr_type == attribute)
                .MaxBy(card => (card.rarity, steady.Next()))!);
        return new()
        {
            player_id = IdOf(one), public_id = PublicIdOf(one), player_name = one.name, self_introduction = one.comment,
            player_rank = one.player_rank,
            title_id = one.title_id, title_id2 = one.title_id2,
            title_id_list = [.. new[] { 1, one.title_id, one.title_id2 }.OfType<int>().Concat(house.Data.s_title!
                .Where(title => title.when == "rank" && one.player_rank >= int.Parse(title.value!))
                .Select(static title => title.title_id)).Distinct().Order()],
            in_date = ServerDate.Text(now.Date.AddDays(-one.player_rank * 9)),
            last_access_date = ServerDate.Text(LastVisit(one, now)),
            deck_favorite = [.. favorites.Select(Line)], deck_performance = [.. show.Select(Line)],
        };

        DeckCardObject Line(MCardObject card) => new()
        {
            card_id = card.card_id, card_level = Math.Min(one.player_rank, CardGrowth.MaxLevel(house.Low.card!, card)),
            star_level = 1 + one.player_rank / 10,
            specialtraining = Math.Min(3, one.player_rank / 15),
            intimacy = Math.Min(one.player_rank * 5, house.Low.card!.param!.intimacy_max![card.rarity]),
        };
    }

    /// <summary>The time of a neighbour's last visit. Some look in every hour, others once a week.</summary>
    public static DateTime LastVisit(NeighbourRow one, DateTime now)
    {
        var every = TimeSpan.FromMinutes(50 + one.neighbour_id * one.neighbour_id * 7 % 10_000);
        return now
            - TimeSpan.FromTicks((now - DateTime.UnixEpoch + TimeSpan.FromMinutes(one.neighbour_id * 13)).Ticks
                % every.Ticks);
    }
}
