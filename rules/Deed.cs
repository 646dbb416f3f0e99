namespace Quorel.Rules;

/// <summary>
/// What players do and the server counts, for missions and titles. Cheers, Rank, CardLevel, Cards and DaysRunning keep
/// the highest value that was reached, and all others are added up. The table of titles names a deed as here, in small
/// letters.
/// </summary>
public enum Deed
{
    Lessons, Shows, Shifts, PlaysWatched, Episodes, FriendsAsked, FriendDraws, Flowers, Days, TransferCode, DuelsLost,
    Capsules,
    /// <summary>The most cheers that the player has given to one actor.</summary>
    Cheers,
    AccountLinked,
    Rank, CardLevel, Cards, DaysRunning,
}
