namespace Quorel.Ui.Chrome;

/// <summary>A data asset that lists the background pictures of the screens that prepare a lesson or a show.</summary>
public sealed class PreBgDataAsset
{
    public const string PATH_ASSET = "DataAsset/PreBg/BgMaster.asset";

    /// <summary>
    /// The pictures of one event, or of all programs outside events when <paramref name="EventId"/> is 0. A kind may
    /// have none.
    /// </summary>
    public sealed record PathSet(int EventId, string PathLesson = "", string PathDigest = "",
        string PathPerformance = "", string PathOutingSpot01 = "", string PathOutingSpot02 = "",
        string PathOutingSpot03 = "", string PathOutingSpot04 = "");

    public List<PathSet> m_pathSetList = [];

    public PathSet? GetPathSet(int event_id) => m_pathSetList.Find(set => set.EventId == event_id);
}
