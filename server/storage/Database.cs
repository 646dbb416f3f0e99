using SQLitePCL;

namespace Quorel.Server.Storage;

/// <summary>One SQLite connection with its prepared statements. The caller takes care that one thread uses it at a time.</summary>
public sealed class Database : IDisposable
{
    readonly sqlite3 m_handle;
    readonly Dictionary<string, sqlite3_stmt> m_statements = [];

    static Database() => Batteries_V2.Init();

    /// <param name="path">The file, made when it is missing; null keeps everything in memory.</param>
    public Database(string? path)
    {
        int code = raw.sqlite3_open(path ?? ":memory:", out m_handle);
        if (code != raw.SQLITE_OK) throw new IOException($"{path} can't be opened: {raw.sqlite3_errstr(code).utf8_to_string()}");
        if (path is null) return;
        try { Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA busy_timeout = 5000"); }
        catch
        {
            m_handle.Dispose();
            throw;
        }
    }

    /// <summary>Whether all of it can be read, and says the same as its indexes.</summary>
    public bool IsSound
    {
        get
        {
            try { return Read("PRAGMA integrity_check(1)", static row => row.Text(0)) is ["ok"]; }
            catch (DamagedException) { return false; }
        }
    }

    /// <summary>Runs one or more statements without values.</summary>
    public void Run(string script) => Check(raw.sqlite3_exec(m_handle, script));

    public void Run(string statement, params ReadOnlySpan<object?> values)
    {
        var prepared = Prepare(statement, values);
        try { Check(raw.sqlite3_step(prepared)); }
        finally { raw.sqlite3_reset(prepared); }
    }

    /// <summary>Reads every row of an answer through <paramref name="read"/>.</summary>
    public List<T> Read<T>(string statement, Func<Row, T> read, params ReadOnlySpan<object?> values)
    {
        var prepared = Prepare(statement, values);
        var rows = new List<T>();
        try
        {
            while (Check(raw.sqlite3_step(prepared)) == raw.SQLITE_ROW) rows.Add(read(new Row(prepared)));
        }
        finally { raw.sqlite3_reset(prepared); }
        return rows;
    }

    /// <summary>Does everything in <paramref name="work"/>, or nothing of it when it throws or its result isn't worth keeping.</summary>
    public T Transact<T>(Func<T> work, Func<T, bool>? isKept = null)
    {
        Run("BEGIN IMMEDIATE");
        try
        {
            var result = work();
            Run(isKept?.Invoke(result) == false ? "ROLLBACK" : "COMMIT");
            return result;
        }
        catch
        {
            // On a full disk this has happened already.
            if (raw.sqlite3_get_autocommit(m_handle) == 0) Run("ROLLBACK");
            throw;
        }
    }

    public void Dispose()
    {
        foreach (var statement in m_statements.Values) statement.Dispose();
        m_handle.Dispose();
    }

    sqlite3_stmt Prepare(string statement, ReadOnlySpan<object?> values)
    {
        if (!m_statements.TryGetValue(statement, out var prepared))
        {
            Check(raw.sqlite3_prepare_v2(m_handle, statement, out prepared));
            m_statements[statement] = prepared;
        }
        for (int i = 0; i < values.Length; i++)
        {
            Check(values[i] switch
            {
                null => raw.sqlite3_bind_null(prepared, i + 1),
                string text => raw.sqlite3_bind_text(prepared, i + 1, text),
                byte[] bytes => raw.sqlite3_bind_blob(prepared, i + 1, bytes),
                var number => raw.sqlite3_bind_int64(prepared, i + 1, Convert.ToInt64(number)),
            });
        }
        return prepared;
    }

    int Check(int code) => code switch
    {
        raw.SQLITE_OK or raw.SQLITE_ROW or raw.SQLITE_DONE => code,
        raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB => throw new DamagedException(Error),
        raw.SQLITE_FULL => throw new FullException(Error),
        _ => throw new IOException(Error),
    };

    string Error => $"SQLite: {raw.sqlite3_errmsg(m_handle).utf8_to_string()}";

    /// <summary>The row at which a reader stands.</summary>
    public readonly struct Row(sqlite3_stmt statement)
    {
        public long Number(int column) => raw.sqlite3_column_int64(statement, column);
        public string Text(int column) => raw.sqlite3_column_text(statement, column).utf8_to_string();
        public byte[] Bytes(int column) => raw.sqlite3_column_blob(statement, column).ToArray();
    }
}
