using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Widgets;
using Quorel.Platform;
using Quorel.Platform.Sound;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates.Start;

/// <summary>
/// The managers of the whole run, and a panel and a camera for each layer. The template is switched off, because its
/// managers start when the texts are there. The interface stands apart from the managers, so that a fatal error can
/// stop them and still be shown.
/// </summary>
public sealed class ApplicationTemplate : ITemplates
{
    /// <summary>
    /// The layers from back to front; touches reach them from front to back. Lists put cameras of their own just above
    /// that of their layer.
    /// </summary>
    static readonly App.UI[] s_layerOrder =
    [
        App.UI.RenderTex, App.UI.RenderTexFore, App.UI.Back, App.UI.BackScrollView, App.UI.D3D, App.UI.Main,
        App.UI.MainScrollView, App.UI.Footer, App.UI.Front, App.UI.FrontScrollView, App.UI.Fore, App.UI.ForeScrollView,
        App.UI.Overlay, App.UI.OverlayScrollView, App.UI.WebView, App.UI.System,
    ];

    public void Write(TemplateBook templates) => templates.Add("UI/App/App", WriteApplication);

    static void WriteApplication(TemplateMaker t)
    {
        t.Off();
        t.Add<AppTagManager>().Add<AppGlobalManager>().Add<AppAndroidBackManager>();
        t.Group("Sound").Add<AppCueSheetManager>().Add<AppBgmManager>().Add<AppAnimationSoundManager>();
        var ui = t.Group("UIRoot").Add<UiRoot>().Add<AppPanelManager>();
        var cameras = t.Group("Cameras").Add<AppCameraManager>();
        foreach (var layer in Enum.GetValues<App.UI>())
        {
            var panel = ui.Group(NameOf(layer)).Add<Panel>();
            // The last picture of the start covers the screen while the first texts load.
            if (layer == App.UI.System) StartTemplates.AddLastSplash(panel.Group("Freemium"));
            if (layer == App.UI.Back) OverlayTemplates.AddClosedCurtain(panel.Group("Curtain"));
            // Web pages lie over the dialogs that frame them.
            if (layer == App.UI.WebView)
                panel.Group("Pages").Add<AppWebViewManager>().Group("View").Add<Panel>(pages => pages.Depth = 100);
            panel.Object.SetLayerOfAll(AppUIManager.GetLayer(layer));
            cameras.Group(NameOf(layer)).Add<Camera>(camera => SetUpCamera(camera, layer))
                .Object.Layer = AppUIManager.GetLayer(layer);
        }
        ui.Set<AppPanelManager>(manager => manager.m_panels =
            [.. ui.Object.Children.Select(layer => layer.Get<Panel>()!)]);
        cameras.Set<AppCameraManager>(manager => manager.m_cameras =
            [.. cameras.Object.Children.Select(layer => layer.Get<Camera>()!)]);

        // The last picture of the start stays until the first texts are there.
        t.Group("UIManager").Add<AppUIManager>(manager => manager.Freemium = ui.Object.FindChild("System/Freemium"));
        t.Group("SceneManager").Add<AppSceneManager>(manager =>
            manager.m_curtain = ui.Object.FindChild("Back/Curtain")!);
    }

    /// <summary>Returns the depth of the camera that draws a layer.</summary>
    public static int DepthOf(App.UI layer) => Array.IndexOf(s_layerOrder, layer) * 10;

    static string NameOf(App.UI layer) => layer == App.UI.D3D ? "3D" : layer.ToString();

    static void SetUpCamera(Camera camera, App.UI layer)
    {
        camera.Layers = 1u << AppUIManager.GetLayer(layer);
        camera.Depth = DepthOf(layer);
        camera.Object.Position = new(0, 0, -1);
        // Lists look at their rows with cameras of their own, and pictures for other screens need a texture first.
        if (layer is App.UI.RenderTex or App.UI.RenderTexFore
            || layer.ToString().EndsWith("ScrollView", StringComparison.Ordinal))
            camera.Enabled = false;
        if (layer != App.UI.D3D) return;
        camera.Perspective = true;
        camera.IsMain = true;
        // At this distance things at the front of the stage look as large as things on the flat layers.
        float halfViewAngle = camera.ViewAngle * MathF.PI / 360;
        camera.Object.Position = new(0, 0, -1 / MathF.Tan(halfViewAngle));
    }
}
