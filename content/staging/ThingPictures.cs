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
    public static int GetExtraHeight(string drawingName) => drawingName switch
    {
        "item.kite" => 300,
        "item.open-umbrella" => 100,
        _ => 0
    };

    /// <summary>Returns the width of a thing's picture. Water is as wide as the stage.</summary>
    public static int GetWidth(string drawingName) => drawingName switch
    {
        "prop.water" => 2560,
        "prop.wave" => 860,
        "prop.plank" => 600,
        _ => Width
    };

    /// <summary>The things that the audience throws into duels. Only one of them is also in scenes.</summary>
    static readonly string[] s_thrownThings = ["item.closed-umbrella",
        "item.worn-umbrella", "item.trombone", "item.small-chair"];

    public static string PathOf(string drawingName) => $"Img/Stage/{drawingName}.png";

    /// <summary>
    /// Returns the path of the picture of a thing that is thrown in shows: cut out of paper, and never small.
    /// </summary>
    public static string ThrownPathOf(string drawingName) => PathOf("thrown." + drawingName);

    /// <summary>The size to which smaller thrown things are enlarged, in units.</summary>
    const float MinThrownSize = 115;
    const float MaxThrownScale = 1.6f;

    public static IEnumerable<Job> All(string contentFolder)
    {
        string thingsFile = Path.Combine(contentFolder, "staging", "things.svg"),
            wearFile = Path.Combine(contentFolder, "staging", "outings", "wear.svg");
        var vocabulary = new SceneVocabulary(contentFolder);
        var peopleParts = new Lazy<PeopleParts>(() => new(contentFolder));
        string[] inputs = [.. PeopleParts.FindFiles(contentFolder), thingsFile, wearFile,
            .. PictureJobs.FindCodeFiles(contentFolder, "../staging/ThingPictures", "people/PartPainter")];
        var scenes = StagedScene.All(vocabulary).ToList();
        foreach (var piece in SceneryPiecePictures.All(contentFolder, scenes)) yield return piece;
        foreach (string drawingName in scenes.SelectMany(static scene => scene.Things.Values)
            .Where(static thing => thing.SceneryPiece == null).Select(static thing => thing.DrawingName)
            .Concat(s_thrownThings)
            .Concat(ShowJobs.Things(contentFolder)).Distinct()
            .Order(StringComparer.Ordinal))
            yield return new(PathOf(drawingName), inputs, Settings: "", path =>
            {
                using var bitmap = Drawing.CreateBitmap(GetWidth(drawingName), GetExtraHeight(drawingName) + Height);
                using var canvas = new SkiaSharp.SKCanvas(bitmap);
                canvas.Translate(GetWidth(drawingName) / 2f, GetExtraHeight(drawingName) + GripY);
                Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(FindCardboardSvg(wearFile, drawingName)
                    ?? GetThingSvg(peopleParts.Value, thingsFile, drawingName)));
                canvas.Flush();
                if (drawingName != "prop.water" && IsCutOffAtEdge(bitmap))
                    throw new InvalidDataException($"{drawingName} is larger than its sheet");
                Drawing.WritePng(bitmap, path);
            });
        foreach (string drawingName in ShowJobs.Things(contentFolder))
            yield return new(ThrownPathOf(drawingName), inputs, Settings: "",
                path => DrawThrown(
                    SvgText.WrapInStrokeGroup(GetThingSvg(peopleParts.Value, thingsFile, drawingName)), path));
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
        using var bitmap = Draw(Math.Clamp(MinThrownSize / size, 1, MaxThrownScale), isCutOut: true);
        Drawing.WritePng(bitmap, path);

        SkiaSharp.SKBitmap Draw(float size, bool isCutOut)
        {
            var sheet = Drawing.CreateBitmap(Width, Height);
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
    static bool IsCutOffAtEdge(SkiaSharp.SKBitmap sheet)
    {
        const byte faintAlpha = 32;
        return Enumerable.Range(0, sheet.Width).Any(x => sheet.GetPixel(x, 0).Alpha > faintAlpha
            || sheet.GetPixel(x, sheet.Height - 1).Alpha > faintAlpha);
    }

    static string GetThingSvg(PeopleParts peopleParts, string thingsFile, string drawingName)
    {
        // A thing without colours of its own has those of the first actor's clothes.
        var look = Traits.Of(peopleParts.Rules["plain"]).With(peopleParts.People[1].Find("look"));
        var colours = PartPaint.CreatePaint(peopleParts.Rules, look, Traits.Of(null));
        colours["glass"] = "#FFE7A3";
        colours["audience"] = peopleParts.Rules["night"].GetString()!;
        foreach (var colour in peopleParts.Rules["seasons"].GetProperty("1").GetProperty("plain").EnumerateObject())
            colours.AddWithShades(colour.Name, colour.Value.GetString()!);
        colours.AddWithShades("item", ColourOf(peopleParts, drawingName) ?? colours["outer"]);
        var partPainter = new PartPainter(peopleParts, colours);
        string ownSvg = Regex.Match(File.ReadAllText(thingsFile),
            $"""^<g id="{Regex.Escape(drawingName)}">\n(.*?)\n</g>$""",
            RegexOptions.Singleline | RegexOptions.Multiline).Groups[1].Value;
        bool belongsToPeople = ownSvg == "";
        if (belongsToPeople) return partPainter.DrawPart(drawingName) + partPainter.DrawPart(drawingName + ".glow");
        // "{u}" begins an id that no other thing has, and every other word in braces is a colour.
        return TokenPattern().Replace(ownSvg, token =>
        {
            string word = token.Groups[1].Value;
            bool isIdPrefix = word == "u";
            return isIdPrefix ? drawingName : colours[word];
        });
    }

    /// <summary>Returns the colour that a thing has with its owner; null for the stage's own things.</summary>
    static string? ColourOf(PeopleParts peopleParts, string drawingName)
    {
        bool belongsToStage = drawingName.EndsWith("umbrella", StringComparison.Ordinal);
        if (belongsToStage) return null;
        return peopleParts.People.Values
            .Select(static person => Traits.Of(Traits.Of(person.Find("look")).Find("item")))
            .FirstOrDefault(item => peopleParts.Find(drawingName) is { } part
                && part == peopleParts.Find($"item.{item.Text("kind")}"))
            ?.Text("color");
    }

    /// <summary>Returns the drawing of cardboard that an actor can take off, or null if the thing is none.</summary>
    static string? FindCardboardSvg(string file, string drawingName)
    {
        var match = CardboardPattern().Matches(File.ReadAllText(file))
            .FirstOrDefault(piece => piece.Groups["name"].Value == drawingName);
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
