using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>Draws the quay where actors come ashore after a draw, in pieces that move separately.</summary>
public static class QuayJobs
{
    /// <summary>
    /// A piece of the quay, and the part of the window that it covers, from the window's upper left corner.
    /// </summary>
    /// <param name="Scale">Pixels for each unit.</param>
    public sealed record Piece(string Name, float X, float Y, int Width, int Height, float Scale = 1.25f);

    public static readonly Piece[] Pieces =
    [
        new("Sky", X: -180, Y: -130, Width: 1496, Height: 700),
        new("Smoke", X: 186, Y: 10, Width: 140, Height: 106),
        new("Ship", X: -180, Y: 30, Width: 1220, Height: 510),
        new("Floor", X: -180, Y: 546, Width: 1496, Height: 226),
        new("Gangway", X: 90, Y: 330, Width: 930, Height: 320),
        new("Guide", X: 880, Y: 140, Width: 340, Height: 640),
        new("Seats", X: -20, Y: 560, Width: 880, Height: 90),
        new("Rays", X: -628, Y: -682, Width: 2000, Height: 2000, Scale: 0.5f),
        new("Sun", X: -58, Y: -112, Width: 860, Height: 860, Scale: 0.75f),
        new("Harbour", X: -32, Y: 60, Width: 1200, Height: 740),
    ];

    public static string PathOf(string piece) => $"Img/ScoutMain/{piece}.png";

    public static IEnumerable<Job> All(string contentFolder)
    {
        string file = Path.Combine(contentFolder, "staging", "rewards", "draw-hall.svg");
        string[] inputs = [file, .. PictureJobs.FindCodeFiles(contentFolder, "QuayJobs")];
        foreach (var piece in Pieces)
            yield return new(PathOf(piece.Name), inputs, Settings: "", path =>
            {
                var hall = new SvgFile(file);
                using var bitmap = Drawing.CreateBitmap((int)(piece.Width * piece.Scale),
                    (int)(piece.Height * piece.Scale));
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
