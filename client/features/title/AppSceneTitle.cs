namespace Quorel.Features.Title;

/// <summary>The title screen. Each of its looks has voices that call out the name of the game.</summary>
[ScreenOf(AppSceneType.SceneType.Title)]
public sealed class AppSceneTitle() : AppScene<AppSceneTitle>(TagName, SysString.Category_AppSceneTitle)
{
    public static readonly Tag TagName = new("Title");
    public const string PrePath = "Prefab/UI/Title/Title{0:000}", OpeningMovie = "movie/op_movie.mp4";

    /// <summary>The key for when to show the opening film: 0 by itself, 1 before the prologue, 2 after it.</summary>
    public const string KEY_IsTutorialMovie = "IsTutorialMovie";

    /// <summary>The values under <see cref="KEY_IsTutorialMovie"/>.</summary>
    internal const int FilmWithoutPrologue = 0, FilmBeforePrologue = 1, FilmAfterPrologue = 2;

    /// <summary>The number of the voice for a look that the tables don't describe.</summary>
    public const int Default_cue_id = 5;

    /// <summary>
    /// How many spoken lines the voice of the title screen has when the tables don't describe the screen's look.
    /// </summary>
    public const int VOICE_COUNT = 20;
    public static readonly string Default_CueNameArray = string.Join(',', Enumerable.Range(0, VOICE_COUNT));

    public static readonly string[] PathArray =
    [
        "Prefab/UI/Title/DialogContL_Handover", "Prefab/UI/Title/Dialog_Terms_Warning",
        "Prefab/UI/Title/DialogContL_Handover_Confirm", "Prefab/UI/Title/DialogContL_Handover_Input",
        "Prefab/UI/Title/DialogContL_InputName", "Prefab/UI/Title/DialogContM_ConfirmName",
        "Prefab/UI/Title/DialogContM_TosAgree", "Prefab/UI/Title/DialogContS_TitleMenu",
        "Prefab/UI/Menu/DialogContL_Contact", "Prefab/UI/Menu/DialogContW_Support",
    ];

    TitleMain m_title = null!;
    Title000Base? m_titleBase;
    AppCueSheet? m_cueSheet;
    TitleDialog.DialogError? m_dialogError;
    TitleDialog.DialogCommon? m_dialogCommon;

    public LoadingRequestObject LoadingRequestObj { get; private set; } = null!;

    /// <summary>Continues the tutorial where the player left it.</summary>
    public Action? NextScene { get; set; }

    /// <summary>The number and the code of the account to take over from another device.</summary>
    public string Public_id { get; set; } = "";
    public string Transfer_code { get; set; } = "";

    public int Prefab_id { get; private set; }
    public SysSound.CueSheetInfo CueSheetInfo { get; private set; } = null!;
    public string[] CueNameArray { get; private set; } = [];
    public string MainPath { get; private set; } = "";

    protected override void onAwake() => TutorialMainManager.Create();

    public override IEnumerator DownloadResource()
    {
        ChooseTitleLook();
        AppSceneDownloadLong.downloadAll = false;
        Download(MainPath, CueSheetInfo);
        yield return null;
    }

    /// <summary>Starts to download the look that will probably be shown, and the files that all looks need.</summary>
    public static void DownloadProbableTitlePage() =>
        Download(ProbableTitlePagePath, SysSound.GetTitleVoice(Default_cue_id));

    static void Download(string titleLookPath, SysSound.CueSheetInfo voice)
    {
        TutorialMainManager.DownloadResource();
        foreach (string path in PathArray.Prepend(titleLookPath)) AppResourceManager.Download(path, TagName);
        AppResourceManager.Download(voice.cueSheetBankDownloadPath, TagName);
        AppResourceManager.Download(voice.cueSheetStreamDownloadPath, TagName);
    }

    /// <summary>The look that this device remembers, or the usual one. The player's data comes later.</summary>
    static string ProbableTitlePagePath
    {
        get
        {
            int titleLookId =
                AppSaveDataManager.GetInt(SysOption.localKeyTitleScreen, SysOption.optionTitleScreenDefault);
            return AppResourceManager.WithExtension(PagePathOf(titleLookId));
        }
    }

    /// <summary>
    /// Prepares the pictures of the look that will probably be shown, before the server has said whether all players
    /// see another one today.
    /// </summary>
    public static void LoadProbableTitlePage()
    {
        if (AppResourceManager.IsDownloaded(ProbableTitlePagePath))
            AppResourceManager.Load<Template>(ProbableTitlePagePath, TagName);
    }

    public override IEnumerator Init()
    {
        // The pictures of the look are prepared while the texts load.
        AppResourceManager.Load<Template>(AppResourceManager.WithExtension(MainPath), TagName);
        TutorialMainManager.Init();
        AppSceneDownloadLong.downloadAll = false;
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic, ignoresJukebox: true);
        foreach (var category in SysString.Category_AppSceneTitle)
            FixedStringManager.Instance!.LoadCategoryAsync(category);
        while (!Array.TrueForAll(SysString.Category_AppSceneTitle, FixedStringManager.Instance!.IsLoaded))
            yield return null;
        m_cueSheet = AppCueSheetManager.LoadSheet(CueSheetInfo);
        LoadingRequestObj = new SceneObject("LoadingRequest", Object).Add<LoadingRequestObject>();

        var titlePage = AppUIManager.CreateInstance(MainPath, App.UI.Main, TagName);
        m_title = titlePage.FindFirst<TitleMain>()!;
        m_title.OnAwake();
        m_titleBase = titlePage.FindFirst<Title000Base>();
        m_titleBase?.OnAwake();
        yield return null;

        if (AppUser.Instance!.IsRequiredPlayerInfo || CommunityManager.Instance is not { } community) yield break;
        community.UpdateCommunityIcon();
        if (AppSaveDataManager.GetInt(CommunityManager.KEYUPDATECOMMUNITYNAME, 0) != 0) yield break;
        community.UpdateUserName();
        AppSaveDataManager.SetInt(CommunityManager.KEYUPDATECOMMUNITYNAME, 1);
        AppSaveDataManager.Save();
    }

    public override void UpdateStart()
    {
        m_title.OnStart();
        m_titleBase?.OnStart();
    }

    public override void UnloadResource()
    {
        base.UnloadResource();
        AppCueSheetManager.Instance?.removeCueSheet(CueSheetInfo.cueSheetName);
    }

    /// <summary>Runs the steps under the loading indicator. Earlier steps that still run are dropped.</summary>
    [ForPatches] public static void LoadingRequest(IEnumerator steps) => Instance!.LoadingRequestObj.LoadRequest(steps);

    public static void OpenDialogError(string? title, string? text, Action? finishDel) =>
        TitleDialog.OpenNotice(Instance!.m_dialogError, dialog => Instance!.m_dialogError = dialog,
            UIDialog.Icon.Caution,
            title, text, finishDel);

    [ForPatches] public static void OpenDialogCommom(string? title, string? text, Action? finishDel) =>
        TitleDialog.OpenNotice(Instance!.m_dialogCommon, dialog => Instance!.m_dialogCommon = dialog,
            UIDialog.Icon.None,
            title, text, finishDel);

    public static void PlayVoice()
    {
        if (Instance is { CueNameArray: { Length: > 0 } cues } title)
            title.m_cueSheet?.playVoice(cues[Random.Shared.Next(cues.Length)]);
    }

    public void OnAnimeFinish() => m_titleBase?.OnAnimeFinish();
    public void OnScreen() => m_titleBase?.OnScreen();

    static string PagePathOf(int titleLookId) => string.Format(PrePath, titleLookId);

    /// <summary>Chooses the look. One that the server sets for everybody comes before the player's choice.</summary>
    void ChooseTitleLook()
    {
        string? voiceSheetNumber = null, voiceCueNames = null;
        if (SysMaster.Instance.m_title_background is { Length: > 0 } titleLooksOfServer)
        {
            App.Assert(titleLooksOfServer.Length == 1, "[AppSceneTitle] m_title_background が複数存在しています.");
            Prefab_id = titleLooksOfServer[0].prefab_id;
            voiceSheetNumber = titleLooksOfServer[0].queue_sheet_name;
            voiceCueNames = titleLooksOfServer[0].voice_name;
        }
        else
        {
            Prefab_id = SysOption.GetTitleScreenId();
            var titleLookRow = SysMaster.GetOptionBackgroundObject(Prefab_id);
            voiceSheetNumber = titleLookRow?.queue_sheet_name;
            voiceCueNames = titleLookRow?.voice_name;
        }
        int cueId = Default_cue_id;
        if (voiceSheetNumber != null)
            App.Assert(int.TryParse(voiceSheetNumber, out cueId), "[AppSceneTitle] queue_sheet_name に数字以外が含まれている.");
        CueSheetInfo = SysSound.GetTitleVoice(cueId);
        // Two commas in a row, or one at the end, leave an empty name, which is skipped.
        CueNameArray = (voiceCueNames ?? Default_CueNameArray)
            .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        MainPath = PagePathOf(Prefab_id);
    }
}
