namespace Quorel.Content.Pictures;

/// <summary>The pieces in which the quay is drawn where actors come ashore after a draw.</summary>
public static class QuayPieces
{
    /// <summary>
    /// A piece of the quay, and the part of the window that it covers, from the window's upper left corner.
    /// </summary>
    /// <param name="Scale">Pixels for each unit.</param>
    public sealed record Piece(string Name, float X, float Y, int Width, int Height, float Scale = 1.25f);

    public static readonly Piece[] All =
    [
        new("Sky", X: -180, Y: -130, Width: 1496, Height: 700),
        new("Smoke", X: 186, Y: 10, Width: 140, Height: 106),
        new("Ship", X: -180, Y: 30, Width: 1220, Height: 510),
        new("Floor", X: -180, Y: 546, Width: 1496, Height: 226),
        new("Gangway", X: 90, Y: 330, Width: 930, Height: 320),
        new("Guide", X: 880, Y: 140, Width: 340, Height: 640),
        new("Seats", X: -20, Y: 560, Width: 880, Height: 90),
        new("Rays", X: -628, Y: -682, Width: 2000, Height: 2000, Scale: 0.5f),
        new("Sun", X: -58, Y: -112, Width: 860, Height: 860, Scale: 0.75f),
        new("Harbour", X: -32, Y: 60, Width: 1200, Height: 740),
    ];

    public static Piece Find(string name) => Array.Find(All, piece => piece.Name == name)!;

    public static string PathOf(string piece) => $"Img/ScoutMain/{piece}.png";
}
