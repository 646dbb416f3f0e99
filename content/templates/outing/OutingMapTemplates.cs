/*
 * Builds the map on which a spot of an outing event is chosen: the picture with its moving
 * details, the stamps, the sewn trail, the side panel about a spot, and the belt that announces a
 * new one. Write registers a map template for each entry of s_maps, and three templates that don't
 * depend on the map. A map holds empty LinkSpot groups, while the stamp itself is a template of
 * its own. The animations find their targets by child name, so names in the state sets and in the
 * writers have to change together. The Seasons colours are also used by the templates shown during
 * an outing.
 */
using System.Numerics;
using Quorel.Content.Pictures;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Departures;
using Quorel.Features.Outing;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringOutingSpotSel.ID;

namespace Quorel.Content.Templates.Outing;

/// <summary>The map of an outing event: its stamps, the trail between them, and the panel of a spot.</summary>
public sealed class OutingMapTemplates : ITemplates
{
    /// <summary>
    /// StitchLength is the length of trail that one stitch takes up, and so decides how many
    /// stitches a trail gets.
    /// </summary>
    const float StitchLength = 16.5f, PanelWidth = 340, PanelHeight = 468;

    /// <summary>The colours of spring, summer, autumn and winter.</summary>
    public static readonly Colour[] Seasons =
        [.. new[] { "37783A", "D98E04", "A8402A", "2F5E93" }.Select(static colour => Colour.Parse(colour))];

    /// <param name="Spots">The X and Y of each stamp's middle, from the middle of the window, and in Z the degrees by
    /// which the stamp is turned.</param>
    /// <param name="Trail">Where the trail begins, and for each spot that it leads to two points that bend it and the
    /// one where it arrives.</param>
    sealed record Map(int Id, Vector3[] Spots, Vector2[] Trail);

    /// <summary>
    /// A map with n spots needs 3 * (n - 1) + 1 trail points: four spots here, so ten points. With
    /// fewer, cutting out the curves in WriteMap throws; points beyond that number are ignored. The
    /// trail's ends lie near the middles of the stamps and not exactly on them: the first curve
    /// arrives at (-354, 84), and the second stamp stands at (-346, 112).
    /// </summary>
    static readonly Map[] s_maps =
    [
        new(1, [new(-436, -106, 3), new(-346, 112, -2), new(-118, -50, 2), new(46, 122, -3)],
            [new(-418, -120), new(-358, -60), new(-448, 20), new(-354, 84), new(-268, 140), new(-238, 20),
                new(-116, -32), new(-28, -60), new(-48, 70), new(72, 106)]),
    ];

    static readonly StateSet s_arrowNod = new("Nods", "Loop", [Sway("Position", duration: 1.1f, new(0, 9))]);
    /// <summary>
    /// Changes are added to the resting value, so -0.24 squeezes the flag to 0.76 of its width
    /// halfway through. The flag hangs 16 units beside the middle of its group, so it is drawn
    /// towards that point and not towards its own middle.
    /// </summary>
    static readonly StateSet s_flagFlutter = new("Flutters", "Loop",
    [
        Loop("Loop", 1.6f, ChangeBy(Self, "Scale.X", At(0, 0), At(0.8f, -0.24f, Ease.InOut), At(1.6f, 0, Ease.InOut))),
    ]);
    /// <summary>
    /// The kite rounds a small loop, leaning one way on the right and the other way on the left.
    /// The last keys equal the first, so that the repeat has no jump.
    /// </summary>
    static readonly StateSet s_kiteFlight = new("Flies", "Loop",
    [
        Loop("Loop", 5.2f,
            ChangeBy(Self, "Position",
                At(0, 0), At(1.3f, new(14, 12), Ease.InOut), At(2.6f, new(0, 20), Ease.InOut),
                At(3.9f, new(-14, 8), Ease.InOut), At(5.2f, 0, Ease.InOut)),
            Rotate(Self, At(0, 0), At(1.3f, -9, Ease.InOut), At(3.9f, 9, Ease.InOut), At(5.2f, 0, Ease.InOut))),
    ]);

    /// <summary>
    /// The beam is brightest in the middle of each sweep and dimmest where it turns back, at 0, 3.5
    /// and 7 seconds.
    /// </summary>
    static readonly StateSet s_lightSweep = new("Shines", "Loop",
    [
        Loop("Loop", 7,
            Rotate(Self, At(0, -24), At(3.5f, 24, Ease.InOut), At(7, -24, Ease.InOut)),
            Fade(Self, At(0, -0.4f), At(1.7f, Shown), At(3.5f, -0.4f), At(5.2f, Shown), At(7, -0.4f))),
    ]);

    /// <summary>The lock rattles, falls off and floats away, and the picture gets its colours.</summary>
    static readonly StateSet s_spotUnlocking = new("SpotDark", "On",
    [
        Clip("On", duration: 0),
        Clip("Off", duration: 0, Hide()),
        Clip("Shake", 0.36f, Rotate("Lock", At(0, 0), At(0.06f, 9), At(0.16f, -9), At(0.26f, 5), At(0.36f, 0))),
        Clip("Open", 1.2f,
            Rotate("Lock", At(0, 0), At(0.08f, 10), At(0.18f, -10), At(0.28f, 10), At(0.38f, -6), At(1.2f, 60)),
            ChangeBy("Lock", "Position",
                At(0.38f, 0), At(0.6f, new(6, -74), Ease.In),
                At(0.75f, new(16, -66), Ease.Out), At(1.2f, new(90, -80))),
            Fade("Lock", At(0, Shown), At(0.9f, Shown), At(1.2f, Hidden)),
            Fade("Shade", At(0, Shown), At(0.45f, Shown), At(0.9f, Hidden))),
    ]);

    /// <summary>
    /// Thump keeps the postmark hidden for half a second, lets it appear at 2.4 times its size (1 +
    /// 1.4), presses it to 0.94 at 0.62 seconds, and ends at its normal size.
    /// </summary>
    static readonly StateSet s_postmarkStates = new("Postmark", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("On", duration: 0),
        Clip("Thump", 0.75f,
            Fade(Self, At(0, Hidden), At(0.5f, Hidden), At(0.55f, Shown)),
            ChangeBy(Self, "Scale",
                At(0, new Vector3(1.4f)), At(0.5f, new Vector3(1.4f)),
                At(0.62f, new Vector3(-0.06f), Ease.In), At(0.75f, 0))),
    ]);

    /// <summary>
    /// Turn brings the page back from 0.88 of its width and almost faded out. It has no part that
    /// takes a former page away, so the new contents should be in place when it starts.
    /// </summary>
    static readonly StateSet s_pageTurn = new("SpotPage", "On",
    [
        Clip("On", duration: 0),
        Clip("Turn", 0.18f,
            ChangeBy(Self, "Scale.X", At(0, -0.12f), At(0.18f, 0, Ease.Out)),
            Fade(Self, At(0, -0.8f), At(0.18f, Shown, Ease.Out))),
    ]);

    /// <summary>The belt that announces a new spot stays until it could be read, and a pigeon runs after it.</summary>
    static readonly StateSet s_beltStates = new("SpotBelt", "InOut",
    [
        Clip("InOut", 1.8f,
            ChangeBy("Belt", "Position.X",
                At(0, 2400), At(0.35f, 0, Ease.Out), At(1.5f, -24), At(1.8f, -2400, Ease.In)),
            ChangeBy("Pigeon", "Position.X",
                At(0, 900), At(0.4f, 330, Ease.Out), At(1.05f, 40, Ease.Out), At(1.5f, 20), At(1.8f, -1100, Ease.In)),
            ChangeBy("Pigeon", "Position.Y",
            [
                .. Enumerable.Range(0, 15).Select(static i => At(i * 0.1f, i % 2 * 12, Ease.Out)),
                At(1.8f, 160),
            ])),
    ]);

    /// <summary>
    /// Registers everything under the paths of OutingMapResourceManager.
    /// </summary>
    public void Write(TemplateBook templates)
    {
        // The lambda keeps the map of its own turn, because a foreach loop has a new variable for
        // each one.
        foreach (var map in s_maps)
            templates.Add(OutingMapResourceManager.Path_OutingSpotSel_Map(map.Id), t => WriteMap(t, map));
        templates.Add(OutingMapResourceManager.Path_OutingSpotSel_Spot, WriteSpot);
        templates.Add(OutingMapResourceManager.Path_OutingSpotSel, WritePanel);
        templates.Add(OutingMapResourceManager.Path_OutingSpotSel_ReleaseCutin, WriteNewPlace);
    }

    /// <summary>
    /// The clip of s_beltStates moves the children "Belt" and "Pigeon" separately, so the pigeon
    /// can lag behind the belt. It hops by 12 units at every second tenth of a second up to 1.4,
    /// and then rises to 160 while it leaves. These changes add to its place at (200, 74).
    /// </summary>
    static void WriteNewPlace(TemplateMaker t)
    {
        t.Add<OutingMapControlFront>(static front => front.m_seasons = Seasons)
            .Add<Panel>(static panel => panel.Depth = 20);
        var cutIn = t.Group("CtrlCutin").Animate(s_beltStates);
        var belt = cutIn.Group("Belt");
        // The belt is 3000 wide because it starts 2400 to the side: its near edge is then still
        // 900 units from the middle, outside a window up to 1800 wide. A wider belt or a shorter
        // way would show it too early.
        belt.Sprite("Belt1", "White", w: 3000, h: 86);
        foreach (int side in (int[])[-1, 1])
            belt.Sprite($"Edge{side}", "White", 0, side * 36, w: 3000, h: 4, Paint.PaperWhite.WithAlpha(0.8f))
            .BringForward(2);
        belt.Label("Word", "A new spot", Letters.Title with { Size = 40 }, 0, 2).Says(Words.Ot_ReleaseCutin)
            .BringForward(3);
        cutIn.Group("Pigeon", 200, 74).Sprite("Picture", "Map_Pigeon").BringForward(4);
    }

    /// <summary>
    /// Lays the map out from back to front: sea, land, beam, flag and kite, and the stitches on top
    /// of them. The stamps and the arrow get panels with depths of their own.
    /// </summary>
    static void WriteMap(TemplateMaker t, Map map)
    {
        t.Add<OutingMapControl3D>().Add<OutingMapFit>();
        t.Sprite("Sea", "White", w: 3600, h: 3600, tint: Colour.Parse("5FB4C4"));
        t.Picture("Land", OutingPictures.Width, OutingPictures.Height, path: OutingPictures.GetMapPath(map.Id))
            .BringForward(1);
        // The beam's sprite stands 130 units from the group that turns, so it swings round the
        // group's middle like light from a lamp.
        t.Group("BeamPlace", 166, 214).Animate(s_lightSweep).Group("Way").Sprite("Beam", "Map_Beam", x: 130)
            .BringForward(2);
        t.Group("FlagPlace", -474, -4).Animate(s_flagFlutter).Sprite("Flag", "Map_Flag", x: 16).BringForward(3);
        t.Group("KitePlace", -206, 168).Animate(s_kiteFlight).Sprite("Kite", "Map_Kite").BringForward(3);
        // Starts at 1, because no trail leads to the first spot. For i = 2 the slice holds points
        // 3 to 6, from (-354, 84) to (-116, -32), and becomes Trail2, which leads to LinkSpot3. A
        // map with one spot gets no trail.
        for (int i = 1; i < map.Spots.Length; i++)
        {
            // The trail's curve from spot to spot has four points; where one curve ends, the next begins.
            AddTrail(t, i, curve: map.Trail.AsSpan(3 * (i - 1), 4).ToArray());
        }
        for (int i = 0; i < map.Spots.Length; i++)
        {
            Vector3 placeAndTurn = map.Spots[i];
            // Later stamps lie over earlier ones, at depths 2 to 5 for four spots. The arrow has
            // depth 10, so up to eight spots stay behind it. The lambda reads the loop's single i,
            // so the depths depend on Add running it at once.
            t.Group($"LinkSpot{i + 1}", placeAndTurn.X, placeAndTurn.Y).Rotate(placeAndTurn.Z)
                .Add<Panel>(panel => panel.Depth = 2 + i);
        }
        t.Group("Arrow").Add<Panel>(static panel => panel.Depth = 10).Group("Above", 0, 110).Animate(s_arrowNod)
            .Sprite("Picture", "Spot_Arrow");
    }

    /// <summary>Adds the trail that leads to a spot, and that is sewn one stitch after another.</summary>
    /// <param name="curve">Where the trail begins, two points that bend it, and where it ends.</param>
    static void AddTrail(TemplateMaker t, int spotIndex, Vector2[] curve)
    {
        // A Bézier curve has no simple formula for its length, so it is measured as the sum of 40
        // straight pieces between neighbouring points.
        const int measureSteps = 40;
        float length = Enumerable.Range(0, measureSteps).Sum(step =>
            Vector2.Distance(FindPoint(step / (float)measureSteps), FindPoint((step + 1) / (float)measureSteps)));
        // Rounds down: a length of 200 gives 200 / 16.5 = 12 stitches. A curve shorter than one
        // stitch gives none, and then the loop below and the clips stay empty.
        int stitchCount = (int)(length / StitchLength);
        var trail = t.Group($"Trail{spotIndex}").Animate(CreateTrailStates(stitchCount));
        for (int i = 0; i < stitchCount; i++)
        {
            // A stitch sits in the middle of its share of the curve, and a point a tenth of a
            // share further on gives its direction. With 12 stitches the first uses 0.5 / 12 and
            // 0.6 / 12. Even the last stitch stays below 1, so no point lies beyond the curve.
            // Equal shares of progress aren't equal lengths, so the stitches stand closer together
            // on some stretches.
            Vector2 middle = FindPoint((i + 0.5f) / stitchCount), nextPoint = FindPoint((i + 0.6f) / stitchCount);
            Vector2 direction = nextPoint - middle;
            // Atan2 gives radians and Rotate takes degrees; a direction of (1, 1) becomes 45.
            trail.Sprite($"Stitch{i}", "Spot_Stitch", middle.X, middle.Y)
                .Rotate(MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI).BringForward(4);
        }

        // Returns a point of the Bézier curve.
        Vector2 FindPoint(float progress) =>
            curve[0] * MathF.Pow(1 - progress, 3)
                + 3 * progress * MathF.Pow(1 - progress, 2) * curve[1]
                + 3 * progress * progress * (1 - progress) * curve[2]
                + MathF.Pow(progress, 3) * curve[3];
    }

    /// <summary>
    /// Makes the clips that hide a trail, show it whole, or sew it stitch by stitch. They depend on
    /// nothing but the number of stitches, and so does the set's name: trails with equal counts get
    /// equal sets. The names "Stitch0" and up have to match the sprites that AddTrail adds.
    /// </summary>
    static StateSet CreateTrailStates(int stitchCount)
    {
        const float sewDuration = 0.5f;
        return new($"Trail{stitchCount}", "Off",
        [
            Clip("Off", duration: 0, [.. Enumerable.Range(0, stitchCount).Select(static i => Hide($"Stitch{i}"))]),
            Clip("On", duration: 0),
            Clip("In", sewDuration, [.. Enumerable.Range(0, stitchCount).Select(ShowStitch)]),
        ]);

        // Spreads the stitches evenly over the clip, each appearing within a hundredth of a
        // second. Of 10 stitches, the last starts at 0.5 * 9 / 10 = 0.45 and is visible at 0.46.
        // Up to 50 stitches are finished before the clip ends.
        ClipTrack ShowStitch(int stitch)
        {
            float showTime = sewDuration * stitch / stitchCount;
            return Fade($"Stitch{stitch}", At(0, Hidden), At(showTime, Hidden), At(showTime + 0.01f, Shown));
        }
    }

    /// <summary>
    /// Builds one stamp, whose layers matter: the frame of the chosen spot lies at the back, then
    /// come button, picture and name, the dark cover with its lock, the postmark, and the number
    /// and signs in front.
    /// </summary>
    static void WriteSpot(TemplateMaker t)
    {
        t.Add<OutingMapSpot>(static spot =>
        {
            spot.m_awake = Paint.Ink; // the name of an open spot
            spot.m_asleep = Paint.InkSoft; // the name of a locked one
        });
        t.Group("Chosen").Sprite("Frame", "Spot_Frame");
        t.Sprite("BtnSpot", "OutingSpot").BringForward(2).AddTouchArea();
        t.Picture("Picture", OutingPictures.StampWidth, OutingPictures.StampHeight, y: 16).BringForward(3);
        t.Label("Name", "Kite Hill", Letters.BodyBold with { Size = 18 }, 0, -47).BringForward(3);
        // The group stands at the height of the picture, 16, and the shade has the picture's size,
        // so it covers the picture and leaves the name readable. The unlocking clips move "Lock"
        // and "Shade" by name.
        var darkCover = t.Group("Dark", 0, 16).Animate(s_spotUnlocking);
        darkCover.Sprite("Shade", "White", w: OutingPictures.StampWidth,
            h: OutingPictures.StampHeight, tint: Paint.Night.WithAlpha(0.78f)).BringForward(4);
        darkCover.Sprite("Lock", "Lock").BringForward(5);
        t.Sprite("Postmark", "Spot_Postmark", 50, 30).Animate(s_postmarkStates).BringForward(6);
        t.Group("Unlessoned", 62, -16) // the spot is open, but its lesson hasn't been played yet
            .Animate(Moves.Nod).Badge("New", BadgeOf.New).BringForward(6);
        t.Sprite("Number", "Spot_Number_1", -78, 62).BringForward(7)
            .Label("NumberText", "2", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);
        t.Group("Pop", -46, 78).Animate(Moves.Nod).Sprite("Ship", "Spot_Running").BringForward(8);
        t.RoundButton("BtnReward", "Ic_Present", x: 84, y: 64, size: 46).BringForward(7);
        // Reaches into the parts that RoundButton has just made, so it must come after it, and it
        // relies on the child names which that method gives.
        t.FindChild("BtnReward/Ctrl_Btn/Sign")
            .Set<Sprite>(static sign =>
            {
                sign.Tint = Colour.White;
                sign.Width = 32;
                sign.Height = 32;
            });
    }

    /// <summary>
    /// Builds the side panel with all its alternatives at once. As written, the part for a running
    /// event with an open spot is on, and the closed spot and the part after the event are off.
    /// </summary>
    static void WritePanel(TemplateMaker t)
    {
        t.Add<OutingMapControlMain>();
        // Each level has its own task: Edge holds on to the right side of the window, Fit adapts
        // the panel, and Side slides in.
        var sidePanel = t.Edge(UIAnchor.Side.Right).Group("Fit").Add<OutingMapFit>(static fit => fit.IsSpotPanel = true)
            .Group("Side").Add<Ui.Widgets.CommonAnimatorObject>().Animate(Moves.FromRight);
        sidePanel.Board("Paper", PanelWidth, PanelHeight);
        // The paper is a sibling of the page, not its parent or child, so it stands still while
        // s_pageTurn squeezes and fades the contents.
        var page = sidePanel.Group("Page").Animate(s_pageTurn);
        page.Label("SpotName", "Kite Hill", Letters.Name.WithColour(Paint.Curtain) with { Size = 26 },
            x: -146, y: 200, align: TextAlign.Left).BringForward(2);
        page.Label("SpotWay", "everybody runs", // what the actors do at the spot
            Letters.Secondary with { Size = 16 }, 146, 170, align: TextAlign.Right).BringForward(2);

        var eventPart = page.Group("OnGoing").Add<OutingMapSpotSelectOnGoing>();
        var openSpot = eventPart.Group("OnOpen");
        AddLesson(openSpot.Sprite("Lesson", "Row_0", 0, 76, w: 312, h: 152).BringForward(2));
        // Belongs to openSpot and not to the lesson's row, and lies further in front than the row,
        // whose own touch area covers the same place.
        openSpot.Ticket("BtnLesson", "Lesson", TicketLook.Negative, 60, 34, isSmall: true, w: 172)
            .Says(Quorel.Text.FixedStringAppStringCmn.ID.Lesson).BringForward(5);
        openSpot.RoundButton("BtnDetail", "Sg_Search", x: 126, y: 130, size: 44).BringForward(5);
        var outingRow = openSpot.Group("Outing", 0, -94).Sprite("Row", "Row_1", w: 312, h: 164).BringForward(2);
        outingRow.Label("ActName", "An Afternoon Ashore", Letters.BodyBold, -136, 50, w: 272, align: TextAlign.Left);
        outingRow.Label("ActType", "Outing (Normal)",
            Letters.Secondary with { Size = 16 }, -136, 20, align: TextAlign.Left);
        outingRow.Sprite("Clock", "Cn_Clock", 48, 20, w: 26, h: 26);
        outingRow.Label("ActTime", "045:07", Letters.BodyBold with { Size = 18 }, 136, 20, align: TextAlign.Right);
        outingRow.Ticket("BtnActPrep", "Cast Outing", TicketLook.Positive, 0, -34, w: 280).Says(Words.Ot_OutingActPrep);
        // Has the same place and size as the row of an outing, so the two are alternatives and
        // would cover each other.
        var noOutingRow = openSpot.Group("NoOuting", 0, -94).Sprite("Row", "Row_Grey", w: 312, h: 164).BringForward(2);
        noOutingRow.Sprite("Ship", "Spot_Running", 0, 28, w: 48, h: 52);
        noOutingRow.Label("Text", "No outing now. Try the lesson.", Letters.Secondary, 0, -34, w: 270, h: 52)
            .Says(Words.Ot_InfoSet02);
        openSpot.Label("Hint", "A dark spot opens after the one before it.", Letters.Note, 0, -201, w: 300, h: 44)
            .Says(Words.Ot_Text02).BringForward(2);
        var closedSpot = eventPart.Group("OnClose").Off();
        closedSpot.Sprite("Lock", "Lock", 0, 60, w: 80, h: 84).BringForward(2);
        closedSpot.Label("HowToOpen", "Spot 3 is still dark.\nIt opens after a good\nouting at spot 2.",
            Letters.Question, 0, -50, w: 300, h: 110).BringForward(2);
        closedSpot.Ticket("BtnLessonDetail", "Who's There", TicketLook.Negative, 0, -150, isSmall: true)
            .Says(Words.Ot_WhoIsThere).BringForward(5);

        // Takes the place of the whole OnGoing group, and so has its own button for casting an
        // outing.
        var partAfterEvent = page.Group("OnFree").Add<OutingMapSpotSelectOnFree>().Off();
        partAfterEvent.Sprite("Ship", "Spot_Running", 0, 74, w: 84, h: 90).BringForward(2); // a pin with a ship
        partAfterEvent.Label("Text", "No hurry, no stamps.\nJust an afternoon.",
                Letters.Question, 0, -14, w: 300, h: 70)
            .Says(Words.Ot_FreeText).BringForward(2);
        partAfterEvent.Ticket("BtnFreeAct", "Cast Outing", TicketLook.Positive, 0, -104, w: 288)
            .Says(Words.Ot_OutingActPrep).BringForward(2);
        partAfterEvent.Label("Until", "Until 31 Dec, 20:00", Letters.Secondary, 0, -172).BringForward(2);
    }

    /// <summary>Adds a lesson as it stands on the board of departures, for a narrow panel.</summary>
    static void AddLesson(TemplateMaker t)
    {
        t.Add<ActingModeSelectItem>();
        t.Group("Row").AddTouchArea(w: 304, h: 140);
        t.Label("Title", "Running with String", Letters.BodyBold, -140, 52, w: 280, align: TextAlign.Left);
        t.Picture("Partner", w: 74, h: 74, x: -104, y: -12);
        t.Sprite("ClassIcon", "Icon_Class02", -136, 20, w: 28, h: 28).BringForward(2);
        t.Sprite("Lp", "Cn_Lp", 88, 18, w: 30, h: 30);
        t.Label("LpNum", "8", Letters.BodyBold, 110, 18, align: TextAlign.Left);
        // The crowns stand at -48, -24 and 0, and the flowers one step further right at -24, 0 and
        // 24. They would overlap, so the flowers start switched off.
        for (int markNumber = 1; markNumber <= 3; markNumber++)
        {
            t.Sprite($"Crown{markNumber}", "Crown_0", -72 + markNumber * 24, 18, w: 24, h: 24);
            t.Sprite($"Flower{markNumber}", "Flower_0", -48 + markNumber * 24, 18, w: 24, h: 24).Off();
        }
        t.Label("Kind", "", Letters.Note).Off();
        t.Label("OpenUntil", "", Letters.Note).Off();
        // The row is 152 high, so its lower edge lies at -76 and this plate hangs across it, half
        // inside and half below.
        t.Sprite("InterruptedMark", "Name_Plate", -56, -77, w: 168, h: 26, Paint.Curtain).BringForward(3)
            .Label("Word", "Under way", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1)
            .Says(Quorel.Text.FixedStringAppStringActing.ID.Ac_Dialog_Title01);
        t.Group("Clear").Badge("Done", BadgeOf.Clear, -104, -50);
    }
}
