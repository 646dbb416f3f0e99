/*
 * Registers the templates of a shift: the overlay with its layers, the audience, the belts at
 * start and finish, the target, two hit effects and the result window. WriteMain makes one group
 * with a Panel per layer and hands most of them to the Add methods, which fill them. The state
 * sets find their widgets by name, relative to the object that gets Animate, so a renamed widget
 * needs its tracks renamed as well. Some state sets are computed from arrays in this class, which
 * makes the order of the static fields matter.
 */
using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Work;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringArbeitMain.ID;

namespace Quorel.Content.Templates.Work;

/// <summary>What lies over the town and over a shift: places, talks, targets, counts and the pay.</summary>
public sealed class ShiftTemplates : ITemplates
{
    /// <summary>The size of the balloons in which actors talk at work, and after an outing.</summary>
    internal const float BalloonWidth = 440, BalloonHeight = 106;

    /// <summary>
    /// Scale rises by 0.3 within 0.06 seconds and settles by 0.25. AddScore puts this on the group
    /// around the icon, so the number beside it keeps still.
    /// </summary>
    static readonly StateSet s_countNod = new("Count", "Rest",
    [
        Clip("Rest", duration: 0),
        Clip("Nod", 0.25f, ChangeBy(Self, "Scale", At(0, 0), At(0.06f, new Vector3(0.3f)), At(0.25f, 0, Ease.Swing))),
    ]);

    /// <summary>The clock beats with each second: it grows to 116 units and falls back to 92.</summary>
    static readonly StateSet s_clockBeat = new("Clock", "Rest",
    [
        Clip("Rest", duration: 0, ChangeBy(Self, "Scale", At(0, new Vector3(-0.2f)))),
        Clip("Beat", 0.5f, ChangeBy(Self, "Scale", At(0, new Vector3(0.12f)), At(0.5f, 0, Ease.Out))),
    ]);

    /// <summary>
    /// How much each scallop stretches when the fringe swings. Neighbours differ little, so that the cloth looks whole.
    /// </summary>
    static readonly float[] s_fringePieceStretches = [0.06f, 0.15f, 0.2f, 0.15f, 0.06f];

    /// <summary>
    /// Makes one track per scallop from s_fringePieceStretches. Static fields are initialised from
    /// top to bottom, so that array must stay above this field, or it would still be null here. The
    /// middle scallop, with 0.2, goes to 1.2 times its height, then to 0.95, then back to 1.
    /// </summary>
    static readonly StateSet s_fringeStates = new("Fringe", "Rest",
    [
        Clip("Rest", duration: 0),
        Clip("Swing", 0.5f,
            [.. s_fringePieceStretches.Select(static (maxStretch, i) =>
                ChangeBy($"Scallop{i + 1}", "Scale.Y",
                    At(0, 0), At(0.12f, maxStretch, Ease.Out),
                    At(0.28f, -maxStretch / 4, Ease.InOut), At(0.5f, 0, Ease.InOut)))]),
    ]);

    /// <summary>
    /// The only clip is also the first state, so there is no resting state before it. The ring
    /// grows from half size and is gone at 0.4 seconds; the number climbs on and stays fully
    /// visible until 0.45, so that it outlasts the ring.
    /// </summary>
    static readonly StateSet s_burstStates = new("Burst", "Burst",
    [
        Clip("Burst", 0.7f,
            ChangeBy("Ring", "Scale", At(0, new Vector3(-0.5f)), At(0.2f, 0, Ease.Out)),
            Fade("Ring", At(0, Shown), At(0.15f, Shown), At(0.4f, Hidden)),
            ChangeBy("Num", "Position.Y", At(0, -10), At(0.12f, 14, Ease.Out), At(0.7f, 40)),
            Fade("Num", At(0, Shown), At(0.45f, Shown), At(0.7f, Hidden))),
    ]);

    /// <summary>
    /// The heads in row A. Only very wide windows show the two at each end; beside those at the right sits the seal.
    /// </summary>
    static readonly string[] s_headSprites = ["Row_Wool", "Row_Bowler", "Row_Cap", "Row_Wool", "Row_Bowler", "Row_Cap",
        "Row_Bowler", "Row_Wool", "Row_Cap", "Seal_1", "Row_Bowler", "Row_Cap"];

    /// <summary>
    /// MoveHeads reads s_headSprites, which therefore has to be declared above this field. On the
    /// way in, each head starts 0.028 seconds after the one before: the twelfth starts at 0.308 and
    /// arrives at 0.488, just inside the clip's 0.5. A thirteenth would arrive at 0.516 and need a
    /// longer clip. On the way out all heads sink together.
    /// </summary>
    static readonly StateSet s_audienceStates = new("Audience", "Audience_Off",
    [
        Clip("Audience_Off", duration: 0, MoveHeads(static _ => [At(0, -150)])),
        Clip("Audience_On", duration: 0),
        Clip("Audience_In", 0.5f,
            MoveHeads(static i => [At(0, -150), At(i * 0.028f, -150), At(i * 0.028f + 0.18f, 0, Ease.Out)])),
        Clip("Audience_Out", 0.4f, MoveHeads(static i => [At(0, 0), At(0.4f, -150, Ease.In)])),
    ]);

    /// <summary>
    /// The strip rushes in from the left within 0.22 seconds, drifts only 30 units until 1.2, long
    /// enough to read the word, and then leaves to the right.
    /// </summary>
    static readonly StateSet s_beltStates = new("WorkBelt", "InOut",
    [
        Clip("InOut", 1.4f,
            ChangeBy("Strip", "Position.X",
                At(0, -1900), At(0.22f, 0, Ease.Out), At(1.2f, 30), At(1.4f, 1900, Ease.In))),
    ]);

    /// <summary>A chest opens, and the thing in it hops out.</summary>
    static readonly StateSet s_chestStates = new("Find", "Off",
    [
        Clip("Off", duration: 0, SetTo("Chest", "Name", At(0, "Chest_0")), Hide("Inside")),
        Clip("Change", 0.5f,
            SetTo("Chest", "Name", At(0, "Chest_0"), At(0.2f, "Chest_1")),
            Fade("Chest", At(0.3f, Shown), At(0.4f, Hidden)),
            Fade("Inside", At(0.2f, Hidden), At(0.3f, Shown)),
            ChangeBy("Inside/Img", "Position.Y",
                At(0, -20), At(0.2f, -20), At(0.35f, 16, Ease.Out), At(0.5f, 0, Ease.In))),
        Clip("After", 0.05f, SetTo("Chest", "Name", At(0, "Chest_0")), Fade("Inside", At(0, Shown)), Hide("Chest")),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneArbeit.Path.Main, WriteMain);
        templates.Add(AppSceneArbeit.Path.GetAreaAudience(1), WriteAudience);
        AddBelt(templates, AppSceneArbeit.Path.MainStart, "Tap what flies!");
        AddBelt(templates, AppSceneArbeit.Path.MainFinish, "Done");
        templates.Add(AppSceneArbeit.Path.MainTarget, WriteTarget);
        templates.Add(AppSceneArbeit.Path.EffectCoin, WriteCoinHit);
        templates.Add(AppSceneArbeit.Path.EffectTBox, WritePresentHit);
        templates.Add(AppSceneArbeit.Path.MainResult, WriteResult);
    }

    void WriteMain(TemplateMaker t)
    {
        t.Add<ArbeitMain>();
        // Layers with a higher depth lie in front. The seats and talks have 2, the counts and
        // places 3 and the title 4; the result window has 6 and the belts 8, so both cover all of
        // these layers.
        AddLayer("TapLink", depth: 1);
        // The spectators of the front row, from behind which the targets come up. In upright windows they are enlarged,
        // and moved so far that the seal at the end of the row is still seen.
        AddLayer("RowOfSeats", depth: 2).Edge(UIAnchor.Side.Bottom)
            .Group("AudienceLink").UprightBy(-450, 0, scale: 1.8f);
        AddLayer("WordsLink", depth: 3);
        AddLayer("First", depth: 3).Group("TapHand").Off().Sprite("Hand", "Tutorial_Cursor", x: 7).Animate(Moves.Nod);
        // The speech balloons of the two actors at work, each in a layer of its own.
        TemplateMaker[] talks = [AddLayer("Talk1", depth: 2), AddLayer("Talk2", depth: 2)];
        // The balloon component gets the two layers in the order of the actors, so index 0 belongs
        // to Talk1 and Balloon1.
        t.Add<ArbeitMainBalloon>(words => words.m_layers = [.. talks.Select(static talk => talk.Object)]);
        for (int balloonIndex = 0; balloonIndex < 2; balloonIndex++)
        {
            // Puts the first balloon left of the middle and the second right of it, 324 units out.
            // Grown by 1.7, a balloon is 748 units wide, so in upright windows the two are also
            // set apart in height by UprightDistance.
            int side = balloonIndex == 0 ? -1 : 1;
            AddBalloon(talks[balloonIndex].Group("Place", side * 324, -236)
                .GrowUpright(1.7f, x: -side * 154, y: -294 - balloonIndex * ArbeitMainBalloon.UprightDistance)
                .Group($"Balloon{balloonIndex + 1}"),
                balloonIndex == 0 ? Paint.Curtain : Paint.Night);
        }
        // Edge and GrowUpright act on the layer, while the animation moves the group inside it.
        // Kept on separate objects, anchoring and movement don't overwrite each other. The same
        // nesting serves the three parts below, which start in "Off".
        AddScore(AddLayer("Counts", depth: 3).Edge(UIAnchor.Side.Top).GrowUpright(1.5f).Group("Score")
            .Add<ArbeitMainScore>().Animate(Moves.FromTop));
        AddSpotInfo(AddLayer("Place", depth: 3).Edge(UIAnchor.Side.TopLeft, 194, -196)
            .GrowUpright(1.7f, x: 126, y: -122)
            .Group("SpotInfo").Add<ArbeitMainSpotInfo>().Animate(Moves.FromLeft, firstState: "Off"));
        AddJumpButtons(AddLayer("Places", depth: 3).Edge(UIAnchor.Side.Bottom, 0, 53).GrowUpright(1.7f, y: 36)
            .Group("PlaceButtons").Add<ArbeitMainJumpBtn>().Animate(Moves.FromBottom, firstState: "Off"));
        AddTitle(AddLayer("Upper", depth: 4).Edge(UIAnchor.Side.TopLeft).GrowUpright(PageFrame.TopScale).Group("Title")
            .Add<ArbeitMainTitle>().Animate(Moves.FromTop, firstState: "Off"));

        TemplateMaker AddLayer(string name, int depth) => t.Group(name).Add<Panel>(panel => panel.Depth = depth);
    }

    static void WriteAudience(TemplateMaker t)
    {
        // The states belong to the root, because their tracks address the heads as "RowA/Head1"
        // and so on. They move the Head groups; the pictures inside keep their own offsets, from
        // -759 to 759 in steps of 138.
        var row = t.Add<ArbeitMapMainAudience>().Animate(s_audienceStates).Group("RowA");
        for (int i = 0; i < s_headSprites.Length; i++)
            row.Group($"Head{i + 1}").Sprite("Picture", s_headSprites[i],
                (i - (s_headSprites.Length - 1) / 2f) * 138, 18);
    }

    static void WriteTarget(TemplateMaker t)
    {
        // A tap that misses the picture by a finger's breadth is a hit, too.
        t.Add<ArbeitTouchScript>().Add<ArbeitTargetMain>().AddTouchArea(w: 132, h: 132);
        t.Sprite("Picture", "Target04");
    }

    static void WriteCoinHit(TemplateMaker t)
    {
        // AddHit supplies the ring, the number and the confetti. The coins go in at 12, between
        // the ring at 10 and the number at 14, and all four begin at the same point.
        AddHit(t);
        for (int i = 0; i < 4; i++) t.Sprite($"Fly{i + 1}", "Cn_Coin", w: 30, h: 30).BringForward(12);
    }

    static void WritePresentHit(TemplateMaker t)
    {
        AddHit(t);
        t.Sprite("Fly1", "Ic_Present", w: 56, h: 56).BringForward(12);
    }

    /// <summary>
    /// Calls keys once for each head with its index from 0, so a state can give every head its own
    /// timing or ignore the index and move all alike.
    /// </summary>
    static ClipTrack[] MoveHeads(Func<int, ClipKey[]> keys) => [.. Enumerable.Range(0, s_headSprites.Length).Select(i =>
        ChangeBy($"RowA/Head{i + 1}", "Position.Y", keys(i)))];

    static void AddTitle(TemplateMaker t)
    {
        // The layer hangs at the top left corner, so a centre at 1216 makes the cloth reach from
        // -64 to 2496. It is tiled, which repeats the picture over that width instead of
        // stretching it.
        t.Sprite("Valance", "Valance", 1216, -34, w: 2560).Set<Sprite>(static sprite => sprite.Kind = SpriteKind.Tiled);
        var bar = t.Group("Bar").Add<TitleBarText>();
        bar.Sprite("BtnBack", "Btn_Back", 40, -28).BringForward(4).AddTouchArea(w: 72, h: 64);
        bar.Label("LabelTitle", "", Letters.Title, 84, -28, align: TextAlign.Left).BringForward(4);
        // The info text starts at -150, the left edge of the 300 wide window, and whatever runs
        // past the right edge is clipped. The window is a panel of its own, and its depth of 5
        // keeps it in front of the title's layer at 4.
        bar.ClippedGroup("Window", 300, 40, x: 400, y: -28)
            .Set<Panel>(static window =>
            {
                window.Depth = 5;
                window.ClipSoftness = new(TitleBarText.FadeWidth, 0);
            })
            .Label("LabelInfo", "", Letters.Secondary.WithColour(Paint.LampPale), -150, 0, align: TextAlign.Left)
            .BringForward(4);
    }

    static void AddSpotInfo(TemplateMaker t)
    {
        var board = t.Board("Paper", w: 332, h: 216);
        board.Label("SpotName", "Fish Auction", Letters.Name, -142, 76, align: TextAlign.Left);
        var readySign = board.Group("ReadySign", -128, 28);
        readySign.Sprite("Check", "Lamp_Mission_1", w: 28, h: 30);
        readySign.Label("Word", "Ready", Letters.BodyBold.WithColour(Paint.Good), 22, 0, align: TextAlign.Left)
            .Says(Words.PossibleArbeit2);
        // Shares its position with ReadySign and starts switched off; only one of the two should
        // be on at a time.
        var reopeningSign = board.Group("RestingSign", -128, 28).Off();
        reopeningSign.Sprite("Clock", "Cn_Clock", w: 28, h: 28);
        reopeningSign.Label("Time", "00:41:07", Letters.NoteBold, 20, 0, align: TextAlign.Left);
        for (int foundThingIndex = 0; foundThingIndex < 3; foundThingIndex++)
            board.Sprite($"Plate{foundThingIndex + 1}", "Inset", 8 + foundThingIndex * 58, 28, w: 54, h: 54)
                .Picture($"FindPicture{foundThingIndex + 1}", 42, 42, y: 1);
        board.Ticket("BtnStart", "Start", TicketLook.Positive, 0, -50, w: 284).Says(Words.ArbeitGo);
    }

    static void AddJumpButtons(TemplateMaker t)
    {
        var board = t.Board("Board", w: 504, h: 82, isDark: true);
        for (int placeIndex = 0; placeIndex < 6; placeIndex++)
        {
            // Jump1 to Jump6 stand 80 apart, from -200 to 200, which centres them on the board.
            var placeButton = board.Group($"Jump{placeIndex + 1}", placeIndex * 80 - 200, 1);
            placeButton.RoundButton("BtnJump", $"Sc_Place{placeIndex + 1}");
            // Reaches into the parts that RoundButton builds, so this path must follow any change
            // there. The white tint lets the place's picture show its own colours, and the sign is
            // then renamed to Icon, after which the old path no longer finds it.
            var sign = placeButton.FindChild("BtnJump/Ctrl_Btn/Sign")
                .Set<Sprite>(static sprite =>
                {
                    sprite.Tint = Colour.White;
                    sprite.Width = 38;
                    sprite.Height = 38;
                }).Object;
            sign.Name = "Icon";
            // The clock says that the place rests until it opens again.
            placeButton.Sprite("Rest", "Cn_Clock", 20, -18, w: 24, h: 24).BringForward(4).Off();
        }
    }

    internal static void AddBalloon(TemplateMaker t, Colour colour)
    {
        t.Add<ArbeitMainBalloon.Balloon>()
            .Animate(Moves.CreateInOut("Said", enterDuration: 0.18f, leaveDuration: 0.12f, y: -16));
        var balloon = t.Balloon("Paper", "Done already? I had a whole other speed left!",
            BalloonWidth, BalloonHeight, "Nell", colour, hasTail: false);
        // The inner label has to be renamed first. Once the ribbon is called Plate, the path
        // "Speaker/Label" leads nowhere, and the assignment would throw. Afterwards the name's
        // text is found at "Plate/Speaker".
        balloon.Object.FindChild("Speaker/Label")!.Name = "Speaker";
        balloon.Object.FindChild("Speaker")!.Name = "Plate";
        // The text is as far from the ribbon as from the balloon's lower edge.
        balloon.Object.FindChild("Text")!.Position += new Vector3(0, -7, 0);
        // The ribbon has room for the longest first name.
        var plate = balloon.FindChild("Plate").Set<Sprite>(static plate => plate.Width = 124).Object;
        plate.Position += new Vector3(14, 0, 0);
    }

    static void AddScore(TemplateMaker t)
    {
        t.Sprite("Valance", "Valance", 0, -34, w: 2560).Set<Sprite>(static sprite => sprite.Kind = SpriteKind.Tiled);
        var fringe = t.Group("Fringe", x: 32).Animate(s_fringeStates);
        // The whole-number division gives 5 / 2 = 2, so the third scallop stands at 0 and the
        // others at -128, -64, 64 and 128. Being 64 wide, they join without gaps. Their pivot at
        // the top makes them stretch downwards only.
        int fringePieceCount = s_fringePieceStretches.Length;
        for (int i = 0; i < fringePieceCount; i++)
            fringe.Sprite($"Scallop{i + 1}", "Valance", (i - fringePieceCount / 2) * 64, 0, w: 64)
                .Set<Sprite>(static scallop =>
                {
                    scallop.Kind = SpriteKind.Tiled;
                    scallop.Pivot = Pivot.Top;
                })
                .BringForward(1);
        AddCount("Coin", "Cn_Coin", x: -460, w: 176);
        AddCount("Item", "Ic_Present", x: -296, w: 120);
        // Face and digits are both children of Beat, so they grow and shrink as one.
        var clock = t.Group("Beat", 0, -60).Animate(s_clockBeat);
        clock.Sprite("Clock", "Work_Clock").BringForward(4);
        clock.Label("Time", "29", Letters.Name.WithColour(Paint.PaperWhite) with { Size = 54 }, 0, 3).BringForward(5);

        // Measures from the plate's edges, so that any width fits: for w = 176 the icon is centred
        // at -64, 24 units from the left edge, and the number ends at 72, 16 from the right. Right
        // alignment lets a longer number grow towards the icon.
        void AddCount(string name, string icon, float x, float w)
        {
            var plate = t.Sprite($"{name}Plate", "Hd_Plate", x, -28, w, h: 40).BringForward(4).UprightBy(172, 0);
            plate.Group($"{name}Counter", 24 - w / 2, 2).Animate(s_countNod).Sprite("Icon", icon, w: 38, h: 38)
                .BringForward(6);
            plate.Label(name, "0", Letters.Name, w / 2 - 16, 1, align: TextAlign.Right).BringForward(6);
        }
    }

    /// <summary>
    /// Builds what both hit effects share on the caller's own root. Ring and Num must be direct
    /// children of Burst, since s_burstStates looks for them there.
    /// </summary>
    static void AddHit(TemplateMaker t)
    {
        t.Add<ArbeitHit>().Add<ArbeitLifeTimeActiveScript>(); // the effect disappears after a while
        var burst = t.Group("Burst").Animate(s_burstStates);
        burst.Sprite("Ring", "Target_Ring", w: 130, h: 130).BringForward(10);
        burst.Label("Num", "+3", Letters.Name.WithColour(Paint.Lamp).Outlined(Paint.Ink, width: 6) with { Size = 46 })
            .BringForward(14);
        // A rate of 0 gives no steady stream; the values here only set how pieces behave once they
        // are let out. They fan out evenly to both sides of 90 degrees and are then pulled down.
        t.Particles("Confetti", maxCount: 16, static particles =>
        {
            particles.Rate = 0;
            particles.Life = Between(0.5f, 0.8f);
            particles.Speed = Between(120, 260);
            particles.Direction = Between(20, 160);
            particles.Pull = new(0, -520);
            particles.Spin = Between(-360, 360);
        }, sprites: ["Tap_Petal", "Tap_Strip", "Tap_Star"]);
    }

    /// <summary>
    /// The book wants a writer that takes only a maker, so the lambda carries the word along, and
    /// both belts share one method.
    /// </summary>
    static void AddBelt(TemplateBook templates, string path, string word) =>
        templates.Add(path, t => WriteWordBelt(t, word));

    static void WriteWordBelt(TemplateMaker t, string word)
    {
        t.Add<ArbeitBeltMain>().Animate(s_beltStates).Add<Panel>(panel => panel.Depth = 8);
        t.Sprite("Strip", "Belt", 0, 30, w: 2600, h: 120).Label("Word", word, Letters.Title with { Size = 56 }, 0, 4);
    }

    static void WriteResult(TemplateMaker t)
    {
        t.Add<ArbeitResultMain>().Animate(Moves.Window).Add<Panel>(panel => panel.Depth = 6);
        // The components above stay on the maker that came in. Everything below is added through
        // the one GrowUpright returns, so new parts of the window belong after this line.
        t = t.GrowUpright(1.6f, y: 110);
        // The window hangs from its title, and is shorter when nothing was found.
        t.Sprite("Window", "Window", 0, 217, w: 500, h: 346).Set<Sprite>(static window => window.Pivot = Pivot.Top);
        // Adds 44 to the height of all it holds: the title plate at 168 ends up at 212, just below
        // the window's upper edge at 217.
        var paper = t.Group("Paper", 0, 44);
        paper.TitlePlate("Plate", "Shift done", "Icon_Reward", 0, 168, w: 300).BringForward(2);
        paper.Sprite("Coin", "IconCoin", -164, 82, w: 52, h: 52).BringForward(2);
        paper.Label("HaveCoin", "248,420", Letters.Name with { Size = 44 }, -122, 84, w: 216, align: TextAlign.Left)
            .BringForward(2);
        paper.Label("GetCoin", "+120",
            Letters.Name.WithColour(Paint.Good) with { Size = 28 }, 202, 82, align: TextAlign.Right).BringForward(2);
        paper.Label("BonusCoin", "", Letters.Secondary, -188, 40, w: 390, align: TextAlign.Left).BringForward(2);
        paper.Label("BonusItem", "", Letters.Secondary, 202, 40, w: 200, align: TextAlign.Right).BringForward(2);
        // Holds the dividing line and the three finds, so that one switch can hide them all.
        var foundThings = paper.Group("Finds");
        foundThings.Sprite("Line", "White", 0, 16, w: 404, h: 2, Paint.PaperShade).BringForward(2);
        for (int foundThingIndex = 0; foundThingIndex < 3; foundThingIndex++)
        {
            // Each find has an animator of its own, so the chests can open one by one. With 110 of
            // every 128 units filled, 18 remain between them.
            var item = foundThings.Sprite($"GetItem{foundThingIndex + 1}", "Inset", foundThingIndex * 128 - 128, -70,
                w: 110, h: 112)
                .BringForward(2).Animate(s_chestStates);
            item.Sprite("Chest", "Chest_0", w: 80, h: 72).BringForward(3);
            // Fading this group brings in picture and count together, while the hop addresses
            // "Inside/Img" and leaves the count in place.
            var foundItem = item.Group("Inside");
            foundItem.Picture("Img", w: 68, h: 68, y: 12).BringForward(4);
            foundItem.Label("Num", "×1", Letters.BodyBold, 0, -38).BringForward(5);
        }
    }
}
