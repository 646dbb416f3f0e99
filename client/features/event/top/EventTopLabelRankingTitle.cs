using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Places can still change, or they can't.</summary>
public sealed class EventTopLabelRankingTitle : CommonLabelObject
{
    public void Init(bool open) => SetLabel(SysString.GetEvent(open ? Words.Ev_CurrentRanking : Words.Ev_FinalRanking) ?? "");
}
