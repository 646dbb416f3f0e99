namespace TesselLib;

/// <summary>
/// All texts of the game, from one database. Screens ask for whole categories, each of which is read on a thread of its
/// own, and then get texts by number from memory.
/// </summary>
public sealed partial class FixedStringManager : Component
{
    public enum IsStringVersionState { Success, StorageError, StringCopyError, AccessError }

    public const string OriginalStoragePath = "Asset/resource/stringoriginal", StoragePath = "Asset/resource/string";
    const string DatabaseFileName = "strings.sqlite3", SaveKeyStringVersion = "SaveKeyStringVersion", LANGUAGE = "jpn";

    /// <summary>The bytes that have to stay free beside the copy of the database.</summary>
    const long SecureSqliteStorage = 2097152;

    static FixedStringManager? s_instance;
    readonly Lock m_lockerDatabase = new(), m_lockerMappedStringTable = new(),
        m_lockerCategoryLoadingThreadDict = new();
    readonly Dictionary<Texts, StringTable> m_mappedStringTable = new(FixedStringAppCategory.CATEGORY_COUNT);
    readonly Dictionary<Texts, Task> m_categoryLoadingThreadDict = [];
    volatile SqliteAccessor? m_database;
    volatile bool m_isEnding;

    public static FixedStringManager? Instance => s_instance.LiveOrNull();

    public static bool IsStringVersion => AppSaveDataManager.IsString(SaveKeyStringVersion);

    /// <summary>Whether the texts that were delivered with the program are ready to be read.</summary>
    public static bool AreTextsReady => IsStringVersion;

    /// <summary>Why the last copy of the delivered texts failed.</summary>
    public static IsStringVersionState StringVersionState { get; private set; }

    /// <summary>
    /// Whether there is a database to read from. Doesn't take the lock, which a thread holds as long as it reads.
    /// </summary>
    public bool Prepared => m_database is { HasFile: true };

    protected override void Made()
    {
        if (Instance != null)
        {
            App.LogError("FixedStringManager's Instance overlapped!");
            return;
        }
        s_instance = this;
        copyStorageOriginal();
        LoadDB();
    }

    protected override void Gone()
    {
        if (s_instance != this) return;
        // A thread that still reads texts sees that the manager ends, and drops them.
        m_isEnding = true;
        lock (m_lockerCategoryLoadingThreadDict) m_categoryLoadingThreadDict.Clear();
        Unload();
        lock (m_lockerDatabase) m_database?.ForceClose();
        s_instance = null;
    }

    /// <summary>Takes the downloaded texts into use, or the delivered ones while nothing was downloaded.</summary>
    public void LoadDB()
    {
        string folder = AppPath.Private + (AppResourceManager.IsLocalOnly ? OriginalStoragePath : StoragePath);
        lock (m_lockerDatabase) m_database = new SqliteAccessor(DatabaseFileName, folder);
    }

    public void LoadCategoryAsync(Texts categoryId)
    {
        if (!Prepared)
        {
            App.LogError("文字列DBがロードされていないのにカテゴリをロードしようとしました。"); // the texts' database isn't open
            return;
        }
        lock (m_lockerCategoryLoadingThreadDict)
        {
            if (m_categoryLoadingThreadDict.ContainsKey(categoryId)) return;
            lock (m_lockerMappedStringTable) if (m_mappedStringTable.ContainsKey(categoryId)) return;
            m_categoryLoadingThreadDict.Add(categoryId, BackgroundWork.Run(() => LoadCategory(categoryId)));
        }
    }

    void LoadCategory(Texts categoryId)
    {
        string category = FixedStringAppCategory.GetCategoryAsString(categoryId)!;
        string query = $"SELECT id, {LANGUAGE} FROM strings WHERE category = '{category}' ORDER BY id";
        SqliteAccessor.SQLiteTable? rows;
        lock (m_lockerDatabase) rows = m_database?.ExecuteQuery(query);
        // Without a file the category stands empty: a screen that waits for it goes on, and each missing text is
        // reported.
        var table = new StringTable(rows?.RecordCount ?? 0);
        for (int i = 0; i < rows?.RecordCount; i++)
        {
            var record = rows.GetRecord(i);
            if (record.GetValueOrDefault("id") is int id)
                table.Mapping(id, record.GetValueOrDefault(LANGUAGE) as string);
        }
        lock (m_lockerMappedStringTable)
        {
            if (m_isEnding) return;
            m_mappedStringTable[categoryId] = table;
        }
        lock (m_lockerCategoryLoadingThreadDict) m_categoryLoadingThreadDict.Remove(categoryId);
    }

    public bool IsLoaded(Texts categoryId)
    {
        lock (m_lockerCategoryLoadingThreadDict) if (m_categoryLoadingThreadDict.ContainsKey(categoryId)) return false;
        lock (m_lockerMappedStringTable) return m_mappedStringTable.ContainsKey(categoryId);
    }

    /// <summary>Returns whether a text is loaded, for numbers that may be in one of several categories.</summary>
    public bool Has(Texts categoryId, int enumString)
    {
        if (!IsLoaded(categoryId)) return false;
        lock (m_lockerMappedStringTable) return m_mappedStringTable[categoryId].IsGetString(enumString);
    }

    /// <summary>Returns a text, or null with an error when its category isn't loaded or lacks the number.</summary>
    public string? GetString(Texts categoryId, int enumString)
    {
        if (!IsLoaded(categoryId))
        {
            App.LogError("FixedStringManager.GetString Error, Not Loaded Category ID:" + categoryId);
            return null;
        }
        StringTable table;
        lock (m_lockerMappedStringTable) table = m_mappedStringTable[categoryId];
        if (table.IsGetString(enumString)) return table.GetString(enumString);
        App.LogError($"[category]{categoryId}/ 次のidが存在しません:{enumString}"); // no such text
        return null;
    }

    public void UnloadCategory(Texts categoryId)
    {
        if (!IsLoaded(categoryId)) return;
        lock (m_lockerMappedStringTable) m_mappedStringTable.Remove(categoryId);
    }

    /// <summary>Forgets all texts. Categories that are being read arrive all the same.</summary>
    public void Unload()
    {
        lock (m_lockerMappedStringTable) m_mappedStringTable.Clear();
    }

    /// <summary>Copies the delivered database to where it can be opened, unless it lies there already.</summary>
    static bool copyStorageOriginal()
    {
        var targetFile = new AppFileInfo($"{OriginalStoragePath}/{DatabaseFileName}");
        string packagedPath = AppPath.Streaming + "string/" + DatabaseFileName;
        byte[] bytes;
        try { bytes = File.ReadAllBytes(packagedPath); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return Fail(IsStringVersionState.StringCopyError, "file not found:");
        }
        if (AreTextsReady && targetFile.Read() is { } storedCopy
            && storedCopy.GetBuffer().AsSpan(0, (int)storedCopy.Length).SequenceEqual(bytes))
            return true;
        if (targetFile.Write(bytes))
        {
            AppSaveDataManager.SetString(SaveKeyStringVersion, App.Version);
            AppSaveDataManager.Save();
            return true;
        }
        long freeBytes = PluginManager.GetStorageEmpty();
        return freeBytes >= 0 && freeBytes < bytes.Length + SecureSqliteStorage
            ? Fail(IsStringVersionState.StorageError, "storage full")
            : Fail(IsStringVersionState.AccessError, "file copy error:");

        bool Fail(IsStringVersionState state, string message)
        {
            StringVersionState = state;
            // The game's start then stops with an error message, instead of waiting for texts that never come.
            AppSaveDataManager.DeleteString(SaveKeyStringVersion);
            App.LogWarning(message + packagedPath);
            return false;
        }
    }
}
