using System.Text.RegularExpressions;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Client;

/// <summary>Somebody who can't read taps everything, first what was tapped least.</summary>
[Collection("scene")]
public sealed partial class WanderTests
{
    const double Pause = 0.7, Period = 200, Patience = 600;

    /// <summary>A quarter of an hour, or as many minutes as WANDER_MINUTES says. WANDER_SEED leads elsewhere.</summary>
    static readonly int s_end = 60 * Told("WANDER_MINUTES", 15), s_seed = Told("WANDER_SEED", 1);

    [Theory]
    [InlineData("new")]
    [InlineData("fresh")]
    [InlineData("middle")]
    [InlineData("full")]
    [InlineData("stage")]
    public void Whatever_is_tapped_the_screen_stays_healthy(string profile)
    {
        using var game = TestGame.Start(profile);
        game.Step = 0.1;
        var taps = new Dictionary<string, int>();
        var last = new Queue<string>(Enumerable.Repeat("", 12));
        var screens = new Dictionary<ScreenType, int>();
        var dice = new Random(s_seed);
        double later = Period, felt = 0;
        try
        {
            while (game.Now < s_end)
            {
                if (game.HasQuit) game.Restart();
                // Every few minutes it's a few days later, and other events are on.
                if (game.Now > later)
                {
                    later += Period;
                    game.Server.Clock.Now = game.Server.Clock.Now.AddDays(3);
                }
                screens[AppSceneManager.CurrentScreen] = screens.GetValueOrDefault(AppSceneManager.CurrentScreen) + 1;
                if (game.TapFirst(thing => 100 * taps.GetValueOrDefault(NameOf(thing)) + dice.Next(150)) is { } tapped)
                {
                    string name = NameOf(tapped);
                    taps[name] = taps.GetValueOrDefault(name) + 1;
                    if (!AppUICollider.IsOn || tapped.Name != "Collider")
                    {
                        felt = game.Now;
                        last.Dequeue();
                        last.Enqueue(name);
                    }
                }
                // The middle of everything may be covered, as in the tutorial but for its light.
                else game.TapAt(new(dice.Next(1136), dice.Next(640)));
                if (game.Now - felt > Patience) game.Until(static () => false, "Something feels fingers");
                // Names are wanted only there.
                if (AppSceneManager.CurrentScreen == ScreenType.Title_Top) game.Type("Ada");
                for (double until = game.Now + Pause; game.Now < until && !game.HasQuit;) game.Frame();
            }
        }
        catch (Exception fault) { throw new InvalidOperationException($"After {string.Join("; ", last)}", fault); }
        if (Environment.GetEnvironmentVariable("WANDER") is { } file)
            File.WriteAllLines($"{file}-{profile}",
                [.. screens.OrderBy(static one => one.Value).Select(static one => $"{one.Value} {one.Key}"),
                    .. taps.OrderBy(static one => one.Value).Select(static one => $"{one.Value} {one.Key}")]);
        // An open till waits for its answer.
        game.Until(() => !game.TryTap("Not now") && AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppConnecting.IsOn);
        Assert.True(screens.Count > 12, $"Only {screens.Count} screens were seen");
    }

    static int Told(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int told) ? told : usual;

    /// <summary>The same button on another screen or in another dialog is another one; rows of a list are all alike.</summary>
    static string NameOf(SceneObject thing) =>
        $"{AppSceneManager.CurrentScreen} {thing.Above<UIDialog>()?.title?.label?.Text} {Row().Replace($"{thing.Parent?.Parent?.Name}/{thing.Parent?.Name}/{thing.Name}", "")}";

    [GeneratedRegex(@"(?<=Items.*)\d+")]
    private static partial Regex Row();
}
