/*
 * Checks that the tables of outings are complete: the world tables say which two actors meet in a
 * talk, the staging tables hold the words, and the talk id joins the two. A talk names its actors
 * only by card groups, so the cards lead from a group to an actor.
 */
using Quorel.Content.Tool;
using Quorel.Content.World;

namespace Quorel.Tests.Content;

public sealed class OutingTests
{
    [Fact]
    public void Every_two_actors_have_words_of_their_own_on_the_way_home()
    {
        TableReader world = new(Path.Combine(ProjectFolder.Content, "world", "tables"));
        TableReader staging = new(Path.Combine(ProjectFolder.Content, "staging", "outings"));
        var actors = world.ReadCells("m_chara").Where(static row => row["chara_type"] == "1")
            .Select(static row => row["chara_id"]).ToHashSet();
        var actorsByGroup = world.ReadCells("m_card").Where(row => actors.Contains(row["chara_id"]))
            .ToLookup(static row => row["bloom_group_id"], static row => row["chara_id"]);
        // A lookup gives an empty sequence for an unknown group, so First throws if a talk names a
        // group without an actor's card.
        var talks = world.ReadCells("m_event_sd_talk")
            .ToDictionary(static row => row["talk_id"],
                row => (One: int.Parse(actorsByGroup[row["bloom_group_id1"]].First()),
                    Other: int.Parse(actorsByGroup[row["bloom_group_id2"]].First())));
        // The smaller id comes first, as in allPairs below: a talk of 5 with 3 counts as (3, 5).
        var pairs = talks.Values.Select(static pair => (Math.Min(pair.One, pair.Other), Math.Max(pair.One, pair.Other)))
            .ToHashSet();
        int[] actorIds = [.. actors.Select(int.Parse).Order()];
        var allPairs =
            from id in actorIds from otherId in actorIds where otherId > id select (id, otherId);
        Assert.Empty(allPairs.Except(pairs));

        var wordsByTalk = staging.ReadCells("talk")
            .ToDictionary(static row => row["talkId"], static row => row["leftTalk"] + "\n" + row["rightTalk"]);
        Assert.Empty(talks.Keys.Except(wordsByTalk.Keys));
        Assert.Distinct(wordsByTalk.Values);
    }
}
