namespace Quorel.Features.Theater.Show;

/// <summary>A play with its cast, and the pieces that it is put together from.</summary>
public sealed class PerformanceData
{
    const string Folder = "Prefab/3D/ShowMain/";
    public const string PathAll = Folder + "All/All", PathMain = "Prefab/UI/ShowMain/ShowMain",
        PathResult = "Prefab/UI/ShowMain/ShowMain_Result", PathRenderTex = Folder + "RenderTex/UIRoot_RenderTex",
        PathTouchScreen = "Prefab/UI/Dialog/TouchScreen";

    /// <summary>The templates that every play needs.</summary>
    public static readonly string[] Templates =
        [PathAll, PathMain, PathResult, PathRenderTex, PathTouchScreen, .. Enumerable.Range(1, 6).Select(GetPathSdChr)];

    /// <summary>A member of a play's cast.</summary>
    /// <param name="cardId">0 for a figure without a card.</param>
    public sealed record UnitData(int cardId, int charaId, int variantId)
    {
        public string Picture =>
            cardId > 0 ? SysPath.GetSdChr(cardId) : $"Img/SdChr/SdChr_{charaId:000}_{variantId:000}.png";

        public static UnitData Of(int cardId) =>
            new(cardId, SysMaster.GetCardObject(cardId)?.chara_id ?? 0, variantId: 0);
    }

    readonly UnitData[] m_unitList;
    readonly Tag m_tagName;

    /// <param name="cardIds">The cast in the order of the roles; empty while nobody is cast.</param>
    public PerformanceData(int theaterId, IEnumerable<int> cardIds, Tag tagName)
        : this(theaterId, [.. cardIds.Select(UnitData.Of)], tagName) { }

    public PerformanceData(int theaterId, UnitData[] unit, Tag tagName)
    {
        TheaterId = theaterId;
        m_unitList = unit;
        m_tagName = tagName;
        LoadAsset();
    }

    public int TheaterId { get; }

    /// <summary>The list of the play's files. Null until it has been downloaded.</summary>
    public PerformanceDownloadAsset? Asset { get; private set; }

    /// <summary>The cast in the order of the figures on the stage.</summary>
    public IReadOnlyList<UnitData> Unit { get; private set; } = [];
    public int[] GetCharaIds() => [.. Unit.Select(static member => member.charaId)];

    /// <param name="slot">The number of the figure, from 1.</param>
    public static string GetPathSdChr(int slot) => $"{Folder}SdChr/SdChr{slot:00}";
    public string GetPathMaster() => $"DataAsset/Performance/Master/performance_{TheaterId:000}.asset";

    /// <summary>The play's files of a type; empty if there are none.</summary>
    public PerformanceDownloadScriptableData[] Get(PerformanceDownloadType type) =>
        Asset?.placeList.FirstOrDefault(group => group.type == type)?.dataList ?? [];

    public void LoadAsset()
    {
        string path = GetPathMaster();
        Asset = AppResourceManager.IsDownloaded(path)
            ? AppResourceManager.Load<PerformanceDownloadAsset>(path, m_tagName)
            : null;
        var rolesOfFigures = (Asset?.idxList ?? []).Select(static row => row.order - 1);
        Unit = ChangeOrder([.. rolesOfFigures]);
    }

    /// <summary>Brings the cast into the order of the figures, unless the cast is incomplete.</summary>
    UnitData[] ChangeOrder(int[] rolesOfFigures)
    {
        bool isCastComplete = rolesOfFigures.Length > 0
            && rolesOfFigures.All(role => role >= 0 && role < m_unitList.Length);
        return isCastComplete ? [.. rolesOfFigures.Select(role => m_unitList[role])] : m_unitList;
    }
}
