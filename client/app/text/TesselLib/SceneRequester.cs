namespace TesselLib;

/// <summary>
/// Requests another scene that this component's scene needs, and does so again whenever this component's scene is shown
/// again.
/// </summary>
public sealed class SceneRequester : Component
{
    /// <summary>Whether the requested scene is also shown, not only loaded.</summary>
    [Authored] public bool IsSceneShown;
    [Authored] public string SceneName = "";

    public bool IsCommonRequested { get; private set; }
    bool HasRequestedScene
    {
        get => IsCommonRequested;
        set => IsCommonRequested = value;
    }

    static MultiSceneManager? Scenes =>
        Scene.Current.Find(MultiSceneManager.MANAGER_OBJECT_NAME)?.Get<MultiSceneManager>();

    protected override void Tick(float step)
    {
        if (HasRequestedScene || Scenes is not { } scenes) return;
        if ((scenes.isExistScene(SceneName) || scenes.Request(SceneName, MultiSceneManager.RequestOp.LoadAddSync))
            && IsSceneShown)
            scenes.Request(SceneName, MultiSceneManager.RequestOp.Active);
        HasRequestedScene = true;
    }

    /// <summary>Makes the component request its scene again. Called by name when the root is shown.</summary>
    public void PostActiveSceneRoot() => HasRequestedScene = false;

    [ForPatches] public void SetActiveState(bool isActive)
    {
        if (Scenes is not { } scenes || !scenes.isExistScene(SceneName)) return;
        IsSceneShown = isActive;
        scenes.Request(SceneName, isActive ? MultiSceneManager.RequestOp.Active : MultiSceneManager.RequestOp.Inactive);
    }
}
