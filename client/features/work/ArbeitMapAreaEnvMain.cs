namespace Quorel.Features.Work;

/// <summary>The sky over an area. Its clouds are further away than the town, and so they turn less.</summary>
public sealed class ArbeitMapAreaEnvMain : Component
{
    const float TurnShare = 1 / 3f;

    [Authored] SceneObject m_cloud = null!;

    /// <param name="angle">The angle by which the town is turned, in degrees.</param>
    public void Update(float angle)
    {
        m_cloud.RotationDegrees = new(0, 0, angle * TurnShare);
        // The clouds move round with the sky, but stay upright.
        foreach (var cloudParent in m_cloud.Children)
            cloudParent.Children[0].SceneRotation = Quaternion.Identity;
    }
}
