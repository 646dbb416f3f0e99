namespace Quorel.Features.Work;

/// <summary>The list of places to work. It marks those at which the chosen pair has already worked together.</summary>
public sealed class ArbeitUnitSelItemManager : SingletonComponent<ArbeitUnitSelItemManager>
{
    CommonCamScrollView m_spotList = null!;

    public int CurrentAreaId { get; private set; }

    /// <summary>The characters of the chosen pair; 0 for an empty slot.</summary>
    public int[] CharaIds { get; private set; } = [0, 0];

    public void CreateSpotList(int areaId, CommonCamScrollView list) => (CurrentAreaId, m_spotList) = (areaId, list);

    public void Change(int[] charaIds)
    {
        CharaIds = charaIds;
        m_spotList.ShowIndices(ArbeitUnitSelData.PathSpotItem,
            ArbeitUnitSelDataManager.Instance!.Data.SpotCount(CurrentAreaId),
            AppSceneArbeitUnitSel.TagName, returnsToTop: false);
    }
}
