using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>
/// A picture that only stories need. What it shows is told by its values, which are also the settings of its job.
/// </summary>
public abstract record StoryPicture
{
    protected abstract void Draw(string content, PartBox box, string path);

    /// <summary>Source files that draw it.</summary>
    protected virtual string[] Code => ["people/*"];

    /// <summary>Who is seen, so that the picture follows their looks.</summary>
    protected virtual IEnumerable<int> Seen => [];

    /// <summary>Drawings in `art` that it is made from.</summary>
    protected virtual IEnumerable<string> Drawings => [];
    protected virtual IReadOnlyList<string> Beside(string path) => [];

    public Job Job(string content, PartBox box, string path) => new(path,
    [
        .. Drawings.Select(drawing => Path.Combine(content, "art", drawing + ".svg")),
        .. Code.Contains("people/*") ? PartBox.Files(content) : [],
        .. PictureJobs.Code(content, [.. Code, "SvgFile"]), Path.Combine(content, "stories", GetType().Name + ".cs"),
    ], $"{this}{box.Looks(Seen)}", target => Draw(content, box, target))
    { Beside = Beside(path) };

    protected static void Write(string path, int width, int height, float scale, Action<SKCanvas> draw)
    {
        using var bitmap = Drawing.Blank((int)(width * scale), (int)(height * scale));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(scale);
            draw(canvas);
        }
        Drawing.WritePng(bitmap, path);
    }
}
