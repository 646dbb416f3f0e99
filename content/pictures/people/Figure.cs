using System.Text.Json;
using System.Text.RegularExpressions;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Draws a single person: chooses the parts from the person's look and stance, and puts them in layers.
/// </summary>
public sealed partial class Figure : Paper, IPerson
{
    readonly Traits m_rules, m_figureRules, m_look, m_build;
    readonly string m_sleeve, m_legs, m_itemKind, m_item, m_itemPlace;
    readonly string? m_form;
    readonly bool m_isTucked;
    readonly double m_hatHeight;

    /// <summary>What the names in braces stand for in the list of layers. Several values make several layers.</summary>
    readonly Dictionary<string, string[]> m_names;

    /// <param name="look">The person's look, without what all people have.</param>
    public static Figure Create(PartBox box, Traits look, Traits figureRules, string? face, string? singleColour) =>
        new(box, CompleteLook(box, look, figureRules), figureRules, face, singleColour);

    Figure(PartBox box, Traits look, Traits figureRules, string? face, string? singleColour)
        : base(box, PartPaint.CreatePaint(box.Rules, look, figureRules), singleColour)
    {
        (m_rules, m_look, m_figureRules) = (box.Rules, look, figureRules);
        m_form = look.Find("form")?.GetString()?.Split(' ')[0];
        m_build = Traits.Of(m_rules["builds"].GetProperty(look.Text("build"))).With(figureRules.Find("build"));
        string outerKind = GetClothKind("outer"), underKind = GetClothKind("under"), hairKind = look.Text("hair");
        m_sleeve = GetSleeve(outerKind);
        m_legs = figureRules.Text("legs", "trousers");
        m_isTucked = underKind is "shirt" or "jumper" && outerKind is "jacket" or "coat";

        m_itemKind = figureRules.Has("item") ? figureRules.Text("item") : GetClothKind("item");
        m_item = "item." + (m_itemKind == "" ? "None" : m_itemKind);
        m_itemPlace = m_itemKind == "" ? "" : Traits.Of(m_rules["items"]).Text(m_itemKind, "hand");
        var wornThings = figureRules.List("wear");
        var hats = Traits.Of(m_rules["hats"]);
        m_hatHeight = new[] { m_itemKind }.Concat(wornThings).Where(hats.Has).Select(name => hats.Number(name))
            .FirstOrDefault();

        m_names = m_rules["faces"].GetProperty(face ?? look.Text("face")).EnumerateObject()
            .ToDictionary(part => part.Name, part => new[] { part.Value.GetString()! });
        foreach (var (name, values) in new (string, string[])[]
        {
            ("hair", [hairKind]), ("under", [underKind]), ("outer", [figureRules.Text("outer", outerKind)]),
            ("tie", [figureRules.Text("tie")]),
            ("item", [m_item]),
            ("collar", underKind == "shirt" && m_rules.List("collars").Contains(outerKind) ? ["collar"] : []),
            ("ear", hairKind == "headscarf" ? [] : ["ear"]),
            ("jaw", [figureRules.Text("jaw", "oval")]), ("nose", [figureRules.Text("nose", "wedge")]),
            ("mark", [.. look.List("details"), .. figureRules.List("marks")]),
            ("wear", wornThings), ("sign", [figureRules.Text("sign")]), (m_itemPlace, [m_item]),
        })
            m_names[name] = values;
    }

    /// <summary>Returns how long the sleeves of an outer piece of clothing are.</summary>
    string GetSleeve(string outerKind)
    {
        if (outerKind == "shirt") return "short";
        return m_rules.List("rolled").Contains(outerKind) ? "rolled" : "long";
    }

    /// <summary>Whether the figure has a thing in its hand.</summary>
    public bool Carries => m_itemPlace == "hand";

    static Traits CompleteLook(PartBox box, Traits look, Traits figureRules)
    {
        var fullLook = Traits.Of(box.Rules["plain"]);
        foreach (var name in look.Names) fullLook = fullLook.With(name, look[name]);
        return fullLook.With(figureRules.Find("look"));
    }

    string GetClothKind(string name) => Traits.Of(m_look[name]).Text("kind");

    IEnumerable<string> ExpandNames(string name)
    {
        var key = BracesPattern().Match(name);
        return !key.Success
            ? [name]
            : m_names.GetValueOrDefault(key.Groups[1].Value, []).Select(value => name.Replace(key.Value, value));
    }

    /// <summary>
    /// Draws all layers of a piece. Each layer names an anchor, which says how its points move and where its origin is.
    /// </summary>
    string DrawLayers(string piece, Dictionary<string, (Fit? Fit, string Place)> anchors, string legs)
    {
        m_names[m_isTucked ? "tucked" : "loose"] = [legs];
        var layers = "";
        foreach (var row in m_rules["layers"].EnumerateArray().Where(row => row[0].GetString() == piece))
        {
            string names = row[1].GetString()!, anchor = row[2].GetString()!;
            double shadow = row[3].GetDouble();
            bool isUnderHat = row.GetArrayLength() > 4;
            var (fitPoint, place) = anchors[anchor];
            foreach (var name in ExpandNames(names))
                layers += DrawPart(name, place, shadow, fitPoint, clipHeight: isUnderHat ? m_hatHeight : 0);
        }
        return layers;
    }

    public string DrawLarge()
    {
        var largeRules = Traits.Of(m_rules["large"]);
        if (m_form != null)   // one puppet for both sizes
        {
            var form = largeRules["forms"].GetProperty(m_form);
            double formX = form[0].GetDouble(), formScale = form[1].GetDouble(), farArmTurn = form[2].GetDouble();
            var pose = JsonSerializer.SerializeToElement(new Dictionary<string, double>
            {
                ["arm.far"] = farArmTurn, ["arm.near"] = 10
            });
            return SvgText.Format($"<g transform=\"translate({formX},560) scale({formScale})\">")
                + DrawSmall(Traits.Of(pose)) + "</g>";
        }
        var fitPoint = Build.CreateFit(m_build, Traits.Of(m_figureRules.Find("stance")));
        double size = largeRules.Number("head");
        var (x, y) = fitPoint(0, -m_build.Number("neck"));
        var anchors = new Dictionary<string, (Fit?, string)>
        {
            ["body"] = (fitPoint, ""),
            ["hang"] = (null, SvgText.Format($"translate({x:0.0},{y:0.0}) scale({size})")),
            ["head"] = (null,
                SvgText.Format($"translate({x:0.0},{y:0.0}) rotate({m_figureRules.Number("head")}) scale({size})")),
        };
        var arms = new Dictionary<string, string> { ["arms.behind"] = "", ["arms"] = "", ["grip"] = "" };
        AddArm("left", mirror: 1, fitPoint, arms);
        AddArm("right", mirror: -1, fitPoint, arms);
        return string.Concat(largeRules.List("pieces")
            .Select(piece => arms.TryGetValue(piece, out var arm) ? arm : DrawLayers(piece, anchors, m_legs)));
    }

    JsonElement GetArm(string side) => m_figureRules.Find(side) ?? m_rules["idle"];

    /// <summary>Whether the hand of this side holds on to something, in front of all other parts.</summary>
    bool Grips(string side) =>
        m_figureRules.Find("grip") is { ValueKind: JsonValueKind.String } grippingSide
        && grippingSide.GetString() == side;

    void AddArm(string side, int mirror, Fit fitPoint, Dictionary<string, string> arms)
    {
        // An arm has a pose, a hand and the turn of the hand; then the turn of what the hand carries, and "front" for a
        // hand before its sleeve.
        var arm = GetArm(side).EnumerateArray().ToList();
        string pose = arm[0].GetString()!, hand = arm[1].GetString() ?? "None";
        double turn = arm[2].GetDouble();
        bool isHandInFront = arm.Skip(3).Any(value => value.ValueKind == JsonValueKind.String);
        var wristPoint = m_rules["wrists"].GetProperty(pose);
        var (x, y) = fitPoint(mirror * wristPoint[0].GetDouble(), wristPoint[1].GetDouble());
        var wrist = SvgText.Format($"translate({x:0.0},{y:0.0}) rotate({turn}) scale({mirror},1)");
        string sleeve = DrawPart($"arm.{pose}.{m_sleeve}", transform: "", shadow: 5, fitPoint, mirror),
            handSvg = DrawPart($"hand.{hand}", wrist, shadow: 5);

        var heldItem = Traits.Of(m_figureRules.Find("held")).Text(side, m_itemPlace == "hand" ? m_item : "");
        if (heldItem != "" && arm.Count > 3 && arm[3].ValueKind == JsonValueKind.Number)
        {
            var (sin, cos) = Math.SinCos(turn * Math.PI / 180);
            var grip = SvgText.Format(
                $"translate({x + 14 * sin:0.0},{y - 14 * cos:0.0}) rotate({arm[3].GetDouble()})");
            handSvg = DrawPart(heldItem + ".glow", grip) + DrawPart(heldItem, grip, shadow: 5) + handSvg;
        }
        if (Grips(side)) arms["grip"] = handSvg;
        var layer = pose == "back" ? "arms.behind" : "arms";
        arms[layer] += isHandInFront
            ? sleeve + handSvg
            : handSvg + sleeve + (m_sleeve == "long" ? "" : DrawPart($"hand.{hand}.top", wrist));
    }

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex BracesPattern();
}
