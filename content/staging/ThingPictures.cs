using System.Text.Json;
using System.Text.RegularExpressions;
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;
using Quorel.Content.World;

namespace Quorel.Content.Staging;

/// <summary>Draws the things that figures hold, wear and walk round, each around its grip or its foot.</summary>
public static partial class ThingPictures
{
    /// <summary>The size of a thing's picture, in units of the drawing.</summary>
    public const int Width = 520, Height = 560;

    /// <summary>Where the thing is held, from the upper left.</summary>
    public const int GripX = Width / 2, GripY = 330;

    /// <summary>Returns how much higher than usual the picture of a thing is. A kite flies on a long string.</summary>
    public static int ExtraHeightOf(string source) => source switch
    {
        "item.kite" => 300,
        "item.open-umbrella" => 100,
        _ => 0
    };

    /// <summary>Returns the width of a thing's picture. Water is as wide as the stage.</summary>
    public static int WidthOf(string source) => source switch
    {
        "prop.water" => 2560,
        "prop.wave" => 860,
        "prop.plank" => 600,
        _ => Width
    };

    /// <summary>The things that the audience throws into duels. Only one of them is also in scenes.</summary>
    static readonly string[] s_thrownThings = ["item.closed-umbrella",
        "item.worn-umbrella", "item.trombone", "item.small-chair"];

    public static string PathOf(string source) => $"Img/Stage/{source}.png";

    /// <summary>
    /// Returns the path of the picture of a thing that is thrown in shows: cut out of paper, and never small.
    /// </summary>
    public static string ThrownPathOf(string source) => PathOf("thrown." + source);

    /// <summary>The size to which smaller thrown things are enlarged, in units.</summary>
    const float MinThrownSize = 115;
    const float MaxThrownScale = 1.6f;

    public static IEnumerable<Job> All(string content)
    {
        string things = Path.Combine(content, "staging", "things.svg"),
            wear = Path.Combine(content, "staging", "outings", "wear.svg");
        var vocabulary = new SceneVocabulary(content);
        var box = new Lazy<PartBox>(() => new(content));
        string[] inputs = [.. PartBox.Files(content), things, wear,
            .. PictureJobs.FindCodeFiles(content, "../staging/ThingPictures", "people/Paper")];
        var scenes = StagedScene.All(vocabulary).ToList();
        foreach (var piece in PiecePictures.All(content, scenes)) yield return piece;
        foreach (string source in scenes.SelectMany(static scene => scene.Things.Values)
            .Where(static thing => thing.Piece == null).Select(static thing => thing.Source).Concat(s_thrownThings)
            .Concat(ShowJobs.Things(content)).Distinct()
            .Order(StringComparer.Ordinal))
            yield return new(PathOf(source), inputs, Settings: "", path =>
            {
                using var bitmap = Drawing.Blank(WidthOf(source), ExtraHeightOf(source) + Height);
                using var canvas = new SkiaSharp.SKCanvas(bitmap);
                canvas.Translate(WidthOf(source) / 2f, ExtraHeightOf(source) + GripY);
                Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(FindCardboardSvg(wear, source)
                    ?? GetThingSvg(box.Value, things, source)));
                canvas.Flush();
                bool mayReachEdges = source == "prop.water";
                if (!mayReachEdges && IsCut(bitmap))
                    throw new InvalidDataException($"{source} is larger than its sheet");
                Drawing.WritePng(bitmap, path);
            });
        foreach (string source in ShowJobs.Things(content))
            yield return new(ThrownPathOf(source), inputs, Settings: "",
                path => DrawThrown(SvgText.WrapInStrokeGroup(GetThingSvg(box.Value, things, source)), path));
    }

    static void DrawThrown(string svg, string path)
    {
        using var plainPicture = Draw(size: 1, isCutOut: false);
        int[] paintedRows = [.. Enumerable.Range(0, Height)
            .Where(y => Enumerable.Range(0, Width).Any(x => plainPicture.GetPixel(x, y).Alpha > 0))];
        int[] paintedColumns = [.. Enumerable.Range(0, Width)
            .Where(x => paintedRows.Any(y => plainPicture.GetPixel(x, y).Alpha > 0))];
        int usedHeight = paintedRows[^1] - paintedRows[0], usedWidth = paintedColumns[^1] - paintedColumns[0];
        float size = MathF.Sqrt(usedHeight * usedWidth);
        float enlargement = Math.Clamp(MinThrownSize / size, 1, MaxThrownScale);
        using var bitmap = Draw(enlargement, isCutOut: true);
        Drawing.WritePng(bitmap, path);

        SkiaSharp.SKBitmap Draw(float size, bool isCutOut)
        {
            var sheet = Drawing.Blank(Width, Height);
            using var canvas = new SkiaSharp.SKCanvas(sheet);
            canvas.Translate(GripX, GripY);
            canvas.Scale(size);
            if (isCutOut) CutOut.DrawBorder(canvas, svg, RimWidth / size, CutOut.CreamColour);
            Drawing.Draw(canvas, svg);
            return sheet;
        }
    }

    const float RimWidth = 7;

    /// <summary>Whether a drawing is cut off at the upper or lower edge. Faint light may fade there.</summary>
    static bool IsCut(SkiaSharp.SKBitmap sheet)
    {
        const byte faintAlpha = 32;
        return Enumerable.Range(0, sheet.Width).Any(x => sheet.GetPixel(x, 0).Alpha > faintAlpha
            || sheet.GetPixel(x, sheet.Height - 1).Alpha > faintAlpha);
    }

    static string GetThingSvg(PartBox partBox, string thingsFile, string source)
    {
        // A thing without colours of its own has those of the first actor's clothes.
        var look = Traits.Of(partBox.Rules["plain"]).With(partBox.People[1].Find("look"));
        var paint = PartPaint.CreatePaint(partBox.Rules, look, Traits.Of(null));
        paint["glass"] = "#FFE7A3";
        paint["audience"] = partBox.Rules["night"].GetString()!;
        foreach (var colour in partBox.Rules["seasons"].GetProperty("1").GetProperty("plain").EnumerateObject())
            paint.AddFamily(colour.Name, colour.Value.GetString()!);
        paint.AddFamily("item", ColourOf(partBox, source) ?? paint["outer"]);
        var paper = new Paper(partBox, paint);
        string ownSvg = Regex.Match(File.ReadAllText(thingsFile), $"""^<g id="{Regex.Escape(source)}">\n(.*?)\n</g>$""",
            RegexOptions.Singleline | RegexOptions.Multiline).Groups[1].Value;
        bool belongsToPeople = ownSvg == "";
        if (belongsToPeople) return paper.DrawPart(source) + paper.DrawPart(source + ".glow");
        // "{u}" begins an id that no other thing has, and every other word in braces is a colour.
        return TokenPattern().Replace(ownSvg, token =>
        {
            string word = token.Groups[1].Value;
            bool isIdPrefix = word == "u";
            return isIdPrefix ? source : paint[word];
        });
    }

    /// <summary>Returns the colour that a thing has with its owner; null for the stage's own things.</summary>
    static string? ColourOf(PartBox partBox, string source)
    {
        bool belongsToStage = source.EndsWith("umbrella", StringComparison.Ordinal);
        if (belongsToStage) return null;
        return partBox.People.Values
            .Select(static person => Traits.Of(Traits.Of(person.Find("look")).Find("item")))
            .FirstOrDefault(item => partBox.Find(source) is { } part
                && part == partBox.Find($"item.{item.Text("kind")}"))
            ?.Text("color");
    }

    /// <summary>Returns the drawing of cardboard that an actor can take off, or null if the thing is none.</summary>
    static string? FindCardboardSvg(string file, string source)
    {
        var match = CardboardPattern().Matches(File.ReadAllText(file))
            .FirstOrDefault(piece => piece.Groups["name"].Value == source);
        if (match == null) return null;
        int width = int.Parse(match.Groups["width"].Value), height = int.Parse(match.Groups["height"].Value);
        string scale = match.Groups["scale"].Value, drawing = match.Groups["drawing"].Value;
        return $"<g transform=\"scale({scale}) translate({-width / 2} {-height / 2})\">{drawing}</g>";
    }

    [GeneratedRegex(@"\{([\w.]+)\}")]
    private static partial Regex TokenPattern();

    [GeneratedRegex("""id="(?<name>\w+)" data-size="(?<width>\d+) (?<height>\d+)" """
        + """data-worn="\w+ \w+ \S+ \S+ (?<scale>\S+)"[^>]*>(?<drawing>.*?)</g>$""", RegexOptions.Multiline)]
    private static partial Regex CardboardPattern();
}
