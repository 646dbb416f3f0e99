using Comm.Core.Api.GenericObjects.User;

namespace Quorel.Data;

// Decks as arrays of card numbers, slot by slot, and the player's cards by kind.
public static partial class SysUser
{
    /// <summary>Slots from left to right as screens show them: the first stands in the middle.</summary>
    public static readonly IReadOnlyList<int> ShownSlots = [4, 2, 1, 3, 5];

    public static long?[]? GetUnitArray(Sys.UnitType unitType, int deckNo) => unitType switch
    {
        Sys.UnitType.Performance => getPerformanceDeck(deckNo),
        Sys.UnitType.Lesson => getLessonDeck(deckNo),
        Sys.UnitType.Favorite => getFavoriteDeck(deckNo),
        Sys.UnitType.Work => getWorkDeck(),
        _ => null,
    };

    public static long?[]? getPerformanceDeck(int deck_no) =>
        Deck(User.u_deck_performance, row => row.deck_no == deck_no, static row =>
            [row.card_no_1, row.card_no_2, row.card_no_3, row.card_no_4, row.card_no_5], 5);

    public static long?[]? getLessonDeck(int deck_no) =>
        Deck(First(User.u_deck_lesson, Sys.DeckVariety.Lesson), row => row.deck_no == deck_no, static row =>
            [row.card_no_1, row.card_no_2, row.card_no_3, row.card_no_4, row.card_no_5], 5);

    public static long?[]? getFavoriteDeck(int deck_no) =>
        Deck(First(User.u_deck_favorite, Sys.DeckVariety.Favorite), row => row.deck_no == deck_no, static row =>
            [row.card_no_1, row.card_no_2, row.card_no_3, row.card_no_4, row.card_no_5, row.card_no_6], 6);

    public static long?[]? getWorkDeck() => Deck(User.u_deck_workspot, static _ => true, static row => [row.card_no_1, row.card_no_2], 2);

    /// <summary>Puts cards into the slots of a deck, where its row lies in the player's data.</summary>
    /// <param name="cards">Null for an empty slot.</param>
    public static void SetUnitArray(Sys.UnitType unitType, int deckNo, IReadOnlyList<long?> cards)
    {
        switch (unitType)
        {
            case Sys.UnitType.Lesson when User.u_deck_lesson?.FirstOrDefault(row => row.deck_no == deckNo) is { } row:
                (row.card_no_1, row.card_no_2, row.card_no_3, row.card_no_4, row.card_no_5) = (cards[0], cards[1], cards[2], cards[3], cards[4]);
                break;
            case Sys.UnitType.Performance when User.u_deck_performance?.FirstOrDefault(row => row.deck_no == deckNo) is { } row:
                (row.card_no_1, row.card_no_2, row.card_no_3, row.card_no_4, row.card_no_5) = (cards[0], cards[1], cards[2], cards[3], cards[4]);
                break;
            case Sys.UnitType.Favorite when User.u_deck_favorite?.FirstOrDefault(row => row.deck_no == deckNo) is { } row:
                (row.card_no_1, row.card_no_2, row.card_no_3, row.card_no_4, row.card_no_5, row.card_no_6) =
                    (cards[0] ?? row.card_no_1, cards[1], cards[2], cards[3], cards[4], cards[5]);
                break;
            case Sys.UnitType.Work when User.u_deck_workspot is [{ } row, ..]:
                (row.card_no_1, row.card_no_2) = (cards[0] ?? 0, cards[1] ?? 0);
                break;
        }
    }

    /// <summary>Puts a card into a slot of a deck, from 0. One that stands elsewhere in it changes places with whoever was there.</summary>
    public static void PutIntoUnit(Sys.UnitType unitType, int deckNo, int slot, long card)
    {
        if (GetUnitArray(unitType, deckNo) is not { } cards) return;
        if (Array.IndexOf(cards, card) is var other and >= 0) cards[other] = cards[slot];
        cards[slot] = card;
        SetUnitArray(unitType, deckNo, cards);
    }

    static long?[]? Deck<T>(T[]? rows, Func<T, bool> fits, Func<T, long?[]> slots, int length) where T : class =>
        rows is not { Length: > 0 } ? null : rows.FirstOrDefault(fits) is { } row ? slots(row) : new long?[length];

    /// <summary>The rows that decks of this kind may have.</summary>
    static T[]? First<T>(T[]? rows, Sys.DeckVariety count) => rows == null || rows.Length <= (int)count ? rows : rows[..(int)count];

    /// <summary>Where a card stands in the deck as it is shown, from 0; -1 when it isn't in it.</summary>
    public static int SumUnitCardCheck(long card_no, Sys.UnitType unitType, int deck_no)
    {
        bool exists = unitType switch
        {
            Sys.UnitType.Performance => First(User.u_deck_performance, Sys.DeckVariety.Performance)?.Any(row => row.deck_no == deck_no) ?? false,
            Sys.UnitType.Work => User.u_deck_workspot is [var pair, ..] && pair.deck_no == deck_no,
            _ => true,
        };
        int slot = exists ? Array.IndexOf(GetUnitArray(unitType, deck_no) ?? [], card_no) : -1;
        return slot >= 0 && unitType is Sys.UnitType.Performance or Sys.UnitType.Lesson ? ShownSlots.ToList().IndexOf(slot + 1) : slot;
    }

    static List<UCardObject> Cards(Func<UCardObject, bool> fits) => [.. (User.u_card ?? []).Where(fits)];
    static Sys.CharaType KindOf(UCardObject card) => (Sys.CharaType)(SysMaster.GetCharaObjectFromCardID(card.card_id)?.chara_type ?? 0);

    public static List<UCardObject> GetOthersList() =>
        Cards(static card => KindOf(card) is Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers or Sys.CharaType.SellOthers);
    public static List<UCardObject> GetMainList() => Cards(static card => KindOf(card) == Sys.CharaType.Main);
    public static List<UCardObject> GetTeamList(Sys.TeamType team_type) =>
        Cards(card => SysMaster.GetCharaObjectFromCardID(card.card_id)?.team_type == (int)team_type);

    /// <summary>Cards of the other attributes, which can't lead such a unit.</summary>
    public static List<UCardObject> GetAttrList(Sys.AttrType attr_type) => Cards(card => SysMaster.GetCardObject(card.card_id)?.attr_type != (int)attr_type);
}
