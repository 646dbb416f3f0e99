using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using TesselLib;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Chrome;

/// <summary>The counters at the upper edge: one row for the home page, another for all other screens.</summary>
public sealed class HeaderTemplates : ITemplates
{
    /// <summary>The height of the counters' row, from the window's upper edge.</summary>
    const float RowY = -28;

    /// <summary>The room for the plus beside the pearls.</summary>
    const float PlusWidth = 26;

    /// <summary>The scale of a gauge's large digits, so that three of them fit on both sides of the slash.</summary>
    const float ValueScale = 0.9f;

    public void Write(TemplateBook templates)
    {
        templates.Add("Prefab/UI/Footer/CommonHeaderMypage", WriteHomeHeader);

        templates.Add("Prefab/UI/Footer/CommonHeader", WriteHeader);
    }

    void WriteHomeHeader(TemplateMaker t)
    {
        t.Add<CommonHeaderMypageManager>().BringForward(40);
        // The header comes in by its three parts, each of which keeps to an edge of the screen.
        string[] headerPartPaths =
            [.. new[] { "LT", "RT", "CT" }.Select(static edge => $"Anchor{edge}/Place/Grown/All")];
        var header = t.Group("AnimeMain").Animate(
            Moves.CreateInOut("Header", enterDuration: 0.24f, leaveDuration: 0.16f, y: 130, parts: headerPartPaths));
        var leftBar = AddEdgeGrownUpright(UIAnchor.Side.TopLeft);
        var rightBar = AddEdgeGrownUpright(UIAnchor.Side.TopRight);
        // In upright windows the counters have two lines, and the curtain behind them is as high as both.
        var uprightCurtain = AddEdgeGrownUpright(UIAnchor.Side.Top).UprightOnly("High").Group("Cloth");
        for (int lineIndex = 0; lineIndex < 2; lineIndex++)
            uprightCurtain.Sprite($"Valance{lineIndex}", "Valance", 0, -PageFrame.CounterLineHeight * lineIndex - 34,
                w: 1280)
                .Set<Sprite>(static cloth => cloth.Kind = SpriteKind.Tiled).SendBack(1 + lineIndex);
        var rank = AddPlate(leftBar, "RankCont", x: 112, w: 136);
        AddPressArea(rank, "ColExp", w: 180, x: -20);
        rank.Label("Name", "Rank", Letters.NoteBold.WithColour(Paint.InkSoft), -33, 6, align: TextAlign.Left);
        AddFill(rank, "Gauge", GaugeOf.Exp, w: 86, x: 11, y: -10);
        AddNumber(rank, "PercentNumCont", "Num_Gauge", digits: 3, x: 39, y: 6, OthersController.OthersType.Tension,
            Pivot.Right, Paint.InkSoft).Object.Scale = new(0.75f);
        rank.Sprite("Sign", "Num_Time_Percent", 48, 6, tint: Paint.InkSoft).BringForward(3);
        var seal = rank.Sprite("Seal", "Rank_Seal", -71, -5).BringForward(4);
        AddNumber(seal, "RankNumCont", "Num_Rank", digits: 2, x: 0, y: 1, OthersController.OthersType.Rank,
            Pivot.Centre, Colour.White, gap: -4);
        rank.Badge("Pop", BadgeOf.Dot, -46, 18).BringForward(8);
        AddPressArea(AddGauge<LpController>(leftBar, "LpCont", GaugeOf.Lp, "Cn_Lp", 297, w: 214), "ColLp", w: 214);
        AddPressArea(AddGauge<SpController>(leftBar, "SpCont", GaugeOf.Sp, "Cn_Sp", 507, w: 178), "ColSp", w: 178);
        var jewel = AddCounter(AddSecondLine(leftBar, "Pearls", 689, uprightX: 100), "JewelCont", "Cn_Jewel", 0, w: 158,
            digits: 5, OthersController.OthersType.Jewel, roomAfterNumber: PlusWidth);
        AddPressArea(jewel, "ColJewel", w: 158);
        jewel.Sprite("Plus", "Btn_Plus", 62, 0).BringForward(3);
        AddCounter(AddSecondLine(leftBar, "Coins", 875, uprightX: 290), "CoinCont",
            "Cn_Coin", 0, w: 190, digits: 9, OthersController.OthersType.Coin);
        var battery = AddPlate(AddSecondLine(rightBar, "Clock", -79, uprightX: -79), "BatteryCont", 0, w: 134)
            .Add<BatteryController>();
        AddTimeDigits(battery, 20, 0, scale: 1.3f, Paint.Ink);
        battery.Sprite("SpriteBattery", "Battery01_3", 42, 0);
        battery.Sprite("SpriteBatteryChg", "Battery_Chg", 42, 0).BringForward(2);

        TemplateMaker AddEdgeGrownUpright(UIAnchor.Side side) =>
            header.Edge(side).GrowUpright(UiRoot.DesignWidth / UiRoot.DesignHeight).Group("All");
    }

    static void WriteHeader(TemplateMaker t)
    {
        t.Add<CommonHeaderManager>().BringForward(60);
        // The plates find their places side by side from the right edge.
        var bar = t.Edge(UIAnchor.Side.TopRight, -12)
            .GrowUpright(PageFrame.TopScale, x: 0, y: -PageFrame.CounterLineHeight * PageFrame.TopScale)
            .Group("AnimeMain").Animate(Moves.FromTop);
        // In upright windows the counters stand below the title, before a curtain of their own.
        bar.UprightOnly("High").Sprite("Valance", "Valance", -300, -34, w: 1280)
            .Set<Sprite>(static cloth => cloth.Kind = SpriteKind.Tiled).SendBack(1);
        AddGauge<LpController>(bar, "LpCont", GaugeOf.Lp, "Cn_Lp", -460, w: 212);
        AddGauge<SpController>(bar, "SpCont", GaugeOf.Sp, "Cn_Sp", -264, w: 174);
        AddCounter(bar, "JewelCont", "Cn_Jewel", -74, w: 146, digits: 5, OthersController.OthersType.Jewel);
        AddCounter(bar, "CoinCont", "Cn_Coin", -74, w: 186, digits: 9, OthersController.OthersType.Coin);
        AddCounter(bar, "TicketCont", "IconTicket00", -74, w: 104, digits: 3, OthersController.OthersType.Ticket);
        var steam = AddPlate(bar, "TensionCont", -74, w: 120).Add<TensionController>();
        steam.Sprite("SpriteAnime", "Cn_Tension", -42, 0).BringForward(2)
            .Add<Animator>(animator => animator.States = new StateSet("Steam", First: "Color_Base",
            [
                Loop("Color_Base", 0), // stands still until the steam is full
                Sway("Scale", 0.8f, new Vector3(0.12f), name: "Color_Loop"),
            ]));
        AddNumber(steam, "TensionMain", "Num_Gauge", digits: 3, x: 17, y: 0, OthersController.OthersType.Tension,
            Pivot.Centre, Paint.Ink).Sprite("Percent", "Num_Time_Percent", tint: Paint.InkSoft).BringForward(3);
        var strongActors = steam.Group("ActorsHighMain", -14);
        strongActors.Sprite("ActorsHighNum", "Num_Gauge_0", tint: Paint.Curtain).BringForward(2);
        strongActors.Label("Strong", "strong", Letters.NoteBold.WithColour(Paint.Curtain), 11, 0, align: TextAlign.Left)
            .BringForward(2);
        t.Set<CommonHeaderManager>(header => header.m_plates =
            [.. bar.Object.Children.Select(static plate => plate.Get<Sprite>()).OfType<Sprite>()]);
    }

    /// <summary>Adds a group for counters that stand in a second line in upright windows.</summary>
    static TemplateMaker AddSecondLine(TemplateMaker bar, string name, float x, float uprightX) =>
        bar.Group(name, x).UprightBy(uprightX - x, -PageFrame.CounterLineHeight);

    /// <summary>Lets a finger press the plate.</summary>
    static void AddPressArea(TemplateMaker plate, string name, float w, float x = 0) =>
        plate.Group(name, x).AddTouchArea(w, 56).Add<PressMotion>(press => press.Face = plate.Object);

    static TemplateMaker AddPlate(TemplateMaker bar, string name, float x, float w, string? icon = null)
    {
        var plate = bar.Sprite(name, "Hd_Plate", x, RowY, w).BringForward(2);
        if (icon != null) plate.Sprite("Ticket", icon, -w / 2 + 18, 0).BringForward(2);
        return plate;
    }

    /// <summary>Adds an amount in the middle between its icon and the end of its plate.</summary>
    /// <param name="roomAfterNumber">The room at the end of the plate that is kept free for something else.</param>
    static TemplateMaker AddCounter(TemplateMaker bar, string name, string icon, float x, float w, int digits,
        OthersController.OthersType type, float roomAfterNumber = 0)
    {
        const float roomForIcon = 40;
        var plate = AddPlate(bar, name, x, w, icon);
        AddDigits(plate, "Number", "Num_Gauge", digits, x: (roomForIcon - roomAfterNumber - 8) / 2, y: 0, Pivot.Centre,
            Paint.Ink);
        return plate.Add<OthersController>(counter =>
        {
            counter.m_type = type;
            counter.AvailableWidth = w - roomForIcon - roomAfterNumber - 16;
        });
    }

    static TemplateMaker AddNumber(TemplateMaker t, string name, string family, int digits, float x, float y,
        OthersController.OthersType type, Pivot pivot, Colour tint, float gap = 0) =>
            AddDigits(t, name, family, digits, x, y, pivot, tint, gap)
                .Add<OthersController>(counter => counter.m_type = type);

    /// <summary>Adds a row of digits, which closes up when code hides those that a number doesn't need.</summary>
    static TemplateMaker AddDigits(TemplateMaker t, string name, string family, int digits, float x, float y,
        Pivot pivot, Colour tint, float gap = 0)
    {
        var digitRow = t.Group(name, x, y);
        for (int i = digits; i > 0; i--)
        {
            digitRow.Sprite($"Num_{i}", $"{family}_0", tint: tint).BringForward(3);
            bool hasCommaAfter = i > 1 && i % TemplateMaker.DigitsBetweenCommas == 1;
            if (!hasCommaAfter) continue;
            int commaNumber = i / TemplateMaker.DigitsBetweenCommas;
            digitRow.Sprite($"Comma_{commaNumber}", $"{family}_Comma", tint: tint).BringForward(3);
        }
        return digitRow.Add<Table>(table => (table.Pivot, table.Gap) = (pivot, new(gap, 0)));
    }

    /// <summary>Adds the four digits and the colon of a time. The last digit ends at <paramref name="x"/>.</summary>
    static void AddTimeDigits(TemplateMaker t, float x, float y, float scale, Colour tint)
    {
        var time = t.Group("TimeObject", x, y);
        time.Object.Scale = new(scale);
        float nextX = 0;
        foreach (string digit in (string[])["Time_1", "Time_2", "Colon", "Time_3", "Time_4"])
        {
            var sprite = time.Sprite(digit, digit == "Colon" ? "Num_Time_Colon" : "Num_Time_0", tint: tint)
                .BringForward(3).Object;
            float width = sprite.Get<Sprite>()!.Width;
            sprite.Position = new(nextX - width / 2, 0, 0);
            nextX -= width;
        }
    }

    /// <summary>Adds a gauge. Its filled part is called <paramref name="name"/>, as code looks for it.</summary>
    static void AddFill(TemplateMaker t, string name, GaugeOf kind, float w, float x, float y) =>
        t.Gauge(name + "Back", kind, w, filledShare: 1, x, y, isSmall: true).BringForward(2).Object
            .FindChild("Fill")!.Name = name;

    static TemplateMaker AddGauge<T>(TemplateMaker bar, string name, GaugeOf gaugeKind, string icon, float x, float w)
        where T : ControllerBase, new()
    {
        var plate = AddPlate(bar, name, x, w, icon).Add<T>();
        float leftX = -w / 2 + 42, gaugeWidth = w - 58;
        AddFill(plate, "Gauge", gaugeKind, gaugeWidth, x: leftX + gaugeWidth / 2, y: -12);
        // The part above the maximum lies over the usual gauge, so it has no slot of its own.
        plate.Sprite("GaugeMax", "GaugeS_Fill_Over", leftX + gaugeWidth / 2, -12, gaugeWidth).BringForward(3);
        var valueTable = plate.Group("TableValue", leftX, 5);
        foreach (string digit in (string[])["ValueNum_3", "ValueNum_2", "ValueNum_1", "Slash", "ValueDeno_3",
            "ValueDeno_2", "ValueDeno_1"])
            valueTable.Sprite(digit, digit == "Slash" ? "Num_Gauge_Slash" : "Num_Gauge_0", tint: Paint.Ink)
                .BringForward(3)
                .Add<WidgetColorContainer>(colours => colours.WidgetColor = [Paint.Ink, Paint.Good]);
        valueTable.Add<Table>(static table => table.Pivot = Pivot.Left);
        valueTable.Object.Scale = new(ValueScale);
        AddTimeDigits(plate, w / 2 - 16, 4, scale: 1, Paint.InkSoft);
        plate.Label("MaxObject", "MAX", Letters.NoteBold.WithColour(Paint.InkSoft),
            w / 2 - 16, 4, align: TextAlign.Right).BringForward(3);
        return plate.Add<T>(controller => controller.m_color = [.. valueTable.Object.FindAll<WidgetColorContainer>()]);
    }
}
