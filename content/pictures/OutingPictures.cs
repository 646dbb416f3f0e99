using Quorel.Content.Tool;
using Quorel.Engine.Widgets;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>Draws the map of an event's outings, and a stamp with a picture of each spot on the map.</summary>
public static class OutingPictures
{
    /// <summary>The size of a map, in units. The map's middle is that of the window.</summary>
    public const int Width = 1720, Height = 1200;
    const float Scale = 1.25f;

    public const int StampWidth = 152, StampHeight = 86;
    const float StampScale = 2.5f;

    /// <summary>
    /// The spots on the maps: the scene that each spot shows, and the part of that scene that stands on the stamp.
    /// </summary>
    static readonly (int Map, char Spot, string Place, SKRect Part)[] s_spots =
    [
        (1, 'A', "market-steps", SKRect.Create(576.5f, 252f, 447.1f, 252.9f)),
        (1, 'B', "kite-hill", SKRect.Create(526.7f, 186.7f, 506.7f, 286.7f)),
        (1, 'C', "lost-property", SKRect.Create(608.9f, 260.6f, 422.2f, 238.9f)),
        (1, 'D', "old-light", SKRect.Create(806.5f, 203.5f, 447.1f, 252.9f)),
    ];

    public static string GetMapPath(int map) => $"Img/OutingSpot/OutingMap_{map:000}.png";

    public static IEnumerable<Job> All(string contentFolder)
    {
        string[] code = [.. PictureJobs.FindCodeFiles(contentFolder, "OutingPictures")];
        foreach (int map in s_spots.Select(static spot => spot.Map).Distinct())
        {
            string file = Path.Combine(contentFolder, "art", "outings", $"map-{map:000}.svg");
            yield return new(GetMapPath(map), [file, .. code], Settings: "",
                path => Draw(path, file, SKRect.Create((UiRoot.DesignWidth - Width) / 2,
                    (UiRoot.DesignHeight - Height) / 2, Width, Height), Scale));
        }
        foreach (var spot in s_spots)
        {
            string file = Path.Combine(contentFolder, "art", "scenes", spot.Place + ".svg");
            yield return new($"Img/OutingSpot/OutingSpot_{spot.Map:000}{spot.Spot}.png", [file, .. code], Settings: "",
                path => Draw(path, file, spot.Part, StampWidth * StampScale / spot.Part.Width));
        }
    }

    static void Draw(string path, string file, SKRect part, float scale)
    {
        var drawing = new SvgFile(file);
        using var bitmap = Drawing.CreateBitmap((int)(part.Width * scale), (int)(part.Height * scale));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(scale);
            foreach (var layer in drawing.Groups)
                Drawing.DrawDocument(canvas,
                    drawing.CreateDocument(layer, part.Left, part.Top, part.Width, part.Height));
        }
        Drawing.WriteJpeg(bitmap, path);
    }
}
