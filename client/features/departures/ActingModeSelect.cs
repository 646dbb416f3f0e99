using Quorel.Features.Event.Top;
using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringActing.ID;

namespace Quorel.Features.Departures;

/// <summary>One play: its poster, its lessons, and the ways on stage that it has.</summary>
public sealed class ActingModeSelect : CommonAnimatorObject
{
    [Authored] Picture m_flyer = null!;
    [Authored] Label m_title = null!, m_crowns = null!, m_flowers = null!;
    [Authored] Sprite m_classIcon = null!;
    [Authored] SceneObject m_progress = null!;
    [Authored] CommonButton m_btnEvent = null!;
    [Authored] CommonCamScrollView m_camScrollView = null!;
    [Authored] ActingModeSelectUnder m_under = null!;

    /// <summary>The list keeps it, and reads it again whenever it is filled.</summary>
    readonly List<int> m_packing_ids = [];

    public void OnAwake()
    {
        m_under.OnAwake();
        m_camScrollView.OnStart(AppSceneActing.LessonPath, m_packing_ids, AppSceneActing.TagName);
        Object.Active = false;
    }

    /// <param name="lesson_id">Is brought into view.</param>
    public void In(int program_id, int? lesson_id, Action? finish)
    {
        Object.Active = true;
        var play = SysMaster.GetProgramObject(program_id)!;
        m_title.Text = SysString.GetD_Program(play.program_name_id) ?? "";
        ActingActItem.ShowFlyer(m_flyer, program_id);
        m_classIcon.Name = ActingUtil.IconOf(play.team_type);
        var (missions, learning) = ActingUtil.GetLessonStatusNumPair(program_id, ActingUtil.LessonType.Normal);
        (m_crowns.Text, m_flowers.Text) = ($"{missions}%", $"{learning}%");
        ShowEventPage(program_id);
        m_under.Reset(program_id);
        ListLessons(program_id, lesson_id);
        In(finish, true);
    }

    void ListLessons(int program_id, int? lesson_id)
    {
        m_packing_ids.Clear();
        // New players find the lesson that they are led to, whichever play they open.
        if (SysUser.TutorialClear) m_packing_ids.AddRange(ActingUtil.GetSortedLessonList(program_id).Select(lesson =>
            ActingUtil.Packing_ids(program_id, lesson)));
        else m_packing_ids.Add(ActingUtil.Packing_ids(AppSceneActing.FirstProgram, AppSceneActing.FirstLesson));
        m_camScrollView.OnFilter(m_packing_ids.Count, true);
        if (lesson_id is > 0 and { } wanted
            && m_packing_ids.IndexOf(ActingUtil.Packing_ids(program_id, wanted)) is > 0 and var row) m_camScrollView.OnSetPos(row);
    }

    /// <summary>A small event that runs beside the others is on every play; others are on their own.</summary>
    void ShowEventPage(int program_id)
    {
        var small = ActingUtil.IsRookie ? null : SysMaster.GetPetitEventObject();
        if (small != null && Sys.IsOverDate(small.event_ed_date)) small = null;
        var one = small ?? SysMaster.GetEventObject(program_id);
        m_btnEvent.Object.Active = one != null;
        m_progress.Active = one == null;
        if (one == null) return;
        m_btnEvent.SetLabel(SysString.GetActing(small != null ? Words.Ac_ToEventTop : Words.Ac_EventTop) ?? "");
        m_btnEvent.SetDelegate(_ =>
        {
            if (!Sys.IsRevivalEvent(one.event_type)) ToEvent(one.event_id);
            else if (SysUser.Instance.u_event_revival_select is { event_id: > 0 } chosen) ToEvent(chosen.event_id);
            else Leave(ScreenType.Mypage_RevivalEventSelect);
        });

        static void ToEvent(int id) => AppSceneActing.EndScreen(() => AppSceneEventTop.SceneNext(id));
    }

    /// <summary>Switches to the screen when everything has left the board.</summary>
    public static void Leave(ScreenType screen, params (string Key, object? Value)[] args)
    {
        AppSceneActing.ArriveAtFirstShow();
        AppSceneActing.EndScreen(() => AppSceneManager.Next(screen, args));
    }

    public void DisableScrollView() => m_camScrollView.DisabledDraggableCamera();
}
