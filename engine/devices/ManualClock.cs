namespace Quorel.Engine.Devices;

/// <summary>A clock that moves only when told to.</summary>
public sealed class ManualClock(DateTimeOffset? start = null) : IClock
{
    readonly DateTimeOffset m_start = start ?? new(2019, 12, 1, 9, 0, 0, TimeSpan.FromHours(9));

    double m_sleptSeconds;

    public double Seconds { get; private set; }
    public DateTimeOffset Now => m_start.AddSeconds(Seconds + m_sleptSeconds);
    public void Step(double seconds) => Seconds += seconds;

    /// <summary>Moves the date, but not the game's time, as when the computer sleeps or its clock is set.</summary>
    public void Sleep(double seconds) => m_sleptSeconds += seconds;
}
