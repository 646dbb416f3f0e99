namespace Quorel.Ui.Widgets;

/// <summary>
/// Lets the number in a label, or the filling of a gauge, run to its new value. Digit sprites run in
/// <see cref="CommonPoint"/>.
/// </summary>
public sealed class Rolling : Component
{
    const float DefaultDuration = 0.8f;

    /// <summary>The value of <see cref="m_shownValue"/> when the label must be written again in any case.</summary>
    const long NothingShown = long.MinValue;

    string m_format = "{0:#,0}";
    double m_startValue, m_targetValue;
    float m_time, m_duration;
    long m_shownValue = NothingShown;
    Action? m_onArrived;

    public bool IsRolling => m_time < m_duration;

    /// <summary>The value that shows now.</summary>
    public double Value { get; private set; }

    /// <param name="format">The format of the whole number, such as "{0:#,0} pt".</param>
    public static Rolling Of(Label label, string format = "{0:#,0}")
    {
        var rolling = label.Object.GetOrAdd<Rolling>();
        rolling.m_format = format;
        return rolling;
    }

    /// <summary>
    /// Lets a gauge run, for which 1 is full. At 2.3 it has been filled twice over, as experience over two ranks does.
    /// </summary>
    public static Rolling Of(Sprite gauge) => gauge.Object.GetOrAdd<Rolling>();

    /// <summary>
    /// Shows a value at once, even when something else was written into the label meanwhile, for instance to measure
    /// its letters.
    /// </summary>
    public void Set(double value)
    {
        m_startValue = m_targetValue = value;
        m_time = m_duration = 0;
        m_shownValue = NothingShown;
        ShowValue(value);
    }

    /// <param name="onArrived">Called when the value is reached, or when <see cref="Finish"/> was called.</param>
    public void RunTo(double value, float seconds = DefaultDuration, Action? onArrived = null)
    {
        m_startValue = Value;
        m_targetValue = value;
        m_time = 0;
        m_duration = Math.Max(seconds, float.Epsilon);
        m_onArrived = onArrived;
    }

    /// <summary>Shows the first value at once, and runs to each later one.</summary>
    public void Follow(double value, float seconds = DefaultDuration / 2)
    {
        if (m_shownValue == NothingShown) Set(value);
        else RunTo(value, seconds);
    }

    /// <summary>Jumps to the final value, for players who don't want to wait.</summary>
    public void Finish()
    {
        if (!IsRolling) return;
        m_time = m_duration;
        ShowValue(m_targetValue);
        var onArrived = m_onArrived;
        m_onArrived = null;
        onArrived?.Invoke();
    }

    protected override void Tick(float step)
    {
        if (!IsRolling) return;
        if (m_time + step >= m_duration) Finish();
        else
        {
            m_time += step;
            ShowValue(m_startValue + (m_targetValue - m_startValue) * (m_time / m_duration));
        }
    }

    void ShowValue(double value)
    {
        Value = value;
        if (Object.Get<Sprite>() is { } gauge)
        {
            double fraction = value - Math.Floor(value);
            bool isFull = value > 0 && fraction == 0;
            gauge.Filled = isFull ? 1 : (float)fraction;
        }
        if (Object.Get<Label>() is not { } label || (long)value == m_shownValue) return;
        label.Text = string.Format(CultureInfo.InvariantCulture, m_format, m_shownValue = (long)value);
    }
}
