/*
 * Sends the player to a given episode of the main story or to its top screen, depending on which
 * setter the owner calls.
 */
namespace Quorel.Features.Event.Top;

public sealed class EventTopPetitButtonMainStory : CommonButton
{
    public void SetMoveToStoryMainStory(int act, int episode) =>
        SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Story_Main_Story, ("storyId", act), ("storyEpisodeId", episode)));
    public void SetMoveToStoryMainTop() => SetDelegate(static _ => AppSceneEventTop.Leave(ScreenType.Story_Main_Top));
}
