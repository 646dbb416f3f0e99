namespace TesselLib;

/// <summary>
/// Registers the scene whose root is this component's object, and hides the scene at first. A second scene of the same
/// name is discarded.
/// </summary>
public sealed class MultiSceneRoot : Component
{
    protected override void Begin()
    {
        if (MultiSceneManager.GetInstance() is not { } scenes) return;
        bool isOnlySceneOfName = scenes.EntryScene(Object.Name, Object);
        if (isOnlySceneOfName) Object.Active = false;
        else Object.Discard();
    }
}
