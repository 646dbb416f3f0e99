/*
 * Turns each entry of QuayPieces.All into a job that cuts the group of the same name out of one
 * shared SVG file and writes it as a PNG. The entry's area becomes the view box, and its scale
 * sets the pixel size.
 */
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>Draws the quay where actors come ashore after a draw, in pieces that move separately.</summary>
public static class QuayJobs
{
    public static IEnumerable<Job> All(string contentFolder)
    {
        string file = Path.Combine(contentFolder, "staging", "rewards", "draw-hall.svg");
        string[] inputs = [file, .. PictureJobs.FindCodeFiles(contentFolder, "QuayJobs")];
        foreach (var piece in QuayPieces.All)
            yield return new(QuayPieces.PathOf(piece.Name), inputs, Settings: "", path =>
            {
                var hall = new SvgFile(file);
                // Sky, for example, is 1496 by 700 units at scale 1.25, which gives 1870 by 875
                // pixels.
                using var bitmap = Drawing.CreateBitmap((int)(piece.Width * piece.Scale),
                    (int)(piece.Height * piece.Scale));
                using (var canvas = new SKCanvas(bitmap))
                {
                    canvas.Scale(piece.Scale);
                    // A piece without a group of its name makes First throw when the job runs.
                    var group = hall.Groups.First(group => group.Attribute("id")!.Value == piece.Name);
                    Drawing.DrawDocument(canvas,
                        hall.CreateDocument(group, piece.X, piece.Y, piece.Width, piece.Height));
                }
                Drawing.WritePng(bitmap, path);
            });
    }
}
