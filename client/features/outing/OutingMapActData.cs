namespace Quorel.Features.Outing;

/// <summary>The outing on which a cast can go now. There is only one at a time.</summary>
public sealed class OutingMapActData
{
    public OutingMapActData(OutingMapEventData outingData)
    {
        if (SysUser.GetProgramOutingObject(outingData.ProgramId, outingData.IsEventEnd) is not { } userOuting) return;
        ProgramId = userOuting.program_id;
        OutingId = userOuting.outing_id;
        StartSpot = (Sys.OutingSpot?)userOuting.spot_id;
        var outing = SysMaster.GetProgramOutingObject(ProgramId, OutingId);
        OutingType = (Sys.OutingType)(outing?.outing_type ?? 0);
        NameId = outing?.outing_name_id ?? 0;
        // After the event, outings go on until the map closes.
        var mapClosing = outingData.EndDate;
        LimitDate = outingData.IsEventEnd ? mapClosing : outingData.EventEndDate;
        if (outingData.IsEventEnd) return;
        var outingLimit = SysRequest.StringToDate(userOuting.outing_limited_date!);
        if (outingLimit < LimitDate) LimitDate = outingLimit;
    }

    public int ProgramId { get; }
    public int OutingId { get; }
    public int NameId { get; }
    public Sys.OutingType OutingType { get; }
    public DateTime LimitDate { get; }

    /// <summary>The spot that the outing leaves from; null when the player may choose any.</summary>
    public Sys.OutingSpot? StartSpot { get; }
    public Sys.OutingSpot? OccuredSpot => StartSpot;
    public bool CanStillStart => LimitDate > AppUser.Date;
    public bool IsOccured => CanStillStart;
}
