namespace Quorel.Assets;

/// <summary>What goes when the player clears the cache; a data asset.</summary>
public sealed class CacheClearAsset
{
    public const string AssetPath = "DataAsset/CacheClear/CacheClear.asset";

    /// <summary>Folders of downloaded files.</summary>
    public List<string> paths = [];
}
