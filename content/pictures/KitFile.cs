using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Quorel.Content.Pictures;

/// <summary>Reads the parts of a kit file. Each comes with those shared definitions that it uses, and no others: parsing them all is slow.</summary>
public static partial class KitFile
{
    /// <summary>Parts are cut at twice their size, for sharp large windows.</summary>
    public const int Scale = 2;

    static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    public static List<AtlasSprite> Read(string path)
    {
        var root = XDocument.Load(path).Root!;
        var shared = root.Descendants(Svg + "defs").Elements().Where(one => one.Attribute("id") != null).ToDictionary(one => one.Attribute("id")!.Value);
        return [.. root.Elements(Svg + "g").Where(part => part.Attribute("data-size") != null).Select(part => Sprite(part, shared))];
    }

    static AtlasSprite Sprite(XElement part, Dictionary<string, XElement> shared)
    {
        var body = new XElement(part);
        body.Attribute("transform")?.Remove();
        var size = Numbers(part, "data-size", 2);
        var used = new Dictionary<string, XElement>();
        Collect(body, shared, used);
        var document = new XElement(Svg + "svg", new XAttribute("width", size[0]), new XAttribute("height", size[1]),
            new XAttribute("viewBox", $"0 0 {size[0]} {size[1]}"), new XElement(Svg + "defs", used.Values), body);
        var text = document.ToString(SaveOptions.DisableFormatting);
        return new(part.Attribute("id")!.Value, size[0] * Scale, size[1] * Scale, Pixels("data-pad"), Pixels("data-slice"), canvas =>
        {
            canvas.Scale(Scale);
            Drawing.DrawDocument(canvas, text);
        });

        int[] Pixels(string name) => [.. Numbers(part, name, 4).Select(length => length * Scale)];
    }

    static void Collect(XElement element, Dictionary<string, XElement> shared, Dictionary<string, XElement> used)
    {
        foreach (var attribute in element.DescendantsAndSelf().Attributes())
            if (Reference().Match(attribute.Value) is { Success: true } match && shared.TryGetValue(match.Groups["id"].Value, out var found)
                && used.TryAdd(match.Groups["id"].Value, found)) Collect(found, shared, used);
    }

    static int[] Numbers(XElement part, string name, int count) =>
        part.Attribute(name) is { } attribute
            ? [.. attribute.Value.Split(' ').Select(number => (int)Math.Ceiling(double.Parse(number, CultureInfo.InvariantCulture)))]
            : new int[count];

    [GeneratedRegex(@"^#(?<id>[\w.-]+)$|url\(#(?<id>[\w.-]+)\)")]
    private static partial Regex Reference();
}
