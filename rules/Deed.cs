namespace Quorel.Rules;

/// <summary>
/// What players do and the server counts, for missions and titles. The table of titles names a deed as here, in small
/// letters.
/// </summary>
public enum Deed
{
    Lessons, Shows, Shifts, Plays, Episodes, FriendsAsked, FriendDraws, Flowers, Days, TransferCode, DuelsLost,
    Capsules,
    /// <summary>The most cheers that the player has given to one actor.</summary>
    Cheers,
    Linked,
    /// <summary>
    /// This deed and those below keep the highest value that was reached, as Cheers does. All others are added up.
    /// </summary>
    Rank, CardLevel, Cards, DaysRunning,
}
