using Comm.Api;
using Comm.Core.Api;

namespace Quorel.Tests.Server;

public sealed class ScoutTests
{
    [Fact]
    public async Task A_draw_is_paid_once_and_hands_out_what_it_says()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        var before = (await stranger.Get(Calls.InfoBasic)).user!;
        var draw = new Comm.Core.Api.Scout.Play.Request.Main { scout_id = 2, consume_type = 3 };

        // the connection broke, and the client asks again
        var first = await stranger.Ask(Calls.ScoutPlay, draw, id: 77);
        var again = await stranger.Ask(Calls.ScoutPlay, draw, id: 77);
        var cards = first.body!.scout!.item_event_info!;
        Assert.Equal(cards.Select(card => card.option_id), again.body!.scout!.item_event_info!.Select(card => card.option_id));
        Assert.Equal(10, cards.Length);
        Assert.All(cards, card => Assert.Equal((20, 1), (card.type, card.num)));
        var saved = first.body.item_save_info!;
        Assert.Equal((before.u_status!.diamond_free - 50, before.u_card!.Length + 10), (saved.u_status!.diamond_free, saved.u_card!.Length));
        Assert.Equal((int)enStatusCode.NotEnoughItem, (await stranger.Ask(Calls.ScoutPlay, draw)).status_code);
        Assert.Equal(10, (await stranger.Get(Calls.ScoutHistory)).u_scout_history!.Length);
    }

    [Fact]
    public async Task The_odds_are_those_of_the_list()
    {
        await using var server = await TestServer.Start("full");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(visit => visit.Status.card_max = 100_000);
        var rarities = new List<int>();
        for (int i = 0; i < 100; i++)
            rarities.AddRange((await stranger.Get(Calls.ScoutPlay, new() { scout_id = 2, consume_type = 3 })).scout!.item_event_info!.SkipLast(1).Select(card => server.House.Card(card.option_id!.Value)!.rarity));
        Assert.InRange(rarities.Count(rarity => rarity == 1), 400, 500);
        Assert.InRange(rarities.Count(rarity => rarity == 4), 5, 35);
    }

    /// <summary>Closed for the day, for good, or for that card.</summary>
    [Fact]
    public async Task Some_draws_come_once()
    {
        await using var server = await TestServer.Start("fresh");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        server.Change(visit =>
        {
            visit.Status.diamond_purchase = 100;
            visit.Receive(102, 1, 38, out _);
        });
        async Task<int> Play(int scout, int way) => (await stranger.Ask(Calls.ScoutPlay, new() { scout_id = scout, consume_type = way })).status_code;
        int[] today = [await Play(2, 1), await Play(2, 1), await Play(4, 1), await Play(4, 1), await Play(5, 5), await Play(5, 5)];
        Assert.Equal([200, 472, 200, 472, 200, 472], today);

        // the paid draw came with a medal for a card of one's choice
        var chosen = await stranger.Get(Calls.ScoutChange, new() { scout_id = 4, card_id = 22, item_id = 12 });
        Assert.Equal(22, chosen.scout!.item_event_info!.Single().option_id);
        Assert.Equal((int)enStatusCode.Closed, await Play(4, 1));
        var revival = new Comm.Core.Api.Scout.Change.Request.Main { scout_id = 8, card_id = 91, item_id = 38 };
        Assert.Equal(200, (await stranger.Ask(Calls.ScoutChange, revival)).status_code);
        Assert.Equal((int)enStatusCode.Used, (await stranger.Ask(Calls.ScoutChange, revival)).status_code);

        server.Clock.Now += TimeSpan.FromDays(1);
        await stranger.Get(Calls.InfoBasic);
        int[] tomorrow = [await Play(2, 1), await Play(5, 5), await Play(13, 4)];
        Assert.Equal([200, 200, (int)enStatusCode.Closed], tomorrow);
    }
}
