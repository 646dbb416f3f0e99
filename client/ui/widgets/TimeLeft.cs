namespace Quorel.Ui.Widgets;

/// <summary>
/// Shows in a label how long it is until a moment of the game's clock, and calls back once when that moment has come.
/// </summary>
public sealed class TimeLeft : Component
{
    Label m_label = null!;
    Func<TimeSpan, string> m_words = HoursAndMinutes;
    Action? m_ended;
    DateTime m_end;
    long m_shown = -1;

    /// <summary>Starts the countdown in a label, or starts it anew with other values.</summary>
    /// <param name="words">Makes the label's text; called once a second at the most.</param>
    /// <param name="ended">Called when the moment has come; in the next frame when it has passed already.</param>
    public static TimeLeft Show(Label label, DateTime end, Func<TimeSpan, string> words, Action? ended = null)
    {
        var clock = label.Object.GetOrAdd<TimeLeft>();
        (clock.m_label, clock.m_end, clock.m_words, clock.m_ended, clock.m_shown) = (label, end, words, ended, -1);
        clock.Enabled = true;
        clock.Write();
        return clock;
    }

    /// <summary>Writes a time of days as "125:07". A minute counts until it is over.</summary>
    public static string HoursAndMinutes(TimeSpan left)
    {
        int minutes = (int)Math.Ceiling(left.TotalMinutes);
        return $"{minutes / 60:00}:{minutes % 60:00}";
    }

    /// <summary>Writes a time of minutes as "02:15".</summary>
    public static string MinutesAndSeconds(TimeSpan left) => $"{(int)left.TotalMinutes:00}:{left.Seconds:00}";

    protected override void Tick(float step)
    {
        if (Write() > 0) return;
        // The callback may start the next countdown.
        Enabled = false;
        m_ended?.Invoke();
    }

    long Write()
    {
        long left = Math.Max(0, (long)Math.Ceiling((m_end - AppUser.Date).TotalSeconds));
        if (left != m_shown) m_label.Text = m_words(TimeSpan.FromSeconds(m_shown = left));
        return left;
    }
}
