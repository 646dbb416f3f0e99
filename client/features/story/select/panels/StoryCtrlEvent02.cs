/*
 * Lists the episodes of one event story and lets the player spend bookmarks on a locked one.
 * OnAwake wires the buttons and starts the list; SetList then picks the story, and UpdateList
 * refills it after an unlock. Both set m_eventId and m_lastRead before scrollViewSetupItem, which
 * calls back scrollViewSetupItemList to choose the entries, while makeItem turns an entry into a
 * row. A row's tap can lead back to inDialogStoryEventOpenConfirm, whose request ends in the
 * screen's UpdateListEvent02.
 */
using Quorel.Features.Story.Select.Bars;
using EventStoryEpisodeInfo = Quorel.Features.Story.Select.AppSceneStory.EventStoryEpisodeInfo;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>The episodes of an event's story.</summary>
public sealed class StoryCtrlEvent02 : StoryEpisodesPanel<EventStoryEpisodeInfo>
{
    /// <summary>Asks before bookmarks open an episode.</summary>
    public delegate void inDialogStoryEventOpenConfirmDelegate(int eventId,
        int eventEpisodeId, int bookmarkItemId, int bookmarkConsumeNum);

    StoryCtrlSortBtnEvent02 m_storyCtrlSortBtnEvent02 = null!;
    StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;
    (StoryPageType Page, int Story, int Episode) m_lastRead;
    bool m_filterFlag;
    int m_eventId;

    /// <summary>Whether only episodes are listed that are open and weren't read yet.</summary>
    bool ShowsOnlyNew { get => m_filterFlag; set => m_filterFlag = value; }

    public void OnAwake(StoryCtrlSortBtnEvent02 storyCtrlSortBtnEvent02,
        StoryCtrlSortBtnEvent03 storyCtrlSortBtnEvent03, StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        m_storyCtrlSortBtnEvent02 = storyCtrlSortBtnEvent02;
        m_inDialogSimple = inDialogSimple;
        storyCtrlSortBtnEvent03.SetTicketLabel(); // shows the player's bookmarks
        storyCtrlSortBtnEvent02.OnlyNewButton.SetDelegate(() =>
        {
            ShowsOnlyNew = !ShowsOnlyNew;
            scrollViewSetupItem();
        });
        // The lambda reads m_eventId at the tap, so this one delegate serves whichever story is
        // shown by then.
        storyCtrlSortBtnEvent02.summary.SetDelegate(() => inSummary(m_eventId));
        StartList("Story_Event02_Item");
    }

    public void SetList(int eventId)
    {
        m_eventId = eventId;
        ShowsOnlyNew = false;
        // The page type belongs to the key, because a main story episode could carry the same two
        // numbers and must not be taken for this one.
        m_lastRead = (AppSceneStory.GlobalStoryPageType,
            AppSceneStory.GlobalStoryId, AppSceneStory.GlobalStoryEpisodeId);
        m_storyCtrlSortBtnEvent02.summary.m_collider.Object.Active = DialogContL_StorySummary.HasSummary(eventId);
        ShowTitleAndReadCount();
        scrollViewSetupItem();
    }

    /// <summary>Fills the list anew after an episode was opened, and scrolls to that episode.</summary>
    public void UpdateList(int eventId, int eventepisodeId)
    {
        m_eventId = eventId;
        m_lastRead = (StoryPageType.Event02, eventId, eventepisodeId);
        // ShowsOnlyNew stays as it was, unlike in SetList, so an unlock doesn't drop the player's
        // filter.
        scrollViewSetupItem();
    }

    /// <summary>
    /// The text holds number and title on separate lines; both indexes rely on SplitLines giving at
    /// least two entries.
    /// </summary>
    public static (string Number, string Title) NameOf(EventStoryEpisodeInfo episode)
    {
        string[] lines = StoryUtil.SplitLines(SysString.GetD_StoryEvent(episode.eventepisodeNameId), 2);
        return (lines[0], lines[1]);
    }

    List<EventStoryEpisodeInfo> Episodes => Screen.mEventStoryEpisodeInfo.GetValueOrDefault(m_eventId) ?? [];

    void ShowTitleAndReadCount() => SetHeading(StoryUtil.storyPanelEventTexture(m_eventId),
        SysString.GetD_Event(Screen.mEventStorInfoList.GetValueOrDefault(m_eventId)?.eventStoryNameId ?? 0) ?? "",
        Episodes.Count(static one => one.readFlag), Episodes.Count);

    protected override void scrollViewSetupItemList()
    {
        m_storyCtrlSortBtnEvent02.OnlyNewButton.SetSprite(GetFilterSpriteName(ShowsOnlyNew));
        foreach (var episode in Episodes)
        {
            // With episode 1 read, 2 open and unread, 3 and 4 locked, the full list holds 1, 2 and
            // 3, the filtered one only 2. The loop stops at 3 either way, so the hideFlag of 4
            // keeps its former value.
            episode.hideFlag = ShowsOnlyNew && (episode.readFlag || !episode.openFlag);
            bool isLastRead = m_lastRead == (StoryPageType.Event02, episode.eventId, episode.eventepisodeId);
            if (!episode.hideFlag) AddEpisode(episode, isLastRead);
            if (!episode.openFlag) break; // of the locked episodes only the first one is listed
        }
    }

    protected override void makeItem(int index, SceneObject row)
    {
        var info = m_scrollViewItemList[index];
        row.Name = $"Event{info.eventId}_{info.eventepisodeId}";
        row.FindFirst<StoryEvent02ItemMain>()!.SetEventItem02(info, m_inDialogSimple, inDialogStoryEventOpenConfirm);
    }

    void inDialogStoryEventOpenConfirm(int eventId, int eventEpisodeId, int bookmarkItemId, int bookmarkConsumeNum)
    {
        // The search covers only the story in m_eventId, so the id must be one of its episodes, as
        // it is for a tapped row.
        string title = NameOf(Episodes.Find(one => one.eventepisodeId == eventEpisodeId)!).Title;
        UIDialogManager.Ask(UIDialog.Icon.Caution, St_Dialog_Title06.Text(),
            St_Dialog_Text09.Text(SysString.GetItemName((int)Sys.ItemID.BookmarkItemId), bookmarkConsumeNum,
                Common.UnitSheet.Text(), title),
            new(SysString.No),
            new(SysString.Yes, OpenEpisodeWithBookmarks, SysUser.GetBookmarkItemCount() >= bookmarkConsumeNum),
            AppSceneStory.TagName);

        // The status of the answer decides, not the count compared before. Only OK refills the
        // list, through the callback of dialog.Out; with too few items the dialog goes when the
        // error's callback runs, and another status doesn't close it here.
        void OpenEpisodeWithBookmarks(UIDialog dialog) => SysRequestStory.Eventopen(eventId, eventEpisodeId, status =>
        {
            if (status == enStatusCode.OK)
                dialog.Out(_ => Screen.StorySelectMain.UpdateListEvent02(eventId, eventEpisodeId));
            else if (status == enStatusCode.NotEnoughItem)
                UIDialogManager.CreateError(Error_021.Text(), () => dialog.Out(),
                    App.UI.Fore, AppSceneStory.TagName).InOnce();
            else DialogNetworkError.OpenTop(status);
        });
    }

    static void inSummary(int event_id)
    {
        var summary = UIDialogManager.CreateContent<DialogContL_StorySummary>(
            AppSceneStory.Folder + "DialogContL_StorySummary", AppSceneStory.TagName);
        summary.Init(event_id);
        UIDialogManager.Open(UIDialog.Icon.Info, St_StorySummary.Text(),
            summary, UIDialog.Button.S_Po, [new(SysString.OK)]);
    }
}
