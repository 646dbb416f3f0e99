namespace Quorel.Features.Work;

/// <summary>The data of a visit to the town: its places, the two actors, and today's extra pay.</summary>
public sealed class ArbeitDataManager : SingletonComponent<ArbeitDataManager>
{
    public int AreaId { get; private set; }
    public ArbeitDataSpot Spot { get; private set; } = null!;
    public ArbeitDataChara Chara { get; private set; } = null!;
    public ArbeitDataCampaign Campaign { get; } = new();

    public void Create(AppSceneArbeit.SceneData sceneData)
    {
        AreaId = sceneData.areaId;
        Spot = new(sceneData.areaId);
        Chara = new(sceneData.cardNums, sceneData.areaId, AppSceneArbeit.TagName);
    }

    /// <summary>Passes on the paths of all files that belong to this area and this pair.</summary>
    public IEnumerator DownloadPaths(Action<IEnumerable<string>> onPathsFound)
    {
        for (var steps = Spot.DownloadPaths(paths =>
            onPathsFound([.. Chara.DownloadPaths(), .. paths])); steps.MoveNext();)
            yield return null;
    }

    /// <summary>Updates until when a place rests, after the server has told it anew.</summary>
    public void DataUpdate(int spotId) => Spot.DataUpdate(spotId);

    /// <summary>Lets the two actors talk about this place from now on.</summary>
    public void Change(int spotId) => Chara.Change(spotId);
}
