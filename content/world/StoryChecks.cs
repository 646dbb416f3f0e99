/*
 * Compares the tables of stories, album pictures, titles and draws with one another and yields a
 * text for each fault. CheckEpisodes follows stories to their episodes and pictures to theirs,
 * while CheckDraws holds the master's draws against the cards and odds in s_scout. All collects
 * the results at once, so every check has run when it returns.
 */
using System.Globalization;

namespace Quorel.Content.World;

static class StoryChecks
{
    public static IEnumerable<string> All(WorldSource world) =>
        [.. CheckEpisodes(world), .. CheckDraws(world),
            .. CardChecks.FindUnmatched(world.Data.s_title!.Select(row => row.title_id),
                world.Master.m_title!.Select(row => row.title_id)).Select(id => $"s_title: {id} stands alone")];

    static IEnumerable<string> CheckEpisodes(WorldSource world)
    {
        var master = world.Master;
        // The episodes of a story must be numbered 1, 2, 3 in the order of their rows, so "1 3",
        // "2 1" and "1 1" are faults. The test for none is needed besides, because an empty list
        // equals an empty range.
        foreach (var (table, stories, episodes) in ((string, IEnumerable<int>, ILookup<int, int>)[])
        [
            ("m_story_episode", master.m_story_act!.Select(row => row.act_id),
                master.m_story_episode!.ToLookup(row => row.act_id, row => row.episode_id)),
            ("m_story_event_episode", master.m_story_event!.Select(row => row.event_story_id),
                master.m_story_event_episode!.ToLookup(row => row.event_story_id, row => row.event_story_episode_id)),
            ("m_story_backstage_episode", master.m_story_backstage!.Select(row => row.backstage_id),
                master.m_story_backstage_episode!.ToLookup(row => row.backstage_id, row => row.backstage_episode_id)),
        ])
            foreach (int story in stories)
                if (!episodes[story].Any()
                    || !episodes[story].SequenceEqual(Enumerable.Range(1, episodes[story].Count())))
                    yield return $"{table}: {story} has the episodes {string.Join(' ', episodes[story])}";

        foreach (var picture in master.m_illust_album!)
        {
            // The album's first tabs belong to the acts, and the rest to events.
            const int firstEventTab = 10;
            // Tab 9 still belongs to the acts and tab 10 to the events. For events, the picture's
            // act_id is compared with an event_story_id.
            var episodes = picture.tab_id < firstEventTab
                ? master.m_story_episode!.Select(row => (row.act_id, row.episode_id))
                : master.m_story_event_episode!.Select(row => (row.event_story_id, row.event_story_episode_id));
            if (!episodes.Any(episode => episode == (picture.act_id, picture.episode_id)))
                yield return $"m_illust_album: {picture.illust_album_id}: there is no such episode";
        }
    }

    static IEnumerable<string> CheckDraws(WorldSource world)
    {
        // Draws that take the same single ticket must offer the same cards to choose from. Draws
        // with a second ticket are left out.
        foreach (var drawsForTicket in world.Master.m_scout!.Where(static draw => draw.ticket_item_id2 == null)
            .GroupBy(static draw => draw.ticket_item_id1))
        {
            // A draw without a "choose" row gives null, which OfType drops, so it doesn't count as
            // a different choice.
            var choices = drawsForTicket.Select(draw => world.Data.s_scout!.FirstOrDefault(row =>
                row.scout_id == draw.scout_id && row.what == "choose")?.cards).OfType<int[]>();
            // The numbers are sorted and joined because arrays compare by reference: "5 3" and "3
            // 5" are the same choice.
            if (choices.Select(static cards => string.Join(' ', cards.Order())).Distinct().Count() > 1)
                yield return $"s_scout: thing {drawsForTicket.Key} brings others on each of the draws "
                    + string.Join(' ', drawsForTicket.Select(static draw => draw.scout_id));
        }

        var cards = world.Master.m_card!.ToDictionary(card => card.card_id);
        foreach (var draw in world.Master.m_scout!)
        {
            var rows = world.Data.s_scout!.Where(row => row.scout_id == draw.scout_id).ToList();
            // Decimals add up exactly, so shares such as 33.3, 33.3 and 33.4 make 100.
            decimal odds = rows.Where(row => row.what == "draw")
                .Sum(row => decimal.Parse(row.percent!, CultureInfo.InvariantCulture));
            // A sum of 0 is right for a draw that only lets the player choose. A draw without rows
            // has that sum too, hence the separate test.
            if (rows.Count == 0 || odds is not (0 or 100))
                yield return $"s_scout: draw {draw.scout_id}: the odds are {odds} in 100";
            // The picture of a draw shows only cards that can come, or that can be chosen where the player chooses.
            string whatPlayerDoes = rows.Exists(static row => row.what == "choose") ? "choose" : "draw";
            foreach (int cardId in draw.card_resources!.Except(rows.Where(row => row.what == whatPlayerDoes)
                .SelectMany(static row => row.cards!)))
                yield return $"m_scout {draw.scout_id}: "
                    + $"card {cardId} is shown and isn't among those to {whatPlayerDoes}";
            // The card must exist and have no bloom, whatever the row says. Its rarity is compared
            // only if the row names one.
            foreach (var row in rows)
                foreach (int id in row.cards!)
                    if (!cards.TryGetValue(id, out var card) || card.bloom > 0
                        || row.rarity is { } rarity && card.rarity != rarity)
                        yield return $"s_scout: draw {draw.scout_id}: card {id} "
                            + $"doesn't belong to rarity {row.rarity}";
        }
    }
}
