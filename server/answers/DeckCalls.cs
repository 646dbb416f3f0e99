/*
 * Stores the decks a player sends for lessons, shows, duels and the line-up, and renames decks.
 * AddTo ties the calls to their handlers. The saving handlers pass the player's own rows and the
 * sent decks to TrySaveDecks, which writes the new cards into the player's rows, and they turn a
 * false into BadRequest. Lesson decks then need a second step, which leaves a single main deck
 * among them.
 */
namespace Quorel.Server.Answers;

/// <summary>Answers the calls that change decks. A card may stand in several decks, but not twice in one.</summary>
static class DeckCalls
{
    const int MaxNameLength = 10;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.DeckLesson, SaveLessonDecks, worksAfterDayChange: true);
        calls.Handle(Calls.DeckPerformance, SaveShowDecks, worksAfterDayChange: true);
        calls.Handle(Calls.DeckBattle, SaveDuelDeck, worksAfterDayChange: true);
        calls.Handle(Calls.DeckFavorite, SaveLineUp, worksAfterDayChange: true);
        calls.Handle(Calls.DeckNamechange, RenameDeck, worksAfterDayChange: true);
    }

    /// <summary>Takes over changed decks; false when a deck isn't there or its cards can't stand together.</summary>
    public static bool TrySaveDecks(Visit visit, IDeck[]? decks, IEnumerable<IDeck>? changedDecks)
    {
        // A null or empty list of changes skips the loop and counts as success, so a request
        // without decks changes nothing.
        foreach (var changedDeck in changedDecks ?? [])
        {
            // ConvertAll builds a new array in which IDeck.Nobody has become null. That array is
            // both checked and stored; the sent one stays as it was.
            long?[] cards = Array.ConvertAll(changedDeck.Cards, card => card == IDeck.Nobody ? null : card);
            // Decks are matched by Number, so the order in which they are sent doesn't matter. If
            // the player has no decks at all, the search gives null and the answer is false.
            if (decks?.FirstOrDefault(row => row.Number == changedDeck.Number) is not { } deck
                || !visit.CanFormDeck(cards))
                return false;
            deck.Cards = cards;
        }
        return true;
    }

    static Answer<Api.Deck.Lesson.Response.Main> SaveLessonDecks(Visit visit, Api.Deck.Lesson.Request.Main request)
    {
        var (decks, changedDecks) = (visit.User.u_deck_lesson!, request.deck_lesson ?? []);
        // This has to come before the flags are copied: true means that a row was found for each
        // sent deck, and First below counts on that.
        if (!TrySaveDecks(visit, decks, changedDecks)) return enStatusCode.BadRequest;
        foreach (var changedDeck in changedDecks)
            decks.First(deck => deck.deck_no == changedDeck.deck_no).main_deck_flag = changedDeck.main_deck_flag;
        // A unit that was made the main one just now takes the place of the old one.
        var mainDeck = decks.FirstOrDefault(deck => deck.main_deck_flag == 1
            && changedDecks.Any(changedDeck => changedDeck.deck_no == deck.deck_no))
            ?? decks.FirstOrDefault(deck => deck.main_deck_flag == 1) ?? decks[0];
        // Suppose deck 1 is the main one and the request sends only deck 2 with the flag set. For
        // a moment both have 1; deck 2 wins because it was sent, and deck 1 goes back to 0 here.
        // If no deck has the flag any more, the first deck gets it.
        foreach (var deck in decks) deck.main_deck_flag = deck == mainDeck ? 1 : 0;
        return new Api.Deck.Lesson.Response.Main();
    }

    static Answer<Api.Deck.Performance.Response.Main> SaveShowDecks(Visit visit,
        Api.Deck.Performance.Request.Main request) =>
        TrySaveDecks(visit, visit.User.u_deck_performance, request.deck_performance)
            ? new Api.Deck.Performance.Response.Main()
            : enStatusCode.BadRequest;

    static Answer<Api.Deck.Battle.Response.Main> SaveDuelDeck(Visit visit, Api.Deck.Battle.Request.Main request) =>
        TrySaveDecks(visit, visit.User.u_deck_battle, request.deck_battle)
            ? new Api.Deck.Battle.Response.Main()
            : enStatusCode.BadRequest;

    static Answer<Api.Deck.Favorite.Response.Main> SaveLineUp(Visit visit, Api.Deck.Favorite.Request.Main request) =>
        TrySaveDecks(visit, visit.User.u_deck_favorite, request.deck_favorite)
            ? new Api.Deck.Favorite.Response.Main()
            : enStatusCode.BadRequest;

    static Answer<Api.Deck.Namechange.Response.Main> RenameDeck(Visit visit, Api.Deck.Namechange.Request.Main request)
    {
        // Ten characters pass and eleven don't, counted as string.Length does, in UTF-16 units.
        if (string.IsNullOrWhiteSpace(request.deck_name) || request.deck_name.Length > MaxNameLength)
            return enStatusCode.BadRequest;
        if (visit.World.IsBanned(request.deck_name)) return enStatusCode.ContainedNgword;
        var (user, no) = (visit.User, request.deck_no);
        switch (request.deck_type)
        {
            case IDeck.LessonDeckType when user.u_deck_lesson!.FirstOrDefault(deck => deck.deck_no == no) is { } deck:
                deck.deck_name = request.deck_name;
                break;
            case IDeck.ShowDeckType when user.u_deck_performance!
                .FirstOrDefault(deck => deck.deck_no == no) is { } deck:
                deck.deck_name = request.deck_name;
                break;
            case IDeck.LineUpType when user.u_deck_favorite!.FirstOrDefault(deck => deck.deck_no == no) is { } deck:
                deck.deck_name = request.deck_name;
                break;
            // A deck number that the player doesn't have fails its when clause and ends here, as
            // does a type without a case, so nothing is renamed.
            default: return enStatusCode.BadRequest;
        }
        return new Api.Deck.Namechange.Response.Main();
    }
}
