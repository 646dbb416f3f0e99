namespace Quorel.Features.Event.Ranking;

/// <summary>The rows of the page of a ranking that is shown.</summary>
public sealed class EventRankingItemManager : SingletonComponent<EventRankingItemManager>
{
    CommonCamScrollView m_camera = null!;
    EventRankingDataManager m_data = null!;

    /// <summary>The texts about the event.</summary>
    public EventString EventTexts { get; private set; } = null!;

    public void Set(CommonCamScrollView camera, EventRankingDataManager data, EventString eventTexts)
    {
        m_camera = camera;
        m_data = data;
        EventTexts = eventTexts;
    }

    public int GetListCount() => m_data.Searchs.Count;
    public EventRankingData GetRow(int index) => m_data.Searchs[index];

    /// <param name="firstRow">The row that stands at the top.</param>
    public void CreateItemList(int firstRow)
    {
        m_camera.OnSetPos(firstRow);
        m_camera.Fill(AppSceneEventRanking.RankingItemPath,
            [.. Enumerable.Range(0, GetListCount())], AppSceneEventRanking.TagName);
    }
}
