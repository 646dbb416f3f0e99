using Quorel.Engine.Pages;

namespace Quorel.Platform;

/// <summary>
/// The one view for web pages: news, help, terms. It lies over the area of a dialog's panel and turns links of the
/// game's own pages into screens and browser windows.
/// </summary>
public sealed partial class AppWebViewManager : Component
{
    const int FramesBetweenResizes = 10;

    static readonly PageStyle s_style = new(Title: Colour.Parse("B52B3D"), Text: Colour.Parse("2D2145"),
        Note: Colour.Parse("6F5B78"), Link: Colour.Parse("8E1F32"), Button: Colour.Parse("FFC94D"),
        ButtonText: Colour.Parse("2D2145"), Line: Colour.Parse("DEC48F"));

    static AppWebViewManager? s_instance;
    PageView? m_webview;
    Panel? m_panel;
    Action<ulong, string?, string?>? m_onPressCallBack;
    IPageDialog? dialogWebView;
    bool m_showing, m_hidingForSuspending, m_isLoaded;
    Vector2 m_window;
    int m_resizeFrame;

    public static AppWebViewManager? Instance => s_instance.LiveOrNull();

    /// <summary>Whether the device has a view for web pages, which is so in every edition.</summary>
    public static bool isAvailablePlatform => App.isAndroid || App.isIos;

    protected override void Made() => s_instance ??= this;

    protected override void Begin() => createWebView();

    protected override void Gone()
    {
        if (s_instance != this) return;
        reset();
        s_instance = null;
    }

    [ForPatches] public static void WebViewShow() => Instance?._webviewShow();
    public static void WebViewHide() => Instance?._webviewHide(bySuspend: false);

    /// <summary>Hides the view, unless another dialog has taken it meanwhile.</summary>
    public static void WebViewHide(IPageDialog dialog)
    {
        if (Instance is { } webViewManager && webViewManager.dialogWebView == dialog)
            webViewManager._webviewHide(bySuspend: false);
    }

    public static void WebviewReSize(Panel? panel) => Instance?._webviewReSize(panel);

    /// <summary>Forgets the dialog that has used the view.</summary>
    public static void Reset() => Instance?.reset();

    /// <summary>Hides the view and forgets the dialog, unless another dialog has taken the view meanwhile.</summary>
    public static void Reset(IPageDialog dialog)
    {
        if (Instance is not { } webViewManager || webViewManager.dialogWebView != dialog) return;
        webViewManager._webviewHide(bySuspend: false);
        webViewManager.reset();
    }

    /// <param name="receiver">Called with the screen's id, a kind and a parameter when a link leads to it.</param>
    public static void SetOnPressCallBack(Action<ulong, string?, string?>? receiver)
    {
        if (Instance is { } webViewManager) webViewManager.m_onPressCallBack = receiver;
    }

    public static void SetUIDialogWebView(IPageDialog? dialog)
    {
        if (Instance is { } webViewManager) webViewManager.dialogWebView = dialog;
    }

    void reset()
    {
        m_hidingForSuspending = false;
        m_showing = false;
        m_onPressCallBack = null;
        m_panel = null;
        dialogWebView = null;
    }

    void createWebView()
    {
        if (!isAvailablePlatform) return;
        m_webview?.Discard();
        var pageObject = Object.Children.Count > 0 ? Object.Children[0] : new SceneObject("WebView", Object);
        m_webview = pageObject.Add<PageView>();
        var atlas = Scene.Current.Assets.Get<Atlas>("Atlas/common.atlas");
        m_webview.Style = s_style with { Atlas = atlas, ButtonSprite = "BtnL_Positive" };
        m_webview.FailureText = "The harbour doesn't answer. Check your connection, then open the page again.";
        m_webview.Alpha = 0;
        m_webview.Message = OnReceivedMessage;
        m_webview.Loaded = (_, _) =>
        {
            // From now on this class handles the page's links.
            m_webview.ReportedLinkSchemes.UnionWith(["https", "http", LinkScheme]);
            EndLoading();
        };
        m_webview.Hide();
    }

    void EndLoading()
    {
        m_isLoaded = true;
        dialogWebView?.SetLoading(false);
    }

    void _webviewHide(bool bySuspend)
    {
        if (!m_webview.IsLive()) return;
        if (bySuspend) m_hidingForSuspending = true;
        else
        {
            m_webview.Load("");
            m_isLoaded = false;
        }
        m_showing = false;
        m_webview.Hide();
    }

    void _webviewShow()
    {
        if (!m_webview.IsLive()) return;
        (m_hidingForSuspending, m_showing) = (false, true);
        m_webview.Show();
    }

    void _webviewReSize(Panel? panel)
    {
        if (!isAvailablePlatform) return;
        _webviewShow();
        m_panel = panel ?? m_panel;
        changeInsetsWebView();
    }

    void changeInsetsWebView()
    {
        if (!m_panel.IsLive() || !m_webview.IsLive()) return;
        if (m_panel.Object.FindAbove<UiRoot>() is not { } root) return;
        // When the dialog is enlarged, as in upright windows, the page's letters are enlarged by as much.
        float scale = m_panel.Object.FindAbove<DialogFit>()?.Object.Scale.X ?? 1;
        var area = m_panel.FinalClip;
        var middle = root.Object.FromScenePoint(m_panel.Object.ToScenePoint(new(area.Centre, 0)));
        var insets = PageInsets.Of(new(AppView.width, AppView.height),
            panel: new(area.Width * scale, area.Height * scale), middle.Y);
        m_webview.Scale = scale;
        m_webview.SetInsets(insets.Top, insets.Left, insets.Bottom, insets.Right);
    }

    protected override void Tick(float step)
    {
        if (!m_showing || !m_webview.IsLive()) return;
        float panelAlpha = m_panel.LiveOrNull()?.Object.FindAbove<Opacity>()?.Total ?? 1;
        m_webview.Alpha = m_isLoaded ? panelAlpha : 0;
        if (m_window != Canvas.Current.Size)
        {
            m_window = Canvas.Current.Size;
            m_resizeFrame = Time.Frame;
        }
        // The panel moves while it comes in. In a window of another shape its edges need some frames to settle.
        bool isMoving = panelAlpha < 1 || Time.Frame - m_resizeFrame < FramesBetweenResizes;
        if (isMoving || Time.Frame % FramesBetweenResizes == 0)
            changeInsetsWebView();
    }

    protected override void Paused(bool isInBackground)
    {
        if (!App.isAndroid) return;
        if (isInBackground && m_showing) _webviewHide(bySuspend: true);
        else if (!isInBackground && m_hidingForSuspending) _webviewShow();
    }
}
