namespace Quorel.Features.Cutscene;

static class ObjectPaths
{
    /// <summary>A reference and its path, each found by the other, so that one of them survives being saved.</summary>
    public static (SceneObject? Thing, string Path) Join(SceneObject? thing, string path) =>
        thing.IsLive()
            ? (thing, ReelManager.GetTransformPath(thing))
            : (path.Length > 0 ? Scene.Current.Find(path) : null, path);
}
