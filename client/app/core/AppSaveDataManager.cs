using System.Text;

namespace Quorel.Core;

/// <summary>
/// The settings that outlast the program. Changes stay in memory until <see cref="Save"/>, which writes them to two of
/// three files; the third, from which they were loaded, stays as it is until the next start. Any thread may use it.
/// </summary>
public sealed class AppSaveDataManager : SingletonComponent<AppSaveDataManager>
{
    public enum TargetType { A, B, C }

    public const string StorageName = "SystemDump/", FileNameA = "clashdump.dump", FileNameB = "errordump.dump",
        FileNameC = "warningdump.dump";
    const string UuidKey = "uuid", NoUuid = "00000000-0000-0000-0000-000000000000";

    // Code that needs both locks takes the files' lock first.
    readonly Lock m_fileLock = new(), m_valueLock = new();
    AppSaveData m_value = new();
    TargetType m_target;

    /// <summary>The bytes of the last save while they aren't in both files yet, otherwise null.</summary>
    byte[]? m_unwrittenBytes;

    static AppSaveDataManager Store =>
        Instance ?? throw new InvalidOperationException("There are no settings before the program has started");

    public static void SetInt(string key, int value) =>
        Store.Set(key, value, static (data, key, value) => data.SetInt(key, value));
    public static void SetFloat(string key, float value) =>
        Store.Set(key, value, static (data, key, value) => data.SetFloat(key, value));

    public static void SetString(string key, string value)
    {
        if (value.Length >= ushort.MaxValue || Encoding.UTF8.GetByteCount(value) > ushort.MaxValue)
            App.LogFatal("SaveDataString Over:" + value);
        else Store.Set(key, value, static (data, key, value) => data.SetString(key, value));
    }

    public static int GetInt(string key, int defaultValue) =>
        Store.Get(key, defaultValue, static (data, key, defaultValue) => data.GetInt(key, defaultValue));
    public static float GetFloat(string key, float defaultValue) =>
        Store.Get(key, defaultValue, static (data, key, defaultValue) => data.GetFloat(key, defaultValue));
    public static string GetString(string key, string defaultValue) =>
        Store.Get(key, defaultValue, static (data, key, defaultValue) => data.GetString(key, defaultValue)!);

    public static bool IsInt(string key) => Store.Get(key, false, static (data, key, _) => data.IsInt(key));
    [ForPatches]
    public static bool IsFloat(string key) => Store.Get(key, false, static (data, key, _) => data.IsFloat(key));
    public static bool IsString(string key) => Store.Get(key, false, static (data, key, _) => data.IsString(key));

    public static void DeleteInt(string key) => Store.Set(key, 0, static (data, key, _) => data.DeleteInt(key));
    [ForPatches]
    public static void DeleteFloat(string key) => Store.Set(key, 0, static (data, key, _) => data.DeleteFloat(key));
    public static void DeleteString(string key) => Store.Set(key, 0, static (data, key, _) => data.DeleteString(key));

    /// <summary>Returns a value as it was last saved. Also works before the program has started.</summary>
    public static float SavedFloat(string key, float defaultValue) =>
        ReadNewest()?.Data.GetFloat(key, defaultValue) ?? defaultValue;

    /// <summary>Writes the settings on another thread, if they have changed since the last successful save.</summary>
    public static void Save() => Store.save();

    /// <summary>Returns when all that was saved lies in the files, unless they can't be written.</summary>
    [ForPatches] public static void Finish() => Store.write();

    /// <summary>Takes the newest good file again; changes that were not saved are lost.</summary>
    [ForPatches] public static void Load() => Store.load();

    /// <summary>
    /// Writes the player's uuid into those of the three files that lack it. Returns false when the settings themselves
    /// have none, or a file can't be written.
    /// </summary>
    public static bool CheckUUID() => Store.checkUuid();

    protected override void onAwake() => load();
    protected override void onDestroy() => write();

    void Set<T>(string key, T value, Action<AppSaveData, string, T> set)
    {
        if (key.Length >= byte.MaxValue || Encoding.UTF8.GetByteCount(key) > byte.MaxValue)
            App.LogFatal("SaveDataKey Over:" + key);
        else lock (m_valueLock) set(m_value, key, value);
    }

    T Get<T>(string key, T defaultValue, Func<AppSaveData, string, T, T> get)
    {
        lock (m_valueLock) return get(m_value, key, defaultValue);
    }

    void load()
    {
        write();
        lock (m_fileLock)
            lock (m_valueLock)
            {
                new AppDirectoryInfo(StorageName).Create();
                if (ReadNewest() is { } newestSave)
                {
                    (m_target, m_value) = newestSave;
                    return;
                }
                m_target = TargetType.A;
                m_value.HasChanged = true;
                save();
            }
    }

    static (TargetType Target, AppSaveData Data)? ReadNewest()
    {
        (TargetType, AppSaveData Data)? newestSave = null;
        foreach (var fileSlot in Enum.GetValues<TargetType>())
            if (Read(fileSlot) is { } data && (newestSave == null || data.saveCount > newestSave.Value.Data.saveCount))
                newestSave = (fileSlot, data);
        return newestSave;
    }

    void save()
    {
        lock (m_valueLock)
        {
            if (m_value.HasChanged)
            {
                m_value.saveCount++;
                m_unwrittenBytes = m_value.GetMemory();
                m_value.HasChanged = false;
            }
            if (m_unwrittenBytes == null) return;
        }
        // Writing two files so that they surely lie on the disk takes most of a frame, so another thread does it.
        _ = Task.Run(write);
    }

    void write()
    {
        lock (m_fileLock)
        {
            byte[]? savedBytes;
            lock (m_valueLock) savedBytes = m_unwrittenBytes;
            if (savedBytes == null) return;
            bool isWritten = true;
            foreach (var fileSlot in Enum.GetValues<TargetType>())
                if (fileSlot != m_target) isWritten &= FileOf(fileSlot).Write(savedBytes);
            // What could not be written waits for the next save.
            lock (m_valueLock) if (isWritten && m_unwrittenBytes == savedBytes) m_unwrittenBytes = null;
        }
    }

    bool checkUuid()
    {
        write();
        lock (m_fileLock)
        {
            byte[] savedBytes;
            lock (m_valueLock)
            {
                if (!HasUuid(m_value)) return false;
                savedBytes = m_value.GetMemory();
            }
            foreach (var fileSlot in Enum.GetValues<TargetType>())
            {
                if (HasUuid(Read(fileSlot))) continue;
                if (!FileOf(fileSlot).Write(savedBytes) || !HasUuid(Read(fileSlot))) return false;
            }
            return true;
        }
    }

    static bool HasUuid(AppSaveData? data) => data?.GetString(UuidKey, "") is not (null or "" or NoUuid);

    static AppFileInfo FileOf(TargetType fileSlot) => new(StorageName + fileSlot switch
    {
        TargetType.A => FileNameA,
        TargetType.B => FileNameB,
        _ => FileNameC,
    });

    static AppSaveData? Read(TargetType fileSlot)
    {
        var data = new AppSaveData();
        return FileOf(fileSlot).Read() is { } savedBytes && data.SetMemory(savedBytes.ToArray()) ? data : null;
    }
}
