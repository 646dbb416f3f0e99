namespace Quorel.Features.Event.Top;

/// <summary>All points of the event so far.</summary>
public sealed class EventTopLabelEvPoint : CommonLabelObject
{
    public void Init(int event_id) => SetLabel(SysString.CreateSeparatedStringOrhyphen(SysUser.GetEventPoint(event_id)));
}
