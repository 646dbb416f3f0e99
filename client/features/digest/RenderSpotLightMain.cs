namespace Quorel.Features.Digest;

/// <summary>
/// The lights over the stage: one at each side, and one around the chests that tells nothing before the first of them
/// stands.
/// </summary>
public sealed class RenderSpotLightMain : Component
{
    [Authored] SceneObject m_ctrlLightA1 = null!, m_ctrlLightA2 = null!, m_ctrlLightB = null!;

    /// <summary>Before each part.</summary>
    /// <param name="right">Somebody plays at this side.</param>
    public void Turn(bool right, bool left) =>
        (m_ctrlLightA1.Active, m_ctrlLightA2.Active, m_ctrlLightB.Active) = (right, left, false);

    public void ShowChests() => m_ctrlLightB.Active = true;
}
