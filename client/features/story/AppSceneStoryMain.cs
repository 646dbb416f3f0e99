using Quorel.Features.Story.Phone;
using Quorel.Features.Story.Stage;

namespace Quorel.Features.Story;

/// <summary>Plays an episode of a story. <see cref="StoryEngine"/> decides which screen follows.</summary>
[ScreenOf(AppSceneType.SceneType.StoryMain)]
public sealed class AppSceneStoryMain() : AppScene<AppSceneStoryMain>(TagName, Texts.StoryMain)
{
    public static readonly Tag TagName = new("StoryMain");
    public const string ToLesson = "lesson";

    /// <summary>The tables that all episodes share.</summary>
    public const string Path_MasterAsser = "DataAsset/Story/Master_Basic.asset";
    const string Path_Story = "DataAsset/Story/", UiFolder = "Prefab/UI/StoryMain/StoryMain";

    /// <summary>
    /// The files with the noises of all stories and the voices of the prologue. The story's tables name these files,
    /// too, but can't be read before all the pictures of the tables have come.
    /// </summary>
    const string StorySoundsPath = "Sound/Sound010/Sound010_001_001.bank",
        PrologueVoicePath = "Sound/Sound004/main/Sound004_main_001_001.bank";

    /// <summary>For developers: a kind of story that no list shows.</summary>
    public const StoryType TestStory = (StoryType)99;

    StoryDataLoader m_dataLoader = null!;
    SysSound.CueSheetInfo m_cueInfo = null!;
    string m_storyFileKey = "", m_storyKey = "", m_directoryKey = "";
    bool m_lacksFiles;

    /// <summary>
    /// For developers, set on the screen's template: the episode that it plays at once, such as "main/main_001_001".
    /// </summary>
    [Authored] public string path { get; set; } = "";

    public StoryType storyType { get; private set; }

    /// <summary>The number of the act, the actor, the event or the lesson, depending on the type of story.</summary>
    public int storyId { get; private set; }
    public int storyEpisodeId { get; private set; }

    /// <summary>1 when voices are downloaded and played.</summary>
    public int isStorySoundDL { get; private set; }
    public bool HasVoices { get => isStorySoundDL != 0; private set => isStorySoundDL = value ? 1 : 0; }
    public int storyProgramId { get; private set; }

    public int storyInitial { get; private set; }

    /// <summary>The page of the story list that the player comes back to.</summary>
    public int PageToReturnTo { get => storyInitial; private set => storyInitial = value; }
    public bool isAuto { get; private set; }

    /// <summary>The rewards won so far. The screens of the story hand this list on to each other.</summary>
    public List<ItemEventInfoRootObject> rewards { get; private set; } = [];
    public string storyReturn { get; private set; } = "";

    public bool storyClearFlag { get; private set; }

    /// <summary>Whether the player has read the episode before.</summary>
    public bool WasReadBefore { get => storyClearFlag; private set => storyClearFlag = value; }
    public bool IsLastEpisode { get; private set; }
    public bool storyViewerFlag { get; private set; }

    /// <summary>Whether a developer tries out the episode, without a player.</summary>
    public bool IsTestEpisode { get => storyViewerFlag; private set => storyViewerFlag = value; }

    /// <summary>Opens an episode from the list of stories.</summary>
    public static void Open(StoryType type, int story, int episode, bool hasVoices, int program, int listPage) =>
        AppSceneManager.Next(ScreenType.Story_Game, ("storyType", (int)type), ("storyId", story),
            ("storyEpisodeId", episode), ("storySoundDL", hasVoices ? 1 : 0),
            ("storyProgramId", program), ("storyInitial", listPage));

    /// <summary>Opens an episode that a lesson tells. The lesson goes on afterwards.</summary>
    public static void OpenFromLesson(int program, int lesson, int episode) =>
        AppSceneManager.Next(ScreenType.Story_Game, ("storyType", (int)StoryType.Mini), ("storyProgramId", program),
            ("storyId", lesson), ("storyEpisodeId", episode), ("storyReturn", ToLesson));

    protected override void onAwake()
    {
        Object.Add<StoryEngine>();
        m_dataLoader = Object.Add<StoryDataLoader>();
        m_cueInfo = SysSound.GetStorySe();
        if (path != "") PlayTestEpisode();
    }

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        if (SysUser.Instance.main_tutorial_id == TutorialStep.Start)
        {
            onTutorial();
            return;
        }
        foreach (var (key, argument) in args ?? [])
            switch (key)
            {
                case "itemEventInfo": rewards = argument as List<ItemEventInfoRootObject> ?? rewards; break;
                case "storyType": storyType = (StoryType)ToInt(argument); break;
                case "storyId": storyId = ToInt(argument); break;
                case "storyEpisodeId": storyEpisodeId = ToInt(argument); break;
                case "storySoundDL": HasVoices = ToInt(argument) != 0; break;
                case "storyReturn": storyReturn = argument as string ?? ""; break;
                case "storyInitial": PageToReturnTo = ToInt(argument); break;
                case "isAuto": isAuto = (bool)argument!; break;
                case "storyProgramId": storyProgramId = ToInt(argument); break;
            }
        (m_storyKey, m_directoryKey) = storyType switch
        {
            StoryType.Back => (FilePrefix: "back", Folder: "back"),
            StoryType.Event => (FilePrefix: "event", Folder: "event"),
            StoryType.Mini => (FilePrefix: "StoryMini", Folder: "mini"),
            StoryType.Cross => (FilePrefix: "cross", Folder: "cross"),
            StoryType.Camp => (FilePrefix: "camp", Folder: "camp"),
            StoryType.CampSample => (FilePrefix: "campSample", Folder: "camp"),
            TestStory => (FilePrefix: "test", Folder: "test"),
            _ => (FilePrefix: "main", Folder: "main"),
        };
        if (m_storyKey != "main") HasVoices = true;
        setStoryFileKey();
        setStoryClear();

        static int ToInt(object? value) => value as int? ?? 0;
    }

    public override void FromJump(ScreenType screen)
    {
        if (SysUser.Instance.main_tutorial_id == TutorialStep.Start) onTutorial();
        else App.LogFatal("Tutorial Id Error => main_tutorial_id is " + SysUser.Instance.main_tutorial_id);
    }

    public override void FromBack(int shownId) => App.Assert("FromBackが未設定");

    /// <summary>Chooses the prologue, which is the first episode of the first act.</summary>
    void onTutorial()
    {
        HasVoices = true;
        m_storyKey = "main";
        m_directoryKey = "main";
        storyId = 1;
        storyEpisodeId = 1;
        setStoryFileKey();
        setStoryClear();
    }

    void setStoryFileKey() => m_storyFileKey = m_storyKey switch
    {
        "cross" or "camp" => $"{m_storyKey}_{storyEpisodeId:000}",
        "campSample" => $"camp_{storyEpisodeId:000}s",
        "StoryMini" => $"{m_storyKey}{storyProgramId:000}_{storyId:000}_{storyEpisodeId:000}",
        _ => $"{m_storyKey}_{storyId:000}_{storyEpisodeId:000}",
    };

    void setStoryClear()
    {
        var user = SysUser.Instance;
        WasReadBefore = storyType switch
        {
            StoryType.Main => user.u_story_episode?.Any(row =>
                row.read_flag == 1 && (row.act_id, row.episode_id) == (storyId, storyEpisodeId)) == true,
            StoryType.Back => user.u_story_backstage_episode?.Any(row =>
                row.read_flag == 1
                    && (row.backstage_id, row.backstage_episode_id) == (storyId, storyEpisodeId)) == true,
            StoryType.Event => user.u_story_event_episode?.Any(row =>
                row.read_flag == 1
                    && (row.event_story_id, row.event_story_episode_id) == (storyId, storyEpisodeId)) == true,
            StoryType.Cross => user.u_story_cross_backstage?.Any(row =>
                row.read_flag == 1 && row.cross_backstage_id == storyEpisodeId) == true,
            StoryType.Camp => user.u_story_camp_backstage?.Any(row =>
                row.read_flag == 1 && row.camp_backstage_id == storyEpisodeId) == true,
            _ => false,
        };
    }

    public static bool isLastEpisode(int act_id, int episode_id) =>
        ApiCommManager.Instance!.DataStoreReader.InfoLow?.body?.story?.last?.Any(last =>
            (last.act_id, last.episode_id) == (act_id, episode_id)) ?? false;

    /// <summary>The file that lists the people, pictures and sounds of an episode of the main story.</summary>
    public static string EpisodeTablesPathOf(int act, int episode) =>
        $"{Path_Story}main/main_{act:000}_{episode:000}_Basic.asset";

    string EpisodeTablesPath => $"{Path_Story}{m_directoryKey}/{m_storyFileKey}_Basic.asset";
    string ScenarioPath => $"{Path_Story}{m_directoryKey}/{m_storyFileKey}_Scenario.asset";

    /// <summary>Downloads all that the prologue needs, so that the screen opens at once afterwards.</summary>
    public static void DownloadPrologue(Tag tagName)
    {
        DownloadShared(tagName);
        SysDownload.Download([Path_MasterAsser, EpisodeTablesPathOf(act: 1, episode: 1),
            $"{Path_Story}main/main_001_001_Scenario.asset", PrologueVoicePath], tagName);
    }

    /// <summary>Downloads what all episodes need.</summary>
    static void DownloadShared(Tag tagName)
    {
        SysDownload.Download(["Shader/SpriteDecal.shader", .. SysPath.Prefab.UI.StoryMain.Paths,
            .. SysPath.Prefab._3D.StoryMain.Paths, StorySoundsPath], tagName);
        SysDownload.Download(SysSound.GetStorySe(), tagName);
    }

    public override IEnumerator DownloadResource()
    {
        DownloadShared(TagName);
        string[] tables = [Path_MasterAsser, EpisodeTablesPath, ScenarioPath];
        var requests = Array.ConvertAll(tables, static table => AppResourceManager.Download(table, TagName));
        while (Array.Exists(requests, static request => request is { IsDone: false })) yield return null;
        m_lacksFiles = !AppResourceManager.IsLocalOnly && !Array.TrueForAll(tables, AppResourceManager.IsDownloaded);
        if (m_lacksFiles) yield break;
        // When the options forbid the download of voices, the main story has voices only if they are on the device
        // already.
        bool mayDownloadVoices = SysOption.GetOptionVoiceDl() == 1;
        if (storyType == StoryType.Main && !mayDownloadVoices
            && StoryDataLoader.MissingVoices(EpisodeTablesPath, TagName).Count > 0)
            HasVoices = false;
        m_lacksFiles = !m_dataLoader.Init(Path_MasterAsser, EpisodeTablesPath, ScenarioPath);
        if (!m_lacksFiles) m_dataLoader.Download();
    }

    public override IEnumerator Init()
    {
        AppIdleTimerDisabled.On();
        AppBgmManager.Instance?.PlayStop();
        if (storyType == StoryType.Main) IsLastEpisode = isLastEpisode(storyId, storyEpisodeId);
        if (!m_lacksFiles) init();
        yield break;
    }

    /// <summary>Tells the player when the episode couldn't be downloaded, and goes back to where he chose it.</summary>
    public override void UpdateStart()
    {
        if (!m_lacksFiles) return;
        DialogResourceError.OpenClose(Common.Error.Text(), Error_067.Text(), () =>
        {
            if (storyReturn == ToLesson) AppSceneManager.Next(ScreenType.Mypage_Top);
            else
                AppSceneManager.Next(ScreenType.Story_Main_Top, ("storyType", (int)storyType),
                    ("storyId", storyId), ("storyEpisodeId", storyEpisodeId),
                    ("storyProgramId", storyProgramId), ("storyInitial", PageToReturnTo));
        });
    }

    void init()
    {
        AppCueSheetManager.LoadSheet(m_cueInfo);
        // The messenger and the photo feed are created first, so that the text window lies in front of them.
        var messenger = Create<StoryZoreMain>("_Zore_Vorn");
        var photoFeed = Create<StoryDuzurMain>("_Duzur");
        var main = Create<StoryMain>(templateEnding: "");
        var monologue = Create<StoryMonologueMain>("_Monologue");
        var tapArea = Create<StoryTapAreaMain>("_TapArea");
        var filter = AppUIManager.CreateInstance<StoryFilterMain>(UiFolder + "_Filter", App.UI.Fore, TagName);
        var stage = AppUIManager.CreateInstancePanel("Prefab/3D/StoryMain/Story3DMain", TagName)
            .FindFirst<Story3DMain>()!;
        if (m_storyKey == "campSample") AppUIManager.CreateInstancePanel(UiFolder + "_TrialBelt", TagName);
        monologue.Object.Active = filter.Object.Active = false;
        messenger.SetOpen(false);
        photoFeed.SetActive(false);
        StoryEngine.Current.Init(main, monologue, tapArea, filter, stage, m_dataLoader, messenger, photoFeed, isAuto);

        static T Create<T>(string templateEnding) where T : Component =>
            AppUIManager.CreateInstancePanel(UiFolder + templateEnding, TagName).FindFirst<T>()!;
    }

    public override void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        // There is no engine yet when the screen is left before its story has loaded.
        StoryEngine.Instance?.soundManager?.removeCueSheet();
        AppCueSheetManager.Instance?.removeCueSheet(m_cueInfo.cueSheetName);
        base.UnloadResource();
    }

    void PlayTestEpisode()
    {
        App.Log("再生 : " + path);
        IsTestEpisode = true;
        HasVoices = true;
        m_storyFileKey = "test";
        // The path of a sample episode ends in s, as in "camp/camp_001s".
        if (path.Contains('s')) m_storyKey = "campSample";
        m_dataLoader.Init(Path_MasterAsser, $"{Path_Story}{path}_Basic.asset", $"{Path_Story}{path}_Scenario.asset");
        init();
    }
}
