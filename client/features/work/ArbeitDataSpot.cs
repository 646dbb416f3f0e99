using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Work;

/// <summary>All places of the area, in their order round the town.</summary>
public sealed class ArbeitDataSpot
{
    /// <param name="IsOpen">The player's rank suffices.</param>
    public sealed record SpotData(int SpotId, string SpotName, bool IsOpen, ItemEventInfoObject[] Finds)
    {
        /// <summary>Until then it rests.</summary>
        public DateTime EnableTime { get; internal set; }
        public bool IsReady => EnableTime <= AppUser.Date;
    }

    readonly int m_areaId;

    public IReadOnlyList<SpotData> SpotList { get; }

    public ArbeitDataSpot(int areaId)
    {
        m_areaId = areaId;
        SpotList = [.. Places(areaId).Select(static place => new SpotData(place.workspot_id, WorkText.NameOfPlace(place.workspot_name_id),
            AppUser.Rank >= place.spot_open_rank, ArbeitUnitSelData.FindsOf(place)))];
        DataUpdate();
    }

    public static IEnumerable<MWorkspotObject> Places(int areaId) => (SysMaster.Instance.m_workspot ?? []).Where(row => row.workarea_id == areaId);

    /// <summary>After the server has told anew until when the places rest.</summary>
    public void DataUpdate()
    {
        foreach (var spot in SpotList)
            spot.EnableTime = ArbeitUnitSelData.EndOfRest(Array.Find(SysUser.User.u_workspot ?? [], row => (row.workarea_id, row.workspot_id) == (m_areaId, spot.SpotId)));
    }
}
