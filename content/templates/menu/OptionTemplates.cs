/*
 * Builds the options dialog, the dialog for choosing title screen pictures, and the row of the
 * latter. WriteOptions makes three tabs and three pages, of which only the first page starts
 * switched on. The sound page is made of AddVolume, while the other two stack titled rows with
 * groups of choices at their right end. All choices go through AddNamedChoices, which names them
 * "Choice1" and up; AddChoices then gives them their text IDs by those names.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Widgets;
using Quorel.Features.Menu;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringOption.ID;

namespace Quorel.Content.Templates.Menu;

/// <summary>The options, and the pictures for the title screen.</summary>
public sealed class OptionTemplates : ITemplates
{
    /// <summary>
    /// Rows are centred on 0, so their ends are at -465 and 465, just inside LeftX and RightX.
    /// </summary>
    const float LeftX = -472, RightX = 472, RowWidth = 930, RowHeight = 74;

    /// <summary>
    /// Half the width, and the height, of a row in upright windows, where the choices stand below the title.
    /// </summary>
    const float UprightHalfWidth = UprightDialogs.RowWidth / 2, UprightRowHeight = 132;

    public void Write(TemplateBook templates)
    {
        templates.Add(DialogContWOptionMain.Path, WriteOptions);

        // Three cells of 316 take 948 of the list's 960. The cell size and the upright row height
        // of 170 must match those in WriteTitleScreenRow.
        templates.Add(DialogContWTitleScreenScroll.Path,
            t => t.Add<DialogContWTitleScreenScroll>().UprightWindow(minRowsHeight: 170)
                .List("List", 960, 348, cellWidth: 316, cellHeight: 186, perLine: 3, y: 28, isInDialog: true)
                .UprightList(top: 424, bottom: -380, rowHeight: 170, perLine: 2).Add<CommonCamScrollView>());
        templates.Add(DialogContWTitleScreenScroll.ItemPath, WriteTitleScreenRow);
    }

    void WriteOptions(TemplateMaker t)
    {
        t.Add<DialogContWOptionMain>().UprightWindow();
        Words[] tabWords = [Words.Op_TabBtn01, Words.Op_TabBtn02, Words.Op_TabBtn03];
        // Tabs are 150 wide and 156 apart, which leaves gaps of 6: their middles are at -394, -238
        // and -82. The first is the chosen one, in step with the page that starts visible.
        for (int i = 0; i < tabWords.Length; i++)
            t.DialogTab($"Tab{i + 1}", "Sound", i == 0, LeftX + 78 + i * 156, 208, w: 150).UprightAt(i * 156 - 206, 406)
                .Says(tabWords[i]);
        t.TabLine(y: 184, w: RightX - LeftX, uprightY: 382);
        t.Ticket("Default", "Reset", TicketLook.Middle, LeftX + 100, -196, isSmall: true, w: 200).UprightAt(0, -356)
            .Says(Words.Op_Btn_Default);

        var soundPage = t.Group("Page1");
        AddVolume(soundPage, "Music", "Ic_Jukebox", Words.Op_Heading01_01, y: 120);
        AddVolume(soundPage, "Effects", "Sg_Voice", Words.Op_Heading01_02, y: 22);
        AddVolume(soundPage, "Voices", "Ic_Voice", Words.Op_Heading01_03, y: -76);

        // These three rows are placed by hand, 84 apart, or one upright row height apart from 304
        // down: 304, 172 and 40. A fourth one needs its own y in both layouts.
        var devicePage = t.Group("Page2", x: -8).UprightAt(0, 0).Off();
        AddTwoChoices(AddTitledRow(devicePage, y: 130, Words.Op_Heading02_01,
            Words.Op_Heading02_01_Text).UprightAt(0, 304), "Performance", Words.Op_Btn_High, Words.Op_Btn_Low);
        AddTwoChoices(AddTitledRow(devicePage, y: 46, Words.Op_Heading02_02, Words.Op_Heading02_02_Text)
            .UprightAt(0, 304 - UprightRowHeight), "Production", Words.Op_Btn_High, Words.Op_Btn_Low); // finer scenery
        AddTwoChoices(AddTitledRow(devicePage, y: -38, Words.Op_Heading02_03, Words.Op_Heading02_03_Text)
            .UprightAt(0, 304 - 2 * UprightRowHeight), "Rotation", Words.Op_Btn_On, Words.Op_Btn_Off);

        // Rows go into the column's "Items" child, not into the page itself, and are all added at
        // y 0 because the column arranges them.
        var otherRows = t.Group("Page3").Off().Column("Rows", RowWidth + 8, 316, x: -8, y: 18, isInDialog: true)
            .UprightList(top: 370, bottom: -322).FindChild("Items");
        // This row has no second line, since the sample takes its place. The sample ends at -464 +
        // 400 = -64, and the four choices begin at -27.
        var speedRow = AddRow(Words.Op_Heading03_01, text: null);
        speedRow.Group("Sample").Add<TextSample>()
            .Label("Label", "Attention, please.", Letters.Note, LeftX + 8, -14, w: 400, align: TextAlign.Left)
            .UprightAt(8 - UprightHalfWidth, 16);
        // The last choice shows a text at once.
        AddChoices(speedRow, "Speed",
            choiceWidth: 116, Words.Op_Btn_Slow, Words.Op_Btn_Normal, Words.Op_Btn_Fast, Words.Op_Btn_Bundle);
        AddOnOffRow(Words.Op_Heading03_02, Words.Op_Heading03_02_Text, "Push");
        AddOnOffRow(Words.Op_Heading03_03, Words.Op_Heading03_03_Text, "SystemVoice");
        AddNamedChoices(AddRow(Words.Op_Heading03_04, Words.Op_Heading03_04_Text), "CardLock", choiceWidth: 76,
            "N", "R", "SR", "SSR");
        // The button's right edge is at 373 + 88 = 461, the same as that of the last choice in the
        // other rows.
        AddRow(Words.Op_Heading03_05, Words.Op_Heading03_05_Text)
            .Ticket("TitleScreen", "Choose", TicketLook.Negative, RowWidth / 2 - 92, 0, isSmall: true, w: 176)
            .UprightAt(UprightHalfWidth - 92, -30).Says(Words.Op_Btn_SelectBg);
        AddOnOffRow(Words.Op_Heading03_06, Words.Op_Heading03_06_Text, "VoiceDl");
        AddOnOffRow(Words.Op_Heading03_07, Words.Op_Heading03_07_Text, "LpSp");
        AddOnOffRow(Words.Op_Heading03_50, Words.Op_Heading03_50_Text, "Notice");

        void AddOnOffRow(Words title, Words text, string name) =>
            AddTwoChoices(AddRow(title, text), name, Words.Op_Btn_On, Words.Op_Btn_Off);

        TemplateMaker AddRow(Words title, Words? text)
        {
            var row = AddTitledRow(otherRows, y: 0, title, text);
            // The Widget must be added before the UIScrollViewItem, which fetches it from the row
            // to know its size.
            row.UprightSize(2 * UprightHalfWidth, UprightRowHeight)
                .Add<Widget>(widget => (widget.Width, widget.Height) = (RowWidth, RowHeight)).AddTouchArea()
                .Add<UIScrollViewItem>(item => item.widget = row.Object.Get<Widget>());
            return row;
        }
    }

    static void WriteTitleScreenRow(TemplateMaker t)
    {
        t.Add<DialogContWTitleScreenItem>().ListItem(316, 186);
        // Scaled by 0.9, the plate of 312 by 182 becomes about 281 by 164 and fits the upright
        // cell's height of 170. Two such cells share the width of the dialog.
        var content = t.UprightSize(UprightHalfWidth, 170).Group("All").UprightScale(0.9f);
        content.Sprite("Lit", "Row_1", w: 312, h: 182);
        content.FramedPicture("Picture", w: 296, h: 166).AddTouchArea().Add<RowPressMotion>();
    }

    static void AddVolume(TemplateMaker page, string name, string icon, Words title, float y)
    {
        // Spreads the lines by half as much again: y 120, 22 and -76 become 310, 163 and 16.
        float uprightY = 130 + 1.5f * y;
        // Icons whose names begin with "Sg_" are tinted with ink; the others get no tint.
        bool isWhiteSign = icon.StartsWith("Sg_", StringComparison.Ordinal);
        page.Sprite("Frame", "Inset", LeftX + 40, y, w: 76, h: 76).UprightAt(40 - UprightHalfWidth, uprightY);
        page.Sprite("Icon", icon, LeftX + 40, y, w: 60, h: 60,
            isWhiteSign ? Paint.Ink : null).UprightAt(40 - UprightHalfWidth, uprightY);
        page.Label("Title", "", Letters.Name, LeftX + 100, y, align: TextAlign.Left)
            .UprightAt(100 - UprightHalfWidth, uprightY + 24).Says(title);
        const float sliderScale = 0.9f;
        // The group scales its children around its own origin, so the slider's y shrinks to 0.9 *
        // y. Subtracting that amount puts it 20 below uprightY: for y 120 the group goes to 182,
        // and 182 + 108 = 290 = 310 - 20.
        page.Group(name + "Place").UprightBy(-47, uprightY - 20 - sliderScale * y, sliderScale)
            .Slider(name, w: 500, x: 90, y);
        page.Label(name + "Num", "50", Letters.Name, RightX, y, align: TextAlign.Right)
            .UprightAt(UprightHalfWidth, uprightY + 24);
    }

    static TemplateMaker AddTitledRow(TemplateMaker page, float y, Words title, Words? text)
    {
        // The text ID's own name becomes the name of the row, so a title can't be used twice on a
        // page without giving two rows the same name.
        var row = page.Group(title.ToString(), 0, y);
        row.Label("Title", "", Letters.BodyBold, LeftX + 8, 12, align: TextAlign.Left)
            .UprightAt(8 - UprightHalfWidth, 44).Says(title);
        if (text is { } textWords)
            row.Label("Second", "", Letters.Note, LeftX + 8, -14, w: 560, h: 42, TextAlign.Left)
                .UprightAt(8 - UprightHalfWidth, 14).Says(textWords);
        // The rule lies on the row's lower edge, at -37, or at -64 in upright windows.
        row.Sprite("Rule", "White", 0, -RowHeight / 2, RowWidth, h: 2, Paint.PaperShade)
            .UprightAt(0, 2 - UprightRowHeight / 2, 2 * UprightHalfWidth);
        return row;
    }

    static void AddTwoChoices(TemplateMaker row, string name, Enum firstText, Enum secondText) =>
        AddChoices(row, name, choiceWidth: 116, firstText, secondText);

    /// <summary>Adds choices that end at the right edge of their row.</summary>
    static void AddChoices(TemplateMaker row, string name, float choiceWidth, params Enum[] texts)
    {
        // The "On" texts only set the number of choices, and the loop gives each its real text ID.
        var choices = AddNamedChoices(row, name, choiceWidth, [.. texts.Select(static _ => "On")]);
        for (int i = 0; i < texts.Length; i++) choices.FindChild($"Choice{i + 1}").Says(texts[i]);
    }

    static TemplateMaker AddNamedChoices(TemplateMaker row, string name, float choiceWidth, params string[] texts)
    {
        // The group's origin is the middle of the last choice, 4 inside the row's end. At width
        // 116 that is 465 - 58 - 4 = 403.
        var choices = row.Group(name, RowWidth / 2 - choiceWidth / 2 - 4)
            .UprightAt(UprightHalfWidth - choiceWidth / 2 - 4, -32).Add<OptionChoices>();
        for (int i = 0; i < texts.Length; i++)
        {
            // The last choice stands at the row's right end.
            int stepsFromLast = i - (texts.Length - 1);
            // Steps are zero or negative, so choices grow to the left with gaps of 8. Four of
            // width 116 stand at -372, -248, -124 and 0 from the group's origin.
            choices.Choice<CommonSortButton>($"Choice{i + 1}", texts[i],
                stepsFromLast * (choiceWidth + 8), 0, choiceWidth);
        }
        return choices;
    }
}
