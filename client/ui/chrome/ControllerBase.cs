namespace Quorel.Ui.Chrome;

/// <summary>A gauge with its numbers, and the time to its next point.</summary>
public abstract class ControllerBase : Component
{
    const int OffColorIndex = 0, OnColorIndex = 1;

    [Authored] protected Table? m_tableValue;

    /// <summary>The digits of the time, from the last digit of the seconds.</summary>
    [Authored] protected Sprite[] m_time = [];
    [Authored] protected Sprite[] m_valueNum = [], m_valueDeno = [];

    /// <summary>The parts that change their colour when the value is above its maximum.</summary>
    [Authored] public WidgetColorContainer[] m_color = [];
    [Authored] protected Sprite? m_gauge, m_gaugeMax;
    [Authored] protected SceneObject? m_maxObject, m_timeObject;

    int m_shownValue = -1, m_shownMaxValue = -1, m_shownTimeDigits = -1;

    public abstract void OnUpdate();

    protected void setTime(int minutes, int seconds)
    {
        // The time as one number of four digits: 12:34 is 1234.
        int shownMinutes = minutes % 100, shownSeconds = seconds % 100;
        int timeDigits = shownMinutes * 100 + shownSeconds;
        if (timeDigits == m_shownTimeDigits) return;
        m_shownTimeDigits = timeDigits;
        for (int i = 0; i < m_time.Length; i++, timeDigits /= 10) m_time[i].Name = s_timeSprites[timeDigits % 10];
    }

    static readonly string[] s_timeSprites = [.. Enumerable.Range(0, 10).Select(static digit => $"Num_Time_{digit}")];

    /// <param name="restSeconds">Seconds to the next point.</param>
    protected void Show(int value, int maxValue, int restSeconds)
    {
        setTime(restSeconds / 60, restSeconds % 60);
        setGauge(value, maxValue);
    }

    protected void setGauge(int currentValue, int maxValue)
    {
        if (maxValue == 0 || (currentValue == m_shownValue && maxValue == m_shownMaxValue)) return;
        (m_shownValue, m_shownMaxValue) = (currentValue, maxValue);
        bool hasValueChangedLength = Digits.Show(m_valueNum, currentValue, "Num_Gauge");
        bool hasMaxChangedLength = Digits.Show(m_valueDeno, maxValue, "Num_Gauge");
        if (hasValueChangedLength || hasMaxChangedLength) m_tableValue?.ArrangeSoon();
        foreach (var colours in m_color)
            colours.ApplyColorIndex = currentValue > maxValue ? OnColorIndex : OffColorIndex;
        float fillRatio = (float)currentValue / maxValue;
        bool isFull = fillRatio >= 1;
        if (m_gauge != null) m_gauge.Filled = Math.Min(fillRatio, 1);
        if (m_maxObject != null) m_maxObject.Active = isFull;
        if (m_timeObject != null) m_timeObject.Active = !isFull;
        if (m_gaugeMax == null) return;
        m_gaugeMax.Object.Active = isFull;
        float overflow = fillRatio - 1;
        m_gaugeMax.Filled = Math.Clamp(overflow, 0, 1);
    }
}
