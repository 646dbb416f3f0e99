/*
 * Checks the shifts: the data they are made of, the course of a shift on the game screen, and the
 * screen on which places and actors are chosen. The data tests load the assets that the open
 * screen uses and compare them with the master tables. The others play a shift by taps, and
 * TapUntil answers the screen's requests for a tap while it waits for a state. Some tests write
 * straight into SysUser or SysMaster on the client to get a state that would take long to reach by
 * playing.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Features.Work;
using Quorel.Net;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// These tests overwrite static data such as SysUser.User and the campaign table, so they mustn't
/// run beside other scene tests.
/// </summary>
[Collection("scene")]
public sealed class ShiftTests
{
    [Fact]
    public void Every_pair_has_talks_of_its_own_at_every_place()
    {
        using var game = TestGame.SignIn();
        // The assets below are loaded under this screen's tag, so the screen has to be open first.
        game.Open(ScreenType.Arbeit_Game);
        var pairs = AppResourceManager.Load<ArbeitTalkMasterDataAsset>(
            AppSceneArbeit.Path.AssetTalkMaster, AppSceneArbeit.TagName)!;
        var talks = AppResourceManager.Load<ArbeitSpotTalkDataAsset>(
            AppSceneArbeit.Path.GetTalkArea(areaId: 1), AppSceneArbeit.TagName)!.talkList;
        var actors = ArbeitUnitSelData.AllActors;
        // The condition keeps each pair once and drops an actor paired with himself: four actors
        // give six pairs. Find is given the larger id first, and a pair missing from the table
        // would end the test with an exception.
        int[] pairIds = [.. from actor in actors from partner in actors where actor.chara_id < partner.chara_id
            select pairs.Find(partner.chara_id, actor.chara_id)!.pairId];
        Assert.Equal(pairIds.Length, pairIds.Distinct().Count());
        // Compares the order too: the talks must list the places in the same order as the master
        // data.
        Assert.Equal(ArbeitDataSpot.Places(areaId: 1).Select(place => place.workspot_id),
            talks.Select(place => place.spotId));
        // Both sides are sorted, so the order of the pairs is free, but a missing, extra or
        // repeated pair at any place fails.
        Assert.All(talks, place => Assert.Equal(pairIds.Order(), place.dataList.Select(talk => talk.pairId).Order()));
        // A pair may say the same at several places, but no two pairs do.
        var talksOfPairs = talks.SelectMany(place => place.dataList)
            .DistinctBy(talk => (talk.pairId, talk.startTalkRequest));
        // Request and answer are joined, so two pairs may share one of them, but not both. Repeats
        // of one pair were removed before, so a group with two entries means two different pairs.
        var equalTalks = talksOfPairs.GroupBy(talk => talk.startTalkRequest + talk.startTalkResponse);
        Assert.All(equalTalks, pairs => Assert.Single(pairs));
    }

    /// <summary>A player who catches everything earns the coins that the place promises, and one find.</summary>
    [Fact]
    public void Every_level_pays_what_its_place_promises()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Arbeit_Game);
        var level = AppResourceManager.Load<ArbeitDataAsset>(
            AppSceneArbeit.Path.GetArea(areaId: 1), AppSceneArbeit.TagName)!;
        foreach (var place in ArbeitDataSpot.Places(areaId: 1))
            for (int seed = 0; seed < 20; seed++)
            {
                // The seed is fixed, so a failure can be repeated. Twenty seeds check that the
                // sums hold however the things are spread.
                var thingsToCatch = new ArbeitInGameData.SheetSpot(level, place.workspot_id, new Random(seed));
                int coinCount = 0;
                int findCount = 0;
                const float shiftDuration = 30;
                // Each call hands out one more thing until none is left, so the loop stands for a
                // player who misses nothing.
                while (thingsToCatch.TargetSpot(shiftDuration, out var target))
                {
                    coinCount += target.detailData.coinNum;
                    findCount += target.detailData.itemCount;
                }
                // The promise is read from the place's own reward list. First throws if a place
                // has no coins there.
                int promisedCoins = place.random_reward_item!.item_event_info!
                    .First(static reward => reward.type == (int)Sys.ItemType.Coin).num;
                Assert.Equal(promisedCoins, coinCount);
                Assert.Equal(1, findCount);
            }
    }

    [Theory]
    [InlineData(0.05, 10)]
    [InlineData(0.39, 30)]
    [InlineData(0.41, 60)]
    [InlineData(0.9999, 60)]
    public void Rows_are_drawn_as_often_as_their_weight_says(double chance, int expectedKind)
    {
        // A row's kind has the same number as its weight, so that the kind tells which row was drawn.
        int[] weights = [10, 30, 0, 60];
        ArbeitRateData[] rows = [.. weights.Select(weight => new ArbeitRateData { rate = weight, kindId = weight })];
        // The weights add up to 100, with borders at 10, 40, 40 and 100. A chance of 0.39 is 39
        // and falls to the row of 30, while 0.41 is 41 and falls to the row of 60. The row of
        // weight 0 has no width and can't be drawn between them.
        Assert.Equal(expectedKind, ArbeitRateDataBase.DrawByWeight(rows, chance)!.kindId);
        var rowWithoutWeight = rows[2];
        // With no weight at all there is nothing to draw, and the answer is null instead of the
        // row.
        Assert.Null(ArbeitRateDataBase.DrawByWeight([rowWithoutWeight], chance));
    }

    /// <summary>
    /// The two kinds use the labels differently. Friend points show the number owned in the detail
    /// label and leave the other one empty. An item shows its use there and the number owned in the
    /// label of its own.
    /// </summary>
    [Theory]
    [InlineData(Sys.ItemType.FriendPoint, null, "Owned: 1,234", "")]
    [InlineData(Sys.ItemType.ConsumeItem, (int)Sys.ItemID.Limit_Onigiri,
        "Gives back half your LP. Eat it soon.", "Owned: 7")]
    public void Things_found_in_a_shift_tell_their_use_and_how_many_the_player_has(
        Sys.ItemType itemType, int? id, string detail, string ownedText)
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Arbeit_Top);
        // Written after the screen has opened and before the dialog is asked for, so the dialog
        // counts these numbers.
        SysUser.User.u_status!.friend_point = 1234;
        SysUser.User.u_item = [new() { item_id = (int)Sys.ItemID.Limit_Onigiri, num = 7 }];
        UIDialogManager.ShowItemInfo(new() { type = (int)itemType, option_id = id }, AppSceneArbeitUnitSel.TagName);
        game.Until(() => game.Texts("LabelDetail") is [var text] && text == detail);
        Assert.Equal([ownedText], game.Texts("LabelHaveNum"));
    }

    /// <summary>
    /// However often the player leaves the window, one dialog asks, the clock stands still, and the shift ends as
    /// usual.
    /// </summary>
    [Fact]
    public void An_interrupted_shift_waits_for_its_player()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Arbeit_Game);
        game.Until(() => game.Texts("SpotName") is ["Fish Auction"]);
        game.RunFrames(20);
        game.Tap("Start");
        const string secondsLeft = "20";
        // The last clock label is the one compared. LastOrDefault allows for moments in which
        // there is none.
        TapUntil(game, () => game.Texts("Time").LastOrDefault() == secondsLeft);
        // Three departures in a row, because each of them could open another dialog or start the
        // clock again.
        for (int i = 0; i < 3; i++)
        {
            Scene.Current.SetInBackground(true);
            Scene.Current.SetInBackground(false);
        }
        game.Until(() => game.Sees("The crates have waited for you."));
        // Lets many frames pass with the dialog open. A clock that still ran would no longer show
        // the same second.
        game.RunFrames(300);
        Assert.Equal(secondsLeft, game.Texts("Time").Last());
        // A single OK has to be enough for the shift to go on to its end.
        game.Tap("OK");
        int coinsBefore = SysUser.CoinCount;
        TapUntil(game, () => game.Sees("First-time reward"));
        const int firstRewardCoins = 200;
        // The shift itself pays coins as well, so the 200 are a lower limit and not the exact
        // gain.
        Assert.True(SysUser.CoinCount >= coinsBefore + firstRewardCoins);
        // While the dialog is open, the label leaves out the first-time reward: with 1,500 coins
        // owned it shows 1,300. It catches up after OK.
        Assert.Equal([$"{SysUser.CoinCount - firstRewardCoins:#,0}"], game.Texts("HaveCoin"));
        game.Tap("OK");
        game.Until(() => game.Texts("HaveCoin") is [var coins] && coins == $"{SysUser.CoinCount:#,0}");
        // The place has just been used, so the end of its rest must lie after the client's present
        // time.
        bool isPlaceReady = ArbeitUnitSelData.EndOfRest(SysUser.User.u_workspot![0]) <= AppUser.Date;
        Assert.False(isPlaceReady);
        // From now on only the two actors of this shift have talked at this place.
        int[] workingActors = [.. SysUser.getWorkDeck()!
            .Select(static card => SysUser.GetCardObject(card!.Value)!.card_id)
            .Select(static card => SysMaster.GetCharaObjectFromCardID(card)!.chara_id).Order()];
        var actors = ArbeitUnitSelData.AllActors.Select(static actor => actor.chara_id);
        // The smaller id comes first in each pair, which matches the sorted ids of the working
        // actors.
        var pairs = from actor in actors from partner in actors where actor < partner select (int[])[actor, partner];
        // Single throws unless exactly one pair counts as cleared at this place, so it also proves
        // that no other pair was marked.
        var pairWhoTalked = pairs.Single(static pair =>
            ArbeitUnitSelData.IsClearPair(areaId: 1, spotId: 1, pair[0], pair[1]));
        Assert.Equal(workingActors, pairWhoTalked);
    }

    /// <summary>At the next place the audience shouts other things.</summary>
    [Fact]
    public void Each_place_has_its_own_audience()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Arbeit_Game);
        game.Until(() => game.Texts("SpotName") is ["Fish Auction"]);
        game.RunFrames(20);
        game.Tap("Start");
        TapUntil(game, () => game.Sees("Sold!"));
        // The condition itself taps: it becomes true in the poll in which an OK button could be
        // tapped.
        TapUntil(game, () => game.TryTap("OK"));
        // Waits for the start button and the place's name together, so that the shift is over and
        // the map is back.
        TapUntil(game, () => game.Sees("#BtnStart") && game.Texts("SpotName") is ["Fish Auction"]);
        // The place rests for an hour.
        game.Until(() => game.Texts("Time").LastOrDefault("").StartsWith("00:59:", StringComparison.Ordinal));
        game.Tap("#Jump2/BtnJump");
        game.Until(() => game.Texts("SpotName") is ["Lost Property Office"]);
        game.RunFrames(60);
        game.Tap("Start");
        TapUntil(game, () => game.Sees("That's mine!"));
    }

    [Fact]
    public void On_a_first_shift_a_hand_shows_what_to_tap_until_it_is_tapped()
    {
        using var game = TestGame.SignIn();
        // Set before the screen opens, so that the screen starts with the tutorial as the player's
        // present one.
        SysUser.User.main_tutorial_id = ArbeitTutorialMain.TutorialId;
        game.Open(ScreenType.Arbeit_Game);
        game.Until(() => game.Texts("SpotName") is ["Fish Auction"]);
        game.Tap(Targets.Guide);
        game.RunFrames(60);
        game.Tap("Start");
        TapUntil(game, () => game.Sees("#TapHand"));
        game.Until(() => game.Sees("#ArbeitMain_Target"));
        game.RunFrames(60);
        game.Tap("#ArbeitMain_Target");
        game.Until(() => !game.Sees("#TapHand"));
        game.RunFrames(60);
        // Looks again a second time after more frames, because the hand could come back after it
        // had gone.
        Assert.False(game.Sees("#TapHand"));
    }

    [Fact]
    public void The_list_of_places_stays_scrolled_when_another_actor_is_chosen()
    {
        using var game = TestGame.SignIn("full");
        game.Open(ScreenType.Arbeit_Top);
        // The places count from 0, so 3 is the fourth. It serves as a handle to drag the list
        // until the first place is out of view.
        const string fourthPlace = "#Items/3";
        game.Drag(fourthPlace, 0, 300);
        game.Until(() => !game.Sees("Fish Auction"));
        // Read before the change, since a new name is the sign that the other actor has been taken
        // over.
        string actorName = game.Texts("CharaName")[0];
        const string firstWorker = "#Icon1/Card";
        string unusedCard = Targets.CardAt(5);
        game.Tap(firstWorker);
        game.Tap(unusedCard);
        game.Until(() => game.Texts("CharaName")[0] != actorName);
        // The list could jump back a little after the name has changed, so some frames pass before
        // the check.
        game.RunFrames(30);
        Assert.False(game.Sees("Fish Auction"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Campaigns_arent_explained_during_the_tour(bool isOnTour)
    {
        const int extraCoinsText = 3517;
        using var game = TestGame.SignIn();
        // Replaces the whole table, so this campaign is the only one the screen can explain.
        SysMaster.Instance.m_campaign =
            [new()
            {
                campaign_target = (int)Sys.CampaignTarget.Arbeit,
                campaign_type = (int)Sys.CampaignTypeArbeit.CoinUp,
                campaign_detail_name_id = extraCoinsText,
            }];
        // Has to be set before the screen opens, because the explanation is expected or missing
        // from its start.
        AppUser.Instance!.IsOnGuidedTour = isOnTour;
        AppSceneManager.Next(ScreenType.Arbeit_Top);
        game.WaitForScreen(ScreenType.Arbeit_Top);
        Assert.Equal(!isOnTour, game.Sees("Extra coins on every shift"));
    }

    [Fact]
    public void A_place_gets_ready_while_somebody_looks()
    {
        const int restingPlace = 2, closedPlace = 6;
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Arbeit_Game);
        // Three seconds leave time to see the clock before the place is ready.
        string readyDate = SysRequest.DateToString(AppUser.Date.AddSeconds(3));
        // The resting place gets the only entry. The closed place has none, and that is how the
        // test tells a closed place from a resting one.
        SysUser.User.u_workspot = [new() { workarea_id = 1, workspot_id = restingPlace, limited_date = readyDate }];
        // The map is already open, so it has to be told that the data of this place has changed.
        ArbeitDataManager.Instance!.DataUpdate(restingPlace);
        string restingPlacesClock = $"#Jump{restingPlace}/Rest";
        string closedPlacesClock = $"#Jump{closedPlace}/Rest";
        game.Until(() => game.Sees(restingPlacesClock));
        Assert.False(game.Sees(closedPlacesClock), "a closed place has a clock");
        // No second update is called: the clock must disappear by itself once the date has passed.
        game.Until(() => !game.Sees(restingPlacesClock));
    }

    /// <summary>An actor who waits for long hums with closed eyes, but mustn't walk like that.</summary>
    [Fact]
    public void An_actor_who_walks_off_opens_his_eyes()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Arbeit_Game);
        var workers = AppSceneArbeit.Instance!.Map.Charactor;
        var face = workers.Figures[0].Object.Get<CharactorSdScript>()!.ctrlFaceAnimator!;
        const string closedEyes = "Face_Arbeit_A_2";
        const string openEyes = "Face_Base";
        // The eyes close after the actor has waited for a while, so the test waits for that state
        // instead of setting it.
        game.Until(() => face.State == closedEyes);
        workers.Control(degrees: 1, step: 0.02f); // lets them walk
        // No frame runs after Control, so the call itself has to change the face.
        Assert.Equal(openEyes, face.State);
    }

    /// <summary>Waits until the state is true, and taps the screen whenever the shift waits for a tap.</summary>
    static void TapUntil(TestGame game, Func<bool> condition) => game.Until(() =>
    {
        // Looked up anew in each poll. Instance must exist, so TapUntil can be used only while the
        // shift screen is open.
        var screen = AppSceneArbeit.Instance!.TouchScreen.Object;
        if (screen.ActiveInScene)
        {
            game.Tap("#TouchScreen");
            // Waits until the screen has taken the tap, so that one request isn't answered twice.
            game.Until(() => !screen.ActiveInScene);
        }
        // Checked after the tap in each poll, so a state that the tap brings about is noticed at
        // once. The condition may tap as well, as the one with TryTap does.
        return condition();
    });
}
