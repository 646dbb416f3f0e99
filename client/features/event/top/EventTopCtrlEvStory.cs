/*
 * Fills the label, the mark for unread episodes and the button from one event row, with 0 for a
 * missing story id.
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>The way to the event's own story. Unread episodes are marked.</summary>
public sealed class EventTopCtrlEvStory : AutoHierarchy
{
    [Authored] EventTopButtonEvStory m_btnEvStory = null!;
    [Authored] EventTopLabelEvStory m_popInfo = null!;
    [Authored] SceneObject m_new = null!;

    public void Init(MEventObject row)
    {
        int story = row.event_story_id ?? 0;
        m_popInfo.Init(row, story);
        // Without an episode list the comparison is null == true, so the mark stays hidden.
        m_new.Active = SysUser.Instance.u_story_event_episode?.Any(one => one.event_story_id == story && one.read_flag == 0) == true;
        m_btnEvStory.Init(story);
    }
}
