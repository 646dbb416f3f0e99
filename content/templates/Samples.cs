/*
 * Registers sample templates by path and lays out their widgets at fixed places, with texts and
 * numbers made up for show. TemplateBook finds the class by reflection and calls Write, which only
 * stores the methods; each runs later, when TemplateBook.Make gives it a TemplateMaker for a fresh
 * root. Make may run several at once, so they must not share state.
 */
using Quorel.Engine.Drawing;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates;

/// <summary>Every widget on some pages, to look at: `draw Sample/Window window.png`.</summary>
public sealed class Samples : ITemplates
{
    public void Write(TemplateBook templates)
    {
        // The part after the slash names the root, and a path that is added twice yields a fault
        // instead of a template.
        templates.Add("Sample/Window", WriteWindow);
        templates.Add("Sample/Board", WriteBoard);
        templates.Add("Sample/Parts", WriteParts);
        // Lists of every kind, filled by hand; `Sample/Column` is a row of a recycling one.
        templates.Add("Sample/Lists", WriteLists);
        templates.Add("Sample/Column", WriteColumn);
        // What keeps to the edges, on any shape of screen: `draw Sample/Page page.png 1024x768`.
        templates.Add("Sample/Page", WritePage);
    }

    static void WriteWindow(TemplateMaker t)
    {
        // A large window is 820 x 570 and counts from its middle, so its left edge is at -410 and
        // the column at -370 leaves a margin of 40.
        var window = t.Window("Window", WindowSize.Large, "Sort and filter", "Icon_Edit");
        window.Tabs(-370, 200, w: 176, "Filter", "Sort", "Look");
        string[] troupes = ["All", "Spring", "Summer", "Autumn", "Winter"];
        window.Label("Troupe", "Troupe", Letters.Secondary, -370, 146, align: TextAlign.Left);
        // The chips stand 148 apart, at -302, -154, -6, 142 and 290, and are named from Troupe1;
        // only the third, Summer, gets true.
        for (int i = 0; i < troupes.Length; i++)
            window.Chip($"Troupe{i + 1}", troupes[i], i == 2, -302 + i * 148, 112);
        // With an icon, Row starts its words at -180 + 24 + 56 + 20 = -80, which leaves them 180 +
        // 80 - 20 = 240 units.
        window.Row("Row1", w: 360, h: 88, "The Early Boat", "Yes. What was it?", "Ic_Story", x: -190, y: 30);
        var row = window.Row("Row2", w: 360, h: 88, "夜の便", "だれかが起きていないと。", "Ic_Member", x: 186, y: 30);
        // Row adds Lit switched off, so the chosen look shows only after this.
        row.Object.FindChild("Lit")!.Active = true;
        window.Input("Name", "Your name", w: 360, maxLength: 10, x: -190, y: -60);
        window.Check("Check", "Only those who are awake", isTicked: true, 24, -60);
        window.Ticket("Back", "Back", TicketLook.Negative, -190, -212, isSmall: true);
        window.Ticket("Reset", "Reset", TicketLook.Middle, 0, -212, isSmall: true);
        window.Ticket("Ok", "Apply", TicketLook.Positive, 190, -212, isSmall: true);
        window.Slider("Volume", w: 360, x: -190, y: -132);
        window.ScrollBar("Bar", h: 300, x: 380, y: -20);
    }

    static void WriteBoard(TemplateMaker t)
    {
        var board = t.Board("Board", w: 1000, h: 560, isDark: true);
        board.Ticket("Go", "Go on", TicketLook.Positive, -340, 200);
        board.Ticket("Step", "Step back", TicketLook.Negative, -60, 200);
        board.Ticket("Else", "Something else", TicketLook.Middle, 220, 200);
        board.RoundButton("Close", "Sg_Close", RoundLook.Paper, 420, 200);
        board.IconButton("Present", "Ic_Present", "Presents", -420, 90).Badge("New", BadgeOf.New, 30, 44);
        board.IconButton("News", "Ic_News", "News", -320, 90).CountBadge("Count", count: 12, x: 40, y: 40);
        board.RoundButton("Night", "Sg_Gear", RoundLook.Night, -240, 90);
        board.RoundButton("Lamp", "Sg_Auto", RoundLook.Lamp, -170, 90);
        // The enum's value sets both fill and place: a kind of value 1 is filled to 0.4 at y = 96.
        // A value above 4 would ask for more than a full gauge.
        foreach (var gaugeKind in Enum.GetValues<GaugeOf>())
            board.Gauge($"Gauge{gaugeKind}", gaugeKind, w: 240, filledShare: 0.2f + (int)gaugeKind * 0.2f,
                x: 40, y: 120 - (int)gaugeKind * 24);
        board.Counter("Time", "Num_Time", digits: 7, x: 400, y: 120);
        board.Counter("Num", "Num_Gauge", digits: 5, x: 400, y: 80, Paint.Lamp);
        board.Counter("Rank", "Num_Rank", digits: 4, x: 400, y: 36);
        board.Counter("Score", "Num01", digits: 6, x: 400, y: -60);
        board.PageMarks("Pages", pages: 5, x: -180, y: -20);
        board.Badge("Clear", BadgeOf.Clear, -400, -20);
        board.Badge("Max", BadgeOf.Max, -300, -20);
        // The group shows y from -75 to 75. Row 1 reaches from 12 to 88 and is cut at the top, row
        // 2 fits with -72 to 4, and row 3 has its top at -80, out of sight.
        var clippedList = board.ClippedGroup("List", w: 420, h: 150, x: -250, y: -150, softness: 12);
        for (int i = 0; i < 3; i++) clippedList.Row($"Row{i + 1}", w: 400, h: 76, $"Line {i + 1}", y: 50 - i * 84);
        board.Balloon("Talk", "Last delivery of the\nday: good evening!", w: 260, h: 100, "Nell", x: 340, y: -190);
        // Both calls return copies, so the shared Letters.Name stays as it is.
        board.Label("Outline", "On pictures: an outline",
            Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.CurtainDeep), 60, -240);
    }

    static void WriteParts(TemplateMaker t)
    {
        var board = t.Board("Board", w: 760, h: 320, isDark: true);
        board.TabStrip<CommonTab>("Tabs", -280, 100, w: 144, "Daily", "Weekly", "Event")
            .FindChild("Tab2/Ctrl_Pop").Object.Active = true;
        board.Points("Points", digits: 8, x: 320, y: -80);
    }

    static void WriteLists(TemplateMaker t)
    {
        t.Sprite("Night", "Panel_Night", 0, 0, w: 1100, h: 600);
        var pages = t.Pages("Pages", w: 320, h: 180, x: -330, y: 150);
        for (int pageNumber = 1; pageNumber <= 3; pageNumber++)
        {
            var page = pages.FindChild("Items").Board($"Page{pageNumber}", w: 320, h: 180).AddTouchArea();
            page.Label("Label", $"Page {pageNumber}", Letters.Question);
            page.Add<UIScrollViewItem>(item => item.widget = page.Object.Get<Widget>());
        }
        var wheel = t.Wheel("Wheel", w: 320, h: 240, x: -330, y: -150);
        for (int actNumber = 1; actNumber <= 5; actNumber++)
        {
            // The widget added here gives the act its size, and the scaling item below looks it
            // up.
            var act = wheel.FindChild("Items").Group($"Act{actNumber}")
                .Add<Widget>(cell => (cell.Width, cell.Height) = (300, 84)).AddTouchArea(w: 300, h: 84);
            var smallForm = act.Board("Small", w: 240, h: 70).AddTouchArea();
            smallForm.Label("Label", $"Act {actNumber}", Letters.Secondary);
            var largeForm = act.Board("Large", w: 300, h: 84);
            largeForm.Label("Label", $"Act {actNumber}, large", Letters.Question);
            // Added last, because it refers to the touch areas and objects made above. The large
            // form gets no touch area of its own: the one of the whole act serves for it.
            act.Add<UIScrollViewScalingItem>(item =>
            {
                item.widget = act.Object.Get<Widget>();
                item.m_colSmall = smallForm.Object.Get<TouchArea>();
                item.m_colLarge = act.Object.Get<TouchArea>();
                item.m_goLarge = largeForm.Object; // "go": an object
            });
        }
        t.HorizontalList("Sideways", w: 560, h: 120, cellWidth: 140, x: 200, y: 210);
        // Twelve paragraphs with blank lines between them make at least 23 lines of 28 units, 644
        // in all, far more than the 260 of the height.
        t.ScrollingText("Story",
            string.Join("\n\n",
                Enumerable.Range(1, 12)
                    .Select(static hour => $"{hour} o'clock. Nobody is asleep, and nobody admits it.")),
            Letters.Body.WithColour(Paint.PaperWhite), w: 520, h: 260, x: 200, y: -70);
    }

    static void WriteColumn(TemplateMaker t)
    {
        // The size matches a cell of the list Sideways, 140 wide and 120 high; the card leaves 5
        // units free on each side.
        t.ListItem(w: 140, h: 120);
        t.Board("Card", w: 130, h: 110).AddTouchArea().Label("Label", "7", Letters.Question);
    }

    static void WritePage(TemplateMaker t)
    {
        var exampleButtons = t.Edge(UIAnchor.Side.TopLeft, 156, -54);
        exampleButtons.Ticket("Go", "Go on", TicketLook.Positive);
        exampleButtons.Ticket("Back", "Step back", TicketLook.Negative, 0, -76);
        exampleButtons.Ticket("Else", "Something else", TicketLook.Middle, 0, -152);
        exampleButtons.Ticket("Later", "Not yet", TicketLook.Positive, 0, -228).FindChild("Ctrl_Btn/Grey")
            .Set<Sprite>(face => face.Tint = Colour.White);
        t.Edge(UIAnchor.Side.TopRight, -42, -42).RoundButton("Close", "Sg_Close");
        // Counted from the corner, the list begins 156 - 132 = 24 units to the right and 100 - 75
        // = 25 up.
        var clippedList = t.Edge(UIAnchor.Side.BottomLeft, 156, 100).ClippedGroup("List", w: 264, h: 150, softness: 12);
        for (int i = 0; i < 3; i++) clippedList.Row($"Row{i + 1}", w: 256, h: 76, $"Line {i + 1}", y: 50 - i * 84);
        var gauges = t.Edge(UIAnchor.Side.BottomRight, -150, 40);
        gauges.Gauge("Lp", GaugeOf.Lp, w: 240, filledShare: 0.4f, x: 0, y: 52);
        gauges.Gauge("Exp", GaugeOf.Exp, w: 240, filledShare: 0.8f, x: 0, y: 26);
        gauges.Label("Outline", "潮の劇場 on tour",
            Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.CurtainDeep), 0, -6);
        // Window brings a panel of its own, and DrawOrder compares only widgets of the same panel,
        // so the page's widgets don't affect the depths inside.
        var window = t.Window("Window", WindowSize.Small, "Leave the quay?", "Icon_Caution", 40, 10);
        window.Label("Text", "The boat waits for nobody.", Letters.Question, 0, 40);
        window.Ticket("No", "Stay", TicketLook.Negative, -110, -88, isSmall: true);
        window.Ticket("Yes", "Leave", TicketLook.Positive, 110, -88, isSmall: true);
    }
}
