namespace Quorel.Desktop;

/// <summary>Why the game can't begin, in words for the player.</summary>
public sealed class StartFailedException(string title, string text, Exception cause) : Exception(text, cause)
{
    const long MinFreeBytes = 1 << 20;

    /// <summary>The error codes of Linux, macOS and Windows for a file that another program holds.</summary>
    static readonly int[] s_fileHeldCodes = [11, 35, unchecked((int)0x80070020)];

    /// <summary>The error codes of Linux and macOS, and of Windows, for a full disk.</summary>
    static readonly int[] s_diskFullCodes = [28, unchecked((int)0x80070070)];

    /// <summary>The command that starts the game, with all that the game needs first.</summary>
    static readonly string s_startCommand = OperatingSystem.IsWindows() ? "play.cmd" : "./play";

    public string Title => title;

    /// <param name="files">Where the game keeps its files.</param>
    /// <param name="contentFolder">Where the packed content lies.</param>
    public static StartFailedException Of(Exception cause, string files, string contentFolder)
    {
        var (title, text) = Describe(cause, Path.GetFullPath(files), Path.GetFullPath(contentFolder));
        return new(title, text, cause);
    }

    static (string Title, string Text) Describe(Exception cause, string files, string contentFolder)
    {
        // The game makes all other files itself, so a missing one belongs to the packed content.
        if (cause is FileNotFoundException || !Directory.Exists(LocalGame.PackageFolderIn(contentFolder)))
            return ("The stage is empty.",
                $"The game's pictures and texts aren't in\n{contentFolder}\n"
                    + $"Start it with {s_startCommand} in its own folder: that brings them.");
        if (cause is IOException && Array.IndexOf(s_fileHeldCodes, cause.HResult) >= 0)
            return ("The game is already open.",
                $"Another window plays with the files in\n{files}\n"
                    + "Close it first, or keep another player apart with --files FOLDER.");
        if (FindBlockingFile(files) is { } file)
            return ("Something is in the way.",
                $"The game needs a folder where this file lies:\n{file}\nMove the file, then try again.");
        if (Array.IndexOf(s_diskFullCodes, cause.HResult) >= 0
            || DesktopDevice.FreeBytesIn(files) is >= 0 and < MinFreeBytes)
            return ("There's no room.",
                $"The disk is full on which the game keeps its files:\n{files}\n"
                    + "Make some room, then try again. Nothing is lost.");
        if (cause is UnauthorizedAccessException or IOException)
            return ("The door is locked.",
                $"The game can't use its folder:\n{files}\n"
                    + $"Allow it to write there, then try again.\n({cause.Message})");
        return ("Something came loose.",
            $"The game can't begin. Start it with {s_startCommand} in its own folder, which mends what it can.\n"
                + $"({cause.Message})");
    }

    static string? FindBlockingFile(string? path)
    {
        while (path != null && !File.Exists(path)) path = Path.GetDirectoryName(path);
        return path;
    }
}
