namespace Quorel.Server.Visits;

/// <summary>The client that calls, as the headers of the request tell.</summary>
/// <param name="RevisionLow">The revision of the card rules that the client has kept; <paramref name="RevisionEvent"/>
/// is that of the event tables.</param>
public sealed record Caller(string Account, string RequestId = "", string RevisionLow = "", string RevisionEvent = "");

/// <summary>
/// One call being served: the client, the time, and the game's rules for everything that a call does to a player.
/// Changes are kept only when the call succeeds.
/// </summary>
public sealed partial class Visit(GameServer server, PlayerStore store, Player? player, Caller caller)
{
    Player? m_player = player;

    public GameServer Server => server;
    public PlayerStore Store => store;
    public WorldTables World { get; } = server.World;
    public Random Random => server.Random;
    public DateTime Now { get; } = server.Clock.Now;

    /// <summary>Now, on the clock by which LP and SP grow back: no hour is ever left out.</summary>
    DateTime NowWithSkippedTime { get; } = server.Clock.NowWithSkippedTime;
    public Caller Caller => caller;
    public string Account => caller.Account;
    public string NowText => ServerDate.Text(Now);

    /// <summary>
    /// Whether a date is reached. This also tells the end of events, shows and things, which are over in that very
    /// second.
    /// </summary>
    public bool HasCome(string? date) => ServerDate.HasCome(date, NowText);

    /// <summary>Whether a date is past, for lessons, offers and presents: they last through that second.</summary>
    public bool IsPast(string? date) => ServerDate.IsPast(date, NowText);

    /// <summary>The player who calls. Only calls that are open to everybody may come without one.</summary>
    public Player Player { get => m_player!; set => m_player = value; }
    public UserObject User => Player.User;
    public UStatusObject Status => Player.Status;

    /// <summary>Decides by chance whether something happens that happens in this many of 100 cases.</summary>
    public bool TryLuck(double percent) =>
        server.IsLucky is { } isLucky ? isLucky && percent > 0 : Random.NextDouble() * 100 < percent;

    public T PickRandom<T>(IReadOnlyList<T> list) => list[Random.Next(list.Count)];

    /// <summary>Picks one of several, each as likely as its weight.</summary>
    public T PickWeighted<T>(IReadOnlyList<T> list, Func<T, double> weight)
    {
        double remainingWeight = Random.NextDouble() * list.Sum(weight);
        foreach (var entry in list)
            if ((remainingWeight -= weight(entry)) < 0) return entry;
        return list[^1];
    }
}
