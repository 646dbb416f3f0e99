namespace Quorel.Core;

public sealed partial class App
{
    /// <summary>The layers of the interface from back to front. Each has a panel and a camera of its own.</summary>
    public enum UI
    {
        Back, D3D, Main, Footer, Front, Fore, Overlay, System, WebView, RenderTex, RenderTexFore,
        BackScrollView, MainScrollView, FrontScrollView, ForeScrollView, OverlayScrollView,
    }
}
