using System.Globalization;

namespace Quorel.Content.Pictures;

/// <summary>Reads and writes the numbers in SVG text, whatever the language of the machine.</summary>
static class SvgText
{
    public static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    public static double ParseNumber(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Puts a drawing into a group with round corners, and without lines where no colour is named for them.
    /// </summary>
    public static string WrapInStrokeGroup(string body) =>
        $"<g stroke-linejoin=\"round\" stroke-linecap=\"round\" stroke=\"none\">{body}</g>";

    public static string CreateDocument(float x, float y, float width, float height, string body) =>
        "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" "
            + Format($"viewBox=\"{x} {y} {width} {height}\" width=\"{width}\" height=\"{height}\">") + body + "</svg>";
}
