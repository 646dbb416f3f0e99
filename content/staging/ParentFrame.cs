using System.Numerics;

namespace Quorel.Content.Staging;

/// <summary>The place of the object under which a figure is put. The figure's ways are counted from there.</summary>
/// <param name="Mirrored">Whether the object is mirrored. Its figure looks to the left, and forward is still a positive
/// x.</param>
/// <param name="Z">The depth of the object. A figure that copies another one's ways stays in its own row.</param>
public sealed record ParentFrame(float X = 0, float Y = 0, float Size = 1, bool Mirrored = false, float Z = 0)
{
    public static readonly ParentFrame Stage = new();

    /// <summary>The frame in upright windows, or null if it is the same there.</summary>
    public ParentFrame? Upright { get; init; }

    public static ParentFrame Of(Spot ownSpot, bool mirrored) =>
        new((float)ownSpot.X, (float)ownSpot.Y, (float)ownSpot.Size, mirrored);

    public Vector4 ToLocal(Vector4 place) =>
        new((place.X - X) / Size * (Mirrored ? -1 : 1), (place.Y - Y) / Size, place.Z - Z, place.W / Size);
}
