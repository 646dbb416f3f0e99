/*
 * Checks that the marks for new things are lit where they should be and go out once the player has
 * looked. Each test sets the flags on the server and signs in again so that the client reads them,
 * then moves between screens and looks for the marks by the names of their objects. Where a mark
 * may take some frames to change, the test waits with Until, and elsewhere it must be right at
 * once.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Chrome;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class NewMarkTests
{
    [Theory]
    [InlineData(ScreenType.Menu_Jukebox)]
    [InlineData(ScreenType.Menu_MemberAlbum)]
    [InlineData(ScreenType.Mypage_Friend_List)]
    [InlineData(ScreenType.Mypage_Friend_Approval)]
    [InlineData(ScreenType.Mypage_Pressent_List)]
    public void What_was_seen_is_new_no_more(ScreenType screen)
    {
        using var game = TestGame.SignIn();
        // Everything is made new at once, so one preparation serves whichever screen the case
        // names.
        game.Server.ChangePlayer(static visit =>
        {
            foreach (var song in visit.User.u_music!) song.new_flag = 1;
            foreach (var card in visit.User.u_card_album!) card.new_flag = 1;
            foreach (var friend in visit.Player.Notes.friends!) friend.is_new = 1;
            visit.SendPresent((int)Sys.ItemType.Coin, count: 10, id: null, "Found under a chair.");
        });
        game.SignInAgain();
        game.Open(ScreenType.Mypage_Top);
        game.Open(screen);
        // A mark must have been seen first, or the zero at the end would prove nothing.
        game.Until(static () => CountMarks() > 0);
        game.Tap("Home");
        game.WaitForScreen(ScreenType.Mypage_Top);
        game.Open(screen);
        // Rows appear when their pictures have loaded.
        game.Until(static () => !AppResourceManager.IsLoading);
        // Rows that come late could still bring a mark, so some more frames pass before the count.
        game.RunFrames(30);
        Assert.Equal(0, CountMarks());

        // Counts only badges that are active and that ScreenFinder finds on the screen. Others in
        // the scene would be marks that the player never saw.
        static int CountMarks() => Scene.Current.Root.FindAll<Sprite>(includesInactive: false)
            .Count(static sprite => sprite.Name == "Badge_New" && ScreenFinder.FindOnScreen(sprite.Object) != null);
    }

    /// <summary>
    /// An interpolated string can be a constant only if its parts are constant strings, so
    /// FooterButtons.Stories has to stay one.
    /// </summary>
    const string StoriesMark = $"#{FooterButtons.Stories}/Pop";

    /// <summary>Pages with several tabs open at the first one, but the mark at home often belongs to another.</summary>
    [Theory]
    [InlineData("fresh")]
    [InlineData("middle")]
    [InlineData("full")]
    public void Behind_a_mark_a_number_stands_on_the_tab_that_is_meant(string profile)
    {
        using var game = TestGame.SignIn(profile);
        // An event has begun meanwhile, and a neighbour has sent a request.
        game.Server.Clock.Now += TimeSpan.FromDays(7.5);
        game.SignInAgain();
        game.Open(ScreenType.Mypage_Top);
        // Pairs each mark at home with the page that it points to.
        var marks = ((string Mark, ScreenType Page)[])[("#FriendDisp", ScreenType.Mypage_Friend_List),
            (StoriesMark, ScreenType.Story_Main_Top), ($"#{FooterButtons.Departures}/Pop", ScreenType.Acting_Main)];
        // ToList is needed here. Where is lazy, and without it the later marks would be looked for
        // after game.Open had already left the home screen.
        var litMarks = marks.Where(entry => game.Sees(entry.Mark)).ToList();
        // Which marks are lit depends on the profile. With none, the loop would check nothing and
        // the test would pass.
        Assert.NotEmpty(litMarks);
        foreach (var (mark, page) in litMarks)
        {
            game.Open(page);
            // Tabs show their number in an object of either name.
            bool hasNumberOnTab = game.Sees("#Ctrl_Pop") || game.Sees("#pop");
            Assert.True(hasNumberOnTab, $"{page} doesn't say why {mark} is lit");
        }
    }

    [Fact]
    public void A_new_episode_marks_the_story_button_wherever_it_was_opened()
    {
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(static visit =>
        {
            // Episodes that are already there are marked as read, so the button starts without a
            // mark. A player without such rows has null here.
            foreach (var row in visit.User.u_story_cross_backstage ?? []) row.read_flag = 1;
        });
        game.SignInAgain();
        game.Open(ScreenType.Menu_Top);
        Assert.False(game.Sees(StoriesMark));
        // The player gets an episode, as a show of an event may bring one.
        game.Server.ChangePlayer(static visit =>
            visit.TryReceive((int)Sys.ItemType.EventStory, count: 1, EventIds.IceCream));
        // The player data is only reloaded, with no new sign-in, and the mark must appear all the
        // same.
        game.ReloadPlayerData();
        game.Open(ScreenType.Mypage_Top);
        Assert.True(game.Sees(StoriesMark));
    }

    /// <summary>Missions and banners lead to a page without a tap on the marked button.</summary>
    [Theory]
    [InlineData($"#{FooterButtons.Departures}/Pop", ScreenType.Acting_Event)]
    [InlineData($"#{FooterButtons.Arrivals}/Pop", ScreenType.Scout_Premium)]
    public void A_footer_buttons_mark_goes_also_when_a_link_led_to_the_page(string mark, ScreenType page)
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            // Only this one event is new, so seeing its page is enough to put the mark out.
            foreach (var play in visit.User.u_program!) play.new_flag = play.program_id == EventIds.IceCream ? 1 : 0;
        });
        game.SignInAgain();
        StaticMenu.Instance!.FooterBadgeCheckScout();
        game.Open(ScreenType.Menu_Top);
        Assert.True(game.Sees(mark));
        // Goes straight to the page with the event's id, as a link does, and never taps the marked
        // button.
        game.Open(page, ("program_id", EventIds.IceCream));
        game.Until(() => !game.Sees(mark));
    }

    [Theory]
    [InlineData("#BlogDisp", "Jonas’s diary")]
    [InlineData("#FriendDisp", "Friends")]
    public void A_dot_at_home_goes_when_the_player_has_followed_it(string dot, string linkText)
    {
        using var game = TestGame.SignIn();
        // Only the friends' dot gets its flag here. The diary's dot must be lit after the sign-in
        // without help.
        game.Server.ChangePlayer(static visit => visit.Announcements.friend_flag = 1);
        game.SignInAgain();
        ComeHome();
        Assert.True(game.Sees(dot));
        game.Tap(linkText);
        CloseAll();
        // Another screen comes between, so home is entered anew and its dots are decided again.
        game.Open(ScreenType.Menu_Top);
        ComeHome();
        Assert.False(game.Sees(dot));

        void ComeHome()
        {
            game.Open(ScreenType.Mypage_Top);
            CloseAll();
        }

        // Dialogs may follow one another with a pause between them. Each successful tap sets the
        // count back to 0, and the wait ends only when more than 120 checks in a row found nothing
        // to close.
        void CloseAll()
        {
            const int framesWithoutNotice = 120;
            int idleFrames = 0;
            game.Until(() =>
            {
                idleFrames = game.TryTap("Close") ? 0 : idleFrames + 1;
                return idleFrames > framesWithoutNotice;
            });
        }
    }
}
