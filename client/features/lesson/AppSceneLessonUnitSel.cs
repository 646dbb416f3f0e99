/*
 * Prepares, shows and clears away the screen where the player gets ready for a lesson. Open sends
 * the two ids along with a scene change, and FromNext has to store them before DownloadResource
 * and Init run, because both look up their data by these ids. Init leaves lessonUnitSel null when
 * the lesson has no master row, and UpdateStart reads that null as the sign to go to another
 * scene.
 */
using Quorel.Features.Outing;

namespace Quorel.Features.Lesson;

/// <summary>The screen before a lesson: who teaches it, what it asks for, and the five cards that take part.</summary>
[ScreenOf(AppSceneType.SceneType.LessonUnitSel)]
public sealed class AppSceneLessonUnitSel() : AppScene<AppSceneLessonUnitSel>(TagName, s_texts)
{
    public static readonly Tag TagName = new("LessonUnitSel");
    public const string PagePath = "Prefab/UI/LessonUnitSel/LessonUnitSel",
        UnitPath = "Prefab/UI/LessonUnitSel/LessonUnitSel_Unit_Item",
        RewardPath = "Prefab/UI/LessonUnitSel/DialogContL_Sweep_Result";

    static readonly FixedStringAppCategory.ID[] s_texts =
        [Texts.LessonUnitSel, Texts.Acting, Texts.D_Lesson, Texts.LessonMain, Texts.D_Mission];

    readonly AppPreGBg m_appPreGBg = new();

    public int programId { get; private set; }
    public int lessonId { get; private set; }
    public LessonUnitSelMain? lessonUnitSel { get; private set; }

    /// <summary>
    /// An unknown program gives None, so callers can compare the result without a null check.
    /// </summary>
    public Sys.ProgramType GetProgramType() =>
        (Sys.ProgramType)(SysMaster.GetProgramObject(programId)?.program_type ?? (int)Sys.ProgramType.None);

    /// <summary>
    /// FromNext reads these keys by the same spelling and accepts only int values.
    /// </summary>
    public static void Open(int program, int lesson) =>
        AppSceneManager.Next(ScreenType.Acting_Lesson_Top, ("program_id", program), ("lesson_id", lesson));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        // Missing arguments, a missing key or a value that isn't an int all give 0.
        programId = args?.GetValueOrDefault("program_id") as int? ?? 0;
        lessonId = args?.GetValueOrDefault("lesson_id") as int? ?? 0;
    }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定"); // no link leads here

    public override IEnumerator DownloadResource()
    {
        // The inner download is stepped by hand, one step a frame, and what it yields is not
        // passed on.
        var background = m_appPreGBg.DownloadPreBg(programId, TagName);
        while (background.MoveNext()) yield return null;
        // Cards of the player can share a card_id, so Distinct keeps each icon to one request. A
        // player without cards still gets the default picture.
        SysDownload.Download((SysUser.Instance.u_card ?? []).Select(static card => SysPath.GetCardIcon(card.card_id))
            .Distinct().Append(SysPath.Card.Png.Deafault), TagName);
        SysDownload.DownloadAll(TagName, PagePath, UnitPath, RewardPath, UIDialogLessonPartner.Path,
            AppSceneLesson.ResultPath, LessonDialogMissionInfo.Path, SysPath.Card.Prefab.Icon);
        SysDownload.Download(LessonChr.FindPartners(programId, lessonId).Select(static one => one.picture), TagName);
        // A lesson without a spot row adds no icons here.
        SysDownload.Download((SysMaster.GetProgramLessonSpotObject(programId, lessonId)?.partner_ids ?? [])
            .Select(static one => SysPath.GetCardIcon(one.pre_filename, one.post_filename)), TagName);
        SysDownload.DialogMemberChange(TagName);
        SysDownload.DialogLPSPEXP(TagName);
        SysDownload.CreateRankUp(TagName);
        SysDownload.Download(SysSound.GetLessonSe(), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        // Stops before the menu, touches or music are changed.
        if (SysMaster.GetProgramLessonObject(programId, lessonId) == null) yield break;
        StaticMenu.Instance?.BgOff();
        // An outing whose spot row is missing falls through to the ordinary lesson background.
        if (GetProgramType() == Sys.ProgramType.EventOuting
            && SysMaster.GetProgramLessonSpotObject(programId, lessonId) is { } spot)
            m_appPreGBg.CreateInstanceOutingPrepBg(spot.spot_id, TagName);
        else m_appPreGBg.CreateInstancePrepBg(AppPreGBg.BgType.Lesson, TagName);
        AppUICollider.BlockTouches();
        StaticMenu.Instance?.AddBack();
        var effectCueSheet = SysSound.GetLessonSe();
        // The sheet is registered under the name by which UnloadResource removes it.
        AppCueSheetManager.Instance?.addCueSheetList(effectCueSheet.cueSheetName,
            androidUseLowLatencyVoicePool: false, effectCueSheet.cueSheetPath);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.LessonMusic, ignoresJukebox: true);
        lessonUnitSel = AppUIManager.CreateInstance<LessonUnitSelMain>(PagePath, App.UI.Main, TagName);
        lessonUnitSel.MainInit();
    }

    /// <summary>
    /// Shows the page. A lesson whose event has just closed isn't there any more, and leads back to the board where the
    /// player picks a play.
    /// </summary>
    public override void UpdateStart()
    {
        if (lessonUnitSel != null) lessonUnitSel.StartAnimation();
        else AppSceneManager.Next(ScreenType.Acting_Main);
    }

    public override void UnloadResource()
    {
        // Undoes the steps of Init that outlast the page: the registered cue sheet, and below it
        // the menu's hidden background.
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetLessonSe().cueSheetName);
        SysDownload.UnloadCreateRankUp();
        StaticMenu.Instance?.BgOn();
        base.UnloadResource();
    }
}
