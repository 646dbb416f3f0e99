using System.Numerics;
using Quorel.Content.Templates.Figures;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Lesson;
using Quorel.Text;
using Quorel.Ui.People;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Content.Templates.Lesson;

/// <summary>
/// The results of a lesson: five hanging cloths for the cast, then a page of the notebook for the player.
/// </summary>
public sealed class LessonResultTemplates : ITemplates
{
    const float Unroll = 0.32f, Apart = 0.06f, High = 620, Higher = 1060;

    /// <summary>The cloths unroll one after another, the lead's last.</summary>
    static readonly StateSet s_cloths = Cloths();

    static readonly StateSet s_levelUp = new("LevelUp", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("In", 0.3f, false, [new("", "Scale", true, [new(0, new Vector3(0.5f)), new(0.3f, default, Ease.Swing)])]),
    ]);

    static readonly StateSet s_change = new("Change", "Before",
    [
        new("Before", 0, false, [Moves.Hidden()]),
        new("Change", 0.3f, false,
            [new("", "Value", true, [new(0, -1), new(0.2f, 0)]),
                new("", "Place.Y", true, [new(0, 16), new(0.3f, 0, Ease.Out)])]),
    ]);

    /// <summary>A chest opens, and the thing in it hops out.</summary>
    static readonly StateSet s_chest = new("Chest", "Before",
    [
        new("Before", 0, false, [Moves.Hidden("Thing")]),
        new("Change", 0.34f, false,
        [
            new("Chest", "Scale", true, [new(0, default), new(0.1f, new Vector3(0.12f, -0.14f, 0)), new(0.2f, default)]),
            new("Chest", "Value", true, [new(0, 0), new(0.16f, 0), new(0.22f, -1)]),
            new("Thing", "Value", true, [new(0, -1), new(0.14f, -1), new(0.18f, 0)]),
            new("Thing", "Place.Y", true, [new(0.14f, -10), new(0.24f, 16, Ease.Out), new(0.34f, 0, Ease.In)]),
        ]),
        new("After", 0, false, [Moves.Hidden("Chest")]),
    ]);

    static readonly StateSet s_lit = new("Lit", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("In", 0.4f, false,
            [new("", "Value", true, [new(0, -1), new(0.2f, 0)]),
                new("", "Size.X", true, [new(0, -1), new(0.3f, 0, Ease.Out)])]),
        new("On", 0, false, []),
    ]);

    static StateSet Cloths()
    {
        // The first two cloths hang below the others in upright windows.
        (string Belt, float High)[] order = [("Cloth1/CtrlCheBelt1", Higher), ("Cloth5/CtrlCheBelt5", Higher),
            ("Cloth2/CtrlCheBelt2", High), ("Cloth4/CtrlCheBelt4", High), ("Cloth3/CtrlCheBelt3", High)];
        float length = Unroll + Apart * (order.Length - 1);
        return new("Cloths", "Off",
        [
            new("In", length, false,
                [Shade(0, -1, 0.2f, 0),
                    .. order.Select((one, i) => new ClipTrack(one.Belt, "Place.Y", true,
                        [new(i * Apart, one.High), new(i * Apart + Unroll, 0, Ease.Swing)]))]),
            new("Out", 0.2f, false,
                [Shade(0, 0, 0.2f, -1),
                    .. order.Select(static one => new ClipTrack(one.Belt, "Place.Y", true,
                        [new(0, 0), new(0.2f, one.High, Ease.In)])),
                    new("Pelmet/Cloth/Plate", "Place.Y", true, [new(0, 0), new(0.2f, High, Ease.In)])]),
            new("Off", 0, false, [Moves.Hidden()]),
        ]);

        static ClipTrack Shade(float from, float before, float to, float after) =>
            new("Shade", "Value", true, [new(from, before), new(to, after)]);
    }

    public void Write(TemplateBook book)
    {
        book.Add(AppSceneLesson.ResultPath, t =>
        {
            t.Add<LessonResult>();
            t.Group("TapArea").Touch(4000, 4000, 60);
            Cast(t.Group("CtrlChrBeltSetAnimation").Moves(s_cloths));
            var partner = t.Standing("Stand", -356, -104, 0, 20, 1.16f).Group("Partner")
                .Moves(Moves.Panel("Partner", 0.3f, 0.14f, x: -110), "Off");
            partner.Living("Second", 0.9f * LessonTemplates.Figure, -150, -474 * LessonTemplates.Figure)
                .Set<Panel>(static panel => panel.Depth = LivingFigure.Behind);
            partner.Living("Teacher", LessonTemplates.Figure, 0, -500 * LessonTemplates.Figure);
            Finds(t.Standing("Page", 198, -6, 0, -264, 0.92f).Group("CtrlInfoBeltSetAnimation")
                .Moves(Moves.FromRight, "Off"));
            var balloon = t.Standing("Says", -360, -196, 0, 4).Group("Balloon")
                .Moves(Moves.Panel("Word", 0.2f, 0.12f, size: -0.12f), "Off")
                .Balloon("Paper", "", 376, 100, "Nell", Paint.Curtain, tail: false).Front(50);
            balloon.Object.Child("Text")!.Name = "BalloonText";
            var speaker = balloon.Object.Child("Speaker")!;
            (speaker.Name, speaker.Child("Label")!.Name) = ("BalloonPlate", "BalloonName");
            var hint = t.Standing("Hint", 0, -293, 0, -499).Sprite("TapHint", "Plate_Night", 0, 0, 220, 42).Off()
                .Front(58);
            hint.Label("Text", "Tap to go on", Letters.Body.In(Paint.PaperWhite), 0, 1).Says(Words.Lsm_Tap);
        });
        book.Add(LessonCampResult.Path, Camp);
        book.Add(BackstageNews.Path, t =>
        {
            t.Add<BackstageNews>();
            for (int i = 1; i <= 5; i++) t.Picture($"Face{i}", 84, 84, (i - 3) * BackstageNews.Apart, 66);
            t.Label("Text", "Nell has something to tell.", Letters.Question, 0, -14, 470, 64);
        });
    }

    static void Cast(TemplateMaker t)
    {
        t.Sprite("Shade", "White", 0, 0, 4000, 4000, Paint.Shadow.WithAlpha(0.5f)).Front(40);
        (float X, float Y)[] upright = [(-108, -240), (-214, 266), (0, 266), (214, 266), (108, -240)];
        for (int i = 0; i < 5; i++)
            Belt(t.Standing($"Cloth{i + 1}", (i - 2) * 218, 22, upright[i].X, upright[i].Y).Group($"CtrlCheBelt{i + 1}")
                .Add<LessonBelt>());
        var pelmet = t.Standing("Pelmet", 0, 286, 0, 506).Group("Cloth");
        pelmet.Sprite("Valance", "Valance", 0, 0, 2560).Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled).Front(56);
        pelmet.Sprite("Above", "White", 0, 533, 2560, 1000, Paint.Curtain).Front(56);
        pelmet.TitlePlate("Plate", "All Ashore", x: 0, y: 4, w: 290).Front(58).Says(Words.Lsm_Finish);
    }

    static void Belt(TemplateMaker belt)
    {
        belt.Sprite("Base", "Che_Belt_1", 0, 0, 212, 500).Front(44);
        const float high = 214;
        var window = belt.Clip("Window", 186, high, 0, 120);
        window.Sprite("Wall", "White", 0, 0, 186, high, Colour.Parse("D3E2CC")).Front(45);
        var sun = window.Group("Sun").Off();
        sun.Sprite("Light", "White", 0, 0, 186, high, Colour.Parse("FFD873")).Front(46);
        sun.Sprite("Rays", "Rays", 0, 0, 380, 380).Front(46)
            .Moves(new("Turn", "Loop", [new("Loop", 14, true, [new("", "Turn.Z", true, [new(0, 0), new(14, 360)])])]));
        window.Living("Figure", 0.46f, 0, -326).Set<Panel>(static panel => panel.Depth = 0);
        // These signs lie over the actor's picture, which has a panel of its own.
        var over = belt.Group("Over").Add<Panel>();
        over.Sprite("Season", "Badge_SeasonL", -68, 206).Off().Front(50);
        over.Group("LevelUp", 0, 26).Moves(s_levelUp).Sprite("Ribbon", "Name_Plate", 0, 0, 204, 0, Paint.Curtain)
            .Front(54).Label("Text", "Level up", Letters.Press.In(Paint.PaperWhite), 0, 1).Says(Words.Lsm_LevelUp);

        // There is room below for what a new level adds: the cloth hangs lower then, or is long enough already.
        belt.Sprite("Paper", "Panel", 0, -68, 186, 164).UprightAt(0, -86, 186, 200).Front(48);
        belt.Label("Byname", "Special Delivery", Letters.Note with { Size = 14 }, 0, -4)
            .Set<Label>(static byname => byname.MostWidth = 172).Front(50);
        belt.Label("Name", "Nell", Letters.Name, 0, -27).Front(50);
        belt.Sprite("Star", "Cn_Exp", -78, -56, 26, 26).Front(50);
        belt.Label("Level", "Lv 22", Letters.Second.In(Paint.Ink), -62, -56, align: TextAlign.Left).Front(50);
        belt.Label("Exp", "+6", Letters.Press.In(Paint.Good), 84, -56, align: TextAlign.Right).Front(50);
        belt.Gauge("LevelBack", GaugeOf.Exp, 162, 0, 0, -78, true).Front(50).Object.Child("Fill")!.Name = "LevelGauge";
        belt.Sprite("Heart", "Cn_Heart", -78, -106, 26, 26).Front(50);
        belt.Label("Closeness", "63/100", Letters.Second.In(Paint.Ink), -62, -106, align: TextAlign.Left).Front(50);
        belt.Label("Gain", "+3", Letters.Press.In(Paint.Good), 84, -106, align: TextAlign.Right).Front(50);
        LessonTemplates.Closeness(belt, "CloseGauge", 162, 0, -128, 50);
        belt.Group("Closer", -78, -106).Off().Sprite("Lit", "Lamp_Master_1", 0, 0, 38, 39).Front(51).Moves(Moves.Nod);

        var change = belt.Group("Change", 0, -164).Moves(s_change);
        for (int i = 0; i < 3; i++)
        {
            float x = (i - 1) * 58 - 6;
            change.Sprite($"Type{i + 1}", $"Icon_Type0{i + 1}", x - 16, 0, 22, 22).Front(50);
            change.Label($"Param{i + 1}", "+5", Letters.Note.In(Paint.Good) with { Size = 15 }, x - 4, 0,
                align: TextAlign.Left).Front(50);
        }
        belt.Sprite("Crest", "Icon_Class01", 0, -202, 40, 40).Front(46);
    }

    static void Finds(TemplateMaker t)
    {
        var book = t.Group("Book");
        LessonTemplates.Notebook(book, 692, 468, 13);
        book.Label("Title", "Knocking", Letters.Name.In(Paint.Curtain), -306, 176, align: TextAlign.Left).Front(14);
        book.Label("Points", "+20 scoops", Letters.Press.In(Paint.Good), 310, 176, align: TextAlign.Right).Front(14);
        book.Label("Close", "Closeness", Letters.Body, -306, 130, align: TextAlign.Left).Front(14);
        for (int i = 1; i <= 3; i++) book.Sprite($"Lamp{i}", "Lamp_Master_0", -206 + i * 42, 130, 38, 40).Front(14);
        book.Label("CloseBefore", "42%", Letters.Second, 206, 130, align: TextAlign.Right).Front(14);
        book.Sprite("Arrow", "Arrow_R", 230, 130, 16, 18).Front(14);
        book.Label("CloseAfter", "50%", Letters.Name.In(Paint.Good), 310, 130, align: TextAlign.Right).Front(14);
        book.Sprite("RuleA", "White", 0, 104, 620, 2, LessonTemplates.Rule).Front(13);
        for (int i = 1; i <= 3; i++)
        {
            var row = book.Group($"Mission{i}", 0, 124 - i * 45).Add<LessonMissionRow>();
            row.Group("Lit").Moves(s_lit).Sprite("Strip", "White", 0, 0, 644, 44, Colour.Parse("FFEDB8")).Front(13);
            row.Sprite("Icon", "Lamp_Mission_0", -288, 0, 38, 40).Front(14);
            row.Label("Name", "Full Steam", Letters.Body, -256, 0, align: TextAlign.Left).Front(14);
            row.Label("Done", "Done", Letters.Second, 310, 0, align: TextAlign.Right).Front(14)
                .Says(FixedStringAppStringLessonUnitSel.ID.Ls_Done);
        }
        book.Sprite("RuleB", "White", 0, -35, 620, 2, LessonTemplates.Rule).Front(13);
        book.Label("Found", "Found", Letters.Press, -306, -86, align: TextAlign.Left).Front(14).Says(Words.Lsm_Found);
        book.Label("FoundNames", "", Letters.Note with { Line = 17 }, -230, -88, 540, 34, TextAlign.Left).Front(14);
        Drops(book, 1, -150, 78, closed: true);
        t.Front(4);
    }

    /// <summary>Adds eight places for the things that were found.</summary>
    internal static void Drops(TemplateMaker t, float x, float y, float step, bool closed)
    {
        for (int i = 1; i <= 8; i++)
        {
            var drop = t.Sprite($"Drop{i}", "Inset", x + (i - 4.5f) * step, y, 72, 84).Add<LessonFind>()
                .Moves(s_chest, closed ? "Before" : "After").Front(14);
            drop.Group("Chest").Sprite("Box", "It_Chest", 0, 0, 58, 58).Front(4);
            var thing = drop.Group("Thing");
            thing.Picture("ImgDrop", 54, 54, 0, 8).Front(2);
            thing.Label("LabelNum", "×1", Letters.Note.In(Paint.Ink), 30, -28, align: TextAlign.Right).Front(3);
        }
    }

    static void Camp(TemplateMaker t)
    {
        t.Add<LessonCampResult>();
        t.Group("TapArea").Touch(4000, 4000, 60);
        // In upright windows the paper has the sky above the ribbon for itself.
        var paper = t.Standing("Place", 0, 0, 0, 190).Group("ResultAnimation").Moves(Moves.Window, "Off")
            .Board("Paper", 620, 300).Front(60);
        paper.Group("CommonLinkIcon", -210, 20).Add<Panel>();
        paper.Label("Text01", "Turns together: +3", Letters.Name, -110, 84, align: TextAlign.Left);
        var gauges = paper.Group("CommonCardGauges", 70, 24).Add<CommonCardGauges>();
        for (int i = 1; i <= 3; i++)
        {
            var piece = gauges.Group($"Piece{i}", (i - 2) * 126).Add<CommonCardGauge>();
            piece.Sprite("Base", "Gauge_Back", 0, 0, 118);
            piece.Sprite("Gauge", "Gauge_Fill_Exp", 0, 0, 118);
        }
        paper.Label("TrainingNum", "1/3", Letters.Name, 250, -24, align: TextAlign.Right);
        paper.Label("Text02", "Turns together to go: 4", Letters.Body, -110, -24, align: TextAlign.Left);
        var hint = paper.Sprite("TapHint", "Plate_Night", 0, -108, 220, 42).Off();
        hint.Label("Text", "Tap to go on", Letters.Body.In(Paint.PaperWhite), 0, 1).Says(Words.Lsm_Tap);
    }
}
