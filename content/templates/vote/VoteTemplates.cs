/*
 * Builds the templates of a vote: the page with the favourite, the list of candidates and the foot
 * buttons, the card of one candidate, and two plates for the closing date and the player's cheers.
 * Write registers them by path; the plates have paths of their own, apart from the page. AddPlate
 * gives both plates one look, and AddFootButton does so for the buttons. On the page, the
 * favourite, the sheet and the foot bar share one column size, which keeps them in line in upright
 * windows.
 */
using System.Numerics;
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Widgets;
using Quorel.Features.Vote;
using Quorel.Features.Vote.Select;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Vote;

/// <summary>A vote: the candidates, and what stays below all of its pages.</summary>
public sealed class VoteTemplates : ITemplates
{
    /// <summary>
    /// Four cells of 146 make the list 584 wide, which fits the sheet of 620. The plate height
    /// holds for the two plates and for the closing message.
    /// </summary>
    const float CellWidth = 146, CellHeight = 176, PlateHeight = 38;

    /// <summary>The height of the plates above the window's lower edge. The footer's raised tab ends below.</summary>
    const float PlateY = 116, UprightPlateY = 160;

    /// <summary>
    /// The favourite, the sheet and the foot bar are all fitted to this column in upright windows.
    /// A size of their own for one of them would scale it apart from the others.
    /// </summary>
    static readonly Vector2 s_columnSize = new(640, 1040);

    public void Write(TemplateBook templates)
    {
        templates.Add(EventVoteChrSelectData.PathMain, WriteCandidates);
        templates.Add(EventVoteChrSelectData.PathListItem, WriteCandidateCard);
        // GrowUpright enlarges the plate by 1.7 and lifts it by the difference of the two heights,
        // 160 - 116 = 44. The motion belongs to the inner Panel, so it doesn't disturb that place.
        templates.Add(EventStaticMenu.PathEventVoteInfoData,
            t => AddPlate(t.Edge(UIAnchor.Side.BottomLeft, 158, PlateY)
                .GrowUpright(1.7f, x: 100, UprightPlateY - PlateY)
                .Group("Panel").Add<EventVoteInfoDateManager>().Animate(Moves.FromBottom), "Cn_Clock",
                "Until 31 July, 20:00", w: 284));
        templates.Add(EventStaticMenu.PathEventVoteInfoPt, WriteCheersPlate);
    }

    static void WriteCandidateCard(TemplateMaker t)
    {
        t.Add<EventVoteChrSelectItemMain>().ListItem(CellWidth, CellHeight);
        // The card is 12 smaller than its cell both ways, 134 by 164, and that is the gap between
        // neighbours.
        var card = t.Row("Button", CellWidth - 12, CellHeight - 12).SetSound(CommonButton.Type.Middle);
        card.Sprite("Strip", "White", 0, 62, w: 118, h: 18, Paint.Curtain);
        card.Picture("Texture", w: 118, h: 94, y: 4);
        card.Label("Name", "Barnaby", Letters.BodyBold, 0, -60, w: 122);
        // The two marks sit in opposite upper corners, so a candidate can carry both. They are
        // brought forward to lie over the strip.
        card.Sprite("MarkTitle", "Ic_Title", -50, 66, w: 38, h: 38).BringForward(2);
        card.Sprite("MarkUp", "Vote_Up", 52, 66, w: 34, h: 34).BringForward(2); // has risen in the ranking
    }

    static void WriteCheersPlate(TemplateMaker t)
    {
        // The panel holds two groups in one place, the amount of cheers and the message that the
        // vote is over. Their plates have the same size, 188 by 38, so one can take the place of
        // the other.
        var panel = t.Edge(UIAnchor.Side.BottomLeft, 398, PlateY).GrowUpright(1.7f, x: 269, UprightPlateY - PlateY)
            .Group("Panel").Add<EventVoteInfoPtManager>().Animate(Moves.FromBottom);
        AddPlate(panel.Group("CtrlInfoPt"), "Cn_Cheer", "Cheers: 3,400", w: 188, isLit: true);
        panel.Group("CtrlCloseMsg").Sprite("Plate", "Plate_Night", w: 188, h: PlateHeight)
            .Label("Text", "The vote is over", Letters.Secondary.WithColour(Paint.PaperWhite), 0, 1, w: 180, h: 30)
            .Says(Words.Ev_VoteOver);
    }

    static void AddPlate(TemplateMaker t, string icon, string text, float w, bool isLit = false)
    {
        var plate = t.Sprite("Plate", "Plate_Night", w: w, h: PlateHeight);
        // The icon keeps 24 from the left end whatever the width: x is -118 on a plate of 284 and
        // -70 on one of 188. The label is moved 16 to the right to make room for it.
        plate.Sprite("Icon", icon, -w / 2 + 24, 1, w: 26, h: 26);
        plate.Label("Label", text, Letters.Secondary.WithColour(isLit ? Paint.Lamp : Paint.PaperWhite), 16, 1);
    }

    static void WriteCandidates(TemplateMaker t)
    {
        const float listX = 236, listWidth = 620;
        t.Add<EventVoteChrSelectMain>();
        // The candidate for whom the player cheers most. In upright windows it stands below the list of all candidates.
        var favourite = t.Group("Quay", -UiRoot.DesignWidth / 2)
            .UprightInColumn(-236, -568, columnSize: s_columnSize, edge: ColumnPart.LowerEdge)
            .Group("Favorite").Add<EventVoteChrSelectMainFavorite>().Animate(Moves.FromLeft);
        favourite.Picture("Texture", w: 688, h: 860, x: 236, y: 236).SendBack(20);
        // The touch area is a separate group of 400 by 380, much smaller than the picture of 688
        // by 860, so the picture's outer parts don't react to taps.
        favourite.Group("Charactor", 236, 330).AddTouchArea(400, 380, depth: 0).SetSound(CommonButton.Type.Middle);
        favourite.Group("Title").Sprite("Belt", "Belt", 150, 528, w: 244, h: 34)
            .Label("Text", "You cheer most for", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1)
            .Says(Words.Ev_Vo_Heading03);
        var balloon = favourite.Balloon("Balloon", "A face for every timetable!", w: 436, h: 96, "Barnaby",
                Paint.Curtain, x: 242, y: 192, hasTail: false)
            .BringForward(20);
        // The balloon must already have its speaker's ribbon here. The label is looked up through
        // the plate object, so renaming the plate first does no harm.
        var plate = balloon.Object.FindChild("Speaker")!;
        plate.Name = "Plate";
        plate.FindChild("Label")!.Name = "Name";

        var sheet = new ColumnSheet(t.Group("List").Add<EventVoteChrSelectMainList>(), "Sheet", listWidth, listX,
            edges: (Top: 84, Bottom: 140), s_columnSize, uprightEdges: (Top: 510, Bottom: 78));
        // 26 - 310 = -284 starts the title 26 inside the sheet's left edge. The line with the time
        // of the count uses the same x, so the two texts begin one below the other.
        sheet.AtTop(y: -22, x: 26 - listWidth / 2).BringForward(2)
            .Label("Title", "Choose somebody to cheer for", Letters.Name, align: TextAlign.Left);
        var candidateList = sheet.Panel
            .List("Camera", CellWidth * 4, 340, CellWidth, CellHeight, perLine: 4, listX, y: -20);
        // The list starts 60 below the sheet's top, which leaves room for the title at -22 and the
        // time at -47.
        sheet.Fill(candidateList, top: 60, bottom: 4).Add<CommonCamScrollView>();
        var timeOfCountLine = sheet.AtTop(y: -47, x: 26 - listWidth / 2).BringForward(2);
        timeOfCountLine.Group("UpdateTime").Add<EventVoteChrSelectMainUpdateTime>()
            .Label("Time", "Counted 28 May at 18:00", Letters.Note, align: TextAlign.Left);
        // The bar stands at the x of the list, so the buttons' own places count from the middle of
        // the sheet.
        var footBar = t.Group("Foot", listX, 112)
            .UprightInColumn(0, 46, columnSize: s_columnSize, edge: ColumnPart.LowerEdge);
        // With widths of 176, 200 and 150 the buttons reach from -286 to -110, -86 to 114 and 139
        // to 289. The gaps are 24 and 25, and a wider button needs new places for its neighbours.
        AddFootButton(footBar.Group("BtnAnounce", x: -198).Add<EventVoteChrSelectMainAnnounce>(),
            "First Count", w: 176, Words.Ev_Vo_Btn01);
        // No word is given for this button, so it keeps the text "Getting Cheers" as written.
        AddFootButton(footBar.Group("BtnHelp", x: 14).Add<EventVoteChrSelectMainHelp>(),
            "Getting Cheers", w: 200, word: null);
        AddFootButton(footBar.Group("BtnHowto", x: 214).Add<EventVoteChrSelectMainHowto>(),
            "Help", w: 150, Words.Ev_Vo_Btn04);
    }

    static void AddFootButton(TemplateMaker t, string text, float w, Words? word)
    {
        // The motion is set on the group handed in and the ticket becomes its child, so the button
        // slides in together with its group.
        var ticket = t.Animate(Moves.FromBottom).Ticket("Btn", text, TicketLook.Negative, isSmall: true, w: w);
        // A null word skips Says; otherwise the pattern unwraps it into buttonWord.
        if (word is { } buttonWord) ticket.Says(buttonWord);
    }
}
