using Quorel.Engine.Pages;

namespace Quorel.Platform;

/// <summary>A second, plain view for web pages, beside the one of the dialogs. Its margins are in pixels.</summary>
public sealed class PluginWebViewObject : Component
{
    static readonly PageStyle s_style = new(Title: Colour.Black, Text: Colour.Black, Note: Colour.Black,
        Link: Colour.Parse("2D4A7C"), Button: Colour.Parse("2D4A7C"), ButtonText: Colour.White, Line: Colour.Black);

    PageView? webView;
    Action<string>? onJS, onError;

    public bool IsKeyboardVisible { get; private set; }

    /// <param name="messageHandler">Called with each message of the page.</param>
    public void Init(Action<string>? messageHandler = null,
        bool isTransparent = false, Action<string>? errorHandler = null)
    {
        (onJS, onError) = (messageHandler, errorHandler);
        webView = Object.Add<PageView>();
        webView.Style = isTransparent ? s_style : s_style with { Ground = Colour.White };
        webView.ReportedLinkSchemes.Add(AppWebViewManager.LinkScheme);
        webView.Message = message => CallFromJS(message.Raw);
        webView.Loaded = (hasLoaded, reason) =>
        {
            if (!hasLoaded) CallOnError(reason);
        };
        webView.Hide();
    }

    public void SetMargins(int left, int top, int right, int bottom) =>
        webView.LiveOrNull()?.SetInsets(top, left, bottom, right);

    public void SetVisibility(bool isVisible)
    {
        if (webView.IsLive()) webView.Object.Active = isVisible;
    }

    public void LoadURL(string address) => webView.LiveOrNull()?.Load(address);
    [ForPatches] public void EvaluateJS(string script) => LoadURL("javascript:" + script);

    public void CallFromJS(string message) => onJS?.Invoke(message);
    public void CallOnError(string message) => onError?.Invoke(message);
    [ForPatches] public void SetKeyboardVisible(string text) => IsKeyboardVisible = text == "true";
}
