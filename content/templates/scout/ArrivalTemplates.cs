using System.Numerics;
using Quorel.Content.Pictures;
using Quorel.Content.Templates.Start;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Scout.Staging;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringScoutMain.ID;

namespace Quorel.Content.Templates.Scout;

/// <summary>
/// The quay and the hall's door, where drawn cards arrive. The parts bear the names by which the sequences move them.
/// Nearer parts have a smaller depth, because the stage is drawn from far to near.
/// </summary>
public sealed class ArrivalTemplates : ITemplates
{
    /// <summary>
    /// The places and sizes of the guests on the gangway, from its foot up. A single guest stands on the third place.
    /// </summary>
    static readonly (float X, float Y, float Size)[] s_guestPlaces =
    [
        (315, -252, .42f), (227, -226, .40f), (120, -195, .56f), (140, -201, .38f), (55, -176, .36f), (-27, -152, .34f),
        (-107, -129, .33f),
        (-183, -107, .31f), (-256, -85, .29f),
        (-323, -66, .27f), (-377, -50, .25f),
    ];

    /// <summary>The places of the nightcaps behind the visible seats, and of some in the row before.</summary>
    static readonly (float X, float Y)[] s_capPlaces =
        [(-523, -250), (-423, -250), (-318, -250), (97, -250), (201, -250), (-222, -298), (-130, -302), (20, -300)];
    static readonly (float X, float Turn)[] s_spotlights = [(-190, 0), (250, -14), (-470, 16)];
    static readonly string[] s_paperSprites = ["Tap_Strip", "Tap_Petal", "Tap_Star"];

    /// <summary>The colours that continue the pictures beyond their edges in upright windows.</summary>
    static readonly Colour s_skyColour = Colour.Parse("2A2462"), s_wallColour = Colour.Parse("2A1B38"),
        s_darkColour = Colour.Parse("1F1A44"), s_woodColour = Colour.Parse("7C3346"),
        s_brassColour = Colour.Parse("DE9228"), s_stepColour = Colour.Parse("463C85"),
        s_ledgeColour = Colour.Parse("E9D3C4");

    const float DoorScaleX = 1.15f, DoorScaleY = 0.9f, LeafWidth = 460, LeafHeight = 560, BarHeight = 18;

    public void Write(TemplateBook templates)
    {
        templates.Add(ScoutStage.Path, WriteStage);
        templates.Add(ScoutStage.GuestPath, WriteGuest);
        templates.Add(ScoutCutIn.Path, WriteDoor);
        templates.Add(ScoutMainDecisionBeltMain.Path, WriteDecisionBelt);
        templates.Add(ScoutMainUI.Path, WriteButtons);
    }

    static void WriteDecisionBelt(TemplateMaker t)
    {
        t.Add<ScoutMainDecisionBeltMain>().Add<Panel>();
        t.Sprite("Dim", "White", w: 4000, h: 4000, tint: Paint.Dim).SendBack(4);
        t.Group("TapArea").AddTouchArea(w: 4000, h: 4000);
        var rope = t.Group("Rope", 0, 300).Animate(ArrivalMoves.Rope);
        foreach (int side in (int[])[-1, 1])
            rope.Sprite(side < 0 ? "Left" : "Right", "White", side * 78, 680, w: 6, h: 2000, Colour.Parse("D9B37A"));
        rope.Sprite("Chair", "Chair_SR", 0, -350, w: 300, h: 294).SendBack(3);
        rope.Group("Link", 0, -340).Object.Scale = new(1.1f, 1.1f, 1);
        var paperSign = rope.Board("Paper", w: 330, h: 92, y: -540).UprightBy(0, -26, scale: 1.5f);
        paperSign.Label("Promise", "A sure SR", Letters.Name.WithColour(Paint.Curtain), 0, 18);
        paperSign.Label("When", "With your next Draw Ten", Letters.Secondary, 0, -18).Says(Words.Scm_NextDraw);
    }

    static void WriteButtons(TemplateMaker t)
    {
        t.Add<ScoutMainUI>();
        var plate = t.Group("TapArea").AddTouchArea(w: 4000, h: 4000).Edge(UIAnchor.Side.Bottom, -122, 32)
            .GrowUpright(1.7f, x: 122, y: 34)
            .MovingPart("Plate", Moves.FromBottom, firstState: "Off").Sprite("Base", "Plate_Night", w: 290, h: 44);
        plate.Label("Text", "Tap to let them in", Letters.BodyBold.WithColour(Paint.LampPale), 0, 1)
            .Says(Words.Scm_Text01);
        t.Group("Frame").Add<FillHeight>().Sprite("Valance", "Valance", 0, 282, w: 2560, h: 76)
            .Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled).SendBack(8);
        // In upright windows the skip button hangs lower, because the valance there is higher.
        var skip = t.Edge(UIAnchor.Side.TopRight, -50, -100).GrowUpright(1.7f, x: -36, y: -180).Group("BtnSet")
            .Animate(Moves.FromRight, firstState: "Off");
        skip.RoundButton("BtnSkip", "Sg_Skip", RoundLook.Night).AddTouchArea(w: 80, h: 110);
        skip.Label("Word", "Skip", Letters.NoteBold.WithColour(Paint.PaperWhite).Outlined(Paint.Night), 0, -44)
            .Says(Words.Scm_Skip);
    }

    static void WriteStage(TemplateMaker t)
    {
        t.Add<Panel>(static panel => panel.FarToNear = true).Add<ScoutStage>();
        var view = t.Group("Quay").Add<AspectScale>(static scale => scale.m_defaultScale = Vector3.One)
            .MovingPart("Zoom", ArrivalMoves.Zoom);
        var glare = view.Group("Glare");
        glare.Sprite("Glow", "Glow", 300, -190, w: 1500, h: 1500, Paint.LampPale).SetDepth(.03f);
        glare.Sprite("Full", "White", w: 4000, h: 4000, tint: Paint.LampPale).SetDepth(.02f);
        // In upright windows the gangway and Hester fill the width, and the rest of the quay isn't seen.
        var quay = view.Group("Near")
            .UprightInColumn(-87, 28, columnSize: new(1030, 600));
        var board = view.Group("Board").Add<AgainstScale>().Group("Place", -30, 214).SetDepth(.8f)
            .UprightInColumn(0, 440, scale: 1.5f, columnSize: new(946, 600)).Group("Flaps"); // with letters
        board.Object.Scale = new(0.66f, 0.66f, 1);
        AddFlaps(board);
        quay.Sprite("Above", "White", 0, 1440, w: 4000, h: 2000, s_skyColour).SetDepth(1.21f);
        AddSceneryPiece(quay, "Sky", depth: 1.2f);
        var milkBoat = quay.MovingPart("Tease", ArrivalMoves.MilkBoatPass, 640, 22).Add<MilkBoat>();
        milkBoat.Sprite("Boat", "MilkBoat").SetDepth(1.15f);
        var ship = quay.MovingPart("Ship", ArrivalMoves.Ship);
        AddSceneryPiece(ship, "Smoke", depth: 1.12f);
        AddSceneryPiece(ship, "Ship", depth: 1.1f).Object.Name = "Hull";
        // The bed sheet on the line hangs so low that the valance doesn't cover it in wide windows.
        const float bedSheetX = -232, bedSheetY = 134;
        ship.Sprite("Line", "White", bedSheetX, bedSheetY + 34, w: 190, h: 2, Paint.Night).SetDepth(1.09f);
        // Two poles on the ship's roof hold the line.
        foreach (int side in (int[])[-1, 1])
            ship.Sprite(side < 0 ? "PoleLeft" : "PoleRight", "White",
                bedSheetX + side * 95, bedSheetY + 16, w: 5, h: 48, Paint.Night).SetDepth(1.09f);
        ship.Sprite("Sheet", "White", bedSheetX, bedSheetY - 9, w: 134, h: 90, Paint.PaperWhite).SetDepth(1.08f);
        foreach (int side in (int[])[-1, 1])
            ship.Sprite(side < 0 ? "PegLeft" : "PegRight", "White",
                bedSheetX + side * 54, bedSheetY + 34, w: 5, h: 14, Paint.Lamp).SetDepth(1.05f);
        ship.Label("Tonight", "Tonight", Letters.Note with { Size = 15 }, bedSheetX, bedSheetY - 42)
            .Says(Words.Scm_Tonight).SetDepth(1.07f);
        ship.Picture("Monitor", w: 126, h: 63, bedSheetX, bedSheetY).SetDepth(1.07f);
        ship.Sprite("Indicator", "Moth", bedSheetX, bedSheetY, w: 27, h: 18) // while the picture is downloaded
            .SetDepth(1.06f);
        var rail = ship.MovingPart("Rail", ArrivalMoves.Rail);
        rail.Sprite("Ledge", "White", 47, -72, w: 654, h: 8, s_ledgeColour).SetDepth(1.06f); // carries the lamps
        for (int lampIndex = 0; lampIndex < 10; lampIndex++)
        {
            var lamp = rail.Group($"ShipLamp{lampIndex + 1}", -250 + lampIndex * 66, 4).SetDepth(1.05f)
                .Add<GuestLamp>();
            lamp.Object.Scale = new(.72f, .72f, 1);
            AddLamp(lamp, isOnStick: false);
        }
        AddSceneryPiece(quay, "Floor", depth: 1f);
        AddSceneryPiece(quay, "Gangway", depth: .95f);
        var guestQueue = quay.MovingPart("Guests", ArrivalMoves.Guests).MovingPart("Queue", ArrivalMoves.Queue);
        guestQueue.Add<WaitingGames>();
        guestQueue.Group("Gull").Sprite("Bird", "Gull").SetDepth(.3f);
        guestQueue.Group("Seal").SetDepth(.7f).Sprite("Slider", "Seal_1", 0, 16, w: 84, h: 52).Rotate(-16);
        for (int i = 0; i < s_guestPlaces.Length; i++)
        {
            var (x, y, scale) = s_guestPlaces[i];
            guestQueue.Group($"Link_SdChr{i + 1:00}", x, y).SetDepth(.5f + i * .01f).Object.Scale =
                new(scale, scale, 1);
        }
        var guestPlaces = Enumerable.Range(1, s_guestPlaces.Length)
            .Select(place => guestQueue.Object.FindChild($"Link_SdChr{place:00}")!).ToArray();
        t.Set<ScoutStage>(stage => stage.GuestPlaces = guestPlaces);
        var quayLight = quay.MovingPart("light", ArrivalMoves.QuayLight);
        quayLight.Sprite("Warm", "Glow", 470, -260, w: 1500, h: 1000, Paint.Lamp.WithAlpha(.62f)).SetDepth(.9f);
        quayLight.Sprite("Hush", "White", w: 3000, h: 2000, tint: new Colour(0x14, 0x10, 0x36, 0xA8)).SetDepth(.47f);
        var hester = quay.MovingPart("Hester", ArrivalMoves.Hester).Add<GuideBalloon>();
        AddSceneryPiece(hester, "Guide", depth: .1f);
        var balloon = hester.Group("Balloon", 232, 84).SetDepth(.09f).GrowUpright(1.3f, x: -43, y: 108);
        balloon.Balloon("Paper", "Attention, please.\nTen, with lamps.", w: 284, h: 104, hasTail: false).Object
            .FindChild("Text")!.Position += new Vector3(0, -4, 0);
        balloon.Sprite("Tail", "Balloon_Tail", 150, -6).Object.Scale = new(-1, 1, 1);
        balloon.NamePlate("Speaker", "Hester", Paint.Night, -66, 52)
            .Says(Quorel.Text.FixedStringAppStringD_FirstName.ID.F_Name041);
        var rowAInNightcaps = quay.MovingPart("rowA", ArrivalMoves.RowA);
        for (int i = 0; i < s_capPlaces.Length; i++)
            rowAInNightcaps.Group($"Cap{i + 1}", s_capPlaces[i].X, s_capPlaces[i].Y).Sprite("Cap", "Nightcap")
                .SetDepth(.08f);
        AddSceneryPiece(quay, "Seats", depth: .07f);
        // Upright windows also show rows of seats below the quay. The seats lie in front of the door, too.
        var auditorium = t.Group("House").Add<Panel>(static panel => panel.Depth = 15);
        auditorium.Sprite("Dark", "White", 0, -1322, w: 4000, h: 2000, s_darkColour);
        // Whoever stands at the lower edge of the quay or of the door is cut off there, and so stands behind a rail.
        auditorium.Sprite("Rail", "White", 0, -346, w: 4000, h: 48, s_woodColour).BringForward();
        auditorium.Sprite("RailEdge", "White", 0, -327, w: 4000, h: 10, s_brassColour).BringForward();
        var seats = QuayPieces.Find("Seats");
        for (int rowNumber = 1; rowNumber <= 5; rowNumber++)
        {
            // Nearer rows are larger.
            float scale = 1 + rowNumber * 0.14f;
            float rowX = rowNumber % 2 == 0 ? -90 : 90, rowY = -300 - rowNumber * 116;
            var row = auditorium.Picture($"Seats{rowNumber}", seats.Width * scale, seats.Height * scale, rowX, rowY,
                QuayPieces.PathOf("Seats"));
            // Nearer rows are darker.
            float darkness = 0.12f * rowNumber;
            row.Set<Picture>(picture => picture.Tint = Colour.Lerp(Colour.White, s_darkColour, darkness))
                .BringForward();
            // The next step hides where the seats end.
            float stepY = rowY - seats.Height * scale / 2 + 8;
            auditorium.Sprite($"Step{rowNumber}", "White", 0, stepY - 1000, w: 4000, h: 2000, s_darkColour)
                .BringForward();
            auditorium.Sprite($"StepEdge{rowNumber}", "White", 0, stepY, w: 4000, h: 5,
                Colour.Lerp(s_stepColour, s_darkColour, darkness)).BringForward();
        }
        // The curtain lies in front of the quay and of the door.
        var curtain = t.Group("Front").Add<FillHeight>().MovingPart("curtain", ArrivalMoves.Curtain)
            .Add<Panel>(static panel => panel.Depth = 20);
        const float curtainHalfWidth = 1300;
        OverlayTemplates.AddCurtainHalf(curtain.Group("Left", -curtainHalfWidth / 2), curtainHalfWidth, edgeSide: 1);
        OverlayTemplates.AddCurtainHalf(curtain.Group("Right", curtainHalfWidth / 2), curtainHalfWidth, edgeSide: -1);
    }

    static void AddFlaps(TemplateMaker board)
    {
        board.Add<DoorFlaps>().Sprite("Frame", "Board_Frame", w: 580, h: 70);
        for (int flapIndex = 0; flapIndex < 14; flapIndex++)
        {
            const int flapCount = 14;
            float x = (flapIndex - (flapCount - 1) / 2f) * 38;
            board.Sprite($"Flap{flapIndex + 1}", "Flap", x, 0, w: 35, h: 48).BringForward();
            board.Label($"Letter{flapIndex + 1}", "A",
                Letters.Name.WithColour(Paint.PaperWhite) with { Size = 30 }, x, 1)
                .BringForward(2);
        }
    }

    /// <summary>Adds what a guest on the quay has: a coat that may hide the figure, a lamp, and moths.</summary>
    static void WriteGuest(TemplateMaker t)
    {
        t.MovingPart("Body", ArrivalMoves.Body).Add<GuestBody>().Sprite("Coat", "Coat_N").BringForward(250);
        AddLamp(t.MovingPart("Lamp", ArrivalMoves.Lamp, 84, 200).SetDepth(-.35f).Add<GuestLamp>(), isOnStick: true);
        var moths = t.MovingPart("Moths", ArrivalMoves.Moths, 84, 255).SetDepth(-.36f);
        for (int i = 1; i <= 3; i++) moths.Group($"Moth{i}").Sprite("Wings", "Moth", w: 24, h: 16).BringForward(306);
    }

    static void AddLamp(TemplateMaker lamp, bool isOnStick)
    {
        float y = isOnStick ? 55 : 0;
        lamp.Sprite("Glow", "Glow", 0, y, w: 330, h: 330).BringForward(300);
        if (isOnStick) lamp.Sprite("Lantern", "Lantern", w: 46, h: 190).BringForward(301);
        else lamp.Sprite("Lantern", "Lantern", 0, -38).BringForward(301);
        lamp.Sprite("Flame", "Flame", 0, y, isOnStick ? 23 : 16, isOnStick ? 29 : 20).BringForward(302);
        lamp.Sprite("Star", "Star", 0, y, w: 120, h: 120).BringForward(303);
        lamp.Group("SparksAt", 0, y).Particles("Sparks", maxCount: 20, static sparks =>
        {
            sparks.Life = Between(0.4f, 0.8f);
            sparks.Speed = Between(60, 220);
            sparks.Direction = Between(20, 160);
            sparks.Pull = new(0, -260);
            sparks.Growth = new(1, 0.2f);
            sparks.FirstTint = Paint.LampPale;
            sparks.LastTint = Paint.LampPale.WithAlpha(0);
            sparks.Depth = 304;
        }, "Drag_Spark");
    }

    static void WriteDoor(TemplateMaker t)
    {
        t.Add<Panel>(static panel =>
        {
            panel.FarToNear = true;
            panel.Depth = 10;
        }).Add<ScoutCutIn>(); // the door of the hall, which comes over the quay
        // In upright windows the door reaches from side to side, so that the actor in it is still large.
        var room = t.Group("Room").Add<AspectScale>(static scale => scale.m_defaultScale = Vector3.One).Group("Near")
            .UprightInColumn(0, 83, columnSize: new(840, 600));
        room.Picture("Back", w: 1160, h: 653).SetDepth(.95f);
        var harbourView = room.Group("Great"); // the harbour, through the open door
        var rays = harbourView.MovingPart("Rays", ArrivalMoves.Rays);
        AddSceneryPiece(rays.Group("Fan", -196, 2), "Rays", depth: .9f).Object.Position = new(0, 0, .9f);
        AddSceneryPiece(rays, "Sun", depth: .88f);
        AddSceneryPiece(harbourView, "Harbour", depth: .87f);

        var figure = room.MovingPart("Chr", ArrivalMoves.Actor, -190, -60).SetDepth(.7f);
        figure.Picture("Picture", w: 720, h: 900, y: -90);
        // What is in an actor's own scene moves with the actor.
        figure.Group("Own", 190, 60).SetDepth(-.7f);
        var spotlights = room.MovingPart("Lights", ArrivalMoves.Lights);
        for (int i = 0; i < s_spotlights.Length; i++)
        {
            var (x, turn) = s_spotlights[i];
            spotlights.Sprite($"Lamp{i + 1}", "Spotlight", x, 110, w: 300, h: 480, Colour.White.WithAlpha(.7f))
                .Rotate(turn).SetDepth(.78f);
        }

        // The panes light up row by row, before the door opens.
        var door = room.MovingPart("Glass", ArrivalMoves.DoorPanes).MovingPart("Door", ArrivalMoves.Door).SetDepth(.6f);
        door.Object.Scale = new(DoorScaleX, DoorScaleY, 1);
        // The haze lets only an outline be seen through the glass.
        door.Sprite("Haze", "White", 0, -76, LeafWidth * 2, LeafHeight).SetDepth(.12f);
        foreach (var (side, direction) in ((string, int)[])[("Left", -1), ("Right", 1)])
        {
            var leaf = door.Group(side, direction * LeafWidth / 2, -76);
            // The board with the name hangs before this beam, and so hides none of the panes.
            leaf.Sprite("Beam", "White", 0, LeafHeight / 2 + 100, LeafWidth, h: 200, s_woodColour);
            float paneHeight = (LeafHeight - 5 * BarHeight) / 4;
            float lowestPaneY = -LeafHeight / 2 + BarHeight + paneHeight / 2;
            for (int row = 0; row < 4; row++)
                leaf.Sprite($"Row{row + 1}", "DoorPanes", 0, lowestPaneY + row * (paneHeight + BarHeight));
            leaf.Sprite("Leaf", "DoorLeaf").BringForward().Object.Scale = new(-direction, 1, 1);
        }
        float doorEdgeX = LeafWidth * DoorScaleX;
        room.Sprite("WallLeft", "White", -doorEdgeX - 300, 0, w: 600, h: 3000, s_wallColour).SetDepth(.55f);
        room.Sprite("WallRight", "White", doorEdgeX + 300, 0, w: 600, h: 3000, s_wallColour).SetDepth(.55f);
        room.Sprite("WallTop", "White", 0, 1304, w: 2600, h: 2000, s_wallColour).SetDepth(.55f);

        AddFlaps(room.Group("Board").Add<AgainstScale>().MovingPart("Flaps", ArrivalMoves.Flaps, 0, 222).SetDepth(.5f));

        room.MovingPart("Whirl", ArrivalMoves.PaperInDraught, -40, 30).SetDepth(.46f).Add<PaperInDraught>()
            .Particles("Paper", maxCount: 70, static particles =>
        {
            particles.Life = Between(1.4f, 2.8f);
            particles.Speed = Between(180, 760);
            particles.Direction = Between(0, 360);
            particles.Pull = new(20, -300);
            particles.Spin = Between(-320, 320);
            particles.Growth = new(1.5f, 1.2f);
            particles.FirstTint = Colour.White;
            particles.LastTint = Colour.White.WithAlpha(0.2f);
            particles.Spread = new(520, 300);
        }, s_paperSprites);

        var smallFigurePlace = room.Group("Corner", 428, -274).SetDepth(.64f)
            .UprightInColumn(372, -308, scale: 0.9f, s_columnThatNeverGrows);
        var figureLink = smallFigurePlace.Group("Link_SdChr").Object;
        figureLink.Scale = new(.42f, .42f, 1);
        t.Set<ScoutCutIn>(cutIn => cutIn.m_link = figureLink);
        var namePlate = room.MovingPart("Name", ArrivalMoves.NamePlate, 56, 0).SetDepth(.4f);
        namePlate.Sprite("Rarity", "Rarity_SSR", 56, 82, w: 116, h: 58);
        namePlate.Sprite("New", "Badge_New", 166, 84, w: 82, h: 42);
        namePlate.Label("LabelName", "Farah Yilmaz",
            Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.Curtain, width: 12) with { Size = 88 }, 0, 10,
            align: TextAlign.Left).UprightScale(.78f).MaxWidth(400);
        var speech = room.MovingPart("Balloon", ArrivalMoves.Balloon, 208, -86).SetDepth(.38f);
        speech.Balloon("Paper", "", w: 372, h: 92).Object.FindChild("Text")!.Active = false;
        speech.Label("LabelMessage", "Three, two... sorry,\nI couldn't wait for one!",
                Letters.Body, -164, 0, w: 340, h: 80, TextAlign.Left)
            .BringForward(2);
        var hint = UprightBesideSmallFigure(room.Group("HintPlace", 516, -236), uprightX: 286, uprightY: -264)
            .SetDepth(.3f).MovingPart("Hint", ArrivalMoves.Hint);
        // The arrow needs a dark disc behind it, because it wouldn't stand out from the door's light edge.
        hint.Sprite("Disc", "BtnRound_Night", w: 60, h: 64);
        hint.Sprite("Arrow", "Arrow_R", 3, 2, w: 30, h: 42).BringForward();
        var cardDots = UprightBesideSmallFigure(room.Group("Dots", 276, -292), uprightX: 56, uprightY: -312)
            .SetDepth(.3f);
        for (int i = 0; i < 10; i++) cardDots.Sprite($"CardDot{i + 1}", "Dot_0", x: i * 22);
        t.Group("Dazzle").Animate(ArrivalMoves.Dazzle)
            .Sprite("Light", "White", w: 4000, h: 4000, tint: Paint.LampPale).SetDepth(.2f);
    }

    /// <summary>Places a part at the foot of the street in upright windows, beside the small figure.</summary>
    static TemplateMaker UprightBesideSmallFigure(TemplateMaker thing, float uprightX, float uprightY) =>
        thing.UprightInColumn(uprightX, uprightY, columnSize: s_columnThatNeverGrows);

    /// <summary>A column that is wider than any window, and so keeps its size.</summary>
    static readonly Vector2 s_columnThatNeverGrows = new(4000, 4000);

    static TemplateMaker AddSceneryPiece(TemplateMaker t, string name, float depth)
    {
        var piece = QuayPieces.Find(name);
        // Pieces are measured from the upper left corner of the picture.
        float x = piece.X + piece.Width / 2f - UiRoot.DesignWidth / 2;
        float y = UiRoot.DesignHeight / 2 - piece.Y - piece.Height / 2f;
        return t.Picture(name, piece.Width, piece.Height, x, y, QuayPieces.PathOf(name)).SetDepth(depth);
    }
}
