/*
 * Creates the dialogs that show a web page and, for news and legal pages, puts three tabs above
 * it. Both public methods initialise the web view, work out an address and let createPage build
 * the dialog with that address. CreateWebView then calls AddTabs for the kinds that belong to a
 * group. From there the dialog's activeTabNum holds the current tab, and pressing another one
 * marks it and loads its address into the web view.
 */
using Kind = Quorel.Platform.AppWebViewManager.webViewType;

namespace Quorel.Ui.Dialog;

// Dialogs with a web page. They always lie on the layer of the web pages.
public partial class UIDialogManager
{
    /// <summary>Creates a dialog with a web page about one draw or one event.</summary>
    public static UIDialogWebView CreateWebViewParameter(Action? animeFinishDel, UIDialog.ParameterType type,
        string url, int id, Tag? tagName)
    {
        AppWebViewManager.WebViewInit();
        return createPage(UIDialog.Window.Wide, "",
            UIDialogWebView.GetUrlParameter(type, url, id), animeFinishDel, tagName);
    }

    /// <param name="url">The page's address, for kinds that have no fixed one.</param>
    public static UIDialogWebView CreateWebView(Action? animeFinishDel, Kind webViewType, Tag? tagName, string url = "")
    {
        // Has to precede the next line, which takes Instance as set.
        AppWebViewManager.WebViewInit();
        var pages = AppWebViewManager.Instance!;
        // Only Other and kinds without an arm of their own use the url argument; the rest ignore
        // it. Such unlisted kinds get an empty title, while the three tabbed legal pages pass
        // null.
        var (address, title) = webViewType switch
        {
            Kind.Mainte => (pages.mainteURL, "※メンテナンスタイトル"),
            Kind.NewsAll => (pages.newsAllURL, GetNewsTitle()),
            Kind.NewsEvent => (pages.newsEventURL, GetNewsTitle()),
            Kind.NewsTrouble => (pages.newsTroubleURL, GetNewsTitle()),
            Kind.Specified => (pages.specifiedURL, Notice.Di_Low_02.Text()),
            Kind.Settlement => (pages.settlementURL, Notice.Di_Low_01.Text()),
            Kind.BeforeInquiry => (pages.beforeInquiryURL, Su_Btn01.Text()),
            Kind.Terms => (pages.termsURL, null),
            Kind.Privacypolicy => (pages.privacypolicyURL, null),
            Kind.Right => (pages.rightURL, null),
            Kind.Help => (pages.helpURL, Mn_Btn_Help.Text()),
            Kind.TermsOnly => (pages.termsURL, Common.TermsOfService.Text()),
            Kind.TransferTwitter => (pages.transferTwitterURL, Ti_Btn_Twitter.Text()),
            Kind.BackupTwitter => (pages.backupTwitterURL, Ho_Dialog_Title02.Text()),
            Kind.dailyLesson => (pages.dailyLessonURL, Ac_LessonSchedule.Text()),
            Kind.CheerResult => (pages.cheerResultURL, Ev_Dialog_Title13.Text()),
            Kind.CheerPointDescription => (pages.cheerPointDescriptionURL,
                Ev_Vo_Btn02.Text().Replace("\r", "").Replace("\n", "")),
            Kind.MemberTopHelp => (pages.memberTopHelpURL, Mb_Dialog_Title24.Text()),
            Kind.Other => (url, GetNewsTitle()),
            _ => (url, ""),
        };
        // IsDefined is false for a number cast to Kind that has no named member; such a value
        // takes the last arm above and opens large.
        bool isLarge = webViewType is Kind.Store or Kind.Scout or Kind.BackupTwitter || !Enum.IsDefined(webViewType);
        var dialog = createPage(isLarge ? UIDialog.Window.Large : UIDialog.Window.Wide,
            title, address, animeFinishDel, tagName);
        // Both ranges rest on the enum's values: the three kinds of a group must follow one
        // another in the order of the arrays. NewsEvent then gives 1, which AddTabs turns into tab
        // 2, whose address is newsEventURL.
        if (webViewType is >= Kind.NewsAll and <= Kind.NewsTrouble)
            AddTabs(dialog, webViewType - Kind.NewsAll, [pages.newsAllURL, pages.newsEventURL, pages.newsTroubleURL],
                [Common.UpdateInfo, Common.EventInfo, Common.BugInfo], tagName);
        else if (webViewType is >= Kind.Terms and <= Kind.Right)
            AddTabs(dialog, webViewType - Kind.Terms, [pages.termsURL, pages.privacypolicyURL, pages.rightURL],
                [Common.TermsOfService, Common.PrivacyPolicy, Common.RightsExpression], tagName);
        return dialog;

        static string? GetNewsTitle() => Mp_Dialog_Title03.Text();
    }

    /// <summary>
    /// A size other than Wide gets the L template, whatever window it names.
    /// </summary>
    static UIDialogWebView createPage(UIDialog.Window size,
        string? title, string address, Action? onClosed, Tag? tagName)
    {
        var dialog = create<UIDialogWebView>(size, UIDialog.Icon.Info, title,
            UI_DIALOG_PREFAB_PATH + (size == UIDialog.Window.Wide ? "DialogContW_WebView" : "DialogContL_WebView"),
            UIDialog.Button.S_Mi, [new(SysString.Close, onClosed)], App.UI.WebView, tagName);
        dialog.Additional(address);
        return dialog;
    }

    const float TabsHeight = 54;

    /// <summary>
    /// Here firstTab counts from 0, but activeTabNum and the tab numbers count from 1. Both arrays
    /// need an entry for each of the three buttons, in button order, or indexing them throws.
    /// </summary>
    static void AddTabs(UIDialogWebView dialog, int firstTab, string[] addresses, Common[] captions, Tag? tagName)
    {
        var tabs = AppUIManager.CreateInstance<UIDialogTabTos>(UI_DIALOG_PREFAB_PATH + "DialogContW_Tab_Tos",
            dialog.window.linkUI, tagName);
        CommonDialogTabButton[] buttons = [tabs.btn01, tabs.btn02, tabs.btn03];
        dialog.hasTab = true;
        // The page makes room for the tabs.
        if (dialog.ui?.Get<PageFit>() is { } page) page.TabsHeight = TabsHeight;
        // Only marks the tab, since createPage has already passed on the address that belongs to
        // it.
        SelectTab(firstTab + 1);
        // Lets the dialog return its marking to the tab it started with; this loads no page.
        dialog.InitTab = () => SelectTab(firstTab + 1);
        for (int i = 0; i < buttons.Length; i++)
        {
            // A fresh variable in each pass. The lambda would otherwise share i, which is 3 after
            // the loop, and every button would act as the same tab.
            int tabNumber = i + 1;
            buttons[i].SetTabLabel(SysString.GetCommon(captions[i]) ?? "");
            buttons[i].SetDelegate(_ =>
            {
                // A press on the current tab ends here, so the page isn't loaded again.
                if (dialog.activeTabNum == tabNumber) return;
                SelectTab(tabNumber);
                AppWebViewManager.UrlLoad(addresses[tabNumber - 1]);
            });
        }

        // Keeps the number and the colours in step, so change the tab only through here. Tab 2
        // lights the second button and turns the first and third off.
        void SelectTab(int tabNumber)
        {
            dialog.activeTabNum = tabNumber;
            for (int i = 0; i < buttons.Length; i++) buttons[i].EnableTabColor(i + 1 == tabNumber);
        }
    }
}
