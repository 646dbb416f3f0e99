using Words = Quorel.Text.FixedStringAppStringHandover.ID;

namespace Quorel.Features.Handover;

/// <summary>The dialogs of the transfer screen. Each method calls <c>onClosed</c> when its dialog has closed.</summary>
public sealed class HandoverDialogManager : SingletonComponent<HandoverDialogManager>
{
    static Tag Tag => AppSceneHandover.TagName;

    UIDialog? m_question;
    UIDialogWebView? m_dialogWebView;

    /// <summary>
    /// Opens the web page where the player signs in to another service. A link on that page calls <c>onLinked</c>;
    /// closing the page does nothing.
    /// </summary>
    public void InWebViewTwitter(Action onLinked)
    {
        m_dialogWebView ??= UIDialogManager.CreateWebView(animeFinishDel: null,
            AppWebViewManager.webViewType.BackupTwitter, Tag);
        m_dialogWebView.LinkPressed = (_, _, _) => m_dialogWebView.Out(_ => onLinked());
        m_dialogWebView.In();
    }

    public void InFinishBackUp(Action? onClosed) => Tell(Ho_Dialog_Title03, Ho_Dialog_Text01.Text(), onClosed);
    public void InCancel(Action? onClosed) => Tell(Ho_Dialog_Title04, Ho_Dialog_Text02.Text(), onClosed);

    public void InFinishCopy(string copiedText, string text, Action? onClosed)
    {
        PluginManager.ClipboardCopy(copiedText);
        Tell(Ho_Dialog_Title06, text, onClosed);
    }

    /// <param name="onYes">Called for yes. The dialog stays open until <see cref="SimpleDialogNePoOut"/>.</param>
    public void InConfirm(Action? onClosed, Action onYes) =>
        m_question = UIDialogManager.Ask(UIDialog.Icon.Caution, Ho_Dialog_Title07.Text(),
            Ho_Dialog_Text04.Text(), new(SysString.No, onClosed), new(SysString.Yes, _ => onYes()), Tag);

    public void SimpleDialogNePoOut(Action? onClosed) => m_question!.Out(_ => onClosed?.Invoke());

    public void InFinishPublication(string oldCode, string newCode, Action? onClosed) =>
        UIDialogManager.Open(UIDialog.Icon.Info, Ho_Dialog_Title08.Text(), Ho_Dialog_Text05.Text(oldCode, newCode),
            UIDialog.Button.L_Mi, [new(SysString.Close, onClosed)], Tag, window: UIDialog.Window.Large);

    static void Tell(Words title, string text, Action? onClosed) =>
        UIDialogManager.Tell(UIDialog.Icon.Info, title.Text(), text, Tag, onClosed);
}
