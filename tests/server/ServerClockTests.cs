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
            After(10, error: 0, zone: 1, served: 10),
            After(Day, error: 0, zone: 1, served: 10 + Day),
        ] },
        { "summer time begins and ends", [
            After(Day, error: 0, zone: 2, served: Day + 1),
            After(0.5, error: 0, zone: 1, served: Day + 1.5),
            After(Day, error: 0, zone: 1, served: 2 * Day + 0.5),
        ] },
        { "a flight to the east and home", [
            After(12, error: 0, zone: 9, served: 20),
            After(Day, error: 0, zone: 9, served: 20 + Day),
            After(12, error: 0, zone: 1, served: 2 * Day),
            After(Day, error: 0, zone: 1, served: 3 * Day),
        ] },
        { "a flight to the west", [
            After(8, error: 0, zone: -8, served: 8),
            After(2, error: 0, zone: -8, served: 10),
            After(14, error: 0, zone: -8, served: 15),
        ] },
        { "a few seconds too fast", [
            After(1, error: 0, zone: 1, served: 1),
            After(0, error: -0.01, zone: 1, served: 1),
            After(1, error: 0, zone: 1, served: 2),
        ] },
        { "an empty battery, until the network tells the time", [
            After(1, error: 0, zone: 1, served: 1),
            After(Day - 0.5, error: -60 * Day, zone: 1, served: Day + 0.5),
            After(0.1, error: 0, zone: 1, served: Day + 0.6),
        ] },
        { "an empty battery for half an hour", [
            After(1, error: 0, zone: 1, served: 1),
            After(0.5, error: -60 * Day, zone: 1, served: 1.5),
            After(0.5, error: 0, zone: 1, served: 2),
            After(Day, error: 0, zone: 1, served: Day + 2),
        ] },
        { "a wrong date and hour for half an hour", [
            After(1, error: 0, zone: 1, served: 1),
            After(0.5, error: -60 * Day - 5, zone: 1, served: 20.5),
            After(0.5, error: 0, zone: 1, served: 21),
            After(Day, error: 0, zone: 1, served: Day + 2),
        ] },
        { "an empty battery for three evenings", [
            After(2, error: 0, zone: 1, served: 2),
            After(Day - 1, error: -60 * Day, zone: 1, served: Day + 1),
            After(Day, error: -60 * Day, zone: 1, served: 2 * Day + 1),
            After(Day, error: -60 * Day, zone: 1, served: 3 * Day + 1),
            After(Day, error: 0, zone: 1, served: 4 * Day + 1),
        ] },
        { "a year ahead for an evening", [
            After(1, error: Year, zone: 1, served: Year + 1),
            After(2, error: Year, zone: 1, served: Year + 3),
            After(Day - 3, error: 0, zone: 1, served: Year + Day),
            After(Day, error: 0, zone: 1, served: Year + 2 * Day),
        ] },
        { "a year ahead until it is noticed", [
            After(1, error: Year, zone: 1, served: Year + 1),
            After(0.5, error: 0, zone: 1, served: Year + 1.5),
            After(Day, error: 0, zone: 1, served: Year + Day + 1.5),
        ] },
        { "ten years away", [
            After(10 * Year, error: 0, zone: 1, served: 10 * Year),
        ] },
    };

    static ClockReading After(double hours, double error, double zone, double served) => (hours, error, zone, served);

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
