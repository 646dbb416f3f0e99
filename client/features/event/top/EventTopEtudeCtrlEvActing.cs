namespace Quorel.Features.Event.Top;

/// <summary>Leads to the duel that is open.</summary>
public sealed class EventTopEtudeCtrlEvActing : EventTopCtrlEvActing
{
    protected override (int Id, string Limit)? Open(int program) =>
        SysUser.GetEventEtudeProgramObject(program) is { etude_limited_date: { } limit } duel ? (duel.etude_id, limit) : null;
}
