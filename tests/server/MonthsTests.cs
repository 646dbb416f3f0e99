using Comm.Core.Api;
using Quorel.Rules;
using Quorel.Server;
using Quorel.Server.Visits;

namespace Quorel.Tests.Server;

public sealed class MonthsTests
{
    /// <summary>
    /// For three rounds of the calendar a player does a lot, never fetches a present and asks a neighbour for
    /// friendship each day.
    /// </summary>
    [Fact]
    public async Task Month_after_month_there_is_something_on_and_nothing_grows_or_waits_for_ever()
    {
        const int daysPerRound = 35, roundCount = 3;
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // At this rank the friend list has room for nearly all neighbours.
        server.ChangePlayer(static visit => visit.GainExp(100_000));
        var maxAnswerSizes = new int[roundCount];
        for (int day = 0; day < daysPerRound * roundCount; day++, server.Clock.Now += TimeSpan.FromDays(1))
        {
            int size = (await client.Send(Calls.InfoBasic.Path, [])).Length;
            int round = day / daysPerRound;
            maxAnswerSizes[round] = Math.Max(maxAnswerSizes[round], size);
            await client.Get(Calls.MypageMypage);
            if ((await client.Get(Calls.InfoFriend, new() { all_flag = 1 })).guest_list is [var guest, ..])
                await client.Ask(Calls.FriendRequest, new() { target_player_id = guest.player_id });
            server.ChangePlayer(visit =>
            {
                // After a round of the calendar its events begin from nothing.
                if (day > 0 && day % daysPerRound == 0)
                    Assert.DoesNotContain(visit.User.u_event!, static row => row.event_point > 0);
                foreach (var deed in Enum.GetValues<Deed>()) visit.CountDeed(deed, times: 10);
                var runningEvents = visit.World.TablesAt(visit.Now).m_event!
                    .Where(static eventRow => eventRow.event_ed_flag == 0).ToList();
                foreach (var eventRow in runningEvents) visit.GainEventPoints(eventRow, points: 500);
                Assert.True(runningEvents.Count > 0, $"Nothing is on on day {day}");
                // Neighbours answer within days, unless the player has no room for another friend.
                if (visit.FriendNotes(Visit.StateFriend).Count() < visit.MaxFriends)
                    Assert.DoesNotContain(visit.FriendNotes(Visit.StateRequestSent),
                        note => visit.Now - ServerDate.Read(note.date!) > TimeSpan.FromDays(8));
            });
            Assert.DoesNotContain((await client.Get(Calls.BoxList)).u_box!,
                present => present.limit_date is { } end && ServerDate.Read(end) < server.Clock.Now.AddMinutes(-1));
        }
        const double allowedGrowth = 1.05;
        Assert.True(maxAnswerSizes[^1] < allowedGrowth * maxAnswerSizes[1], string.Join(' ', maxAnswerSizes));
    }
}
