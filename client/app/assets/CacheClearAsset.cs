namespace Quorel.Assets;

/// <summary>The data asset that lists what is deleted when the player clears the cache.</summary>
public sealed class CacheClearAsset
{
    public const string AssetPath = "DataAsset/CacheClear/CacheClear.asset";

    /// <summary>The folders, of those with downloaded files, that clearing the cache deletes.</summary>
    public List<string> paths = [];
}
