namespace Quorel.Content.Staging;

/// <summary>A place on the stage, from the middle of the window, and the size of figures there.</summary>
/// <param name="Behind">The layer or thing that stands before figures at this spot.</param>
public sealed record Spot(double X, double Y, double Size, string Behind = "")
{
    /// <summary>The distance from the middle to the wings, where people change what they wear.</summary>
    public const double WingDistance = 700;

    /// <summary>The distance between two marks of a stage. The fifth mark is in the middle.</summary>
    public const double MarkWidth = 115;

    public static double XOfMark(double mark) => (mark - 5) * MarkWidth;
    public static double MarkOfX(double x) => x / MarkWidth + 5;

    /// <summary>The spot in upright windows, or null if it is the same there.</summary>
    public Spot? Upright { get; init; }

    public Spot Towards(Spot other, double progress, double flightHeight = 0) =>
        new(X + (other.X - X) * progress, Y + (other.Y - Y) * progress + flightHeight * Math.Sin(Math.PI * progress),
            Size + (other.Size - Size) * progress, other.Behind);

    /// <summary>Returns a spot beside this one, for all windows.</summary>
    public Spot Beside(double x, double y) => new(X + x, Y + y, Size, Behind);
}
