namespace Quorel.Features.Story.Select.Panels;

/// <summary>The episodes of one person, or of a whole chorus, which can be filtered and sorted.</summary>
public abstract class StoryPersonPanel<TInfo> : StoryEpisodesPanel<TInfo>
{
    protected StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;
    protected int m_groupId, m_chrId, m_filterBtn6Value;

    /// <summary>Whether the newest episodes come first.</summary>
    protected bool m_isNewestFirst;

    protected bool IsTroupe => m_groupId < AppSceneStory.ensembleId;

    /// <summary>Makes an action of a change of order or filter, after which the list is filled anew.</summary>
    protected Action RefreshAfter(Action change) => () =>
    {
        change();
        scrollViewSetupItem();
    };

    protected void SetHead(int readCount, int episodeCount) =>
        SetHead(IsTroupe ? StoryUtil.storyBackTexture(m_chrId) : StoryUtil.storyEnsembleTexture(m_chrId),
            IsTroupe ? SysString.GetCharaFullName(m_chrId) : StorySelectMain.TroupeName(m_chrId),
            readCount, episodeCount);

    protected List<TInfo> FindEpisodes(OrderedDictionary<int, List<TInfo>> episodesByPerson)
    {
        var people = IsTroupe ? [m_chrId] : Screen.teamInfo.GetValueOrDefault(m_chrId)?.charaList ?? [];
        return [.. people.SelectMany(person => episodesByPerson.GetValueOrDefault(person) ?? [])];
    }

    protected abstract int compareSort(TInfo x, TInfo y);

    protected int ApplyOrder(int comparison) => m_isNewestFirst ? -comparison : comparison;
}
