using System.Text.RegularExpressions;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Draws parts in given colours. With a single colour, everything has that one, which makes silhouettes.
/// </summary>
public partial class PartPainter(PeopleParts peopleParts,
    IReadOnlyDictionary<string, string> colours, string? singleColour = null)
{
    static int s_idCount;

    /// <summary>
    /// Draws a part: moved, coloured, and with the shadow that it throws. With a clip, nothing of the part shows above
    /// that height.
    /// </summary>
    public string DrawPart(string name, string transform = "", double shadow = 0,
        BodyPointFinder? findOnBody = null, int mirrorSign = 1, double clipHeight = 0)
    {
        if (peopleParts.Find(name) is not { } svg || singleColour != null && name.EndsWith(".glow")) return "";
        if (findOnBody != null) svg = BodyShape.MovePoints(svg, findOnBody, mirrorSign);
        if (clipHeight != 0)
        {
            string areaBelow = SvgText.Format($"M-300,{clipHeight} L300,{clipHeight} L300,400 L-300,400Z");
            // "{u}" becomes a prefix that no other part has.
            svg = $"<clipPath id=\"{{u}}hat\"><path d=\"{areaBelow}\"/></clipPath>"
                + $"<g clip-path=\"url(#{{u}}hat)\">{svg}</g>";
        }
        var shadowSvg = shadow == 0 || singleColour != null
            ? ""
            : SvgText.Format($"<g opacity=\".24\" transform=\"translate({shadow * .6:0.0},{shadow})\">")
                + ApplyColours(svg, transform, CutOut.ShadowColour) + "</g>\n";
        return shadowSvg + ApplyColours(svg, transform, singleColour);
    }

    /// <summary>
    /// Fills in the colours of a part: "{skin}" is a colour, and "{u}" begins an id. Ids get a new prefix each time,
    /// since a part may be used twice in one document.
    /// </summary>
    string ApplyColours(string svg, string transform, string? inkColour)
    {
        var idPrefix = $"p{Interlocked.Increment(ref s_idCount)}-";
        string inked = TokenPattern().Replace(svg, token =>
        {
            string word = token.Groups[1].Value;
            bool isIdPrefix = word == "u";
            return isIdPrefix ? idPrefix : inkColour ?? colours[word];
        });
        return $"<g transform=\"{transform}\">{inked}</g>\n";
    }

    [GeneratedRegex(@"\{([\w.]+)\}")]
    private static partial Regex TokenPattern();
}
