/*
 * Drives the friend screens of a game client from sign-in to the finished action and checks what
 * the player sees, hears and has in the lists. Most tests go through SignInAt, which writes friend
 * notes into the player's data on the server and only then opens a screen. They then tap buttons,
 * let Until poll for the outcome, and compare texts on the screen or the lists in
 * AppSceneFriend.DataManager. Those lists, SysUser and the current sound system are static, so
 * what a test reads belongs to the game it has just signed in. The last test opens no screen and
 * checks only the neighbours' data.
 */
using System.Text.RegularExpressions;
using Quorel.Data;
using Quorel.Engine.Sound;
using Quorel.Features.Friend;
using Quorel.Server;
using Quorel.Server.Visits;
using List = Quorel.Features.Friend.AppSceneFriend.ItemType;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class FriendTests
{
    /// <summary>
    /// Signs in and opens the screen with exactly the friend notes that the callback adds. The
    /// callback gets the neighbours' ids in the order of s_neighbour. The caller owns the returned
    /// game and has to dispose it.
    /// </summary>
    static TestGame SignInAt(ScreenType screen, Action<Visit, uint[]> change)
    {
        var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            // Starting without any notes lets the tests expect exact counts, such as a single
            // request in a list.
            visit.Player.Notes.friends = [];
            change(visit, [.. visit.World.Data.s_neighbour!.Select(Neighbours.IdOf)]);
        });
        // The screen opens after the notes are written, so that the lists it loads already contain
        // them.
        game.Open(screen);
        return game;
    }

    [Fact]
    public void A_friend_request_that_was_accepted_cant_be_taken_back()
    {
        uint requestedId = 0;
        using var game = SignInAt(ScreenType.Mypage_Friend_Request, (visit, neighbours) =>
        {
            // A neighbour with an odd number doesn't answer at once.
            requestedId = neighbours.First(static id => id % 2 == 1);
            visit.AddFriendNote(requestedId, Visit.StateRequestSent);
        });
        // The neighbour accepts on the server only, while the open screen still offers to take the
        // request back.
        game.Server.ChangePlayer(visit => visit.FindFriendNote(requestedId)!.state = Visit.StateFriend);
        game.Tap("Take Back");
        game.Until(() => game.Sees("Take back this request?"));
        game.Tap("Yes");
        game.Until(() => game.Sees("Too late to take it back"));
        // The outdated request stays listed while the message is open. Closing the message is what
        // moves the neighbour from the Ask list to the Friend list.
        Assert.Single(AppSceneFriend.DataManager[List.Ask]);
        game.Tap("Close");
        game.Until(() => AppSceneFriend.DataManager[List.Ask].Count == 0);
        Assert.Single(AppSceneFriend.DataManager[List.Friend]);
    }

    /// <summary>For players who were never met, the lists have loaded only the small pictures of their cards.</summary>
    [Theory, InlineData(ScreenType.Mypage_Friend_List), InlineData(ScreenType.Mypage_Friend_Search)]
    public void A_neighbours_held_card_shows_its_details(ScreenType screen)
    {
        using var game = SignInAt(screen,
            static (visit, neighbours) => visit.AddFriendNote(neighbours[0], Visit.StateFriend));
        game.Hold(Targets.CardAt(0));
        game.Until(() => game.Sees("About this card"));
        game.Tap("Profile");
        game.Tap("Close");
        game.Until(() => !game.Sees("About this card"));
    }

    /// <summary>
    /// Tries both ways to accept, because they differ: "Accept All" reports the full list at once,
    /// while "Accept" first asks for confirmation and then refuses.
    /// </summary>
    [Fact]
    public void A_full_friend_list_accepts_nobody_and_says_why()
    {
        using var game = SignInAt(ScreenType.Mypage_Friend_Approval, static (visit, neighbours) =>
        {
            foreach (uint id in neighbours.Take(visit.MaxFriends)) visit.AddFriendNote(id, Visit.StateFriend);
            // The last neighbour sends the request, so there must be more neighbours than
            // MaxFriends. Otherwise this one would already be among the friends added above.
            visit.AddFriendNote(neighbours[^1], Visit.StateRequestReceived);
        });
        // Makes sure that the list is really full, and that the client's limit equals the
        // server's.
        Assert.Equal(SysUser.FrinedCountMax, AppSceneFriend.DataManager[List.Friend].Count);
        game.Tap("Accept All");
        game.Until(() => game.Sees("Friend list full"));
        game.Tap("Close");
        game.Until(() => !game.Sees("Friend list full"));
        game.Tap("Accept");
        game.Until(() => game.Sees("Accept this request?"));
        game.Tap("Yes");
        game.Until(() => game.Sees("End a friendship to make room."));
        Assert.Single(AppSceneFriend.DataManager[List.Wait]);
    }

    /// <summary>The cues of buttons that show something, that agree, and that close or decline.</summary>
    const string ClickCue = "1", OkCue = "2", CloseCue = "3";

    /// <summary>All lists share one kind of row, whose buttons do something else in each list.</summary>
    [Theory]
    [InlineData(ScreenType.Mypage_Friend_List, Visit.StateFriend, "#0/Second", ClickCue)]
    [InlineData(ScreenType.Mypage_Friend_List, Visit.StateFriend, "#0/End", CloseCue)]
    [InlineData(ScreenType.Mypage_Friend_Request, Visit.StateRequestSent, "Take Back", CloseCue)]
    [InlineData(ScreenType.Mypage_Friend_Approval, Visit.StateRequestReceived, "Accept", OkCue)]
    [InlineData(ScreenType.Mypage_Friend_Approval, Visit.StateRequestReceived, "Decline All", CloseCue)]
    [InlineData(ScreenType.Mypage_Friend_Approval, Visit.StateRequestReceived, "Details", ClickCue)]
    public void A_button_beside_somebody_sounds_like_what_it_does(
        ScreenType screen, int state, string button, string cue)
    {
        using var game = SignInAt(screen, (visit, neighbours) => visit.AddFriendNote(neighbours[0], state));
        // Sounds that are already playing are noted before the tap and subtracted afterwards, so
        // only what the tap started is compared. A second new sound would fail the test as much as
        // a wrong one.
        var soundsBefore = SoundSystem.Current!.Mixer.GetAudible();
        game.Tap(button);
        var newSounds = SoundSystem.Current.Mixer.GetAudible().Except(soundsBefore);
        Assert.Equal([cue], newSounds.Select(static sound => sound.Cue.Name));
    }

    /// <summary>The lists are the same when the player leaves the screen and comes back.</summary>
    /// <param name="button">The button to tap. Empty for a request to somebody who has already asked the player, which
    /// a search by number allows.</param>
    [Theory]
    [InlineData(ScreenType.Mypage_Friend_List, "Flowers for All")]
    [InlineData(ScreenType.Mypage_Friend_Request, "Take Back")]
    [InlineData(ScreenType.Mypage_Friend_Request, "Take Back All")]
    [InlineData(ScreenType.Mypage_Friend_Approval, "Accept")]
    [InlineData(ScreenType.Mypage_Friend_Approval, "Accept All")]
    [InlineData(ScreenType.Mypage_Friend_Approval, "Decline")]
    [InlineData(ScreenType.Mypage_Friend_Approval, "Decline All")]
    [InlineData(ScreenType.Mypage_Friend_Approval, "")]
    public void The_lists_of_friends_are_up_to_date_after_every_action(ScreenType screen, string button)
    {
        using var game = SignInAt(screen, static (visit, neighbours) =>
        {
            // Neighbours with odd numbers don't answer at once, so only the player changes the lists.
            uint[] neighboursWithoutAnswer = [.. neighbours.Where(static id => id % 2 == 1)];
            int[] states = [Visit.StateFriend, Visit.StateRequestSent, Visit.StateRequestReceived];
            // The states take turns: neighbours 0, 3 and 6 become friends, 1, 4 and 7 have been
            // asked, and 2, 5 and 8 are asking. With three in each list, an action on one row
            // leaves others behind, unlike an action on all.
            foreach (var (i, neighbour) in neighboursWithoutAnswer.Take(9).Index())
                visit.AddFriendNote(neighbour, states[i % states.Length]);
        });
        string listsBefore = DescribeLists();
        if (button != "") game.Tap(button);
        else AppSceneFriend.RequestRequest(AppSceneFriend.DataManager[List.Wait][0].playerId);
        // Each poll taps "Yes" or "Close" if it can, and compares the lists only when neither is
        // left to tap. This gets through confirmations and messages in whatever order they come.
        // An action that changes nothing never meets the condition.
        game.Until(() => !game.TryTap("Yes") && !game.TryTap("Close") && DescribeLists() != listsBefore);
        string listsAfter = DescribeLists();
        game.Open(ScreenType.Mypage_Top);
        game.Open(screen);
        Assert.Equal(DescribeLists(), listsAfter);

        // Search results are left out, so only friends and requests in both directions are
        // compared.
        static string DescribeLists() =>
            string.Join('\n', Enum.GetValues<List>().Where(static list => list != List.Search)
                .Select(static list => $"{list}: {DescribeList(list)}"));

        // Sorting makes the order of rows irrelevant. The star marks friends who had flowers, as
        // sending flowers changes that flag and not who is in the list.
        static string DescribeList(List list) =>
            string.Join(' ', AppSceneFriend.DataManager[list]
                .Select(static friend => friend.hadFlowers ? $"{friend.playerId}*" : $"{friend.playerId}").Order());
    }

    [Fact]
    public void A_friend_request_that_was_seen_isnt_new_again_later()
    {
        using var game = SignInAt(ScreenType.Mypage_Friend_Approval,
            static (visit, neighbours) => visit.AddFriendNote(neighbours[0], Visit.StateRequestReceived));
        Assert.True(AppSceneFriend.DataManager[List.Wait].Single().isNew);
        game.Open(ScreenType.Mypage_Friend_Search);
        // The same lists object is read before and after the request, without opening the approval
        // screen again.
        var lists = AppSceneFriend.DataManager;
        AppSceneFriend.RequestRequest(lists[List.Search][0].playerId);
        // A neighbour who answers at once lands in the Friend list, one who doesn't in the Ask
        // list, so either counts as done.
        game.Until(() => lists[List.Ask].Count + lists[List.Friend].Count > 0);
        Assert.False(lists[List.Wait].Single().isNew);
    }

    [Fact]
    public void Thanks_for_flowers_tell_what_came_and_what_there_is()
    {
        using var game = SignInAt(ScreenType.Mypage_Friend_List, static (visit, neighbours) =>
        {
            foreach (uint id in neighbours.Take(3)) visit.AddFriendNote(id, Visit.StateFriend);
        });
        int posiesBefore = SysUser.FriendPt;
        game.Tap("Flowers for All");
        game.Until(() => game.Sees("Thanks for the flowers"));
        // The difference is worked out anew in each poll, since the balance may change after the
        // message appears. The space after the number keeps +30 from passing for +3.
        game.Until(() => game.Sees($"Posies came back: +{SysUser.FriendPt - posiesBefore} "));
        Assert.True(game.Sees($"Now you have {SysUser.FriendPt:#,0}."));
    }

    /// <summary>In their comments some neighbours tell the numbers of others, for the player to search by.</summary>
    [Fact]
    public void Player_numbers_in_neighbours_comments_belong_to_neighbours()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            var neighbours = visit.World.Data.s_neighbour!;
            // Nine digits always fit into a uint, so parsing can't overflow.
            var toldNumbers = neighbours.SelectMany(static neighbour => Regex.Matches(neighbour.comment!, "[0-9]{9}"))
                .Select(static number => uint.Parse(number.Value)).ToHashSet();
            // An empty set is a subset of every set, so without this check the next one would pass
            // even if no comment told a number.
            Assert.NotEmpty(toldNumbers);
            Assert.Subset(neighbours.Select(Neighbours.PublicIdOf).ToHashSet(), toldNumbers);
        });
    }
}
