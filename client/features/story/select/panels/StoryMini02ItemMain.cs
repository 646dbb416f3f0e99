/*
 * Fills one row for a lesson's episode and gives it its tap. SetMiniItem02 writes the texts and
 * the locked look, and its tap handler branches on openFlag: an open episode leads to the next
 * scene, a locked one to a dialog. WhyLocked builds that dialog's text at the moment of the tap.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>A story that a lesson tells.</summary>
public sealed class StoryMini02ItemMain : Component
{
    [Authored] Label labelInfo = null!, labelTitle = null!;
    [Authored] WidgetColorContainer colorContainer = null!;
    [Authored] SceneObject ctrlNew = null!, m_locked = null!, m_row = null!;

    public void SetMiniItem02(AppSceneStory.LessonEpisodeInfo episodeData,
        StorySelectMain.inDialogSimpleDelegate inDialogSimple)
    {
        var info = episodeData;
        labelTitle.Text = SysString.GetD_StoryMini(info.lessonEpisodeNameId) ?? "";
        // A program that isn't found gives the name id 0, so the lookup still runs instead of
        // failing on null.
        labelInfo.Text = St_Ministory01.Text(SysString.GetD_Program(
            SysMaster.GetProgramObject(info.programId)?.program_name_id
            ?? 0));
        colorContainer.ApplyColor(StoryRows.GetColorIndex(info.openFlag));
        ctrlNew.Active = false;
        m_locked.Active = !info.openFlag;
        StoryRows.SetTap(m_row, () =>
        {
            if (!info.openFlag)
            {
                inDialogSimple(St_Dialog_Title02.Text(), WhyLocked(info));
                return;
            }
            // NextScene doesn't take the person's id, so it is stored as a global value before the
            // scene changes.
            AppGlobalManager.SetInt(AppSceneStory.KeyGlobalStoryCharaId, info.charaId);
            AppSceneStory.Instance!.NextScene(AppSceneStory.StoryType.Mini,
                info.lessonId, info.lessonEpisodeId, info.programId);
        });
    }

    static string WhyLocked(AppSceneStory.LessonEpisodeInfo info)
    {
        var program = SysMaster.GetProgramObject(info.programId);
        string? programName = SysString.GetD_Program(program?.program_name_id ?? 0);
        string lessonWord = Common.Lesson.Text();
        string? lessonName = SysString.GetD_Lesson(
            SysMaster.GetProgramLessonObject(info.programId, info.lessonId)?.lesson_name_id ?? 0);
        bool isOutingLesson = program?.program_type == (int)Sys.ProgramType.EventOuting;
        var thirdMission = isOutingLesson ? Mission005 : Mission003;
        // Two episode numbers have texts of their own; the others name a closeness. The clamp
        // keeps the index within StoryCloseness: episode 0 reads index 0 like episode 1, and a
        // number past the end reads the last value.
        return info.lessonEpisodeId switch
        {
            LessonRules.ThirdMissionEpisode => St_Dialog_Text10.Text(programName, lessonWord, lessonName,
                thirdMission.Text()),
            LessonRules.EventNewsEpisode => St_Dialog_Text07.Text(programName, lessonWord, lessonName),
            var episode => St_Dialog_Text06.Text(programName, lessonWord, lessonName, Common.Closeness.Text(),
                LessonRules.StoryCloseness[Math.Clamp(episode, 1, LessonRules.StoryCloseness.Count) - 1]),
        };
    }
}
