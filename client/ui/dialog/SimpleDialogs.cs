/*
 * Opens a question with two buttons or a notice with one, both on the Overlay layer, and reports
 * whether a dialog stands on a front layer. Only the notice is remembered, in m_notice, so that
 * Tell can discard it before it shows the next.
 */
namespace Quorel.Ui.Dialog;

/// <summary>The dialogs that the program itself needs before and between screens.</summary>
public sealed class SimpleDialogs : Component, ISimpleDialogs
{
    static readonly App.UI[] s_front = [App.UI.Front, App.UI.Fore, App.UI.Overlay, App.UI.WebView, App.UI.Footer];

    UIDialogSimple? m_notice;

    /// <summary>
    /// Looks only at the direct children of each layer's panel; a dialog that is switched off
    /// doesn't count.
    /// </summary>
    public bool IsAnyOpen => Array.Exists(s_front, static layer =>
    {
        foreach (var child in AppUIManager.GetPanel(layer).Object.Children)
            if (child.ActiveInScene && child.Get<UIDialog>() != null) return true;
        return false;
    });

    public void Ask(string title, string text, Action ok, string tagName) =>
        UIDialogManager.Offer(UIDialog.Icon.Caution, title, text, new(SysString.Cancel), new(SysString.OK, ok), tagName, App.UI.Overlay);

    public void Tell(string title, string text, string button, Action pressed, string tagName)
    {
        // Nothing closes it, so the next one takes its place.
        m_notice.Live()?.Object.Discard();
        m_notice = UIDialogManager.CreateSimple(UIDialog.Window.Middle, UIDialog.Icon.Caution, title, text, UIDialog.Button.L_Po,
            null, null, button, _ => pressed(), null, null, App.UI.Overlay, tagName);
        m_notice.In();
    }
}
