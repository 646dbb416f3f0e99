namespace Quorel.Features.Event.Top;

/// <summary>An event's last day on a ribbon.</summary>
public sealed class EventTopNormalCtrlInfo : AutoHierarchy
{
    [Authored] EventTopLabelEvLimitDate m_labelLimitDate = null!;

    public void Init(string event_ed_date, bool open) => m_labelLimitDate.Init(event_ed_date, open);
}
