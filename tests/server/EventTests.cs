using Comm.Api;
using Comm.Core.Api;

namespace Quorel.Tests.Server;

/// <summary>What an event does by itself: others gain points, and its end comes once.</summary>
public sealed class EventTests
{
    const int Ices = 102;

    [Fact]
    public async Task Others_play_through_the_day_and_places_are_won_and_lost()
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        var places = new List<uint>();
        Dictionary<uint, long> before = [];
        bool overtaken = false;
        foreach (int hour in (int[])[3, 5, 10, 15, 19, 21, 23])
        {
            server.Clock.Now = new(2019, 12, 3, hour, 30, 0);
            await stranger.Get(Calls.InfoBasic);
            server.Change(visit => visit.GainEventPoints(visit.House.Master.m_event!.First(one => one.event_id == Ices), 250));
            Dictionary<uint, long> now = [];
            for (uint page = 1; page <= 3; page++)
                foreach (var row in (await stranger.Get(Calls.MypageEventranking, new() { event_id = Ices, page_no = page })).ranking_list!) now[row.player_id] = row.event_point;
            Assert.All(before, one => Assert.InRange(now[one.Key] - one.Value, 0, 3_000));
            Assert.Equal(hour == 5, before.Count > 0 && now.Count(one => before.GetValueOrDefault(one.Key) != one.Value) == 1); // at night only the player is awake
            overtaken |= before.Count > 0 && !before.OrderByDescending(one => one.Value).Select(one => one.Key).SequenceEqual(now.OrderByDescending(one => one.Value).Select(one => one.Key).Where(before.ContainsKey));
            before = now;
            places.Add((await stranger.Get(Calls.MypageEventmypage, new() { event_id = Ices })).self_ranking!.Value);
        }
        Assert.True(overtaken);
        Assert.Contains(places.Zip(places.Skip(1)), pair => pair.Second < pair.First);
    }

    [Fact]
    public async Task An_event_that_ends_while_the_player_is_there_gives_its_reward_once()
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        server.Clock.Now = new(2019, 12, 8, 19, 50, 0);
        await stranger.Get(Calls.InfoBasic);
        string? until = null;
        server.Change(visit =>
        {
            visit.User.u_program_performance = [];
            visit.OpenShow(Ices);
            until = visit.User.u_program_performance![0].performance_limited_date;
        });
        Assert.Equal("2019-12-08 20:00:00", until);

        server.Clock.Now = new(2019, 12, 8, 20, 5, 0);
        for (int visit = 0; visit < 3; visit++) await stranger.Get(Calls.MypageMypage);
        await stranger.Get(Calls.InfoBasic);
        server.Change(visit => Assert.Single(visit.User.u_box!.Select(present => present.message!).Where(message => message.StartsWith("For place")).Distinct()));
    }
}
