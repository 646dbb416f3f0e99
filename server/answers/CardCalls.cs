/*
 * Registers handlers that check a request against the player's cards, then change the visit's data
 * and answer, or refuse with a status code. A player's cards lie in two places, the company in
 * u_card and the waiting room in the notes' storage, and requests name them by card number. The
 * card_id of an owned card leads to its row in the world's tables. Handlers that take cards out of
 * the company ask CanGiveAway first, and their later lookups of those numbers rely on its consent.
 */
namespace Quorel.Server.Answers;

/// <summary>Answers the calls that grow, lock, sell and store cards.</summary>
static class CardCalls
{
    /// <summary>What <c>move_type</c> asks for: into the waiting room, or out of it.</summary>
    const int PutAway = 1, TakeOut = 2;

    /// <summary>The fewest regular actors that stay in the company.</summary>
    const int MinPlayableCards = 6;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.CardLock, LockCard, worksAfterDayChange: true);
        calls.Handle(Calls.CardSelftraining, LevelUp);
        calls.Handle(Calls.CardBloom, BloomCard);
        calls.Handle(Calls.CardSpecialtraining, GiveSpecialTraining);
        calls.Handle(Calls.CardSell, SellCards);
        calls.Handle(Calls.CardstorageList, ListWaitingRoom);
        calls.Handle(Calls.CardstorageMove, MoveCards);
    }

    static Answer<Api.Card.Lock.Response.Main> LockCard(Visit visit, Api.Card.Lock.Request.Main request)
    {
        // The card may lie in the company or in the waiting room, and can be locked in either.
        if ((visit.Card(request.card_no) ?? visit.StoredCard(request.card_no)) is not { } card)
            return enStatusCode.BadRequest;
        // Any value but 0 is stored as 1, because CanGiveAway and SellCards compare the flag with
        // exact values.
        card.favorite_flag = request.favorite_flag == 0 ? 0 : 1;
        return new Api.Card.Lock.Response.Main { hash = visit.StorageHash };
    }

    static Answer<Api.Card.Selftraining.Response.Main> LevelUp(Visit visit, Api.Card.Selftraining.Request.Main request)
    {
        if (visit.Card(request.base_card_no) is not { } ownCard) return enStatusCode.BadRequest;
        var (world, rules) = (visit.World, visit.World.GameRules.card!);
        var givenCards = request.material_card_list ?? [];
        var givenCoaches = request.material_card_material_list ?? [];
        // Cards and coaches share one limit. The sum is taken as long so that huge counts can't
        // overflow. Each count must also be positive by itself: 5 and -3 would pass as a sum of 2.
        if (givenCards.Length + givenCoaches.Sum(coaches => (long)coaches.num) is 0 or > CardTraining.MaxMaterials
            || givenCoaches.Any(coaches => coaches.num < 1))
            return enStatusCode.BadRequest;
        // A card can't be used up for its own training.
        if (givenCards.Contains(ownCard.card_no) || !CanGiveAway(visit, givenCards)) return enStatusCode.BadRequest;
        int CountOwned(int cardId) =>
            visit.User.u_card_material?.FirstOrDefault(row => row.card_id == cardId)?.num ?? 0;
        // Entries for the same coach are added up before the comparison. With 5 owned, two entries
        // of 3 ask for 6 and are refused, though each alone would pass.
        if (givenCoaches.GroupBy(coaches => coaches.card_id).Any(sameCoaches =>
            CountOwned(sameCoaches.Key) < sameCoaches.Sum(coaches => coaches.num)))
            return enStatusCode.NotEnoughItem;

        // This query is lazy and looks the cards up when it is enumerated, so that must happen
        // before RemoveCards. Coaches are single materials too, repeated by their count, and have
        // no experience of their own.
        var materials = givenCards.Select(no => visit.Card(no)!)
            .Select(card => DescribeGivenCard(card.card_id, card.card_exp))
            .Concat(givenCoaches.SelectMany(coaches =>
                Enumerable.Repeat(DescribeGivenCard(coaches.card_id, cardExp: null), coaches.num)));
        var worldCard = world.Card(ownCard.card_id)!;
        // A card without a skill_star_id gets a star limit of 0.
        var training = CardTraining.ComputeLevelUp(rules, worldCard, ownCard, materials,
            worldCard.skill_star_id is null ? 0 : CardTraining.StarLevelMax,
            visit.CampaignFactor(Sys.CampaignTypeMember.SkillUp));
        // The coins are the last thing that can refuse the training; the materials are touched
        // only after this.
        if (!visit.TrySpendCoins(training.Coins)) return enStatusCode.NotEnoughCoin;

        bool isGreatSuccess = visit.TryLuck(world.Rule("great_success")
            * visit.CampaignFactor(Sys.CampaignTypeMember.SuccessUp));
        var bonus = rules.selftraining!.exp!.result_bonus!;
        // The luck of the training scales only the experience, not the star levels. The cast drops
        // the fraction: 101 with a factor of 1.5 gives 151.
        int exp = (int)(training.Exp * CardTraining.ParseNumber(isGreatSuccess ? bonus.great! : bonus.normal!));
        (ownCard.card_level, ownCard.card_exp) =
            CardGrowth.AddExp(rules, worldCard, ownCard.card_level, ownCard.card_exp, exp);
        (ownCard.star_level, ownCard.star_exp) =
            (ownCard.star_level + training.StarLevels, ownCard.star_exp + training.StarExp);
        visit.RecordHighest(Deed.CardLevel, ownCard.card_level);
        visit.RemoveCards(givenCards);
        // First finds a row for each coach, since the check above refused coaches that aren't
        // owned. Emptied rows stay until the loop is over, because a coach listed twice needs its
        // row both times.
        foreach (var coaches in givenCoaches)
            visit.User.u_card_material!.First(row => row.card_id == coaches.card_id).num -= coaches.num;
        Rows.Remove(ref visit.User.u_card_material, row => row.num == 0);
        return new Api.Card.Selftraining.Response.Main { great_success_flag = isGreatSuccess ? 1 : 0 };

        PartnerCardData DescribeGivenCard(int id, uint? cardExp)
        {
            var card = world.Card(id)!;
            return new(card, world.Chara(card).chara_type, cardExp);
        }
    }

    /// <summary>A second card of the same group makes the first one bloom.</summary>
    static Answer<Api.Card.Bloom.Response.Main> BloomCard(Visit visit, Api.Card.Bloom.Request.Main request)
    {
        // CanGiveAway looks only at the card to be used up, so the blooming card itself may be
        // locked or in a deck.
        if (visit.Card(request.base_card_no) is not { } ownCard || request.material_card_no == request.base_card_no
            || !CanGiveAway(visit, [request.material_card_no]))
            return enStatusCode.BadRequest;
        var (card, secondCard) = (visit.World.Card(ownCard.card_id)!,
            visit.World.Card(visit.Card(request.material_card_no)!.card_id)!);
        // Only the group must match; the second card may have another bloom than the first.
        if (card.bloom_group_id != secondCard.bloom_group_id || card.bloom >= Sys.BloomCountMax)
            return enStatusCode.BadRequest;
        // Each bloom of a card is a row of its own in the tables, so a card of bloom 1 looks for
        // the row of its group with bloom 2.
        var bloomedCard = visit.World.Master.m_card!.FirstOrDefault(next =>
            next.bloom_group_id == card.bloom_group_id && next.bloom == card.bloom + 1);
        if (bloomedCard is null) return enStatusCode.BadRequest;
        if (!visit.TrySpendCoins(CardGrowth.BloomPrice(visit.World.GameRules.card!, card, bloomedCard.bloom)))
            return enStatusCode.NotEnoughCoin;
        visit.RemoveCards([request.material_card_no]);
        // The owned card keeps its number, level and experience, and only points to another row of
        // the tables.
        ownCard.card_id = bloomedCard.card_id;
        visit.AddToAlbum(bloomedCard);
        return new Api.Card.Bloom.Response.Main();
    }

    static Answer<Api.Card.Specialtraining.Response.Main> GiveSpecialTraining(Visit visit,
        Api.Card.Specialtraining.Request.Main request)
    {
        // The pattern refuses both a card that isn't there and one that already has its last
        // training.
        if (visit.Card(request.card_no) is not { specialtraining: < Sys.SpecialtrainingMax } ownCard)
            return enStatusCode.BadRequest;
        var card = visit.World.Card(ownCard.card_id)!;
        // Prices are looked up by the step to be reached: a card with 0 trainings asks for step 1.
        // Without items for that step there is no training.
        if (CardGrowth.TrainingItems(card, ownCard.specialtraining + 1) is not { } price)
            return enStatusCode.BadRequest;
        if (!visit.TrySpendCoins(CardGrowth.TrainingPrice(visit.World.GameRules.card!,
            card, ownCard.specialtraining + 1)))
            return enStatusCode.NotEnoughCoin;
        if (!visit.TryPayPrice(price)) return enStatusCode.NotEnoughItem;
        ownCard.specialtraining++;
        return new Api.Card.Specialtraining.Response.Main();
    }

    static Answer<Api.Card.Sell.Response.Main> SellCards(Visit visit, Api.Card.Sell.Request.Main request)
    {
        var soldCards = request.sell_card_list ?? [];
        var soldStoredCards = request.sell_card_storage_list ?? [];
        // An empty list passes CanGiveAway, so cards from the waiting room alone can be sold
        // however small the company is.
        if (soldCards.Length + soldStoredCards.Length == 0 || !CanGiveAway(visit, soldCards))
            return enStatusCode.BadRequest;
        // Stored cards need no check of decks or of the company's size, only that each is there,
        // unlocked and named once. A duplicate would be paid twice.
        if (soldStoredCards.Distinct().Count() < soldStoredCards.Length
            || soldStoredCards.Any(no => visit.StoredCard(no) is not { favorite_flag: 0 }))
            return enStatusCode.BadRequest;
        var ownCards = soldCards.Select(no => visit.Card(no)!)
            .Concat(soldStoredCards.Select(no => visit.StoredCard(no)!));
        // Sum runs the lazy query here, while the sold cards can still be found; they are removed
        // only afterwards.
        long price = ownCards.Sum(ownCard =>
        {
            var card = visit.World.Card(ownCard.card_id)!;
            return (long)CardTraining.SalePrice(visit.World.GameRules.card!,
                card, visit.World.Chara(card).chara_type, ownCard.card_level);
        });
        // Coins past the limit are lost, as the list of cards says beforehand.
        int maxCoins = visit.World.Item((int)Sys.ItemID.Coin)!.num_max_limit;
        // Price is a long, so the addition can't overflow before the limit applies, and the result
        // fits an int again. With a limit of 1000, 990 coins and a price of 50 give 1000.
        visit.Status.coin = (int)Math.Min(visit.Status.coin + price, maxCoins);
        visit.RemoveCards(soldCards);
        visit.RemoveStoredCards(soldStoredCards);
        return new Api.Card.Sell.Response.Main { hash = visit.StorageHash, out_card_list = soldStoredCards };
    }

    /// <summary>
    /// With a matching hash the client's list is current and null is sent instead of it. An empty
    /// room with another hash gives an empty list, which is not the same answer.
    /// </summary>
    static Answer<Api.Cardstorage.List.Response.Main> ListWaitingRoom(Visit visit,
        Api.Cardstorage.List.Request.Main request) => new Api.Cardstorage.List.Response.Main
        {
            hash = visit.StorageHash,
            u_card_storage = request.hash == visit.StorageHash ? null : visit.Player.Notes.storage ?? [],
        };

    static Answer<Api.Cardstorage.Move.Response.Main> MoveCards(Visit visit, Api.Cardstorage.Move.Request.Main request)
    {
        var cards = request.move_card_list ?? [];
        // Without this check, a number named twice would add its card twice when taken out.
        if (cards.Length == 0 || cards.Distinct().Count() < cards.Length) return enStatusCode.BadRequest;
        var (user, notes) = (visit.User, visit.Player.Notes);
        if (request.move_type == PutAway)
        {
            // Locked cards may wait too, but cards in a deck and the last regular actors can't
            // leave.
            if (!CanGiveAway(visit, cards, includesLocked: true)) return enStatusCode.BadRequest;
            if ((notes.storage?.Length ?? 0) + cards.Length > visit.World.GameRules.user!.card_storage_count_max)
                return enStatusCode.UpperLimit;
            // The cards are added before they are removed, because Card finds them only while they
            // are in the company.
            foreach (long no in cards) Rows.Add(ref notes.storage, visit.Card(no)!);
            visit.RemoveCards(cards);
        }
        else if (request.move_type == TakeOut)
        {
            if (cards.Any(no => visit.StoredCard(no) is null)) return enStatusCode.BadRequest;
            if (user.u_card!.Length + cards.Length > visit.Status.card_max) return enStatusCode.UpperLimit;
            foreach (long no in cards) Rows.Add(ref user.u_card, visit.StoredCard(no)!);
            visit.RemoveStoredCards(cards);
        }
        else return enStatusCode.BadRequest;
        // The count in the user's data is kept apart from the list itself and has to follow each
        // move.
        user.card_storage_count = notes.storage?.Length ?? 0;
        bool isPutAway = request.move_type == PutAway;
        // In and out are seen from the waiting room, not from the company.
        return new Api.Cardstorage.Move.Response.Main
        {
            hash = visit.StorageHash, in_card_list = isPutAway ? cards : [], out_card_list = isPutAway ? [] : cards
        };
    }

    /// <summary>
    /// Whether these cards can be given away: each there once, unlocked, in no deck, and enough of the company left.
    /// </summary>
    static bool CanGiveAway(Visit visit, long[] cards, bool includesLocked = false)
    {
        // Callers may look up each of these numbers without a null check once this has returned
        // true.
        var cardsInUse = visit.CardsInUse();
        if (cards.Distinct().Count() < cards.Length || !cards.All(CanGiveCardAway)) return false;
        int playableCardsLeft = visit.User.u_card!.Count(card => IsPlayable(card) && !cards.Contains(card.card_no));
        // The minimum counts only if a playable card is among those given. With 6 actors, giving
        // one leaves 5 and is refused, while a card that can't play may go even from a company of
        // 5.
        return playableCardsLeft >= MinPlayableCards || !cards.Any(no => IsPlayable(visit.Card(no)!));

        bool CanGiveCardAway(long no)
        {
            if (visit.Card(no) is not { } card || cardsInUse.Contains(no)) return false;
            bool isLocked = card.favorite_flag == 1;
            return !isLocked || includesLocked;
        }

        // Actors and the chorus can play, unlike cards that are only used up or sold.
        bool IsPlayable(UCardObject card) =>
            visit.World.Chara(visit.World.Card(card.card_id)!).chara_type <= (int)Sys.CharaType.Mob;
    }
}
