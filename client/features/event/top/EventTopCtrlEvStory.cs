using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the event's own story, and what opens its next episode.</summary>
public sealed class EventTopCtrlEvStory : AutoHierarchy
{
    [Authored] CommonButton m_btnEvStory = null!;
    [Authored] Label m_popInfo = null!;
    [Authored] SceneObject m_new = null!;

    public void Init(MEventObject row)
    {
        int story = row.event_story_id ?? 0;
        m_popInfo.Text = Badge(row, story);
        m_new.Active = SysUser.Instance.u_story_event_episode?.Any(one => one.event_story_id == story && one.read_flag == 0) == true;
        m_btnEvStory.SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Story_Event_Story, ("storyId", story)));
    }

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
