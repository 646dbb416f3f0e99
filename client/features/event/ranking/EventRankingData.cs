namespace Quorel.Features.Event.Ranking;

/// <summary>A player in a ranking.</summary>
/// <param name="rank">The player's rank in the game, not the place in this ranking.</param>
/// <param name="leader">The first card of the line-up; 0 for none.</param>
public sealed record EventRankingData(string name, int rank, string profile, uint ranking, long point, bool myself,
    int leader, int title, int? title2)
{
    public static List<EventRankingData> createData(RankingListObject?[]? list) =>
        [.. (list ?? []).OfType<RankingListObject>()
            .Select(static row => new EventRankingData(row.player_name ?? "", row.player_rank,
                (row.self_introduction ?? "").Replace('\n', ' '), row.event_ranking, row.event_point,
                row.player_id == SysUser.Instance.player_id, row.deck_favorite?.FirstOrDefault()?.card_id ?? 0,
                row.title_id, row.title_id2))];

    public IEnumerable<string> Pictures =>
        ((string[])[leader == 0 ? "" : SysPath.GetCardIcon(leader), SysPath.GetTitle(title),
            title2 is { } secondTitle ? SysPath.GetTitle(secondTitle) : ""]).Where(static path => path != "");
}
