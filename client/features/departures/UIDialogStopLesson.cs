namespace Quorel.Features.Departures;

/// <summary>Asks what shall become of a lesson that was left in the middle.</summary>
public sealed class UIDialogStopLesson : UIDialog
{
    public void In(int program_id, int lesson_id)
    {
        // From this rank on a lesson also brings experience for the story, which is lost when the player gives it up.
        string? text = SysString.GetActing(AppUser.Rank >= Sys.MaxRankFor1stStory
            ? Ac_Dialog_Text08
            : Ac_Dialog_Text02);
        ui!.Get<UIDialogText>()!.label.Text =
            SysString.Fill(text, SysString.GetD_Program(SysMaster.GetProgramObject(program_id)?.program_name_id ?? 0),
            SysString.GetD_Lesson(SysMaster.GetProgramLessonObject(program_id, lesson_id)?.lesson_name_id ?? 0));
        In();
    }
}
