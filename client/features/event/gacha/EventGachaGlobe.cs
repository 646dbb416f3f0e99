namespace Quorel.Features.Event.Gacha;

/// <summary>
/// The globe of the machine, as full as the chosen slot. Its mouth stays open when the slot is empty.
/// </summary>
public sealed class EventGachaGlobe : Component
{
    /// <summary>The pebbles in the globe, from the bottom up.</summary>
    [Authored] Sprite[] m_pebble = [];
    [Authored] Sprite m_drop = null!;

    /// <summary>The pebble that falls from the globe into the mouth.</summary>
    Sprite FallingPebble => m_drop;

    /// <summary>The machine's mouth as it is while there are pebbles, and the open mouth of an empty slot.</summary>
    [Authored] SceneObject m_mouth = null!, m_gape = null!;
    SceneObject ClosedMouth => m_mouth;
    SceneObject OpenMouth => m_gape;

    public void Fill(string fruit, int leftCount, int totalCount)
    {
        bool isEmpty = leftCount < 1;
        int fittingCount = m_pebble.Length * leftCount / Math.Max(1, totalCount);
        int visibleCount = isEmpty ? 0 : Math.Clamp(fittingCount, 1, m_pebble.Length);
        for (int i = 0; i < m_pebble.Length; i++)
        {
            m_pebble[i].Object.Active = i < visibleCount;
            m_pebble[i].Name = "Pebble_Small_" + fruit;
        }
        FallingPebble.Name = "Pebble_Small_" + fruit;
        ClosedMouth.Active = !isEmpty;
        OpenMouth.Active = isEmpty;
    }
}
