using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.LoginBonus;
using Quorel.Net.Requests;
using Quorel.Server;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class LoginBonusTests
{
    [Fact]
    public void A_new_player_is_greeted_and_a_tap_leads_home()
    {
        using var game = OpenLoginBonus("fresh");
        game.Until(() => game.Texts("BalloonLabel") is [{ Length: > 10 }]);
        WaitForPage(game);
        Assert.Contains("2,000", game.Texts("LabelNum"));
        game.Tap(Targets.LoginBonusPage);
        game.WaitForScreen(ScreenType.Mypage_Top);
        Assert.Equal(1, NextGreetingPair);

        // The next morning the logbook counts two days.
        game.Server.Clock.Now += TimeSpan.FromHours(20);
        game.Restart();
        game.SignInAgain();
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Menu_Profile_User);
        game.Tap("Logbook");
        Assert.Equal("2", game.Texts("Days").Single());
        Assert.Equal(2, SysUser.GetTotalLoginCount());
    }

    /// <summary>The player signs in thirty days after the first visit, while a bonus of five days runs.</summary>
    [Fact]
    public void A_round_number_comes_first_and_a_bonus_of_some_days_after_the_ticket()
    {
        using var game = OpenLoginBonus(
            "middle", visit => visit.User.in_date = ServerDate.Text(visit.Now.AddDays(-29)), days: 3);
        game.Until(() => game.Texts("LabelTotal") is ["30"]);
        game.Until(() => game.Texts("LabelNextBonus") is ["0"]);
        // The tap hurries the page, and then a dialog opens in front of the page.
        game.Tap(Targets.LoginBonusPage);
        game.Until(() => game.Sees("A number to celebrate!"));
        var gift = game.Server.World.Data.m_loginbonus_just!.Single(static row => row.just_num == 30);
        game.Until(() => game.Sees(new LoginBonusReward(gift.type, gift.num, gift.option_id).Text));
        var digits = Scene.Current.Root.FindFirst<LoginBonusTotal>()!.Object.FindAll<Sprite>(includesInactive: false)
            .Where(static sprite => sprite.Name.StartsWith("Num_Day_", StringComparison.Ordinal))
            .OrderBy(static digit => digit.Object.ScenePosition.X);
        Assert.Equal(["Num_Day_3", "Num_Day_0"], digits.Select(static digit => digit.Name)); // thirty days
        const string giftDialogsTouchArea = "#Col";
        game.Tap(giftDialogsTouchArea);
        game.Until(() => game.Texts("LabelNextBonus") is ["30"]);
        WaitForPage(game);
        // A second tap that comes too quickly counts as a part of the first one.
        for (double waitEnd = game.Now + 0.5; game.Now < waitEnd;) game.RunFrame();
        game.Tap(Targets.LoginBonusPage);
        game.Until(() => game.Sees("Storm coming. Hold this end."));
        WaitForPage(game);
        const int daysOfShortBonus = 5;
        Assert.Equal(daysOfShortBonus, game.Texts("LabelNum").Count);
        game.Tap(Targets.LoginBonusPage);
        game.WaitForScreen(ScreenType.Mypage_Top);
        // Tomorrow other actors greet the player.
        Assert.Equal(2, NextGreetingPair);
    }

    /// <summary>Which pair of actors greets the player on the next day, from 1.</summary>
    static int NextGreetingPair => AppSaveDataManager.GetInt(AppSceneLoginBonus.PathNormalExcelNo, defaultValue: 1);

    /// <summary>
    /// Waits until the page stands, and checks that it has a stamp for each day on which the player came.
    /// </summary>
    static void WaitForPage(TestGame game)
    {
        LoginBonusPage? page = null;
        game.Until(() =>
        {
            page = Scene.Current.Root.FindAll<LoginBonusPage>()
                .Find(static bonusPage => bonusPage.CurrentState == LoginBonusPage.State.On);
            return page != null;
        });
        var answer = AppSceneLoginBonus.Response;
        int? loginCount = page switch
        {
            LoginBonusRookie => answer.u_loginbonus_rookie!.login_count,
            LoginBonusNormal => answer.u_loginbonus!.login_count,
            _ => answer.u_loginbonus_limited![0].login_count, // a bonus that runs for a few days only
        };
        var days = page!.Object.FindAll<LoginBonusItem>();
        int stampCount = days.Count(static day => day.CurrentState == LoginBonusItem.State.OnStamp);
        Assert.Equal(loginCount, stampCount);
    }

    static TestGame OpenLoginBonus(string profile, Action<Quorel.Server.Visits.Visit>? change = null, int days = 0)
    {
        var game = TestGame.Start(profile);
        game.Server.Clock.Now += TimeSpan.FromDays(days);
        game.WaitForScreen(ScreenType.Title_Top);
        game.ReloadPlayerData();
        if (change != null)
        {
            game.Server.ChangePlayer(change);
            game.ReloadPlayerData();
        }
        game.Call(SysRequestInfo.Event);
        game.Call(SysRequestInfo.Low);
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Title_LoginBonus);
        return game;
    }
}
