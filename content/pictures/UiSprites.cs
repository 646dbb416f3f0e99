using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>All sprites of the interface kit, to be drawn into other pictures.</summary>
public sealed class UiSprites(string contentFolder)
{
    readonly Lazy<Dictionary<string, AtlasSprite>> m_sprites = new(() => AtlasJobs.Sprites(contentFolder)
        .ToDictionary(entry => entry.Sprite.Name, entry => entry.Sprite));

    public string[] Files { get; } =
        [.. Directory.GetFiles(Path.Combine(contentFolder, "art", "ui"), "kit-*.svg").Order(StringComparer.Ordinal)];

    public AtlasSprite this[string name] =>
        m_sprites.Value.GetValueOrDefault(name)
            ?? throw new KeyNotFoundException($"No art/ui/kit-*.svg has a sprite {name}.");

    /// <summary>Draws a sprite in the middle of a box, as large as it fits.</summary>
    public void DrawFitted(SKCanvas canvas, string name, SKRect box)
    {
        var sprite = this[name];
        float scale = MathF.Min(box.Width / sprite.Width, box.Height / sprite.Height);
        canvas.Save();
        canvas.Translate(box.MidX - sprite.Width * scale / 2, box.MidY - sprite.Height * scale / 2);
        canvas.Scale(scale);
        sprite.Draw(canvas);
        canvas.Restore();
    }
}
