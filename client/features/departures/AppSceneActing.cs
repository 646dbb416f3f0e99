using Comm.Core.Api.GenericObjects.Master;
using System.Collections;
using Quorel.Ui.List;

namespace Quorel.Features.Departures;

/// <summary>The open lessons as a plain list. The hub of all plays, weeks and events takes its place when it is built.</summary>
[ScreenOf(AppSceneType.SceneType.Acting)]
public sealed class AppSceneActing() : AppScene<AppSceneActing>(TagName, SysString.Category_AppSceneActing)
{
    public const string TagName = "Acting", MainPath = "Prefab/UI/Acting/Acting_Lessons", ItemPath = "Prefab/UI/Acting/Acting_Lessons_Item";

    /// <summary>From this number on lessons belong to the first steps of the game.</summary>
    const int FirstRehearsal = 100;

    CommonCamScrollView m_list = null!;

    /// <summary>What the list's numbers stand for.</summary>
    public MProgramLessonObject[] Lessons { get; private set; } = [];

    public override IEnumerator DownloadResource()
    {
        Lessons = [.. (SysMaster.Instance.m_program_lesson ?? []).Where(static lesson => lesson.lesson_id < FirstRehearsal && SysUser.GetProgramObject(lesson.program_id) != null
            && IsOpen(lesson) && (SysMaster.GetProgramObject(lesson.program_id)?.program_type == (int)Sys.ProgramType.Normal || IsRunning(SysMaster.GetEventObject(lesson.program_id))))];
        SysDownload.Download(TagName, MainPath + ".prefab", ItemPath + ".prefab");
        SysDownload.Download(Lessons.Select(PictureOf), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        StaticMenu.Instance?.AddBack(0);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        StaticMenu.Instance?.SetTitleBarText(SysString.GetCommon(FixedStringAppStringCmn.ID.Ft_Acting) ?? "");
        m_list = AppUIManager.CreateInstance(MainPath, App.UI.Main, TagName).First<CommonCamScrollView>()!;
        m_list.OnStart(ItemPath, [.. Enumerable.Range(0, Lessons.Length)], TagName);
        yield break;
    }

    /// <summary>Leads to the lesson's preparation. One that was left in the middle has to be ended or given up first.</summary>
    public static void Choose(MProgramLessonObject lesson)
    {
        if (ActingUtil.ContinueObject is not { } waiting)
        {
            Prepare();
            return;
        }
        UIDialogManager.CreateStopLesson(_ => Prepare(), _ => AppSceneManager.Next(ScreenType.Acting_Lesson_Game,
            ("program_id", waiting.Program), ("lesson_id", waiting.Lesson), ("lessonReturnFlag", true)), TagName).In(waiting.Program, waiting.Lesson);

        void Prepare() => AppSceneManager.Next(ScreenType.Acting_Lesson_Top, ("program_id", lesson.program_id), ("lesson_id", lesson.lesson_id));
    }

    static bool IsOpen(MProgramLessonObject lesson) => IsPast(lesson.op_date) != false && IsPast(lesson.ed_date) != true;
    static bool IsRunning(MEventObject? one) => one is { event_ed_flag: 0 } && IsPast(one.pre_op_date) == true && IsPast(one.event_ed_date) != true;

    /// <returns>Null for no date.</returns>
    static bool? IsPast(string? date) => string.IsNullOrEmpty(date) ? null : SysRequest.StringToDate(date) <= AppUser.Date;

    /// <summary>Whoever teaches; on an outing the first who waits at the spot.</summary>
    public static string PictureOf(MProgramLessonObject lesson) => lesson.pre_filename1 is { } who ? SysPath.GetCardIcon(who, lesson.post_filename1 ?? 0)
        : SysMaster.GetProgramLessonSpotObject(lesson.program_id, lesson.lesson_id)?.partner_ids is [var first, ..] ? SysPath.GetCardIcon(first.pre_filename, first.post_filename) : SysPath.GetCardIcon(0);
}
