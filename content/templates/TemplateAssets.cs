using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using Quorel.Content.World;
using Quorel.Engine.Assets;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;

namespace Quorel.Content.Templates;

/// <summary>
/// The sprites, pictures and texts to which templates refer. Sprites and pictures are stand-ins that know their paths
/// and sizes; the game loads the real ones.
/// </summary>
public sealed class TemplateAssets
{
    readonly Dictionary<string, Atlas> m_atlasBySprite = [];
    readonly Dictionary<string, Texture> m_pictures = new(StringComparer.OrdinalIgnoreCase);
    readonly HashSet<string> m_packedPictures;

    /// <param name="pictures">The paths of all pictures that are packed.</param>
    public TemplateAssets(string contentFolder, IEnumerable<string> pictures)
    {
        Texts = new(contentFolder);
        m_packedPictures = new(pictures, StringComparer.OrdinalIgnoreCase);
        foreach (var group in AtlasJobs.Sprites(contentFolder).GroupBy(entry => entry.Atlas, entry => entry.Sprite))
            AddAtlas(group.Key, KitFile.Scale, group);
        AddAtlas("puppet", PuppetSheet.Scale, PuppetSheet.Sprites(contentFolder));

        void AddAtlas(string name, float scale, IEnumerable<AtlasSprite> sprites)
        {
            // Templates need the sizes of the sprites, but nothing of their pictures.
            var atlas = new Atlas(new Texture(1, 1, pixels: null), scale,
                sprites.Select(sprite => new SpriteRecord(sprite.Name, X: 0, Y: 0, sprite.Width, sprite.Height,
                    ToEdges(sprite.Pad), ToEdges(sprite.Slice))));
            Library.Put(AtlasJobs.PathOf(name), atlas);
            foreach (var sprite in atlas.Sprites) m_atlasBySprite[sprite.Name] = atlas;
        }

        static Edges ToEdges(int[] sides) => new(sides[0], sides[1], sides[2], sides[3]);
    }

    /// <summary>The fixed texts of the game.</summary>
    public WorldTexts Texts { get; }

    public AssetLibrary Library { get; } = new();

    /// <summary>Returns the atlas that has the sprite, or null.</summary>
    public Atlas? AtlasOf(string sprite) => m_atlasBySprite.GetValueOrDefault(sprite);

    /// <summary>Returns a picture by its path, or null when none is packed there.</summary>
    public Texture? Picture(string path)
    {
        if (!m_packedPictures.Contains(path)) return null;
        lock (m_pictures)
        {
            if (m_pictures.TryGetValue(path, out var picture)) return picture;
            Library.Put(path, picture = new(1, 1, pixels: null, path));
            return m_pictures[path] = picture;
        }
    }
}
