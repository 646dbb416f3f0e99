using System.Numerics;
using System.Text.Json.Nodes;
using Quorel.Content.Pictures;
using Quorel.Content.Tool;
using Quorel.Engine.Devices;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates;

/// <summary>Draws a template as the game would show it at first, for those who write it.</summary>
public static class TemplatePicture
{
    /// <summary>Twice the size that the interface is drawn for.</summary>
    public static readonly (int Width, int Height) DefaultSize =
        ((int)UiRoot.DesignWidth * 2, (int)UiRoot.DesignHeight * 2);

    /// <summary>What stands around a template in the game.</summary>
    /// <param name="RowTemplate">The template that fills the lists.</param>
    /// <param name="DialogSize">The dialog in which the template lies: S, M, L, LL or W.</param>
    /// <param name="HasFrame">Whether the template is a page, with title, counters and footer.</param>
    /// <param name="State">A state and a second of it, as "In:0.5", for all that has such a state.</param>
    public sealed record Surroundings(string? RowTemplate, string? DialogSize, bool HasFrame, string? State = null);

    const string DialogFolder = "Prefab/UI/Dialog/", FramePrefix = "Prefab/UI/Footer/Common";
    const int RowCount = 40;
    const double FrameSeconds = 0.016;

    /// <param name="partName">The name of an object in the template that is switched on first, or null.</param>
    /// <param name="templates">Where the templates around it are looked up.</param>
    /// <param name="packedFolder">The folder of packed content; atlases that changed are packed first.</param>
    public static void Draw(WrittenTemplate template, string? partName,
        Surroundings surroundings, IReadOnlyList<WrittenTemplate> templates, string contentFolder,
        string packedFolder, string outputPath, (int Width, int Height) size)
    {
        new ContentPacker(Path.Combine(packedFolder, "preview")).Run(() => AtlasJobs.All(contentFolder));
        using var bitmap = Drawing.CreateBitmap(size.Width, size.Height);
        var clock = new ManualClock();
        using var scene = new Scene(clock, new PreviewPainter(bitmap), new ManualTouches());
        scene.Assets.PutAll(Path.Combine(packedFolder, "preview", "package", "resources"));
        scene.Assets.PutAll(Path.Combine(packedFolder, "preview", "resource", "img", "kit"));
        var root = new SceneObject("UIRoot");
        root.Add<UiRoot>();
        new SceneObject("Camera") { Position = new(0, 0, -1) }.Add<Camera>();
        var panel = new SceneObject("Panel", root) { Active = false };
        panel.Add<Panel>();
        var contentParent = surroundings.DialogSize == null ? panel : AddDialogWindow(surroundings.DialogSize);
        var copy = Copy(template, contentParent);
        if (copy.FindFirst<UiRoot>() != null) copy.PutUnder(parent: null, NewPlace.OfParent);
        if (surroundings.HasFrame)
            foreach (string bar in (string[])["Footer", "TitleBar", "Header"])
                StartOnScreen(Copy(Find(FramePrefix + bar), panel));
        panel.Active = true;
        if (partName != null) copy.FindNamed(partName)!.Active = true;
        RunFrames(count: 2);
        FillLists(copy, surroundings.RowTemplate is { } rowPath ? Find(rowPath) : null);
        if (surroundings.State?.Split(':') is [var stateName, var secondsText])
        {
            foreach (var animator in copy.FindAll<Animator>()) animator.Play(stateName, 0);
            double seconds = double.Parse(secondsText, System.Globalization.CultureInfo.InvariantCulture);
            RunFrames(count: (int)(seconds / FrameSeconds));
        }
        RunFrames(count: 2);
        Drawing.WritePng(bitmap, outputPath);

        WrittenTemplate Find(string path) =>
            templates.FirstOrDefault(candidate => candidate.Path.EndsWith(path, StringComparison.OrdinalIgnoreCase))
                ?? throw new InvalidOperationException($"No template is called {path}");

        SceneObject Copy(WrittenTemplate source, SceneObject parent)
        {
            var json = JsonNode.Parse(source.Json)!;
            RemoveGameComponents(json);
            return Template.Parse(json.ToJsonString(), scene.Assets).Copy(parent, layer: 0);
        }

        SceneObject AddDialogWindow(string sizeLetter)
        {
            var window = StartOnScreen(Copy(Find($"{DialogFolder}DialogBase_{sizeLetter}"), panel));
            Copy(Find(DialogFolder + "DialogTitle"), window.FindNamed("linkTitle")!);
            Copy(Find(DialogFolder + "DialogBtnS_Mi_Po"), window.FindNamed("linkButton")!);
            return window.FindNamed("linkUI")!;
        }

        // Puts copies of the row into each empty list, the first at the upper edge of the list's window.
        void FillLists(SceneObject container, WrittenTemplate? rowTemplate)
        {
            foreach (var arrangement in container.FindAll<Arrangement>())
            {
                var items = arrangement.Object;
                if (items.Name != "Items" || items.Parent?.FindChild("Window")?.Get<Widget>() is not { } window)
                    continue;
                window.Object.Get<EdgeAnchors>()?.Follow();
                var grid = arrangement as Grid;
                float itemsX = items.Position.X;
                if (rowTemplate != null && grid != null && items.Children.Count == 0)
                {
                    for (int i = 0; i < RowCount; i++) Copy(rowTemplate, items);
                    // A grid without a number of cells in a line goes to the right if the window is as high as a cell,
                    // else down.
                    if (grid.PerLine == 0)
                    {
                        grid.ByColumn = window.Height > grid.CellHeight;
                        if (!grid.ByColumn) itemsX = (grid.CellWidth - window.Width) / 2;
                    }
                }
                const float windowMiddleY = 0;
                float itemsY = arrangement switch
                {
                    Grid cells => (window.Height - cells.CellHeight) / 2,
                    Table { Pivot: Pivot.Top } => window.Height / 2,
                    _ => windowMiddleY,
                };
                items.Position = window.Object.Position + new Vector3(itemsX, itemsY, 0);
                var corner = window.Object.Position - items.Position - new Vector3(window.Width, window.Height, 0) / 2;
                if (items.Get<Panel>() is { } panel)
                    (panel.Clips, panel.ClipArea) = (true, new(corner.X, corner.Y, window.Width, window.Height));
                arrangement.Arrange();
            }
        }

        void RunFrames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                clock.Step(FrameSeconds);
                scene.RunFrame();
            }
        }
    }

    /// <summary>Lets a window or a bar begin on the screen. In the game it waits outside until code calls it.</summary>
    static SceneObject StartOnScreen(SceneObject thing)
    {
        foreach (var animator in thing.FindAll<Animator>())
            if (animator.States is { } states && states.IndexOf("On") >= 0)
                animator.States = states with { First = "On" };
        return thing;
    }

    /// <summary>
    /// Removes the game's own components, whose start would only hide what was written. Those that place things on the
    /// screen stay.
    /// </summary>
    static void RemoveGameComponents(JsonNode thing)
    {
        const string typeKey = "is";
        if (thing["parts"] is JsonArray parts)
            foreach (var part in parts.ToArray())
                if ((string)part![typeKey]! is var type && !type.StartsWith("Quorel.Engine.", StringComparison.Ordinal)
                    && !IsLayoutType(type))
                    parts.Remove(part);
        if (thing["children"] is JsonArray children)
            foreach (var child in children) RemoveGameComponents(child!);
    }

    static bool IsLayoutType(string typeName)
    {
        if (!typeName.StartsWith("Quorel.Ui.", StringComparison.Ordinal)) return false;
        var type = typeof(UIAnchor).Assembly.GetType(typeName);
        if (type == null) return false;
        return type.IsSubclassOf(typeof(WindowFit)) || type == typeof(UIAnchor) || type == typeof(UIDialogWindow)
            || type == typeof(UprightContent);
    }
}
