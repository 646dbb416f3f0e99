/*
 * Builds the widget trees for the vote screens: the candidate list and its cell, the two plates
 * with the closing time and the points, a candidate's own page, the amount entry, the thanks and
 * the ballot-box scene. Write pairs each path with a builder; the larger pages have methods of
 * their own and the small ones are lambdas. Components are attached while the tree is built, and
 * many objects carry fixed names. Those names matter within this code too, since the tracks of
 * s_box address children by name and several ready-made children are renamed after they are built.
 */
using System.Numerics;
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Event.Vote;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>A vote: the candidates, the page of each, and the inside of the ballot box.</summary>
public sealed class VoteTemplates : ITemplates
{
    /// <summary>
    /// The cell size is shared by the cell template and the list that lays the cells out, so both
    /// change together. PlateY sets one height for both info plates and for the foot of the
    /// candidate page.
    /// </summary>
    const float CellWidth = 146, CellHeight = 176, PlateHeight = 38, PlateY = 106;

    /// <summary>Black, the slot of light, the paper that falls through it, a match, and a face much too large for a box.</summary>
    static readonly StateSet s_box = new("BallotBox", "Off",
    [
        new("Off", 0, false, [new("", "Value", true, [new(0, -1)])]),
        new("In", 2.2f, false,
        [
            new("", "Value", true, [new(0, -1), new(0.12f, 0)]),
            new("Paper", "Place", true, [new(0, new(0, 300)), new(0.2f, new(0, 300)), new(0.45f, new(60, 110), Ease.InOut), new(0.7f, default, Ease.InOut)]),
            new("Paper", "Turn", true, [new(0.2f, new Vector3(0, 0, 720)), new(0.7f, default)]),
            new("Paper", "Value", true, [new(0, 0), new(0.7f, 0), new(0.8f, -1)]),
            new("Light", "Value", true, [new(0, -1), new(0.9f, -1), new(1, 0)]),
            new("SdwImgChr", "Size", true, [new(0, default), new(0.9f, default), new(2.2f, new Vector3(0.2f, 0.2f, 0), Ease.Out)]),
            new("Line", "Value", true, [new(0, -1), new(1.2f, -1), new(1.35f, 0)]),
        ]),
        new("On", 2.4f, true,
        [
            new("Paper", "Value", true, [new(0, -1)]),
            new("SdwImgChr", "Size", true,
                [new(0, new Vector3(0.2f, 0.2f, 0)), new(1.2f, new Vector3(0.23f, 0.23f, 0), Ease.InOut), new(2.4f, new Vector3(0.2f, 0.2f, 0), Ease.InOut)]),
            new("Light/Glow", "Value", true, [new(0, 0), new(0.3f, -0.12f), new(0.4f, 0), new(1.7f, -0.08f), new(1.8f, 0), new(2.4f, 0)]),
        ]),
        new("Out", 0.4f, false,
            [new("Paper", "Value", true, [new(0, -1)]), new("Day", "Value", true, [new(0, 0), new(0.15f, 0.9f), new(0.4f, 0)]),
                new("", "Value", true, [new(0, 0), new(0.15f, 0), new(0.4f, -1)])]),
    ]);

    public void Write(TemplateBook book)
    {
        book.Add(EventVoteChrSelectMain.Path, Candidates);
        book.Add(EventVoteChrSelectItemMain.Path, t =>
        {
            // The order counts: UIScrollViewItem takes its widget from this same object, so the
            // Widget has to be added first.
            t.Add<EventVoteChrSelectItemMain>().Add<Widget>(cell => (cell.Width, cell.Height) = (CellWidth, CellHeight)).Add<UIScrollViewItem>(item =>
                item.widget = t.Object.Get<Widget>());
            // The card is 12 smaller than its cell each way, 134 by 164, which leaves a gap
            // between neighbours in the list.
            var card = t.Row("Button", CellWidth - 12, CellHeight - 12).Add<CommonButton>(static button => button.m_type = CommonButton.Type.Middle);
            card.Sprite("Strip", "White", 0, 62, 118, 18, Paint.Curtain);
            card.Picture("Texture", 118, 94, 0, 4);
            card.Label("Name", "Barnaby", Letters.Press, 0, -60, 122);
            card.Sprite("MarkTitle", "Ic_Title", -50, 66, 38, 38).Front(2);
            card.Sprite("MarkUp", "Vote_Up", 52, 66, 34, 34).Front(2);
        });
        // This plate and the points plate share one edge. Centred on 160 and 272 wide, it reaches
        // from 24 to 296; the other, centred on 398 and 188 wide, starts at 304. Widening either
        // uses up the gap of 8.
        book.Add(EventStaticMenu.PathEventVoteInfoData, t =>
            Plate(t.Edge(UIAnchor.Side.BottomLeft, 160, PlateY).Group("Panel").Add<EventVoteInfoDateManager>().Moves(Moves.FromBottom), "Cn_Clock",
                "Until 31 July, 20:00", 272));
        book.Add(EventStaticMenu.PathEventVoteInfoPt, t =>
        {
            // The points plate and the closing message are separate groups at the same spot and of
            // the same size, 188 by 38. Both are built, so they cover each other unless one is
            // hidden.
            var panel = t.Edge(UIAnchor.Side.BottomLeft, 398, PlateY).Group("Panel").Add<EventVoteInfoPtManager>().Moves(Moves.FromBottom);
            Plate(panel.Group("CtrlInfoPt"), "Cn_Cheer", "Cheers: 3,400", 188, lit: true);
            panel.Group("CtrlCloseMsg").Sprite("Plate", "Plate_Night", 0, 0, 188, PlateHeight).Label("Text", "The vote is over",
                Letters.Second.In(Paint.PaperWhite), 0, 1, 180, 30).Says(Words.Ev_VoteOver);
        });
        book.Add(EventVoteChrMain.Path, Candidate);
        book.Add(EventVoteInputPt.Path, Amount);
        book.Add(EventVoteYellPtResult.Path, t =>
        {
            t.Add<EventVoteYellPtResult>();
            t.Label("LabelText", "With thanks,\nBarnaby Underhill", Letters.Question, 0, 96, 560, 90);
            Line("LabelTotalNum", "Cheers given", Words.Ev_YellPtHistory, 16);
            Line("LabelHaveNum", "Your cheers", Words.Ev_HaveYellPt, -50);

            // Adds one row with its heading at the left and its number at the right, each 20 in
            // from the edge of the 520 wide inset. The number takes the bare name and the row
            // takes "Row" before it, so "LabelTotalNum" sits inside "RowLabelTotalNum".
            void Line(string name, string text, Words word, float y)
            {
                var row = t.Sprite("Row" + name, "Inset", 0, y, 520, 54);
                row.Label("Head", text, Letters.Second, -240, 0, align: TextAlign.Left).Says(word);
                row.Label(name, "2,400", Letters.Name, 240, 0, align: TextAlign.Right);
            }
        });
        book.Add(EventVoteCutin.Path, t =>
        {
            t.Add<EventVoteCutin>();
            // The tap area stays outside "Anime", so the tracks that fade the box do not act on
            // it.
            t.Group("Tap").Touch(4000, 4000, 20);
            // The tracks of s_box find their targets by name below this group, and an empty name
            // means the group itself, so renaming Paper, Light, Glow, SdwImgChr, Line or Day here
            // breaks a track. In "In", the paper moves from 0.2 to 0.7 and is faded by 0.8, the
            // light comes up from 0.9 to 1, the shadow grows from 0.9 to 2.2 and the line appears
            // from 1.2 to 1.35. The size and glow tracks of "On" end on the values they start
            // with, so a repeat shows no jump.
            var box = t.Group("Anime").Moves(s_box);
            box.Sprite("Dark", "White", 0, 0, 4000, 4000, Paint.Shadow).Front(-4);
            box.Sprite("Slot", "White", 0, 300, 420, 12, Paint.LampPale).Front(-3);
            var light = box.Group("Light");
            light.Sprite("Glow", "White", 0, 0, 4000, 4000, Paint.LampEdge.WithAlpha(0.32f)).Front(-2);
            // The shadow hangs on the box and not on Light, because it has a size track of its
            // own. It keeps the 4 to 5 shape of the portrait, 900 by 1125 against 800 by 1000.
            box.Picture("SdwImgChr", 900, 1125, 250, -60).Set<Picture>(static shadow => shadow.Tint = Paint.Shadow.WithAlpha(0.55f)).Front(-1);
            light.Picture("BaseImgChr", 800, 1000, 190, -120);
            box.Group("LinkSdChr", -330, -292).Front(20);
            box.Sprite("Paper", "White", -330, 30, 60, 40, Paint.PaperWhite).Front(40);
            var line = box.Balloon("Line", "A vote! For me! Sign here!", 420, 96, x: -200, y: 222, tail: false).Front(60);
            // The balloon makes its text child under the name "Text". It is looked up by that name
            // once and renamed, so a later search for "Text" would not find it.
            line.Object.Child("Text")!.Name = "MsgLabel";
            // Day is built with no alpha and has the highest Front value in the box. Its Value
            // rises to 0.9 at 0.15 of "Out", and only then does the box itself begin to fade, so
            // the flash covers the start of the fade.
            box.Sprite("Day", "White", 0, 0, 4000, 4000, Paint.PaperWhite.WithAlpha(0)).Front(80);
        });
    }

    /// <summary>
    /// Draws the dark plate shared by the closing time and the points. The icon is placed from the
    /// left edge, so it follows the width: 272 puts it at -112 and 188 puts it at -70. The label
    /// sits 16 right of the middle to make room for it.
    /// </summary>
    static void Plate(TemplateMaker t, string icon, string text, float w, bool lit = false)
    {
        var plate = t.Sprite("Plate", "Plate_Night", 0, 0, w, PlateHeight);
        plate.Sprite("Icon", icon, -w / 2 + 24, 1, 26, 26);
        plate.Label("Label", text, Letters.Second.In(lit ? Paint.Lamp : Paint.PaperWhite), 16, 1);
    }

    static void Candidates(TemplateMaker t)
    {
        // The sheet, heading, list and foot all use this x, so they move as one column. The
        // heading's labels start at -w / 2 + 26, which is 284 left of x and so 26 inside the
        // sheet's left edge.
        const float x = 236, w = 620;
        t.Add<EventVoteChrSelectMain>();
        var left = t.Edge(UIAnchor.Side.BottomLeft).Group("Favorite").Add<EventVoteChrSelectMainFavorite>().Moves(Moves.FromLeft);
        left.Picture("Texture", 688, 860, 236, 236).Front(-20);
        left.Group("Charactor", 236, 330).Touch(400, 380, 0).Add<CommonButton>(static button => button.m_type = CommonButton.Type.Middle);
        left.Group("Heading").Sprite("Belt", "Belt", 150, 528, 244, 34).Label("Text", "You cheer most for", Letters.Press.In(Paint.PaperWhite), 0,
            1).Says(Words.Ev_Vo_Heading03);
        var balloon = left.Balloon("Balloon", "A face for every timetable!", 436, 96, "Barnaby", Paint.Curtain, 242, 186, tail: false).Front(20);
        // The speaker plate and its label come with the balloon and are renamed here. Both targets
        // are resolved before either name is assigned, so the lookup of "Label" still works.
        var plate = balloon.Object.Child("Speaker")!;
        (plate.Name, plate.Child("Label")!.Name) = ("Plate", "Name");

        var sheet = t.Sheet("Sheet", w, x, 84, 140);
        var head = t.Edge(UIAnchor.Side.Top, x, -114).Group("Head").Add<CommonAnimatorObject>().Moves(Moves.FromRight).Front(2);
        head.Label("Title", "Choose somebody to cheer for", Letters.Name, -w / 2 + 26, 8, align: TextAlign.Left);
        head.Label("UpdateTime", "Counted 28 May at 18:00", Letters.Note, -w / 2 + 26, -17, align: TextAlign.Left);
        // Four cells of 146 make 584, which leaves 18 free on each side of the 620 wide sheet. A
        // wider cell or a fifth column needs a wider sheet.
        sheet.List("List", CellWidth * 4, 340, CellWidth, CellHeight, 4, x, -20).Stretched(146, 150).Add<CommonCamScrollView>();
        var foot = t.Edge(UIAnchor.Side.Bottom, x, PlateY).Group("Foot").Add<CommonAnimatorObject>().Moves(Moves.FromBottom);
        foot.Ticket("BtnAnnounce", "First Count", TicketLook.Negative, -198, 0, true, 176).Says(Words.Ev_Vo_Btn01);
        foot.Ticket("BtnHelp", "Getting Cheers", TicketLook.Negative, 14, 0, true, 200);
        foot.Ticket("BtnHowto", "Help", TicketLook.Negative, 214, 0, true, 150).Says(Words.Ev_Vo_Btn04);
    }

    static void Candidate(TemplateMaker t)
    {
        t.Add<EventVoteChrMain>();
        var poster = t.Edge(UIAnchor.Side.Right, -262, 8).Group("Poster").Add<CommonAnimatorObject>().Moves(Moves.FromRight);
        poster.Board("Paper", 366, 466).Turned(-3).Picture("ImgPoster", 336, 436, 0, 2);

        var page = t.Edge(UIAnchor.Side.Left, 326, 22).Group("EventVoteChrMainProfile").Add<EventVoteChrMainProfile>().Moves(Moves.FromLeft);
        page.Board("Paper", 604, 404);
        page.NamePlate("Plate", "Barnaby Underhill", Paint.Curtain, -126, 200, 296).Object.Child("Label")!.Name = "FullName";
        // An empty holder with nothing built inside it; the 0.8 scale applies to whatever is put
        // under it.
        page.Group("LinkSdChr", -186, -172).Object.Size = new(0.8f, 0.8f, 1);
        var given = page.Sprite("RowRecord", "Inset", 124, 128, 312, 68);
        given.Sprite("Icon", "Cn_Cheer", -126, 0, 40, 40);
        given.Label("Head", "Cheers given", Letters.Second, -90, 15, align: TextAlign.Left).Says(Words.Ev_YellPtHistory);
        given.Label("Record", "2,400", Letters.Name, -90, -13, align: TextAlign.Left);
        var place = page.Sprite("RowRanking", "Inset", 124, 52, 312, 68);
        place.Sprite("Icon", "Crown_1", -126, 0, 40, 36);
        place.Label("Head", "Place", Letters.Second, -90, 15, align: TextAlign.Left).Says(Words.Ev_YellPlace);
        place.Label("Ranking", "2", Letters.Name, -90, -13, align: TextAlign.Left);
        place.Label("RankingTime", "28 May, 18:00", Letters.Note, 142, -13, align: TextAlign.Right);
        var title = page.Row("BtnNextTitle", 312, 84, x: 124, y: -32).Add<CommonButton>(static button => button.m_type = CommonButton.Type.Middle);
        title.Sprite("Icon", "Ic_Title", -124, 2, 50, 50);
        title.Label("Head", "Cheers to the title", Letters.Second, -90, 20, align: TextAlign.Left).Says(Words.Ev_ToTitle);
        title.Label("NextTitleNum", "600", Letters.Press, 140, 20, align: TextAlign.Right);
        // The gauge's bar is renamed from "Fill" to "Gauge", while the whole widget is called
        // "Slot". Code that looks for "Gauge" therefore gets the bar alone.
        title.Gauge("Slot", GaugeOf.Heart, 228, 0.8f, 24, -14, small: true).Object.Child("Fill")!.Name = "Gauge";
        // This ticket and the next share one position, so they cover each other unless one is
        // hidden.
        page.Ticket("BtnEvSendYell", "Give Cheers", TicketLook.Positive, 124, -130).Says(Words.Ev_SendYell);
        page.Ticket("BtnEvConfirmMsg", "Read the Thanks", TicketLook.Positive, 124, -130).Says(Words.Ev_Thanks);

        // The thanks form a layer over the whole page: a dimmer at the back, then the background,
        // the portrait and the words. The touch area of 4000 by 4000 belongs to the button, so a
        // tap outside the picture counts as well.
        var thanks = t.Group("EventVoteChrMainMsg").Add<EventVoteChrMainMsg>().Moves(Moves.Fade);
        thanks.Sprite("Dim", "White", 0, 0, 4000, 4000, Paint.Dim).Front(-4);
        thanks.Group("Button").Touch(4000, 4000, 30).Add<CommonButton>(static button => button.m_type = CommonButton.Type.Middle);
        thanks.Picture("ImgBg", 784, 560, 0, 0).Front(-3);
        thanks.Picture("ImgChr", 560, 700, -150, -20).Front(-2);
        var words = thanks.Balloon("Words", "They read the timetable now. Thank you.", 420, 150, "Thandi", Paint.Curtain, 150, -140, tail: false).Front(4);
        words.Object.Child("Text")!.Name = "LabelMsg";
        var plate = words.Object.Child("Speaker")!;
        (plate.Name, plate.Child("Label")!.Name) = ("Plate", "Name");
        // Neither the poster nor the profile is given a Front value, so this one lifts the whole
        // layer above both.
        thanks.Front(700);
    }

    static void Amount(TemplateMaker t)
    {
        t.Add<EventVoteInputPt>();
        t.Label("HaveHead", "Your cheers", Letters.Second, -330, 206, align: TextAlign.Left).Says(Words.Ev_HaveYellPt);
        t.Label("PtLabel", "3,400", Letters.Name, 330, 206, align: TextAlign.Right);
        t.Label("UseHead", "Cheers to give", Letters.Second, 0, 160).Says(Words.Ev_UseYellPt);
        t.Sprite("Field", "Inset", 0, 112, 420, 64).Touch().Label("InputPtLabel", "Tap to type", Letters.Question, 0, 1);
        t.Label("ErrLabel", "You don't have that many.", Letters.Second.In(Paint.Curtain), 0, 62).Says(Words.Ev_TooMany);
        // Subtracting 1.5 centres the four buttons on zero, at -258, -86, 86 and 258. Steps of 172
        // leave 12 between buttons 160 wide. The names count from 1, so i = 0 makes "BtnPt1".
        for (int i = 0; i < 4; i++) t.Ticket($"BtnPt{i + 1}", "+100", TicketLook.Middle, (i - 1.5f) * 172, 2, true, 160);
        t.Ticket("BtnPtAll", "All", TicketLook.Middle, -130, -84, true, 220).Says(Common.All);
        t.Ticket("BtnPtReset", "Reset", TicketLook.Negative, 130, -84, true, 220).Says(Common.Reset);
    }
}
