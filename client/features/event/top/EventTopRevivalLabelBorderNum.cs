using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>How much applause a show asks for at a level.</summary>
public sealed class EventTopRevivalLabelBorderNum : CommonLabelObject
{
    MProgramPerformanceObject m_show = null!;

    public void Init(MProgramPerformanceObject show) => m_show = show;
    public void SetPoint(int level) => SetLabel($"{ShowRules.Need(m_show.satisfy_point, m_show.level_coefficient ?? "1", level):#,0}");
}
