/*
 * Checks that AppUser.Date starts from the device's clock, then follows the last accepted server
 * time plus the seconds that the device has counted since, using a ManualClock that moves only
 * when told to.
 */
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Core;

[Collection("scene")]
public sealed class ClockTests
{
    [Fact]
    public void The_game_has_the_servers_time_and_counts_on_by_itself()
    {
        var clock = new ManualClock(new(2020, 2, 1, 0, 0, 0, TimeSpan.Zero));
        using var scene = new Scene(clock, new SilentPainter(), new ManualTouches());
        var user = new SceneObject("User").Add<AppUser>();
        Assert.Equal(new(2020, 2, 1), AppUser.Date);

        // The server's time, the seconds that then pass on the device, and the second that the game's clock shows.
        foreach (var (serverTime, secondsPassed, shownSecond) in
            new (string? ServerTime, double SecondsPassed, int ShownSecond)[]
        {
            ("2019-05-01 12:34:10", SecondsPassed: 0.9, ShownSecond: 10),
            (ServerTime: null, SecondsPassed: 0.1, ShownSecond: 11),
            ("2019-05-01 12:34:10", SecondsPassed: 1, ShownSecond: 12),
            ("no date", SecondsPassed: 1, ShownSecond: 13),
            ("2019/05/01 12:34:20", SecondsPassed: 2, ShownSecond: 22),
            (ServerTime: null, SecondsPassed: -3600, ShownSecond: 20),
            (ServerTime: null, SecondsPassed: 3605, ShownSecond: 27),
        })
        {
            // Repeating the same server time doesn't restart the count (11 + 1 = 12), and
            // unreadable text is ignored. If the device's clock goes back, the count stops at
            // zero: 2 - 3600 shows 20, and 3605 more make 7, so 27.
            if (serverTime != null) user.SaveServerTime(serverTime);
            clock.Step(secondsPassed);
            Assert.Equal(new(2019, 5, 1, 12, 34, shownSecond), AppUser.Date);
        }
        // The clock stands at 27, and a date is over only once it is earlier than that.
        Assert.True(Sys.IsOverDate("2019-05-01 12:34:26") && Sys.IsOverDate(""));
        Assert.False(Sys.IsOverDate("2019-05-01 12:34:27"));
    }
}
