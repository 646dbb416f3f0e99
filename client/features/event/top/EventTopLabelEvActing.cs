using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>What waits on stage: lessons, or an extra show for some minutes more.</summary>
public class EventTopLabelEvActing : CommonLabelObject
{
    protected virtual Words Countdown => Words.Ev_Badge03;

    public void SetLabelActing() => SetLabel(Words.Ev_Badge04.Text());

    /// <param name="ended">The time is up.</param>
    public void SetLabelDigest(DateTime end, Action ended)
    {
        string words = SysString.GetEvent(Countdown) ?? "{0}";
        TimeLeft.Show(m_label!, end, left => string.Format(words, MinutesAndSeconds(left)), ended);
    }

    /// <summary>"125:07", for shows that are open for some hours, and "20 d" for those of an encore, which stay as long as it does.</summary>
    public static string MinutesAndSeconds(TimeSpan time) =>
        time.Days > 0 ? $"{time.Days} {SysString.UnitDay}" : $"{(int)time.TotalMinutes:000}:{time.Seconds:00}";
}
