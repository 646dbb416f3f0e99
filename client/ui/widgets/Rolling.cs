namespace Quorel.Ui.Widgets;

/// <summary>
/// Lets the number in a label, or the filling of a gauge, run to its new value. Digit sprites run in
/// <see cref="CommonPoint"/>.
/// </summary>
public sealed class Rolling : Component
{
    const float Usual = 0.8f;

    string m_format = "{0:#,0}";
    double m_from, m_to;
    float m_time, m_length;
    long m_shown = long.MinValue;
    Action? m_arrived;

    public bool IsRolling => m_time < m_length;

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
        (m_from, m_to, m_time, m_length, m_shown) = (value, value, 0, 0, long.MinValue);
        Write(value);
    }

    /// <param name="arrived">Called when the value is reached, or when <see cref="Finish"/> was called.</param>
    public void To(double value, float seconds = Usual, Action? arrived = null) =>
        (m_from, m_to, m_time, m_length, m_arrived) = (Value, value, 0, Math.Max(seconds, float.Epsilon), arrived);

    /// <summary>Shows the first value at once, and runs to each later one.</summary>
    public void Follow(double value, float seconds = Usual / 2)
    {
        if (m_shown == long.MinValue) Set(value);
        else To(value, seconds);
    }

    /// <summary>Jumps to the final value, for players who don't want to wait.</summary>
    public void Finish()
    {
        if (!IsRolling) return;
        m_time = m_length;
        Write(m_to);
        var arrived = m_arrived;
        m_arrived = null;
        arrived?.Invoke();
    }

    protected override void Tick(float step)
    {
        if (!IsRolling) return;
        if (m_time + step >= m_length) Finish();
        else
        {
            m_time += step;
            Write(m_from + (m_to - m_from) * (m_time / m_length));
        }
    }

    void Write(double value)
    {
        Value = value;
        if (Object.Get<Sprite>() is { } gauge)
        {
            double over = value - Math.Floor(value);
            gauge.Filled = value > 0 && over == 0 ? 1 : (float)over;
        }
        if (Object.Get<Label>() is not { } label || (long)value == m_shown) return;
        label.Text = string.Format(CultureInfo.InvariantCulture, m_format, m_shown = (long)value);
    }
}
