namespace Quorel.Features.Event.Gacha;

/// <summary>
/// The globe of the machine, as full as the chosen slot. Its chute stays open when the slot is empty.
/// </summary>
public sealed class EventGachaGlobe : Component
{
    /// <summary>The capsules in the globe, from the bottom up.</summary>
    [Authored] Sprite[] m_capsules = [];

    /// <summary>The capsule that falls from the globe into the chute.</summary>
    [Authored] Sprite m_fallingCapsule = null!;

    /// <summary>The machine's chute while there are capsules, and the gaping one of an empty slot.</summary>
    [Authored] SceneObject m_closedChute = null!, m_openChute = null!;

    public void Fill(string fruitOfSlot, int leftCount, int totalCount)
    {
        bool isEmpty = leftCount < 1;
        int fittingCount = m_capsules.Length * leftCount / Math.Max(1, totalCount);
        int visibleCount = isEmpty ? 0 : Math.Clamp(fittingCount, 1, m_capsules.Length);
        for (int i = 0; i < m_capsules.Length; i++)
        {
            m_capsules[i].Object.Active = i < visibleCount;
            m_capsules[i].Name = "Pebble_Small_" + fruitOfSlot;
        }
        m_fallingCapsule.Name = "Pebble_Small_" + fruitOfSlot;
        m_closedChute.Active = !isEmpty;
        m_openChute.Active = isEmpty;
    }
}
