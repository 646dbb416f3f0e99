namespace Quorel.Features.Event.Ranking;

/// <summary>The rows of the page of a ranking that is shown.</summary>
public sealed class EventRankingItemManager : SingletonComponent<EventRankingItemManager>
{
    CommonCamScrollView m_camera = null!;
    EventRankingDataManager m_data = null!;

    /// <summary>The texts about the event.</summary>
    public EventString Words { get; private set; } = null!;

    public void Set(CommonCamScrollView camera, EventRankingDataManager data, EventString words) =>
        (m_camera, m_data, Words) = (camera, data, words);

    public int GetListCount() => m_data.Searchs.Count;
    public EventRankingData GetRow(int index) => m_data.Searchs[index];

    /// <param name="first">The row that stands at the top.</param>
    public void CreateItemList(int first)
    {
        m_camera.OnSetPos(first);
        m_camera.OnStart(AppSceneEventRanking.RankingItemPath, [.. Enumerable.Range(0, GetListCount())],
            AppSceneEventRanking.TagName);
    }
}
