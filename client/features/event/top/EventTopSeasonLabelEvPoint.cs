namespace Quorel.Features.Event.Top;

/// <summary>A number of things, with their unit where they have one.</summary>
public sealed class EventTopSeasonLabelEvPoint : CommonLabelObject
{
    public void Init(int event_id, int? unit_name_id) =>
        SetLabel(SysString.CreateSeparatedStringOrhyphen(SysUser.GetEventPoint(event_id)) + SysString.GetEventUnitName(unit_name_id));
}
