using System.Security.Cryptography;

namespace Quorel.Assets;

/// <summary>A file under one of the root folders of <see cref="AppPath"/>. The caller closes its streams.</summary>
public class AppFileInfo
{
    readonly string m_current;
    string RootFolder => m_current;
    readonly FileInfo m_info;

    bool m_isClearBackup = true;

    /// <summary>Whether the file is new and must still be kept out of the device's backups.</summary>
    ref bool NeedsNoBackupFlag => ref m_isClearBackup;

    public AppFileInfo(string path, AppPath.Type type = AppPath.Type.Private)
        : this(new FileInfo(AppPath.GetPath(path, type)), AppPath.GetPath(type)) =>
            NeedsNoBackupFlag = !File.Exists(FullName);

    /// <param name="rootFolder">The folder of <see cref="AppPath"/> in which the file lies.</param>
    public AppFileInfo(FileInfo info, string rootFolder) => (m_info, m_current) = (info, rootFolder);

    /// <summary>Whether the file was there when this object was made or last changed the file.</summary>
    public bool Exists => m_info.Exists;
    public string Name => m_info.Name;
    public string FullName => m_info.FullName;
    public long Length => m_info.Length;
    public string? DirectoryName => m_info.DirectoryName;
    public AppDirectoryInfo? Directory => m_info.Directory is { } folder ? new(folder, RootFolder) : null;

    public Stream OpenRead() => m_info.OpenRead();

    /// <summary>Opens the file for writing from the start. Where the old content was longer, its end stays.</summary>
    public Stream Create()
    {
        bool isNew = !File.Exists(FullName);
        var stream = new FileStream(FullName, FileMode.OpenOrCreate, FileAccess.Write);
        if (isNew)
        {
            m_info.Refresh();
            SetNoBackupFlag();
        }
        return stream;
    }

    /// <summary>Opens the file as <see cref="Create"/> does, in a folder that may still be missing.</summary>
    [ForPatches] public Stream OpenWrite()
    {
        Directory?.Create();
        var stream = Create();
        SetNoBackupFlag();
        return stream;
    }

    public void Delete()
    {
        m_info.Delete();
        m_info.Refresh();
        NeedsNoBackupFlag = true;
    }

    /// <summary>Moves the file. Returns false when that fails.</summary>
    [ForPatches] public bool MoveTo(string destFileName)
    {
        try
        {
            m_info.MoveTo(destFileName);
            SetNoBackupFlag();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>Copies the file. Returns the copy, or null when there is nothing to copy or that fails.</summary>
    [ForPatches] public AppFileInfo? CopyTo(string destFileName, bool overwrite)
    {
        if (!Exists) return null;
        try
        {
            var copy = new AppFileInfo(m_info.CopyTo(destFileName, overwrite), RootFolder);
            copy.SetNoBackupFlag();
            return copy;
        }
        catch (IOException) { return null; }
    }

    public bool Write(MemoryStream stream) => Write(stream.GetBuffer().AsSpan(0, (int)stream.Length));

    /// <summary>
    /// Replaces the file. Whatever happens, the file holds either all of the old bytes or all of the new ones.
    /// </summary>
    public bool Write(ReadOnlySpan<byte> bytes)
    {
        string newPath = FullName + ".new";
        try
        {
            System.IO.Directory.CreateDirectory(DirectoryName!);
            using (var file = new FileStream(newPath, FileMode.Create, FileAccess.Write, FileShare.None, 0))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }
            File.Move(newPath, FullName, overwrite: true);
            m_info.Refresh();
            NeedsNoBackupFlag = true;
            SetNoBackupFlag();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The device may be full, so the unfinished copy must not take up room.
            if (File.Exists(newPath)) File.Delete(newPath);
            return false;
        }
    }

    /// <summary>Reads the whole file, or returns null when that fails. The stream's position is at the end.</summary>
    public MemoryStream? Read()
    {
        // A damaged disk may tell any length.
        if (!Exists || Length > Array.MaxLength) return null;
        try
        {
            using var file = OpenRead();
            var memory = new MemoryStream((int)file.Length);
            file.CopyTo(memory);
            return memory;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }

    /// <param name="hash">The MD5 of the file in 32 lower-case hexadecimal digits, or null without one.</param>
    public MemoryStream? ReadMD5(out string? hash)
    {
        var fileBytes = Read();
        hash = fileBytes == null
            ? null
            : Convert.ToHexStringLower(MD5.HashData(fileBytes.GetBuffer().AsSpan(0, (int)fileBytes.Length)));
        return fileBytes;
    }

    void SetNoBackupFlag()
    {
        if (!NeedsNoBackupFlag) return; // the file is excluded from backups already
        NeedsNoBackupFlag = false;
        AppPath.SetNoBackupFlag(FullName);
    }
}
