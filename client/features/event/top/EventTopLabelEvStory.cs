using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Which episode opens next, and what it asks for.</summary>
public sealed class EventTopLabelEvStory : CommonLabelObject
{
    public void Init(MEventObject row, int story) => SetLabel(Badge(row, story));

    static string Badge(MEventObject row, int story)
    {
        long points = SysUser.GetEventPoint(row.event_id);
        bool encore = Sys.IsRevivalEvent(row.event_type);
        // The player may have opened it when the encore first ran.
        var next = (SysMaster.GetStoryEventEpisodeObjectList(story) ?? []).Find(one => one.story_open_event_point > points
            && !(encore && SysUser.GetStoryEventEpisodeObject(one.event_story_id, one.event_story_episode_id) != null));
        if (next == null) return SysString.GetEvent(Words.Ev_Badge02) ?? "";
        string name = (SysString.GetD_StoryEvent(next.event_story_episode_name_id) ?? "").Split('\n')[0];
        return string.Format(SysString.GetEvent(Words.Ev_Badge01) ?? "{0}", name, $"{next.story_open_event_point - points:#,0}");
    }
}
