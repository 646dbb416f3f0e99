using System.Globalization;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Mixes colours, which are written as "#RRGGBB". A colour has a family: the shade, light and edge of the same paper.
/// </summary>
public static class Colours
{
    public static string Mix(string a, string b, double share) =>
        FromChannels(i => GetChannel(a, i) * (1 - share) + GetChannel(b, i) * share);

    public static string Multiply(string colour, double red, double green, double blue)
    {
        double[] factors = [red, green, blue];
        return FromChannels(i => GetChannel(colour, i) * factors[i]);
    }

    public static double GetBrightness(string colour) =>
        (GetChannel(colour, index: 0) * .3 + GetChannel(colour, index: 1) * .59
            + GetChannel(colour, index: 2) * .11) / 255;

    /// <summary>
    /// Adds a colour and its family to a palette. Very dark colours are lifted towards violet, since nothing is ever
    /// black.
    /// </summary>
    public static void AddWithShades(this Dictionary<string, string> palette,
        string name, string colour, bool isSkin = false)
    {
        if (GetBrightness(colour) < .2 && !isSkin) colour = Mix(colour, "#5A4E86", .24);
        palette[name] = colour;
        // Skin darkens towards red, and everything else towards violet. Dark colours catch less light.
        palette[name + ".shade"] = isSkin ? Multiply(colour, .88, .75, .76) : Multiply(colour, .80, .73, .86);
        palette[name + ".edge"] = isSkin ? Multiply(colour, .62, .44, .48) : Multiply(colour, .55, .46, .62);
        double lightShare = GetBrightness(colour) > .3 ? .26 : .13;
        palette[name + ".light"] = Mix(colour, "#FFE9C0", lightShare);
    }

    static int GetChannel(string colour, int index) =>
        int.Parse(colour.AsSpan(1 + 2 * index, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    static string FromChannels(Func<int, double> getChannel) =>
        $"#{(int)Math.Round(getChannel(0)):X2}{(int)Math.Round(getChannel(1)):X2}{(int)Math.Round(getChannel(2)):X2}";
}
