/*
 * Plays the client through TestGame against its test server and checks what home, the screen
 * Mypage_Top, shows and says: the actor's speech, voices, notices, banners, signs, diary entries
 * and links. A typical test signs in, changes the player's data with Server.ChangePlayer, brings
 * the change to the client by a reload or a new sign-in, and opens home. Screens, windows and
 * speech need time to appear, so Until polls a condition where an assertion at once would come too
 * early. A few rules, such as RouteOf and IsBirthday, are called directly without a game.
 */
using System.Globalization;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Features.Home;
using Quorel.Features.Tutorial;
using Quorel.Net.Requests;
using Quorel.Platform.Sound;
using Quorel.Rules;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using BlogType = Quorel.Features.Home.AppSceneMypage.BlogType;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// xUnit runs the classes of one collection one after another. That is needed here, because the
/// tests look at static state such as AppSceneManager, Scene.Current and SysUser.Instance, which
/// two games at the same time would share.
/// </summary>
[Collection("scene")]
public sealed class HomeTests
{
    /// <summary>The number of a title that a notice tells the player of.</summary>
    const int NewTitle = 105;

    /// <summary>Whether the actor at home says something in the speech balloon.</summary>
    internal static bool IsActorSpeaking(TestGame game) => game.Texts("LabelText") is [{ Length: > 3 }];

    /// <summary>
    /// Goes the whole way from the title over the login bonus to home, and so begins with Start and
    /// not with SignIn.
    /// </summary>
    [Fact]
    public void Home_comes_after_the_login_bonus_and_an_actor_speaks()
    {
        using var game = TestGame.Start("middle");
        game.WaitForScreen(ScreenType.Title_Top);
        game.Tap("Tap to begin");
        game.Tap("Agree");
        // An early tap only ends the opening of the curtain.
        game.Until(() =>
        {
            // A tap is tried only while the scene manager is idle and the screen collider is off.
            // The poll repeats it until the login bonus is the next screen, so a tap that was used
            // up by the curtain does no harm.
            if (AppSceneManager.IsIdle && !AppScreenCollider.IsOn) game.Tap("Tap to begin");
            return AppSceneManager.NextScreen == ScreenType.Title_LoginBonus;
        });
        game.WaitForScreen(ScreenType.Title_LoginBonus);
        // The next screen is looked at only after a tap that hit the page. Until home is next, the
        // poll goes on tapping, however many taps the login bonus takes.
        game.Until(() => game.TryTap(Targets.LoginBonusPage) && AppSceneManager.NextScreen == ScreenType.Mypage_Top);
        game.WaitForScreen(ScreenType.Mypage_Top);
        // When the news is closed, an actor speaks.
        game.Tap("Close");
        game.Until(() => IsActorSpeaking(game));
    }

    /// <summary>
    /// Three texts have to come one after another: the first by itself, the second after a tap, the
    /// third without one. Each is compared with the one before it.
    /// </summary>
    [Fact]
    public void The_actor_at_home_says_something_new_after_a_tap_or_a_wait()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        // Empty at first, so that the first text of more than three characters counts as new.
        string lastText = "";
        WaitForNextText();
        game.Tap(Targets.ActorAtHome);
        WaitForNextText();
        // An actor also speaks when the player does nothing for long enough.
        WaitForNextText();

        void WaitForNextText()
        {
            // The pattern wants exactly one balloon label with more than three characters. The
            // comparison with lastText keeps a text that is still on the screen from passing for
            // the next one.
            game.Until(() => game.Texts("LabelText") is [{ Length: > 3 } text] && text != lastText);
            lastText = game.Texts("LabelText")[0];
        }
    }

    /// <summary>Another account on this device may have had more favourites.</summary>
    [Fact]
    public void Another_favourite_stands_in_for_one_who_has_left_the_line_up()
    {
        // The selected favourite's place is empty, and still somebody must speak. The tap on the
        // next actor then shows who stood in.
        using var game = TestGame.SignIn();
        long?[] favourites = SysUser.GetUnitArray(Sys.UnitType.Favorite, deckNo: 1)!;
        // Only the places 0 and 2 stay filled. Two are needed: one for the actor who stands in,
        // and one to go on to.
        SysUser.SetUnitArray(Sys.UnitType.Favorite, deckNo: 1, [favourites[0], null, favourites[2], null, null, null]);
        const int emptyPlace = 4;
        // The selection is stored before home opens, and it points at place 4, which was emptied
        // above.
        AppGlobalManager.SetInt(AppSceneMypage.SelectCharaKey, emptyPlace);
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => IsActorSpeaking(game));
        game.Tap(Targets.NextActorButton);
        const int nextFavouritesPlace = 2;
        // Place 2 is the next filled one after 0, with the empty place 1 skipped. So the actor who
        // stood in came from place 0.
        game.Until(() => AppSceneMypage.Instance!.selectCharaNumber == nextFavouritesPlace);
    }

    /// <summary>
    /// Opens home twice and compares the write time of a cached banner file. A second download
    /// would write the file anew.
    /// </summary>
    [Fact]
    public void Banners_are_fetched_once()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Top);
        var banners = new DirectoryInfo(new AppFileInfoCache("banner").FullName);
        // GetFiles throws when the directory is missing, so Exists is asked first. The picture
        // must be on the page as well, which shows that the file has been put to use.
        game.Until(() => banners.Exists && banners.GetFiles().Length > 0
            && Scene.Current.Root.FindFirst<OwnPicture>() != null);
        var bannerFile = banners.GetFiles()[0];
        game.Open(ScreenType.Menu_Top);
        game.Open(ScreenType.Mypage_Top);
        // Only when the picture is there again has home needed the banner a second time. A
        // comparison before that would prove nothing.
        game.Until(() => Scene.Current.Root.FindFirst<OwnPicture>() != null);
        // The FileInfo from GetFiles keeps the write time that it was listed with, while the new
        // FileInfo reads the present one from the disk.
        Assert.Equal(bannerFile.LastWriteTimeUtc, new FileInfo(bannerFile.FullName).LastWriteTimeUtc);
    }

    /// <summary>
    /// Compares the mission sign before and after one daily mission is cleared. The difference is
    /// checked and not the number itself, because other missions count too.
    /// </summary>
    [Fact]
    public void Homes_signs_count_the_presents_and_missions_behind_them()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            // Both lists are emptied first, so that the present sent below is the only one and the
            // sign must say 1.
            visit.User.u_box = [];
            visit.User.u_task_daily = [];
            visit.SendPresent((int)Sys.ItemType.Coin, count: 10, id: null, "Found under a chair.");
        });
        int countBefore = CountMissions();
        // CountMissions has just reloaded the data and opened home, so the present's sign can be
        // read without another wait.
        Assert.Equal(["1"], game.Texts("PresentDisp"));
        // Changes the server's data only. The client learns of the cleared mission from the reload
        // in the next CountMissions.
        game.Server.ChangePlayer(static visit =>
            visit.User.u_task_daily = [new() { task_daily_id = 1, clear_flag = 1 }]);
        Assert.Equal(countBefore - 1, CountMissions());

        int CountMissions()
        {
            // Home is left before the reload and opened again after it, so that its signs are made
            // from the new data.
            game.Open(ScreenType.Menu_Top);
            game.ReloadPlayerData();
            game.Open(ScreenType.Mypage_Top);
            // The sign must have a text before it is read, since int.Parse throws on an empty one.
            game.Until(() => game.Texts("MissionDisp") is [{ Length: > 0 }]);
            return int.Parse(game.Texts("MissionDisp")[0], CultureInfo.InvariantCulture);
        }
    }

    /// <summary>
    /// Two notices wait, a title and a daily mission. Each must be closed before the next one
    /// comes, and the actor speaks after the last.
    /// </summary>
    [Fact]
    public void Notices_follow_each_other()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            // An id stands for a notice that has yet to be told, and null for none of that kind.
            // So there is no window for a rookie mission here.
            visit.Announcements.last_get_title_id = NewTitle;
            visit.Announcements.last_get_task_daily_id = 1;
            visit.Announcements.last_get_task_rookie_id = null;
        });
        game.ReloadPlayerData();
        // Takes the reward out of the client's own master data. This must happen before home opens
        // and shows the title's window.
        SysMaster.GetTitleObject(NewTitle)!.reward = null;
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => game.Sees("is yours to wear"));
        Assert.False(game.Sees("Its reward"), "This title has none");
        game.Tap("Close");
        game.Until(() => game.Sees("Done:") && game.Sees("×200"));
        game.Tap("Close");
        game.Until(() => IsActorSpeaking(game));
        // Told notices are struck off in the client's data as well. If the ids stayed, the next
        // visit would still have something to tell.
        Assert.Null(SysUser.Instance.u_mypage_announce!.last_get_title_id);
        Assert.Null(SysUser.Instance.u_mypage_announce.last_get_task_daily_id);

        // Home takes taps again after the last notice: the button leads on to the next actor.
        game.Tap(Targets.NextActorButton);
        game.Until(() => game.Texts("LabelName").Contains("Jonas"));
    }

    /// <summary>
    /// On the first evening the player can't leave home until the tutorial leads back to the title. Later he can't
    /// leave home until the tutorial's spotlight shows the way to the first show.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Home_takes_no_taps_before_all_notices_were_shown(bool isFirstEvening)
    {
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(visit =>
        {
            // The first evening needs an unfinished tutorial at home's step. In the other case the
            // tutorial stays as the "fresh" player has it.
            if (isFirstEvening)
            {
                visit.User.main_tutorial_id = (int)TutorialMainDef.ID.Mypage_Navi_1;
                visit.User.main_tutorial_clear_flag = 0;
            }
            // Opens the show that the later case needs, since that case ends when FirstShow begins
            // to guide the player.
            visit.OpenShow(program: 1);
            visit.Announcements.last_get_title_id = NewTitle;
        });
        game.ReloadPlayerData();
        // The scene change is started directly and the checks begin as soon as home is the current
        // screen, so the moments before the first notice are covered too.
        AppSceneManager.Next(ScreenType.Mypage_Top);
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Mypage_Top);
        // The condition does the work of a loop: each poll looks for the end, then checks the
        // touch areas, then makes at most one tap.
        game.Until(() =>
        {
            bool isAllTold = isFirstEvening
                ? AppSceneManager.CurrentScreen != ScreenType.Mypage_Top
                : FirstShow.IsGuiding;
            if (isAllTold) return true;
            // Only active areas inside home's main part or the footer are checked. The areas of
            // the notices' windows are left out, because the player has to tap those.
            foreach (var area in Scene.Current.Root.FindAll<TouchArea>(includesInactive: false))
                if (area.Object.FindAbove<MypageMain>() != null || area.Object.FindAbove<CommonFooterManager>() != null)
                    Assert.True(PlayingHand.FindTouchPoint(area) == null, $"{area.Object} can be tapped");
            string[] buttons = [Targets.Guide, "Close", "OK"];
            // Any stops at the first button that could be tapped. So one poll closes no more than
            // one window, and the touch areas are checked again before the next tap.
            _ = buttons.Any(game.TryTap);
            return false;
        });
    }

    /// <summary>
    /// Home's mission button usually opens only after the first nine missions, but notices come from the first day on.
    /// </summary>
    [Fact]
    public void New_titles_and_missions_are_told_on_the_first_day_too()
    {
        // Two notices come at home, a title and then a mission, and the second one's window has a
        // button to the missions' page.
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(static visit =>
        {
            // One counted show is the deed behind the title and the mission that are expected
            // below.
            visit.MarkHelpRead();
            visit.CountDeed(Deed.Shows);
        });
        game.ReloadPlayerData();
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => game.Sees("is yours to wear"));
        game.Tap("Close");
        game.Until(() => game.Sees("Done:"));
        const string missionsButton = "#DialogBtnS_Mi_Po/Right";
        game.Tap(missionsButton);
        game.WaitForScreen(ScreenType.Mypage_Mission_Daily);
        // Gives a notice that wrongly came along from home the time to appear. Without these
        // frames the check for "Done:" could pass too early.
        game.RunFrames(60);
        Assert.True(game.Sees("Daily Missions") && !game.Sees("Done:"));
        // On the first day, too, home's mission button leads to the missions when a reward waits there.
        game.Back();
        game.WaitForScreen(ScreenType.Mypage_Top);
        game.Tap("#BtnMission");
        game.WaitForScreen(ScreenType.Mypage_Mission_Daily);
    }

    [Fact]
    public void Posies_from_friends_are_told_once_whatever_happens_on_the_same_day()
    {
        // The first visit tells of the posies. On the second visit another notice comes up, and
        // the posies must not return with it.
        using var game = TestGame.SignIn();
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => game.Sees("Posies from friends"));
        // No tap comes in between: the actor speaks without the player having closed the posies.
        game.Until(() => IsActorSpeaking(game));

        game.Open(ScreenType.Menu_Top);
        // Gives home a reason to show a notice again on the same day. Without one, the missing
        // posies would say little.
        game.Server.ChangePlayer(static visit => visit.Announcements.story_open_flag = 1);
        game.ReloadPlayerData();
        game.Open(ScreenType.Mypage_Top);
        game.Until(() => game.Sees("A new episode is open"));
        game.Tap("Close");
        // The posies are looked for in each poll until the actor speaks, so that even a short
        // appearance fails. A single check at the end would miss it.
        game.Until(() =>
        {
            Assert.False(game.Sees("Posies from friends"));
            return IsActorSpeaking(game);
        });
    }

    [Fact]
    public void A_banner_under_a_finger_stays_there()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Top);
        var bannerStrip = Scene.Current.Root.FindFirst<MypageMainBanner>()!;
        string firstBanner = bannerStrip.GetTapBannerUrl();
        SetFingerOnBanner(true);
        // Auto is called directly, so the test needn't wait for a banner's time to pass. The same
        // call changes the banner after the finger has left, which shows that the finger had held
        // it.
        bannerStrip.Auto();
        Assert.Equal(firstBanner, bannerStrip.GetTapBannerUrl());
        SetFingerOnBanner(false);
        bannerStrip.Auto();
        Assert.NotEqual(firstBanner, bannerStrip.GetTapBannerUrl());

        // Raises the press event of the strip's touch area, with true for a finger that comes down
        // and false for one that leaves.
        void SetFingerOnBanner(bool isPressed) =>
            TouchEvents.Of(bannerStrip.Object.FindFirst<TouchArea>("BannerScrollCollider")!).Press!(null, isPressed);
    }

    /// <summary>
    /// Covers one visit with thirty voices, and then nine visits that compare their first voice
    /// with that of the visit before.
    /// </summary>
    [Fact]
    public void The_hour_is_greeted_first_and_once_on_each_visit()
    {
        const int greetingPriority = 60;
        const int greetingCount = 3;
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Top);
        List<int> voiceIds = [.. Enumerable.Range(0, 30).Select(static _ => PlayNextVoice())];
        // TakeWhile stops at the first voice that is no greeting. Three different ones before it,
        // and none after the third as the next line checks, mean that the first three voices are
        // the three greetings, each heard once.
        Assert.Equal(greetingCount, voiceIds.TakeWhile(IsGreeting).Distinct().Count());
        Assert.DoesNotContain(voiceIds.Skip(greetingCount), voice => IsGreeting(voice));
        // The first greeting is another one than on the last visit, also when all greetings were heard then.
        int lastVisitsVoiceId = voiceIds[0];
        for (int visit = 0; visit < 9; visit++)
        {
            game.Open(ScreenType.Menu_Top);
            game.Open(ScreenType.Mypage_Top);
            // Home begins to speak by itself. The id 0 means that no voice plays yet, and
            // IsGreeting would find no greeting for it.
            game.Until(static () => MypageVoiceManager.Instance!.PlayingVoiceId != 0);
            int firstVoiceId = MypageVoiceManager.Instance!.PlayingVoiceId;
            Assert.True(IsGreeting(firstVoiceId) && firstVoiceId != lastVisitsVoiceId);
            // Home has already played one greeting, so the count starts at 1 and two more calls
            // use up all three. The next visit then can't just take one that was left over.
            for (int heardCount = 1; heardCount < greetingCount; heardCount++) PlayNextVoice();
            lastVisitsVoiceId = firstVoiceId;
        }

        static int PlayNextVoice()
        {
            const int firstFavourite = 0;
            MypageVoiceManager.Instance!.VoicePlay(firstFavourite, isActorNew: false);
            return MypageVoiceManager.Instance.PlayingVoiceId;
        }

        static bool IsGreeting(int voiceId) =>
            SysMaster.Instance.m_voice!.First(row => row.voice_id == voiceId).priority == greetingPriority;
    }

    /// <summary>
    /// Moves the server's clock through several years. A wish must be heard on its day, not on
    /// other days, and again a year later.
    /// </summary>
    [Fact]
    public void Birthdays_and_feasts_are_greeted_first_in_each_year()
    {
        const int lastPriorityOfFeasts = 30;
        using var game = TestGame.SignIn();
        var birthday = game.Server.Clock.Now;
        game.Server.ChangePlayer(visit =>
            visit.User.birthday = birthday.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));
        Assert.True(HearsWishOn(birthday));
        Assert.False(HearsWishOn(birthday.AddDays(3)));
        Assert.True(HearsWishOn(birthday.AddYears(1)));
        // Midnight at the beginning of the birthday two years on. Five minutes earlier it is still
        // the day before, so no wish may be heard.
        var midnight = birthday.Date.AddYears(2);
        Assert.False(HearsWishOn(midnight.AddMinutes(-5)));
        // The clock passes midnight without a restart. The reload alone must tell the running
        // client that the birthday has begun.
        game.Server.Clock.Now = midnight;
        game.ReloadPlayerData();
        Assert.True(HearsWishNow());
        // The feast is tried in two years with an ordinary day between them, so a wish heard in
        // the first year must not silence the one in the next.
        Assert.True(HearsWishOn(new(2026, 12, 25, 12, 0, 0)));
        Assert.False(HearsWishOn(new(2026, 12, 31, 12, 0, 0)));
        Assert.True(HearsWishOn(new(2027, 12, 25, 12, 0, 0)));

        bool HearsWishOn(DateTime day)
        {
            // The clock is set before the restart, so that the new client signs in on that day.
            game.Server.Clock.Now = day;
            game.Restart();
            game.SignInAgain();
            game.Open(ScreenType.Mypage_Top);
            return HearsWishNow();
        }

        static bool HearsWishNow()
        {
            var voices = MypageVoiceManager.Instance!;
            voices.VoicePlay(slot: 0, isActorNew: false);
            var playingVoice = SysMaster.Instance.m_voice!.First(voice => voice.voice_id == voices.PlayingVoiceId);
            // Priorities from 1 to 30 count as wishes. 0 is outside, and so are the greetings of
            // the hour with their 60.
            return playingVoice.priority is > 0 and <= lastPriorityOfFeasts;
        }
    }

    /// <summary>
    /// Everyday wishes and the wishes of a card set lie in two cue sheets, whose cues have the same names.
    /// </summary>
    [Fact]
    public void A_birthday_wishs_text_and_voice_belong_together()
    {
        const int wandaCard = 181;
        const int wishCount = 2;
        const int wishIdInVoiceSet = 1127;
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            visit.User.birthday = game.Server.Clock.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
            // The card must be received first: the deck refers to a copy by its card_no, which the
            // player's list has only after that. The card_id names the kind of card.
            visit.TryReceive((int)Sys.ItemType.Card, count: 1, wandaCard);
            visit.User.u_deck_favorite![0].card_no_1 =
                visit.User.u_card!.First(static card => card.card_id == wandaCard).card_no;
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Mypage_Top);
        // Home may already be playing the wish of the set, so the id is checked before each call.
        // Two calls at most are enough to go through both wishes.
        for (int i = 0; i < wishCount && MypageVoiceManager.Instance!.PlayingVoiceId != wishIdInVoiceSet; i++)
            MypageVoiceManager.Instance.VoicePlay(slot: 0, isActorNew: false);
        Assert.Equal(wishIdInVoiceSet, MypageVoiceManager.Instance!.PlayingVoiceId);
        var voiceSetSheet = AppCueSheetManager.Instance!.getCueSheet("Sound008_201_011");
        const string wishCue = "11";
        // The cue is looked up in the set's own sheet, because its name alone would fit the other
        // sheet too. A missing sheet gives null and fails the comparison.
        Assert.Equal(AppCueSheet.CueState.Playing, voiceSetSheet?.getCueState(wishCue));
    }

    [Fact]
    public void The_diary_opens_when_its_condition_is_met()
    {
        using var game = TestGame.SignIn();
        const string opensWithNewEntry = "NewOpen", opensWithReadEntry = "ReadedOpen";
        Assert.Equal(opensWithNewEntry, OpenDiary(BlogType.Free));
        Assert.Equal(opensWithReadEntry, OpenDiary(BlogType.Free, isRead: true));
        Assert.Equal("Close", OpenDiary(BlogType.Free, daysLeft: -2));
        Assert.Equal(opensWithNewEntry, OpenDiary(BlogType.EventNotice));
        // An unread entry about act 99, episode 5 asks for the same episode of the act one lower,
        // so the expected text is "ReadMainStory 98_5".
        const int actWithPrologue = 99, actWithoutPrologue = actWithPrologue - 1;
        Assert.Equal($"ReadMainStory {actWithoutPrologue}_5",
            OpenDiary(BlogType.MainStory, actWithPrologue, episode: 5));
        Assert.Equal(opensWithReadEntry, OpenDiary(BlogType.MainStory, actWithPrologue, episode: 5, isRead: true));
        // Done last, because it stays in the signed-in player's data for the calls that follow.
        // The same kind of entry opened before, while the rookie missions were there.
        SysUser.Instance.u_task_rookie = null;
        Assert.Equal("ClearMissionRookie", OpenDiary(BlogType.EventNotice, isRead: true));

        static string OpenDiary(
            BlogType blogType, int? act = null, int? episode = null, bool isRead = false, int daysLeft = 1)
        {
            const int blogId = 5;
            // An entry counts as read when its id is the saved one. 0 differs from the id 5, so
            // the entry counts as new.
            AppSaveDataManager.SetInt(AppSceneMypage.MypageMain_SAVEDATA_BLODID, isRead ? blogId : 0);
            var endDate = AppUser.Date.AddDays(daysLeft);
            var blog = new MBlogObject
            {
                blog_id = blogId, blog_type = (int)blogType, option_id1 = act, option_id2 = episode,
                ed_date = endDate.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)
            };
            var openType = AppSceneMypage.OpenTypeOf(blog, out string requiredEpisode);
            // The required episode is compared only for entries that aren't read. Trim takes away
            // the space that is left when no episode is required.
            return isRead ? $"{openType}" : $"{openType} {requiredEpisode}".Trim();
        }
    }

    /// <summary>A link has the number of its screen. Its type and parameter say what the screen is to show.</summary>
    [Theory]
    [InlineData(1030, null, null, "Mypage_Top")]
    [InlineData(41990, "event", "101", "Mypage_EventTop event_id=101")]
    [InlineData(103430, "event", "x", "Mypage_RevivalEventSelect")]
    [InlineData(2058, "scout", "2", "Scout_Premium scout_id=2")]
    [InlineData(1035, "member", "7", "")]
    [InlineData(2058, "scout", "x", "")]
    [InlineData(2058, "other", "2", "")]
    [InlineData(99, null, null, "")]
    [InlineData(AppScreen.ScreenId_Menu_Option_Sound, null, null, "")]
    public void A_link_leads_to_its_screen_or_nowhere(ulong screenId, string? linkType, string? param, string expected)
    {
        // A null screen is compared as an empty text, and the arguments follow the name: 41990
        // with "event" and "101" gives "Mypage_EventTop event_id=101". With "x" for a number,
        // 103430 still opens its screen without arguments, while the scout link leads nowhere.
        var shownScreen = AppSceneMypage.RouteOf(screenId, linkType, param, out var arguments);
        var argumentTexts = arguments.Select(argument => $" {argument.Key}={argument.Value}");
        Assert.Equal(expected, shownScreen == null ? "" : shownScreen + string.Concat(argumentTexts));
    }

    /// <summary>
    /// A birthday on a leap day is kept on the first of March in a year without that day. In a leap
    /// year it is kept on the day itself, and the first of March no longer counts.
    /// </summary>
    [Theory]
    [InlineData("2000-02-29", "2027-03-01", true)]
    [InlineData("2000-02-29", "2028-03-01", false)]
    [InlineData("2000-02-29", "2028-02-29", true)]
    [InlineData("1998-04-09", "2026-04-09", true)]
    public void Birthdays_come_once_a_year(string birthday, string today, bool isBirthday) =>
        Assert.Equal(isBirthday, MypageVoiceManager.IsBirthday(DateTime.Parse(birthday), DateTime.Parse(today)));
}
