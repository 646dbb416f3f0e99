using SkiaSharp;

namespace Quorel.Content.Pictures;

/// <summary>One picture for an atlas, all in pixels. Borders are left, top, right, bottom.</summary>
/// <param name="Pad">The borders outside the sprite's body, which is what a widget's size counts. Below 0 the body is
/// larger than the picture.</param>
/// <param name="Slice">The borders that keep their size when the sprite is stretched.</param>
/// <param name="Draw">Draws from the origin on; the canvas is clipped to the size.</param>
/// <param name="Edge">How far the sprite's edge is repeated around it, so that smoothing never mixes in a neighbour.
/// </param>
public sealed record AtlasSprite(string Name, int Width, int Height, int[] Pad, int[] Slice, Action<SKCanvas> Draw,
    int Edge = 1);
