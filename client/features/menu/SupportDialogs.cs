/*
 * Adds static methods to UIDialogManager that build the support dialog and the inquiry dialog.
 * Both go through createClosing for the window with its single close button, then call the
 * dialog's Additional to connect the content. The caller gets the dialog back and brings it in
 * itself, as UIDialogSupport does with In.
 */
using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Menu;

/// <summary>Makes the dialogs of the support.</summary>
public static class SupportDialogs
{
    public const string SupportPath = "Prefab/UI/Menu/DialogContW_Support",
        InquiryPath = "Prefab/UI/Menu/DialogContL_Contact";

    extension(UIDialogManager)
    {
        public static UIDialogSupport CreateSupport(Action? animeFinishDel, App.UI ui, Tag? tagName)
        {
            var dialog = createClosing<UIDialogSupport>(UIDialog.Window.Wide,
                Mn_Btn_Support.Text(), SupportPath, animeFinishDel, ui, tagName);
            // Has to follow the creation, because Additional looks up the entries inside the
            // finished content.
            dialog.Additional(tagName); // sets what the entries open
            return dialog;
        }

        public static UIDialogInquiry CreateInquiry(Action? animeFinishDel, App.UI ui, Tag? tagName)
        {
            var dialog = createClosing<UIDialogInquiry>(UIDialog.Window.Large,
                Su_Btn04.Text(), InquiryPath, animeFinishDel, ui, tagName);
            dialog.Additional(); // sets up the topics
            return dialog;
        }
    }

    /// <summary>
    /// The onClosed action belongs to the close button, and null leaves that button without an
    /// extra action.
    /// </summary>
    static T createClosing<T>(UIDialog.Window window, string? title, string content,
        Action? onClosed, App.UI ui, Tag? tagName) where T : UIDialog, new() =>
            create<T>(window, UIDialog.Icon.None, title, content, UIDialog.Button.S_Mi,
                [new(SysString.Close, onClosed)],
                ui, tagName);
}
