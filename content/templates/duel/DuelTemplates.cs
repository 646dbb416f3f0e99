using Quorel.Content.Staging;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Duel;
using Quorel.Features.Duel.Widgets;
using Quorel.Ui.Core;
using static Quorel.Features.Duel.EtudeMainReel;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringEtudeMain.ID;

namespace Quorel.Content.Templates.Duel;

/// <summary>The gauges of a duel, and what hangs over the bridge.</summary>
public sealed class DuelTemplates : ITemplates
{
    const string Folder = "Prefab/UI/EtudeMain/EtudeMain_";

    /// <summary>Half the gauge's width.</summary>
    const float HalfWidth = 498;

    /// <summary>The width of the gauge's edge.</summary>
    const float EdgeWidth = 5;
    const float GaugeHeight = 26;

    /// <summary>How far the flags stand from the gauge's middle.</summary>
    const float FlagDistance = 246;

    /// <summary>How much larger words and icons are in upright windows.</summary>
    const float UprightScale = 1.5f;

    /// <summary>The width of an ad-lib's cloth, whose ends are never seen, however wide the window is.</summary>
    const float ClothWidth = 2600;

    static readonly StateSet s_flagStates = new("Flag", "Off",
    [
        Clip("Off", duration: 0),
        Clip("On", 0.3f,
            SetTo("Lit", "Active", At(0, true)),
            Rotate(Self, At(0, 0), At(0.1f, 14, Ease.Out), At(0.3f, 0, Ease.Swing))),
    ]);

    static readonly StateSet s_gaugeGlint = new("Glint", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Loop("Loop", 1.2f,
            ChangeBy(Self, "Position.X", At(0, 0), At(0.9f, 20 - FlagDistance), At(1.2f, 20 - FlagDistance)),
            Fade(Self, At(0, Hidden), At(0.15f, Shown), At(0.75f, Shown), At(0.9f, Hidden), At(1.2f, Hidden))),
    ]);

    static readonly StateSet s_starStates = new("DuelStar", "Off",
    [
        Clip("Off", duration: 0),
        Clip("In", 0.4f,
            SetTo("Lit", "Active", At(0, true)),
            Rotate(Self, At(0, 0), At(0.4f, 360, Ease.Out)),
            ChangeBy(Self, "Scale", At(0, 0), At(0.2f, new(0.9f, 0.9f), Ease.Out), At(0.4f, 0, Ease.In))),
        Clip("On", duration: 0, SetTo("Lit", "Active", At(0, true))),
    ]);

    /// <summary>The posy, which is thrown from below and sticks.</summary>
    static readonly StateSet s_posyStates = new("Posy", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.5f,
            ChangeBy(Self, "Position", At(0, new(380, -560)), At(0.4f, 0, Ease.Out)),
            Rotate(Self, At(0, -300), At(0.4f, 0), At(0.45f, 12), At(0.5f, 0))),
        Clip("On", duration: 0),
    ]);

    /// <summary>The names unroll once the gauge has come down.</summary>
    static readonly StateSet s_plateStates = new("DuelPlate", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.55f,
            Fade(Self, At(0, Hidden), At(0.3f, Hidden), At(0.36f, Shown)),
            ChangeBy(Self, "Scale.Y", At(0, -1), At(0.3f, -1), At(0.55f, 0, Ease.Swing))),
        Clip("On", duration: 0),
    ]);

    /// <summary>
    /// The bonus word, which pops up, swings and leaves upwards. Nothing removes the word, so it can't be seen at the
    /// end.
    /// </summary>
    static readonly StateSet s_bonusStates = new("Bonus", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("InOut", 1.2f,
            ChangeBy("Word", "Scale", At(0, new(-0.4f, -0.4f)), At(0.25f, 0, Ease.Swing), At(1.2f, 0)),
            Rotate("Word", At(0, -8), At(0.3f, 5, Ease.InOut), At(0.5f, 0, Ease.InOut)),
            ChangeBy("Word", "Position.Y", At(0, 0), At(0.95f, 0), At(1.2f, 180, Ease.In)),
            Fade(Self, At(0, Hidden), At(0.06f, Shown), At(1, Shown), At(1.2f, Hidden))),
    ]);

    static readonly StateSet s_spectatorsStandUp = new("Backs", "Stand",
    [
        Clip("Stand", 1.2f,
            ChangeBy(Self, "Position.Y",
                At(0, -800), At(0.2f, -800), At(0.4f, 0, Ease.Out), At(0.9f, 0), At(1.15f, -800, Ease.In))),
    ]);

    /// <summary>
    /// The card with the result comes when the joke is over, and the word for won or lost drops onto the card.
    /// </summary>
    static readonly StateSet s_resultStates = new("DuelResult", "In",
    [
        Clip("In", 3.85f,
            ChangeBy("Card", "Position.X", At(0, 1500), At(2.9f, 1500), At(3.25f, 0, Ease.Swing)),
            // The word for won or lost waits above the usual window. High windows show that place, so it is hidden.
            Fade("Top/Word", At(0, Hidden, Ease.Hold), At(3.15f, Shown, Ease.Hold)),
            ChangeBy("Top/Word", "Position.Y", At(0, 460), At(3.15f, 460), At(3.4f, 0, Ease.In)),
            Rotate("Top/Word", At(3.4f, 0), At(3.5f, -7, Ease.Out), At(3.67f, 4, Ease.InOut),
                At(3.85f, 0, Ease.InOut))),
        Clip("Out", 0.25f,
            ChangeBy("Card", "Position.X", At(0, 0), At(0.25f, 1500, Ease.In)),
            Fade("Top/Word", At(0, Shown), At(0.15f, Hidden))),
    ]);

    /// <summary>The guest's half of a double ad-lib, which follows the lead's from the other side.</summary>
    static readonly StateSet s_secondAdlibStates = new("SecondAdlib", "In",
    [
        Clip("In", 1.05f, ChangeBy(Self, "Position.X", At(0, 2400), At(0.8f, 2400), At(1.05f, 0, Ease.Out))),
    ]);

    static readonly StateSet s_paperStates = new("DuelPoints", "Off",
    [
        Clip("Off", duration: 0, ChangeBy(Self, "Position.Y", At(0, -420))),
        Clip("In", 0.3f, ChangeBy(Self, "Position.Y", At(0, -420), At(0.3f, 0, Ease.Swing))),
        Clip("Out", 0.25f,
            ChangeBy(Self, "Position.Y", At(0, 0), At(0.25f, -420, Ease.In)),
            Fade(Self, At(0.1f, Shown), At(0.25f, Hidden))),
    ]);
    static readonly StateSet s_bannerStates = new("DuelBanner", "In",
    [
        Clip("In", 0.3f,
            ChangeBy(Self, "Scale.X", At(0, -1), At(0.3f, 0, Ease.Out)),
            Fade(Self, At(0, Hidden), At(0.15f, Shown))),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add(EtudeMain.Path, AddGauges);
        templates.Add(Folder + "Start",
            static t => AddBanner(t, "The audience throws in an object.", "Whoever makes more of it wins.",
                Words.Etm_Text01, Words.Etm_Text02));
        templates.Add(Folder + "Turn", WriteTurn);
        (string Name, float Y, int PaperCount)[] bonuses =
            [("02", 84, 16), ("03", 84, 16), ("05", 44, 30), ("06", 44, 30), ("07", 4, 44), ("Max", 4, 60)];
        foreach (var (name, y, paperCount) in bonuses)
            templates.Add(EtudeMain.BonusPath + name, t => WriteBonus(t, y, paperCount, name));
        templates.Add(Folder + "Win", static t => AddResult(t, "Word_Win", w: 230, h: 129, x: -408, y: 30));
        templates.Add(Folder + "Lose", static t => AddResult(t, "Word_Lose", w: 320, h: 70, x: 40, y: 86));
        templates.Add(EtudeMainResult.Path, AddPoints);
        // "Set" is an ad-lib of the lead and the guest together.
        foreach (var skill in new[] { AdlibSkill.Lead, AdlibSkill.Guest, AdlibSkill.Set })
            templates.Add($"{Folder}AdlibSkill_{skill}", t => AddAdlib(t, skill));
    }

    static void WriteTurn(TemplateMaker t)
    {
        t.Add<EtudeTurn>();
        AddBanner(t, "A Brave Mistake", "First up: the Tollhouse Players",
            firstText: null,
            secondText: null); // code fills both in
    }

    static void WriteBonus(TemplateMaker t, float y, int paperCount, string? name)
    {
        AddBonus(t, y, paperCount);
        if (name == EtudeMain.FullGaugeBonus) AddRisingAudience(t);
    }

    static void AddGauges(TemplateMaker t)
    {
        t.Add<EtudeMain>();
        t.Group("TapArea").AddTouchArea(w: 4000, h: 4000, depth: 0).Add<EtudeTapArea>();
        t.Group("LinkBalloon");
        t.Edge(UIAnchor.Side.Top).Sprite("Valance", "Valance", 0, -34, w: 2560)
            .Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled).BringForward(30);
        var frame = t.Edge(UIAnchor.Side.Top).Group("CtrlGauge").Add<EtudeCtrlGauge>().Group("Frame", 0, -102)
            .Animate(Moves.FromTop, firstState: "Off");
        frame.Sprite("Back", "Duel_Back", 0, 0, w: HalfWidth * 2).BringForward(10);
        const float lengthPastWinningFlag = HalfWidth - EdgeWidth - FlagDistance;
        AddFill("GaugeEnemy", "Duel_Fill_Enemy", (HalfWidth - EdgeWidth) / 2, w: HalfWidth - EdgeWidth);
        AddFill("GaugeQuorel01", "Duel_Fill_Quorel", -FlagDistance / 2, w: FlagDistance, fillsLeftwards: true);
        AddFill("GaugeQuorel02", "Duel_Fill_Over", -FlagDistance - lengthPastWinningFlag / 2, w: lengthPastWinningFlag,
            fillsLeftwards: true);
        frame.Group("CtrlQuorelGauge", -FlagDistance).Add<EtudeCtrlQuorelGauge>().Group("Glint").Animate(s_gaugeGlint)
            .Sprite("Light", "White", 0, 0, w: 14, h: 22, Paint.PaperWhite.WithAlpha(0.6f)).Rotate(14).BringForward(13);
        var starLine = frame.Group("CtrlGaugeLine", -FlagDistance)
            .Add<EtudeCtrlGaugeLine>(static line => line.m_length = lengthPastWinningFlag);
        for (int starNumber = 1; starNumber <= 3; starNumber++)
        {
            var star = starLine.Group($"Star{starNumber}", -starNumber * 76).Animate(s_starStates);
            star.Sprite("Dark", "Duel_Star_0").BringForward(14);
            star.Sprite("Lit", "Duel_Star_1").Off().BringForward(15);
        }
        frame.Sprite("Middle", "Duel_Half").BringForward(16)
            .Label("Half", "½",
                Letters.Title.WithColour(Paint.LampPale) with { Size = 34, Effect = TextEffect.None }, 0, 3);
        var flag = frame.Group("CtrlBordMark", -FlagDistance, -2).Add<EtudeCtrlBordMark>().Animate(s_flagStates);
        // The flag's cloth points to the middle of the gauge, where it hides no star.
        flag.Sprite("Flag", "Duel_Flag_0", 20).BringForward(18);
        flag.Sprite("Lit", "Duel_Flag_1", 20).Off().BringForward(19);
        frame.Sprite("CtrlFlowerL", "Cn_Posy", -HalfWidth + 4, 2, w: 58, h: 58).Add<EtudeCtrlFlowerL>()
            .Animate(s_posyStates).BringForward(20);
        AddPlate("PlateQuorel", "The Last Ferry", Paint.Curtain, -394, w: 208);
        AddPlate("PlateEnemy", "the Tollhouse Players", Colour.Parse("7A6A45"), 366, w: 264);
        var icons = frame.Group("Icons", -208, -44).UprightBy(-128, -64, UprightScale).Group("CtrlIcon")
            .Add<EtudeCtrlIcon>();
        AddIcon("CtrlLeadIcon", "Lead", x: -42);
        AddIcon("CtrlGuestIcon", "Guest", x: 42);
        var skipPart = t.Edge(UIAnchor.Side.TopRight, -50, -212).GrowUpright(1.7f, x: -30, y: -146).Group("CtrlBtnSet")
            .Add<EtudeCtrlBtnSet>().Animate(Moves.FromRight, firstState: "Off");
        // The touch area also covers the word below the button.
        skipPart.RoundButton("Skip", "Sg_Skip", RoundLook.Night).BringForward(10)
            .Set<TouchArea>(static area => (area.Centre, area.Extent) = (new(0, -12, 0), new(80, 92, 1)));
        skipPart.Label("SkipText", "Skip", Letters.NoteBold.WithColour(Paint.PaperWhite).Outlined(Paint.Night), 0, -42)
            .Says(Words.Etm_Skip).BringForward(10);

        void AddFill(string name, string sprite, float x, float w, bool fillsLeftwards = false)
        {
            var fill = frame.Sprite(name, sprite, x, 0, w, GaugeHeight).BringForward(12).Add<EtudeGauge>();
            if (fillsLeftwards) fill.Object.Scale = new(-1, 1, 1);
        }

        // In upright windows the plate grows towards the middle.
        void AddPlate(string name, string text, Colour colour, float x, float w) =>
            frame.Group("For" + name, x, -44) // the plate's place
                .UprightBy(MathF.Sign(-x) * (UprightScale - 1) * w / 2, -12, UprightScale)
                .Group(name)
                .Add<EtudeCtrlPlate>().Animate(s_plateStates).NamePlate("Plate", text, colour, 0, 0, w).BringForward(10)
                .Add<EtudePlate>();

        void AddIcon(string name, string text, float x) =>
            icons.Sprite(name, "Plate_Night", x, 0, w: 78, h: 30).BringForward(10)
                .Label("Text", text, Letters.NoteBold.WithColour(Paint.LampPale), 0, 1);
    }

    static void AddBanner(TemplateMaker t, string firstLineSample, string secondLineSample,
        Words? firstText, Words? secondText)
    {
        var strip = t.Edge(UIAnchor.Side.Top, 0, -196).GrowUpright(UprightScale, x: 0, y: -54)
            .Group("Strip").Animate(s_bannerStates);
        strip.Sprite("Back", "Duel_Strip", 0, 0, w: 460).BringForward(24);
        var actLabel = strip.Label("LabelAct", firstLineSample, Letters.Name.WithColour(Paint.Lamp), 0, 14)
            .BringForward(25);
        var troupeLabel = strip
            .Label("LabelTeam", secondLineSample, Letters.BodyBold.WithColour(Paint.PaperWhite), 0, -16)
            .BringForward(25);
        if (firstText != null) actLabel.Says(firstText);
        if (secondText != null) troupeLabel.Says(secondText);
    }

    static void AddBonus(TemplateMaker t, float y, int paperCount)
    {
        var bonus = t.GrowUpright(UprightScale, x: 0, y: 130).Group("Bonus").Add<EtudeMainBonus>()
            .Animate(s_bonusStates);
        bonus.Sprite("Word", "Word_Bonus", 0, y).BringForward(32);
        var thrownThings = bonus.Group("Air", 0, y + 60).StartsParticles();
        AddThrown("Paper", thingCount: paperCount, rate: paperCount * 2, scale: 1, "Paper_1", "Paper_2",
            "Paper_3", "Paper_4");
        bool hasHats = paperCount >= 30, hasSandwich = paperCount >= 44;
        if (hasHats) AddThrown("Hats", thingCount: paperCount / 8, rate: 12, scale: 0.6f, "Hat_Small");
        if (hasSandwich) AddThrown("Sandwich", thingCount: 1, rate: 5, scale: 0.8f, "Duel_Sandwich");

        void AddThrown(string name, int thingCount, float rate, float scale, params string[] sprites) =>
            thrownThings.Particles(name, maxCount: thingCount, particles =>
            {
                particles.Rate = rate;
                particles.Life = Between(0.8f, 1.1f);
                particles.Speed = Between(160, 360);
                particles.Direction = Between(20, 160);
                particles.Pull = new(0, -520);
                particles.Spin = Between(-260, 260);
                particles.Spread = new(200, 20);
                (particles.FirstTint, particles.LastTint) = (Colour.White, Colour.White.WithAlpha(0));
                particles.Growth = new(scale);
            }, sprites).BringForward(33);
    }

    /// <summary>Adds row A, which stands up, so that for half a second only backs are seen.</summary>
    static void AddRisingAudience(TemplateMaker t)
    {
        const float spectatorHatScale = 3;
        var row = t.Edge(UIAnchor.Side.Bottom).GrowUpright(1.7f).Group("RowA").Animate(s_spectatorsStandUp);
        // The row behind row A stands up, too.
        for (int rowIndex = 1; rowIndex >= 0; rowIndex--)
            for (int seat = 0; seat < 6; seat++)
            {
                string hat = StageRigs.ChooseSpectatorHat(seat: seat, rowIndex);
                // Each row sits half a seat aside, and neighbours differ in height.
                float seatsFromMiddle = seat - 2.5f + rowIndex / 2f, heightDifference = seat % 2 * 20;
                float x = seatsFromMiddle * 215, y = 160 + rowIndex * 150 + heightDifference;
                row.Sprite($"Back{rowIndex}_{seat}", hat, x, y, w: 120 * spectatorHatScale, h: 130 * spectatorHatScale)
                    .BringForward(rowIndex > 0 ? 28 : 30);
            }
    }

    static void AddResult(TemplateMaker t, string word, float w, float h, float x, float y)
    {
        t.Add<EtudeWinLose>();
        var resultGroup = t.GrowUpright(UprightScale, x: 0, y: 330)
            .Group("All", 0, 66).Add<Panel>(static panel => panel.Depth = 20).Animate(s_resultStates);
        var card = resultGroup.Group("Card").Sprite("Paper", "Panel", 40, 0, w: 640, h: 138).UprightBy(-40, 0);
        const float windowWidth = 110, windowHeight = 118;
        var window = card.ClippedGroup("Window", windowWidth, windowHeight, x: -232, y: 2)
            .Set<Panel>(static panel => panel.Depth = 21);
        window.Sprite("Ground", "White", 0, 0, windowWidth, windowHeight, Paint.PaperShade);
        // The card's window cuts off tall hats, but never the face.
        window.Picture("Texture", w: 300, h: 375, x: 0, y: -84).BringForward();
        card.Label("Label", "We won. I've written to all six of them. They'd already written back.",
            Letters.Question, -166, 2, w: 464, h: 100, TextAlign.Left).BringForward(2);
        // Upright windows have no room for the word beside the card.
        const float cardLeftX = -300;
        bool isBesideCard = x < cardLeftX;
        resultGroup.Group("Top").UprightBy(isBesideCard ? 162 : -40, isBesideCard ? 108 : 0).Group("Word", x, y)
            .Add<Panel>(static panel => panel.Depth = 22).Sprite("Letters", word, 0, 0, w, h);
    }

    /// <summary>
    /// Adds the points of a duel between both front rows, and in upright windows over the leaders' heads, where they
    /// hide no face.
    /// </summary>
    static void AddPoints(TemplateMaker t) =>
        AddPointsPaper<EtudeMainResult>(t, depth: 24, h: 110, uprightScale: 1.7f, uprightRise: 60).Object
            .FindAbove<UIAnchor>()!.m_centredUpright = true;

    /// <param name="uprightScale">How much larger the paper is in upright windows, and <paramref name="uprightRise"/>
    /// how much higher it lies there.</param>
    internal static TemplateMaker AddPointsPaper<T>(TemplateMaker t,
        int depth, float h, float uprightScale, float uprightRise)
        where T : EtudeMainResult, new()
    {
        const float w = 610;
        t.Add<T>();
        var paper = t.Edge(UIAnchor.Side.Bottom, 0, h / 2 + 4).GrowUpright(uprightScale, x: 0, y: uprightRise)
            .Group("CtrlResult")
            .Add<EtudeCtrlResult>().Add<Panel>(panel => panel.Depth = depth).Animate(s_paperStates)
            .Sprite("Sheet", "Panel", 0, h / 2, w, h).Set<Sprite>(static sheet => sheet.Pivot = Pivot.Top);
        // The points just won stand beside the label, and the total stands below both.
        const float outerX = w / 2 - 25, secondColumnX = 20, digitSpacing = 35, pointsScale = 0.56f;
        const float labelY = -22, sumY = labelY - digitSpacing;
        paper.Label("TotalTitle", "Claps so far", Letters.BodyBold, -outerX, labelY, align: TextAlign.Left)
            .Says(Words.Etm_TotalPt);
        paper.Label("HaveTitle", "Claps to spend", Letters.BodyBold, secondColumnX, labelY, align: TextAlign.Left)
            .Says(Words.Etm_HavePt);
        AddSum("PointTotal", -secondColumnX);
        AddSum("PointHave", outerX);
        AddInfo(number: 1, "Event cards: +250 claps", x: -outerX, w: 190, TextAlign.Left);
        AddInfo(number: 2, "Stars: ×1.6", x: outerX, w: 370, TextAlign.Right);
        return paper;

        void AddSum(string name, float rightX)
        {
            var points = paper.Points(name, digits: 7, rightX, y: sumY);
            points.Object.Scale = new(pointsScale, pointsScale, 1);
            points.FindChild("NumPlusPt").Object.Position = new(0, digitSpacing / pointsScale, 0);
        }

        void AddInfo(int number, string text, float x, float w, TextAlign align) =>
            paper.Group($"CtrlInfo{number}", x, sumY - 30).Add<EtudeCtrlInfo>()
                .Label("Label", text, Letters.Body, 0, 0, w, h: 28, align);
    }

    /// <summary>
    /// Adds an ad-lib on a torn cloth, which comes from the side of the actor who has the idea, over the heads of the
    /// people on the bridge. There it hides the gauge, and in upright windows only the sky.
    /// </summary>
    static void AddAdlib(TemplateMaker t, AdlibSkill skill)
    {
        const float bustX = 290;
        bool isFromRight = skill == AdlibSkill.Guest;
        // Where the lead and the guest have an ad-lib together, both names are on the cloth, in smaller letters.
        bool isByLeadAndGuest = skill == AdlibSkill.Set;
        t.Add<EtudeAdlibSkill>();
        float awayX = isFromRight ? 1400 : -1400;
        var panel = t.Edge(UIAnchor.Side.Top, 0, -166).GrowUpright(1.3f, x: 0, y: -510)
            .Group("Rig_Panel").Add<Panel>(static cloth => cloth.Depth = 16)
            .Animate(Moves.CreateInOut("Adlib", enterDuration: 0.25f, leaveDuration: 0.2f, x: awayX),
                firstState: "Off");
        panel.Sprite("Torn", "Duel_Torn", 0, 0, ClothWidth, h: 280).BringForward(50);
        AddBust(panel, "Main", isFromRight ? bustX : -bustX, depth: 17);
        Words title = isFromRight ? Words.Etm_GuestAdlibSkill : Words.Etm_LeadAdlibSkill;
        var titleLetters = Letters.BodyBold.WithColour(Paint.LampPale);
        var nameLetters = Letters.Title with { Size = isByLeadAndGuest ? 26 : 34 };
        var pointLetters = Letters.Title.WithColour(Paint.Lamp) with { Size = isByLeadAndGuest ? 34 : 52 };
        // The words stand beside the figure.
        float x = isByLeadAndGuest ? 0 : isFromRight ? -80 : 80;
        float titleY = isByLeadAndGuest ? 90 : 62;
        float nameY = isByLeadAndGuest ? 62 : 20;
        float pointsY = isByLeadAndGuest ? 28 : -46;
        float nameWidth = isByLeadAndGuest ? 330 : 420;
        panel.Label("MainTitle", "The lead's ad-lib", titleLetters, x, titleY).Says(title).BringForward(54);
        panel.Label("MainName", "Express delivery", nameLetters, x, nameY, nameWidth, h: 48).BringForward(54);
        panel.Label("MainPoints", "+1,234", pointLetters, x, pointsY).BringForward(54);
        if (!isByLeadAndGuest) return;
        var guestHalf = panel.Group("Second").Animate(s_secondAdlibStates);
        AddBust(guestHalf, "Sub", bustX, depth: 18);
        guestHalf.Label("SubTitle", "The guest's ad-lib", Letters.BodyBold.WithColour(Paint.LampPale), 0, -6)
            .Says(Words.Etm_GuestAdlibSkill).BringForward(54);
        guestHalf.Label("SubName", "A second umbrella", Letters.Title with { Size = 26 }, 0, -34, w: 330, h: 38)
            .BringForward(54);
        guestHalf.Label("SubPoints", "+1,234", Letters.Title.WithColour(Paint.Lamp) with { Size = 34 }, 0, -68)
            .BringForward(54);

        // Adds a figure down to the elbows, so that what it holds up has an arm. It ends at the cloth's white hem.
        static void AddBust(TemplateMaker t, string name, float x, int depth) =>
            t.ClippedGroup(name + "Window", w: 440, h: 316, x, y: 60).Set<Panel>(window => window.Depth = depth)
                .Picture(name, w: 440, h: 550, x: 0, y: -116).BringForward(52);
    }
}
