namespace Quorel.Content.Staging;

/// <summary>
/// What lies before what on a stage: the smaller, the nearer. The layers of a place are a whole step apart and people
/// stand between them. The steps are so small that nothing looks smaller for it.
/// </summary>
public static class Depth
{
    const float Step = 0.25f;

    /// <summary>From back to front; people stand between the last two.</summary>
    public static readonly string[] Layers = ["sky", "far", "middle", "near", "front"];

    /// <summary>Whoever stands lower has come up to us, before everything else.</summary>
    const double Edge = -360;

    /// <summary>Water, in which everybody stands.</summary>
    public static readonly float BeforeAll = Of("front") + Step * 0.05f;

    /// <summary>Beams of light, which lie over nobody's face.</summary>
    public static readonly float BehindPeople = Of("near") + Step * 0.55f;

    /// <summary>Brings somebody from between the last two layers to the very front.</summary>
    public const float Nearer = Step * 0.5f;

    public static float Of(string layer) => (Layers.Length - 1 - Array.IndexOf(Layers, layer)) * Step;

    /// <summary>Where the front is to be free, its layer lies behind everybody.</summary>
    public static float Of(string layer, StagedScene scene) =>
        scene.Kind.HasFreeFront && layer == "front" ? Of("near") - 0.002f : Of(layer);

    /// <summary>Lower feet are nearer.</summary>
    public static float Of(Spot spot, StagedScene scene)
    {
        // Rounded: whoever turns back halfway is still exactly as far as the others of their row.
        float within = (float)Math.Round(Math.Clamp((spot.Y + 400) / 800, 0, 1), 4);
        if (spot.Y < Edge) return Of("front") - Step * 0.1f;
        if (spot.Behind == "") return Of("front") + Step * (0.1f + 0.8f * within);
        if (Array.IndexOf(Layers, spot.Behind) >= 0) return Of(spot.Behind) + Step * (0.1f + 0.4f * within);
        return scene.Things.GetValueOrDefault(spot.Behind)?.Piece is { } piece
            ? OfPiece(piece) + Step * (0.02f + 0.1f * within)
            : Of("front") + Step * within;
    }

    /// <summary>
    /// For somebody who is brought nearer in upright windows: beside the others of their row, or back with those who
    /// aren't.
    /// </summary>
    public static float InUpright(Spot upright, Spot usual, StagedScene scene) =>
        upright.Y < Edge ? Of(usual, scene) : Of(upright, scene) + Nearer;

    /// <summary>
    /// A piece that was lifted out of a layer lies just before the rest of it; of two pieces, the lower one is nearer.
    /// </summary>
    public static float OfPiece((string Layer, int X, int Y) piece) =>
        Of(piece.Layer) - Step * (0.3f + piece.Y * 0.00002f);
}
