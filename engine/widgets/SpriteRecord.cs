namespace Quorel.Engine.Widgets;

/// <summary>Lengths at the four sides.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom);

/// <summary>
/// A sprite's place in its atlas, in pixels from the top left. The pads are part of the picture but lie outside the
/// body, which is what a widget's size counts. The slice is measured from the picture's edges; what it cuts off keeps
/// its size when the sprite is stretched.
/// </summary>
public sealed record SpriteRecord(string Name, float X, float Y,
    float Width, float Height, Edges Pad = default, Edges Slice = default)
{
    public bool HasSlice { get; } = Slice != default;
    public bool HasPad { get; } = Pad != default;
    public Vector2 SizeWithoutPad => new(Width - Pad.Left - Pad.Right, Height - Pad.Top - Pad.Bottom);
}
