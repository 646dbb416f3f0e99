using Quorel.Core;
using Quorel.Features.Home;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class HomeTests
{
    [Fact]
    public void Whoever_is_liked_best_waits_at_home()
    {
        using var game = TestGame.Start("middle");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Title_Top && AppSceneManager.IsIdle);
        game.Tap("Tap to begin");
        game.Until(() => game.Sees("Welcome, Keeper"));
        game.Tap("Tap to begin");
        game.Tap("Agree");
        // So early a tap only ends the curtain's show.
        game.Tap("Tap to begin");
        game.Tap("Tap to begin");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Title_LoginBonus && AppSceneManager.IsIdle);
        game.Tap("#Collider");
        game.Tap("#Collider");
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Mypage_Top && AppSceneManager.IsIdle);
        // One notice after another, then somebody speaks.
        game.Tap("Close");
        game.Tap("Close");
        game.Until(() => game.Texts("LabelText") is [{ Length: > 3 }]);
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
    public void A_link_leads_to_its_screen_or_nowhere(ulong screen, string? type, string? param, string to) =>
        Assert.Equal(to, AppSceneMypage.RouteOf(screen, type, param, out var arguments) is { } found ? string.Join(' ', [found, .. arguments.Select(one => $"{one.Key}={one.Value}")]) : "");

    [Theory]
    [InlineData("2000-02-29", "2027-03-01", true)]
    [InlineData("2000-02-29", "2028-03-01", false)]
    [InlineData("2000-02-29", "2028-02-29", true)]
    [InlineData("1998-04-09", "2026-04-09", true)]
    public void Birthdays_come_once_a_year(string born, string today, bool is_it) => Assert.Equal(is_it, MypageVoiceManager.IsBirthday(DateTime.Parse(born), DateTime.Parse(today)));
}
