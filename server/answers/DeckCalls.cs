namespace Quorel.Server.Answers;

/// <summary>The player's line-ups. A card may stand in several of them, but not twice in one.</summary>
static class DeckCalls
{
    const int LongestName = 10;

    /// <summary>Stands for an empty place where a record has no other word for it.</summary>
    const long Nobody = -1;

    public static void Add(CallTable calls)
    {
        calls.On(Calls.DeckLesson, Lesson, ends: true);
        calls.On(Calls.DeckPerformance, Show, ends: true);
        calls.On(Calls.DeckBattle, Battle, ends: true);
        calls.On(Calls.DeckFavorite, Favorite, ends: true);
        calls.On(Calls.DeckNamechange, Name, ends: true);
    }

    /// <summary>The cards of a line-up as they are kept; null when they can't stand there together.</summary>
    static long?[]? Line(Visit visit, params long?[] cards)
    {
        cards = Array.ConvertAll(cards, card => card == Nobody ? null : card);
        return visit.CanStand(cards) ? cards : null;
    }

    static Answer<Api.Deck.Lesson.Response.Main> Lesson(Visit visit, Api.Deck.Lesson.Request.Main request)
    {
        var decks = visit.User.u_deck_lesson!;
        foreach (var change in request.deck_lesson ?? [])
        {
            if (decks.FirstOrDefault(row => row.deck_no == change.deck_no) is not { } deck) return enStatusCode.BadRequest;
            if (Line(visit, change.card_no_1, change.card_no_2, change.card_no_3, change.card_no_4,
                change.card_no_5) is not { } line) return enStatusCode.BadRequest;
            (deck.card_no_1, deck.card_no_2, deck.card_no_3, deck.card_no_4, deck.card_no_5) = (line[0], line[1], line[2], line[3], line[4]);
            deck.main_deck_flag = change.main_deck_flag;
        }
        // a unit that was made the main one just now takes the place of the old one
        var main = decks.FirstOrDefault(deck => deck.main_deck_flag == 1 && (request.deck_lesson ?? []).Any(change => change.deck_no == deck.deck_no))
            ?? decks.FirstOrDefault(deck => deck.main_deck_flag == 1) ?? decks[0];
        foreach (var deck in decks) deck.main_deck_flag = deck == main ? 1 : 0;
        return new Api.Deck.Lesson.Response.Main();
    }

    static Answer<Api.Deck.Performance.Response.Main> Show(Visit visit, Api.Deck.Performance.Request.Main request) =>
        SaveShows(visit, request.deck_performance?.Select(change => new UDeckPerformanceObject
        {
            deck_no = change.deck_no, card_no_1 = change.card_no_1, card_no_2 = change.card_no_2, card_no_3 = change.card_no_3, card_no_4 = change.card_no_4,
            card_no_5 = change.card_no_5,
        })) ? new Api.Deck.Performance.Response.Main() : enStatusCode.BadRequest;

    /// <summary>Takes over changed line-ups for shows; the start of a show sends them along.</summary>
    public static bool SaveShows(Visit visit, IEnumerable<UDeckPerformanceObject>? changes)
    {
        foreach (var change in changes ?? [])
        {
            if (visit.User.u_deck_performance!.FirstOrDefault(row => row.deck_no == change.deck_no) is not { } deck) return false;
            if (Line(visit, change.card_no_1, change.card_no_2, change.card_no_3, change.card_no_4, change.card_no_5) is not { } line) return false;
            (deck.card_no_1, deck.card_no_2, deck.card_no_3, deck.card_no_4, deck.card_no_5) = (line[0], line[1], line[2], line[3], line[4]);
        }
        return true;
    }

    static Answer<Api.Deck.Battle.Response.Main> Battle(Visit visit, Api.Deck.Battle.Request.Main request)
    {
        foreach (var change in request.deck_battle ?? [])
        {
            if (visit.User.u_deck_battle!.FirstOrDefault(row => row.deck_no == change.deck_no) is not { } deck) return enStatusCode.BadRequest;
            if (Line(visit, change.card_no_1, change.card_no_2, change.card_no_3, change.card_no_4,
                change.card_no_5) is not { } line) return enStatusCode.BadRequest;
            (deck.card_no_1, deck.card_no_2, deck.card_no_3, deck.card_no_4, deck.card_no_5) = (line[0], line[1], line[2], line[3], line[4]);
        }
        return new Api.Deck.Battle.Response.Main();
    }

    static Answer<Api.Deck.Favorite.Response.Main> Favorite(Visit visit, Api.Deck.Favorite.Request.Main request)
    {
        foreach (var change in request.deck_favorite ?? [])
        {
            if (visit.User.u_deck_favorite!.FirstOrDefault(row => row.deck_no == change.deck_no) is not { } deck) return enStatusCode.BadRequest;
            if (Line(visit, change.card_no_1, change.card_no_2, change.card_no_3, change.card_no_4, change.card_no_5,
                change.card_no_6) is not { } line) return enStatusCode.BadRequest;
            (deck.card_no_1, deck.card_no_2, deck.card_no_3, deck.card_no_4, deck.card_no_5, deck.card_no_6) = (line[0] ?? Nobody, line[1], line[2], line[3],
                line[4], line[5]);
        }
        return new Api.Deck.Favorite.Response.Main();
    }

    static Answer<Api.Deck.Namechange.Response.Main> Name(Visit visit, Api.Deck.Namechange.Request.Main request)
    {
        if (string.IsNullOrWhiteSpace(request.deck_name) || request.deck_name.Length > LongestName) return enStatusCode.BadRequest;
        if (visit.House.IsBanned(request.deck_name)) return enStatusCode.ContainedNgword;
        var (user, no) = (visit.User, request.deck_no);
        switch (request.deck_type)
        {
            case 1 when user.u_deck_lesson!.FirstOrDefault(deck => deck.deck_no == no) is { } deck: deck.deck_name = request.deck_name; break;
            case 2 when user.u_deck_performance!.FirstOrDefault(deck => deck.deck_no == no) is { } deck: deck.deck_name = request.deck_name; break;
            case 4 when user.u_deck_favorite!.FirstOrDefault(deck => deck.deck_no == no) is { } deck: deck.deck_name = request.deck_name; break;
            default: return enStatusCode.BadRequest;
        }
        return new Api.Deck.Namechange.Response.Main();
    }
}
