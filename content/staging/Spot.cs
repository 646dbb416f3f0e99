namespace Quorel.Content.Staging;

/// <summary>A place on the stage, from the middle of the window, and how large somebody is there.</summary>
/// <param name="Behind">The layer or thing that stands before them.</param>
public sealed record Spot(double X, double Y, double Size, string Behind = "")
{
    /// <summary>Where people change, from the middle.</summary>
    public const double Wing = 700;

    /// <summary>A stage has marks from left to right, so far apart, with the fifth in the middle.</summary>
    public const double MarkWidth = 115;

    public static double AtMark(double mark) => (mark - 5) * MarkWidth;
    public static double MarkAt(double x) => x / MarkWidth + 5;

    /// <summary>The same place in upright windows, where it lies elsewhere there.</summary>
    public Spot? Upright { get; init; }

    public Spot Towards(Spot other, double part, double bow = 0) =>
        new(X + (other.X - X) * part, Y + (other.Y - Y) * part + bow * Math.Sin(Math.PI * part),
            Size + (other.Size - Size) * part, other.Behind);

    /// <summary>Somewhere beside it, in all windows.</summary>
    public Spot Beside(double x, double y) => new(X + x, Y + y, Size, Behind);
}
