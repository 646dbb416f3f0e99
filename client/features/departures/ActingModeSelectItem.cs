using Quorel.Features.Lesson;

namespace Quorel.Features.Departures;

/// <summary>
/// A lesson in a list: who teaches it, what it costs, and how far the player has come. Outings show it beside their
/// map, too.
/// </summary>
public sealed class ActingModeSelectItem : CommonCamScrollViewItem
{
    const string LitCrown = "Crown_1", UnlitCrown = "Crown_0", LitFlower = "Flower_1", UnlitFlower = "Flower_0";

    [Authored] Picture m_partner = null!;
    [Authored] Sprite m_classIcon = null!;
    [Authored] Label m_title = null!, m_kind = null!, m_lpNum = null!, m_openUntil = null!;
    [Authored] Sprite[] m_crown = [], m_flower = [];

    /// <summary>The marks of an interrupted lesson, and of a finished one.</summary>
    [Authored] SceneObject m_interruptedMark = null!, m_clear = null!;
    [Authored] TouchArea m_row = null!;

    public override void InsideCallBack(int packedIds)
    {
        var (program, lesson) = ActingUtil.UnPacking_ids(packedIds);
        Init(program, lesson, onClickModeSelect);
    }

    /// <param name="onClick">Called with the numbers of the play and of the lesson.</param>
    public void Init(int program_id, int lesson_id, Action<int, int> onClick, Tag? tagName = null)
    {
        var lesson = SysMaster.GetProgramLessonObject(program_id, lesson_id)!;
        var ownLesson = SysUser.GetProgramLessonObject(program_id, lesson_id);
        bool isDaily = lesson.lesson_type == (int)Sys.LessonType.Daily;
        m_partner.Texture = AppResourceManager.Load<Texture>(PictureOf(lesson), tagName ?? AppSceneActing.TagName);
        m_classIcon.Name = ActingUtil.IconOf(TeamOf(lesson));
        m_title.Text = SysString.GetD_Lesson(lesson.lesson_name_id) ?? "";
        // The tutorial's lesson is played only once and doesn't count for the play's progress.
        bool isPlayedOnlyOnce = (program_id, lesson_id) == (Sys.Tutorial_program_id, Sys.Tutorial_lesson_id);
        if (isPlayedOnlyOnce) m_kind.Text = Ac_Once.Text();
        else m_kind.Text = (isDaily ? Common.DayLesson : Common.Lesson).Text();
        m_lpNum.Text = lesson.need_lp.ToString();
        m_openUntil.Text = string.IsNullOrEmpty(lesson.ed_date) ? ""
            : Ac_Until.Text(SysRequest.StringToDate(lesson.ed_date));
        bool[] doneMissions = LessonDialogMissionInfo.FindDone(ownLesson);
        for (int i = 0; i < doneMissions.Length; i++)
        {
            m_crown[i].Name = doneMissions[i] ? LitCrown : UnlitCrown;
            m_flower[i].Name = ownLesson?.learning >= LessonRules.StoryCloseness[i] ? LitFlower : UnlitFlower;
            m_crown[i].Object.Active = m_flower[i].Object.Active = !isPlayedOnlyOnce;
        }
        bool isInterrupted = ownLesson != null && ActingUtil.ContinueObject == (program_id, lesson_id);
        m_interruptedMark.Active = isInterrupted;
        m_clear.Active = !isInterrupted && ownLesson?.lesson_clear_flag == 1;
        TouchEvents.Of(m_row).Click = _ => onClick(program_id, lesson_id);
    }

    /// <summary>
    /// Opens the lesson's preparation. An interrupted lesson is resumed instead; if it is another one, the player
    /// is asked about that first.
    /// </summary>
    static void onClickModeSelect(int program_id, int lesson_id)
    {
        if (!SysUser.TutorialClear)
        {
            AppSceneActing.RemoveTutorialLight();
            ActingUtil.RequestNextTutorial(OpenCasting);
        }
        else if (ActingUtil.ContinueObject is not { } interruptedLesson) OpenCasting();
        else if (interruptedLesson == (program_id, lesson_id))
            ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game);
        else
            ActingDialogManager.InStopLessonDialog(interruptedLesson.Program,
                interruptedLesson.Lesson, OpenCasting, ActingUtil.Next_Acting_Lesson_Game);

        void OpenCasting() => AppSceneActing.Next_LessonUnitSel(program_id, lesson_id);
    }

    /// <summary>The troupe of the lesson's teacher.</summary>
    static int TeamOf(MProgramLessonObject lesson) =>
        lesson.pre_filename1 is { } pictureNumber
            ? SysMaster.GetCharaObject(LessonChr.CharaIdOf(pictureNumber))?.team_type ?? 0
            : SysMaster.GetProgramLessonSpotObject(lesson.program_id, lesson.lesson_id)?.tmp_team_type ?? 0;

    /// <summary>The picture of the lesson's teacher; on an outing, that of the first character at the spot.</summary>
    public static string PictureOf(MProgramLessonObject lesson)
    {
        if (lesson.pre_filename1 is { } pictureNumber)
            return SysPath.GetCardIcon(pictureNumber, lesson.post_filename1 ?? 0);
        var partnersRow = SysMaster.GetProgramLessonSpotObject(lesson.program_id, lesson.lesson_id);
        return partnersRow?.partner_ids is [var firstPartner, ..]
            ? SysPath.GetCardIcon(firstPartner.pre_filename, firstPartner.post_filename)
            : SysPath.GetCardIcon(cardID: 0);
    }
}
