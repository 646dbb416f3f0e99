using System.Globalization;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Until when an event runs, or since when it's over.</summary>
public sealed class EventTopLabelEvLimitDate : CommonLabelObject
{
    public void Init(string event_ed_date, bool open) =>
        SetLabel(string.Format(SysString.GetEvent(open ? Words.Ev_Until : Words.Ev_Ended) ?? "{0}", Written(event_ed_date)));

    /// <summary>"24 December, 20:00".</summary>
    public static string Written(string date) => SysRequest.StringToDate(date).ToString("d MMMM, HH:mm", CultureInfo.InvariantCulture);
}
