namespace TesselLib;

/// <summary>
/// Sits on the root of a scene and makes it known under its name, hidden at first. A second scene of the same name ends
/// itself.
/// </summary>
public sealed class MultiSceneRoot : Component
{
    protected override void Begin()
    {
        if (MultiSceneManager.GetInstance() is not { } scenes) return;
        if (scenes.EntryScene(Object.Name, Object)) Object.Active = false;
        else Object.Discard();
    }
}
