namespace Quorel.Features.Departures;

/// <summary>The page of one play: its poster, its lessons, and the buttons for its shows.</summary>
public sealed class ActingModeSelect : CommonAnimatorObject
{
    [Authored] ActingFlyer m_flyer = null!;
    [Authored] Label m_title = null!, m_crowns = null!, m_flowers = null!, m_blankText = null!;
    [Authored] Sprite m_classIcon = null!;
    [Authored] SceneObject m_progress = null!;
    [Authored] ActingEventButton m_btnEvent = null!;
    [Authored] CommonCamScrollView m_camScrollView = null!;
    [Authored] ActingModeSelectUnder m_under = null!;

    /// <summary>
    /// The rows of the list, each a number that <see cref="ActingUtil.Packing_ids"/> makes of a play and its lesson.
    /// The list view keeps this object and reads it whenever it is filled.
    /// </summary>
    readonly List<int> m_packing_ids = [];
    List<int> ListedLessons => m_packing_ids;

    public void OnAwake()
    {
        m_under.OnAwake();
        m_camScrollView.Fill(AppSceneActing.LessonPath, ListedLessons, AppSceneActing.TagName);
        Object.Active = false;
    }

    /// <param name="lesson_id">The lesson that is scrolled into view, or null.</param>
    public void In(int program_id, int? lesson_id, Action? onFinish)
    {
        Object.Active = true;
        var play = SysMaster.GetProgramObject(program_id)!;
        m_title.Text = SysString.GetD_Program(play.program_name_id) ?? "";
        m_flyer.LoadTexture(AppSceneActing.FlyerOf(program_id));
        m_classIcon.Name = ActingUtil.IconOf(play.team_type);
        var (missionsPercent, closenessPercent) =
            ActingUtil.GetLessonStatusNumPair(program_id, ActingUtil.LessonType.Normal);
        m_crowns.Text = $"{missionsPercent}%"; // crowns count the missions done
        m_flowers.Text = $"{closenessPercent}%"; // flowers count the closeness to partners
        var eventRow = ActingEventButton.EventOf(program_id);
        m_progress.Active = eventRow == null;
        if (eventRow == null) m_btnEvent.Out();
        else m_btnEvent.In(eventRow);
        m_under.Reset(program_id);
        ListLessons(program_id, lesson_id);
        On(onFinish, thenAllowsTouches: true);
    }

    void ListLessons(int program_id, int? lesson_id)
    {
        ListedLessons.Clear();
        // During the tutorial every play has only the lesson to which the player is led.
        if (SysUser.TutorialClear)
            ListedLessons.AddRange(ActingUtil.GetSortedLessonList(program_id)
                .Select(lesson => ActingUtil.Packing_ids(program_id, lesson)));
        else ListedLessons.Add(ActingUtil.Packing_ids(AppSceneActing.FirstProgram, AppSceneActing.FirstLesson));
        m_blankText.Object.Active = ListedLessons.Count == 0;
        m_blankText.Text = (ActingUtil.IsOver(program_id) ? Ac_Title06_FlowText01 : Ac_NoEncore).Text();
        m_camScrollView.OnFilter(ListedLessons.Count, returnsToTop: true);
        if (lesson_id is > 0 and { } wantedLesson
            && ListedLessons.IndexOf(ActingUtil.Packing_ids(program_id, wantedLesson)) is > 0 and var rowIndex)
            m_camScrollView.OnSetPos(rowIndex);
    }

    public void DisableScrollView() => m_camScrollView.DisabledDraggableCamera();
}
