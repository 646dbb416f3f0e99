using Quorel.Server;
using ClockReading = (double PassedHours, double ErrorHours, double ZoneHours, double ServedHours);

namespace Quorel.Tests.Server;

public sealed class ServerClockTests
{
    const double Day = 24, Year = 365 * Day;

    /// <summary>
    /// A player comes at 18 o'clock and looks at the time again and again, each time after a restart: the hours since
    /// the last look, how many hours the computer's clock is wrong, its zone, and the hours that have passed in the
    /// served world since the first evening.
    /// </summary>
    public static TheoryData<string, ClockReading[]> Days => new()
    {
        { "the computer slept", [
            AfterHours(10, clockError: 0, timeZone: 1, expectedGameHours: 10),
            AfterHours(Day, clockError: 0, timeZone: 1, expectedGameHours: 10 + Day),
        ] },
        { "summer time begins and ends", [
            AfterHours(Day, clockError: 0, timeZone: 2, expectedGameHours: Day + 1),
            AfterHours(0.5, clockError: 0, timeZone: 1, expectedGameHours: Day + 1.5),
            AfterHours(Day, clockError: 0, timeZone: 1, expectedGameHours: 2 * Day + 0.5),
        ] },
        { "a flight to the east and home", [
            AfterHours(12, clockError: 0, timeZone: 9, expectedGameHours: 20),
            AfterHours(Day, clockError: 0, timeZone: 9, expectedGameHours: 20 + Day),
            AfterHours(12, clockError: 0, timeZone: 1, expectedGameHours: 2 * Day),
            AfterHours(Day, clockError: 0, timeZone: 1, expectedGameHours: 3 * Day),
        ] },
        { "a flight to the west", [
            AfterHours(8, clockError: 0, timeZone: -8, expectedGameHours: 8),
            AfterHours(2, clockError: 0, timeZone: -8, expectedGameHours: 10),
            AfterHours(14, clockError: 0, timeZone: -8, expectedGameHours: 15),
        ] },
        { "a few seconds too fast", [
            AfterHours(1, clockError: 0, timeZone: 1, expectedGameHours: 1),
            AfterHours(0, clockError: -0.01, timeZone: 1, expectedGameHours: 1),
            AfterHours(1, clockError: 0, timeZone: 1, expectedGameHours: 2),
        ] },
        { "an empty battery, until the network tells the time", [
            AfterHours(1, clockError: 0, timeZone: 1, expectedGameHours: 1),
            AfterHours(Day - 0.5, clockError: -60 * Day, timeZone: 1, expectedGameHours: Day + 0.5),
            AfterHours(0.1, clockError: 0, timeZone: 1, expectedGameHours: Day + 0.6),
        ] },
        { "an empty battery for half an hour", [
            AfterHours(1, clockError: 0, timeZone: 1, expectedGameHours: 1),
            AfterHours(0.5, clockError: -60 * Day, timeZone: 1, expectedGameHours: 1.5),
            AfterHours(0.5, clockError: 0, timeZone: 1, expectedGameHours: 2),
            AfterHours(Day, clockError: 0, timeZone: 1, expectedGameHours: Day + 2),
        ] },
        { "a wrong date and hour for half an hour", [
            AfterHours(1, clockError: 0, timeZone: 1, expectedGameHours: 1),
            AfterHours(0.5, clockError: -60 * Day - 5, timeZone: 1, expectedGameHours: 20.5),
            AfterHours(0.5, clockError: 0, timeZone: 1, expectedGameHours: 21),
            AfterHours(Day, clockError: 0, timeZone: 1, expectedGameHours: Day + 2),
        ] },
        { "an empty battery for three evenings", [
            AfterHours(2, clockError: 0, timeZone: 1, expectedGameHours: 2),
            AfterHours(Day - 1, clockError: -60 * Day, timeZone: 1, expectedGameHours: Day + 1),
            AfterHours(Day, clockError: -60 * Day, timeZone: 1, expectedGameHours: 2 * Day + 1),
            AfterHours(Day, clockError: -60 * Day, timeZone: 1, expectedGameHours: 3 * Day + 1),
            AfterHours(Day, clockError: 0, timeZone: 1, expectedGameHours: 4 * Day + 1),
        ] },
        { "a year ahead for an evening", [
            AfterHours(1, clockError: Year, timeZone: 1, expectedGameHours: Year + 1),
            AfterHours(2, clockError: Year, timeZone: 1, expectedGameHours: Year + 3),
            AfterHours(Day - 3, clockError: 0, timeZone: 1, expectedGameHours: Year + Day),
            AfterHours(Day, clockError: 0, timeZone: 1, expectedGameHours: Year + 2 * Day),
        ] },
        { "a year ahead until it is noticed", [
            AfterHours(1, clockError: Year, timeZone: 1, expectedGameHours: Year + 1),
            AfterHours(0.5, clockError: 0, timeZone: 1, expectedGameHours: Year + 1.5),
            AfterHours(Day, clockError: 0, timeZone: 1, expectedGameHours: Year + Day + 1.5),
        ] },
        { "ten years away", [
            AfterHours(10 * Year, clockError: 0, timeZone: 1, expectedGameHours: 10 * Year),
        ] },
    };

    static ClockReading AfterHours(double passedHours, double clockError, double timeZone, double expectedGameHours) =>
        (passedHours, clockError, timeZone, expectedGameHours);

    [Theory]
    [MemberData(nameof(Days))]
    public void Time_goes_on_and_never_back_whatever_the_computers_clock_says(
        string description, ClockReading[] readings)
    {
        var computerClock = new FakeComputerClock();
        var start = new DateTime(2019, 12, 1, 18, 0, 0);
        var clock = new ServerClock(start, computerClock);
        foreach (var (passedHours, errorHours, zoneHours, expectedGameHours) in readings)
        {
            var timeBefore = clock.NowWithSkippedTime;
            computerClock.PassHours(passedHours);
            computerClock.ClockError = TimeSpan.FromHours(errorHours);
            computerClock.ZoneHours = zoneHours;
            clock = new(clock.CurrentState, computerClock);
            double gameHours = (clock.Now - start).TotalHours;
            Assert.True(Math.Abs(gameHours - expectedGameHours) < 0.001,
                $"{description}: the clock shows {gameHours} hours, not {expectedGameHours}");
            double countedHours = (clock.NowWithSkippedTime - timeBefore).TotalHours;
            Assert.True(countedHours > passedHours - 0.001,
                $"{description}: stamina grew for {countedHours} of {passedHours} hours");
        }
    }
}
