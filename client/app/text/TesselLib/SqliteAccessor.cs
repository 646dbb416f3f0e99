using SQLitePCL;

namespace TesselLib;

/// <summary>
/// Reads a local database, one statement a call. Between two calls the file is closed. Its owner lets in one thread at
/// a time.
/// </summary>
public sealed class SqliteAccessor
{
    static SqliteAccessor() => Batteries_V2.Init();

    sqlite3? m_databaseHandle;

    public SqliteAccessor(string dbName, string filepath)
    {
        pathDB = Path.Combine(filepath, dbName);
        HasFile = File.Exists(pathDB);
    }

    public string pathDB { get; }

    /// <summary>Whether the file was there when this object was made. Without it nothing is ever read.</summary>
    public bool HasFile { get; }
    public bool Executable => HasFile;

    /// <summary>All rows of a result, copied.</summary>
    public sealed class SQLiteTable
    {
        readonly List<Dictionary<string, object?>> m_records = [];

        public int RecordCount => m_records.Count;
        public Dictionary<string, object?> GetRecord(int index) => m_records[index];
        public void AddRecord() => m_records.Add([]);
        public void AddColumn(int index, string name, object? value) => m_records[index].Add(name, value);
        [ForPatches] public void SetColumn(int index, string name, object? value) => m_records[index][name] = value;
    }

    public bool open() => open(pathDB);

    public bool open(string path)
    {
        if (m_databaseHandle != null) return false;
        if (raw.sqlite3_open_v2(path, out var handle, raw.SQLITE_OPEN_READWRITE | raw.SQLITE_OPEN_CREATE, vfs: null)
            == raw.SQLITE_OK)
        {
            m_databaseHandle = handle;
            return true;
        }
        handle?.Dispose();
        return false;
    }

    public bool close()
    {
        if (m_databaseHandle == null || raw.sqlite3_close(m_databaseHandle) != raw.SQLITE_OK) return false;
        m_databaseHandle = null;
        return true;
    }

    public void ForceClose() => close();

    /// <summary>Returns the rows, null without a readable file, or an empty table for a wrong statement.</summary>
    public SQLiteTable? ExecuteQuery(string query)
    {
        if (!HasFile) return null;
        open();
        if (m_databaseHandle == null) return null;
        var table = new SQLiteTable();
        if (raw.sqlite3_prepare_v2(m_databaseHandle, query, out var stmt) == raw.SQLITE_OK)
            using (stmt)
            {
                int columns = raw.sqlite3_column_count(stmt);
                for (int row = 0; raw.sqlite3_step(stmt) == raw.SQLITE_ROW; row++)
                {
                    table.AddRecord();
                    for (int i = 0; i < columns; i++) Read(table, row, stmt, i);
                }
            }
        close();
        return table;
    }

    static void Read(SQLiteTable table, int row, sqlite3_stmt stmt, int column)
    {
        int columnType = raw.sqlite3_column_type(stmt, column);
        if (columnType == raw.SQLITE_BLOB) return;
        table.AddColumn(row, raw.sqlite3_column_name(stmt, column).utf8_to_string(), columnType switch
        {
            raw.SQLITE_INTEGER => raw.sqlite3_column_int(stmt, column),
            raw.SQLITE_FLOAT => raw.sqlite3_column_double(stmt, column),
            raw.SQLITE_TEXT => raw.sqlite3_column_text(stmt, column).utf8_to_string(),
            _ => null,
        });
    }

    /// <summary>Runs a statement without a result. Returns whether it ran to its end.</summary>
    [ForPatches] public bool executeNonQuery(string query)
    {
        if (!HasFile) return false;
        open();
        if (m_databaseHandle == null) return false;
        bool isDone = false;
        if (raw.sqlite3_prepare_v2(m_databaseHandle, query, out var stmt) == raw.SQLITE_OK)
            using (stmt) isDone = raw.sqlite3_step(stmt) == raw.SQLITE_DONE;
        close();
        return isDone;
    }
}
