using Comm.Core.Api;
using Quorel.Benchmarks.Weeks;
using Quorel.Server;

namespace Quorel.Tests.Server;

[TestCaseOrderer("Quorel.Tests.CaseSharing", "Quorel.Tests")]
public sealed class PartialPlayTests
{
    const int Days = 42, MinutesPerDay = 6;

    /// <summary>
    /// The hour at which the player comes each day. Events end at 20:00, so he is never in the middle of something
    /// then.
    /// </summary>
    const double ArrivalHour = 20.5;

    static readonly string[] s_expectedCalls =
    [
        Calls.StoryMain.Path, Calls.LessonStart.Path, Calls.PerformanceStart.Path, Calls.WorkStart.Path,
        Calls.ScoutPlay.Path, Calls.CardSelftraining.Path, Calls.CardBloom.Path, Calls.ExchangeChange.Path,
        Calls.BoxGet.Path, Calls.FriendGood.Path, Calls.TaskDaily.Path,
    ];

    public static IEnumerable<object[]> Lives =>
        from part in Enum.GetValues<GamePart>()
        from doesOnlyThisPart in (bool[])[false, true]
        select (object[])[part, doesOnlyThisPart];

    /// <summary>
    /// For six weeks the player leaves out one part of the game, or all other parts. Then he has time for everything.
    /// </summary>
    [Theory, MemberData(nameof(Lives))]
    public async Task Whatever_somebody_leaves_out_the_rest_stays_open(GamePart part, bool doesOnlyThisPart)
    {
        await using var server = await GameServer.Start(new()
        {
            ContentFolder = TestServer.Content, Seed = 1, ComputerClock = new FakeComputerClock()
        });
        GamePart[] skippedParts =
            doesOnlyThisPart ? [.. Enum.GetValues<GamePart>().Where(otherPart => otherPart != part)] : [part];
        using var keeper =
            new Keeper(server, new("", [ArrivalHour], MinutesPerDay, SkippedParts: [.. skippedParts]));
        keeper.SimulateDays(Days);
        bool skipsPlays = part == GamePart.Plays && !doesOnlyThisPart;
        Assert.Empty(keeper.CatchUpOn(skipsPlays ? [.. s_expectedCalls, Calls.TheaterStart.Path] : s_expectedCalls));
    }
}
