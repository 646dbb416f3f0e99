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
        m_btnFreeAct.SetGreyedOut(!spot.IsAct);
    }

    /// <summary>Starts an outing from this spot. An outing that waits at another spot is given up first.</summary>
    void StartOuting()
    {
        if (CurrentSpotData is not { IsAct: true, Act: { } act }) return;
        int spot = (int)CurrentSpotData.OutingSpot;
        if (act.OccuredSpot is { } waitingSpot && (int)waitingSpot != spot)
            SysRequestOuting.Retire(act.ProgramId, act.OutingId, (int)waitingSpot, SysRequest.OnSuccess(() =>
            {
                var newAct = new OutingMapActData(m_outingData);
                MapScene.NextDigestTop(newAct.ProgramId, newAct.OutingId, spot);
            }));
        else MapScene.NextDigestTop(act.ProgramId, act.OutingId, spot);
    }
}
