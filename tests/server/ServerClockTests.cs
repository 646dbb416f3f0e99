/*
 * Checks what time ServerClock shows when the program is started again and again while the
 * computer's clock is right, wrong or set to another zone. Each row of Days is a chain of readings
 * built by AfterFurtherHours, and the test plays them in order, since each begins where the last
 * one ended. For a reading it lets the fake computer clock run on, sets its error and zone, and
 * makes a new ServerClock from the state of the former one. Two times are then checked: Now
 * against the hours in the row, and NowWithSkippedTime against the hours that have really passed.
 */
using Quorel.Server;
using ClockReading = (double PassedHours, double ErrorHours, double ZoneHours, double ServedHours);

namespace Quorel.Tests.Server;

/// <summary>
/// The served time follows the local time but doesn't go back. To the east, 12 hours and 8 zones
/// make 20. To the west, 8 hours and 9 zones back would make -1, so the clock simply runs on to 8;
/// later it lets the local time catch up, and after 24 real hours it shows 24 - 9 = 15. When the
/// date is wrong by months, the days aren't followed but the hour is: 1.5 - 5 hours falls on the
/// next day, at 20.5.
/// </summary>
public sealed class ServerClockTests
{
    /// <summary>
    /// All times in the rows are in hours, so a year is 8760 of them. Leap days aren't counted,
    /// which does no harm as the same number is used for what passes and what is expected.
    /// </summary>
    const double Day = 24, Year = 365 * Day;

    /// <summary>
    /// A player comes at 18 o'clock and looks at the time again and again, each time after a restart: the hours since
    /// the last look, how many hours the computer's clock is wrong, its zone, and the hours that have passed in the
    /// served world since the first evening.
    /// </summary>
    public static TheoryData<string, ClockReading[]> Days => new()
    {
        { "the computer slept", [
            AfterFurtherHours(10, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 10),
            AfterFurtherHours(Day, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 10 + Day),
        ] },
        { "summer time begins and ends", [
            AfterFurtherHours(Day, clockError: 0, timeZone: 2, hoursSinceFirstEvening: Day + 1),
            AfterFurtherHours(0.5, clockError: 0, timeZone: 1, hoursSinceFirstEvening: Day + 1.5),
            AfterFurtherHours(Day, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 2 * Day + 0.5),
        ] },
        { "a flight to the east and home", [
            AfterFurtherHours(12, clockError: 0, timeZone: 9, hoursSinceFirstEvening: 20),
            AfterFurtherHours(Day, clockError: 0, timeZone: 9, hoursSinceFirstEvening: 20 + Day),
            AfterFurtherHours(12, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 2 * Day),
            AfterFurtherHours(Day, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 3 * Day),
        ] },
        { "a flight to the west", [
            AfterFurtherHours(8, clockError: 0, timeZone: -8, hoursSinceFirstEvening: 8),
            AfterFurtherHours(2, clockError: 0, timeZone: -8, hoursSinceFirstEvening: 10),
            AfterFurtherHours(14, clockError: 0, timeZone: -8, hoursSinceFirstEvening: 15),
        ] },
        { "a few seconds too fast", [
            AfterFurtherHours(1, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 1),
            AfterFurtherHours(0, clockError: -0.01, timeZone: 1, hoursSinceFirstEvening: 1),
            AfterFurtherHours(1, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 2),
        ] },
        { "an empty battery, until the network tells the time", [
            AfterFurtherHours(1, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 1),
            AfterFurtherHours(Day - 0.5, clockError: -60 * Day, timeZone: 1, hoursSinceFirstEvening: Day + 0.5),
            AfterFurtherHours(0.1, clockError: 0, timeZone: 1, hoursSinceFirstEvening: Day + 0.6),
        ] },
        { "an empty battery for half an hour", [
            AfterFurtherHours(1, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 1),
            AfterFurtherHours(0.5, clockError: -60 * Day, timeZone: 1, hoursSinceFirstEvening: 1.5),
            AfterFurtherHours(0.5, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 2),
            AfterFurtherHours(Day, clockError: 0, timeZone: 1, hoursSinceFirstEvening: Day + 2),
        ] },
        { "a wrong date and hour for half an hour", [
            AfterFurtherHours(1, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 1),
            AfterFurtherHours(0.5, clockError: -60 * Day - 5, timeZone: 1, hoursSinceFirstEvening: 20.5),
            AfterFurtherHours(0.5, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 21),
            AfterFurtherHours(Day, clockError: 0, timeZone: 1, hoursSinceFirstEvening: Day + 2),
        ] },
        { "an empty battery for three evenings", [
            AfterFurtherHours(2, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 2),
            AfterFurtherHours(Day - 1, clockError: -60 * Day, timeZone: 1, hoursSinceFirstEvening: Day + 1),
            AfterFurtherHours(Day, clockError: -60 * Day, timeZone: 1, hoursSinceFirstEvening: 2 * Day + 1),
            AfterFurtherHours(Day, clockError: -60 * Day, timeZone: 1, hoursSinceFirstEvening: 3 * Day + 1),
            AfterFurtherHours(Day, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 4 * Day + 1),
        ] },
        { "a year ahead for an evening", [
            AfterFurtherHours(1, clockError: Year, timeZone: 1, hoursSinceFirstEvening: Year + 1),
            AfterFurtherHours(2, clockError: Year, timeZone: 1, hoursSinceFirstEvening: Year + 3),
            AfterFurtherHours(Day - 3, clockError: 0, timeZone: 1, hoursSinceFirstEvening: Year + Day),
            AfterFurtherHours(Day, clockError: 0, timeZone: 1, hoursSinceFirstEvening: Year + 2 * Day),
        ] },
        { "a year ahead until it is noticed", [
            AfterFurtherHours(1, clockError: Year, timeZone: 1, hoursSinceFirstEvening: Year + 1),
            AfterFurtherHours(0.5, clockError: 0, timeZone: 1, hoursSinceFirstEvening: Year + 1.5),
            AfterFurtherHours(Day, clockError: 0, timeZone: 1, hoursSinceFirstEvening: Year + Day + 1.5),
        ] },
        { "ten years away", [
            AfterFurtherHours(10 * Year, clockError: 0, timeZone: 1, hoursSinceFirstEvening: 10 * Year),
        ] },
    };

    /// <summary>
    /// The tuple is filled by position, so the order here must be that of ClockReading. The first
    /// number is counted from the reading before and the last from the first evening. Error and
    /// zone are the settings at that moment and aren't added to earlier ones: an error of 0 puts
    /// the clock right again.
    /// </summary>
    static ClockReading AfterFurtherHours(
        double passedHours, double clockError, double timeZone, double hoursSinceFirstEvening) =>
        (passedHours, clockError, timeZone, hoursSinceFirstEvening);

    [Theory]
    [MemberData(nameof(Days))]
    public void Time_goes_on_and_never_back_whatever_the_computers_clock_says(
        string description, ClockReading[] readings)
    {
        // One computer clock serves the whole chain, as the computer goes on while the server is
        // restarted.
        var computerClock = new FakeComputerClock();
        var start = new DateTime(2019, 12, 1, 18, 0, 0);
        var clock = new ServerClock(start, computerClock);
        foreach (var (passedHours, errorHours, zoneHours, expectedGameHours) in readings)
        {
            // Has to be read before the computer's clock moves on, or the hours of this reading
            // would be missing from the difference below.
            var timeBefore = clock.NowWithSkippedTime;
            computerClock.PassHours(passedHours);
            computerClock.ClockError = TimeSpan.FromHours(errorHours);
            computerClock.ZoneHours = zoneHours;
            // This is the restart: the new clock is given the state of the former one and the
            // computer's clock with its new error and zone, which is why these are set first.
            clock = new(clock.CurrentState, computerClock);
            double gameHours = (clock.Now - start).TotalHours;
            // A thousandth of an hour, 3.6 seconds, is allowed for rounding.
            Assert.True(Math.Abs(gameHours - expectedGameHours) < 0.001,
                $"{description}: the clock shows {gameHours} hours, not {expectedGameHours}");
            double countedHours = (clock.NowWithSkippedTime - timeBefore).TotalHours;
            // Stamina must not lose hours that Now leaves out. In the last reading of the flight
            // to the west Now goes on from 10 to 15, but 14 hours have passed and must be counted.
            // More than that is allowed, as when the clock jumps a year ahead.
            Assert.True(countedHours > passedHours - 0.001,
                $"{description}: stamina grew for {countedHours} of {passedHours} hours");
        }
    }
}
