/*
 * Writes the time left until a limit as minutes and seconds, and hands the caller's end callback
 * to TimeLeft.Show.
 */
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

public sealed class EventTopOutingLabelOutingAct : CommonLabelObject
{
    public void SetActLimitTime(DateTime limit, Action ended) => TimeLeft.Show(m_label!, limit, static left =>
        Words.Ev_InfoSet08.Text(EventTopLabelEvActing.MinutesAndSeconds(left)), ended);
}
