namespace Quorel.Content.Sound;

/// <summary>Splits a sound at a frequency, which may move while the sound runs through.</summary>
struct MovingFilter
{
    double m_turn, m_damping, m_lowState, m_bandState;

    /// <param name="width">The width of the band around the frequency, relative to it.</param>
    public void Tune(double hz, double width, int rate)
    {
        m_turn = Math.Tan(Math.PI * hz / rate);
        m_damping = 1 / (1 + m_turn * (m_turn + width));
    }

    /// <summary>Returns what a sample adds to the sound below the frequency, and to the band around it.</summary>
    public (double Low, double Band) Split(double sample)
    {
        double high = sample - m_lowState;
        double band = m_damping * m_bandState + m_turn * m_damping * high;
        double low = m_lowState + m_turn * m_damping * m_bandState + m_turn * m_turn * m_damping * high;
        (m_bandState, m_lowState) = (2 * band - m_bandState, 2 * low - m_lowState);
        return (low, band);
    }
}
