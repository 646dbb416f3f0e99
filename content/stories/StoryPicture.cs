using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A picture that only stories need. Its values say what it shows, and are its job's settings.</summary>
public abstract record StoryPicture
{
    protected abstract void Draw(string contentFolder, PeopleParts peopleParts, string path);

    /// <summary>The source files that draw the picture.</summary>
    protected virtual string[] CodeFiles => ["people/*"];

    /// <summary>The people in the picture. It is drawn anew when their looks change.</summary>
    protected virtual IEnumerable<int> ShownPeople => [];

    /// <summary>The drawings in `art` from which the picture is made.</summary>
    protected virtual IEnumerable<string> Drawings => [];

    /// <summary>Returns the further files that are made with the picture.</summary>
    protected virtual IReadOnlyList<string> FilesBeside(string path) => [];

    public Job CreateJob(string contentFolder, PeopleParts peopleParts, string path) => new(path,
    [
        .. Drawings.Select(drawing => Path.Combine(contentFolder, "art", drawing + ".svg")),
        .. CodeFiles.Contains("people/*") ? PeopleParts.FindFiles(contentFolder) : [],
        .. PictureJobs.FindCodeFiles(contentFolder, [.. CodeFiles, "SvgFile"]),
        Path.Combine(contentFolder, "stories", GetType().Name + ".cs"),
    ], $"{this}{peopleParts.GetLooks(ShownPeople)}", target => Draw(contentFolder, peopleParts, target))
    { FurtherOutputs = FilesBeside(path) };

    protected static void Write(string path, int width, int height, float scale, Action<SKCanvas> draw)
    {
        using var bitmap = Drawing.CreateBitmap((int)(width * scale), (int)(height * scale));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(scale);
            draw(canvas);
        }
        Drawing.WritePng(bitmap, path);
    }
}
