namespace Quorel.Assets;

public static partial class AppAssetOrder
{
    /// <summary>How far the current download and all downloads are. Sizes are bytes, progress is 0 to 1.</summary>
    public record struct Info
    {
        public float nowProgress, totalProgress;
        public ulong nowSize, nowSizeMax, totalSize, totalSizeMax;
        public int totalCount, finishCount;

        /// <summary>The number of unfinished downloads that show their progress.</summary>
        public int uiCount;
    }
}
