namespace Quorel.Server.Answers;

/// <summary>Answers the calls that change decks. A card may stand in several decks, but not twice in one.</summary>
static class DeckCalls
{
    const int MaxNameLength = 10;

    public static void Add(CallTable calls)
    {
        calls.On(Calls.DeckLesson, Lesson, worksAfterDayChange: true);
        calls.On(Calls.DeckPerformance, SaveShowDecks, worksAfterDayChange: true);
        calls.On(Calls.DeckBattle, SaveDuelDeck, worksAfterDayChange: true);
        calls.On(Calls.DeckFavorite, SaveLineUp, worksAfterDayChange: true);
        calls.On(Calls.DeckNamechange, Rename, worksAfterDayChange: true);
    }

    /// <summary>Takes over changed decks; false when a deck isn't there or its cards can't stand together.</summary>
    public static bool TrySave(Visit visit, IDeck[]? decks, IEnumerable<IDeck>? changes)
    {
        foreach (var change in changes ?? [])
        {
            long?[] cards = Array.ConvertAll(change.Cards, card => card == IDeck.Nobody ? null : card);
            if (decks?.FirstOrDefault(row => row.Number == change.Number) is not { } deck || !visit.CanFormDeck(cards))
                return false;
            deck.Cards = cards;
        }
        return true;
    }

    static Answer<Api.Deck.Lesson.Response.Main> Lesson(Visit visit, Api.Deck.Lesson.Request.Main request)
    {
        var (decks, changes) = (visit.User.u_deck_lesson!, request.deck_lesson ?? []);
        if (!TrySave(visit, decks, changes)) return enStatusCode.BadRequest;
        foreach (var change in changes)
            decks.First(deck => deck.deck_no == change.deck_no).main_deck_flag = change.main_deck_flag;
        // A unit that was made the main one just now takes the place of the old one.
        var mainDeck = decks.FirstOrDefault(deck => deck.main_deck_flag == 1
            && changes.Any(change => change.deck_no == deck.deck_no))
            ?? decks.FirstOrDefault(deck => deck.main_deck_flag == 1) ?? decks[0];
        foreach (var deck in decks) deck.main_deck_flag = deck == mainDeck ? 1 : 0;
        return new Api.Deck.Lesson.Response.Main();
    }

    static Answer<Api.Deck.Performance.Response.Main> SaveShowDecks(Visit visit,
        Api.Deck.Performance.Request.Main request) =>
        TrySave(visit, visit.User.u_deck_performance, request.deck_performance)
            ? new Api.Deck.Performance.Response.Main()
            : enStatusCode.BadRequest;

    static Answer<Api.Deck.Battle.Response.Main> SaveDuelDeck(Visit visit, Api.Deck.Battle.Request.Main request) =>
        TrySave(visit, visit.User.u_deck_battle, request.deck_battle)
            ? new Api.Deck.Battle.Response.Main()
            : enStatusCode.BadRequest;

    static Answer<Api.Deck.Favorite.Response.Main> SaveLineUp(Visit visit, Api.Deck.Favorite.Request.Main request) =>
        TrySave(visit, visit.User.u_deck_favorite, request.deck_favorite)
            ? new Api.Deck.Favorite.Response.Main()
            : enStatusCode.BadRequest;

    static Answer<Api.Deck.Namechange.Response.Main> Rename(Visit visit, Api.Deck.Namechange.Request.Main request)
    {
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
            default: return enStatusCode.BadRequest;
        }
        return new Api.Deck.Namechange.Response.Main();
    }
}
