/*
 * Checks the game's rules on cards, shows, draws, rewards, stamina, lessons and link skills
 * against numbers worked out beforehand. The rules are called with plain values or small records,
 * and points in time are passed in, so no test depends on the clock. The card tests share one
 * table of rules and one card of rarity 1, which they only read.
 */
using System.Globalization;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Comm.Core.Api.Info.Low.Response.Card;
using Quorel.Core;
using Quorel.Rules;

namespace Quorel.Tests.Rules;

public sealed class RulesTests
{
    /// <summary>The seconds in which a point of stamina comes back, and the most points.</summary>
    const int SecondsPerPoint = 180, MaxPoints = 60;

    /// <summary>The rules for cards of rarity 1, which is the key in each table.</summary>
    static readonly CardObject s_rules = new()
    {
        param = new()
        {
            level_max = new() { [1] = 30 }, levelup_param_add = new() { [1] = 310 },
            levelup_exp = new() { basic_val = new() { [1] = 100 }, level_coefficient = new() { [1] = 10 } },
        },
        bloom = new() { add_level = new() { [1] = 10 } },
        specialtraining = new() { add_parameter = new() { [1] = 50 } },
    };

    /// <summary>
    /// The three values add up to 250, so their shares of what a level adds are 40, 32 and 28
    /// percent.
    /// </summary>
    static readonly MCardObject s_card = new() { rarity = 1, comedy = 100, action = 80, serious = 70 };

    [Fact]
    public void A_card_grows_by_its_own_proportions()
    {
        Assert.Equal(new CardValues(100, 80, 70),
            CardGrowth.ComputeValues(s_rules, s_card, level: 1, trainingStage: 0));
        // Each level adds 310, split by share and cut to whole numbers per level: 124, 99 and 86.
        // Nine levels and two training stages of 50 give 100 + 9 * 124 + 100 = 1316. Cutting only
        // the final sum would give 1072 instead of 1071.
        Assert.Equal(new CardValues(1316, 1071, 944),
            CardGrowth.ComputeValues(s_rules, s_card, level: 10, trainingStage: 2));
        // The boost multiplies the finished values, and the result is cut again: 944 * 1.2 =
        // 1132.8 becomes 1132.
        Assert.Equal(new CardValues(1579, 1285, 1132),
            CardGrowth.ComputeValues(s_rules, s_card, level: 10, trainingStage: 2, boost: 1.2));
        Assert.Equal(30, CardGrowth.MaxLevel(s_rules, s_card));
        // Each bloom raises the last level by add_level, here from 30 to 40.
        Assert.Equal(40, CardGrowth.MaxLevel(s_rules, new() { rarity = 1, bloom = 1 }));
        // The step to level n costs 100 + 10 * n, so level 3 needs 120 + 130 = 250. Levels 0 and 1
        // cost nothing.
        foreach (var (level, expectedExp) in new[] { (0, 0), (1, 0), (2, 120), (3, 250), (4, 390), (10, 1440) })
            Assert.Equal(expectedExp, CardGrowth.TotalExp(s_rules, s_card, level));
    }

    /// <summary>
    /// The points grow by the coefficient with each level after the first: 1000 * 1.2 * 1.2 = 1440.
    /// </summary>
    [Theory]
    [InlineData(1, 1000)]
    [InlineData(3, 1440)]
    public void A_show_asks_for_more_with_each_level_behind_the_first(int level, int points) =>
        Assert.Equal(points, ShowRules.PointsNeeded(firstLevelPoints: 1000, coefficient: "1.2", level));

    /// <summary>
    /// Calendar days count, not hours: someone who began on the 1st at 18:00 has until midnight at
    /// the end of the 8th.
    /// </summary>
    [Theory]
    [InlineData("2019-12-08 23:59:59", true)]
    [InlineData("2019-12-09 00:00:00", false)]
    public void The_first_weeks_boat_stays_for_seven_days_behind_the_first(string date, bool isThere) =>
        Assert.Equal(isThere, ScoutRules.CheckStartDashActive(scout: new(),
            user: new() { in_date = "2019-12-01 18:00:00" },
            now: DateTime.Parse(date, CultureInfo.InvariantCulture)));

    [Fact]
    public void Each_weekday_has_its_bit()
    {
        // Seven days in a row cover each weekday. Exactly one bit may match a day, and its name
        // has to equal that of DayOfWeek. Horiday is left out because no weekday bears that name.
        for (var day = new DateTime(2019, 12, 1); day.Day <= 7; day = day.AddDays(1))
            Assert.Equal([$"{day.DayOfWeek}"], Enum.GetValues<Sys.ProgramWeekBit>()
                .Where(bit => bit != Sys.ProgramWeekBit.Horiday && ShowRules.IsOnToday((uint)bit, day))
                .Select(static bit => $"{bit}"));
    }

    /// <summary>
    /// A round has three marks, 100 points apart. Below the last mark nothing is listed, and
    /// reaching the end of a round, as 1300 does, already opens the next. In the last case the
    /// third mark would be 1000000000, and it is left out.
    /// </summary>
    [Theory]
    [InlineData(999, 1000, "")]
    [InlineData(1000, 1000, "1100 1200 1300")]
    [InlineData(1250, 1000, "1100 1200 1300")]
    [InlineData(1300, 1000, "1100 1200 1300 1400 1500 1600")]
    [InlineData(999_999_999, 999_999_700, "999999800 999999900")]
    public void Behind_the_last_mark_rewards_go_round(long points, long lastMark, string expectedMarks) =>
        Assert.Equal(expectedMarks,
            string.Join(' ', LoopRewards.ListThroughCurrentRound(points, lastMark, pointInterval: 100, rewardCount: 3)
                .Select(static reward => reward.Points)));

    [Fact]
    public void A_gain_reaches_each_reward_of_the_round_once()
    {
        Assert.Equal([new(Points: 1100, Index: 0), new(Points: 1200, Index: 1)],
            LoopRewards.ListReached(oldPoints: 900, newPoints: 1250,
                loopStartPoints: 1000, pointInterval: 100, rewardCount: 3));
        // A mark counts as soon as it is reached exactly, as 1400 is. It is the fourth mark behind
        // 1000, so the index starts again at 0.
        Assert.Equal([new(Points: 1300, Index: 2), new(Points: 1400, Index: 0)],
            LoopRewards.ListReached(oldPoints: 1250, newPoints: 1400,
                loopStartPoints: 1000, pointInterval: 100, rewardCount: 3));
        Assert.Empty(LoopRewards.ListReached(oldPoints: 0, newPoints: 1099,
            loopStartPoints: 1000, pointInterval: 100, rewardCount: 3));
    }

    /// <summary>
    /// Level 4 needs 390 in all, so 200 leaves 190. Experience beyond the next level gives 0, which
    /// matters because an unsigned number cannot go below zero. The last level has no next one.
    /// </summary>
    [Theory]
    [InlineData(3, 200, 190)]
    [InlineData(3, 400, 0)]
    [InlineData(30, 0, 0)]
    public void The_next_level_is_so_far_away(int level, uint exp, uint missingExp) =>
        Assert.Equal(missingExp, CardGrowth.NextLevelExp(s_rules, s_card, level, exp));

    /// <summary>
    /// Experience is a total over the levels, not a rest within one, so 250 stays 250 at level 3.
    /// At level 30 it stops at 7540, and what lies beyond is dropped.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 119, 1, 119)]
    [InlineData(1, 0, 250, 3, 250)]
    [InlineData(29, 6830, 1_000_000, 30, 7540)]
    [InlineData(30, 7540, 5, 30, 7540)]
    public void Experience_carries_a_card_up_to_its_last_level(int level, uint exp, int gain, int newLevel,
        uint newExp) => Assert.Equal((newLevel, newExp), CardGrowth.AddExp(s_rules, s_card, level, exp, gain));

    /// <summary>
    /// The first wait may be shorter than the later ones: 460 seconds are 100 + 2 * 180, so three
    /// points come back and a full wait begins. At the maximum the wait is 0. Points above the
    /// maximum are kept but do not grow.
    /// </summary>
    [Theory]
    [InlineData(10, 100, 99, 10, 1)]
    [InlineData(10, 100, 100, 11, 180)]
    [InlineData(10, 100, 460, 13, 180)]
    [InlineData(10, 100, 100_000, 60, 0)]
    [InlineData(65, 0, 100, 65, 0)]
    public void Stamina_comes_back(int points, int firstWait, int seconds, int expectedPoints, int expectedWait)
    {
        var stamina = new Stamina(points, firstWait, SecondsPerPoint);
        Assert.Equal(new Stamina(expectedPoints, expectedWait, SecondsPerPoint),
            stamina.StateAfter(seconds, MaxPoints));
    }

    /// <summary>The stamina is the same whether a lesson begins before a wait or after it.</summary>
    [Theory]
    [InlineData(50, 40, 6, 100)]
    [InlineData(30, 180, 6, 1000)]
    [InlineData(59, 1, 30, 0)]
    public void Who_spends_stamina_waits_no_longer_for_the_next_point(
        int points, int firstWait, int spentPoints, int seconds)
    {
        var stamina = new Stamina(points, firstWait, SecondsPerPoint);
        // With 50 points, both orders end at 45 points and a wait of 120. No case reaches 60
        // before the points are spent, because time at the maximum brings nothing and the two
        // orders would then differ.
        Assert.Equal(stamina.StateAfter(seconds, MaxPoints).Spend(spentPoints, MaxPoints),
            stamina.Spend(spentPoints, MaxPoints).StateAfter(seconds, MaxPoints));
    }

    /// <summary>
    /// A story comes up when the gain crosses its mark or lands on it: 20 + 10 reaches 30, while a
    /// start at 30 has passed it already. 0 means that none was reached.
    /// </summary>
    [Theory]
    [InlineData(25, 7, 1)]
    [InlineData(30, 7, 0)]
    [InlineData(20, 10, 1)]
    [InlineData(98, 2, 3)]
    public void A_story_comes_up_at_its_mark(int learningBefore, int gain, int episode) =>
        Assert.Equal(episode, LessonRules.FindReachedEpisode(learningBefore, gain));

    /// <summary>
    /// The option is a list written as text, and its meaning depends on the type. For type 3 the
    /// unit must contain chara_id 16, and nobody in it has 5. For type 4 the number is the least
    /// count of clears.
    /// </summary>
    [Theory]
    [InlineData(1, "[1]", 1, true)]
    [InlineData(2, "[2,0,0,1]", 1, true)]
    [InlineData(2, "[3]", 1, false)]
    [InlineData(3, "[16]", 1, true)]
    [InlineData(3, "[5]", 1, false)]
    [InlineData(4, "[5]", 4, false)]
    [InlineData(4, "[5]", 5, true)]
    public void A_mission_is_done_by_its_kind(int missionType, string option, int clears, bool isDone)
    {
        MCharaObject[] unit = [new() { chara_id = 1, team_type = 1 },
            new() { chara_id = 22, team_type = 6 }, new() { chara_id = 16, team_type = 4 }];
        Assert.Equal(isDone,
            LessonRules.IsMissionDone(new() { mission_type = missionType, mission_option = option },
                unit, hasFullSteam: true, clears));
    }

    [Fact]
    public void A_unit_is_worth_what_its_members_skills_and_helpers_make()
    {
        var unit = new ShowEstimate.CalculationValue(MemberValue: 5200, CardsOfSeasonCount: 3, LeadFactor: 1.1,
            GuestFactor: 1, LinkFactor: 1.05 * 1.02, SupportValue: 3000);
        Assert.Equal(7485, unit.ShowPoints);
        var unitWithoutGuest = unit with { LeadFactor = 1.2, GuestFactor = 0 };
        // LeadAdLib is the part that a factor of 1.2 adds to 5200 * 1.05 * 1.02 = 5569.2, cut to
        // 1113. A GuestFactor of 0 stands for no guest and gives 0 rather than a negative part.
        Assert.Equal((Points: 6469, LeadAdLib: 1113, GuestAdLib: 0), unitWithoutGuest.DuelPoints);
        Assert.True(ShowEstimate.IsOfTeam((int)Sys.TeamType.SpringEnsemble, (int)Sys.ProgramTeamType.Spring));
        Assert.False(ShowEstimate.IsOfTeam((int)Sys.TeamType.Others, (int)Sys.ProgramTeamType.Spring));
    }

    /// <summary>A draw that is free on three days and ends on the eighth in the evening.</summary>
    [Theory]
    [InlineData("12-05 23:00", "", 3, true)]
    [InlineData("12-06 10:00", "12-05", 2, true)]
    [InlineData("12-07 10:00", "", 2, true)]
    [InlineData("12-07 10:00", "12-07", 1, false)]
    [InlineData("12-08 10:00", "", 1, true)]
    [InlineData("12-08 10:00", "12-08", 0, false)]
    [InlineData("12-08 20:01", "", 0, false)]
    public void Free_days_are_those_that_still_come(string visitTime, string usedDay, int freeDays, bool isFree)
    {
        const int boat = 5;
        var scout = new MScoutObject
        {
            scout_id = boat, free_continuously_times = 3, ed_date = "2019-12-08 20:00:00"
        };
        UScoutLimitedObject[] usedDays = usedDay == "" ? [] : [new()
        {
            scout_id = boat, limited_period_type = (int)ScoutRules.UsedUp.FreeDay,
            scout_date = $"2019-{usedDay} 09:00:00"
        }];
        var date = DateTime.Parse($"2019-{visitTime}", CultureInfo.InvariantCulture);
        // The number is the smaller of two: the free draws not yet used, and the days up to the
        // end, where today counts only while its draw is unused. On the 7th without any use two
        // days are left, so one of the three is lost.
        Assert.Equal(freeDays, ScoutRules.FreeDays(scout, usedDays, date));
        // Only today decides here: on the 7th after a draw one free day is still to come, yet
        // nothing is free now.
        Assert.Equal(isFree, ScoutRules.IsFree(scout, usedDays, date));
    }

    [Fact]
    public void A_link_skill_needs_everybody()
    {
        const int anyAct = 0;
        (int Chara, int Act)[] pair = [(5, 2), (5, anyAct)];
        Assert.False(LinkSkillRules.HasAllCharacters(pair, [(5, 1)]));
        // Two cards of character 5 are not enough, because one of the two places asks for act 2.
        Assert.False(LinkSkillRules.HasAllCharacters(pair, [(5, 1), (5, 1)]));
        Assert.True(LinkSkillRules.HasAllCharacters(pair, [(5, 2), (5, 1)]));
        // A skill that asks for nobody is met by an empty unit.
        Assert.True(LinkSkillRules.HasAllCharacters([], []));
    }
}
