namespace Quorel.Assets;

/// <summary>A folder under one of the root folders of <see cref="AppPath"/>.</summary>
public sealed class AppDirectoryInfo
{
    readonly string m_current;
    string RootFolder => m_current;

    public AppDirectoryInfo(string path, AppPath.Type type = AppPath.Type.Private)
        : this(new DirectoryInfo(AppPath.GetPath(path, type)), AppPath.GetPath(type)) { }

    /// <param name="rootFolder">The folder of <see cref="AppPath"/> in which this folder lies.</param>
    public AppDirectoryInfo(DirectoryInfo info, string rootFolder) => (Info, m_current) = (info, rootFolder);

    public DirectoryInfo Info { get; }
    public bool Exists => Info.Exists;
    public string Name => Info.Name;
    public string FullName => Info.FullName;
    public AppDirectoryInfo? Parent => Info.Parent is { } parent ? new(parent, RootFolder) : null;

    /// <summary>Creates the folder if it is missing. Returns whether it is there afterwards.</summary>
    public bool Create()
    {
        if (Exists) return true;
        try
        {
            Info.Create();
            Info.Refresh();
            SetNoBackupFlag();
            return Info.Exists;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }

    [ForPatches] public AppDirectoryInfo CreateSubdirectory(string path)
    {
        var folder = new AppDirectoryInfo(Info.CreateSubdirectory(path), RootFolder);
        folder.SetNoBackupFlag();
        return folder;
    }

    /// <param name="recursive">Whether the content is deleted, too. Otherwise the folder must be empty.</param>
    public void Delete(bool recursive = false) => Info.Delete(recursive);

    [ForPatches] public void MoveTo(string destDirName)
    {
        Info.MoveTo(destDirName);
        SetNoBackupFlag();
    }

    [ForPatches] public AppDirectoryInfo[] GetDirectories(string searchPattern = "*") =>
        [.. Info.GetDirectories(searchPattern).Select(folder => new AppDirectoryInfo(folder, RootFolder))];
    [ForPatches] public AppFileInfo[] GetFiles(string searchPattern = "*") =>
        [.. Info.GetFiles(searchPattern).Select(file => new AppFileInfo(file, RootFolder))];

    /// <summary>Keeps the folder and those above it, up to the root, out of the device's backups.</summary>
    void SetNoBackupFlag()
    {
        int rootLength = Path.TrimEndingDirectorySeparator(Path.GetFullPath(RootFolder)).Length;
        string? folder = Path.TrimEndingDirectorySeparator(FullName);
        do AppPath.SetNoBackupFlag(folder);
        while ((folder = Path.GetDirectoryName(folder)) != null && folder.Length > rootLength);
    }
}
