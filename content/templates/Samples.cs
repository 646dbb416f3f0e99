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
    public void Write(TemplateBook book)
    {
        book.Add("Sample/Window", WriteWindow);
        book.Add("Sample/Board", WriteBoard);
        book.Add("Sample/Parts", WriteParts);
        // Lists of every kind, filled by hand; `Sample/Column` is a row of a recycling one.
        book.Add("Sample/Lists", WriteLists);
        book.Add("Sample/Column", WriteColumn);
        // What keeps to the edges, on any shape of screen: `draw Sample/Page page.png 1024x768`.
        book.Add("Sample/Page", WritePage);
    }

    static void WriteWindow(TemplateMaker t)
    {
        var window = t.Window("Window", WindowSize.Large, "Sort and filter", "Icon_Edit");
        window.Tabs(-370, 200, 176, "Filter", "Sort", "Look");
        string[] troupes = ["All", "Spring", "Summer", "Autumn", "Winter"];
        window.Label("Troupe", "Troupe", Letters.Secondary, -370, 146, align: TextAlign.Left);
        for (int i = 0; i < troupes.Length; i++)
            window.Chip($"Troupe{i + 1}", troupes[i], i == 2, -302 + i * 148, 112);
        window.Row("Row1", 360, 88, "The Early Boat", "Yes. What was it?", "Ic_Story", -190, 30);
        var row = window.Row("Row2", 360, 88, "夜の便", "だれかが起きていないと。", "Ic_Member", 186, 30);
        row.Object.FindChild("Lit")!.Active = true;
        window.Input("Name", "Your name", 360, 10, -190, -60);
        window.Check("Check", "Only those who are awake", true, 24, -60);
        window.Ticket("Back", "Back", TicketLook.Negative, -190, -212, true);
        window.Ticket("Reset", "Reset", TicketLook.Middle, 0, -212, true);
        window.Ticket("Ok", "Apply", TicketLook.Positive, 190, -212, true);
        window.Slider("Volume", 360, -190, -132);
        window.ScrollBar("Bar", 300, 380, -20);
    }

    static void WriteBoard(TemplateMaker t)
    {
        var board = t.Board("Board", 1000, 560, isNight: true);
        board.Ticket("Go", "Go on", TicketLook.Positive, -340, 200);
        board.Ticket("Step", "Step back", TicketLook.Negative, -60, 200);
        board.Ticket("Else", "Something else", TicketLook.Middle, 220, 200);
        board.RoundButton("Close", "Sg_Close", RoundLook.Paper, 420, 200);
        board.IconButton("Present", "Ic_Present", "Presents", -420, 90).Badge("New", BadgeOf.New, 30, 44);
        board.IconButton("News", "Ic_News", "News", -320, 90).CountBadge("Count", 12, 40, 40);
        board.RoundButton("Night", "Sg_Gear", RoundLook.Night, -240, 90);
        board.RoundButton("Lamp", "Sg_Auto", RoundLook.Lamp, -170, 90);
        foreach (var what in Enum.GetValues<GaugeOf>())
            board.Gauge($"Gauge{what}", what, 240, 0.2f + (int)what * 0.2f, 40, 120 - (int)what * 24);
        board.Counter("Time", "Num_Time", 7, 400, 120);
        board.Counter("Num", "Num_Gauge", 5, 400, 80, Paint.Lamp);
        board.Counter("Rank", "Num_Rank", 4, 400, 36);
        board.Counter("Score", "Num01", 6, 400, -60);
        board.PageMarks("Pages", 5, -180, -20);
        board.Badge("Clear", BadgeOf.Clear, -400, -20);
        board.Badge("Max", BadgeOf.Max, -300, -20);
        var clip = board.ClippedGroup("List", 420, 150, -250, -150, 12);
        for (int i = 0; i < 3; i++) clip.Row($"Row{i + 1}", 400, 76, $"Line {i + 1}", y: 50 - i * 84);
        board.Balloon("Talk", "Last delivery of the\nday: good evening!", 260, 100, "Nell", x: 340, y: -190);
        board.Label("Outline", "On pictures: an outline",
            Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.CurtainDeep), 60, -240);
    }

    static void WriteParts(TemplateMaker t)
    {
        var board = t.Board("Board", 760, 320, isNight: true);
        board.TabStrip<CommonTab>("Tabs", -280, 100, 144, "Daily", "Weekly", "Event")
            .FindChild("Tab2/Ctrl_Pop").Object.Active = true;
        board.Points("Points", 8, 320, -80);
    }

    static void WriteLists(TemplateMaker t)
    {
        t.Sprite("Night", "Panel_Night", 0, 0, 1100, 600);
        var pages = t.Pages("Pages", 320, 180, -330, 150);
        for (int i = 1; i <= 3; i++)
        {
            var page = pages.FindChild("Items").Board($"Page{i}", 320, 180).AddTouchArea();
            page.Label("Label", $"Page {i}", Letters.Question);
            page.Add<UIScrollViewItem>(item => item.widget = page.Object.Get<Widget>());
        }
        var wheel = t.Wheel("Wheel", 320, 240, -330, -150);
        for (int i = 1; i <= 5; i++)
        {
            var act = wheel.FindChild("Items").Group($"Act{i}")
                .Add<Widget>(cell => (cell.Width, cell.Height) = (300, 84)).AddTouchArea(300, 84);
            var smallForm = act.Board("Small", 240, 70).AddTouchArea();
            smallForm.Label("Label", $"Act {i}", Letters.Secondary);
            var largeForm = act.Board("Large", 300, 84);
            largeForm.Label("Label", $"Act {i}, large", Letters.Question);
            act.Add<UIScrollViewScalingItem>(item => (item.widget, item.m_colSmall, item.m_colLarge,
                item.m_goLarge) = (act.Object.Get<Widget>(), smallForm.Object.Get<TouchArea>(),
                    act.Object.Get<TouchArea>(), largeForm.Object));
        }
        t.HorizontalList("Sideways", 560, 120, 140, 200, 210);
        t.ScrollingText("Story",
            string.Join("\n\n",
                Enumerable.Range(1, 12)
                    .Select(static hour => $"{hour} o'clock. Nobody is asleep, and nobody admits it.")),
            Letters.Body.WithColour(Paint.PaperWhite), 520, 260, 200, -70);
    }

    static void WriteColumn(TemplateMaker t)
    {
        t.ListItem(140, 120);
        t.Board("Card", 130, 110).AddTouchArea().Label("Label", "7", Letters.Question);
    }

    static void WritePage(TemplateMaker t)
    {
        var looks = t.Edge(UIAnchor.Side.TopLeft, 156, -54);
        looks.Ticket("Go", "Go on", TicketLook.Positive);
        looks.Ticket("Back", "Step back", TicketLook.Negative, 0, -76);
        looks.Ticket("Else", "Something else", TicketLook.Middle, 0, -152);
        looks.Ticket("Later", "Not yet", TicketLook.Positive, 0, -228).FindChild("Ctrl_Btn/Grey")
            .Set<Sprite>(face => face.Tint = Colour.White);
        t.Edge(UIAnchor.Side.TopRight, -42, -42).RoundButton("Close", "Sg_Close");
        var clip = t.Edge(UIAnchor.Side.BottomLeft, 156, 100).ClippedGroup("List", 264, 150, softness: 12);
        for (int i = 0; i < 3; i++) clip.Row($"Row{i + 1}", 256, 76, $"Line {i + 1}", y: 50 - i * 84);
        var gauges = t.Edge(UIAnchor.Side.BottomRight, -150, 40);
        gauges.Gauge("Lp", GaugeOf.Lp, 240, 0.4f, 0, 52);
        gauges.Gauge("Exp", GaugeOf.Exp, 240, 0.8f, 0, 26);
        gauges.Label("Outline", "潮の劇場 on tour",
            Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.CurtainDeep), 0, -6);
        var window = t.Window("Window", WindowSize.Small, "Leave the quay?", "Icon_Caution", 40, 10);
        window.Label("Text", "The boat waits for nobody.", Letters.Question, 0, 40);
        window.Ticket("No", "Stay", TicketLook.Negative, -110, -88, isSmall: true);
        window.Ticket("Yes", "Leave", TicketLook.Positive, 110, -88, isSmall: true);
    }
}
