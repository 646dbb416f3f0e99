using System.Text.Json.Nodes;
using Quorel.Content.Pictures;
using Quorel.Content.Tool;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;

namespace Quorel.Content.Templates;

/// <summary>A picture of a template as the game would show it at first, for those who write it.</summary>
public static class TemplatePicture
{
    /// <summary>Twice the size that the interface is drawn for.</summary>
    public static readonly (int Width, int Height) Usual = ((int)UiRoot.DesignWidth * 2, (int)UiRoot.DesignHeight * 2);

    /// <param name="part">Name of an object in it that is switched on first, or null.</param>
    /// <param name="packed">The folder of packed content; atlases that changed are packed first.</param>
    public static void Draw(WrittenTemplate template, string? part, string content, string packed, string file, (int Width, int Height) size)
    {
        new Packer(Path.Combine(packed, "preview")).Run(() => AtlasJobs.All(content));
        using var bitmap = Drawing.Blank(size.Width, size.Height);
        var clock = new HandClock();
        using var scene = new Scene(clock, new PreviewPainter(bitmap), new HandTouches());
        scene.Assets.PutAll(Path.Combine(packed, "preview", "package", "resources"));
        var root = new SceneObject("UIRoot");
        root.Add<UiRoot>();
        new SceneObject("Camera") { Place = new(0, 0, -1) }.Add<Camera>();
        var panel = new SceneObject("Panel", root) { Active = false };
        panel.Add<Panel>();
        var json = JsonNode.Parse(template.Json)!;
        RemoveGame(json);
        var copy = Template.Parse(json.ToJsonString(), scene.Assets).Copy(panel, layer: 0);
        if (copy.First<UiRoot>() != null) copy.PutUnder(null, Keep.Nothing);
        panel.Active = true;
        if (part != null) copy.FirstNamed(part)!.Active = true;
        for (int i = 0; i < 3; i++)
        {
            clock.Step(0.016);
            scene.Frame();
        }
        Drawing.WritePng(bitmap, file);
    }

    /// <summary>What the game's own components do at their start would only hide what was written; their places on the screen matter.</summary>
    static void RemoveGame(JsonNode thing)
    {
        if (thing["parts"] is JsonArray parts)
            foreach (var part in parts.ToArray())
                if ((string)part!["is"]! is var type && !type.StartsWith("Quorel.Engine.", StringComparison.Ordinal) && type != typeof(UIAnchor).FullName) parts.Remove(part);
        if (thing["children"] is JsonArray children)
            foreach (var child in children) RemoveGame(child!);
    }
}
