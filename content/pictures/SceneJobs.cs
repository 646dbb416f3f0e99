using System.Xml.Linq;
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>
/// The places of the game, each as five sheets that slide against each other. All sheets are as wide as
/// <see cref="Width"/> units and end at the scene's lower edge; clear rows above are cut off, so a sheet is placed by
/// its lower edge. The same place also lies flat, for stories.
/// </summary>
public static class SceneJobs
{
    public const int Width = 1720, Height = 900;

    /// <summary>Pixels for each unit of the interface.</summary>
    public const float Scale = 1.25f;

    /// <summary>What a window of the usual shape shows, in units of the sheets.</summary>
    static readonly SKRect Window = SKRect.Create(292, 220, 1136, 640);
    static readonly string[] Layers = ["sky", "far", "middle", "near", "front"];

    /// <summary>
    /// The group of things that pages move about by themselves. Only the flat picture has them, in front of its second
    /// sheet.
    /// </summary>
    const string Loose = "loose";

    /// <summary>
    /// Marks what is written in a place and would lie under names, boards or people in everyday shows. Such a place
    /// exists a second time, without that writing.
    /// </summary>
    const string Mark = "data-show";
    const string Bare = "-bare";

    public static IEnumerable<Job> All(string content)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(content, "art", "scenes"), "*.svg")
            .Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            foreach (bool bare in File.ReadAllText(file).Contains(Mark) ? (bool[])[false, true] : [false])
            {
                string place = bare ? name + Bare : name;
                yield return new($"Img/StoryBg01/StoryBg01_{place}.png",
                    [file, .. PictureJobs.Code(content, "SceneJobs")], "", path => Draw(file, place, bare, path))
                {
                    Beside = [.. Layers.Select(layer => $"Img/Scene/{place}_{layer}.png")],
                };
            }
        }
    }

    static void Draw(string file, string name, bool bare, string path)
    {
        var scene = new SvgFile(file);
        if (bare)
            foreach (var sign in scene.All.Descendants().Where(static one => one.Attribute(Mark) != null).ToList())
                sign.Remove();
        var groups = scene.Groups.ToDictionary(group => group.Attribute("id")!.Value);
        using var flat = Drawing.Blank((int)(Window.Width * Scale), (int)(Window.Height * Scale));
        using var all = new SKCanvas(flat);
        foreach (var layer in Layers)
        {
            if (layer == "middle" && groups.ContainsKey(Loose)) Add(Loose).Dispose();
            using var sheet = Add(layer);
            using var part = Drawing.WithoutClearRowsAbove(sheet);
            var target = Path.Combine(Path.GetDirectoryName(path)!, "..", "Scene", $"{name}_{layer}.png");
            if (layer == "sky") Drawing.WriteJpeg(part, target);
            else Drawing.WritePng(part, target);
        }
        Drawing.WriteJpeg(flat, path);

        SKBitmap Add(string group)
        {
            var sheet = Drawing.Blank((int)(Width * Scale), (int)(Height * Scale));
            using (var canvas = new SKCanvas(sheet))
            {
                canvas.Scale(Scale);
                Drawing.DrawDocument(canvas, scene.Document(groups[group], -60, 720 - Height, Width, Height));
            }
            using var image = SKImage.FromBitmap(sheet);
            all.DrawImage(image, -Window.Left * Scale, -Window.Top * Scale, SKSamplingOptions.Default);
            return sheet;
        }
    }
}
