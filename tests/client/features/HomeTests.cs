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
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class HomeTests
{
    [Fact]
    public void Whoever_is_liked_best_waits_at_home()
    {
        using var game = TestGame.Start("middle");
        game.WaitForScreen(ScreenType.Title_Top);
        game.Tap("Tap to begin");
        game.Tap("Agree");
        // An early tap only ends the opening of the curtain.
        game.Until(() =>
        {
            if (AppSceneManager.IsIdle && !AppScreenCollider.IsOn) game.Tap("Tap to begin");
            return AppSceneManager.NextScreen == ScreenType.Title_LoginBonus;
        });
        game.WaitForScreen(ScreenType.Title_LoginBonus);
        game.Until(() => game.TryTap("#Collider") && AppSceneManager.NextScreen == ScreenType.Mypage_Top);
        game.WaitForScreen(ScreenType.Mypage_Top);
        // When the news is closed, an actor speaks.
        game.Tap("Close");
        game.Until(() => game.Texts("LabelText") is [{ Length: > 3 }]);
    }

    [Fact]
    public void Who_is_tapped_or_left_alone_says_something_else()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        string lastText = "";
        WaitForNextText();
        game.Tap("#ChrPos");
        WaitForNextText();
        // An actor also speaks when the player does nothing for long enough.
        WaitForNextText();

        void WaitForNextText()
        {
            game.Until(() => game.Texts("LabelText") is [{ Length: > 3 } text] && text != lastText);
            lastText = game.Texts("LabelText")[0];
        }
    }

    /// <summary>Another account on this device may have had more favourites.</summary>
    [Fact]
    public void Whoever_has_left_the_line_up_is_stood_in_for()
    {
        using var game = TestGame.SignIn();
        long?[] places = SysUser.GetUnitArray(Sys.UnitType.Favorite, 1)!;
        SysUser.SetUnitArray(Sys.UnitType.Favorite, 1, [places[0], null, places[2], null, null, null]);
        AppGlobalManager.SetInt(AppSceneMypage.SelectCharaKey, 4);
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => game.Texts("LabelText") is [{ Length: > 3 }]);
        game.Tap("#ChangeBtn");
        game.Until(() => AppSceneMypage.Instance!.selectCharaNumber == 2);
    }

    [Fact]
    public void Banners_are_fetched_once()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Top);
        var banners = new DirectoryInfo(new AppFileInfoCache("banner").FullName);
        game.Until(() => banners.Exists && banners.GetFiles().Length > 0
            && Scene.Current.Root.FindFirst<OwnPicture>() != null);
        var first = banners.GetFiles()[0];
        game.Open(ScreenType.Menu_Top);
        game.Open(ScreenType.Mypage_Top);
        game.Until(() => Scene.Current.Root.FindFirst<OwnPicture>() != null);
        Assert.Equal(first.LastWriteTimeUtc, new FileInfo(first.FullName).LastWriteTimeUtc);
    }

    [Fact]
    public void Signs_count_what_waits_behind_them()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(static visit =>
        {
            (visit.User.u_box, visit.User.u_task_daily) = ([], []);
            visit.SendPresent((int)Sys.ItemType.Coin, 10, null, "Found under a chair.");
        });
        int before = CountMissions();
        Assert.Equal(["1"], game.Texts("PresentDisp"));
        game.Server.ChangePlayer(static visit =>
            visit.User.u_task_daily = [new() { task_daily_id = 1, clear_flag = 1 }]);
        Assert.Equal(before - 1, CountMissions());

        int CountMissions()
        {
            game.Open(ScreenType.Menu_Top);
            game.Call(SysRequestInfo.Basic);
            game.Open(ScreenType.Mypage_Top);
            game.Until(() => game.Texts("MissionDisp") is [{ Length: > 0 }]);
            return int.Parse(game.Texts("MissionDisp")[0], CultureInfo.InvariantCulture);
        }
    }

    [Fact]
    public void Notices_follow_each_other()
    {
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit => (visit.Announce.last_get_title_id, visit.Announce.last_get_task_daily_id,
            visit.Announce.last_get_task_rookie_id) = (105, 1, null));
        game.Call(SysRequestInfo.Basic);
        SysMaster.GetTitleObject(105)!.reward = null;
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => game.Sees("is yours to wear"));
        Assert.False(game.Sees("Its reward"), "This title has none");
        game.Tap("Close");
        game.Until(() => game.Sees("Done:") && game.Sees("×200"));
        game.Tap("Close");
        game.Until(() => game.Texts("LabelText") is [{ Length: > 3 }]);
        Assert.Null(SysUser.Instance.u_mypage_announce!.last_get_title_id
            ?? SysUser.Instance.u_mypage_announce.last_get_task_daily_id);

        game.Tap("#ChangeBtn");
        game.Until(() => game.Texts("LabelName").Contains("Jonas"));
    }

    /// <summary>
    /// On the first evening the player can't leave home until the tutorial leads back to the title. Later he can't
    /// leave home until a light shows the way to the first show.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_leaves_home_before_all_is_told(bool isFirst)
    {
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(visit =>
        {
            if (isFirst)
                (visit.User.main_tutorial_id, visit.User.main_tutorial_clear_flag) =
                    ((int)TutorialMainDef.ID.Mypage_Navi_1, 0);
            visit.OpenShow(1);
            visit.Announce.last_get_title_id = 105;
        });
        game.Call(SysRequestInfo.Basic);
        AppSceneManager.Next(ScreenType.Mypage_Top);
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Mypage_Top);
        game.Until(() =>
        {
            if (isFirst ? AppSceneManager.CurrentScreen != ScreenType.Mypage_Top : FirstShow.IsGuiding) return true;
            foreach (var area in Scene.Current.Root.FindAll<TouchArea>(includesInactive: false))
                if (area.Object.FindAbove<MypageMain>() != null || area.Object.FindAbove<CommonFooterManager>() != null)
                    Assert.True(PlayingHand.FindTouchPoint(area) == null, $"{area.Object} can be tapped");
            _ = Array.Exists(["#Tutorial_Navi", "Close", "OK"], game.TryTap);
            return false;
        });
    }

    /// <summary>
    /// The sign of the missions opens only after the first nine missions, but notices come from the first day on.
    /// </summary>
    [Fact]
    public void The_first_day_has_its_titles_and_missions_told_as_every_other()
    {
        using var game = TestGame.SignIn("fresh");
        game.Server.ChangePlayer(static visit =>
        {
            visit.MarkHelpRead();
            visit.CountDeed(Deed.Shows);
        });
        game.Call(SysRequestInfo.Basic);
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => game.Sees("is yours to wear"));
        game.Tap("Close");
        game.Until(() => game.Sees("Done:"));
        game.Tap("#DialogBtnS_Mi_Po/Right");
        game.WaitForScreen(ScreenType.Mypage_Mission_Daily);
        game.RunFrames(60);
        Assert.True(game.Sees("Daily Missions") && !game.Sees("Done:"));
        // Missions with a reward still to receive can be opened all the same.
        game.Back();
        game.WaitForScreen(ScreenType.Mypage_Top);
        game.Tap("#BtnMission");
        game.WaitForScreen(ScreenType.Mypage_Mission_Daily);
    }

    [Fact]
    public void Posies_from_friends_are_told_once_whatever_happens_on_the_same_day()
    {
        using var game = TestGame.SignIn();
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Mypage_Top);
        game.Tap("Close");
        game.Until(() => game.Sees("Posies from friends"));
        game.Until(() => game.Texts("LabelText") is [{ Length: > 3 }]);

        game.Open(ScreenType.Menu_Top);
        game.Server.ChangePlayer(static visit => visit.Announce.story_open_flag = 1);
        game.Call(SysRequestInfo.Basic);
        game.Open(ScreenType.Mypage_Top);
        game.Until(() => game.Sees("A new episode is open"));
        game.Tap("Close");
        game.Until(() =>
        {
            Assert.False(game.Sees("Posies from friends"));
            return game.Texts("LabelText") is [{ Length: > 3 }];
        });
    }

    [Fact]
    public void A_banner_under_a_finger_stays_there()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Top);
        var strip = Scene.Current.Root.FindFirst<MypageMainBanner>()!;
        string first = strip.GetTapBannerUrl();
        var press = TouchEvents.Of(strip.Object.FindFirst<TouchArea>("BannerScrollCollider")!).Press!;
        press(null, true);
        strip.Auto();
        Assert.Equal(first, strip.GetTapBannerUrl());
        press(null, false);
        strip.Auto();
        Assert.NotEqual(first, strip.GetTapBannerUrl());
    }

    [Fact]
    public void The_hour_is_greeted_first_and_once_on_each_visit()
    {
        const int greeting = 60, greetings = 3;
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Mypage_Top);
        List<int> voices = [.. Enumerable.Range(0, 30).Select(static _ => PlayNextVoice())];
        Assert.Equal(greetings, voices.TakeWhile(IsGreeting).Distinct().Count());
        Assert.DoesNotContain(voices.Skip(greetings), voice => IsGreeting(voice));
        // The first greeting is another one than on the last visit, also when all greetings were heard then.
        for (int visit = 0, last = voices[0]; visit < 9; visit++)
        {
            game.Open(ScreenType.Menu_Top);
            game.Open(ScreenType.Mypage_Top);
            game.Until(static () => MypageVoiceManager.Instance!.PlayingVoiceId != 0);
            int first = MypageVoiceManager.Instance!.PlayingVoiceId;
            Assert.True(IsGreeting(first) && first != last);
            for (int heard = 1; heard < greetings; heard++) PlayNextVoice();
            last = first;
        }

        static int PlayNextVoice()
        {
            MypageVoiceManager.Instance!.VoicePlay(0, false);
            return MypageVoiceManager.Instance.PlayingVoiceId;
        }

        static bool IsGreeting(int voice) =>
            SysMaster.Instance.m_voice!.First(row => row.voice_id == voice).priority == greeting;
    }

    [Fact]
    public void Birthdays_and_feasts_are_greeted_first_in_each_year()
    {
        const int special = 30;
        using var game = TestGame.SignIn();
        var birthday = game.Server.Clock.Now;
        game.Server.ChangePlayer(visit =>
            visit.User.birthday = birthday.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));
        Assert.True(IsWished(birthday));
        Assert.False(IsWished(birthday.AddDays(3)));
        Assert.True(IsWished(birthday.AddYears(1)));
        var midnight = birthday.Date.AddYears(2);
        Assert.False(IsWished(midnight.AddMinutes(-5)));
        game.Server.Clock.Now = midnight;
        game.Call(SysRequestInfo.Basic);
        Assert.True(IsWishedNow());
        Assert.Equal([true, false, true], new[] { "2026-12-25", "2026-12-31", "2027-12-25" }
            .Select(static day => DateTime.Parse(day, CultureInfo.InvariantCulture).AddHours(12)).Select(IsWished));

        bool IsWished(DateTime day)
        {
            game.Server.Clock.Now = day;
            game.Restart();
            game.SignInAgain();
            game.Open(ScreenType.Mypage_Top);
            return IsWishedNow();
        }

        static bool IsWishedNow()
        {
            var voices = MypageVoiceManager.Instance!;
            voices.VoicePlay(0, false);
            return SysMaster.Instance.m_voice!.First(voice => voice.voice_id == voices.PlayingVoiceId).priority
                is > 0 and <= special;
        }
    }

    /// <summary>
    /// Everyday wishes and the wishes of a card set lie in two cue sheets, whose cues have the same names.
    /// </summary>
    [Fact]
    public void The_wish_that_is_read_is_heard()
    {
        const int wandaCard = 181, wishes = 2, setWish = 1127;
        using var game = TestGame.SignIn();
        game.Server.ChangePlayer(visit =>
        {
            visit.User.birthday = game.Server.Clock.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
            visit.Receive((int)Sys.ItemType.Card, 1, wandaCard);
            visit.User.u_deck_favorite![0].card_no_1 =
                visit.User.u_card!.First(static card => card.card_id == wandaCard).card_no;
        });
        game.Call(SysRequestInfo.Basic);
        game.Open(ScreenType.Mypage_Top);
        for (int i = 0; i < wishes && MypageVoiceManager.Instance!.PlayingVoiceId != setWish; i++)
            MypageVoiceManager.Instance.VoicePlay(0, false);
        Assert.Equal(setWish, MypageVoiceManager.Instance!.PlayingVoiceId);
        Assert.Equal(AppCueSheet.CueState.Playing,
            AppCueSheetManager.Instance!.getCueSheet("Sound008_201_011")?.getCueState("11"));
    }

    [Fact]
    public void The_diary_opens_when_its_condition_is_met()
    {
        using var game = TestGame.SignIn();
        (int Type, int? Act, int? Episode, int Read, int Days, string Expected)[] cases =
        [
            (4, null, null, 0, 1, "NewOpen"),
            (4, null, null, 5, 1, "ReadedOpen"),
            (4, null, null, 0, -2, "Close"),
            (1, null, null, 0, 1, "NewOpen"),
            (3, 99, 5, 0, 1, "ReadMainStory 98_5"),
            (3, 99, 5, 5, 1, "ReadedOpen"),
        ];
        foreach (var one in cases)
            Assert.Equal(one.Expected, OpenDiary(one.Type, one.Act, one.Episode, one.Read, one.Days));
        SysUser.Instance.u_task_rookie = null;
        Assert.Equal("ClearMissionRookie", OpenDiary(1, null, null, 5, 1));

        string OpenDiary(int type, int? act, int? episode, int read, int days)
        {
            AppSaveDataManager.SetInt(AppSceneMypage.MypageMain_SAVEDATA_BLODID, read);
            var blog = new MBlogObject
            {
                blog_id = 5, blog_type = type, option_id1 = act, option_id2 = episode,
                ed_date = AppUser.Date.AddDays(days).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)
            };
            return $"{AppSceneMypage.OpenTypeOf(blog, out string waitsFor)} {(read == 0 ? waitsFor : "")}".Trim();
        }
    }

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
    public void A_link_leads_to_its_screen_or_nowhere(ulong screen, string? type, string? param, string expected) =>
        Assert.Equal(expected, AppSceneMypage.RouteOf(screen, type, param, out var arguments) is { } found
            ? string.Join(' ', [found, .. arguments.Select(one => $"{one.Key}={one.Value}")])
            : "");

    [Theory]
    [InlineData("2000-02-29", "2027-03-01", true)]
    [InlineData("2000-02-29", "2028-03-01", false)]
    [InlineData("2000-02-29", "2028-02-29", true)]
    [InlineData("1998-04-09", "2026-04-09", true)]
    public void Birthdays_come_once_a_year(string born, string today, bool isBirthday) =>
        Assert.Equal(isBirthday, MypageVoiceManager.IsBirthday(DateTime.Parse(born), DateTime.Parse(today)));
}
