namespace Quorel.Engine.Devices;

/// <summary>Measures real time while it runs; while a film is taken, the film's time.</summary>
public sealed class Watch
{
    double m_before, m_since;

    public bool IsRunning { get; private set; }
    public double Seconds => m_before + (IsRunning ? Time.Real - m_since : 0);

    public void Start()
    {
        if (IsRunning) return;
        (IsRunning, m_since) = (true, Time.Real);
    }

    public void Stop()
    {
        m_before = Seconds;
        IsRunning = false;
    }
}
