using System.Xml.Linq;
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>
/// The places of the game, each as five sheets that slide against each other. All sheets are as wide as
/// <see cref="SheetWidth"/> units and end at the scene's lower edge; clear rows above are cut off, so a sheet is placed
/// by its lower edge. Stories show each place as a single flat picture.
/// </summary>
public static class SceneJobs
{
    public const int SheetWidth = 1720, SheetHeight = 900;

    /// <summary>Where all sheets begin and end in the drawing of a place.</summary>
    const int LeftEdge = -60, LowerEdge = 720;

    /// <summary>Pixels for each unit of the interface.</summary>
    public const float Scale = 1.25f;

    /// <summary>What a window of the usual shape shows, in units of the sheets.</summary>
    static readonly SKRect WindowArea = SKRect.Create(292, 220, 1136, 640);
    static readonly string[] Layers = ["sky", "far", "middle", "near", "front"];

    /// <summary>
    /// The group of things that pages draw and move themselves where they show all sheets. The flat picture has them,
    /// too, between its second and its third sheet.
    /// </summary>
    const string LooseThingsGroup = "loose";

    /// <summary>
    /// Marks writing in a place that names, boards or people would cover in everyday shows. For these shows there is a
    /// second picture of the place, without that writing.
    /// </summary>
    const string HiddenInShowsAttribute = "data-show";
    const string WithoutWritingSuffix = "-bare";

    public static IEnumerable<Job> All(string contentFolder)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(contentFolder, "art", "scenes"), "*.svg")
            .Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            bool hasWriting = File.ReadAllText(file).Contains(HiddenInShowsAttribute);
            foreach (bool isWithoutWriting in hasWriting ? (bool[])[false, true] : [false])
            {
                string place = isWithoutWriting ? name + WithoutWritingSuffix : name;
                yield return new($"Img/StoryBg01/StoryBg01_{place}.png",
                    [file, .. PictureJobs.FindCodeFiles(contentFolder, "SceneJobs")],
                    Settings: "", path => Draw(file, place, isWithoutWriting, path))
                {
                    FurtherOutputs = [.. Layers.Select(layer => $"Img/Scene/{place}_{layer}.png")],
                };
            }
        }
    }

    /// <summary>Draws a group of a scene where it lies on a sheet.</summary>
    public static void DrawOnSheet(SKCanvas canvas, SvgFile scene, XElement group) =>
        Drawing.DrawDocument(canvas,
            scene.CreateDocument(group, LeftEdge, LowerEdge - SheetHeight, SheetWidth, SheetHeight));

    static void Draw(string file, string name, bool isWithoutWriting, string path)
    {
        var scene = new SvgFile(file);
        if (isWithoutWriting)
            foreach (var sign in scene.AllGroups.Descendants()
                .Where(static element => element.Attribute(HiddenInShowsAttribute) != null).ToList())
                sign.Remove();
        var groups = scene.Groups.ToDictionary(group => group.Attribute("id")!.Value);
        using var wholePicture =
            Drawing.CreateBitmap((int)(WindowArea.Width * Scale), (int)(WindowArea.Height * Scale));
        using var wholeCanvas = new SKCanvas(wholePicture);
        foreach (var layer in Layers)
        {
            if (layer == "middle" && groups.ContainsKey(LooseThingsGroup))
            {
                // The loose things are wanted in the picture of the whole place, and not as a sheet.
                using var unusedSheet = DrawAloneAndIntoWhole(LooseThingsGroup);
            }
            using var sheet = DrawAloneAndIntoWhole(layer);
            using var part = Drawing.WithoutClearRowsAbove(sheet);
            var target = Path.Combine(Path.GetDirectoryName(path)!, "..", "Scene", $"{name}_{layer}.png");
            if (layer == "sky") Drawing.WriteJpeg(part, target);
            else Drawing.WritePng(part, target);
        }
        Drawing.WriteJpeg(wholePicture, path);

        SKBitmap DrawAloneAndIntoWhole(string group)
        {
            var sheet = Drawing.CreateBitmap((int)(SheetWidth * Scale), (int)(SheetHeight * Scale));
            using (var canvas = new SKCanvas(sheet))
            {
                canvas.Scale(Scale);
                DrawOnSheet(canvas, scene, groups[group]);
            }
            using var image = SKImage.FromBitmap(sheet);
            wholeCanvas.DrawImage(image, -WindowArea.Left * Scale, -WindowArea.Top * Scale, SKSamplingOptions.Default);
            return sheet;
        }
    }
}
