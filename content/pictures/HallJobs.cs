using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>Draws the quay where actors come ashore after a draw, in pieces that move separately.</summary>
public static class HallJobs
{
    /// <summary>
    /// A piece of the quay, and the part of the window that it covers, from the window's upper left corner.
    /// </summary>
    /// <param name="Scale">Pixels for each unit.</param>
    public sealed record Piece(string Name, float X, float Y, int Width, int Height, float Scale = 1.25f);

    public static readonly Piece[] Pieces =
    [
        new("Sky", -180, -130, 1496, 700), new("Smoke", 186, 10, 140, 106), new("Ship", -180, 30, 1220, 510),
        new("Floor", -180, 546, 1496, 226),
        new("Gangway", 90, 330, 930, 320), new("Guide", 880, 140, 340, 640), new("Seats", -20, 560, 880, 90),
        new("Rays", -628, -682, 2000, 2000, 0.5f), new("Sun", -58, -112, 860, 860, 0.75f),
        new("Harbour", -32, 60, 1200, 740),
    ];

    public static string PathOf(string piece) => $"Img/ScoutMain/{piece}.png";

    public static IEnumerable<Job> All(string content)
    {
        string file = Path.Combine(content, "staging", "rewards", "draw-hall.svg");
        string[] inputs = [file, .. PictureJobs.FindCodeFiles(content, "HallJobs")];
        foreach (var piece in Pieces)
            yield return new(PathOf(piece.Name), inputs, Settings: "", path =>
            {
                var hall = new SvgFile(file);
                using var bitmap = Drawing.Blank((int)(piece.Width * piece.Scale), (int)(piece.Height * piece.Scale));
                using (var canvas = new SKCanvas(bitmap))
                {
                    canvas.Scale(piece.Scale);
                    var group = hall.Groups.First(group => group.Attribute("id")!.Value == piece.Name);
                    Drawing.DrawDocument(canvas,
                        hall.CreateDocument(group, piece.X, piece.Y, piece.Width, piece.Height));
                }
                Drawing.WritePng(bitmap, path);
            });
    }
}
