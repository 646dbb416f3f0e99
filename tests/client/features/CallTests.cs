/*
 * Follows the marks, missions and banners of the game as a player would, and fails when one leads
 * to a page without anything to do. SignInAfter prepares a player who comes back after some days,
 * and ComeHome gives each round the same starting point. FindMarks lists the lit marks on the
 * screen, TapMark presses the button around one, and WaitUntilIdle lets the game settle before the
 * page is judged. What a page has to show stands in two tables: s_reasons for marks that stay lit,
 * and s_expectedTexts for the screens that missions and banners open.
 */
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
        ("PresentDisp", "#Ctrl_Pop"),
        ("MissionDisp", "#BtnInfo"),
        ("RankCont/Pop", "More experience"),
        ($"{FooterButtons.Stories}/Grown/Face/Pop", "#pop"),
        ($"{FooterButtons.Departures}/Grown/Face/Pop", "#Ctrl_Pop"),
        ($"{FooterButtons.Shifts}/Grown/Face/Pop", "Ready"),
    ];

    /// <summary>
    /// For each screen the texts and objects that show what the player can do there, or why he can't.
    /// </summary>
    static readonly Dictionary<ScreenType, string[]> s_expectedTexts = new()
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
        using var game = SignInAfter(profile, days);
        ComeHome(game);
        // Keeps the paths as text and not the objects, because home is left and opened again in
        // each round and TapMark looks the mark up anew.
        foreach (string mark in FindMarks().Select(static mark => $"{mark}").ToList())
        {
            // An earlier round may have put this mark out already, and then there is nothing left
            // to check.
            if (!TapMark(game, mark)) continue;
            // Each path is followed once per round, so the walk ends even when a mark stays lit
            // after its page was seen.
            var followedMarks = new HashSet<string>();
            while (AppSceneManager.CurrentScreen is not (ScreenType.Mypage_Top or ScreenType.Story_Game)
                && FindNextMark(followedMarks) is { } nextMark)
                TapMark(game, nextMark);
            ComeHome(game);
            // The walk has looked at all that the mark led to. If it is out now, it has done its
            // work. If not, this tap opens its page again to look for the reason.
            if (!TapMark(game, mark)) continue;
            // Without a matching entry the default tuple has a null Reason, so a lit mark that the
            // table doesn't know fails the check below.
            string? reason = s_reasons
                .FirstOrDefault(entry => mark.EndsWith(entry.Mark, StringComparison.Ordinal)).Reason;
            Assert.True(reason != null && game.Sees(reason), $"{mark} stays lit, and nothing behind it says why");
            ComeHome(game);
        }

        // Add returns false for a known path, so the filter both skips followed marks and records
        // the one it picks. Footer marks are left out, since they lead to other parts of the game.
        static string? FindNextMark(HashSet<string> followedMarks) =>
            FindMarks().Select(static mark => $"{mark}")
                .FirstOrDefault(mark => !mark.Contains("/Footer/") && followedMarks.Add(mark));
    }

    /// <summary>
    /// The count is used twice, for the places that stay ready and for the marks expected on the
    /// button. Both agree for 0 and 1, the two cases tested.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_shifts_button_has_a_mark_as_long_as_a_place_is_ready(int readyCount)
    {
        using var game = SignInAfter("middle", days: 1);
        game.Server.ChangePlayer(visit =>
        {
            // The first readyCount places stay as they are. All others lose their new flag and
            // finish an hour from now by the server's clock, so they give no reason for a mark.
            foreach (var place in visit.User.u_workspot!.Skip(readyCount))
            {
                place.new_flag = 0;
                place.limited_date = ServerDate.Text(visit.Now.AddHours(1));
            }
        });
        // ChangePlayer alters the data on the server, and the client has to fetch it before the
        // footer can show the change.
        game.ReloadPlayerData();
        ComeHome(game);

        Assert.Equal(readyCount, FindMarks().Count(static mark => $"{mark}".Contains($"{FooterButtons.Shifts}/")));
    }

    /// <summary>
    /// Makes all plays new, then compares the number on a tab with the posters on its page that
    /// carry the sign for new. The lower limit guards against a page on which both are zero by
    /// mistake.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(2, 3)]
    public void A_tab_of_the_board_tells_how_many_of_its_plays_are_new(int tab, int minNewPlays)
    {
        // After 15 days it is a Monday: a vote is over, and the plays of other weekdays are closed.
        using var game = SignInAfter("middle", 15);
        game.Server.ChangePlayer(static visit =>
        {
            foreach (var play in visit.User.u_program!) play.new_flag = 1;
        });
        game.ReloadPlayerData();
        game.Open(ScreenType.Acting_Main);
        string tabName = $"Tab{tab + 1}";
        game.Tap($"#{tabName}");
        // A tab without new plays shows no number.
        var shownNumbers = game.Texts($"{tabName}/Ctrl_Pop");
        int newPlayCount = shownNumbers.Count == 0 ? 0 : int.Parse(shownNumbers.Single());
        const int maxNewPlays = 4;
        Assert.InRange(newPlayCount, minNewPlays, maxNewPlays);
        // The pages are children of the selection in the order of the tabs, so tab 2 belongs to
        // "Tab3" and to Children[2].
        var posters = Scene.Current.Root.FindFirst<ActingActSelect>()!.Object.Children[tab].FindAll<ActingActItem>();
        Assert.Equal(newPlayCount, posters.Count(static poster => poster.Object.FindNamed("isNew")!.Active));
    }

    [Theory]
    [InlineData("fresh", 1)]
    [InlineData("middle", 0.2)]
    [InlineData("middle", 9.5)]
    [InlineData("full", 23)]
    public void Missions_and_banners_lead_to_where_something_can_be_done(string profile, double days)
    {
        using var game = SignInAfter(profile, days);
        // A player has either the first missions or the regular ones, so only one of the next two
        // loops has anything to do.
        bool hasFirstMissions = !AppSceneMypage.TaskRookieAllClear();
        AppSceneChallenge.ChallengeType[] missionTypes = hasFirstMissions
            ? []
            : [AppSceneChallenge.ChallengeType.Daily, AppSceneChallenge.ChallengeType.Weekly,
                AppSceneChallenge.ChallengeType.Limited];
        // One mission for each pair of screen and program is enough. Two missions for the same
        // screen but different programs are both kept.
        var missions = missionTypes.SelectMany(ChallengeTask.All)
            .Where(static mission => mission.TargetScreen != null)
            .DistinctBy(static mission => (mission.TargetScreen, mission.ProgramId)).ToList();
        foreach (var mission in missions)
        {
            game.Open(ScreenType.Mypage_Mission_Daily);
            WaitUntilIdle(game, () => game.TryTap("Close"));
            ChallengeUtil.Jump(mission);
            CheckScreen(mission.Text);
        }
        const int panelsOfFirstMissions = 9;
        int panelCount = hasFirstMissions ? panelsOfFirstMissions : 0;
        for (int i = 0; i < panelCount; i++)
        {
            game.Open(ScreenType.Mypage_Mission_Rookie);
            WaitUntilIdle(game, () => game.TryTap("Close"));
            // Found again in each round, because the page has been left and opened anew since the
            // last one.
            var panel = Scene.Current.Root.FindAll<ChallengeRookiePanelMain>()[i].Object;
            // A panel that is revealed already takes no taps.
            var touchPoint = panel.FindAll<TouchArea>(includesInactive: false).Select(PlayingHand.FindTouchPoint)
                .FirstOrDefault(static point => point != null);
            if (touchPoint == null) continue;
            game.TapAt(touchPoint.Value);
            CheckScreen($"panel {i + 1}");
        }
        CheckBanners<MypageMainBanner>();
        CheckBanners<MypageSubBanner>();

        void CheckBanners<T>() where T : MypageBannerBase
        {
            int bannerCount = 1; // the banners can be counted only once home is open
            for (int bannerIndex = 0; bannerIndex < bannerCount; bannerIndex++)
            {
                ComeHome(game);
                var bannerStrip = Scene.Current.Root.FindFirst<T>()!;
                bannerCount = bannerStrip.Object.FindAll<MypageBennerItem>().Count;
                // Home starts with the first banner, so the one at index 2 needs two turns to the
                // right.
                for (int turn = 0; turn < bannerIndex; turn++)
                {
                    bannerStrip.BannerScrollDirection(MypageBannerBase.Direction.Right);
                    WaitUntilIdle(game);
                }
                // Read before the tap, which leaves home. It serves only to name the banner if the
                // check fails.
                string banner = bannerStrip.GetTapBannerUrl();
                game.Tap($"#{bannerStrip.Object.Name}/BannerScrollCollider");
                CheckScreen(banner);
            }
        }

        // One of the texts for the page is enough, such as "Until" for a running event or "Ended"
        // for one that is over. A page missing from the table fails too, so a new destination
        // needs an entry there.
        void CheckScreen(string source)
        {
            WaitUntilIdle(game);
            var page = AppSceneManager.CurrentScreen;
            Assert.True(s_expectedTexts.TryGetValue(page, out var expectedTexts) && expectedTexts.Any(game.Sees),
                $"\"{source}\" leads to {page}, where there is nothing to do");
        }
    }

    static TestGame SignInAfter(string profile, double days)
    {
        const long allHelpRead = 0x7fff_ffff;
        var game = TestGame.SignIn(profile);
        // Makes 20 frames one second of game time, so the 40 frames of WaitUntilIdle last about
        // two seconds.
        game.SecondsPerFrame = 0.05;
        // The clock moves between two sign-ins, so the second one meets the server as a returning
        // player would. Fractions count as well: 0.2 days are 4 hours and 48 minutes.
        game.Server.Clock.Now += TimeSpan.FromDays(days);
        game.Server.ChangePlayer(static visit => visit.User.scene_tutorial_id = allHelpRead);
        game.Restart();
        game.SignInAgain();
        game.Call(SysRequestMypage.Mypage);
        // The footer shows its marks anew.
        StaticMenu.Instance!.InitPop();
        StaticMenu.Instance.FooterBadgeCheckScout();
        // The caller owns the game and has to dispose of it.
        return game;
    }

    /// <summary>
    /// Goes by way of the menu, so that home is opened anew even if it is the current screen.
    /// Pop-ups are closed as they come.
    /// </summary>
    static void ComeHome(TestGame game)
    {
        game.Open(ScreenType.Menu_Top);
        game.Open(ScreenType.Mypage_Top);
        WaitUntilIdle(game, () => game.TryTap("Close"));
    }

    static List<SceneObject> FindMarks() =>
        [.. Scene.Current.Root.FindAll<Sprite>(includesInactive: false)
            .Where(static sprite => sprite.Name is "Badge_New" or "Badge_Dot" or "Badge_Count")
            .Select(static sprite => sprite.Object).Where(static mark => ScreenFinder.FindOnScreen(mark) != null)];

    /// <summary>Taps the button that carries the mark.</summary>
    /// <returns>False when the mark isn't there.</returns>
    static bool TapMark(TestGame game, string path)
    {
        var mark = FindMarks().Find(mark => $"{mark}" == path);
        // Climbs from the mark outwards and takes the first area that can be touched, which makes
        // the closest button win. Without a mark the loop doesn't run at all.
        for (var container = mark?.Parent; container != null; container = container.Parent)
            foreach (var area in container.FindAll<TouchArea>(includesInactive: false))
            {
                if (PlayingHand.FindTouchPoint(area) is not { } touchPoint) continue;
                game.TapAt(touchPoint);
                WaitUntilIdle(game);
                return true;
            }
        // Also reached when the mark is there but nothing around it can be touched.
        return false;
    }

    static void WaitUntilIdle(TestGame game, Func<bool>? isBusy = null)
    {
        const int minIdleFrameCount = 40;
        int idleFrameCount = 0;
        game.Until(() =>
        {
            // isBusy is asked last, and only when all else is quiet. A callback that taps Close
            // therefore acts on a settled screen, and a successful tap counts as a busy frame.
            bool isIdle = AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppConnecting.IsOn
                && !AppResourceManager.IsLoading && !PageCover.IsTurning && isBusy?.Invoke() != true;
            // One busy frame starts the count again, so short gaps between a request, a load and a
            // page turn don't pass for the end. It takes 41 quiet frames in a row.
            idleFrameCount = isIdle ? idleFrameCount + 1 : 0;
            return idleFrameCount > minIdleFrameCount;
        });
    }
}
