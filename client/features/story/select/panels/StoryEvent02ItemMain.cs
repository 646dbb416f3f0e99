/*
 * Fills one reusable row with an episode and decides what its tap does. An open episode starts the
 * scene. For a locked one the tap looks for an event that can still open it, first an encore and
 * then the event itself; without one it offers bookmarks if the story allows them, or else shows a
 * plain notice.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>An episode of an event's story. One that is greyed out still says what opens it.</summary>
public sealed class StoryEvent02ItemMain : CommonButton
{
    [Authored] Label m_labelNum = null!, m_labelTitle = null!;
    [Authored] SceneObject m_new = null!, m_locked = null!;

    protected override void Reset()
    {
        base.Reset();
        setHierarchy(out m_labelNum!, "Label_StoryNum");
        setHierarchy(out m_labelTitle!, "Label_Title");
        setHierarchy(out m_new!, "Ctrl_New");
    }

    public void SetEventItem02(AppSceneStory.EventStoryEpisodeInfo info,
        StorySelectMain.inDialogSimpleDelegate inDialogDelegate,
        StoryCtrlEvent02.inDialogStoryEventOpenConfirmDelegate inDialogStoryEventOpenConfirm)
    {
        (m_labelNum.Text, m_labelTitle.Text) = StoryCtrlEvent02.NameOf(info);
        m_new.Active = info is { openFlag: true, readFlag: false };
        m_locked.Active = !info.openFlag;
        SetGreyedOut(!info.openFlag);
        SetDelegate(state =>
        {
            var screen = AppSceneStory.Instance!;
            if (state == State.NonGreyedOut)
                screen.NextScene(AppSceneStory.StoryType.Event, info.eventId, info.eventepisodeId, programId: null);
            else if (screen.mEventStorInfoList.TryGetValue(info.eventId, out var story))
            {
                // Either flag is enough to rule out the event itself. An encore's name still wins,
                // so while one runs the bookmark dialog isn't offered even if bookmarkOpenFlag is
                // set.
                bool isOver = story.bookmarkOpenFlag || story.eventEndFlag;
                string? runningEvent = FindEncoreName(info.eventId)
                    ?? (isOver ? null : SysString.GetD_Event(story.eventNameId ?? 0));
                if (runningEvent == null && story.bookmarkOpenFlag)
                    inDialogStoryEventOpenConfirm(info.eventId, info.eventepisodeId,
                        info.bookmarkItemId, info.bookmarkConsumeNum);
                else inDialogDelegate(St_Dialog_Title02.Text(),
                    runningEvent == null ? St_Dialog_Text12.Text() : St_Dialog_Text11.Text(runningEvent));
            }
        });
    }

    /// <returns>The name of the event when the player is in its encore, whose points then open the story; otherwise
    /// null.</returns>
    static string? FindEncoreName(int story)
    {
        if (SysUser.Instance.u_event_revival_select is not { event_id: var encoreEventId }) return null;
        // The encore has an id of its own; original_event_id ties it to the story, so an encore
        // 905 of event 31 matches only story 31.
        bool belongsToStory = SysMaster.GetEventRevivalObject(encoreEventId)?.original_event_id == story;
        var encore = SysMaster.GetEventObjectPassEventId(encoreEventId);
        // An encore of another story, an unknown or an ended one counts as none, so the caller
        // goes on to the event itself.
        if (!belongsToStory || encore == null || SysMaster.HasEnded(encore)) return null;
        return SysString.GetD_Event(encore.event_name_id);
    }
}
