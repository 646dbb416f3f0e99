/*
 * Compares what pages show in a running game with what they show when opened again or after a
 * restart. GetPageText boils a page down to its sorted visible texts and picture names, and
 * CloseDialogs clears away whatever covers it. ReadPages collects this for the whole list of
 * pages, and CheckPagesAfterRestart does so twice, with a restart between. The player is changed
 * by taps, by direct requests in PlayEvening, or from a second client in PlayOnOtherDevice. In
 * each case the client's kept data has to follow.
 */
using System.Text.RegularExpressions;
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Playing;
using Quorel.Engine.Widgets;
using Quorel.Messages;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Rules;
using Quorel.Server.Players;
using Quorel.Server.Visits;
using Quorel.Tests.Server;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>After a change a page must show at once what it shows when the player comes back to it.</summary>
[Collection("scene")]
public sealed partial class UpToDateTests
{
    /// <summary>
    /// Tried in this order, and one tap is made per pass, so a question is answered with Yes before
    /// anything else is closed.
    /// </summary>
    static readonly string[] s_confirmButtons = ["Yes", "OK", "Close", "Tap to go on"];

    /// <param name="tapPath">What is tapped, step by step: tabs by their names, as #Tab2, and behind a "=" a text to
    /// type. Questions are answered with yes, and notices are closed.</param>
    [Theory]
    [InlineData(ScreenType.Menu_Item_Consume, "Use")]
    [InlineData(ScreenType.Menu_Profile_User, "#NameRow > #Field > =WWWWW")]
    [InlineData(ScreenType.Menu_Title, "#1/Row > Wear First")]
    [InlineData(ScreenType.Mypage_Mission_Daily, "Receive All")]
    [InlineData(ScreenType.Mypage_Friend_List, "Flowers")]
    [InlineData(ScreenType.Member_Leave, "#Tab2 > #Items/0 > Sell")]
    [InlineData(ScreenType.Acting_Lesson_Top, "Quick Run")]
    [InlineData(ScreenType.Member_Storage, "#Items/0 > Give a Chair")]
    [InlineData(ScreenType.Menu_Exchange, "#Tab2 > #0/Button > OK")]
    [InlineData(ScreenType.Member_MemberList, "#Btn_Main > Filter > SR > OK")]
    public void What_is_done_on_a_page_is_seen_at_once(ScreenType screen, string tapPath)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            // Unread help would open over the pages and get into the compared texts.
            visit.MarkHelpRead();
            visit.Status.lp = 20;
            visit.TryReceive((int)Sys.ItemType.OthersItem, count: 60, (int)Sys.ItemID.ScoutLetter);
            // Counts a lesson and a show as done, so that the daily missions have something to
            // receive.
            foreach (var deed in (Deed[])[Deed.Lessons, Deed.Shows]) visit.CountDeed(deed);
            // The same program and lesson that OpenPage passes on, so the lesson page opens on one
            // that has been cleared.
            visit.GetOrAddLessonRow(program: 1, lesson: 1).lesson_clear_flag = 1;
            for (int title = 1; title <= 3; title++) visit.TryReceive((int)Sys.ItemType.Title, count: 1, title);
            // The titles count as received already, and just the first is worn. The others are
            // free, so that Wear First has something to change.
            foreach (var title in visit.User.u_title!) title.receipt_flag = 1;
            visit.User.title_id = 1;
            visit.User.title_id2 = null;
            // Builds a card that waits in storage. It is added first to get a card with a number,
            // then the storage list takes hold of the object, and only then does it leave the
            // player's cards. The count is set to match the one card in the list.
            var waitingCard = visit.AddCard(visit.World.Card(4)!);
            visit.Player.Notes.storage = [waitingCard];
            visit.RemoveCards([waitingCard.card_no]);
            waitingCard.favorite_flag = 0;
            visit.User.card_storage_count = 1;
        });
        // The changes above were made on the server alone. Signing in again brings them to the
        // client.
        game.SignInAgain();
        OpenPage();
        CloseDialogs(game);
        string textBefore = GetPageText();
        // "#NameRow > #Field > =WWWWW" becomes two taps and then the typing of WWWWW. The question
        // that may follow is answered by CloseDialogs.
        string[] steps = tapPath.Split(" > ");
        foreach (string step in steps)
        {
            if (step.StartsWith('=')) game.Type(step.TrimStart('='));
            else game.Tap(step);
        }
        CloseDialogs(game);
        string textAfter = GetPageText();
        // Makes sure that the steps have changed something. If they had no effect, the comparison
        // at the end would hold without proving anything.
        Assert.NotEqual(textBefore, textAfter);
        // Another page is opened in between, so that the page in question is really left and
        // entered anew.
        game.Open(ScreenType.Menu_Top);
        OpenPage();
        // Repeats just the tabs: of "#Tab2 > #Items/0 > Sell" only "#Tab2" is tapped again. The
        // filter in the member list is no tab, so the page must come back with it still set.
        foreach (string tab in steps.Where(static step => step.StartsWith("#Tab", StringComparison.Ordinal)))
            game.Tap(tab);
        CloseDialogs(game);
        Assert.Equal(GetPageText(), textAfter);

        // Pages that need no lesson are given the same two values, which saves a case for each
        // page.
        void OpenPage() => game.Open(screen, ("program_id", 1), ("lesson_id", 1));
    }

    /// <summary>
    /// Readings are compared by position, and opening a page can clear marks of new things. Both
    /// readings therefore go through the pages in this one order.
    /// </summary>
    static readonly ScreenType[] s_pages =
    [
        ScreenType.Story_Main_Top, ScreenType.Story_Event_Top, ScreenType.Member_MemberList, ScreenType.Member_Storage,
        ScreenType.Acting_Main, ScreenType.Arbeit_Top, ScreenType.Scout_Top, ScreenType.Menu_Top,
        ScreenType.Menu_Item_Consume, ScreenType.Menu_MemberAlbum, ScreenType.Menu_IllustAlbum,
        ScreenType.Menu_Voice_Chara, ScreenType.Menu_Profile_User, ScreenType.Menu_Title, ScreenType.Menu_Exchange,
        ScreenType.Menu_Shop_Top, ScreenType.Mypage_Mission_Daily, ScreenType.Mypage_Mission_Rookie,
        ScreenType.Mypage_Pressent_List, ScreenType.Mypage_Friend_List, ScreenType.Menu_Jukebox,
    ];

    /// <summary>Pages keep data for later, which must be loaded anew after another device has played.</summary>
    [Fact]
    public async Task After_another_device_each_page_is_as_in_a_game_that_was_just_started()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(PreparePlayer);
        game.SignInAgain();
        // The result is dropped. The reading is there to fill whatever the pages keep, so that
        // stale data could show later.
        ReadPages(game);
        // The second client has the same Uuid as the game, so it plays for the same player. It is
        // disposed of before the game goes on.
        using (var otherDevice = new TestClient(game.Server.Address, ApiCommManager.Instance!.Uuid))
            await PlayOnOtherDevice(otherDevice);
        // The game learns of the other device when it next opens a page that asks the server. It
        // then sends the player to the title screen, and the sign-in there happens without a
        // restart, with the game's memory still in place.
        AppSceneManager.Next(ScreenType.Mypage_Pressent_List);
        game.Until(() => game.Sees("come in on another device"));
        game.Until(() => !game.TryTap("Top") && AppSceneManager.CurrentScreen == ScreenType.Title_Top);
        game.SignInAgain();
        // The comparison itself is inside the call. The new name, given on the other device, shows
        // that its changes have reached the pages at all.
        Assert.Contains(CheckPagesAfterRestart(game), static page => page.Contains("Robin B"));
    }

    /// <summary>Pages that were open before must show what the player has done on other pages since.</summary>
    [Fact]
    public void After_an_evening_each_page_is_as_in_a_game_that_was_just_started()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            PreparePlayer(visit);
            // CardBloom in PlayEvening needs a second copy of the card that leads the favourites,
            // so one is added here. Without it the search for the copy would throw.
            int leadCardId = visit.Card(visit.User.u_deck_favorite![0].card_no_1)!.card_id;
            visit.AddCard(visit.World.Card(leadCardId)!);
            for (int title = 1; title <= 3; title++) visit.TryReceive((int)Sys.ItemType.Title, count: 1, title);
            visit.TryReceive((int)Sys.ItemType.OthersItem, count: 200, (int)Sys.ItemID.ScoutLetter);
        });
        game.SignInAgain();
        ReadPages(game);
        PlayEvening(game);
        Assert.Contains(CheckPagesAfterRestart(game), static page => page.Contains("Robin B"));
    }

    /// <summary>
    /// Marks all help as read, and fills LP and SP so that nothing changes while the pages are compared.
    /// </summary>
    static void PreparePlayer(Visit visit)
    {
        visit.MarkHelpRead();
        visit.Status.lp = 300;
        visit.Status.sp = Stamina.SpMax;
    }

    static string[] ReadPages(TestGame game)
    {
        const int heightForAllRows = 6000;
        // GetPageText leaves out what is not on screen. A very high window brings the rows of long
        // lists into view without scrolling.
        game.WindowSize = new(1136, heightForAllRows);
        // Some frames run before the wait for loading, as a wait right after opening could be over
        // before any loading has begun. The page's name stands first in its text, so a failed
        // comparison shows which page differs.
        return [.. s_pages.Select(page =>
        {
            game.Open(page);
            game.RunFrames(120);
            game.Until(static () => !AppResourceManager.IsLoading);
            return $"{page}\n{GetPageText()}";
        })];
    }

    /// <summary>Checks that all pages show the same after a restart, and returns what they show.</summary>
    static string[] CheckPagesAfterRestart(TestGame game)
    {
        // Both are filled inside the callback below, which must have run before ChangePlayer
        // returns. They are copies, so what the reading does to the player leaves them alone, and
        // they must be taken before it.
        UserObject user = null!;
        Notes notes = null!;
        game.Server.ChangePlayer(visit =>
        {
            user = Wire.Copy(visit.User);
            notes = Wire.Copy(visit.Player.Notes);
        });
        var pagesBefore = ReadPages(game);
        // Reading the pages has removed the marks of new things, so the player's data from before is put back.
        game.Server.ChangePlayer(visit =>
        {
            CopyFields(user, visit.User);
            CopyFields(notes, visit.Player.Notes);
        });
        // Drops what the game holds in memory, so the second reading rests on what the server
        // sends.
        game.Restart();
        game.SignInAgain();
        // The arrays are compared element by element. The reading after the restart is the
        // expected one, as it cannot contain anything left over.
        Assert.Equal(ReadPages(game), pagesBefore);
        return pagesBefore;

        static void CopyFields<T>(T source, T target)
        {
            // Sets the public fields one by one, because the visit keeps its own objects and these
            // must stay the same ones. Lists are then shared with the copy, which does no harm
            // since the copy is not used again.
            foreach (var field in typeof(T).GetFields()) field.SetValue(target, field.GetValue(source));
        }
    }

    static void PlayEvening(TestGame game)
    {
        // The first deck of favourites. Its first place must be filled, or reading the lead card's
        // number would throw.
        var favourites = SysUser.Instance.u_deck_favorite![0];
        long?[] cards = favourites.Cards;
        long leadCardNo = cards[0]!.Value;
        // The numbers of cards that neither stand in a cast nor work.
        long[] cardNosNotInUse = [];
        // Cards in a cast or at work are left out, so that the sales and the training below do not
        // touch them. Asking the server gives the state before any of the calls.
        game.Server.ChangePlayer(visit => cardNosNotInUse = [.. visit.User.u_card!.Select(static card => card.card_no)
            .Except(visit.CardsInUse())]);
        int leadCardId = SysUser.GetCardObject(leadCardNo)!.card_id;
        long copyOfLeadNo = cardNosNotInUse.First(no => SysUser.GetCardObject(no)!.card_id == leadCardId);
        // Each call waits for its answer before the next is made, so later requests build on the
        // state that the earlier ones have left.
        game.Call(done => SysRequestMenuProfile.ProfileUserName("Robin B", done));
        game.Call(done => SysRequestMenuProfile.ProfileHeroineName("Eve", done));
        game.Call(done => SysRequestMenuProfile.ProfileCommentName("Sings in the rain.", done));
        game.Call(done => SysRequestTitle.Equipment(titleId: 3, titleId2: 2, done));
        game.Call(done => SysRequestTitle.Reward(titleId: 2, done));
        game.Call(done => SysRequestMember.CardBloom(leadCardNo, copyOfLeadNo, done));
        game.Call(done => SysRequestMember.CardSpecialTraining(leadCardNo, done));
        // The copy has gone into the bloom, so it is taken off the list. The places 0 to 6 then
        // stand for seven different cards: one as training material, two sold, one put away, two
        // for the cast and one locked. The list must be at least that long.
        cardNosNotInUse = [.. cardNosNotInUse.Where(no => no != copyOfLeadNo)];
        game.Call(done => SysRequestMember.CardSelfTraining(leadCardNo, [cardNosNotInUse[0]], [], done));
        game.Call(done => SysRequestMember.CardSell([cardNosNotInUse[1], cardNosNotInUse[2]], [], done));
        game.Call(done =>
            SysRequestMember.CardStorageMove((int)SysRequestMember.MoveType.PutAway, [cardNosNotInUse[3]], done));
        // Two favourites change places, and two give theirs to other cards.
        favourites.Cards = [cards[1], leadCardNo, cardNosNotInUse[4], cards[3], cards[4], cardNosNotInUse[5]];
        // The request names just the deck's number. The new cast is taken from the client's own
        // object, so that has to be changed first.
        game.Call(done => SysRequestUnit.DeckFavorite([1], done));
        game.Call(done => SysRequestScout.Play(scoutId: 2, (int)Sys.ScoutConsumeType.DiamondContinuous, done));
        const int cardOffer = 2, voicesOffer = 35;
        foreach (int offer in (int[])[cardOffer, voicesOffer])
            game.Call(done => SysRequestExchange.Exchange(offer, count: 1, done));
        game.Call(done => SysRequestLesson.Sweep(programId: 1, lessonId: 2, useDeckNo: 1, done));
        game.Call(done => SysRequestShop.Cardmax(openCardMaxCount: 5, done));
        game.Call(done => SysRequestCardLock.Lock(cardNosNotInUse[6], favoriteFlag: 1, done));
    }

    /// <summary>Makes a call of almost every kind that a player can make, from another device.</summary>
    static async Task PlayOnOtherDevice(TestClient device)
    {
        // Must come first: it makes this client the player's current device, and the game itself
        // is the one that is turned away later.
        await device.TakeOver();
        await device.Get(Calls.PlayerUpdate, new() { player_name = "Robin B" });
        await device.Get(Calls.ShopCardmax, new() { open_card_max_count = 5 });
        await device.Get(Calls.ScoutPlay, new()
        {
            scout_id = 2, consume_type = (int)Sys.ScoutConsumeType.DiamondContinuous
        });
        // Asked for after the scouting, so that newly drawn cards are in the list.
        var user = (await device.Get(Calls.InfoBasic)).user!;
        // The last four cards are taken to be free. They have different parts: the first is sold,
        // the second is put away, the third is trained and later locked, and the fourth is its
        // material.
        long[] cardNosNotInUse = [.. user.u_card!.Select(static card => card.card_no).TakeLast(4)];
        await device.Get(Calls.CardSell, new() { sell_card_list = [cardNosNotInUse[0]] });
        await device.Get(Calls.CardstorageMove, new()
        {
            move_type = (int)SysRequestMember.MoveType.PutAway, move_card_list = [cardNosNotInUse[1]]
        });
        await device.Get(Calls.CardSelftraining,
            new() { base_card_no = cardNosNotInUse[2], material_card_list = [cardNosNotInUse[3]] });
        await device.Get(Calls.CardLock, new() { card_no = cardNosNotInUse[2], favorite_flag = 1 });
        // Fetches the list of waiting presents and receives them all by their numbers.
        await device.Get(Calls.BoxGet, new()
        {
            box_no_list = [.. (await device.Get(Calls.BoxList)).u_box!
            .Select(static present => present.box_no)]
        });
        // Names the ids 1 to 100 without asking which missions exist or are done, so the server
        // has to cope with ids that bring nothing.
        await device.Get(Calls.TaskDaily, new() { task_daily_id_list = [.. Enumerable.Range(1, 100)] });
        var friends = await device.Get(Calls.InfoFriend, new() { all_flag = 1 });
        await device.Get(Calls.FriendAgree,
            new() { target_player_id_list = [friends.friend_accept_list![0].player_id] });
        // The list was fetched before the request was accepted, so the friend removed here is an
        // earlier one. The profile needs at least one open request and one friend, or the lookups
        // would throw.
        await device.Get(Calls.FriendDelete, new() { target_player_id = friends.friend_list![0].player_id });
        await device.Get(Calls.LessonStart, new() { program_id = 1, lesson_id = 2, use_deck_no = 1 });
    }

    /// <param name="entry">The object that leads on from the chosen place.</param>
    [Theory]
    [InlineData(ScreenType.Menu_Voice_Chara, "#Tab3", "#Persons/Items/1")]
    [InlineData(ScreenType.Acting_Main, "#Tab2", "#Act16")]
    public void The_way_back_leads_to_where_one_was(ScreenType screen, string tab, string entry)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit => visit.MarkHelpRead());
        game.SignInAgain();
        game.Open(screen);
        CloseDialogs(game);
        string firstTab = GetPageText();
        game.Tap(tab);
        CloseDialogs(game);
        string chosenTab = GetPageText();
        game.Tap(entry);
        CloseDialogs(game);
        string entryPage = GetPageText();
        // All three texts must differ. If the tab or the entry had led nowhere, the last
        // comparison would hold even though nothing had been remembered.
        Assert.Equal(3, new[] { firstTab, chosenTab, entryPage }.Distinct().Count());
        game.Back();
        CloseDialogs(game);
        // Back must lead to the chosen tab, not to the first one, which the page shows when it is
        // opened from elsewhere.
        Assert.Equal(chosenTab, GetPageText());
    }

    /// <summary>
    /// Dialogs can follow one another with a pause between, so one look is not enough. Each tap
    /// sets the count back to 0, and the wait ends when 121 passes in a row have found nothing to
    /// tap.
    /// </summary>
    static void CloseDialogs(TestGame game)
    {
        const int framesWithoutDialog = 120;
        int idleFrames = 0;
        game.Until(() =>
        {
            idleFrames = s_confirmButtons.Any(game.TryTap) ? 0 : idleFrames + 1;
            return idleFrames > framesWithoutDialog;
        });
    }

    /// <summary>Returns all texts that can be read on the page, and the names of its pictures and marks.</summary>
    static string GetPageText() =>
        string.Join('\n', AppUIManager.GetPanel(App.UI.Main).Object.FindAll<Widget>(includesInactive: false)
        .Where(static widget => ScreenFinder.FindOnScreen(widget.Object, widget.Object.ScenePosition) != null
            && widget.Object.FindAbove<Opacity>() is not { Total: < 0.01f }).Select(static widget => widget switch
        {
            Label label => $"{TimePattern().Replace(label.Text, "")} {label.FontSize}",
            Picture { Texture: { } texture } => texture.Name,
            Sprite mark => IsPartOfAnimation(mark) ? "" : mark.Name ?? "",
            _ => "",
        }).Where(static text => text != "").Order(StringComparer.Ordinal));

    /// <summary>Whether the sprite belongs to an animation, so that it changes all the time.</summary>
    static bool IsPartOfAnimation(Sprite sprite) =>
        sprite.Name == "White" || sprite.Name?.StartsWith("Film_", StringComparison.Ordinal) == true;

    /// <summary>
    /// Removes times that run on while pages are read: "12:30" and "5 min" vanish, and "3 days
    /// left" becomes "s left". A plain number such as "20" stays, so amounts are still compared.
    /// </summary>
    [GeneratedRegex("[0-9]+(:[0-9]+| (min|h|day))")]
    private static partial Regex TimePattern();
}
