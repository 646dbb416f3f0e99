namespace Quorel.Engine.Widgets;

/// <summary>
/// A rectangle of a texture, in pixels from its lower left. <paramref name="Pivot"/> is the point that counts as its
/// middle.
/// </summary>
public sealed record TexturePart(Texture Texture, Area Pixels, Vector2 Pivot, string Name = "")
{
    public TexturePart(Texture texture) : this(texture, new(0, 0, texture.Width, texture.Height), new(0.5f)) { }
}
