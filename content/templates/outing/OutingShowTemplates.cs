/*
 * Builds what lies over the stage during an outing: the mask of belts, the gauge with its stamps,
 * the balloons, the cut-in belt, the hanging word at the end, and the paper with the results.
 * Write registers them under the paths of OutingCtrlManager as separate templates, which share the
 * screen through the depths of their panels, from 1 for the dusk up to 20 for the cut-in. The
 * state sets come first and address children by name, so each belongs to the writer that creates
 * those names. AddPaper, AddPoints and WriteWord hold what two templates have in common.
 */
using System.Numerics;
using Quorel.Content.Templates.Work;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Digest;
using Quorel.Features.Outing;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using TesselLib;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringOutingMain.ID;

namespace Quorel.Content.Templates.Outing;

/// <summary>
/// What is shown in front of an outing: the belts that slide over the screen at its beginning, five stamps, a word at
/// its end, and the speech balloons of two actors.
/// </summary>
public sealed class OutingShowTemplates : ITemplates
{
    /// <summary>
    /// The number of belts that cover the screen before an outing, and the middle belt. Wide windows show five,
    /// upright ones up to all.
    /// </summary>
    const int BeltCount = 17, MiddleBelt = BeltCount / 2;
    /// <summary>
    /// The 17 belts are stacked 134 apart, so five cover 670 units of height and all of them 2278.
    /// </summary>
    const float BeltHeight = 134, BeltWidth = 2600;

    /// <summary>The distance between two chests on the paper of the results.</summary>
    const float ChestDistance = 98;

    /// <summary>The distance from the place of the hanging word to above the highest window.</summary>
    const float DropHeight = 1000;

    /// <summary>A height just above the edge of most windows, from which the word is seen to come.</summary>
    const float VisibleHeight = 620;

    /// <summary>
    /// A stamp is stuck on with a thump and straightened. A lost one curls up at a corner and sails down.
    /// </summary>
    static readonly StateSet s_stampStates = new("OutingStamp", "Gauge_Off",
    [
        Clip("Gauge_Off", duration: 0, Hide()),
        Clip("Gauge_Stay", duration: 0),
        Clip("Gauge_On", 0.42f, StickStamp()),
        Clip("Gauge_Lost", 1.9f,
        [
            .. StickStamp(),
            Rotate(Self, At(0, 4), At(0.9f, 4), At(1.1f, 22), At(1.9f, -50, Ease.InOut)),
            ChangeBy(Self, "Position",
                At(1, 0), At(1.3f, new(40, -90), Ease.InOut),
                At(1.6f, new(-40, -240), Ease.InOut), At(1.9f, new(30, -420), Ease.In)),
            Fade("Picture", At(1.7f, Shown), At(1.9f, Hidden)),
        ]),
    ]);

    /// <summary>
    /// The stamp appears at twice its size after a tenth of a second, is pressed to 0.92 and swings
    /// back to 1 by 0.42. Gauge_On and Gauge_Lost both begin with it, so a stamp that will be lost
    /// first looks like one that stays. The fade here works on the stamp itself and the later one
    /// of Gauge_Lost on its "Picture", so they don't share a target.
    /// </summary>
    static ClipTrack[] StickStamp() =>
    [
        Fade(Self, At(0, Hidden), At(0.1f, Hidden), At(0.12f, Shown)),
        ChangeBy(Self, "Scale",
            At(0, new Vector3(1)), At(0.1f, new Vector3(1)),
            At(0.22f, new Vector3(-0.08f), Ease.In), At(0.42f, 0, Ease.Swing)),
    ];

    /// <summary>
    /// The postmark drops from 2.6 times its size to 0.94 and settles at 1, without the pause that
    /// the map's postmark makes first.
    /// </summary>
    static readonly StateSet s_verdictStates = new("OutingTotal", "GaugeResult_Off",
    [
        Clip("GaugeResult_Off", duration: 0, Hide()),
        Clip("GaugeResult_Clear", 0.3f,
            Fade(Self, At(0, Hidden), At(0.08f, Shown)),
            ChangeBy(Self, "Scale", At(0, new Vector3(1.6f)), At(0.14f, new Vector3(-0.06f), Ease.In), At(0.3f, 0))),
    ]);

    /// <summary>
    /// The belts that cover the screen before an outing leave to the left and right in turn, and slow down towards the
    /// end.
    /// </summary>
    static readonly StateSet s_maskStates = new("OutingMask", "On",
    [
        Clip("On", duration: 0, Hide(LogoPath)),
        Clip("Logo", 0.9f,
            Fade(LogoPath, At(0, Hidden), At(0.08f, Shown)),
            ChangeBy(LogoPath, "Scale",
                At(0, new Vector3(0.5f)), At(0.16f, new Vector3(-0.06f), Ease.In), At(0.32f, 0))),
        Clip("Out", 1.6f,
            [.. Enumerable.Range(0, BeltCount).Select(MoveBeltAway)]),
    ]);

    /// <summary>
    /// Gives "CtrlBelt9/Logo", as belts are named from 1 and MiddleBelt counts from 0. It is
    /// computed on each use because static fields are set in the order of the text: a field here
    /// would still be null when s_maskStates above is built.
    /// </summary>
    static string LogoPath => $"CtrlBelt{MiddleBelt + 1}/Logo";

    /// <summary>
    /// For belts 0 to 6 the clamp gives 0, for 7, 8 and 9 it gives 1, 2 and 3, and from 10 on 4.
    /// Belt 8 thus leaves at 0.2 seconds and the last ones at 0.4. Those are gone at 1.5, within
    /// the 1.6 seconds of the clip.
    /// </summary>
    static ClipTrack MoveBeltAway(int beltIndex)
    {
        // The five belts in the middle leave one after another. All belts above them leave with the first of the five,
        // and all below with the last.
        float leaveTime = Math.Clamp(beltIndex - (MiddleBelt - 2), 0, 4) * 0.1f;
        // Even belts go left and odd ones right. At 2800 the near edge of a belt 2600 wide is 1500
        // units from the middle.
        int side = beltIndex % 2 == 0 ? -1 : 1;
        return ChangeBy($"CtrlBelt{beltIndex + 1}", "Position.X",
            At(leaveTime, 0), At(leaveTime + 0.7f, side * 1500, Ease.In), At(leaveTime + 1.1f, side * 2800, Ease.Out));
    }

    /// <summary>
    /// The word drops in 0.3 seconds from just above the window, and swings on its strings once it
    /// has landed. The first 0.15 seconds pass out of sight in most windows.
    /// </summary>
    static readonly StateSet s_clearedStates = new("OutingClear", "In",
    [
        Clip("In", 0.9f,
            ChangeBy(Self, "Position.Y", At(0, DropHeight), At(0.15f, VisibleHeight), At(0.45f, 0, Ease.In)),
            Rotate(Self, At(0.45f, 0), At(0.57f, -6, Ease.Out), At(0.75f, 4, Ease.InOut), At(0.9f, 0, Ease.InOut))),
        CreatePullUpClip(),
    ]);

    /// <summary>
    /// Unlike the cleared word, this one sinks slowly for 1.3 seconds, turns while it comes down,
    /// and stays tilted by -3 degrees.
    /// </summary>
    static readonly StateSet s_failureStates = new("OutingFailure", "In",
    [
        Clip("In", 1.45f,
            ChangeBy(Self, "Position.Y", At(0, DropHeight), At(0.15f, VisibleHeight), At(1.45f, 0, Ease.InOut)),
            Rotate(Self, At(0, 5), At(1.45f, -3, Ease.InOut))),
        CreatePullUpClip(),
    ]);

    /// <summary>
    /// Shared by both words. The way up is DropHeight, the same as the way down, so the word ends
    /// where it came from.
    /// </summary>
    static MotionClip CreatePullUpClip() =>
        Clip("Out", 0.5f, ChangeBy(Self, "Position.Y", At(0, 0), At(0.5f, DropHeight, Ease.In)));

    /// <summary>Dusk comes down from above, and then fades to show the next place.</summary>
    static readonly StateSet s_duskStates = new("Dusk", "Off",
    [
        Clip("Off", duration: 0, ChangeBy(Self, "Position.Y", At(0, DuskHeight))),
        Clip("In", 2, ChangeBy(Self, "Position.Y", At(0, DuskHeight * 0.94f), At(2, 0, Ease.InOut))),
        Clip("Out", 0.7f, Fade(Self, At(0, Shown), At(0.7f, Hidden))),
    ]);
    /// <summary>
    /// This is also the height of the picture in WriteOverlay, so "Off" lifts the dusk by exactly
    /// its own height. "In" starts at 0.94 of that, with the lower edge 1144 units above the
    /// middle, to save time in which nothing would be seen. If one height changes, the other has to
    /// follow.
    /// </summary>
    const float DuskHeight = 2600;

    /// <summary>Stamps fly into the album, one after the other.</summary>
    static readonly StateSet s_albumStates = new("Album", "On",
    [
        Clip("On", duration: 0, [.. Enumerable.Range(1, StampCount).Select(static i => Hide($"Stamp{i}"))]),
        Clip("Fly", 2,
            [.. Enumerable.Range(1, StampCount)
                .SelectMany(static i => FlyStamp($"Stamp{i}", startTime: 0.35f + i * 0.24f, x: (i - 3) * 110))]),
    ]);
    /// <summary>
    /// The number of stamps named in the clips of s_albumStates and of sprites added in
    /// WriteResult; both count from 1.
    /// </summary>
    const int StampCount = 5;

    /// <summary>
    /// Keeps a stamp hidden until its start, then flies it to its resting place in 0.4 seconds
    /// while it shrinks to half its size. Stamp 1 has x = -220 and starts at 0.59 from (-40, 240).
    /// Stamp 2 follows at 0.83, before the first has arrived at 0.99. Stamps with a negative x turn
    /// by 40 degrees, the others, the third with x = 0 included, by -40.
    /// </summary>
    static ClipTrack[] FlyStamp(string stamp, float startTime, float x) =>
    [
        Fade(stamp,
            At(0, Hidden), At(startTime - 0.1f, Hidden), At(startTime, Shown),
            At(startTime + 0.4f, Shown), At(startTime + 0.46f, Hidden)),
        ChangeBy(stamp, "Position",
            At(0, new(x + 180, 240)), At(startTime, new(x + 180, 240)), At(startTime + 0.4f, 0, Ease.In)),
        ChangeBy(stamp, "Scale", At(0, 0), At(startTime, 0), At(startTime + 0.4f, new Vector3(-0.5f), Ease.In)),
        ChangeBy(stamp, "Rotation.Z", At(0, 0), At(startTime, 0), At(startTime + 0.4f, x < 0 ? 40 : -40)),
    ];

    static readonly StateSet s_totalPointsStates = new("AllSpots", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("On", duration: 0),
        Clip("In", 0.3f,
            Fade(Self, At(0, Hidden), At(0.15f, Shown)),
            ChangeBy(Self, "Position.Y", At(0, -18), At(0.3f, 0, Ease.Swing))),
    ]);

    /// <summary>A chest opens, and the thing in it hops out.</summary>
    static readonly StateSet s_chestOpening = new("OutingDrop", "Closed",
    [
        Clip("Closed", duration: 0, Hide("Open"), Hide("Found")),
        Clip("Change", 0.5f,
            Fade("Shut", At(0, Shown), At(0.15f, Shown), At(0.16f, Hidden)),
            Fade("Open", At(0, Hidden), At(0.15f, Hidden), At(0.16f, Shown), At(0.4f, Shown), At(0.5f, Hidden)),
            Fade("Found", At(0, Hidden), At(0.15f, Hidden), At(0.2f, Shown)),
            ChangeBy("Found", "Position.Y", At(0, -20), At(0.15f, -20), At(0.32f, 16, Ease.Out), At(0.5f, 0, Ease.In))),
        Clip("After", 0.02f, Hide("Shut"), Hide("Open")),
    ]);

    /// <summary>
    /// The belt is in place after 0.3 seconds and drifts by 20 units for one second, the time to
    /// read it, before it leaves on the other side.
    /// </summary>
    static readonly StateSet s_beltStates = new("OutingBelt", "Cutin_In",
    [
        Clip("Cutin_In", 1.6f,
            ChangeBy(Self, "Position.X", At(0, 2600), At(0.3f, 0, Ease.Out), At(1.3f, -20), At(1.6f, -2600, Ease.In))),
    ]);

    /// <summary>
    /// The two results of a show use one generic writer, with different components, motions and
    /// sprites. The tap area has no picture: it is an area of 4000 by 4000 units that takes
    /// touches.
    /// </summary>
    public void Write(TemplateBook templates)
    {
        templates.Add(OutingCtrlManager.PathMain, WriteOverlay);
        templates.Add(OutingCtrlManager.PathStartMask, WriteMask);
        templates.Add(OutingCtrlManager.PathResultClear, static t =>
            WriteWord<OutingCtrlResultClear>(t, s_clearedStates, "Word_Clear"));
        templates.Add(OutingCtrlManager.PathResultFailure,
            static t => WriteWord<OutingCtrlResultFailure>(t, s_failureStates, "Word_Failure"));
        templates.Add(OutingCtrlManager.PathTapArea,
            static t => t.Add<OutingMainTapArea>().Group("TapArea").AddTouchArea(w: 4000, h: 4000, depth: 0));
        templates.Add(OutingCtrlManager.PathBalloon, WriteBalloon);
        templates.Add(OutingCtrlManager.PathCutIn, WriteCutIn);
        templates.Add(OutingCtrlManager.PathResult, WriteResult);
        templates.Add(OutingCtrlManager.PathResultEvEnd, WriteResultAfterEvent);
    }

    /// <summary>
    /// Builds a balloon for each side: index 0 on the left, index 1 on the right. The side factor
    /// of -1 or 1 mirrors the positions.
    /// </summary>
    static void WriteBalloon(TemplateMaker t)
    {
        // In upright windows the balloons are narrower and higher, so that both hang side by side, each above its
        // speaker.
        const float uprightWidth = 344, uprightHeight = 120;
        // The paper keeps its middle when it gets narrower, so its left edge moves by half the
        // difference. From a width of 444, for example, that would be 50. The text and the plate
        // hang on that edge and are moved along. The shift of the upper edge is found in the same
        // way from the heights.
        const float leftEdgeShift = (ShiftTemplates.BalloonWidth - uprightWidth) / 2;
        const float upperEdgeShift = (uprightHeight - ShiftTemplates.BalloonHeight) / 2;
        t.Add<OutingCtrlBalloon>();
        for (int balloonIndex = 0; balloonIndex < 2; balloonIndex++)
        {
            int side = balloonIndex == 0 ? -1 : 1;
            var balloon = t.Group($"Side{balloonIndex + 1}").Add<Panel>(static panel => panel.Depth = 6)
                .Group("Place", side * 330, 190).GrowUpright(1.6f, x: -side * 49, y: 102)
                .Group($"Balloon{balloonIndex + 1}");
            // AddBalloon makes the children "Paper", "Text" and "Plate" that the next steps look
            // up, so it has to run first.
            ShiftTemplates.AddBalloon(balloon, Paint.Night);
            var paper = balloon.FindChild("Paper").UprightSize(uprightWidth, uprightHeight);
            // The tail hangs at the lower edge, which moves down as far as the upper edge moves
            // up, hence the minus sign.
            paper.Sprite("Tail", "Balloon_Tail", side * 72, -62).Rotate(90).UprightBy(-side * 18, -upperEdgeShift);
            paper.FindChild("Text").UprightBy(leftEdgeShift, 0).UprightSize(uprightWidth - 52, uprightHeight - 24);
            // Entry 0 of the colours is the night, and 1 to 4 are the seasons, so an index for a
            // season is one higher here than in Seasons. The plate gets its new name last; after
            // that it can't be found as "Plate".
            paper.FindChild("Plate").UprightBy(leftEdgeShift, upperEdgeShift)
                .Add<WidgetColorContainer>(static looks => looks.WidgetColor =
                    [Paint.Night, .. OutingMapTemplates.Seasons]).Object.Name = $"BalloonContainer{balloonIndex + 1}";
        }
    }

    static void WriteCutIn(TemplateMaker t)
    {
        // The belt across the screen that announces an extra outing.
        t.Add<OutingCtrlCutIn>(static cutin => cutin.m_seasons = OutingMapTemplates.Seasons)
            .Add<Panel>(static panel => panel.Depth = 20);
        var belt = t.Group("CutIn").Animate(s_beltStates);
        belt.Sprite("Belt", "White", w: 3000, h: 96);
        // The lines run 41 units from the middle of a belt 96 high, so 5 units of the belt show
        // outside each.
        foreach (int side in (int[])[-1, 1])
            belt.Sprite($"Edge{side}", "White", 0, side * 41, w: 3000, h: 4, Paint.PaperWhite.WithAlpha(0.8f))
            .BringForward(2);
        belt.Label("Word", "Outing: Back by Midnight", Letters.Title with { Size = 46 }, 0, 2).BringForward(3);
        // A child of the belt's group, so it travels with the belt without a track of its own.
        belt.Sprite("Sandwich", "Outing_Sandwich", 470, 8).BringForward(3);
    }

    static void WriteResult(TemplateMaker t)
    {
        var paper = AddPaper(t.Add<OutingCtrlResult>());
        paper.Sprite("Icon", "Outing_Cell_1", -206, 86, w: 52, h: 48).BringForward(2);
        AddPoints(paper, "SpotPt", -168, 88);
        paper.Label("SpotTotalLabel", "Kite Hill", Letters.Secondary, -232, 130, align: TextAlign.Left)
            .BringForward(2);
        paper.Label("Unit", "Stamps", Letters.Note, 232, 130, align: TextAlign.Right).BringForward(2);
        paper.Label("Label", "Event cards: +200", Letters.Note, -232, 27, w: 320, h: 64, TextAlign.Left)
            .BringForward(2);
        var totalPoints = paper.Group("CtrlTotal", 232, 35).Animate(s_totalPointsStates);
        totalPoints.Label("Word", "All spots", Letters.Note, 0, 12, align: TextAlign.Right).Says(Words.Otm_AllTotal)
            .BringForward(2);
        totalPoints.Label("EventTotalPt", "2,900", Letters.BodyBold, 0, -10, align: TextAlign.Right).BringForward(2);
        // Has the same place as the icon beside the points. The flights of s_albumStates end at a
        // change of 0, so the stamps land on that icon. Level 8 keeps them in front of the rest of
        // the paper.
        var album = paper.Group("StampsForAlbum", -206, 86).Animate(s_albumStates);
        for (int i = 1; i <= StampCount; i++) album.Sprite($"Stamp{i}", "Outing_Cell_1").BringForward(8);
    }

    /// <summary>
    /// Uses the same paper and chests, but shows coins in place of stamps, and has neither album
    /// nor total.
    /// </summary>
    static void WriteResultAfterEvent(TemplateMaker t)
    {
        var paper = AddPaper(t.Add<OutingCtrlResult_EvEnd>());
        paper.Sprite("Coin", "IconCoin", -206, 78, w: 56, h: 56).BringForward(2);
        AddPoints(paper, "CtrlCoin", -168, 80);
    }

    /// <summary>
    /// Adds the paper of the results, which hangs between the two actors who have talked, above the heads of all
    /// others.
    /// </summary>
    static TemplateMaker AddPaper(TemplateMaker t)
    {
        t.Animate(Moves.Window).Add<Panel>(static panel => panel.Depth = 8);
        // Everything below is added to what GrowUpright returns, so that window, paper and chests
        // grow together.
        t = t.GrowUpright(2, y: 300);
        // With the pivot at the top, 276 is the upper edge of the window. A new height moves the
        // lower edge, now at -42, and leaves the top where it is.
        t.Sprite("Window", "Window", 0, 276, w: 536, h: 318).Set<Sprite>(static window => window.Pivot = Pivot.Top);
        var paper = t.Group("Paper", 0, 110);
        // Starting two distances to the left puts the five chests at -196, -98, 0, 98 and 196,
        // centred on the paper.
        var foundThings = paper.Group("Chests", -2 * ChestDistance, -72).Add<DigestMainResultItem>();
        for (int chestIndex = 0; chestIndex < 5; chestIndex++)
        {
            // The clips of s_chestOpening need the children "Shut", "Open" and "Found". At 0.15
            // seconds the shut chest gives way to the open one and the found thing hops out; the
            // open chest then fades, so the thing remains alone. "After" gives that last picture
            // without the motion.
            var chest = foundThings.Group($"DropItem{chestIndex + 1}", chestIndex * ChestDistance)
                .Add<DigestMainResultItem.DropItem>().Group("Drop").Animate(s_chestOpening);
            chest.Sprite("Shut", "Chest_0", w: 80, h: 72).BringForward(2);
            chest.Sprite("Open", "Chest_1", 0, 6, w: 80, h: 86).BringForward(3);
            var foundItem = chest.Group("Found");
            foundItem.Sprite("Frame", "Inset", 0, 8, w: 84, h: 84).BringForward(2);
            foundItem.Picture("Icon", w: 68, h: 68, y: 8).BringForward(4);
            foundItem.Label("Num", "×1", Letters.BodyBold, 0, -46).BringForward(4);
        }
        return paper;
    }

    /// <summary>
    /// Adds a large number and, in green, what is added to it. The plus is aligned to the right at
    /// 400, and with x = -168 it ends at 232, in line with the right edge of the other texts on the
    /// paper.
    /// </summary>
    static void AddPoints(TemplateMaker t, string name, float x, float y)
    {
        var points = t.Group(name, x, y).Add<OutingMainPoint>();
        points.Label("NumPt", "1,450", Letters.Name with { Size = 44 }, 0, 2, align: TextAlign.Left).BringForward(2);
        points.Group("ColorContainer")
            .Add<WidgetColorContainerMaster>(static looks => looks.WidgetColor = [Paint.Good, Paint.InkSoft])
            .Label("NumPlusPt", "+1,450",
                Letters.Name.WithColour(Paint.Good) with { Size = 28 }, 400, 0, align: TextAlign.Right).BringForward(2);
    }

    /// <summary>
    /// Builds what stays on the screen during the show. The dusk has depth 1 and the gauge and
    /// buttons 4, so these stay visible when it gets dark.
    /// </summary>
    static void WriteOverlay(TemplateMaker t)
    {
        t.Add<OutingCtrlMain>();
        t.Group("DuskLayer").Add<Panel>(static panel => panel.Depth = 1).Group("Dusk").Animate(s_duskStates)
            .Sprite("Picture", "Outing_Dusk", w: 2600, h: DuskHeight);
        // The speech balloons of the small actors, who may fly, lie in front of the gauge and the buttons.
        t.Group("LinkSdBalloon").Add<Panel>(static panel => panel.Depth = 5);
        var overlay = t.Group("Over").Add<Panel>(static panel => panel.Depth = 4);
        // Tiled repeats the pattern along the 2560 units; otherwise it would be stretched.
        overlay.Edge(UIAnchor.Side.Top).Sprite("Valance", "Valance", 0, -34, w: 2560)
            .Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled);
        var gauge = overlay.Edge(UIAnchor.Side.Top, 0, -114).GrowUpright(1.5f, y: -130).Group("Part1")
            .Add<CommonAnimatorObject>().Animate(Moves.FromTop);
        gauge.Sprite("Back", "Plate_Night", w: 428, h: 84);
        // Places the five cells at -162, -81, 0, 81 and 162.
        for (int stampIndex = 0; stampIndex < 5; stampIndex++)
        {
            gauge.Sprite($"Cell{stampIndex}", "Outing_Cell_0", (stampIndex - 2) * 81, 0) // a place for a stamp
                .BringForward(2);
            // The outer group holds the place and the inner one moves, because the clips change
            // the position of the object they play on.
            gauge.Group($"StampPlace{stampIndex}", x: (stampIndex - 2) * 81).Group("Stamp")
                .Animate(s_stampStates)
                .Sprite("Picture", "Outing_Cell_1").BringForward(3);
        }
        // Lies over the last cell, at 162, and in front of its stamp.
        gauge.Group("TotalPlace", 162, 2).Group("CtrlAll").Animate(s_verdictStates).Sprite("Postmark", "Spot_Postmark")
            .BringForward(5);
        var spotPlate = overlay.Edge(UIAnchor.Side.TopLeft, 106, -102).GrowUpright(1.5f, x: 50, y: -14).Group("Part2")
            .Add<CommonAnimatorObject>().Animate(Moves.FromLeft);
        // The label made by NamePlate is renamed, so code that looks for the spot's name has to
        // use "Place".
        spotPlate.NamePlate("Plate", "Kite Hill", Paint.Curtain, w: 172).FindChild("Label").Object.Name = "Place";
        var toolBar = overlay.Edge(UIAnchor.Side.TopRight, -86, -106).GrowUpright(1.7f, x: -54, y: -8).Group("Part3")
            .Add<CommonAnimatorObject>().Animate(Moves.FromRight);
        // AddToolButton returns the label of the word, so Says gives the text to the word and not
        // to the button. The touch areas are 74 wide and the buttons stand 76 apart, so the areas
        // don't overlap.
        AddToolButton("BtnHide", "Sg_Hide", x: -38, "Hide").Says(Words.Otm_Hide);
        AddToolButton("BtnSkip", "Sg_Skip", x: 38, "Skip").Says(Quorel.Text.FixedStringAppStringDigestMain.ID.Dgm_Skip);

        // The word below the button can be pressed, too.
        TemplateMaker AddToolButton(string name, string sign, float x, string word) =>
            toolBar.RoundButton(name, sign, RoundLook.Night, x, 0)
                .Set<TouchArea>(static area => (area.Centre, area.Extent) = (new(0, -12, 0), new(74, 90, 1)))
                .Label("Word", word, Letters.NoteBold.WithColour(Paint.PaperWhite).Outlined(Paint.Night), 0, -42);
    }

    static void WriteMask(TemplateMaker t)
    {
        // Belts of cloth cover the screen before an outing begins.
        t.Add<OutingCtrlStartMask>(static mask => mask.m_seasons = OutingMapTemplates.Seasons)
            .Add<Panel>(static panel => panel.Depth = 12);
        var cover = t.Group("StartMask").Animate(s_maskStates);
        // Belt 0 is the top one, at 8 * 134 = 1072, belt 8 lies in the middle and belt 16 at
        // -1072. Each belt has four levels to itself: the cloth at i * 4, the marks one higher and
        // the logo two higher. More than four layers would reach into the next belt. The names
        // have to match those in MoveBeltAway.
        for (int i = 0; i < BeltCount; i++)
        {
            var belt = cover.Group($"CtrlBelt{i + 1}", 0, (MiddleBelt - i) * BeltHeight)
                .Add<OutingCtrlStartMask.CtrlBelt>();
            // The lower belts hang over the upper ones.
            belt.Sprite("Base1", "Mask_Base_0", w: BeltWidth, h: BeltHeight + 14).BringForward(i * 4);
            // The marks of every other belt are further to the right.
            const float markDistance = 300;
            float shift = i % 2 * 90;
            // The first marks stand at -750 to 750 and the second ones at -600 to 900, so each
            // second mark falls halfway between two places of the first. The shift moves both
            // kinds.
            for (int markIndex = 0; markIndex < 6; markIndex++)
            {
                belt.Sprite($"Mark{markIndex + 1}", "Mask_Mark_2", (markIndex - 2.5f) * markDistance + shift)
                    .BringForward(i * 4 + 1);
                belt.Sprite($"Second{markIndex + 1}", "Mask_Mark2_2", (markIndex - 2) * markDistance + shift)
                    .BringForward(i * 4 + 1);
            }
            // One belt carries the logo, and LogoPath leads to it. As a child of the belt it
            // leaves the screen together with it.
            if (i == MiddleBelt) belt.Sprite("Logo", "Mask_Logo", w: 330, h: 96).BringForward(i * 4 + 2);
        }
    }

    /// <summary>
    /// Writes a word that hangs on two strings, with the component T for its kind of result.
    /// WordPlace holds the resting place, and the clips move the inner group away from it and back.
    /// </summary>
    static void WriteWord<T>(TemplateMaker t, StateSet states, string spriteName) where T : OutingCtrlResultWord, new()
    {
        t.Add<T>().Add<Panel>(static panel => panel.Depth = 8);
        var word = t.Group("WordPlace", 0, 150).UprightBy(0, 130, scale: 1.5f).Group("Word").Animate(states);
        foreach (int side in (int[])[-1, 1])
            word.Sprite($"String{side}", "White", side * 150, 30 + DropHeight / 2, w: 4, DropHeight, Paint.PaperShade);
        word.Sprite("Letters", spriteName).BringForward(2);
        word.NamePlate("Plate", "Kite Hill  Normal", Paint.Curtain, 0, -96, w: 320).BringForward(3);
    }
}
