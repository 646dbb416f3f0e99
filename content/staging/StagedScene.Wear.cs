/*
 * Takes from one drawing the cardboard that marks who is who, and gives a scene the pieces of its
 * own roles. The constructor calls PutOnCardboardCostumes only after Read, because Roles must be
 * filled by then. A piece enters Things and CardboardCostumes under the same name, so the two stay
 * in step.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

// The cardboard that actors wear from the start.
public sealed partial class StagedScene
{
    /// <summary>The things of cardboard that tell who is who on an outing, with their wearers.</summary>
    public Dictionary<string, (string Role, Role.Grip Grip, Vector3 PlaceAtHolder)> CardboardCostumes { get; } = [];

    void PutOnCardboardCostumes()
    {
        foreach (Match match in WornThingPattern()
            .Matches(File.ReadAllText(Path.Combine(m_vocabulary.Folder, "staging", "outings", "wear.svg"))))
        {
            string name = match.Groups["name"].Value, role = match.Groups["role"].Value,
                bodyPart = match.Groups["bodyPart"].Value;
            // The drawing is shared by scenes, so pieces for roles that this one lacks are passed
            // over without a fault.
            if (!Roles.Contains(role)) continue;
            float x = float.Parse(match.Groups["x"].Value, CultureInfo.InvariantCulture),
                y = float.Parse(match.Groups["y"].Value, CultureInfo.InvariantCulture);
            const float usualSize = 1;
            // Taking off the height of the neck or hips leaves y counted from there. An unknown
            // body part becomes Around.
            AddCardboard(name, bodyPart switch
            {
                "hand" => (role, Role.Grip.Hand, new(x, y, usualSize)),
                "letter" => (role, Role.Grip.Letter, new(x, y, usualSize)),
                "head" => (role, Role.Grip.Head, new(x, y - FigureMeasures.NeckHeight, usualSize)),
                "body" => (role, Role.Grip.Body, new(x, y - FigureMeasures.HipsHeight, usualSize)),
                "back" => (role, Role.Grip.Back, new(x, y - FigureMeasures.HipsHeight, usualSize)),
                _ => (role, Role.Grip.Around, new Vector3(x, y, usualSize)),
            });
            // Only wings are worn on the back, so a second wing is added, which is mirrored by its size.
            if (bodyPart == "back")
                AddCardboard(name + "2", (role, Role.Grip.Back, new(-x, y - FigureMeasures.HipsHeight, -usualSize)));

            // The Thing is made from the outer name, not the key, so "wing2" would still be a
            // Thing of "wing".
            void AddCardboard(string thing, (string, Role.Grip, Vector3) place) =>
                (Things[thing], CardboardCostumes[thing]) = (new(name, usualSize), place);
        }
    }

    /// <summary>
    /// Wants these attributes in this order with single blanks; an element written otherwise isn't
    /// matched.
    /// </summary>
    [GeneratedRegex("""id="(?<name>\w+)" data-size="\d+ \d+" """
        + """data-worn="(?<role>\w+) (?<bodyPart>\w+) (?<x>\S+) (?<y>\S+) """)]
    private static partial Regex WornThingPattern();
}
