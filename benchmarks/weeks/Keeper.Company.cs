using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Rules;
using Quorel.Server.Visits;
using Pile = Comm.Core.Api.Card.Selftraining.Request.MaterialCardMaterialList.MaterialCardMaterialListObject;

namespace Quorel.Benchmarks.Weeks;

// The player's care for the cards: the best twelve are trained, the others are used up for that or sold.
sealed partial class Keeper
{
    const int SecondsOfTraining = 8;

    const int TeamCardsPerGenre = 4;

    /// <summary>The most spare cards that one training uses up.</summary>
    const int MaxHelpers = 10;

    /// <summary>The most cards and materials that one training uses up.</summary>
    const int MaxMaterials = 20;

    /// <summary>With fewer coins, the player sells spare cards.</summary>
    const int MinCoins = 4000;

    /// <summary>With fewer free places for cards, the player sells spare ones.</summary>
    const int MinFreeSlots = 15;

    MCardObject CardOf(UCardObject card) => World.Card(card.card_id)!;
    Sys.CharaType FindActorKind(UCardObject card) => (Sys.CharaType)World.Chara(CardOf(card)).chara_type;

    /// <summary>Returns how much a card is worth keeping: its rarity counts most, then its bloom and level.</summary>
    int RateCard(UCardObject card) => CardOf(card).rarity * 1000 + CardOf(card).bloom * 100 + card.card_level;

    /// <summary>The cards of every actor who can be on stage, the best actors and their best cards first.</summary>
    IEnumerable<List<UCardObject>> CardsByActor =>
        User.u_card!.Where(card => FindActorKind(card) <= Sys.CharaType.Mob)
            .GroupBy(card => CardOf(card).bloom_group_id)
            .Select(copies => copies.OrderByDescending(RateCard).ToList())
            .OrderByDescending(copies => RateCard(copies[0]));

    void TrainCards()
    {
        if (Status.coin < MinCoins || User.u_card!.Length > Status.card_max - MinFreeSlots) SellSpareCards();
        var bestCards = CardsByActor.Select(static copies => copies[0]).ToList();
        var team = Visit.Attributes.SelectMany(genre => bestCards.Where(card => CardOf(card).attr_type == genre)
            .Take(TeamCardsPerGenre)).ToList();
        foreach (var card in team)
            while (CanTrainSpecially(card))
                Request(Calls.CardSpecialtraining, new() { card_no = card.card_no }, SecondsOfTraining);
        while (team.Where(card => card.card_level < CardGrowth.MaxLevel(World.GameRules.card!, CardOf(card)))
            .MinBy(card => card.card_level / (double)CardOf(card).rarity) is { } weakest && LevelUp(weakest)) { }
        BloomCards();
        foreach (int book in s_bookIds)
            if (CreateVisit().ItemCount(book) is > 0 and var bookCount)
                Request(Calls.ShopExp, new() { consume_type = (int)Sys.RecoverType.Item, id = book, count = bookCount },
                    SecondsOfChoice);
    }

    bool CanTrainSpecially(UCardObject card) =>
        CardGrowth.TrainingItems(CardOf(card), card.specialtraining + 1) is { } price
            && Status.coin >= CardGrowth.TrainingPrice(World.GameRules.card!, CardOf(card), card.specialtraining + 1)
            && price.item_event_info!.All(thing => CreateVisit().ItemCount(thing.option_id ?? 0) >= thing.num);

    /// <summary>
    /// Trains a card with what isn't needed elsewhere: material, and spare copies of common cards. Returns false when
    /// there is nothing to train with or too few coins.
    /// </summary>
    bool LevelUp(UCardObject trainedCard)
    {
        var usedCards = CreateVisit().CardsInUse();
        var spareCards = CardsByActor
            .Where(copies => CardOf(copies[0]) is { rarity: <= (int)Sys.Rarity.R } or { bloom: Sys.BloomCountMax })
            .SelectMany(static copies => copies.Skip(1)).Where(card => !usedCards.Contains(card.card_no))
            .OrderBy(RateCard).Take(MaxHelpers).ToList();
        var piles = new List<Pile>();
        foreach (var pile in (User.u_card_material ?? [])
            .Where(pile => World.Chara(World.Card(pile.card_id)!).chara_type < (int)Sys.CharaType.SellOthers))
        {
            int materialCount = Math.Min(pile.num,
                MaxMaterials - spareCards.Count - piles.Sum(static taken => taken.num));
            if (materialCount > 0) piles.Add(new() { card_id = pile.card_id, num = materialCount });
        }
        if (spareCards.Count + piles.Count == 0) return false;
        var partners = spareCards.Select(card =>
            new PartnerCardData(CardOf(card), (int)FindActorKind(card), card.card_exp))
            .Concat(piles.SelectMany(pile => Enumerable.Repeat(new PartnerCardData(World.Card(pile.card_id)!,
                World.Chara(World.Card(pile.card_id)!).chara_type, Exp: null), pile.num)));
        int maxStarLevel = CardOf(trainedCard).skill_star_id is null ? 0 : 10;
        var trainingResult = CardTraining.ComputeLevelUp(
            World.GameRules.card!, CardOf(trainedCard), trainedCard, partners,
            maxStarLevel, starExpFactor: 1);
        return Status.coin >= trainingResult.Coins && Request(Calls.CardSelftraining, new()
        {
            base_card_no = trainedCard.card_no,
            material_card_list = [.. spareCards.Select(static card => card.card_no)],
            material_card_material_list = [.. piles],
        }, SecondsOfTraining) is not null;
    }

    void BloomCards()
    {
        var usedCards = CreateVisit().CardsInUse();
        foreach (var copies in CardsByActor.Where(copies => FindActorKind(copies[0]) < Sys.CharaType.Mob).ToList())
        {
            var bestCopy = copies[0];
            while (CardOf(bestCopy).bloom < Sys.BloomCountMax
                && copies.Skip(1).LastOrDefault(card => !usedCards.Contains(card.card_no)) is { } spareCopy
                && Status.coin >= CardGrowth.BloomPrice(World.GameRules.card!,
                    CardOf(bestCopy), CardOf(bestCopy).bloom + 1))
            {
                Request(Calls.CardBloom,
                    new() { base_card_no = bestCopy.card_no, material_card_no = spareCopy.card_no },
                    SecondsOfTraining);
                copies.Remove(spareCopy);
            }
        }
    }

    void MakeRoomForCards(int slots)
    {
        int surplusCardCount = User.u_card!.Length + slots - Status.card_max;
        if (surplusCardCount <= 0) return;
        TrainCards();
        SellSpareCards();
        surplusCardCount = User.u_card!.Length + slots - Status.card_max;
        if (surplusCardCount <= 0) return;
        var usedCards = CreateVisit().CardsInUse();
        Sell(User.u_card.Where(card => !usedCards.Contains(card.card_no)).OrderBy(RateCard).Take(surplusCardCount));
    }

    /// <summary>Sells the cards that are only good for selling, and spare copies of common cards.</summary>
    void SellSpareCards()
    {
        var usedCards = CreateVisit().CardsInUse();
        Sell(User.u_card!.Where(card => FindActorKind(card) == Sys.CharaType.SellOthers)
            .Concat(CardsByActor.SelectMany(copies => copies.Skip(CountKept(CardOf(copies[0]).rarity))))
            .Where(card => !usedCards.Contains(card.card_no)));

        // The player keeps all copies of rare cards, and one or two of common ones.
        static int CountKept(int rarity) => rarity >= (int)Sys.Rarity.SR ? int.MaxValue : rarity;
    }

    void Sell(IEnumerable<UCardObject> cards)
    {
        long[] numbers = [.. cards.Select(static card => card.card_no)];
        if (numbers.Length > 0)
            Request(Calls.CardSell, new() { sell_card_list = numbers, sell_card_storage_list = [] }, SecondsOfTraining);
    }
}
