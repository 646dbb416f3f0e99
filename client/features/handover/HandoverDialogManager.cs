using Words = Quorel.Text.FixedStringAppStringHandover.ID;

namespace Quorel.Features.Handover;

/// <summary>The dialogs of the transfer screen. Each method calls <c>closed</c> when its dialog has closed.</summary>
public sealed class HandoverDialogManager : SingletonComponent<HandoverDialogManager>
{
    static Tag Tag => AppSceneHandover.TagName;

    UIDialog? m_question;
    UIDialogWebView? m_dialogWebView;

    /// <summary>
    /// Opens the web page where the player signs in to another service. A link on that page leads on to <c>linked</c>;
    /// closing the page does nothing.
    /// </summary>
    public void InWebViewTwitter(Action linked)
    {
        m_dialogWebView ??= UIDialogManager.CreateWebView(null, AppWebViewManager.webViewType.BackupTwitter, Tag);
        m_dialogWebView.LinkPressed = (_, _, _) => m_dialogWebView.Out(_ => linked());
        m_dialogWebView.In();
    }

    public void InFinishBackUp(Action? closed) => Tell(Ho_Dialog_Title03, Ho_Dialog_Text01.Text(), closed);
    public void InCancel(Action? closed) => Tell(Ho_Dialog_Title04, Ho_Dialog_Text02.Text(), closed);

    public void InFinishCopy(string copied, string text, Action? closed)
    {
        PluginManager.ClipboardCopy(copied);
        Tell(Ho_Dialog_Title06, text, closed);
    }

    /// <param name="yes">Called for yes. The dialog stays open until <see cref="SimpleDialogNePoOut"/>.</param>
    public void InConfirm(Action? closed, Action yes) =>
        m_question = UIDialogManager.Ask(UIDialog.Icon.Caution, Ho_Dialog_Title07.Text(),
            Ho_Dialog_Text04.Text(), new(SysString.No, closed), new(SysString.Yes, _ => yes()), Tag);

    public void SimpleDialogNePoOut(Action? next) => m_question!.Out(_ => next?.Invoke());

    public void InFinishPublication(string oldCode, string newCode, Action? closed) =>
        UIDialogManager.Open(UIDialog.Icon.Info, Ho_Dialog_Title08.Text(),
            Ho_Dialog_Text05.Text(oldCode, newCode), UIDialog.Button.L_Mi, [new(SysString.Close, closed)], Tag,
            window: UIDialog.Window.Large);

    static void Tell(Words title, string text, Action? closed) =>
        UIDialogManager.Tell(UIDialog.Icon.Info, title.Text(), text, Tag, closed);
}
