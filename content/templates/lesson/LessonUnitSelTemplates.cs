/*
 * Registers four builders for the screens around a lesson's start: the page, one cast unit, the
 * reward of a sweep and the choice of partner. Write hands the builders over under the paths by
 * which other code knows them. WritePage splits its work between AddStage for the upper part,
 * which calls AddStartButton three times, and AddCast for the carousel below. The builders share
 * constants but no changing state; they work on the TemplateMaker they receive, and names such as
 * "Chr1" tell the built objects apart. Texts and numbers without a Says call are samples.
 */
using System.Numerics;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Lesson;
using Quorel.Features.Outing;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringLessonUnitSel.ID;

namespace Quorel.Content.Templates.Lesson;

/// <summary>The page before a lesson: the teacher at the left, the notebook at the right, the cast below.</summary>
public sealed class LessonUnitSelTemplates : ITemplates
{
    /// <summary>
    /// FigureScale turns an 800 by 1000 figure into 528 by 660. CardDistance puts the five cast
    /// places at x -256, -128, 0, 128 and 256, which fits inside the carousel window of 744 - 40 =
    /// 704.
    /// </summary>
    const float FigureScale = 0.66f, CastPaperWidth = 744, CastPaperHeight = 198, CardDistance = 128;

    /// <summary>
    /// The height of the notebook in wide and in upright windows. In upright ones a mission's task stands below its
    /// name.
    /// </summary>
    const float BookHeight = 238, UprightBookHeight = 302;

    /// <summary>How much larger the smallest letters are in upright windows.</summary>
    const float UprightNoteScale = 1.25f;

    /// <summary>
    /// Passes the methods themselves and runs none of them here. The keys are constants or members
    /// of the classes concerned, so a path is changed there and not in this list.
    /// </summary>
    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneLessonUnitSel.PagePath, WritePage);
        templates.Add(AppSceneLessonUnitSel.UnitPath, WriteUnit);
        templates.Add(AppSceneLessonUnitSel.RewardPath, WriteReward);
        templates.Add(UIDialogLessonPartner.Path, WritePartner);
    }

    static void WritePage(TemplateMaker t)
    {
        // The page's component goes on the root, above both animated halves.
        t.Add<LessonUnitSelMain>();
        AddStage(t.Group("CtrlStageAnimation").Animate(Moves.FromRight, firstState: "Off"));
        // The outer group holds the place for wide and upright windows, the inner one carries the
        // motion. Keeping them apart lets the same movement serve both layouts.
        AddCast(t.UprightGroup("Cast", -176, -99, uprightX: 0, uprightY: -230, scale: 0.85f).Group("CtrlUnitAnimation")
            .Animate(Moves.FromLeft, firstState: "Off").Add<Panel>());
    }

    static void WriteUnit(TemplateMaker t)
    {
        t.Add<LessonUnitSelUnitItem>();
        t.Label("LabelUnitName", "Biscuits Included", Letters.BodyBold, -314, 71, align: TextAlign.Left)
            .BringForward(24);
        // The label is chained to the plate, so its 0, 1 is measured from the plate's middle and
        // it moves along with the plate.
        t.Sprite("CtrlMainPlate", "Name_Plate", -62, 71, w: 120, tint: Paint.Night).BringForward(24)
            .Label("Text", "Main cast", Letters.Note.WithColour(Paint.PaperWhite), 0, 1).UprightScale(1.15f)
            .Says(Words.Ls_Main);
        t.Ticket("BtnMain", "Make it the main cast", TicketLook.Middle, 24, 71, isSmall: true, w: 236)
            .Says(Words.Ls_MakeMain).BringForward(24);
        const Words tapToSwapText = Words.Text01;
        // Upright windows enlarge the letters by 1.15, so the box is made narrower to make up for
        // it: 216 × 1.15 is about 248, close to the 230 of wide windows.
        t.Label("LabelSText", "Tap a place to change who stands there.", Letters.Note, 14, 71, w: 230,
            align: TextAlign.Left).UprightAt(8, 71, w: 216).UprightScale(1.15f).Says(tapToSwapText).BringForward(24);
        // Indexes run from 0 to 4 but names from 1 to 5. Subtracting 2 centres the row, so the
        // third place stands at x 0.
        for (int actorIndex = 0; actorIndex < 5; actorIndex++)
        {
            float x = (actorIndex - 2) * CardDistance;
            t.Group($"Chr{actorIndex + 1}", x, -7).BringForward(24);
            // Heart and gauge share a row without touching: the heart reaches from x - 62 to x -
            // 42, the gauge from x - 37 to x + 57, and the next place's heart begins at x + 66.
            t.Sprite($"Heart{actorIndex + 1}", "Cn_Heart", x - 52, -80, w: 20, h: 20).BringForward(24);
            LessonTemplates.AddClosenessGauge(t, $"Close{actorIndex + 1}", w: 94, x: x + 10, y: -80, depth: 24);
            // Brought forward by 26 against the gauge's 24, so that the number stays readable on
            // top of it.
            t.Label($"CloseNum{actorIndex + 1}", "63/100",
                (Letters.NoteBold with { Size = 14 }).WithColour(Paint.PaperWhite)
                .Outlined(Paint.Night, width: 3), x + 10, -80).UprightScale(UprightNoteScale).BringForward(26);
        }
    }

    static void WriteReward(TemplateMaker t)
    {
        // Rows go down from -52 to -52 - 4 × 40 = -212, and what stands below them is placed from
        // lastY. Changing the row distance therefore moves the rule and the found things too. A
        // head is as high as a row, so neighbouring heads just meet.
        const float rowDistance = 40, firstY = -52, lastY = firstY - 4 * rowDistance, headSize = 40;
        // With the pivot at the top, positions count downwards as negative numbers. The Widget
        // must be added first, because the reward's setup fetches it from the same object. The
        // touch area is 152 + 212 = 364 high.
        t.Add<Widget>(static room => (room.Width, room.Pivot) = (720, Pivot.Top))
            .Add<LessonSweepReward>(item => item.widget = t.Object.Get<Widget>()).AddTouchArea(720, 152 - lastY);
        t.Label("Text", "Done in one breath.", Letters.BodyBold.WithColour(Paint.Curtain), -352, -18,
            align: TextAlign.Left).UprightAt(-284, -18).Says(Words.SweepResult_Text01);
        t.Sprite("Star", "Cn_Exp", 118, -18, w: 32, h: 32).UprightAt(50, -18);
        t.Label("Player", "You: experience +22", Letters.BodyBold, 352, -18, align: TextAlign.Right)
            .UprightAt(284, -18);
        for (int actorIndex = 0; actorIndex < 5; actorIndex++)
        {
            float y = firstY - actorIndex * rowDistance;
            // The left edge of the heads lines up with the heading: -332 - 20 = -352 in wide
            // windows and -264 - 20 = -284 in upright ones.
            t.Picture($"Head{actorIndex + 1}", w: headSize, h: headSize, x: -332, y).UprightAt(-264, y);
            t.Label($"Gain{actorIndex + 1}", "Nell: experience +6, closeness +3", Letters.Body, -300,
                y, w: 640, align: TextAlign.Left).UprightAt(-232, y, w: 510);
        }
        t.Sprite("Rule", "White", 0, lastY - 26, w: 704, h: 2, LessonTemplates.RuleColour)
            .UprightAt(0, lastY - 26, w: 576);
        // Upright windows shrink this whole group, so it is moved by 14 to keep the left margin:
        // -352 × 0.84 + 14 is about -282, next to the -284 of the heading.
        var foundThings = t.Group("Found", 0, lastY - 46).UprightAt(14, lastY - 46).UprightScale(0.84f);
        foundThings.Label("FoundText", "Found on the way:", Letters.BodyBold.WithColour(Paint.Curtain), -352, 0,
            align: TextAlign.Left).UprightAt(-352, 0).Says(Words.SweepReward);
        // The text is as wide in every window, because the chests stand below its last line.
        foundThings.Label("FoundNames", "",
            Letters.Note with { LineHeight = 17 }, -148, -2, w: 460, h: 34, TextAlign.Left);
        LessonResultTemplates.AddFoundThings(foundThings, -22, -62, distance: 84, areChestsClosed: true);
    }

    static void WritePartner(TemplateMaker t)
    {
        t.Add<UIDialogLessonPartnerMain>().UprightWindow(height: 530);
        t.Sprite("IconClass", "Icon_Class01", -60, 180, w: 48, h: 48);
        t.Label("TextClass", "Spring", Letters.Name, -22, 180, align: TextAlign.Left);
        for (int partnerIndex = 0; partnerIndex < 5; partnerIndex++)
        {
            // Picture, name and class icon are placed from the middle of their partner's group, so
            // changing PartnerDistance moves them together.
            var partner = t.Group($"Partner{partnerIndex + 1}",
                (partnerIndex - 2) * UIDialogLessonPartnerMain.PartnerDistance, 20);
            partner.FramedPicture($"CardIcons{partnerIndex + 1}", w: 132, h: 132);
            partner.Label($"Name{partnerIndex + 1}", "Nell", Letters.BodyBold, 0, -92);
            partner.Sprite($"CharaIconClass{partnerIndex + 1}", "Icon_Class01", 46, 52, w: 40, h: 40);
        }
    }

    static void AddStage(TemplateMaker t)
    {
        // The window is 500 high and the figures 660, so it cuts them off; its width of 560 leaves
        // room for their 528.
        var window = t.UprightGroup("Who", -374, 130, uprightX: 0, uprightY: 329, scale: 0.98f)
            .ClippedGroup("FigureWindow", w: 560, h: 500, x: 0, y: -60); // ends behind the paper below
        const float pictureWidth = 800 * FigureScale, pictureHeight = 1000 * FigureScale;
        // Counts down so that ImgChr2 is added before ImgChr1. Both are brought forward equally,
        // which leaves the order of adding as the only difference between them here.
        for (int i = 2; i > 0; i--)
            window.Picture($"ImgChr{i}", pictureWidth, pictureHeight, x: 0, y: -64).BringForward(2);
        // From here on t means the group "Front" with its own Panel, so everything below is built
        // there, while the figures stay outside it.
        t = t.Group("Front").Add<Panel>();
        var names = t.UprightGroup("Names", -360, 28, uprightX: 0, uprightY: 144);
        names.Sprite("NamePlate", "Name_Plate", -88, 0, w: 212, tint: Paint.Curtain).BringForward(12)
            .Label("PartnerName", "Nell Abara", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1);
        // Plate and name of the second partner sit in a group of their own, so they can be shown
        // or hidden together without touching the first name.
        names.Group("CtrlStageInfo02")
            .Sprite("NamePlate2", "Name_Plate", 60, 44, w: 212, tint: Paint.Night).BringForward(12)
            .Label("PartnerName2", "Thandi Bell", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1);
        var troupeBoard = t.UprightGroup("Class", -384, 150, uprightX: 0, uprightY: 290).Group("CtrlStageInfo04");
        troupeBoard.Board("Team", w: 330, h: 148, isDark: true).BringForward(11);
        troupeBoard.Sprite("PartnerClassIcon", "Icon_Class01", -126, 32, w: 52, h: 52).BringForward(13);
        troupeBoard.Label("PartnerTeamName", "Kite Hill",
            Letters.BodyBold.WithColour(Paint.PaperWhite), -90, 32, align: TextAlign.Left).BringForward(13);
        troupeBoard.Ticket("BtnPartner", "Partners", TicketLook.Negative, 0, -32, isSmall: true)
            .Says(Words.LessonPartner).BringForward(13);
        // The closeness to the partner, with a lamp for each rank.
        names.Sprite("ClosePlate", "Plate_Night", 84, 0, w: 162, h: 44).BringForward(11);
        // The lamps stand at x 30, 55 and 80, on the left half of the plate, which reaches from 3
        // to 165. The percentage ends at 158 on the right.
        for (int lampNumber = 1; lampNumber <= 3; lampNumber++)
            names.Sprite($"PartnerIcon{lampNumber}", "Lamp_Master_0", 5 + lampNumber * 25, 0, w: 24, h: 25)
                .BringForward(12);
        names.Label("PartnerClose", "42%",
            Letters.BodyBold.WithColour(Paint.PaperWhite), 158, 0, align: TextAlign.Right).BringForward(12);

        var notebook = t.UprightGroup("Book", 176, 126, uprightX: 0, uprightY: -9, scale: 0.85f);
        // The notebook grows from 238 to 302 around its middle, so its top edge rises by half the
        // difference, 32. Title, hint and info button rise by the same amount to keep their
        // distance from that edge.
        const float uprightShift = (UprightBookHeight - BookHeight) / 2;
        LessonTemplates.AddNotebook(notebook, w: 744, h: BookHeight, ringCount: 14, uprightHeight: UprightBookHeight);
        notebook.Label("Title", "Knocking", Letters.Name.WithColour(Paint.Curtain), -332, 66, align: TextAlign.Left)
            .UprightBy(0, uprightShift).BringForward(14);
        notebook.Label("Hint", "One troupe in a row makes more steam.", Letters.Note, 280, 64,
            w: 230, align: TextAlign.Right).UprightBy(0, uprightShift).BringForward(14);
        notebook.RoundButton("BtnInfo", "Sg_Log", RoundLook.Paper, 314, 64, size: 48).UprightBy(0, uprightShift)
            .BringForward(14);
        for (int missionNumber = 1; missionNumber <= 3; missionNumber++)
        {
            // Wide rows stand at y 19, -26 and -71; upright ones at 45, -20 and -85, further apart
            // because the task goes below the name there.
            float y = 64 - missionNumber * 45, uprightY = 110 - missionNumber * 65;
            notebook.Sprite($"MissionIcon{missionNumber}", "Lamp_Mission_0", -314, y, w: 34, h: 36)
                .UprightAt(-314, uprightY)
                .BringForward(14);
            // In wide windows the name ends at -291 + 214 = -77, just before the task begins at
            // -72. In upright ones they are stacked, 14 above and 15 below the row's middle.
            notebook.Label($"MissionTitle{missionNumber}", "Full Steam", Letters.BodyBold, -291, y, w: 214,
                align: TextAlign.Left)
                .UprightAt(-286, uprightY + 14, w: 440).UprightScale(1.1f).BringForward(14);
            notebook.Label($"MissionText{missionNumber}", "Reach it, then finish the lesson.", Letters.Note, -72, y,
                w: 364, h: 44, TextAlign.Left).UprightAt(-286, uprightY - 15, w: 456, h: 26)
                .UprightScale(UprightNoteScale).BringForward(14);
            notebook.Label($"MissionDone{missionNumber}", "Done", Letters.BodyBold.WithColour(Paint.Good), 336, y,
                align: TextAlign.Right).UprightAt(336, uprightY).Says(Words.Ls_Done).BringForward(14);
            // Ends at the same point as the "Done" label of its row, so the two would cover each
            // other if both were shown.
            notebook.Label($"MissionPearls{missionNumber}", "+1",
                Letters.BodyBold.WithColour(Paint.Ink), 336, y, align: TextAlign.Right)
                .UprightAt(336, uprightY).BringForward(14).Sprite("Pearl", "Cn_Jewel", -40, 0, w: 28, h: 28);
            // Rules only separate rows. The first lies at 19 - 22 = -3, halfway to the row at -26;
            // below the third there is nothing to separate.
            bool isLastMission = missionNumber == 3;
            if (!isLastMission)
                notebook.Sprite($"Rule{missionNumber}", "White", 0, y - 22, w: 676, h: 2, LessonTemplates.RuleColour)
                    .UprightAt(0, uprightY - 32).BringForward(13);
        }

        // The flicking page starts switched off. Its paper and film are brought forward by 30 and
        // 31, ahead of the notebook's texts at 14, so they cover them while it is on.
        var flickedPage = notebook.Group("Flick").Off().Add<FlickingNotebook>()
            .Group("Page").Animate(LessonTemplates.PageMotion);
        const float sameWidth = 0;
        // Grows by twice the shift, to 196 + 64 = 260, exactly as much as the notebook, so the
        // margins around the paper stay the same.
        flickedPage.Sprite("Paper", "White", 0, -6, w: 704, h: 196, Paint.PaperWhite)
            .UprightSize(sameWidth, h: 196 + 2 * uprightShift).BringForward(30);
        flickedPage.Sprite("Film", "Film_Herring_01", 0, -6, w: 196, h: 196).BringForward(31);

        var buttons = t.UprightGroup("Go", 384, -126, uprightX: 0, uprightY: -414, scale: 1.4f);
        // There are two start tickets with the same word: one near the middle to stand alone, one
        // at 34 to pair with the small sweep ticket at -34. The price labels have different names
        // so that they can be told apart.
        AddStartButton(buttons, "BtnStart", "StartLp", TicketLook.Positive, Words.LessonStart, y: -4, isSmall: false);
        AddStartButton(buttons, "BtnStartBesideQuickRun", "Start2Lp",
            TicketLook.Positive, Words.LessonStart, y: 34, isSmall: false);
        AddStartButton(buttons, "BtnSweep", "SweepLp", TicketLook.Negative, Words.LessonSweep, y: -34, isSmall: true);
    }

    static void AddStartButton(TemplateMaker t, string name,
        string costName, TicketLook look, Words word, float y, bool isSmall)
    {
        var ticket = t.Ticket(name, "Start", look, 0, y, isSmall, w: 328).Says(word).BringForward(16);
        // Word, icon and price all hang on the ticket's "Ctrl_Btn", so they share one set of
        // coordinates. This relies on the child names "Ctrl_Btn" and "Label" that the ticket
        // gives.
        var buttonFace = ticket.FindChild("Ctrl_Btn");
        // The ticket's word and its price stand in the middle together.
        float costX = isSmall ? 38 : 20;
        const float roomForPrice = 38;
        // Moves the word relative to where the ticket put it, which frees the space to its right.
        // On a large ticket the icon then covers x 3 to 37 and the price is placed at 56.
        buttonFace.FindChild("Label").Object.Position -= new Vector3(roomForPrice, 0, 0);
        buttonFace.Sprite("Lp", "Cn_Lp", costX, 3, w: 34, h: 34).BringForward(20);
        buttonFace.Label(costName, "−6", Letters.BodyBold, costX + 36, 3).BringForward(20);
    }

    static void AddCast(TemplateMaker t)
    {
        t.Board("Paper", CastPaperWidth, CastPaperHeight).BringForward(18);
        // From here on t means the group "Units", so the carousel, its marks and its arrows are
        // all built below the CarouselFrame, while the paper stays outside.
        t = t.Group("Units").Add<CarouselFrame>(frame => frame.m_unlitDotColour = Colour.Parse("A87B3C"));
        t.Group("RingArea").AddTouchArea(CastPaperWidth, CastPaperHeight, depth: 0);
        // Clips the units 20 inside the paper at the left and right and 2 at the top and bottom,
        // so cards that slide out vanish before the paper's edge.
        t.ClippedGroup("Window", w: CastPaperWidth - 40, h: CastPaperHeight - 4).Group("Ring").Add<Carousel>()
            .BringForward(20);
        t.Group("Marks", 256, 71).UprightBy(16, 0).Sprite("PageMark", "Dot_1").BringForward(26);
        // The touch areas are 70 by 120, larger than the 44 by 62 arrows, which makes them easier
        // to hit.
        t.Sprite("ArrowL", "Arrow_L", -358, -8, w: 44, h: 62).BringForward(28).AddTouchArea(w: 70, h: 120);
        t.Sprite("ArrowR", "Arrow_R", 358, -8, w: 44, h: 62).BringForward(28).AddTouchArea(w: 70, h: 120);
    }
}
