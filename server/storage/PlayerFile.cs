namespace Quorel.Server.Storage;

/// <summary>
/// The file with all players, and a copy of it, which takes its place when the file is damaged. The copy is made when
/// the file is closed, and once a day.
/// </summary>
sealed class PlayerFile(string path, TimeProvider computerClock)
{
    readonly string m_copyPath = path + ".copy";
    Task m_dailyCopy = Task.CompletedTask;
    DateTime m_copyDate;

    /// <summary>How a damaged file was replaced; null for a sound file.</summary>
    public FileRestoration? PlayersFileRestoration { get; private set; }

    public Database Open()
    {
        // An empty file would pass for a sound one without any players.
        if (new FileInfo(path) is { Exists: true, Length: > 0 } || !File.Exists(m_copyPath))
        {
            try { return OpenUndamaged(path); }
            catch (DamagedException) { }
        }
        // The copy is prepared before the damaged file is moved: a full disk must not leave the player with neither.
        string preparedCopyPath = path + ".next";
        DateTime? copyTime = null;
        if (File.Exists(m_copyPath))
        {
            File.Copy(m_copyPath, preparedCopyPath, overwrite: true);
            try
            {
                OpenUndamaged(preparedCopyPath).Dispose();
                copyTime = File.GetLastWriteTime(m_copyPath);
            }
            catch (DamagedException) { File.Delete(preparedCopyPath); }
        }
        string damagedPath = $"{path}.{computerClock.GetLocalNow():yyyyMMdd-HHmmss}.damaged";
        foreach (string part in new[] { "-wal", "-shm", "" })
            if (File.Exists(path + part)) File.Move(path + part, damagedPath + part, overwrite: true);
        bool isCopySound = copyTime != null;
        if (isCopySound) File.Move(preparedCopyPath, path);
        PlayersFileRestoration = new(copyTime, damagedPath);
        return OpenUndamaged(path);
    }

    static Database OpenUndamaged(string path)
    {
        var database = new Database(path);
        try
        {
            if (database.IsUndamaged) return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
        database.Dispose();
        throw new DamagedException($"{path} is damaged");
    }

    /// <summary>
    /// Copies the database at the first call, and again each day, beside the calls: with many players it takes
    /// seconds.
    /// </summary>
    public void CopyDaily()
    {
        var today = computerClock.GetLocalNow().Date;
        if (m_copyDate == today) return;
        m_copyDate = today;
        m_dailyCopy = Task.Run(() =>
        {
            // A new connection would make a new file.
            if (!File.Exists(path)) return;
            try
            {
                using var players = new Database(path);
                Copy(players);
            }
            catch (IOException e) { Report(e); }
        });
    }

    /// <summary>Copies the database when the last call has been answered, through its own connection.</summary>
    public void CopyAtEnd(Database players)
    {
        m_dailyCopy.Wait();
        Copy(players);
    }

    /// <summary>Replaces the copy, but never by a damaged database.</summary>
    void Copy(Database players)
    {
        string preparedCopyPath = m_copyPath + ".next";
        try
        {
            File.Delete(preparedCopyPath);
            if (!players.IsUndamaged) return;
            players.Run("VACUUM INTO ?1", preparedCopyPath);
            File.Move(preparedCopyPath, m_copyPath, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Report(e); }
    }

    /// <summary>
    /// Logs that there is no new copy; the game goes on. A full disk is reported where players are saved, and another
    /// program that reads the copy under Windows, as a backup does, will soon be through.
    /// </summary>
    void Report(Exception e) => Console.Error.WriteLine($"{m_copyPath}: {e.Message}");
}
