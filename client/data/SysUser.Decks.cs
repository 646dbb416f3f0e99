namespace Quorel.Data;

// Decks as arrays of card numbers, slot by slot, and the player's cards by kind.
public static partial class SysUser
{
    /// <summary>The slots from left to right as screens show them: the first slot is in the middle.</summary>
    public static readonly IReadOnlyList<int> SlotsFromLeftToRight = [4, 2, 1, 3, 5];

    /// <summary>Returns the place from the left at which screens show a slot. Both count from 0.</summary>
    public static int PositionOf(int slot) => SlotsFromLeftToRight.ToList().IndexOf(slot + 1);

    public static long?[]? GetUnitArray(Sys.UnitType unitType, int deckNo) => unitType switch
    {
        Sys.UnitType.Performance => getPerformanceDeck(deckNo),
        Sys.UnitType.Lesson => getLessonDeck(deckNo),
        Sys.UnitType.Favorite => getFavoriteDeck(deckNo),
        Sys.UnitType.Work => getWorkDeck(),
        _ => null,
    };

    public static long?[]? getPerformanceDeck(int deck_no) =>
        SlotsOf(User.u_deck_performance, deck_no, (int)Sys.DeckLength.Performance);
    public static long?[]? getLessonDeck(int deck_no) =>
        SlotsOf(First(User.u_deck_lesson, Sys.DeckVariety.Lesson), deck_no, (int)Sys.DeckLength.Lesson);
    public static long?[]? getFavoriteDeck(int deck_no) =>
        SlotsOf(First(User.u_deck_favorite, Sys.DeckVariety.Favorite), deck_no, (int)Sys.DeckLength.Favorite);
    public static long?[]? getWorkDeck() => User.u_deck_workspot is [{ } pair, ..] ? pair.Cards : null;

    static long?[]? SlotsOf(IDeck[]? decks, int number, int slotCount)
    {
        if (decks is not { Length: > 0 }) return null;
        return Array.Find(decks, deck => deck.Number == number)?.Cards ?? new long?[slotCount];
    }

    /// <summary>
    /// Returns the decks in the player's data. Changes in them are seen at once and sent later, see
    /// <see cref="CastChanges"/>.
    /// </summary>
    public static IDeck[] DecksOf(Sys.UnitType unitType) => unitType switch
    {
        Sys.UnitType.Performance => User.u_deck_performance,
        Sys.UnitType.Lesson => User.u_deck_lesson,
        Sys.UnitType.Favorite => User.u_deck_favorite,
        Sys.UnitType.Work => User.u_deck_workspot,
        _ => (IDeck[]?)null,
    } ?? [];

    /// <summary>Returns the card at a place in the deck, from the left and from 0, or null.</summary>
    public static UCardObject? CardShownAt(IDeck deck, int position) =>
        deck.Cards[SlotsFromLeftToRight[position] - 1] is { } card ? GetCardObject(card) : null;

    /// <summary>Puts cards into the slots of a deck in the player's data.</summary>
    /// <param name="cards">The cards' numbers, null for an empty slot.</param>
    public static void SetUnitArray(Sys.UnitType unitType, int deckNo, IReadOnlyList<long?> cards)
    {
        if (Array.Find(DecksOf(unitType), deck => deck.Number == deckNo) is not { } deck) return;
        // The favourites always need a leader, so an empty first slot keeps its card.
        bool needsLeader = unitType == Sys.UnitType.Favorite;
        deck.Cards = needsLeader ? [cards[0] ?? deck.Cards[0], .. cards.Skip(1)] : [.. cards];
    }

    /// <summary>
    /// Puts a card into a slot of a deck, from 0. If the card is in another slot of the deck already, the two cards
    /// change places.
    /// </summary>
    public static void PutIntoUnit(Sys.UnitType unitType, int deckNo, int slot, long card)
    {
        if (GetUnitArray(unitType, deckNo) is not { } cards) return;
        if (Array.IndexOf(cards, card) is var otherSlot and >= 0) cards[otherSlot] = cards[slot];
        cards[slot] = card;
        SetUnitArray(unitType, deckNo, cards);
    }

    /// <summary>Returns the first rows, at most as many as there may be decks of this kind.</summary>
    static T[]? First<T>(T[]? rows, Sys.DeckVariety maxDecks) =>
        rows == null || rows.Length <= (int)maxDecks ? rows : rows[..(int)maxDecks];

    /// <summary>Returns a card's place in the deck as it is shown, from 0, or -1 when it isn't in the deck.</summary>
    public static int FindPlaceInUnit(long card_no, Sys.UnitType unitType, int deck_no)
    {
        bool hasDeck = unitType switch
        {
            Sys.UnitType.Performance => First(User.u_deck_performance, Sys.DeckVariety.Performance)
                ?.Any(row => row.deck_no == deck_no) ?? false,
            Sys.UnitType.Work => User.u_deck_workspot is [var workDeck, ..] && workDeck.deck_no == deck_no,
            _ => true,
        };
        int slot = hasDeck ? Array.IndexOf(GetUnitArray(unitType, deck_no) ?? [], card_no) : -1;
        bool isLeaderInMiddle = unitType is Sys.UnitType.Performance or Sys.UnitType.Lesson;
        return slot >= 0 && isLeaderInMiddle ? PositionOf(slot) : slot;
    }

    [ForPatches] public static int SumUnitCardCheck(long card_no, Sys.UnitType unitType, int deck_no) =>
        FindPlaceInUnit(card_no, unitType, deck_no);

    static List<UCardObject> FindCards(Func<UCardObject, bool> fits) => [.. (User.u_card ?? []).Where(fits)];
    static Sys.CharaType KindOf(UCardObject card) =>
        (Sys.CharaType)(SysMaster.GetCharaObjectFromCardID(card.card_id)?.chara_type ?? 0);

    public static List<UCardObject> GetOthersList() =>
        FindCards(static card =>
            KindOf(card) is Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers or Sys.CharaType.SellOthers);
    public static List<UCardObject> GetMainList() => FindCards(static card => KindOf(card) == Sys.CharaType.Main);
    [ForPatches] public static List<UCardObject> GetTeamList(Sys.TeamType team_type) =>
        FindCards(card => SysMaster.GetCharaObjectFromCardID(card.card_id)?.team_type == (int)team_type);

    /// <summary>Returns the cards of the other attributes, which can't lead a unit of this attribute.</summary>
    public static List<UCardObject> GetAttrList(Sys.AttrType attr_type) =>
        FindCards(card => SysMaster.GetCardObject(card.card_id)?.attr_type != (int)attr_type); // those can't lead
}
