/*
 * Checks the player's data for an interrupted lesson and, if there is one, asks what to do with
 * it. Either button closes the dialog first and then sends its request; only an accepted request
 * leads on, to the caller's action or back into the lesson.
 */
using Quorel.Data;
using Quorel.Text;
using TesselLib;
using Words = Quorel.Text.FixedStringAppStringActing.ID;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Features.Departures;

/// <summary>A lesson that was left in the middle: the player goes on with it, or gives it up for another.</summary>
static class WaitingLesson
{
    /// <param name="none">Runs when no lesson waits, or no more.</param>
    public static void Ask(Action none)
    {
        // Matches only when the record and both ids are there; if any is null, nothing is asked.
        if (SysUser.Instance.u_continue?.continue_main is not { program_id: { } program, lesson_id: { } lesson })
        {
            none();
            return;
        }
        string question = string.Format(Text(Words.Ac_Dialog_Text02), SysString.GetD_Program(SysMaster.GetProgramObject(program)?.program_name_id ?? 0),
            SysString.GetD_Lesson(SysMaster.GetProgramLessonObject(program, lesson)?.lesson_name_id ?? 0));
        // Declared before it is created because the button handlers capture it; they read it only
        // when clicked.
        UIDialogSimple dialog = null!;
        dialog = UIDialogManager.CreateSimple(UIDialog.Window.Middle, UIDialog.Icon.Info, Text(Words.Ac_Dialog_Title02), question, UIDialog.Button.S_Ne_Po,
            Text(Words.Btn_NewStart), _ => dialog.Out(_ => SysRequestLesson.Destruction(Then(none))), null, null,
            Text(Words.Btn_Resum), _ => dialog.Out(_ => SysRequestLesson.Resume(program, lesson, Then(() =>
                AppSceneManager.Next(ScreenType.Acting_Lesson_Game, ("program_id", program), ("lesson_id", lesson), ("lessonReturnFlag", true))))),
            App.UI.Overlay, AppSceneActing.TagName);
        dialog.In();
    }

    static string Text(Words id) => FixedStringManager.Instance!.GetString(FixedStringAppCategory.ID.Acting, (int)id) ?? "";

    /// <summary>
    /// A refused request opens the error dialog and skips the next step.
    /// </summary>
    static Action<enStatusCode> Then(Action next) => status =>
    {
        if (status == enStatusCode.OK) next();
        else DialogNetworkError.OpenTop(status);
    };
}
