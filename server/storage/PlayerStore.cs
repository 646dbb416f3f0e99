namespace Quorel.Server.Storage;

/// <summary>Keeps the players: a row for each member of their data, written when it changed.</summary>
public sealed class PlayerStore : IDisposable
{
    /// <summary>The account that a client names before the player has signed in.</summary>
    public static readonly string AccountBeforeSignIn = Guid.Empty.ToString();

    /// <summary>The columns that hold the members of <see cref="ServerClock.State"/>, in the same order.</summary>
    const string ClockColumns = "first, ahead, served, seen, ran, skipped";

    const string CreateTables = """
        CREATE TABLE IF NOT EXISTS player (player_id INTEGER PRIMARY KEY,
            account TEXT NOT NULL UNIQUE, public_id INTEGER);
        CREATE TABLE IF NOT EXISTS member (player_id INTEGER, name TEXT, data BLOB,
            PRIMARY KEY (player_id, name)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS answer (player_id INTEGER PRIMARY KEY, request TEXT, data BLOB);
        CREATE TABLE IF NOT EXISTS served (no INTEGER PRIMARY KEY, player_id INTEGER, request TEXT);
        CREATE INDEX IF NOT EXISTS served_to ON served (player_id);
        CREATE TABLE IF NOT EXISTS time (one INTEGER PRIMARY KEY, first INTEGER, ahead INTEGER, served INTEGER,
            seen INTEGER, ran INTEGER, skipped INTEGER);
        CREATE TABLE IF NOT EXISTS calendar (one INTEGER PRIMARY KEY, begins TEXT);
        """;

    /// <summary>
    /// Makes indexes that aren't for searching. They hold all data a second time, so that a damaged byte is found.
    /// </summary>
    const string CreateIndexesForChecks = $"""
        CREATE INDEX IF NOT EXISTS member_twice ON member (data);
        CREATE INDEX IF NOT EXISTS time_twice ON time ({ClockColumns});
        CREATE INDEX IF NOT EXISTS calendar_twice ON calendar (begins);
        """;

    /// <summary>The number of a player's last requests that are recognised when they come again.</summary>
    const int MaxRememberedRequests = 100;

    readonly Lock m_lock = new();
    readonly Database m_database;
    readonly PlayerFile? m_file;

    /// <param name="start">The time in a store that is new; in an older one the saved time goes on.</param>
    /// <param name="computerClock">This computer's clock.</param>
    public PlayerStore(string? path, DateTime start, TimeProvider computerClock)
    {
        if (path is not null) m_file = new(path, computerClock);
        m_database = m_file?.Open() ?? new(path: null); // without a file, players stay in memory
        m_database.Run(CreateTables);
        m_database.Run(CreateIndexesForChecks);
        if (ReadClock(computerClock) is { } savedState) Clock = new(savedState, computerClock);
        else
        {
            Clock = new(start, computerClock);
            m_database.Run("INSERT OR REPLACE INTO calendar VALUES (1, ?1)", ServerDate.Text(start.Date));
        }
        SaveClock();
        // Older stores have no first day. Their calendar has the dates that are written in the tables.
        FirstDay = m_database.Read("SELECT begins FROM calendar", static row => ServerDate.Read(row.Text(0)))
            is [var savedFirstDay] ? savedFirstDay : WorldData.CalendarStart;
    }

    public ServerClock Clock { get; }

    /// <summary>The day on which the calendar began.</summary>
    public DateTime FirstDay { get; }

    public FileRestoration? PlayersFileRestoration => m_file?.PlayersFileRestoration;

    ServerClock.State? ReadClock(TimeProvider computerClock)
    {
        if (m_database.Read($"SELECT {ClockColumns} FROM time",
            static row => new ServerClock.State(FirstTimeAhead: new(row.Number(0)), TimeAhead: new(row.Number(1)),
                GameTime: new(row.Number(2)), ComputerTime: new(row.Number(3), DateTimeKind.Utc),
                UptimeTicks: row.Number(4), SkippedTime: new(row.Number(5)))) is [var savedState])
            return savedState;
        // Older stores only have the game's time and the computer's time of their beginning, from which the game's time
        // is counted on.
        if (m_database.Read("SELECT 1 FROM sqlite_master WHERE name = 'start'", static _ => true).Count == 0)
            return null;
        var utcNow = computerClock.GetUtcNow().UtcDateTime;
        var gameTimes = m_database.Read("SELECT world, ticks FROM start", row =>
        {
            var (firstGameTime, firstComputerTicks) = (ServerDate.Read(row.Text(0)), row.Number(1));
            return firstGameTime.AddTicks(utcNow.Ticks - firstComputerTicks);
        });
        if (gameTimes is not [var gameTime]) return null;
        var timeAhead = TimeSpan.FromDays(Math.Round((gameTime - computerClock.GetLocalNow().DateTime).TotalDays));
        return new(FirstTimeAhead: timeAhead, timeAhead, gameTime, ComputerTime: utcNow,
            UptimeTicks: 0, SkippedTime: TimeSpan.Zero);
    }

    void SaveClock()
    {
        var (firstTimeAhead, timeAhead, gameTime, computerTime, uptimeTicks, skippedTime) = Clock.CurrentState;
        m_database.Run("INSERT OR REPLACE INTO time VALUES (1, ?1, ?2, ?3, ?4, ?5, ?6)", firstTimeAhead.Ticks,
            timeAhead.Ticks, gameTime.Ticks, computerTime.Ticks, uptimeTicks, skippedTime.Ticks);
    }

    /// <summary>Runs one call as one transaction. Calls wait for each other.</summary>
    /// <param name="shouldCommit">Decides by the call's result whether its changes are kept.</param>
    public T RunTransaction<T>(Func<T> call, Func<T, bool>? shouldCommit = null)
    {
        lock (m_lock)
        {
            m_file?.CopyDaily();
            return m_database.Transact(call, shouldCommit);
        }
    }

    public string OnlyAccount() => m_database.Read("SELECT account FROM player", row => row.Text(0)).Single();

    public Player? Find(string account)
    {
        if (m_database.Read("SELECT player_id FROM player WHERE account = ?1", row => row.Number(0), account)
            is not [var id])
            return null;
        return new(m_database.Read("SELECT name, data FROM member WHERE player_id = ?1",
            row => (Name: row.Text(0), Data: row.Bytes(1)), id));
    }

    /// <summary>
    /// Finds the player of an account. In plays and tests, where players aren't saved, a player who signs in goes on as
    /// the one who was there before.
    /// </summary>
    public Player? FindOrTakeNobodysPlayer(string account)
    {
        bool arePlayersSaved = m_file is not null;
        return Find(account) ?? (!arePlayersSaved && account != "" ? Find(AccountBeforeSignIn) : null);
    }

    /// <summary>Makes a player who has nothing but ids.</summary>
    public Player Add(string account)
    {
        m_database.Run("INSERT INTO player (account) VALUES (?1)", account);
        uint id = (uint)m_database.Read("SELECT player_id FROM player WHERE account = ?1",
            row => row.Number(0), account)[0];
        m_database.Run("UPDATE player SET public_id = ?1 WHERE player_id = ?2", CreatePublicId(id), id);
        return new([]) { User = { player_id = id, public_id = CreatePublicId(id) } };
    }

    /// <summary>
    /// Gives a player to another account, and so to another device. The account's former player is kept aside.
    /// </summary>
    public void MoveToAccount(Player player, string account)
    {
        const string keepFormerPlayerAside =
            "UPDATE player SET account = account || ' ' || player_id WHERE account = ?1";
        m_database.Run(keepFormerPlayerAside, account);
        m_database.Run("UPDATE player SET account = ?1 WHERE player_id = ?2", account, player.User.player_id);
    }

    public Player? FindById(uint id) =>
        m_database.Read("SELECT account FROM player WHERE player_id = ?1", row => row.Text(0), id) is [var account]
            ? Find(account)
            : null;

    public Player? FindByPublicId(uint publicId) =>
        m_database.Read("SELECT account FROM player WHERE public_id = ?1", row => row.Text(0), publicId)
            is [var account]
            ? Find(account)
            : null;

    public void Save(Player player)
    {
        foreach (var (name, data) in player.FindChanges())
            m_database.Run("INSERT OR REPLACE INTO member VALUES (?1, ?2, ?3)", player.User.player_id, name, data);
        SaveClock();
    }

    /// <summary>The last answer to the player, if the player now repeats the request for it; else null.</summary>
    public byte[]? FindLastAnswer(Player player, string request) =>
        m_database.Read("SELECT data FROM answer WHERE player_id = ?1 AND request = ?2", row => row.Bytes(0),
            player.User.player_id, request).FirstOrDefault();

    /// <summary>
    /// Whether this very request was answered before. A client's ids rise, but its clock may be set back, so they
    /// aren't compared.
    /// </summary>
    public bool HasServed(Player player, string request) =>
        m_database.Read("SELECT no FROM served WHERE player_id = ?1 AND request = ?2", row => row.Number(0),
            player.User.player_id, request).Count > 0;

    public void KeepAnswer(Player player, string request, byte[] answer)
    {
        uint id = player.User.player_id;
        m_database.Run("INSERT OR REPLACE INTO answer VALUES (?1, ?2, ?3)", id, request, answer);
        m_database.Run("INSERT INTO served (player_id, request) VALUES (?1, ?2)", id, request);
        const string forgetAllButLatest = """
            DELETE FROM served WHERE no IN
                (SELECT no FROM served WHERE player_id = ?1 ORDER BY no DESC LIMIT -1 OFFSET ?2)
            """;
        m_database.Run(forgetAllButLatest, id, MaxRememberedRequests);
    }

    public void Dispose()
    {
        m_file?.CopyAtEnd(m_database);
        m_database.Dispose();
    }

    /// <summary>Makes an id of nine digits that doesn't tell how many players there are.</summary>
    static uint CreatePublicId(uint id) => 100_000_000 + (uint)(id * 7_654_321L % 899_999_981);
}
