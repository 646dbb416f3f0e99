using System.Numerics;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Drawing;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Tests.Client;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;

namespace Quorel.Tests.Ui;

/// <summary>
/// Plays for some weeks by random taps, and checks in windows of every shape that every page and every dialog can be
/// read, and that nothing covers a part of their buttons.
/// </summary>
[Collection("scene"), TestCaseOrderer("Quorel.Tests.CaseSharing", "Quorel.Tests")]
public sealed class LetteringTests
{
    /// <summary>Minutes of play, unless WANDER_MINUTES sets them.</summary>
    const int Minutes = 12;

    /// <summary>The days by which the server's clock moves on now and then.</summary>
    const int DaysPerStep = 10;

    static readonly Vector2[] s_windowSizes =
        [new(1280, 720), new(1024, 768), new(1920, 1080), new(720, 1280), new(600, 1000)];
    static readonly Vector2[] s_uprightSizesFirst = [.. s_windowSizes.Reverse()];

    [Theory]
    [InlineData("new", false)]
    [InlineData("fresh", false)]
    [InlineData("middle", false)]
    [InlineData("full", true)]
    [InlineData("stage", true)]
    [InlineData("encore", false)]
    public void Whatever_is_written_can_be_read(string profile, bool startsUpright)
    {
        using var game = TestGame.Start(profile);
        // A page that opens in an upright window is made in another way than a page that is open when the window turns.
        var windowSizes = startsUpright ? s_uprightSizesFirst : s_windowSizes;
        game.WindowSize = windowSizes[0];
        var checkedPages = new HashSet<string>();
        var faults = new SortedDictionary<string, HashSet<string>>(StringComparer.Ordinal);
        WanderTests.Wander(game, profile, Minutes,
            () => game.Server.Clock.Now = game.Server.Clock.Now.AddDays(DaysPerStep),
            () =>
            {
                if (WaitUntilStill(game) && checkedPages.Add(DescribePage())) CheckPage(game, windowSizes, faults);
            });
        string faultList = string.Join('\n',
            faults.Select(static fault => $"{fault.Key}, {string.Join(' ', fault.Value)}"));
        Assert.True(faultList == "", $"{faults.Count} faults on {checkedPages.Count} pages:\n{faultList}");
    }

    /// <param name="faults">The faults found so far, each with the windows in which it is seen.</param>
    static void CheckPage(TestGame game, Vector2[] windowSizes, SortedDictionary<string, HashSet<string>> faults)
    {
        foreach (var windowSize in windowSizes)
        {
            game.WindowSize = windowSize;
            if (!WaitUntilStill(game)) continue;
            foreach (string fault in game.FindLastingFaults(FindFaults)
                .Select(static fault => $"{GetPageName()}: {fault}"))
            {
                faults.TryAdd(fault, []);
                faults[fault].Add($"{windowSize.X}x{windowSize.Y}");
            }
        }
        game.WindowSize = windowSizes[0];
        game.RunFrame();
    }

    static IEnumerable<(string Fault, Area Place)> FindFaults() =>
        Legibility.Faults().Concat(TestGame.FindCoveredButtons());

    static bool WaitUntilStill(TestGame game)
    {
        const int stillFrames = 5, maxFrames = 40;
        for (int i = 0, stillCount = 0; i < maxFrames; i++)
        {
            game.RunFrame();
            stillCount = AppSceneManager.IsIdle && !AppUICollider.IsOn && !AppConnecting.IsOn
                && !AppResourceManager.IsLoading && !PageCover.IsTurning
                ? stillCount + 1
                : 0;
            if (stillCount == stillFrames) return true;
        }
        return false;
    }

    /// <summary>Returns the page and the names of its panels with texts, by which pages are told apart.</summary>
    static string DescribePage() =>
        string.Join(' ',
            Scene.Current.Root.FindAll<Panel>(includesInactive: false)
                .Where(static panel => panel.Object.FindAll<Label>(includesInactive: false).Count > 0)
                .Select(static panel => panel.Object.Name).Distinct().Order(StringComparer.Ordinal)
                .Prepend(GetPageName()));

    /// <summary>Returns the screen and the titles of its open dialogs.</summary>
    static string GetPageName() =>
        string.Join(" > ",
            Scene.Current.Root.FindAll<UIDialog>(includesInactive: false)
            .Select(static dialog => dialog.title?.label?.Text)
                .Where(static title => title is { Length: > 0 }).Prepend($"{AppSceneManager.CurrentScreen}"));
}
