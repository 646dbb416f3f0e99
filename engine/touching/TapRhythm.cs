namespace Quorel.Engine.Touching;

/// <summary>
/// Notices when the player taps quickly in one spot. Such taps are meant for the object that lay there at first, not
/// for one that appears meanwhile. A key that is hit again and again counts as taps, too.
/// </summary>
public sealed class TapRhythm
{
    /// <summary>
    /// The most seconds from one quick tap to the next. A player who has seen that nothing happened takes longer.
    /// </summary>
    const double MaxTapInterval = 0.3;
    const double DoubleClickTime = 0.35;

    /// <summary>Seconds until a player has noticed a new object, and until he has read what a button does.</summary>
    public const double NoticeDelay = 0.25, ReadingDelay = 0.5;

    /// <summary>
    /// A player who goes on tapping this many seconds after a new object has appeared means that object.
    /// </summary>
    public const double InsistenceDelay = 1;

    /// <summary>Seconds after which the player no longer waits for the effect of the last tap.</summary>
    const double PatienceDuration = 5;

    SceneObject? m_clickedObject, m_objectInSpot;
    Vector2 m_spot;
    Vector2? m_missedSpot;
    double m_lastTapTime = double.MinValue, m_objectAppearedTime = double.MinValue;

    /// <summary>The place of the last tap; null once a new object there can't surprise the player any more.</summary>
    public Vector2? Spot => Time.RealNow < m_lastTapTime + PatienceDuration ? m_spot : null;

    /// <param name="thing">What lies in the spot now.</param>
    public void NoteObjectInSpot(SceneObject? thing)
    {
        if (thing != m_objectInSpot) (m_objectInSpot, m_objectAppearedTime) = (thing, Time.RealNow);
    }

    /// <summary>Notes a tap that did nothing.</summary>
    public void NoteTap() => m_lastTapTime = Time.RealNow;

    /// <returns>Whether this is the second click of a double click.</returns>
    public bool Click(SceneObject? thing, Vector2 position)
    {
        bool isSecond = thing == m_clickedObject && Time.RealNow < m_lastTapTime + DoubleClickTime;
        m_clickedObject = m_objectInSpot = thing;
        m_objectAppearedTime = double.MinValue;
        m_spot = position;
        m_missedSpot = null;
        NoteTap();
        return isSecond;
    }

    /// <summary>
    /// Notes a tap while nothing could be touched. The first one may only have come too early for its object; another
    /// one in the same spot counts as quick tapping.
    /// </summary>
    /// <inheritdoc cref="IsNewInSpot"/>
    public void NoteMiss(Vector2 position, float tolerance)
    {
        if (Vector2.Distance(position, m_spot) <= tolerance) return;
        bool isSecondMiss = m_missedSpot is { } missedSpot && Vector2.Distance(position, missedSpot) <= tolerance;
        if (isSecondMiss) Click(thing: null, position);
        else m_missedSpot = position;
    }

    /// <summary>Forgets the last tap, as the player has turned to something else.</summary>
    public void ForgetLastTap() => m_lastTapTime = double.MinValue;

    /// <summary>Whether a tap on the object is meant for another object that lay in its place before.</summary>
    /// <param name="tolerance">How far from the last tap a finger still counts as in the same spot.</param>
    /// <param name="minSeconds">Seconds that the new thing must have been there.</param>
    public bool IsNewInSpot(SceneObject? thing, Vector2 position, float tolerance, double minSeconds = NoticeDelay) =>
        thing != m_clickedObject
        && Spot is { } spot && Vector2.Distance(position, spot) <= tolerance
        && Time.RealNow < m_objectAppearedTime + (Time.RealNow < m_lastTapTime + MaxTapInterval
            ? InsistenceDelay : minSeconds);
}
