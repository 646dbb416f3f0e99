using Quorel.Features.Story.Select.Panels;
using static Quorel.Text.FixedStringAppCategory.ID;

namespace Quorel.Features.Story.Select;

/// <summary>The list of stories. All its screen types show the same list, opened at another page.</summary>
[ScreenOf(AppSceneType.SceneType.Story)]
public sealed partial class AppSceneStory() : AppScene<AppSceneStory>(TagName, stringIdList)
{
    /// <summary>The kinds of stories, as screens name them to each other.</summary>
    public enum StoryType { none, Main, Back, Event, Mini, Cross, Camp, CampSample }

    /// <summary>
    /// The pages of the list. Those up to Cross belong to tabs; the others are lists of episodes, to which the tabs
    /// lead.
    /// </summary>
    public enum StoryPageType { none, Main01, Back01, Event01, Mini01, Cross, Main02, Back02, Event02, Mini02, Camp }

    /// <param name="programId">The program of a lesson's story; null for other stories.</param>
    public delegate void NextSceneDelegate(StoryType storyType, int id, int episodeId, int? programId);

    /// <summary>The tutorial, in which only one episode of the first act is offered.</summary>
    public sealed class StoryTutorial
    {
        public bool tutorialFlag;
        public int episodeId;
        public Action inAction = static () => { }, outAction = static () => { };
    }

    public static readonly Tag TagName = new("Story");
    public const string PathAsset = "DataAsset/SelectStory/StorySummary.asset", Folder = "Prefab/UI/Story/";
    const string KeyGlobalStoryPageType = "AppSceneStory_storyPageType",
        KeyGlobalStoryProgramId = "AppSceneStory_storyProgramId", KeyGlobalStoryId = "AppSceneStory_storyId",
        KeyGlobalStoryEpisodeId = "AppSceneStory_storyEpisodeId";

    /// <summary>The key of the actor whose lesson story was read last.</summary>
    public const string KeyGlobalStoryCharaId = "AppSceneStory_storyCharaId";

    /// <summary>
    /// The group of the troupes' choruses, which share a row. Smaller numbers are the troupes themselves.
    /// </summary>
    public const int ensembleId = 5;

    static readonly FixedStringAppCategory.ID[] stringIdList = [Texts.Story, D_StoryMain, D_StoryBack,
        D_StoryMini, D_StoryCross, D_StoryEvent, D_Program, D_Lesson, D_Mission, D_CardName, D_Event, D_Item];

    StorySummaryAsset m_asset = new();
    int storyInitial, storyInitialId, storyProgramId, storyEpisodeId;

    public StorySelectMain StorySelectMain { get; private set; } = null!;
    public StoryUtil storyUtil { get; private set; } = null!;

    /// <summary>Stories of two cards, and those of the camps.</summary>
    public StoryData Data { get; private set; } = null!;
    public StorySummaryAsset GetAsset => m_asset;

    /// <summary>The page with which the list opens.</summary>
    public StoryPageType InitialPage =>
        Enum.IsDefined(WantedPage) && WantedPage > 0 ? WantedPage : StoryPageType.Main01;

    /// <summary>The page that the previous screen has asked for; 0 when it named none.</summary>
    StoryPageType WantedPage { get => (StoryPageType)storyInitial; set => storyInitial = (int)value; }

    /// <summary>The act, the actor or the event whose episodes are shown first.</summary>
    public int WantedListId { get => storyInitialId; private set => storyInitialId = value; }
    public StoryPageType storyPageType { get; set; }

    /// <summary>The animation with which the next page comes.</summary>
    public string inAnimationName { get; set; } = "In";

    /// <summary>The animation with which the present page goes.</summary>
    public string outAnimationName { get; set; } = "Off";

    /// <summary>The rewards of the episode that was just read.</summary>
    public List<ItemEventInfoRootObject> itemEventInfos { get; private set; } = [];
    public StoryTutorial storyTutorialInfo { get; private set; } = new();
    public AppCueSheet? appCueSheetTitleVoice { get; private set; }
    public NextSceneDelegate NextScene { get; private set; } = static (_, _, _, _) => { };

    // The page of the list with the episode that was read last. This page and the episode are remembered until the game
    // ends.
    public static StoryPageType GlobalStoryPageType =>
        (StoryPageType)AppGlobalManager.GetInt(KeyGlobalStoryPageType, 0);
    public static int GlobalStoryProgramId => AppGlobalManager.GetInt(KeyGlobalStoryProgramId, 0);
    public static int GlobalStoryId => AppGlobalManager.GetInt(KeyGlobalStoryId, 0);
    public static int GlobalStoryEpisodeId => AppGlobalManager.GetInt(KeyGlobalStoryEpisodeId, 0);
    public static int GlobalStoryCharaId => AppGlobalManager.GetInt(KeyGlobalStoryCharaId, 0);

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        int ReadInt(string key) => args?.GetValueOrDefault(key) as int? ?? 0;
        WantedListId = ReadInt("storyId");
        storyEpisodeId = ReadInt("storyEpisodeId");
        storyProgramId = ReadInt("storyProgramId");
        WantedPage = (StoryPageType)ReadInt("storyInitial");
        itemEventInfos = args?.GetValueOrDefault("itemEventInfo") as List<ItemEventInfoRootObject> ?? itemEventInfos;
        if (screen == ScreenType.Story_Event_Story) WantedPage = StoryPageType.Event02;
        else if (screen == ScreenType.Story_Main_Story) WantedPage = StoryPageType.Main02;
        // Some links name no page, but only the screen, and with it the tab whose page is shown.
        else if (WantedPage == StoryPageType.none) WantedPage = PageOf(screen);
        if (storyEpisodeId > 0)
        {
            AppGlobalManager.SetInt(KeyGlobalStoryPageType, (int)WantedPage);
            AppGlobalManager.SetInt(KeyGlobalStoryProgramId, storyProgramId);
            AppGlobalManager.SetInt(KeyGlobalStoryId, WantedListId);
            AppGlobalManager.SetInt(KeyGlobalStoryEpisodeId, storyEpisodeId);
        }
        FromInit();
    }

    public override void FromJump(ScreenType screen)
    {
        WantedPage = PageOf(screen);
        FromInit();
    }

    public override void FromBack(int shownId) => FromJump(ScreenType.Story_Main_Top);

    static StoryPageType PageOf(ScreenType screen) => screen switch
    {
        ScreenType.Story_BackStage_Top or ScreenType.Story_BackStage_Story => StoryPageType.Back01,
        ScreenType.Story_Mini_Top or ScreenType.Story_Mini_Story => StoryPageType.Mini01,
        ScreenType.Story_CrossBackStage => StoryPageType.Cross,
        ScreenType.Story_Event_Top or ScreenType.Story_Event_Story => StoryPageType.Event01,
        _ => StoryPageType.Main01,
    };

    void FromInit()
    {
        storyTutorialInfo = new();
        if (TutorialStep.Episode(SysUser.Instance.main_tutorial_id) is > 0 and var episode)
        {
            storyTutorialInfo = new()
            {
                tutorialFlag = true, episodeId = episode, inAction = static () =>
                    TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.StoryList),
                outAction = static () => TutorialMainManager.Instance?.OffFilter(),
            };
            WantedPage = StoryPageType.Main02;
            WantedListId = 1;
        }
        CollectTeams();
        CollectMainStory();
        CollectBackstage();
        CollectMiniStories();
        UpdateStoryList();
        Data = new();
        Data.Init();
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, [.. Templates.Select(static name => Folder + name)]);
        var summaries = AppResourceManager.Download(PathAsset, TagName);
        while (summaries is { IsDone: false }) yield return null;
        m_asset = AppResourceManager.Load<StorySummaryAsset>(PathAsset, TagName) ?? m_asset;
        SysDownload.Download(
        [
            .. m_asset.summaryDatas.SelectMany(static one => one.chara_ids).Distinct().Select(SysPath.GetSdIcon),
            .. mStoryActIdList.Keys.Select(StoryUtil.PanelPath),
            .. teamInfo.Values.Where(static team => team.teamType < ensembleId)
                .SelectMany(static team => team.charaList.Take(StoryChr01ItemMain.MaxPeople))
                .Select(StoryUtil.BackPath),
            .. StoryBack01ItemMain.Choruses.Select(StoryUtil.EnsemblePath),
            .. mEventStorInfoList.Keys.Select(StoryUtil.PanelEventPath),
            .. Data.OtherStoriesData.SelectMany(static one => one.Cards)
                .Concat(mBackStageEpisodeInfo.Values.SelectMany(static all => all).Select(static one => one.cardId))
                .Distinct().Select(static card => SysPath.GetCardIcon(card)),
        ], TagName);
        foreach (var reward in itemEventInfos) SysDownload.Download(reward.item_event_info, TagName);
        SysDownload.Download(SysSound.GetStoryTitleVoice(), TagName);
        AppBgmManager.Instance?.MusicDownload();
    }

    static readonly string[] Templates =
    [
        "Story", "Story_Main01_Item", "Story_Main02_Item", "Story_Back01_Item", "Story_Back02_Item",
        "Story_Event01_Item", "Story_Event02_Item", "Story_Mini01_Item", "Story_Mini02_Item", "Story_Cross_Item",
        "Story_Cross_Item_Title", "Story_Cross_Item_Blank", "DialogContM_StoryOpen", "DialogContM_StoryFilter",
        "DialogContL_StorySummary", "DialogContW_TimeAxis",
    ];

    public override IEnumerator Init()
    {
        // Touches are off until the first page has come in.
        AppUICollider.BlockTouches();
        foreach (var team in teamInfo.Values)
        {
            var nameOfTeam = MemberSpring + team.teamType - 1; // the names stand in the order of the troupes
            if (team.teamType <= ensembleId) team.teamName = nameOfTeam.Text();
        }
        storyUtil = new SceneObject("StoryUtil", Object).Add<StoryUtil>();
        storyUtil.SetYearFilters();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        var voices = SysSound.GetStoryTitleVoice();
        AppCueSheetManager.LoadSheet(voices);
        appCueSheetTitleVoice = AppCueSheetManager.Instance?.getCueSheet(voices.cueSheetName);
        StorySelectMain = AppUIManager.CreateInstance<StorySelectMain>(Folder + "Story", App.UI.Main, TagName);
        NextScene = StorySelectMain.NextScene;
        for (var steps = StorySelectMain.OnAwake(); steps.MoveNext();) yield return null;
        if (StaticMenu.Instance is not { } menu) yield break;
        menu.AddBack(); // the back button returns here
        menu.SetBeginDelegate(StorySelectMain.LeaveForOtherScreen);
        menu.SetPageTop(StorySelectMain.OnOutSetPageTop);
    }

    public override void UpdateStart() => StorySelectMain.OnStart();

    public override void UnloadResource()
    {
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetStoryTitleVoice().cueSheetName);
        base.UnloadResource();
    }
}
