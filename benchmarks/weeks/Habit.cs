namespace Quorel.Benchmarks.Weeks;

/// <summary>What somebody does or leaves, when the first evening is over.</summary>
public enum Part { Events, Stories, Shows, Shifts, Lessons, Plays, Presents, Friends, Draws, Exchange, Growth }

/// <summary>How somebody plays after the first evening.</summary>
/// <param name="Hours">When he comes by each day, for <paramref name="Minutes"/>.</param>
/// <param name="Thinks">Whether he takes the partner's troupe to a lesson; others take whom the game proposes.</param>
/// <param name="Pearls">So many he buys on a day at most.</param>
/// <param name="Days">How long he is followed.</param>
/// <param name="Without">What he never does.</param>
sealed record Habit(
    string Name, IReadOnlyList<double> Hours, int Minutes, bool Thinks = false, int Pearls = 0, int Days = 60,
    Part[]? Without = null)
{
    /// <summary>Somebody who is there all day, eats whatever there is and waits for more.</summary>
    public bool Stays => Minutes > 60;

    public bool Does(Part part) => Without?.Contains(part) != true;
}
