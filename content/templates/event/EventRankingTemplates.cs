/*
 * Writes the page of a ranking and the single row that its list repeats, each registered under a
 * path from AppSceneEventRanking. WritePage puts the player's own place on a board, and beside it
 * a sheet with the list and a footer of five buttons. WriteRow makes one cell of that list. The
 * two methods share RowWidth and RowHeight, so that a row fills exactly the cell that the list
 * keeps for it.
 */
using System.Numerics;
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Text;
using Quorel.Engine.Widgets;
using Quorel.Features.Event.Ranking;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>A ranking: the player's own place, and twenty people at a time.</summary>
public sealed class EventRankingTemplates : ITemplates
{
    /// <summary>
    /// The list's width and cells and the row template's size come from these two numbers, so
    /// change them here and not in one of the methods. The sheet is 728 wide, which leaves 22 at
    /// each side of a row.
    /// </summary>
    const float RowWidth = 684, RowHeight = 88;

    /// <summary>
    /// Handed to both the player's own place and the sheet, so that the two are laid out in the
    /// same column in upright windows.
    /// </summary>
    static readonly Vector2 s_columnSize = new(756, 1230);

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneEventRanking.MainPath, WritePage);
        templates.Add(AppSceneEventRanking.RankingItemPath, WriteRow);
    }

    void WritePage(TemplateMaker t)
    {
        // The outer group "Own" carries the position for both window shapes, and the inner
        // "MyRank" the animation from the left, so neither has to know of the other's numbers.
        t.Add<EventRankingMain>();
        // In upright windows the player's own place is above the list.
        AddOwnPlace(t.Group("Own", -376, 8)
            .UprightInColumn(0, 382, columnSize: s_columnSize)
            .Group("MyRank").Add<CommonAnimatorObject>().Animate(Moves.FromLeft).Board("Paper", w: 336, h: 456));
        var sheet = new ColumnSheet(t, "Sheet", w: 728, x: 180, edges: (Top: 84, Bottom: 88), s_columnSize,
            uprightEdges: (Top: 138, Bottom: -612));
        var panel = sheet.Panel;
        var list = panel.List("List", w: RowWidth, h: 380, cellWidth: RowWidth, cellHeight: RowHeight, x: 168, y: 24);
        // Fill fits the list to the sheet, and keeps 70 free at the bottom for the footer, which
        // is set at 36 from there.
        sheet.Fill(list, top: 12, bottom: 70).Add<CommonCamScrollView>();
        panel.Label("BlankText", "Every place is free. Finish a lesson and take the first.", Letters.Question, 180,
            20, w: 560, h: 100).Says(Words.Ev_BlankText01).BringForward(2);
        var footer = sheet.AtBottom(36).BringForward(4);
        (string Name, string Text, Words Word)[] pageButtons = [("BtnPrev", "Higher", Words.Ev_Prev),
            ("BtnMine", "Find Me", Words.Ev_MyRanking), ("BtnNext", "Lower", Words.Ev_Next)];
        // The three tickets are 126 wide and 136 apart, at x -284, -148 and -12. With the two
        // rewards buttons, 138 wide at 130 and 278, the five form one line with gaps of 10.
        for (int i = 0; i < pageButtons.Length; i++)
            footer.Ticket(pageButtons[i].Name, pageButtons[i].Text, TicketLook.Negative, -284 + i * 136, 0,
                isSmall: true, w: 126).Says(pageButtons[i].Word).BringForward(4);
        AddRewardsButton("BtnPoint", "Points", x: 130, Words.Ev_EventPt);
        AddRewardsButton("BtnRank", "Places", x: 278, Words.Ev_Places);

        void AddRewardsButton(string name, string text, float x, Words word)
        {
            var buttonFace = footer.Ticket(name, text, TicketLook.Middle, x, 0, isSmall: true, w: 138).Says(word)
                .BringForward(4).Add<EventRankingCommonButton>().FindChild("Ctrl_Btn");
            // The ticket's own label moves up by hand to make room for the second line, "Rewards",
            // which lies below the middle.
            buttonFace.FindChild("Label").Object.Position = new(0, 11, 0);
            buttonFace.Label("Label2", "Rewards", Letters.Note.WithColour(Paint.Paper), 0, -10).BringForward(6);
        }
    }

    static void WriteRow(TemplateMaker t)
    {
        t.Add<EventRankingItemMain>().ListItem(RowWidth, RowHeight);
        // The sheet is 8 smaller than its cell in both directions, so 4 stay free at each edge and
        // 8 between two rows. It goes back by 10 to lie behind what is put on it.
        var row = t.Sprite("FrameBase", "Row_0", 0, 0, w: RowWidth - 8, h: RowHeight - 8).AddTouchArea()
            .SendBack(10);
        row.Sprite("Crown", "Place_1", -304, 16, w: 34, h: 34);
        row.Label("Place", "1", Letters.Name, -304, -18);
        row.Group("LinkIcon", -242, 1).Object.Scale = new(0.58f, 0.58f, 1);
        row.Label("Name", "Maud Perrin", Letters.BodyBold, -202, 21, align: TextAlign.Left);
        row.Label("RankNum", "Rank 41", Letters.Note, -202, -2, align: TextAlign.Left).Says(Words.Ev_RankNum);
        // The width of 212 ends the text at x 10, short of the title pictures, whose left edge is
        // at 21.5.
        row.Label("Profile", "I count the gulls. T...",
            Letters.Note.WithColour(Paint.Ink), -202, -23, w: 212, h: 23, TextAlign.Left);
        row.Picture("TitleMain", w: 133, h: 36, x: 88, y: 20);
        row.Picture("TitleSub", w: 133, h: 36, x: 88, y: -15);
        row.Label("Point", "98,400", Letters.Name, 322, 10, align: TextAlign.Right);
        row.Label("PointTitle", "scoops", Letters.Note, 322, -17, align: TextAlign.Right);
    }

    static void AddOwnPlace(TemplateMaker t)
    {
        // The parts follow each other down a board that is 456 high, so its edges are at 228 and
        // -228. The last label reaches down to -217, so a further line needs a higher board.
        t.Label("RankTitle", "Your place", Letters.Secondary, 0, 186);
        t.Label("Rank", "4",
            new Letters(Size: 76, FontWeight.ExtraBold, Paint.Curtain).Outlined(Paint.PaperWhite, width: 4),
            x: 0, y: 130);
        t.Group("LinkIcon", 0, 18);
        t.Label("Name", "Robin Grey", Letters.Name, 0, -62, w: 300);
        t.Label("Point", "84,320 scoops", Letters.BodyBold, 0, -92);
        t.Sprite("Line", "White", 0, -116, w: 256, h: 2, Paint.LampEdge);
        t.Label("Away", "Place 3 is\n1,240 scoops away.",
            Letters.BodyBold with { Colour = Paint.Curtain, LineHeight = 26 }, 0, -147, w: 300, h: 56);
        t.Label("Counted", "Now and then we recount scoops\nCounted 28 July, 18:00",
            Letters.Note with { LineHeight = 19 }, 0, -195, w: 300, h: 44);
    }
}
