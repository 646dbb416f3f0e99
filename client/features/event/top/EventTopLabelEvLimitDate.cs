using System.Globalization;

namespace Quorel.Features.Event.Top;

public sealed class EventTopLabelEvLimitDate : CommonLabelObject
{
    public void Init(string event_ed_date) => SetFixedString(Written(event_ed_date));

    /// <summary>"24 December, 20:00".</summary>
    public static string Written(string date) => SysRequest.StringToDate(date).ToString("d MMMM, HH:mm", CultureInfo.InvariantCulture);
}
