namespace Quorel.Engine.Touching;

/// <summary>
/// Whoever taps on and on in one spot hasn't seen what comes under his finger meanwhile: his taps are meant for what
/// lay there before.
/// </summary>
sealed class TapRhythm
{
    /// <summary>Seconds between two taps of somebody in a hurry. Nobody reads a question in less.</summary>
    const double Pause = 0.5;
    const double DoubleClickTime = 0.35;

    /// <summary>Whoever goes on for so many seconds on what is new there means it.</summary>
    const double Insistence = 2;

    SceneObject? m_clicked, m_new;
    Vector2 m_spot;
    double m_last = double.MinValue, m_met;

    /// <summary>A tap now may belong to the last one.</summary>
    public bool GoesOn => Time.Real < m_last + Pause;

    public void Beat() => m_last = Time.Real;

    /// <returns>It's the second click of two.</returns>
    public bool Click(SceneObject thing, Vector2 place)
    {
        bool isSecond = thing == m_clicked && Time.Real < m_last + DoubleClickTime;
        (m_clicked, m_new, m_spot) = (thing, null, place);
        Beat();
        return isSecond;
    }

    /// <param name="way">How far a finger may have moved that stays in its spot.</param>
    public bool IsNew(SceneObject? thing, Vector2 place, float way) =>
        GoesOn && thing != m_clicked && Vector2.Distance(place, m_spot) <= way;

    /// <param name="thing">What is new under the finger.</param>
    public bool Insists(SceneObject? thing)
    {
        if (thing != m_new) (m_new, m_met) = (thing, Time.Real);
        return thing != null && Time.Real >= m_met + Insistence;
    }
}
