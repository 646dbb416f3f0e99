using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Until when an event runs, or since when it's over.</summary>
public sealed class EventTopLabelEvLimitDate : CommonLabelObject
{
    public void Init(string event_ed_date, bool open) =>
        SetLabel((open ? Words.Ev_Until : Words.Ev_Ended).Text(SysRequest.StringToDate(event_ed_date)));
}
