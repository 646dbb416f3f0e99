/*
 * Registers the templates of the present page, its rows and its two filter dialogs, each under the
 * path that its feature class holds. Write hands the book one method per path, and both kinds of
 * row share a single method that a flag varies. The page builds the lists, while the rows are
 * templates of their own, so the two sides agree only through the shared row sizes. Coordinates
 * come in pairs: the first for the wide layout, then UprightAt for the upright one.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Widgets;
using Quorel.Features.Present;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringPresent.ID;

namespace Quorel.Content.Templates.Present;

public sealed class PresentTemplates : ITemplates
{
    /// <summary>
    /// The lists and the rows both use these, so a change here keeps them in step.
    /// </summary>
    const float RowWidth = 700, RowHeight = 88, UprightRowHeight = 116;

    public void Write(TemplateBook templates)
    {
        templates.Add(PresentMain.Path, WritePage);
        WriteRow(PresentItemMain.Path, isReceived: false);
        WriteRow(PresentItemMain.PathReceived, isReceived: true);
        templates.Add(UIDialogPresentListFilterBtnItem.Path, WriteListFilter);
        templates.Add(UIDialogPresentHistoryFilterBtnItem.Path, WriteHistoryFilter);

        // Received presents have no button, and their texts get its room.
        void WriteRow(string path, bool isReceived) => templates.Add(path, t => WriteRowContent(t, isReceived));
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<PresentMain>();
        t.Guide("Left luggage. Somebody\nleft it on purpose.");
        var tabs = t.Edge(UIAnchor.Side.Top, -108, -106).UprightAt(-64, -106)
            .TabStrip<CommonTab>("Tab", 0, 0, w: 140, "Presents", "Received").Animate(Moves.FromTop);
        tabs.FindChild("Tab1").Says(Words.Pr_TabR_List);
        tabs.FindChild("Tab2").Says(Words.Pr_TabR_History);
        t.Edge(UIAnchor.Side.Top, 364, -102).UprightAt(330, -102).SortButtons("Sort", "All", w: 220)
            .Animate(Moves.FromTop);
        var sheet = t.Sheet("List", w: 736, x: 176, top: 130, bottom: 186, endsBelowLastRow: true)
            .Add<PresentMainList>();
        // Both lists get the same place and size, so they lie on top of each other and differ only
        // in name.
        foreach (string listName in (string[])["Box", "History"])
            sheet.List(listName, RowWidth, 322, RowWidth, RowHeight, x: 166).StretchToFooter(top: 138, bottom: 196)
                .GuidedRows(UprightRowHeight).Add<PresentScrollView>();
        // Repeats the x, top and bottom of the sheet, so these numbers have to change together.
        sheet.AddEmptyText(x: 176, top: 130, bottom: 186);
        var footBar = t.Edge(UIAnchor.Side.Bottom, 0, 142).Group("Foot").Add<CommonAnimatorObject>()
            .Animate(Moves.FromBottom);
        footBar.Sprite("Ground", "Plate_Paper", 24, 0, w: 432, h: 56).UprightAt(38, 0, w: 360)
            .Label("Text", "Receive All takes up to 100.", Letters.Note, -88, 1, w: 292, h: 44, TextAlign.Left)
            .UprightAt(-52, 1, w: 228).Says(Words.Pr_Text01);
        // Starts switched off. Both plates begin at -192 (24 - 432 / 2 and 176 - 736 / 2), but
        // this one reaches to 544, across the place of the button at 412.
        footBar.Sprite("GroundReceived", "Plate_Paper", 176, 0, w: 736, h: 56).UprightAt(176, 0, GuidedPages.PaperWidth)
            .Off().Label("Text", "The latest you've unwrapped.", Letters.Note, -300, 1, align: TextAlign.Left)
            .UprightAt(-256, 1).Says(Words.Pr_Text02);
        // Belongs to the bar and not to a plate, so switching the plates leaves it alone.
        footBar.Label("Count", "12/500", Letters.BodyBold, -176, 1, align: TextAlign.Left).UprightAt(-132, 1);
        footBar.Ticket("BtnAll", "Receive All", TicketLook.Positive, x: 412).UprightAt(360, 0).Says(Words.AllReceive);
    }

    static void WriteListFilter(TemplateMaker t)
    {
        t.Add<UIDialogPresentListFilterBtnItem>().UprightWindow(height: 520);
        t.Group("GridFilter1").Add<UIDialogSortBtnItem>()
            .Choices(choiceCount: 3, perLine: 3, columnWidth: 240, top: 214, uprightTop: 196);
        // Seven choices at four per line make lines of four and three. Four columns of 180 are as
        // wide as the three of 240 above: 720.
        t.Group("GridFilter2").Add<UIDialogSortBtnItem>()
            .Choices(choiceCount: 7, perLine: 4, columnWidth: 180, top: 74, uprightTop: 42);
    }

    static void WriteHistoryFilter(TemplateMaker t)
    {
        t.Add<UIDialogPresentHistoryFilterBtnItem>();
        t.Group("GridFilter").Add<UIDialogSortBtnItem>().Choices(choiceCount: 7,
            perLine: 4, columnWidth: 144, top: 100);
    }

    static void WriteRowContent(TemplateMaker t, bool isReceived)
    {
        // The button spans 172 to 328 (250 ± 78). With 176 more, the right-aligned texts move from
        // 154 to 330, about where the button would end.
        float extraWidth = isReceived ? 176 : 0;
        t.Add<PresentItemMain>().ListItem(RowWidth, RowHeight);
        var row = t.Sprite("Row", "Row_0", w: RowWidth - 8, h: RowHeight - 8).AddTouchArea();
        // Has to be the height given to GuidedRows on the page, or upright rows would not fit
        // their places in the list.
        t.SizeLikeGuidedRow(row, UprightRowHeight);
        row.Sprite("Inset", "Inset", -306, 1, w: 62, h: 62).UprightAt(-258, 1);
        row.Picture("Img", w: 52, h: 52, x: -306, y: 2).UprightAt(-258, 2);
        row.Label("Name", "20 pearls", Letters.BodyBold, -262, 16, 302 + extraWidth, align: TextAlign.Left)
            .UprightAt(-214, 30);
        row.Label("Msg", "Thank you for ninety-one years.",
            Letters.Note, -262, -14, 320 + extraWidth, align: TextAlign.Left).UprightAt(-214, 2);
        row.Label("Limit", "13 d left", Letters.Secondary, 154 + extraWidth, 16, align: TextAlign.Right)
            .UprightAt(106 + extraWidth, -28);
        // Upright, the date moves to the left of the third line, where the missing button frees no
        // room, so extraWidth is left out there.
        row.Label("GetDate", "3 June, 12:00", Letters.Note, 154 + extraWidth, -14, align: TextAlign.Right)
            .UprightAt(-114, -28);
        // Look and sound are set separately: this button looks Negative but sounds Positive.
        if (!isReceived)
            row.Ticket("Btn", "Receive", TicketLook.Negative, 250, 1, isSmall: true, w: 156).UprightAt(206, 1)
                .Says(Words.Receive).SetSound(CommonButton.Type.Positive);
        row.Badge("IconNew", BadgeOf.New, -310, 30).UprightAt(-262, 44);
    }
}
