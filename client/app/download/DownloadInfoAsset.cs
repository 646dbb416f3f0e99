namespace Quorel.Download;

/// <summary>The pages that pass the time during long downloads.</summary>
public sealed class DownloadInfoAsset
{
    public const string AssetPath = "DataAsset/Download/DownloadInfo.asset";

    public sealed class Data
    {
        public int charaId, variationId;

        /// <summary>The voice cue that reads the page.</summary>
        public int cueId;
        public string text = "";
    }

    public List<Data> datas = [];

    /// <summary>Notes of the pages' authors, which the game doesn't show.</summary>
    public List<string> texts = [];
}
