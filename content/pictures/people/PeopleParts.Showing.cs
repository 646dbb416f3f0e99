using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quorel.Content.Pictures.People;

// Boxes that leave out some of what people have, for the large moving figures. Only their pictures are made again when
// this file changes.
public sealed partial class PeopleParts
{
    PeopleParts(PeopleParts source, Traits rules) =>
        (m_parts, Rules, Cards, People, Faces) = (source.m_parts, rules, source.Cards, source.People, source.Faces);

    /// <summary>
    /// A box whose large figures have only the given pieces, and of their faces only the layers for which
    /// <paramref name="showsFaceLayer"/> is true.
    /// </summary>
    public PeopleParts WithPieces(string[] pieces, Func<string, bool>? showsFaceLayer = null)
    {
        var rules = Rules.With("large",
            Traits.Of(Rules["large"]).With("pieces", JsonSerializer.SerializeToElement(pieces)).ToJson());
        if (showsFaceLayer != null)
            rules = rules.With("layers",
                JsonSerializer.SerializeToElement(Rules["layers"].EnumerateArray()
                    .Where(row => showsFaceLayer(row[1].GetString()!))));
        return new(this, rules);
    }

    /// <summary>A box with a single face, made of the parts with these names.</summary>
    public PeopleParts WithFace(string name, string eyes, string brows, string mouth) =>
        new(this,
            Rules.With("faces",
                JsonSerializer.SerializeToElement(new Dictionary<string, object>
                {
                    [name] = new { eyes, brows, mouth }
                })));

    /// <summary>
    /// A box in which each chorus has only the person at this place, who stands where he always does.
    /// </summary>
    public PeopleParts WithOneOfChorus(int place)
    {
        var chorus = JsonNode.Parse(Rules["chorus"].GetRawText())!;
        foreach (string list in (string[])["people", "places"])
            chorus[list] = new JsonArray(chorus[list]![place]!.DeepClone());
        // The only person left counts as one of the back row, so the arms of the front row are moved there.
        bool isInFrontRow = place >= Chorus.BackRowSize;
        foreach (var (_, arms) in chorus["arms"]!.AsObject())
            if (isInFrontRow && arms is JsonObject rows) rows["back"] = rows["front"]?.DeepClone();
        return new(this, Rules.With("chorus", JsonSerializer.SerializeToElement(chorus)));
    }

    /// <summary>A box in which everybody in a chorus holds one arm in the same way.</summary>
    public PeopleParts WithArmOfChorus(string side, JsonElement arm)
    {
        var chorus = JsonNode.Parse(Rules["chorus"].GetRawText())!;
        foreach (var person in chorus["people"]!.AsArray()) person!["stance"]![side] = JsonNode.Parse(arm.GetRawText());
        foreach (var (_, armsByRow) in chorus["arms"]!.AsObject())
            foreach (var (_, arms) in armsByRow!.AsObject()) (arms as JsonObject)?.Remove(side);
        return new(this, Rules.With("chorus", JsonSerializer.SerializeToElement(chorus)));
    }
}
