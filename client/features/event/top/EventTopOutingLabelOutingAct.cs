using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

public sealed class EventTopOutingLabelOutingAct : CommonLabelObject
{
    public void SetActLimitTime(DateTime limit, Action ended) => TimeLeft.Show(m_label!, limit, static left =>
        string.Format(SysString.GetEvent(Words.Ev_InfoSet08) ?? "{0}", EventTopLabelEvActing.MinutesAndSeconds(left)), ended);
}
