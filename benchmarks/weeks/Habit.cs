namespace Quorel.Benchmarks.Weeks;

/// <summary>A part of the game that a simulated player may leave out after the first evening.</summary>
public enum GamePart { Events, Stories, Shows, Shifts, Lessons, Plays, Presents, Friends, Draws, Exchange, Growth }

/// <summary>How a simulated player plays after the first evening.</summary>
/// <param name="VisitHours">The hours of the day when the player comes, for <paramref name="VisitMinutes"/>.</param>
/// <param name="CastsPartnerTroupe">Whether the player takes the partner's troupe to a lesson, not whom the game
/// proposes.</param>
/// <param name="MaxPearlsBoughtPerDay">The most pearls that the player buys on one day.</param>
/// <param name="Days">The number of days that are simulated.</param>
/// <param name="SkippedParts">The parts of the game that the player never touches.</param>
sealed record Habit(
    string Name, IReadOnlyList<double> VisitHours, int VisitMinutes, bool CastsPartnerTroupe = false,
    int MaxPearlsBoughtPerDay = 0, int Days = 60, GamePart[]? SkippedParts = null)
{
    /// <summary>Whether visits are so long that the player first eats all food, and then waits for stamina.</summary>
    public bool StaysAllDay => VisitMinutes > 60;

    public bool Plays(GamePart part) => SkippedParts?.Contains(part) != true;
}
