using Quorel.Content.Templates;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;

namespace Quorel.Content.Staging;

/// <summary>Where outings are played: a stage for all spots, what stands at each, and the quay of the way home.</summary>
public sealed class OutingStages : ITemplates
{
    const string Folder = "Prefab/3D/OutingMain/";

    public void Write(TemplateBook book)
    {
        book.Add(Folder + "SpotAll/SpotAll", static t =>
        {
            t.Add<Panel>(static panel => panel.FarToNear = true);
            foreach (string link in (string[])["Link_Spot", "Link_Obj", "Link_SdChr"]) t.Group(link);
        });
        foreach (var scene in StagedScene.All(new(Tool.ProjectFolder.Content)).Where(static scene => scene is { Folder: "outings", Faults.Count: 0 }))
        {
            // "spot-A" of the first map
            string spot = $"Spot001{scene.Name[^1]}";
            if (scene.Name != "common") book.Add($"{Folder}Spot/Spot001/{spot}/{spot}", t => StageTemplates.WriteSet(t, scene));
            else book.Add(Folder + "SpotAll/SpotAll_Result", t =>
            {
                t.Add<Panel>(static panel => panel.FarToNear = true);
                var view = t.Group(SequenceTemplates.View);
                // High windows show more of the quay; the two who talk stand on it.
                view.Sprite("Quay", "White", 0, -709, 1720, 700, Colour.Parse("654675")).Object.Place += new System.Numerics.Vector3(0, 0, Depth.Of("near"));
                StageTemplates.WriteSet(view, scene);
            });
        }
    }
}
