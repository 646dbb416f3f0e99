/*
 * Shows the picture, name and read counts of one event story. SetEventItem01 must run before
 * RefreshPop is called from outside, because RefreshPop looks up the records by the stored id and
 * counts anew at each call.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>A picture in the list of events; a tap opens the episodes of the event's story.</summary>
public sealed class StoryEvent01ItemMain : StoryPictureItem
{
    int m_eventStory_id;

    List<AppSceneStory.EventStoryEpisodeInfo> Episodes =>
        AppSceneStory.Instance!.mEventStoryEpisodeInfo.GetValueOrDefault(m_eventStory_id) ?? [];

    public void SetEventItem01(StorySelectMain.SetEvent02Delegate setEvent02, int eventstory_id)
    {
        m_eventStory_id = eventstory_id;
        m_texture.Texture = StoryUtil.storyPanelEventTexture(eventstory_id);
        RefreshPop();
        StoryRows.SetTap(m_sheet, () =>
        {
            // Touches stay blocked until setEvent02 calls the function it is given, so a second
            // tap can't start the change twice.
            AppUICollider.BlockTouches();
            Run(setEvent02(eventstory_id, static () => AppUICollider.UnblockTouches()));
        });
    }

    public void RefreshPop()
    {
        var episodes = Episodes;
        Show(SysString.GetD_Event(AppSceneStory.Instance!.mEventStorInfoList[m_eventStory_id].eventStoryNameId) ?? "",
            isOpen: true, episodes.Count(static one => one.readFlag), episodes.Count,
            episodes.Count(static one => one is { openFlag: true, readFlag: false }));
    }
}
