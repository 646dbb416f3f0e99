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
    const double Pause = 0.3;
    const double DoubleClickTime = 0.35;

    /// <summary>Seconds until a player has noticed a new object, and until he has read what a button does.</summary>
    public const double Glance = 0.25, Reading = 0.5;

    /// <summary>Seconds after which quick taps that go on are meant for the new object.</summary>
    public const double Insistence = 1;

    /// <summary>Seconds after which the player no longer waits for the effect of the last tap.</summary>
    const double Patience = 5;

    SceneObject? m_clicked, m_there;
    Vector2 m_spot;
    Vector2? m_missed;
    double m_last = double.MinValue, m_came = double.MinValue;

    /// <summary>The place of the last tap; null once a new object there can't surprise the player any more.</summary>
    public Vector2? Spot => Time.Real < m_last + Patience ? m_spot : null;

    /// <param name="thing">What lies in the spot now.</param>
    public void Watch(SceneObject? thing)
    {
        if (thing != m_there) (m_there, m_came) = (thing, Time.Real);
    }

    /// <summary>Notes a tap that did nothing.</summary>
    public void Beat() => m_last = Time.Real;

    /// <returns>Whether this is the second click of a double click.</returns>
    public bool Click(SceneObject? thing, Vector2 place)
    {
        bool isSecond = thing == m_clicked && Time.Real < m_last + DoubleClickTime;
        (m_clicked, m_there, m_spot, m_came, m_missed) = (thing, thing, place, double.MinValue, null);
        Beat();
        return isSecond;
    }

    /// <summary>
    /// Notes a tap while nothing could be touched. The first one may only have come too early for its object; another
    /// one in the same spot counts as quick tapping.
    /// </summary>
    /// <inheritdoc cref="IsNew"/>
    public void Miss(Vector2 place, float way)
    {
        if (Vector2.Distance(place, m_spot) <= way) return;
        if (m_missed is { } missed && Vector2.Distance(place, missed) <= way) Click(null, place);
        else m_missed = place;
    }

    /// <summary>Forgets the last tap, as the player has turned to something else.</summary>
    public void Forget() => m_last = double.MinValue;

    /// <summary>Whether a tap on the object is meant for what lay there before.</summary>
    /// <param name="way">How far from the last tap a finger still counts as in the same spot.</param>
    /// <param name="least">Seconds that the new thing must have been there.</param>
    public bool IsNew(SceneObject? thing, Vector2 place, float way, double least = Glance) => thing != m_clicked
        && Spot is { } spot && Vector2.Distance(place, spot) <= way
        && Time.Real < m_came + (Time.Real < m_last + Pause ? Insistence : least);
}
