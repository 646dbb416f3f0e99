using Quorel.Content.Templates;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Outing;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Staging;

/// <summary>The stages of outings: one for all spots, the set of each spot, and the quay for the way home.</summary>
public sealed class OutingStages : ITemplates
{
    const string Folder = "Prefab/3D/OutingMain/";

    /// <summary>Returns the animation of a thing that crosses the sky to the left, moving up and down.</summary>
    static StateSet CreateCrossing(string name, float seconds, float bob) => new("Crosses" + name, "Off",
    [
        Clip("Off", 0, Hide()),
        Clip("Cross", seconds,
            ChangeBy(Self, "Position.X", At(0, 1000), At(seconds, -1000)),
            ChangeBy(Self, "Position.Y",
                [.. Enumerable.Range(0, 9).Select(i => At(seconds * i / 8, i % 2 * bob, Ease.InOut))])),
    ]);

    /// <summary>Adds the quay behind all people's feet. It is high, since upright windows show more of it.</summary>
    public static void AddQuay(TemplateMaker view)
    {
        const float quayTop = -190, edgeHeight = 12, wallHeight = 870;
        var inFrontOfNearLayer = new System.Numerics.Vector3(0, 0, Depth.Of("near") - 0.001f);
        const float width = Pictures.SceneJobs.SheetWidth;
        view.Sprite("Edge", "White", 0, quayTop - edgeHeight / 2, width, edgeHeight, Colour.Parse("A27FA6"))
            .Object.Position += inFrontOfNearLayer;
        const float wallY = quayTop - edgeHeight - wallHeight / 2;
        view.Sprite("Quay", "White", 0, wallY, width, wallHeight, Colour.Parse("654675"))
            .Object.Position += inFrontOfNearLayer;
        // The picture of the place shows only the upper end of the wall, on whose edge people may sit. Below this
        // height, another sprite continues the wall.
        const float pictureBottom = -359;
        var inFrontOfQuay = new System.Numerics.Vector3(0, 0, Depth.Of("near") - 0.003f);
        view.Sprite("Wall", "White", 0, pictureBottom - wallHeight / 2, width, wallHeight, Colour.Parse("664776"))
            .Object.Position += inFrontOfQuay;
    }

    public void Write(TemplateBook book)
    {
        book.Add(Folder + "SpotAll/SpotAll", WriteSpots);
        foreach (var scene in StagedScene.All(new(Tool.ProjectFolder.Content))
            .Where(static scene => scene is { Kind.IsPlayedAsTimelines: true, Faults.Count: 0 }))
        {
            // The scene "spot-A" belongs to the first map, where the game calls it "Spot001A".
            string spot = "Spot001" + scene.Name.Replace("spot-", "");
            if (!scene.Kind.IsWayHome)
                book.Add($"{Folder}Spot/Spot001/{spot}/{spot}", t => StageTemplates.WriteStageSet(t, scene));
            else book.Add(Folder + "SpotAll/SpotAll_Result", t => WriteResult(t, scene));
        }
    }

    static void WriteSpots(TemplateMaker t)
    {
        t.Add<Panel>(static panel => panel.FarToNear = true);
        foreach (string link in (string[])["Link_Spot", "Link_Obj", "Link_SdChr"]) t.Group(link);
        StageRigs.AddSurroundings(t, StageRigs.StageExtension);
        // Birds and kites lie just before the sky and behind all else, so that rooms show them in their windows.
        var sky = t.Group("Sky").Add<OutingSky>();
        sky.Object.Position = new(0, 196, Depth.Of("sky") - 0.01f);
        sky.Group("Passer1").Animate(CreateCrossing("Gull", seconds: 7, bob: 30)).Sprite("Picture", "Sky_Gull");
        // A walker hangs on the kite.
        var kiteFlyer = sky.Group("Passer2").Animate(CreateCrossing("Flyer", seconds: 11, bob: 16));
        kiteFlyer.Sprite("Kite", "Map_Kite", 0, 40).BringForward(2);
        kiteFlyer.Sprite("Picture", "Town_Walker1", 2, -62, 50, 92);
        sky.Group("Passer3").Animate(CreateCrossing("Pigeon", seconds: 9, bob: 44)).Sprite("Picture", "Sky_Pigeon");
    }

    static void WriteResult(TemplateMaker t, StagedScene scene)
    {
        // On the way home the view stands still. Upright windows enlarge it until the two people who talk fill their
        // width.
        t.Add<Panel>(static panel => panel.FarToNear = true).UprightScale(1.36f);
        StageTemplates.WriteStageSet(t.Group(SequenceTemplates.ViewName), scene);
        StageRigs.AddSurroundings(t, scene.Kind.StageExtension);
    }
}
