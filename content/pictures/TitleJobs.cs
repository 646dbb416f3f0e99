using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>
/// Draws what stands on the title's stage: each group of `title.svg` as a picture of its own, and the small figures of
/// the whole company.
/// </summary>
public static class TitleJobs
{
    /// <summary>Pixels for each unit of the interface.</summary>
    const float Scale = 1.25f;
    const float FigureScale = .46f;

    /// <summary>The size of a figure's picture, in units.</summary>
    const int Width = 220, Height = 260;
    const int CompanySize = 20;

    /// <summary>
    /// The moves and faces that the company's figures take in turn, so that every second figure waves.
    /// </summary>
    static readonly string[] s_moves = ["stand", "wave"], s_faces = ["smile", "laugh", "calm"];

    public static IEnumerable<Job> All(string contentFolder, PeopleParts peopleParts)
    {
        string file = Path.Combine(contentFolder, "art", "title.svg");
        string[] inputs = [file, .. PictureJobs.FindCodeFiles(contentFolder, "TitleJobs")];
        foreach (var name in new SvgFile(file).Groups.Select(group => group.Attribute("id")!.Value))
            yield return new($"Img/Title/{name}.png", inputs, Settings: "", path =>
            {
                var svg = new SvgFile(file);
                var group = svg.Groups.First(group => group.Attribute("id")!.Value == name);
                var (x, y, width, height) = SvgFile.ReadFrame(group);
                Write(path, width, height,
                    canvas => Drawing.DrawDocument(canvas, svg.CreateDocument(group, x, y, width, height)));
            });
        string[] people = [.. PeopleParts.FindFiles(contentFolder),
            .. PictureJobs.FindCodeFiles(contentFolder, "TitleJobs", "people/*")];
        for (int i = 1; i <= CompanySize; i++)
        {
            int id = i;
            yield return new($"Img/Title/Person_{id:000}.png", people, peopleParts.GetLooks(id),
                path => Write(path, Width, Height, canvas =>
                {
                    canvas.Translate(Width / 2f, Height - 30);
                    canvas.Scale(FigureScale);
                    var person = IPerson.Create(peopleParts, id, s_faces[id % s_faces.Length]);
                    var move = peopleParts.Rules["moves"].GetProperty(s_moves[id % s_moves.Length]);
                    CutOut.DrawBody(canvas, person, pose: Traits.Of(move[0]));
                }));
        }
    }

    static void Write(string path, float width, float height, Action<SKCanvas> draw)
    {
        using var bitmap = Drawing.CreateBitmap((int)(width * Scale), (int)(height * Scale));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(Scale);
            draw(canvas);
        }
        Drawing.WritePng(bitmap, path);
    }
}
