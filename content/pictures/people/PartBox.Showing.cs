using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quorel.Content.Pictures.People;

// Beside the rest, so that only living figures are painted again when this changes.
public sealed partial class PartBox
{
    PartBox(PartBox other, Traits rules) =>
        (m_parts, Rules, Cards, People, Faces) = (other.m_parts, rules, other.Cards, other.People, other.Faces);

    /// <summary>
    /// The same people with only these pieces of the large figure; of the face only what the test lets through.
    /// </summary>
    public PartBox Showing(string[] pieces, Func<string, bool>? ofFace = null)
    {
        var rules = Rules.With("large",
            Traits.Of(Rules["large"]).With("pieces", JsonSerializer.SerializeToElement(pieces)).ToJson());
        if (ofFace != null)
            rules = rules.With("layers",
                JsonSerializer.SerializeToElement(Rules["layers"].EnumerateArray()
                    .Where(row => ofFace(row[1].GetString()!))));
        return new(this, rules);
    }

    /// <summary>With this face alone, by the names of its parts.</summary>
    public PartBox WithFace(string name, string eyes, string brows, string mouth) =>
        new(this,
            Rules.With("faces",
                JsonSerializer.SerializeToElement(new Dictionary<string, object>
                {
                    [name] = new { eyes, brows, mouth }
                })));

    /// <summary>Of each chorus only the one at this place, where he always stands.</summary>
    public PartBox WithOneOfChorus(int place)
    {
        var chorus = JsonNode.Parse(Rules["chorus"].GetRawText())!;
        foreach (string list in (string[])["people", "places"])
            chorus[list] = new JsonArray(chorus[list]![place]!.DeepClone());
        // The first four stand behind.
        foreach (var (_, arms) in chorus["arms"]!.AsObject())
            if (place >= 4 && arms is JsonObject rows) rows["back"] = rows["front"]?.DeepClone();
        return new(this, Rules.With("chorus", JsonSerializer.SerializeToElement(chorus)));
    }

    /// <summary>Everybody in a chorus holds this arm in the same way.</summary>
    public PartBox WithArmOfChorus(string side, JsonElement arm)
    {
        var chorus = JsonNode.Parse(Rules["chorus"].GetRawText())!;
        foreach (var person in chorus["people"]!.AsArray()) person!["cast"]![side] = JsonNode.Parse(arm.GetRawText());
        foreach (var (_, rows) in chorus["arms"]!.AsObject())
            foreach (var (_, arms) in rows!.AsObject()) (arms as JsonObject)?.Remove(side);
        return new(this, Rules.With("chorus", JsonSerializer.SerializeToElement(chorus)));
    }
}
