namespace Quorel.Features.Event.Gacha;

/// <summary>
/// The globe of the machine, as full as the chosen slot. Its chute stays open when the slot is empty.
/// </summary>
public sealed class EventGachaGlobe : Component
{
    /// <summary>The capsules in the globe, from the bottom up.</summary>
    [Authored] Sprite[] m_pebble = [];
    Sprite[] Capsules => m_pebble;
    [Authored] Sprite m_drop = null!;

    /// <summary>The capsule that falls from the globe into the chute.</summary>
    Sprite FallingCapsule => m_drop;

    /// <summary>The machine's chute while there are capsules, and the gaping one of an empty slot.</summary>
    [Authored] SceneObject m_mouth = null!, m_gape = null!;
    SceneObject ClosedChute => m_mouth;
    SceneObject OpenChute => m_gape;

    public void Fill(string fruitOfSlot, int leftCount, int totalCount)
    {
        bool isEmpty = leftCount < 1;
        int fittingCount = Capsules.Length * leftCount / Math.Max(1, totalCount);
        int visibleCount = isEmpty ? 0 : Math.Clamp(fittingCount, 1, Capsules.Length);
        for (int i = 0; i < Capsules.Length; i++)
        {
            Capsules[i].Object.Active = i < visibleCount;
            Capsules[i].Name = "Pebble_Small_" + fruitOfSlot;
        }
        FallingCapsule.Name = "Pebble_Small_" + fruitOfSlot;
        ClosedChute.Active = !isEmpty;
        OpenChute.Active = isEmpty;
    }
}
