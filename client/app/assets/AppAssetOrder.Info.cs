namespace Quorel.Assets;

public static partial class AppAssetOrder
{
    /// <summary>How far the downloads are, those of one file and of all. Sizes are bytes, progress is 0 to 1.</summary>
    public record struct Info
    {
        public float nowProgress, totalProgress;
        public ulong nowSize, nowSizeMax, totalSize, totalSizeMax;
        public int totalCount, finishCount;

        /// <summary>Unfinished downloads that show their progress.</summary>
        public int uiCount;
    }
}
