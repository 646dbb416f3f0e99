namespace Quorel.Features.Digest;

/// <summary>A hand in a wetsuit comes up over the edge. Sometimes it has a chest; mostly a fork.</summary>
public sealed class DigestTreasure : Component
{
    [Authored] SceneObject m_box = null!;
    [Authored] OneOf m_fork = null!;

    /// <summary>Told when a chest stands on the boards.</summary>
    public event Action? Stands;

    public bool HasChest
    {
        get => m_box.Active;
        set
        {
            (m_box.Active, m_fork.Object.Active) = (value, !value);
            m_fork.Choose(Random.Shared);
        }
    }

    /// <summary>It stands.</summary>
    public void Thump()
    {
        if (!HasChest) return;
        AppSceneDigestMain.Sound(SysSound.GetDigestSe(), "se_Digest03");
        Stands?.Invoke();
    }
}
