namespace Quorel.Ui.Widgets;

/// <summary>
/// Shows in a label how long it is until a moment of the game's clock, and calls back once when that moment has come.
/// </summary>
public sealed class TimeLeft : Component
{
    Label m_label = null!;
    Func<TimeSpan, string> m_formatTime = HoursAndMinutes;
    Action? m_onEnded;
    DateTime m_endTime;
    long m_shownSeconds = -1;

    /// <summary>Starts the countdown in a label, or starts it anew with other values.</summary>
    /// <param name="formatTime">Makes the label's text; called once a second at the most.</param>
    /// <param name="onEnded">Called when the moment has come; in the next frame when it has passed already.</param>
    public static TimeLeft Show(Label label, DateTime endTime,
        Func<TimeSpan, string> formatTime, Action? onEnded = null)
    {
        var countdown = label.Object.GetOrAdd<TimeLeft>();
        countdown.m_label = label;
        countdown.m_endTime = endTime;
        countdown.m_formatTime = formatTime;
        countdown.m_onEnded = onEnded;
        countdown.m_shownSeconds = -1; // none, so that the label is written at once
        countdown.Enabled = true;
        countdown.UpdateLabel();
        return countdown;
    }

    /// <summary>Writes a time of several days as "125:07". A minute that has begun counts as a whole one.</summary>
    public static string HoursAndMinutes(TimeSpan remainingTime)
    {
        int minutes = (int)Math.Ceiling(remainingTime.TotalMinutes);
        return $"{minutes / 60:00}:{minutes % 60:00}";
    }

    protected override void Tick(float step)
    {
        if (UpdateLabel() > 0) return;
        // This comes before the callback, which may start the next countdown.
        Enabled = false;
        m_onEnded?.Invoke();
    }

    long UpdateLabel()
    {
        long remainingSeconds = Math.Max(0, (long)Math.Ceiling((m_endTime - AppUser.Date).TotalSeconds));
        if (remainingSeconds != m_shownSeconds)
            m_label.Text = m_formatTime(TimeSpan.FromSeconds(m_shownSeconds = remainingSeconds));
        return remainingSeconds;
    }
}
