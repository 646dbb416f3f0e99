namespace Quorel.Content.Staging;

/// <summary>A place on the stage, from the middle of the window, and how large somebody is there.</summary>
/// <param name="Behind">The layer or thing that stands before them.</param>
public sealed record Spot(double X, double Y, double Size, string Behind = "")
{
    public Spot Towards(Spot other, double part, double bow = 0) =>
        other with
        {
            X = X + (other.X - X) * part, Y = Y + (other.Y - Y) * part + bow * Math.Sin(Math.PI * part),
            Size = Size + (other.Size - Size) * part
        };
}
