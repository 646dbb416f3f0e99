/*
 * Builds the templates of a running lesson: the place with its scenery, the page with its gauges,
 * notebook, balloon and banners, and the dialog parts for the menu, the log and the missions.
 * Write registers them, and WritePage leaves its larger parts to AddHeader, AddMemo, AddFlags and
 * AddRival. The static state sets hold the motions that these methods attach, usually to a group
 * inside the one that holds the place. The results page uses the same notebook, closeness gauge
 * and figure scale, so a change to those shows there as well.
 */
using System.Numerics;
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Content.Templates.Figures;
using Quorel.Content.Templates.Start;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Lesson;
using Quorel.Rules;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.People;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Content.Templates.Lesson;

/// <summary>A lesson: the actor at the left, the notebook at the right, steam and gauges above.</summary>
public sealed class LessonTemplates : ITemplates
{
    /// <summary>
    /// The results page multiplies by this too, and HalfFigureHeight is derived from it, so the
    /// actors' size and their placing change together.
    /// </summary>
    internal const float FigureScale = 0.86f;

    /// <summary>How far an actor's middle is above the figure's lower edge, by which figures are placed.</summary>
    internal const float HalfFigureHeight = LivingFigure.Height / 2 * FigureScale;

    internal static readonly Colour RuleColour = Colour.Parse("D9CFE8");

    static readonly StateSet s_bannerStates =
        Moves.CreateInOut("Banner", enterDuration: 0.26f, leaveDuration: 0.16f, x: -900);

    /// <summary>The notebook's page lifts, and a new one lies there.</summary>
    internal static readonly StateSet PageMotion = new("Page", "Base",
    [
        Clip("Base", duration: 0),
        Clip("Turn", 0.24f, ChangeBy(Self, "Scale.Y", At(0, 0), At(0.12f, -0.06f, Ease.Out), At(0.24f, 0, Ease.Swing))),
    ]);

    /// <summary>The notebook comes from the right. In the end it shuts towards its rings and is taken away.</summary>
    static readonly StateSet s_memoStates = new("Memo", "On", [.. Moves.FromRight.Clips.Select(static clip =>
        clip.Name != "Out"
            ? clip
            : Clip("Out", 0.4f,
                ChangeBy(Self, "Scale.Y", At(0, 0), At(0.16f, -FoldedShare, Ease.In)),
                ChangeBy(Self, "Position.Y",
                    At(0, 0), At(0.16f, RingsHeight * FoldedShare, Ease.In),
                    At(0.24f, RingsHeight * FoldedShare), At(0.4f, RingsHeight * 2, Ease.In)),
                Fade(Self, At(0, Shown), At(0.24f, Shown), At(0.4f, Hidden))))]);

    /// <summary>How much of the notebook's height is folded up when it leaves.</summary>
    const float FoldedShare = 0.92f;

    /// <summary>How high the notebook's rings are above its middle.</summary>
    const float RingsHeight = 228;

    /// <summary>A line of the notebook appears with a small push.</summary>
    static readonly StateSet s_memoLineStates = new("Line", "On",
    [
        Clip("On", duration: 0),
        Clip("In", 0.16f,
            ChangeBy(Self, "Position.X", At(0, -14), At(0.16f, 0, Ease.Out)),
            Fade(Self, At(0, Hidden), At(0.1f, Shown))),
    ]);

    /// <summary>The lamps of the steam gauge pulse while the steam is full.</summary>
    static readonly StateSet s_fullSteamStates = new("FullSteam", "Color_Base",
    [
        Clip("Color_Base", duration: 0),
        Sway("Scale", 0.5f, new Vector3(0.08f), name: "Color_Loop"),
    ]);

    /// <summary>A lamp or a heart grows for a moment when it is lit.</summary>
    static readonly StateSet s_markStates = new("Mark", "On",
    [
        Clip("On", duration: 0),
        Clip("Mark_Reaction", 0.3f,
            ChangeBy(Self, "Scale", At(0, 0), At(0.1f, new Vector3(0.6f), Ease.Out), At(0.3f, 0, Ease.In))),
    ]);

    /// <summary>The hint that asks for a tap shakes again and again.</summary>
    static readonly StateSet s_hintStates = new("Hint", "On",
    [
        Clip("On", duration: 0),
        Loop("Loop", 0.5f,
            ChangeBy(Self, "Position.X",
                At(0, 0), At(0.06f, -4), At(0.14f, 4), At(0.22f, -3), At(0.3f, 2), At(0.36f, 0)),
            ChangeBy(Self, "Position.Y", At(0, 0), At(0.18f, 5, Ease.Out), At(0.36f, 0, Ease.In))),
    ]);

    /// <summary>Steam rises to the actors' knees, and then stays at their ankles.</summary>
    static readonly StateSet s_risingSteamStates = new("Cutin", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Cutin_InOut", 1.5f,
            ChangeBy(Self, "Position.Y",
                At(0, -160), At(0.3f, -160), At(0.7f, 6, Ease.Out), At(1.5f, -34, Ease.InOut))),
        Loop("On", 6,
            ChangeBy(Self, "Position.Y", At(0, -34)),
            ChangeBy(Self, "Position.X",
                At(0, 0), At(1.5f, 50, Ease.InOut), At(4.5f, -50, Ease.InOut), At(6, 0, Ease.InOut))),
        Clip("Out", 0.6f,
            ChangeBy(Self, "Position.Y", At(0, -34), At(0.6f, -160, Ease.In)),
            Fade(Self, At(0, Shown), At(0.6f, Hidden, Ease.In))),
    ]);

    /// <summary>The strip that announces an event stays until the player taps.</summary>
    static readonly StateSet s_eventStates = new("EventCutin", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Cutin_In", 0.3f, SlideAcross(At(0, -2000), At(0.3f, 0, Ease.Out)), TiltStrip),
        Clip("Cutin_Out", 0.2f, SlideAcross(At(0, 0), At(0.2f, 2000, Ease.In)), TiltStrip),
    ]);

    /// <summary>
    /// The keys are offsets from the strip's place. Cutin_In runs from -2000 to 0 and Cutin_Out
    /// from 0 to 2000, so the strip goes on in the same direction and does not turn back.
    /// </summary>
    static ClipTrack SlideAcross(params ClipKey[] keys) => ChangeBy(Self, "Position.X", keys);
    /// <summary>
    /// The one key at time 0 holds the tilt of -3 for the whole clip, and both clips need it, or
    /// the strip would stand straight in one of them. As a property it is made at each reading,
    /// which s_eventStates relies on while the static fields are being set: a static field declared
    /// here would have no value yet.
    /// </summary>
    static ClipTrack TiltStrip => Rotate(Self, At(0, -3));

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneLesson.PlacePath, WritePlace);
        templates.Add(AppSceneLesson.PagePath, WritePage);
        templates.Add("Prefab/UI/LessonMain/DialogContM_Menu", WriteMenu);
        templates.Add(LessonMain.LogPath, WriteLog);
        templates.Add(LessonDialogMissionInfo.Path, WriteMission);
    }

    static void WritePlace(TemplateMaker t)
    {
        var room = t.Group("Place").Add<FloorFit>(static fit => fit.PaintedWidth = Scenery.CoveredWidth).Group("Room")
            .Add<LessonRoom>();
        // The height at which the walls end is taken from LessonRoom.Floor. The boats and the glow
        // below are placed from the same value, so they move with the floor.
        var stage = room.Group("Stage").Add<Scenery>(static scenery => scenery.HeightOfWallsEnd = LessonRoom.Floor);
        var sky = stage.Group("Sky");
        sky.SceneryLayer("Picture1");
        sky.SceneryLayer("Further", 1719, 90).Set<Picture>(static picture => picture.Mirrored = true);
        for (int direction = 1; direction <= 2; direction++)
        {
            // In upright windows the boat passes beside the actor.
            var water = stage.Group($"Water{direction}").UprightBy(0, 255, scale: 0.6f);
            var passingBoat = water.Group($"Passing{direction}", 0, LessonRoom.Floor - 352).Add<LessonPasser>().Off();
            for (int actorNumber = 1; actorNumber <= 4; actorNumber++)
                passingBoat.Picture($"Passenger{actorNumber}", w: 216, h: 189, x: (actorNumber - 2.5f) * 96, y: 112)
                    .BringForward(actorNumber);
            // The passengers are at 1 to 4, each overlapping the one before, so this at 6 lies in
            // front of all four. The wall's parts, from 10 on, cover whatever passes behind them.
            passingBoat.Sprite("FloatingThing", "Sea_Light").BringForward(6);
        }
        var wall = stage.Group("Wall");
        wall.SceneryLayer("Picture2").BringForward(10);
        wall.Sprite("Boot", "Boot", 0, 30).BringForward(11);
        wall.SceneryLayer("Picture3").BringForward(11);
        // The depths build the floor in layers: Picture4 at 12, steam and glow at 13, Picture5 at
        // 14, so the steam comes up between the two pictures.
        var floorBoards = stage.Group("Boards");
        floorBoards.SceneryLayer("Picture4").BringForward(12);
        floorBoards.Group("Joints", 0, -250)
            .Particles("SteamBetweenBoards", maxCount: 24, static steam =>
            {
                steam.Spread = new(1300, 170);
                steam.Rate = 7;
                // With a rate of 7 and lives of at most 2, about 14 puffs are alive at once, below
                // the maximum of 24. Check the maximum when either of them grows.
                steam.Life = Between(1.2f, 2);
                steam.Speed = Between(30, 70);
                steam.Direction = Between(70, 110);
                steam.Growth = new(0.3f, 1.8f);
                steam.FirstTint = Colour.White.WithAlpha(0.7f);
            }, "Steam_Puff").BringForward(13);
        floorBoards.SceneryLayer("Picture5").BringForward(14);
        // The light from below the wall grows weaker towards the viewer.
        const float glowHeight = 90;
        // A light is placed by its middle, so half its height is taken off to put its upper edge
        // 360 below the floor's value.
        var glow = stage.Group("Glow", 0, LessonRoom.Floor - 360 - glowHeight / 2).Off();
        for (int i = -1; i <= 1; i++)
            glow.Sprite($"Light{i + 2}", "Foot_Light", i * 460, 0, w: 700, glowHeight).Rotate(180).BringForward(13);
    }

    static void WriteMenu(TemplateMaker t)
    {
        t.Add<LessonMenu>();
        t.Sprite("IconItem", "It_Chest", -200, 70, w: 56, h: 56);
        t.Label("CtrlGetLabelItemNum", "0", Letters.Name, -150, 70, align: TextAlign.Left);
        t.Sprite("IconCard", "Ic_Member", 60, 70, w: 56, h: 56);
        t.Label("CtrlGetLabelCardNum", "0", Letters.Name, 110, 70, align: TextAlign.Left);
        t.Ticket("BtnLog", "Lesson log", TicketLook.Middle, -140, -10).Says(Words.Lsm_Dialog_Title04);
        t.Ticket("BtnMission", "Missions", TicketLook.Middle, 140, -10)
            .Says(FixedStringAppStringLessonUnitSel.ID.StageInfo);
    }

    static void WriteLog(TemplateMaker t)
    {
        t.Add<LessonLogText>().AddTouchArea(w: 720, h: 100);
        AddLongText(t, "Label", w: 720);
        // The label's pivot is its upper left corner, so x is the left edge, and half a row to the
        // left centres the text. The same holds for -w / 2 in AddLongText.
        t.FindChild("Label").UprightAt(-UprightDialogs.RowWidth / 2, 0, UprightDialogs.RowWidth);
    }

    static void WriteMission(TemplateMaker t)
    {
        t.Add<LessonDialogMissionInfo>().UprightWindow(height: 480);
        for (int missionNumber = 1; missionNumber <= 3; missionNumber++)
        {
            // The missions are at y = 100, 10 and -80 in wide windows and at 132, 32 and -68 in
            // upright ones. The upright step is 100 instead of 90, which leaves room for the
            // narrower text with its height of 52.
            float y = 190 - missionNumber * 90, uprightY = 232 - missionNumber * 100;
            t.Sprite($"CtrlMissionIcon{missionNumber}", "Lamp_Mission_0", -330, y).UprightAt(-258, uprightY);
            t.Label($"CtrlMissionLabelTitle{missionNumber}", "Full Steam",
                Letters.BodyBold, -290, y + 16, align: TextAlign.Left).UprightAt(-218, uprightY + 26);
            t.Label($"CtrlMissionLabelText{missionNumber}", "Reach it, then finish the lesson.",
                Letters.Secondary, -290, y - 14, w: 660, align: TextAlign.Left)
                .UprightAt(-218, uprightY - 14, w: 500, h: 52);
        }
    }

    /// <summary>Adds a text that begins at its place and grows downwards.</summary>
    internal static void AddLongText(TemplateMaker t, string name, float w) =>
        t.Label(name, "Turn 1", Letters.Body, -w / 2, 0, w, h: 28, TextAlign.Left)
            .Set<Label>(static label => (label.Fit, label.Pivot) = (TextFit.FollowHeight, Pivot.UpperLeft));

    /// <summary>
    /// Parts that appear only at times begin switched off or in the state Off. A new part of that
    /// kind must do the same, or it shows as soon as the page does.
    /// </summary>
    static void WritePage(TemplateMaker t)
    {
        t.Add<LessonMain>();
        // Figures are placed by their lower edge. Taking off HalfFigureHeight puts the actor's
        // middle at y = -104 in wide windows; the upright place is a plain number and does not
        // follow the scale.
        t.UprightGroup("Stand", -214, -104 - HalfFigureHeight, uprightX: 0, uprightY: -382)
            .AnimatedPair("Figures", FigureScale);
        // The pictures of the bowing figures end at the shins, which are below the window's lower edge.
        var bowingRow = t.Edge(UIAnchor.Side.Bottom, 0, -56).GrowUpright(1.065f).Group("BowingGroup").Off();
        for (int i = 1; i <= 5; i++)
            bowingRow.AnimatedFigure($"BowingFigure{i}", scale: 0.7f, x: (i - 3) * 214);
        // The footlights lie behind all actors, also in places without boards.
        var lamps = AddGroupAtLowerEdge(t, "Light").Group("Footlights")
            .Add<Panel>(static panel => panel.Depth = LivingFigure.BackDepth - 1).Off();
        for (int i = -1; i <= 1; i++) lamps.Sprite($"Light{i + 2}", "Foot_Light", i * 420, 110);
        // The puff of steam from the actor's collar lies behind the head, so that it covers no face.
        t.Group("Collar").Add<Panel>(static panel => panel.Depth = LivingFigure.BackDepth)
            .Particles("CollarSteam", maxCount: 16, static particles =>
            {
                particles.Spread = new(180, 10);
                particles.Life = Between(0.6f, 0.9f);
                particles.Speed = Between(160, 420);
                particles.Direction = Between(10, 170);
                particles.Pull = new(0, 120);
                particles.Growth = new(0.6f, 2.4f);
                particles.FirstTint = Colour.White.WithAlpha(0.95f);
            }, "Steam_Puff");
        // The tap area covers the page but has depth 0, so that the buttons, which are brought
        // forward, lie in front of it. On the results page the same area has depth 60 and lies on
        // top.
        t.Group("TapArea").AddTouchArea(w: 4000, h: 4000, depth: 0);
        AddHeader(t.Edge(UIAnchor.Side.Top).Group("CtrlInfoAnimation").Animate(Moves.FromTop, firstState: "Off"));
        // When the notebook leaves, s_memoStates folds it by 0.92 and lifts it by 228 × 0.92 =
        // 209.76. What was 228 above the middle is then at 228 × 0.08 + 209.76 = 228, so the rings
        // stay in place while the page shuts towards them.
        AddMemo(t.UprightGroup("Memo", 282, -6, uprightX: 0, uprightY: -226, scale: 1.06f)
            .Group("CtrlMemoAnimation").Animate(s_memoStates, firstState: "Off"));

        var balloon = t.UprightGroup("Says", -293, -179, uprightX: 0, uprightY: 76).Group("CtrlBallonAnimation")
            .Animate(Moves.CreateInOut("Word", enterDuration: 0.2f, leaveDuration: 0.12f, scale: -0.12f),
                firstState: "Off")
            .Balloon("Paper", "", w: 470, h: 96, "Nell", Paint.Curtain, hasTail: false).BringForward(26);
        // Balloon names its parts itself, and these lines rename them afterwards. The ribbon is
        // found first and its label through it, both by their old names.
        balloon.Object.FindChild("Text")!.Name = "CtrlBallonLabelText";
        var nameRibbon = balloon.Object.FindChild("Speaker")!;
        (nameRibbon.Name, nameRibbon.FindChild("Label")!.Name) = ("CtrlBallonBaseColor", "CtrlBallonLabelName");

        var hint = t.UprightGroup("Hint", 282, -285, uprightX: 0, uprightY: -500)
            .Sprite("TapHint", "Plate_Night", 0, 0, w: 220, h: 42).Animate(s_hintStates).Off().BringForward(28);
        hint.Label("Text", "Tap to go on", Letters.Body.WithColour(Paint.PaperWhite), 0, 1).Says(Words.Lsm_Tap);

        // This strip across the window announces the lesson's start, and later its end.
        var startBanner = t.UprightGroup("Start", 0, -60, uprightX: 0, uprightY: -60)
            .Group("CtrlStartAnimation").Animate(s_bannerStates, firstState: "Off")
            .Sprite("Strip", "Belt", 0, 0, w: 2000, h: 120).BringForward(40);
        startBanner.Label("CtrlStartLabelTitle", "All Aboard", Letters.Title with { Size = 44 }, 0, 19).BringForward(2);
        startBanner.Label("CtrlStartLabelName", "Lesson: Knocking", Letters.BodyBold.WithColour(Paint.LampPale), 0, -25)
            .BringForward(2);
        var steam = AddGroupAtLowerEdge(t, "Steam").Group("SteamClouds").Animate(s_risingSteamStates);
        for (int cloudIndex = 0; cloudIndex < 5; cloudIndex++)
        {
            // The operators % and * have the same rank and work from left to right: the clouds at
            // index 1 and 3 get 1 * 14 = 14 and the others 0, so that neighbours differ in height.
            int stepsFromMiddle = cloudIndex - 2, heightDifference = cloudIndex % 2 * 14;
            float x = stepsFromMiddle * 330, y = 40 + heightDifference;
            steam.Sprite($"Cloud{cloudIndex + 1}", "Steam_Cloud", x, y).BringForward(8);
            // The lower side of the clouds is seen, too, beside the notebook of upright windows.
            steam.Sprite($"Under{cloudIndex + 1}", "Steam_Cloud", x, y - 130).Rotate(180).BringForward(8);
        }
        AddFlags(t.Edge(UIAnchor.Side.Top).UprightGroup("Line", -178, -106, uprightX: 60, uprightY: -150)
            .Group("FullSteamFlags").Add<SignalFlags>());
        // A belt comes over the page when an event's show opens.
        t.UprightGroup("Event", 0, 220, uprightX: 0, uprightY: -72, scale: 0.7f).Group("EventCutin")
            .Animate(s_eventStates).Sprite("Strip", "Belt", 0, 0, w: 2400, h: 130).BringForward(44)
            .Label("EventCutinText", "Event show opens", Letters.Title with { Size = 52 }, 0, 4);
        // The rival's board covers the notebook, not the partner's face.
        AddRival(t.UprightGroup("Against", 242, 40, uprightX: 0, uprightY: 10, scale: 0.88f)
            .Group("Rival").Animate(Moves.FromRight, firstState: "Off"));
        for (int signNumber = 1; signNumber <= 4; signNumber++)
            t.Group($"Flyer{signNumber}").Add<FlyingSign>().Off().Sprite("Sign", "Cn_Exp", 0, 0, w: 40, h: 40)
                .BringForward(50);
    }

    /// <summary>
    /// Adds a group at the window's lower edge, or behind the notebook's upper edge in upright windows.
    /// </summary>
    static TemplateMaker AddGroupAtLowerEdge(TemplateMaker t, string name) =>
        t.UprightGroup(name, 0, 0, uprightX: 0, uprightY: 18)
            .Set<ColumnPart>(static upright => upright.m_edge = ColumnPart.LowerEdge);

    /// <summary>Adds ten signal flags on a line, with a gap behind the fourth.</summary>
    static void AddFlags(TemplateMaker t)
    {
        string[] colours = ["B52B3D", "2F5FA8", "FFC94D", "1E8A82"];
        for (int flagIndex = 0; flagIndex < 10; flagIndex++)
        {
            // The fourth flag is at (3 - 5) × 37 = -74 and the fifth at (4 - 5 + 0.4) × 37 =
            // -22.2, a step of 51.8 instead of 37. The line runs from -185 to 162.8.
            float gap = flagIndex < 4 ? 0 : 0.4f, x = (flagIndex - 5 + gap) * 37;
            // The index goes round the four colours, so flags 1, 5 and 9 get the first. Yellow,
            // the third, falls on flags 3 and 7, whose letters are dark to be readable on the
            // light cloth.
            int colourIndex = flagIndex % colours.Length;
            bool isYellow = colourIndex == 2;
            // Spot holds the place on the line, and Flag inside it is what is switched on, so
            // moving a flag leaves its spot alone.
            var flag = t.Group($"Spot{flagIndex + 1}", x).Group($"Flag{flagIndex + 1}").Off();
            flag.Sprite("Cloth", "Flag", 0, 0, tint: Colour.Parse(colours[colourIndex])).BringForward(17);
            flag.Label($"Letter{flagIndex + 1}", "F",
                Letters.Name.WithColour(isYellow ? Paint.Ink : Paint.PaperWhite), 0, 6)
                .BringForward(18);
        }
    }

    /// <summary>Adds the bar with the gauges, which has two lines in upright windows.</summary>
    static void AddHeader(TemplateMaker info)
    {
        // The second, lower valance lies behind the second line of gauges.
        var lowerLine = info.UprightOnly("Lower").UprightGroup("Tier", 0, 0, uprightX: 0, uprightY: -48);
        // At 19 this valance lies behind the upper one at 20, and its group is 48 lower in upright
        // windows, so only its lower part looks out.
        lowerLine.Sprite("Valance", "Valance", 0, -34, w: 1280).Set<Sprite>(Tiled).BringForward(19);
        info.UprightGroup("Upper", 0, 0, uprightX: 0, uprightY: 0)
            .Sprite("Valance", "Valance", 0, -34, w: 2560).Set<Sprite>(Tiled).BringForward(20);
        var title = info.UprightGroup("Kind", -476, -84, uprightX: -234, uprightY: -134)
            .Sprite("Title", "Name_Plate", 0, 0, w: 156, tint: Paint.Curtain).BringForward(18);
        title.Label("CtrlTitleLabelTitle", "Event Lesson", Letters.NoteBold.WithColour(Paint.PaperWhite), 0, 1);
        var exp = AddCounter(info.UprightGroup("Left", -456, -28, uprightX: -216, uprightY: -28), "Exp", GaugeOf.Exp,
            "Cn_Exp", w: 192, gaugeWidth: 76);
        // AddCounter returns its plate, so the rank can be added to it. The x of -80 is the middle
        // of the icon there, 16 - 192 / 2, and the rank therefore lies on the icon.
        exp.Label("RankText", "14", Letters.Note.WithColour(Paint.Ink).Outlined(Paint.LampPale, width: 3), -80, -1)
            .BringForward(4);
        // gaugeLeftX repeats what AddCounter works out for the gauge's left edge: 44 - 228 / 2 =
        // -70. If the plate's width of 228 or the 44 changes, this must change too, or the lamps
        // no longer mark the right shares.
        const float gaugeWidth = 92, gaugeLeftX = -70;
        var closeness = AddCounter(info.UprightGroup("Middle", -234, -28, uprightX: 0, uprightY: -28), "Close",
            GaugeOf.Heart, "Cn_Heart", w: 228, gaugeWidth);
        for (int lampIndex = 0; lampIndex < 3; lampIndex++)
        {
            // Each lamp stands where the gauge reaches when the next story opens.
            float lampX = gaugeLeftX + gaugeWidth * LessonRules.StoryCloseness[lampIndex] / LessonRules.MaxLearning;
            // A story that opens at half of MaxLearning would have its lamp at -70 + 92 / 2 = -24.
            // At 5 the lamps lie in front of the gauge at 2 and stay visible when it fills.
            closeness.Sprite($"CloseMark{lampIndex + 1}", "Lamp_Master_0", lampX, 0, w: 22, h: 23)
                .BringForward(5).Animate(s_markStates);
        }
        var steam = info.UprightGroup("Steam", -80, -28, uprightX: -270, uprightY: -82);
        steam.Label("Steam", "Steam", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 0).BringForward(24);
        // The full steam motion scales the group of lamps, while s_markStates scales a single
        // lamp, so both can play at once without writing to the same object.
        var lamps = steam.Group("CtrlInfoCtrlTensionAnimation", 142).Animate(s_fullSteamStates);
        for (int lampNumber = 1; lampNumber <= 5; lampNumber++)
            lamps.Sprite($"SteamLamps{lampNumber}", OverlayTemplates.UnlitLamp, (lampNumber - 3) * 42, -2)
                .BringForward(24).Animate(s_markStates);
        var autoButton = info.UprightGroup("Alone", 322, -30, uprightX: 226, uprightY: -82)
            .Ticket("CtrlInfoBtnAuto", "Auto", TicketLook.Negative, isSmall: true, w: 146).Says(Words.Lsm_Auto)
            .BringForward(24);
        autoButton.Object.FindFirst<Sprite>("Base")!.Object.Name = "CtrlInfoBtnAutoBase";
        info.UprightGroup("Right", 480, -30, uprightX: 226, uprightY: -30)
            .Ticket("CtrlInfoBtnMenu", "Menu", TicketLook.Negative, isSmall: true, w: 146).Says(Words.Lsm_Menu)
            .BringForward(24);

        static void Tiled(Sprite sprite) => sprite.Kind = SpriteKind.Tiled;
    }

    /// <summary>
    /// Builds a plate with an icon, a gauge and a number, and returns the plate so that callers can
    /// add marks to it. Places are counted from the plate's edges by way of w / 2, so a wider plate
    /// keeps its margins and needs only a wider gauge to match.
    /// </summary>
    static TemplateMaker AddCounter(TemplateMaker t, string name, GaugeOf kind, string icon, float w, float gaugeWidth)
    {
        var plate = t.Sprite($"{name}Plate", "Plate_Value", 0, 0, w, h: 40).BringForward(22);
        plate.Sprite("Icon", icon, 16 - w / 2, 0, w: 40, h: 40).BringForward(2);
        plate.Gauge("Back", kind, gaugeWidth, filledShare: 0, x: 44 - w / 2 + gaugeWidth / 2, y: 0, isSmall: true)
            .BringForward(2).Object.FindChild("Fill")!.Name = $"{name}Gauge";
        plate.Label($"{name}Text", "42%", Letters.Name, w / 2 - 8, 0, align: TextAlign.Right).BringForward(2);
        return plate;
    }

    /// <summary>How many lines a page of the notebook usually has, and the most that it can have.</summary>
    const int UsualLineCount = 6, MaxLineCount = 9;

    static void AddMemo(TemplateMaker memo)
    {
        string[] showKinds = ["Event show", "Duel", "Outing"];
        // The words follow the order of showKinds, as both are read with the same index. The three
        // buttons made from them share one place and start switched off, so having more than one
        // on at a time would stack them.
        Words[] words = [Words.Lsm_TagShow, Words.Lsm_TagDuel, Words.Lsm_TagOuting];
        // In upright windows the tags are higher, because the hint that asks for a tap is closer below them.
        var openShowButtons = memo.Group("Foot").UprightBy(0, 24);
        for (int i = 0; i < showKinds.Length; i++)
            openShowButtons
                .Ticket($"OpenShowButton{i + 1}", showKinds[i], TicketLook.Positive, -140, -232, isSmall: true)
                .Says(words[i]).Off().BringForward(16);

        // What is added to this group lifts when the page turns; the buttons above are in Foot and
        // stay still.
        var page = memo.Group("CtrlMemoTurnAnimation").Animate(PageMotion);
        AddNotebook(page, w: 508, h: 468, ringCount: 9);
        page.Label("MemoTurn", "Turn 1", Letters.Name.WithColour(Paint.Curtain), -210, 174, align: TextAlign.Left)
            .BringForward(14);
        page.Label("MemoRest", "10 left", Letters.Secondary, 214, 172, align: TextAlign.Right).BringForward(14);
        for (int i = 1; i <= MaxLineCount; i++)
        {
            const float topY = 166, lineHeight = 50;
            float y = topY - Math.Min(i, UsualLineCount) * lineHeight;
            var rule = page.Sprite($"MemoRule{i}", "White", 0, y - 24, w: 430, h: 2, RuleColour).BringForward(13);
            var noteLine = page.Group($"CtrlMemoLine{i}", 0, y).Add<LessonMemoLine>().Animate(s_memoLineStates);
            if (i > UsualLineCount) (rule.Object.Active, noteLine.Object.Active) = (false, false);
            noteLine.Sprite("Sign", "Cn_Exp", -194, 0, w: 34, h: 34).BringForward(14);
            noteLine.Label("Text", "Experience", Letters.Body, -168, 0, align: TextAlign.Left).BringForward(14);
            noteLine.Label("Gain", "+12", Letters.Name.WithColour(Paint.Good) with { Size = 22 },
                x: 214, y: 0, align: TextAlign.Right).BringForward(14);
        }
        page.Sprite("Film", "Film_Herring_01", 206, -186, w: 74, h: 74).BringForward(14);
        page.Picture("CtrlMemoRaffiti", w: 430, h: 100, x: 2, y: -111).BringForward(14); // a doodle
        // The sign of a story that the lesson opens.
        page.Group("CtrlPop", 60, 178)
            .Animate(Moves.CreateInOut("Pop", enterDuration: 0.3f, leaveDuration: 0.14f, scale: -0.6f),
                firstState: "Off")
            .Sprite("CtrlPopBase", "Cn_Heart", 0, 0, w: 58, h: 58).BringForward(16);
        // The sign of a thing or a card that the actor finds.
        page.Group("CtrlDrop", 0, 178)
            .Animate(Moves.CreateInOut("Drop", enterDuration: 0.3f, leaveDuration: 0.15f, y: 120), firstState: "Off")
            .Sprite("CtrlDropIcon", "It_Chest", 0, 0, w: 64, h: 64).BringForward(30);
    }

    static void AddRival(TemplateMaker t)
    {
        // Dark boards are translucent, and nothing behind this one shall be read through it.
        t.Sprite("Cover", "Plate_Paper", w: 636, h: 326, tint: Paint.Shadow).BringForward(45);
        // The board is 2 larger on each side than the cover behind it, so no edge of the cover
        // looks out.
        t.Board("Night", w: 640, h: 330, isDark: true).BringForward(46);
        t.ClippedGroup("Window", w: 288, h: 318, x: -173)
            .Picture("RivalImgChr", w: 671, h: 520, x: -16, y: -40).BringForward(48);
        var speech = t.Group("Speech")
            .Balloon("Paper", "", w: 360, h: 130, "Rival", Paint.NightSoft, x: 124, y: -10).BringForward(50);
        speech.Object.FindChild("Text")!.Name = "RivalText";
        var nameRibbon = speech.Object.FindChild("Speaker")!;
        nameRibbon.Get<Sprite>()!.Width = 280;
        nameRibbon.Position += new Vector3(56, 0, 0);
        nameRibbon.FindChild("Label")!.Name = "RivalName";
    }

    internal static void AddClosenessGauge(TemplateMaker t, string name, float w, float x, float y, int depth)
    {
        var gauge = t.Group(name, x, y).Add<ClosenessGauge>();
        gauge.Group("Width").Add<Widget>(gaugeArea => gaugeArea.Width = w); // the area that the pieces fill
        // The pieces get no place or width here, unlike those of the camp's results. What is given
        // is the area above, which the components have to go by.
        var pieces = gauge.Group("Pieces").Add<CommonCardGauges>();
        for (int partNumber = 1; partNumber <= 3; partNumber++)
        {
            var piece = pieces.Group($"Piece{partNumber}").Add<CommonCardGauge>();
            piece.Sprite("Base", "GaugeS_Back").BringForward(depth);
            piece.Sprite("Gauge", "GaugeS_Fill_Heart").BringForward(depth);
        }
    }

    /// <param name="uprightHeight">The notebook's height in upright windows, or 0 if it is the same there.</param>
    internal static void AddNotebook(TemplateMaker t, float w, float h, int ringCount, float uprightHeight = 0)
    {
        var cover = t.Sprite("Book", "Memo_Base", 0, 0, w, h).BringForward(10);
        // A width of 0 follows the same rule as uprightHeight: 0 keeps the size of wide windows.
        const float sameWidth = 0, ringMargin = 50;
        if (uprightHeight > 0) cover.UprightSize(sameWidth, uprightHeight);
        // A margin of 50 is left at each end, and n rings have n - 1 gaps: nine rings on 508 stand
        // 408 / 8 = 51 apart, from -204 to 204. At least two rings are needed, since one would
        // mean a division by zero and a ring without a valid place.
        float ringDistance = (w - 2 * ringMargin) / (ringCount - 1);
        for (int i = 0; i < ringCount; i++)
        {
            // For a height of 468 this is 234 - 6 = 228, the value of RingsHeight, on which the
            // notebook's closing motion depends. Change them together.
            var ring = t.Sprite($"Ring{i}", "Memo_Ring", ringMargin - w / 2 + i * ringDistance, h / 2 - 6)
                .BringForward(12);
            // The cover grows from its middle, so its upper edge rises by only half the added
            // height, and the rings go with it.
            if (uprightHeight > 0) ring.UprightBy(0, (uprightHeight - h) / 2);
        }
    }
}
