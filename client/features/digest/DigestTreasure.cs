namespace Quorel.Features.Digest;

/// <summary>A hand that comes up over the edge of the stage, sometimes with a chest, mostly with a fork.</summary>
public sealed class DigestTreasure : Component
{
    [Authored] SceneObject m_box = null!;

    /// <summary>What a hand without a chest holds: a fork, or now and then something else.</summary>
    [Authored] RandomChild m_thingInsteadOfChest = null!;

    /// <summary>Raised when a chest has been put onto the stage.</summary>
    public event Action? ChestPlaced;

    public bool HasChest
    {
        get => m_box.Active;
        set
        {
            m_box.Active = value;
            m_thingInsteadOfChest.Object.Active = !value;
            m_thingInsteadOfChest.Choose(Random.Shared);
        }
    }

    /// <summary>Called by the animation when the hand puts a chest down.</summary>
    public void Thump()
    {
        if (!HasChest) return;
        AppSceneDigestMain.PlaySound(SysSound.GetDigestSe(), AppSceneDigestMain.ChestCue);
        ChestPlaced?.Invoke();
    }
}
