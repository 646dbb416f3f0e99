namespace Quorel.Content.Staging;

/// <summary>A place on the stage, from the middle of the window, and the size of figures there.</summary>
/// <param name="CoveredBy">The layer or thing that stands before figures at this spot.</param>
public sealed record Spot(double X, double Y, double Size, string CoveredBy = "")
{
    /// <summary>The distance from the middle to the wings, where people change what they wear.</summary>
    public const double WingDistance = 700;

    /// <summary>The distance between two marks of a stage.</summary>
    public const double StageMarkDistance = 115;

    public const int MiddleMark = 5;

    public static double XOfStageMark(double mark) => (mark - MiddleMark) * StageMarkDistance;
    public static double StageMarkOfX(double x) => x / StageMarkDistance + MiddleMark;

    /// <summary>Whether the spot lies beside the stage, where nobody sees a figure.</summary>
    public bool IsInWings => Math.Abs(X) >= WingDistance;

    /// <summary>The spot in upright windows, or null if it is the same there.</summary>
    public Spot? Upright { get; init; }

    /// <summary>Returns a spot on the way to another one, on which things may fly in an arc.</summary>
    /// <param name="progress">The part of the way that lies behind, from 0 to 1.</param>
    public Spot Towards(Spot destination, double progress, double flightHeight = 0)
    {
        double heightInArc = flightHeight * Math.Sin(Math.PI * progress);
        return new(X + (destination.X - X) * progress, Y + (destination.Y - Y) * progress + heightInArc,
            Size + (destination.Size - Size) * progress, destination.CoveredBy);
    }

    /// <summary>Returns a spot beside this one, for all windows.</summary>
    public Spot Beside(double x, double y) => new(X + x, Y + y, Size, CoveredBy);
}
