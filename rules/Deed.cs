namespace Quorel.Rules;

/// <summary>
/// What players do and the house counts, for missions and titles. Titles name a deed by its word here, in small
/// letters.
/// </summary>
public enum Deed
{
    Lessons, Shows, Shifts, Plays, Episodes, FriendsAsked, FriendDraws, Flowers, Days, TransferCode, DuelsLost,
    Capsules,
    /// <summary>The most that one actor has had of them.</summary>
    Cheers,
    Linked,
    /// <summary>These are reached, not added up.</summary>
    Rank, CardLevel, Cards, DaysRunning,
}
