/*
 * Builds the templates of the player's profile page and of a dialog with a text field, and
 * registers them in the book under the paths of their screens. WritePage puts up two tabs, the
 * paper and two pages over it; AddAboutPage fills the first page and AddLogbook the second, which
 * starts switched off. Places are mostly given twice, for wide and for upright windows, where
 * UprightInColumn stacks the parts of a page in a column of s_columnSize. AddRow builds the lines
 * of the about page and returns the row, so that the caller can put buttons on it.
 */
using Quorel.Content.Templates.Cards;
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Menu;
using Quorel.Text;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringProfile.ID;

namespace Quorel.Content.Templates.Menu;

/// <summary>
/// The player's profile: the line-up at the left, name and other lines at the right; and the logbook behind the other
/// tab.
/// </summary>
public sealed class ProfileTemplates : ITemplates
{
    /// <summary>
    /// Wide rows run from -196 to 504, so RowWidth is 700 and their middle is at 154. The upright
    /// bounds below keep that middle: (-196 + 504 - 590) / 2 = -141, and -141 + 590 = 449. Moving
    /// LeftX or RightX therefore shifts both layouts.
    /// </summary>
    const float LeftX = -196, RightX = 504, RowWidth = RightX - LeftX, RowHeight = 40;

    /// <summary>The width of a row in upright windows, and where it begins and ends.</summary>
    const float UprightRowWidth = 590, UprightLeftX = (LeftX + RightX - UprightRowWidth) / 2,
        UprightRightX = UprightLeftX + UprightRowWidth;

    public void Write(TemplateBook templates)
    {
        templates.Add(MenuProfileMain.Path, WritePage);
        templates.Add(MenuProfileDialogManager.Path, WriteCharacterChoice);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<MenuProfileMain>();
        var page = t.Group("Page", 0, -16).Add<CommonAnimatorObject>().Animate(Moves.FromBottom);
        var tabs = page.TabStrip<CommonTab>("Tab", -446, 236, w: 152, "About You", "Logbook")
            .UprightInColumn(-228, 462, columnSize: s_columnSize);
        tabs.FindChild("Tab1").Says(Words.Pf_TabR_UserInfo);
        tabs.FindChild("Tab2").Says(Words.Pf_TabR_PlayStatus);
        // Two papers are built, and WideOnly and UprightOnly pick the one for the window's shape.
        // The upright one, 636 by 925, fits in the column of 650 by 970.
        page.WideOnly("Broad").Sprite("Paper", "Window", w: 1088, h: 428).SendBack(20);
        page.UprightOnly("High").Group("Column").UprightInColumn(0, -22, columnSize: s_columnSize)
            .Sprite("Paper", "Window", w: 636, h: 925).SendBack(20);
        AddAboutPage(page.Group("UserInfo").Add<MenuProfileUserInfo>());
        AddLogbook(page.Group("PlayData").Off().Add<MenuProfilePlayData>());
    }

    static void WriteCharacterChoice(TemplateMaker t)
    {
        t.Add<MenuProfileInput>();
        var field = t.Sprite("Field", "Inset", 0, 26, w: 560, h: 130).AddTouchArea();
        field.Label("Label", "Robin Grey", Letters.Question, w: 520, h: 110);
        field.Sprite("Pen", "Icon_Edit", 276, 58, w: 38, h: 40);
    }

    /// <summary>The column of upright windows, in which the left part comes first and the right one below it.</summary>
    static readonly System.Numerics.Vector2 s_columnSize = new(650, 970);

    static void AddAboutPage(TemplateMaker page)
    {
        var sheet = page.Group("Who").UprightInColumn(421, 188, scale: 1.15f, columnSize: s_columnSize);
        var card = DeckCard.Add(sheet, "Card", -400, 34);
        card.Object.Scale = new(1.34f);
        card.AddTouchArea(w: 162, h: 216).Object.Name = "CardTouch";
        card.Add<Ui.Cards.UICard>();
        sheet.Sprite("Lead", "Ribbon_Lead", -400, 178).BringForward(8);
        // Makes Link1 to Link5 from top to bottom, 69 apart, at y 146, 77, 8, -61 and -130. The
        // names count from 1, the loop from 0.
        for (int cardIndex = 0; cardIndex < 5; cardIndex++)
            sheet.Group($"Link{cardIndex + 1}", -252, 146 - cardIndex * 69)
                .Add<CommonLinkIcon>().Object.Scale = new(0.55f);
        sheet.Label("Hint", "Tap a card to see it large.", Letters.Note, -508, -150, w: 270, align: TextAlign.Left)
            .Says(Words.Pf_Text05);
        page.WideOnly("Between").Sprite("Rule", "White", -212, 0, w: 2, h: 340, Paint.PaperShade);

        // The offset of -154 cancels the rows' middle of 154, which centres them in the upright
        // column. It is a plain number, so it has to follow by hand when LeftX or RightX changes.
        sheet = page.Group("Lines").UprightInColumn(-154, -202, columnSize: s_columnSize);
        sheet.Label("Rank", "Rank 24", Letters.Name, LeftX, 156, align: TextAlign.Left).UprightAt(UprightLeftX, 156);
        sheet.Label("Exp", "1,180 to the next rank", Letters.Secondary, RightX, 156, align: TextAlign.Right)
            .UprightAt(UprightRightX, 156);
        // The gauge gets no second width but is scaled by 590 / 700, about 0.84. As both layouts
        // share the middle, its ends still meet those of the rows. The filled part is looked up as
        // "Fill" and then renamed, so later lookups need "Gauge".
        sheet.Gauge("Way", GaugeOf.Exp, RowWidth, filledShare: 0.6f, (LeftX + RightX) / 2, y: 126)
            .UprightScale(UprightRowWidth / RowWidth).FindChild("Fill").Object.Name = "Gauge";
        // Pictures are placed by their middle: 113, half the width of 226, brings the left edge
        // onto that of the rows. The second title stands 240 further right, which leaves a gap of
        // 14.
        sheet.Picture("Title1", w: 226, h: 61, LeftX + 113, y: 82).UprightAt(UprightLeftX + 113, 82);
        sheet.Picture("Title2", w: 226, h: 61, LeftX + 353, y: 82).UprightAt(UprightLeftX + 353, 82);
        AddRow(sheet, rowIndex: 0, "NameRow", Words.Pf_Dialog_Title02, "Name", "Robin Grey", isEditable: true);
        AddRow(sheet, rowIndex: 1, "HeroineRow", Words.Pf_Row_Story, "Heroine", "Robin", isEditable: true);
        // A tap anywhere on this line copies the player's number, just as a tap on another line opens a window.
        AddRow(sheet, rowIndex: 2, "NumberRow", Words.Pf_Row_Id, "Number", "200418733")
            .Sprite("CopyFace", "SortSelBtn_0", RowWidth / 2 - 78, 1, w: 148, h: 38)
            .UprightAt(UprightRowWidth / 2 - 78, 0)
            .Label("Copy", "Copy", Letters.Secondary.WithColour(Paint.Ink), 0, 1).Says(Words.Pf_Row_Copy);
        var birthday = AddRow(sheet, rowIndex: 3, "BirthdayRow",
            FixedStringAppStringCmn.ID.Birthday, "Birthday", "9 March");
        birthday.Chip("BirthdayButton", "Shown", x: RowWidth / 2 - 78, y: 0, w: 148)
            .UprightAt(UprightRowWidth / 2 - 78, 0).FindChild("Ctrl_Btn/Base")
            .Set<Sprite>(static buttonBase => buttonBase.Height = 38);
        AddRow(sheet, rowIndex: 4, "CommentRow", Words.Pf_Row_About, "Comment", "I type the board.", isEditable: true);
    }

    /// <summary>
    /// The title is a plain Enum because the rows draw on two text tables: the birthday's comes
    /// from the common one, the others from Words.
    /// </summary>
    static TemplateMaker AddRow(TemplateMaker sheet, int rowIndex, string name, Enum title, string valueName,
        string text, bool isEditable = false)
    {
        const float middleX = (LeftX + RightX) / 2;
        // The fifth row lies at 26 - 4 * 45 = -154, or at 26 - 4 * 60 = -214 in upright windows.
        // The distances exceed the row heights of 40 and 50 by the gaps of 5 and 10 between rows.
        const float firstRowY = 26, rowDistance = 45, uprightRowDistance = 60;
        var row = sheet.Sprite(name, "Inset", middleX, firstRowY - rowIndex * rowDistance, RowWidth, RowHeight)
            .AddTouchArea(RowWidth, RowHeight).Add<RowPressMotion>()
            .UprightAt(middleX, firstRowY - rowIndex * uprightRowDistance, UprightRowWidth, h: 50);
        row.Label("Head", "", Letters.Secondary, -RowWidth / 2 + 16, 0, align: TextAlign.Left)
            .UprightAt(-UprightRowWidth / 2 + 16, 0).Says(title);
        // Places in a row count from its middle. In upright windows the value starts at -295 + 166
        // = -129 and ends at 245, just before the pen, whose left edge is at 295 - 26 - 15 = 254.
        row.Label(valueName, text, Letters.BodyBold, -RowWidth / 2 + 180, 0, w: 400, align: TextAlign.Left)
            .UprightAt(-UprightRowWidth / 2 + 166, 0, w: 374);
        if (isEditable)
            row.Sprite("Pen", "Icon_Edit", RowWidth / 2 - 26, 0, w: 30, h: 32).UprightAt(UprightRowWidth / 2 - 26, 0);
        return row;
    }

    static void AddLogbook(TemplateMaker page)
    {
        // The offset of 297 undoes the middle of this part after scaling, as 258 * 1.15 is about
        // 297; "AtWork" has the same number with the other sign. A new scale needs new offsets.
        var sheet = page.Group("OnStage").UprightInColumn(297, 205, scale: 1.15f, columnSize: s_columnSize);
        AddColumn("On stage", Words.ActAllInfo, x: -258, "Ic_Acting", ("Lessons", Words.LessonTimes),
            ("Shows", Words.DigestTimes), ("Plays", Words.ShowTimes));
        var storyPanel = sheet.Sprite("Story", "Inset", -258, -126, w: 492, h: 116);
        storyPanel.Label("Head", "", Letters.Secondary, -230, 32, align: TextAlign.Left)
            .Says(Words.MainStoryOpenStatus);
        storyPanel.Label("Act", "Act 1  Episode 3", Letters.BodyBold, -230, 2, align: TextAlign.Left);
        storyPanel.Label("Episode", "Sixty-One Sandwiches", Letters.Name, -230, -30, w: 460, align: TextAlign.Left);

        // AddColumn uses the variable sheet itself and not a copy of it, so this assignment has to
        // stand before the second call. Otherwise both columns would end up in "OnStage".
        sheet = page.Group("AtWork").UprightInColumn(-297, -223, scale: 1.15f, columnSize: s_columnSize);
        AddColumn("At work", Words.ArbeitAllInfo, x: 258, "Ic_Arbeit", ("Spots", Words.OpenNumber),
            ("Shifts", Words.JoinTimes), ("Talks", Words.ConversationComp));
        var daysPanel = sheet.Sprite("DaysPlayed", "Inset", 258, -126, w: 492, h: 116);
        daysPanel.Label("Head1", "", Letters.Secondary, -230, 24, align: TextAlign.Left).Says(Words.StartDate);
        daysPanel.Label("Since", "2026/12/9", Letters.Name, 230, 24, align: TextAlign.Right);
        daysPanel.Label("Head2", "", Letters.Secondary, -230, -22, align: TextAlign.Left).Says(Words.PlayDate);
        daysPanel.Label("Days", "15", Letters.Name, 230, -22, align: TextAlign.Right);

        void AddColumn(string heading, Words headingText, float x, string icon,
            params (string Name, Words Text)[] lines)
        {
            sheet.Sprite("Icon" + icon, icon, x - 216, 152, w: 52, h: 52);
            sheet.Label("Heading" + icon, heading, Letters.Name, x - 176, 152, align: TextAlign.Left).Says(headingText);
            for (int i = 0; i < lines.Length; i++)
            {
                // Three lines lie at 98, 48 and -2, with a rule 25 below each. The last rule, at
                // -27, stays above the panel, whose top is at -126 + 58 = -68; a fourth line would
                // put its rule at -77, inside the panel.
                float y = 98 - i * 50;
                sheet.Label("Head" + lines[i].Name, "", Letters.Body, x - 230, y, align: TextAlign.Left)
                    .Says(lines[i].Text);
                sheet.Label(lines[i].Name, "120", Letters.Name, x + 230, y, align: TextAlign.Right);
                sheet.Sprite("Rule" + lines[i].Name, "White", x, y - 25, w: 476, h: 2, Paint.PaperShade);
            }
        }
    }
}
