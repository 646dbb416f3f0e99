using System.Text.Json;
using System.Text.RegularExpressions;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Draws a single person: chooses the parts from the person's look and stance, and puts them in layers.
/// </summary>
public sealed partial class Figure : PartPainter, IPerson
{
    readonly Traits m_rules, m_figureRules, m_look, m_bodyShape;
    readonly string m_sleeve, m_legs, m_itemKind, m_item, m_itemPlace;

    /// <summary>The kind of a figure that isn't built like a person, such as an animal; null for people.</summary>
    readonly string? m_nonHumanKind;
    readonly bool m_areClothesTuckedIn;
    readonly double m_hatHeight;

    /// <summary>
    /// The values for the words in braces in the names of layers, such as "hair" in "hair.{hair}". A name becomes as
    /// many layers as its word has values.
    /// </summary>
    readonly Dictionary<string, string[]> m_placeholderValues;

    /// <param name="look">The person's look, without what all people have.</param>
    public static Figure Create(PeopleParts peopleParts, Traits look,
        Traits figureRules, string? face, string? singleColour) =>
        new(peopleParts, CompleteLook(peopleParts, look, figureRules), figureRules, face, singleColour);

    Figure(PeopleParts peopleParts, Traits look, Traits figureRules, string? face, string? singleColour)
        : base(peopleParts, PartPaint.CreatePaint(peopleParts.Rules, look, figureRules), singleColour)
    {
        (m_rules, m_look, m_figureRules) = (peopleParts.Rules, look, figureRules);
        m_nonHumanKind = look.Find("form")?.GetString()?.Split(' ')[0];
        m_bodyShape = Traits.Of(m_rules["builds"].GetProperty(look.Text("build"))).With(figureRules.Find("build"));
        string outerKind = GetClothKind("outer"), underKind = GetClothKind("under"), hairKind = look.Text("hair");
        m_sleeve = GetSleeve(outerKind);
        m_legs = figureRules.Text("legs", "trousers");
        m_areClothesTuckedIn = underKind is "shirt" or "jumper" && outerKind is "jacket" or "coat";

        m_itemKind = figureRules.Has("item") ? figureRules.Text("item") : GetClothKind("item");
        m_item = "item." + (m_itemKind == "" ? "None" : m_itemKind);
        m_itemPlace = m_itemKind == "" ? "" : Traits.Of(m_rules["items"]).Text(m_itemKind, "hand");
        var wornThings = figureRules.List("wear");
        var hats = Traits.Of(m_rules["hats"]);
        m_hatHeight = new[] { m_itemKind }.Concat(wornThings).Where(hats.Has).Select(name => hats.Number(name))
            .FirstOrDefault();

        bool showsCollar = underKind == "shirt" && m_rules.List("collars").Contains(outerKind);
        m_placeholderValues = m_rules["faces"].GetProperty(face ?? look.Text("face")).EnumerateObject()
            .ToDictionary(part => part.Name, part => new[] { part.Value.GetString()! });
        foreach (var (name, values) in new (string, string[])[]
        {
            ("hair", [hairKind]), ("under", [underKind]), ("outer", [figureRules.Text("outer", outerKind)]),
            ("tie", [figureRules.Text("tie")]),
            ("item", [m_item]),
            ("collar", showsCollar ? ["collar"] : []),
            ("ear", hairKind == "headscarf" ? [] : ["ear"]),
            ("jaw", [figureRules.Text("jaw", "oval")]), ("nose", [figureRules.Text("nose", "wedge")]),
            ("mark", [.. look.List("details"), .. figureRules.List("marks")]), // on the face, such as flour
            ("wear", wornThings),
            ("sign", [figureRules.Text("sign")]), // what is drawn on a cardboard sign that the figure holds up
            (m_itemPlace, [m_item]),
        })
            m_placeholderValues[name] = values;
    }

    /// <summary>Returns how long the sleeves of an outer piece of clothing are.</summary>
    string GetSleeve(string outerKind)
    {
        if (outerKind == "shirt") return "short";
        return m_rules.List("rolled").Contains(outerKind) ? "rolled" : "long";
    }

    /// <summary>Whether the figure has a thing in its hand.</summary>
    public bool Carries => m_itemPlace == "hand";

    static Traits CompleteLook(PeopleParts peopleParts, Traits look, Traits figureRules)
    {
        // The plain look has everything that a person's own look may leave out.
        var fullLook = Traits.Of(peopleParts.Rules["plain"]);
        foreach (var name in look.Names) fullLook = fullLook.With(name, look[name]);
        return fullLook.With(figureRules.Find("look"));
    }

    string GetClothKind(string name) => Traits.Of(m_look[name]).Text("kind");

    IEnumerable<string> ExpandNames(string name)
    {
        var key = BracesPattern().Match(name);
        return !key.Success
            ? [name]
            : m_placeholderValues.GetValueOrDefault(key.Groups[1].Value, [])
                .Select(value => name.Replace(key.Value, value));
    }

    /// <summary>
    /// Draws all layers of a piece. Each layer names an anchor, which says how its points move and where its origin is.
    /// </summary>
    string DrawLayers(string piece,
        Dictionary<string, (BodyPointFinder? FindOnBody, string Place)> anchors, string legs)
    {
        // The legs cover clothes that are tucked in, and lie under loose ones.
        m_placeholderValues[m_areClothesTuckedIn ? "tucked" : "loose"] = [legs];
        var layers = "";
        foreach (var row in m_rules["layers"].EnumerateArray().Where(row => row[0].GetString() == piece))
        {
            // The first cell is the piece. Only layers that a hat hides have a fifth cell.
            string names = row[1].GetString()!, anchor = row[2].GetString()!;
            double shadow = row[3].GetDouble();
            bool isUnderHat = row.GetArrayLength() > 4;
            var (findOnBody, originTransform) = anchors[anchor];
            foreach (var name in ExpandNames(names))
                layers += DrawPart(name, originTransform, shadow, findOnBody, clipHeight: isUnderHat ? m_hatHeight : 0);
        }
        return layers;
    }

    public string DrawLarge()
    {
        var largeRules = Traits.Of(m_rules["large"]);
        // A figure that isn't built like a person has only a small puppet, which is enlarged here.
        if (m_nonHumanKind != null)
        {
            const double footY = 560, nearArmTurn = 10;
            var enlargement = largeRules["forms"].GetProperty(m_nonHumanKind);
            double enlargedX = enlargement[0].GetDouble(), enlargedScale = enlargement[1].GetDouble();
            double farArmTurn = enlargement[2].GetDouble();
            var pose = JsonSerializer.SerializeToElement(new Dictionary<string, double>
            {
                ["arm.far"] = farArmTurn, ["arm.near"] = nearArmTurn
            });
            return SvgText.Format($"<g transform=\"translate({enlargedX},{footY}) scale({enlargedScale})\">")
                + DrawSmall(Traits.Of(pose)) + "</g>";
        }
        var findOnBody = BodyShape.CreateBodyPointFinder(m_bodyShape, Traits.Of(m_figureRules.Find("stance")));
        double size = largeRules.Number("head");
        var (x, y) = findOnBody(0, -m_bodyShape.Number("neck"));
        // What hangs from the head, such as long hair, doesn't turn with it.
        var anchors = new Dictionary<string, (BodyPointFinder?, string)>
        {
            ["body"] = (findOnBody, ""),
            ["hang"] = (null, SvgText.Format($"translate({x:0.0},{y:0.0}) scale({size})")), // long hair
            ["head"] = (null,
                SvgText.Format($"translate({x:0.0},{y:0.0}) rotate({m_figureRules.Number("head")}) scale({size})")),
        };
        var arms = new Dictionary<string, string> { ["arms.behind"] = "", ["arms"] = "", ["grip"] = "" };
        AddArm("left", mirrorSign: 1, findOnBody, arms);
        AddArm("right", mirrorSign: -1, findOnBody, arms);
        return string.Concat(largeRules.List("pieces")
            .Select(piece => arms.TryGetValue(piece, out var arm) ? arm : DrawLayers(piece, anchors, m_legs)));
    }

    JsonElement GetArm(string side) => m_figureRules.Find(side) ?? m_rules["idle"];

    /// <summary>Whether the hand of this side holds on to something, in front of all other parts.</summary>
    bool Grips(string side)
    {
        var grippingSide = m_figureRules.Find("grip");
        return grippingSide?.ValueKind == JsonValueKind.String && grippingSide.Value.GetString() == side;
    }

    void AddArm(string side, int mirrorSign, BodyPointFinder findOnBody, Dictionary<string, string> arms)
    {
        // An arm has a pose, a hand and the turn of the hand; then the turn of what the hand carries, and "front" for a
        // hand before its sleeve.
        var arm = GetArm(side).EnumerateArray().ToList();
        string pose = arm[0].GetString()!, hand = arm[1].GetString() ?? "None";
        double handAngle = arm[2].GetDouble();
        bool isHandInFront = arm.Skip(3).Any(value => value.ValueKind == JsonValueKind.String);
        var wristPoint = m_rules["wrists"].GetProperty(pose);
        var (x, y) = findOnBody(mirrorSign * wristPoint[0].GetDouble(), wristPoint[1].GetDouble());
        var handTransform = SvgText.Format($"translate({x:0.0},{y:0.0}) rotate({handAngle}) scale({mirrorSign},1)");
        string sleeve = DrawPart($"arm.{pose}.{m_sleeve}", transform: "", shadow: 5, findOnBody, mirrorSign),
            handSvg = DrawPart($"hand.{hand}", handTransform, shadow: 5);

        string heldItem = Traits.Of(m_figureRules.Find("held")).Text(side, defaultValue: Carries ? m_item : "");
        bool saysHowItemTurns = arm.Count > 3 && arm[3].ValueKind == JsonValueKind.Number;
        if (heldItem != "" && saysHowItemTurns)
        {
            const double palmDistance = 14; // from the wrist
            var (sin, cos) = Math.SinCos(handAngle * Math.PI / 180);
            double palmX = x + palmDistance * sin, palmY = y - palmDistance * cos, itemTurn = arm[3].GetDouble();
            var itemTransform = SvgText.Format($"translate({palmX:0.0},{palmY:0.0}) rotate({itemTurn})");
            handSvg = DrawPart(heldItem + ".glow", itemTransform) + DrawPart(heldItem, itemTransform, shadow: 5)
                + handSvg;
        }
        if (Grips(side)) arms["grip"] = handSvg;
        // Without a long sleeve, the back of the hand covers the end of the bare arm.
        string topOfHand = m_sleeve == "long" ? "" : DrawPart($"hand.{hand}.top", handTransform);
        string piece = pose == "back" ? "arms.behind" : "arms";
        arms[piece] += isHandInFront ? sleeve + handSvg : handSvg + sleeve + topOfHand;
    }

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex BracesPattern();
}
