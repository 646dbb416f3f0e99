namespace Quorel.Features.Event.Top;

/// <summary>What is left of the points that can be spent.</summary>
public sealed class EventTopLabelRemainingEvPoint : CommonLabelObject
{
    public void Init(int event_id) => SetLabel(SysString.CreateSeparatedStringOrhyphen(SysUser.GetRemainingEventPoint(event_id)));
}
