using System.Numerics;

namespace Quorel.Content.Staging;

/// <summary>
/// A place of the stage from which somebody's ways are counted: that of the object which they are put under.
/// </summary>
/// <param name="Mirrored">It looks to the left, and so forward is still to the right.</param>
/// <param name="Z">How deep it lies. Who does as somebody else stays in their own row.</param>
public sealed record StageFrame(float X = 0, float Y = 0, float Size = 1, bool Mirrored = false, float Z = 0)
{
    public static readonly StageFrame Stage = new();

    /// <summary>Where it stands in upright windows, if that is elsewhere.</summary>
    public StageFrame? Upright { get; init; }

    public static StageFrame Of(Spot home, bool mirrored) =>
        new((float)home.X, (float)home.Y, (float)home.Size, mirrored);

    public Vector4 Inside(Vector4 place) =>
        new((place.X - X) / Size * (Mirrored ? -1 : 1), (place.Y - Y) / Size, place.Z - Z,
            place.W / Size);
}
