namespace Quorel.Net.Requests;

/// <summary>
/// Finds what a screen has changed in the player's casts, to send the changes to the server or to undo them. It has to
/// be made before the changes, while the casts are as the server has them.
/// </summary>
public sealed class CastChanges(Sys.UnitType kind)
{
    readonly HashSet<int> m_castsMarkedChanged = [];
    List<(long?[] Cards, int MainDeckFlag)> m_sentCasts = ReadCasts(kind);

    /// <summary>The numbers of the casts to send, from 1: those that have changed or were noted.</summary>
    public List<int> ChangedCastNumbers =>
        [.. ReadCasts(kind).Zip(m_sentCasts).Index().Where(static cast => HasChanged(cast.Item.First, cast.Item.Second))
            .Select(static cast => cast.Index + 1).Union(m_castsMarkedChanged)];

    static bool HasChanged((long?[] Cards, int MainDeckFlag) cast, (long?[] Cards, int MainDeckFlag) sentCast) =>
        cast.MainDeckFlag != sentCast.MainDeckFlag || !cast.Cards.SequenceEqual(sentCast.Cards);

    /// <summary>Notes a cast, so that it is sent even when it hasn't changed.</summary>
    public void MarkChanged(int castNumber) => m_castsMarkedChanged.Add(castNumber);

    /// <param name="onSent">Called when the changes are sent, or at once when there are none.</param>
    public void Send(Action? onSent)
    {
        var numbers = ChangedCastNumbers;
        if (numbers.Count == 0)
        {
            onSent?.Invoke();
            return;
        }
        Request(numbers, SysRequest.OnSuccess(() =>
        {
            m_castsMarkedChanged.Clear();
            m_sentCasts = ReadCasts(kind);
            onSent?.Invoke();
        }));
    }

    /// <summary>Sends the changes later, for a player who is led to the title instead of leaving the page.</summary>
    public void SendLater()
    {
        if (ChangedCastNumbers is { Count: > 0 } numbers) Request(numbers, SysRequest.SendLater);
    }

    void Request(List<int> numbers, Action<enStatusCode> onAnswer)
    {
        Action<IReadOnlyList<int>, Action<enStatusCode>> request = kind switch
        {
            Sys.UnitType.Lesson => SysRequestUnit.DeckLesson,
            Sys.UnitType.Performance => SysRequestUnit.DeckPerformance,
            _ => SysRequestUnit.DeckFavorite,
        };
        request(numbers, onAnswer);
    }

    public void Restore()
    {
        foreach (var (deck, sentCast) in SysUser.DecksOf(kind).Zip(m_sentCasts))
        {
            deck.Cards = sentCast.Cards;
            if (deck is UDeckLessonObject lessonDeck) lessonDeck.main_deck_flag = sentCast.MainDeckFlag;
        }
    }

    static List<(long?[] Cards, int MainDeckFlag)> ReadCasts(Sys.UnitType kind) =>
        [.. SysUser.DecksOf(kind)
            .Select(static deck => (deck.Cards, (deck as UDeckLessonObject)?.main_deck_flag ?? 0))];
}
