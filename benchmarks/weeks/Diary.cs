using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Benchmarks.Weeks;

/// <summary>What the weeks were like for one player.</summary>
sealed class Diary
{
    /// <summary>A day's end.</summary>
    /// <param name="Show">What the best cast earns for 1 SP, on average of the three genres.</param>
    /// <param name="New">How many things were seen or done for the first time.</param>
    public sealed record Day(int Rank, long Show, int Stories, int Coins, int New);

    /// <param name="Place">Among the neighbours; 0 for who had no points.</param>
    public sealed record Contest(MEventObject Event, long Points, int Place);

    readonly HashSet<string> m_seen = [];
    int m_new;

    public List<Day> Days { get; } = [];
    public List<Contest> Contests { get; } = [];

    public void See(string what)
    {
        if (m_seen.Add(what)) m_new++;
    }

    public void Close(int rank, long show, int stories, int coins)
    {
        Days.Add(new(rank, show, stories, coins, m_new));
        m_new = 0;
    }

    /// <summary>The day on which a rank was reached.</summary>
    public int? DayOf(int rank) => Days.FindIndex(day => day.Rank >= rank) is >= 0 and var place ? place + 1 : null;
}
