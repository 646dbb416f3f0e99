namespace Quorel.Features.Theater.Show;

/// <summary>Shows how much is left of a play.</summary>
public sealed class PerformanceTimeManager : SingletonComponent<PerformanceTimeManager>
{
    int m_second = -1, m_length;
    Label? m_timeLabel;

    public void TargetLabel(Label label) => m_timeLabel = label;

    /// <param name="seconds">The length of the whole play.</param>
    public void SetLength(int seconds) => (m_length, m_second) = (seconds, -1);

    /// <param name="time">The seconds since the play began.</param>
    public void UIUpdate(double time)
    {
        if ((int)time == m_second || m_timeLabel == null) return;
        m_second = (int)time;
        int secondsLeft = Math.Max(0, m_length - m_second);
        m_timeLabel.Text = $"{secondsLeft / 60:00}:{secondsLeft % 60:00}";
    }
}
