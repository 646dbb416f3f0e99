using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Text;
using Quorel.Engine.Widgets;
using Quorel.Features.Story.Staffroll;
using Quorel.Features.Story.Stage;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Story;

/// <summary>
/// The staff roll: night on the landing stage, with roles at the left of a line and names at its right. In the second
/// part the old ferry goes by.
/// </summary>
public sealed class StaffRollTemplates : ITemplates
{
    const float CreditsX = 172, StageEdgeY = -196;
    const string GlowPath = StaffRollMain.FlickeringLamp + "/Glow";

    static readonly StateSet s_lampStates = new("RollLamp", "Off",
    [
        Clip("Off", duration: 0, Hide(GlowPath), Hide("Lit"), Hide("Flame"), Fade("Dark", At(0, Shown))),
        // The lamp goes out once before it stays lit.
        Clip("On", 1.6f,
            ShowAndHide("Flame", isShownFirst: false, 0.3f, 0.55f, 1.1f),
            ShowAndHide("Lit", isShownFirst: false, 0.3f, 0.42f, 1.15f),
            Fade(GlowPath,
                At(0, Hidden), At(0.3f, -0.6f), At(0.55f, Hidden), At(1.1f, Hidden), At(1.6f, Shown, Ease.Out)),
            Fade("Dark", At(0, Shown), At(1.1f, Shown), At(1.6f, Hidden, Ease.Out))),
    ]);

    static readonly StateSet s_lampFlicker = new("RollFlicker", "Loop",
    [
        Loop("Loop", 2.3f,
            ChangeBy(Self, "Scale",
                At(0, 0), At(0.3f, new Vector3(0.05f)), At(0.5f, new Vector3(-0.02f)),
                At(1.2f, new Vector3(0.04f)), At(1.5f, 0), At(2.3f, 0))),
    ]);

    static readonly StateSet s_sealStates = new("RollSeal", "Sleep",
    [
        Loop("Sleep", 3.6f, [.. ShowSleepingSeal(), Breathe(duration: 3.6f, stretch: 0.03f)]),
        Clip("Yawn", 2.4f, [.. ShowSleepingSeal(), Breathe(duration: 2.4f, stretch: 0.14f)]),
        Clip("Wake", 3.4f, WakeSeal(wakeTime: 0.2f, sleepTime: 3.2f, clapTimes: [0.9f, 1.1f, 1.3f, 1.5f])),
        Clip("In", 3, WakeSeal(wakeTime: 0.2f, sleepTime: 2.8f, clapTimes: [1.2f, 1.45f, 1.7f, 1.95f])),
    ]);

    static readonly StateSet s_ferryStates = new("RollFerry", "Off",
    [
        Clip("Off", duration: 0, ChangeBy(Self, "Position.X", At(0, -1000))),
        // While the old ferry passes, its engine puffs smoke three times, the third time later than expected.
        Clip("Pass", 30,
        [
            ChangeBy(Self, "Position.X", At(0, -1000), At(30, 1000)),
            .. PuffSmoke(number: 1, startTime: 9),
            .. PuffSmoke(number: 2, startTime: 11),
            .. PuffSmoke(number: 3, startTime: 15),
        ]),
    ]);

    /// <summary>A beam of light sweeps over the sea and back.</summary>
    static readonly StateSet s_beamStates = new("RollBeam", "On",
    [
        Loop("On", 9, Rotate(Self, At(0, 24), At(4.5f, -2, Ease.InOut), At(9, 24, Ease.InOut))),
        Clip("Look", 0.8f, Rotate(Self, At(0, 12), At(0.8f, -3, Ease.Swing))),
    ]);

    static readonly StateSet s_boardStates = new("RollBoard", "Off",
    [
        Clip("Off", duration: 0, ChangeBy("Flaps", "Scale.Y", At(0, -1))),
        Clip("In", 3, ChangeBy("Flaps", "Scale.Y", At(0, -1), At(2.2f, -1), At(2.5f, 0, Ease.Swing))),
    ]);

    static readonly StateSet s_passingThingStates = new("RollPassing", "Loop",
    [
        Loop("Loop", 70, ChangeBy(Self, "Position.X", At(0, -820), At(70, 820))),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneStaffRoll.PathMain(1), WriteFirstRoll);
        templates.Add(AppSceneStaffRoll.PathMain(2), WriteSecondRoll);
        templates.Add(AppSceneStaffRoll.PathSea, WriteSea);
    }

    static void WriteFirstRoll(TemplateMaker t)
    {
        t.Add<StaffRollSimpleMain>();
        AddNight(t);
        AddLandingStage(KeepNearLowerEdge(t.Group("Sea")), lampState: "On");
        AddCredits(t);
    }

    static void WriteSecondRoll(TemplateMaker t)
    {
        t.Add<StaffRollAnimationMain>();
        AddNight(t);
        KeepNearLowerEdge(t.Group("Sea"));
        AddCredits(t);
    }

    static void WriteSea(TemplateMaker t)
    {
        t.Add<StaffRollAnimationScript>();
        // The script of the staff roll calls what moves by number: 1 is the ferry, 2 the beam, 3 the seal, 4 the lamp.
        t.Group("Anims2", -700, 60).Animate(s_beamStates).Sprite("Beam", "Roll_Beam", 600, 0, w: 1200, h: 190);
        var ferry = t.Group("Anims1", 0, -104).Animate(s_ferryStates);
        for (int i = 1; i <= 3; i++) ferry.Sprite($"Puff{i}", "Roll_Puff", 54, 70);
        ferry.Sprite("Ferry", "Roll_Ferry");
        AddLandingStage(t, lampState: "Off");
        // The landing stage and the ferry lie in front of the night sky and the water.
        t.BringForward(10);
    }

    /// <summary>Adds the sky and the water, and what passes on the water.</summary>
    static void AddNight(TemplateMaker t)
    {
        t.Sprite("Ground", "White", w: 6000, h: 6000, tint: Paint.Night);
        // The scenery is larger than behind other screens, with the moon at the left.
        var seaGroup = KeepNearLowerEdge(t.Group("Low"));
        var scene = seaGroup.Group("Scene", -300, 12).UprightBy(-135, 121, scale: 1.58f).Add<Scenery>();
        scene.Object.Scale = new(1.2f);
        string[] layers = ["sky", "far", "middle"];
        for (int i = 0; i < layers.Length; i++)
            scene.SceneryLayer($"Picture{i + 1}", path: Scenery.PathOf("stage-night", layers[i]));
        t.Sprite("Dusk", "White", w: 6000, h: 6000, tint: Paint.Night.WithAlpha(0.3f));
        var passingThings = KeepNearLowerEdge(t.Group("Water")).Group("Passing", 0, -140).Animate(s_passingThingStates);
        passingThings.Sprite("Passing1", "Roll_Boat");
        passingThings.Sprite("Passing2", "Roll_Bottle", 0, -20);
        passingThings.Sprite("Passing3", "Roll_Gulls", 0, -42);
        passingThings.Sprite("Passing4", "Roll_Swimmer", 0, -10)
            .Label("Says", "It's warm!", Letters.Name.WithColour(Paint.Paper) with { Size = 16 }, 0, 36);
    }

    /// <summary>Keeps the sea near the lower edge of upright windows, so that the names stand before the sky.</summary>
    static TemplateMaker KeepNearLowerEdge(TemplateMaker t) =>
        t.Add<StoryStageFit>(static sea => sea.m_shareOfEdgeMove = 0.8f);

    /// <summary>Adds the planks of the landing stage, a lamp, and the seal that sleeps beside it.</summary>
    static void AddLandingStage(TemplateMaker t, string lampState)
    {
        const float plankLength = 2000;
        t.Sprite("Planks", "White", 0, StageEdgeY - plankLength / 2, w: 6000, plankLength, Colour.Parse("#5A3A48"));
        for (int gapIndex = -12; gapIndex <= 12; gapIndex++)
        {
            // The gaps between the planks spread towards the viewer.
            float slope = gapIndex * 50 / 118f, angle = MathF.Atan(slope);
            float topX = gapIndex * 100, middleX = topX + MathF.Sin(angle) * plankLength / 2,
                middleY = StageEdgeY - MathF.Cos(angle) * plankLength / 2;
            t.Sprite($"Gap{gapIndex + 13}", "White", middleX, middleY, w: 2.4f, plankLength, Colour.Parse("#452C40"))
                .Rotate(angle * 180 / MathF.PI);
        }
        t.Sprite("Rim", "White", 0, StageEdgeY + 1, w: 6000, h: 6, Colour.Parse("#8A6258"));
        var seal = t.Group("Anims3", -249, -232).Animate(s_sealStates);
        seal.Sprite("Asleep", "Seal_0");
        seal.Sprite("Awake", "Seal_1");
        seal.Sprite("Claps", "Roll_Clap");
        var lampLight = t.Group("Anims4", -392, -178).Animate(s_lampStates, firstState: lampState);
        lampLight.Sprite("Dark", "White", w: 6000, h: 6000, tint: Paint.Night.WithAlpha(0.6f));
        lampLight.Sprite("Out", "Roll_LampOut");
        lampLight.Group(StaffRollMain.FlickeringLamp).Animate(s_lampFlicker)
            .Sprite("Glow", "Roll_Glow", 0, 22, w: 440, h: 440);
        lampLight.Sprite("Lit", "Roll_Lamp");
        lampLight.Sprite("Flame", "Roll_Flame", 0, 22);
    }

    static void AddCredits(TemplateMaker t)
    {
        t.Group("Tap").AddTouchArea(w: 6000, h: 6000);
        var creditRoll = EnlargeUpright(t.ClippedGroup("Window", 1100, StaffRollMain.WideWindowHeight, softness: 60),
            x: 0, y: 0)
            .Group("ctrlAll");
        var names = creditRoll.Group("subTarget", 0, -StaffRollMain.WideWindowHeight / 2);
        creditRoll.Group("endTarget");
        Letters outlinedLetters = Letters.Name.WithColour(Paint.PaperWhite).Outlined(Paint.Night, width: 3);
        creditRoll.Label("House", "The Last Ferry",
            outlinedLetters with { Size = 56, Weight = FontWeight.ExtraBold }, CreditsX, 24);
        creditRoll.Label("Promise", "We bring everybody back.",
            outlinedLetters with { Size = 24, Colour = Paint.LampPale }, CreditsX, -34);
        names.Label("Head", "A Story at Eight", outlinedLetters with { Size = 26, Colour = Paint.LampPale },
            CreditsX, 0);
        names.Label("Role", "The House", outlinedLetters with { Size = 18, Colour = Paint.Paper },
            CreditsX - 14, 0, align: TextAlign.Right);
        names.Label("Name", "Sefa Leota", outlinedLetters with { Size = 22 }, CreditsX + 14, 0, align: TextAlign.Left);
        var flaps = EnlargeUpright(t.Group("Last", CreditsX, -258), CreditsX, -110).Animate(s_boardStates)
            .Group("Flaps");
        flaps.Sprite("Board", "Roll_Board");
        flaps.Label("Time", "21:10", Letters.Name.WithColour(Paint.LampPale) with { Size = 24 }, -139, 0);
        flaps.Label("Says", "EVERYBODY HOME", Letters.Name.WithColour(Paint.PaperWhite) with { Size = 24 }, 44, 0);
        flaps.BringForward(40);
        t.Edge(UIAnchor.Side.BottomRight, -48, 40).Sprite("End", "Story_Page", tint: Paint.LampPale)
            .Animate(Templates.Moves.Nod).BringForward(40);
    }

    /// <summary>Makes a part of the credits larger in upright windows, and moves it to the middle.</summary>
    static TemplateMaker EnlargeUpright(TemplateMaker t, float x, float y)
    {
        const float middleOfCredits = 184;
        return t.UprightInColumn(x - middleOfCredits, y, columnSize: new(710, StaffRollMain.WideWindowHeight));
    }

    /// <summary>Makes a track that shows a part and hides it in turn, at each of the times.</summary>
    static ClipTrack ShowAndHide(string part, bool isShownFirst, params float[] changeTimes)
    {
        bool isShown = isShownFirst;
        var keys = new List<ClipKey> { At(0, isShown ? Shown : Hidden) };
        foreach (float time in changeTimes)
        {
            float oldValue = isShown ? Shown : Hidden, newValue = isShown ? Hidden : Shown;
            keys.Add(At(time, oldValue));
            keys.Add(At(time, newValue));
            isShown = !isShown;
        }
        return Fade(part, [.. keys]);
    }

    static ClipTrack[] ShowSleepingSeal() => [Fade("Asleep", At(0, Shown)), Hide("Awake"), Hide("Claps")];

    /// <summary>Makes the tracks of the seal that wakes up, claps and falls asleep again.</summary>
    /// <param name="clapTimes">When the seal begins to clap and when it stops, in turn.</param>
    static ClipTrack[] WakeSeal(float wakeTime, float sleepTime, params float[] clapTimes) =>
    [
        ShowAndHide("Asleep", isShownFirst: true, wakeTime, sleepTime),
        ShowAndHide("Awake", isShownFirst: false, [wakeTime, .. clapTimes, sleepTime]),
        ShowAndHide("Claps", isShownFirst: false, clapTimes),
    ];

    static ClipTrack Breathe(float duration, float stretch) =>
        ChangeBy("Asleep", "Scale",
            At(0, 0), At(duration / 2, new(0, stretch), Ease.InOut), At(duration, 0, Ease.InOut));

    static ClipTrack[] PuffSmoke(int number, float startTime) =>
    [
        Fade($"Puff{number}",
            At(0, Hidden), At(startTime, Hidden), At(startTime + 0.2f, Shown), At(startTime + 2.5f, Hidden)),
        ChangeBy($"Puff{number}", "Position", At(startTime, 0), At(startTime + 2.5f, new(-60, 50), Ease.Out)),
    ];
}
