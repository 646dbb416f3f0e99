namespace Quorel.Features.Duel.Chance;

/// <summary>The cards in a row: they come out of the hat, turn, and go back into it when they are marked.</summary>
public sealed class EtudeChanceCardIconGroup : Component
{
    /// <summary>The seconds between two cards, and for cards to land, to turn, to leave, and to light up.</summary>
    const float CardDelay = 0.1f, LandDuration = 0.35f, TurnDuration = 0.4f, LeaveDuration = 0.25f, ShineDuration = 1;

    [Authored] EtudeChanceCardIcon[] m_card = [];

    /// <summary>The marked cards as the server reads them: the first card is the highest bit.</summary>
    public int CardBit => BitsOf(m_card.Select(static card => card.IsMarked));

    public bool IsAnyMarked => Array.Exists(m_card, static card => card.IsMarked);

    /// <param name="btnEvent">Called when a card was marked or unmarked.</param>
    public void Setting(int[] hatCards, Action btnEvent)
    {
        for (int i = 0; i < m_card.Length; i++)
        {
            m_card[i].SetIcon(hatCards[i]);
            m_card[i].SetEvent(btnEvent);
        }
        Enable(false);
    }

    public void Enable(bool isOn)
    {
        foreach (var card in m_card) card.CanBeTouched = isOn;
    }

    public IEnumerator In() => In(m_card);

    /// <summary>Replaces the marked cards by the new ones that the server has drawn.</summary>
    public IEnumerator Change(int[] hatCards)
    {
        var markedCards = m_card.Where(static card => card.IsMarked).ToList();
        foreach (var card in markedCards) card.Out();
        if (markedCards.Count > 0) yield return Wait.Seconds(LeaveDuration);
        for (int i = 0; i < m_card.Length; i++) m_card[i].SetIcon(hatCards[i]);
        yield return In(markedCards);
    }

    /// <summary>Lights up the cards that show the same character as another card.</summary>
    public IEnumerator Result(int[] hatCards)
    {
        bool[] hasTwin = hitCharaIds(hatCards);
        for (int i = 0; i < m_card.Length; i++) if (hasTwin[i]) m_card[i].Shine();
        yield return Wait.Seconds(ShineDuration);
    }

    /// <summary>Returns a number with a bit for each card, which is 1 when the card is marked.</summary>
    public static int BitsOf(IEnumerable<bool> isMarked) =>
        isMarked.Aggregate(0, static (bits, isNextMarked) => bits << 1 | (isNextMarked ? 1 : 0));

    /// <summary>For each card from the hat, whether another one is alike.</summary>
    public static bool[] hitCharaIds(int[] hatCards) =>
        [.. hatCards.Select(one => hatCards.Count(other => other == one) > 1)];

    static IEnumerator In(IReadOnlyCollection<EtudeChanceCardIcon> cards)
    {
        if (cards.Count == 0) yield break;
        foreach (var card in cards)
        {
            card.In();
            yield return Wait.Seconds(CardDelay);
        }
        yield return Wait.Seconds(LandDuration);
        foreach (var card in cards) card.Open();
        EtudeChanceSoundManager.CardOpen();
        yield return Wait.Seconds(TurnDuration);
    }
}
