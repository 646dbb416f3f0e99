namespace Quorel.Assets;

/// <summary>
/// The folders under which all files lie. Each ends with "/", so that a relative path is simply put behind it.
/// </summary>
public static class AppPath
{
    public enum Type { Root, Local, Private, Cache, Streaming }

    /// <summary>The game's own folder in the device's folders.</summary>
    public const string AppDictionaryName = "TesselOvo";

    /// <summary>The folder of what was delivered with the program.</summary>
    public static string Root => Scene.Current.Device.PackageFolder + "/";
    public static string Local => Root;

    /// <summary>The folder of the files that stay until the game itself deletes them.</summary>
    public static string Private => $"{PluginManager.GetFileDir()}/{AppDictionaryName}/";

    /// <summary>The folder of what the device may delete between two starts.</summary>
    public static string Cache => $"{PluginManager.GetCacheDir()}/{AppDictionaryName}/";

    /// <summary>The folder of the asset containers that were delivered with the program.</summary>
    public static string Streaming => Root + "AssetBundle/";

    public static string GetPath(Type type) => type switch
    {
        Type.Root => Root,
        Type.Local => Local,
        Type.Private => Private,
        Type.Cache => Cache,
        Type.Streaming => Streaming,
        _ => "",
    };

    public static string GetPath(string path, Type type) => GetPath(type) + path;

    /// <summary>Returns whether a file is there. A folder doesn't count.</summary>
    public static bool Exists(string path, Type type) => File.Exists(GetPath(path, type));
    [ForPatches] public static bool ExistsRoot(string path) => Exists(path, Type.Root);
    [ForPatches] public static bool ExistsLocal(string path) => Exists(path, Type.Local);
    public static bool ExistsPrivate(string path) => Exists(path, Type.Private);
    [ForPatches] public static bool ExistsCache(string path) => Exists(path, Type.Cache);

    /// <summary>Keeps a file or folder out of the device's backups: the server has what a player can't lose.</summary>
    public static void SetNoBackupFlag(string path) => Scene.Current.Device.LeaveOutOfBackup(path);

    /// <summary>Creates a folder if it is missing. Returns whether it is there afterwards.</summary>
    public static bool CreateDirectory(string path, Type type) => new AppDirectoryInfo(path, type).Create();
}
