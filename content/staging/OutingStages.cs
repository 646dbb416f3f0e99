using Quorel.Content.Templates;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Outing;

namespace Quorel.Content.Staging;

/// <summary>
/// Where outings are played: a stage for all spots, what stands at each, and the quay of the way home.
/// </summary>
public sealed class OutingStages : ITemplates
{
    const string Folder = "Prefab/3D/OutingMain/";

    /// <summary>From right to left, up and down, and never in a hurry.</summary>
    static StateSet Crosses(string name, float seconds, float bob) => new("Crosses" + name, "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("Cross", seconds, false,
            [new("", "Place.X", true, [new(0, 1000), new(seconds, -1000)]),
                new("", "Place.Y", true,
                    [.. Enumerable.Range(0, 9).Select(i => new ClipKey(seconds * i / 8, i % 2 * bob, Ease.InOut))])]),
    ]);

    /// <summary>Before the sea and behind everybody's feet, with a pale edge. High windows show more of it.</summary>
    public static void PutQuay(TemplateMaker view)
    {
        const float top = -190, edge = 12, high = 870;
        var depth = new System.Numerics.Vector3(0, 0, Depth.Of("near") - 0.001f);
        view.Sprite("Edge", "White", 0, top - edge / 2, 1720, edge, Colour.Parse("A27FA6")).Object.Place += depth;
        view.Sprite("Quay", "White", 0, top - edge - high / 2, 1720, high, Colour.Parse("654675")).Object.Place +=
            depth;
        // Where the wall's picture ends, below those who sit on its edge.
        const float end = -359;
        view.Sprite("Wall", "White", 0, end - high / 2, 1720, high, Colour.Parse("664776")).Object.Place +=
            new System.Numerics.Vector3(0, 0, Depth.Of("near") - 0.003f);
    }

    public void Write(TemplateBook book)
    {
        book.Add(Folder + "SpotAll/SpotAll", static t =>
        {
            t.Add<Panel>(static panel => panel.FarToNear = true);
            foreach (string link in (string[])["Link_Spot", "Link_Obj", "Link_SdChr"]) t.Group(link);
            StageRigs.PutAround(t, StageRigs.Apron);
            // Before the sky, behind all else, so that rooms show it in their windows.
            var sky = t.Group("Sky").Add<OutingSky>();
            sky.Object.Place = new(0, 196, Depth.Of("sky") - 0.01f);
            sky.Group("Passer1").Moves(Crosses("Gull", 7, 30)).Sprite("Picture", "Sky_Gull");
            var kite = sky.Group("Passer2").Moves(Crosses("Flyer", 11, 16));
            kite.Sprite("Kite", "Map_Kite", 0, 40).Front(2);
            kite.Sprite("Picture", "Town_Walker1", 2, -62, 50, 92);
            sky.Group("Passer3").Moves(Crosses("Pigeon", 9, 44)).Sprite("Picture", "Sky_Pigeon");
        });
        foreach (var scene in StagedScene.All(new(Tool.ProjectFolder.Content))
            .Where(static scene => scene is { Kind.IsTimeline: true, Faults.Count: 0 }))
        {
            // "spot-A" of the first map
            string spot = "Spot001" + scene.Name.Replace("spot-", "");
            if (!scene.Kind.ComesHome)
                book.Add($"{Folder}Spot/Spot001/{spot}/{spot}", t => StageTemplates.WriteSet(t, scene));
            else book.Add(Folder + "SpotAll/SpotAll_Result", t =>
            {
                // Here the view rests: in upright windows as near as the two who talk can both be seen whole.
                t.Add<Panel>(static panel => panel.FarToNear = true).UprightScale(1.36f);
                StageTemplates.WriteSet(t.Group(SequenceTemplates.View), scene);
                StageRigs.PutAround(t, scene.Kind.Apron);
            });
        }
    }
}
