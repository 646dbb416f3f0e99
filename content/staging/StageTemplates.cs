using Quorel.Content.Pictures;
using Quorel.Content.Templates;
using Quorel.Content.Tool;
using Quorel.Engine.Widgets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Ui.Chrome;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Staging;

/// <summary>
/// The stage of each scene: its place, its things, and an empty object for every figure, where sequences look for it.
/// The stage of "duel/duel" is "Prefab/3D/Stage/duel/duel".
/// </summary>
public sealed class StageTemplates : ITemplates
{
    public const string Folder = "Prefab/3D/Stage/";

    const float DoorWidth = 84, DoorHeight = 184;

    /// <summary>The height at which signs hang, above a balloon of two lines.</summary>
    const float SignHeight = 118;

    /// <summary>How much higher signs hang in upright windows, where balloons are larger.</summary>
    const float UprightSignRise = 34;

    /// <summary>
    /// The factor by which signs grow in upright windows. The factor counts twice, because a label also takes the size
    /// of the object on which it hangs.
    /// </summary>
    const float UprightSignScale = 1.2f;

    public void Write(TemplateBook book)
    {
        foreach (var scene in StagedScene.All(new(ProjectFolder.Content))
            .Where(static scene => scene.Faults.Count == 0))
        {
            book.Add(PathOf(scene), t => Write(t, scene));
            if (scene.Kind.IsTheatrePlay) book.Add(StageSetPathOf(scene), t => WriteStageSet(t, scene));
        }
    }

    public static string PathOf(StagedScene scene) => $"{Folder}{scene.Folder}/{scene.Name}";

    /// <summary>Returns the path of a play's place and things, for the stage that all plays share.</summary>
    public static string StageSetPathOf(StagedScene play) => $"Prefab/3D/ShowMain/Set/{play.Name}";

    /// <param name="otherScenes">Scenes that are played on the same stage, with things of their own.</param>
    public static void Write(TemplateMaker t, StagedScene scene, params StagedScene[] otherScenes)
    {
        t.Add<Panel>(panel => panel.FarToNear = true);
        var view = t.Group(SequenceTemplates.ViewName);
        // Draws and duels have machinery of their own, and outings only an open curtain and the audience.
        if (scene.Kind.IsPlayedAsTimelines) StageRigs.AddSurroundings(t, scene.Kind.StageExtension);
        else if (scene.Kind.PlaysPartsInOrder) StageRigs.AddMachinery(t, scene.Kind.StageExtension);
        WriteStageSet(view, scene);
        foreach (var otherScene in otherScenes) PutRoles(view, otherScene);
    }

    internal static void WriteStageSet(TemplateMaker view, StagedScene scene)
    {
        bool hasPassingGround = scene.Cues.Exists(static cue => cue.Who == "ground");
        if (scene.HasScenery)
        {
            float groundBesidePictures = hasPassingGround ? PassingGround.MaxDistance : 0;
            var place = view.Group("Scenery")
                .Add<Scenery>(scenery => scenery.GroundBesidePictures = groundBesidePictures);
            for (int i = 0; i < Depth.Layers.Length; i++)
                place.Picture($"Picture{i + 1}", SceneJobs.SheetWidth, SceneJobs.SheetHeight,
                    path: LayerPathOf(scene, Depth.Layers[i]))
                    .Object.Position = new(0, 0, Depth.Of(Depth.Layers[i], scene));
        }
        if (scene.Kind.IsWayHome) OutingStages.AddQuay(view);
        if (hasPassingGround)
            view.Group(SequenceTemplates.GroundName)
                .Add<PassingGround>(ground => ground.m_layers = [.. Enumerable.Range(1, Depth.Layers.Length)
                    .Select(i => view.Object.FindByPath($"Picture{i}")!.Get<Picture>()!)]);
        // Signs come down on strings, over the heads.
        float behindFrontLayer = Depth.Of("front") + 0.01f;
        foreach (string place in scene.Cues.Where(static cue => cue.Who == "sign")
            .Select(static cue => cue.Action["at ".Length..]).Distinct().Where(place => !scene.Roles.Contains(place)))
        {
            string[] stageMarkAndHeight = place.Split(',');
            if (!double.TryParse(stageMarkAndHeight[0],
                System.Globalization.CultureInfo.InvariantCulture, out double stageMark))
                continue;
            float height = stageMarkAndHeight.Length > 1 ? int.Parse(stageMarkAndHeight[1]) : SignHeight;
            view.Group(SequenceTemplates.SignNameAt(place), (float)Spot.XOfStageMark(stageMark), height)
                .UprightBy(x: 0, y: UprightSignRise, scale: UprightSignScale)
                .Object.Position += new System.Numerics.Vector3(0, 0, behindFrontLayer);
        }
        foreach (var (voice, place) in scene.OffstageVoices)
            view.Group(SequenceTemplates.VoiceNameOf(voice), (float)place.X, (float)place.Y);
        PutRoles(view, scene);
    }

    static void PutRoles(TemplateMaker view, StagedScene scene)
    {
        foreach (var stagedRole in SequenceList.Of(scene).SelectMany(static sequence => sequence.AnimatedRoles)
            .DistinctBy(static stagedRole => stagedRole.OwnerPath))
            PutRole(view, scene, stagedRole);
    }

    public static string LayerPathOf(StagedScene scene, string layer) =>
        SceneryPiecePictures.LayersOf(scene).Contains(layer)
            ? SceneryPiecePictures.PathOf(scene, layer)
            : Scenery.PathOf(scene.Place, layer);

    public static string PicturePathOf(StagedScene scene, string thing) =>
        scene.Things[thing].SceneryPiece != null ? SceneryPiecePictures.PathOf(scene, thing)
            : ThingPictures.PathOf(scene.Things[thing].DrawingName);

    /// <summary>Adds the object under which the game puts a role's figure, or the thing itself.</summary>
    static void PutRole(TemplateMaker view, StagedScene scene, StagedRole stagedRole)
    {
        var parent = view;
        string[] path = stagedRole.OwnerPath.Split('/');
        foreach (string name in path[..^1])
            if (parent.Object.FindChild(name) != null) parent = parent.FindChild(name);
            else
            {
                parent = parent.Group(name);
                if (name != path[^2]) continue;
                var parentFrame = stagedRole.ParentFrame;
                parent.Object.Position = new(parentFrame.X, parentFrame.Y, parentFrame.Z);
                float scale = parentFrame.Size;
                parent.Object.Scale = new(parentFrame.Mirrored ? -scale : scale, scale, 1);
                // In upright windows the figure may stand elsewhere, in another size, and nearer.
                if (parentFrame.Upright is { } upright)
                    parent.UprightAt(upright.X, upright.Y).UprightScale(upright.Size / parentFrame.Size)
                        .Set<UprightPart>(static part => part.UprightShiftToCamera = Depth.UprightShiftToCamera);
            }
        if (!scene.Things.TryGetValue(stagedRole.Role, out var thing) || parent.Object.FindChild(path[^1]) != null)
            return;
        // Things are switched off until a sequence shows them.
        var prop = parent.Group(path[^1]).Add<Prop>().Off();
        if (thing.SceneryPiece != null)
        {
            // A piece may be a door, which hangs on its left side and has light behind it.
            prop.Sprite("Light", "White", x: 0, y: DoorHeight / 2, DoorWidth, DoorHeight, Paint.LampPale).Off();
            const float hingeX = -DoorWidth / 2;
            var doorLeaf = prop.Group("DoorLeaf", hingeX);
            float pictureX = SceneryPiecePictures.Size / 2f - SceneryPiecePictures.OriginX + DoorWidth / 2,
                pictureY = SceneryPiecePictures.OriginY - SceneryPiecePictures.Size / 2f;
            doorLeaf.Picture("Pictures", SceneryPiecePictures.Size, SceneryPiecePictures.Size,
                pictureX, pictureY, PicturePathOf(scene, stagedRole.Role)).BringForward(1);
            prop.Set<Prop>(one => one.m_pictures = [doorLeaf.Object.FindFirst<Picture>()!]);
            return;
        }
        var (size, source) = ((float)thing.Size, thing.DrawingName);
        int extraHeight = ThingPictures.GetExtraHeight(source);
        // The prop's own place is where it is held.
        float width = ThingPictures.GetWidth(source) * size, height = (extraHeight + ThingPictures.Height) * size,
            middleY = (ThingPictures.GripY + (extraHeight - ThingPictures.Height) / 2f) * size;
        var picture = prop.Picture("Pictures", width, height, 0, middleY, PicturePathOf(scene, stagedRole.Role));
        prop.Set<Prop>(one => one.m_pictures = [picture.Object.Get<Picture>()!]);
    }
}
