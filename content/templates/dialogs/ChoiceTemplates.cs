/*
 * Registers templates for the contents of dialogs: filter lists and their rows, fixed sets of
 * filter and sort choices, tabs, and areas for web pages. Write gives each one a path and a method
 * or lambda that fills its TemplateMaker. Positions are computed for wide windows, while separate
 * values or components serve upright ones. The letters S, M, L and W in the paths match the window
 * sizes in DialogTemplates, whose widths and heights limit the numbers here.
 */
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Cards;
using Quorel.Ui.Dialog;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates.Dialogs;

/// <summary>Contents of dialogs in which the player chooses what a list shows, and of those with web pages.</summary>
public sealed class ChoiceTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Dialog/";

    /// <summary>
    /// Both heights come from ChoiceLines, which is also put on each filter row, so that the rows
    /// written here and that component can't differ in their measures.
    /// </summary>
    const float LineHeight = ChoiceLines.LineHeight, HeadingHeight = ChoiceLines.HeadingHeight;

    public void Write(TemplateBook templates)
    {
        // The rows must fit into the window of their size: 724 of 820 for L, and 952 of 1060 for
        // W. Both lists start a little over 70 below the window's top edge.
        AddFilterRows(templates, size: "L", w: 724, perLine: 4, topY: 212);
        AddFilterRows(templates, size: "W", w: 952, perLine: 5, topY: 186);

        templates.Add(Folder + "DialogContS_FilterBtn3", WriteThreeFilters);
        templates.Add(Folder + "DialogContM_FilterBtn6", WriteSixFilters);
        templates.Add(Folder + "DialogContW_SortBtn10_FilterBtn10", WriteSortAndTenFilters);

        AddWebPage(templates, size: "W", w: 976, bottom: -150, top: 196);
        AddWebPage(templates, size: "L", w: 740, bottom: -174, top: 222);
        templates.Add(Folder + "DialogContW_Tab_Tos", WriteTermsTabs);
    }

    static void WriteThreeFilters(TemplateMaker t)
    {
        t.Add<UIDialogSortBtn3Item>();
        t.Choices(choiceCount: 3, perLine: 3, columnWidth: 152, top: 64);
    }

    static void WriteSixFilters(TemplateMaker t)
    {
        t.Add<UIDialogSortBtn6Item>();
        // Six choices at three per line make two lines, 3 * 184 = 552 wide, within the 680 of
        // window M.
        t.Choices(choiceCount: 6, perLine: 3, columnWidth: 184, top: 92);
    }

    static void WriteSortAndTenFilters(TemplateMaker t)
    {
        t.Add<UIDialogSortBtn10Item>().UprightWindow(height: 700);
        AddTenChoices(t, "Sort", "Sort by", top: 186, uprightTop: 280);
        AddTenChoices(t, "Filter", "Show", top: 10, uprightTop: 14);
    }

    static void WriteTermsTabs(TemplateMaker t)
    {
        t.Add<UIDialogTabTos>(); // the tabs above a web page
        // Tabs lie around the middle one: x is -304, 0 and 304, or -192, 0 and 192 in upright
        // windows. With widths of 296 and 188, gaps of 8 and 4 remain.
        for (int tabNumber = 1; tabNumber <= 3; tabNumber++)
            t.DialogTab($"btn0{tabNumber}", "Tab", tabNumber == 1, (tabNumber - 2) * 304, 176, w: 296)
                .UprightAt((tabNumber - 2) * 192, 399).FindChild("Base").UprightSize(w: 188);
        // The line stays 24 below the tabs' middle in both shapes: 176 - 152 and 399 - 375. Move
        // both together.
        t.TabLine(y: 152, w: 920, uprightY: 375);
    }

    /// <summary>Adds the list of rows for a window, and the rows with one and with two lines of choices.</summary>
    static void AddFilterRows(TemplateBook templates, string size, float w, int perLine, float topY)
    {
        templates.Add($"{Folder}DialogCont{size}_Filter_Scroll", t => WriteFilterList(t, topY));
        // The local function gives each lambda a lineCount of its own. Lambdas made in the loop
        // itself would share its variable, which is 3 once the loop has ended.
        for (int lineCount = 1; lineCount <= 2; lineCount++) AddFilterRow(lineCount);

        void AddFilterRow(int lineCount) => templates.Add($"{Folder}DialogCont{size}_Filter_Item0{lineCount}",
            t => WriteFilterRow(t, lineCount, w, perLine));
    }

    static void WriteFilterList(TemplateMaker t, float topY)
    {
        t.Add<UIDialogFilterScrollMain>();
        t.Group("Link_Item", 0, topY).Add<UprightPart>()
            .Add<Table>(table =>
            {
                table.Columns = 1;
                // With its pivot at the top, the table hangs from topY and grows downwards as rows
                // are added.
                table.Pivot = Pivot.Top;
                table.Gap = new(0, 6);
            });
    }

    /// <summary>The number of choices in a line, in upright windows.</summary>
    const int UprightPerLine = 3;

    /// <summary>
    /// The row's origin is its middle, so x runs from -w / 2 to w / 2 and y from height / 2 down to
    /// -height / 2.
    /// </summary>
    static void WriteFilterRow(TemplateMaker t, int lineCount, float w, int perLine)
    {
        float height = HeadingHeight + LineHeight * lineCount, choiceDistance = w / perLine;
        // A spacer keeps the row's room while choices are hidden, and lets a finger between the choices move a list.
        t.Group("Room").Add<Widget>(spacer => (spacer.Width, spacer.Height) = (w, height)).AddTouchArea();
        t.Add<CommonFilterButtons>();
        t.Group("Title", -w / 2 + 8, height / 2 - 12).Add<CommonLabelObject>()
            .Label("Label", "Troupe", Letters.Secondary, align: TextAlign.Left);
        for (int i = 0; i < lineCount * perLine; i++)
        {
            // Choices fill line after line. With w 724 and four per line they are 181 apart, so
            // the first lies at x -271.5 and is 169 wide, which leaves gaps of 12.
            int column = i % perLine, line = i / perLine;
            t.Choice<CommonFilterButton>($"Choice{i + 1}", "All", -w / 2 + choiceDistance * (column + 0.5f),
                height / 2 - HeadingHeight - LineHeight * (line + 0.5f), w: choiceDistance - 12);
        }
        // The positions above hold only for perLine columns. At three per line, eight choices need
        // three lines instead of two, so the component gets the counts and widths for both shapes.
        t.Add<ChoiceLines>(lines =>
        {
            lines.WideChoicesPerLine = perLine;
            lines.UprightChoicesPerLine = UprightPerLine;
            lines.m_width = w;
            lines.m_uprightWidth = UprightDialogs.RowWidth;
        });
    }

    static void AddTenChoices(TemplateMaker t, string name, string title, float top, float uprightTop)
    {
        t.Label($"{name}Label", title, Letters.Secondary, -468, top, align: TextAlign.Left).UprightAt(-278, uprightTop);
        var grid = t.Group($"Grid{name}", -380, top - 44)
            .Add<Grid>(grid =>
            {
                (grid.CellWidth, grid.CellHeight) = (190, LineHeight);
                grid.PerLine = 5;
                grid.SkipsHidden = false; // hidden choices leave gaps
            });
        // Three columns of 190 are centred when the first lies at -190, as five are from -380. Ten
        // choices then take four lines instead of two, hence the larger distance between the two
        // grids in upright windows.
        grid.UprightAt(-190, uprightTop - 44).UprightPerLine(UprightPerLine);
        for (int choiceIndex = 0; choiceIndex < 10; choiceIndex++)
            grid.Choice<CommonSortButton>($"{name}List{choiceIndex + 1}", "All",
                choiceIndex % 5 * 190, -(choiceIndex / 5) * LineHeight, w: 178);
    }

    /// <summary>Adds the place that a web page fills; the page itself lies above all dialogs.</summary>
    static void AddWebPage(TemplateBook templates, string size, float w, float bottom, float top) =>
        templates.Add($"{Folder}DialogCont{size}_WebView",
            t => t.Add<Panel>(panel => panel.ClipArea = new(-w / 2, bottom, w, top - bottom))
                .Add<UprightContent>(static content => content.DialogSize = new(640, 980))
                .Add<PageFit>(static uprightPage =>
                {
                    // This leaves 22 at each side of the dialog's 640. Around a middle of 14, the
                    // height of 800 reaches from -386 to 414.
                    uprightPage.UprightSize = new(596, 800);
                    uprightPage.UprightMiddleY = 14;
                }));
}
