namespace Quorel.Features.Outing;

/// <summary>The outing that can be gone on now; there is one at a time.</summary>
public sealed class OutingMapActData
{
    public OutingMapActData(OutingMapEventData data)
    {
        if (SysUser.GetProgramOutingObject(data.ProgramId, data.IsEventEnd) is not { } userOuting) return;
        (ProgramId, OutingId, OccuredSpot) = (userOuting.program_id, userOuting.outing_id, (Sys.OutingSpot?)userOuting.spot_id);
        var outing = SysMaster.GetProgramOutingObject(ProgramId, OutingId);
        (OutingType, NameId) = ((Sys.OutingType)(outing?.outing_type ?? 0), outing?.outing_name_id ?? 0);
        LimitDate = data.IsEventEnd ? data.EndDate : data.EventEndDate;
        if (!data.IsEventEnd && SysRequest.StringToDate(userOuting.outing_limited_date!) is var outingLimit && outingLimit < LimitDate)
            LimitDate = outingLimit;
    }

    public int ProgramId { get; }
    public int OutingId { get; }
    public int NameId { get; }
    public Sys.OutingType OutingType { get; }
    public DateTime LimitDate { get; }

    /// <summary>The spot that the outing leaves from; null when the player may choose any.</summary>
    public Sys.OutingSpot? OccuredSpot { get; }
    public bool IsOccured => LimitDate > AppUser.Date;
}
