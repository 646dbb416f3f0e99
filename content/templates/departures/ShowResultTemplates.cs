/*
 * Builds the dialogs that appear after a show: its result, the variant with votes, the camp's
 * card, the flyer of an extra show and the friend request. Write files each one under a path, and
 * the feature's component on the template's root goes with it. Result and vote both start from
 * AddPaper, which lays out the paper, the chests and the sums, and then add their own lines to
 * what it returns. The animations find their targets by child name, so the names given to groups
 * and pictures here must match those in the clips.
 */
using System.Numerics;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Departures;
using Quorel.Features.Digest;
using Quorel.Features.Friend;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringDigestMain.ID;

namespace Quorel.Content.Templates.Departures;

/// <summary>What a show has brought: a paper from row A, the camp's card, an extra show, and a new friend.</summary>
public sealed class ShowResultTemplates : ITemplates
{
    /// <summary>
    /// The camp's card uses this depth plus one, so its panel ranks above the papers' panels.
    /// </summary>
    const int PaperDepth = 22;

    /// <summary>The animation of a chest that opens, and of the reward that hops out.</summary>
    static readonly StateSet s_chestOpening = new("Drop", "Closed",
    [
        Clip("Closed", duration: 0, Hide("Open"), Hide("Found")),
        Clip("Change", 0.5f,
            Fade("Closed", At(0, Shown), At(0.1f, Shown), At(0.11f, Hidden)),
            Fade("Open", At(0, Hidden), At(0.1f, Hidden), At(0.11f, Shown), At(0.3f, Shown), At(0.45f, Hidden)),
            Fade("Found", At(0, Hidden), At(0.14f, Hidden), At(0.2f, Shown)),
            ChangeBy("Found", "Position",
                At(0.14f, new(0, -14)), At(0.3f, new(0, 16), Ease.Out), At(0.5f, 0, Ease.In))),
        Clip("After", duration: 0, Hide("Closed"), Hide("Open")),
    ]);

    /// <summary>
    /// The tracks only fit together through their times: the hand is back at its place at 0.8 and
    /// 1.0 seconds, exactly when the flyer is tilted furthest, which makes the two taps. ChangeBy
    /// adds to the resting value, so -1 on the scale of "Word" makes 1 - 1 = 0 and keeps it unseen
    /// until 0.5 seconds. Whoever moves one key must move its partners in the other tracks.
    /// </summary>
    static readonly StateSet s_cutinStates = new("Cutin", "Cutin_In",
    [
        Clip("Cutin_In", 1.4f,
            ChangeBy("Flyer", "Position", At(0, new(1200, 0)), At(0.5f, 0, Ease.Swing)),
            Rotate("Flyer",
                At(0.7f, 0), At(0.8f, -3, Ease.Out), At(0.9f, 0, Ease.In), At(1, -3, Ease.Out), At(1.1f, 0, Ease.In)),
            ChangeBy("Hand", "Position",
                At(0, new(1200, 0)), At(0.5f, 0, Ease.Swing), At(0.7f, new(34, 0), Ease.Out), At(0.8f, 0, Ease.In),
                At(0.9f, new(34, 0), Ease.Out), At(1, 0, Ease.In), At(1.4f, new(700, -20), Ease.In)),
            ChangeBy("Word", "Scale", At(0, new Vector3(-1)), At(0.5f, new Vector3(-1)), At(0.75f, 0, Ease.Swing))),
    ]);

    public void Write(TemplateBook templates)
    {
        // With y at -64, the two lines stand at -64 and -89, below the total at -22 and above the
        // paper's lower edge at -116.
        templates.Add(DigestMain.ResultPath,
            static t => AddInfoLines(AddPaper<DigestMainResultMain>(t), count: 2, y: -64));
        templates.Add(DigestMain.VotePath, WriteVote);
        templates.Add(DigestMain.CampPath, AddCampResult);
        templates.Add(DigestMain.CutinPath, WriteCutIn);
        templates.Add(FriendDialogConfirm.Path, WriteFriendRequest);
    }

    static void WriteVote(TemplateMaker t)
    {
        // The extra 24 move the paper's lower edge from -116 to -140; without them the line at
        // -114 would lie across the edge. The component must derive from DigestMainResultMain, as
        // AddPaper demands.
        var paper = AddPaper<DigestMainResultYell>(t, extraHeight: 24);
        AddTotal(paper.Group("Votes", -456, -72));
        AddInfoLines(paper, count: 1, y: -114, uprightRise: 7);
    }

    static void WriteCutIn(TemplateMaker t)
    {
        // A hand pushes the flyer of an extra show over the result.
        t.Add<DigestMainEvCutin>().UprightInColumn(0, 0, columnSize: ShowTemplates.UprightViewSize);
        // The flyer lies above what the show has brought, between the faces of the lead and the third actor. In
        // upright windows it has all the height for itself.
        const float flyerScale = 0.56f;
        // The upright scale is divided by flyerScale to cancel the one set below: 0.56 × (1.8 /
        // 0.56) = 1.8.
        var place = t.Group("Place", 89, 101).UprightAt(0, 301).UprightScale(1.8f / flyerScale);
        place.Object.Scale = new(flyerScale, flyerScale, 1);
        var cutin = place.Group("CtrlCutin").Animate(s_cutinStates);
        var playFlyer = cutin.Group("Flyer", 0, 30);
        playFlyer.Sprite("Paper", "Panel", 0, 0, w: 300, h: 380);
        playFlyer.Picture("Flyer", w: 284, h: 280, x: 0, y: 42).Add<ActingFlyer>().BringForward(2);
        playFlyer.Label("Name", "One More Door", Letters.Name, 0, -140, w: 270, h: 64).BringForward(2);
        // Hester's hand pushes the flyer, and taps on it twice.
        var hand = cutin.Group("Hand", 250, 20);
        hand.Sprite("Sleeve", "White", 360, 0, w: 500, h: 60, Engine.Drawing.Colour.Parse("2C4A7E")).BringForward(6);
        hand.Sprite("Pointer", "Dg_Pointer").BringForward(7);
        cutin.Sprite("Word", "Belt_Show", 0, 216, w: 460).UprightAt(0, -190).BringForward(4)
            .Label("Text", "Event show", Letters.Title with { Size = 34 }, 0, 6).Says(Words.Dgm_EvCutin01);
    }

    static void WriteFriendRequest(TemplateMaker t)
    {
        t.Add<FriendDialogConfirm>();
        t.Label("Text", "This guest helped you tonight.\nSend a friend request?",
            Letters.Question, 0, 100, w: 520, h: 70);
        var card = t.Sprite("Card", "Inset", 0, -6, w: 500, h: 128).Add<AppSceneFriend.CardInfo>();
        card.Group("LinkIcon", -176, 2);
        card.Label("Name", "Odile", Letters.Name, -100, 30, align: TextAlign.Left).BringForward(2);
        card.Label("Rank", "Rank 12", Letters.BodyBold, -100, -2, align: TextAlign.Left).BringForward(2);
        card.Label("Time", "5 h ago", Letters.Note, -100, -32, align: TextAlign.Left).BringForward(2);
    }

    /// <param name="extraHeight">How much higher the paper is to have room for another sum. In upright windows it is
    /// always high enough.</param>
    static TemplateMaker AddPaper<T>(TemplateMaker t, float extraHeight = 0) where T : DigestMainResultMain, new()
    {
        t.Add<T>().Add<Panel>(panel => panel.Depth = PaperDepth)
            .UprightInColumn(0, 0, columnSize: ShowTemplates.UprightViewSize);
        // In upright windows the centre is at -132 - 277 = -409, and the paper reaches 420 / 2 ×
        // 1.9 = 399 above it, so its upper edge is at -10. A change of height or scale needs a new
        // offset to keep that edge.
        var paper = t.Group("Result", 0, -132).UprightBy(0, -277, scale: 1.9f)
            .Animate(Moves.CreateInOut("Paper", enterDuration: 0.3f, leaveDuration: 0.16f, y: -420), firstState: "In");
        // Moving the board down by half of the extra height keeps its upper edge at 116, so the
        // paper only grows downwards. The upright offset takes this back, since the size there is
        // fixed.
        paper.Board("Paper", w: 1008, h: 232 + extraHeight, x: 0, y: -extraHeight / 2).UprightBy(0, extraHeight / 2)
            .UprightSize(w: 540, h: 420);
        // Six dashes make a dotted divider: a column at the left of the chests in wide windows,
        // and in upright ones a row from -200 to 200 between the sums and the chests.
        for (int lineIndex = 0; lineIndex < 6; lineIndex++)
            paper.Sprite($"Line{lineIndex}", "White", -40, 78 - lineIndex * 31, w: 2, h: 18, Paint.PaperShade)
                .UprightAt(lineIndex * 80 - 200, -70, w: 36, h: 2).BringForward(2);
        var items = paper.Group("Items", 30, -4).UprightAt(-180, -126).Add<DigestMainResultItem>();
        for (int i = 0; i < ShowResult.MaxChests; i++)
        {
            // The outer group has the component and the place in the row, and the inner one is
            // animated. Its children must be called "Closed", "Open" and "Found", as the clips of
            // s_chestOpening look for them.
            var chest = items.Group($"DropItem{i + 1}", i * 98).Add<DigestMainResultItem.DropItem>().Group("Drop")
                .Animate(s_chestOpening);
            chest.Sprite("Closed", "Chest_0").BringForward(2);
            chest.Sprite("Open", "Chest_1", 0, 13).BringForward(3);
            var foundThing = chest.Group("Found");
            foundThing.Sprite("Frame", "Inset", 0, 10, w: 90, h: 90).BringForward(2);
            foundThing.Picture("Icon", w: 74, h: 74, x: 0, y: 10).BringForward(4);
            foundThing.Label("Num", "×1", Letters.BodyBold, 0, -54).BringForward(4);
        }
        // In upright windows the sums stand above the things that were found.
        var sums = paper.GrowUpright(1.15f, x: 305, y: 75);
        sums.Label("Applause", "Applause", Letters.Secondary, -456, 50, align: TextAlign.Left).Says(Words.Dgm_Applause)
            .BringForward(2);
        sums.Label("GaugePercent", "100%", Letters.BodyBold, -74, 50, align: TextAlign.Right).BringForward(2);
        // A width of 382 around -265 gives ends at -456 and -74, in line with the outer edges of
        // the two labels above.
        var gauge = sums.Gauge("GaugeSlot", GaugeOf.Gold, w: 382, filledShare: 1, x: -265, y: 26).BringForward(2);
        // The gauge's moving part is created as "Fill" and renamed here. If there is no such
        // child, this line throws.
        gauge.Object.FindChild("Fill")!.Name = "Gauge";
        AddTotal(sums.Group("Total", -456, -22));
        // Callers get the group of sums, not the whole paper, so whatever they add grows and moves
        // with the sums in upright windows.
        return sums;
    }

    /// <summary>
    /// Numbers the lines from "Info1" and puts each 25 below the last.
    /// </summary>
    static void AddInfoLines(TemplateMaker paper, int count, float y, float uprightRise = 0)
    {
        for (int i = 0; i < count; i++)
            paper.Label($"Info{i + 1}", "Your guest Odile gave 10 posies", Letters.BodyBold, -456, y - i * 25, w: 386,
                align: TextAlign.Left).UprightBy(0, uprightRise).BringForward(2);
    }

    /// <summary>
    /// Used for the total and for the votes. The child names are the same both times, so each call
    /// needs a group of its own.
    /// </summary>
    static void AddTotal(TemplateMaker t)
    {
        t.Add<DigestMainResultPoint>();
        // The three pictures have the same place and size and cover each other unless only one is
        // shown.
        t.Sprite("Coin", "IconCoin", 22, 0, w: 46, h: 46).BringForward(2);
        t.Sprite("Points", "IconPt", 22, 0, w: 46, h: 46).BringForward(2);
        t.Picture("ImgEvItem", w: 46, h: 46, x: 22, y: 0).BringForward(2);
        t.Label("Total", "249,360", Letters.Name with { Size = 38 }, 58, 0, align: TextAlign.Left).BringForward(2);
        // Right-aligned at 382 in a group at -456, this ends at -74, flush with the gauge of the
        // sums.
        t.Label("Won", "+1,060", Letters.Name.WithColour(Paint.Good), 382, 6, align: TextAlign.Right).BringForward(2);
        t.Label("Kind", "Coins", Letters.Note, 382, -16, align: TextAlign.Right).BringForward(2);
    }

    static void AddCampResult(TemplateMaker t)
    {
        t.Add<DigestMainCampResult>().Add<Panel>(panel => panel.Depth = PaperDepth + 1)
            .UprightInColumn(0, 0, columnSize: ShowTemplates.UprightViewSize);
        // Enters as the papers do. In upright windows its centre is at -181 and its upper edge 118
        // × 1.45 = 171 higher, at -10 like theirs.
        var resultGroup = t.Group("Animator", 0, -132).UprightBy(0, -49, scale: 1.45f)
            .Animate(Moves.CreateInOut("Paper", enterDuration: 0.3f, leaveDuration: 0.16f, y: -420), firstState: "In");
        // The banner hangs over the paper's upper edge, on which all six actors stand.
        resultGroup.Board("Paper", w: 1008, h: 232).UprightSize(w: 760, h: 236);
        const float cardScale = 1.3f;
        // The upright values undo the shift and the enlargement: the card is centred there, at 1.3
        // / 1.3 = 1.
        var card = resultGroup.Group("Card", 28, 10).UprightBy(-28, -10, scale: 1 / cardScale);
        card.Object.Scale = new(cardScale, cardScale, 1);
        card.Group("LinkIcon", -270, -16);
        var level = card.Group("Level", 60, 24).Add<DigestMainCampResultCtrlModeItemLevel>();
        level.Label("LevelNum", "Lv 5/10", Letters.Name, -220, 16, align: TextAlign.Left).BringForward(2);
        // FindChild comes last because the rename is meant for the moving part, while BringForward
        // is for the whole gauge.
        level.Gauge("Bar", GaugeOf.Exp, w: 440, filledShare: 0.4f, x: 0, y: -12).BringForward(2)
            .FindChild("Fill").Object.Name = "Gauge";
        level.Label("Next", "To the next level: 120", Letters.Note, 220, 16, align: TextAlign.Right).BringForward(2);
        // Level and skill both have a label "Next", so each stays in its own group with its own
        // component.
        var skill = card.Group("Skill", 60, -60).Add<DigestMainCampResultCtrlModeItemSkill>();
        skill.Label("SkillNum", "Lv 2", Letters.Name, -220, 0, align: TextAlign.Left).BringForward(2);
        skill.Sprite("Arrow", "Arrow_R", -70, 0, w: 20, h: 28).BringForward(2);
        skill.Label("LvNumAfter", "3", Letters.Name.WithColour(Paint.Good), -42, 0, align: TextAlign.Left)
            .BringForward(2);
        skill.Label("Next", "Shows to go: 4", Letters.Note, 220, 0, align: TextAlign.Right).BringForward(2);
    }
}
