namespace Quorel.Features.Departures;

/// <summary>
/// The departures board, where the player picks a play: all plays that can be entered, and in each its lessons and its
/// shows.
/// </summary>
[ScreenOf(AppSceneType.SceneType.Acting)]
public sealed partial class AppSceneActing() : AppScene<AppSceneActing>(TagName,
    [.. SysString.Category_AppSceneActing, Texts.D_Theater])
{
    const string Folder = "Prefab/UI/Acting/", FlyerPrefix = "Img/Flyer01/Flyer01_";
    public static readonly Tag TagName = new("Acting");
    public const string PagePath = Folder + "Acting", ActPath = Folder + "Acting_ActSel_Item",
        VoteActPath = Folder + "Acting_ActSel_Item2", LessonPath = Folder + "Acting_ModeSel_Item";
    public const string Path_FlyerDefault = FlyerPrefix + "000.png", Path_Flyer_Outing = FlyerPrefix + "Outing.png",
        Path_Flyer_Revival = FlyerPrefix + "Revival.png";

    readonly Dictionary<TutorialSubDef.ScreenType, TutorialSubManager> m_guides = [];
    ActingMain m_actingMain = null!;
    int? m_default_program_id;
    int m_default_lesson_id;
    ActingUtil.TabType m_default_tabType;

    /// <param name="program_id">The play to open; without one the board shows all.</param>
    public static void Open(int? program_id = null)
    {
        if (program_id is { } id) AppSceneManager.Next(ScreenType.Acting_Main, ("program_id", id));
        else AppSceneManager.Next(ScreenType.Acting_Main);
    }

    /// <summary>Notes the board, or one of its plays, as a place on the way back.</summary>
    public static void CommonAddBack(int program_id, int? lesson_id) =>
        StaticMenu.Instance?.AddBack(ActingUtil.Packing_ids(program_id, lesson_id), ScreenType.Acting_Main);
    public static void AddBack(int program_id) => CommonAddBack(program_id, lesson_id: null);

    public static string FlyerOf(int program_id) => ActingUtil.TypeOf(program_id) switch
    {
        Sys.ProgramType.EventOuting => Path_Flyer_Outing,
        Sys.ProgramType.EventRevival => Path_Flyer_Revival,
        _ => $"{FlyerPrefix}{program_id:000}.png",
    };

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        StaticMenu.Instance?.ChangeTicket(CommonHeaderManager.TicketType.Normal);
        m_default_tabType = ActingUtil.GetTabType(screen);
        if (IsAfterFirstLesson || FirstShow.IsGuiding) SetStartPlay(FirstProgram, FirstLesson);
        else if (args?.GetValueOrDefault("program_id") is int program)
        {
            SetStartPlay(program, lesson: 0);
            // If the play is closed today, or the player doesn't have it, the board only opens the tab of such plays.
            if (!ActingUtil.IsOpenToday(program)
                || SysUser.Instance.u_program?.Any(ownPlay => ownPlay.program_id == program) != true)
                m_default_program_id = null;
            ActingUtil.SetHeaderTicket(m_default_program_id);
        }
    }

    public override void FromJump(ScreenType screen) => m_default_tabType = ActingUtil.GetTabType(screen);

    public override void FromBack(int shownId)
    {
        var (program, lesson) = ActingUtil.UnPacking_ids(shownId);
        SetStartPlay(program, lesson);
    }

    /// <summary>
    /// Sets the play, the lesson and the tab that the board opens with. A play whose event has ended is ignored, unless
    /// a lesson was interrupted there.
    /// </summary>
    void SetStartPlay(int program, int lesson)
    {
        if (ActingUtil.IsOver(program) && ActingUtil.ContinueObject?.Program != program) return;
        m_default_program_id = program;
        m_default_lesson_id = lesson;
        m_default_tabType = ActingUtil.GetTabType(ActingUtil.TypeOf(program));
    }

    public override IEnumerator DownloadResource()
    {
        foreach (var guide in GuidesDue)
        {
            m_guides[guide] = new(guide, TagName);
            m_guides[guide].DownloadResource();
        }
        SysDownload.Download(((string[])[PagePath, ActPath, VoteActPath, LessonPath]), TagName);
        SysDownload.DownloadAll(TagName, Path_FlyerDefault, Path_Flyer_Outing, Path_Flyer_Revival);
        SysDownload.CreateDialogStopLesson(TagName);
        foreach (var ownPlay in SysUser.Instance.u_program ?? [])
        {
            SysDownload.Download(FlyerOf(ownPlay.program_id), TagName);
            SysDownload.Download(SysMaster.GetProgramLessonObjectList(ownPlay.program_id)
                .Select(ActingModeSelectItem.PictureOf), TagName);
        }
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppUICollider.BlockTouches();
        StaticMenu.Instance?.ClearBack();
        foreach (var guide in m_guides.Values) guide.Init();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        m_actingMain = AppUIManager.CreateInstance<ActingMain>(PagePath, App.UI.Main, TagName);
        m_actingMain.OnAwake();
        yield return null;
    }

    public override void UpdateStart()
    {
        AppUICollider.UnblockTouches();
        m_actingMain.OnStart(m_default_program_id, m_default_lesson_id, m_default_tabType);
    }

    /// <summary>Moves the board out, then runs <paramref name="openScreen"/>.</summary>
    public static void EndScreen(Action openScreen) => Instance!.m_actingMain.EndScreen(openScreen);

    public static void Next_LessonUnitSel(int program_id, int lesson_id) =>
        EndScreen(() => ActingUtil.Next_Acting_Lesson_Top(program_id, lesson_id));

    public static void Next_Mission_Rookie() =>
        EndScreen(static () => AppSceneManager.Next(ScreenType.Mypage_Mission_Rookie));
}
