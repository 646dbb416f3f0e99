/*
 * Yields one PNG job for each group of the drawing, then one job that writes a JSON list of the
 * same groups. The drawing is read once for the names when the jobs are enumerated, and again
 * inside each picture's job when that runs. Group ids link the two outputs, so each has to be a
 * whole number and occur only once.
 */
using System.Text.Json.Nodes;
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>
/// Makes the doodles in the notebook of lessons. Each group of `doodles.svg` becomes a picture, named by its number.
/// </summary>
public static class DoodleJobs
{
    /// <summary>
    /// At 1.5 pixels for each unit, a picture is 645 by 150 pixels.
    /// </summary>
    const int Width = 430, Height = 100;
    const float Scale = 1.5f;

    public static IEnumerable<Job> All(string contentFolder)
    {
        string file = Path.Combine(contentFolder, "art", "doodles.svg");
        string[] names = [.. new SvgFile(file).Groups.Select(static group => group.Attribute("id")!.Value)];
        foreach (string name in names)
            yield return new($"Img/Graffiti/Graffiti_{name}.png",
                [file, .. PictureJobs.FindCodeFiles(contentFolder, "DoodleJobs")], Settings: "", path =>
                {
                    var svg = new SvgFile(file);
                    using var bitmap = Drawing.CreateBitmap((int)(Width * Scale), (int)(Height * Scale));
                    using (var canvas = new SKCanvas(bitmap))
                    {
                        canvas.Scale(Scale);
                        var group = svg.Groups.First(group => group.Attribute("id")!.Value == name);
                        Drawing.DrawDocument(canvas, svg.CreateDocument(group, 0, 0, Width, Height));
                    }
                    Drawing.WritePng(bitmap, path);
                });
        // An id that isn't a whole number makes this job throw, though its picture could still be
        // drawn.
        yield return new("DataAsset/Lesson/LessonGraffiti.asset", [file], Settings: "version 1",
            path => File.WriteAllText(path, new JsonObject
            {
                // The doodles that lessons can show, each from its first day on.
                ["argDataList"] = new JsonArray([.. names.Select(static name => new JsonObject
                {
                    ["resourceID"] = int.Parse(name), ["startTime"] = "2019-11-01 00:00:00"
                })]),
            }.ToJsonString()));
    }
}
