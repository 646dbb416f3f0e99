using System.Numerics;
using Quorel.Content.Staging;
using Quorel.Content.Templates.Figures;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Growth;
using Quorel.Ui.Chrome;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Paths = Quorel.Assets.SysPath.Prefab.UI.MemberStaging;
using Stage = Quorel.Assets.SysPath.Prefab._3D;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Growth;

/// <summary>The shows of a bloom and of a training, which last a few seconds.</summary>
public sealed class StagingTemplates : ITemplates
{
    /// <summary>The scale of a figure, and its lower edge, well below the wall.</summary>
    public const float FigureScale = 0.66f, FigureBottom = -400;
    const int SpectatorCount = 8, FlowerCount = 18, StarCount = 26;

    /// <summary>The place of the actor's hands, where the circle with the new picture opens.</summary>
    static readonly Vector3 s_handsPosition = new(150, -98, 0);
    /// <summary>
    /// The bloom: the spectators lean forward, and a circle with the new picture opens from the actor's hands.
    /// </summary>
    static readonly StateSet s_bloomStates = new("Breath", "Off",
    [
        Clip("Off", duration: 0, Hide("Dark"), Hide("Stars"), Hide("Spark"), SetCircleRadius(0)),
        Clip("In", 3.4f,
            Fade("Dark", At(0, Hidden), At(0.9f, -0.36f), At(1.9f, -0.36f)),
            ChangeBy("Old", "Scale", At(0, 0), At(0.9f, new(0.04f, 0.04f), Ease.InOut), At(1.9f, new(0.04f, 0.04f))),
            // The spectators lean forward, and then sit back.
            ChangeBy("Row", "Position",
                At(0, 0), At(0.9f, new(0, 14), Ease.InOut), At(1.9f, new(0, 14)),
                At(2.5f, new(0, -6), Ease.InOut), At(3, 0)),
            Fade("Stars", At(0, Hidden), At(0.3f, Shown), At(1.3f, Shown), At(1.5f, Hidden)),
            ChangeBy("Stars", "Scale", At(0, new(0.22f, 0.22f)), At(0.9f, 0, Ease.InOut)),
            Fade("Spark", At(0, Hidden), At(0.95f, Hidden), At(1, Shown), At(1.4f, Shown), At(1.55f, Hidden)),
            ChangeBy("Spark", "Scale",
                At(0.95f, new Vector3(-0.9f)), At(1.15f, new Vector3(-0.45f), Ease.Swing),
                At(1.3f, new Vector3(-0.6f)), At(1.4f, 0, Ease.Out)),
            ChangeBy("New", "Reach",
                At(0, 0), At(1.3f, 0), At(1.62f, 560, Ease.Out), At(1.9f, FullCircleRadius, Ease.In)),
            ChangeBy("New/Figure", "Scale", At(1.3f, new(0.04f, 0.04f)), At(2.6f, 0, Ease.InOut))),
        Clip("On", duration: 0, Hide("Dark"), Hide("Stars"), Hide("Spark"), SetCircleRadius(FullCircleRadius)),
    ]);

    /// <summary>The radius at which the circle covers every screen up to its corners.</summary>
    const float FullCircleRadius = 1800;

    static ClipTrack SetCircleRadius(float radius) => ChangeBy("New", "Reach", At(0, radius));

    static readonly StateSet s_wreathStates = new("Wreath", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.9f,
            Fade(Self, At(0, Hidden), At(0.3f, Shown)),
            ChangeBy(Self, "Scale", At(0, new(-0.5f, -0.5f)), At(0.9f, 0, Ease.Swing)),
            Rotate(Self, At(0, 90), At(0.9f, 0, Ease.Out))),
    ]);

    static readonly ClipTrack s_lampOff = Hide("Wall/Lamp/Lit");
    static readonly StateSet s_doorStates = new("Door", "All_00_Off",
    [
        Clip("All_00_Off", duration: 0, Hide("Actor"), Hide("Chalk"), s_lampOff),
        Clip("All_01_In", 1.2f,
            Hide("Actor"),
            s_lampOff,
            ChangeBy("Leaf/Shadow", "Position",
                At(0, new(-60, 0)), At(0.15f, new(50, 30)), At(0.3f, new(-40, -10)),
                At(0.45f, new(60, 10)), At(0.6f, new(-20, 24)), At(0.75f, 0)),
            Rotate("Leaf/Shadow", At(0, 10), At(0.15f, -14), At(0.3f, 16), At(0.45f, -20), At(0.75f, 0)),
            ChangeBy("Leaf", "Scale.X", At(0.9f, 0), At(1.15f, OpenDoorShrink, Ease.Out)),
            Fade("Chalk", At(0, Hidden), At(0.9f, Hidden), At(0.95f, Shown)),
            ChangeBy("Chalk", "Scale", At(0.9f, new Vector3(-0.7f)), At(1.2f, new(0.1f, 0.1f), Ease.Out))),
        Clip("All_02_In", 0.6f,
            ChangeBy("Leaf", "Scale.X", At(0, OpenDoorShrink)),
            s_lampOff,
            Fade("Actor", At(0, Hidden), At(0.12f, Shown)),
            ChangeBy("Actor", "Scale", At(0, new(-0.08f, -0.08f)), At(0.35f, 0, Ease.Swing)),
            ChangeBy("Actor", "Position", At(0, new(-40, 24)), At(0.35f, 0, Ease.Out)),
            Fade("Chalk", At(0, Shown), At(0.6f, Hidden)),
            ChangeBy("Chalk", "Scale", At(0, new(0.1f, 0.1f)), At(0.6f, new(0.9f, 0.8f), Ease.Out))),
        Clip("All_02_On", duration: 0, s_lampOff, Hide("Chalk"), ChangeBy("Leaf", "Scale.X", At(0, OpenDoorShrink))),
        // The lamp is lit once the actor has come through the door.
        Loop("All_03_On", 3.6f,
            Hide("Chalk"),
            ChangeBy("Leaf", "Scale.X", At(0, OpenDoorShrink)),
            Fade("Wall/Lamp/Lit", At(0, Shown), At(1.8f, -0.25f, Ease.InOut), At(3.6f, Shown, Ease.InOut))),
    ]);

    /// <summary>How much of its width an open door loses, because it is seen from its edge.</summary>
    const float OpenDoorShrink = -0.86f;

    static readonly StateSet s_speechStates = new("Speech", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.35f,
            Fade(Self, At(0, Hidden), At(0.1f, Shown)),
            ChangeBy(Self, "Scale", At(0, new(-0.4f, -0.4f)), At(0.35f, 0, Ease.Swing))),
        Clip("Next", 0.16f, ChangeBy(Self, "Position.Y", At(0, 0), At(0.07f, 5, Ease.Out), At(0.16f, 0, Ease.In))),
        Clip("Out", 0.18f,
            ChangeBy(Self, "Scale", At(0, 0), At(0.18f, new(0, -0.9f), Ease.In)),
            Fade(Self, At(0.12f, Shown), At(0.18f, Hidden))),
    ]);

    /// <summary>The x of each thing that is used up, for one, two, three and four of them.</summary>
    static readonly float[][] s_thingPositions = [[0], [-70, 70], [-130, 0, 130], [-195, -65, 65, 195]];

    /// <summary>
    /// The things used up for a training: they come in, bow together and go out through the trap door. One alone bows
    /// twice.
    /// </summary>
    static readonly StateSet s_itemBows = new("Things", "Item_Off",
    [
        Clip("Item_Off", duration: 0,
            [.. Enumerable.Range(1, s_thingPositions.Length).Select(static thing => Hide($"Item{thing}"))]),
        .. s_thingPositions.Select(static usedThingXs =>
            Clip($"Item_0{usedThingXs.Length}", 1.5f,
                [
                    .. Enumerable.Range(0, s_thingPositions.Length)
                        .SelectMany(thingIndex => BowIfUsedElseHide(thingIndex, usedThingXs)),
                ])),
    ]);

    static IEnumerable<ClipTrack> BowIfUsedElseHide(int thingIndex, float[] usedThingXs)
    {
        bool hasThing = thingIndex < usedThingXs.Length, isOnlyThing = usedThingXs.Length == 1;
        return hasThing
            ? CreateThingBow(thingIndex, x: usedThingXs[thingIndex], bowsTwice: isOnlyThing)
            : [Hide($"Item{thingIndex + 1}")];
    }

    static IEnumerable<ClipTrack> CreateThingBow(int thingIndex, float x, bool bowsTwice)
    {
        string itemName = $"Item{thingIndex + 1}";
        float enterTime = thingIndex * 0.12f, leaveTime = 1.1f + thingIndex * 0.06f;
        ClipKey[] bowKeys = [At(0.66f, 0), At(0.78f, new(0, 0, 20), Ease.Out), At(0.9f, 0, Ease.InOut)];
        return
        [
            Fade(itemName,
                At(0, Hidden), At(enterTime, Hidden), At(enterTime + 0.02f, Shown),
                At(leaveTime + 0.15f, Shown), At(leaveTime + 0.2f, Hidden)),
            ChangeBy(itemName, "Position",
                At(enterTime, new(640, 0)), At(enterTime + 0.3f, new(x, 0), Ease.Swing), At(leaveTime, new(x, 0)),
                At(leaveTime + 0.06f, new(x, 12), Ease.Out), At(leaveTime + 0.2f, new(x, -190), Ease.In)),
            ChangeBy(itemName, "Rotation",
                bowsTwice ? [.. bowKeys, At(1.02f, new(0, 0, 20), Ease.Out), At(1.1f, 0, Ease.InOut)] : bowKeys),
        ];
    }

    public void Write(TemplateBook templates)
    {
        templates.Add(Stage.MemberEvolution.Path_MemberEvolution, WriteBloom);
        templates.Add(Stage.MemberParamUp.Path_MemberParamUp, WriteTraining);
        templates.Add(Paths.Path_MemberStaging_TapArea,
            static t => t.Add<MemberStagingTapArea>().Group("TapArea").AddTouchArea(w: 4000, h: 4000, depth: 0));
    }

    /// <summary>Adds the scenery behind a show.</summary>
    public static TemplateMaker AddScenery(TemplateMaker t, string name, string sceneryName)
    {
        var place = t.Group(name).Add<Scenery>();
        for (int i = 0; i < Scenery.Layers.Length; i++)
            place.SceneryLayer($"Picture{i + 1}", path: Scenery.PathOf(sceneryName, Scenery.Layers[i])).BringForward(i);
        return place;
    }

    /// <summary>Adds the dark hall, which hides the lower ends of the figures in upright windows.</summary>
    public static void AddDarkHall(TemplateMaker t, int depth)
    {
        var hall = t.Layer("Hall", depth);
        const float hallTopY = -UiRoot.DesignHeight / 2, hallHeight = 1400, edgeHeight = 6;
        hall.Sprite("Dark", "White", 0, hallTopY - hallHeight / 2, w: 2560, h: hallHeight, Paint.Night);
        hall.Sprite("Edge", "White", 0, hallTopY - edgeHeight / 2, w: 2560, edgeHeight,
            Paint.Lamp.WithAlpha(0.35f)).BringForward();
    }

    /// <summary>Adds a row of spectators, seen from behind.</summary>
    public static void AddSpectators(TemplateMaker t, float y)
    {
        for (int i = 0; i < SpectatorCount; i++)
        {
            float seatsFromMiddle = i - (SpectatorCount - 1) / 2f, heightDifference = i % 2 * 8;
            t.Sprite($"Hat{i}", StageRigs.ChooseSpectatorHat(seat: i), seatsFromMiddle * 146, y + heightDifference);
        }
    }

    static void WriteBloom(TemplateMaker t)
    {
        const float alwaysSeenWidth = 640;
        t.Add<MemberStagingEvolutionMain>().Add<FloorFit>(static fit => fit.m_width = alwaysSeenWidth);
        AddScenery(t, "PlaceBefore", "home-spring-night");
        var bloomShow = t.Group("CtrlStagingEvolutin").Animate(s_bloomStates);
        bloomShow.Group("Old").AnimatedFigure("ImgChr01", FigureScale, x: 0, y: FigureBottom)
            .Set<Panel>(static panel => panel.Depth = 2);
        bloomShow.Layer("Dark", depth: 3).Sprite("Shade", "White", 0, 0, w: 4000, h: 4000, Paint.Shadow);
        // Each star is a line that points at the actor.
        var stars = bloomShow.Layer("Stars", depth: 4);
        for (int i = 0; i < StarCount; i++)
        {
            // Steps by the golden angle spread the stars evenly.
            float angle = i * 137.5f, radius = 300 + TemplateMaker.PseudoRandom(i, step: 61, range: 330);
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            // The stars lie in an oval, which is wider than high.
            const float widthScale = 1.2f, heightScale = 0.8f;
            float directionToStar = MathF.Atan2(sin * heightScale, cos * widthScale) * 180 / MathF.PI;
            stars.Sprite($"Star{i}", "Star_Line", cos * radius * widthScale, sin * radius * heightScale)
                .Rotate(directionToStar);
        }
        var sparkLayer = bloomShow.Layer("Spark", depth: 5);
        sparkLayer.Object.Position = s_handsPosition;
        sparkLayer.Sprite("Light", "Lamp_Lit", 0, 0, w: 150, h: 150);

        // The place after the bloom is only seen within a circle, which grows over the place before.
        var growingCircle = bloomShow.Group("New").Add<CircleShow>();
        growingCircle.Group("Centre", s_handsPosition.X, s_handsPosition.Y);
        AddScenery(growingCircle, "PlaceAfter", "home-spring-morning").Add<Panel>(static panel => panel.Depth = 6);
        growingCircle.Group("Figure").AnimatedFigure("ImgChr02", FigureScale, x: 0, y: FigureBottom)
            .Set<Panel>(static panel => panel.Depth = 8);

        // The second bloom leaves a wreath behind.
        var wreath = t.Layer("Behind", depth: 7).Group("Wreath", 0, 40).Animate(s_wreathStates);
        for (int i = 0; i < FlowerCount; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / FlowerCount);
            wreath.Sprite($"Flower{i}", i % 3 == 0 ? "Ic_Evolution" : "Flower_1", sin * 268, cos * 268, w: 60, h: 60)
                .Rotate(-i * 360f / FlowerCount);
        }
        var airLayer = t.Layer("Air", depth: 10);
        string[] fallingSprites = ["Tap_Petal", "Boat_Gull", "Fall_Leaf", "Fall_Snow", "Tap_Strip"];
        for (int i = 0; i < fallingSprites.Length; i++)
        {
            bool areGulls = i == 1;
            airLayer.Group($"Fall{i + 1}", 0, 350).StartsParticles(headStart: 0.6f)
                .Particles("Drops", maxCount: 90, fallingThings =>
                {
                    fallingThings.Rate = areGulls ? 2 : 16;
                    fallingThings.Life = Between(4, 6);
                    fallingThings.Speed = Between(90, 170);
                    fallingThings.Direction = Between(240, 300);
                    fallingThings.Spin = areGulls ? default : new(-90, 90);
                    fallingThings.Growth = new(1.5f);
                    fallingThings.Spread = new(1500, 40);
                    fallingThings.FirstTint = Engine.Drawing.Colour.White;
                    fallingThings.LastTint = Engine.Drawing.Colour.White.WithAlpha(0);
                }, fallingSprites[i]);
        }
        AddDarkHall(t, depth: 11);
        AddSpectators(bloomShow.Layer("Row", depth: 12), y: -282);
    }

    static void WriteTraining(TemplateMaker t)
    {
        t.Add<MemberStagingParamUpMain>().Add<FloorFit>(static fit => fit.m_width = 700); // always seen
        // The mirror on the wall makes room for the door.
        AddScenery(t, "Place", "rehearsal").UprightBy(126, 0);
        var doorScene = t.Group("CtrlAll").UprightBy(60, 0).Animate(s_doorStates);
        var wall = doorScene.Layer("Wall", depth: 2);
        wall.Sprite("Frame", "Rehearsal_Frame", DoorX, -20, w: 366, h: 612).UprightBy(UprightDoorOffset, 0);
        // The door turns on its left edge.
        var doorLeaf = doorScene.Layer("Leaf", depth: 3);
        doorLeaf.Object.Position = new(DoorX - 159, -32, 0);
        doorLeaf.UprightBy(UprightDoorOffset, 0);
        doorLeaf.Sprite("Wood", "Rehearsal_Door", 159, 0, w: 318, h: 588);
        doorLeaf.Sprite("Paper", "Plate_Paper", 159, 242, w: 170, h: 40)
            .Label("PaperText", "REHEARSAL", Letters.NoteBold).Says(Words.Mb_Show_Rehearsal);
        doorLeaf.Group("Shadow", 159, 96)
            .Sprite("Somebody", "Row_Wool", 0, 0, w: 100, h: 110, Paint.Ink.WithAlpha(0.5f)).BringForward(2);
        var lamp = wall.Group("Lamp", 300, 280).UprightBy(-140, 120);
        // In upright windows the cord hides the short one that is drawn with the lamp.
        lamp.Sprite("Cord", "White", 0, 69, w: 4, h: 2, Paint.Ink).UprightAt(0, 431, w: 5, h: 876).BringForward();
        lamp.Sprite("Hung", "Hung_Lamp");
        lamp.Sprite("Lit", "Lamp_Lit", 0, -58, w: 260, h: 260).BringForward();
        doorScene.Group("Actor", ActorX, 0).AnimatedFigure("ImgChr", FigureScale, x: 0, y: FigureBottom)
            .Set<Panel>(static panel => panel.Depth = 6);
        doorScene.Layer("Chalk", depth: 7).Sprite("Cloud", "Chalk_Cloud", DoorX + 20, -140)
            .UprightBy(UprightDoorOffset, 0);

        AddDarkHall(t, depth: 7);

        var speech = t.Layer("Speech", depth: 8).Group("CtrlBalloon", 268, 120).Animate(s_speechStates);
        var balloon = speech.Balloon("Balloon", "They taught me to fall over.", w: 440, h: 120)
            .UprightAt(-74, 0, w: 300);
        balloon.FindChild("Tail").UprightAt(-159, 0);
        balloon.FindChild("Text").UprightAt(-124, 0, w: 248).Object.Name = "Label";
        var things = t.Layer("Things", depth: 10)
            .Group("CtrlItem", 268, -150).UprightBy(-90, -40, scale: 0.66f).Animate(s_itemBows);
        for (int i = 0; i < s_thingPositions.Length; i++) things.Picture($"Item{i + 1}", w: 110, h: 110);
    }

    /// <summary>The places of the door and of the actor who has come through it.</summary>
    const float DoorX = -330, ActorX = -110;

    /// <summary>How far the door moves towards the actor in upright windows, which then show all of it.</summary>
    const float UprightDoorOffset = 100;
}
