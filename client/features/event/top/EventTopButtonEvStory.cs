/*
 * Leaves the event page for the story screen, passing on the story id from Init.
 */
namespace Quorel.Features.Event.Top;

public sealed class EventTopButtonEvStory : CommonButton
{
    public void Init(int story) => SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Story_Event_Story, ("storyId", story)));
}
