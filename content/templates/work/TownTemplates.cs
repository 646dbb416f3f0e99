using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Work;
using Quorel.Ui.Chrome;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Work;

/// <summary>
/// The small round town: its ground, the places on its rim, the people who walk there, and the book in which a place
/// opens.
/// </summary>
public sealed class TownTemplates : ITemplates
{
    /// <summary>
    /// The height of the town's middle, which lies below the window, and the distance from there to the road.
    /// </summary>
    const float TownY = -656, Radius = 520;

    /// <summary>
    /// Where two actors stand in town: their distance from the middle, the height of their feet, and their scale.
    /// </summary>
    const float PairX = 64, PairY = -186, ActorScaleInTown = 0.5f;

    /// <summary>The place and the size of the pair while it talks: see <see cref="ArbeitMapMainCharactor"/>.</summary>
    const float TalkX = 404, TalkY = -380, ActorScaleInTalk = 1.14f;

    const float TownZoom = 0.35f;

    static readonly StateSet s_mapStates = new("Town", "Map_On",
    [
        Clip("Map_On", duration: 0),
        Clip("Map_In", 1, Zoom(startProgress: 0, endProgress: 1)),
        Clip("Map_Out", 1, Zoom(startProgress: 1, endProgress: 0)),
    ]);

    /// <summary>A place opens like a book that stands up.</summary>
    static readonly StateSet s_bookStates = new("Book", "Off",
    [
        Clip("Off", duration: 0, ChangeBy(Self, "Scale.Y", At(0, -1))),
        Clip("Open", 0.9f, ChangeBy(Self, "Scale.Y", At(0, -1), At(0.2f, -1), At(0.9f, 0, Ease.Swing))),
        Clip("Shut", 0.5f, ChangeBy(Self, "Scale.Y", At(0, 0), At(0.5f, -1, Ease.In))),
    ]);

    static readonly StateSet s_mobStates = new("Mob", "Mob_On",
    [
        Clip("Mob_On", duration: 0),
        Clip("Mob_Off", duration: 0, Hide()),
        Clip("Mob_In", 0.4f, Fade(Self, At(0, Hidden), At(0.4f, Shown)),
            StepAside(walker: 1, duration: 0.4f, startProgress: 1, endProgress: 0),
            StepAside(walker: 2, duration: 0.4f, startProgress: 1, endProgress: 0)),
        Clip("Mob_Out", 0.4f, Fade(Self, At(0, Shown), At(0.4f, Hidden)),
            StepAside(walker: 1, duration: 0.4f, startProgress: 0, endProgress: 1),
            StepAside(walker: 2, duration: 0.4f, startProgress: 0, endProgress: 1)),
    ]);

    /// <summary>The mark above a place bobs up and down, and flies off like a cork when it goes.</summary>
    static readonly StateSet s_markStates = new("Mark", "On",
    [
        Loop("On", 1.2f, ChangeBy(Self, "Position.Y", At(0, 0), At(0.6f, 8, Ease.InOut), At(1.2f, 0, Ease.InOut))),
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.3f,
            ChangeBy(Self, "Scale", At(0, new Vector3(-0.9f)), At(0.3f, 0, Ease.Swing)),
            Fade(Self, At(0, Hidden), At(0.1f, Shown))),
        Clip("Out", 0.4f,
            ChangeBy(Self, "Position.Y", At(0, 0), At(0.4f, 220, Ease.Out)),
            ChangeBy(Self, "Rotation.Z", At(0, 0), At(0.4f, 200)),
            Fade(Self, At(0, Shown), At(0.2f, Shown), At(0.4f, Hidden))),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneArbeit.Path.Map, WriteMap);
        templates.Add(AppSceneArbeit.Path.GetAreaEnv(1), WriteSky);
        for (int place = 1; place <= 6; place++) AddPlace(place);

        void AddPlace(int place) => templates.Add(AppSceneArbeit.Path.GetAreaSpot(1, place), t => WritePlace(t, place));
    }

    static void WriteMap(TemplateMaker t)
    {
        t.Add<ArbeitMapMain>().Animate(s_mapStates);
        t.Group("LinkEnv");
        var town = AddLayer("TownLayer", depth: -2).Group("Town", 0, TownY);
        const float groundTop = Radius + 2, groundHeight = 260, seaHeight = 932;
        // Both halves of the town show the same picture, one of them mirrored.
        for (int side = -1; side <= 1; side += 2)
        {
            var ground = town.Sprite($"Ground{side}", "Town_Ground", side * 292, groundTop - groundHeight / 2);
            ground.Object.Scale = new(-side, 1, 1);
            // The sea below the town is only seen in upright windows, which show more of the round island.
            town.Sprite($"Sea{side}", "Town_Sea", side * 292, groundTop - groundHeight - seaHeight / 2,
                w: 586, h: seaHeight).Object.Scale = new(-side, 1, 1);
        }
        town.Group("LinkArea");
        t.Group("CurrentPlaceAnime", 0, -320).Animate(s_bookStates).Group("Link_Obj", 0, 320);
        var workers = AddLayer("Charactor", depth: 2).Add<ArbeitMapMainCharactor>();
        for (int workerIndex = 0; workerIndex < 2; workerIndex++)
            workers.Group($"LinkChr{workerIndex + 1}", x: workerIndex == 0 ? -PairX : PairX, PairY).Object.Scale =
                new(ActorScaleInTown, ActorScaleInTown, 1);
        t.Add<TownFit>(townFit =>
        {
            townFit.ActorScaleInTown = ActorScaleInTown;
            townFit.ActorScaleInTalk = ActorScaleInTalk;
            townFit.m_person = workers.FindChild("LinkChr1").Object;
            townFit.m_layers = [t.FindChild("TownLayer").Object, workers.Object];
        });

        TemplateMaker AddLayer(string name, int depth) => t.Group(name).Add<Panel>(panel => panel.Depth = depth);
    }

    static void WriteSky(TemplateMaker t)
    {
        t.Add<ArbeitMapAreaEnvMain>();
        var sky = t.Group("SkyLayer").Add<Panel>(static panel => panel.Depth = -4);
        Colour upperSkyColour = Colour.Parse("4C92B9"), lowerSkyColour = Colour.Parse("FEF1CF");
        foreach (int side in (int[])[-1, 1])
            sky.Sprite($"Further{side}", "White", 0, side * 1000,
                w: 3600, h: 2000, side > 0 ? upperSkyColour : lowerSkyColour);
        // A finger turns the town wherever it touches the sky.
        sky.SceneryLayer("Sky", 0, 100, Scenery.PathOf("market-steps", "sky")).BringForward().AddTouchArea(3600, 4000);
        var clouds = t.Group("CloudLayer").Add<Panel>(static panel => panel.Depth = -3).Group("Cloud", 0, TownY);
        // The clouds stand all around the town, at various heights and in various sizes.
        const int lowCloudCount = 12, highCloudCount = 9;
        for (int cloudIndex = 0; cloudIndex < lowCloudCount; cloudIndex++)
        {
            int height = 840 + TemplateMaker.PseudoRandom(cloudIndex, step: 37, range: 90),
                width = 210 + TemplateMaker.PseudoRandom(cloudIndex, step: 53, range: 80);
            clouds.Group($"Low{cloudIndex}").Rotate(cloudIndex * 30 + 12)
                .Sprite("Picture", "Town_Cloud", 0, height, width);
        }
        for (int cloudIndex = 0; cloudIndex < highCloudCount; cloudIndex++)
        {
            int height = 1060 + TemplateMaker.PseudoRandom(cloudIndex, step: 211, range: 420),
                width = 180 + TemplateMaker.PseudoRandom(cloudIndex, step: 71, range: 90);
            clouds.Group($"High{cloudIndex}").Rotate(cloudIndex * 40).Sprite("Picture", "Town_Cloud", 0, height, width);
        }
    }

    static readonly string[] s_houseColours = ["FFFFFF", "D9E7F7", "F7E3D0", "E3F2DC", "F2DCE8", "E8E4F7"];

    static void WritePlace(TemplateMaker t, int place)
    {
        t.Add<ArbeitMapAreaMain>();
        // A house and two trees stand between this place and the next.
        var houseAndTrees = t.Group("Between").Rotate(-15);
        houseAndTrees.Sprite("House", "Town_House", place % 2 * 8 - 4,
            Radius + 46, tint: Colour.Parse(s_houseColours[place - 1]));
        houseAndTrees.Sprite("Tree1", "Town_Tree", -54, Radius + 26);
        houseAndTrees.Sprite("Tree2", "Town_Tree", 52, Radius + 22, w: 70, h: 66);
        t.Sprite("Road", "Town_Road", 0, Radius - 25);
        t.Sprite("Front", $"Town_Place{place}", 0, Radius + 96);
        var walkers = t.Group("Mob").Animate(s_mobStates);
        for (int walkerIndex = 0; walkerIndex < 2; walkerIndex++)
            walkers.Group($"Walker{walkerIndex + 1}")
                .Sprite("Picture", $"Town_Walker{(place + walkerIndex) % 3 + 1}",
                    walkerIndex == 0 ? -128 : 126, Radius + 34, w: 56, h: 104);
        // The mark hangs so high that a place's open sheet covers the whole mark of the place beside it.
        t.Group("Mark", 0, Radius + 322).Animate(s_markStates).Sprite("Picture", "Town_Mark");
        t.Sprite("Closed", "Plate_Night", 0, Radius + 214, w: 190, h: 40).BringForward(4).Off()
            .Label("Rank", "", Letters.Name.WithColour(Paint.PaperWhite), 0, 1).BringForward(5);
    }

    static ClipTrack[] Zoom(float startProgress, float endProgress)
    {
        const float growth = ActorScaleInTalk - ActorScaleInTown;
        const float outwardMove = TalkX - PairX, verticalMove = TalkY - PairY;
        return [
            MovePart("TownLayer/Town", "Scale", new(TownZoom, TownZoom, 0)),
            MovePart("Charactor/LinkChr1", "Position", new(-outwardMove, verticalMove, 0)),
            MovePart("Charactor/LinkChr2", "Position", new(outwardMove, verticalMove, 0)),
            MovePart("Charactor/LinkChr1", "Scale", new(growth, growth, 0)),
            MovePart("Charactor/LinkChr2", "Scale", new(growth, growth, 0)),
        ];

        ClipTrack MovePart(string part, string member, Vector3 change) =>
            ChangeBy(part, member, At(0, change * startProgress), At(1, change * endProgress, Ease.InOut));
    }

    /// <summary>Moves one of the two walkers aside, from one share of the way to another.</summary>
    static ClipTrack StepAside(int walker, float duration, float startProgress, float endProgress)
    {
        bool isLeftWalker = walker == 1;
        float distance = isLeftWalker ? -60 : 60;
        return ChangeBy($"Walker{walker}", "Position.X",
            At(0, startProgress * distance), At(duration, endProgress * distance, Ease.InOut));
    }
}
