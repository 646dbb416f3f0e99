using Microsoft.Data.Sqlite;

namespace Quorel.Server.Storage;

/// <summary>
/// One SQLite connection with its prepared statements. The caller takes care that one thread uses it at a time.
/// </summary>
public sealed class Database : IDisposable
{
    const int DamagedError = 11, DiskFullError = 13, NoDatabaseError = 26;
    const int TimeoutInSeconds = 5;

    readonly SqliteConnection m_connection;
    readonly Dictionary<string, SqliteCommand> m_statements = [];

    /// <param name="path">The file, made when it is missing; null keeps everything in memory.</param>
    public Database(string? path)
    {
        // Without pooling, the file can be moved as soon as the database is closed.
        m_connection = new(new SqliteConnectionStringBuilder
        {
            DataSource = path ?? ":memory:", Pooling = false, DefaultTimeout = TimeoutInSeconds
        }.ToString());
        try
        {
            RunChecked(m_connection.Open);
            // Answers must outlast a power cut, too: the player may have seen what his last pearls have drawn.
            if (path is not null) Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Whether the whole database can be read and agrees with its indexes.</summary>
    public bool IsUndamaged
    {
        get
        {
            try { return Read("PRAGMA integrity_check(1)", static row => row.Text(0)) is ["ok"]; }
            catch (DamagedException) { return false; }
        }
    }

    /// <summary>Runs one or more statements.</summary>
    /// <param name="values">What ?1, ?2 and so on stand for.</param>
    public void Run(string statement, params ReadOnlySpan<object?> values)
    {
        var command = Prepare(statement, values);
        RunChecked(() => command.ExecuteNonQuery());
    }

    /// <summary>Reads every row of an answer through <paramref name="read"/>.</summary>
    public List<T> Read<T>(string statement, Func<Row, T> read, params ReadOnlySpan<object?> arguments)
    {
        var command = Prepare(statement, arguments);
        var rows = new List<T>();
        RunChecked(() =>
        {
            using var answer = command.ExecuteReader();
            while (answer.Read()) rows.Add(read(new Row(answer)));
        });
        return rows;
    }

    /// <summary>
    /// Does everything in <paramref name="work"/>, or nothing of it when it throws or its result isn't worth keeping.
    /// </summary>
    public T Transact<T>(Func<T> work, Func<T, bool>? shouldCommit = null)
    {
        Run("BEGIN IMMEDIATE");
        try
        {
            var result = work();
            if (shouldCommit == null || shouldCommit(result)) Run("COMMIT");
            return result;
        }
        finally
        {
            // Changes that weren't committed are taken back, unless that has happened already, as on a full disk.
            bool isTransactionOpen = SQLitePCL.raw.sqlite3_get_autocommit(m_connection.Handle) == 0;
            if (isTransactionOpen) Run("ROLLBACK");
        }
    }

    public void Dispose()
    {
        foreach (var statement in m_statements.Values) statement.Dispose();
        m_connection.Dispose();
    }

    SqliteCommand Prepare(string statement, ReadOnlySpan<object?> arguments)
    {
        if (!m_statements.TryGetValue(statement, out var command))
        {
            command = m_connection.CreateCommand();
            command.CommandText = statement;
            for (int i = 1; i <= arguments.Length; i++) command.Parameters.Add(new() { ParameterName = $"?{i}" });
            m_statements[statement] = command;
        }
        for (int i = 0; i < arguments.Length; i++) command.Parameters[i].Value = arguments[i] ?? DBNull.Value;
        return command;
    }

    static void RunChecked(Action action)
    {
        try { action(); }
        catch (SqliteException e)
        {
            throw e.SqliteErrorCode switch
            {
                DamagedError or NoDatabaseError => new DamagedException(e.Message),
                DiskFullError => new FullException(e.Message),
                _ => new IOException(e.Message),
            };
        }
    }

    /// <summary>The row at which a reader stands.</summary>
    public readonly struct Row(SqliteDataReader reader)
    {
        public long Number(int column) => reader.GetInt64(column);
        public string Text(int column) => reader.GetString(column);
        public byte[] Bytes(int column) => reader.GetFieldValue<byte[]>(column);
    }
}
