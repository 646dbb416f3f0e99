using Quorel.Engine.Pages;

namespace Quorel.Platform;

// The addresses of the game's own pages, the headers for these pages, and what their links do.
public sealed partial class AppWebViewManager
{
    /// <summary>The kind of a page. For Store, Scout and Other the caller gives the address.</summary>
    public enum webViewType
    {
        Store, Mainte, NewsAll, NewsEvent, NewsTrouble, Scout, Specified, Settlement, BeforeInquiry, Terms,
        Privacypolicy, Right, Help, TermsOnly, TransferTwitter, BackupTwitter, dailyLesson, CheerResult,
        CheerPointDescription, MemberTopHelp, Other,
    }

    /// <summary>Links of this scheme are meant for the game: <c>quorel://change-scene?screen_id=14</c>.</summary>
    public const string LinkScheme = "quorel";

    /// <summary>The pages from which links have led on, the latest last, and how far each was scrolled.</summary>
    readonly List<(string Address, float Scrolled)> m_history = [];
    string m_address = "";
    Comm.Core.Api.Info.Config.Response.Main? m_config;

    /// <summary>The addresses that the server has named. They can be read before the first page is opened.</summary>
    Comm.Core.Api.Info.Config.Response.Main m_pages =>
        m_config ?? ApiCommManager.Instance?.DataStoreReader.configData ?? new();

    public string storeURL => m_pages.url_store ?? "";
    public string mainteURL => m_pages.url_mainte ?? "";
    public string newsAllURL => m_pages.url_news_all ?? "";
    public string newsEventURL => m_pages.url_news_event ?? "";
    public string newsTroubleURL => m_pages.url_news_trouble ?? "";
    public string scoutURL => m_pages.url_scout ?? "";
    public string specifiedURL => m_pages.url_specified ?? ""; // who runs the shop
    public string settlementURL => m_pages.url_settlement ?? ""; // how purchases are paid
    public string beforeInquiryURL => m_pages.url_before_inquiry ?? "";
    public string termsURL => m_pages.url_terms ?? "";
    public string privacypolicyURL => m_pages.url_privacypolicy ?? "";
    public string rightURL => m_pages.url_right ?? ""; // who made what
    public string helpURL => m_pages.url_help ?? "";
    public string transferTwitterURL => m_pages.url_transfer_twitter ?? "";
    public string backupTwitterURL => m_pages.url_backup_twitter ?? "";
    public string dailyLessonURL => m_pages.url_daily_lesson ?? "";
    public string cheerResultURL => m_pages.url_cheer_result ?? "";
    public string cheerPointDescriptionURL => m_pages.url_cheer_point_description ?? "";
    public string memberTopHelpURL => m_pages.url_actors_help ?? "";

    IEnumerable<string> OwnAddresses =>
    [
        storeURL, mainteURL, newsAllURL, newsEventURL, newsTroubleURL, scoutURL, specifiedURL, settlementURL,
        beforeInquiryURL, termsURL, privacypolicyURL, rightURL, helpURL, transferTwitterURL, backupTwitterURL,
        dailyLessonURL, cheerResultURL, cheerPointDescriptionURL, memberTopHelpURL,
    ];

    /// <summary>Takes over the addresses of the web pages that the server has named last.</summary>
    public static void WebViewInit()
    {
        if (Instance is { } webViewManager)
            webViewManager.m_config = ApiCommManager.Instance?.DataStoreReader.configData;
    }

    /// <summary>The whole address of a page that is given by its file name and lies beside the news.</summary>
    public static string AddressOf(string page) =>
        Instance is { } webViewManager && Uri.TryCreate(webViewManager.newsAllURL, UriKind.Absolute, out var news)
            && Uri.TryCreate(news, page, out var pageAddress)
            ? pageAddress.ToString()
            : page;

    /// <summary>Opens a page of the game from the server address that the game's calls use.</summary>
    public static bool UrlLoad(string address)
    {
        if (Instance is not { } webViewManager) return false;
        var currentServer = ApiType.ServerAddresses.Current();
        var serverIndex = ApiType.ServerAddresses.Idx;
        bool isOnCurrentServer = currentServer == "" || address.StartsWith(currentServer, StringComparison.Ordinal);
        string? otherServer = isOnCurrentServer
            ? null
            : ApiType.ServerAddresses.All()
                .FirstOrDefault(server => address.StartsWith(server, StringComparison.Ordinal));
        if (otherServer != null) address = currentServer + address[otherServer.Length..];
        char separator = address.LastIndexOf('?') > 0 ? '&' : '?';
        int lineNumber = serverIndex + 1; // the server's addresses are its "lines"
        webViewManager.m_history.Clear();
        return webViewManager._urlLoad($"{address}{separator}line={lineNumber.ToString(CultureInfo.InvariantCulture)}");
    }

    bool _urlLoad(string address, float scrollOffset = 0)
    {
        if (!m_webview.IsLive()) createWebView();
        if (!isAvailablePlatform || !m_webview.IsLive()) return false;
        setupRequestHeader(address);
        m_address = address;
        m_webview.PreviousAddress = m_history.LastOrDefault().Address;
        // The loading sign has to be there before the page loads, as a page that can't be loaded removes the sign at
        // once.
        dialogWebView?.SetLoading(true);
        m_webview.Load(address, scrollOffset);
        return true;
    }

    /// <summary>Sets the headers that say who asks, but only for the game's own pages.</summary>
    void setupRequestHeader(string address)
    {
        m_webview!.ClearHeaders();
        if (!IsOwnPage(address) || ApiCommManager.Instance is not { } client) return;
        m_webview.SetHeader("X-Uuid", client.Uuid == ApiCommManager.DEFAULT_VALUE_UUID ? "" : client.Uuid);
        m_webview.SetHeader("X-Player-Id", client.PlayerId == ApiCommManager.NoPlayer ? "" : client.PlayerId);
        m_webview.SetHeader("X-Platform-Id", client.PlatformId);
        m_webview.SetHeader("X-Model", ApiCommManager.Model);
        m_webview.SetHeader("X-Server-Id", client.ServerId);
        m_webview.SetHeader("X-Channel", WkCallbackListerner.Instance?.Channel ?? "");
    }

    bool IsOwnPage(string address) =>
        ApiType.ServerAddresses.All().Concat(OwnAddresses)
            .Any(ownAddress => ownAddress != "" && address.StartsWith(ownAddress, StringComparison.Ordinal));

    void OnReceivedMessage(PageMessage message)
    {
        if (!AppSceneManager.IsErrorShown) HandleMessage(message);
        EndLoading();
    }

    void HandleMessage(PageMessage message)
    {
        var arguments = message.Arguments;
        switch (message.Scheme, message.Path)
        {
            case (LinkScheme, "change-scene"):
                if (ulong.TryParse(arguments.GetValueOrDefault("screen_id"), NumberStyles.None,
                    CultureInfo.InvariantCulture, out ulong screen))
                    m_onPressCallBack?.Invoke(
                        screen, arguments.GetValueOrDefault("type"), arguments.GetValueOrDefault("param"));
                break;
            case (LinkScheme, "open_browser_ssl") when arguments.TryGetValue("url", out var secureAddress):
                Scene.Current.Device.Open("https://" + secureAddress);
                break;
            case (LinkScheme, "open_browser") when arguments.TryGetValue("url", out var plainAddress):
                Scene.Current.Device.Open("http://" + plainAddress);
                break;
            case ("http" or "https", _):
                OpenLink(message.Raw);
                break;
        }
    }

    /// <summary>Opens a link. The view can only show the game's own pages; others open in the browser.</summary>
    void OpenLink(string address)
    {
        if (!IsOwnPage(address))
        {
            Scene.Current.Device.Open(address);
            return;
        }
        var (previousAddress, scrollOffset) = m_history.LastOrDefault();
        bool leadsBack = previousAddress == address;
        if (leadsBack) m_history.RemoveAt(m_history.Count - 1);
        else m_history.Add((m_address, m_webview!.Scrolled));
        m_webview!.ReportedLinkSchemes.ExceptWith(["https", "http"]);
        _urlLoad(address, leadsBack ? scrollOffset : 0);
    }
}
