namespace Quorel.Assets;

/// <summary>The data asset that lists what is deleted when the player clears the cache.</summary>
public sealed class CacheClearAsset
{
    public const string AssetPath = "DataAsset/CacheClear/CacheClear.asset";

    /// <summary>The folders of downloaded files that are deleted.</summary>
    public List<string> paths = [];
}
