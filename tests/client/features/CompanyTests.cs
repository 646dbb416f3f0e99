/*
 * Plays the pages for levelling, training, blooming, casting, storing and selling cards with a
 * signed-in player, and compares what the client shows or holds with what the server has recorded.
 * A typical test signs in, changes the player or the clock on the server, loads the data again,
 * opens a screen and then taps or calls the page's code. ChangePlayer works on the server's
 * record, so the client has to reload or sign in again before it knows of a change; some tests use
 * it just to read that record. Answers and screens arrive later, which is why game.Until stands
 * between an action and what depends on it. SysUser, SysMaster and the managers are static, so the
 * page and the test look at the same data.
 */
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Features.Cards;
using Quorel.Features.Growth;
using Quorel.Features.Member;
using Quorel.Net.Requests;
using Quorel.Rules;
using Quorel.Server.Visits;
using Quorel.Text;
using Quorel.Ui.Cards;
using Quorel.Ui.Core;
using CountedValue = Quorel.Features.Member.MemberRecommendDigest.SelectAttribute;
using Boost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;
using Preference = Quorel.Features.Member.MemberRecommendDigest.SelectParam;
using ScreenType = Quorel.Core.AppScreen.ScreenType;
using Season = Quorel.Features.Member.MemberUnitLesson.SelectSeason;

namespace Quorel.Tests.Features;

/// <summary>Tests the company's pages together with the real server.</summary>
[Collection("scene")]
public sealed class CompanyTests
{
    /// <summary>
    /// The pages for growth refuse this card, and the warning before a sale passes over it.
    /// </summary>
    const int PebbloCard = 431;

    /// <summary>The first tab of the company's page.</summary>
    const string CardsTab = "#Tab1";

    /// <summary>The tabs of the page that sells cards.</summary>
    const string CompanyTab = "#Tab1", WaitingRoomTab = "#Tab2";

    /// <summary>Returns what a page shows when so many cards are chosen. At most twenty can be.</summary>
    static string ChosenCards(int count) => $"{count}/20";

    /// <summary>
    /// Searches below the main panel and doesn't wait. When the panel has no such component the
    /// result is null in spite of the return type, so the page must be there before the call.
    /// </summary>
    static T FindPage<T>() where T : Component => AppUIManager.GetPanel(App.UI.Main).Object.FindFirst<T>()!;

    /// <summary>Taps the icon of one of the player's cards in a list.</summary>
    static void TapCard(TestGame game, long cardNo) =>
        game.TapFirst(target => target.Get<UICardIcon>()?.VirtualData?.u_card.card_no == cardNo ? 0 : 1);

    /// <summary>Leaves the player only the cards that stand in a cast or work.</summary>
    static void RemoveUnusedCards(Visit visit) =>
        visit.User.u_card = [.. visit.User.u_card!.Where(card => visit.CardsInUse().Contains(card.card_no))];

    [Fact]
    public void A_link_leads_from_one_page_of_the_company_to_another()
    {
        using var game = TestGame.SignIn();
        foreach (var screen in (ScreenType[])[ScreenType.Member_Unit_Lesson, ScreenType.Member_Storage,
            ScreenType.Member_Training, ScreenType.Member_Top])
            game.Open(screen);
        // This text shows that the last of the four pages is there before the next links are
        // followed.
        game.Until(() => game.Sees("Waiting Room"));
        foreach (var screen in (ScreenType[])[ScreenType.Member_Practice, ScreenType.Member_Evolution])
        {
            // Here -1 takes the place of a card number, so the pages open without a card to work
            // on. Nothing is asserted afterwards: the test passes when no call throws.
            const long noCard = -1;
            game.Open(screen, ("baseCardNum", noCard));
        }
    }

    [Fact]
    public void What_a_level_up_promises_is_what_comes()
    {
        using var game = TestGame.SignIn("full");
        // The card needs a low level and a star skill, because the test expects both kinds of
        // experience to grow.
        var baseCard = SysUser.User.u_card!.First(static card => card.card_level < 10
            && SysMaster.GetCardObject(card.card_id)!.skill_star_id != null);
        game.Open(ScreenType.Member_Practice, ("baseCardNum", baseCard.card_no));
        const int coachCount = 5;
        var coachSelection = MemberManager.Instance!.levelUpSelectData!;
        // The coaches are set directly instead of being tapped. The base card must be left out,
        // since a coach is used up by the training.
        coachSelection.SetSelectCardData(MemberCardDataManager.Instance!.memberCardDataList
            .Where(card => card is { grayedOutData.levelUpPertner: false, CharaType: Sys.CharaType.Main }
                && card.CardNo != baseCard.card_no)
            .Take(coachCount)
            .Select(static card => new LevelUpSelectData.SelectCardData(card.uCardObj, card.CardId)));
        // The promise has to be read before the training, while the page still shows the values
        // for these five coaches.
        var promisedResult = FindPage<MemberLevelUpInfo>().Result;
        // A promise of nothing would agree with a training that does nothing, so the test insists
        // on real gains and a real price.
        Assert.True(promisedResult is { Levels: > 0, Exp: > 0, Coins: > 0 });
        // The remainder is the progress within the current star level. If a level took 100, a card
        // with 80 that gains 50 would stand at 30 and have 70 to go. On an exact multiple the
        // remainder is 0 and a whole level is left.
        int expSinceStarLevel = (baseCard.star_exp + promisedResult.StarExp) % CardTraining.StarLevelExp;
        int starExpLeft = CardTraining.StarLevelExp - expSinceStarLevel;
        Assert.Equal([$"{starExpLeft} to go"], game.Texts("StarSkillRest"));
        // These values are taken before the training changes the card. They serve for the expected
        // results and later as the starting point of the animation.
        var cardBefore = FindPage<MemberLevelUpInfo>().GetProductionData();
        int coinsBefore = SysUser.CoinCount;
        int cardCountBefore = SysUser.CardCount;

        // Null means that the server hasn't answered yet; afterwards the value tells which of the
        // two experience factors applies.
        bool? isGreatSuccess = null;
        MemberAPIManager.Instance!.CardSelfTraining(baseCard.card_no,
            [.. coachSelection.mamberSelectUCardObjList.Select(static card => card.card_no)],
            answer => isGreatSuccess = answer.great_success_flag == 1);
        game.Until(() => isGreatSuccess != null);
        var cardAfter = SysUser.GetCardObject(baseCard.card_no)!;
        var expBonus = SysMaster.lowData.card!.selftraining!.exp!.result_bonus!;
        string expFactor = isGreatSuccess == true ? expBonus.great! : expBonus.normal!;
        // The promise is made without the success factor, so the factor is applied here, with the
        // fraction cut off: 101 points at a factor of 1.5 would add 151.
        long expectedExp = cardBefore.Exp + (int)(promisedResult.Exp * CardTraining.ParseNumber(expFactor));
        // Experience stops at the total for the card's last level, so a large gain may be cut
        // short.
        long maxExp = SysMaster.GetLevelTotalExp(SysMaster.GetCardMaxLevel(baseCard.card_id), baseCard.card_id);
        Assert.Equal(Math.Min(expectedExp, maxExp), cardAfter.card_exp);
        // Star experience and coins must come exactly as promised, because the success factor
        // touches just the ordinary experience.
        Assert.Equal(cardBefore.StarLevel + promisedResult.StarLevels, cardAfter.star_level);
        Assert.Equal(cardBefore.StarExp + promisedResult.StarExp, cardAfter.star_exp);
        Assert.Equal(coinsBefore - promisedResult.Coins, SysUser.CoinCount);
        Assert.Equal(cardCountBefore - coachCount, SysUser.CardCount);

        // The animation of the level-up ends with the values that the server has given the card.
        AppSceneMemberStaging.OpenLevelUp(baseCard.card_no, coachCount, isGreatSuccess == true ? 1 : 0, cardBefore);
        game.WaitForScreen(ScreenType.Member_Game);
        // Each round taps both areas again, which drives the animation on through its steps until
        // the last text appears.
        game.Until(() =>
        {
            game.TryTap("#TapArea");
            game.TryTap("#TouchScreen");
            return game.Sees("Something learnt");
        });
        game.Until(() => game.Texts("SkillRestNum").SequenceEqual([$"{starExpLeft} to go"]));
    }

    /// <summary>
    /// A card at its last level learns only for its star skill, and a single coach of the best kind fills that skill.
    /// </summary>
    [Theory]
    [InlineData(1, "One SSR Zigg is enough.")]
    [InlineData(CardTraining.StarLevelMax, "no skill left to improve")]
    public void Whoever_takes_another_coach_beside_the_best_is_told_how_many_are_enough(int starLevel, string answer)
    {
        using var game = TestGame.SignIn();
        // A star skill is needed, since this card has nothing else left to learn once its level is
        // raised to the last.
        var baseCard = SysUser.User.u_card!
            .First(static card => SysMaster.GetCardObject(card.card_id)!.skill_star_id != null);
        List<int> coaches = [];
        game.Server.ChangePlayer(visit =>
        {
            var cardRow = visit.Card(baseCard.card_no)!;
            int maxLevel = SysMaster.GetCardMaxLevel(baseCard.card_id);
            cardRow.card_level = maxLevel;
            // Level and experience have to fit together: the total for the last level leaves no
            // ordinary experience to gain.
            cardRow.card_exp = SysMaster.GetLevelTotalExp(maxLevel, baseCard.card_id);
            cardRow.star_level = starLevel;
            // This is the total at which the star level begins: 0 for level 1, and twice
            // StarLevelExp for level 3.
            cardRow.star_exp = (starLevel - 1) * CardTraining.StarLevelExp;
            // The R coach comes first and the SSR coach second, and the list keeps this order for
            // the selection below. The SSR coach alone would do, which is what the first answer
            // says.
            foreach (var rarity in (Sys.Rarity[])[Sys.Rarity.R, Sys.Rarity.SSR])
            {
                // Some cards have no character, hence the question mark: they compare as null and
                // are passed over.
                int coach = visit.World.Master.m_card!.First(card => card.rarity == (int)rarity
                    && SysMaster.GetCharaObject(card)?.chara_type == (int)Sys.CharaType.SkillOthers).card_id;
                visit.TryReceive((int)Sys.ItemType.Card, count: 1, coach);
                coaches.Add(coach);
            }
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Practice, ("baseCardNum", baseCard.card_no));
        // These coaches are chosen by card id and not by card number, unlike the cards that
        // SetSelectCardData takes above.
        foreach (int coach in coaches) MemberManager.Instance!.levelUpSelectData!.AddSelectCardData(coach);
        game.Tap("#BtnLevelUp");
        game.Until(() => game.Sees(answer));
    }

    /// <summary>One copy of the card is kept, and another for each bloom that the card still has before it.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 2)]
    [InlineData(2, 1)]
    public void The_game_suggests_no_coach_who_could_make_a_card_bloom(int bloom, int keptCopyCount)
    {
        // The five copies are one at the given bloom and four plain ones.
        const int copyCount = 5;
        using var game = TestGame.SignIn();
        int bloomGroup = 0;
        game.Server.ChangePlayer(visit =>
        {
            var cards = visit.World.Master.m_card!;
            var ownedGroups = visit.User.u_card!.Select(card => visit.World.Card(card.card_id)!.bloom_group_id);
            // The kind must be new to the player. Copies that were there already would be counted
            // at the end and spoil the numbers.
            var plainCard = cards.First(card => card is { rarity: (int)Sys.Rarity.R, bloom: 0 }
                && !ownedGroups.Contains(card.bloom_group_id));
            bloomGroup = plainCard.bloom_group_id;
            visit.AddCard(cards.First(card => card.bloom_group_id == bloomGroup && card.bloom == bloom));
            for (int i = 1; i < copyCount; i++) visit.AddCard(plainCard);
        });
        game.ReloadPlayerData();
        // The card to train is one that the player had before, so none of the five copies is taken
        // out of the count by being the base card.
        var baseCard = SysUser.User.u_card![0];
        game.Open(ScreenType.Member_Practice, ("baseCardNum", baseCard.card_no));
        // The expected numbers follow from the kept copies: at bloom 0 three of five stay and two
        // are suggested, at bloom 1 three are suggested, and at bloom 2 four.
        Assert.Equal(copyCount - keptCopyCount, LevelUpRecommended.SelectRecommended(baseCard,
            [MemberLevelUpRecommended.RarityButtonType.R], MemberLevelUpRecommended.MemberButtonType.Member)
            .Count(coach => SysMaster.GetCardObject(coach.cardId)!.bloom_group_id == bloomGroup));
    }

    /// <summary>The player has only one copy of the card.</summary>
    [Theory]
    [InlineData(Sys.Rarity.N, 1, true)]
    [InlineData(Sys.Rarity.N, 2, false)]
    [InlineData(Sys.Rarity.R, 1, false)]
    public void The_game_suggests_a_cards_last_copy_only_when_it_is_plain(Sys.Rarity rarity, int level, bool isPicked)
    {
        using var game = TestGame.SignIn();
        long lastCopyNo = 0;
        game.Server.ChangePlayer(visit =>
        {
            var ownedCards = visit.User.u_card!.Select(static card => card.card_id);
            // The query for owned cards runs while First searches, before AddCard changes the
            // list, so the new card doesn't exclude itself.
            var onlyCopy = visit.AddCard(visit.World.Master.m_card!.First(card => card.bloom == 0
                && card.rarity == (int)rarity && !ownedCards.Contains(card.card_id)));
            lastCopyNo = onlyCopy.card_no;
            // The row is changed after it was added, which shows that AddCard hands out the
            // player's own row and not just a description of it.
            onlyCopy.card_level = level;
        });
        game.ReloadPlayerData();
        var baseCard = SysUser.User.u_card![0];
        game.Open(ScreenType.Member_Practice, ("baseCardNum", baseCard.card_no));
        var recommended = LevelUpRecommended.SelectRecommended(baseCard,
            [MemberLevelUpRecommended.RarityButtonType.All], MemberLevelUpRecommended.MemberButtonType.Member);
        // The card is followed by its number, which is unique to the copy. An entry without a card
        // row of its own gives null and can't match.
        Assert.Equal(isPicked, recommended.Any(coach => coach.uCardObj?.card_no == lastCopyNo));
    }

    /// <summary>A card that is used up for another one's bloom doesn't pass on what it has learnt.</summary>
    [Theory]
    [InlineData(0, 1, "Bloom this card?")]
    [InlineData(1, 1, "The wrong way round?")]
    [InlineData(0, 2, "The wrong way round?")]
    public void Whoever_uses_up_the_better_of_two_cards_is_asked(int trainingLevel, int starLevel, string question)
    {
        using var game = TestGame.SignIn();
        long baseCardNo = 0;
        game.Server.ChangePlayer(visit =>
        {
            // The base card and the partner are new copies of a kind that the player has, so they
            // differ just in what the case gives the partner.
            var cardKind = visit.World.Card(SysUser.User.u_card![0].card_id)!;
            baseCardNo = visit.AddCard(cardKind).card_no;
            var partnerCard = visit.AddCard(cardKind);
            partnerCard.specialtraining = trainingLevel;
            partnerCard.star_level = starLevel;
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Evolution, ("baseCardNum", baseCardNo));
        // The test relies on the partner standing first in the list. The player's older copy of
        // this kind would not bring up the question about the better card.
        game.Tap(Targets.CardAt(0));
        game.Tap("#BtnEvolution");
        game.Until(() => game.Sees(question));
    }

    /// <summary>These pages send a changed cast when the player leaves them, which a jump to the title skips.</summary>
    [Theory]
    [InlineData(ScreenType.Member_Unit_Lesson, Sys.UnitType.Lesson)]
    [InlineData(ScreenType.Member_Unit_Digest, Sys.UnitType.Performance)]
    [InlineData(ScreenType.Member_Unit_Fan, Sys.UnitType.Favorite)]
    [InlineData(ScreenType.Acting_Digest_Top, Sys.UnitType.Performance)]
    public void A_changed_cast_is_kept_when_a_new_day_or_a_broken_line_leads_to_the_title(
        ScreenType screen, Sys.UnitType unitType)
    {
        using var game = TestGame.SignIn("stage");
        // The same arguments go to all four screens, although program and performance matter to a
        // page for a show.
        game.Open(screen, ("program_id", 1), ("performance_id", SysUser.Get_currentOpen_id(program_id: 1)));
        var firstDeck = SysUser.DecksOf(unitType)[0];
        long?[] oldCast = firstDeck.Cards;
        // Swapping the first two places gives a cast that differs but has the same members, so no
        // rule about who may stand in it gets in the way.
        long?[] newCast = [oldCast[1], oldCast[0], .. oldCast[2..]];
        // If both places were empty or equal the swap would change nothing, and the test would
        // pass without a cast having been kept.
        Assert.NotEqual(oldCast, newCast);
        // The change is made on the client's deck alone; sending it is up to the code that is
        // tested.
        firstDeck.Cards = newCast;
        AppSceneManager.JumpTop();
        game.Until(() => AppSceneManager.CurrentScreen != screen);
        // Signing in again brings the decks from the server, so the comparison below isn't made
        // with what the client still remembers.
        game.SignInAgain();
        Assert.Equal(newCast, SysUser.DecksOf(unitType)[0].Cards);
    }

    [Fact]
    public void Recommended_casts_are_full_and_have_the_wanted_lead()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Member_Unit_Lesson);
        // The values of Season are used as numbers here: the lead's team_type must equal the
        // season.
        for (var season = Season.Spring; season <= Season.Winter; season++)
        {
            var lead = GetLead(LessonRecommended.UnitRecommendedClassSort(Boost.All, season));
            Assert.Equal((int)season, SysMaster.GetCharaObjectFromCardID(lead.card_id)!.team_type);
        }
        // The genres 1 to 3 each ask for a lead of that kind, whatever the preference is.
        for (int leadGenre = 1; leadGenre <= 3; leadGenre++)
            foreach (var preference in Enum.GetValues<Preference>())
            {
                var lead = GetLead(PerformanceRecommended.Recommended(preference, CountedValue.Comedy, leadGenre));
                Assert.Equal(leadGenre, SysMaster.GetCardObject(lead.card_id)!.attr_type);
            }

        // Returns the card in the first place, which is the lead. On the way it checks that five
        // different actors are in the cast; an empty place fails the test, as Value throws on
        // null.
        static UCardObject GetLead(long?[] cast)
        {
            var cards = cast.Select(static cardNo => SysUser.GetCardObject(cardNo!.Value)!.card_id);
            var actors = cards.Select(static card => SysMaster.GetCardObject(card)!.chara_id);
            Assert.Equal(5, actors.Distinct().Count());
            return SysUser.GetCardObject(cast[0]!.Value)!;
        }
    }

    [Fact]
    public void Recommended_casts_for_shows_are_the_strongest_possible()
    {
        using var game = TestGame.SignIn();
        // The strongest cards show the same actor, and the player has a whole set of cards that an event favours.
        game.Server.ChangePlayer(static visit =>
        {
            var master = visit.World.Master;
            const int strongActor = 1;
            // Four unbloomed cards of one actor are wanted, so that a cast which avoids a second
            // card of an actor would be weaker than the best one.
            var strongCards = master.m_card!.Where(static card => card is { chara_id: strongActor, bloom: 0 }).Take(4)
                .Select(static card => card.card_id);
            var favouredSet = master.m_event_boost_card!.Where(static row => row.set_flag == 1)
                .Select(static row => row.card_id);
            // The player's cards keep their numbers and get new kinds. Zip stops at the shorter
            // list, and Union hands out a card that is in both lists just once.
            foreach (var (ownedCard, newCardId) in visit.User.u_card!.Zip(strongCards.Union(favouredSet)))
            {
                ownedCard.card_id = newCardId;
                // The gap between 40 and 1 is meant to put this actor's cards ahead of the
                // favoured set.
                ownedCard.card_level = visit.World.Card(newCardId)!.chara_id == strongActor ? 40 : 1;
            }
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Unit_Digest);
        // Cards without an actor are no candidates for a cast, so they are taken out before the
        // best strength is worked out.
        var cardsWithoutActor = SysUser.GetOthersList();
        const int anyGenre = 0;
        foreach (var countedValue in Enum.GetValues<CountedValue>())
            for (int leadGenre = anyGenre; leadGenre <= 3; leadGenre++)
            {
                // Of several copies of a card only the strongest counts.
                List<UCardObject> cards = [.. SysUser.User.u_card!.Except(cardsWithoutActor)
                    .OrderByDescending(GetStrength).DistinctBy(static card => GetMasterCard(card).bloom_group_id)];
                // The list runs from strong to weak, so the first card of the genre is the
                // strongest possible lead, and the first four others complete the cast. With
                // strengths 90, 80, 70, 60, 50 and 40 and a genre that fits just the 50, the best
                // sum is 50 + 300 = 350.
                var lead = cards.First(card => leadGenre == anyGenre || GetMasterCard(card).attr_type == leadGenre);
                int bestStrength = GetStrength(lead) + cards.Where(card => card != lead).Take(4).Sum(GetStrength);
                long?[] chosenCast = PerformanceRecommended.Recommended(Preference.Normal, countedValue, leadGenre);
                int chosenStrength = chosenCast.Sum(card => GetStrength(SysUser.GetCardObject(card!.Value)!));
                // The value and the genre are compared along with the strength so that a failure
                // names the round in which it happened.
                Assert.Equal((countedValue, leadGenre, bestStrength), (countedValue, leadGenre, chosenStrength));

                // Strength depends on the value of the current round, which the function takes
                // from the loop, and on the card's level and training. All counts as the sum of
                // the three values.
                int GetStrength(UCardObject card)
                {
                    var (comedy, action, serious) = SysMaster.GetCardParamator(card.card_id,
                        card.card_level, card.specialtraining);
                    return countedValue switch
                    {
                        CountedValue.Comedy => comedy,
                        CountedValue.Action => action,
                        CountedValue.Serious => serious,
                        _ => comedy + action + serious
                    };
                }
            }

        // Cards that an event favours come first, and three cards of its set together.
        var favouredCards = SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Performance,
            MemberManager.Instance!.MEventBoostObjList);
        List<int> cast = [.. PerformanceRecommended.Recommended(Preference.Boost, CountedValue.All, leadGenre: 0)
            .Select(static card => SysUser.GetCardObject(card!.Value)!.card_id)];
        int[] ownedCards = [.. SysUser.User.u_card!.Select(static card => card.card_id)];
        const int castSize = 5;
        const int cardsInFullSet = 3;
        // A cast can't hold more than five: with eight favoured cards all five places must be
        // favoured, with three cards just three.
        int expectedCount = Math.Min(castSize, CountFavoured(ownedCards, onlySets: false));
        Assert.Equal(expectedCount, CountFavoured(cast, onlySets: false));
        // The set is demanded only of a player who owns enough of it; otherwise no choice could
        // fulfil it.
        if (CountFavoured(ownedCards, onlySets: true) >= cardsInFullSet)
            Assert.True(CountFavoured(cast, onlySets: true) >= cardsInFullSet);

        // Counts bloom groups instead of cards, so several copies of a card, or the card before
        // and after a bloom, count once. With onlySets it counts just the rows that belong to a
        // set.
        int CountFavoured(IEnumerable<int> cards, bool onlySets) =>
            cards.Where(card => favouredCards.Exists(row => row.card_id == card && (!onlySets || row.set_flag == 1)))
                .Select(static card => SysMaster.GetCardObject(card)!.bloom_group_id).Distinct().Count();
        static MCardObject GetMasterCard(UCardObject card) => SysMaster.GetCardObject(card.card_id)!;
    }

    [Fact]
    public void Three_cards_shine_together_when_one_event_favours_them()
    {
        using var game = TestGame.SignIn("full");
        var dayWithBothEvents = new DateTime(2019, 12, 14, 13, 0, 0);
        // The clock must be set before the reload, because the favours that the client uses depend
        // on the day.
        game.Server.Clock.Now = dayWithBothEvents;
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Unit_Digest);
        var castItem = Scene.Current.Root.FindAll<MemberUnitItem>().First();
        // The set of cards that the event "The Long Lamp" favours, and two cards that the vote favours.
        int[] lampEventCards = [276, 330, 294];
        int[] voteEventCards = [6, 42];
        // The three cards of the set shine, while the two cards of the vote don't, though an event
        // favours them too.
        Assert.Equal(3, CountShining([.. lampEventCards, .. voteEventCards]));
        // With one card of the set missing nothing shines: two and two favourites of different
        // events don't add up to three.
        Assert.Equal(0, CountShining([.. lampEventCards[..2], .. voteEventCards]));

        // Puts the player's copies of these cards into the cast and counts the icons whose effect
        // is active. First throws if the player lacks one of the cards.
        int CountShining(params int[] cards)
        {
            var cardNos = cards.Select(id => (long?)SysUser.User.u_card!.First(card => card.card_id == id).card_no);
            const int castSize = 5;
            // Fill gets five places, so a shorter cast is filled up with nulls: four cards need
            // one.
            var emptyPlaces = Enumerable.Repeat((long?)null, castSize - cards.Length);
            castItem.Fill([.. cardNos, .. emptyPlaces]);
            return castItem.Object.FindAll<UICard>().Count(static card => card.bestSeason.m_effSeason.Active);
        }
    }

    /// <summary>
    /// In most weeks two events run, and a cast with some favourites of each would help in neither. In the last week an
    /// event's outings go on although the event is over.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(13)]
    [InlineData(31)]
    public void A_recommended_cast_has_the_favourites_of_one_event(int day)
    {
        using var game = TestGame.SignIn("full");
        game.Server.Clock.Now = new DateTime(2019, 12, day, 13, 0, 0);
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Unit_Digest);
        List<int> cast = [.. PerformanceRecommended.Recommended(Preference.Boost, CountedValue.All, leadGenre: 0)
            .Select(static card => SysUser.GetCardObject(card!.Value)!.card_id)];
        // Favours of an event that has ended would otherwise be accepted as well.
        var runningEvents = SysMaster.Instance.m_event!.Where(static row => !SysMaster.HasEnded(row));
        // Grouping by event is what keeps favourites of different events apart in the check below.
        var favouritesByEvent = SysMaster.GetBoostCardObjectList().GroupBy(static row => row.event_boost_id);
        const int cardsInFullSet = 3;
        // One and the same running event must favour all members and have at least three of its
        // set among them. A cast of three favourites from one event and two from another fails, as
        // neither group covers all five.
        Assert.Contains(favouritesByEvent, favourites =>
            runningEvents.Any(row => row.event_boost_id == favourites.Key)
                && cast.TrueForAll(card => favourites.Any(row => row.card_id == card))
                && favourites.Count(row => row.set_flag == 1 && cast.Contains(row.card_id)) >= cardsInFullSet);
    }

    [Fact]
    public void Whoever_is_there_when_an_event_ends_sees_its_favours_end()
    {
        using var game = TestGame.SignIn("full");
        var eventEnd = new DateTime(2019, 12, 8, 20, 0, 0);
        // The event must still run in the first check, or its absence in the second would prove
        // nothing.
        game.Server.Clock.Now = eventEnd.AddMinutes(-1);
        game.ReloadPlayerData();
        Assert.Contains(EventIds.IceCream, GetBoostEvents());
        game.Server.Clock.Now = eventEnd.AddMinutes(1);
        // This request takes the place of the ReloadPlayerData that other tests use after moving
        // the clock.
        game.Call(SysRequestTitle.Get);
        Assert.DoesNotContain(EventIds.IceCream, GetBoostEvents());

        // The list is read anew at each call, so the two checks see the state before and after the
        // request.
        static IEnumerable<int> GetBoostEvents() =>
            SysMaster.GetBoostCardObjectList().Select(static row => row.event_boost_id).Distinct();
    }

    [Fact]
    public void Two_people_link_for_an_event_until_it_ends()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Member_Unit_Digest);
        // The skill must be there first, otherwise its absence after the event would say nothing
        // about the end of the event.
        Assert.True(HasLinkSkill());
        var dayAfterEvent = new DateTime(2019, 12, 10, 13, 0, 0);
        game.Server.Clock.Now = dayAfterEvent;
        game.ReloadPlayerData();
        Assert.False(HasLinkSkill());

        // Fills the cast with both partners, opens the list of links and looks for the skill. The
        // answer is read before the dialog closes, since the text goes away with it, and closing
        // makes room for the second call.
        bool HasLinkSkill()
        {
            long? firstLinkedCard = FindCard(bloomGroup: 31);
            long? secondLinkedCard = FindCard(bloomGroup: 37);
            Scene.Current.Root.FindAll<MemberUnitItem>().First()
                .Fill([firstLinkedCard, secondLinkedCard, null, null, null]);
            game.Tap("Links");
            bool isLinkSkillListed = game.Sees("Truce by Cone");
            game.Tap("Close");
            return isLinkSkillListed;
        }

        // Searches by bloom group, so the card is found whether or not it has bloomed. The player
        // must own one, or First throws.
        static long? FindCard(int bloomGroup) => SysUser.User.u_card!
            .First(card => SysMaster.GetCardObject(card.card_id)!.bloom_group_id == bloomGroup).card_no;
    }

    /// <summary>
    /// Stands for the choice of no encore and goes with a selected_flag of 0.
    /// </summary>
    const int NoEncore = 0;

    /// <summary>Every encore favours cards of its own, also while the player has chosen another one or none.</summary>
    [Theory]
    [InlineData(NoEncore)]
    [InlineData(EventIds.DeckchairEncore)]
    [InlineData(EventIds.HatEncore)]
    public void The_favourites_of_a_cast_are_those_of_the_event_that_is_played(int encore)
    {
        using var game = TestGame.SignIn("full");
        var dayWithEncores = new DateTime(2019, 12, 18, 13, 0, 0);
        game.Server.Clock.Now = dayWithEncores;
        // The choice is written on the server, so the reload below has to follow before the client
        // can recommend by it.
        game.Server.ChangePlayer(visit => visit.User.u_event_revival_select = new()
        {
            event_id = encore, selected_flag = encore == NoEncore ? 0 : 1
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Unit_Digest);
        // Without an encore the favourites of all encores are ruled out; with one, just the rows
        // of that event count.
        var favouredCards = SysMaster.Instance.m_event_boost_card!
            .Where(row => encore == NoEncore ? !BelongsToEncore(row) : row.event_boost_id == encore)
            .Select(static row => row.card_id);
        // One foreign favourite is enough to fail, because every member of the cast is looked up.
        Assert.All(PerformanceRecommended.Recommended(Preference.Boost, CountedValue.All, leadGenre: 0),
            card => Assert.Contains(SysUser.GetCardObject(card!.Value)!.card_id, favouredCards));

        static bool BelongsToEncore(MEventBoostCardObject favourite) =>
            SysMaster.Instance.m_event_revival!.Any(encoreRow => encoreRow.event_id == favourite.event_boost_id);
    }

    [Fact]
    public void A_cast_keeps_its_cards_its_rank_and_its_name_in_whatever_order_they_change()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Member_Unit_Lesson);
        long?[] cast = LessonRecommended.UnitRecommendedClassSort(Boost.All, Season.Summer);
        // The page starts at the first deck, so a tap on the arrow in each round leads to decks 2,
        // 3 and 4, and each of them tries another order of the changes.
        for (int deckNo = 2; deckNo <= 4; deckNo++)
        {
            game.Tap("#ArrowR");
            // ElementAt counts from 0, so deck 2 is the item with index 1.
            var unitItem = Scene.Current.Root.FindAll<MemberUnitItem>().ElementAt(deckNo - 1);
            // Deck 2 is filled, made the main one and then renamed. Deck 3 gets its name first,
            // and deck 4 gets it between the other two steps.
            Action[] changes = [() => unitItem.Fill(cast), MakeCastMain, RenameCast];
            // A cast must be full before it can be the main one.
            if (deckNo == 3) changes = [RenameCast, () => unitItem.Fill(cast), MakeCastMain];
            if (deckNo == 4) changes = [() => unitItem.Fill(cast), RenameCast, MakeCastMain];
            foreach (var change in changes) change();
            // The three changes must not overwrite one another, so number, name and cards are
            // checked together after the last one.
            Assert.Equal((deckNo, $"Gulls {deckNo}"), GetMainDeck(SysUser.User));

            void RenameCast()
            {
                // The rename is a request to the server, and the next change must not start before
                // its answer has come.
                bool isDone = false;
                MemberAPIManager.Instance!.DeckNameChange(
                    Sys.UnitType.Lesson, deckNo, $"Gulls {deckNo}", () => isDone = true, errorDel: null);
                game.Until(() => isDone);
            }
        }
        game.Tap("Shows");
        // Turning to the shows is what sends the lesson casts. The server's record can be read
        // once the call has been made.
        game.Until(() => game.Calls.Any(static call => call.Contains("deck/lesson")));
        // The assertion runs inside ChangePlayer because the server's record is at hand there.
        // Deck 4 was made the main one last.
        game.Server.ChangePlayer(visit => Assert.Equal((Number: 4, Name: "Gulls 4"), GetMainDeck(visit.User)));

        void MakeCastMain()
        {
            // Close puts away the dialog that follows, which would otherwise stand in front of the
            // next tap.
            game.Tap("Make Main");
            game.Tap("Close");
        }

        (int Number, string Name) GetMainDeck(UserObject user)
        {
            // Single also checks that there is exactly one main deck, so making a new one must
            // take the flag from the old one.
            var mainDeck = user.u_deck_lesson!.Single(static deck => deck.main_deck_flag == 1);
            Assert.Equal(cast, mainDeck.Cards);
            return (mainDeck.deck_no, mainDeck.deck_name!);
        }
    }

    [Fact]
    public void A_changed_cast_is_kept_when_the_player_turns_to_another_kind()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Member_Unit_Lesson);
        long?[] cast = LessonRecommended.UnitRecommendedClassSort(Boost.All, Season.Summer);
        FindPage<MemberUnitItem>().Fill(cast);
        // Filling alone sends nothing. This makes sure that the call found below comes from
        // leaving the page.
        Assert.DoesNotContain(game.Calls, static call => call.Contains("deck/lesson"));
        game.Tap("Shows");
        game.Until(() => game.Calls.Any(static call => call.Contains("deck/lesson")));
        // The first lesson deck is the one that was filled, and its first place is kept in
        // card_no_1.
        game.Server.ChangePlayer(visit => Assert.Equal(cast[0], visit.User.u_deck_lesson![0].card_no_1));

        // A changed cast is also kept when the player goes to another screen.
        var showsPage = FindPage<MemberUnitPerformance>().Object;
        // The page may be there before its casts are, so the test waits for the first item.
        game.Until(() => showsPage.FindFirst<MemberUnitItem>() != null);
        showsPage.FindFirst<MemberUnitItem>()!.Fill(cast);
        game.Tap("Home");
        game.WaitForScreen(ScreenType.Mypage_Top);
        // The last place is compared this time: index 4 of the cast is kept in card_no_5.
        game.Server.ChangePlayer(visit => Assert.Equal(cast[4], visit.User.u_deck_performance![0].card_no_5));
    }

    [Fact]
    public void Cards_chosen_for_the_waiting_room_stay_chosen_on_other_tabs()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Member_Top);
        game.Tap("Cards");
        game.Until(() => game.Sees("Put Away"));
        game.Tap("Put Away");
        game.Tap(Targets.CardAt(3));
        game.Until(() => game.Sees(ChosenCards(1)));
        // The company and the waiting room are counted as if the card had moved already.
        var memberManager = MemberManager.Instance!;
        // With one card chosen the company shows one less and the waiting room one more, though
        // nothing has been sent yet.
        Assert.Equal([$"{memberManager.MemberCardCount - 1}/{memberManager.MaxPossessionMember}",
            $"{memberManager.StorageCardCount + 1}/{memberManager.MaxPossessionStorage}"],
            [.. game.Texts("MemberNum"), .. game.Texts("StorageNum")]);
        game.Tap("Coaches");
        const string firstCoach = "#LinkIcon";
        game.Tap(firstCoach);
        // Opening and closing a card's details adds another way in which the choice could get
        // lost.
        game.Until(() => game.Sees("About this card"));
        game.Tap("Close");
        game.Tap(CardsTab);
        // The ordinary list must not show the choice, so no card there may have the frame of a
        // chosen one.
        Assert.DoesNotContain(MemberCardDataManager.Instance!.memberCardDataList,
            static card => CardIconManager.Instance!.GetVirtualData(card.uCardObj)!.tempData.selectFrame);
        // Back on the tab for putting away, the choice must be there again without another tap on
        // the card.
        game.Tap("Put Away");
        game.Until(() => game.Sees(ChosenCards(1)));
    }

    [Fact]
    public void Cards_come_back_from_the_waiting_room_only_to_free_chairs()
    {
        using var game = TestGame.SignIn("full");
        long cardNo = 0;
        // ChangePlayer serves just to read here. The card must not be in use, since such a card
        // can't be put away.
        game.Server.ChangePlayer(visit =>
            cardNo = visit.User.u_card!.Select(static card => card.card_no).Except(visit.CardsInUse()).First());
        game.Call(done =>
            SysRequestMember.CardStorageMove((int)SysRequestMember.MoveType.PutAway, [cardNo], done));
        // Setting the limit to the number of cards that are left makes the company exactly full,
        // so there is no chair for the stored card.
        game.Server.ChangePlayer(static visit => visit.Status.card_max = visit.User.u_card!.Length);
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Storage);
        game.Tap(Targets.CardAt(0));
        game.Until(() => game.Sees("No free chair"));
        // The refusal must hold on the server too: the card has to be in the waiting room still.
        game.Server.ChangePlayer(visit => Assert.NotNull(visit.StoredCard(cardNo)));
    }

    [Fact]
    public void A_card_that_is_locked_after_it_was_chosen_is_spared()
    {
        using var game = TestGame.SignIn("full");
        var baseCard = SysUser.User.u_card!.First(static card => card.card_level < 10
            && SysMaster.GetCardObject(card.card_id)!.skill_star_id != null);
        game.Open(ScreenType.Member_Practice, ("baseCardNum", baseCard.card_no));
        game.Tap(Targets.CardAt(3));
        game.Until(() => game.Sees(ChosenCards(1)));
        // Single makes sure that the one tap has chosen one coach. Its number is needed later to
        // see the lock arrive.
        var chosenCard = MemberManager.Instance!.levelUpSelectData!.mamberSelectUCardObjList.Single();
        game.Hold(Targets.CardAt(3));
        game.Until(() => game.Sees("About this card"));
        game.Tap(Targets.LockButton);
        // The lock is shown by favorite_flag, and it must have arrived before the dialog closes
        // and the choice is looked at.
        game.Until(() => SysUser.GetCardObject(chosenCard.card_no)!.favorite_flag == 1);
        game.Tap("Close");
        // Locking must take the coach out of the choice, so the count goes back from 1 to 0.
        game.Until(() => game.Sees(ChosenCards(0)));
    }

    [Fact]
    public void A_lock_can_be_changed_as_often_as_one_likes()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Member_Training);
        // The player may have locked cards already, so the rounds compare with this number: one
        // more, the same, and one more again. The first card has to be unlocked at the start.
        int lockedCount = CountLocked();
        foreach (bool isLockedAfterwards in (bool[])[true, false, true])
        {
            game.Hold(Targets.CardAt(0));
            game.Until(() => game.Sees("About this card"));
            game.Tap(Targets.LockButton);
            game.Until(() => CountLocked() == lockedCount + (isLockedAfterwards ? 1 : 0));
            game.Tap("Close");
            // The next hold must reach the list and not the dialog, so the test waits until the
            // dialog is gone.
            game.Until(() => !game.Sees("About this card"));
            // The list is sorted anew after a lock, so the following unlocking works on a row that
            // was made in between.
            if (!isLockedAfterwards) continue;
            // Sorted up and down again, the list has the same order as before, but makes its rows anew.
            game.Tap(Targets.ReverseOrderButton);
            game.Tap(Targets.ReverseOrderButton);
        }

        static int CountLocked() => SysUser.User.u_card!.Count(static card => card.favorite_flag == 1);
    }

    [Fact]
    public void Cards_in_use_stand_last_only_in_the_list_of_cards_to_put_away()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Member_Top);
        game.Tap("Cards");
        game.Until(() => game.Sees("Put Away"));
        long firstCardNo = GetFirstCard();
        // The cast is changed on the client alone, so the list has to be brought up to date by
        // hand in the next line.
        SysUser.PutIntoUnit(Sys.UnitType.Lesson, deckNo: 2, slot: 0, firstCardNo);
        MemberCardDataManager.Instance!.memberCardDataList.Update();
        game.Tap("Put Away");
        // In the list for putting away the card has lost its first place, because a card in use
        // can't be moved.
        Assert.NotEqual(firstCardNo, GetFirstCard());
        game.Tap(CardsTab);
        // The ordinary list takes no notice of the use and keeps the card in front.
        Assert.Equal(firstCardNo, GetFirstCard());

        // The rows are named by their position, so the icon below "0" is the first card. Single
        // throws if no shown icon or more than one stands there.
        static long GetFirstCard() => FindPage<MemberTabList>().Object.FindAll<UICardIcon>()
            .Single(static icon => IsShown(icon) && icon.Object.Parent!.Name == "0").VirtualData!.u_card.card_no;
        // A long list has spare icons, which still know the cards that they showed before.
        static bool IsShown(UICardIcon icon) => icon.VirtualData?.tempData.uiCardIcon == icon;
    }

    [Fact]
    public void A_card_locked_meanwhile_stands_behind_the_cards_for_a_bloom()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Member_Top);
        // More than two usable copies are needed: the base card, one to lock, and one more that
        // can still be chosen afterwards.
        var baseCard = MemberCardDataManager.Instance!.memberCardDataList.GroupBy(static card => card.BloomGroupId)
            .Where(static copies => copies.Count(static card => !card.grayedOutData.evolutionPertner) > 2)
            .SelectMany(static copies => copies)
            .First(static card => card is { Bloom: 0, CharaType: Sys.CharaType.Main });
        game.Open(ScreenType.Member_Evolution, ("baseCardNum", baseCard.CardNo));
        // The target names a place in the list and not a card, so the same text finds another card
        // once the order has changed.
        string secondCard = Targets.CardAt(1);
        game.Hold(secondCard);
        game.Until(() => game.Sees("About this card"));
        game.Tap(Targets.LockButton);
        game.Tap("Close");
        // The locked card has gone to the end, so another one is second now and can be chosen for the bloom.
        game.Tap(secondCard);
        // Exactly one label must show the step from bloom 0 to 1, which tells that the card now in
        // second place was accepted.
        game.Until(() => game.Texts("LabelIconNum") is ["0 → 1"]);
    }

    [Theory]
    [InlineData(ScreenType.Member_Practice, "#LevelInfo/Card")]
    [InlineData(ScreenType.Member_Training, "#ParamInfo/Card")]
    [InlineData(ScreenType.Member_Evolution, "#Before")]
    public void A_held_card_shows_its_details_on_the_pages_for_growth(ScreenType page, string target)
    {
        using var game = TestGame.SignIn("full");
        // All three pages need a base card that can still grow: a low level, no special training,
        // and a character of the main kind.
        var baseCard = SysUser.User.u_card!.First(static card => card is { card_level: < 10, specialtraining: 0 }
            && SysMaster.GetCharaObjectFromCardID(card.card_id)!.chara_type == (int)Sys.CharaType.Main);
        game.Open(page, ("baseCardNum", baseCard.card_no));
        game.Hold(target);
        game.Until(() => game.Sees("About this card"));
    }

    [Fact]
    public void The_list_opens_where_the_card_to_train_stands()
    {
        using var game = TestGame.SignIn("full");
        // Taking the last fitting row and a low rarity aims at a card far down the list, which
        // wouldn't be in sight if the list opened at its top.
        var baseCard = SysUser.User.u_card!.Last(static card => card.specialtraining == 0
            && SysMaster.GetCardObject(card.card_id)!.rarity == (int)Sys.Rarity.N
            && SysMaster.GetCharaObjectFromCardID(card.card_id)!.chara_type == (int)Sys.CharaType.Main);
        game.Open(ScreenType.Member_Training, ("baseCardNum", baseCard.card_no));
        // Inactive icons are left out, so an icon that still knows the card but isn't shown can't
        // satisfy the test.
        game.Until(() => Scene.Current.Root.FindAll<UICardIcon>(includesInactive: false)
            .Any(icon => icon.VirtualData?.u_card.card_no == baseCard.card_no));
    }

    [Fact]
    public void The_list_of_cards_to_sell_stays_where_the_player_left_it()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Member_Leave);
        game.Tap(Targets.CardAt(2));
        // The list is dragged until the chosen card is out of sight. Its absence is what later
        // tells that the position was kept.
        game.Drag(Targets.CardAt(8), 0, 300);
        game.Until(() => !game.Sees(Targets.CardAt(2)));
        game.Tap(WaitingRoomTab);
        // The test waits for each change of the tab; two quick taps might otherwise show the old
        // list and prove nothing.
        game.Until(() => AppSceneMember.ShowsStorage);
        game.Tap(CompanyTab);
        game.Until(() => !AppSceneMember.ShowsStorage);
        // If the list had gone back to its top, the card at index 2 would be in sight again.
        Assert.False(game.Sees(Targets.CardAt(2)));
        Assert.True(game.Sees(ChosenCards(1)));
        // After a sale the list begins with the first card again.
        game.Tap("Sell");
        game.Tap("OK");
        game.Tap("Close");
        game.Until(() => game.Sees(Targets.CardAt(0)));
    }

    [Fact]
    public void Each_tab_counts_its_cards_that_are_chosen_for_sale()
    {
        using var game = TestGame.SignIn("full");
        game.Server.ChangePlayer(static visit =>
        {
            int[] storedCardIds = [4, 22];
            // AddCard is used to get proper rows with numbers of their own; the next line takes
            // them out of the company again before they are laid into the storage.
            UCardObject[] storedCards = [.. storedCardIds.Select(card => visit.AddCard(visit.World.Card(card)!))];
            visit.RemoveCards([.. storedCards.Select(static card => card.card_no)]);
            // A locked card couldn't be chosen for sale, so the flag is cleared.
            foreach (var card in storedCards) card.favorite_flag = 0;
            visit.Player.Notes.storage = storedCards;
            // The number of stored cards is kept apart from the cards themselves, so both have to
            // be set.
            visit.User.card_storage_count = storedCards.Length;
        });
        game.SignInAgain();
        game.Open(ScreenType.Member_Leave);
        game.Tap(Targets.CardAt(2));
        game.Tap(WaitingRoomTab);
        game.Until(() => AppSceneMember.ShowsStorage);
        game.Tap(Targets.CardAt(0));
        game.Tap(Targets.CardAt(1));
        // The count below the list covers both tabs: one card of the company and two of the
        // waiting room.
        game.Until(() => game.Sees(ChosenCards(3)));
        Assert.Equal("1", GetCountOnTab(CompanyTab));
        Assert.Equal("2", GetCountOnTab(WaitingRoomTab));

        // The tab's target without its "#" serves as the name of its text, and the count is the
        // last word of that text.
        string GetCountOnTab(string tab) => game.Texts(tab.TrimStart('#'))[0].Split(' ').Last();
    }

    [Fact]
    public void The_album_counts_the_missing_also_when_it_leaves_them_out()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_MemberAlbum);
        string count = game.Texts("Count")[0];
        game.Tap("#Owned");
        // The count is expected to stay as it is, so there is no change to wait for. The fixed
        // number of frames gives the page time to show a wrong one.
        game.RunFrames(30);
        Assert.Equal(count, game.Texts("Count")[0]);
    }

    [Theory]
    [InlineData(ScreenType.Member_Practice)]
    [InlineData(ScreenType.Member_Practice, true)]
    [InlineData(ScreenType.Member_Training)]
    [InlineData(ScreenType.Member_Evolution)]
    public void A_grey_Pebblo_says_that_he_is_only_for_sale(ScreenType page, bool isBaseCardChosen = false)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            // The unused cards go first, which leaves a short list with the new card at its end.
            RemoveUnusedCards(visit);
            visit.AddCard(visit.World.Card(PebbloCard)!);
        });
        game.ReloadPlayerData();
        // AddCard puts the new card last, so ^1 is Pebblo and 0 is a card from a cast or work.
        var (somebody, pebblo) = (SysUser.User.u_card![0], SysUser.User.u_card[^1]);
        // With a base card the tap offers Pebblo as a coach; with null it offers him as the card
        // to be trained. He must be refused in both roles.
        game.Open(page, ("baseCardNum", isBaseCardChosen ? somebody.card_no : null));
        TapCard(game, pebblo.card_no);
        game.Until(() => game.Sees("neither learns nor teaches"));
    }

    [Theory]
    [InlineData(true, false, "This card works the shifts")]
    [InlineData(false, false, "This card stands in a cast")]
    [InlineData(false, true, "This card is in a lesson")]
    public void Cards_in_use_cant_be_put_away_and_the_player_reads_why(bool isWorking, bool isLearning, string answer)
    {
        using var game = TestGame.SignIn();
        long busyCardNo = 0;
        game.Server.ChangePlayer(visit =>
        {
            RemoveUnusedCards(visit);
            long workerCardNo = visit.AddCard(visit.World.Master.m_card![0]).card_no;
            // One card fills both places at work, which is enough for it to count as in use.
            visit.User.u_deck_workspot = [new() { deck_no = 1, card_no_1 = workerCardNo, card_no_2 = workerCardNo }];
            // The lead of the first lesson cast is in use by its place there; Value throws if that
            // place is empty.
            long leadCardNo = visit.User.u_deck_lesson![0].card_no_1!.Value;
            busyCardNo = isWorking ? workerCardNo : leadCardNo;
            // A lesson that was left open with deck 1 puts the same lead into a lesson. The card
            // is then in a cast and in a lesson, and the answer must name the lesson.
            if (isLearning)
                visit.User.u_continue!.continue_main =
                    new() { program_id = EventIds.IceCream, lesson_id = 3, use_deck_no = 1 };
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Top);
        game.Tap("Cards");
        game.Until(() => game.Sees("Put Away"));
        game.Tap("Put Away");
        TapCard(game, busyCardNo);
        game.Until(() => game.Sees(answer));
    }

    /// <summary>A card before its first bloom, one after its last, and a chorus, which never blooms.</summary>
    const int PlainCard = 1, FullyBloomedCard = 3, ChorusCard = 401;

    [Theory]
    [InlineData(PlainCard, "A bloom lets it rise further")]
    [InlineData(FullyBloomedCard, "can't rise any further")]
    [InlineData(ChorusCard, "can't rise any further")]
    public void A_card_at_its_last_level_tells_whether_a_bloom_would_help(int cardId, string answer)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            RemoveUnusedCards(visit);
            var cardKind = visit.World.Card(cardId)!;
            visit.AddCard(cardKind);
            var newCard = visit.User.u_card![^1];
            // The last level depends on the card's kind, so it is worked out from the rules and
            // not given as a number.
            newCard.card_level = CardGrowth.MaxLevel(visit.World.GameRules.card!, cardKind);
            // The star skill must be full as well, or the card could still learn and the page
            // would accept it.
            newCard.star_level = CardTraining.StarLevelMax;
        });
        game.ReloadPlayerData();
        // No base card is given, so the tap below chooses one, and the refusal comes at that
        // moment.
        game.Open(ScreenType.Member_Practice);
        TapCard(game, SysUser.User.u_card![^1].card_no);
        game.Until(() => game.Sees(answer));
    }

    /// <summary>
    /// The warning leaves out Pebblo, who is only there to be sold, and common cards that haven't bloomed. A bloomed
    /// copy counts as a copy of its card; another card of the same actor doesn't.
    /// </summary>
    [Fact]
    public void Whoever_sells_all_copies_of_a_card_reads_which_it_is()
    {
        const int cardInTwoCopies = 4;
        const int cardWithBloomedCopy = 22;
        const int bloomedCopy = 23;
        const int commonCard = 325;
        const int bloomedCommonCard = 272;
        const int keptCard = 19;
        // Both copies of the first card are sold. Of the second card the bloomed copy isn't in
        // this list, so something of it stays.
        int[] soldCards = [cardInTwoCopies, cardInTwoCopies,
            cardWithBloomedCopy, PebbloCard, commonCard, bloomedCommonCard];
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(visit =>
        {
            // The limit is raised to make sure that the added cards have room.
            visit.Status.card_max = 200;
            RemoveUnusedCards(visit);
            // The two cards to keep are added first, so that the sold ones form the end of the
            // player's list.
            foreach (int card in (int[])[bloomedCopy, keptCard, .. soldCards]) visit.AddCard(visit.World.Card(card)!);
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Member_Leave);
        // The dialog is opened directly with the last six cards, which are the ones in soldCards.
        // Nothing is sold, as the test just reads the warning.
        MemberDialogManager.Instance!.SaleCheckDialogOpen(gainedCoins: 1,
            [.. SysUser.User.u_card![^soldCards.Length..]], okDel: null);
        string firstName = SysString.GetCardShortName(cardInTwoCopies);
        string secondName = SysString.GetCardShortName(bloomedCommonCard);
        // Two names remain: the card sold in both copies and the common card that has bloomed.
        // Card 22 drops out because its bloomed copy 23 stays, and Pebblo and the plain common
        // card aren't worth a warning.
        game.Until(() => game.Sees($"will be left of {firstName}, {secondName}."));
    }

    [Fact]
    public void The_player_is_told_of_a_copy_in_the_waiting_room_before_a_card_is_used_up()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            RemoveUnusedCards(visit);
            var cardKind = visit.World.Card(4)!;
            visit.AddCard(cardKind);
            // The copy is added to get a row with a number, laid into the storage and then taken
            // out of the company, so that it is in the waiting room alone.
            var waitingCard = visit.AddCard(cardKind);
            visit.Player.Notes.storage = [waitingCard];
            visit.RemoveCards([waitingCard.card_no]);
        });
        game.ReloadPlayerData();
        // The first card was in use before and is the one to raise. The last is the remaining copy
        // of card 4, whose twin sits in the waiting room.
        var (raisedCard, usedCard) = (SysUser.User.u_card![0], SysUser.User.u_card[^1]);
        game.Open(ScreenType.Member_Practice);
        TapCard(game, raisedCard.card_no);
        game.Until(IsLevelUpPageOpen);
        // The dialog is given the used card directly, so the test doesn't have to find and tap it
        // in the list of coaches.
        MemberDialogManager.Instance!.LevelUpConfirmPartnerDialogOpen(
            [new(usedCard, usedCard.card_id)], raisedCard.card_id, okDel: null);
        game.Until(() => game.Sees("It won't come back"));
        // Cancel leaves the card unused, because the page for blooms needs it next.
        game.Tap("Cancel");
        game.Open(ScreenType.Member_Evolution);
        TapCard(game, usedCard.card_no);
        game.Until(() => game.Sees("The same card sits in the Waiting Room"));

        // The selection for a level-up is missing until a base card has been chosen, so its
        // presence tells that the page is ready.
        static bool IsLevelUpPageOpen() => MemberManager.Instance!.levelUpSelectData != null;
    }
}
