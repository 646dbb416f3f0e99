using System.Text.Json;
using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>The parts of some kit files on one picture, at twice their size, and the record of where each lies.</summary>
public sealed class AtlasSheet
{
    const int Scale = 2, Width = 2048;

    /// <summary>The edge of each sprite is repeated around it, so that smoothing never mixes in a neighbour.</summary>
    const int Edge = 1, Gap = 2;

    readonly List<(KitSprite Sprite, int X, int Y)> m_places = [];
    readonly int m_height;

    public AtlasSheet(IEnumerable<KitSprite> sprites)
    {
        var sheet = new Skyline(Width);
        foreach (var sprite in sprites.OrderByDescending(one => one.Height).ThenByDescending(one => one.Width).ThenBy(one => one.Name, StringComparer.Ordinal))
        {
            var (x, y) = sheet.Add(sprite.Width * Scale + 2 * Edge + Gap, sprite.Height * Scale + 2 * Edge + Gap);
            m_places.Add((sprite, x + Edge, y + Edge));
        }
        m_height = (sheet.Height + 3) / 4 * 4;
    }

    public void WritePicture(string path)
    {
        using var bitmap = Drawing.Blank(Width, m_height);
        using (var canvas = new SKCanvas(bitmap))
            foreach (var (sprite, x, y) in m_places)
                Drawing.Draw(canvas, sprite.Svg, new SKRect(x, y, x + sprite.Width * Scale, y + sprite.Height * Scale), Scale);
        foreach (var (sprite, x, y) in m_places)
            Drawing.RepeatEdge(bitmap, new SKRectI(x, y, x + sprite.Width * Scale, y + sprite.Height * Scale));
        Drawing.WritePng(bitmap, path);
    }

    /// <summary>All numbers are pixels of the picture; divided by `scale` they are units of the interface.</summary>
    public void WriteRecord(string path)
    {
        using var file = File.Create(path);
        using var json = new Utf8JsonWriter(file);
        json.WriteStartObject();
        json.WriteNumber("scale", Scale);
        json.WriteStartObject("sprites");
        foreach (var (sprite, x, y) in m_places)
        {
            json.WriteStartObject(sprite.Name);
            foreach (var (name, value) in new[] { ("x", x), ("y", y), ("w", sprite.Width * Scale), ("h", sprite.Height * Scale) }) json.WriteNumber(name, value);
            Write("pad", sprite.Pad);
            Write("slice", sprite.Slice);
            json.WriteEndObject();
        }
        json.WriteEndObject();
        json.WriteEndObject();

        void Write(string name, int[] values)
        {
            json.WriteStartArray(name);
            foreach (int value in values) json.WriteNumberValue(value * Scale);
            json.WriteEndArray();
        }
    }
}
