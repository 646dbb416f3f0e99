namespace Quorel.Features.Outing;

/// <summary>
/// The map itself: four stamps, the trail that is sewn from one to the next, and an arrow that hops to the chosen one.
/// </summary>
public sealed class OutingMapControl3D : Component
{
    const float HopTime = 0.25f, HopHeight = 60;

    /// <summary>The places of the spots' stamps.</summary>
    [Authored] SceneObject[] m_linkSpot = [];
    /// <summary>
    /// The pieces of the trail. Each leads from one spot to the next, so the first one leads to the second spot.
    /// </summary>
    [Authored, Plays("Off", "On", "In")] Animator[] m_trail = [];
    [Authored] SceneObject m_arrow = null!;

    OutingMapSpot[] m_spots = [];
    OutingMapSpot m_selectedSpot = null!;
    Routine? m_arrowHop;

    /// <summary>Called with the spot that is chosen now.</summary>
    public Action<OutingMapSpotData>? OnClickSpot { get; set; }
    public OutingMapSpotData SelectedSpot => m_selectedSpot.Data;
    public OutingMapSpotData? NewestSpot => m_spots.LastOrDefault(static spot => spot.Data.IsOpen)?.Data;

    public void Init(OutingMapEventData outingData, OutingMapSpotDataCollection spots, int? preferredSpotId)
    {
        App.Assert(m_linkSpot.Length == spots.Count, "linkSpotとおでかけ先情報の数が合いません");
        m_spots = [.. m_linkSpot.Take(spots.Count).Select((link, i) =>
        {
            var spot = AppUIManager.CreateInstance<OutingMapSpot>(OutingMapResourceManager.Path_OutingSpotSel_Spot,
                link, AppSceneOutingMap.TagName);
            spot.Init(outingData, spots.GetSpotDataBy(i + 1)!, Select);
            return spot;
        })];
        for (int i = 0; i < m_trail.Length; i++) m_trail[i].Restart(m_spots[i + 1].Data.IsUnlocked ? "On" : "Off");
        var defaultSpot = spots.GetDefaultSelectSpotData(preferredSpotId);
        Select(Array.Find(m_spots, spot => spot.Data == defaultSpot) ?? m_spots[0]);
    }

    void Select(OutingMapSpot spot)
    {
        spot.ShakeLock();
        if (spot == m_selectedSpot) return;
        bool hasArrow = m_selectedSpot != null;
        m_selectedSpot?.RemoveArrow();
        m_selectedSpot = spot;
        spot.SetArrow(); // the mark on the spot itself; the arrow above it follows below
        m_arrowHop?.Stop();
        var arrowTarget = spot.Object.Parent!.Position;
        if (hasArrow) m_arrowHop = Run(HopArrow(m_arrow.Position, arrowTarget));
        else m_arrow.Position = arrowTarget;
        OnClickSpot?.Invoke(spot.Data);
    }

    IEnumerator HopArrow(Vector3 startPosition, Vector3 endPosition)
    {
        for (float time = 0; time < HopTime; time += Time.Step)
        {
            float progress = time / HopTime;
            float height = HopHeight * MathF.Sin(MathF.PI * progress);
            m_arrow.Position = Vector3.Lerp(startPosition, endPosition, progress) + new Vector3(0, height, 0);
            yield return null;
        }
        m_arrow.Position = endPosition;
    }

    /// <summary>Shows how a spot opens: the trail is sewn on to it, and its lock falls off.</summary>
    public IEnumerator PlayReleaseEffect(OutingMapSpotDataCollection spots, Sys.OutingSpot spot_id)
    {
        int spotIndex = (int)spot_id - 1;
        if (spotIndex > 0)
        {
            var trailToSpot = m_trail[spotIndex - 1];
            trailToSpot.Restart("In");
            yield return Wait.Seconds(trailToSpot.Length);
        }
        yield return m_spots[spotIndex].Open();
        foreach (var spot in m_spots) spot.Refresh(spots.GetSpotDataBy((int)spot.Data.OutingSpot)!);
        OnClickSpot?.Invoke(m_selectedSpot.Data); // the panel beside the map shows the new data
    }
}
