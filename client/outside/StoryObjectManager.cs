/*
 * Passes objects on to Discard or DiscardNow and keeps no state.
 */
namespace Quorel.Outside;

public sealed class StoryObjectManager : Component
{
    public void destroy(SceneObject thing) => thing.Discard();
    public void destroyImmediate(SceneObject thing) => thing.DiscardNow();
}
