using System.Text.Json;

namespace Quorel.Content.Pictures.People;

/// <summary>A piece of the small figure, drawn around the point on which it turns.</summary>
public sealed record Piece(string Name, double X, double Y, string Picture);

public sealed partial class Figure
{
    /// <summary>The pieces of the small figure from back to front, or only the one with the given name.</summary>
    public List<Piece> Pieces(string? pieceName = null)
    {
        if (m_nonHumanKind != null) return CreateNonHumanPieces(m_nonHumanKind);
        var smallRules = Traits.Of(m_rules["small"]);
        var findOnBody = BodyShape.SquashForSmallFigure(BodyShape.CreateBodyPointFinder(m_bodyShape, Traits.Of(null)));
        double size = smallRules.Number("head");
        string legSvg = DrawPart("small.leg." + m_legs, transform: "", shadow: 3);
        // A pin fastens the arm to the body.
        string DrawArm(string transform) =>
            DrawPart("small.arm." + m_sleeve, transform, shadow: 4) + DrawPart("small.pin");

        const double shoulderY = 52;
        var pieces = new List<Piece>();
        foreach (var row in smallRules["pieces"].EnumerateArray())
        {
            string name = row[0].GetString()!;
            if (pieceName != null && name != pieceName) continue;
            double x = row[1].GetDouble(), y = row[2].GetDouble();
            // Arms and legs hang at the sides of the body, however wide it is.
            if (name.StartsWith("arm.")) x = findOnBody(x, shoulderY).X;
            if (name.StartsWith("leg.")) x = findOnBody(x, BodyShape.HipY).X;
            var anchors = new Dictionary<string, (BodyPointFinder?, string)>
            {
                ["body"] = (findOnBody, SvgText.Format($"translate({-x},{-y})")),
                ["head"] = (null, SvgText.Format($"scale({size})")),
                ["hang"] = (null, SvgText.Format($"scale({size},{size * .66:0.00})")),
            };
            pieces.Add(new(name, x, y, name switch
            {
                "leg.far" or "leg.near" => legSvg,
                "arm.far" => DrawArm(transform: "scale(-1,1)"),
                "arm.near" => DrawArm(transform: ""),
                "item" => m_itemPlace == "hand"
                    ? DrawPart(m_item + ".glow", "scale(.62)") + DrawPart(m_item, "scale(.62)", shadow: 4)
                    : "",
                "worn" when m_rules["centres"].TryGetProperty(m_itemKind, out var centre) =>
                    DrawWorn(centre[0].GetDouble(), centre[1].GetDouble(), centre[2].GetDouble()),
                _ => DrawLayers(name, anchors, legs: "hips"),
            }));

            // Draws a worn thing around its centre. It keeps its proportions, while the body is squashed.
            string DrawWorn(double centreX, double centreY, double lowerBy)
            {
                var (wornX, wornY) = findOnBody(centreX, centreY);
                double moveX = wornX - x, moveY = wornY - y + lowerBy;
                string transform = SvgText.Format($"translate({moveX:0.0},{moveY:0.0}) scale(.58) ")
                    + SvgText.Format($"translate({-centreX},{-centreY})");
                return DrawPart(m_item, transform, shadow: 4);
            }
        }
        return pieces;
    }

    /// <summary>The pieces of a figure that isn't shaped like a person.</summary>
    List<Piece> CreateNonHumanPieces(string nonHumanKind) =>
    [
        .. m_rules["forms"].GetProperty(nonHumanKind).EnumerateArray().Select(row =>
        {
            string name = row[0].GetString()!;
            double jointX = row[1][0].GetDouble(), jointY = row[1][1].GetDouble();
            var parts = row[2].EnumerateArray().SelectMany(part => DrawParts(part, jointX, jointY));
            return new Piece(name, jointX, jointY, string.Concat(parts));
        }),
    ];

    /// <summary>Draws parts of a piece around its joint, at the place that the rules give them.</summary>
    IEnumerable<string> DrawParts(JsonElement parts, double jointX, double jointY)
    {
        string place = SvgText.Format($"translate({-jointX},{-jointY}) {parts[1].GetString()}");
        double shadow = parts[2].GetDouble();
        return ExpandNames(parts[0].GetString()!).Select(name => DrawPart(name, place, shadow));
    }

    public string DrawSmall(Traits pose)
    {
        // Returns how far a piece is turned in the pose. Hair and face turn with the head.
        double GetTurn(string name) =>
            pose.Number(name, name is "face" or "hair" or "hair.back" ? pose.Number("head") : 0);
        string bodySvg = "", heldSvg = "";
        foreach (var (name, x, y, picture) in Pieces())
            if (name == "item")
            {
                double handTurn = GetTurn("item") - GetTurn("arm.far");
                heldSvg = SvgText.Format($"<g transform=\"translate({x},{y}) rotate({handTurn})\">{picture}</g>");
            }
            else
            {
                string svgBehindPiece = name == "arm.far" ? heldSvg : "";
                bodySvg += SvgText.Format($"<g transform=\"translate({x:0.0},{y:0.0}) rotate({GetTurn(name)})\">")
                    + svgBehindPiece + picture + "</g>\n";
            }
        double offsetX = pose.Number("x"), offsetY = pose.Number("y"), turn = pose.Number("turn");
        return SvgText.Format($"<g transform=\"translate({offsetX},{offsetY}) rotate({turn})\">{bodySvg}</g>");
    }
}
