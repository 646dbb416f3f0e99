/*
 * Sends the player's casts of each kind to the server, and asks for them. The sending methods take
 * cast numbers, and Copy looks these up in the stored user data and turns each cast into the type
 * that its request needs. The new cards are therefore never passed in: what is stored at the
 * moment of the call is what goes out.
 */
namespace Quorel.Net.Requests;

/// <summary>Sends casts by their numbers, from 1, as they are in the player's data: change them there first.</summary>
public static class SysRequestUnit
{
    /// <summary>
    /// Lesson and battle casts also carry main_deck_flag; the performance and favourite requests
    /// are sent without it.
    /// </summary>
    public static void DeckLesson(IReadOnlyList<int> deckNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.DeckLesson, callback, new()
        {
            deck_lesson = Copy(deckNoList, SysRequest.DataStore.userData.u_deck_lesson,
                deck => new Api.Deck.Lesson.Request.DeckLesson.DeckLessonObject
                {
                    deck_no = deck.deck_no, Cards = deck.Cards, main_deck_flag = deck.main_deck_flag
                }),
        });

    public static void DeckPerformance(IReadOnlyList<int> deckNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.DeckPerformance, callback, new()
        {
            deck_performance = Copy(deckNoList, SysRequest.DataStore.userData.u_deck_performance,
                deck => new Api.Deck.Performance.Request.DeckPerformance.DeckPerformanceObject
                {
                    deck_no = deck.deck_no, Cards = deck.Cards
                }),
        });

    [ForPatches] public static void DeckBattle(IReadOnlyList<int> deckNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.DeckBattle, callback, new()
        {
            deck_battle = Copy(deckNoList, SysRequest.DataStore.userData.u_deck_battle,
                deck => new Api.Deck.Battle.Request.DeckBattle.DeckBattleObject
                {
                    deck_no = deck.deck_no, Cards = deck.Cards, main_deck_flag = deck.main_deck_flag
                }),
        });

    /// <summary>Sends favourite line-ups. Each must have a card in its first five places.</summary>
    public static void DeckFavorite(IReadOnlyList<int> deckNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.DeckFavorite, callback, new()
        {
            deck_favorite = Copy(deckNoList, SysRequest.DataStore.userData.u_deck_favorite,
                deck => new Api.Deck.Favorite.Request.DeckFavorite.DeckFavoriteObject
                {
                    deck_no = deck.deck_no, Cards = deck.Cards
                }),
        });

    [ForPatches]
    public static void DeckGet(Action<enStatusCode> callback) => SysRequest.Request(Calls.DeckGet, callback);

    /// <summary>
    /// Keeps the order of the numbers and repeats duplicates: [2, 1] gives decks[1], then decks[0].
    /// A number below 1 or above the array's length throws, as does a null array, and this happens
    /// while the body is built, so no request is sent. An empty list gives an empty array, even if
    /// decks is null.
    /// </summary>
    static TSent[] Copy<TDeck, TSent>(IReadOnlyList<int> numbers, TDeck[]? decks, Func<TDeck, TSent> copy) =>
        [.. numbers.Select(number => copy(decks![number - 1]))];
}
