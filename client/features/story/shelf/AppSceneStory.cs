/*
 * Keeps where the story list opens and loads what the list needs. FromNext or FromJump chooses the
 * page, and both end in Offer, which overrules the choice during the first steps of the game.
 * DownloadResource requests the pictures, sounds and summaries, Init creates the StorySelectMain,
 * and UpdateStart opens it, so Init has to come first. UnloadResource removes the cue sheet that
 * Init added.
 */
using System.Collections;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Mission;
using Quorel.Features.Tutorial;
using static Quorel.Text.FixedStringAppCategory.ID;

namespace Quorel.Features.Story;

/// <summary>Where the player picks what to read. Each of its screens is this one, with another page open.</summary>
[ScreenOf(AppSceneType.SceneType.Story)]
public sealed class AppSceneStory() : AppScene<AppSceneStory>(TagName, FixedStringAppCategory.ID.Story, D_StoryMain, D_StoryMini, D_StoryCross, D_StoryEvent, D_Program, D_Lesson, D_Mission, D_Event)
{
    public const string TagName = "Story", Folder = "Prefab/UI/Story/", MainPath = Folder + "Story", CardPath = Folder + "Story_Main01_Item", TroupePath = Folder + "Story_Back01_Item",
        EpisodePath = Folder + "Story_Main02_Item", OpenPath = Folder + "DialogContM_StoryOpen", SoFarPath = Folder + "DialogContW_TimeAxis",
        SummaryPath = Folder + "DialogContL_StorySummary";

    StorySelectMain m_main = null!;

    public StorySummaryAsset Summaries { get; private set; } = new();

    /// <summary>Where the list opens: a page, and the act, the event or the lesson that was just read.</summary>
    public StoryPage Page { get; private set; } = StoryPage.Acts;
    public int Story { get; private set; }
    public int Episode { get; private set; }
    public int Program { get; private set; }

    /// <summary>Won by reading.</summary>
    public List<ItemEventInfoRootObject> Rewards { get; private set; } = [];

    /// <summary>In the first steps of the game only this episode of the first act is offered; 0 otherwise.</summary>
    public int Only { get; private set; }

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        // A missing argument, or one that isn't an int, reads as 0. For the page that is
        // StoryPage.None, which is replaced below.
        int Int(string key) => args?.GetValueOrDefault(key) as int? ?? 0;
        (Story, Episode, Program, Page) = (Int("storyId"), Int("storyEpisodeId"), Int("storyProgramId"), (StoryPage)Int("storyInitial"));
        // Without this argument the list stays as it was, so Rewards doesn't become null.
        Rewards = args?.GetValueOrDefault("itemEventInfo") as List<ItemEventInfoRootObject> ?? Rewards;
        // A page number outside Acts to Camp can't be shown, so the screen that the player came
        // from decides instead.
        if (Page is <= StoryPage.None or > StoryPage.Camp) Page = PageOf(screen);
        // Coming back from reading an event or the main story opens the list of episodes, whatever
        // page was passed. These two checks therefore stand after the general choice.
        if (screen == ScreenType.Story_Event_Story) Page = StoryPage.Event;
        if (screen == ScreenType.Story_Main_Story) Page = StoryPage.Act;
        Offer();
    }

    public override void FromJump(ScreenType screen)
    {
        Page = PageOf(screen);
        Offer();
    }

    /// <summary>
    /// Gives pages that need no story number, since a jump brings none. Screens that aren't named
    /// here lead to the acts.
    /// </summary>
    static StoryPage PageOf(ScreenType screen) => screen switch
    {
        ScreenType.Story_BackStage_Top or ScreenType.Story_BackStage_Story => StoryPage.Backstage,
        ScreenType.Story_Mini_Top or ScreenType.Story_Mini_Story => StoryPage.Mini,
        ScreenType.Story_CrossBackStage => StoryPage.Cross,
        ScreenType.Story_Event_Top or ScreenType.Story_Event_Story => StoryPage.Events,
        _ => StoryPage.Acts,
    };

    /// <summary>
    /// Runs last in both ways of entering, because it replaces the page and the story chosen before
    /// it. It leaves them alone when Only is 0.
    /// </summary>
    void Offer()
    {
        Only = TutorialStep.Episode(SysUser.Instance.main_tutorial_id);
        if (Only > 0) (Page, Story) = (StoryPage.Act, 1);
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(TagName, MainPath, CardPath, TroupePath, EpisodePath, OpenPath, SoFarPath, SummaryPath);
        var master = SysMaster.Instance;
        // The paths come from the master tables, where a missing table counts as empty. The three
        // sources of cards are joined before Distinct, so a card that stands in several of them is
        // requested once.
        SysDownload.Download(
        [
            .. (master.m_story_act ?? []).Select(static act => StoryShelf.PictureOf(StoryPage.Acts, act.act_id)),
            .. (master.m_story_event ?? []).Select(static one => StoryShelf.PictureOf(StoryPage.Events, one.event_story_id)),
            .. Enumerable.Range(1, 4).SelectMany(StoryShelf.Troupe).Select(static person => StoryShelf.PictureOf(person, false)),
            .. StoryShelf.Choruses.Select(static chorus => StoryShelf.PictureOf(chorus, true)),
            .. (master.m_story_cross_backstage ?? []).SelectMany(static row => new[] { row.cross_card_id1, row.cross_card_id2 })
                .Concat((master.m_story_camp_backstage ?? []).Select(static row => row.card_id))
                .Concat((master.m_story_backstage_episode ?? []).Select(static row => row.card_id)).Distinct().Select(static card => SysPath.GetCardIcon(card)),
        ], TagName);
        SysDownload.Download(SysSound.GetStoryTitleVoice(), TagName);
        AppBgmManager.Instance?.MusicDownload();
        // The summaries are waited for here because the icons requested below are named by their
        // contents. If Download gives null, the loop ends at once, and a failed load leaves an
        // empty asset instead of null.
        var summaries = AppResourceManager.Download(StorySummaryAsset.Path, TagName);
        while (summaries is { IsDone: false }) yield return null;
        Summaries = AppResourceManager.Load<StorySummaryAsset>(StorySummaryAsset.Path, TagName) ?? new();
        // Several summaries can name the same person, so the ids are made distinct first.
        SysDownload.Download([.. Summaries.summaryDatas.SelectMany(static one => one.chara_ids).Distinct().Select(SysPath.GetSdIcon)], TagName);
    }

    public override IEnumerator Init()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        var voices = SysSound.GetStoryTitleVoice();
        AppCueSheetManager.Instance?.addCueSheetList(voices.cueSheetName, false, voices.cueSheetPath);
        m_main = AppUIManager.CreateInstance(MainPath, App.UI.Main, TagName).First<StorySelectMain>()!;
        StaticMenu.Instance?.AddBack(0);
        StaticMenu.Instance?.SetPageTop(m_main.ToFirstPage);
        // Nothing is waited for; this makes the method the iterator that its return type asks for.
        yield break;
    }

    public override void UnloadResource()
    {
        // The cue sheet is removed by the name under which Init added it, before the base class
        // unloads its part.
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetStoryTitleVoice().cueSheetName);
        base.UnloadResource();
    }

    public override void UpdateStart()
    {
        m_main.Open();
        // During the first steps the cursor takes the place of the reward dialog.
        if (Only > 0) TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.StoryList, null);
        else if (Rewards is [{ item_event_info: [{ } first, ..] }, ..])
            UIDialogManager.CreateReward(SysString.GetStory(FixedStringAppStringStory.ID.St_Dialog_Title07), first.type,
                Rewards.Sum(one => one.item_event_info is [{ } won, ..] && won.type == first.type ? won.num : 0), first.option_id, null, App.UI.Front, TagName).InOnce();
    }
}
