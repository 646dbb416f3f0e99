namespace Quorel.Server;

/// <summary>
/// The time in the game, without a zone. It stays as far from this computer's local time as it was at the beginning: in
/// another zone, in summer, and after the computer has slept. It never goes back by itself, and a computer's clock that
/// is wrong for a while neither stops it nor makes a day come twice.
/// </summary>
public sealed class ServerClock
{
    /// <summary>What has to be known to go on after a restart.</summary>
    /// <param name="FirstTimeAhead">How far the game's time was ahead of the computer's local time at the
    /// beginning.</param>
    /// <param name="TimeAhead">How far the game's time is ahead now: the same, or some whole days more.</param>
    /// <param name="GameTime">The latest time of the game that was read.</param>
    /// <param name="ComputerTime">The computer's UTC at that moment.</param>
    /// <param name="UptimeTicks">How long the computer had been on at that moment, in its own unit.</param>
    /// <param name="SkippedTime">The time that has passed but was left out, because the local time went back.</param>
    public readonly record struct State(TimeSpan FirstTimeAhead, TimeSpan TimeAhead, DateTime GameTime,
        DateTime ComputerTime, long UptimeTicks, TimeSpan SkippedTime);

    static readonly TimeSpan s_day = TimeSpan.FromDays(1);

    /// <summary>How long the player is taken to have been away when the computer was off meanwhile.</summary>
    static readonly TimeSpan s_assumedTimeAway = TimeSpan.FromHours(8);

    static readonly TimeSpan s_clockTolerance = TimeSpan.FromMinutes(10);

    /// <summary>The greatest difference between two time zones.</summary>
    static readonly TimeSpan s_maxZoneDifference = TimeSpan.FromHours(26);

    /// <summary>
    /// How far the game's time may be ahead of its right value to return there after the computer's clock was wrong.
    /// </summary>
    static readonly TimeSpan s_maxReturn = TimeSpan.FromDays(3);

    readonly Lock m_lock = new();
    readonly TimeProvider m_computerClock;
    State m_state;

    public ServerClock(DateTime start, TimeProvider computerClock)
    {
        m_computerClock = computerClock;
        Now = start;
    }

    public ServerClock(State state, TimeProvider computerClock) => (m_state, m_computerClock) = (state, computerClock);

    public State CurrentState { get { lock (m_lock) return m_state; } }

    public DateTime Now
    {
        get
        {
            lock (m_lock) return (m_state = ComputeState()).GameTime;
        }
        set
        {
            lock (m_lock)
            {
                var timeAhead = value - m_computerClock.GetLocalNow().DateTime;
                m_state = new(timeAhead, timeAhead, value, m_computerClock.GetUtcNow().UtcDateTime,
                    m_computerClock.GetTimestamp(), m_state.SkippedTime);
            }
        }
    }

    /// <summary>
    /// The game's time with every hour that has passed, also those that <see cref="Now"/> leaves out because the local
    /// time went back. LP and SP grow back by it.
    /// </summary>
    public DateTime NowWithSkippedTime
    {
        get
        {
            lock (m_lock)
            {
                m_state = ComputeState();
                return m_state.GameTime + m_state.SkippedTime;
            }
        }
    }

    State ComputeState()
    {
        var (firstTimeAhead, timeAhead, lastGameTime, lastComputerTime, lastUptimeTicks, skippedTime) = m_state;
        var utc = m_computerClock.GetUtcNow();
        var uptimeTicks = m_computerClock.GetTimestamp();
        var utcNow = utc.UtcDateTime;
        // A computer that slept may have been taken to another time zone.
        if (utcNow - lastComputerTime > s_clockTolerance) TimeZoneInfo.ClearCachedData();
        var localTime = utcNow + m_computerClock.LocalTimeZone.GetUtcOffset(utc);
        var oldTimeAhead = timeAhead;
        bool computerStayedOn = uptimeTicks >= lastUptimeTicks;
        var timeBehindLastGameTime = lastGameTime - (localTime + timeAhead);
        bool isFarAhead = timeAhead - firstTimeAhead > s_maxReturn;
        bool canReturnToFirstTimeAhead = lastGameTime - (localTime + firstTimeAhead) < s_maxReturn;
        if (localTime + firstTimeAhead >= lastGameTime) timeAhead = firstTimeAhead;
        else if (timeBehindLastGameTime >= s_day)
        {
            // The computer's clock was ahead, or is behind now. How long the player was away is known only while the
            // computer stays on.
            var absence = computerStayedOn ? m_computerClock.GetElapsedTime(lastUptimeTicks, uptimeTicks)
                : s_assumedTimeAway;
            timeAhead += s_day * Math.Ceiling((timeBehindLastGameTime + absence - s_clockTolerance) / s_day);
            skippedTime += s_day;
        }
        // The computer's clock was wrong and is right again: the days between never passed.
        else if (isFarAhead && canReturnToFirstTimeAhead) timeAhead = firstTimeAhead;
        var gameTime = localTime + timeAhead;
        TimeSpan passedTime;
        if (timeAhead == oldTimeAhead) passedTime = utcNow - lastComputerTime;
        else if (computerStayedOn) passedTime = m_computerClock.GetElapsedTime(lastUptimeTicks, uptimeTicks);
        else passedTime = TimeSpan.Zero;
        if (passedTime < TimeSpan.Zero) passedTime = TimeSpan.Zero;
        // The local time went back, as after a journey west. The game's time goes on until the local one has caught up.
        if (gameTime < lastGameTime) gameTime = lastGameTime + passedTime;
        var missingTime = lastGameTime + passedTime - gameTime;
        bool isZoneChange = missingTime > TimeSpan.Zero && missingTime <= s_maxZoneDifference;
        if (isZoneChange) skippedTime += missingTime;
        return new(firstTimeAhead, timeAhead, gameTime, utcNow, uptimeTicks, skippedTime);
    }
}
