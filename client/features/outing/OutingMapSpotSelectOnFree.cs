namespace Quorel.Features.Outing;

/// <summary>The panel after the event, when the player can start an outing from any spot.</summary>
public sealed class OutingMapSpotSelectOnFree : OutingMapSpotSelectBase
{
    [Authored] CommonButton m_btnFreeAct = null!;
    [Authored] Label m_until = null!;
    OutingMapEventData m_outingData = null!;

    public override void Init(OutingMapEventData data)
    {
        m_outingData = data;
        m_btnFreeAct.SetDelegate(_ => StartOuting());
        m_until.Text = Ot_FreeUntil.Text(data.EndDate);
    }

    public override void SetSpotData(OutingMapSpotData spot)
    {
        CurrentSpotData = spot;
        m_btnFreeAct.SetGreyedOut(!spot.HasOuting);
    }

    /// <summary>Starts an outing from this spot. An outing that waits at another spot is given up first.</summary>
    void StartOuting()
    {
        if (CurrentSpotData is not { HasOuting: true, Outing: { } outing }) return;
        int spot = (int)CurrentSpotData.OutingSpot;
        if (outing.StartSpot is { } waitingSpot && (int)waitingSpot != spot)
            SysRequestOuting.Retire(outing.ProgramId, outing.OutingId, (int)waitingSpot, SysRequest.OnSuccess(() =>
            {
                var newOuting = new OutingMapActData(m_outingData);
                MapScene.NextDigestTop(newOuting.ProgramId, newOuting.OutingId, spot);
            }));
        else MapScene.NextDigestTop(outing.ProgramId, outing.OutingId, spot);
    }
}
