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

    /// <summary>How much nearer one thing lies than another that it just covers.</summary>
    const float SmallestDepthStep = 0.002f;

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
    public const float UprightShiftToCamera = LayerStep * 0.5f;

    /// <summary>Returns the depth of a layer.</summary>
    public static float Of(string layer) => (Layers.Length - 1 - Array.IndexOf(Layers, layer)) * LayerStep;

    /// <summary>
    /// Returns the depth of a layer in a scene. In scenes whose front must stay free for people, the front layer lies
    /// just before the near one.
    /// </summary>
    public static float Of(string layer, StagedScene scene) =>
        scene.Kind.KeepsFrontClear && layer == "front" ? Of("near") - SmallestDepthStep : Of(layer);

    /// <summary>Returns the depth of a spot: the lower the feet, the nearer.</summary>
    public static float Of(Spot spot, StagedScene scene)
    {
        const double lowestY = -400, heightRange = 800;
        // An actor who turns back on the way to another row ends a little beside the old height. Rounding gives him the
        // depth of his row again.
        float heightShare = (float)Math.Round(Math.Clamp((spot.Y - lowestY) / heightRange, 0, 1), 4);
        if (spot.Y < FrontEdgeY) return Of("front") - LayerStep * 0.1f;
        // Each kind of spot has depths of its own behind its layer, so that no kind gets before another.
        if (spot.CoveredBy == "") return FindDepthBehind(Of("front"), minDepthSteps: 0.1f, depthStepRange: 0.8f);
        bool isBehindLayer = Layers.Contains(spot.CoveredBy);
        if (isBehindLayer) return FindDepthBehind(Of(spot.CoveredBy), minDepthSteps: 0.1f, depthStepRange: 0.4f);
        return scene.Things.GetValueOrDefault(spot.CoveredBy)?.SceneryPiece is { } piece
            ? FindDepthBehind(OfSceneryPiece(piece), minDepthSteps: 0.02f, depthStepRange: 0.1f)
            : FindDepthBehind(Of("front"), minDepthSteps: 0, depthStepRange: 1);

        // Returns a depth behind a layer: by minSteps of the steps between layers for the lowest spots, and by up to
        // stepRange more, the higher the spot lies.
        float FindDepthBehind(float layerDepth, float minDepthSteps, float depthStepRange) =>
            layerDepth + LayerStep * (minDepthSteps + depthStepRange * heightShare);
    }

    /// <summary>
    /// Returns the depth of a spot in upright windows. The window later takes <see cref="UprightShiftToCamera"/> away
    /// from the depth of every actor. Only those at the front edge really come nearer; for others, it is added here.
    /// </summary>
    public static float InUpright(Spot uprightSpot, Spot usualSpot, StagedScene scene) =>
        uprightSpot.Y < FrontEdgeY ? Of(usualSpot, scene) : Of(uprightSpot, scene) + UprightShiftToCamera;

    /// <summary>
    /// Returns the depth of a piece that was lifted out of a layer: just before the rest of the layer. Of two pieces,
    /// the lower one is nearer.
    /// </summary>
    public static float OfSceneryPiece((string Layer, int X, int Y) piece)
    {
        float stepsBeforeLayer = 0.3f + piece.Y * 0.00002f; // y counts downwards
        return Of(piece.Layer) - LayerStep * stepsBeforeLayer;
    }
}
