/*
 * Registers five template writers with the book: the page for a pair, its place row, and the list,
 * row and filter of talks. Each writer gets a TemplateMaker and hangs components and named widgets
 * on it; most calls return the maker of the new child, so a chain goes down into the tree.
 * Numbered names start at 1 while the loops start at 0. List and row writers share the size
 * constants, so a list's cells and its rows change together.
 */
using System.Numerics;
using Quorel.Content.Templates.Cards;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Work;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringArbeitUnitSel.ID;

namespace Quorel.Content.Templates.Work;

/// <summary>
/// The page on which the player sends two actors to a shift at a place, its rows, and the dialogs about all talks.
/// </summary>
public sealed class PairTemplates : ITemplates
{
    /// <summary>
    /// A list takes these sizes as its cell, and the row writer passes the same ones to ListItem.
    /// The visible row is drawn 8 units lower than its cell, 86 of 94 or 104 of 112, which leaves
    /// the gap between neighbours.
    /// </summary>
    const float RowWidth = 522, RowHeight = 94, TalkWidth = 940, TalkHeight = 112, UprightTalkHeight = 210;

    /// <summary>
    /// ChangeBy adds to the value the widget was built with, so 0 means "as built". The heart
    /// starts hidden, swells to 1.3 times its size in 0.12 seconds and is back at 0.4.
    /// </summary>
    static readonly StateSet s_heartStates = new("Heart", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Beat", 0.4f,
            ChangeBy(Self, "Scale", At(0, 0), At(0.12f, new Vector3(0.3f), Ease.Out), At(0.4f, 0, Ease.Swing))),
    ]);

    /// <summary>A new face comes up behind its name plate.</summary>
    static readonly StateSet s_faceStates = new("Face", "Rest",
    [
        Clip("Rest", duration: 0),
        Clip("Change", 0.24f,
            ChangeBy(Self, "Position.Y", At(0, -110), At(0.24f, 0, Ease.Swing)),
            Fade(Self, At(0, Hidden), At(0.1f, Shown))),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add(ArbeitUnitSelData.PathMain, WritePage);
        templates.Add(ArbeitUnitSelData.PathSpotItem, WritePlace);
        templates.Add(ArbeitUnitSelData.PathTalkCompScroll, WriteTalkList);
        templates.Add(ArbeitUnitSelData.PathTalkCompItem, WriteTalkRow);
        templates.Add(ArbeitUnitSelData.PathTalkCompFilterBtn, WriteTalkFilter);
    }

    void WriteTalkList(TemplateMaker t)
    {
        t.Add<UIDialogArbeitUnitSelTalkCompScrollMain>().UprightWindow();
        AddCount("CompChara", Words.Ar_CompNum, x: -474, uprightY: 414);
        AddCount("CompAll", Words.Ar_AllCompNum, x: -180, uprightY: 380);
        t.Chip("BtnFilter", "Nell Abara", x: 250, y: 186, w: 230).UprightAt(106, 397);
        t.Chip("BtnSort", "", x: 420, y: 186, w: 48).UprightAt(258, 397);
        t.List("List", TalkWidth, 318, TalkWidth, TalkHeight, x: -14, y: -4, isInDialog: true)
            .UprightList(top: 354, bottom: -388, UprightTalkHeight).Add<CommonCamScrollView>();

        // Builds a title and, 186 units to its right, the count itself. Wide windows set the two
        // counts side by side, starting at -474 and -180; upright ones give both the same x and
        // tell them apart by uprightY.
        void AddCount(string name, Words words, float x, float uprightY)
        {
            t.Label(name + "Title", "Talks", Letters.Secondary, x, 186, align: TextAlign.Left)
                .UprightAt(-288, uprightY).Says(words);
            t.Label(name, "0/114", Letters.BodyBold, x + 186, 186, align: TextAlign.Left).UprightAt(-102, uprightY);
        }
    }

    static void WriteTalkRow(TemplateMaker t)
    {
        t.Add<ArbeitUnitSelTalkCompItemMain>().ListItem(TalkWidth, TalkHeight);
        var row = t.Row("Row", TalkWidth - 12, TalkHeight - 8);
        t.UprightRow(row, UprightTalkHeight);
        for (int actorIndex = 0; actorIndex < 2; actorIndex++)
            row.FramedPicture($"Icon{actorIndex + 1}", w: 78, h: 78, x: -410 + actorIndex * 84, y: 1)
                .UprightAt(-228 + actorIndex * 84, 48);
        row.Label("Names", "Nell & Jonas", Letters.BodyBold, -272, 24, align: TextAlign.Left).UprightAt(-88, 70);
        row.Label("Relation", "She says yes. He reads what to.", Letters.Note, -272, -16, w: 300, h: 44, TextAlign.Left)
            .UprightAt(-88, 30, w: 350);
        // Spot1 to Spot6 run from 58 to 418 in wide windows. In upright ones, subtracting 2.5
        // centres the six on the row, from -230 to 230.
        for (int placeIndex = 0; placeIndex < 6; placeIndex++)
        {
            var spot = row.Group($"Spot{placeIndex + 1}", 58 + placeIndex * 72, 17)
                .UprightAt((placeIndex - 2.5f) * 92, -31);
            var icon = spot.Sprite("Icon", $"Sc_Place{placeIndex + 1}", 0, 4, w: 42, h: 42);
            // The "with" expression makes a changed copy, so the shared Letters.Note keeps its own
            // size elsewhere.
            icon.Label("SpotName", "Fish Auction",
                Letters.Note with { Size = 14, LineHeight = 16 }, 0, -43, w: 72, h: 50);
            icon.Sprite("Clear", "Cn_Heart", 18, 16, w: 26, h: 26).BringForward(2);
        }
    }

    static void WriteTalkFilter(TemplateMaker t)
    {
        t.Add<UIDialogArbeitUnitSelFilterBtnChrName>().UprightWindow(height: 520);
        const int buttonsPerRow = 10, buttonsPerUprightRow = 5;
        for (int i = 0; i < 4 * buttonsPerRow; i++)
        {
            // For i = 17 the button is BtnFilter18: column 7, row 1, at (250, 62); upright column
            // 2, upright row 3, at (0, -16). The wide row length must stay a multiple of the
            // upright one, or the extra 14 units of gap would fall in the middle of an upright
            // row.
            int column = i % buttonsPerRow, row = i / buttonsPerRow;
            int uprightColumn = i % buttonsPerUprightRow, uprightRow = i / buttonsPerUprightRow;
            // In upright windows the buttons of one row stand in two rows, with a gap below.
            t.Choice<CommonSortButton>($"BtnFilter{i + 1}", "Nell", -450 + column * 100, 128 - row * 66, w: 92)
                .UprightAt((uprightColumn - 2) * 114, 166 - uprightRow * 56 - row * 14);
        }
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<ArbeitUnitSelMain>();
        var places = AddPart("Left", x: -298, uprightY: 240).Group("SpotList").Add<CommonAnimatorObject>()
            .Animate(Moves.FromLeft);
        // The height of 470 shows exactly five rows of 94.
        places.List("List", RowWidth, 470, RowWidth, RowHeight, y: 2).Add<CommonCamScrollView>();

        var pairPanel = AddPart("Right", x: 270, uprightY: -250).Group("Member", 0, 3).Add<CommonAnimatorObject>()
            .Animate(Moves.FromRight);
        pairPanel.Board("Paper", w: 556, h: 468);
        pairPanel.Group("Pop", 0, 234).Sprite("Ribbon", "Name_Plate", w: 330, tint: Paint.Curtain).BringForward(40)
            .Label("Campaign", "Extra coins on every shift", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);
        for (int actorIndex = 0; actorIndex < 2; actorIndex++)
        {
            var slot = pairPanel.Group($"Icon{actorIndex + 1}", actorIndex * 262 - 131, 100);
            slot.Sprite("Frame", "Inset", w: 246, h: 234);
            // The change of face moves and fades the Face group alone. Frame, swap button and name
            // plate are its siblings and stay where they are.
            DeckCard.Add(slot.Group("Face").Animate(s_faceStates), "Card").AddTouchArea(w: 240, h: 230);
            slot.RoundButton("Change", "Sg_Swap", x: 98, y: 90, size: 48).BringForward(20);
            slot.NamePlate("Plate", "Nell Abara", actorIndex == 0 ? Paint.Curtain : Paint.Night, 0, -124, w: 210)
                .BringForward(20);
            // NamePlate calls its text "Label"; here it gets the name CharaName. The "!" only
            // quiets the compiler: if the lookup finds nothing, this assignment throws.
            slot.Object.FindChild("Plate/Label")!.Name = "CharaName";
        }
        // The tutorial's light falls on the area of both faces.
        pairPanel.Group("Pair", 0, 94).Add<Widget>(bothFaces => (bothFaces.Width, bothFaces.Height) = (520, 280));
        pairPanel.Sprite("Heart", "Cn_Heart", 0, 104, w: 76, h: 76).Animate(s_heartStates).BringForward(30);
        pairPanel.Label("Relation", "Same boat, same mistakes.", Letters.BodyBold, 0, -62, w: 510, h: 52);
        // Six hearts in steps of 28, from -70 to 70, are centred under the relation text.
        for (int i = 0; i < 6; i++) pairPanel.Sprite($"Talk{i + 1}", "Cn_Heart", i * 28 - 70, -100, w: 22, h: 22);
        pairPanel.Ticket("BtnSupport", "Talks Heard", TicketLook.Negative, -166, -164, isSmall: true)
            .Says(Words.Ar_ConversationComp);
        pairPanel.Ticket("BtnStart", "Into Town", TicketLook.Positive, 108, -164, w: 300).Says(Words.ArbeitStart);

        // Wide windows use x to set the parts side by side. Upright ones put both at x = 0 and
        // stack them by uprightY.
        TemplateMaker AddPart(string name, float x, float uprightY) =>
            t.Group(name, x).UprightInColumn(0, uprightY, columnSize: new(580, 990));
    }

    static void WritePlace(TemplateMaker t)
    {
        t.Add<ArbeitUnitSelItemMain>().ListItem(RowWidth, RowHeight);
        var row = t.Sprite("Row", "Row_0", w: RowWidth - 8, h: RowHeight - 8);
        row.Sprite("Icon", "Sc_Place1", -222, 2, w: 48, h: 48);
        row.Label("SpotName", "Fish Auction", Letters.BodyBold, -184, 16, align: TextAlign.Left);
        row.Badge("SpotNew", BadgeOf.New, 34, -18).BringForward(3);
        row.Sprite("SpotClear", "Cn_Heart", 44, 17, w: 30, h: 30);
        var readySign = row.Group("ReadySign", -172, -15);
        readySign.Sprite("Check", "Lamp_Mission_1", w: 24, h: 26);
        readySign.Label("Word", "Ready", Letters.Secondary.WithColour(Paint.Good), 20, 0, align: TextAlign.Left)
            .Says(Words.PossibleArbeit);
        // Stands at the same spot as ReadySign and starts switched off, so the two must be
        // switched in turn or their words overlap.
        var reopeningSign = row.Group("RestingSign", -172, -15).Off();
        reopeningSign.Sprite("Clock", "Cn_Clock", w: 26, h: 26);
        reopeningSign.Label("Word", "Opens again in", Letters.Note, 20, 0, align: TextAlign.Left).Says(Words.ToRelease);
        reopeningSign.Label("UnlockTime", "00:42", Letters.NoteBold, 146, 0, align: TextAlign.Left);
        // The plates stand 58 apart and each touch area is 58 wide, so neighbouring areas meet
        // without overlapping.
        for (int thingIndex = 0; thingIndex < 3; thingIndex++)
            row.Sprite($"Plate{thingIndex + 1}", "Inset", 103 + thingIndex * 58, 1, w: 54, h: 54)
                .AddTouchArea(w: 58, h: 72).Picture($"DropItem{thingIndex + 1}", w: 44, h: 44, y: 1);
    }
}
