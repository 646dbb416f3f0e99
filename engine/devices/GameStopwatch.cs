namespace Quorel.Engine.Devices;

/// <summary>Measures real time while it runs, or the film's time while a film is made of the game.</summary>
public sealed class GameStopwatch
{
    double m_secondsBeforeLastStart, m_startTime;

    public bool IsRunning { get; private set; }
    public double Seconds => m_secondsBeforeLastStart + (IsRunning ? Time.RealNow - m_startTime : 0);

    public void Start()
    {
        if (IsRunning) return;
        IsRunning = true;
        m_startTime = Time.RealNow;
    }

    public void Stop()
    {
        m_secondsBeforeLastStart = Seconds;
        IsRunning = false;
    }
}
