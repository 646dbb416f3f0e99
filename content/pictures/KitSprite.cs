namespace Quorel.Content.Pictures;

/// <summary>One part of the interface kit: an SVG document of its own in its natural size, with its borders as left, top, right, bottom.</summary>
public sealed record KitSprite(string Name, int Width, int Height, int[] Pad, int[] Slice, string Svg);
