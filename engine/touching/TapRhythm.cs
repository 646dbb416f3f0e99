namespace Quorel.Engine.Touching;

/// <summary>
/// Whoever taps on and on in one spot hasn't seen what comes there meanwhile: his taps are meant for what lay there
/// before. A key that is hit again and again is such a finger, too.
/// </summary>
public sealed class TapRhythm
{
    /// <summary>
    /// Seconds from tap to tap of somebody who taps on and on. Whoever sees that nothing has happened takes longer.
    /// </summary>
    const double Pause = 0.3;
    const double DoubleClickTime = 0.35;

    /// <summary>Seconds in which nobody answers what is new to him, or has read what a new button does.</summary>
    public const double Glance = 0.25, Reading = 0.5;

    /// <summary>Whoever goes on for so many seconds on what is new there means it.</summary>
    public const double Insistence = 1;

    /// <summary>After so many nobody waits any more for what his last tap does.</summary>
    const double Patience = 5;

    SceneObject? m_clicked, m_there;
    Vector2 m_spot;
    Vector2? m_missed;
    double m_last = double.MinValue, m_came = double.MinValue;

    /// <summary>Where the last tap was, as long as what comes there may surprise.</summary>
    public Vector2? Spot => Time.Real < m_last + Patience ? m_spot : null;

    /// <param name="thing">What lies in the spot now.</param>
    public void Watch(SceneObject? thing)
    {
        if (thing != m_there) (m_there, m_came) = (thing, Time.Real);
    }

    /// <summary>A tap that did nothing.</summary>
    public void Beat() => m_last = Time.Real;

    /// <returns>It's the second click of two.</returns>
    public bool Click(SceneObject? thing, Vector2 place)
    {
        bool isSecond = thing == m_clicked && Time.Real < m_last + DoubleClickTime;
        (m_clicked, m_there, m_spot, m_came, m_missed) = (thing, thing, place, double.MinValue, null);
        Beat();
        return isSecond;
    }

    /// <summary>
    /// A tap while nothing could be touched. One may come too early for what was aimed at; with the next one somebody
    /// taps on.
    /// </summary>
    /// <inheritdoc cref="IsNew"/>
    public void Miss(Vector2 place, float way)
    {
        if (Vector2.Distance(place, m_spot) <= way) return;
        if (m_missed is { } missed && Vector2.Distance(place, missed) <= way) Click(null, place);
        else m_missed = place;
    }

    /// <summary>The hand has turned to something else.</summary>
    public void Forget() => m_last = double.MinValue;

    /// <summary>A tap on this is meant for what lay there before.</summary>
    /// <param name="way">How far a finger may have moved that stays in its spot.</param>
    /// <param name="least">Seconds that the new thing must have been there.</param>
    public bool IsNew(SceneObject? thing, Vector2 place, float way, double least = Glance) => thing != m_clicked
        && Spot is { } spot && Vector2.Distance(place, spot) <= way
        && Time.Real < m_came + (Time.Real < m_last + Pause ? Insistence : least);
}
