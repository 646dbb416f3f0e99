namespace Quorel.Features.Digest;

/// <summary>
/// The lights over the stage: one at each side, and one around the chests, which stays dark until the first chest is
/// there.
/// </summary>
public sealed class RenderSpotLightMain : Component
{
    [Authored] SceneObject m_ctrlLightA1 = null!, m_ctrlLightA2 = null!, m_ctrlLightB = null!;

    /// <summary>Sets the lights for the next part of the show.</summary>
    /// <param name="isRightOn">Whether an actor plays at the right side.</param>
    public void SetSideLights(bool isRightOn, bool isLeftOn)
    {
        m_ctrlLightA1.Active = isRightOn;
        m_ctrlLightA2.Active = isLeftOn;
        m_ctrlLightB.Active = false;
    }

    public void ShowChests() => m_ctrlLightB.Active = true;
}
