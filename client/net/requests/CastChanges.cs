namespace Quorel.Net.Requests;

/// <summary>
/// Screens change the player's casts where they lie. This is made before, and knows what the server has: the difference
/// is sent, or put back.
/// </summary>
public sealed class CastChanges(Sys.UnitType kind)
{
    readonly HashSet<int> m_noted = [];
    List<(long?[] Cards, int Main)> m_sent = Read(kind);

    /// <summary>Which casts the server has otherwise, from 1.</summary>
    public List<int> Numbers =>
        [.. Read(kind).Zip(m_sent).Index()
            .Where(one => one.Item.First.Main != one.Item.Second.Main
                || !one.Item.First.Cards.SequenceEqual(one.Item.Second.Cards)).Select(static one => one.Index + 1)
            .Union(m_noted)];

    /// <summary>Has a cast sent also when it looks the same.</summary>
    public void Note(int number) => m_noted.Add(number);

    /// <param name="then">At once when there is nothing to send.</param>
    public void Send(Action? then)
    {
        var numbers = Numbers;
        if (numbers.Count == 0)
        {
            then?.Invoke();
            return;
        }
        Request(numbers, SysRequest.Then(() =>
        {
            m_noted.Clear();
            m_sent = Read(kind);
            then?.Invoke();
        }));
    }

    /// <summary>For whoever is led to the title, and can't leave the page as he would.</summary>
    public void Owe()
    {
        if (Numbers is { Count: > 0 } numbers) Request(numbers, SysRequest.Later);
    }

    void Request(List<int> numbers, Action<enStatusCode> answered)
    {
        Action<IReadOnlyList<int>, Action<enStatusCode>> request = kind switch
        {
            Sys.UnitType.Lesson => SysRequestUnit.DeckLesson,
            Sys.UnitType.Performance => SysRequestUnit.DeckPerformance,
            _ => SysRequestUnit.DeckFavorite,
        };
        request(numbers, answered);
    }

    public void PutBack()
    {
        foreach (var (deck, sent) in SysUser.DecksOf(kind).Zip(m_sent))
        {
            deck.Cards = sent.Cards;
            if (deck is UDeckLessonObject unit) unit.main_deck_flag = sent.Main;
        }
    }

    static List<(long?[] Cards, int Main)> Read(Sys.UnitType kind) =>
        [.. SysUser.DecksOf(kind)
            .Select(static deck => (deck.Cards, (deck as UDeckLessonObject)?.main_deck_flag ?? 0))];
}
