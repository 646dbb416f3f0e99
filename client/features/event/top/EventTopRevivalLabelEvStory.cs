using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>The player may have opened an episode when the encore first ran.</summary>
public class EventTopRevivalLabelEvStory : EventTopLabelEvStory
{
    protected override bool IsOpened(MStoryEventEpisodeObject episode) =>
        SysUser.GetStoryEventEpisodeObject(episode.event_story_id, episode.event_story_episode_id) != null;
}
