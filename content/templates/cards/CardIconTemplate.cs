using System.Numerics;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Text;
using Quorel.Ui.Cards;
using Quorel.Ui.Widgets;
using TesselLib;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Cards;

/// <summary>A card in lists: its picture with frame, belt and rarity, and the marks that can stand around it.</summary>
public sealed class CardIconTemplate : ITemplates
{
    /// <summary>The width and the height of the picture.</summary>
    public const float Size = 116;

    /// <summary>Where the strip of the card's values begins: at the picture's lower edge, left of the rarity.</summary>
    const float BeltLeft = -48, BeltY = -39;

    /// <summary>The seconds in which a season badge grows to its full size.</summary>
    const float AppearSeconds = 0.3f;

    /// <summary>The seconds in which both season badges of a card have had their turn.</summary>
    const float BadgeRoundSeconds = 3;

    /// <summary>The season badge of a card. The badges of two kinds of events take turns.</summary>
    static readonly StateSet s_badgeStates = new("SeasonBadge", "Off",
    [
        Loop("Off", 0, Hide("Season"), Hide("SeasonR")),
        Loop("Loop", BadgeRoundSeconds,
            Alternate("Season", firstOpacityChange: 0, secondOpacityChange: -1),
            Alternate("SeasonR", firstOpacityChange: -1, secondOpacityChange: 0)),
        Clip("On_Season", AppearSeconds, Hide("SeasonR"), Grow("Season")),
        Loop("Loop_Season", 0, Hide("SeasonR")),
        Clip("On_SeasonR", AppearSeconds, Hide("Season"), Grow("SeasonR")),
        Loop("Loop_SeasonR", 0, Hide("Season")),
    ]);

    static readonly StateSet s_ringStates = new("SeasonRing", "Loop",
    [
        Loop("Loop", 1,
            ChangeBy("Ring", "Scale", At(0, new Vector3(-0.6f)), At(0.6f, new Vector3(0.4f), Ease.Out)),
            Fade("Ring", At(0, Shown), At(0.6f, Hidden), At(1, Hidden))),
    ]);

    public void Write(TemplateBook templates) => templates.Add("Prefab/UI/CardIcon/CardIcon", WriteCardIcon);

    static void WriteCardIcon(TemplateMaker t)
    {
        t.Add<UICardIcon>().AddTouchArea(Size, Size);
        t.Picture("Img_Chr", w: Size, h: Size, path: SysPath.Card.Png.Deafault);
        t.Sprite("Ctrl_Indicator", "Load_Wheel", 0, 8, w: 40, h: 40).Off()
            .Animate(states: new("Helm", "Loop", [Loop("Loop", 4, Rotate(Self, At(0, 0), At(4, -360)))]));

        var level = t.Group("Belt_Level").Add<CommonCardLevel>();
        level.Label("Level", "Lv", SmallLetters, BeltLeft, BeltY, align: TextAlign.Left)
            .Says(FixedStringAppStringCmn.ID.Level);
        level.Label("Num", "80", SmallLetters, BeltLeft + 22, BeltY, align: TextAlign.Left);
        level.Sprite("Max", "Badge_Max", 36, -18, w: 36, h: 16);
        AddCloseness(t);
        AddGaugeSigns(t, "Belt_Evolution", "Flower_1", count: 2, size: 20);
        AddGaugeSigns(t, "Belt_Training", "Star_1", count: 3, size: 18);
        AddValue(t, "Belt_ParamTotal", icon: null);
        AddValue(t, "Belt_ParamCo", "Icon_Type01");
        AddValue(t, "Belt_ParamAc", "Icon_Type02");
        AddValue(t, "Belt_ParamSr", "Icon_Type03");

        var marks = t.Group("Grid", -43, 42)
            .Add<Grid>(grid =>
            {
                (grid.CellWidth, grid.CellHeight) = (32, 34);
                grid.PerLine = 1;
            });
        marks.Sprite("Class", "Icon_Class01", 0, 0, w: 32, h: 34);
        marks.Sprite("Type", "Icon_Type01", 0, -34, w: 32, h: 32);
        ListComponentsByNumber(marks, marks.Object.FindChild("Class")!.Get<Sprite>()!,
            marks.Object.FindChild("Type")!.Get<Sprite>()!, marks.Object.Get<Grid>()!);

        var stars = t.Group("Rarity", -46, -17);
        for (int i = 0; i < 2; i++) stars.Sprite($"Star{i + 1}", "Plus_Rarity01", i * 20, 0, w: 24, h: 24);
        ListComponentsByNumber(stars, [.. stars.Object.Children.Select(static star => star.Get<Sprite>()!)]);

        var season = t.Group("Badge_Season", 41, 8).Animate(s_badgeStates).Add<LoopAnimation>();
        foreach (string part in (string[])["Season", "SeasonR"])
            season.Group(part).Add<CommonSpriteObject>(badge => badge.m_spriteNameBase = "Badge_Season{0}")
                .Sprite("Badge", "Badge_Season");
        t.Group("Eff_Season", 41, 8).Animate(s_ringStates).Sprite("Ring", "Tap_Ring", 0, 0, w: 44, h: 44);

        t.Group("Ribbon", 62, 44).Add<CommonSpriteObject>().Sprite("Sprite", "Ribbon_Lead")
            .Set<Sprite>(static ribbonSprite =>
            {
                ribbonSprite.Pivot = Pivot.Right;
                ribbonSprite.OwnSize = true; // isn't stretched
            });

        // The filter also darkens the marks, as a card that can't be chosen shouldn't draw attention.
        t.Sprite("DisableFilter", "DisableFilter");
        t.Sprite("SelectFrame", "SelectFrame");
        // Stands beside the troupe's sign, as all that lies below may be there, too.
        t.Sprite("Lock", "Lock", -17, 48, w: 20, h: 21);
        t.Badge("New", BadgeOf.New, 32, 50);
        t.Group("Badge_Count", 46, 46).Add<CommonLabelObject>().CountBadge("Count", count: 1);

        var ownershipPlate = t.Group("Join", 0, 44);
        ownershipPlate.Sprite("Plate", "Plate_Night", 0, 0, w: 112, h: 26);
        var ownershipLabel = ownershipPlate.Label("Label", "Not yours", SmallLetters with { Size = 18 }, 0, 1)
            .Add<UILabelColorContainer>(looks => looks.UILabelColor =
                [TemplateMaker.TextColours(Paint.Paper), TemplateMaker.TextColours(Paint.Lamp)]);
        ListComponentsByNumber(ownershipPlate, ownershipLabel.Object.Get<Label>()!,
            ownershipLabel.Object.Get<UILabelColorContainer>()!);

        var note = t.Group("Note", 0, -38).Add<CommonLabelObject>();
        note.Sprite("Plate", "Plate_Paper", 0, 0, w: 114, h: 44);
        note.Label("Label", "the Guest Who Never Left",
            Letters.NoteBold with { Size = 15, LineHeight = 18 }, 0, 1, w: 114, h: 40);
    }

    static Letters SmallLetters => Letters.NoteBold.WithColour(Paint.PaperWhite);

    static void ListComponentsByNumber(TemplateMaker group, params Engine.Scenes.Component[] components) =>
        group.Add<CommonObjects>(objects => objects.m_components = components);

    /// <summary>Adds the closeness: the number behind a heart, and below it a line for each hundred.</summary>
    static void AddCloseness(TemplateMaker t)
    {
        const float gaugePartWidth = 13;
        var closeness = t.Group("Belt_Closeness", BeltLeft + 7, BeltY).Add<CommonCardGauges>();
        closeness.Sprite("Heart", "Cn_Heart", -1, 3, w: 16, h: 16);
        closeness.Label("Points", "87", SmallLetters, 7, 3, align: TextAlign.Left);
        for (int partNumber = 1; partNumber <= 3; partNumber++)
        {
            var gaugePart = closeness.Group($"Piece{partNumber}", partNumber * gaugePartWidth - 14, -9)
                .Add<CommonCardGauge>();
            gaugePart.Sprite("Base", "White", 0, 0, w: gaugePartWidth - 2, h: 3, Paint.Paper.WithAlpha(0.35f));
            gaugePart.Sprite("Gauge", "White", 0, 0, w: gaugePartWidth - 2, h: 3,
                Engine.Drawing.Colour.Parse("E8607F"));
        }
    }

    /// <summary>Adds a row of signs at the picture's lower edge, of which code lights some.</summary>
    static void AddGaugeSigns(TemplateMaker t, string name, string sprite, int count, float size)
    {
        var signRow = t.Group(name, BeltLeft + size / 2 - 2, BeltY).Add<CommonCardGauges>();
        for (int i = 0; i < count; i++) AddGaugeSign(signRow, $"Piece{i + 1}", sprite, i * (size - 1), 0, size);
    }

    /// <summary>Adds one sign of a <see cref="CommonCardGauges"/>, dark until it is lit.</summary>
    public static TemplateMaker AddGaugeSign(TemplateMaker t, string name, string sprite, float x, float y, float size)
    {
        var gaugePart = t.Group(name, x, y).Add<CommonCardGauge>();
        gaugePart.Sprite("Base", sprite, 0, 0, w: size, h: size, Engine.Drawing.Colour.White.WithAlpha(0.3f));
        gaugePart.Sprite("Gauge", sprite, 0, 0, w: size, h: size)
            .Add<WidgetColorContainer>(looks => looks.WidgetColor =
                [Engine.Drawing.Colour.White.WithAlpha(0.55f), Engine.Drawing.Colour.White]);
        return gaugePart;
    }

    static void AddValue(TemplateMaker t, string name, string? icon)
    {
        var valueGroup = t.Group(name).Add<CommonLabelObject>();
        if (icon != null) valueGroup.Sprite("Icon", icon, BeltLeft + 1, BeltY, w: 14, h: 14);
        // Beside the icon, four digits only have room before the rarity if they are a little smaller.
        float numberX = BeltLeft + (icon == null ? 2 : 9);
        var letters = icon == null ? SmallLetters : SmallLetters with { Size = 15 };
        valueGroup.Label("Num", "897", letters, numberX, BeltY, align: TextAlign.Left);
    }

    static ClipTrack Grow(string part) =>
        ChangeBy(part, "Scale", At(0, new Vector3(-1)), At(AppearSeconds, 0, Ease.Swing));

    static ClipTrack Alternate(string part, float firstOpacityChange, float secondOpacityChange) => Fade(part,
        At(0, firstOpacityChange), At(BadgeRoundSeconds / 2 - 0.2f, firstOpacityChange),
        At(BadgeRoundSeconds / 2, secondOpacityChange), At(BadgeRoundSeconds - 0.2f, secondOpacityChange),
        At(BadgeRoundSeconds, firstOpacityChange));
}
