using Quorel.Features.Outing;

namespace Quorel.Features.Lesson;

/// <summary>
/// The screen of a lesson that is being played: one that was just started, or one that was left and goes on.
/// </summary>
[ScreenOf(AppSceneType.SceneType.Lesson)]
public sealed class AppSceneLesson() : AppScene<AppSceneLesson>(TagName, s_texts)
{
    public static readonly Tag TagName = new("Lesson");
    public const string PagePath = "Prefab/UI/LessonMain/LessonMain",
        ResultPath = "Prefab/UI/LessonMain/LessonMain_Result", PlacePath = "Prefab/3D/LessonMain/Lesson_Bg";

    static string BegunKey => SysUser.PlayerSettingKey("LessonBegun");
    static string LearningKey => SysUser.PlayerSettingKey("LessonLearningBefore");
    static string BackstageKey => SysUser.PlayerSettingKey("LessonBackstageBefore");
    static string ClosenessKey => SysUser.PlayerSettingKey("LessonClosenessBefore");

    /// <summary>The scenery of lessons that belong to no event.</summary>
    const string SceneryName = "rehearsal";

    static readonly FixedStringAppCategory.ID[] s_texts =
    [
        Texts.LessonMain, Texts.D_Lesson, Texts.D_Mission, Texts.LessonUnitSel, Texts.D_Rival, Texts.D_RivalText,
        Texts.D_Event,
    ];

    readonly AppPreGBg m_appPreGBg = new();
    bool m_wasBeginningShown;

    public int programId { get; private set; }
    public int lessonId { get; private set; }

    /// <summary>Which of the player's lesson units plays, from 0.</summary>
    public int lessonUnitNumber { get; private set; }

    /// <summary>The token from the server's last answer, which the next turn sends back.</summary>
    public string hash { get; set; } = "";

    /// <summary>Whether the lesson was left and goes on.</summary>
    public bool lessonReturnFlag { get; set; }
    public bool IsResumed { get => lessonReturnFlag; set => lessonReturnFlag = value; }

    /// <summary>The numbers of the doodles that may stand in the notebook by now.</summary>
    public List<int> GraffitiList { get; } = [];

    /// <summary>The closeness to the teacher when the lesson began.</summary>
    public int LearningBefore { get; private set; }

    /// <summary>
    /// The Backstage episodes that were open when the lesson began, as <see cref="BackstageNews.OpenEpisodeKeys"/>
    /// writes them.
    /// </summary>
    public string OpenEpisodesBefore { get; private set; } = "";

    /// <summary>The lesson's row as it was when the screen opened.</summary>
    public UProgramLessonObject? LessonBefore { get; private set; }

    public List<LessonChr> People { get; private set; } = [];
    public LessonMain lessonMain { get; private set; } = null!;

    /// <summary>The room of the lesson; null for lessons of events, which are held elsewhere.</summary>
    public LessonRoom? RehearsalRoom { get; private set; }

    /// <summary>The sounds of lessons, for patches. The game plays them by <see cref="LessonSound"/>.</summary>
    public AppCueSheet? lessonSeCueSheet { get; private set; }

    public Sys.ProgramType GetProgramType() =>
        (Sys.ProgramType)(SysMaster.GetProgramObject(programId)?.program_type ?? (int)Sys.ProgramType.None);
    public MEventObject? Event => SysMaster.GetEventObject(programId);
    public bool IsOutingEvent => Event is { event_ed_flag: 0, event_type: (int)Sys.EventType.Outing };
    public int? SpotId => SysMaster.GetProgramLessonSpotObject(programId, lessonId)?.spot_id;

    static IEnumerable<SysSound.CueSheetInfo> EffectCueSheets =>
        [SysSound.GetLessonSe(), SysSound.GeResultSe(), SysSound.GetRankUpSe()];
    IEnumerable<MProgramEtudeObject> Duels =>
        (SysMaster.Instance.m_program_etude ?? []).Where(duel => duel.program_id == programId);

    public static string getGraffitiPath(int number_) => $"Img/Graffiti/Graffiti_{number_:00}.png";
    public static string RivalPath(MProgramEtudeObject duel) => $"Img/Chr10/Chr10_{duel.boss_resource_string}.png";

    /// <param name="isResumed">Whether the lesson was left and goes on. The server must have answered that it is
    /// ready.</param>
    public static void Open(int program, int lesson, bool isResumed = false) =>
        AppSceneManager.Next(ScreenType.Acting_Lesson_Game, ("program_id", program),
            ("lesson_id", lesson), ("lessonReturnFlag", isResumed));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        programId = args?.GetValueOrDefault("program_id") as int? ?? 0;
        lessonId = args?.GetValueOrDefault("lesson_id") as int? ?? 0;
        IsResumed = args?.GetValueOrDefault("lessonReturnFlag") is true;
        var answers = ApiCommManager.Instance!.DataStoreReader;
        hash = (IsResumed ? answers.LessonResume?.body?.hash : answers.LessonStart?.body?.hash) ?? "";
        LessonBefore = SysUser.GetProgramLessonObject(programId, lessonId);
        // The result compares the player with the beginning of the lesson, which this device remembers while the lesson
        // is left. A lesson that began on another device is compared with now.
        string currentLesson = $"{programId}/{lessonId}/{LessonBefore?.clear_count}";
        m_wasBeginningShown = IsResumed && AppSaveDataManager.GetString(BegunKey, "") == currentLesson;
        if (m_wasBeginningShown)
        {
            LearningBefore = AppSaveDataManager.GetInt(LearningKey, 0);
            OpenEpisodesBefore = AppSaveDataManager.GetString(BackstageKey, "");
        }
        else
        {
            AppSaveDataManager.SetString(BegunKey, currentLesson);
            AppSaveDataManager.SetInt(LearningKey, LearningBefore = LessonBefore?.learning ?? 0);
            AppSaveDataManager.SetString(BackstageKey, OpenEpisodesBefore = BackstageNews.OpenEpisodeKeys);
            AppSaveDataManager.Save();
        }
        lessonUnitNumber = (SysUser.Instance.u_continue?.continue_main?.use_deck_no ?? 1) - 1;
    }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定"); // no link leads here

    public override IEnumerator DownloadResource()
    {
        var background = m_appPreGBg.DownloadPreBg(programId, TagName);
        while (background.MoveNext()) yield return null;
        People = RestoreCloseness(LessonChr.FindPeople(programId, lessonId, lessonUnitNumber));
        SysDownload.Download(People.SelectMany(static person =>
            new[] { person.IsPartner ? person.happyFigurePath : person.picture, person.figurePath })
            .Distinct(), TagName);
        SysDownload.Download(Duels.Select(RivalPath), TagName);
        foreach (var cueSheet in People.Select(static person => person.Voice).Concat(EffectCueSheets))
            SysDownload.Download(cueSheet, TagName);
        SysDownload.DownloadAll(TagName, PagePath, ResultPath, PlacePath, LessonCampResult.Path,
            "Prefab/UI/LessonMain/DialogContM_Menu", LessonMain.LogPath, LessonDialogMissionInfo.Path);
        SysDownload.DownloadAll(TagName, LessonMainDataAsset.AssetPath, LessonGraffitiDataAsset.AssetPath,
            SysPath.GetItem((int)Sys.ItemParamCategory.Diamond));
        SysDownload.CreateRankUp(TagName);
        SysDownload.CreateDialogResult_Petit(TagName);
        if (GetProgramType() == Sys.ProgramType.EventCamp)
            SysDownload.Download(SysPath.GetCardIcon(Event?.training_card_id ?? 0), TagName);
        Scenery.Download(SceneryName, TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    /// <summary>
    /// Returns the people with the closeness from when the lesson began. What the cast gained before the lesson was
    /// left belongs to its result, too.
    /// </summary>
    List<LessonChr> RestoreCloseness(List<LessonChr> people)
    {
        if (!m_wasBeginningShown)
        {
            AppSaveDataManager.SetString(ClosenessKey,
                string.Join(' ', people.Select(static one => one.crosenessValue)));
            AppSaveDataManager.Save();
        }
        string[] closenessBefore = AppSaveDataManager.GetString(ClosenessKey, "").Split(' ');
        if (closenessBefore.Length != people.Count) return people;
        return [.. people.Select((person, i) =>
            !person.IsPartner && int.TryParse(closenessBefore[i], out int oldCloseness)
                ? person with { crosenessValue = Math.Min(oldCloseness, person.crosenessValue) }
                : person)];
    }

    public override IEnumerator Init()
    {
        StaticMenu.Instance?.BgOff();
        if (GetProgramType() == Sys.ProgramType.EventOuting && SpotId is { } spot)
            m_appPreGBg.CreateInstanceOutingPrepBg(spot, TagName);
        else if (Event != null) m_appPreGBg.CreateInstancePrepBg(AppPreGBg.BgType.Lesson, TagName);
        else
        {
            RehearsalRoom = AppUIManager.CreateInstance<LessonRoom>(PlacePath, App.UI.Back, TagName);
            RehearsalRoom.Show(SceneryName, TagName);
        }
        if (IsOutingEvent) OutingMapUtil.SaveSelectedSpot(Event!.event_id, SpotId ?? 0);

        var messages = AppResourceManager.Load<LessonMainDataAsset>(LessonMainDataAsset.AssetPath, TagName)?.argDataList
            ?? [];
        foreach (var person in People) person.Words = messages.Find(message => message.chrID == person.charaID);
        foreach (var cueSheet in People.Select(static one => one.Voice).Concat(EffectCueSheets))
            AppCueSheetManager.Instance?.addCueSheetList(cueSheet.cueSheetName,
                androidUseLowLatencyVoicePool: false, cueSheet.cueSheetPath);
        lessonSeCueSheet = AppCueSheetManager.Instance?.getCueSheet(SysSound.GetLessonSe().cueSheetName);
        foreach (var doodle in AppResourceManager.Load<LessonGraffitiDataAsset>(
            LessonGraffitiDataAsset.AssetPath, TagName)?.argDataList ?? [])
            if (SysRequest.StringToDate(doodle.startTime) <= AppUser.Date)
            {
                SysDownload.Download(getGraffitiPath(doodle.resourceID), TagName);
                GraffitiList.Add(doodle.resourceID);
            }
        lessonMain = AppUIManager.CreateInstance<LessonMain>(PagePath, App.UI.Main, TagName);
        lessonMain.lessonInit();
        if (!IsResumed) yield break;
        lessonMain.StartEntering();
        while (!lessonMain.HasEntered) yield return null;
    }

    public override void UpdateStart() => lessonMain.StartLesson();

    public override void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        foreach (var cueSheet in People.Select(static one => one.Voice).Concat(EffectCueSheets))
            AppCueSheetManager.Instance?.removeCueSheet(cueSheet.cueSheetName);
        StaticMenu.Instance?.BgOn();
        base.UnloadResource();
    }

    /// <summary>
    /// Returns the person to whom the server gives this number. If two people share the number, the later one counts.
    /// </summary>
    public LessonChr? PersonAt(int position) => People.FindLast(one => one.positionNumber == position);

    /// <summary>Whether the show that the event has opened can still be played.</summary>
    public bool PerformanceLimitedFlag()
    {
        string? limitDate = SysUser.GetEventProgramObject(programId)?.performance_limited_date
            ?? SysUser.GetEventEtudeProgramObject(programId)?.etude_limited_date
                ?? SysUser.GetEventOutingProgramObject(programId)?.outing_limited_date;
        return !string.IsNullOrEmpty(limitDate) && SysRequest.StringToDate(limitDate) > AppUser.Date;
    }
}
