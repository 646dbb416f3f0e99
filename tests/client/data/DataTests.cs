/*
 * Exercises the static lookups of SysMaster, SysUser and SysString against a started game, which
 * one SharedGame fixture provides for the whole class. Master rows are found by id, player rows
 * are turned into ranks, needs and deck places, and both feed the display texts. Two tests write
 * straight to the live player's rows, so they keep the old values first and put them back at the
 * end for the tests that follow.
 */
using Quorel.Core;
using Quorel.Data;
using Quorel.Text;
using RewardItem = Quorel.Core.Sys.RewardItem;

namespace Quorel.Tests.Data;

/// <summary>What screens ask about the world and the player, with the sample world's data.</summary>
[Collection("scene")]
public sealed class DataTests : IClassFixture<SharedGame>
{
    /// <summary>
    /// xUnit builds this class anew for each test but passes the same fixture, so EnsureStarted is
    /// called repeatedly.
    /// </summary>
    public DataTests(SharedGame shared) => shared.EnsureStarted();

    [Fact]
    public void Rules_rows_and_names_fit_together()
    {
        var card = SysMaster.GetCardObject(card_id: 1)!;
        // The lookup returns the table's own row, so a write to it would be seen by other readers
        // of the table.
        Assert.Same(card, SysMaster.Instance.m_card!.First(row => row.card_id == 1));
        Assert.Null(SysMaster.GetCardObject(card_id: 0));
        Assert.Equal("Nell Abara", SysString.GetCharaFullName(charaId: 1));
        Assert.Equal($"{SysString.GetCardName_bracket(card_id: 1)}\n{SysString.GetCharaFullName(card.chara_id)}",
            SysString.GetCardNameFull_twoLine(card_id: 1));

        var deck = SysUser.getLessonDeck(deck_no: 1)!;
        const int middleSlot = 2, noSlot = -1;
        // Stored order is not shown order: the card at index 0 of the deck stands at place 2.
        Assert.Equal(middleSlot, SysUser.FindPlaceInUnit(deck[0]!.Value, Sys.UnitType.Lesson, deck_no: 1));
        Assert.Equal(noSlot, SysUser.FindPlaceInUnit(card_no: long.MaxValue, Sys.UnitType.Lesson, deck_no: 1));
        Assert.Null(SysUser.GetUnitArray(Sys.UnitType.Battle, deckNo: 1));

        const int tutorialLesson = 100;
        Assert.DoesNotContain(SysMaster.GetProgramLessonObjectList(1), static row => row.lesson_id == tutorialLesson);
        Assert.Equal(tutorialLesson, SysMaster.GeTTutorialtProgramLessonObjectList()!.lesson_id);
        Assert.True(SysUser.NeedEXP > 0);
        Assert.InRange(SysUser.ExpFillAmount, 0, 1);
        // The boundary is inclusive: one point short gives no rank, and exactly the missing amount
        // gives at least one.
        int expToNextRank = (int)SysUser.NeedEXP;
        Assert.Equal(0, SysUser.GetRankUpNum(expToNextRank - 1));
        Assert.True(SysUser.GetRankUpNum(expToNextRank) >= 1);
    }

    [Fact]
    public void Past_the_last_rank_every_step_is_as_long_as_the_last()
    {
        var status = SysUser.User.u_status!;
        var rankBefore = (status.player_rank, status.player_exp);
        int topRank = AppUser.RankMax;
        // The exp column is a running total, so the length of the last step is the difference
        // between the two top rows.
        long lastRankExp = SysMaster.GetPlayerRankObject(topRank)!.exp;
        long expPerStep = lastRankExp - SysMaster.GetPlayerRankObject(topRank - 1)!.exp;
        foreach (int stepsBeyondTopRank in (int[])[0, 1, 5])
        {
            status.player_rank = topRank;
            const int expOfStep = 10;
            // Whole steps behind the player must drop out of the result. With a step of 1000 and 5
            // steps beyond, the player is 5010 points past the last rank, needs 990 and has filled
            // 0.01.
            status.player_exp = lastRankExp + expPerStep * stepsBeyondTopRank + expOfStep;
            Assert.Equal(expPerStep - expOfStep, SysUser.NeedEXP);
            Assert.Equal((float)expOfStep / expPerStep, SysUser.ExpFillAmount, 0.0001f);
        }
        (status.player_rank, status.player_exp) = rankBefore;
    }

    [Fact]
    public void Who_has_enough_experience_for_the_next_episode_needs_none()
    {
        var user = SysUser.User;
        var lastEpisode = SysMaster.Instance.m_story_episode![^1];
        var readEpisodes = user.u_story_episode;
        var rank = user.u_status!.player_rank;
        var storyExp = user.u_status.story_exp;
        // Only the episode just before the last is marked as read, which makes the last one the
        // next to open.
        user.u_story_episode = [new() { act_id = lastEpisode.act_id, episode_id = lastEpisode.episode_id - 1 }];
        user.u_status.player_rank = AppUser.RankMax;
        // The need stops at zero: a player 90 points over the opening value needs 0, not -90.
        foreach (var (missingExp, expectedNeed) in ((int, int)[])[(30, 30), (0, 0), (-90, 0)])
        {
            user.u_status.story_exp = lastEpisode.story_open_value - missingExp;
            Assert.Equal(expectedNeed, SysUser.GetNeedExp_2ndStory());
        }
        user.u_story_episode = readEpisodes;
        user.u_status.player_rank = rank;
        user.u_status.story_exp = storyExp;
    }

    [Fact]
    public void Links_need_all_their_characters_and_the_best_of_a_group_counts()
    {
        const int nell = 1, jonas = 2;
        // Links made here share group 7 and name both characters; requiredSection adds a condition
        // on the first of them.
        SkillLinkDataSet.SkillLinkData CreateLink(int id, double comedy, int requiredSection = 0) =>
            new()
            {
                mSkillLinkID = id, mSkillLinkGroupID = 7, mComedy = comedy, mAction = 1, mSerious = 1,
                mTartget1 = nell, mTartget1Section = requiredSection, mTartget2 = jonas
            };
        int nellCard = SysMaster.Instance.m_card!.First(static row => row.chara_id == nell).card_id;
        int jonasCard = SysMaster.Instance.m_card!.First(static row => row.chara_id == jonas).card_id;
        const double bestComedy = 1.2;
        // Of the links whose conditions hold, 1.1, 1.2 and 1.0, just the highest of the group is
        // kept, and it is neither first nor last. The 9 would beat it, but its section 99 is not
        // reached.
        List<SysUser.SkillParamator> GetActiveLinks(params int[] cards) =>
            SysUser.getLinkSkillParamator([.. cards],
                [CreateLink(id: 1, comedy: 1.1), CreateLink(id: 2, bestComedy), CreateLink(id: 1, comedy: 1.0),
                    CreateLink(id: 2, comedy: 9, requiredSection: 99)]);
        Assert.Equal([bestComedy], GetActiveLinks(nellCard, jonasCard).Select(link => link.comedy));
        Assert.Empty(GetActiveLinks(nellCard));
    }

    [Fact]
    public void Rewards_are_summed_by_kind()
    {
        static RewardItem CreateReward(Sys.ItemType type, int num) => new() { type = (int)type, num = num };
        // An empty list gives an empty text, while a lone PaidDiamomd reward gives null, so a
        // caller must expect both.
        Assert.Equal("", SysString.GetRewardMany([]));
        Assert.Null(SysString.GetRewardMany([CreateReward(Sys.ItemType.PaidDiamomd, num: 1)]));
        // Cards count one per reward whatever their num, so two with 5 give 2. The lines come as
        // diamonds, cards, coins, which is not the order of the input.
        var lines = SysString.GetRewardMany([CreateReward(Sys.ItemType.Coin, 100), CreateReward(Sys.ItemType.Card, 5),
            CreateReward(Sys.ItemType.Card, 5), CreateReward(Sys.ItemType.FreeDiamond, 5)])!.Split('\n');
        Assert.Equal(["5", "2", "100"], lines.Select(ReadAmount));

        // The amount stands between the second mark of a colour and the next one.
        static string ReadAmount(string line)
        {
            // A line shaped like [a]x[b]5[c] splits at the closing brackets into "[a", "x[b" and
            // "5[c"; index 2 then gives 5 once cut at the next opening bracket.
            string textAfterColourMark = line.Split(']')[2];
            return textAfterColourMark.Split('[')[0];
        }
    }
}
