using Quorel.Core;
using Quorel.Desktop;
using Quorel.Engine.Scenes;
using Quorel.Net;
using Quorel.Text;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Benchmarks;

/// <summary>
/// Measures the time from a tap on the footer until the next page is shown, for a player who has seen that page before.
/// </summary>
static class PageFigures
{
    const int Rounds = 4;
    const double MaxMilliseconds = 550;

    /// <summary>The footer's buttons and the screens that they open, in the order of the taps.</summary>
    static readonly (int Button, ScreenType Screen)[] s_pages =
    [
        (Button: 2, ScreenType.Story_Main_Top), (Button: 3, ScreenType.Member_Top), (Button: 4, ScreenType.Acting_Main),
        (Button: 5, ScreenType.Arbeit_Top), (Button: 6, ScreenType.Scout_Top), (Button: 7, ScreenType.Menu_Top),
        (Button: 1, ScreenType.Mypage_Top),
    ];

    public static IEnumerable<Measure> All()
    {
        using var window = new Window("Quorel");
        using var game = new FullGame(window);
        // The home page opens the news only for a player who hasn't read them.
        AppSaveDataManager.SetString(SysString.MYPAGE_INFORMATION_KEY, ApiCommManager.Instance!.RevBasic);
        game.Open(ScreenType.Mypage_Top);
        var bestTimes = s_pages.ToDictionary(static page => page.Screen, static _ => double.MaxValue);
        for (int round = 0; round < Rounds; round++)
            foreach (var (button, screen) in s_pages)
            {
                double seconds = MeasurePageChange(game, $"#Button{button}/Col", screen);
                bestTimes[screen] = Math.Min(bestTimes[screen], seconds);
            }
        foreach (var (screen, seconds) in bestTimes)
            yield return new($"From a tap to {screen}", "ms", seconds * 1000, MaxMilliseconds, Limit: 1);
    }

    static double MeasurePageChange(FullGame game, string button, ScreenType screen)
    {
        game.Tap(button);
        double start = game.Seconds;
        while (AppSceneManager.CurrentScreen != screen || !AppSceneManager.IsIdle
            || Scene.Current.Find("PageCover/OldPage") is { ActiveInScene: true })
            game.RunFrame();
        return game.Seconds - start;
    }
}
