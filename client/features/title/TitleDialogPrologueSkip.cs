/*
 * Sends the player into the tutorial through the title's NextScene, at once for reading, or for
 * skipping only after the request that sets the step FirstDraw has succeeded.
 */
namespace Quorel.Features.Title;

/// <summary>Asks a new player whether to read or to skip the prologue.</summary>
public sealed class TitleDialogPrologueSkip : TitleDialog
{
    public static void CreateIn(Action<TitleDialogPrologueSkip> onCreated) => CreateAndOpen(
        static () => CreateDialogSimple(UIDialog.Window.Middle, UIDialog.Icon.None, UIDialog.Button.S_Ne_Po,
            Tu_Dialog_Title01.Text(), App.UI.Fore),
        static (question, dialog) =>
        {
            ((UIDialogSimple)dialog).Text = Tu_Dialog_Text01.Text();
            question.SetDialogReadSkip(dialog, question.finish);
        }, onCreated);

    /// <summary>
    /// Runs for either button, and IsOk tells them apart: true means read.
    /// </summary>
    void finish()
    {
        // The answer to a skip may come after the title has gone, hence the null checks in that
        // branch.
        if (IsOk) AppSceneTitle.Instance!.NextScene?.Invoke();
        else
            SysRequestTutorial.SetMainTutorialID(TutorialStep.FirstDraw,
                SysRequest.OnSuccess(static () => AppSceneTitle.Instance?.NextScene?.Invoke()));
    }
}
