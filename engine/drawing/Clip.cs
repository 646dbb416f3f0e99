namespace Quorel.Engine.Drawing;

/// <summary>
/// The part that is drawn, in pixels from the lower left of the window or of the picture that is drawn into.
/// <paramref name="Softness"/> is how many pixels inside each edge (left, bottom, right, top) fade in; 0 cuts hard.
/// </summary>
public readonly record struct Clip(Area Area, Vector4 Softness = default)
{
    /// <summary>
    /// Returns what two clips both show. Each edge comes from the clip that cuts further in, with its softness.
    /// </summary>
    public Clip Intersect(Clip other)
    {
        float leftSoftness = Area.X >= other.Area.X ? Softness.X : other.Softness.X;
        float bottomSoftness = Area.Y >= other.Area.Y ? Softness.Y : other.Softness.Y;
        float rightSoftness = Area.Right <= other.Area.Right ? Softness.Z : other.Softness.Z;
        float topSoftness = Area.Top <= other.Area.Top ? Softness.W : other.Softness.W;
        return new(Area.Intersect(other.Area), new(leftSoftness, bottomSoftness, rightSoftness, topSoftness));
    }
}
