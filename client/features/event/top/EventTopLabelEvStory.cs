using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Which episode opens next, and what it asks for.</summary>
public class EventTopLabelEvStory : CommonLabelObject
{
    public void Init(MEventObject row, int story)
    {
        long points = SysUser.GetEventPoint(row.event_id);
        var next = (SysMaster.GetStoryEventEpisodeObjectList(story) ?? []).Find(one => one.story_open_event_point > points && !IsOpened(one));
        if (next == null)
        {
            SetLabel(SysString.GetEvent(Words.Ev_Badge02) ?? "");
            return;
        }
        string name = (SysString.GetD_StoryEvent(next.event_story_episode_name_id) ?? "").Split('\n')[0];
        SetLabel(string.Format(SysString.GetEvent(Words.Ev_Badge01_01) ?? "{0}", name, $"{next.story_open_event_point - points:#,0}",
            SysString.GetEventUnitName(row.unit_name_id)));
    }

    protected virtual bool IsOpened(MStoryEventEpisodeObject episode) => false;
}
