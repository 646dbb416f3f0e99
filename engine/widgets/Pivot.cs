namespace Quorel.Engine.Widgets;

/// <summary>The point of a widget that lies on its object.</summary>
public enum Pivot { LowerLeft, Left, UpperLeft, Top, Centre, Bottom, LowerRight, Right, UpperRight }

public static class Pivots
{
    /// <summary>The pivot as a fraction of width and height from the lower left.</summary>
    public static Vector2 Fraction(this Pivot pivot) => new(
        pivot switch
        {
            Pivot.LowerLeft or Pivot.Left or Pivot.UpperLeft => 0,
            Pivot.LowerRight or Pivot.Right or Pivot.UpperRight => 1,
            _ => 0.5f,
        },
        pivot switch
        {
            Pivot.LowerLeft or Pivot.Bottom or Pivot.LowerRight => 0,
            Pivot.UpperLeft or Pivot.Top or Pivot.UpperRight => 1,
            _ => 0.5f,
        });
}
