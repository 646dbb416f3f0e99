using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>Looks at the art of sprites, whose pixels are there as long as no graphics card has taken them.</summary>
static class SpriteArt
{
    /// <summary>
    /// Returns what a sprite shows at a point in the widget's own units; null when the sprite is tiled or partly
    /// filled.
    /// </summary>
    public static Colour? At(Sprite sprite, Vector2 point)
    {
        var area = sprite.Area;
        if (sprite
            is not
            {
                Kind: not SpriteKind.Tiled, Filled: 1, Record: { } record,
                Atlas: { Texture: { Pixels: { } pixels } texture } atlas
            })
            return null;
        float right = point.X - area.X, down = area.Top - point.Y;
        if (sprite.Mirrored) right = area.Width - right;
        bool bordered = sprite.Kind == SpriteKind.Bordered && record.HasSlice;
        var (pad, slice, body) = (record.Pad, bordered ? record.Slice : default, record.Body);
        float wide = bordered ? atlas.Scale : body.X / area.Width, high = bordered ? atlas.Scale : body.Y / area.Height;
        float x = Along(right * wide + pad.Left, area.Width * wide + pad.Left + pad.Right, slice.Left, slice.Right,
            record.Width);
        float y = Along(down * high + pad.Top, area.Height * high + pad.Top + pad.Bottom, slice.Top, slice.Bottom,
            record.Height);
        if (x < 0 || y < 0 || x >= record.Width || y >= record.Height) return Colour.Clear;
        int at = (((int)record.Y + (int)y) * texture.Width + (int)record.X + (int)x) * 4;
        return new Colour(pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) * sprite.Tint;
    }

    /// <summary>
    /// Converts a place along the shown sprite into one along its picture. Only what lies between the slices is
    /// stretched.
    /// </summary>
    static float Along(float at, float length, float near, float far, float own)
    {
        if (at < near) return at;
        if (at >= length - far) return own - (length - at);
        return near + (at - near) / (length - near - far) * (own - near - far);
    }
}
