/*
 * Tests the page of presents in a running game against a test server: receiving one, some or a
 * hundred at once, filters, presents that expire, and what happens when there is no room. Most
 * tests begin with OpenPresents, which fills the box on the server and then opens the page. Where
 * a test changes the server's data after that, the page still shows the old state, which is how
 * expiry and a second device are played through. One more test checks the rewards in the game's
 * data for an effect, a name and a picture.
 */
using System.Globalization;
using Quorel.Assets;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Devices;
using Quorel.Features.Present;
using Quorel.Messages;
using Quorel.Net.Requests;
using Quorel.Server;
using Quorel.Server.Visits;
using Quorel.Text;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class PresentTests
{
    const int PebbloCard = 431;

    /// <summary>Opens the presents with nothing in them but what <paramref name="send"/> sends.</summary>
    static TestGame OpenPresents(Action<Visit> send)
    {
        var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            // The box is emptied before the test's own presents go in, so that the page's counts,
            // such as "1/500", are exact.
            visit.User.u_box = [];
            send(visit);
        });
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Mypage_Pressent_List);
        return game;
    }

    [Fact]
    public void Enter_that_was_meant_for_one_more_result_receives_nothing()
    {
        using var game = OpenPresents(static visit =>
            visit.SendPresent((int)Sys.ItemType.Coin, count: 10, id: null, "Found under a chair."));
        int coinsBefore = SysUser.CoinCount;
        UIDialogManager.Tell(UIDialog.Icon.Info, "A result", "The last one.", AppTag.Dynamic);
        game.Until(() => game.Sees("The last one."));
        game.PressKey(Key.Enter);
        game.Until(() => !game.Sees("The last one."));
        // This Enter comes 1.4 seconds after the dialog has closed and must still receive nothing,
        // as the count of one shows. The coins have to arrive within the two presses that follow.
        WaitAndPressEnter();
        Assert.True(game.Sees("1/500"));
        WaitAndPressEnter();
        WaitAndPressEnter();
        game.Until(() => SysUser.CoinCount == coinsBefore + 10);

        void WaitAndPressEnter()
        {
            const double secondsBetweenPresses = 1.4;
            // Frames run until the game's own clock has moved on far enough, so the wait doesn't
            // depend on how long a frame is.
            for (double startTime = game.Now; game.Now < startTime + secondsBetweenPresses;) game.RunFrame();
            game.PressKey(Key.Enter);
        }
    }

    [Fact]
    public void A_hundred_presents_are_received_at_once_but_for_those_without_room()
    {
        using var game = OpenPresents(static visit =>
        {
            for (int i = 0; i < 108; i++) visit.SendPresent((int)Sys.ItemType.Coin,
                count: 10, id: null, "Found under a chair.");
            // Free and bought pearls together now make up the maximum, so a present of pearls can
            // be sent but not received.
            visit.Status.diamond_free = Visit.MaxPearls - visit.Status.diamond_purchase;
            visit.SendPresent((int)Sys.ItemType.FreeDiamond, count: 20, id: null, "Thank you for ninety-one years.");
            visit.SendPresent((int)Sys.ItemType.Card, count: 1, PebbloCard, "Somebody is at the door.");
        });
        int coinsBefore = SysUser.CoinCount;
        Assert.True(game.Sees("110/500"));
        // Enter does the same as the page's golden ticket, which receives the latest hundred presents: the card, 98
        // times ten coins, and the pearls, for which there is no room.
        game.PressKey(Key.Enter);
        const int receivedCoins = 980;
        game.Until(() => game.Sees($"×{receivedCoins}"));
        // The sum of what was received comes first, and the notice about the rest appears after it
        // is closed.
        game.Tap("Close");
        game.Until(() => game.Sees("Not everything fits"));
        game.Tap("Close");
        // Of 110 presents 99 were received, the card and 98 times coins. The pearls stay, and with
        // them the ten oldest presents of coins, which weren't among the latest hundred.
        game.Until(() => game.Sees("11/500"));
        Assert.Equal(coinsBefore + receivedCoins, SysUser.CoinCount);
        const string firstPresent = "#0/Btn";
        // The pearls were sent after all the coins, so they now head the list.
        game.Tap(firstPresent);
        game.Until(() => game.Sees("Too many pearls"));
        game.Tap("Close");
        // The wait after this filter also asks that "11/500" is gone, because that text contains
        // "1/500" and would end the wait too early.
        game.Tap(Targets.FilterButton);
        game.Tap("Pearls");
        game.Tap("OK");
        // Only one of the 11 presents that are left brings pearls.
        game.Until(() => game.Sees("1/500") && !game.Sees("11/500"));
        game.Tap("Received");
        game.Until(() => game.Sees("The latest you've unwrapped."));
    }

    [Fact]
    public void A_filter_that_finds_nothing_says_so()
    {
        using var game = OpenPresents(static visit =>
            visit.SendPresent((int)Sys.ItemType.Coin, count: 10, id: null, "Found under a chair."));
        game.Tap(Targets.FilterButton);
        game.Tap("Pearls");
        game.Tap("OK");
        // The box still holds the coins here, so the text speaks of the filter; once they are
        // received, another text says that there are no presents.
        game.Until(() => game.Sees("No present fits."));
        game.Tap(Targets.FilterButton);
        game.Tap("Coins");
        game.Tap("OK");
        game.Tap("Receive All");
        game.Until(() => game.Sees("No presents now"));
    }

    [Fact]
    public void A_hundred_presents_without_room_dont_hold_up_the_others()
    {
        using var game = OpenPresents(static visit =>
        {
            // The card is sent first and is therefore the oldest, behind a hundred presents of
            // pearls that can't be received.
            visit.SendPresent((int)Sys.ItemType.Card, count: 1, PebbloCard, "Somebody is at the door.");
            for (int presentNumber = 0; presentNumber < 100; presentNumber++)
                visit.SendPresent((int)Sys.ItemType.FreeDiamond, count: 1, id: null, "Thank you for ninety-one years.");
            visit.Status.diamond_free = Visit.MaxPearls - visit.Status.diamond_purchase;
        });
        game.Tap("Receive All");
        game.Until(() => game.Sees("Not everything fits"));
        game.Tap("Close");
        // The first attempt covers the latest hundred, all of them pearls without room. The second
        // must get past them to the card, or it would stay out of reach for as long as the pearls
        // do.
        game.Tap("Receive All");
        game.Until(() => game.Sees("All of this is yours now"));
        game.Tap("Close");
        game.Until(() => game.Sees("100/500"));
    }

    [Fact]
    public void A_filter_of_time_shows_what_waits_so_long_and_nothing_else_is_received()
    {
        using var game = OpenPresents(static visit =>
        {
            // The first of the three never expires, so "Unlimited" finds one present and "Limited"
            // two.
            for (int i = 0; i < 3; i++)
                visit.SendPresent((int)Sys.ItemType.Coin, count: 10, id: null, "Found.", neverExpires: i == 0);
        });
        foreach (var (term, expectedCount) in new[] { ("Limited", "2/500"), ("Unlimited", "1/500") })
        {
            game.Tap(Targets.FilterButton);
            game.Tap(term);
            game.Tap("OK");
            game.Until(() => game.Sees(expectedCount));
        }
        // The filter is still at "Unlimited", the last term of the loop, so this receives one
        // present. The page then counts none, while the server keeps the two that were filtered
        // out.
        game.Tap("Receive All");
        game.Until(() => game.Sees("0/500"));
        game.Server.ChangePlayer(static visit => Assert.Equal(2, visit.User.u_box!.Length));
    }

    [Fact]
    public void New_presents_are_in_sight_wherever_the_list_was_left()
    {
        using var game = OpenPresents(static visit =>
        {
            visit.SendPresent((int)Sys.ItemType.Coin, count: 10, id: null, "The last one.");
            for (int i = 0; i < 20; i++) visit.SendPresent((int)Sys.ItemType.Coin,
                count: 10, id: null, "Found under a chair.");
        });
        var shownPresents = PresentMain.Instance.Object.FindFirst<PresentMainList>()!.Items;
        // The list begins with the latest presents, so these twenty leave "The last one.", which
        // was sent first. Twenty times ten coins make the 200 in the sum.
        PresentMain.Instance.Receive([.. shownPresents.Take(20)]);
        game.Until(() => game.Sees("×200"));
        game.Tap("Close");
        game.Tap("Received");
        game.Until(() => game.Sees("Found under a chair."));
        // The drag moves the list of received presents away from where it opened. The present
        // received next must be in sight all the same when the player comes back to this tab.
        game.Drag("Found under a chair.", 0, 250);
        game.Tap("Presents");
        game.Tap("Receive All");
        game.Tap("OK");
        game.Tap("Received");
        game.Until(() => game.Sees("The last one."));
    }

    [Fact]
    public void A_present_that_runs_out_in_sight_says_so()
    {
        using var game = OpenPresents(static visit =>
        {
            visit.SendPresent((int)Sys.ItemType.Coin, count: 10, id: null, "Found under a chair.");
            // Ten seconds are shown as "1 min left", and the game then runs on until the limit has
            // passed with the page still open.
            visit.User.u_box![0].limit_date = ServerDate.Text(visit.Now.AddSeconds(10));
        });
        game.Until(() => game.Sees("1 min left"));
        game.Until(() => game.Sees("Expired"));
    }

    /// <summary>The dialog about the missing room leads away from the page, so it must come second.</summary>
    [Fact]
    public void Whoever_has_no_room_for_a_present_hears_first_what_has_expired()
    {
        using var game = OpenPresents(static visit =>
        {
            visit.Status.diamond_free = Visit.MaxPearls - visit.Status.diamond_purchase;
            visit.SendPresent((int)Sys.ItemType.Coin, count: 10, id: null, "Found under a chair.");
            visit.SendPresent((int)Sys.ItemType.FreeDiamond, count: 20, id: null, "Thank you for ninety-one years.");
        });
        // The date changes after the page has opened, so the page still lists the coins as if they
        // could be received.
        game.Server.ChangePlayer(static visit => visit.User.u_box!.First(static present => present.type
            == (int)Sys.ItemType.Coin).limit_date = "2000-01-01 00:00:00");
        var presents = PresentMain.Instance.Object.FindFirst<PresentMainList>()!.Items;
        var pearls = presents.First(static present => present.itemType == (int)Sys.ItemType.FreeDiamond);
        PresentMain.Instance.Receive([pearls]);
        // The wait ends with whichever dialog comes first, and the next line checks which it was.
        // A wait for the expected text alone wouldn't notice the wrong order.
        game.Until(() => game.Sees("Not fetched in time") || game.Sees("Too many pearls"));
        Assert.True(game.Sees("Not fetched in time"));
        game.Tap("Close");
        game.Until(() => game.Sees("Too many pearls"));
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(500, false)]
    public void Chairs_are_only_offered_when_there_are_more_to_be_had(int chairs, bool isOffered)
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Pressent_List);
        // The number of chairs is set in the client's data alone, as the dialog is opened directly
        // and no present is received. At 500 neither the words nor the button may offer more.
        SysUser.Instance.u_status!.card_max = chairs;
        PresentDialogManager.ExplainNoRoom(
            new() { type = (int)Sys.ItemType.Card, option_id = PebbloCard }, static _ => { });
        game.Until(() => game.Sees("All your chairs are taken"));
        Assert.Equal(isOffered, game.Sees("or add chairs"));
        Assert.Equal(isOffered, game.Sees("Add Chairs"));
    }

    [Fact]
    public void Everything_that_is_given_anywhere_has_a_name_a_picture_and_an_effect()
    {
        using var game = TestGame.SignIn("full");
        var voteDates = game.Server.World.Data.Availabilities
            .Single(static row => row.table == "m_event" && row.id == EventIds.Vote);
        var voteStart = DateTime.Parse(voteDates.from_date!, CultureInfo.InvariantCulture);
        // A day after its start the vote is on, so that episodes of its story can be received.
        game.Server.Clock.Now = voteStart.AddDays(1);
        var worldData = game.Server.World.Data;
        var allRewards = RewardChecks.Rewards(worldData.master!).Concat(RewardChecks.Rewards(worldData));
        (int Type, int? Id)[] rewards =
            [.. allRewards.Select(static entry => (entry.Reward.type, entry.Reward.option_id)).Distinct()];
        // Without this check the test would pass if the search for rewards found next to none.
        Assert.InRange(rewards.Length, 100, 1000);
        // Faults are gathered instead of asserted one by one, so that a single run names every
        // reward that lacks something.
        List<string> faults = [];
        game.Server.ChangePlayer(visit =>
        {
            var cardsBefore = visit.User.u_card;
            // What the player already owns could hide the effect of a reward, so these lists start
            // empty. The cards are put back after the loop.
            visit.User.u_card = [];
            visit.User.u_item = [];
            visit.User.u_music = [];
            visit.User.u_title = [];
            visit.User.u_voice = [];
            visit.User.u_story_event_episode = [];
            foreach (var (itemType, id) in rewards)
            {
                // A reward must be accepted and also change the player's data; one that is
                // accepted without a trace counts as a fault.
                string dataBefore = SerializePlayer(visit);
                // An episode comes from the event that is on.
                int? receivedId = (Sys.ItemType)itemType == Sys.ItemType.EventStory ? EventIds.Vote : id;
                if (!visit.TryReceive(itemType, count: 1, receivedId) || SerializePlayer(visit) == dataBefore)
                    faults.Add($"{(Sys.ItemType)itemType} {id} brings nothing");
            }
            visit.User.u_card = cardsBefore;
        });
        // Names and pictures are looked up on the client, which signs in again after the changes
        // on the server.
        game.SignInAgain();
        foreach (var (itemType, id) in rewards)
        {
            string name =
                SysString.GetRewardItem(itemType, id, SysString.CardNameType.Default, SysString.TitleNameType.OneLine);
            if (name == "")
                faults.Add($"{(Sys.ItemType)itemType} {id} has no name");
            string picture = SysPath.GetIcon(itemType, id);
            if ((AppResourceManager.AssetManager as AppAssetManager)!.getAsset(picture) == null)
                faults.Add($"{(Sys.ItemType)itemType} {id} has no picture {picture}");
        }
        Assert.Empty(faults);

        // The packed bytes become one text, so that == compares the contents; two arrays would be
        // compared by reference. Both objects are needed, since coins and pearls are in the status
        // and cards and items in the user.
        static string SerializePlayer(Visit visit) =>
            Convert.ToHexString([.. Wire.Pack(visit.User), .. Wire.Pack(visit.Status)]);
    }

    [Fact]
    public void Presents_are_summed_up_and_leave_the_list_when_another_device_received_them()
    {
        using var game = OpenPresents(static visit =>
        {
            const int kindsOfItems = 13;
            for (int itemId = 1; itemId <= kindsOfItems; itemId++)
                visit.SendPresent((int)Sys.ItemType.ConsumeItem, count: 2, itemId, "Found under a chair.");
        });
        Assert.True(game.Sees("13/500"));
        Assert.Equal("13", game.Texts("Tab1")[0].Split(' ')[^1]);
        // One present goes as if received elsewhere, while the page still shows 13. The twelve
        // others bring two things each, hence 24, and the missing one must leave the list with
        // them.
        game.Server.ChangePlayer(visit => visit.User.u_box = visit.User.u_box![1..]);
        game.Tap("Receive All");
        game.Until(() => game.Sees("Things 24"));
        game.Tap("Close");
        game.Until(() => game.Sees("0/500") && game.Sees("No presents now"));
    }
}
