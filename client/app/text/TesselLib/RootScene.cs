namespace TesselLib;

/// <summary>
/// Registers the scene whose root is this component's object. The first one makes the manager; later scenes stay hidden
/// until they are requested.
/// </summary>
public sealed class RootScene : Component
{
    bool m_isEntryScene;

    protected override void Made()
    {
        if (SceneTransitionManager.GetInstance() != null) return;
        m_isEntryScene = true;
        new SceneObject(nameof(SceneTransitionManager)).Add<SceneTransitionManager>();
    }

    protected override void Begin()
    {
        SceneTransitionManager.GetInstance()?.SetRootScene(Object);
        if (!m_isEntryScene) Object.Active = false;
    }
}
