/*
 * Builds the card list with its row, the waiting room and the sale page from common parts.
 * AddCardGrid makes the left half, Ctrl1, and AddSheet the right half, Ctrl2; the page methods
 * then add buttons and lines to what these return. In upright windows the halves are enlarged
 * apart from each other, and their offsets are worked out from the same constants so that the
 * sheet ends just above the grid.
 */
using Quorel.Content.Templates.Growth;
using Quorel.Engine.Widgets;
using Quorel.Features.Member;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Member;

/// <summary>
/// The pages that list, put away and sell cards: the grid at the left, and a sheet that counts at the right. In upright
/// windows the sheet lies above the grid, and is as wide.
/// </summary>
public sealed class CardStorageTemplates : ITemplates
{
    /// <summary>The middle of the grid of cards.</summary>
    const float CardsX = -172;

    /// <summary>
    /// The sheet reaches from 392 - 156 = 236 to 548. SheetLeft and SheetRight lie 30 inside these
    /// edges and don't follow if the width changes.
    /// </summary>
    const float SheetX = 392, SheetY = -18, SheetWidth = 312;

    /// <summary>Where the lines on the sheet begin and end.</summary>
    const float SheetLeft = 266, SheetRight = 518;

    /// <summary>How much larger the page is in upright windows.</summary>
    const float UprightZoom = 1.6f;

    /// <summary>The upper edge of the page in upright windows.</summary>
    const float UprightTop = 238;

    /// <summary>
    /// The width is that of the line under the grid's tabs, 652. UprightSheetHeight also decides
    /// how far AddCardGrid moves the grid down.
    /// </summary>
    const float UprightSheetWidth = 652, UprightSheetHeight = 200;

    /// <summary>The middle of the buttons on the sheet in upright windows.</summary>
    const float ButtonsX = SheetX + 168;

    /// <summary>How much lower the numbers stand on the sheet in upright windows.</summary>
    const float UprightValuesShiftY = -65;

    public void Write(TemplateBook templates)
    {
        templates.Add(Paths.Path_Member_List2, WriteCardList);
        templates.Add(Paths.Path_Member_List2_Item, WriteCard);
        templates.Add(Paths.Path_Member_Storage, WriteWaitingRoom);
        templates.Add(Paths.Path_Member_Sale, WriteSale);
    }

    /// <summary>
    /// Builds the list with three tabs. The grid of cards and the list of coaches stand in the same
    /// left part, around the same CardsX.
    /// </summary>
    static void WriteCardList(TemplateMaker t)
    {
        t.Add<MemberTabList>();
        var leftPart = AddCardGrid(t, "Cards", "Coaches", "Put Away");
        leftPart.FindChild("TabR/Tab1").Says(Words.Mb_Btn05);
        leftPart.FindChild("TabR/Tab2").Says(Words.Mb_LevelUp_TabR02);
        leftPart.FindChild("TabR/Tab3").Says(Words.Mb_Btn_ToStorage);
        GrowthTemplates.AddCoachList(leftPart, CardsX).Add<CommonCamScrollView>();
        var sheet = AddSheet(t, "Ic_Storage");
        var hint = sheet.Group("Hint");
        hint.Label("HintText", "No free chair?", Letters.Body, SheetX, -30, w: 270, h: 90)
            .UprightAt(ButtonsX, SheetY + 40).Says(Words.Mb_NaviText).BringForward(6);
        hint.Ticket("BtnStorage", "Waiting Room", TicketLook.Middle, SheetX, -150, isSmall: true, w: 240)
            .UprightAt(ButtonsX, SheetY - 46).Says(Words.Mb_ToWaitingRoom).BringForward(6);
        // The choice buttons take the same area of the sheet as the hint. As both have a group of
        // their own, one can be hidden while the other is seen.
        AddChoiceButtons(sheet.Group("PickPart"), "Put Away", Words.Mb_Btn_ToStorage);
    }

    static void WriteCard(TemplateMaker t)
    {
        t.Add<MemberTabListItem>().Row("Row", w: 640, h: 92).SendBack(20);
        GrowthTemplates.AddCoach(t, "CardNum");
    }

    /// <summary>
    /// Passes no tab names, so the grid gets neither tabs nor the line below them, and the choice
    /// buttons stand on the sheet without a group between.
    /// </summary>
    static void WriteWaitingRoom(TemplateMaker t)
    {
        t.Add<MemberStorage>();
        AddCardGrid(t);
        AddChoiceButtons(AddSheet(t, "Ic_Storage"), "Give a Chair", Words.Mb_Btn_ToList);
    }

    static void WriteSale(TemplateMaker t)
    {
        t.Add<MemberSale>();
        var leftPart = AddCardGrid(t, "Cards", "Waiting Room");
        leftPart.FindChild("TabR/Tab1").Says(Words.Mb_Btn05);
        leftPart.FindChild("TabR/Tab2").Says(Words.Mb_Btn07);
        // The shift of 26 raises the two counts to 126 and 94 and the rule to 72. This makes room
        // for three more lines at 30, 0 and -30, above the small buttons at -96.
        var sheet = AddSheet(t, "It_PebbloGolden", valuesShiftY: 26).Add<MemberSale.SaleInfo>();
        AddValue(sheet, "LabelCoinNum", "You get", Words.Mb_YouGet, "+12,400", y: 0);
        AddValue(sheet, "LabelAfterNum", "In all", Words.Mb_AfterSale, "260,700", y: -30);
        sheet.Ticket("BtnPebb", "All Pebblos", TicketLook.Middle, SheetX - 60, -96, isSmall: true, w: 148)
            .UprightAt(ButtonsX - 60, SheetY + 44).Says(Words.Mb_Btn_Pebb).BringForward(6);
        sheet.Ticket("BtnClear", "Clear", TicketLook.Negative, SheetX + 84, -96, isSmall: true, w: 114)
            .UprightAt(ButtonsX + 84, SheetY + 44).Says(Words.Mb_Empty).BringForward(6);
        sheet.Ticket("BtnGo", "Sell", TicketLook.Positive, SheetX, -170, w: 270).UprightAt(ButtonsX, SheetY - 38)
            .Says(Words.Mb_Btn_Sale).BringForward(6);
        AddValue(sheet, "SelectNum", "Chosen", Words.Mb_Chosen, "6/20", y: 30);
    }

    /// <param name="tabNames">The names of the grid's tabs; none for a grid without tabs.</param>
    static TemplateMaker AddCardGrid(TemplateMaker t, params string[] tabNames)
    {
        // Scaling by 1.6 moves the upper edge from 238 to 380.8; the first term, 238 * -0.6 =
        // -142.8, brings it back. The second lowers it by the sheet and a gap, 214 * 1.6 = 342.4,
        // so the grid begins at -104.4.
        float roomForSheet = UprightSheetHeight + 14;
        float uprightY = UprightTop * (1 - UprightZoom) - roomForSheet * UprightZoom;
        var leftPart = t.GrowUpright(UprightZoom, -CardsX * UprightZoom, uprightY).Group("Ctrl1")
            .Animate(Moves.FromLeft, firstState: "Off");
        MemberTemplates.AddPageGrid(leftPart.Group("MemberPart"), perLine: 5, CardsX, tabNames.Length > 0);
        // A grid without tabs ends here; the widths and positions below would have nothing to
        // place.
        if (tabNames.Length == 0) return leftPart;
        // Two tabs are 164 wide, any other number gets 106. Half the width is added to the strip's
        // x, so that the first tab begins at CardsX - 325 in both cases, close to the left end of
        // the line below.
        float tabWidth = tabNames.Length == 2 ? 164 : 106;
        leftPart.TabStrip<CommonTab>("TabR", CardsX - 325 + tabWidth / 2, 220, tabWidth, tabNames);
        leftPart.Sprite("Line", "White", CardsX, 195, w: 652, h: 4, Paint.Lamp);
        return leftPart;
    }

    /// <summary>Adds the sheet that says how full the chairs and the waiting room are.</summary>
    static TemplateMaker AddSheet(TemplateMaker t, string icon, float valuesShiftY = 0)
    {
        // The upper edge of the upright sheet before scaling, -18 + 100 = 82. Taking 82 * 1.6 from
        // UprightTop puts that edge at 238; the sheet, 320 high, then ends at -82, 22.4 above the
        // grid.
        const float sheetTopY = SheetY + UprightSheetHeight / 2;
        var sheet = t.GrowUpright(UprightZoom, x: -SheetX * UprightZoom, y: UprightTop - sheetTopY * UprightZoom)
            .Group("Ctrl2").Animate(Moves.FromRight, firstState: "Off");
        sheet.Board("Sheet", SheetWidth, 428, SheetX, SheetY).UprightSize(UprightSheetWidth, UprightSheetHeight)
            .BringForward(2);
        sheet.Sprite("Icon", icon, SheetX, 196, w: 96, h: 96).UprightAt(SheetX - 262, SheetY).BringForward(4);
        AddValue(sheet, "MemberNum", "Chairs", Words.Mb_Places, "86/120", 100 + valuesShiftY);
        AddValue(sheet, "StorageNum", "Waiting Room", Words.Mb_Seats, "12/200", 68 + valuesShiftY);
        // In upright windows the rule runs from 192 to 408, exactly the span of the values in
        // AddValue. It must move with them when those positions change.
        sheet.Sprite("Rule", "White", SheetX, 46 + valuesShiftY, w: 252, h: 2, Paint.PaperShade)
            .UprightAt(SheetX - 92, 46 + valuesShiftY + UprightValuesShiftY, w: 216).BringForward(4);
        return sheet;
    }

    /// <summary>
    /// Adds the count of chosen cards and the buttons Clear and Go, for pages that move cards. The
    /// sale page has other buttons and lines, and places its own.
    /// </summary>
    static void AddChoiceButtons(TemplateMaker t, string text, Words word)
    {
        AddValue(t, "SelectNum", "Chosen", Words.Mb_Chosen, "6/20", y: 16);
        t.Ticket("BtnClear", "Clear", TicketLook.Negative, SheetX, -82, isSmall: true, w: 200)
            .UprightAt(ButtonsX, SheetY + 44).Says(Words.Mb_Empty).BringForward(6);
        t.Ticket("BtnGo", text, TicketLook.Positive, SheetX, -160, w: 270).UprightAt(ButtonsX, SheetY - 38).Says(word)
            .BringForward(6);
    }

    /// <summary>
    /// Makes two labels: the caption gets the name with Text added, the value the bare name. In
    /// upright windows both move to the middle of the sheet, between the icon at its left and the
    /// buttons at its right, and 65 down.
    /// </summary>
    static void AddValue(TemplateMaker t, string name, string text, Words word, string value, float y)
    {
        t.Label($"{name}Text", text, Letters.Note, SheetLeft, y, align: TextAlign.Left)
            .UprightAt(SheetX - 200, y + UprightValuesShiftY).Says(word).BringForward(6);
        t.Label(name, value, Letters.BodyBold, SheetRight, y, align: TextAlign.Right)
            .UprightAt(SheetX + 16, y + UprightValuesShiftY).BringForward(6);
    }
}
