namespace Quorel.Features.Cutscene;

static class ObjectPaths
{
    /// <summary>
    /// Finds an object by its path, or the path of an object, so that it is enough to save one of both.
    /// </summary>
    public static (SceneObject? Thing, string Path) Resolve(SceneObject? thing, string path) =>
        thing.IsLive()
            ? (thing, ReelManager.GetTransformPath(thing))
            : (path.Length > 0 ? Scene.Current.Find(path) : null, path);
}
