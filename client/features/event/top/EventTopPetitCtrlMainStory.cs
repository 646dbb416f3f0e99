using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>The main story goes on, also while something small is on.</summary>
public sealed class EventTopPetitCtrlMainStory : AutoHierarchy
{
    [Authored] EventTopPetitButtonMainStory m_btnMainStory = null!;
    [Authored] Label m_popInfo = null!;

    public void Init()
    {
        var next = NextEpisode();
        m_popInfo.Text = next == null ? "" : Words.Ev_MainStoryNew.Text();
        if (next is { } one) m_btnMainStory.SetMoveToStoryMainStory(one.Act, one.Episode);
        else m_btnMainStory.SetMoveToStoryMainTop();
    }

    /// <summary>The first one that the player has and hasn't read, or else the first that he hasn't got.</summary>
    static (int Act, int Episode)? NextEpisode()
    {
        var own = SysUser.Instance.u_story_episode ?? [];
        if (own.FirstOrDefault(static row => row.read_flag == 0) is { } unread) return (unread.act_id, unread.episode_id);
        return (SysMaster.Instance.m_story_episode ?? []).ElementAtOrDefault(own.Length) is { } next ? (next.act_id, next.episode_id) : null;
    }
}
