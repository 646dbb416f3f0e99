/*
 * Builds the dialog for one card out of five groups: the name row, the strength page, the profile
 * page, the figure and the enlarged picture. The entry method places each group, gives it the
 * component that runs it and passes it to a helper, which adds the widgets. Several helpers end by
 * looking up what they have just made, by name, and storing it in the component's fields, so names
 * and lookups must change together. The animations also reach their targets by name or path.
 * Positions are for wide windows, and the Upright calls shift and scale them for tall ones.
 */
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
using static Quorel.Content.Templates.ClipMaker;
using Texts = Quorel.Text.FixedStringAppStringCard_Info.ID;

namespace Quorel.Content.Templates.Cards;

/// <summary>Everything about a card: its picture and strength, and on the other page its character.</summary>
public sealed class CardDetailTemplate : ITemplates
{
    /// <summary>Where texts begin, right of the picture.</summary>
    const float LeftX = -208;
    /// <summary>
    /// The figure and the enlarged card both stand here. Shifting by -PictureX brings them to x =
    /// 0, the middle of an upright dialog.
    /// </summary>
    const float PictureX = -363, PictureY = -12;

    /// <summary>How much higher the card's picture is in upright windows.</summary>
    const float UprightRise = 164;

    /// <summary>The seconds in which the picture is enlarged.</summary>
    const float ZoomSeconds = 0.3f;

    /// <summary>How much nearer to the name the signs at both its ends stand in upright windows.</summary>
    const float UprightInset = 16;

    /// <summary>
    /// In and Out mirror each other: MoveRange runs between 0 (in its place) and 1 (enlarged) while
    /// the filter fades in or out. The Look sign is gone within 0.1 seconds of In, before the card
    /// has moved far. Off has no duration and sets the resting state at once. The paths are the
    /// object names in AddZoom, so renaming one there breaks its track here.
    /// </summary>
    static readonly StateSet s_cardZoom = new("Zoom", "Out",
    [
        Clip("In", ZoomSeconds,
            SetTo("Place/Card", "MoveRange", At(0, 0), At(ZoomSeconds, 1, Ease.InOut)),
            Fade("Filter", At(0, Hidden), At(ZoomSeconds, Shown)),
            Fade("Place/Card/Look", At(0, Shown), At(0.1f, Hidden))),
        Clip("Out", ZoomSeconds,
            SetTo("Place/Card", "MoveRange", At(0, 1), At(ZoomSeconds, 0, Ease.InOut)),
            Fade("Filter", At(0, Shown), At(ZoomSeconds, Hidden)),
            Fade("Place/Card/Look", At(0, Hidden), At(ZoomSeconds, Shown))),
        Clip("Off", duration: 0, SetTo("Place/Card", "MoveRange", At(0, 0)), Hide("Filter")),
    ]);

    /// <summary>The badge of an event that runs or of one that runs again, or both in turn.</summary>
    static readonly StateSet s_badgeStates = new("DetailBadge", "On_Season",
    [
        Loop("Loop", 3,
            CreateAlternation("boostNormal", firstOpacityChange: 0, secondOpacityChange: -1),
            CreateAlternation("boostRevival", firstOpacityChange: -1, secondOpacityChange: 0)),
        Loop("On_Season", 0, Hide("boostRevival")),
        Loop("On_SeasonR", 0, Hide("boostNormal")),
    ]);

    /// <summary>
    /// Holds the first value until 1.3, reaches the second by 1.5, holds it until 2.8 and is back
    /// at 3. Ending on the starting value lets the loop of 3 seconds repeat without a jump. A
    /// change of 0 leaves the part visible and -1 hides it, so two calls with swapped values show
    /// the badges in turn.
    /// </summary>
    static ClipTrack CreateAlternation(string part, float firstOpacityChange, float secondOpacityChange) =>
        Fade(part,
            At(0, firstOpacityChange), At(1.3f, firstOpacityChange),
            At(1.5f, secondOpacityChange), At(2.8f, secondOpacityChange), At(3, firstOpacityChange));

    public void Write(TemplateBook templates) => templates.Add("Prefab/UI/Dialog/DialogContW_CardInfo", WriteCardInfo);

    static void WriteCardInfo(TemplateMaker t)
    {
        // In upright windows the parts stack within 640 × 980: the tabs at y = 424, the line at
        // 399, the names near 357, the picture from 316 down to -12, and the texts from about -45
        // downwards.
        t.Add<UIDialogCardDetailMain>().Add<UprightContent>(static content => content.DialogSize = new(640, 980));
        // Both tabs get the same shift, which keeps them 142 apart: -426 becomes -222 and -284
        // becomes -80.
        t.DialogTab("tabStatus", "Strength", isLit: true, -426, 194, w: 136).Says(Texts.Ci_Tab_Status)
            .UprightBy(204, 230);
        t.DialogTab("tabProfile", "Profile", isLit: false, -284, 194, w: 136).Says(Texts.Ci_Tab_Profile)
            .UprightBy(204, 230);
        // Scaled by 0.6, the line of 988 is about 593 long and fits the upright width of 640.
        t.Sprite("Line", "White", 0, 169, w: 988, h: 4, Paint.Lamp).UprightBy(0, 230, scale: 0.6f);
        // The shift balances the row after scaling: with their inset, the outer signs stand at
        // -148 × 0.93 - 142, about -280, and 452 × 0.93 - 142, about 278.
        AddName(t.Group("cardName").UprightBy(-142, 172, scale: 0.93f).Add<UIDialogCardDetailName>());
        // Strength and profile lie in the same place, one for each tab, so they need the same
        // shift and scale. Their span from -208 to 486 becomes about -297 to 300 in upright
        // windows.
        AddStatus(t.Group("cardStatus").UprightBy(-118, -164, scale: 0.86f).Add<UIDialogCardDetailStatus>());
        AddProfile(t.Group("cardProfile").UprightBy(-118, -164, scale: 0.86f).Add<UIDialogCardDetailProfile>());
        AddFigure(t.Group("sdChr", PictureX, PictureY).UprightBy(-PictureX, UprightRise)
            .Add<UIDialogCardDetailSdChr>());
        AddZoom(t.Group("zoom").Add<UIDialogCardDetailZoom>());
    }

    static void AddName(TemplateMaker t)
    {
        t.Sprite("spriteClass", "Icon_Class01", -164, 200).UprightBy(UprightInset, 0);
        t.Label("labelName", "The House, Sefa Leota", Letters.BodyBold, -132, 199, align: TextAlign.Left)
            .Says(Texts.Ci_Name).UprightBy(UprightInset, 0);
        t.Label("labelAct", "Act 1", Letters.Secondary, 430, 199, align: TextAlign.Right).Says(Texts.Ci_Act)
            .UprightBy(-UprightInset, 0);
        // Both badges lie on the same spot, and the states decide which is seen. Their names are
        // the targets of those tracks.
        var badges = t.Group("boostAnime", 344, 199).UprightBy(-UprightInset, 0).Animate(s_badgeStates);
        badges.Sprite("boostNormal", "Badge_Season");
        badges.Sprite("boostRevival", "Badge_SeasonR");
        t.Sprite("colLock", "LockBtn_1", 468, 200).UprightBy(-UprightInset, 0).AddTouchArea().Object.Name = "colLock";
        // Comes after the lock is made, as the lookup by name has to find it.
        t.Set<UIDialogCardDetailName>(name => name.m_spriteLock = t.Object.FindChild("colLock")!.Get<Sprite>()!);
    }

    static void AddStatus(TemplateMaker t)
    {
        // The page's blocks share a left edge at LeftX (-208) and a right edge at 486. The gauge,
        // for example, is centred on 288 and 396 wide, so it too ends at 486.
        AddHeading(t, Texts.Ci_Level, LeftX, 138);
        t.Label("LevelNum", "52/70", Letters.Name, LeftX + 112, 139, align: TextAlign.Left);
        t.Gauge("LevelGauge", GaugeOf.Exp, w: 396, filledShare: 0.6f, x: 288, y: 137);
        t.FindChild("LevelGauge").Label("Max", "MAX", Letters.Note, -210, 1, align: TextAlign.Right);

        string[] valueNames = ["Co", "Ac", "Sr"];
        FixedStringAppStringCmn.ID[] valueWords =
            [FixedStringAppStringCmn.ID.Comedy, FixedStringAppStringCmn.ID.Action, FixedStringAppStringCmn.ID.Serious];
        // The index ties name, word and icon together, so the arrays must keep one order: index 1
        // gives Ac, Action and Icon_Type02. The plates are centred on -97, 139 and 375, with gaps
        // of 14 between them.
        for (int valueIndex = 0; valueIndex < 3; valueIndex++)
        {
            var plate = t.Sprite($"Plate{valueNames[valueIndex]}", "Inset", -97 + valueIndex * 236, 88, w: 222, h: 48);
            plate.Sprite("Icon", $"Icon_Type0{valueIndex + 1}", -84, 0);
            plate.Label("Head", "Comedy", Letters.Secondary, -56, 1, align: TextAlign.Left)
                .Says(valueWords[valueIndex]);
            // The label carries the bare name, such as Co, while its plate is PlateCo, so the
            // lookup below meets the number itself.
            plate.Label(valueNames[valueIndex], "897", Letters.Name, 98, 1, align: TextAlign.Right)
                .Add<UILabelColorContainer>(looks => looks.UILabelColor =
                    [TemplateMaker.TextColours(Paint.Ink), TemplateMaker.TextColours(Paint.Good)]);
        }

        AddHeading(t, Texts.Ci_Closeness, LeftX, 32);
        t.Sprite("Heart", "Cn_Heart", LeftX + 126, 32, w: 28, h: 28);
        for (int gaugeNumber = 1; gaugeNumber <= 3; gaugeNumber++)
        {
            // Back and fill share one position, -22, 56 and 134 for the three gauges. Widths of 74
            // at steps of 78 leave gaps of 4.
            t.Sprite($"gaugeBase0{gaugeNumber}", "Gauge_Back", LeftX + 108 + gaugeNumber * 78, 32, w: 74);
            t.Sprite($"gauge0{gaugeNumber}", "Gauge_Fill_Heart", LeftX + 108 + gaugeNumber * 78, 32, w: 74);
        }
        t.Label("ClosenessNum", "142/300", Letters.Secondary, 184, 32, align: TextAlign.Left);

        AddHeading(t, Texts.Ci_Bloom, LeftX, -6);
        AddMarks(t, "Bloom", "Flower", count: 2, x: LeftX + 126);
        AddHeading(t, Texts.Ci_Training, 42, -6);
        AddMarks(t, "Training", "Star", count: 3, x: 146);

        AddSkill(t, "Lead", Texts.Ci_Skill_Lead, Paint.CurtainBright, y: -61);
        AddSkill(t, "Adlib", Texts.Ci_Skill_Adlib, Paint.NightSoft, y: -131);
        // Hands the widgets made above to the component. A name that Find can't resolve throws
        // here, so a renamed widget shows up when the template is built and not as an empty field
        // later.
        t.Set<UIDialogCardDetailStatus>(status =>
        {
            // Fill is the sprite that Gauge makes inside LevelGauge. As Find takes the first match
            // by name, no other sprite on this page should be called Fill.
            status.level = new()
            {
                labelNum = Find<Label>("LevelNum"), objGauge = t.Object.FindChild("LevelGauge")!,
                objMax = t.Object.FindChild("LevelGauge")!.FindChild("Max")!, spriteGauge = Find<Sprite>("Fill")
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
            // These entries run from left to right and must match the count given to AddMarks: two
            // for Bloom here, three for Training below.
            status.evolution = new()
            {
                label = Find<Label>("BloomNum"), mark = [Find<Sprite>("Bloom1"), Find<Sprite>("Bloom2")]
            };
            status.training = new()
            {
                label = Find<Label>("TrainingNum"),
                mark = [Find<Sprite>("Training1"), Find<Sprite>("Training2"), Find<Sprite>("Training3")]
            };
            (status.centerSkill, status.adlibSkill) = (CreateSkill("Lead"), CreateSkill("Adlib"));
        });

        // Collects what AddSkill made under the same prefix: for Lead these are LeadPlate, LeadLv,
        // LeadName and LeadText.
        UIDialogCardDetailStatus.Skill CreateSkill(string name) => new()
        {
            parentMain = t.Object.FindChild($"{name}Plate")!, labelLv = Find<Label>($"{name}Lv"),
            labelName = Find<Label>($"{name}Name"),
            labelText = Find<Label>($"{name}Text"),
        };

        // Also reaches widgets inside the plates and the gauge, not just direct children of the
        // group.
        T Find<T>(string name) where T : Component =>
            t.Object.FindFirst<T>(name) ?? throw new InvalidOperationException($"No {name}");
    }

    /// <summary>
    /// Adds a dark sign for each bloom or training of the card, and the lit signs that code shows over them.
    /// A lit sign is pale for a bloom that this card hasn't got, but another copy of the card has.
    /// </summary>
    static void AddMarks(TemplateMaker t, string name, string sprite, int count, float x)
    {
        for (int i = 0; i < count; i++)
        {
            t.Sprite($"{name}Base{i + 1}", $"{sprite}_0", x + i * 30, -6);
            // Lies exactly on its dark base. Index 1 picks full white at first, and index 0 is the
            // pale look.
            t.Sprite($"{name}{i + 1}", $"{sprite}_1", x + i * 30, -6).Add<WidgetColorContainer>(looks =>
                (looks.WidgetColor, looks.ApplyColorIndex) = ([Colour.White.WithAlpha(0.45f), Colour.White], 1));
        }
        // Starts 24 after the last sign's centre: two blooms from -82 end at -52, and the number
        // begins at -28.
        t.Label($"{name}Num", $"1 / {count}", Letters.Secondary, x + count * 30 - 6, -6, align: TextAlign.Left);
    }

    /// <summary>
    /// The name serves as a prefix as well as the first text of the sign, and it keeps the labels
    /// of the two skills apart for the lookups in AddStatus.
    /// </summary>
    static void AddSkill(TemplateMaker t, string name, Texts kind, Colour colour, float y)
    {
        var plate = t.Sprite($"{name}Plate", "Inset", 139, y, w: 694, h: 62);
        plate.NamePlate("Kind", name, colour, -296, 12, w: 88).Says(kind);
        plate.Label($"{name}Name", "Steady Deck", Letters.BodyBold, -243, 13, align: TextAlign.Left);
        plate.Label($"{name}Lv", "Lv 4", Letters.Secondary, 331, 12, align: TextAlign.Right).Says(Texts.Ci_SkillLevel);
        plate.Label($"{name}Text", "Lifts everybody's Comedy a little.",
            Letters.Secondary, -243, -13, w: 574, h: 26, TextAlign.Left);
    }

    static void AddProfile(TemplateMaker t)
    {
        // Two halves of 337 and a gap of 20 make the full 694, which is why the right column
        // begins at 149: -208 + 337 + 20.
        const float halfWidth = 337, fullWidth = 694, rowHeight = 26;
        AddRow(Texts.Ci_Age, "labelAge", LeftX, rowIndex: 0, halfWidth);
        AddRow(Texts.Ci_Birthday, "labelBirthday", 149, rowIndex: 0, halfWidth);
        AddRow(Texts.Ci_Height, "labelHeight", LeftX, rowIndex: 1, halfWidth);
        AddRow(Texts.Ci_Flower, "labelFlower", 149, rowIndex: 1, halfWidth);
        AddRow(Texts.Ci_Work, "labelJob", LeftX, rowIndex: 2, fullWidth);
        AddRow(Texts.Ci_Hobby, "labelHobby", LeftX, rowIndex: 3, fullWidth);
        // Label names don't always follow their headings, as here, where labelBlood stands under
        // Ci_Tea.
        AddRow(Texts.Ci_Tea, "labelBlood", LeftX, rowIndex: 4, fullWidth);
        AddRow(Texts.Ci_Voice, "labelCv", LeftX, rowIndex: 5, fullWidth);
        var notes = t.Sprite("Notes", "Inset", 139, -85, w: 694, h: 154);
        var heading = Letters.BodyBold.WithColour(Paint.Curtain);
        notes.Label("HeadBackStage", "Backstage", heading, -327, 55, align: TextAlign.Left).Says(Texts.Ci_Backstage);
        notes.Label("labelBackStage", "",
            Letters.Secondary.WithColour(Paint.Ink), -327, 28, w: 654, h: 26, TextAlign.Left);
        notes.Label("HeadFlavor", "On the night", heading, -327, -10, align: TextAlign.Left).Says(Texts.Ci_Flavor);
        notes.Label("labelFlavorText", "",
            Letters.Secondary.WithColour(Paint.Ink), -327, -46, w: 654, h: 50, TextAlign.Left);

        void AddRow(Texts heading, string label, float x, int rowIndex, float w)
        {
            // Rows go down from 146 in steps of 26, so row 5 is at 16. Its rule, 14 lower, is at 2
            // and stays clear of the notes, whose upper edge is at -8.
            float y = 146 - rowIndex * rowHeight;
            AddHeading(t, heading, x, y);
            t.Label(label, "", Letters.BodyBold, x + w, y, align: TextAlign.Right);
            t.Sprite($"{label}Rule", "White", x + w / 2, y - 14, w, h: 2, Paint.PaperShade);
        }
    }

    /// <summary>Adds a little stage at night, with a spotlight on the figure of the card.</summary>
    static void AddFigure(TemplateMaker t)
    {
        // The floor ends at -156 like the night behind it, and the frame stands out by 8 on each
        // side. The touch area below covers the night without that rim.
        t.Sprite("Night", "White", 0, 0, w: 230, h: 312, Paint.NightSoft);
        t.Sprite("Floor", "White", 0, -128, w: 230, h: 56, Colour.Parse("8A5446"));
        t.Sprite("Spot", "Spot", 0, -124, w: 210, h: 42); // the spotlight's circle on the floor
        t.Sprite("Frame", "FrameM_SSR", 0, 0, w: 246, h: 328);
        t.Group("linkSd", 0, -126).Add<Panel>().Object.Scale = new(0.62f);
        t.Group("col").AddTouchArea(w: 230, h: 312);
    }

    static void AddZoom(TemplateMaker t)
    {
        // Begins in Off, because Out would start with the filter fully shown and take 0.3 seconds
        // to fade it.
        t.Animate(s_cardZoom, firstState: "Off").Add<Panel>(panel => panel.Depth = 10);
        t.Sprite("Filter", "White", 0, 0, w: 4000, h: 4000, Paint.Dim).AddTouchArea(w: 4000, h: 4000);
        // Uses the position and upright shift of the figure, so that the card lies exactly over it
        // while MoveRange is 0. The picture's 246 × 328 is likewise the size of the figure's
        // frame.
        var card = t.Group("Place", PictureX, PictureY).UprightBy(-PictureX, UprightRise)
            .Group("Card").Add<UITransformTransition>();
        card.Picture("Picture", w: 246, h: 328).AddTouchArea();
        card.Sprite("plus", "Plus02_Rarity01", -92, 130); // the flower of a bloomed card
        card.Sprite("Look", "BtnRound_Paper", 88, -128, w: 44, h: 48)
            .Sprite("Sign", "Sg_Search", 0, 2, w: 26, h: 26, Paint.Ink);
        // The card and the filter each have a touch area of their own, and the component gets
        // both, so it can tell a tap on the card from one beside it.
        t.Set<UIDialogCardDetailZoom>(zoom =>
        {
            var picture = card.Object.FindChild("Picture")!;
            zoom.m_texture = picture.Get<Picture>()!;
            zoom.m_colCard = picture.Get<TouchArea>()!;
            zoom.m_colFilter = t.Object.FindChild("Filter")!.Get<TouchArea>()!;
        });
    }

    /// <summary>
    /// Names the label after the text's ID, as in HeadCi_Level, and shows that ID as its first text
    /// until Says assigns the wording.
    /// </summary>
    static void AddHeading(TemplateMaker t, Texts text, float x, float y) =>
        t.Label($"Head{text}", text.ToString(), Letters.Secondary, x, y, align: TextAlign.Left).Says(text);
}
