/*
 * Builds the missions page, its rows and dialogs, and the beginner's board with nine panels, and
 * registers them under the paths of their screens. WritePage makes one list per challenge type,
 * whose rows come from WriteMission; WriteBoard leaves nine empty places, and WritePanel makes a
 * panel of the size that fits them. AddProgress and AddReward build the parts that several
 * templates share, and their object names are relied on in lookups. CreateFlip makes the turning
 * animation of panel and board, which finds the front and back by name, so those names and the
 * templates have to agree.
 */
using System.Numerics;
using Quorel.Content.Templates.Chrome;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Mission;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using ChallengeType = Quorel.Features.Mission.AppSceneChallenge.ChallengeType;
using RookieWords = Quorel.Text.FixedStringAppStringRookie.ID;
using Words = Quorel.Text.FixedStringAppStringChallenge.ID;

namespace Quorel.Content.Templates.Mission;

/// <summary>The page of the missions, and what stands in their dialogs.</summary>
public sealed class ChallengeTemplates : ITemplates
{
    /// <summary>
    /// The lists and the rows of WriteMission both use these sizes. UprightRowHeight goes to
    /// GuidedRows and to SizeLikeGuidedRow alike, as a row of another height than its list expects
    /// would overlap its neighbours or leave gaps.
    /// </summary>
    const float RowWidth = 700, RowHeight = 88, UprightRowHeight = 124;

    /// <summary>
    /// The scale of the beginner's board with its nine missions in upright windows; the letters on it keep their size.
    /// </summary>
    const float UprightBoardScale = 0.87f;

    /// <summary>A mission's panel lifts, waits and turns over.</summary>
    static readonly StateSet s_panelFlip = CreateFlip("RookiePanel", "Piece",
        turnStart: 0.15f, turnEnd: 0.35f, duration: 0.5f);

    /// <summary>The whole board lifts, waits and turns over, more slowly than a panel.</summary>
    static readonly StateSet s_boardFlip = CreateFlip("RookieBoard", "Back",
        turnStart: 0.5f, turnEnd: 1.3f, duration: 1.6f);

    public void Write(TemplateBook templates)
    {
        templates.Add(ChallengeMain.Path, WritePage);
        templates.Add(ChallengeRookieMain.Path, WriteBoard);
        templates.Add(ChallengeRookiePanelMain.Path, WritePanel);
        templates.Add(ChallengeItemMain.Path, WriteMission);
        templates.Add(ChallengeDialogInfo.Path, WriteMissionInfo);
        templates.Add(UIDialogReceiveMany.Path, WriteReceivedRewards);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<ChallengeMain>();
        t.Guide("Things to do. I've put\nthe pleasant ones first.");
        var tabs = t.Edge(UIAnchor.Side.Top, -98, -106).UprightAt(-60, -106)
            .TabStrip<ChallengeTab>("Tab", 0, 0, w: 152, "Daily", "Weekly", "Limited").Animate(Moves.FromTop);
        // The order has to match that of the tabs above, since the text at index i goes to the tab
        // numbered i + 1.
        Words[] tabWords = [Words.Ch_TabR_Daily, Words.Ch_TabR_Weekly, Words.Ch_TabR_Limit];
        for (int i = 0; i < tabWords.Length; i++) tabs.FindChild($"Tab{i + 1}").Says(tabWords[i]);
        var sheet = t.Sheet("Window", w: 736, x: 176, top: 130, bottom: 186, endsBelowLastRow: true)
            .Add<ChallengeWindow>();
        // Runs over the enum values from Daily up to, but not including, Max, so a type added
        // between them gets a list without a change here. It would still need a tab and a text
        // above.
        for (var challengeType = ChallengeType.Daily; challengeType < ChallengeType.Max; challengeType++)
        {
            // A for loop has a single challengeType for all its rounds, and the lambda reads it
            // when it runs. It therefore has to run within its own round; after the loop it would
            // store Max in every list.
            var list = sheet.List($"ScrollViews{(int)challengeType + 1}", RowWidth, 322, RowWidth, RowHeight, x: 166)
                .StretchToFooter(top: 138, bottom: 196).GuidedRows(UprightRowHeight)
                .Add<ChallengeScrollView>(list => list.m_type = challengeType);
            // All lists share one place, so only the daily one starts switched on.
            if (challengeType > ChallengeType.Daily) list.Off();
        }
        var timeLimit = t.Edge(UIAnchor.Side.Top, 464, -106).UprightAt(406, -56)
            .Sprite("LimitInfo", "Plate_Night", w: 168, h: 36).Add<ChallengeLimit>();
        timeLimit.Label("Label", "Until 24 Dec, 20:00", Letters.Note.WithColour(Paint.Lamp), 0, 1);
        var footBar = t.Edge(UIAnchor.Side.Bottom, 0, 142).Group("Info").Add<ChallengeInfo>().Animate(Moves.FromBottom);
        footBar.Sprite("Plate", "Plate_Night", 24, 0, w: 432, h: 56).UprightAt(38, 0, w: 360);
        footBar.Label("LabelListNum", "Done 3/5",
            Letters.BodyBold.WithColour(Paint.Lamp), -176, 1, align: TextAlign.Left).UprightAt(-126, 1);
        footBar.Label("LabelMain", "New ones every day, like bread.",
            Letters.Note.WithColour(Paint.Paper), -66, 1, w: 296, h: 44, TextAlign.Left).UprightAt(-6, 1, w: 214);
        footBar.Ticket("Receive", "Receive All", TicketLook.Positive, x: 412).UprightAt(360, 0)
            .Says(Words.Ch_AllReceive);
    }

    static void WriteMission(TemplateMaker t)
    {
        t.Add<ChallengeItemMain>().ListItem(RowWidth, RowHeight);
        var row = t.Sprite("Row", "Row_0", w: RowWidth - 8, h: RowHeight - 8).AddTouchArea().Add<RowPressMotion>();
        t.SizeLikeGuidedRow(row, UprightRowHeight);
        row.Label("LabelMain", "Play one show", Letters.BodyBold, -330, 17, w: 310, align: TextAlign.Left)
            .UprightAt(-284, 36, w: 384);
        // Gauge and number sit in a group of their own, so one UprightAt shifts both by (46, -4)
        // and keeps their distance.
        AddProgress(row.Group("Way").UprightAt(46, -4), w: 190, x: -235, y: -16);
        // The rewards stand at x 26 and 100. In upright windows their groups shift them by -10 and
        // -20, to 16 and 80, which also brings them closer together, from 74 to 64.
        for (int rewardIndex = 0; rewardIndex < 2; rewardIndex++)
            AddReward(row.Group($"Gift{rewardIndex + 1}")
                .UprightAt(-10 - rewardIndex * 10, -14), $"Reward{rewardIndex + 1}",
                26 + rewardIndex * 74, 11, size: 42, countY: -23);
        // This button, the details button and the stamp share one place in both layouts, so only
        // one of them can sensibly show at a time. The sound is set apart from the look: the
        // button looks Negative but sounds Positive.
        row.Ticket("BtnReceive", "Receive", TicketLook.Negative, 244, 1, isSmall: true, w: 168).UprightAt(200, 1)
            .Says(Words.Ch_Receive).SetSound(CommonButton.Type.Positive);
        row.Ticket("BtnInfo", "Details", TicketLook.Middle, 244, 1, isSmall: true, w: 168).UprightAt(200, 1)
            .Says(Words.Ch_Details);
        row.Badge("Stamp", BadgeOf.Clear, 244, 1).UprightAt(200, 1);
    }

    static void WriteMissionInfo(TemplateMaker t)
    {
        t.Add<ChallengeDialogInfo>();
        t.Label("LabelMain", "Play one show", Letters.Name, 0, 112, w: 580, h: 66);
        AddProgress(t, w: 300, x: -40, y: 58);
        t.Sprite("Inset", "Inset", 0, -30, w: 580, h: 112);
        // Two cells of 284 make 568, which fits in the inset of 580. The grid arranges the cells,
        // and the contents lie in "Place" below each cell, so their own offsets stay independent
        // of the grid.
        var grid = t.Group("Grid", 0, -30)
            .Add<Grid>(grid =>
            {
                grid.CellWidth = 284;
                grid.CellHeight = 100;
                grid.PerLine = 2;
                grid.Pivot = Pivot.Centre;
            });
        for (int rewardIndex = 0; rewardIndex < 2; rewardIndex++)
        {
            var rewardPlace = grid.Group($"Reward{rewardIndex + 1}").Group("Place");
            rewardPlace.Picture("Texture", w: 64, h: 64, x: -98);
            rewardPlace.Label("Name", "Cheese Roll", Letters.BodyBold, -54, 18, align: TextAlign.Left)
                .MaxWidth(190);
            rewardPlace.Label("Label", "×2", Letters.Secondary, -54, -6, align: TextAlign.Left);
            rewardPlace.Label("LimitLabel", "Until 24 Dec, 20:00",
                Letters.Note.WithColour(Paint.Curtain), -54, -30, align: TextAlign.Left);
        }
    }

    static void WriteReceivedRewards(TemplateMaker t)
    {
        t.Add<UIDialogReceiveMany>();
        t.Label("Label", "All of it is in Presents now.", Letters.Body, 0, 122);
        // This label covers about the same area as the grid, 560 by 190 against 520 by 184, and
        // starts empty.
        t.Label("Sums", "", Letters.BodyBold, 0, 10, w: 560, h: 190);
        var grid = t.Group("Grid", 0, 18)
            .Add<Grid>(grid =>
            {
                grid.CellWidth = 104;
                grid.CellHeight = 92;
                grid.PerLine = 5;
                grid.Pivot = Pivot.Centre;
            });
        // Ten rewards at five per line fill two lines. The insets of 96 by 86 in cells of 104 by
        // 92 leave gaps of 8 and 6.
        for (int rewardIndex = 0; rewardIndex < 10; rewardIndex++)
        {
            var rewardPlace = grid.Group($"Reward{rewardIndex + 1}").Group("Place");
            rewardPlace.Sprite("Inset", "Inset", w: 96, h: 86);
            rewardPlace.Picture("Texture", w: 50, h: 50, y: 12);
            rewardPlace.Label("Label", "×60", Letters.NoteBold, 0, -28);
        }
    }

    static void WriteBoard(TemplateMaker t)
    {
        // The distances are the panel's size of 236 by 140 plus gaps of 8 and 6. Nine panels thus
        // span 2 * 244 + 236 = 724 by 2 * 146 + 140 = 432, the size of "Whole".
        const float columnDistance = 244, lineDistance = 146;
        t.Add<ChallengeRookieMain>();
        t.Guide("Nine small things.\nThen you're one of us.", x: 166);
        var countPlate = t.Edge(UIAnchor.Side.TopLeft, 76, -104).UprightAt(550, -190)
            .Sprite("Count", "Plate_Night", w: 112, h: 44).BringForward(12);
        countPlate.Label("Done", "7 of 9", Letters.Name.WithColour(Paint.Lamp), 0, 1).Says(RookieWords.Rk_Done);
        // "Place" carries the upright scale, "Board" the entrance move and "Turn" the flip. They
        // are separate objects because the flip adds to the scale of its parts and counts on that
        // being 1.
        var wall = t.Group("Place", 166, 20).UprightAt(166, 0).UprightScale(UprightBoardScale).Group("Board")
            .Add<CommonAnimatorObject>().Animate(Moves.FromRight);
        // The board closes a hole in the wall, in which the crab stands, and which hides the guide's legs.
        wall.Sprite("Hole", "Inset", w: 736, h: 444, tint: Paint.Night);
        // The flip looks for children named "Front" and "Back" and changes their scale only. The
        // crab is a third child, so it keeps its width while both sides are narrow, around 0.9
        // seconds into the turn.
        var board = wall.Group("Turn").Animate(s_boardFlip);
        // The crab that pushes is only seen while the board stands on edge.
        var pusher = board.Picture("PushingCrab", w: 320, h: 400, x: 10, y: -20, ChallengeRookieMain.CrabPictures[0]);
        // He holds a sign that says how heavy the board is.
        pusher.Sprite("Sign", "Inset", 75, 54, w: 82, h: 48).Rotate(4).Label("Heavy", "HEAVY", Letters.NoteBold)
            .UprightScale(1 / UprightBoardScale).Says(RookieWords.Rk_Heavy);
        var frontSide = board.Group("Front");
        frontSide.Sprite("Wood", "Wood_Frame", w: 748, h: 456);
        frontSide.Sprite("Whole", "Ch_RookPanel_All", w: 724, h: 432);
        for (int thingIndex = 0; thingIndex < 9; thingIndex++)
        {
            int column = thingIndex % 3, line = thingIndex / 3;
            frontSide.Group($"LinkItem{thingIndex + 1}", (column - 1) * columnDistance, (1 - line) * lineDistance);
        }
        var backSide = board.Group("Back");
        backSide.Sprite("Wood", "Wood_Frame", w: 748, h: 456);
        // Three panels of 236 by 140 side by side and three above each other make 708 by 420, so
        // this picture has the size of the nine pieces without gaps.
        backSide.Picture("Panel", w: 708, h: 420);
        backSide.Sprite("Seat", "It_Chair", 0, -152, w: 130, h: 130);
        backSide.Picture("SleepingCrab", w: 148, h: 185, x: 322, y: -127, ChallengeRookieMain.CrabPictures[1])
            .Rotate(8);
        // Hangs on the page and not on the board, so neither the upright scale nor the flip
        // affects it. At 4000 by 4000 it covers far more than the board; it starts switched off.
        t.Group("TouchScreen").AddTouchArea(w: 4000, h: 4000, depth: 30).Off();
    }

    static void WritePanel(TemplateMaker t)
    {
        // The flip moves this object and scales its children "Front" and "Piece", so both names
        // have to stay as CreateFlip got them.
        t.Add<ChallengeRookiePanelMain>().Animate(s_panelFlip);
        var frontSide = t.Sprite("Front", "Ch_RookPanel_Back").AddTouchArea().Add<RowPressMotion>();
        frontSide.Label("Name", "Lights Up", Letters.BodyBold, -102, 44, align: TextAlign.Left).UprightAt(-108, 45)
            .UprightScale(1 / UprightBoardScale);
        frontSide.Label("LabelDetail", "Play 3 shows.", Letters.Note, -102, 18, w: 204, align: TextAlign.Left)
            .UprightAt(-108, 17, w: 194).UprightScale(1 / UprightBoardScale);
        var progress = frontSide.Group("Count", 0, -7);
        // AddProgress isn't used here, as the parts carry other names, "SpriteGauge" and
        // "LabelNum", and the number has to be scaled against the board.
        progress.Gauge("Slot", GaugeOf.Exp, w: 76, filledShare: 0.6f, x: -64, isSmall: true).Object
            .FindChild("Fill")!.Name = "SpriteGauge";
        progress.Label("LabelNum", "3/5", Letters.Note, -18, 0, align: TextAlign.Left)
            .UprightScale(1 / UprightBoardScale);
        // The label is reached by its path inside the button, to undo the board's scale for it
        // alone and to give it smaller letters that fit a button 140 wide.
        frontSide.Ticket("Go", "Departures", TicketLook.Negative, -34, -42, isSmall: true, w: 140)
            .FindChild("Ctrl_Btn/Label").UprightScale(1 / UprightBoardScale)
            .Set<Label>(static label => label.FontSize = 17);
        AddReward(frontSide, "Reward", 72, -16, size: 46, countY: -52);
        // AddReward knows nothing of the board's scale, so the count is scaled back afterwards.
        // The path depends on the objects "Place" and "Label" that AddReward creates.
        frontSide.FindChild("Reward/Place/Label").UprightScale(1 / UprightBoardScale);
        var backSide = t.Group("Piece");
        backSide.Sprite("SpriteFront", "Ch_RookPanel_01", w: 236, h: 140); // a ninth of the board's picture
        var plate = backSide.Sprite("Plate", "Plate_Night", -28, -46, w: 164, h: 30);
        plate.Label("Caption", "Lights Up", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1)
            .UprightScale(1 / UprightBoardScale);
        t.BringForward(4);
    }

    /// <summary>
    /// Adds a gauge and, 12 to the right of its end, the number. In a mission's row the gauge ends
    /// at -235 + 95 = -140, so the number starts at -128. The renaming of "Fill" means that later
    /// lookups need "GaugeSprite".
    /// </summary>
    static void AddProgress(TemplateMaker t, float w, float x, float y)
    {
        t.Gauge("Back", GaugeOf.Lp, w, filledShare: 0.6f, x, y, isSmall: true).Object
            .FindChild("Fill")!.Name = "GaugeSprite";
        t.Label("GaugeLabel", "3/5", Letters.Secondary, x + w / 2 + 12, y, align: TextAlign.Left);
    }

    /// <summary>
    /// Only x goes to the group; y and countY are both measured from the group's own height. With y
    /// 11 and countY -23 the count lies 34 below the middle of the picture, so moving a reward up
    /// or down means changing both.
    /// </summary>
    static void AddReward(TemplateMaker t, string name, float x, float y, float size, float countY)
    {
        var rewardPlace = t.Group(name, x).Group("Place");
        rewardPlace.Picture("Texture", size, size, y: y);
        rewardPlace.Label("Label", "×2", Letters.NoteBold, 0, countY);
    }

    /// <summary>Makes the states of a thing with a front and a back, of which one is seen at a time.</summary>
    static StateSet CreateFlip(string name, string backPart, float turnStart, float turnEnd, float duration)
    {
        const string frontPart = "Front";
        // The sides swap at the middle of the turn: at 0.25 seconds for a panel, from (0.15 +
        // 0.35) / 2, and at 0.9 for the board.
        float halfTurnTime = (turnStart + turnEnd) / 2;
        // Halfway, the thing is seen from its edge, where it has no width.
        ClipValue halfTurnScale = new Vector3(-1, 0, 0);
        // The values are changes added to a part's own scale: 0 leaves it as it is, and -1 takes a
        // width of 1 to nothing. A part scaled to 0.87 would end at -0.13, a mirrored sliver, so
        // both parts need a width scale of 1. "On" hides the back and "Off" the front. "Turn" ends
        // with the front gone, the back at full width and the height back at 0, which is just what
        // "Off" shows, so going on to "Off" causes no jump.
        return new(name, "On",
        [
            Clip("On", duration: 0, ChangeBy(backPart, "Scale", At(0, halfTurnScale))),
            Clip("Off", duration: 0, ChangeBy(frontPart, "Scale", At(0, halfTurnScale))),
            Clip("Turn", duration,
                ChangeBy(frontPart, "Scale", At(0, 0), At(turnStart, 0), At(halfTurnTime, halfTurnScale, Ease.In)),
                ChangeBy(backPart, "Scale",
                    At(0, halfTurnScale), At(halfTurnTime, halfTurnScale), At(turnEnd, 0, Ease.Out)),
                ChangeBy(Self, "Position.Y",
                    At(0, 0), At(turnStart, 8, Ease.Out), At(turnEnd, 8), At(duration, 0, Ease.Swing))),
        ]);
    }
}
