using System.Numerics;
using Quorel.Content.Staging;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Duel;
using Quorel.Features.Duel.Widgets;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using static Quorel.Features.Duel.EtudeMainReel;
using Words = Quorel.Text.FixedStringAppStringEtudeMain.ID;

namespace Quorel.Content.Templates.Duel;

/// <summary>The gauges of a duel, and what hangs over the bridge.</summary>
public sealed class DuelTemplates : ITemplates
{
    const string Folder = "Prefab/UI/EtudeMain/EtudeMain_";

    /// <summary>Half the gauge's width, its edge, where the flag stands, and the gauge's height.</summary>
    const float Half = 498, Edge = 5, Flag = 246, High = 26;

    /// <summary>How much larger words and icons are in upright windows.</summary>
    const float Larger = 1.5f;

    /// <summary>The width of an ad-lib's cloth, whose ends are never seen, however wide the window is.</summary>
    const float ClothWidth = 2600;

    static readonly StateSet s_flag = new("Flag", "Off",
        [new("Off", 0, false, []),
            new("On", 0.3f, false,
                [new("Lit", "Active", false, [new(0, 1)]),
                    new("", "Turn", true,
                        [new(0, default), new(0.1f, new Vector3(0, 0, 14), Ease.Out),
                            new(0.3f, default, Ease.Swing)])])]);

    static readonly StateSet s_glint = new("Glint", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("Loop", 1.2f, true,
            [new("", "Place.X", true, [new(0, 0), new(0.9f, 20 - Flag), new(1.2f, 20 - Flag)]),
                new("", "Value", true, [new(0, -1), new(0.15f, 0), new(0.75f, 0), new(0.9f, -1), new(1.2f, -1)])]),
    ]);

    static readonly StateSet s_star = new("DuelStar", "Off",
    [
        new("Off", 0, false, []),
        new("In", 0.4f, false,
            [new("Lit", "Active", false, [new(0, 1)]),
                new("", "Turn", true, [new(0, default), new(0.4f, new Vector3(0, 0, 360), Ease.Out)]),
                new("", "Scale", true,
                    [new(0, default), new(0.2f, new Vector3(0.9f, 0.9f, 0), Ease.Out), new(0.4f, default, Ease.In)])]),
        new("On", 0, false, [new("Lit", "Active", false, [new(0, 1)])]),
    ]);

    /// <summary>The posy, which is thrown from below and sticks.</summary>
    static readonly StateSet s_posy = new("Posy", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("In", 0.5f, false,
            [new("", "Place", true, [new(0, new(380, -560)), new(0.4f, default, Ease.Out)]),
                new("", "Turn", true,
                    [new(0, new Vector3(0, 0, -300)), new(0.4f, default), new(0.45f, new Vector3(0, 0, 12)),
                        new(0.5f, default)])]),
        new("On", 0, false, []),
    ]);

    /// <summary>The names unroll once the gauge has come down.</summary>
    static readonly StateSet s_plate = new("DuelPlate", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("In", 0.55f, false,
            [new("", "Value", true, [new(0, -1), new(0.3f, -1), new(0.36f, 0)]),
                new("", "Size.Y", true, [new(0, -1), new(0.3f, -1), new(0.55f, 0, Ease.Swing)])]),
        new("On", 0, false, []),
    ]);

    /// <summary>
    /// The bonus word, which pops up, swings and leaves upwards. Nothing removes the word, so it can't be seen at the
    /// end.
    /// </summary>
    static readonly StateSet s_bonus = new("Bonus", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("InOut", 1.2f, false,
        [
            new("Word", "Scale", true,
                [new(0, new Vector3(-0.4f, -0.4f, 0)), new(0.25f, default, Ease.Swing), new(1.2f, default)]),
            new("Word", "Turn", true,
                [new(0, new Vector3(0, 0, -8)), new(0.3f, new Vector3(0, 0, 5), Ease.InOut),
                    new(0.5f, default, Ease.InOut)]),
            new("Word", "Place.Y", true, [new(0, 0), new(0.95f, 0), new(1.2f, 180, Ease.In)]),
            new("", "Value", true, [new(0, -1), new(0.06f, 0), new(1, 0), new(1.2f, -1)]),
        ]),
    ]);

    static readonly StateSet s_backs = new("Backs", "Stand",
        [new("Stand", 1.2f, false,
            [new("", "Place.Y", true,
                [new(0, -800), new(0.2f, -800), new(0.4f, 0, Ease.Out), new(0.9f, 0), new(1.15f, -800, Ease.In)])])]);

    /// <summary>The card comes when the joke is over, and the word drops onto it.</summary>
    static readonly StateSet s_result = new("DuelResult", "In",
    [
        new("In", 3.85f, false,
        [
            new("Card", "Place.X", true, [new(0, 1500), new(2.9f, 1500), new(3.25f, 0, Ease.Swing)]),
            // The word is hidden while it waits, since high windows would show it.
            new("Top/Word", "Value", true, [new(0, -1, Ease.Hold), new(3.15f, 0, Ease.Hold)]),
            new("Top/Word", "Place.Y", true, [new(0, 460), new(3.15f, 460), new(3.4f, 0, Ease.In)]),
            new("Top/Word", "Turn", true,
                [new(3.4f, default), new(3.5f, new Vector3(0, 0, -7), Ease.Out),
                    new(3.67f, new Vector3(0, 0, 4), Ease.InOut), new(3.85f, default, Ease.InOut)]),
        ]),
        new("Out", 0.25f, false,
        [
            new("Card", "Place.X", true, [new(0, 0), new(0.25f, 1500, Ease.In)]),
            new("Top/Word", "Value", true, [new(0, 0), new(0.15f, -1)]),
        ]),
    ]);

    /// <summary>The guest's half of a double ad-lib, which follows the lead's from the other side.</summary>
    static readonly StateSet s_second = new("SecondAdlib", "In",
        [new("In", 1.05f, false,
            [new("", "Place.X", true, [new(0, 2400), new(0.8f, 2400), new(1.05f, 0, Ease.Out)])])]);

    static readonly StateSet s_paper =
        new("DuelPoints", "Off",
            [new("Off", 0, false, [new("", "Place.Y", true, [new(0, -420)])]),
                new("In", 0.3f, false, [new("", "Place.Y", true, [new(0, -420), new(0.3f, 0, Ease.Swing)])]),
                new("Out", 0.25f, false,
                    [new("", "Place.Y", true, [new(0, 0), new(0.25f, -420, Ease.In)]),
                        new("", "Value", true, [new(0.1f, 0), new(0.25f, -1)])])]);
    static readonly StateSet s_banner = new("DuelBanner", "In",
        [new("In", 0.3f, false,
            [new("", "Size.X", true, [new(0, -1), new(0.3f, 0, Ease.Out)]),
                new("", "Value", true, [new(0, -1), new(0.15f, 0)])])]);

    public void Write(TemplateBook book)
    {
        book.Add(EtudeMain.Path, Gauges);
        book.Add(Folder + "Start",
            static t => Banner(t, "The audience throws in an object.", "Whoever makes more of it wins.",
                Words.Etm_Text01, Words.Etm_Text02));
        book.Add(Folder + "Turn", static t =>
        {
            t.Add<EtudeTurn>();
            Banner(t, "A Brave Mistake", "First up: the Tollhouse Players", null, null);
        });
        (string Name, float Y, int Paper)[] bonuses =
            [("02", 84, 16), ("03", 84, 16), ("05", 44, 30), ("06", 44, 30), ("07", 4, 44), ("Max", 4, 60)];
        foreach (var (name, y, paper) in bonuses)
            book.Add(EtudeMain.BonusPath + name, t =>
            {
                Bonus(t, y, paper);
                if (name == "Max") RowA(t);
            });
        book.Add(Folder + "Win", static t => Result(t, "Word_Win", 230, 129, -408, 30));
        book.Add(Folder + "Lose", static t => Result(t, "Word_Lose", 320, 70, 40, 86));
        book.Add(EtudeMainResult.Path, Points);
        foreach (var who in new[] { AdlibSkill.Lead, AdlibSkill.Guest, AdlibSkill.Set })
            book.Add($"{Folder}AdlibSkill_{who}", t => Adlib(t, who));
    }

    static void Gauges(TemplateMaker t)
    {
        t.Add<EtudeMain>();
        t.Group("TapArea").Touch(4000, 4000, 0).Add<EtudeTapArea>();
        t.Group("LinkBalloon");
        t.Edge(UIAnchor.Side.Top).Sprite("Valance", "Valance", 0, -34, 2560)
            .Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled).Front(30);
        var frame = t.Edge(UIAnchor.Side.Top).Group("CtrlGauge").Add<EtudeCtrlGauge>().Group("Frame", 0, -102)
            .Moves(Moves.FromTop, "Off");
        frame.Sprite("Back", "Duel_Back", 0, 0, Half * 2).Front(10);
        const float beyond = Half - Edge - Flag;
        Fill("GaugeEnemy", "Duel_Fill_Enemy", (Half - Edge) / 2, Half - Edge);
        Fill("GaugeQuorel01", "Duel_Fill_Quorel", -Flag / 2, Flag, true);
        Fill("GaugeQuorel02", "Duel_Fill_Over", -Flag - beyond / 2, beyond, true);
        frame.Group("CtrlQuorelGauge", -Flag).Add<EtudeCtrlQuorelGauge>().Group("Glint").Moves(s_glint)
            .Sprite("Light", "White", 0, 0, 14, 22, Paint.PaperWhite.WithAlpha(0.6f)).Turned(14).Front(13);
        var line = frame.Group("CtrlGaugeLine", -Flag).Add<EtudeCtrlGaugeLine>(static line => line.m_length = beyond);
        for (int i = 1; i <= 3; i++)
        {
            var star = line.Group($"Star{i}", -i * 76).Moves(s_star);
            star.Sprite("Dark", "Duel_Star_0").Front(14);
            star.Sprite("Lit", "Duel_Star_1").Off().Front(15);
        }
        frame.Sprite("Middle", "Duel_Half").Front(16)
            .Label("Half", "½", Letters.Title.In(Paint.LampPale) with { Size = 34, Effect = TextEffect.None }, 0, 3);
        var flag = frame.Group("CtrlBordMark", -Flag, -2).Add<EtudeCtrlBordMark>().Moves(s_flag);
        // The flag flies towards the middle, so that no star is behind it.
        flag.Sprite("Flag", "Duel_Flag_0", 20).Front(18);
        flag.Sprite("Lit", "Duel_Flag_1", 20).Off().Front(19);
        frame.Sprite("CtrlFlowerL", "Cn_Posy", -Half + 4, 2, 58, 58).Add<EtudeCtrlFlowerL>().Moves(s_posy).Front(20);
        Plate("PlateQuorel", "The Last Ferry", Paint.Curtain, -394, 208);
        Plate("PlateEnemy", "the Tollhouse Players", Colour.Parse("7A6A45"), 366, 264);
        var icons = frame.Group("Icons", -208, -44).UprightBy(-128, -64, Larger).Group("CtrlIcon").Add<EtudeCtrlIcon>();
        Icon("CtrlLeadIcon", "Lead", -42);
        Icon("CtrlGuestIcon", "Guest", 42);
        var skip = t.Edge(UIAnchor.Side.TopRight, -50, -212).Upright(1.7f, -30, -146).Group("CtrlBtnSet")
            .Add<EtudeCtrlBtnSet>().Moves(Moves.FromRight, "Off");
        // The word can be pressed, too.
        skip.Round("Skip", "Sg_Skip", RoundLook.Night).Front(10)
            .Set<TouchArea>(static area => (area.Centre, area.Extent) = (new(0, -12, 0), new(80, 92, 1)));
        skip.Label("SkipText", "Skip", Letters.Sign.In(Paint.PaperWhite).Outlined(Paint.Night), 0, -42)
            .Says(Words.Etm_Skip).Front(10);

        void Fill(string name, string sprite, float x, float w, bool toLeft = false)
        {
            var fill = frame.Sprite(name, sprite, x, 0, w, High).Front(12).Add<EtudeGauge>();
            if (toLeft) fill.Object.Scale = new(-1, 1, 1);
        }

        void Plate(string name, string text, Colour colour, float x, float w) =>
            frame.Group("For" + name, x, -44).UprightBy(MathF.Sign(-x) * (Larger - 1) * w / 2, -12, Larger).Group(name)
                .Add<EtudeCtrlPlate>().Moves(s_plate).NamePlate("Plate", text, colour, 0, 0, w).Front(10)
                .Add<EtudePlate>();

        void Icon(string name, string text, float x) =>
            icons.Sprite(name, "Plate_Night", x, 0, 78, 30).Front(10)
                .Label("Text", text, Letters.Sign.In(Paint.LampPale), 0, 1);
    }

    static void Banner(TemplateMaker t, string first, string second, Words? says, Words? also)
    {
        var strip = t.Edge(UIAnchor.Side.Top, 0, -196).Upright(Larger, 0, -54).Group("Strip").Moves(s_banner);
        strip.Sprite("Back", "Duel_Strip", 0, 0, 520).Front(24);
        var act = strip.Label("LabelAct", first, Letters.Name.In(Paint.Lamp), 0, 14).Front(25);
        var team = strip.Label("LabelTeam", second, Letters.Press.In(Paint.PaperWhite), 0, -16).Front(25);
        if (says != null) act.Says(says);
        if (also != null) team.Says(also);
    }

    static void Bonus(TemplateMaker t, float y, int paper)
    {
        var all = t.Upright(Larger, 0, 130).Group("Bonus").Add<EtudeMainBonus>().Moves(s_bonus);
        all.Sprite("Word", "Word_Bonus", 0, y).Front(32);
        var thrown = all.Group("Air", 0, y + 60).Add<EffectPlayer>();
        Thrown("Paper", paper, paper * 2, 1, "Paper_1", "Paper_2", "Paper_3", "Paper_4");
        if (paper >= 30) Thrown("Hats", paper / 8, 12, 0.6f, "Hat_Small");
        if (paper >= 44) Thrown("Sandwich", 1, 5, 0.8f, "Duel_Sandwich");

        void Thrown(string name, int most, float rate, float size, params string[] sprites) =>
            thrown.Particles(name, most, air =>
            {
                (air.Rate, air.Life, air.Speed, air.Direction, air.Pull, air.Spin, air.Spread) = (rate,
                    new(0.8f, 1.1f), new(160, 360), new(20, 160), new(0, -520), new(-260, 260), new(200, 20));
                (air.FirstTint, air.LastTint, air.Growth) = (Colour.White, Colour.White.WithAlpha(0), new(size));
            }, sprites).Front(33);
    }

    /// <summary>Adds row A, which stands up, so that for half a second only backs are seen.</summary>
    static void RowA(TemplateMaker t)
    {
        const float size = 3;
        var row = t.Edge(UIAnchor.Side.Bottom).Upright(1.7f).Group("RowA").Moves(s_backs);
        // The row behind row A stands up, too.
        for (int behind = 1; behind >= 0; behind--)
            for (int i = 0; i < 6; i++)
                row.Sprite($"Back{behind}_{i}", StageRigs.Hats[(i * 5 + behind) % 3],
                    (i - 2.5f + behind / 2f) * 215, 160 + behind * 150 + i % 2 * 20, 120 * size, 130 * size)
                    .Front(behind > 0 ? 28 : 30);
    }

    static void Result(TemplateMaker t, string word, float w, float h, float x, float y)
    {
        t.Add<EtudeWinLose>();
        var all = t.Upright(Larger, 0, 330).Group("All", 0, 66).Add<Panel>(static panel => panel.Depth = 20)
            .Moves(s_result);
        var card = all.Group("Card").Sprite("Paper", "Panel", 40, 0, 640, 138).UprightBy(-40, 0);
        card.Clip("Window", 110, 118, -232, 2).Set<Panel>(static panel => panel.Depth = 21)
            // A tall hat is cut off above, and the face below is whole.
            .Picture("Texture", 300, 375, 0, -84);
        card.Label("Label", "We won. I've written to all six of them. They'd already written back.", Letters.Question,
            -166, 2, 464, 100, TextAlign.Left).Front(2);
        // There is no room beside the card in upright windows.
        all.Group("Top").UprightBy(x < -300 ? 162 : -40, x < -300 ? 108 : 0).Group("Word", x, y)
            .Add<Panel>(static panel => panel.Depth = 22).Sprite("Letters", word, 0, 0, w, h);
    }

    /// <summary>
    /// Adds the points of a duel between both front rows, and in upright windows over the leaders' heads, where they
    /// hide no face.
    /// </summary>
    static void Points(TemplateMaker t) =>
        Points<EtudeMainResult>(t, 24, 110, 1.7f, 60).Object.Above<UIAnchor>()!.m_centredUpright = true;

    /// <param name="upright">How much larger the paper is in upright windows, and <paramref name="higher"/> how much
    /// higher it lies there.</param>
    internal static TemplateMaker Points<T>(TemplateMaker t, int depth, float h, float upright, float higher)
        where T : EtudeMainResult, new()
    {
        const float w = 610;
        t.Add<T>();
        var paper = t.Edge(UIAnchor.Side.Bottom, 0, h / 2 + 4).Upright(upright, 0, higher).Group("CtrlResult")
            .Add<EtudeCtrlResult>().Add<Panel>(panel => panel.Depth = depth).Moves(s_paper)
            .Sprite("Sheet", "Panel", 0, h / 2, w, h).Set<Sprite>(static sheet => sheet.Pivot = Pivot.Top);
        // What was just won stands beside the label, the sum below both.
        const float side = w / 2 - 25, middle = 20, apart = 35, size = 0.56f;
        const float up = -22, sum = up - apart;
        paper.Label("TotalTitle", "Claps so far", Letters.Press, -side, up, align: TextAlign.Left)
            .Says(Words.Etm_TotalPt);
        paper.Label("HaveTitle", "Claps to spend", Letters.Press, middle, up, align: TextAlign.Left)
            .Says(Words.Etm_HavePt);
        Sum("PointTotal", -middle);
        Sum("PointHave", side);
        Info(1, "Event cards: +250 claps", -side, TextAlign.Left);
        Info(2, "Stars: ×1.6", side, TextAlign.Right);
        return paper;

        void Sum(string name, float x)
        {
            var points = paper.Points(name, 7, x, sum);
            points.Object.Scale = new(size, size, 1);
            points.Inside("NumPlusPt").Object.Place = new(0, apart / size, 0);
        }

        void Info(int number, string text, float x, TextAlign align) =>
            paper.Group($"CtrlInfo{number}", x, sum - 30).Add<EtudeCtrlInfo>()
                .Label("Label", text, Letters.Body, 0, 0, number == 1 ? 190 : 370, 28, align);
    }

    /// <summary>
    /// Adds an ad-lib on a torn cloth, which comes from the side of the actor who has the idea, over the heads of the
    /// people on the bridge. There it hides the gauge, and in upright windows only the sky.
    /// </summary>
    static void Adlib(TemplateMaker t, AdlibSkill who)
    {
        const float side = 290;
        bool right = who == AdlibSkill.Guest, both = who == AdlibSkill.Set;
        t.Add<EtudeAdlibSkill>();
        var panel = t.Edge(UIAnchor.Side.Top, 0, -166).Upright(1.3f, 0, -510).Group("Rig_Panel")
            .Add<Panel>(static cloth => cloth.Depth = 16)
            .Moves(Moves.Panel("Adlib", 0.25f, 0.2f, x: right ? 1400 : -1400), "Off");
        panel.Sprite("Torn", "Duel_Torn", 0, 0, ClothWidth, 280).Front(50);
        Bust(panel, "Main", right ? side : -side, 17);
        Words title = right ? Words.Etm_GuestAdlibSkill : Words.Etm_LeadAdlibSkill;
        float x = both ? 0 : right ? -80 : 80;
        panel.Label("MainTitle", "The lead's ad-lib", Letters.Press.In(Paint.LampPale), x, both ? 90 : 62).Says(title)
            .Front(54);
        panel.Label("MainName", "Express delivery", Letters.Title with { Size = both ? 26 : 34 }, x,
            both ? 62 : 20, both ? 330 : 420, 48).Front(54);
        panel.Label("MainPoints", "+1,234", Letters.Title.In(Paint.Lamp) with { Size = both ? 34 : 52 }, x,
            both ? 28 : -46).Front(54);
        if (!both) return;
        var second = panel.Group("Second").Moves(s_second);
        Bust(second, "Sub", side, 18);
        second.Label("SubTitle", "The guest's ad-lib", Letters.Press.In(Paint.LampPale), 0, -6)
            .Says(Words.Etm_GuestAdlibSkill).Front(54);
        second.Label("SubName", "A second umbrella", Letters.Title with { Size = 26 }, 0, -34, 330, 38).Front(54);
        second.Label("SubPoints", "+1,234", Letters.Title.In(Paint.Lamp) with { Size = 34 }, 0, -68).Front(54);

        // Adds a figure down to the elbows, so that what it holds up has an arm.
        static void Bust(TemplateMaker t, string name, float x, int depth) =>
            t.Clip(name + "Window", 440, 342, x, 48).Set<Panel>(window => window.Depth = depth)
                .Picture(name, 440, 550, 0, -104).Front(52);
    }
}
