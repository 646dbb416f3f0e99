/*
 * Opens one of three further dialogs from its buttons: the code input, the inquiry to the support,
 * or a web page for a linked account. Each is created at the first press and kept in a field for
 * the next. After the web page closes, CheckLinked asks the server for the result and restarts the
 * game if an account was taken over.
 */
using Quorel.Features.Menu;

namespace Quorel.Features.Title;

/// <summary>Offers the ways to an account from another device: a code, a linked account, the support.</summary>
public sealed class TitleHandoverMain : TitleDialog
{
    [Authored] TouchArea m_btnCode = null!, m_btnContact = null!, m_btnTwitter = null!;

    UIDialogInquiry? m_dialogContact;
    TitleHandoverInputMain? m_dialogInput;
    UIDialogWebView? m_dialogTwitter;

    public static void CreateIn(Action<TitleHandoverMain>? onCreated, Action? finish) =>
        CreateAndOpen(static () => CreateDialog(UIDialog.Window.Large, UIDialog.Icon.Info, UIDialog.Button.S_Mi,
            Ti_Dialog_Title05.Text(), "Prefab/UI/Title/DialogContL_Handover", App.UI.Front),
            (handover, dialog) => handover.SetDialogClose(dialog, finish), onCreated);

    protected override void Begin()
    {
        // CreateIn hands its dialog over through a callback, so the field stays null until that
        // has run; the two dialogs below are returned directly.
        AppClickSoundEventClick.Get(m_btnCode.Object).Click += _ =>
        {
            if (m_dialogInput != null) m_dialogInput.Dialog!.In();
            else TitleHandoverInputMain.CreateIn(dialog => m_dialogInput = dialog);
        };
        AppClickSoundEventClick.Get(m_btnTwitter.Object).Click += _ =>
            (m_dialogTwitter ??= UIDialogManager.CreateWebView(
                CheckLinked, AppWebViewManager.webViewType.TransferTwitter, AppSceneTitle.TagName)).In();
        AppClickSoundEventClick.Get(m_btnContact.Object).Click += _ =>
            (m_dialogContact ??= UIDialogManager.CreateInquiry(animeFinishDel: null,
                App.UI.Fore, AppSceneTitle.TagName)).In();
    }

    /// <summary>Asks the server whether the player has taken over a linked account on the web page.</summary>
    void CheckLinked() => SysRequestHandover.SnsRegister(
        SysRequest.OnSuccess(Calls.TransferSnsregister, static answer =>
        {
            // Any other value leaves the player on this dialog, free to choose another way.
            if (answer.transfer_flag == 1) AppSceneManager.JumpTop();
        }));
}
