using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorel.Engine.Widgets;

namespace Quorel.Content.Pictures;

/// <summary>An authored SVG file, of which single groups are drawn.</summary>
public sealed partial class SvgFile
{
    static readonly XNamespace Svg = "http://www.w3.org/2000/svg";
    readonly XElement m_root;
    readonly Dictionary<string, XElement> m_definitions;

    public SvgFile(string path)
    {
        m_root = XDocument.Load(path).Root!;
        m_definitions = m_root.Descendants(Svg + "defs").Elements().Where(element => element.Attribute("id") != null)
            .ToDictionary(element => element.Attribute("id")!.Value);
    }

    /// <summary>The groups at the top of the file that have a name.</summary>
    public IEnumerable<XElement> Groups => m_root.Elements(Svg + "g").Where(group => group.Attribute("id") != null);

    /// <summary>All groups at the top of the file, with and without a name, from back to front.</summary>
    public IEnumerable<XElement> AllGroups => m_root.Elements(Svg + "g");

    /// <summary>
    /// A document of one group, with only the shared definitions that the group uses, since parsing all of them is
    /// slow.
    /// </summary>
    public string CreateDocument(XElement group, float x, float y, float width, float height)
    {
        var usedDefinitions = new Dictionary<string, XElement>();
        CollectDefinitions(group, usedDefinitions);
        var document = new XElement(Svg + "svg", m_root.Attribute("font-family"), new XAttribute("width", width),
            new XAttribute("height", height), new XAttribute("viewBox", SvgText.Format($"{x} {y} {width} {height}")),
            new XElement(Svg + "defs", usedDefinitions.Values), group);
        return document.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>Reads the area of a group, as its attribute "data-frame" names it.</summary>
    public static (float X, float Y, float Width, float Height) ReadFrame(XElement group)
    {
        float[] numbers = [.. group.Attribute("data-frame")!.Value.Split(' ')
            .Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
        return (numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    /// <summary>Where a window of the usual shape begins in the drawings of places.</summary>
    public const int WindowX = 232, WindowY = 40;

    /// <summary>A document of what a window of the usual shape shows of a place's group.</summary>
    public string CropToWindow(XElement group) =>
        CreateDocument(group, WindowX, WindowY, UiRoot.DesignWidth, UiRoot.DesignHeight);

    void CollectDefinitions(XElement element, Dictionary<string, XElement> usedDefinitions)
    {
        foreach (var attribute in element.DescendantsAndSelf().Attributes())
            if (ReferencePattern().Match(attribute.Value) is { Success: true } match
                && m_definitions.TryGetValue(match.Groups["id"].Value, out var definition)
                && usedDefinitions.TryAdd(match.Groups["id"].Value, definition))
                CollectDefinitions(definition, usedDefinitions);
    }

    [GeneratedRegex(@"^#(?<id>[\w.-]+)$|url\(#(?<id>[\w.-]+)\)")]
    private static partial Regex ReferencePattern();
}
