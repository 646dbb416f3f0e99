using Quorel.Content.Templates;
using Quorel.Content.Tool;
using Quorel.Engine.Reels;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Ui.Chrome;

namespace Quorel.Content.Staging;

/// <summary>
/// The stage of each scene: its place, its things, and an empty object for every figure, where the sequences look for them. "duel/duel" becomes
/// "Prefab/3D/Stage/duel/duel".
/// </summary>
public sealed class StageTemplates : ITemplates
{
    public const string Folder = "Prefab/3D/Stage/";

    public void Write(TemplateBook book)
    {
        foreach (var scene in StagedScene.All(new(ProjectFolder.Content)).Where(static scene => scene.Faults.Count == 0)) book.Add(PathOf(scene), t => Write(t, scene));
    }

    public static string PathOf(StagedScene scene) => $"{Folder}{scene.Folder}/{scene.Name}";

    static void Write(TemplateMaker t, StagedScene scene)
    {
        t.Add<Panel>(panel => panel.FarToNear = true);
        var view = t.Group(SequenceTemplates.View);
        if (scene.SetFile!.Contains("scenes"))
        {
            var place = view.Group("Scenery").Add<Scenery>();
            for (int i = 0; i < Depth.Layers.Length; i++)
                place.Picture($"Sheet{i + 1}", 1720, 900, path: Scenery.PathOf(scene.Place, Depth.Layers[i])).Object.Place = new(0, 0, Depth.Of(Depth.Layers[i]));
        }
        foreach (var player in SequenceList.Of(scene).SelectMany(static sequence => sequence.Players).DistinctBy(static player => player.Owner)) Put(view, scene, player);
    }

    /// <summary>Links stand where the game puts figures under them; things are there from the start.</summary>
    static void Put(TemplateMaker view, StagedScene scene, Player player)
    {
        var at = view;
        string[] path = player.Owner.Split('/');
        foreach (string name in path[..^1])
            if (at.Object.Child(name) != null) at = at.Inside(name);
            else
            {
                at = at.Group(name);
                if (name != path[^2]) continue;
                at.Object.Place = new(player.Frame.X, player.Frame.Y, 0);
                at.Object.Size = new(player.Frame.Mirrored ? -player.Frame.Size : player.Frame.Size, player.Frame.Size, 1);
            }
        if (!scene.Things.TryGetValue(player.Role, out var thing) || at.Object.Child(path[^1]) != null) return;
        // A piece of the place is painted there.
        if (thing.Source.Replace("front ", "") is var source && source.Contains(' ')) return;
        var prop = at.Group(path[^1]).Add<Prop>();
        float size = (float)thing.Size;
        var picture = prop.Picture("Pictures", ThingPictures.Width * size, ThingPictures.Height * size, (ThingPictures.Width / 2f - ThingPictures.X) * size,
            (ThingPictures.Y - ThingPictures.Height / 2f) * size, ThingPictures.PathOf(source));
        prop.Set<Prop>(one => one.m_pictures = [picture.Object.Get<Picture>()!]);
    }
}
