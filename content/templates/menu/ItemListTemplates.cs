/*
 * Builds the item page and the rows that fill it. WritePage sets up a strip of tabs and, on one
 * sheet, a list for each value of ItemListType; tabs and lists are matched by the number at the
 * end of their names. WriteRow gives both row components the same layout, so a change there
 * reaches both paths.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Widgets;
using Quorel.Features.Menu;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using ItemListType = Quorel.Features.Menu.AppSceneItemList.ItemListType;
using Words = Quorel.Text.FixedStringAppStringItemList.ID;

namespace Quorel.Content.Templates.Menu;

/// <summary>The player's things, behind four tabs.</summary>
public sealed class ItemListTemplates : ITemplates
{
    /// <summary>
    /// The lists and the rows both take their sizes from these constants, and the two must agree,
    /// or rows would overlap or leave gaps.
    /// </summary>
    const float RowWidth = 700, RowHeight = 96, UprightRowHeight = 124;

    public void Write(TemplateBook templates)
    {
        templates.Add(ItemListMain.Path, WritePage);
        templates.Add(ItemListItem.Path, WriteRow<ItemListItem>);
        templates.Add(ItemListItem2.Path, WriteRow<ItemListItem2>);

        static void WriteRow<T>(TemplateMaker t) where T : ItemListItemBase, new()
        {
            t.Add<T>().ListItem(RowWidth, RowHeight);
            // The sprite is 8 smaller than its row each way, which leaves 4 free on every side,
            // and so 8 between neighbours.
            var row = t.Sprite("Row", "Row_0", w: RowWidth - 8, h: RowHeight - 8).AddTouchArea();
            t.SizeLikeGuidedRow(row, UprightRowHeight);
            row.Sprite("Inset", "Inset", -300, 1, w: 70, h: 70).UprightAt(-254, 1);
            row.Picture("Img", w: 60, h: 60, x: -300, y: 2).UprightAt(-254, 2);
            row.Label("Name", "Cheese Roll", Letters.BodyBold, -252, 20, w: 330, align: TextAlign.Left)
                .UprightAt(-206, 36, w: 370);
            // The widths keep the text clear of the button. It ends at -252 + 380 = 128 where the
            // button begins at 246 - 78 = 168, and in upright windows at 108 before 126.
            row.Label("Text", "Half of your lung power, and most of a cheese.",
                Letters.Note, -252, -14, w: 380, h: 42, TextAlign.Left).UprightAt(-206, 0, w: 314);
            row.Label("Count", "12/999", Letters.BodyBold, 322, 22, align: TextAlign.Right).UprightAt(280, 36);
            row.Label("Limit", "", Letters.Note.WithColour(Paint.Curtain), 214, 22, align: TextAlign.Right)
                .UprightAt(108, -38);
            row.Ticket("Btn", "Use", TicketLook.Negative, 246, -14, isSmall: true, w: 156).UprightAt(204, -14);
        }
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<ItemListMain>();
        t.Guide("Everything in your\npockets, with receipts.");
        var tabs = t.Edge(UIAnchor.Side.Top, -108, -106).UprightAt(-64, -106)
            .TabStrip<CommonTab>("Tab", 0, 0, w: 140, "Purse", "Supplies", "Training", "Others").Animate(Moves.FromTop);
        // These stand in the order of the tab names above, and there must be no more of them than
        // tabs, because each is looked up as "Tab1" and so on.
        Words[] tabWords = [Words.It_TabR_01, Words.It_TabR_02, Words.It_TabR_03, Words.It_TabR_04];
        for (int i = 0; i < tabWords.Length; i++) tabs.FindChild($"Tab{i + 1}").Says(tabWords[i]);
        var sheet = t.Sheet("Window", w: 736, x: 176, top: 130, bottom: 92, endsBelowLastRow: true)
            .Add<ItemListWindow>();
        foreach (var type in Enum.GetValues<ItemListType>())
        {
            // The name follows the enum's number, so the value 0 gives "List1". A new value adds a
            // list by itself, but its tab and text must be added above.
            var list = sheet.List($"List{(int)type + 1}", RowWidth, 392, RowWidth, RowHeight, x: 166)
                .StretchToFooter(top: 138, bottom: 102).GuidedRows(UprightRowHeight);
            if (type == ItemListType.Param) list.Add<ItemListParam>(itemList => itemList.m_screenType = type);
            else list.Add<ItemListBase>(itemList => itemList.m_screenType = type);
        }
        // The empty text takes the same x, top and bottom as the sheet, so change them together.
        sheet.AddEmptyText(x: 176, top: 130, bottom: 92);
    }
}
