namespace Quorel.Assets;

/// <summary>A file that may vanish between two starts.</summary>
public sealed class AppFileInfoCache(string path) : AppFileInfo(path, AppPath.Type.Cache);
