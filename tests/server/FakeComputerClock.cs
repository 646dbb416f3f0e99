namespace Quorel.Tests.Server;

/// <summary>The clock of a computer in a test, which can be wrong and stand in any time zone.</summary>
sealed class FakeComputerClock : TimeProvider
{
    const double NightHours = 8;
    DateTimeOffset m_rightTime = new(2026, 6, 1, 17, 0, 0, TimeSpan.Zero);
    DateTimeOffset m_switchOnTime = new(2026, 6, 1, 16, 0, 0, TimeSpan.Zero);

    /// <summary>How far the clock is from the right time.</summary>
    public TimeSpan ClockError { get; set; }

    /// <summary>The computer's time zone, in hours from UTC.</summary>
    public double ZoneHours { get; set; } = 1;

    /// <summary>Lets time pass. During a whole night the computer is switched off.</summary>
    public void PassHours(double hours)
    {
        m_rightTime += TimeSpan.FromHours(hours);
        bool wasSwitchedOff = hours >= NightHours;
        if (wasSwitchedOff) m_switchOnTime = m_rightTime;
    }

    public override DateTimeOffset GetUtcNow() => m_rightTime + ClockError;
    public override long GetTimestamp() => (m_rightTime - m_switchOnTime).Ticks;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override TimeZoneInfo LocalTimeZone =>
        TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(ZoneHours), "here", "here");
}
