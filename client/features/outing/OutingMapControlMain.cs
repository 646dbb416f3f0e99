namespace Quorel.Features.Outing;

/// <summary>The panel beside the map, with what the chosen spot offers.</summary>
public sealed class OutingMapControlMain : ScreenPage
{
    [Authored, Plays("On", "Turn")] Animator m_page = null!;
    [Authored] Label m_spotName = null!, m_spotWay = null!;
    [Authored] OutingMapSpotSelectOnGoing m_onGoing = null!;
    [Authored] OutingMapSpotSelectOnFree m_onFree = null!;
    OutingMapEventData m_outingData = null!;

    /// <summary>
    /// The content of the panel, for a running or an ended event. It isn't changed when the event ends during the
    /// visit.
    /// </summary>
    public OutingMapSpotSelectBase CurrentSelect { get; private set; } = null!;

    public void Init(OutingMapEventData data)
    {
        m_outingData = data;
        CurrentSelect = data.IsEventEnd ? m_onFree : m_onGoing; // the panel for after the event, or the one during it
        m_onGoing.Object.Active = CurrentSelect == m_onGoing;
        m_onFree.Object.Active = CurrentSelect == m_onFree;
        CurrentSelect.Init(data);
    }

    public void SetSpotData(OutingMapSpotData spot)
    {
        int spotNumber = (int)spot.OutingSpot;
        m_page.Restart("Turn");
        m_spotName.Text = OutingMapUtil.NameOf(m_outingData.OutingMapId, spotNumber);
        m_spotWay.Text = OutingMapUtil.ActivityOf(m_outingData.OutingMapId, spotNumber);
        CurrentSelect.SetSpotData(spot);
    }
}
