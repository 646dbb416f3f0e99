using Words = Quorel.Text.FixedStringAppStringD_ArbeitSpot.ID;

namespace Quorel.Features.Work;

/// <summary>All places of the area, in their order round the town. Their numbers count from 1.</summary>
public sealed class ArbeitDataSpot
{
    /// <param name="openRank">The player's rank from which the place is open.</param>
    /// <param name="dropItemList">What may be found at the place beside the coins.</param>
    public sealed record SpotData(int spotId, int spotNameId, int openRank, ItemEventInfoObject[] dropItemList)
    {
        public bool openFlg { get; } = AppUser.Rank >= openRank;
        public string spotName => ((Words)spotNameId).Text();

        /// <summary>The time until which the place rests.</summary>
        public DateTime enableTime { get; internal set; }
        public bool IsReady => openFlg && enableTime <= AppUser.Date;
    }

    /// <summary>The degrees on either side of a place within which the place counts as being in front.</summary>
    const float DispRangeHalfAngle = 7.5f;

    readonly int m_areaId;

    public IReadOnlyList<SpotData> SpotList { get; }

    public ArbeitDataSpot(int areaId)
    {
        m_areaId = areaId;
        SpotList = [.. Places(areaId).Select(static place => new SpotData(place.workspot_id, place.workspot_name_id,
            place.spot_open_rank, ArbeitUnitSelData.GetPossibleItems(place)))];
        foreach (var spot in SpotList) DataUpdate(spot.spotId);
    }

    public static IEnumerable<MWorkspotObject> Places(int areaId) =>
        (SysMaster.Instance.m_workspot ?? []).Where(row => row.workarea_id == areaId);

    public SpotData? GetSpotData(int spotId) => SpotList.FirstOrDefault(spot => spot.spotId == spotId);
    public SpotData? GetSpotDataForIdx(int idx) => idx < SpotList.Count ? SpotList[idx] : null;

    public bool IsSpotOpen(int spotId) => GetSpotData(spotId) is { openFlg: true };
    public int OpenCnt() => SpotList.Count(static spot => spot.openFlg);

    public TimeSpan GetRemainTime(int spotId) => GetSpotData(spotId) is { } spot && spot.enableTime > AppUser.Date
        ? spot.enableTime - AppUser.Date : TimeSpan.Zero;
    public bool IsEnable(int spotId) => GetRemainTime(spotId) == TimeSpan.Zero;

    [ForPatches] public static bool IsDispRange(float currentAngle) => IsNearPlace(currentAngle);

    /// <summary>Whether the town is turned near enough to a place to show its name and button.</summary>
    /// <param name="currentAngle">By how many degrees the town is turned away from the current place.</param>
    public static bool IsNearPlace(float currentAngle)
    {
        const float minAngleNearNextPlace = ArbeitMapMain.IntervalAreaAngle - DispRangeHalfAngle;
        return MathF.Abs(currentAngle) is <= DispRangeHalfAngle or >= minAngleNearNextPlace;
    }

    public void DataUpdate(int spotId)
    {
        if (GetSpotData(spotId) is { } spot)
            spot.enableTime = ArbeitUnitSelData.EndOfRest(Array.Find(SysUser.User.u_workspot ?? [],
                row => (row.workarea_id, row.workspot_id) == (m_areaId, spotId)));
    }

    /// <summary>
    /// Passes on the paths of the town, its finds and its sequences. The area's data asset is downloaded first, as it
    /// names the sequences.
    /// </summary>
    public IEnumerator DownloadPaths(Action<IEnumerable<string>> onPathsFound)
    {
        string areaAsset = AppSceneArbeit.Path.GetArea(m_areaId);
        SysDownload.Download(areaAsset, AppSceneArbeit.TagName);
        do yield return null;
        while (AppResourceManager.IsDownload);
        onPathsFound(
        [
            AppSceneArbeit.Path.GetTalkArea(m_areaId), AppSceneArbeit.Path.GetAreaEnv(m_areaId),
            AppSceneArbeit.Path.GetAreaAudience(m_areaId),
            .. SpotList.Select(spot => AppSceneArbeit.Path.GetAreaSpot(m_areaId, spot.spotId)),
            .. SpotList.SelectMany(static spot => spot.dropItemList)
                .Select(static item => SysPath.GetIcon(item.type, item.option_id)),
            .. ArbeitReelManager.Paths(AppResourceManager.Load<ArbeitDataAsset>(areaAsset, AppSceneArbeit.TagName)
                ?? new()),
        ]);
    }
}
