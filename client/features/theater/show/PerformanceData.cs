namespace Quorel.Features.Theater;

/// <summary>A play with its cast, and the pieces that it is put together from.</summary>
public sealed class PerformanceData
{
    const string Folder = "Prefab/3D/ShowMain/";
    public const string PathAll = Folder + "All/All", PathMain = "Prefab/UI/ShowMain/ShowMain", PathResult = "Prefab/UI/ShowMain/ShowMain_Result",
        PathRenderTex = Folder + "RenderTex/UIRoot_RenderTex", PathTouchScreen = "Prefab/UI/Dialog/TouchScreen";

    /// <summary>What every play needs.</summary>
    public static readonly string[] Templates =
        [PathAll, PathMain, PathResult, PathRenderTex, PathTouchScreen, .. Enumerable.Range(1, 6).Select(GetPathSdChr)];

    readonly int[] m_cardIds;
    readonly string m_tagName;

    /// <param name="cardIds">The cast in the order of the roles; empty while nobody is cast.</param>
    public PerformanceData(int theaterId, IEnumerable<int> cardIds, string tagName)
    {
        (TheaterId, m_cardIds, m_tagName) = (theaterId, [.. cardIds], tagName);
        LoadAsset();
    }

    public int TheaterId { get; }

    /// <summary>Null until it has been fetched.</summary>
    public PerformanceDownloadAsset? Asset { get; private set; }

    /// <summary>The cast in the order of the figures.</summary>
    public IReadOnlyList<int> CardIds { get; private set; } = [];
    public int[] CharaIds => [.. CardIds.Select(static card => SysMaster.GetCardObject(card)?.chara_id ?? 0)];

    /// <param name="slot">From 1.</param>
    public static string GetPathSdChr(int slot) => $"{Folder}SdChr/SdChr{slot:00}";
    public string GetPathMaster() => $"DataAsset/Performance/Master/performance_{TheaterId:000}.asset";

    /// <summary>The rows of a type; none where the play has none.</summary>
    public PerformanceDownloadScriptableData[] Get(PerformanceDownloadType type) => Asset?.placeList.FirstOrDefault(group => group.type == type)?.dataList ?? [];

    public void LoadAsset()
    {
        string path = GetPathMaster();
        Asset = AppResourceManager.IsDownloaded(path) ? AppResourceManager.Load<PerformanceDownloadAsset>(path, m_tagName) : null;
        int[] order = [.. (Asset?.idxList ?? []).Select(static row => row.order - 1)];
        CardIds = order.Length > 0 && order.All(place => place >= 0 && place < m_cardIds.Length) ? [.. order.Select(place => m_cardIds[place])] : m_cardIds;
    }
}
