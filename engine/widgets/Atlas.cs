/*
 * Looks up the sprites of one texture by name. Read turns the JSON list into sprite records and
 * hands them to the constructor, which indexes them; after that the atlas only answers lookups.
 * The texture belongs to the atlas once it is constructed, so when Read throws, the caller still
 * has to dispose of it.
 */
using System.Text.Json;

namespace Quorel.Engine.Widgets;

/// <summary>Sprites by name, cut from one texture, which is disposed of with the atlas.</summary>
public sealed class Atlas : IDisposable
{
    readonly Dictionary<string, SpriteRecord> m_sprites = [];

    public Atlas(Texture texture, float pixelsPerUnit, IEnumerable<SpriteRecord> sprites)
    {
        (Texture, PixelsPerUnit) = (texture, pixelsPerUnit);
        // Add throws on a name that is already there, so a list with the same sprite twice fails
        // here instead of keeping one of the two.
        foreach (var sprite in sprites) m_sprites.Add(sprite.Name, sprite);
    }

    public Texture Texture { get; }

    /// <summary>Pixels for each unit of the interface.</summary>
    public float PixelsPerUnit { get; }

    /// <summary>All sprites, in the order of the file.</summary>
    public IReadOnlyCollection<SpriteRecord> Sprites => m_sprites.Values;
    /// <summary>
    /// The dictionary throws on a null key, so a null name is answered before the lookup.
    /// </summary>
    public SpriteRecord? Find(string? name) => name == null ? null : m_sprites.GetValueOrDefault(name);

    public void Dispose() => Texture.Dispose();

    /// <summary>
    /// Reads the list beside the picture:
    /// <c>{"scale":2,"sprites":{"Name":{"x":0,"y":0,"w":8,"h":8,"pad":[l,t,r,b],"slice":[l,t,r,b]}}}</c>.
    /// </summary>
    public static Atlas Read(ReadOnlyMemory<byte> json, Texture texture)
    {
        using var atlasJson = JsonDocument.Parse(json);
        float scale = atlasJson.RootElement.TryGetProperty("scale", out var scaleValue) ? scaleValue.GetSingle() : 1;
        return new(texture, scale,
            atlasJson.RootElement.GetProperty("sprites").EnumerateObject()
                .Select(static sprite => new SpriteRecord(sprite.Name, ReadNumber(sprite.Value, "x"),
                    ReadNumber(sprite.Value, "y"), ReadNumber(sprite.Value, "w"), ReadNumber(sprite.Value, "h"),
                    ReadSides(sprite.Value, "pad"), ReadSides(sprite.Value, "slice"))).ToArray());

        // Position and size are required: GetProperty throws when one is missing.
        static float ReadNumber(JsonElement json, string name) => json.GetProperty(name).GetSingle();

        // Absent sides count as zero on all four edges. An array that is there needs at least four
        // numbers, or the indexer throws.
        static Edges ReadSides(JsonElement json, string name)
        {
            if (!json.TryGetProperty(name, out var sides)) return new(Left: 0, Top: 0, Right: 0, Bottom: 0);
            return new(sides[0].GetSingle(), sides[1].GetSingle(), sides[2].GetSingle(), sides[3].GetSingle());
        }
    }
}
