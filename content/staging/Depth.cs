namespace Quorel.Content.Staging;

/// <summary>
/// Depths on a stage: the smaller, the nearer. The layers of a place are a whole step apart and people stand between
/// them. The steps are so small that nothing looks smaller because of its depth.
/// </summary>
public static class Depth
{
    const float LayerStep = 0.25f;

    /// <summary>The layers of a place from back to front. People stand between the last two.</summary>
    public static readonly string[] Layers = ["sky", "far", "middle", "near", "front"];

    /// <summary>Actors whose feet are lower than this stand at the very front, before everything else.</summary>
    const double FrontEdgeY = -360;

    /// <summary>The depth of things that stand before all people, such as water.</summary>
    public static readonly float BeforeAll = Of("front") + LayerStep * 0.05f;

    /// <summary>The depth of beams of light, which don't cover people's faces.</summary>
    public static readonly float BehindPeople = Of("near") + LayerStep * 0.55f;

    /// <summary>
    /// How much nearer all actors are in upright windows than in others. It brings those who stand between the last two
    /// layers to the front.
    /// </summary>
    public const float UprightOffset = LayerStep * 0.5f;

    /// <summary>Returns the depth of a layer.</summary>
    public static float Of(string layer) => (Layers.Length - 1 - Array.IndexOf(Layers, layer)) * LayerStep;

    /// <summary>
    /// Returns the depth of a layer in a scene. In scenes whose front must stay free for people, the front layer lies
    /// just before the near one.
    /// </summary>
    public static float Of(string layer, StagedScene scene) =>
        scene.Kind.HasFreeFront && layer == "front" ? Of("near") - 0.002f : Of(layer);

    /// <summary>Returns the depth of a spot: the lower the feet, the nearer.</summary>
    public static float Of(Spot spot, StagedScene scene)
    {
        // Rounded heights give an actor who turns back halfway exactly the depth of the others in the row.
        const double lowestY = -400, heightRange = 800;
        float heightShare = (float)Math.Round(Math.Clamp((spot.Y - lowestY) / heightRange, 0, 1), 4);
        // Between two layers, each kind of spot has a part of the depth to itself, so that none gets before another.
        if (spot.Y < FrontEdgeY) return Of("front") - LayerStep * 0.1f;
        if (spot.CoveredBy == "") return Of("front") + LayerStep * (0.1f + 0.8f * heightShare);
        bool isBehindLayer = Layers.Contains(spot.CoveredBy);
        if (isBehindLayer) return Of(spot.CoveredBy) + LayerStep * (0.1f + 0.4f * heightShare);
        return scene.Things.GetValueOrDefault(spot.CoveredBy)?.Piece is { } piece
            ? OfPiece(piece) + LayerStep * (0.02f + 0.1f * heightShare)
            : Of("front") + LayerStep * heightShare;
    }

    /// <summary>
    /// Returns the depth of a spot in upright windows. The window later takes <see cref="UprightOffset"/> away from the
    /// depth of every actor. Only those at the front edge really come nearer; for all others, the offset is added here.
    /// </summary>
    public static float InUpright(Spot uprightSpot, Spot usualSpot, StagedScene scene) =>
        uprightSpot.Y < FrontEdgeY ? Of(usualSpot, scene) : Of(uprightSpot, scene) + UprightOffset;

    /// <summary>
    /// Returns the depth of a piece that was lifted out of a layer: just before the rest of the layer. Of two pieces,
    /// the lower one is nearer.
    /// </summary>
    public static float OfPiece((string Layer, int X, int Y) piece) =>
        Of(piece.Layer) - LayerStep * (0.3f + piece.Y * 0.00002f);
}
