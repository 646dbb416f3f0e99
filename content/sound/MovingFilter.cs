namespace Quorel.Content.Sound;

/// <summary>
/// Splits a sound at a frequency, which may move while the sound runs through: a "state variable filter".
/// </summary>
struct MovingFilter
{
    double m_frequencyFactor, m_bandwidthFactor, m_lowState, m_bandState;

    /// <param name="width">The width of the band around the frequency, relative to it.</param>
    public void Tune(double hz, double width, int sampleRate)
    {
        m_frequencyFactor = Math.Tan(Math.PI * hz / sampleRate);
        m_bandwidthFactor = 1 / (1 + m_frequencyFactor * (m_frequencyFactor + width));
    }

    /// <summary>Returns what a sample adds to the sound below the frequency, and to the band around it.</summary>
    public (double Low, double Band) Split(double sample)
    {
        double highPart = sample - m_lowState;
        double bandPart = m_bandwidthFactor * m_bandState + m_frequencyFactor * m_bandwidthFactor * highPart;
        double lowPart = m_lowState + m_frequencyFactor * m_bandwidthFactor * m_bandState
            + m_frequencyFactor * m_frequencyFactor * m_bandwidthFactor * highPart;
        (m_bandState, m_lowState) = (2 * bandPart - m_bandState, 2 * lowPart - m_lowState);
        return (lowPart, bandPart);
    }
}
