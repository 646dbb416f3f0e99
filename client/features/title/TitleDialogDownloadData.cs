/*
 * Turns the player's agreement into a flag for the download scene and a jump to the start of the
 * game, both run through FinishDel once the dialog has closed.
 */
namespace Quorel.Features.Title;

/// <summary>Asks before all files of the game are downloaded, for which the game starts anew.</summary>
public sealed class TitleDialogDownloadData : LoadingRequestDialog
{
    public static void CreateIn(LoadingRequestObject parent, Tag tagName, Action<TitleDialogDownloadData> onCreated) =>
        TitleDialog.CreateAndOpen(parent,
            () => CreateDialogSimple(UIDialog.Window.Middle, UIDialog.Icon.Caution, UIDialog.Button.S_Mi_Po,
                Notice.Di_Dialog_Dl_Title01.Text(), App.UI.Fore, tagName), static (question, dialog) =>
                {
                    ((UIDialogSimple)dialog).Text = Ti_Text02_b.Text();
                    question.SetDialogOkCancel(dialog, finishDel: null);
                }, onCreated);

    protected override bool onOk()
    {
        FinishDel = static () =>
        {
            // Set before the jump, so that the restarted game finds the flag.
            AppSceneDownloadLong.downloadAll = true;
            AppSceneManager.JumpTop();
        };
        return true;
    }

    protected override bool onCancel()
    {
        // Refusing leaves the flag and the current screen as they are.
        FinishDel = null;
        return true;
    }
}
