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
    /// <summary>The value that was reached, as for all that follow. Other deeds are added up.</summary>
    Rank, CardLevel, Cards, DaysRunning,
}
