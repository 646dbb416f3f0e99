namespace Quorel.Features.Story.Select.Panels;

/// <summary>A list of episodes whose rows are reused while scrolling.</summary>
/// <typeparam name="TInfo">The record of an episode.</typeparam>
public abstract class StoryEpisodesPanel<TInfo> : StoryPanel02Base
{
    protected readonly List<TInfo> m_scrollViewItemList = [];

    /// <summary>The index of the row with the episode that was read last, to which the list scrolls.</summary>
    protected int m_pageNum;

    protected void StartList(string template) =>
        m_scrollViewCamera.OnStart($"{AppSceneStory.Folder}{template}",
            itemNum: 0, AppSceneStory.TagName, makeItem, outsideCallBack: null);

    /// <summary>Fills the list anew.</summary>
    public void scrollViewSetupItem()
    {
        m_scrollViewItemList.Clear();
        m_pageNum = 0;
        scrollViewSetupItemList();
        SetActiveBlankText(m_scrollViewItemList.Count == 0);
        m_scrollViewCamera.OnSetPos(m_pageNum);
        m_scrollViewCamera.OnFilter(m_scrollViewItemList.Count, returnsToTop: true);
    }

    protected abstract void scrollViewSetupItemList();

    /// <summary>Fills a row with the entry at the given index.</summary>
    protected abstract void makeItem(int index, SceneObject row);

    /// <param name="wasReadLast">Whether the episode was read last.</param>
    protected void AddEpisode(TInfo info, bool wasReadLast)
    {
        if (wasReadLast) m_pageNum = m_scrollViewItemList.Count;
        m_scrollViewItemList.Add(info);
    }
}
