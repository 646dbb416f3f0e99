/*
 * Fills one list row from the lesson at the given index: the lesson gives the picture, title and
 * cost, the player's own record gives the clear mark and lamps, and a click hands the lesson to
 * the scene.
 */
using Quorel.Ui.List;

namespace Quorel.Features.Departures;

/// <summary>A lesson of the list: who teaches it, what it costs, and which of its missions are done.</summary>
public sealed class LessonRow : CommonCamScrollViewItem
{
    [Authored] Picture m_partner = null!;
    [Authored] Label m_title = null!, m_play = null!, m_cost = null!;
    [Authored] Sprite[] m_lamps = [];
    [Authored] SceneObject m_clear = null!;
    [Authored] TouchArea m_row = null!;

    public override void InsideCallBack(int index)
    {
        var lesson = AppSceneActing.Instance!.Lessons[index];
        var done = SysUser.GetProgramLessonObject(lesson.program_id, lesson.lesson_id);
        m_partner.Texture = AppResourceManager.Load<Texture>(AppSceneActing.PictureOf(lesson), AppSceneActing.TagName);
        m_title.Text = SysString.GetD_Lesson(lesson.lesson_name_id) ?? "";
        m_play.Text = SysString.GetD_Program(SysMaster.GetProgramObject(lesson.program_id)?.program_name_id ?? 0) ?? "";
        m_cost.Text = lesson.need_lp.ToString();
        m_clear.Active = done?.lesson_clear_flag == 1;
        // Without a record of the player's, each flag counts as not done. Lamp i shows mission i +
        // 1, so m_lamps needs at least three sprites.
        bool[] missions = [done?.mission1_clear_flag == 1, done?.mission2_clear_flag == 1, done?.mission3_clear_flag == 1];
        for (int i = 0; i < missions.Length; i++) m_lamps[i].Name = missions[i] ? "Lamp_Mission_1" : "Lamp_Mission_0";
        var touch = TouchEvents.Of(m_row);
        // Assigning drops handlers of an earlier fill; the sound is added afterwards, or it would
        // be lost.
        touch.Click = _ => AppSceneActing.Choose(lesson);
        touch.Click += AppClickSoundHelper.Get(m_row.Object, AppSound.BasicSeCue.Click).OnClickSound;
    }

    public override void OutsideCallBack(int index) { }
}
