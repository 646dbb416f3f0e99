using Page = Quorel.Platform.AppWebViewManager.webViewType;

namespace Quorel.Features.Menu;

/// <summary>The ways to help: what others asked, other players, the terms, and a letter to us.</summary>
public sealed class UIDialogSupport : UIDialog
{
    UIDialogInquiry? m_inquiryDialog;
    UIDialogWebView? m_webViewDialog, m_webView2ndDialog;
    Tag? m_tagName;

    /// <param name="tagname">Also the owner of all that is opened from here.</param>
    public void Additional(Tag? tagname)
    {
        m_tagName = tagname;
        var entries = ui!.First<UIDialogSupportItem>()!;
        Bind(entries.btn01Col, () => (m_webViewDialog ??= CreatePage(Page.BeforeInquiry)).In());
        if (entries.btn02Col != null) Bind(entries.btn02Col, Chat);
        Bind(entries.btn03Col, () => (m_webView2ndDialog ??= CreatePage(Page.Terms)).In());
        Bind(entries.btn04Col,
            () => (m_inquiryDialog ??= UIDialogManager.CreateInquiry(null, App.UI.Overlay, m_tagName)).In());

        static void Bind(TouchArea entry, Action pressed) =>
            AppClickSoundEventClick.Get(entry.Object).Click += _ => pressed();
    }

    /// <summary>Whatever link is pressed on the page, it only closes.</summary>
    UIDialogWebView CreatePage(Page kind)
    {
        var page = UIDialogManager.CreateWebView(null, kind, m_tagName);
        page.Pressed = (_, _, _) => page.Out();
        return page;
    }

    void Chat()
    {
        // Others have to call the player something.
        if (AppUser.Instance!.IsRequiredPlayerInfo)
            UIDialogManager.Tell(Icon.Caution, Su_Dialog_Title02.Text(), Su_Dialog_Text02.Text(), m_tagName,
                ui: App.UI.Overlay);
        else
            UIDialogManager.Ask(Icon.None, Su_Dialog_Title01.Text(), Su_Dialog_Text01.Text(),
                new(SysString.No), new(SysString.Yes, static () => CommunityManager.Instance?.OpenChat()), m_tagName,
                App.UI.Overlay);
    }
}

/// <summary>The entries of that dialog.</summary>
public sealed class UIDialogSupportItem : Component
{
    [Authored] public TouchArea btn01Col = null!, btn03Col = null!, btn04Col = null!;
    [Authored] public TouchArea? btn02Col;
}
