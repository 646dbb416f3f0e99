namespace Quorel.Features.Work;

/// <summary>What a visit to the town is about: its places, the two who came, and what is paid more today.</summary>
public sealed class ArbeitDataManager : SingletonComponent<ArbeitDataManager>
{
    public int AreaId { get; private set; }
    public ArbeitDataSpot Spot { get; private set; } = null!;
    public ArbeitDataChara Chara { get; private set; } = null!;
    public ArbeitDataCampaign Campaign { get; } = new();

    public void Create(AppSceneArbeit.SceneData sceneData) =>
        (AreaId, Spot, Chara) = (sceneData.areaId, new(sceneData.areaId),
            new(sceneData.cardNums, sceneData.areaId, AppSceneArbeit.TagName));

    /// <summary>Everything that belongs to this area and this pair.</summary>
    public IEnumerator DownloadPaths(Action<IEnumerable<string>> result)
    {
        for (var area = Spot.DownloadPaths(paths => result([.. Chara.DownloadPaths(), .. paths])); area.MoveNext();)
            yield return null;
    }

    /// <summary>The server has told anew until when the place rests.</summary>
    public void DataUpdate(int spotId) => Spot.DataUpdate(spotId);

    /// <summary>From now on the two talk about this place.</summary>
    public void Change(int spotId) => Chara.Change(spotId);
}
