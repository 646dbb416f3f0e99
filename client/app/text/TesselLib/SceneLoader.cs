using Request = Quorel.Assets.AppResourceManager.Request;

namespace TesselLib;

/// <summary>Loads whole scenes: templates whose topmost object, the scene's root, has the scene's name.</summary>
static class SceneLoader
{
    // Sent to all components of a root when it is shown again, and before it is hidden.
    public const string ShownMethod = "PostActiveSceneRoot", HidingMethod = "PreInactiveSceneRoot";

    /// <summary>Loads a scene beside those that are there. A scene that doesn't exist loads nothing.</summary>
    public static Request LoadAdd(string sceneName) => AppResourceManager.LoadAsync<Template>(template =>
    {
        if (template == null) Sys.LogError($"{sceneName} is no scene");
        else template.Copy();
    }, $"Prefab/Scene/{sceneName}.prefab", AppTag.Static);

    /// <summary>Frees the memory of objects that are no longer in use.</summary>
    public static Request UnloadUnusedAssets()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        var request = new Request();
        request.Finish();
        return request;
    }
}
