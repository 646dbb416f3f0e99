using System.Globalization;
using Words = Quorel.Text.FixedStringAppStringHandover.ID;

namespace Quorel.Features.Handover;

/// <summary>The screen's dialogs. Each is made once and filled anew; what is passed as <c>closed</c> runs when it has gone.</summary>
public sealed class HandoverDialogManager : SingletonComponent<HandoverDialogManager>
{
    const string Tag = AppSceneHandover.TagName;

    UIDialogSimple? m_dialogSimpleMi, m_dialogSimpleNePo, m_dialog;
    UIDialogWebView? m_dialogWebView;
    Action? m_closed, m_yes;

    /// <summary>The page where the player signs in elsewhere. Only a link on it goes on; closing it does nothing.</summary>
    public void InWebViewTwitter(Action linked)
    {
        m_dialogWebView ??= UIDialogManager.CreateWebView(null, AppWebViewManager.webViewType.BackupTwitter, Tag);
        AppWebViewManager.SetOnPressCallBack((_, _, _) =>
        {
            AppWebViewManager.WebViewHide();
            m_dialogWebView.Out(_ => linked());
        });
        m_dialogWebView.In();
    }

    public void InFinishBackUp(Action? closed) => Tell(Words.Ho_Dialog_Title03, Words.Ho_Dialog_Text01.Text(), closed);
    public void InCancel(Action? closed) => Tell(Words.Ho_Dialog_Title04, Words.Ho_Dialog_Text02.Text(), closed);

    public void InFinishCopy(string copied, string text, Action? closed)
    {
        PluginManager.ClipboardCopy(copied);
        Tell(Words.Ho_Dialog_Title06, text, closed);
    }

    /// <param name="yes">The dialog stays open until <see cref="SimpleDialogNePoOut"/>.</param>
    public void InConfirm(Action? closed, Action yes)
    {
        m_dialogSimpleNePo ??= UIDialogManager.CreateSimple_Ne_Po(UIDialog.Icon.Caution, "", null,
            Common.Btn_No.Text(), _ => SimpleDialogNePoOut(null), Common.Btn_Yes.Text(), _ => m_yes?.Invoke(), App.UI.Front, Tag);
        m_yes = yes;
        In(m_dialogSimpleNePo, Words.Ho_Dialog_Title07, Words.Ho_Dialog_Text04.Text(), closed);
    }

    public void SimpleDialogNePoOut(Action? next) => Out(m_dialogSimpleNePo!, next);

    public void InFinishPublication(string oldCode, string newCode, Action? closed)
    {
        m_dialog ??= UIDialogManager.CreateSimple(UIDialog.Window.Large, UIDialog.Icon.Info, "", null, UIDialog.Button.L_Mi, null, null,
            Common.Btn_Close.Text(), _ => Out(m_dialog!, null), null, null, App.UI.Front, Tag);
        In(m_dialog, Words.Ho_Dialog_Title08, Words.Ho_Dialog_Text05.Text(oldCode, newCode), closed);
    }

    void Tell(Words title, string text, Action? closed)
    {
        m_dialogSimpleMi ??= UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, "", null, _ => Out(m_dialogSimpleMi!, null), App.UI.Front, Tag);
        In(m_dialogSimpleMi, title, text, closed);
    }

    void In(UIDialogSimple dialog, Words title, string text, Action? closed)
    {
        m_closed = closed;
        dialog.SetTitleText(title.Text());
        dialog.Text = text;
        dialog.In();
    }

    void Out(UIDialogSimple dialog, Action? next) => dialog.Out(_ =>
    {
        var closed = m_closed;
        m_closed = null;
        closed?.Invoke();
        next?.Invoke();
    });
}
