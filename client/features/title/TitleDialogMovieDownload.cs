/*
 * Holds the caller's action in NextDel until the player answers: agreeing moves it to FinishDel,
 * which runs as the dialog closes, and refusing runs nothing.
 */
namespace Quorel.Features.Title;

/// <summary>Asks whether to download the opening film.</summary>
public sealed class TitleDialogMovieDownload : LoadingRequestDialog
{
    /// <summary>Called when the player agrees.</summary>
    public Action? NextDel { get; set; }

    public static void CreateIn(LoadingRequestObject parent, Tag tagName, Action<TitleDialogMovieDownload> onCreated) =>
        TitleDialog.CreateAndOpen(parent,
            () => CreateDialogSimple(UIDialog.Window.Middle, UIDialog.Icon.None, UIDialog.Button.S_Ne_Po,
                Notice.Di_Dialog_Dl_Title01.Text(), App.UI.Fore, tagName), static (question, dialog) =>
                {
                    ((UIDialogSimple)dialog).Text = Notice.Di_Dialog_Dl_Text01.Text();
                    question.SetDialogOkCancel(dialog, finishDel: null);
                }, onCreated);

    protected override bool onOk()
    {
        // The action serves for one agreement, so a caller that opens the dialog again must set
        // NextDel first. With none set, agreeing only closes the dialog.
        FinishDel = NextDel;
        NextDel = null;
        return true;
    }

    protected override bool onCancel()
    {
        FinishDel = null;
        return true;
    }

    protected override void Gone()
    {
        // Lets go of an action that a refusal has left here.
        NextDel = null;
        base.Gone();
    }
}
