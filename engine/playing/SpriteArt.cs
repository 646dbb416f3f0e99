using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>Looks at the art of sprites, whose pixels are there as long as no graphics card has taken them.</summary>
static class SpriteArt
{
    /// <summary>
    /// Returns what a sprite shows at a point in the widget's own units; null when the sprite is tiled or partly
    /// filled, and when a test has only a dot for the picture.
    /// </summary>
    public static Colour? ColourAt(Sprite sprite, Vector2 point)
    {
        var area = sprite.Area;
        if (sprite is not { Kind: not SpriteKind.Tiled, Filled: 1, Record: { } record, Atlas: { } atlas }
            || atlas.Texture is not { Pixels: { } pixels } texture || record.X + record.Width > texture.Width)
            return null;
        float right = point.X - area.X, down = area.Top - point.Y;
        if (sprite.Mirrored) right = area.Width - right;
        bool isBordered = sprite.Kind == SpriteKind.Bordered && record.HasSlice;
        var (pad, slice, body) = (record.Pad, isBordered ? record.Slice : default, record.SizeWithoutPad);
        float scaleX = isBordered ? atlas.PixelsPerUnit : body.X / area.Width,
            scaleY = isBordered ? atlas.PixelsPerUnit : body.Y / area.Height;
        float x = ToPicturePosition(right * scaleX + pad.Left, area.Width * scaleX + pad.Left + pad.Right,
            slice.Left, slice.Right, record.Width);
        float y = ToPicturePosition(down * scaleY + pad.Top, area.Height * scaleY + pad.Top + pad.Bottom,
            slice.Top, slice.Bottom, record.Height);
        if (x < 0 || y < 0 || x >= record.Width || y >= record.Height) return Colour.Clear;
        const int bytesPerPixel = 4;
        int pixelIndex = (((int)record.Y + (int)y) * texture.Width + (int)record.X + (int)x) * bytesPerPixel;
        return new Colour(pixels[pixelIndex], pixels[pixelIndex + 1], pixels[pixelIndex + 2], pixels[pixelIndex + 3])
            * sprite.Tint;
    }

    /// <summary>
    /// Converts a position along a drawn sprite's width or height into one along its picture. The picture's two borders
    /// keep their size; only what lies between them is stretched.
    /// </summary>
    static float ToPicturePosition(
        float position, float length, float startBorder, float endBorder, float pictureLength)
    {
        if (position < startBorder) return position;
        if (position >= length - endBorder) return pictureLength - (length - position);
        float middleLength = length - startBorder - endBorder;
        float pictureMiddleLength = pictureLength - startBorder - endBorder;
        return startBorder + (position - startBorder) / middleLength * pictureMiddleLength;
    }
}
