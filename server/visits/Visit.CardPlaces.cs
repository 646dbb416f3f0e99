using System.Security.Cryptography;

namespace Quorel.Server.Visits;

/// <summary>Where the player's cards are: in the company, in line-ups, put away.</summary>
public sealed partial class Visit
{
    public UCardObject? Card(long no) => User.u_card?.FirstOrDefault(card => card.card_no == no);

    public UCardObject? StoredCard(long no) => Player.Notes.storage?.FirstOrDefault(card => card.card_no == no);

    public void RemoveCards(long[] cards) => Rows.Remove(ref User.u_card, card => cards.Contains(card.card_no));

    public void RemoveStoredCards(long[] cards)
    {
        Rows.Remove(ref Player.Notes.storage, card => cards.Contains(card.card_no));
        User.card_storage_count = Player.Notes.storage?.Length ?? 0;
    }

    /// <summary>A hash of the cards in the waiting room, so that an unchanged list needn't be sent again.</summary>
    public string StorageHash =>
        Convert.ToHexString(MD5.HashData(Wire.Pack(new Notes
        {
            storage = [.. (Player.Notes.storage ?? []).OrderBy(card => card.card_no)]
        })));

    /// <summary>
    /// Whether these cards can make up a line-up: the player has each of them, and none comes twice. Empty places are
    /// fine.
    /// </summary>
    public bool CanFormDeck(params ReadOnlySpan<long?> cards)
    {
        var usedCards = new HashSet<long>();
        foreach (var no in cards)
            if (no is { } card && (Card(card) is null || !usedCards.Add(card))) return false;
        return true;
    }

    /// <summary>
    /// Puts the best card of the tutorial's draw into the first decks, in the place of the same character's card, or
    /// else of the card with the lowest rarity behind the lead. The card also gets the free place in the line-up.
    /// </summary>
    public void PutBestCardIntoDecks()
    {
        MCardObject MasterCardOf(long no) => World.Card(Card(no)!.card_id)!;
        var cast = User.u_deck_lesson![0].Cards;
        var lineUp = User.u_deck_favorite![0].Cards;
        long bestCard = User.u_card!.MaxBy(card => (World.Card(card.card_id)!.rarity, card.card_no))!.card_no;
        if (cast.Contains(bestCard) || !Array.TrueForAll(cast, static card => card != null)) return;
        int bestChara = MasterCardOf(bestCard).chara_id;
        int replacedIndex = Array.FindIndex(cast, card => MasterCardOf(card!.Value).chara_id == bestChara);
        if (replacedIndex < 0)
        {
            var indicesBehindLead = Enumerable.Range(1, cast.Length - 1);
            replacedIndex = indicesBehindLead.Reverse().MinBy(i => MasterCardOf(cast[i]!.Value).rarity);
        }
        cast[replacedIndex] = bestCard;
        foreach (var deck in (IDeck[])[User.u_deck_lesson[0], User.u_deck_performance![0], User.u_deck_battle![0]])
            deck.Cards = cast;
        int freeIndex = Array.IndexOf(lineUp, null);
        if (!lineUp.Contains(bestCard) && freeIndex >= 0) lineUp[freeIndex] = bestCard;
        User.u_deck_favorite[0].Cards = lineUp;
    }

    public HashSet<long> CardsInUse()
    {
        IDeck[] decks = [.. User.u_deck_lesson ?? [], .. User.u_deck_performance ?? [],
            .. User.u_deck_favorite ?? [], .. User.u_deck_workspot ?? []];
        return [.. decks.SelectMany(deck => deck.Cards).OfType<long>()];
    }
}
