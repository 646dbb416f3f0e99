/*
 * Fills the scene's assets with three atlases, then builds a root, a camera and a panel, and
 * copies the parsed template into that panel.
 */
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;

namespace Quorel.Desktop;

/// <summary>A page that shows that the window draws, until the game itself does.</summary>
static class Sample
{
    public static void Show(string template)
    {
        var assets = Scene.Current.Assets;
        foreach (string name in (string[])["common", "play", "company"])
        {
            // The paths are relative, so the working directory must be the one that holds .build;
            // a missing file throws here.
            var picture = PictureFile.Read(File.ReadAllBytes($".build/content/art/{name}.png"), name)!;
            assets.Put($"Atlas/{name}.atlas", Atlas.Read(File.ReadAllBytes($".build/content/art/{name}.atlas.json"), picture));
        }
        var root = new SceneObject("UIRoot");
        root.Add<UiRoot>();
        new SceneObject("Camera") { Place = new(0, 0, -1) }.Add<Camera>();
        var panel = new SceneObject("Panel", root);
        panel.Add<Panel>();
        Canvas.Current.Ground = new(0x46, 0x3C, 0x85);
        // Parsing receives the assets, so the atlases are put there first.
        Template.Parse(File.ReadAllBytes($".build/content/templates/{template}.json"), assets).Copy(panel);
    }
}
