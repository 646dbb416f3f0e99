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
        foreach (var (serverTime, secondsPassed, shownSecond) in new (string?, double, int)[]
        {
            ("2019-05-01 12:34:10", 0.9, 10), (null, 0.1, 11), ("2019-05-01 12:34:10", 1, 12), ("no date", 1, 13),
            ("2019/05/01 12:34:20", 2, 22),
            (null, -3600, 20), (null, 3605, 27),
        })
        {
            if (serverTime != null) user.SaveServerTime(serverTime);
            clock.Step(secondsPassed);
            Assert.Equal(new(2019, 5, 1, 12, 34, shownSecond), AppUser.Date);
        }
        Assert.True(Sys.IsOverDate("2019-05-01 12:34:26") && Sys.IsOverDate(""));
        Assert.False(Sys.IsOverDate("2019-05-01 12:34:27"));
    }
}
