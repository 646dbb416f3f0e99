using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Net;
using Quorel.Text;

namespace Quorel.Benchmarks;

/// <summary>From a tap on the footer until the next page stands, on average, for a player who has been there.</summary>
static class PageFigures
{
    const int Rounds = 4, Buttons = 7;
    const double MostMilliseconds = 550;

    public static IEnumerable<Measure> All()
    {
        using var game = new FullGame();
        // Who has read the news isn't shown them at home.
        AppSaveDataManager.SetString(SysString.MYPAGE_INFORMATION_KEY, ApiCommManager.Instance!.RevBasic);
        game.Open(AppScreen.ScreenType.Mypage_Top);
        double[] best = new double[Buttons];
        Array.Fill(best, double.MaxValue);
        for (int round = 0; round < Rounds; round++)
            for (int i = 0; i < Buttons; i++)
                best[i] = Math.Min(best[i], Change(game, $"#Button{(i + 1) % Buttons + 1}/Col"));
        yield return new("From a tap to the standing page", "ms", best.Average() * 1000, MostMilliseconds, 1);
    }

    static double Change(FullGame game, string button)
    {
        var before = AppSceneManager.CurrentScreen;
        game.Tap(button);
        double start = game.Seconds;
        while (AppSceneManager.CurrentScreen == before || !AppSceneManager.IsIdle
            || Scene.Current.Find("PageCover/Sheet") is { ActiveInScene: true })
            game.LiveFrame();
        return game.Seconds - start;
    }
}
