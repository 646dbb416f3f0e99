using System.Text.RegularExpressions;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Draws parts in given colours. With `only`, everything has that one colour, which makes silhouettes.
/// </summary>
public partial class Paper(PartBox box, IReadOnlyDictionary<string, string> colours, string? only = null)
{
    static int s_serial;

    /// <summary>
    /// Draws a part: moved, coloured, and with the shadow that it throws. With a clip, nothing of the part shows above
    /// that height.
    /// </summary>
    public string Part(string name, string place = "", double shadow = 0, Fit? fit = null, int mirror = 1,
        double clip = 0)
    {
        if (box.Find(name) is not { } svg || only != null && name.EndsWith(".glow")) return "";
        if (fit != null) svg = Build.Move(svg, fit, mirror);
        if (clip != 0)
            svg = SvgText.Of(
                $"<clipPath id=\"{{u}}hat\"><path d=\"M-300,{clip} L300,{clip} L300,400 L-300,400Z\"/></clipPath>")
                + $"<g clip-path=\"url(#{{u}}hat)\">{svg}</g>";
        var under = shadow == 0 || only != null
            ? ""
            : SvgText.Of($"<g opacity=\".24\" transform=\"translate({shadow * .6:0.0},{shadow})\">")
                + Ink(svg, place, "#1C1838") + "</g>\n";
        return under + Ink(svg, place, only);
    }

    /// <summary>
    /// Fills in the colours of a part. Ids get a new beginning each time, since a part may be used twice in one
    /// document.
    /// </summary>
    string Ink(string svg, string place, string? one)
    {
        var ids = $"p{Interlocked.Increment(ref s_serial)}-";
        string inked = Token().Replace(svg,
            match => match.Groups[1].Value is var name && name == "u" ? ids : one ?? colours[name]);
        return $"<g transform=\"{place}\">{inked}</g>\n";
    }

    [GeneratedRegex(@"\{([\w.]+)\}")]
    private static partial Regex Token();
}
