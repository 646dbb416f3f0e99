/*
 * Builds the pages for levelling, training and blooming a card, the row for one kind of coach and
 * the dialog that asks which cards to suggest. A page function adds its script, then fills a left
 * part with the card and the costs and a right part with what can be chosen. AddLeftPart and
 * AddRightPart return the innermost, animated group, so whatever is added to it slides in with the
 * part. Levelling and training share AddCardSheet and AddCoinLines, while blooming has a wider
 * sheet with two cards and sets its own lines.
 */
using Quorel.Content.Templates.Cards;
using Quorel.Content.Templates.Dialogs;
using Quorel.Content.Templates.Member;
using Quorel.Engine.Widgets;
using Quorel.Features.Growth;
using Quorel.Features.Member;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Growth;

/// <summary>
/// The pages that level up, train and bloom a card: the card and its new values at the left, what is used up for them
/// at the right.
/// </summary>
public sealed class GrowthTemplates : ITemplates
{
    /// <summary>The middle and the width of the sheet at the left.</summary>
    const float SheetX = -340, SheetWidth = 408;

    /// <summary>Where the lines on the sheet begin and end.</summary>
    const float SheetLeft = -518, SheetRight = -166;

    /// <summary>The middle of the five columns of cards at the right.</summary>
    const float CardsX = 208;

    /// <summary>
    /// The outer group holds SheetFit and the inner one the animation, so that fitting to the
    /// window and sliding in do not work on the same object. Neither group is given an offset, so
    /// the parts inside use the coordinates of the page; x only tells SheetFit where their middle
    /// is. The part begins in the state Off.
    /// </summary>
    static TemplateMaker AddLeftPart(TemplateMaker t, float x) =>
        t.Group("Grown").Add<SheetFit>(fit => fit.m_x = x).Group("Ctrl1").Animate(Moves.FromLeft, firstState: "Off");

    /// <summary>Adds the right part of a page, which in upright windows lies below the sheet.</summary>
    static TemplateMaker AddRightPart(TemplateMaker t, float x) =>
        t.Group("Grown").Add<SheetFit>(fit => (fit.m_x, fit.m_isBelow) = (x, true)).Group("Ctrl2")
            .Animate(Moves.FromRight, firstState: "Off");

    public void Write(TemplateBook templates)
    {
        templates.Add(Paths.Path_Member_LevelUp, WriteLevelUp);
        templates.Add(Paths.Path_Member_LevelUp_Item, WriteCoachRow);
        templates.Add(Paths.Path_Member_Evolution, WriteBloom);
        templates.Add(Paths.Path_Member_ParamUp, WriteTraining);
        templates.Add(Paths.Path_DialogContL_RecommendLevelUp, WriteLevelUpAdvice);
    }

    static void WriteLevelUpAdvice(TemplateMaker t)
    {
        t.Add<MemberLevelUpRecommended>().UprightWindow(height: 520);
        t.Label("Question", "Which?", Letters.BodyBold, 0, 178).Says(Words.Mb_Rarity);
        string[] rarities = ["N", "R", "SR", "All"];
        // Subtracting 1.5, the middle of the indices 0 to 3, centres the four choices: they stand
        // at -216, -72, 72 and 216.
        for (int i = 0; i < rarities.Length; i++)
            t.Choice<CommonSortButton>($"Rarity{i + 1}", rarities[i], (i - 1.5f) * 144, 130);
        // Only the last choice is a word that needs the string table; N, R and SR stay as they
        // are. A change to the order of rarities has to be followed here.
        t.FindChild("Rarity4").Says(Common.All);
        CastTemplates.AddQuestion(t, "Member", Words.Mb_Kind, -30, answerWidth: 200, Words.Mb_KindActors,
            Words.Mb_KindExp, Words.Mb_KindSkill);
    }

    /// <summary>Adds the sheet with the card and its name, and room for the values that change.</summary>
    static TemplateMaker AddCardSheet(TemplateMaker t)
    {
        // Depths on the sheet go up from here: the board at 2, the card at 4, texts and icons at
        // 6, fills and pictures above them. The board reaches from -544 to -136, so lines between
        // SheetLeft and SheetRight keep margins of 26 and 30.
        t.Board("Sheet", SheetWidth, SheetFit.Height, x: SheetX, y: 3).BringForward(2);
        DeckCard.Add(t, "Card", -450, 118).AddTouchArea(162, 216).BringForward(4).Object.Scale = new(0.8f, 0.8f, 1);
        t.Label("LabelName", "The Girl with the Key, Nell",
            Letters.BodyBold with { LineHeight = 25 }, -372, 164, w: 210, h: 78, TextAlign.Left).BringForward(6);
        // The group is returned and not the board, so later lines become its siblings and keep the
        // coordinates of the page.
        return t;
    }

    /// <summary>
    /// Makes three parts from one name: the value takes the name itself, the others add Icon and
    /// Text. The icon's left edge falls on SheetLeft, as -504 - 14 = -518, and the text starts 10
    /// after the icon. The word is a plain Enum because callers pass words from two different
    /// enums.
    /// </summary>
    static void AddValueLine(TemplateMaker t, string name, string icon, string text, Enum word, string value, float y)
    {
        t.Sprite($"{name}Icon", icon, SheetLeft + 14, y, w: 28, h: 28).BringForward(6);
        t.Label($"{name}Text", text, Letters.Secondary, SheetLeft + 38, y, align: TextAlign.Left).Says(word)
            .BringForward(6);
        t.Label(name, value, Letters.BodyBold, SheetRight, y, align: TextAlign.Right).BringForward(6);
    }

    static void AddCoinLines(TemplateMaker t, float y)
    {
        AddValueLine(t, "LabelCoinNum", "Cn_Coin", "You pay", Words.Mb_YouPay, "3,200", y);
        AddValueLine(t, "LabelRestCoin", "Cn_Coin", "You keep", Words.Mb_YouKeep, "245,100", y - 32);
    }

    static void WriteLevelUp(TemplateMaker t)
    {
        t.Add<MemberLevelUp>();
        var leftPart = AddLeftPart(t, SheetX);
        var cardSheet = AddCardSheet(leftPart.Group("LevelInfo").Add<MemberLevelUpInfo>());
        cardSheet.Label("LevelText", "Level", Letters.Secondary, -372, 104, align: TextAlign.Left).Says(Words.Mb_Level)
            .BringForward(6);
        cardSheet.Label("LabelLv", "12 →", Letters.Name.WithColour(Paint.InkSoft), -372, 74, align: TextAlign.Left)
            .BringForward(6);
        cardSheet.Label("LabelLvAfter", "17/60", Letters.Name, SheetRight, 74, align: TextAlign.Right).BringForward(6);
        // Three bars lie on the same spot, from -372 to SheetRight. The present value is drawn
        // over the new one, so the new one only shows where it reaches further; with the depths
        // swapped, the longer bar would hide the present value.
        cardSheet.Sprite("GaugeBack", "Gauge_Back", -269, 46, w: 206).BringForward(6);
        cardSheet.Sprite("GaugeAfter", "Gauge_Fill_Lp", -269, 46, w: 206).BringForward(7);
        cardSheet.Sprite("Gauge", "Gauge_Fill_Exp", -269, 46, w: 206).BringForward(8);
        cardSheet.Label("LabelRest", "340 to go", Letters.Note, SheetRight, 22, align: TextAlign.Right).BringForward(6);
        AddValueLine(cardSheet, "LabelExp", "Cn_Exp", "Experience", Common.GetExp, "+2,480", y: -4);
        var star = cardSheet.Group("StarSkill").Add<MemberLevelUpInfo.StarSkill>();
        star.Sprite("StarIcon", "Star_1", SheetLeft + 14, -35, w: 28, h: 28).BringForward(6);
        // The limit of 190 ends the name at -290 at the latest, which leaves 124 for the level
        // that is aligned to the right edge.
        star.Label("StarSkillName", "Express Entrance", Letters.Secondary with { LineHeight = 19 },
                SheetLeft + 38, -35, align: TextAlign.Left)
            .MaxWidth(190).BringForward(6);
        star.Label("StarSkillLvNum", "Lv 3 → 4", Letters.BodyBold, SheetRight, -35, align: TextAlign.Right)
            .BringForward(6);
        star.Label("StarSkillRest", "100 to go", Letters.Note, SheetLeft + 38, -55, align: TextAlign.Left)
            .BringForward(6);
        star.Sprite("StarBack", "GaugeS_Back", -228, -54, w: 124).BringForward(6);
        star.Sprite("StarSkillGauge", "GaugeS_Fill_Exp", -228, -54, w: 124).BringForward(7);
        AddCoinLines(cardSheet, y: -82);
        // The buttons hang on the left part and not in LevelInfo, so they do not belong to the
        // group that MemberLevelUpInfo sits on. Their edges at -358 and -348 leave a gap of 10.
        leftPart.Ticket("BtnRecommended", "Pick for Me", TicketLook.Middle, -440, -182, isSmall: true, w: 164)
            .Says(Words.Mb_Btn_RecommendSel).BringForward(8);
        leftPart.Ticket("BtnLevelUp", "Level Up", TicketLook.Positive, -250, -182, w: 196).Says(Words.Mb_Btn_LevelUp)
            .BringForward(8);
        leftPart.Label("SelectNum", "7/20", Letters.NoteBold, -440, -146).BringForward(8);
        leftPart.Group("LevelUpPop", -250, 234).Add<CampaignPop>()
            .Sprite("Plate", "Ft_Pop", 0, 0, w: 190).BringForward(20)
            .Label("LabelInfo", "Levels rise faster", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);

        // The grid of actors and the list of coaches have the same middle, so the right part has
        // room for only one of them at a time, and the two tabs stand for them.
        var rightPart = AddRightPart(t, CardsX);
        MemberTemplates.AddPageGrid(rightPart.Group("MemberPart"), perLine: 5, x: CardsX, hasTabs: true);
        var tabs = rightPart.TabStrip<CommonTab>("TabR", -44, 220, w: 136, "Actors", "Coaches");
        tabs.FindChild("Tab1").Says(Words.Mb_LevelUp_TabR01);
        tabs.FindChild("Tab2").Says(Words.Mb_LevelUp_TabR02);
        rightPart.Sprite("Line", "White", CardsX, 195, w: 652, h: 4, Paint.Lamp);
        // AddCoachList returns the list, so the page's own script lands on it; other callers of
        // the method do not get that script.
        AddCoachList(rightPart, CardsX).Add<MemberLevelUpData>();
    }

    /// <param name="x">The middle of the rows.</param>
    internal static TemplateMaker AddCoachList(TemplateMaker t, float x)
    {
        // One cell is as wide as the list, which makes a single column. Its 652 by 100 has to
        // equal the size that AddCoach gives a row.
        var list = t.List("Warehouse", w: 652, h: 424, cellWidth: 652, cellHeight: 100, x: x, y: -28)
            .StretchToFooter(top: null);
        list.Label("BlankText", "The larder is empty.", Letters.Body.WithColour(Paint.PaperWhite), 0, 0, w: 600, h: 60)
            .Says(Words.Mb_NoCoaches).Add<CommonLabelObject>();
        return list;
    }

    /// <summary>Writes the row of one kind of coach, with buttons for how many are used up.</summary>
    static void WriteCoachRow(TemplateMaker t)
    {
        // The background is added after the icon and the texts and therefore has to be sent back,
        // or it could cover them.
        AddCoach(t.Add<MemberLevelUpItem>(), "HaveNum").Sprite("Row", "Row_0", 0, 0, w: 640, h: 92).SendBack(20);
        t.RoundButton("MinusButton", "Sg_Minus", RoundLook.Night, 106, 0, size: 52);
        t.Label("SelectNum", "3", Letters.Name, 184, 0);
        t.RoundButton("PlusButton", "Sg_Plus", RoundLook.Lamp, 262, 0, size: 52);
    }

    /// <summary>Adds a coach's icon and name, and how many the player has.</summary>
    internal static TemplateMaker AddCoach(TemplateMaker t, string countName)
    {
        // Only an empty, scaled holder is made here; no picture of the coach is set in the
        // template.
        t.Group("LinkIcon", -268, 2).Object.Scale = new(0.68f, 0.68f, 1);
        t.Label("LabelName", "Dot", Letters.BodyBold, -216, 14, w: 292, h: 26, TextAlign.Left);
        t.Label("HaveText", "In the larder", Letters.Note, -216, -16, align: TextAlign.Left).Says(Words.Mb_Owned);
        t.Label(countName, "12/999", Letters.NoteBold, -112, -16, align: TextAlign.Left);
        return t.ListItem(w: 652, h: 100);
    }

    /// <summary>
    /// Uses the same card sheet as levelling, but fills it with three value lines, four things to
    /// use up and the costs. The right part is the grid alone, without tabs.
    /// </summary>
    static void WriteTraining(TemplateMaker t)
    {
        t.Add<MemberParamUp>();
        var leftPart = AddLeftPart(t, SheetX);
        var cardSheet = AddCardSheet(leftPart.Group("ParamInfo").Add<MemberParamUpInfo>());
        (string Name, string Text, Words Word)[] lines = [("LabelIconNum", "Training", Words.Mb_Training),
            ("LabelAdlibNum", "Ad-lib", Words.Mb_Adlib), ("LabelParam", "Strength", Words.Mb_StrengthEach)];
        for (int i = 0; i < lines.Length; i++)
        {
            // The lines stand at 104, 70 and 36. The name in the table belongs to the value at the
            // right, and the word beside it gets the same name with Text added.
            float y = 104 - i * 34;
            cardSheet.Label($"{lines[i].Name}Text", lines[i].Text, Letters.Secondary, -372, y, align: TextAlign.Left)
                .Says(lines[i].Word).BringForward(6);
            cardSheet.Label(lines[i].Name, "0 → 1/3", Letters.BodyBold, SheetRight, y, align: TextAlign.Right)
                .BringForward(6);
        }
        // The four things stand at -474, -386, -298 and -210, around -342, the middle between
        // SheetLeft and SheetRight. Touch areas of 80 in steps of 88 leave 8 between them, so
        // neighbours do not take each other's touches.
        for (int thingIndex = 0; thingIndex < 4; thingIndex++)
        {
            var thing = cardSheet.Group($"Thing{thingIndex + 1}", -474 + thingIndex * 88, -28);
            var touch = thing.Group("Touch").AddTouchArea(w: 80, h: 96);
            touch.Sprite("Plate", "Inset", 0, 8, w: 78, h: 78).BringForward(5);
            touch.Picture("Img", w: 64, h: 64, x: 0, y: 8).BringForward(7);
            touch.Label("Num", "3/5", Letters.NoteBold, 0, -42).BringForward(8);
        }
        AddCoinLines(cardSheet, y: -98);
        leftPart.Ticket("BtnParamUp", "Train", TicketLook.Positive, -340, -190, w: 264).Says(Words.Mb_Btn_ParamUp)
            .BringForward(8);
        MemberTemplates.AddPageGrid(AddRightPart(t, CardsX), perLine: 5, x: CardsX);
    }

    static void WriteBloom(TemplateMaker t)
    {
        t.Add<MemberEvolution>();
        var leftPart = AddLeftPart(t, x: -206);
        // The wide sheet keeps the left edge of the narrow one: -206 - 338 and -340 - 204 both
        // give -544.
        leftPart.Add<MemberEvolutionInfo>().Board("Sheet", w: 676, h: 470, x: -206, y: 3).BringForward(2);
        (string Card, string Label, float X)[] bloomStages =
            [("Before", "LabelBefore", -412), ("After", "LabelAfter", 0)];
        // Both cards stand 206 away from -206, the middle of the sheet. The column between them
        // holds the pot, the top level and the stage.
        foreach (var (name, label, x) in bloomStages)
        {
            DeckCard.Add(leftPart, name, x, 74).AddTouchArea(w: 162, h: 216).BringForward(4).Object
                .Scale = new(1.16f, 1.16f, 1);
            leftPart.Label(label, "“Gone” Nell Abara", Letters.Note with { LineHeight = 20 }, x, -81, w: 220, h: 44)
                .BringForward(6);
        }
        leftPart.Sprite("Pot", "Ic_Evolution", -206, 148, w: 104, h: 104).BringForward(6);
        leftPart.Label("LevelText", "Top level", Letters.Secondary, -206, 76).Says(Words.Mb_TopLevel).BringForward(6);
        leftPart.Label("LabelLevel", "60 → 70", Letters.Name, -206, 48).BringForward(6);
        leftPart.Label("StageText", "Bloom", Letters.Secondary, -206, 10).Says(Words.Mb_Stage).BringForward(6);
        // How often the card has bloomed, before and after.
        leftPart.Label("LabelIconNum", "0 → 1", Letters.Name, -206, -18).BringForward(6);
        leftPart.Label("LabelText", "A new picture.", Letters.Note with { LineHeight = 20 }, -206, -78, w: 190, h: 62)
            .BringForward(6);
        leftPart.Sprite("Rule", "White", -206, -112, w: 604, h: 2, Paint.PaperShade).BringForward(4);
        // One coin serves both amounts, which stand side by side with their words above them. The
        // value labels have the same names as those of AddCoinLines, whose layout is tied to the
        // edges of the narrow sheet.
        leftPart.Sprite("Coin", "Cn_Coin", -490, -166, w: 40, h: 40).BringForward(6);
        leftPart.Label("PayText", "You pay", Letters.Secondary, -462, -150, align: TextAlign.Left).Says(Words.Mb_YouPay)
            .BringForward(6);
        leftPart.Label("LabelCoinNum", "20,000", Letters.Name, -462, -178, align: TextAlign.Left).BringForward(6);
        leftPart.Label("KeepText", "You keep", Letters.Secondary, -340, -150, align: TextAlign.Left)
            .Says(Words.Mb_YouKeep).BringForward(6);
        leftPart.Label("LabelRestCoin", "228,300", Letters.Name, -340, -178, align: TextAlign.Left).BringForward(6);
        leftPart.Ticket("BtnEvolution", "Bloom", TicketLook.Positive, -36, -168).Says(Words.Mb_Btn_Evolution)
            .BringForward(8);

        var rightPart = AddRightPart(t, x: 340);
        // The texts start at the left edge of the cards. Going from three to five cards per line
        // around the same middle moves that edge out by (5 - 3) / 2 = 1 cell, hence the upright
        // shift of one CellSize here and on the hint.
        rightPart.Label("Title", "The same card again", Letters.Name.WithColour(Paint.PaperWhite), 151, 220,
            align: TextAlign.Left).Says(Words.Mb_SameCard).UprightBy(-CardPickTemplates.CellSize, 0);
        rightPart.Label("Hint", "Choose the one that is used up.",
            Letters.Secondary.WithColour(Paint.Paper) with { LineHeight = 24 }, 151, 178, w: 370, h: 50, TextAlign.Left)
            .Says(Words.Mb_UsedUp).UprightBy(-CardPickTemplates.CellSize, 0);
        rightPart.Label("BlankText", "You need a second card of the same kind.",
            Letters.Body.WithColour(Paint.PaperWhite), 350, 60, w: 360, h: 90).Says(Words.Mb_Dialog_Text32);
        var list = CardPickTemplates.AddCardList(rightPart, "List", perLine: 3, h: 370, x: 340,
            y: -40, isInDialog: false).Add<GridFit>(static fit => fit.m_perLine = 5);
        // The script is given the list's child named Items. The lookup counts on AddCardList
        // having made it, so that name cannot change there alone.
        list.Add<MemberCommonBase.ScrollViewCtrl>(part => part.m_linkItem = list.Object.FindChild("Items")!)
            .StretchToFooter(top: null);
    }
}
