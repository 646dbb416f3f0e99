using System.Numerics;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Text;
using Quorel.Engine.Widgets;
using Quorel.Features.Growth;
using Quorel.Ui.Chrome;
using Stage = Quorel.Assets.SysPath.Prefab._3D;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Growth;

/// <summary>
/// Three short shows. The figure is the card's large picture, moved like a paper figure on a stick behind a low wall, so nobody misses its feet.
/// </summary>
public sealed class StagingTemplates : ITemplates
{
    const float Figure = 0.66f, Stone = 160;
    const int Flying = 20, Row = 8, Flowers = 18;
    static readonly string[] s_hats = ["Row_Cap", "Row_Wool", "Row_Bowler"];
    static readonly string[] s_layers = ["sky", "far", "middle", "near", "front"];

    static readonly StateSet s_actor = new("Actor", "Off",
    [
        new("Off", 0, false, [new("", "Place", true, [new(0, new(0, -620))])]),
        new("In", 0.45f, false, [new("", "Place", true, [new(0, new(0, -620)), new(0.45f, default, Ease.Swing)])]),
        new("On", 0, false, []),
        new("Walk", 0.48f, true,
        [
            new("", "Place", true, [new(0, default), new(0.12f, new(0, 10), Ease.Out), new(0.24f, default, Ease.In), new(0.36f, new(0, 10), Ease.Out), new(0.48f, default, Ease.In)]),
            new("", "Turn", true, [new(0, default), new(0.12f, new Vector3(0, 0, 3)), new(0.24f, default), new(0.36f, new Vector3(0, 0, -3)), new(0.48f, default)]),
        ]),
        new("Leap", 0.7f, false, [new("", "Place", true, [new(0, default), new(0.3f, new(0, 60), Ease.Out), new(0.6f, default, Ease.In), new(0.7f, default)])]),
    ]);

    static readonly StateSet s_road = new("Road", "Off", [new("Off", 0, false, []), new("On", 0.24f, true, [new("", "Place", true, [new(0, default), new(0.24f, new(-Stone, 0))])])]);

    /// <summary>Comes from the right at shoulder height, dips, folds, and is a boat.</summary>
    static readonly StateSet s_fly = new("Fly", "Off",
    [
        new("Off", 0, false, [Hide("Card"), Hide("Boat")]),
        new("Fly", 5, false,
        [
            new("Card", "Place", true, [new(0, new(800, 260)), new(0.45f, new(120, 190), Ease.Out), new(0.75f, new(0, 60), Ease.In)]),
            new("Card", "Turn", true, [new(0, new Vector3(0, 0, -30)), new(0.5f, new Vector3(0, 0, 12)), new(0.75f, default)]),
            new("Card", "Size", true, [new(0.5f, default), new(0.75f, new Vector3(-0.5f, -0.85f, 0))]),
            new("Card", "Value", true, [new(0, 0), new(0.74f, 0), new(0.76f, -1)]),
            new("Boat", "Value", true, [new(0, -1), new(0.74f, -1), new(0.76f, 0)]),
            new("Boat", "Place", true, [new(0.75f, new(0, 60)), new(0.95f, default, Ease.In), new(5, new(-170, 0))]),
        ]),
    ]);

    static readonly StateSet s_hat = new("RowA", "On",
    [
        new("On", 0, false, []), new("Look", 0.3f, false, [new("", "Place", true, [new(0, default), new(0.3f, new(10, 6), Ease.Out)])]),
        new("Wave", 0.5f, true, [new("", "Place", true, [new(0, default), new(0.2f, new(0, 16), Ease.Out), new(0.5f, default, Ease.In)])]),
    ]);

    /// <summary>They lean forward, and breathe out.</summary>
    static readonly StateSet s_breath = new("Breath", "On", [new("On", 0, false, []), new("In", 3, false, [new("", "Place", true,
        [new(0, default), new(0.9f, new(0, 14), Ease.InOut), new(1.9f, new(0, 14)), new(2.5f, new(0, -6), Ease.InOut), new(3, default)])])]);

    static readonly StateSet s_ribbon = new("Ribbon", "Off", [new("Off", 0, false, [Hide("")]),
        new("In", 0.8f, false, [new("", "Value", true, [new(0, -1), new(0.15f, 0)]), new("", "Place", true, [new(0, new(-420, 0)), new(0.45f, default, Ease.Swing), new(0.8f, default)])])]);
    static readonly StateSet s_bravo = new("Bravo", "Off", [new("Off", 0, false, [Hide("")]),
        new("In", 1, false, [new("", "Value", true, [new(0, -1), new(0.1f, 0)]), new("", "Size", true, [new(0, new Vector3(-0.7f)), new(0.4f, default, Ease.Swing), new(1, default)])])]);
    static readonly StateSet s_crab = new("Crab", "Off", [new("Off", 0, false, [new("", "Place", true, [new(0, new(460, 0))])]),
        new("In", 0.6f, false, [new("", "Place", true, [new(0, new(460, 0)), new(0.6f, default, Ease.Out)])])]);

    /// <summary>Leaning, holding one's breath, and the circle that opens.</summary>
    static readonly StateSet s_bloom = new("Breath", "Off",
    [
        new("Off", 0, false, [Hide("New"), Hide("Circle"), Hide("Dark")]),
        new("In", 3.4f, false,
        [
            new("Dark", "Value", true, [new(0, -1), new(0.9f, -0.45f), new(1.3f, -0.45f), new(1.9f, -1)]),
            new("Old", "Size", true, [new(0, default), new(0.9f, new Vector3(0.04f, 0.04f, 0), Ease.InOut), new(1.9f, new Vector3(0.04f, 0.04f, 0))]),
            new("Old", "Value", true, [new(0, 0), new(1.5f, 0), new(1.75f, -1)]),
            new("New", "Value", true, [new(0, -1), new(1.45f, -1), new(1.7f, 0)]),
            new("New", "Size", true, [new(1.45f, new Vector3(0.04f, 0.04f, 0)), new(2.6f, default, Ease.InOut)]),
            new("Circle", "Value", true, [new(0, -1), new(1.29f, -1), new(1.3f, 0), new(1.75f, -0.2f), new(2, -1)]),
            new("Circle", "Size", true, [new(1.3f, new Vector3(-0.95f)), new(1.95f, new Vector3(7, 7, 0), Ease.Out)]),
        ]),
        new("On", 3.6f, true, [Hide("Old"), Hide("Circle"), Hide("Dark"), new("New", "Size.Y", true, [new(0, default), new(1.8f, 0.008f, Ease.InOut), new(3.6f, default, Ease.InOut)])]),
    ]);

    static readonly StateSet s_wreath = new("Wreath", "Off",
    [
        new("Off", 0, false, [Hide("")]),
        new("In", 0.9f, false, [new("", "Value", true, [new(0, -1), new(0.3f, 0)]), new("", "Size", true, [new(0, new Vector3(-0.5f, -0.5f, 0)), new(0.9f, default, Ease.Swing)]),
            new("", "Turn", true, [new(0, new Vector3(0, 0, 90)), new(0.9f, default, Ease.Out)])]),
    ]);

    static readonly StateSet s_door = new("Door", "Off",
    [
        new("Off", 0, false, [Hide("Actor"), Hide("Chalk")]),
        new("In", 1.55f, false,
        [
            new("Shadow", "Place", true, [new(0, new(-70, 0)), new(0.2f, new(60, 30)), new(0.4f, new(-40, -10)), new(0.6f, new(70, 10)), new(0.8f, default)]),
            new("Chalk", "Value", true, [new(0, -1), new(0.88f, -1), new(0.95f, 0), new(1.2f, -0.2f), new(1.55f, -1)]),
            new("Chalk", "Size", true, [new(0.88f, new Vector3(-0.6f)), new(1.5f, new Vector3(0.9f, 0.9f, 0), Ease.Out)]),
            new("Actor", "Value", true, [new(0, -1), new(1.1f, -1), new(1.25f, 0)]),
            new("Actor", "Size", true, [new(1.1f, new Vector3(-0.08f, -0.08f, 0)), new(1.5f, default, Ease.Swing)]),
        ]),
        new("On", 3.6f, true, [Hide("Shadow"), Hide("Chalk"), new("Actor", "Size.Y", true, [new(0, default), new(1.8f, 0.008f, Ease.InOut), new(3.6f, default, Ease.InOut)])]),
    ]);

    static readonly StateSet s_things = new("Things", "Off",
    [
        new("Off", 0, false, [Hide("")]),
        new("In", 1.1f, false, [new("", "Value", true, [new(0, -1), new(0.1f, 0), new(0.9f, 0), new(1.1f, -1)]),
            new("", "Place", true, [new(0, new(640, 0)), new(0.4f, default, Ease.Swing), new(0.85f, default), new(1.1f, new(0, -160), Ease.In)]),
            new("", "Turn", true, [new(0.5f, default), new(0.62f, new Vector3(0, 0, -20), Ease.Out), new(0.78f, default, Ease.InOut)])]),
    ]);

    static ClipTrack Hide(string part) => new(part, "Value", true, [new(0, -1)]);

    public void Write(TemplateBook book)
    {
        book.Add(Stage.MemberLevelUp.Path_MemberLevelUp, LevelUp);
        book.Add(Stage.MemberEvolution.Path_MemberEvolution, Bloom);
        book.Add(Stage.MemberParamUp.Path_MemberParamUp, Training);
    }

    static void Place(TemplateMaker t, string name)
    {
        var place = t.Group("Place").Add<Scenery>();
        for (int i = 0; i < s_layers.Length; i++) place.Picture($"Sheet{i + 1}", 1720, 900, path: Scenery.PathOf(name, s_layers[i]));
        t.Group("TapArea").Touch(2560, 1200, 0);
    }

    static TemplateMaker Above(TemplateMaker t, string name, int depth) => t.Group(name).Add<Panel>(panel => panel.Depth = depth);

    static void LevelUp(TemplateMaker t)
    {
        t.Add<MemberStagingLevelUpMain>();
        Place(t, "home-spring-night");
        var cards = Above(t, "Cards", 2);
        for (int i = 0; i < Flying; i++)
        {
            var card = cards.Group($"CtrlCard{i + 1}", -110 - i % 5 * 88 - i / 5 % 2 * 40, -132 + i / 5 * 26).Moves(s_fly);
            card.Sprite("Boat", "Paper_Boat");
            card.Sprite("Card", "CardM_Back", 0, 0, 88, 118);
        }
        var back = Above(t, "Behind", 4);
        var bravo = back.Group("CtrlExcellent", 0, 60).Moves(s_bravo);
        bravo.Sprite("Rays", "Rays", 0, -40, 860, 860).Moves(new("Rays", "Loop", [new("Loop", 24, true, [new("", "Turn", true, [new(0, default), new(24, new Vector3(0, 0, -360))])])]));
        bravo.Particles("Paper", 40, air =>
        {
            (air.Rate, air.Life, air.Speed, air.Direction, air.Spin) = (16, new(3, 4), new(90, 170), new(240, 300), new(-160, 160));
            (air.FirstTint, air.LastTint) = (Engine.Drawing.Colour.White, Engine.Drawing.Colour.White.WithAlpha(0));
        }, "Paper_1", "Paper_2", "Paper_3", "Paper_4").Object.Place = new(0, 330, 0);

        var actor = Above(t, "Actor", 6).Group("CtrlAll", 0, -70).Moves(s_actor);
        actor.Picture("ImgChr", 800 * Figure, 1000 * Figure);
        var wall = Above(t, "Wall", 8);
        wall.Group("CtrlRoad").Moves(s_road).Sprite("Stones", "Quay_Stone", Stone / 2, -245, Stone * 18, 150).Set<Sprite>(stones => stones.Kind = SpriteKind.Tiled);
        wall.Group("LinkSeal", 452, -176).Object.Size = new(0.62f, 0.62f, 1);
        var crab = wall.Group("CtrlSkillUp", 250, -176).Moves(s_crab);
        crab.Group("LinkCrab").Object.Size = new(0.45f, 0.45f, 1);
        crab.Sprite("Sign", "Wood_Sign", 0, 226).Label("SignText", "SKILL UP.", Letters.Name.In(Paint.Ink), 0, 4).Says(Words.Mb_Show_SkillUp);

        var row = Above(t, "Row", 12);
        var hats = row.Group("CtrlRow", 0, -262).Moves(s_hat);
        for (int i = 0; i < Row; i++) hats.Sprite($"Hat{i}", s_hats[i * 5 % 3], (i - (Row - 1) / 2f) * 146, i % 2 * 8);

        var words = Above(t, "Words", 14);
        Ribbon(words.Group("CtrlSuccess", -330, 190).Moves(s_ribbon), "LabelSuccess", "Well played");
        // The words come with the rays, and lie before whoever leaps.
        var great = Above(bravo, "Great", 14).Group("Ribbon", -330, 130);
        Ribbon(great, "Bravo", "Bravo!").Says(Words.Mb_Show_Great);
        great.Label("LabelExp", "Experience ×1.5", Letters.Name.In(Paint.PaperWhite).Outlined(Paint.Night), 0, -72);
    }

    static TemplateMaker Ribbon(TemplateMaker t, string name, string text)
    {
        t.Sprite("Belt", "Belt_Show", 0, 0, 440);
        return t.Label(name, text, Letters.Title with { Size = 34 }, 0, 6);
    }

    static void Bloom(TemplateMaker t)
    {
        t.Add<MemberStagingEvolutionMain>();
        Place(t, "stage-night");
        var show = Above(t, "CtrlStagingEvolutin", 4).Moves(s_bloom);
        show.Sprite("Dark", "White", 0, 0, 2560, 1200, Paint.Shadow);
        show.Group("Old", 0, -40).Picture("ImgChr01", 800 * Figure, 1000 * Figure).Front(4);
        show.Group("New", 0, -40).Picture("ImgChr", 800 * Figure, 1000 * Figure).Front(6);
        // What the circle leaves behind the second time: it wasn't the card that changed, it's the others.
        var wreath = show.Group("Wreath", 0, 20).Moves(s_wreath).Front(2);
        for (int i = 0; i < Flowers; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Flowers);
            wreath.Sprite($"Flower{i}", i % 3 == 0 ? "Ic_Evolution" : "Flower_1", sin * 262, cos * 262, 60, 60).Turned(-i * 360f / Flowers);
        }
        show.Sprite("Circle", "Spark_Circle", 80, -60).Front(10);
        var air = Above(t, "Air", 8);
        string[] falls = ["Tap_Petal", "Drag_Spark", "Tap_Strip", "Drag_Dot"];
        for (int i = 0; i < falls.Length; i++)
        {
            var fall = air.Group($"Fall{i + 1}", 0, 350).Add<EffectPlayer>();
            for (int at = -2; at <= 2; at++) fall.Particles($"Air{at + 3}", 16, drops =>
            {
                (drops.Rate, drops.Life, drops.Speed, drops.Direction, drops.Spin) = (3, new(4, 6), new(90, 160), new(225, 315), new(-90, 90));
                (drops.FirstTint, drops.LastTint) = (Engine.Drawing.Colour.White, Engine.Drawing.Colour.White.WithAlpha(0));
            }, falls[i]).Object.Place = new(at * 250, 0, 0);
        }
        var row = Above(t, "Row", 12).Group("CtrlRow", 0, -282).Moves(s_breath);
        for (int i = 0; i < Row; i++) row.Sprite($"Hat{i}", s_hats[i * 5 % 3], (i - (Row - 1) / 2f) * 146, i % 2 * 8);
    }

    static void Training(TemplateMaker t)
    {
        t.Add<MemberStagingParamUpMain>();
        Place(t, "rehearsal");
        var all = Above(t, "CtrlAll", 4).Moves(s_door);
        all.Sprite("Door", "Rehearsal_Door", -150, -50);
        all.Group("Shadow", -150, 40).Sprite("Somebody", "Row_Wool", 0, 0, 100, 110, Paint.Ink.WithAlpha(0.5f)).Front(2);
        all.Sprite("Paper", "Plate_Paper", -150, 204, 170, 40).Front(4).Label("PaperText", "REHEARSAL", Letters.Sign, 0, 0).Says(Words.Mb_Show_Rehearsal);
        all.Group("Actor", -150, -70).Picture("ImgChr", 800 * Figure, 1000 * Figure).Front(8);
        all.Sprite("Chalk", "Chalk_Cloud", -150, -140).Front(10);

        var speech = Above(t, "Speech", 8).Group("CtrlBalloon", 250, 120).Moves(Moves.Panel("Speech", 0.35f, 0.18f, size: -0.3f), "Off");
        speech.Balloon("Balloon", "They taught me to fall over.", 440, 120).Inside("Text").Object.Name = "Label";
        var things = Above(t, "Things", 10).Group("CtrlItem", 250, -120).Moves(s_things);
        for (int i = 0; i < 4; i++) things.Picture($"Item{i + 1}", 110, 110, (i - 1.5f) * 130);
    }
}
