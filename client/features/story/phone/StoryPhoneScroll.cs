namespace Quorel.Features.Story.Phone;

/// <summary>
/// A row of messages or photos that glides to where the script wants it. In between the player can scroll.
/// </summary>
public sealed class StoryPhoneScroll : Component
{
    const float Near = 2;

    Vector3 m_target;
    float m_strength = StorySetting.kSpringStrength;
    Action? m_arrived;

    /// <summary>The places between which the player can scroll.</summary>
    public (Vector3 First, Vector3 Last) Bounds { get; set; }
    public bool IsMoving => Vector3.Distance(Object.Place, m_target) > Near;

    /// <param name="arrived">Called when the row has arrived. Replaces the action of an earlier call.</param>
    public void MoveTo(Vector3 target, float strength, bool immediate, Action? arrived = null)
    {
        (m_target, m_strength, m_arrived) = (target, strength, arrived);
        if (!immediate) return;
        Object.Place = target;
        Arrive();
    }

    /// <summary>
    /// Lets the row glide to where the player wants it. An action given to <see cref="MoveTo"/> is still called.
    /// </summary>
    public void TurnTo(Vector3 target) => m_target = target;

    /// <param name="way">The distance in window pixels.</param>
    /// <returns>False when there is nothing to scroll.</returns>
    public bool Leaf(Vector2 way)
    {
        var (first, last) = Bounds;
        if (!Object.ActiveInScene || first == last) return false;
        way *= Canvas.Current.UnitsPerPixel(Object.Parent!);
        Object.Place = m_target = Vector3.Clamp(Object.Place + new Vector3(way, 0), Vector3.Min(first, last),
            Vector3.Max(first, last));
        return true;
    }

    protected override void Tick(float step)
    {
        if (!IsMoving) Arrive();
        else Object.Place = Vector3.Lerp(Object.Place, m_target, Math.Min(step * m_strength, 1));
    }

    void Arrive()
    {
        var arrived = m_arrived;
        m_arrived = null;
        arrived?.Invoke();
    }
}
