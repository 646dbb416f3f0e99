namespace Quorel.Engine.Drawing;

/// <summary>A rectangle by its lower left corner and its size.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public static readonly Area UnitSquare = new(0, 0, 1, 1);
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);
    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;
    public Area Moved(Vector2 offset) => this with { X = X + offset.X, Y = Y + offset.Y };
    public static Area FromEdges(float left, float bottom, float right, float top) =>
        new(left, bottom, right - left, top - bottom);

    /// <summary>Returns what two areas have in common; without width or height when that is nothing.</summary>
    public Area Intersect(Area other)
    {
        float left = Math.Max(X, other.X), bottom = Math.Max(Y, other.Y);
        return new(left, bottom, Math.Max(0, Math.Min(Right, other.Right) - left),
            Math.Max(0, Math.Min(Top, other.Top) - bottom));
    }
}
