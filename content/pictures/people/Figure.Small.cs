namespace Quorel.Content.Pictures.People;

/// <summary>A piece of the small figure, drawn around the point on which it turns.</summary>
public sealed record Piece(string Name, double X, double Y, string Picture);

public sealed partial class Figure
{
    /// <summary>The pieces of the small figure from back to front, or only the one with the given name.</summary>
    public List<Piece> Pieces(string? only = null)
    {
        if (m_form != null) return FormPieces(m_form);
        var small = Traits.Of(m_rules["small"]);
        var fit = Build.Squash(Build.Stand(m_build, Traits.Of(null)));
        double size = small.Number("head");
        string sleeve = "small.arm." + m_sleeve, leg = Part("small.leg." + m_legs, "", 3);
        string Arm(string place) => Part(sleeve, place, 4) + Part("small.pin");

        var pieces = new List<Piece>();
        foreach (var row in small["pieces"].EnumerateArray())
        {
            string name = row[0].GetString()!;
            if (only != null && name != only) continue;
            double x = row[1].GetDouble(), y = row[2].GetDouble();
            if (name.StartsWith("arm.") || name.StartsWith("leg.")) x = fit(x, name[0] == 'a' ? 52 : 330).X;
            var spaces = new Dictionary<string, (Fit?, string)>
            {
                ["body"] = (fit, SvgText.Of($"translate({-x},{-y})")),
                ["head"] = (null, SvgText.Of($"scale({size})")),
                ["hang"] = (null, SvgText.Of($"scale({size},{size * .66:0.00})")),
            };
            pieces.Add(new(name, x, y, name switch
            {
                "leg.far" or "leg.near" => leg,
                "arm.far" => Arm("scale(-1,1)"),
                "arm.near" => Arm(""),
                "item" => m_where == "hand" ? Part(m_item + ".glow", "scale(.62)") + Part(m_item, "scale(.62)", 4) : "",
                "worn" when m_rules["centres"].TryGetProperty(m_kind, out var centre) =>
                    Worn(centre[0].GetDouble(), centre[1].GetDouble(), centre[2].GetDouble()),
                _ => Layers(name, spaces, "hips"),
            }));

            // A worn thing keeps its proportions, while the body is squashed.
            string Worn(double cx, double cy, double drop)
            {
                var (wx, wy) = fit(cx, cy);
                return Part(m_item,
                    SvgText.Of($"translate({wx - x:0.0},{wy - y + drop:0.0}) scale(.58) translate({-cx},{-cy})"), 4);
            }
        }
        return pieces;
    }

    /// <summary>The pieces of a figure that isn't shaped like a person.</summary>
    List<Piece> FormPieces(string form) =>
    [
        .. m_rules["forms"].GetProperty(form).EnumerateArray().Select(row =>
        {
            double x = row[1][0].GetDouble(), y = row[1][1].GetDouble();
            return new Piece(row[0].GetString()!, x, y,
                string.Concat(row[2].EnumerateArray()
                    .SelectMany(part => Fill(part[0].GetString()!)
                        .Select(name => Part(name, SvgText.Of($"translate({-x},{-y}) {part[1].GetString()}"),
                            part[2].GetDouble())))));
        }),
    ];

    public string Small(Traits position)
    {
        // Hair and face turn with the head.
        double Turn(string name) =>
            position.Number(name, name is "face" or "hair" or "hair.back" ? position.Number("head") : 0);
        string all = "", held = "";
        foreach (var (name, x, y, picture) in Pieces())
            if (name == "item")
                held = SvgText.Of(
                    $"<g transform=\"translate({x},{y}) rotate({Turn("item") - Turn("arm.far")})\">{picture}</g>");
            else
                all += SvgText.Of($"<g transform=\"translate({x:0.0},{y:0.0}) rotate({Turn(name)})\">")
                    + (name == "arm.far" ? held : "") + picture + "</g>\n";
        double left = position.Number("x"), top = position.Number("y"), turn = position.Number("turn");
        return SvgText.Of($"<g transform=\"translate({left},{top}) rotate({turn})\">{all}</g>");
    }
}
