namespace Quorel.Features.Story.Select.Panels;

/// <summary>The episodes of one person, or of a whole chorus, which can be filtered and sorted.</summary>
public abstract class StoryPersonPanel<TInfo> : StoryEpisodesPanel<TInfo>
{
    protected StorySelectMain.inDialogSimpleDelegate m_inDialogSimple = null!;
    protected int m_troupeId, m_personOrChorusId, m_chosenFilterButton;

    /// <summary>Whether the newest episodes come first.</summary>
    protected bool m_isNewestFirst;

    protected bool IsActor => m_troupeId < AppSceneStory.ensembleId;

    /// <summary>Makes an action of a change of order or filter, after which the list is filled anew.</summary>
    protected Action RefreshAfter(Action change) => () =>
    {
        change();
        scrollViewSetupItem();
    };

    protected void SetHeading(int readCount, int episodeCount) =>
        SetHeading(
            IsActor
                ? StoryUtil.storyBackTexture(m_personOrChorusId)
                : StoryUtil.storyEnsembleTexture(m_personOrChorusId),
            IsActor ? SysString.GetCharaFullName(m_personOrChorusId) : StorySelectMain.TroupeName(m_personOrChorusId),
            readCount, episodeCount);

    protected List<TInfo> FindEpisodes(OrderedDictionary<int, List<TInfo>> episodesByPerson)
    {
        var people = IsActor
            ? [m_personOrChorusId]
            : Screen.teamInfo.GetValueOrDefault(m_personOrChorusId)?.charaList ?? [];
        return [.. people.SelectMany(person => episodesByPerson.GetValueOrDefault(person) ?? [])];
    }

    protected abstract int compareSort(TInfo x, TInfo y);

    protected int ApplyOrder(int comparison) => m_isNewestFirst ? -comparison : comparison;
}
