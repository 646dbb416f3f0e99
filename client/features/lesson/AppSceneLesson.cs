using System.Collections;
using Quorel.Data;
using Quorel.Platform;
using Quorel.Text;
using Quorel.Ui.Chrome;
using TesselLib;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Features.Lesson;

/// <summary>A lesson that is being played. It begins with a started one, or goes on with one that was left.</summary>
[ScreenOf(AppSceneType.SceneType.Lesson)]
public sealed class AppSceneLesson : AppScene<AppSceneLesson>, IAppScene
{
    public const string TagName = "Lesson", PagePath = "Prefab/UI/LessonMain/LessonMain", ResultPath = "Prefab/UI/LessonMain/LessonMain_Result", PlacePath = "Prefab/3D/LessonMain/Lesson_Bg";

    /// <summary>Where lessons are held.</summary>
    const string Place = "rehearsal";

    static readonly FixedStringAppCategory.ID[] s_texts =
    [
        FixedStringAppCategory.ID.LessonMain, FixedStringAppCategory.ID.D_Lesson, FixedStringAppCategory.ID.D_Mission, FixedStringAppCategory.ID.LessonUnitSel,
        FixedStringAppCategory.ID.D_Event, FixedStringAppCategory.ID.Event,
    ];

    public int programId { get; private set; }
    public int lessonId { get; private set; }

    /// <summary>Which of the player's lesson units plays, from 0.</summary>
    public int lessonUnitNumber { get; private set; }

    /// <summary>The server's word for the next turn.</summary>
    public string hash { get; set; } = "";

    /// <summary>The lesson was left and goes on.</summary>
    public bool lessonReturnFlag { get; set; }

    public List<LessonChr> People { get; private set; } = [];
    public LessonMain lessonMain { get; private set; } = null!;
    public AppCueSheet? lessonSeCueSheet { get; private set; }
    static IEnumerable<SysSound.CueSheetInfo> Sounds => [SysSound.GetLessonSe(), SysSound.GeResultSe()];

    public void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        programId = args?.GetValueOrDefault("program_id") as int? ?? 0;
        lessonId = args?.GetValueOrDefault("lesson_id") as int? ?? 0;
        lessonReturnFlag = args?.GetValueOrDefault("lessonReturnFlag") is true;
        var answers = ApiCommManager.Instance!.DataStoreReader;
        hash = (lessonReturnFlag ? answers.LessonResume?.body?.hash : answers.LessonStart?.body?.hash) ?? "";
        lessonUnitNumber = (SysUser.Instance.u_continue?.continue_main?.use_deck_no ?? 1) - 1;
    }

    public void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定");
    public void FromBack(int enumId) { }

    public IEnumerator DownloadResource()
    {
        People = LessonChr.Of(programId, lessonId, lessonUnitNumber);
        SysDownload.Download(People.Select(static one => one.picture), TagName);
        foreach (var sheet in People.Select(static one => one.Voice).Concat(Sounds)) SysDownload.Download(sheet, TagName);
        SysDownload.Download(((string[])[PagePath, ResultPath, PlacePath, "Prefab/UI/LessonMain/DialogContM_Menu", "Prefab/UI/LessonMain/DialogContL_Log_Item", LessonDialogMissionInfo.Path]).Select(static path => path + ".prefab"), TagName);
        SysDownload.Download(TagName, LessonMainDataAsset.AssetPath, SysPath.GetItem(1));
        Scenery.Download(Place, TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public IEnumerator Init()
    {
        StaticMenu.Instance?.BgOff();
        foreach (var category in s_texts)
        {
            FixedStringManager.Instance!.LoadCategoryAsync(category);
            while (!FixedStringManager.Instance.IsLoaded(category)) yield return null;
        }
        AppUIManager.CreateInstance(PlacePath, App.UI.Back, TagName).First<Scenery>()!.Show(Place, TagName);
        var words = AppResourceManager.Load<LessonMainDataAsset>(LessonMainDataAsset.AssetPath, TagName)?.argDataList ?? [];
        foreach (var one in People) one.Words = words.Find(message => message.chrID == one.charaID);
        foreach (var sheet in People.Select(static one => one.Voice).Concat(Sounds)) AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath);
        lessonSeCueSheet = AppCueSheetManager.Instance?.getCueSheet(SysSound.GetLessonSe().cueSheetName);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue4);
        lessonMain = AppUIManager.CreateInstance(PagePath, App.UI.Main, TagName).First<LessonMain>()!;
        lessonMain.lessonInit();
    }

    public void UpdateStart() => lessonMain.Begins();

    public void UnloadResource()
    {
        foreach (var sheet in People.Select(static one => one.Voice).Concat(Sounds)) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
        StaticMenu.Instance?.BgOn();
        AppTagManager.ReleaseTags(TagName);
        foreach (var category in s_texts) SysString.UnloadCategory(category);
    }

    /// <summary>Whoever has the server's number; of two the later one.</summary>
    public LessonChr? At(int position) => People.FindLast(one => one.positionNumber == position);

    public void PlaySe(int number) => lessonSeCueSheet?.playSe($"se_Lesson{number:00}");
}
