/*
 * Clears the downloaded files through two dialogs in a row. When the player agrees, the question
 * only marks the cache for clearing and opens the nested notice, whose single button restarts the
 * game. Both are built by Create, which sets the text and wires the buttons. A button handler
 * chooses what follows by setting FinishDel, and returns true to let the dialog close or false to
 * keep it open.
 */
using Words = Quorel.Text.FixedStringAppStringOption.ID;

namespace Quorel.Features.Title;

/// <summary>Asks before all downloaded files are deleted. The start of the game then downloads them anew.</summary>
public sealed class TitleDialogCacheClear : LoadingRequestDialog
{
    public sealed class DialogCacheClear : LoadingRequestDialog
    {
        internal static void CreateIn(LoadingRequestObject parent, Tag tagName, Action<DialogCacheClear> onCreated) =>
            Create(parent, tagName, UIDialog.Window.Small, UIDialog.Icon.None, UIDialog.Button.S_Po,
                Op_Dialog_Title09, Op_Dialog_Text09, App.UI.Overlay,
                static (notice, dialog) => notice.SetDialogOk(dialog, finishDel: null), onCreated);

        /// <summary>Goes back to the start of the game. The dialog stays open until then.</summary>
        protected override bool onOk()
        {
            Shop.InAppPurchaseManager.clearBuyCache();
            AppSceneManager.JumpTop();
            return false;
        }
    }

    /// <summary>
    /// Null until the first agreement has created the notice; later agreements open the same one
    /// again.
    /// </summary>
    DialogCacheClear? m_dialog;
    LoadingRequestObject m_parent = null!;
    Tag m_tagName;

    public static void CreateIn(LoadingRequestObject parent, Tag tagName, Action<TitleDialogCacheClear> onCreated) =>
        Create<TitleDialogCacheClear>(parent, tagName, UIDialog.Window.Middle, UIDialog.Icon.Caution,
            UIDialog.Button.S_Mi_Po, Op_Dialog_Title08, Op_Dialog_Text08, App.UI.Fore,
            (question, dialog) =>
            {
                // OnConfirm needs both values after this method has returned, to create the notice
                // under the same parent.
                question.m_parent = parent;
                question.m_tagName = tagName;
                question.SetDialogOkCancel(dialog, finishDel: null);
            }, onCreated);

    protected override bool onOk()
    {
        FinishDel = OnConfirm;
        return true;
    }

    protected override bool onCancel()
    {
        // The menu opens the same question again, so an OnConfirm left by an earlier agreement
        // must not run after a refusal.
        FinishDel = null;
        return true;
    }

    void OnConfirm()
    {
        // Deletes nothing by itself. The flag is set before the notice opens, because the notice
        // leads to the restart.
        AppResourceManager.IsCacheClear = true;
        if (m_dialog != null) m_dialog.Dialog!.In();
        else DialogCacheClear.CreateIn(m_parent, m_tagName, dialog => m_dialog = dialog);
    }

    static void Create<T>(LoadingRequestObject parent, Tag tagName, UIDialog.Window window, UIDialog.Icon icon,
        UIDialog.Button button, Words title, Words text, App.UI layer, Action<T, UIDialog> setupButtons,
        Action<T> onCreated) where T : LoadingRequestDialog, new() =>
            TitleDialog.CreateAndOpen(parent,
                () => CreateDialogSimple(window, icon, button, SysString.GetOption(title), layer, tagName),
                (content, dialog) =>
                {
                    ((UIDialogSimple)dialog).Text = SysString.GetOption(text);
                    setupButtons(content, dialog);
                }, onCreated);
}
