namespace Quorel.Server;

/// <summary>
/// The time of the served world, without a zone. It stays as far from this computer's local time as it was at the
/// beginning: in another zone, in summer, and after the computer has slept. It never goes back by itself, and a
/// computer's clock that is wrong for a while neither stops it nor makes a day come twice.
/// </summary>
public sealed class ServerClock
{
    /// <summary>What has to be known to go on after a restart.</summary>
    /// <param name="First">How far the served time was ahead of the computer's local time at the beginning.</param>
    /// <param name="Ahead">How far the served time is ahead now: the same, or some whole days more.</param>
    /// <param name="Served">The latest served time that was read.</param>
    /// <param name="Seen">The computer's UTC at that moment.</param>
    /// <param name="Ran">How long the computer had been on at that moment, in its own unit.</param>
    /// <param name="Skipped">The time that passed but was never served, because the local time went back.</param>
    public readonly record struct State(TimeSpan First, TimeSpan Ahead, DateTime Served, DateTime Seen, long Ran,
        TimeSpan Skipped);

    static readonly TimeSpan s_day = TimeSpan.FromDays(1), s_night = TimeSpan.FromHours(8),
        s_nap = TimeSpan.FromMinutes(10);

    /// <summary>The greatest difference between two time zones.</summary>
    static readonly TimeSpan s_longestFlight = TimeSpan.FromHours(26);

    /// <summary>How near the served time must be to where it should be, to return there after a fault.</summary>
    static readonly TimeSpan s_near = TimeSpan.FromDays(3);

    readonly Lock m_lock = new();
    readonly TimeProvider m_computer;
    State m_state;

    public ServerClock(DateTime start, TimeProvider computer)
    {
        m_computer = computer;
        Now = start;
    }

    public ServerClock(State state, TimeProvider computer) => (m_state, m_computer) = (state, computer);

    public State Kept { get { lock (m_lock) return m_state; } }

    public DateTime Now
    {
        get
        {
            lock (m_lock) return (m_state = Look()).Served;
        }
        set
        {
            lock (m_lock)
            {
                var ahead = value - m_computer.GetLocalNow().DateTime;
                m_state = new(ahead, ahead, value, m_computer.GetUtcNow().UtcDateTime, m_computer.GetTimestamp(),
                    m_state.Skipped);
            }
        }
    }

    /// <summary>
    /// The served time with every hour that has passed, also those that <see cref="Now"/> leaves out because the local
    /// time went back. LP and SP grow back by it.
    /// </summary>
    public DateTime Lived
    {
        get
        {
            lock (m_lock)
            {
                m_state = Look();
                return m_state.Served + m_state.Skipped;
            }
        }
    }

    State Look()
    {
        var (first, ahead, served, before, on, skipped) = m_state;
        var (utc, ran) = (m_computer.GetUtcNow(), m_computer.GetTimestamp());
        var seen = utc.UtcDateTime;
        // A computer that slept may have been taken to another time zone.
        if (seen - before > s_nap) TimeZoneInfo.ClearCachedData();
        var local = seen + m_computer.LocalTimeZone.GetUtcOffset(utc);
        var known = ahead;
        if (local + first >= served) ahead = first;
        else if (served - local - ahead >= s_day)
        {
            // The computer's clock was ahead, or is behind now. How long the player was away is known only while the
            // computer stays on.
            var least = served + (ran >= on ? m_computer.GetElapsedTime(on, ran) : s_night);
            ahead += s_day * Math.Ceiling((least - local - ahead - s_nap) / s_day);
            skipped += s_day;
        }
        // The computer's clock was wrong and is right again: the days between never passed.
        else if (ahead - first > s_near && served - local - first < s_near) ahead = first;
        var now = local + ahead;
        var passed = ahead == known ? seen - before
            : ran >= on ? m_computer.GetElapsedTime(on, ran) : TimeSpan.Zero;
        if (passed < TimeSpan.Zero) passed = TimeSpan.Zero;
        // The local time went back, as after a journey west. The served time goes on until the local one has caught up.
        if (now < served) now = served + passed;
        var missing = served + passed - now;
        if (missing > TimeSpan.Zero && missing <= s_longestFlight) skipped += missing;
        return new(first, ahead, now, seen, ran, skipped);
    }
}
