/*
 * Checks in several windows that the footer's balloons hide nothing and that the footer lets no
 * touch through to what lies behind it. The first test signs in, gives the buttons campaigns,
 * opens the pages in order of their days and gathers what FindFaults yields for the scene on
 * display. The second switches to a page and probes points near the upper edge of each button
 * while frames run. Both gather their findings in a sorted set and assert only at the end, so one
 * run names them all.
 */
using System.Numerics;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Drawing;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Ui;

[Collection("scene")]
public sealed class FooterTests
{
    static readonly Vector2[] s_windowSizes = [new(1280, 720), new(1024, 768), new(600, 1000)];

    /// <summary>
    /// The pages of events, each with its event and the day on which that event runs. All other pages can be opened on
    /// any day.
    /// </summary>
    static readonly Dictionary<ScreenType, (int Event, int Day)> s_eventPages = new()
    {
        [ScreenType.Mypage_EventTop] = (EventIds.IceCream, 0),
        [ScreenType.Mypage_EventRanking] = (EventIds.IceCream, 0),
        [ScreenType.Mypage_EventGacha] = (EventIds.Duels, 0),
        [ScreenType.Mypage_EventVoteChrSelect] = (EventIds.Vote, 8),
        [ScreenType.Mypage_EventVoteChrMain] = (EventIds.Vote, 8),
        [ScreenType.Mypage_RevivalEventSelect] = (0, 10),
        [ScreenType.Mypage_EventTopCamp] = (EventIds.Camp, 15),
        [ScreenType.Acting_OutingMap] = (EventIds.Outing, 22),
    };

    [Fact]
    public void Every_page_tells_what_runs_elsewhere_and_nothing_is_hidden_by_that()
    {
        using var game = TestGame.SignIn("stage");
        // The balloon over a footer button is as wide as the longest name of a campaign in it, so here every button has
        // all campaigns. The menu button shows only one.
        MCampaignObject[] campaigns = [];
        // The copies are made from the server's master data but kept here, to be handed to the
        // client before each page opens.
        game.Server.ChangePlayer(visit =>
            campaigns = [.. visit.World.Master.m_campaign!.SelectMany(CopyForAllButtons)]);

        var faults = new SortedSet<string>(StringComparer.Ordinal);
        var startTime = game.Server.Clock.Now;
        int currentDay = 0;
        // Pages missing from the table get event 0 and day 0. Sorting by day lets the clock only
        // move forward, with one new sign-in for each of the days 8, 10, 15 and 22.
        foreach (var (screen, eventId, day) in Enum.GetValues<ScreenType>()
            .Where(static page => AppScreen.HasScene(page) && AppScreen.GetHeader(page) != AppScreen.HeaderType.None)
            .Select(static page =>
            {
                var (eventId, day) = s_eventPages.GetValueOrDefault(page);
                return (Page: page, EventId: eventId, Day: day);
            })
            .OrderBy(static entry => entry.Day))
        {
            if (day != currentDay)
            {
                currentDay = day;
                // The day counts from the start of the test, not from the previous page, so the
                // steps don't add up.
                game.Server.Clock.Now = startTime.AddDays(currentDay);
                game.Open(ScreenType.Title_Top);
                game.SignInAgain();
            }
            // Set anew for each page, and thus also after a new sign-in.
            SysMaster.Instance.m_campaign = campaigns;
            // Every page gets the same set of parameters, whichever of them it reads.
            game.Open(screen, ("event_id", eventId), ("chara_id", 1), ("program_id", 1), ("performance_id", 1),
                ("lesson_id", 1), ("theater_id", 1));
            foreach (var windowSize in s_windowSizes)
            {
                game.WindowSize = windowSize;
                game.RunFrames(15);
                // The screen and the window are part of the text, so the same fault in two windows
                // is listed twice.
                faults.UnionWith(FindFaults().Select(fault => $"{screen}, {windowSize}: {fault}"));
            }
        }
        Assert.Empty(faults);

        // A campaign of the menu button stays single. Any other becomes one copy per target except
        // the menu, carrying only the target and the name, which is what sets a balloon's width.
        static IEnumerable<MCampaignObject> CopyForAllButtons(MCampaignObject campaign)
        {
            if (campaign.campaign_target == (int)Sys.CampaignTarget.Menu) return [campaign];
            return Enum.GetValues<Sys.CampaignTarget>().Where(static target => target != Sys.CampaignTarget.Menu)
                .Select(target => new MCampaignObject
                {
                    campaign_target = (int)target, campaign_name_id = campaign.campaign_name_id
                });
        }
    }

    [Fact]
    public void A_finger_on_the_footer_never_chooses_a_guest_behind_it_not_even_while_the_guests_come_in()
    {
        using var game = TestGame.SignIn("stage");
        int footerDepth = AppCameraManager.GetCamera(App.UI.Footer).Depth;
        var reachedObjects = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var windowSize in s_windowSizes)
        {
            game.WindowSize = windowSize;
            game.Open(ScreenType.Acting_Main);
            // This only starts the change of screen. The loop below runs the frames itself and so
            // also sees those in which the page is still coming in.
            AppSceneManager.Next(ScreenType.Acting_Digest_Top, ("program_id", 1), ("performance_id", 1));
            bool takesTaps = false;
            // Frames count only once the new page takes taps, but the earlier ones are probed as
            // well. The loop ends after 30 counted frames.
            for (int framesWithTaps = 0; framesWithTaps < 30; framesWithTaps += takesTaps ? 1 : 0)
            {
                game.RunFrame();
                takesTaps = game.TakesTaps && AppSceneManager.CurrentScreen == ScreenType.Acting_Digest_Top;
                // The footer is looked up in each frame, because the current scene can change
                // while the loop runs.
                foreach (var button in Scene.Current.Root.FindFirst<CommonFooterManager>()!.m_buttons)
                {
                    var area = GetArea(button.sprite.Object);
                    const float edgeWidth = 2;
                    foreach (float share in (float[])[0.1f, 0.5f, 0.9f])
                    {
                        // The points lie 2 inside the upper edge, at 10, 50 and 90 percent of the
                        // width: for a button from 100 to 300 at 120, 200 and 280.
                        Vector2 upperEdge = new(area.X + area.Width * share, area.Top - edgeWidth);
                        var touchedObject = TouchSystem.Instance.FindTouched(upperEdge, out var camera);
                        // A camera of lower depth than the footer's means that the touch went
                        // through to something behind. Where nothing is touched the camera is
                        // null, the comparison is false and the point passes.
                        if (camera?.Depth < footerDepth)
                            reachedObjects.Add($"{windowSize}: {touchedObject!.Name} behind {button.buttonType}");
                    }
                }
            }
        }
        Assert.Empty(reachedObjects);
    }

    /// <summary>
    /// Compares the box of each balloon with the bar, the buttons and the texts on screen. Buttons
    /// without a balloon are passed over.
    /// </summary>
    static IEnumerable<string> FindFaults()
    {
        var footer = Scene.Current.Root.FindFirst<CommonFooterManager>()!;
        var barArea = GetArea(footer.Object.FindNamed("Board")!);
        var texts = Legibility.Texts().ToList();
        foreach (var button in footer.m_buttons)
        {
            if (button.popInfo is not { } balloon) continue;
            if (!balloon.ActiveInScene) yield return $"{button.buttonType} tells nothing";
            var balloonArea = GetArea(balloon);
            // While the text changes, the balloon is squeezed in height and its box may shrink
            // into the bar for a moment, so the check of its place is left out then.
            bool turnsToNextText = balloon.Scale.Y != 1;
            var buttonArea = GetArea(button.sprite.Object);
            // Icons fill the footer, or the lit button, nearly up to the edge: a balloon inside would hide one.
            if (!turnsToNextText && (LiesIn(barArea, balloonArea) || LiesIn(buttonArea, balloonArea)))
                yield return $"{button.buttonType} has a balloon before its icon";
            // The balloon's own label is exempt, since it naturally lies within the balloon.
            foreach (var (label, lines) in texts)
                if (label != button.labelInfo && lines.Any(line => Overlap(line, balloonArea)))
                    yield return $"{button.buttonType} hides \"{label.Text}\"";
            // Neighbours are measured by their touch areas, not by their pictures.
            foreach (var otherButton in footer.m_buttons)
                if (otherButton != button && Overlap(GetArea(otherButton.col.Object), balloonArea))
                    yield return $"{button.buttonType} reaches {otherButton.buttonType}";
        }
    }

    static Area GetArea(SceneObject sceneObject) =>
        ScreenFinder.BoxOf(sceneObject) is var (lowerLeft, upperRight)
            ? Area.FromEdges(lowerLeft.X, lowerLeft.Y, upperRight.X, upperRight.Y)
            : default;

    /// <summary>
    /// The inner area lies inside if the shared part has its full size, give or take 0.1. If 100 x
    /// 30 of a balloon of 100 x 40 is shared, 10 is left outside and the answer is false.
    /// </summary>
    static bool LiesIn(Area outerArea, Area innerArea)
    {
        var sharedArea = outerArea.Intersect(innerArea);
        float lengthOutside =
            Math.Abs(sharedArea.Width - innerArea.Width) + Math.Abs(sharedArea.Height - innerArea.Height);
        return lengthOutside < 0.1f;
    }

    /// <summary>
    /// Areas that merely touch share no width or no height and don't overlap.
    /// </summary>
    static bool Overlap(Area area, Area otherArea) => area.Intersect(otherArea) is { Width: > 0, Height: > 0 };
}
