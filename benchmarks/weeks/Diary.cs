using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Benchmarks.Weeks;

/// <summary>What a simulated player reached, day by day and event by event.</summary>
sealed class Diary
{
    /// <summary>What the player had at the end of a day.</summary>
    /// <param name="ShowPoints">The points that the best cast earns for 1 SP, on average of the three genres.</param>
    /// <param name="NewCount">The number of things that the player saw or did for the first time.</param>
    public sealed record Day(int Rank, long ShowPoints, int Stories, int Coins, int NewCount);

    /// <param name="Place">The player's place in the event's ranking, or 0 without points.</param>
    public sealed record EndedEvent(MEventObject Event, long Points, int Place);

    readonly HashSet<string> m_knownSubjects = [];
    int m_newCount;

    public List<Day> Days { get; } = [];
    public List<EndedEvent> EndedEvents { get; } = [];

    public void NoteIfNew(string subject)
    {
        if (m_knownSubjects.Add(subject)) m_newCount++;
    }

    public void EndDay(int rank, long showPoints, int stories, int coins)
    {
        Days.Add(new(rank, showPoints, stories, coins, m_newCount));
        m_newCount = 0;
    }

    /// <summary>Returns the day, from 1, on which the player reached a rank, or null when he never did.</summary>
    public int? FindDayOfRank(int rank) =>
        Days.FindIndex(day => day.Rank >= rank) is >= 0 and var index ? index + 1 : null;
}
