/*
 * Checks what can be done with cards: making them grow, selling them, putting them away and
 * placing them in line-ups. Most tests send requests as a client to a server of their own with the
 * "fresh" profile, whose cards have the fixed numbers used here; one calls the growth rules
 * directly. ChangePlayer prepares what a player couldn't have yet, after EnterGame and before the
 * request that needs it. Get is used where the answer's content matters, Ask where the status
 * does.
 */
using Comm.Api;
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Rules;

namespace Quorel.Tests.Server;

public sealed class CardTests
{
    /// <summary>Whether cards are put into the waiting room or taken out.</summary>
    const int PutAway = 1, TakeOut = 2;

    [Fact]
    public async Task A_card_grows_blooms_and_is_trained()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        const int materialCard = 411, handMirror = 18;
        // The numbers are given out when the cards are added, so they are carried out of the
        // callback for the requests below.
        long twinCard = 0;
        long otherCard = 0;
        server.ChangePlayer(visit =>
        {
            // Switched off before the cards are added, since locked cards can't be used up.
            visit.User.u_option!.auto_card_lock_bit = 0;
            twinCard = visit.AddCard(visit.World.Card(1)!).card_no;
            otherCard = visit.AddCard(visit.World.Card(4)!).card_no;
            visit.TryReceive((int)ItemType.Card, count: 3, materialCard);
            // One training costs both mirrors, so the second attempt further down finds none.
            visit.TryReceive((int)ItemType.TrainingItem, count: 2, handMirror);
        });

        // Three material cards bring 50 each, and a card of four stars 250. That makes 400, or half as much again.
        var growth = await client.Get(Calls.CardSelftraining,
            new()
            {
                base_card_no = 1, material_card_list = [otherCard],
                material_card_material_list = [new() { card_id = materialCard, num = 3 }]
            });
        var savedData = growth.item_save_info!;
        var card = savedData.u_card!.First(row => row.card_no == 1);
        Assert.Equal(growth.great_success_flag == 1 ? 600u : 400u, card.card_exp);
        // Whatever was used up must be gone: the single card from the list, and the pile of three
        // as a whole row, not as a row with zero.
        Assert.DoesNotContain(savedData.u_card!, row => row.card_no == otherCard);
        Assert.Empty(savedData.u_card_material!);
        Assert.Equal((2, 127), (card.star_level, card.star_exp)); // 10 x 10 for the strongest first, then 3 x 9

        // The twin is the same card as the one that blooms and is used up for it. The blooming
        // card keeps its number 1, while its card_id goes from 1 to 2.
        var bloomData = (await client.Get(Calls.CardBloom,
            new() { base_card_no = 1, material_card_no = twinCard })).item_save_info!;
        Assert.Equal(2, bloomData.u_card!.First(row => row.card_no == 1).card_id);
        Assert.Equal([(1, 1), (2, 1), (3, 2)],
            bloomData.u_card_album!.Take(3).Select(row => (row.card_id, row.get_type)));

        var trainingData = (await client.Get(Calls.CardSpecialtraining, new() { card_no = 1 })).item_save_info!;
        Assert.Equal(1, trainingData.u_card!.First(row => row.card_no == 1).specialtraining);
        Assert.Equal(0, trainingData.u_item!.First(item => item.item_id == handMirror).num);
        Assert.Equal((int)enStatusCode.NotEnoughItem,
            (await client.Ask(Calls.CardSpecialtraining, new() { card_no = 1 })).status_code);
    }

    /// <summary>
    /// The order of the cards that are used up for another one doesn't matter, also when a part of their experience is
    /// too much and costs nothing.
    /// </summary>
    [Fact]
    public async Task Whoever_helps_first_a_new_level_costs_the_same()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        var rules = server.World.GameRules.card!;
        var card = server.World.Card(1)!;
        // The experience is exactly what level 29 takes in all, so the card stands at the very
        // beginning of that level.
        var baseCard = new UCardObject
        {
            card_level = 29, card_exp = (uint)CardGrowth.TotalExp(rules, card, level: 29), star_level = 1
        };
        const int actor = (int)Sys.CharaType.Main;
        // The two differ only in experience, 199 and 197, so turning them round changes nothing
        // but the order.
        PartnerCardData[] partners = [new(card, actor, Exp: 199), new(card, actor, Exp: 197)];
        Assert.Equal(ComputeCost(partners), ComputeCost([.. partners.Reverse()]));

        LevelUpTotalStatus ComputeCost(PartnerCardData[] chosenPartners) =>
            CardTraining.ComputeLevelUp(
                rules, card, baseCard, chosenPartners, CardTraining.StarLevelMax, starExpFactor: 1);
    }

    [Fact]
    public async Task Locked_and_needed_cards_stay()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Returns the status alone, for most of these sales are meant to be refused.
        async Task<int> Sell(params long[] cards) =>
            (await client.Ask(Calls.CardSell, new() { sell_card_list = cards })).status_code;

        await client.Get(Calls.CardLock, new() { card_no = 9, favorite_flag = 1 });
        Assert.Equal((int)enStatusCode.BadRequest, await Sell(9));
        Assert.Equal((int)enStatusCode.BadRequest, await Sell(1));
        // The same card twice in one sale is refused, although card 8 is there and not locked.
        Assert.Equal((int)enStatusCode.BadRequest, await Sell(8, 8));
        // A refused sale takes nothing, not even the cards that could be sold: 6 and 7 go in the
        // next request, and 5, 8 and 10 are still in the list at the end.
        Assert.Equal((int)enStatusCode.BadRequest, await Sell(6, 7, 8, 10, 5));
        Assert.Equal((int)enStatusCode.OK, await Sell(6, 7));

        // A card that was put away can be fetched back, and the list comes only when it has changed.
        var storageAnswer = await client.Get(Calls.CardstorageMove,
            new() { move_type = PutAway, move_card_list = [9] });
        Assert.Equal(1, storageAnswer.user!.card_storage_count);
        var storedCards = (await client.Get(Calls.CardstorageList, new())).u_card_storage!;
        Assert.Equal([9], storedCards.Select(card => card.card_no));
        // The hash from the move stands for the present state of the waiting room, so sending it
        // back brings no list.
        Assert.Null((await client.Get(Calls.CardstorageList, new() { hash = storageAnswer.hash })).u_card_storage);
        // A locked card stays locked in the waiting room, too.
        Assert.Equal((int)enStatusCode.BadRequest,
            (await client.Ask(Calls.CardSell, new() { sell_card_storage_list = [9] })).status_code);
        var fetchAnswer = await client.Get(Calls.CardstorageMove, new() { move_type = TakeOut, move_card_list = [9] });
        // Card 9 returns to its place by number, and only 6 and 7, which were sold, are missing.
        Assert.Equal([1L, 2, 3, 4, 5, 8, 9, 10], fetchAnswer.item_save_info!.u_card!.Select(card => card.card_no));
    }

    [Theory]
    [InlineData(1, enStatusCode.OK)]
    [InlineData(0, enStatusCode.UpperLimit)]
    public async Task Whoever_waits_can_have_the_last_chair(int freeChairs, enStatusCode status)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        await client.Get(Calls.CardstorageMove, new() { move_type = PutAway, move_card_list = [9] });
        // Counted after card 9 was put away. Of ten cards nine are left, so the limit becomes 10
        // or 9, and the returning card finds one free chair or none.
        server.ChangePlayer(visit => visit.Status.card_max = visit.User.u_card!.Length + freeChairs);
        Assert.Equal((int)status,
            (await client.Ask(Calls.CardstorageMove, new() { move_type = TakeOut, move_card_list = [9] })).status_code);
    }

    [Fact]
    public async Task A_line_up_holds_own_cards_once()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        // Making line-up 3 the main one takes the flag from whichever had it, so that a single one
        // of the five carries it.
        var answer = await client.Get(Calls.DeckLesson,
            new() { deck_lesson = [new() { deck_no = 3, card_no_1 = 6, card_no_2 = 7, main_deck_flag = 1 }] });
        Assert.Equal([(1, 0), (2, 0), (3, 1), (4, 0), (5, 0)],
            answer.u_deck_lesson!.Select(deck => (deck.deck_no, deck.main_deck_flag)));
        // A line-up that is saved without the flag leaves the main one alone.
        answer = await client.Get(Calls.DeckLesson, new() { deck_lesson = [new() { deck_no = 2, card_no_1 = 8 }] });
        Assert.Equal(3, answer.u_deck_lesson!.Single(static deck => deck.main_deck_flag == 1).deck_no);
        Assert.Equal((int)enStatusCode.BadRequest,
            (await client.Ask(Calls.DeckLesson,
                new() { deck_lesson = [new() { deck_no = 3, card_no_1 = 6, card_no_2 = 6 }] })).status_code);
        // Card 99 isn't among the player's cards.
        Assert.Equal((int)enStatusCode.BadRequest,
            (await client.Ask(Calls.DeckLesson,
                new() { deck_lesson = [new() { deck_no = 3, card_no_1 = 99 }] })).status_code);
        const int nobody = -1;
        // Place 2 held card 7 until now. Sending -1 empties it, and an empty place comes back as
        // null.
        answer = await client.Get(Calls.DeckLesson,
            new() { deck_lesson = [new() { deck_no = 3, card_no_1 = 6, card_no_2 = nobody, card_no_3 = nobody }] });
        Assert.Equal(6, answer.u_deck_lesson![2].card_no_1);
        Assert.Null(answer.u_deck_lesson[2].card_no_2);
        Assert.Null(answer.u_deck_lesson[2].card_no_3);
        var favorites = await client.Get(Calls.DeckFavorite,
            new()
            {
                deck_favorite = [new()
                {
                    deck_no = 1, card_no_1 = nobody, card_no_2 = 7, card_no_3 = nobody, card_no_4 = nobody,
                    card_no_5 = nobody
                }]
            });
        // Favourites treat gaps differently: the -1 before card 7 is kept, while the place after
        // it becomes null.
        Assert.Equal(nobody, favorites.u_deck_favorite![0].card_no_1);
        Assert.Equal(7, favorites.u_deck_favorite[0].card_no_2);
        Assert.Null(favorites.u_deck_favorite[0].card_no_3);
        const int lessonDeckType = 1;
        // A forbidden word has a status of its own, so the game can tell it from a malformed
        // request.
        Assert.Equal((int)enStatusCode.ContainedNgword,
            (await client.Ask(Calls.DeckNamechange,
                new() { deck_type = lessonDeckType, deck_no = 3, deck_name = "Idiots" })).status_code);
        // The same request with a harmless name goes through, and line-up 3, at index 2, carries
        // it.
        Assert.Equal("Early", (await client.Get(Calls.DeckNamechange,
            new() { deck_type = lessonDeckType, deck_no = 3, deck_name = "Early" })).u_deck_lesson![2].deck_name);
    }
}
