using Quorel.Server;
using ClockLook = (double PassedHours, double ErrorHours, double ZoneHours, double ServedHours);

namespace Quorel.Tests.Server;

public sealed class ServerClockTests
{
    const double Day = 24, Year = 365 * Day;

    /// <summary>
    /// A player comes at 18 o'clock and looks at the time again and again, each time after a restart: the hours since
    /// the last look, how many hours the computer's clock is wrong, its zone, and the hours that have passed in the
    /// served world since the first evening.
    /// </summary>
    public static TheoryData<string, ClockLook[]> Days => new()
    {
        { "the computer slept", [(10, 0, 1, 10), (Day, 0, 1, 10 + Day)] },
        { "summer time begins and ends", [(Day, 0, 2, Day + 1), (0.5, 0, 1, Day + 1.5), (Day, 0, 1, 2 * Day + 0.5)] },
        { "a flight to the east and home",
            [(12, 0, 9, 20), (Day, 0, 9, 20 + Day), (12, 0, 1, 2 * Day), (Day, 0, 1, 3 * Day)] },
        { "a flight to the west", [(8, 0, -8, 8), (2, 0, -8, 10), (14, 0, -8, 15)] },
        { "a few seconds too fast", [(1, 0, 1, 1), (0, -0.01, 1, 1), (1, 0, 1, 2)] },
        { "an empty battery, until the network tells the time",
            [(1, 0, 1, 1), (Day - 0.5, -60 * Day, 1, Day + 0.5), (0.1, 0, 1, Day + 0.6)] },
        { "an empty battery for half an hour",
            [(1, 0, 1, 1), (0.5, -60 * Day, 1, 1.5), (0.5, 0, 1, 2), (Day, 0, 1, Day + 2)] },
        { "a wrong date and hour for half an hour",
            [(1, 0, 1, 1), (0.5, -60 * Day - 5, 1, 20.5), (0.5, 0, 1, 21), (Day, 0, 1, Day + 2)] },
        { "an empty battery for three evenings",
            [(2, 0, 1, 2), (Day - 1, -60 * Day, 1, Day + 1), (Day, -60 * Day, 1, 2 * Day + 1),
                (Day, -60 * Day, 1, 3 * Day + 1), (Day, 0, 1, 4 * Day + 1)] },
        { "a year ahead for an evening",
            [(1, Year, 1, Year + 1), (2, Year, 1, Year + 3),
                (Day - 3, 0, 1, Year + Day), (Day, 0, 1, Year + 2 * Day)] },
        { "a year ahead until it is noticed",
            [(1, Year, 1, Year + 1), (0.5, 0, 1, Year + 1.5), (Day, 0, 1, Year + Day + 1.5)] },
        { "ten years away", [(10 * Year, 0, 1, 10 * Year)] },
    };

    [Theory]
    [MemberData(nameof(Days))]
    public void Time_goes_on_and_never_back_whatever_the_computers_clock_says(string description, ClockLook[] looks)
    {
        var computer = new FakeComputerClock();
        var start = new DateTime(2019, 12, 1, 18, 0, 0);
        var clock = new ServerClock(start, computer);
        foreach (var (passedHours, errorHours, zoneHours, servedHours) in looks)
        {
            var livedBefore = clock.UnskippedNow;
            computer.PassHours(passedHours);
            computer.ClockError = TimeSpan.FromHours(errorHours);
            computer.ZoneHours = zoneHours;
            clock = new(clock.CurrentState, computer);
            double shownHours = (clock.Now - start).TotalHours;
            Assert.True(Math.Abs(shownHours - servedHours) < 0.001,
                $"{description}: {shownHours} hours, not {servedHours}");
            double livedHours = (clock.UnskippedNow - livedBefore).TotalHours;
            Assert.True(livedHours > passedHours - 0.001,
                $"{description}: stamina grew for {livedHours} of {passedHours} hours");
        }
    }
}
