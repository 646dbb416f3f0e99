namespace Quorel.Engine.Devices;

/// <summary>Measures the time of the scene's clock while it runs.</summary>
public sealed class Watch
{
    double m_before, m_since;

    public bool IsRunning { get; private set; }
    public double Seconds => m_before + (IsRunning ? Scene.Current.Clock.Seconds - m_since : 0);

    public void Start()
    {
        if (IsRunning) return;
        (IsRunning, m_since) = (true, Scene.Current.Clock.Seconds);
    }

    public void Stop()
    {
        m_before = Seconds;
        IsRunning = false;
    }
}
