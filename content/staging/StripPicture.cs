using System.Globalization;
using System.Text.RegularExpressions;
using Quorel.Content.Pictures;
using SkiaSharp;

namespace Quorel.Content.Staging;

/// <summary>Any scene as a strip of pictures, played and drawn by the game itself.</summary>
public static partial class StripPicture
{
    const int Width = 426, Height = 240, Columns = 4, Gap = 4;

    /// <param name="how">A time between pictures, a span "from-to" in seconds, character numbers "1,2,3" for the roles in their order.</param>
    public static int Draw(string content, string packed, string name, string file, string[] how)
    {
        var company = new Company(content);
        string wanted = name.Contains(':') ? name[(name.IndexOf(':') + 1)..] : "";
        var found = StagedScene.All(company).Where(one => $"{one.Folder}/{one.Name}".EndsWith(name.Split(':')[0], StringComparison.Ordinal)).ToList();
        if (found.Count != 1) return Fail(found.Count == 0 ? $"no scene is called {name}" : string.Join(" or ",
            found.Select(static one => $"{one.Folder}/{one.Name}")) + "?");
        var scene = found[0];
        if (scene.Faults.Count > 0) return Fail(string.Join('\n', scene.Faults));
        var parts = wanted.Split('+').SelectMany(part => scene.Parts.Where(one => one.Names.Any(known => known.Contains(part)))
            .Take(wanted == "" ? int.MaxValue : 1)).ToList();
        if (parts.Count == 0) return Fail($"{scene.Name} has {string.Join(", ", scene.Parts.SelectMany(static part => part.Names))}");

        double every = how.Where(static one => Seconds().IsMatch(one)).Select(Number).FirstOrDefault(scene.Headings.ContainsKey("music") ? 4 : 0.5);
        double[]? span = how.Where(static one => one.Contains('-')).Select(static one => one.Split('-').Select(Number).ToArray()).FirstOrDefault();
        int[] cast = how.Where(static one => one.Contains(',')).Select(static one => one.Split(',').Select(int.Parse).ToArray()).FirstOrDefault([]);
        var sequence = SequenceList.Everything(scene, parts);
        var (from, to) = span is [var first, var last] ? (first, last) : (0, sequence.To - sequence.From);
        using var play = new StagedPlay(company, packed, sequence, cast, (Width, Height));
        var pictures = new List<SKBitmap>();
        for (double at = from; at <= to + 0.001; at += every) pictures.Add(play.PictureAt(at));
        Write(pictures, file);
        return 0;
    }

    static void Write(List<SKBitmap> pictures, string file)
    {
        using var sheet = Drawing.Blank(Math.Min(Columns, pictures.Count) * (Width + Gap) - Gap,
            (pictures.Count + Columns - 1) / Columns * (Height + Gap) - Gap);
        using (var canvas = new SKCanvas(sheet))
            for (int i = 0; i < pictures.Count; i++)
            {
                canvas.DrawBitmap(pictures[i], i % Columns * (Width + Gap), i / Columns * (Height + Gap), SKSamplingOptions.Default);
                pictures[i].Dispose();
            }
        Drawing.WritePng(sheet, file);
    }

    static int Fail(string why)
    {
        Console.Error.WriteLine(why);
        return 1;
    }

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^[\d.]+$")]
    private static partial Regex Seconds();
}
