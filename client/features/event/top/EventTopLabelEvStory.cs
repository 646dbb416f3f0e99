/*
 * Looks for the first episode in the list that the player doesn't have and whose threshold lies
 * above the player's points, then shows its name and the points still missing. Without such an
 * episode, a fixed text takes their place. Subclasses can change the wording through Missing.
 */
using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Which episode opens next, and what it asks for.</summary>
public class EventTopLabelEvStory : CommonLabelObject
{
    public void Init(MEventObject row, int story)
    {
        long points = SysUser.GetEventPoint(row.event_id);
        // A threshold equal to the player's points counts as reached. Find returns the first
        // match, so the list's order decides which episode is next.
        var next = (SysMaster.GetStoryEventEpisodeObjectList(story) ?? []).Find(one => one.story_open_event_point > points && !IsOpened(one));
        if (next == null)
        {
            SetLabel(Words.Ev_Badge02.Text());
            return;
        }
        // Only the first line of a name with line breaks is used.
        string name = (SysString.GetD_StoryEvent(next.event_story_episode_name_id) ?? "").Split('\n')[0];
        SetLabel(Missing(row, name, $"{next.story_open_event_point - points:#,0}"));
    }

    protected virtual string Missing(MEventObject row, string episode, string points) =>
        Words.Ev_Badge01.Text(episode, points);

    /// <summary>The player may have opened an episode when the event last ran.</summary>
    static bool IsOpened(MStoryEventEpisodeObject episode) =>
        SysUser.GetStoryEventEpisodeObject(episode.event_story_id, episode.event_story_episode_id) != null;
}
