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
            AfterHours(10, clockError: 0, timeZone: 1, servedHours: 10),
            AfterHours(Day, clockError: 0, timeZone: 1, servedHours: 10 + Day),
        ] },
        { "summer time begins and ends", [
            AfterHours(Day, clockError: 0, timeZone: 2, servedHours: Day + 1),
            AfterHours(0.5, clockError: 0, timeZone: 1, servedHours: Day + 1.5),
            AfterHours(Day, clockError: 0, timeZone: 1, servedHours: 2 * Day + 0.5),
        ] },
        { "a flight to the east and home", [
            AfterHours(12, clockError: 0, timeZone: 9, servedHours: 20),
            AfterHours(Day, clockError: 0, timeZone: 9, servedHours: 20 + Day),
            AfterHours(12, clockError: 0, timeZone: 1, servedHours: 2 * Day),
            AfterHours(Day, clockError: 0, timeZone: 1, servedHours: 3 * Day),
        ] },
        { "a flight to the west", [
            AfterHours(8, clockError: 0, timeZone: -8, servedHours: 8),
            AfterHours(2, clockError: 0, timeZone: -8, servedHours: 10),
            AfterHours(14, clockError: 0, timeZone: -8, servedHours: 15),
        ] },
        { "a few seconds too fast", [
            AfterHours(1, clockError: 0, timeZone: 1, servedHours: 1),
            AfterHours(0, clockError: -0.01, timeZone: 1, servedHours: 1),
            AfterHours(1, clockError: 0, timeZone: 1, servedHours: 2),
        ] },
        { "an empty battery, until the network tells the time", [
            AfterHours(1, clockError: 0, timeZone: 1, servedHours: 1),
            AfterHours(Day - 0.5, clockError: -60 * Day, timeZone: 1, servedHours: Day + 0.5),
            AfterHours(0.1, clockError: 0, timeZone: 1, servedHours: Day + 0.6),
        ] },
        { "an empty battery for half an hour", [
            AfterHours(1, clockError: 0, timeZone: 1, servedHours: 1),
            AfterHours(0.5, clockError: -60 * Day, timeZone: 1, servedHours: 1.5),
            AfterHours(0.5, clockError: 0, timeZone: 1, servedHours: 2),
            AfterHours(Day, clockError: 0, timeZone: 1, servedHours: Day + 2),
        ] },
        { "a wrong date and hour for half an hour", [
            AfterHours(1, clockError: 0, timeZone: 1, servedHours: 1),
            AfterHours(0.5, clockError: -60 * Day - 5, timeZone: 1, servedHours: 20.5),
            AfterHours(0.5, clockError: 0, timeZone: 1, servedHours: 21),
            AfterHours(Day, clockError: 0, timeZone: 1, servedHours: Day + 2),
        ] },
        { "an empty battery for three evenings", [
            AfterHours(2, clockError: 0, timeZone: 1, servedHours: 2),
            AfterHours(Day - 1, clockError: -60 * Day, timeZone: 1, servedHours: Day + 1),
            AfterHours(Day, clockError: -60 * Day, timeZone: 1, servedHours: 2 * Day + 1),
            AfterHours(Day, clockError: -60 * Day, timeZone: 1, servedHours: 3 * Day + 1),
            AfterHours(Day, clockError: 0, timeZone: 1, servedHours: 4 * Day + 1),
        ] },
        { "a year ahead for an evening", [
            AfterHours(1, clockError: Year, timeZone: 1, servedHours: Year + 1),
            AfterHours(2, clockError: Year, timeZone: 1, servedHours: Year + 3),
            AfterHours(Day - 3, clockError: 0, timeZone: 1, servedHours: Year + Day),
            AfterHours(Day, clockError: 0, timeZone: 1, servedHours: Year + 2 * Day),
        ] },
        { "a year ahead until it is noticed", [
            AfterHours(1, clockError: Year, timeZone: 1, servedHours: Year + 1),
            AfterHours(0.5, clockError: 0, timeZone: 1, servedHours: Year + 1.5),
            AfterHours(Day, clockError: 0, timeZone: 1, servedHours: Year + Day + 1.5),
        ] },
        { "ten years away", [
            AfterHours(10 * Year, clockError: 0, timeZone: 1, servedHours: 10 * Year),
        ] },
    };

    static ClockReading AfterHours(double passedHours, double clockError, double timeZone, double servedHours) =>
        (passedHours, clockError, timeZone, servedHours);

    [Theory]
    [MemberData(nameof(Days))]
    public void Time_goes_on_and_never_back_whatever_the_computers_clock_says(
        string description, ClockReading[] readings)
    {
        var computer = new FakeComputerClock();
        var start = new DateTime(2019, 12, 1, 18, 0, 0);
        var clock = new ServerClock(start, computer);
        foreach (var (passedHours, errorHours, zoneHours, servedHours) in readings)
        {
            var livedBefore = clock.UnskippedNow;
            computer.PassHours(passedHours);
            computer.ClockError = TimeSpan.FromHours(errorHours);
            computer.ZoneHours = zoneHours;
            clock = new(clock.CurrentState, computer);
            double shownHours = (clock.Now - start).TotalHours;
            Assert.True(Math.Abs(shownHours - servedHours) < 0.001,
                $"{description}: the clock shows {shownHours} hours, not {servedHours}");
            double livedHours = (clock.UnskippedNow - livedBefore).TotalHours;
            Assert.True(livedHours > passedHours - 0.001,
                $"{description}: stamina grew for {livedHours} of {passedHours} hours");
        }
    }
}
