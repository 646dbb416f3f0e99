namespace Quorel.Features.Story.Select.Panels;

/// <summary>The episodes of one person, or of a whole chorus, which can be filtered and sorted.</summary>
public abstract class StoryPersonPanel<TInfo> : StoryEpisodesPanel<TInfo>
{
    protected StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;

    /// <summary>The number of the troupe; <see cref="AppSceneStory.ensembleId"/> stands for the choruses.</summary>
    protected int m_groupId;

    /// <summary>The number of the actor, or of the troupe whose chorus it is.</summary>
    protected int m_chrId;

    /// <summary>The number of the chosen button in the filter dialog.</summary>
    protected int m_filterBtn6Value;

    /// <summary>Whether the newest episodes come first.</summary>
    protected bool m_order;

    protected bool IsActor => m_groupId < AppSceneStory.ensembleId;

    /// <summary>Makes an action of a change of order or filter, after which the list is filled anew.</summary>
    protected Action RefreshAfter(Action change) => () =>
    {
        change();
        scrollViewSetupItem();
    };

    protected void SetHeading(int readCount, int episodeCount) =>
        SetHeading(
            IsActor ? StoryUtil.storyBackTexture(m_chrId) : StoryUtil.storyEnsembleTexture(m_chrId),
            IsActor ? SysString.GetCharaFullName(m_chrId) : StorySelectMain.TroupeName(m_chrId),
            readCount, episodeCount);

    protected List<TInfo> FindEpisodes(OrderedDictionary<int, List<TInfo>> episodesByPerson)
    {
        var people = IsActor ? [m_chrId] : Screen.teamInfo.GetValueOrDefault(m_chrId)?.charaList ?? [];
        return [.. people.SelectMany(person => episodesByPerson.GetValueOrDefault(person) ?? [])];
    }

    protected abstract int compareSort(TInfo x, TInfo y);

    protected int ApplyOrder(int comparison) => m_order ? -comparison : comparison;
}
