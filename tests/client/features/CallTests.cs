using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Departures;
using Quorel.Features.Home;
using Quorel.Features.Mission;
using Quorel.Net.Requests;
using Quorel.Server;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// Tests that the marks, missions and banners which call the player lead to something that he can do.
/// </summary>
[Collection("scene")]
public sealed class CallTests
{
    /// <summary>What the page behind a mark shows as long as the mark is lit.</summary>
    static readonly (string Mark, string Reason)[] s_reasons =
    [
        ("PresentDisp", "#Ctrl_Pop"), ("MissionDisp", "#BtnInfo"), ("RankCont/Pop", "More experience"),
        ("Button2/Grown/Face/Pop", "#pop"), ("Button4/Grown/Face/Pop", "#Ctrl_Pop"),
        ("Button5/Grown/Face/Pop", "Ready"),
    ];

    /// <summary>
    /// For each screen the texts and objects that show what the player can do there, or why he can't.
    /// </summary>
    static readonly Dictionary<ScreenType, string[]> s_places = new()
    {
        [ScreenType.Acting_Main] = ["#Card"], [ScreenType.Acting_Event] = ["Event Page", "Outing Map"],
        [ScreenType.Arbeit_Top] = ["Into Town"], [ScreenType.Member_Practice] = ["Level Up"],
        [ScreenType.Menu_Migration_Code] = ["Transfer code"], [ScreenType.Mypage_EventTop] = ["Until", "Ended"],
        [ScreenType.Mypage_EventTopCamp] = ["Until", "Ended"], [ScreenType.Mypage_Friend_List] = ["Flowers for All"],
        [ScreenType.Mypage_Friend_Search] = ["Send Request"], [ScreenType.Mypage_Mission_Rookie] = ["Lights Up"],
        [ScreenType.Mypage_RevivalEventSelect] = ["Encores stay until"], [ScreenType.Mypage_Top] = ["All News"],
        [ScreenType.Scout_Friend] = ["Draw One"], [ScreenType.Scout_Premium] = ["Draw One"],
        [ScreenType.Story_Main_Top] = ["#Items/Main1"],
    };

    /// <summary>The player taps from mark to mark, looks at what is there, and goes home again.</summary>
    /// <param name="days">The days since the player's last visit.</param>
    [Theory]
    [InlineData("fresh", 1)]
    [InlineData("middle", 5.2)]
    [InlineData("middle", 15.3)]
    [InlineData("full", 36)]
    public void Whoever_follows_a_mark_finds_why_it_is_lit(string profile, double days)
    {
        using var game = Return(profile, days);
        ComeHome(game);
        foreach (string mark in Marks().Select(static mark => $"{mark}").ToList())
        {
            if (!Press(game, mark)) continue;
            var followed = new HashSet<string>();
            while (AppSceneManager.CurrentScreen is not (ScreenType.Mypage_Top or ScreenType.Story_Game)
                && Marks().Select(static next => $"{next}").FirstOrDefault(next => !next.Contains("/Footer/")
                    && followed.Add(next)) is { } next)
                Press(game, next);
            ComeHome(game);
            if (!Press(game, mark)) continue;
            string reason = s_reasons.FirstOrDefault(one => mark.EndsWith(one.Mark, StringComparison.Ordinal)).Reason
                ?? "";
            Assert.True(reason != "" && game.Sees(reason), $"{mark} stays lit, and nothing behind it says why");
            ComeHome(game);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Shifts_call_as_long_as_a_place_is_ready(int ready)
    {
        using var game = Return("middle", 1);
        game.Server.Change(visit =>
        {
            foreach (var place in visit.User.u_workspot!.Skip(ready))
                (place.new_flag, place.limited_date) = (0, ServerDate.Text(visit.Now.AddHours(1)));
        });
        game.Call(SysRequestInfo.Basic);
        ComeHome(game);
        Assert.Equal(ready, Marks().Count(static mark => $"{mark}".Contains("Button5/")));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(2, 3)]
    public void As_many_posters_are_new_as_their_tab_says(int tab, int least)
    {
        // After 15 days it is a Monday: a vote is over, and the plays of other weekdays are closed.
        using var game = Return("middle", 15);
        game.Server.Change(static visit =>
        {
            foreach (var play in visit.User.u_program!) play.new_flag = 1;
        });
        game.Call(SysRequestInfo.Basic);
        game.Open(ScreenType.Acting_Main);
        game.Tap($"#Tab{tab + 1}");
        int said = game.Texts($"Tab{tab + 1}/Ctrl_Pop") is [var number] ? int.Parse(number) : 0;
        Assert.InRange(said, least, 4);
        Assert.Equal(said, Scene.Current.Root.First<ActingActSelect>()!.Object.Children[tab].All<ActingActItem>()
            .Count(static poster => poster.Object.FirstNamed("isNew")!.Active));
    }

    [Theory]
    [InlineData("fresh", 1)]
    [InlineData("middle", 0.2)]
    [InlineData("middle", 9.5)]
    [InlineData("full", 23)]
    public void Missions_and_banners_lead_to_where_something_can_be_done(string profile, double days)
    {
        using var game = Return(profile, days);
        bool isNew = !AppSceneMypage.TaskRookieAllClear();
        var missions = isNew ? [] : Enumerable.Range(0, 3).SelectMany(static kind =>
            ChallengeTask.All((AppSceneChallenge.ChallengeType)kind)).Where(static one => one.Place != null)
            .DistinctBy(static one => (one.Place, one.Program)).ToList();
        foreach (var mission in missions)
        {
            game.Open(ScreenType.Mypage_Mission_Daily);
            Settle(game, () => game.TryTap("Close"));
            ChallengeUtil.Jump(mission);
            Look(mission.Text);
        }
        for (int i = 0, panels = isNew ? 9 : 0; i < panels; i++)
        {
            game.Open(ScreenType.Mypage_Mission_Rookie);
            Settle(game, () => game.TryTap("Close"));
            var panel = Scene.Current.Root.All<ChallengeRookiePanelMain>()[i].Object;
            if (panel.All<TouchArea>(alsoOff: false).Select(PlayingHand.Reach).FirstOrDefault(static at => at != null)
                is not { } place) continue;
            game.TapAt(place);
            Look($"panel {i + 1}");
        }
        Banners<MypageMainBanner>();
        Banners<MypageSubBanner>();

        void Banners<T>() where T : MypageBannerBase
        {
            for (int i = 0, all = 1; i < all; i++)
            {
                ComeHome(game);
                var strip = Scene.Current.Root.First<T>()!;
                all = strip.Object.All<MypageBennerItem>().Count;
                for (int turn = 0; turn < i; turn++)
                {
                    strip.BannerScrollDirection(MypageBannerBase.Direction.Right);
                    Settle(game);
                }
                string banner = strip.GetTapBannerUrl();
                game.Tap($"#{strip.Object.Name}/BannerScrollCollider");
                Look(banner);
            }
        }

        void Look(string what)
        {
            Settle(game);
            var page = AppSceneManager.CurrentScreen;
            Assert.True(s_places.TryGetValue(page, out var signs) && signs.Any(game.Sees),
                $"\"{what}\" leads to {page}, where there is nothing to do");
        }
    }

    static TestGame Return(string profile, double days)
    {
        const long allSeen = 0x7fff_ffff;
        var game = TestGame.SignIn(profile);
        game.Step = 0.05;
        game.Server.Clock.Now += TimeSpan.FromDays(days);
        game.Server.Change(static visit => visit.User.scene_tutorial_id = allSeen);
        game.Restart();
        game.SignInAgain();
        game.Call(SysRequestMypage.Mypage);
        StaticMenu.Instance!.InitPop();
        StaticMenu.Instance.FooterBadgeCheckScout();
        return game;
    }

    static void ComeHome(TestGame game)
    {
        game.Open(ScreenType.Menu_Top);
        game.Open(ScreenType.Mypage_Top);
        Settle(game, () => game.TryTap("Close"));
    }

    static List<SceneObject> Marks() =>
        [.. Scene.Current.Root.All<Sprite>(alsoOff: false)
            .Where(static one => one.Name is "Badge_New" or "Badge_Dot" or "Badge_Count")
            .Select(static one => one.Object).Where(static mark => Sight.Of(mark) != null)];

    /// <summary>Taps the button that carries the mark.</summary>
    /// <returns>False when the mark isn't there.</returns>
    static bool Press(TestGame game, string path)
    {
        for (var at = Marks().Find(mark => $"{mark}" == path)?.Parent; at != null; at = at.Parent)
            foreach (var area in at.All<TouchArea>(alsoOff: false))
            {
                if (PlayingHand.Reach(area) is not { } place) continue;
                game.TapAt(place);
                Settle(game);
                return true;
            }
        return false;
    }

    static void Settle(TestGame game, Func<bool>? busy = null)
    {
        const int quiet = 40;
        int frames = 0;
        game.Until(() =>
        {
            bool rests = AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppConnecting.IsOn
                && !AppResourceManager.IsLoading && !PageCover.IsTurning && busy?.Invoke() != true;
            return (frames = rests ? frames + 1 : 0) > quiet;
        });
    }
}
