/*
 * Builds the page on which the player picks titles, the cell for one title in its lists, and the
 * dialog for a chosen title, and registers them under the paths of their screens. WritePage sets
 * the coat with the two worn titles beside a sheet with two lists, and a bar with tabs, a count
 * and a filter above. WriteTitle makes a cell that has to match those lists, so both take
 * CellWidth, CellHeight and two cells per line. WriteQuestion offers buttons to receive a title or
 * to wear it in first or second place.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Menu;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringTitleList.ID;

namespace Quorel.Content.Templates.Menu;

/// <summary>The coat that wears two titles, and a sheet with all titles.</summary>
public sealed class TitleListTemplates : ITemplates
{
    const float CellWidth = 328, CellHeight = 108;

    /// <summary>How large the coat is in upright windows, where its collar has to fit in, too.</summary>
    const float UprightCoatScale = 0.75f;

    public void Write(TemplateBook templates)
    {
        templates.Add(MenuTitleListMain.Path, WritePage);
        templates.Add(MenuTitleListItemMain.Path, WriteTitle);
        templates.Add(MenuTitleListConfirmMain.Path, WriteQuestion);
    }

    static void WritePage(TemplateMaker t)
    {
        // The guided column gets the same x of 186 as the sheet "List" below, so the two numbers
        // have to change together.
        t.Add<MenuTitleListMain>().Add<GuidedColumn>(static column =>
        {
            column.m_x = 186;
            column.HeightAbove = 76;
        });
        // Place and upright scale belong to the outer object and the entrance move to the group
        // "Set" in it, so that the animation doesn't have to know about either.
        var coatWithTitles = t.Edge(UIAnchor.Side.BottomLeft, 196, 284).UprightAt(320, -195)
            .UprightScale(UprightCoatScale)
            .Group("Set").Add<CommonAnimatorObject>().Animate(Moves.FromLeft).Add<MenuTitleListMainSet>();
        coatWithTitles.Sprite("Cloth", "Coat", 0, 34);
        // The heading is scaled by 1 / 0.75, about 1.33, inside a coat scaled by 0.75. The two
        // cancel out, and the letters keep their size in upright windows.
        coatWithTitles.Label("Head1", "First title", Letters.Secondary.WithColour(Paint.Paper),
            x: -150, y: 28, align: TextAlign.Left).UprightScale(1 / UprightCoatScale).Says(Words.Tl_MainTitle);
        coatWithTitles.Picture("First", w: 240, h: 65, x: -36, y: -12);
        coatWithTitles.Label("Head2", "Second title", Letters.Secondary.WithColour(Paint.Paper),
            x: -150, y: -62, align: TextAlign.Left).UprightScale(1 / UprightCoatScale).Says(Words.Tl_SubTitle);
        // A pale plate at nearly the same place as the second title's picture, which is brought
        // forward to lie over it.
        coatWithTitles.Sprite("Bare", "Title01_000", -36, -99, w: 234, h: 55, Colour.White.WithAlpha(0.4f));
        coatWithTitles.Picture("Second", w: 240, h: 65, x: -36, y: -102).BringForward(2);

        var topBar = t.Edge(UIAnchor.Side.Top, 0, -104).Group("Top").Add<CommonAnimatorObject>().Animate(Moves.FromTop);
        var tabs = topBar.TabStrip<CommonTab>("Tab", -78, 0, w: 146, "Titles", "Events").UprightAt(-54, 0);
        tabs.FindChild("Tab1").Says(Words.Tl_TabBtn_01);
        tabs.FindChild("Tab2").Says(Words.Tl_TabBtn_02);
        topBar.Sprite("CountPlate", "Plate_Night", 240, 4, w: 132, h: 44);
        topBar.Label("Count", "12/80", Letters.BodyBold.WithColour(Paint.Lamp), 240, 5);
        var ownedFilter = topBar.Chip("Owned", "Owned", x: 420, y: 4, w: 176).UprightAt(410, 4)
            .Says(FixedStringAppStringCmn.ID.HaveNumber);
        // The tick goes into the chip's inner button and not beside it, so its place counts from
        // the middle of that button and follows it.
        ownedFilter.FindChild("Ctrl_Btn").Sprite("Tick", "Check_0", -62, 1, w: 28, h: 28);

        var sheet = t.Sheet("List", w: 716, x: 186, top: 128, bottom: 80, endsBelowLastRow: true)
            .Add<MenuTitleListMainList>();
        // Kind1 and Kind2 get the same place and size, 2 * 328 = 656 wide for two cells per line.
        // The numbers in their names start at 1, like those of the tabs.
        for (int kindNumber = 1; kindNumber <= 2; kindNumber++)
            sheet.List($"Kind{kindNumber}", CellWidth * 2, 400, CellWidth, CellHeight, perLine: 2, x: 176, y: -22)
                .StretchToFooter(top: 138, bottom: 88).GuidedRows(CellHeight, perLine: 2).Add<CommonCamScrollView>();
        sheet.AddEmptyText(x: 176, top: 128, bottom: 80);
    }

    static void WriteTitle(TemplateMaker t)
    {
        t.Add<MenuTitleListItemMain>().ListItem(CellWidth, CellHeight);
        // The row is 8 smaller than its cell both ways, 320 by 100, which leaves a gap of 8
        // between neighbours.
        var row = t.Sprite("Row", "Row_0", w: CellWidth - 8, h: CellHeight - 8).AddTouchArea().Add<RowPressMotion>();
        t.SizeLikeGuidedRow(row, CellHeight, perLine: 2);
        // "Lit" and "Grey" cover the row exactly, so they need the same resizing as the row
        // itself; without it they would no longer fit when the guided rows change size. The height
        // and the two per line have to agree with GuidedRows in WritePage.
        t.SizeLikeGuidedRow(row.Sprite("Lit", "Row_1", w: CellWidth - 8, h: CellHeight - 8), CellHeight, perLine: 2);
        t.SizeLikeGuidedRow(
            row.Sprite("Grey", "Row_Grey", w: CellWidth - 8, h: CellHeight - 8), CellHeight, perLine: 2);
        row.Picture("Plate", w: 226, h: 61, y: 17);
        row.Label("Name", "Never Wrong", Letters.BodyBold.WithColour(Paint.InkDisabled), 0, 19, w: 216, h: 30);
        // In upright windows the text is narrowed to end at -16 + 112 = 96, just before the
        // reward, whose left edge is then at 120 - 22 = 98.
        row.Label("HowTo", "Finish act 1", Letters.Note, 0, -28, w: 300, h: 22).UprightAt(-16, -28, w: 224);
        row.Sprite("Reward", "It_Purse", 132, -24, w: 44, h: 44).UprightAt(120, -24);
    }

    static void WriteQuestion(TemplateMaker t)
    {
        t.Add<MenuTitleListConfirmMain>();
        t.Picture("Plate", w: 270, h: 73, x: -150, y: 92);
        t.Label("Name", "Never Wrong", Letters.BodyBold.WithColour(Paint.InkDisabled), -150, 94, w: 250, h: 30);
        t.Label("HowTo", "Finish act 1", Letters.Body, 0, 92, w: 280, h: 90, TextAlign.Left);
        var rewardLine = t.Sprite("RewardLine", "Inset", 0, 14, w: 580, h: 52);
        rewardLine.Label("Head", "Reward", Letters.Secondary, -270, 0, align: TextAlign.Left).Says(Words.Tl_Heading03);
        rewardLine.Label("Reward", "Pearls ×3", Letters.BodyBold, 270, 0, align: TextAlign.Right);
        // "Get" stands in the middle of the line on which the two wearing buttons lie at -138 and
        // 138. All three are built switched on, so which of them shows is not settled here.
        t.Ticket("Get", "Receive", TicketLook.Positive, 0, -54).Says(Words.Tl_Btn_Get);
        t.Ticket("Wear1", "Wear First", TicketLook.Positive, -138, -54).Says(Words.Tl_Btn_Set01);
        t.Ticket("Wear2", "Wear Second", TicketLook.Positive, 138, -54).Says(Words.Tl_Btn_Set02);
    }
}
