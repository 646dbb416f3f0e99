namespace Quorel.Features.Work;

/// <summary>
/// Makes the town larger and lower in upright windows. While the two actors come to the front to talk, the town goes
/// back to its usual size and place.
/// </summary>
public sealed class TownFit : WindowFit
{
    const float UprightScale = 1.6f, UprightOffset = 100;

    [Authored] public float ActorScaleInTown { get; set; }

    /// <summary>The scale of the actors when they have come to the front to talk.</summary>
    [Authored] public float ActorScaleInTalk { get; set; }

    [Authored] public SceneObject m_person = null!;
    [Authored] public SceneObject[] m_layers = [];

    bool m_isUpright;

    /// <summary>How far the actors were from the front when the town was last placed, from 0 to 1.</summary>
    float m_shownDistanceFromFront;

    protected override void Fit(float width, float height) => m_isUpright = height > MinUprightHeight;

    protected override void AfterTick(float step)
    {
        float actorScale = m_person.Scale.X;
        // The actors' size tells how far they are from the front: 1 in the town, 0 at the front.
        float actorDistance = Math.Clamp((ActorScaleInTalk - actorScale) / (ActorScaleInTalk - ActorScaleInTown), 0, 1);
        float distanceFromFront = m_isUpright ? actorDistance : 0;
        if (distanceFromFront == m_shownDistanceFromFront) return;
        m_shownDistanceFromFront = distanceFromFront;
        float layerScale = 1 + (UprightScale - 1) * distanceFromFront;
        foreach (var layer in m_layers)
        {
            layer.Scale = new(layerScale, layerScale, 1);
            layer.Position = new(0, -UprightOffset * distanceFromFront, layer.Position.Z);
        }
    }
}
