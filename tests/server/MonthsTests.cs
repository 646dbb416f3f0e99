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
        const int round = 35, rounds = 3;
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        // At this rank the friend list has room for nearly all neighbours.
        server.Change(static visit => visit.GainExp(100_000));
        var sizes = new int[rounds];
        for (int day = 0; day < round * rounds; day++, server.Clock.Now += TimeSpan.FromDays(1))
        {
            int size = (await stranger.Send(Calls.InfoBasic.Path, [])).Length;
            sizes[day / round] = Math.Max(sizes[day / round], size);
            await stranger.Get(Calls.MypageMypage);
            if ((await stranger.Get(Calls.InfoFriend, new() { all_flag = 1 })).guest_list is [var guest, ..])
                await stranger.Ask(Calls.FriendRequest, new() { target_player_id = guest.player_id });
            server.Change(visit =>
            {
                // After a round of the calendar its events begin from nothing.
                if (day > 0 && day % round == 0)
                    Assert.DoesNotContain(visit.User.u_event!, static own => own.event_point > 0);
                foreach (var deed in Enum.GetValues<Deed>()) visit.Did(deed, 10);
                var running = visit.House.Season(visit.Now).m_event!.Where(static one => one.event_ed_flag == 0)
                    .ToList();
                foreach (var one in running) visit.GainEventPoints(one, 500);
                Assert.True(running.Count > 0, $"Nothing is on on day {day}");
                // Neighbours answer within days, unless the player has no room for another friend.
                if (visit.Friends(Visit.IsFriend).Count() < visit.FriendsAtMost)
                    Assert.DoesNotContain(visit.Friends(Visit.Asked),
                        note => visit.Now - ServerDate.Read(note.date!) > TimeSpan.FromDays(8));
            });
            Assert.DoesNotContain((await stranger.Get(Calls.BoxList)).u_box!,
                present => present.limit_date is { } end && ServerDate.Read(end) < server.Clock.Now.AddMinutes(-1));
        }
        Assert.True(sizes[^1] < 1.05 * sizes[1], string.Join(' ', sizes));
    }
}
