using Quorel.Data;
using Quorel.Net.Requests;
using Quorel.Server.Visits;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class MissionTests
{
    [Fact]
    public void Done_missions_stand_first_and_all_are_received_at_once()
    {
        using var game = TestGame.SignIn();
        game.Server.Change(visit =>
        {
            visit.User.scene_tutorial_id = long.MaxValue; // all help is read
            visit.User.u_task_daily = [];
            visit.Did(Deed.Lessons);
            visit.Did(Deed.Shows);
        });
        game.Call(SysRequestInfo.Basic);
        game.Call(SysRequestMypage.Mypage);
        game.Open(ScreenType.Mypage_Mission_Daily);
        int presents = SysUser.Instance.u_mypage_announce!.box_count;
        game.Until(() => game.Sees("Mission done"));
        game.Picture("/tmp/rw/m0.png");
        game.Tap("Close");
        game.Until(() => !game.Sees("Mission done"));
        game.Picture("/tmp/rw/m1.png");
        Assert.True(game.Sees("Done 2 / 4"));
        game.Tap("Receive All");
        game.Until(() => game.Sees("Received"));
        for (int i = 0; i < 30; i++) game.Frame();
        game.Picture("/tmp/rw/m2.png");
        game.Tap("Close");
        game.Until(() => !game.Sees("Received"));
        Assert.Equal(presents + 3, SysUser.Instance.u_mypage_announce!.box_count);
        game.Tap("Details");
        game.Until(() => game.Sees("About this mission"));
        for (int i = 0; i < 30; i++) game.Frame();
        game.Picture("/tmp/rw/m3.png");
        game.Tap("Close");
        game.Until(() => !game.Sees("About this mission"));
        game.Tap("Limited");
        for (int i = 0; i < 60; i++) game.Frame();
        game.Picture("/tmp/rw/m4.png");
    }
}
