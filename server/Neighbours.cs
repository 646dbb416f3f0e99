namespace Quorel.Server;

/// <summary>Simulated players, whom the game calls neighbours. A neighbour's cards follow from rank and day.</summary>
public static class Neighbours
{
    /// <summary>The first ids of neighbours, far from those of players.</summary>
    const uint FirstId = 900_000, FirstPublicId = 700_000_000;
    const int FavoriteCount = 6;

    /// <summary>
    /// The distance between the seeds of two neighbours. With a smaller one a neighbour would get the random numbers
    /// that another had some days before.
    /// </summary>
    public const int SeedStep = 7919;

    /// <summary>The actors of the company have the first ids of all characters.</summary>
    const int ActorCount = 20;
    const int DaysPerRank = 9, RanksPerStarLevel = 10, RanksPerTraining = 15;

    /// <summary>The days after which a neighbour puts together another line-up.</summary>
    const int DaysPerCast = 4;

    /// <summary>The fewest minutes between two visits of a neighbour, and how many more they can be.</summary>
    const int MinVisitInterval = 50, VisitIntervalRange = 10_000;

    public static uint IdOf(NeighbourRow neighbour) => FirstId + (uint)neighbour.neighbour_id;
    public static uint PublicIdOf(NeighbourRow neighbour) => FirstPublicId + (uint)neighbour.neighbour_id * 1_234_567;

    public static NeighbourRow? Find(WorldTables world, uint playerId) =>
        world.Data.s_neighbour!.FirstOrDefault(row => IdOf(row) == playerId);

    public static FriendListObject CreateProfile(WorldTables world, NeighbourRow neighbour, DateTime now)
    {
        // The random numbers follow from the day, so that all players see the same cards.
        int castNumber = ((now - DateTime.UnixEpoch).Days + neighbour.neighbour_id) / DaysPerCast;
        Random castRandom = new(neighbour.neighbour_id * SeedStep + castNumber);
        Random unchangingRandom = new(neighbour.neighbour_id);
        int bloom = neighbour.player_rank > 25 ? 1 : 0;
        const int ranksPerRarity = 12;
        int maxRarity = 1 + neighbour.player_rank / ranksPerRarity;
        var cards = world.Master.m_card!
            .Where(card => card.chara_id <= ActorCount && card.bloom == bloom && card.rarity <= maxRarity).ToList();
        var favorites = Enumerable.Range(0, FavoriteCount).Select(_ => cards[castRandom.Next(cards.Count)])
            .DistinctBy(card => card.card_id).ToList();
        // A show takes one card for each attribute. The cards that a neighbour lends for shows stay the same.
        var showCards = Enumerable.Range(1, 3)
            .Select(attribute => cards.Where(card => card.attr_type == attribute)
                .MaxBy(card => (card.rarity, unchangingRandom.Next()))!);
        return new()
        {
            player_id = IdOf(neighbour), public_id = PublicIdOf(neighbour), player_name = neighbour.name,
            self_introduction = neighbour.comment,
            player_rank = neighbour.player_rank,
            title_id = neighbour.title_id, title_id2 = neighbour.title_id2,
            title_id_list = [.. new[] { 1, neighbour.title_id, neighbour.title_id2 }.OfType<int>()
                .Concat(world.Data.s_title!
                    .Where(title => title.when == "rank" && neighbour.player_rank >= int.Parse(title.value!))
                    .Select(static title => title.title_id)).Distinct().Order()],
            in_date = ServerDate.Text(now.Date.AddDays(-neighbour.player_rank * DaysPerRank)),
            last_access_date = ServerDate.Text(LastVisit(neighbour, now)),
            deck_favorite = [.. favorites.Select(ToDeckCard)], deck_performance = [.. showCards.Select(ToDeckCard)],
        };

        DeckCardObject ToDeckCard(MCardObject card) => new()
        {
            card_id = card.card_id,
            card_level = Math.Min(neighbour.player_rank, CardGrowth.MaxLevel(world.GameRules.card!, card)),
            star_level = 1 + neighbour.player_rank / RanksPerStarLevel,
            specialtraining = Math.Min(Sys.SpecialtrainingMax, neighbour.player_rank / RanksPerTraining),
            intimacy = Math.Min(neighbour.player_rank * 5, world.GameRules.card!.param!.intimacy_max![card.rarity]),
        };
    }

    /// <summary>The time of a neighbour's last visit. Some look in every hour, others once a week.</summary>
    public static DateTime LastVisit(NeighbourRow neighbour, DateTime now)
    {
        int minutesAboveMin = neighbour.neighbour_id * neighbour.neighbour_id * 7 % VisitIntervalRange;
        var visitInterval = TimeSpan.FromMinutes(MinVisitInterval + minutesAboveMin);
        // Each neighbour comes at other minutes, so that they don't all come at once.
        var visitTimeShift = TimeSpan.FromMinutes(neighbour.neighbour_id * 13);
        var timeSinceEpoch = now - DateTime.UnixEpoch + visitTimeShift;
        var timeSinceVisit = TimeSpan.FromTicks(timeSinceEpoch.Ticks % visitInterval.Ticks);
        return now - timeSinceVisit;
    }
}
