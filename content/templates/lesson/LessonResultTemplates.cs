/*
 * Builds the templates for a lesson's results: the page with the cast and the notebook, the camp's
 * paper and the backstage news. Write registers one method per path, and WriteResult leaves its
 * larger parts to AddCast and AddNotebookPage. An outer group holds a part's place in wide and
 * upright windows, and a group within it plays the motion, so neither overwrites the other. The
 * state sets find their targets by name or path, so a renamed group must be renamed there as well.
 * The depths given to BringForward decide which part covers which.
 */
using System.Numerics;
using Quorel.Content.Templates.Figures;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Lesson;
using Quorel.Text;
using Quorel.Ui.People;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Content.Templates.Lesson;

/// <summary>
/// The results of a lesson: five hanging banners for the cast, then a page of the notebook for the player.
/// </summary>
public sealed class LessonResultTemplates : ITemplates
{
    /// <summary>Seconds in which a banner unrolls, and until the next one does.</summary>
    const float UnrollDuration = 0.32f, UnrollInterval = 0.06f;

    /// <summary>How far above its place a banner begins; those at the sides begin higher.</summary>
    const float DropHeight = 620, LongDropHeight = 1060;

    /// <summary>The banners unroll one after another, the lead's last.</summary>
    static readonly StateSet s_bannerStates = CreateBannerStates();

    /// <summary>
    /// ChangeBy adds to the value that an object already has, so a track that ends at 0 ends at
    /// rest. Here the ribbon begins at 1.5 times its scale and shrinks to 1 within 0.3 seconds.
    /// </summary>
    static readonly StateSet s_levelUpStates = new("LevelUp", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.3f, ChangeBy(Self, "Scale", At(0, new Vector3(0.5f)), At(0.3f, 0, Ease.Swing))),
    ]);

    /// <summary>What an actor's comedy, action and serious values gain rises into view.</summary>
    static readonly StateSet s_attributeGainStates = new("Change", "Before",
    [
        Clip("Before", duration: 0, Hide()),
        Clip("Change", 0.3f,
            Fade(Self, At(0, Hidden), At(0.2f, Shown)),
            ChangeBy(Self, "Position.Y", At(0, 16), At(0.3f, 0, Ease.Out))),
    ]);

    /// <summary>A chest opens, and the thing in it hops out.</summary>
    static readonly StateSet s_openingChest = new("Chest", "Before",
    [
        Clip("Before", duration: 0, Hide("Thing")),
        Clip("Change", 0.34f,
            ChangeBy("Chest", "Scale", At(0, 0), At(0.1f, new(0.12f, -0.14f)), At(0.2f, 0)),
            Fade("Chest", At(0, Shown), At(0.16f, Shown), At(0.22f, Hidden)),
            Fade("Thing", At(0, Hidden), At(0.14f, Hidden), At(0.18f, Shown)),
            ChangeBy("Thing", "Position.Y", At(0.14f, -10), At(0.24f, 16, Ease.Out), At(0.34f, 0, Ease.In))),
        Clip("After", duration: 0, Hide("Chest")),
    ]);

    /// <summary>
    /// The strip starts with a scale in x of 1 - 1 = 0 and has its full width after 0.3 seconds,
    /// while the fade ends at 0.2. On has no tracks, so a row can also be shown lit without the
    /// motion.
    /// </summary>
    static readonly StateSet s_litRowStates = new("Lit", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.4f,
            Fade(Self, At(0, Hidden), At(0.2f, Shown)),
            ChangeBy(Self, "Scale.X", At(0, -1), At(0.3f, 0, Ease.Out))),
        Clip("On", duration: 0),
    ]);

    /// <summary>
    /// Banner 3 gives Cloth3/CtrlCheBelt3. The path begins below the group that plays the states,
    /// and it names the inner group, so that the outer Cloth3 keeps the place that AddCast gave it.
    /// Both names must match those in AddCast.
    /// </summary>
    static string PathOfBanner(int number) => $"Cloth{number}/CtrlCheBelt{number}";

    /// <summary>
    /// This runs while the static fields are being set, in the order in which they are declared. It
    /// may use constants from anywhere in the class, but a static field declared below
    /// s_bannerStates would still be unset.
    /// </summary>
    static StateSet CreateBannerStates()
    {
        // The banners with the actors' pictures unroll from above. The first and the fifth come from higher up, because
        // in upright windows they hang in a second row below the others.
        (string Path, float StartY)[] banners = [(PathOfBanner(1), LongDropHeight), (PathOfBanner(5), LongDropHeight),
            (PathOfBanner(2), DropHeight), (PathOfBanner(4), DropHeight), (PathOfBanner(3), DropHeight)];
        // The last of five banners starts at 4 × 0.06 = 0.24 and needs 0.32 seconds, so the clip
        // lasts 0.56. The length follows the array; a shorter clip would cut off the lead's
        // banner.
        float duration = UnrollDuration + UnrollInterval * (banners.Length - 1);
        return new("Cloths", "Off",
        [
            Clip("In", duration,
            [
                FadeShade(startTime: 0, startValue: -1, endTime: 0.2f, endValue: 0),
                .. banners.Select((banner, i) =>
                    ChangeBy(banner.Path, "Position.Y",
                        At(i * UnrollInterval, banner.StartY), At(i * UnrollInterval + UnrollDuration, 0, Ease.Swing))),
            ]),
            Clip("Out", 0.2f,
            [
                FadeShade(startTime: 0, startValue: 0, endTime: 0.2f, endValue: -1),
                .. banners.Select(static banner =>
                    ChangeBy(banner.Path, "Position.Y", At(0, 0), At(0.2f, banner.StartY, Ease.In))),
                ChangeBy("Pelmet/Cloth/Plate", "Position.Y", At(0, 0), At(0.2f, DropHeight, Ease.In)),
            ]),
            Clip("Off", duration: 0, Hide()),
        ]);

        // Both clips fade the shade between the same two values, in opposite directions, so Out
        // ends where In begins.
        static ClipTrack FadeShade(float startTime, float startValue, float endTime, float endValue) =>
            Fade("Shade", At(startTime, startValue), At(endTime, endValue));
    }

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneLesson.ResultPath, WriteResult);
        templates.Add(LessonCampResult.Path, WriteCamp);
        templates.Add(BackstageNews.Path, WriteBackstageNews);
    }

    static void WriteResult(TemplateMaker t)
    {
        t.Add<LessonResult>();
        // The tap area's depth of 60 puts it above the hint and the title plate, which are brought
        // forward to 58, so a tap anywhere on the page reaches it.
        t.Group("TapArea").AddTouchArea(w: 4000, h: 4000, depth: 60);
        AddCast(t.Group("CtrlChrBeltSetAnimation").Animate(s_bannerStates));
        var partner = t.UprightGroup("Stand", -356, -104, uprightX: 0, uprightY: 20, scale: 1.16f).Group("Partner")
            .Animate(Moves.CreateInOut("Partner", enterDuration: 0.3f, leaveDuration: 0.14f, x: -110),
                firstState: "Off");
        // Second stands 150 to the left at nine tenths of the usual size. Its panel goes to the
        // back depth, so that the teacher overlaps it and not the other way round.
        partner.AnimatedFigure("Second", scale: 0.9f * LessonTemplates.FigureScale, x: -150,
            y: -474 * LessonTemplates.FigureScale).Set<Panel>(static panel => panel.Depth = LivingFigure.BackDepth);
        partner.AnimatedFigure("Teacher", LessonTemplates.FigureScale, x: 0, y: -LessonTemplates.HalfFigureHeight);
        AddNotebookPage(t.UprightGroup("Page", 198, -6, uprightX: 0, uprightY: -264, scale: 0.92f)
            .Group("CtrlInfoBeltSetAnimation").Animate(Moves.FromRight, firstState: "Off"));
        var balloon = t.UprightGroup("Says", -360, -196, uprightX: 0, uprightY: 4).Group("Balloon")
            .Animate(Moves.CreateInOut("Word", enterDuration: 0.2f, leaveDuration: 0.12f, scale: -0.12f),
                firstState: "Off")
            .Balloon("Paper", "", w: 376, h: 100, "Nell", Paint.Curtain, hasTail: false).BringForward(50);
        // Balloon gives its parts fixed names, which are replaced here and below. Lookups must use
        // the new names, and a missing child would stop the making of this template with a null
        // reference.
        balloon.Object.FindChild("Text")!.Name = "BalloonText";
        var speaker = balloon.Object.FindChild("Speaker")!;
        (speaker.Name, speaker.FindChild("Label")!.Name) = ("BalloonPlate", "BalloonName");
        var hint = t.UprightGroup("Hint", 0, -293, uprightX: 0, uprightY: -499)
            .Sprite("TapHint", "Plate_Night", 0, 0, w: 220, h: 42).Off().BringForward(58);
        hint.Label("Text", "Tap to go on", Letters.Body.WithColour(Paint.PaperWhite), 0, 1).Says(Words.Lsm_Tap);
    }

    static void WriteBackstageNews(TemplateMaker t)
    {
        t.Add<BackstageNews>();
        for (int i = 1; i <= 5; i++) t.Picture($"Face{i}", w: 84, h: 84, x: (i - 3) * BackstageNews.FaceSpacing, y: 66);
        t.Label("Text", "Nell has something to tell.", Letters.Question, 0, -14, w: 470, h: 64);
    }

    static void AddCast(TemplateMaker t)
    {
        // The shade is at 40 and the lowest part of a banner at 44, so it darkens what lies behind
        // the cast and not the cast. Its name is a target of s_bannerStates.
        t.Sprite("Shade", "White", 0, 0, w: 4000, h: 4000, Paint.Shadow.WithAlpha(0.5f)).BringForward(40);
        (float X, float Y)[] uprightPositions = [(-103, -233), (-204, 241), (0, 241), (204, 241), (103, -233)];
        // In wide windows the banners hang in one row, at x from -436 to 436 in steps of 218. In
        // upright ones the first and the fifth go to the lower row at y = -233, which is why they
        // need the longer drop.
        for (int actorIndex = 0; actorIndex < 5; actorIndex++)
            AddActorBanner(t.UprightGroup($"Cloth{actorIndex + 1}", (actorIndex - 2) * 218, 22,
                uprightX: uprightPositions[actorIndex].X, uprightY: uprightPositions[actorIndex].Y, scale: 0.95f)
                .Group($"CtrlCheBelt{actorIndex + 1}").Add<LessonBelt>());
        // Pelmet/Cloth/Plate is a path in the Out clip, so these names are fixed. The plate is
        // raised together with the banners; the valance has no track of its own there.
        var pelmet = t.UprightGroup("Pelmet", 0, 286, uprightX: 0, uprightY: 488).Group("Cloth");
        pelmet.Sprite("Valance", "Valance", 0, 0, w: 2560).Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled)
            .BringForward(56);
        pelmet.Sprite("Above", "Valance_Folds", 0, 533, w: 2560, h: 1000)
            .Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled).BringForward(56);
        pelmet.TitlePlate("Plate", "All Ashore", x: 0, y: 4, w: 290).BringForward(58).Says(Words.Lsm_Finish);
    }

    static void AddActorBanner(TemplateMaker banner)
    {
        banner.Sprite("Base", "Che_Belt_1", 0, 0, w: 212, h: 500).BringForward(44);
        const float windowHeight = 214;
        // The window reaches from y = 13 to 227 and cuts off whatever goes beyond it. The rays
        // need that: they are 380 square, so that they still cover the window's corners at every
        // angle while they turn.
        var window = banner.ClippedGroup("Window", w: 186, windowHeight, x: 0, y: 120);
        window.Sprite("Wall", "White", 0, 0, w: 186, windowHeight, Colour.Parse("D3E2CC")).BringForward(45);
        var sun = window.Group("Sun").Off();
        sun.Sprite("Light", "White", 0, 0, w: 186, windowHeight, Colour.Parse("FFD873")).BringForward(46);
        sun.Sprite("Rays", "Rays", 0, 0, w: 380, h: 380).BringForward(46).Animate(states: new("Turn", "Loop",
        [
            Loop("Loop", 14, ChangeBy(Self, "Rotation.Z", At(0, 0), At(14, 360))),
        ]));
        window.AnimatedFigure("Figure", scale: 0.46f, x: 0, y: -326).Set<Panel>(static panel => panel.Depth = 0);
        // These signs lie over the actor's picture, which has a panel of its own.
        var signs = banner.Group("Over").Add<Panel>();
        signs.Sprite("Season", "Badge_SeasonL", -68, 206).Off().BringForward(50);
        signs.Group("LevelUp", 0, 26).Animate(s_levelUpStates)
            .Sprite("Ribbon", "Name_Plate", 0, 0, w: 204, tint: Paint.Curtain)
            .BringForward(54).Label("Text", "Level up", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1)
            .Says(Words.Lsm_LevelUp);

        // After a new level, changed values appear at the paper's lower end. In upright windows the paper has room for
        // them; in wide ones the whole banner then hangs lower.
        banner.Sprite("Paper", "Panel", 0, -68, w: 186, h: 164).UprightAt(0, -86, w: 186, h: 200).BringForward(48);
        banner.Label("Byname", "Special Delivery", Letters.Note with { Size = 14 }, 0, -4)
            .MaxWidth(172).BringForward(50);
        banner.Label("Name", "Nell", Letters.Name, 0, -27).BringForward(50);
        banner.Sprite("Star", "Cn_Exp", -78, -56, w: 26, h: 26).BringForward(50);
        banner.Label("Level", "Lv 22", Letters.Secondary.WithColour(Paint.Ink), -62, -56, align: TextAlign.Left)
            .BringForward(50);
        banner.Label("Exp", "+6", Letters.BodyBold.WithColour(Paint.Good), 84, -56, align: TextAlign.Right)
            .BringForward(50);
        // The gauge calls its moving part Fill, and the new name tells it apart from others. It
        // starts empty, with a filled share of 0.
        banner.Gauge("LevelBack", GaugeOf.Exp, w: 162, filledShare: 0, x: 0, y: -78, isSmall: true)
            .BringForward(50).Object.FindChild("Fill")!.Name = "LevelGauge";
        banner.Sprite("Heart", "Cn_Heart", -78, -106, w: 26, h: 26).BringForward(50);
        banner.Label("Closeness", "63/100", Letters.Secondary.WithColour(Paint.Ink), -62, -106, align: TextAlign.Left)
            .BringForward(50);
        banner.Label("Gain", "+3", Letters.BodyBold.WithColour(Paint.Good), 84, -106, align: TextAlign.Right)
            .BringForward(50);
        LessonTemplates.AddClosenessGauge(banner, "CloseGauge", w: 162, x: 0, y: -128, depth: 50);
        // The lamp has the heart's place and is one step further forward, 51 against 50, so it
        // lies over the heart while it is on.
        banner.Group("Closer", -78, -106).Off() // for a new rank of closeness
            .Sprite("Lit", "Lamp_Master_1", 0, 0, w: 38, h: 39).BringForward(51).Animate(Moves.Nod);

        // The gains stand at y = -164. The wide paper ends above them, at -68 - 82 = -150; the
        // upright one ends at -86 - 100 = -186 and so reaches behind them.
        var attributeGains = banner.Group("Change", 0, -164).Animate(s_attributeGainStates);
        for (int attributeIndex = 0; attributeIndex < 3; attributeIndex++)
        {
            float x = (attributeIndex - 1) * 58 - 6;
            attributeGains.Sprite($"Type{attributeIndex + 1}", $"Icon_Type0{attributeIndex + 1}", x - 16, 0,
                w: 22, h: 22).BringForward(50);
            attributeGains.Label($"Param{attributeIndex + 1}", "+5",
                Letters.Note.WithColour(Paint.Good) with { Size = 15 },
                x - 4, 0, align: TextAlign.Left).BringForward(50);
        }
        // At 46 the crest lies behind the paper at 48, whose upright form reaches 4 over the
        // crest's upper edge.
        banner.Sprite("Crest", "Icon_Class01", 0, -202, w: 40, h: 40).BringForward(46);
    }

    static void AddNotebookPage(TemplateMaker t)
    {
        var notebook = t.Group("Book");
        LessonTemplates.AddNotebook(notebook, w: 692, h: 468, ringCount: 13);
        notebook.Label("Title", "Knocking", Letters.Name.WithColour(Paint.Curtain), -306, 176, align: TextAlign.Left)
            .BringForward(14);
        notebook.Label("Points", "+20 scoops", // what an event calls its points
            Letters.BodyBold.WithColour(Paint.Good), 310, 176, align: TextAlign.Right).BringForward(14);
        notebook.Label("Close", "Closeness", Letters.Body, -306, 130, align: TextAlign.Left).BringForward(14);
        // A lamp is lit for each rank of closeness to the lesson's partner.
        for (int lampNumber = 1; lampNumber <= 3; lampNumber++)
            notebook.Sprite($"Lamp{lampNumber}", "Lamp_Master_0", // "master": the partner
                -206 + lampNumber * 42, 130, w: 38, h: 40)
                .BringForward(14);
        // How close the partner was before the lesson, and is after it.
        notebook.Label("CloseBefore", "42%", Letters.Secondary, 206, 130, align: TextAlign.Right).BringForward(14);
        notebook.Sprite("Arrow", "Arrow_R", 230, 130, w: 16, h: 18).BringForward(14);
        notebook.Label("CloseAfter", "50%", Letters.Name.WithColour(Paint.Good), 310, 130, align: TextAlign.Right)
            .BringForward(14);
        notebook.Sprite("RuleA", "White", 0, 104, w: 620, h: 2, LessonTemplates.RuleColour).BringForward(13);
        for (int missionNumber = 1; missionNumber <= 3; missionNumber++)
        {
            // The rows are at y = 79, 34 and -11. A strip is 44 high in a step of 45, so
            // neighbours do not touch, and the three fit between the rules at 104 and -35.
            var row = notebook.Group($"Mission{missionNumber}", 0, 124 - missionNumber * 45).Add<LessonMissionRow>();
            row.Group("Glow").Animate(s_litRowStates)
                .Sprite("Strip", "White", 0, 0, w: 644, h: 44, Colour.Parse("FFEDB8")).BringForward(13);
            row.Sprite("Icon", "Lamp_Mission_0", -288, 0, w: 38, h: 40).BringForward(14);
            row.Label("Name", "Full Steam", Letters.Body, -256, 0, align: TextAlign.Left).BringForward(14);
            row.Label("Done", "Done", Letters.Secondary, 310, 0, align: TextAlign.Right).BringForward(14)
                .Says(FixedStringAppStringLessonUnitSel.ID.Ls_Done);
        }
        notebook.Sprite("RuleB", "White", 0, -35, w: 620, h: 2, LessonTemplates.RuleColour).BringForward(13);
        notebook.Label("Found", "Found", Letters.BodyBold, -306, -86, align: TextAlign.Left).BringForward(14)
            .Says(Words.Lsm_Found);
        notebook.Label("FoundNames", "", Letters.Note with { LineHeight = 17 },
            -230, -88, w: 540, h: 34, TextAlign.Left).BringForward(14);
        AddFoundThings(notebook, 1, -150, distance: 78, areChestsClosed: true);
        t.BringForward(4);
    }

    /// <summary>Adds eight places for the things that were found.</summary>
    internal static void AddFoundThings(TemplateMaker t, float x, float y, float distance, bool areChestsClosed)
    {
        // 4.5 is the middle of 1 to 8, so x is the middle of the row and not its first place. The
        // notebook's x = 1 and distance of 78 give places from -272 to 274.
        for (int thingNumber = 1; thingNumber <= 8; thingNumber++)
        {
            // Before hides the thing and After hides the chest, so the caller chooses whether a
            // find is still to be opened or lies open from the start.
            var thingPlace = t.Sprite($"Drop{thingNumber}", "Inset", x + (thingNumber - 4.5f) * distance, y,
                w: 72, h: 84).Add<LessonFind>()
                .Animate(s_openingChest, firstState: areChestsClosed ? "Before" : "After").BringForward(14);
            // Chest and Thing are targets of s_openingChest and must keep these names. The box is
            // brought to 4, over the thing's picture at 2 and its number at 3, so it covers them
            // until it fades.
            thingPlace.Group("Chest").Sprite("Box", "It_Chest", 0, 0, w: 58, h: 58).BringForward(4);
            var thing = thingPlace.Group("Thing");
            thing.Picture("ImgDrop", w: 54, h: 54, x: 0, y: 8).BringForward(2);
            thing.Label("LabelNum", "×1", Letters.Note.WithColour(Paint.Ink), 30, -28, align: TextAlign.Right)
                .BringForward(3);
        }
    }

    static void WriteCamp(TemplateMaker t)
    {
        t.Add<LessonCampResult>();
        t.Group("TapArea").AddTouchArea(w: 4000, h: 4000, depth: 60);
        // In upright windows the paper stands above the strip that announces the lesson's end.
        var paper = t.UprightGroup("Place", 0, 0, uprightX: 0, uprightY: 190)
            .Group("ResultAnimation").Animate(Moves.Window, firstState: "Off").Board("Paper", w: 620, h: 300)
            .BringForward(60);
        paper.Group("CommonLinkIcon", -210, 20).Add<Panel>();
        paper.Label("Text01", "Turns together: +3", Letters.Name, -110, 84, align: TextAlign.Left);
        var gauges = paper.Group("CommonCardGauges", 70, 24).Add<CommonCardGauges>();
        for (int partNumber = 1; partNumber <= 3; partNumber++)
        {
            // The pieces stand at -126, 0 and 126, and being 118 wide they leave gaps of 8. Unlike
            // AddClosenessGauge, this sets places and widths outright.
            var gaugePart = gauges.Group($"Piece{partNumber}", (partNumber - 2) * 126).Add<CommonCardGauge>();
            gaugePart.Sprite("Base", "Gauge_Back", 0, 0, w: 118);
            gaugePart.Sprite("Gauge", "Gauge_Fill_Exp", 0, 0, w: 118);
        }
        paper.Label("TrainingNum", "1/3", Letters.Name, 250, -24, align: TextAlign.Right);
        paper.Label("Text02", "Turns together to go: 4", Letters.Body, -110, -24, align: TextAlign.Left);
        var hint = paper.Sprite("TapHint", "Plate_Night", 0, -108, w: 220, h: 42).Off();
        hint.Label("Text", "Tap to go on", Letters.Body.WithColour(Paint.PaperWhite), 0, 1).Says(Words.Lsm_Tap);
    }
}
