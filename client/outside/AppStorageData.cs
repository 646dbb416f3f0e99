namespace Quorel.Outside;

/// <summary>A data asset that holds a path. The game itself has none.</summary>
public sealed class AppStorageData
{
    public string path = "";
}
