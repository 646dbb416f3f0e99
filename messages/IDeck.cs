namespace Quorel.Messages;

/// <summary>
/// A cast as a list. The generator gives this to every record with a deck_no and places from card_no_1 on.
/// </summary>
public interface IDeck
{
    /// <summary>An empty place in records that have no other word for it.</summary>
    const long Nobody = -1;

    /// <summary>From 1.</summary>
    int Number { get; }

    /// <summary>Somebody stands at each place.</summary>
    bool IsFull { get; }

    /// <summary>The numbers of its cards, place by place. What is read is a copy.</summary>
    long?[] Cards { get; set; }
}
