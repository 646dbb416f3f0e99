using Page = Quorel.Platform.AppWebViewManager.webViewType;

namespace Quorel.Features.Menu;

/// <summary>
/// The dialog with the ways to get help: common questions, other players, the terms, and an email to the makers of the
/// game.
/// </summary>
public sealed class UIDialogSupport : UIDialog
{
    UIDialogInquiry? m_inquiryDialog;
    UIDialogWebView? m_webViewDialog, m_webView2ndDialog;
    Tag? m_tagName;

    /// <param name="tagname">The owner of this dialog, and of the dialogs that are opened from here.</param>
    public void Additional(Tag? tagname)
    {
        m_tagName = tagname;
        var entries = ui!.FindFirst<UIDialogSupportItem>()!;
        var (helpEntry, termsEntry, mailEntry) = (entries.btn01Col, entries.btn03Col, entries.btn04Col);
        SetTap(helpEntry, () => (m_webViewDialog ??= CreatePage(Page.BeforeInquiry)).In());
        if (entries.btn02Col is { } chatEntry) SetTap(chatEntry, AskToChat);
        SetTap(termsEntry, () => (m_webView2ndDialog ??= CreatePage(Page.Terms)).In());
        SetTap(mailEntry,
            () => (m_inquiryDialog ??= UIDialogManager.CreateInquiry(animeFinishDel: null,
                App.UI.Overlay, m_tagName)).In());

        static void SetTap(TouchArea entry, Action onPressed) =>
            AppClickSoundEventClick.Get(entry.Object).Click += _ => onPressed();
    }

    /// <summary>Makes the dialog for a web page, which closes with any link on that page.</summary>
    UIDialogWebView CreatePage(Page kind)
    {
        var page = UIDialogManager.CreateWebView(animeFinishDel: null, kind, m_tagName);
        page.LinkPressed = (_, _, _) => page.Out();
        return page;
    }

    void AskToChat()
    {
        // The player needs a name before he talks to other players.
        if (AppUser.Instance!.IsRequiredPlayerInfo)
            UIDialogManager.Tell(Icon.Caution, Su_Dialog_Title02.Text(),
                Su_Dialog_Text02.Text(), m_tagName, ui: App.UI.Overlay);
        else
            UIDialogManager.Ask(Icon.None, Su_Dialog_Title01.Text(), Su_Dialog_Text01.Text(), new(SysString.No),
                new(SysString.Yes, static () => CommunityManager.Instance?.OpenChat()), m_tagName, App.UI.Overlay);
    }
}

/// <summary>The entries of <see cref="UIDialogSupport"/>.</summary>
public sealed class UIDialogSupportItem : Component
{
    [Authored] public TouchArea btn01Col = null!, btn03Col = null!, btn04Col = null!;
    [Authored] public TouchArea? btn02Col;
}
