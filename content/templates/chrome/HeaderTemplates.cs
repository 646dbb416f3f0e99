using System.Numerics;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates.Chrome;

/// <summary>The counters at the upper edge: one row for the home page, another for all other screens.</summary>
public sealed class HeaderTemplates : ITemplates
{
    const float Row = -28;

    public void Write(TemplateBook book)
    {
        book.Add("Prefab/UI/Footer/CommonHeaderMypage", t =>
        {
            t.Add<CommonHeaderMypageManager>().Front(40);
            var bar = t.Edge(UIAnchor.Side.Top).Group("AnimeMain").Moves(Moves.FromTop);
            Valance(bar);
            var rank = Plate(bar, "RankCont", -448, 120, null);
            rank.Group("ColExp", -30).Touch(180, 56);
            rank.Label("Name", "Rank", Letters.Note, -24, 8);
            Fill(rank, "Gauge", GaugeOf.Exp, 92, 4, -10);
            Number(rank, "PercentNumCont", "Num_Gauge", 3, 40, 8, 0.6f, OthersController.OthersType.Tension);
            rank.Label("Sign", "%", Letters.Note, 50, 8);
            var seal = rank.Sprite("Seal", "Rank_Seal", -78, 0).Front(4);
            Number(seal, "RankNumCont", "Num_Rank", 2, 22, 0, 0.85f, OthersController.OthersType.Rank, commas: false);
            rank.Badge("Pop", BadgeOf.Dot, -52, 20).Front(6);
            Gauge<LpController>(bar, "LpCont", GaugeOf.Lp, "Cn_Lp", -271, 214).Group("ColLp").Touch(214, 56);
            Gauge<SpController>(bar, "SpCont", GaugeOf.Sp, "Cn_Sp", -61, 178).Group("ColSp").Touch(178, 56);
            var jewel = Counter(bar, "JewelCont", "Cn_Jewel", 121, 158, 5, 42, OthersController.OthersType.Jewel);
            jewel.Group("ColJewel").Touch(158, 56);
            jewel.Sprite("Plus", "Btn_Plus", 62, 0).Front(3);
            Counter(bar, "CoinCont", "Cn_Coin", 294, 160, 7, 68, OthersController.OthersType.Coin);
            var battery = Plate(bar, "BatteryCont", 489, 134, null).Add<BatteryController>();
            Time(battery, 18, 0, 1.3f);
            battery.Sprite("SpriteBattery", "Battery01_3", 42, 0);
            battery.Sprite("SpriteBatteryChg", "Battery_Chg", 42, 0).Front(2);
        });

        book.Add("Prefab/UI/Footer/CommonHeader", t =>
        {
            t.Add<CommonHeaderManager>().Front(60);
            var bar = t.Edge(UIAnchor.Side.TopRight).Group("AnimeMain", -568).Moves(Moves.FromTop);
            Gauge<LpController>(bar, "LpCont", GaugeOf.Lp, "Cn_Lp", 91, 212);
            Gauge<SpController>(bar, "SpCont", GaugeOf.Sp, "Cn_Sp", 297, 178);
            Counter(bar, "JewelCont", "Cn_Jewel", 476, 158, 5, 62, OthersController.OthersType.Jewel);
            Counter(bar, "CoinCont", "Cn_Coin", 476, 162, 7, 70, OthersController.OthersType.Coin);
            Counter(bar, "TicketCont", "IconTicket00", 476, 158, 5, 62, OthersController.OthersType.Ticket);
            var steam = Plate(bar, "TensionCont", -84, 118, null).Add<TensionController>();
            steam.Sprite("SpriteAnime", "Cn_Tension", -41, 0).Front(2).Add<Animator>(animator => animator.States =
                new("Steam", "Color_Base", [new("Color_Base", 0, true, []), Templates.Moves.Loop("Size", 0.8f, new Vector3(0.12f), name: "Color_Loop")]));
            Number(steam, "TensionMain", "Num_Gauge", 3, 46, 0, 1, OthersController.OthersType.Tension, commas: false);
            var high = steam.Group("ActorsHighMain", 8);
            high.Sprite("ActorsHighNum", "Num_Gauge_0", 26, 0, tint: Paint.Ink).Front(2);
            high.Label("Mark", "High", Letters.Press.In(Paint.Curtain), -8, 0).Front(2);
        });
    }

    /// <summary>The curtain over the whole width, also of wide windows.</summary>
    public static void Valance(TemplateMaker bar) => bar.Sprite("Valance", "Valance", 0, -34, 2560).Set<Sprite>(sprite => sprite.Kind = SpriteKind.Tiled);

    static TemplateMaker Plate(TemplateMaker bar, string name, float x, float w, string? icon)
    {
        var plate = bar.Sprite(name, "Hd_Plate", x, Row, w).Front(2);
        if (icon != null) plate.Sprite("Ticket", icon, -w / 2 + 18, 0).Front(2);
        return plate;
    }

    static TemplateMaker Counter(TemplateMaker bar, string name, string icon, float x, float w, int digits, float end, OthersController.OthersType type)
    {
        var plate = Plate(bar, name, x, w, icon);
        plate.Counter("Number", "Num_Gauge", digits, end, 0, Paint.Ink).Front(3);
        return plate.Add<OthersController>(controller => controller.m_type = type);
    }

    /// <summary>A number that ends at its place.</summary>
    static void Number(TemplateMaker t, string name, string family, int digits, float x, float y, float size, OthersController.OthersType type, bool commas = true)
    {
        var number = t.Counter(name, family, digits, x, y, type == OthersController.OthersType.Rank ? Paint.PaperWhite : Paint.Ink, commas).Front(3);
        number.Object.Size = new(size);
        number.Add<OthersController>(controller => controller.m_type = type);
    }

    /// <summary>Minutes and seconds, or hours and minutes, that end at their place.</summary>
    static void Time(TemplateMaker t, float x, float y, float size)
    {
        var time = t.Group("TimeObject", x, y);
        time.Object.Size = new(size);
        float at = 0;
        foreach (string digit in (string[])["Time_1", "Time_2", "Colon", "Time_3", "Time_4"])
        {
            var sprite = time.Sprite(digit, digit == "Colon" ? "Num_Time_Colon" : "Num_Time_0", tint: Paint.Ink).Front(3).Object;
            float width = sprite.Get<Sprite>()!.Width;
            sprite.Place = new(at - width / 2, 0, 0);
            at -= width;
        }
    }

    /// <summary>A gauge whose moving part bears the name.</summary>
    static void Fill(TemplateMaker t, string name, GaugeOf what, float w, float x, float y) =>
        t.Gauge(name + "Back", what, w, 1, x, y, true).Front(2).Object.Child("Fill")!.Name = name;

    static TemplateMaker Gauge<T>(TemplateMaker bar, string name, GaugeOf what, string icon, float x, float w) where T : ControllerBase, new()
    {
        var plate = Plate(bar, name, x, w, icon).Add<T>();
        float left = -w / 2 + 42, length = w - 58;
        Fill(plate, "Gauge", what, length, left + length / 2, -12);
        // Lies over the other one, so it has no slot of its own.
        plate.Sprite("GaugeMax", "GaugeS_Fill_Over", left + length / 2, -12, length).Front(3);
        var value = plate.Group("TableValue", left, 6);
        foreach (string digit in (string[])["ValueNum_3", "ValueNum_2", "ValueNum_1", "Slash", "ValueDeno_3", "ValueDeno_2", "ValueDeno_1"])
            value.Sprite(digit, digit == "Slash" ? "Num_Gauge_Slash" : "Num_Gauge_0", tint: Paint.Ink).Front(3);
        value.Add<Table>(table => (table.Pivot, table.SkipsOff) = (Pivot.Left, true));
        value.Object.Size = new(0.86f);
        Time(plate, w / 2 - 12, 7, 0.95f);
        plate.Label("MaxObject", "MAX", Letters.Note, w / 2 - 34, 7).Front(3);
        return plate;
    }
}
