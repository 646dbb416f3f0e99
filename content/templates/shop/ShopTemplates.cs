/*
 * Builds the kiosk page and the dialogs behind it: buying chairs, confirming a payment in pearls,
 * and the history of pearls. Write files each builder under the path of its page, dialog or row.
 * The two history rows share WriteHistoryRow and differ in their component and one label, while
 * the chair question and its result share AddBeforeAndAfter. Many child names are put together
 * from a short name in a table, so an edit to such a table also changes the paths by which the
 * children are found.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Widgets;
using Quorel.Features.Shop;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using DialogWords = Quorel.Text.FixedStringAppStringDialog.ID;
using Words = Quorel.Text.FixedStringAppStringShop.ID;

namespace Quorel.Content.Templates.Shop;

/// <summary>The kiosk with its six signs, and the dialogs behind them.</summary>
public sealed class ShopTemplates : ITemplates
{
    /// <summary>
    /// Used for the history's lists and for their rows, which must agree on the size of a cell.
    /// </summary>
    const float RowWidth = 736, RowHeight = 62;

    public void Write(TemplateBook templates)
    {
        templates.Add(ShopMain.Path, WritePage);
        templates.Add(ShopExtendConfirm.Path, WriteChairQuestion);
        templates.Add(ShopExtendResult.Path, WriteChairResult);
        templates.Add(UIDialogConfirmJewelMain.Path, WritePearlQuestion);
        templates.Add(ShopBopJewel.Path, WritePearls);
        // The row's own component is added here, before the shared builder runs, because that
        // builder sets a field on it.
        templates.Add(ShopBopJewelItem01.Path,
            t => WriteHistoryRow(t.Add<ShopBopJewelItem01>(), "LabelMoney", "€ 5.90"));
        templates.Add(ShopBopJewelItem02.Path,
            t => WriteHistoryRow(t.Add<ShopBopJewelItem02>(), "LabelUseReason", "Five chairs"));
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<ShopMain>();
        // The signs lie to the right, which leaves the left of the page to the guide.
        t.Guide("Pearls, sandwiches,\nchairs. The usual.", x: 206);
        (string Name, string Icon, string Title, string Text, Words Word)[] signs =
        [
            ("Buy", "It_Pouch", "Pearls", "From 5 to 680", Words.Sp_Btn01),
            ("Limit", "It_Chair", "Chairs", "120/500", Words.Sp_Btn05),
            ("Lp", "It_Roll", "LP", "86/120", Words.Sp_Btn02), ("Sp", "It_Bun", "SP", "3/5", Words.Sp_Btn03),
            ("Pearls", "Cn_Jewel", "All pearls", "1,250", Words.Sp_AllPearls),
            ("History", "It_Receipt", "History", "Received, used", Words.Sp_Btn06),
        ];
        var panel = t.Group("Panel").Add<CommonAnimatorObject>().Animate(Moves.FromRight);
        panel.UprightOnly("Narrow").Sprite("Counter", "Plate_Night", 206, 0, GuidedPages.PaperWidth, h: 520);
        for (int i = 0; i < signs.Length; i++)
        {
            var (name, icon, title, text, word) = signs[i];
            int column = i % 2, line = i / 2;
            var sign = panel.Board(name, 332, 136, x: 36 + column * 340, y: 168 - line * 146)
                .UprightAt(50 + column * 312, 170 - line * 170, w: 306, h: 160).AddTouchArea();
            sign.Sprite("Inset", "Inset", -102, 2, w: 92, h: 92).UprightAt(-92, 2);
            sign.Sprite("Icon", icon, -102, 3, w: 68, h: 68).UprightAt(-92, 3);
            sign.Label("Title", title, Letters.Name, -38, 20, align: TextAlign.Left).UprightAt(-30, 20).Says(word);
            // The child's name holds the sign's name, as in LimitText, so each text can be found
            // by a name of its own.
            sign.Label($"{name}Text", text, Letters.Secondary, -38, -16, align: TextAlign.Left).UprightAt(-30, -16);
            // The history's text is a fixed phrase and so is tied to a translated one; the other
            // signs show amounts here.
            if (name == "History") sign.FindChild("HistoryText").Says(Words.Sp_HistoryText);
            // The plate hangs over the sign's upper edge and is brought forward to lie on top of
            // it.
            if (name == "Buy")
                sign.Sprite("Sale", "Name_Plate", 92, 62, w: 156, h: 30, Paint.Curtain).UprightAt(70, 74)
                    .BringForward(3)
                    .Label("SaleText", "First-pack gifts", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);
        }
    }

    static void WriteChairQuestion(TemplateMaker t)
    {
        t.Add<ShopExtendConfirm>();
        t.Label("Text", "How many chairs would you like?", Letters.Question, 0, 122).Says(Words.Sp_Dialog_Text12);
        t.RoundButton("Minus", "Sg_Minus", RoundLook.Night, -86, 68, size: 52);
        // The number is a child of its plate, so its path is NumBase/Num. The round buttons stand
        // 86 to either side, which leaves 12 between button and plate.
        t.Sprite("NumBase", "Inset", 0, 68, w: 96, h: 48).Label("Num", "5", Letters.Name, 0, 1);
        t.RoundButton("Plus", "Sg_Plus", RoundLook.Night, 86, 68, size: 52);
        AddBeforeAndAfter(t, y: 12);
    }

    static void WriteChairResult(TemplateMaker t)
    {
        t.Add<ShopExtendResult>();
        t.Label("Text", "They're yours for good.", Letters.Question, 0, 92, w: 580, h: 66);
        AddBeforeAndAfter(t, y: 12);
    }

    static void WritePearlQuestion(TemplateMaker t)
    {
        t.Add<UIDialogConfirmJewelMain>();
        t.Sprite("Inset", "Inset", -206, 36, w: 140, h: 140);
        // Lies one unit higher than its inset, as pictures on insets do elsewhere in this code.
        t.Sprite("Icon", "Cn_Jewel", -206, 37, w: 104, h: 104);
        (string Name, DialogWords Word)[] rows =
            [("Total", DialogWords.Di_Pearls_All),
                ("Pay", DialogWords.Di_Pearls_Bought), ("Free", DialogWords.Di_Pearls_Given)];
        // Lines lie at 86, 40 and -6. The first is the total and gets the larger look; the two
        // below it are its parts. The names give pairs of children such as PayName and
        // LabelPayNum.
        for (int i = 0; i < rows.Length; i++)
        {
            t.Label($"{rows[i].Name}Name", rows[i].Name,
                i == 0 ? Letters.Name : Letters.Body, -110, 86 - i * 46, align: TextAlign.Left).Says(rows[i].Word);
            t.Label($"Label{rows[i].Name}Num", "1,250",
                i == 0 ? Letters.Name : Letters.BodyBold, 260, 86 - i * 46, align: TextAlign.Right);
        }
        t.Label("Caution", "Pearls you were given are used first.", Letters.Note, 0, -66)
            .Says(DialogWords.Di_Pearls_First);
    }

    static void WritePearls(TemplateMaker t)
    {
        // Upright windows keep room for at least four rows, 248 in height.
        t.Add<ShopBopJewel>().UprightWindow(minRowsHeight: 4 * RowHeight);
        t.DialogTab("TabGained", "Received", isLit: true, -270, 206, w: 180).UprightAt(-194, 404)
            .Says(Words.Sp_GetHistory);
        t.DialogTab("TabSpent", "Used", x: -86, y: 206, w: 180).UprightAt(-10, 404).Says(Words.Sp_UseHistory);
        t.TabLine(y: 181, w: RowWidth, uprightY: 379);
        // Both lists fill the same rectangle, one for each tab, so they are meant to be seen one
        // at a time.
        foreach (string listName in (string[])["GainedList", "SpentList"])
            t.List(listName, RowWidth, 352, RowWidth, RowHeight, y: -4, isInDialog: true)
                .UprightList(top: 368, bottom: -388, RowHeight);
        // Two rows below the top of the list is the middle of the four rows kept free, so the text
        // is centred even in the smallest upright window.
        t.Label("Blank", "", Letters.Question, w: 600, h: 100).UprightAt(0, 368 - 2 * RowHeight, w: 560);
    }

    /// <summary>Writes a line of the pearls' history.</summary>
    static void WriteHistoryRow(TemplateMaker t, string labelName, string text)
    {
        // Set reaches the row component through its base type UIScrollViewItem, so one builder can
        // serve both kinds of row. The caller must have added that component already.
        t.Add<Widget>(cell => (cell.Width, cell.Height) = (RowWidth, RowHeight))
            .Set<UIScrollViewItem>(item => item.widget = t.Object.Get<Widget>());
        var row = t.Sprite("Row", "Row_0", w: RowWidth - 6, h: RowHeight - 6).AddTouchArea();
        // The margin of 6 matches the gap that the wide row leaves with RowHeight - 6.
        t.UprightRow(row, RowHeight, margin: 6);
        row.Label("LabelDate", "24/12/2026", Letters.Secondary, -340, 1, align: TextAlign.Left).UprightAt(-266, 1);
        // The label's name differs between the two rows, LabelMoney or LabelUseReason. The width
        // ends the text before the pearl icon: at 220 in the wide layout and at 164 in the upright
        // one.
        row.Label(labelName, text, Letters.BodyBold, -200, 1, w: 420, align: TextAlign.Left).UprightAt(-146, 1, w: 310);
        row.Sprite("Icon", "Cn_Jewel", 262, 1, w: 30, h: 30).UprightAt(190, 1);
        row.Label("LabelCount", "25", Letters.BodyBold, 340, 1, align: TextAlign.Right).UprightAt(266, 1);
    }

    /// <summary>Adds how many chairs and pearls the player has, before and after.</summary>
    static void AddBeforeAndAfter(TemplateMaker t, float y)
    {
        (string Name, string Icon, Words Word)[] lines =
            [("Chairs", "It_Chair", Words.Sp_Heading01), ("Pearls", "Cn_Jewel", Words.Sp_Heading02)];
        // The name is both the first text and the stem of the children's names, such as
        // ChairsBefore and ChairsAfter.
        foreach (var (name, icon, word) in lines)
        {
            t.Sprite($"{name}Icon", icon, -200, y, w: 32, h: 32);
            t.Label($"{name}Name", name, Letters.Body, -170, y, align: TextAlign.Left).Says(word);
            t.Label($"{name}Before", "120 →", Letters.Secondary, 110, y, align: TextAlign.Right);
            t.Label($"{name}After", "125", Letters.BodyBold, 200, y, align: TextAlign.Right);
            // Moves down for the next line: a y of 12 puts the chairs at 12 and the pearls at -26.
            // The parameter is a copy, so the caller's value stays as it was.
            y -= 38;
        }
    }
}
