namespace Quorel.Engine.Devices;

/// <summary>A clock that moves only when told to.</summary>
public sealed class HandClock(DateTimeOffset? start = null) : IClock
{
    readonly DateTimeOffset m_start = start ?? new(2019, 12, 1, 9, 0, 0, TimeSpan.FromHours(9));

    public double Seconds { get; private set; }
    public DateTimeOffset Now => m_start.AddSeconds(Seconds);
    public void Step(double seconds) => Seconds += seconds;
}
