namespace TesselLib;

/// <summary>
/// Sits on the root of a scene. The first one makes the manager; the scenes that come later stay hidden until they are
/// asked for.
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
