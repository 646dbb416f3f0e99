namespace Quorel.Features.Story.Phone;

/// <summary>
/// A row of messages or photos that glides to where the script wants it. In between the player can scroll.
/// </summary>
public sealed class StoryPhoneScroll : Component
{
    const float ArrivalDistance = 2;

    Vector3 m_target;
    float m_strength = StorySetting.kSpringStrength;
    Action? m_onArrived;

    /// <summary>The places between which the player can scroll.</summary>
    public (Vector3 First, Vector3 Last) Bounds { get; set; }
    public bool IsMoving => Vector3.Distance(Object.Position, m_target) > ArrivalDistance;

    /// <param name="onArrived">Called when the messages or photos have arrived, in place of an earlier call's action.
    /// </param>
    public void MoveTo(Vector3 target, float strength, bool isImmediate, Action? onArrived = null)
    {
        m_target = target;
        m_strength = strength;
        m_onArrived = onArrived;
        if (!isImmediate) return;
        Object.Position = target;
        ReportArrival();
    }

    /// <summary>
    /// Lets the row glide to where the player wants it. An action given to <see cref="MoveTo"/> is still called.
    /// </summary>
    public void GlideTo(Vector3 target) => m_target = target;

    /// <param name="distance">The distance in window pixels.</param>
    /// <returns>False when there is nothing to scroll.</returns>
    public bool Scroll(Vector2 distance)
    {
        var (firstPosition, lastPosition) = Bounds;
        if (!Object.ActiveInScene || firstPosition == lastPosition) return false;
        distance *= Canvas.Current.UnitsPerPixel(Object.Parent!);
        var newPosition = Object.Position + new Vector3(distance, 0);
        m_target = Vector3.Clamp(newPosition,
            Vector3.Min(firstPosition, lastPosition), Vector3.Max(firstPosition, lastPosition));
        Object.Position = m_target;
        return true;
    }

    protected override void Tick(float step)
    {
        if (!IsMoving) ReportArrival();
        else Object.Position = Vector3.Lerp(Object.Position, m_target, Math.Min(step * m_strength, 1));
    }

    void ReportArrival()
    {
        var onArrived = m_onArrived;
        m_onArrived = null;
        onArrived?.Invoke();
    }
}
