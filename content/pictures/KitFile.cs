/*
 * Turns each group that has a data-size into an AtlasSprite, and skips the others. Units become
 * pixels here. Reading only prepares the SVG text, which is parsed and drawn when the sprite's
 * Draw is called.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Quorel.Content.Pictures;

/// <summary>Reads the parts of a kit file.</summary>
public static class KitFile
{
    /// <summary>Pixels for each unit of the interface: two, for sharp large windows.</summary>
    public const int Scale = 2;

    public static List<AtlasSprite> Read(string path)
    {
        var file = new SvgFile(path);
        return [.. file.Groups.Where(part => part.Attribute("data-size") != null)
            .Select(part => ReadSprite(file, part))];
    }

    static AtlasSprite ReadSprite(SvgFile file, XElement part)
    {
        // Only the copy loses its transform, which would move the drawing away from the origin,
        // where the sprite is clipped.
        var body = new XElement(part);
        body.Attribute("transform")?.Remove();
        var size = ReadNumbers(part, "data-size", 2);
        var text = file.CreateDocument(body, 0, 0, size[0], size[1]);
        return new(part.Attribute("id")!.Value, size[0] * Scale, size[1] * Scale, ReadPixels("data-pad"),
            ReadPixels("data-slice"), canvas =>
            {
                canvas.Scale(Scale);
                Drawing.DrawDocument(canvas, text);
            }, Math.Max(1, ReadNumbers(part, "data-edge", 1)[0] * Scale));

        int[] ReadPixels(string name) => [.. ReadNumbers(part, name, 4).Select(length => length * Scale)];
    }

    /// <summary>
    /// Rounds up before the callers scale: 10.2 units become 11, then 22 pixels. A missing
    /// attribute gives zeros.
    /// </summary>
    static int[] ReadNumbers(XElement part, string name, int count) =>
        part.Attribute(name) is { } attribute
            ? [.. attribute.Value.Split(' ')
                .Select(number => (int)Math.Ceiling(double.Parse(number, CultureInfo.InvariantCulture)))]
            : new int[count];
}
