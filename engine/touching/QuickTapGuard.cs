namespace Quorel.Engine.Touching;

/// <summary>
/// Notices when the player taps quickly in one spot. Such taps are meant for the object that lay there at first, not
/// for one that appears meanwhile. A key that is hit again and again counts as taps, too.
/// </summary>
public sealed class QuickTapGuard
{
    /// <summary>
    /// The most seconds from one quick tap to the next. A player who has seen that nothing happened takes longer.
    /// </summary>
    const double MaxTapInterval = 0.3;
    const double DoubleClickTime = 0.35;

    /// <summary>Seconds until a player has noticed a new object, and until he has read what a button does.</summary>
    public const double ObjectNoticeDelay = 0.25, ButtonReadingDelay = 0.5;

    /// <summary>
    /// A player who goes on tapping this many seconds after a new object has appeared means that object.
    /// </summary>
    public const double QuickTapNoticeDelay = 1;

    /// <summary>Seconds after which the player no longer waits for the effect of the last tap.</summary>
    const double PatienceDuration = 5;

    SceneObject? m_clickedObject, m_objectAtTapPlace;
    Vector2 m_tapPlace;
    Vector2? m_ignoredTapPlace;
    double m_lastTapTime = double.MinValue, m_objectAppearedTime = double.MinValue;

    /// <summary>The place of the last tap; null once a new object there can't surprise the player any more.</summary>
    public Vector2? LastTapPlace => Time.RealNow < m_lastTapTime + PatienceDuration ? m_tapPlace : null;

    /// <param name="thing">What lies in the spot now.</param>
    public void NoteObjectAtTapPlace(SceneObject? thing)
    {
        if (thing != m_objectAtTapPlace) (m_objectAtTapPlace, m_objectAppearedTime) = (thing, Time.RealNow);
    }

    /// <summary>Notes a tap that did nothing.</summary>
    public void NoteTapTime() => m_lastTapTime = Time.RealNow;

    /// <returns>Whether this is the second click of a double click.</returns>
    public bool NoteClick(SceneObject? thing, Vector2 position)
    {
        bool isDoubleClick = thing == m_clickedObject && Time.RealNow < m_lastTapTime + DoubleClickTime;
        m_clickedObject = m_objectAtTapPlace = thing;
        m_objectAppearedTime = double.MinValue; // long before the tap
        m_tapPlace = position;
        m_ignoredTapPlace = null;
        NoteTapTime();
        return isDoubleClick;
    }

    /// <summary>
    /// Notes a tap that did nothing, because the game accepted no touches just then. One such tap may only have come
    /// too early. A second one at the same place counts as a click, because the player is tapping quickly.
    /// </summary>
    /// <inheritdoc cref="HasReplacedTappedObject"/>
    public void NoteIgnoredTap(Vector2 position, float tolerance)
    {
        bool isPlaceOfLastClick = Vector2.Distance(position, m_tapPlace) <= tolerance;
        if (isPlaceOfLastClick) return;
        bool isSecondIgnoredTap = m_ignoredTapPlace is { } ignoredTapPlace
            && Vector2.Distance(position, ignoredTapPlace) <= tolerance;
        if (isSecondIgnoredTap) NoteClick(thing: null, position);
        else m_ignoredTapPlace = position;
    }

    /// <summary>Forgets the last tap, as the player has turned to something else.</summary>
    public void ForgetLastTap() => m_lastTapTime = double.MinValue;

    /// <summary>Whether a tap on the object is meant for another object that lay in its place before.</summary>
    /// <param name="tolerance">How far from the last tap a finger still counts as at the same place.</param>
    /// <param name="minSeconds">After so many seconds the player has noticed the new object.</param>
    public bool HasReplacedTappedObject(
        SceneObject? thing, Vector2 position, float tolerance, double minSeconds = ObjectNoticeDelay)
    {
        if (thing == m_clickedObject || LastTapPlace is not { } lastTapPlace) return false;
        bool isSamePlace = Vector2.Distance(position, lastTapPlace) <= tolerance;
        bool isTappingQuickly = Time.RealNow < m_lastTapTime + MaxTapInterval;
        double noticeDelay = isTappingQuickly ? QuickTapNoticeDelay : minSeconds;
        return isSamePlace && Time.RealNow < m_objectAppearedTime + noticeDelay;
    }
}
