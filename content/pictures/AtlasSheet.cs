using System.Text.Json;
using Quorel.Engine.Assets;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>Arranges sprites on one picture, and records where each of them lies.</summary>
public sealed class AtlasSheet
{
    /// <summary>
    /// The empty pixels between two sprites. In small windows a pixel of the screen mixes about eight of the sheet, and
    /// a narrower gap would let a sprite's edge shine up beside its neighbour.
    /// </summary>
    const int Gap = 7;

    /// <summary>
    /// The widths that a sheet may have. Narrow ones come first: a large sprite leaves much of a wide sheet empty, and
    /// empty room loads as slowly as any other.
    /// </summary>
    static readonly int[] s_widths = [1280, 1536, 2048];

    readonly List<(AtlasSprite Sprite, int X, int Y)> m_places;
    readonly int m_width, m_height;
    readonly double m_scale;

    /// <param name="scale">Pixels for each unit of the interface.</param>
    /// <param name="width">The sheet's width; null takes the one whose sheet has the shortest longer side.</param>
    public AtlasSheet(IEnumerable<AtlasSprite> sprites, double scale = KitFile.Scale, int? width = null)
    {
        m_scale = scale;
        AtlasSprite[] orderedSprites = [.. sprites.OrderByDescending(sprite => sprite.Height)
            .ThenByDescending(sprite => sprite.Width).ThenBy(sprite => sprite.Name, StringComparer.Ordinal)];
        int[] possibleWidths = width == null ? s_widths : [width.Value];
        (m_places, m_width, m_height) = possibleWidths
            .Select(possibleWidth => Arrange(orderedSprites, possibleWidth))
            .MinBy(sheet => Math.Max(sheet.Width, sheet.Height));
    }

    static (List<(AtlasSprite, int, int)> Places, int Width, int Height) Arrange(AtlasSprite[] sprites, int width)
    {
        var sheet = new BoxPacker(width);
        var places = new List<(AtlasSprite, int, int)>();
        foreach (var sprite in sprites)
        {
            var (x, y) = sheet.PlaceBox(sprite.Width + 2 * sprite.Edge + Gap, sprite.Height + 2 * sprite.Edge + Gap);
            places.Add((sprite, x + sprite.Edge, y + sprite.Edge));
        }
        int multipleOfFour = (sheet.Height + 3) / 4 * 4;
        return (places, width, multipleOfFour);
    }

    public IEnumerable<AtlasSprite> Sprites => m_places.Select(static place => place.Sprite);

    public SKBitmap Draw()
    {
        var bitmap = Drawing.CreateBitmap(m_width, m_height);
        using (var canvas = new SKCanvas(bitmap))
            foreach (var (sprite, x, y) in m_places)
            {
                canvas.Save();
                canvas.ClipRect(SKRect.Create(x, y, sprite.Width, sprite.Height));
                canvas.Translate(x, y);
                sprite.Draw(canvas);
                canvas.Restore();
            }
        foreach (var (sprite, x, y) in m_places)
            for (int distance = 0; distance < sprite.Edge; distance++)
                Drawing.RepeatEdge(bitmap, SKRectI.Inflate(SKRectI.Create(x, y, sprite.Width, sprite.Height),
                    distance, distance));
        return bitmap;
    }

    public void Write(string path)
    {
        using var picture = Draw();
        File.WriteAllBytes(path, AssetContainer.JoinAtlas(ToJson(), Drawing.EncodePng(picture)));
    }

    /// <summary>
    /// The JSON text about the sprites' places. All numbers are pixels of the picture; divided by `scale` they are
    /// units of the interface.
    /// </summary>
    public byte[] ToJson()
    {
        using var file = new MemoryStream();
        using var json = new Utf8JsonWriter(file);
        json.WriteStartObject();
        json.WriteNumber("scale", m_scale);
        json.WriteStartObject("sprites");
        foreach (var (sprite, x, y) in m_places)
        {
            json.WriteStartObject(sprite.Name);
            foreach (var (name, value) in new[] { ("x", x), ("y", y), ("w", sprite.Width), ("h", sprite.Height) })
                json.WriteNumber(name, value);
            WriteSides("pad", sprite.Pad);
            WriteSides("slice", sprite.Slice);
            json.WriteEndObject();
        }
        json.WriteEndObject();
        json.WriteEndObject();
        json.Flush();
        return file.ToArray();

        void WriteSides(string name, int[] values)
        {
            json.WriteStartArray(name);
            foreach (int value in values) json.WriteNumberValue(value);
            json.WriteEndArray();
        }
    }
}
