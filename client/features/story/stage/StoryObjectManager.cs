/*
 * Passes requests to remove scene objects on to Discard or DiscardNow.
 */
namespace Quorel.Features.Story.Stage;

public sealed class StoryObjectManager : Component
{
    public void destroy(SceneObject thing) => thing.Discard();
    public void destroyImmediate(SceneObject thing) => thing.DiscardNow();
}
