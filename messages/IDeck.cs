namespace Quorel.Messages;

/// <summary>
/// A deck whose cards can be read as a list. The generator gives this to every record with a deck_no and places from
/// card_no_1 on.
/// </summary>
public interface IDeck
{
    /// <summary>The value of an empty place, in records where a place can't be null.</summary>
    const long Nobody = -1;

    /// <summary>The values of <c>deck_type</c> in the call that renames a deck.</summary>
    const int LessonDeckType = 1, ShowDeckType = 2, LineUpType = 4;

    /// <summary>The deck's number, from 1.</summary>
    int Number { get; }

    /// <summary>Whether there is a card in each place.</summary>
    bool IsFull { get; }

    /// <summary>The numbers of the cards, place by place. Reading gives a copy.</summary>
    long?[] Cards { get; set; }
}
