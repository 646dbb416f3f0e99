using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Digest;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Departures;

/// <summary>The points of a show: a counter in each turn, and at the end a board with total and verdict.</summary>
static class ShowBoards
{
    const int FlapCount = 9;
    static readonly Letters s_outlinedLetters =
        Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.Night, width: 6);

    /// <summary>The counter of a turn: its flaps are covered, then rattle and stop from the right.</summary>
    static readonly StateSet s_counterStates = ShowTemplates.StartHidden("Counter", Clip("Turn", 4,
        Fade(Self, At(0, Hidden, Ease.Hold), At(0.5f, Shown, Ease.Hold), At(3.9f, Hidden, Ease.Hold)),
        SetTo(Self, nameof(DigestGetScoreMain.Stopped),
            At(0, -1), At(1.69f, -1), At(1.7f, 0), At(1.875f, 0), At(3, FlapCount))));

    /// <summary>
    /// Adds the three counters of points, each above a small figure: the second at the left, the others at the right.
    /// </summary>
    public static void AddCounters(TemplateMaker t)
    {
        const float counterScale = 0.74f;
        for (int counterNumber = 1; counterNumber <= 3; counterNumber++)
        {
            int side = counterNumber == 2 ? -1 : 1;
            var counter = AddFlaps(t.Layer($"Counter{counterNumber}Panel", depth: 15)
                .Group($"Counter{counterNumber}", 224 * side, 204));
            counter.Object.Scale = new(counterScale, counterScale, 1);
            counter.UprightBy(8 * side, 84, scale: 1.2f).Animate(s_counterStates);
        }
    }

    /// <summary>Adds flaps for digits, from the right, with a comma after every third.</summary>
    static TemplateMaker AddFlaps(TemplateMaker t)
    {
        const float flapWidth = 42, commaWidth = 14, width = FlapCount * flapWidth + 2 * commaWidth;
        t.Add<DigestGetScoreMain>().Sprite("Frame", "Dg_Board", 0, 0, w: width + 40, h: 96);
        float x = width / 2 - flapWidth / 2;
        for (int i = 1; i <= FlapCount; i++)
        {
            t.Sprite($"Flap{i}", "Digest_Blank", x, 0).BringForward(2);
            x -= flapWidth;
            bool isCommaNext = i % TemplateMaker.DigitsBetweenCommas == 0 && i < FlapCount;
            if (!isCommaNext) continue;
            float commaX = x + flapWidth / 2 - commaWidth / 2;
            t.Sprite($"Comma{i / TemplateMaker.DigitsBetweenCommas}", "Digest_Comma", commaX, 0).BringForward(2);
            x -= commaWidth;
        }
        return t;
    }

    static readonly StateSet s_boardStates = ShowTemplates.StartHidden("Board",
        Clip("In", 0.7f,
            ChangeBy(Self, "Position", At(0, new(0, 460), Ease.Swing), At(0.55f, 0, Ease.Swing)),
            Rotate(Self, At(0, 5, Ease.InOut), At(0.4f, -3, Ease.InOut), At(0.7f, 0, Ease.InOut))),
        Clip("Out", 0.3f,
            ChangeBy(Self, "Position", At(0, 0, Ease.In), At(0.3f, new(0, 460), Ease.In)),
            Fade(Self, At(0, Shown, Ease.Hold), At(0.3f, Hidden, Ease.Hold))));

    /// <summary>
    /// Adds the board with the result, which comes down on two chains. In upright windows there is room above the
    /// people's heads.
    /// </summary>
    public static void AddResult(TemplateMaker t)
    {
        const float gaugeX = -20, gaugeY = -56;
        var board = t.Layer("BoardPanel", depth: 18).UprightBy(0, 260, scale: 1.4f)
            .Group("Board").Add<DigestResultMain>().Group("Board", 0, 154).Animate(s_boardStates);
        foreach (int side in (int[])[-1, 1])
            board.Sprite($"Chain{side}", "Dg_Chain", side * 180, 60 + ShowTemplates.RopeLength / 2, w: 12,
                h: ShowTemplates.RopeLength).Set<Sprite>(static chain => chain.Kind = SpriteKind.Tiled);
        board.Label("Performance", "A House with No Door", s_outlinedLetters with { Size = 28 }, 0, 80).BringForward(4);
        AddFlaps(board.Group("Score", 0, 16)).BringForward(1);
        // The light edge makes the gauge stand out from any sky.
        board.Sprite("Edge", "White", gaugeX, gaugeY, w: 456, h: 32, Paint.NightPale);
        board.Sprite("Rim", "White", gaugeX, gaugeY, w: 450, h: 26, Paint.Night).BringForward(1);
        var gauge = board.Gauge("Bar", GaugeOf.Gold, w: 440, filledShare: 0.3f, x: gaugeX, y: gaugeY).BringForward(2);
        gauge.FindChild("Fill").Object.Name = "Gauge";
        board.Sprite("Post", "White", 206, gaugeY, w: 6, h: 44, Paint.Curtain) // where the show is cleared
            .BringForward(4);
        board.Label("Percent", "86%", s_outlinedLetters, 222, gaugeY, align: TextAlign.Left).BringForward(4);
        board.Label("Rest", "4,200 more and it's cleared. What you have stays.", s_outlinedLetters,
            0, -93, w: 640, h: 30)
            .UprightAt(0, -124, w: 400, h: 64).UprightScale(1.4f).BringForward(4);
    }

    /// <summary>The size of a verdict in wide windows, where it mustn't cover the points or the lead's face.</summary>
    const float VerdictScale = 0.82f;

    /// <summary>How much further a verdict falls in upright windows, onto the actors' heads.</summary>
    const float UprightExtraBannerFall = 290;

    static readonly StateSet s_clearedStates = ShowTemplates.StartHidden("Cleared",
        Clip("In", 1.3f,
        [
            ChangeBy(Self, "Position",
                At(0, new(0, 420), Ease.In), At(0.25f, 0, Ease.In),
                At(0.35f, new(0, 14), Ease.Out), At(0.45f, 0, Ease.In)),
            .. ShowTemplates.CreatePaperFall(startTime: 0.25f, endTime: 1.3f),
        ]),
        // The verdict settles on the edge of the result's paper, which reaches high up in upright windows.
        CreateSettling(DigestResultClearMain.Settled, y: -66),
        CreateSettling(DigestResultClearMain.SettledHigh, -66 + UprightExtraBannerFall));

    static MotionClip CreateSettling(string name, float y) => Clip(name, 0.3f,
        ChangeBy(Self, "Position", At(0, 0, Ease.InOut), At(0.3f, new(0, y), Ease.InOut)),
        ChangeBy(Self, "Scale", At(0, 0, Ease.InOut), At(0.3f, new(-0.28f, -0.28f), Ease.InOut)));

    /// <summary>The verdict on a show that isn't cleared. It comes down askew, and the lead pulls at it.</summary>
    static readonly StateSet s_failedStates = ShowTemplates.StartHidden("NotQuite", Clip("In", 1.5f,
        ChangeBy(Self, "Position", At(0, new(0, 420), Ease.Out), At(0.4f, 0, Ease.Out)),
        Rotate(Self, At(0, 9, Ease.InOut), At(0.55f, 9, Ease.InOut), At(0.85f, -7, Ease.InOut),
            At(1.5f, -4, Ease.InOut)),
        // The lead lets go of the rope, which is up before the actors bow.
        ChangeBy("Ropes/Pull", "Scale", At(0.9f, 0, Ease.Hold), At(1.1f, new(0, -1), Ease.In))));

    public static void AddVerdicts(TemplateMaker t)
    {
        var banners = t.Layer("Banners", depth: 24).UprightBy(0, 17);
        var clearedBanner = AddBanner<DigestResultClearMain>("Clear", y: 46, uprightY: 20, s_clearedStates);
        ShowTemplates.AddFallingPaper(clearedBanner, y: 348, uprightY: 780 + UprightExtraBannerFall);
        var failedBanner = AddBanner<DigestResultFailureMain>("Failure", y: 2, uprightY: 2, s_failedStates);
        // The ropes are behind the board, whose numbers they would cross out. The lead pulls at a third rope.
        var ropes = failedBanner.Layer("Ropes", depth: 17);
        foreach (int side in (int[])[-1, 1])
            ropes.Sprite($"Rope{side}", "White", side * 110, ShowTemplates.RopeLength / 2, w: 8,
                h: ShowTemplates.RopeLength, Paint.PaperShade);
        ropes.Sprite("Pull", "White", -108, 0, w: 8, h: 140, Paint.PaperShade).UprightAt(-76, 0)
            .Set<Sprite>(static rope => rope.Pivot = Pivot.Top);

        TemplateMaker AddBanner<T>(string name, float y, float uprightY, StateSet states)
            where T : DigestResultBanner, new()
        {
            var banner = banners.Group(name, 0, y).UprightAt(0, uprightY - UprightExtraBannerFall).Add<T>()
                .Group("Banner").Animate(states);
            banner.Sprite("Word", $"Word_{name}").UprightScale(1 / VerdictScale).Object.Scale =
                new(VerdictScale, VerdictScale, 1);
            return banner;
        }
    }
}
