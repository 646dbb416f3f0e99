namespace Quorel.Features.Cutscene;

static class ObjectPaths
{
    /// <summary>
    /// Completes an object reference and its path from one another, so that one of them is enough after saving.
    /// </summary>
    public static (SceneObject? Thing, string Path) Resolve(SceneObject? thing, string path) =>
        thing.IsLive()
            ? (thing, ReelManager.GetTransformPath(thing))
            : (path.Length > 0 ? Scene.Current.Find(path) : null, path);
}
