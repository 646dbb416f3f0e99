using Consume = Quorel.Core.Sys.ScoutConsumeType;

namespace Quorel.Server.Visits;

/// <summary>Chooses the cards that a draw brings, and the order in which they are shown.</summary>
public sealed partial class Visit
{
    const int MaxArrangements = 100;

    /// <summary>Draws of at least this many cards put them in order, and count towards a promised card.</summary>
    const int LargeDrawCount = 10;
    const int MaxCommonCardsInARow = 3;

    /// <summary>How often the best of ten cards comes sixth, seventh and so on; places count from 0.</summary>
    static readonly (int Place, int Weight)[] s_bestCardPlaces = [(5, 1), (6, 1), (7, 2), (8, 3), (9, 3)];

    public List<MCardObject> DrawCards(MScoutObject scout, Consume payment)
    {
        var scoutType = (Sys.ScoutType)scout.scout_type;
        int cardCount = ScoutRules.CardCount(scoutType, payment);
        var odds = ScoutRules.ComputeOdds(World.Data, scout.scout_id);
        var cards = Enumerable.Range(1, cardCount).Select(_ => DrawCard(odds)).ToList();
        if (ScoutRules.HasSureCard(scoutType, payment))
            cards[^1] = DrawCard(ScoutRules.ComputeOdds(World.Data, scout.scout_id, isSureCard: true));
        // When plays set the luck to good, one card is of the highest rarity.
        if (server.IsLucky == true)
            cards[^1] = DrawCard(odds.FindAll(chance => chance.Rarity == odds.Max(static row => row.Rarity)));
        if (cardCount < LargeDrawCount) return cards;
        if (scout.scout_id == ScoutRules.TutorialPremiumId) ReplaceRepeatedCharacters(cards, odds);
        // The promised card takes the first place, because the last one already has the card that is sure to be good.
        bool promisesCards = scoutType == Sys.ScoutType.Decision;
        if (promisesCards && TakePromisedCard(scout) is { } promisedCard) cards[0] = promisedCard;
        return ArrangeCards(cards);

        MCardObject DrawCard(List<ScoutRules.Chance> chances) =>
            World.Card(PickWeighted(chances, static chance => chance.Percent).Card)!;
    }

    /// <summary>
    /// Makes the ten cards of the first draw ten different characters. A second card of a character is replaced by one
    /// of another character that is as rare, or rarer where all of those are there.
    /// </summary>
    void ReplaceRepeatedCharacters(List<MCardObject> cards, List<ScoutRules.Chance> odds)
    {
        HashSet<int> charactersSoFar = [];
        foreach (int place in Enumerable.Range(0, cards.Count).OrderByDescending(index => cards[index].rarity).ToList())
        {
            if (charactersSoFar.Add(cards[place].chara_id)) continue;
            var chancesOfNewCharacters = odds.FindAll(chance => chance.Rarity >= cards[place].rarity
                && !charactersSoFar.Contains(World.Card(chance.Card)!.chara_id));
            int rarity = chancesOfNewCharacters.Min(static chance => chance.Rarity);
            cards[place] = World.Card(PickWeighted(chancesOfNewCharacters.FindAll(chance => chance.Rarity == rarity),
                static chance => chance.Percent).Card)!;
            charactersSoFar.Add(cards[place].chara_id);
        }
    }

    /// <summary>
    /// Whether a draw is closed once the player has chosen a card there. Permanent draws stay open, as more of their
    /// tickets can be earned. The beginners' draw only closes after the offer that comes once, which brings its own
    /// ticket.
    /// </summary>
    public bool ClosesAfterChoice(MScoutObject scout) => (Sys.ScoutType)scout.scout_type switch
    {
        Sys.ScoutType.StartDush =>
            ScoutRules.HasUsedUp(User.u_scout_limited, scout.scout_id, ScoutRules.UsedUp.OneTimeOffer),
        Sys.ScoutType.Choice => World.ReturnsEachCalendarRound("m_scout", scout.scout_id),
        _ => false,
    };

    /// <summary>Counts a draw of ten and gives the card that was promised for it; null when there is none.</summary>
    MCardObject? TakePromisedCard(MScoutObject scout)
    {
        var ownDraws = Rows.GetOrAdd(ref User.u_scout_decision, row => row.scout_id == scout.scout_id,
            () => new() { scout_id = scout.scout_id });
        int drawCount = ++ownDraws.decision_count;
        var promise = World.Master.m_scout_decision!
            .FirstOrDefault(row => row.scout_id == scout.scout_id && row.decision_count == drawCount);
        return promise is null ? null : World.Card(promise.card_id);
    }

    /// <summary>
    /// Puts ten cards in order: no rare one first, the best one late, and no long row of plain ones, if possible.
    /// </summary>
    List<MCardObject> ArrangeCards(List<MCardObject> cards)
    {
        var bestCard = cards.MaxBy(static card => card.rarity)!;
        var cardsWithoutBest = cards.ToList();
        cardsWithoutBest.Remove(bestCard);
        var shuffledCards = cardsWithoutBest.ToArray();
        List<MCardObject> arrangedCards = cards;
        for (int i = 0; i < MaxArrangements; i++)
        {
            Random.Shuffle(shuffledCards);
            arrangedCards = [.. shuffledCards];
            var (bestCardPlace, _) = PickWeighted(s_bestCardPlaces, static place => place.Weight);
            arrangedCards.Insert(bestCardPlace, bestCard);
            bool beginsWithRareCard = arrangedCards[0].rarity > (int)Sys.Rarity.R;
            if (!beginsWithRareCard && !HasTooManyCommonCardsInARow(arrangedCards)) break;
        }
        return arrangedCards;

        static bool HasTooManyCommonCardsInARow(List<MCardObject> cards) =>
            Enumerable.Range(0, cards.Count - MaxCommonCardsInARow).Any(start =>
                cards.Skip(start).Take(MaxCommonCardsInARow + 1).All(static card => card.rarity == (int)Sys.Rarity.N));
    }
}
