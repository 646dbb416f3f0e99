namespace Quorel.Tests.Server;

/// <summary>The clock of a computer in a test, which can be wrong and stand in any time zone.</summary>
sealed class Computer : TimeProvider
{
    const double Night = 8;
    DateTimeOffset m_right = new(2026, 6, 1, 17, 0, 0, TimeSpan.Zero), m_on = new(2026, 6, 1, 16, 0, 0, TimeSpan.Zero);

    /// <summary>How far the clock is from the right time.</summary>
    public TimeSpan Wrong { get; set; }

    /// <summary>The computer's time zone, in hours from UTC.</summary>
    public double Zone { get; set; } = 1;

    /// <summary>Lets time pass. During a whole night the computer is switched off.</summary>
    public void Pass(double hours)
    {
        m_right += TimeSpan.FromHours(hours);
        if (hours >= Night) m_on = m_right;
    }

    public override DateTimeOffset GetUtcNow() => m_right + Wrong;
    public override long GetTimestamp() => (m_right - m_on).Ticks;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override TimeZoneInfo LocalTimeZone =>
        TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(Zone), "here", "here");
}
