using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Cards;
using Quorel.Text;
using Quorel.Ui.Cards;
using Quorel.Ui.Dialog;
using TesselLib;
using Texts = Quorel.Text.FixedStringAppStringCard_Info.ID;

namespace Quorel.Content.Templates.Cards;

/// <summary>Everything about a card: its picture and strength, and on the other page its character.</summary>
public sealed class CardDetailTemplate : ITemplates
{
    const float Left = -208, PictureX = -363, PictureY = -12, Zooming = 0.3f, Upright = 164;

    /// <summary>How much nearer to the name the signs at both its ends stand in upright windows.</summary>
    const float Inside = 16;

    static readonly StateSet s_zoom = new("Zoom", "Out",
    [
        new("In", Zooming, false,
            [new("Place/Card", "MoveRange", false, [new(0, 0), new(Zooming, 1, Ease.InOut)]),
                new("Filter", "Value", true, [new(0, -1), new(Zooming, 0)]),
                new("Place/Card/Look", "Value", true, [new(0, 0), new(0.1f, -1)])]),
        new("Out", Zooming, false,
            [new("Place/Card", "MoveRange", false, [new(0, 1), new(Zooming, 0, Ease.InOut)]),
                new("Filter", "Value", true, [new(0, 0), new(Zooming, -1)]),
                new("Place/Card/Look", "Value", true, [new(0, -1), new(Zooming, 0)])]),
        new("Off", 0, false,
            [new("Place/Card", "MoveRange", false, [new(0, 0)]), Moves.Hidden("Filter")]),
    ]);

    /// <summary>The badge of an event that runs or of one that runs again, or both in turn.</summary>
    static readonly StateSet s_badge = new("DetailBadge", "On_Season",
    [
        new("Loop", 3, true, [Turn("boostNormal", 0, -1), Turn("boostRevival", -1, 0)]),
        new("On_Season", 0, true, [Moves.Hidden("boostRevival")]),
        new("On_SeasonR", 0, true, [Moves.Hidden("boostNormal")]),
    ]);

    static ClipTrack Turn(string part, float first, float second) =>
        new(part, "Value", true,
            [new(0, first), new(1.3f, first), new(1.5f, second), new(2.8f, second), new(3, first)]);

    public void Write(TemplateBook book) => book.Add("Prefab/UI/Dialog/DialogContW_CardInfo", t =>
    {
        t.Add<UIDialogCardDetailMain>().Add<UprightContent>(static content => content.m_window = new(640, 980));
        t.DialogTab("tabStatus", "Strength", true, -426, 194, 136).Says(Texts.Ci_Tab_Status).UprightBy(204, 230);
        t.DialogTab("tabProfile", "Profile", false, -284, 194, 136).Says(Texts.Ci_Tab_Profile).UprightBy(204, 230);
        t.Sprite("Line", "White", 0, 169, 988, 4, Paint.Lamp).UprightBy(0, 230, 0.6f);
        Name(t.Group("cardName").UprightBy(-142, 172, 0.93f).Add<UIDialogCardDetailName>());
        Status(t.Group("cardStatus").UprightBy(-118, -164, 0.86f).Add<UIDialogCardDetailStatus>());
        Profile(t.Group("cardProfile").UprightBy(-118, -164, 0.86f).Add<UIDialogCardDetailProfile>());
        Figure(t.Group("sdChr", PictureX, PictureY).UprightBy(-PictureX, Upright).Add<UIDialogCardDetailSdChr>());
        Zoom(t.Group("zoom").Add<UIDialogCardDetailZoom>());
    });

    static void Name(TemplateMaker t)
    {
        t.Sprite("spriteClass", "Icon_Class01", -164, 200).UprightBy(Inside, 0);
        t.Label("labelName", "The House, Sefa Leota", Letters.Press, -132, 199, align: TextAlign.Left)
            .Says(Texts.Ci_Name).UprightBy(Inside, 0);
        t.Label("labelAct", "Act 1", Letters.Second, 430, 199, align: TextAlign.Right).Says(Texts.Ci_Act)
            .UprightBy(-Inside, 0);
        var badges = t.Group("boostAnime", 344, 199).UprightBy(-Inside, 0).Moves(s_badge);
        badges.Sprite("boostNormal", "Badge_Season");
        badges.Sprite("boostRevival", "Badge_SeasonR");
        t.Sprite("colLock", "LockBtn_1", 468, 200).UprightBy(-Inside, 0).Touch().Object.Name = "colLock";
        t.Set<UIDialogCardDetailName>(name => name.m_spriteLock = t.Object.Child("colLock")!.Get<Sprite>()!);
    }

    static void Status(TemplateMaker t)
    {
        Head(t, Texts.Ci_Level, Left, 138);
        t.Label("LevelNum", "52/70", Letters.Name, Left + 112, 139, align: TextAlign.Left);
        t.Gauge("LevelGauge", GaugeOf.Exp, 396, 0.6f, 288, 137);
        t.Inside("LevelGauge").Label("Max", "MAX", Letters.Note, -210, 1, align: TextAlign.Right);

        string[] names = ["Co", "Ac", "Sr"];
        FixedStringAppStringCmn.ID[] texts =
            [FixedStringAppStringCmn.ID.Comedy, FixedStringAppStringCmn.ID.Action, FixedStringAppStringCmn.ID.Serious];
        for (int i = 0; i < 3; i++)
        {
            var plate = t.Sprite($"Plate{names[i]}", "Inset", -97 + i * 236, 88, 222, 48);
            plate.Sprite("Icon", $"Icon_Type0{i + 1}", -84, 0);
            plate.Label("Head", "Comedy", Letters.Second, -56, 1, align: TextAlign.Left).Says(texts[i]);
            plate.Label(names[i], "897", Letters.Name, 98, 1, align: TextAlign.Right)
                .Add<UILabelColorContainer>(looks => looks.UILabelColor = [Look(Paint.Ink), Look(Paint.Good)]);
        }

        Head(t, Texts.Ci_Closeness, Left, 32);
        t.Sprite("Heart", "Cn_Heart", Left + 126, 32, 28, 28);
        for (int i = 1; i <= 3; i++)
        {
            t.Sprite($"gaugeBase0{i}", "Gauge_Back", Left + 108 + i * 78, 32, 74);
            t.Sprite($"gauge0{i}", "Gauge_Fill_Heart", Left + 108 + i * 78, 32, 74);
        }
        t.Label("ClosenessNum", "142/300", Letters.Second, 184, 32, align: TextAlign.Left);

        Head(t, Texts.Ci_Bloom, Left, -6);
        Marks(t, "Bloom", "Flower", 2, Left + 126);
        Head(t, Texts.Ci_Training, 42, -6);
        Marks(t, "Training", "Star", 3, 146);

        Skill(t, "Lead", Texts.Ci_Skill_Lead, Paint.CurtainBright, -61);
        Skill(t, "Adlib", Texts.Ci_Skill_Adlib, Paint.NightSoft, -131);
        t.Set<UIDialogCardDetailStatus>(status =>
        {
            status.level = new()
            {
                labelNum = Find<Label>("LevelNum"), objGauge = t.Object.Child("LevelGauge")!,
                objMax = t.Object.Child("LevelGauge")!.Child("Max")!, spriteGauge = Find<Sprite>("Fill")
            };
            status.param = new()
            {
                labelCo = Find<Label>("Co"), labelAc = Find<Label>("Ac"), labelSr = Find<Label>("Sr")
            };
            status.closness = new()
            {
                label = Find<Label>("ClosenessNum"), gauge01 = Find<Sprite>("gauge01"),
                gauge02 = Find<Sprite>("gauge02"), gauge03 = Find<Sprite>("gauge03"),
                gaugeBase01 = Find<Sprite>("gaugeBase01"), gaugeBase02 = Find<Sprite>("gaugeBase02"),
                gaugeBase03 = Find<Sprite>("gaugeBase03"),
            };
            status.evolution = new()
            {
                label = Find<Label>("BloomNum"), mark = [Find<Sprite>("Bloom1"), Find<Sprite>("Bloom2")]
            };
            status.training = new()
            {
                label = Find<Label>("TrainingNum"),
                mark = [Find<Sprite>("Training1"), Find<Sprite>("Training2"), Find<Sprite>("Training3")]
            };
            (status.centerSkill, status.adlibSkill) = (Plate("Lead"), Plate("Adlib"));
        });

        UIDialogCardDetailStatus.Skill Plate(string name) => new()
        {
            parentMain = t.Object.Child($"{name}Plate")!, labelLv = Find<Label>($"{name}Lv"),
            labelName = Find<Label>($"{name}Name"),
            labelText = Find<Label>($"{name}Text"),
        };

        T Find<T>(string name) where T : Component =>
            t.Object.First<T>(name) ?? throw new InvalidOperationException($"No {name}");
    }

    /// <summary>
    /// Adds dark signs, and lit ones over them that code shows. They are pale where only another card of the group has
    /// got so far.
    /// </summary>
    static void Marks(TemplateMaker t, string name, string sprite, int count, float x)
    {
        for (int i = 0; i < count; i++)
        {
            t.Sprite($"{name}Base{i + 1}", $"{sprite}_0", x + i * 30, -6);
            t.Sprite($"{name}{i + 1}", $"{sprite}_1", x + i * 30, -6).Add<WidgetColorContainer>(looks =>
                (looks.WidgetColor, looks.ApplyColorIndex) = ([Colour.White.WithAlpha(0.45f), Colour.White], 1));
        }
        t.Label($"{name}Num", $"1 / {count}", Letters.Second, x + count * 30 - 6, -6, align: TextAlign.Left);
    }

    static void Skill(TemplateMaker t, string name, Texts kind, Colour colour, float y)
    {
        var plate = t.Sprite($"{name}Plate", "Inset", 139, y, 694, 62);
        plate.NamePlate("Kind", name, colour, -296, 12, 88).Says(kind);
        plate.Label($"{name}Name", "Steady Deck", Letters.Press, -243, 13, align: TextAlign.Left);
        plate.Label($"{name}Lv", "Lv 4", Letters.Second, 331, 12, align: TextAlign.Right).Says(Texts.Ci_SkillLevel);
        plate.Label($"{name}Text", "Lifts everybody's Comedy a little.", Letters.Second, -243, -13, 574, 26,
            TextAlign.Left);
    }

    static void Profile(TemplateMaker t)
    {
        const float half = 337, whole = 694, line = 27;
        Row(Texts.Ci_Age, "labelAge", Left, 0, half);
        Row(Texts.Ci_Birthday, "labelBirthday", 149, 0, half);
        Row(Texts.Ci_Height, "labelHeight", Left, 1, half);
        Row(Texts.Ci_Flower, "labelFlower", 149, 1, half);
        Row(Texts.Ci_Work, "labelJob", Left, 2, whole);
        Row(Texts.Ci_Hobby, "labelHobby", Left, 3, whole);
        Row(Texts.Ci_Tea, "labelBlood", Left, 4, whole);
        Row(Texts.Ci_Voice, "labelCv", Left, 5, whole);
        var notes = t.Sprite("Notes", "Inset", 139, -95, 694, 158);
        notes.Label("HeadBackStage", "Backstage", Letters.Press.In(Paint.Curtain), -327, 56, align: TextAlign.Left)
            .Says(Texts.Ci_Backstage);
        notes.Label("labelBackStage", "", Letters.Second.In(Paint.Ink), -327, 29, 654, 26, TextAlign.Left);
        notes.Label("HeadFlavor", "On the night", Letters.Press.In(Paint.Curtain), -327, -10, align: TextAlign.Left)
            .Says(Texts.Ci_Flavor);
        notes.Label("labelFlavorText", "", Letters.Second.In(Paint.Ink), -327, -46, 654, 50, TextAlign.Left);

        void Row(Texts head, string label, float x, int number, float w)
        {
            float y = 144 - number * line;
            Head(t, head, x, y);
            t.Label(label, "", Letters.Press, x + w, y, align: TextAlign.Right);
            t.Sprite($"{label}Rule", "White", x + w / 2, y - 14, w, 2, Paint.PaperShade);
        }
    }

    /// <summary>Adds a little stage at night, with a spotlight on the figure of the card.</summary>
    static void Figure(TemplateMaker t)
    {
        t.Sprite("Night", "White", 0, 0, 230, 312, Paint.NightSoft);
        t.Sprite("Floor", "White", 0, -128, 230, 56, Colour.Parse("8A5446"));
        t.Sprite("Spot", "Spot", 0, -124, 210, 42);
        t.Sprite("Frame", "FrameM_SSR", 0, 0, 246, 328);
        t.Group("linkSd", 0, -126).Add<Panel>().Object.Scale = new(0.62f);
        t.Group("col").Touch(230, 312);
    }

    static void Zoom(TemplateMaker t)
    {
        t.Moves(s_zoom, "Off").Add<Panel>(panel => panel.Depth = 10);
        t.Sprite("Filter", "White", 0, 0, 4000, 4000, Paint.Dim).Touch(4000, 4000);
        var card = t.Group("Place", PictureX, PictureY).UprightBy(-PictureX, Upright)
            .Group("Card").Add<UITransformTransition>();
        card.Picture("Picture", 246, 328).Touch();
        card.Sprite("plus", "Plus02_Rarity01", -92, 130);
        card.Sprite("Look", "BtnRound_Paper", 88, -128, 44, 48).Sprite("Sign", "Sg_Search", 0, 2, 26, 26, Paint.Ink);
        t.Set<UIDialogCardDetailZoom>(zoom =>
        {
            var picture = card.Object.Child("Picture")!;
            (zoom.m_texture, zoom.m_colCard, zoom.m_colFilter) =
                (picture.Get<Picture>()!, picture.Get<TouchArea>()!, t.Object.Child("Filter")!.Get<TouchArea>()!);
        });
    }

    static void Head(TemplateMaker t, Texts text, float x, float y) =>
        t.Label($"Head{text}", text.ToString(), Letters.Second, x, y, align: TextAlign.Left).Says(text);
    static UILabelColorContainer.UILabelColors Look(Colour colour) =>
        new() { Colors = [Colour.White, Colour.White, default, colour] };
}
