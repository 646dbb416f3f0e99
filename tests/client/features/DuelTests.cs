using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Features.Duel;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class DuelTests
{
    [Theory]
    [InlineData(899, ResultType.Lose, 0, 0)]
    [InlineData(900, ResultType.Win, 0, 0)]
    [InlineData(1500, ResultType.Win, 2, 1 / 3f)]
    [InlineData(2699, ResultType.Win, 3, 1799 / 1800f)]
    [InlineData(2700, ResultType.GreatWin, 3, 1)]
    [InlineData(90_000, ResultType.GreatWin, 3, 1)]
    public void Points_decide(long points, ResultType result, int stars, float beyond)
    {
        var score = new DuelScore(points, 900, 2700, [1080, 1440, 1980]);
        Assert.Equal((result, stars), (score.Result, score.Lit));
        Assert.Equal(beyond, score.Beyond, 0.0001f);
        Assert.Equal(result == ResultType.Lose ? ResultType.Win : ResultType.Lose, score.RivalResult);
    }

    /// <summary>Watched, hurried or skipped: everybody stands on the bridge as they should, and it has brought the same.</summary>
    [Theory]
    [InlineData(900u, "Won", false)]
    [InlineData(900u, "Won", true)]
    [InlineData(900_000u, "Lost", true)]
    public void A_duel_is_paid_once(uint need, string ending, bool skips)
    {
        using var game = TestGame.SignIn("stage");
        game.Server.Change(visit => visit.User.u_program_etude![0].need_clear_point = need);
        game.Call(Net.Requests.SysRequestInfo.Basic);
        int duel = SysUser.Instance.u_program_etude![0].etude_id;
        long before = SysUser.GetEventPoint(301);
        game.Open(ScreenType.Acting_Digest_Top, ("program_id", 301), ("etude_id", duel));
        game.Tap("#Items/0");
        game.Tap("#BtnStart");
        game.Reach(ScreenType.Acting_Etude_Game);
        if (skips) game.Tap("#Skip");
        game.Until(() => game.Sees("Claps to spend"));
        var scene = AppSceneEtudeMain.Instance!;
        Assert.Equal(ending == "Won", scene.Score.Result != ResultType.Lose);
        long after = SysUser.GetEventPoint(301);
        Assert.True(after > before);
        game.Until(() => IsOver() || game.Sees("OK"));
        while (!IsOver())
        {
            game.Tap("OK");
            game.Until(() => !game.Sees("OK"));
            game.Until(() => IsOver() || game.Sees("OK"));
        }
        game.Tap("#TouchScreen");
        game.Reach(ScreenType.Acting_Main);
        Assert.Equal(after, SysUser.GetEventPoint(301));
    }

    static bool IsOver() => Scene.Current.Root.FirstNamed("TouchScreen") is { ActiveInScene: true };
}
