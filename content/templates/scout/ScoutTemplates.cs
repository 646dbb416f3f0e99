/*
 * Registers the main page of the draws, one page for each ScoutType and the card that hangs in a
 * row of cards. AddBoat ties a page's component to its type, and WriteBoat builds it from a panel
 * count, a choice of cards or banner, and a list of tickets. The tickets decide the board's
 * height: WriteBoat counts their lines first, shortens the board for missing ones, and then lets
 * AddTickets place them from the top. AddDrawTicket makes each ticket and also serves the result
 * dialog.
 */
using Quorel.Core;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Scout;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringScout.ID;

namespace Quorel.Content.Templates.Scout;

/// <summary>
/// The draws on offer: a page for each, with its cards or its banner at the left and the tickets at the right.
/// </summary>
public sealed class ScoutTemplates : ITemplates
{
    const float PageWidth = 1136, PageHeight = 492, PageY = 6;

    /// <summary>The middle of the pictures, at the left of the page.</summary>
    const float PicturesX = -266;

    const float CardHeight = 280;

    /// <summary>Heights in the column of upright windows, where the pictures stand above the board.</summary>
    const float UprightPicturesY = 280, UprightDotsY = 94, UprightBoardY = -178;

    /// <summary>The scale of the pictures in upright windows, where the arrows stand beside them.</summary>
    const float UprightPicturesScale = 0.87f;

    /// <summary>
    /// Price panels, whole tickets and pairs of halves all fill this width, from -225 to 225 on the
    /// sheet.
    /// </summary>
    const float BoardTextWidth = 450;

    /// <summary>The lowest Y at which the footer doesn't cover the note below the tickets.</summary>
    const float LowestNoteY = -181;

    /// <summary>Whether a ticket takes the full width of the board or half of it.</summary>
    enum TicketWidth { Whole, Half }

    /// <summary>
    /// A ticket's position in the arguments of AddBoat decides its name, Draw1 for the first, and
    /// its line. The properties can't be set again after creation, so several pages can share
    /// drawOne and drawTen.
    /// </summary>
    sealed record Ticket(
        Words Text, TicketLook Look = TicketLook.Positive, TicketWidth Width = TicketWidth.Whole,
        bool StartsHidden = false);

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneScout.MainPath, WriteMainPage);
        Ticket drawOne = new(Words.Sc_NoBtn02, TicketLook.Negative), drawTen = new(Words.Sc_NoBtn03);
        AddBoat<ScoutItemNormal>(templates, Sys.ScoutType.Premium, panelCount: 3, hasCards: true, drawTen, drawOne,
            new(Words.Sc_NoBtn02, TicketLook.Negative, TicketWidth.Half),
            new(Words.Sc_NoBtn01, TicketLook.Negative, TicketWidth.Half));
        AddBoat<ScoutItemFriend>(templates, Sys.ScoutType.Friend, panelCount: 1, hasCards: false, drawTen, drawOne);
        AddBoat<ScoutItemStartDash>(templates, Sys.ScoutType.StartDush,
            panelCount: 2, hasCards: false, drawTen, drawOne);
        AddBoat<ScoutItemEvent>(templates, Sys.ScoutType.Event,
            panelCount: 2, hasCards: true, drawTen, drawOne, new(Words.Sc_EvBtnFree01, StartsHidden: true));
        AddBoat<ScoutItemContinuity>(templates, Sys.ScoutType.Compensation, panelCount: 1, hasCards: false, drawTen);
        AddBoat<ScoutItemChoice>(templates, Sys.ScoutType.Choice, panelCount: 2, hasCards: false, drawTen, drawOne);
        AddBoat<ScoutItemRevival>(templates, Sys.ScoutType.Revival, panelCount: 3, hasCards: false, drawTen,
            drawOne, drawOne);
        AddBoat<ScoutItemRevivalBD>(templates, Sys.ScoutType.RevivalBD, panelCount: 1, hasCards: false, drawTen);
        AddBoat<ScoutItemContinuityMedal>(templates, Sys.ScoutType.FreeMedal, panelCount: 1, hasCards: false, drawTen);
        AddBoat<ScoutItemDecision>(templates, Sys.ScoutType.Decision, panelCount: 2, hasCards: true, drawTen, drawOne);
        templates.Add(ScoutWidgetItem.Path, WriteBoatButton);
    }

    void WriteMainPage(TemplateMaker t)
    {
        t.Add<ScoutMain>();
        // Pages has to come first, as PlacePart looks up Before, Next and Dots by name among its
        // children.
        var pages = t.Group("Base").Animate(Moves.Fade).Pages("Pages", PageWidth, PageHeight, y: PageY)
            .StretchToFooter(top: 68, bottom: 80);
        PlacePart("Before", PicturesX - 276, 20, uprightX: -260, UprightPicturesY, scale: 0.8f);
        PlacePart("Next", PicturesX + 276, 20, uprightX: 260, UprightPicturesY, scale: 0.8f);
        PlacePart("Dots", PicturesX + 50, -206, uprightX: 0, UprightDotsY);

        void PlacePart(string name, float x, float y, float uprightX, float uprightY, float scale = 1) =>
            pages.FindChild(name)
                .UprightInColumn(uprightX, uprightY, scale).Object.Position = new(x, y, 0);

        // In upright windows the buttons stand beside the dots, where fingers have room.
        var buttons = t.Edge(UIAnchor.Side.Left, 0, 138)
            .UprightInColumn(0, UprightDotsY + 10, scale: 0.8f, edge: ColumnPart.LowerEdge)
            .Group("Buttons").Animate(Moves.FromLeft);
        AddToolButton(buttons, "Letters", "It_Letter", Words.Sc_Btn05, x: 44);
        AddToolButton(buttons, "History", "Sg_Log", Words.Sc_Btn01, x: 128);
    }

    static void WriteBoatButton(TemplateMaker t)
    {
        t.Add<ScoutWidgetItem>();
        // The card hangs from its upper edge.
        t.Picture("Card", 210, CardHeight, y: -CardHeight / 2);
        t.Sprite("Plus", "Plus02_Rarity04", -78, 108 - CardHeight / 2);
        for (int side = -1; side <= 1; side += 2) t.Sprite(side < 0 ? "Peg1" : "Peg2", "Peg", side * 62, 2);
    }

    static void AddToolButton(TemplateMaker t, string name, string icon, Words text, float x)
    {
        var tool = t.RoundButton(name, icon, x: x);
        bool isItemIcon = icon.StartsWith("It_");
        if (isItemIcon)
            tool.FindChild("Ctrl_Btn/Sign")
                .Set<Sprite>(static sign =>
                {
                    sign.Width = 40;
                    sign.Height = 40;
                    sign.Tint = Colour.White;
                });
        // The area takes in the word below the button: it reaches 62 down, and the word is at -42.
        // The buttons are 84 apart, so a width of 76 keeps 8 free between their areas.
        tool.AddTouchArea(w: 76, h: 124);
        tool.Label("Word", "History", Letters.NoteBold.WithColour(Paint.PaperWhite).Outlined(Paint.Ink), 0, -42)
            .Says(text);
    }

    static void AddBoat<T>(TemplateBook templates, Sys.ScoutType type,
        int panelCount, bool hasCards, params Ticket[] tickets)
        where T : ScoutItemBase, new() =>
        templates.Add(ScoutMain.PathOf(type), t => WriteBoat<T>(t, panelCount, hasCards, tickets));

    static void WriteBoat<T>(TemplateMaker t, int panelCount, bool hasCards, Ticket[] tickets)
        where T : ScoutItemBase, new()
    {
        // The order matters: UIScrollViewItem gets its widget from the object, so the Widget must
        // already be there. Its size is that of the view in WriteMainPage, so one page fills it.
        t.Add<Widget>(static page => (page.Width, page.Height) = (PageWidth, PageHeight)).Add<T>()
            .Add<UIScrollViewItem>(item => item.widget = t.Object.Get<Widget>());
        var pictures = t.Group("Pictures", PicturesX, 26).UprightInColumn(0, UprightPicturesY, UprightPicturesScale);
        if (hasCards)
        {
            // So long that its ends are hidden by the board and the window's edges.
            pictures.Sprite("Line", "CardLine", 0, CardHeight / 2 - 3, w: 780);
            // The group lies on the upper edge of the cards' area, 140 above the middle, because a
            // card made by WriteBoatButton hangs down from its origin. CardsTouch stays at the
            // middle and covers the same height.
            pictures.Group("Cards", 0, CardHeight / 2).Add<Carousel>();
            pictures.Group("CardsTouch").AddTouchArea(300, CardHeight);
        }
        else
        {
            pictures.FramedPicture("Banner", w: 512, h: 290);
            pictures.Sprite("Indicator", "Load_Wheel", w: 56, h: 56);
        }
        // The board ends below the last ticket; what stands above the tickets keeps its place.
        // Half tickets share one line.
        bool hasHalves = tickets.Any(static ticket => ticket.Width == TicketWidth.Half);
        // A ticket that starts hidden shares the first ticket's line and isn't counted. Two whole
        // tickets and a pair of halves give 3 lines; two whole tickets and a hidden one give 2.
        // The halves count as one line however many there are, so pass no more than one pair.
        int wholeTicketCount = tickets.Count(
                static ticket => ticket is { Width: TicketWidth.Whole, StartsHidden: false }),
            lineCount = hasHalves ? wholeTicketCount + 1 : wholeTicketCount;
        const int fullLineCount = 3, lineHeight = 60;
        // Three lines leave the height at 466, two make it 406 and one 346. Max keeps a longer
        // list from making the board grow.
        float heightOfMissingTickets = Math.Max(0, fullLineCount - lineCount) * lineHeight;
        // In wide windows the longest board ends above the footer's raised tab.
        float height = 466 - heightOfMissingTickets, cutBelow = heightOfMissingTickets > 0 ? 0 : 14;
        // The board shrinks around its middle, so its place moves up to take most of the loss from
        // below. In upright windows the middle rises by half the missing height, which keeps the
        // upper edge still: -178 + 233 and -148 + 203 are both 55.
        var paper = t.Board("Board", 506, height - cutBelow, x: 295, y: heightOfMissingTickets / 4 + cutBelow / 2 - 3)
            .AddTouchArea().UprightSize(w: 0, height)
            .UprightInColumn(0, UprightBoardY + heightOfMissingTickets / 2);
        // Shifts the contents so that their origin stays 233 below the board's upper edge at each
        // height. With 60 missing, that edge is at 12 + 203 = 215 and the origin at 12 - 30 = -18.
        // Upright boards aren't cut, so UprightBy takes back that half of the shift.
        var board = paper.Group("Sheet", 0, -(heightOfMissingTickets + cutBelow) / 2).UprightBy(0, cutBelow / 2);
        var titleLetters = Letters.Title.WithColour(Paint.Curtain) with { Effect = TextEffect.None };
        board.Label("Title", "The Evening Ferry", titleLetters, -226, 194, w: 300, h: 34, TextAlign.Left);
        board.Label("Text", "Everybody in town may be on it.",
            Letters.Secondary.WithColour(Paint.Ink) with { Size = 17, LineHeight = 20 },
            x: -226, y: 151, w: 446, h: 42, TextAlign.Left);
        board.Ticket("Details", "Details", TicketLook.Negative, 160, 202, isSmall: true, w: 134).Says(Words.Sc_Btn02);
        AddPricePanels(board, panelCount);
        // The note follows the tickets but stops at LowestNoteY. With two whole tickets the next
        // line would be at -136, so the note goes to -138; with a pair of halves below them it
        // would go to -218 and is held at -181.
        float lastTicketY = AddTickets(board, tickets), noteY = Math.Max(lastTicketY - 2, LowestNoteY);
        board.Label("Note", "Each draw brings a Letter, too.", Letters.Secondary with { LineHeight = 22 },
            x: -226, y: noteY, w: BoardTextWidth, h: 48, TextAlign.Left)
            .UprightBy(0, heightOfMissingTickets > 0 ? 0 : -12);
    }

    static void AddPricePanels(TemplateMaker board, int panelCount)
    {
        float[] threePanelWidths = [118, 162, 154], twoPanelWidths = [170, 272], onePanelWidth = [BoardTextWidth];
        // With gaps of 8, each set adds up to 450, as in 118 + 8 + 162 + 8 + 154. Counts from 1 to
        // 3 are valid: a higher one would get the single width and run past the end of the array.
        float[] widths = panelCount switch
        {
            3 => threePanelWidths,
            2 => twoPanelWidths,
            _ => onePanelWidth,
        };
        float panelLeftX = -BoardTextWidth / 2;
        for (int i = 0; i < panelCount; i++)
        {
            AddPricePanel(board, number: i + 1, panelLeftX + widths[i] / 2, widths[i]);
            panelLeftX += widths[i] + 8;
        }
    }

    /// <summary>Adds tickets below each other, halves side by side, and returns where the next one would lie.</summary>
    static float AddTickets(TemplateMaker board, Ticket[] tickets)
    {
        const float firstY = 24, lineDistance = 80;
        float y = firstY;
        for (int i = 0; i < tickets.Length; i++)
        {
            bool isHalf = tickets[i].Width == TicketWidth.Half;
            // A half goes left unless the ticket before it is a half too, so halves must come in
            // twos. At -115 and 115, each 220 wide, they keep 10 free between them and end flush
            // with the whole tickets.
            bool followsHalf = i > 0 && tickets[i - 1].Width == TicketWidth.Half;
            bool isLeftHalf = isHalf && !followsHalf;
            float halfX = isLeftHalf ? -115 : 115;
            // A draw button that is hidden at first will be shown in place of all others, where the first of them is.
            float ticketY = tickets[i].StartsHidden ? firstY : y, ticketWidth = isHalf ? 220 : BoardTextWidth;
            var ticket = AddDrawTicket(board, $"Draw{i + 1}", tickets[i].Text, tickets[i].Look,
                isHalf ? halfX : 0, ticketY, ticketWidth, isSmall: isHalf);
            // A hidden ticket takes no line, and a left half leaves y alone so that its partner
            // lands beside it. Whole tickets and right halves move on by 80.
            if (tickets[i].StartsHidden) ticket.Off();
            else if (!isLeftHalf) y -= lineDistance;
        }
        return y;
    }

    static void AddPricePanel(TemplateMaker board, int number, float x, float w)
    {
        var plate = board.Sprite($"Panel{number}", "Inset", x, 100, w, h: 54).Add<ScoutItemInfo>();
        plate.Picture("Icon", w: 36, h: 36, -w / 2 + 22);
        plate.Label("Title", "Pearls", Letters.Note, -w / 2 + 42, 12, align: TextAlign.Left);
        // The text starts 42 from the panel's left edge, just past the icon, which ends at 40. A
        // limit of w - 52 keeps 10 free at the right; a panel 118 wide leaves 66 for the number.
        plate.Label("Num", "1,010", Letters.BodyBold, -w / 2 + 42, -10, align: TextAlign.Left)
            .MaxWidth(w - 52);
    }

    /// <summary>Adds a ticket with the price of a draw.</summary>
    public static TemplateMaker AddDrawTicket(TemplateMaker t, string name, Words text,
        TicketLook look, float x, float y, float w, bool isSmall = false)
    {
        // The words are kept away from the ticket's perforated ends.
        var ticket = t.Ticket(name, "", look, x, y, isSmall, w)
            .Add<ScoutItemButton>(button => button.AvailableWidth = w - (isSmall ? 48 : 64));
        // The ticket itself gets an empty text, because this row brings the words together with
        // the icon and the price. The table keeps them centred as a group, 4 apart, whatever their
        // widths.
        var row = ticket.FindChild("Ctrl_Btn").Group("Row", 0, isSmall ? 2 : 3)
            .Add<Table>(static table =>
            {
                table.Pivot = Pivot.Centre;
                table.Gap = new(4, 0);
            });
        row.Label("Info", "Draw Ten", isSmall ? Letters.BodyBold : Letters.Name).Says(text);
        // Small tickets have no Rarity part at all; on large ones it is there but switched off.
        if (!isSmall) row.Sprite("Rarity", "Rarity_SR", w: 64, h: 32).Off();
        row.Picture("Icon", isSmall ? 28 : 34, isSmall ? 28 : 34);
        row.Label("Num", "50", isSmall ? Letters.BodyBold : Letters.Name);
        // Returns the whole ticket, not the row inside it, so that callers can switch it off or
        // give it an upright place.
        return ticket;
    }
}
