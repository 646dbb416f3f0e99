using System.Globalization;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Mixes colours, which are written as "#RRGGBB". A colour has a family: the shade, light and edge of the same paper.
/// </summary>
public static class Colours
{
    public static string Mix(string a, string b, double share) =>
        Each(i => Part(a, i) * (1 - share) + Part(b, i) * share);

    public static string Times(string colour, double red, double green, double blue) =>
        Each(i => Part(colour, i) * (i == 0 ? red : i == 1 ? green : blue));

    public static double Light(string colour) =>
        (Part(colour, 0) * .3 + Part(colour, 1) * .59 + Part(colour, 2) * .11) / 255;

    /// <summary>
    /// Adds a colour and its family to a palette. Very dark colours are lifted towards violet, since nothing is ever
    /// black.
    /// </summary>
    public static void AddFamily(this Dictionary<string, string> palette, string name, string colour, bool skin = false)
    {
        if (Light(colour) < .2 && !skin) colour = Mix(colour, "#5A4E86", .24);
        palette[name] = colour;
        palette[name + ".shade"] = skin ? Times(colour, .88, .75, .76) : Times(colour, .80, .73, .86);
        palette[name + ".edge"] = skin ? Times(colour, .62, .44, .48) : Times(colour, .55, .46, .62);
        palette[name + ".light"] = Mix(colour, "#FFE9C0", Light(colour) > .3 ? .26 : .13);
    }

    static int Part(string colour, int index) =>
        int.Parse(colour.AsSpan(1 + 2 * index, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    static string Each(Func<int, double> part) =>
        $"#{(int)Math.Round(part(0)):X2}{(int)Math.Round(part(1)):X2}{(int)Math.Round(part(2)):X2}";
}
