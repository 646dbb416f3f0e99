/*
 * Builds the templates around voting for one candidate: the candidate's page, its megaphone and
 * heart, the dialog for the amount, the dialog with the totals, and the scene inside the ballot
 * box. Write registers them by path. The motion lies in static StateSets, whose clips reach parts
 * by name, such as "Vote/Paper" or "Light/Glow", so the builders must keep those names and that
 * nesting. AddFigure and NameBalloonParts serve both the candidate's page and the ballot box.
 * Upright windows reuse the same parts with shifted places, and the lid shift ties the box's clips
 * to its layout.
 */
using System.Numerics;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Vote.Chara;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using PathData = Quorel.Features.Vote.Chara.AppSceneEventVoteChrMain.PathData;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Vote;

/// <summary>
/// The page of a candidate, the dialogs between the player and a vote, and the inside of the ballot box.
/// </summary>
public sealed class VoteCandidateTemplates : ITemplates
{
    /// <summary>
    /// The side of the squares that must reach past the window's edges: darkness, daylight, planks,
    /// the dim sheet and its touch area. Being so large, they still cover the window when it
    /// changes shape.
    /// </summary>
    const float ScreenSize = 4000;
    /// <summary>
    /// All these ballots are built at once, as Ballot1 to Ballot8. Code that shows some of them
    /// can't count past this number.
    /// </summary>
    const int MaxBallots = 8;

    /// <summary>How much higher the lid of the ballot box, and the slot in it, lie in upright windows.</summary>
    const float UprightLidShift = 380;

    /// <summary>
    /// The floor colour also tints the lid, so both look like the same wood; the front is darker
    /// and stands out from them.
    /// </summary>
    static readonly Colour s_floorColour = Colour.Parse("9C8A84"), s_frontColour = Colour.Parse("6E5F66");

    /// <summary>A small figure stands, sinks out of the picture, or stays below.</summary>
    static readonly StateSet s_figureStates = new("VoteAngle", "Angle_Base",
    [
        Clip("Angle_Base", duration: 0, ChangeBy(Self, "Position", At(0, default(Vector3)))),
        Clip("Angle_Base_Out", 0.3f,
            ChangeBy(Self, "Position", At(0, default(Vector3)), At(0.3f, new(0, -420), Ease.In))),
        Clip("Angle_Base_Off", duration: 0, ChangeBy(Self, "Position", At(0, new(0, -420)))),
    ]);

    /// <summary>
    /// Both clips last 0 seconds, so the shadow switches at once. It has a set of its own because
    /// it can then be hidden without moving the figure.
    /// </summary>
    static readonly StateSet s_shadowStates = new("VoteShadow", "Shadow_On",
    [
        Clip("Shadow_On", duration: 0, Fade(Self, At(0, Shown))),
        Clip("Shadow_Off", duration: 0, Hide()),
    ]);

    /// <summary>
    /// Two beats and a rest: the scale grows by 0.2 at 0.12 s and by 0.12 at 0.42 s, is back at 0.6
    /// s and stays still until 1.2 s. The last key equals the first, so the loop restarts without a
    /// jump. A heart of 62 reaches 74.4 at the stronger beat.
    /// </summary>
    static readonly StateSet s_heartStates = new("VoteHeart", "Beat",
    [
        Loop("Beat", 1.2f,
            ChangeBy(Self, "Scale",
                At(0, default(Vector3)), At(0.12f, new(0.2f, 0.2f), Ease.Out), At(0.3f, 0, Ease.InOut),
                At(0.42f, new(0.12f, 0.12f), Ease.Out), At(0.6f, 0, Ease.InOut), At(1.2f, 0))),
    ]);

    /// <summary>
    /// The inside of the ballot box: a ballot falls through the slot, and the light of a match shows the candidate,
    /// much too large for a box.
    /// </summary>
    static readonly StateSet s_boxStates = new("BallotBox", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 2.2f,
            Fade(Self, At(0, Hidden), At(0.12f, Shown)),
            ChangeBy("Vote/Paper", "Position",
                At(0, new(-330, 400 + UprightLidShift)), At(0.2f, new(-330, 400), Ease.InOut),
                At(0.45f, new(-90, 190), Ease.InOut), At(0.7f, 0, Ease.InOut)),
            Rotate("Vote/Paper", At(0.2f, 720), At(0.7f, 0)),
            Fade("Vote/Paper", At(0, Shown), At(0.7f, Shown), At(0.8f, Hidden)),
            Fade("Light", At(0, Hidden), At(0.9f, Hidden), At(1, Shown)),
            ChangeBy("Light/SdwImgChr", "Scale", At(0, 0), At(0.9f, 0), At(2.2f, new(0.2f, 0.2f), Ease.Out)),
            Fade("Line", At(0, Hidden), At(1.2f, Hidden), At(1.35f, Shown))),
        Loop("On", 2.4f,
            Hide("Vote/Paper"),
            ChangeBy("Light/SdwImgChr", "Scale",
                At(0, new(0.2f, 0.2f)), At(1.2f, new(0.23f, 0.23f), Ease.InOut), At(2.4f, new(0.2f, 0.2f), Ease.InOut)),
            Fade("Light/Glow",
                At(0, Shown), At(0.3f, -0.12f), At(0.4f, Shown), At(1.7f, -0.08f), At(1.8f, Shown), At(2.4f, Shown))),
        Clip("Out", 0.4f,
            Hide("Vote/Paper"),
            Fade("Day", At(0, Shown), At(0.15f, 0.9f), At(0.4f, Shown)),
            Fade(Self, At(0, Shown), At(0.15f, Shown), At(0.4f, Hidden))),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add(PathData.Page, WriteCandidate);
        templates.Add(PathData.Megaphone,
            static t => t.Sprite("Megaphone", "Vote_Megaphone", 26, -84, w: 112, h: 88).Rotate(-72).BringForward(170));
        // The beat runs on Place and not on the sprite, so the heart scales about the point 96,
        // 130 where it hangs.
        templates.Add(PathData.Heart, static t =>
            t.Group("Place", 96, 130).Animate(s_heartStates).Sprite("Heart", "Cn_Heart", w: 62, h: 62)
                .BringForward(210));
        templates.Add(EventVoteInputPt.Path, WriteAmount);
        templates.Add(EventVoteYellPtResult.Path, WriteCheersResult);
        templates.Add(EventVoteCutin.Path, WriteBallotBox);
    }

    void WriteCheersResult(TemplateMaker t)
    {
        t.Add<EventVoteYellPtResult>();
        t.Label("LabelText", "With thanks,\nBarnaby Underhill", Letters.Question, 0, 96, w: 560, h: 90);
        // The rows are 66 apart and 54 high, which leaves 12 between them.
        AddLine("LabelTotalNum", "Cheers given", Words.Ev_YellPtHistory, y: 16);
        AddLine("LabelHaveNum", "Your cheers", Words.Ev_HaveYellPt, y: -50);

        void AddLine(string name, string text, Words word, float y)
        {
            // The row gets the prefix "Row" so that the bare name, LabelTotalNum for example,
            // stays with the number inside it. Head and number begin 20 inside the row's edges, at
            // -240 and 240 of a half width of 260.
            var row = t.Sprite("Row" + name, "Inset", 0, y, w: 520, h: 54);
            row.Label("Head", text, Letters.Secondary, -240, 0, align: TextAlign.Left).Says(word);
            row.Label(name, "2,400", Letters.Name, 240, 0, align: TextAlign.Right);
        }
    }

    /// <summary>
    /// The names Vote/Paper, Light, Light/SdwImgChr, Light/Glow, Line and Day are paths in
    /// s_boxStates. Renaming or regrouping one of them here cuts it off from its clip. SendBack
    /// runs from 9 for the darkness to 2 for the lamp, the larger number lying further back.
    /// </summary>
    static void WriteBallotBox(TemplateMaker t)
    {
        t.Add<EventVoteCutin>();
        // Upright windows enlarge the whole scene by 1.4. The states run on the inner group Anime,
        // so hiding and fading the box leaves that scaling alone.
        var box = t.GrowUpright(1.4f, y: -230).Group("Anime").Animate(s_boxStates);
        box.Sprite("Dark", "White", w: ScreenSize, h: ScreenSize, tint: Paint.Shadow).SendBack(9);
        // What is added to this group stays dark with it: the In clip keeps Light hidden until 0.9
        // s and shows it at 1 s. Beam, slot, small figure and falling ballot are outside it and so
        // can be seen earlier.
        var partLitByMatchstick = box.Group("Light");
        partLitByMatchstick.Sprite("Wall", "Ballot_Plank", w: 2560, h: 2560)
            .Set<Sprite>(static wall => wall.Kind = SpriteKind.Tiled).SendBack(8);
        partLitByMatchstick.Sprite("Glow", "Glow", 220, -180, w: 1500, h: 1500, Paint.Lamp.WithAlpha(0.55f))
            .SendBack(7);
        // The centre rises by half the lid shift and the height grows by all of it, so the lower
        // end stays put. Wide: centre 20, height 600, from -280 to 320. Upright: centre 210,
        // height 980, from -280 to 700, where the slot has moved to 694.
        box.Sprite("Beam", "Ballot_Beam", 0, 20, w: 460, h: 600)
            .UprightAt(0, 20 + UprightLidShift / 2, h: 600 + UprightLidShift).SendBack(6);
        box.Sprite("Slot", "White", 0, 314, w: 250, h: 14, Paint.LampPale).UprightBy(0, UprightLidShift).SendBack(6);
        // The shadow has its full size at first; from 0.9 s the In clip enlarges it by 0.2 until
        // 2.2 s. The On loop starts and ends at that same 0.2, so the change of clip doesn't show.
        partLitByMatchstick.Picture("SdwImgChr", w: 1000, h: 1250, x: 70, y: -60)
            .Set<Picture>(static shadow => shadow.Tint = Paint.Shadow.WithAlpha(0.42f)).SendBack(5);
        // A quarter turn changes the direction of the planks but not their edges, because the
        // sheet is square.
        AddPlanks("Floor", upperEdgeY: -246, s_floorColour).Rotate(90).SendBack(4);
        // Upright windows also show the box's lid, and its front, which covers where the candidate's picture ends.
        AddPlanks("Lid", upperEdgeY: 321 + ScreenSize, s_floorColour)
            .UprightBy(0, UprightLidShift).Rotate(90).SendBack(4);
        // The picture is 1100 high with its centre at -130, so it ends at -680. The front begins
        // at -600 and hides the last 80; moving either one can bare the cut edge.
        partLitByMatchstick.Picture("BaseImgChr", w: 880, h: 1100, x: -260, y: -130).UprightBy(90, 0).SendBack(3);
        AddPlanks("Front", upperEdgeY: -600, s_frontColour).SendBack(3);
        // Place and tilt are worked out from the index, with another step for x, y and tilt so
        // that they don't vary together. Offsets from 0 up to the range give x 116 to 496, y -292
        // to -258 and tilts from -45 to 45 degrees. The centres so stay below the floor's upper
        // edge at -246.
        for (int i = 0; i < MaxBallots; i++)
        {
            // The ballots lie all over the floor, each at another angle.
            float x = 116 + TemplateMaker.PseudoRandom(i, step: 149, range: 380),
                y = -292 + TemplateMaker.PseudoRandom(i, step: 31, range: 34),
                tilt = TemplateMaker.PseudoRandom(i, step: 67, range: 90) - 45;
            partLitByMatchstick.Sprite($"Ballot{i + 1}", "Ballot_Paper", x, y, w: 66, h: 45).Rotate(tilt).SendBack(3);
        }
        partLitByMatchstick.Sprite("Lamp", "Ballot_Lamp", 196, -226).SendBack(2);
        // The figure stands outside Light, so the match doesn't govern it. Small and Vote both
        // move 80 to the left in upright windows, which keeps the falling ballot above the figure.
        AddFigure(box.Group("Small").UprightBy(-80, 0), 360, -286, scale: 0.72f).BringForward(20);
        // This is where the ballot lands; the In clip gives offsets from here. It starts at 30,
        // 720, above even the upright slot, passes 30, 340 at 0.2 s, then turns twice on its way
        // to 360, -60 at 0.7 s and is gone at 0.8 s. Moving the sprite moves the whole fall, so it
        // could miss the slot.
        box.Group("Vote").UprightBy(-80, 0).Sprite("Paper", "Ballot_Paper", 360, -60).BringForward(190);
        var speech = box.Balloon("Line", "A vote! For me! Sign here!", 380, 96, "Sefa", Paint.Curtain, x: 232, y: 116,
            hasTail: false).UprightBy(-30, 110);
        // The tail points to the candidate's face, which lies lower beside the balloon in upright windows.
        speech.WideOnly("Wide").Sprite("Tail", "Balloon_Tail", -199, 0);
        speech.UprightOnly("Upright").Sprite("Tail", "Balloon_Tail", -180, -56).Rotate(65);
        speech.BringForward(200);
        // The balloon must exist before its text can be renamed. If it had no child "Text", this
        // line would throw.
        speech.Object.FindChild("Text")!.Name = "MsgLabel";
        NameBalloonParts(speech);
        // With an alpha of 0 the sheet stays unseen until the Out clip brings it up by 0.9 at 0.15
        // s, while the box starts to fade. Depth 400 puts it over the ballot at 190 and the speech
        // at 200.
        box.Sprite("Day", "White", w: ScreenSize, h: ScreenSize, // daylight, for a moment when the box opens
            tint: Paint.PaperWhite.WithAlpha(0)).BringForward(400);

        // Callers give the upper edge, and half the size is taken off to get the centre: -246 puts
        // the floor's centre at -2246. The lid passes 321 + ScreenSize, so its lower edge is at
        // 321, just where the slot ends.
        TemplateMaker AddPlanks(string name, float upperEdgeY, Colour tint) =>
            partLitByMatchstick
                .Sprite(name, "Ballot_Plank", 0, upperEdgeY - ScreenSize / 2, ScreenSize, ScreenSize, tint)
                .Set<Sprite>(static planks => planks.Kind = SpriteKind.Tiled);
    }

    /// <summary>Adds the place of a small figure, with its shadow.</summary>
    static TemplateMaker AddFigure(TemplateMaker t, float x, float y, float scale)
    {
        // Figure keeps the place and LinkSdChr takes the motion. The clips move LinkSdChr by up to
        // 420 downwards, and a caller's x and y remain untouched on the parent.
        var figurePlace = t.Group("Figure", x, y).Group("LinkSdChr").Animate(s_figureStates);
        figurePlace.Object.Scale = new(scale, scale, 1);
        // As a child of the moving group, the shadow sinks together with the figure and shares its
        // scale.
        figurePlace.Sprite("Shadow", "Vote_Shadow", 0, 4).Animate(s_shadowStates);
        // Callers get the inner, animated group, so a later BringForward applies to the figure and
        // its shadow.
        return figurePlace;
    }

    /// <summary>Names the parts of a balloon's ribbon, which take the name and the colour of the speaker.</summary>
    static void NameBalloonParts(TemplateMaker balloon)
    {
        // The balloon must have been made with a speaker. This works once per balloon: after the
        // renaming there is no "Speaker" left to find, and a second call would throw.
        var plate = balloon.Object.FindChild("Speaker")!;
        plate.Name = "Plate";
        plate.FindChild("Label")!.Name = "Name";
    }

    static void WriteCandidate(TemplateMaker t)
    {
        // Places on the poster are counted from its edges with these sizes: the left column is at
        // -183 + 28 = -155, and the plate at 233 - 56 = 177.
        const float paperWidth = 366, paperHeight = 466;
        t.Add<EventVoteChrMain>();
        var poster = AddPart(t, "Right", 306, 8, uprightY: 242).Group("EventVoteChrMainPoster")
            .Add<EventVoteChrMainPoster>().Animate(Moves.FromRight);
        // The tilt is set on the paper itself, so everything pinned to it leans by the same 3
        // degrees.
        var paper = poster.Board("Paper", paperWidth, paperHeight).Rotate(-3);
        paper.Sprite("Plate", "Vote_Plate", 0, paperHeight / 2 - 56, paperWidth - 22, h: 84, Paint.Curtain);
        paper.Label("Head", "QUOREL HARBOUR", Letters.Name.WithColour(Paint.PaperWhite),
                -paperWidth / 2 + 28, paperHeight / 2 - 42, align: TextAlign.Left)
            .Says(Words.Ev_PosterHead);
        paper.Label("Second", "Timetable, summer and after", Letters.Secondary.WithColour(Paint.PaperWhite),
            -paperWidth / 2 + 28, paperHeight / 2 - 72, align: TextAlign.Left).Says(Words.Ev_PosterText);
        paper.Sprite("Clock", "Cn_Clock", paperWidth / 2 - 42, paperHeight / 2 - 56, w: 40, h: 40);
        paper.Picture("ImgPoster", paperWidth - 22, 258, y: -4);
        // Times, Lines and Places are three columns of one table. They share the height -182, a
        // line height of 25 and three lines of text, and a change to one of these in a single
        // column would break the rows apart.
        paper.Label("Times", "07:10\n20:00\n21:10", Letters.BodyBold.WithColour(Paint.Curtain) with { LineHeight = 25 },
            -paperWidth / 2 + 28, -182, w: 70, h: 80, align: TextAlign.Left).Says(Words.Ev_PosterTimes);
        paper.Label("Lines", "Ferry, cancelled\nA story\nEverybody home", Letters.BodyBold with { LineHeight = 25 },
            -paperWidth / 2 + 96, -182, w: 190, h: 80, align: TextAlign.Left).Says(Words.Ev_PosterLines);
        paper.Label("Places", "QUAY\nSTAGE\nQUAY",
                Letters.Note with { LineHeight = 25 }, paperWidth / 2 - 26, -182, w: 70, h: 80, align: TextAlign.Right)
            .Says(Words.Ev_PosterPlaces);

        var profile = AddPart(t, "Left", -242, 26, uprightY: -226).Group("EventVoteChrMainProfile")
            .Add<EventVoteChrMainProfile>().Animate(Moves.FromLeft);
        profile.Board("Paper", w: 604, h: 404);
        profile.NamePlate("Plate", "Barnaby Underhill", Paint.Curtain, -10, 200, w: 296)
            .FindChild("Label").Object.Name = "FullName";
        // The same figure as in the ballot box, with the same states, only a little larger: 0.8
        // instead of 0.72.
        AddFigure(profile, -186, -172, scale: 0.8f);
        var cheersRow = profile.Sprite("RowRecord", "Inset", 124, 128, w: 312, h: 68);
        cheersRow.Sprite("Icon", "Cn_Cheer", -126, 0, w: 40, h: 40);
        cheersRow.Label("Head", "Cheers given", Letters.Secondary, -90, 15, align: TextAlign.Left)
            .Says(Words.Ev_YellPtHistory);
        cheersRow.Label("Record", "2,400", Letters.Name, -90, -13, align: TextAlign.Left);
        // The rows for cheers and place are 76 apart and 68 high, so 8 remains between them.
        var placeRow = profile.Sprite("RowRanking", "Inset", 124, 52, w: 312, h: 68);
        placeRow.Sprite("Icon", "Crown_1", -126, 0, w: 40, h: 36);
        placeRow.Label("Head", "Place", Letters.Secondary, -90, 15, align: TextAlign.Left).Says(Words.Ev_YellPlace);
        placeRow.Label("Ranking", "2", Letters.Name, -90, -13, align: TextAlign.Left);
        placeRow.Label("RankingTime", "28 May, 18:00", Letters.Note, 142, -13, align: TextAlign.Right);
        var titleRow = profile.Row("BtnNextTitle", w: 312, h: 84, x: 124, y: -32).SetSound(CommonButton.Type.Middle);
        titleRow.Sprite("Icon", "Ic_Title", -124, 2, w: 50, h: 50);
        titleRow.Label("Head", "Cheers to the title", Letters.Secondary, -90, 20, align: TextAlign.Left)
            .Says(Words.Ev_ToTitle);
        titleRow.Label("NextTitleNum", "600", Letters.BodyBold, 140, 20, align: TextAlign.Right);
        // The gauge creates its moving part as "Fill"; it is renamed to "Gauge", while "Slot"
        // stays the name of the whole.
        titleRow.Gauge("Slot", GaugeOf.Heart, w: 228, filledShare: 0.8f, x: 24, y: -14, isSmall: true).Object
            .FindChild("Fill")!.Name = "Gauge";
        // Both tickets have the same place, so only one of them can be of use at a time: giving
        // cheers or reading the thanks.
        profile.Ticket("BtnEvSendYell", "Give Cheers", TicketLook.Positive, 124, -130).Says(Words.Ev_SendYell);
        profile.Ticket("BtnEvConfirmMsg", "Read the Thanks", TicketLook.Positive, 124, -130).Says(Words.Ev_Thanks)
            .SetSound(CommonButton.Type.Middle);

        var thanksPage = t.Group("EventVoteChrMainMsg").Add<EventVoteChrMainMsg>().Animate(Moves.Fade);
        thanksPage.Sprite("Dim", "White", w: ScreenSize, h: ScreenSize, tint: Paint.Shadow).SendBack(4);
        // The touch area is as large as the dim sheet, so a tap anywhere on the thanks page
        // reaches this button and not the page below.
        thanksPage.Group("Button").AddTouchArea(ScreenSize, ScreenSize, depth: 30).SetSound(CommonButton.Type.Middle);
        thanksPage.Group("Fill").Add<FillHeight>(static fill => fill.m_height = 780).Picture("ImgBg", 1260, 900, y: 60)
            .SendBack(3);
        thanksPage.UprightGroup("Who", -200, -90, uprightX: -40, uprightY: -140)
            .Picture("ImgChr", w: 760, h: 950).SendBack(2);
        var message = thanksPage.UprightGroup("Says", 270, 40, uprightX: 60, uprightY: 390)
            .Balloon("Words", "They read the timetable now. Thank you.", w: 440, h: 150, "Thandi", Paint.Curtain)
            .BringForward(4);
        // The text is called LabelMsg here but MsgLabel in the ballot box; the two names can't be
        // swapped.
        message.Object.FindChild("Text")!.Name = "LabelMsg";
        NameBalloonParts(message);
        // Lifts the whole page over the poster and the profile, which stay in place beneath it.
        thanksPage.BringForward(700);
    }

    /// <param name="uprightY">The height of the part in upright windows, where the poster stands above the
    /// figure.</param>
    static TemplateMaker AddPart(TemplateMaker t, string name, float x, float y, float uprightY) =>
        t.Group(name, x, y).UprightInColumn(0, uprightY, columnSize: new(640, 980));

    static void WriteAmount(TemplateMaker t)
    {
        t.Add<EventVoteInputPt>().UprightWindow(height: 630);
        t.Label("HaveHead", "Your cheers", Letters.Secondary, -330, 206, align: TextAlign.Left).UprightAt(-256, 236)
            .Says(Words.Ev_HaveYellPt);
        t.Label("PtLabel", "3,400", Letters.Name, 330, 206, align: TextAlign.Right).UprightAt(256, 236);
        t.Label("UseHead", "Cheers to give", Letters.Secondary, 0, 160).UprightAt(0, 182).Says(Words.Ev_UseYellPt);
        // The touch area covers the whole field, and the label inside it shows the typed amount or
        // the hint.
        t.Sprite("Field", "Inset", 0, 112, w: 420, h: 64).UprightAt(0, 134).AddTouchArea()
            .Label("InputPtLabel", "Tap to type", Letters.Question, 0, 1);
        t.Label("ErrLabel", "You don't have that many.", Letters.Secondary.WithColour(Paint.Curtain), 0, 62)
            .UprightAt(0, 84).Says(Words.Ev_TooMany);
        for (int ticketIndex = 0; ticketIndex < 4; ticketIndex++)
        {
            int uprightColumn = ticketIndex % 2, uprightLine = ticketIndex / 2;
            t.Ticket($"BtnPt{ticketIndex + 1}", "+100", TicketLook.Middle, (ticketIndex - 1.5f) * 172, 2,
                isSmall: true, w: 160)
                .UprightAt((uprightColumn - 0.5f) * 256, 30 - uprightLine * 60);
        }
        // In upright windows All and Reset stand at -128 and 128, under the two columns of amounts
        // above them.
        t.Ticket("BtnPtAll", "All", TicketLook.Middle, -130, -84, isSmall: true, w: 220).UprightAt(-128, -118)
            .Says(Common.All);
        t.Ticket("BtnPtReset", "Reset", TicketLook.Negative, 130, -84, isSmall: true, w: 220).UprightAt(128, -118)
            .Says(Common.Reset);
    }
}
