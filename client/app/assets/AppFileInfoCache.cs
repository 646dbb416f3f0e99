namespace Quorel.Assets;

/// <summary>A file that the device may delete between two starts.</summary>
public sealed class AppFileInfoCache(string path) : AppFileInfo(path, AppPath.Type.Cache);
