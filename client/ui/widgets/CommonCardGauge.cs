namespace Quorel.Ui.Widgets;

/// <summary>One of several small gauges in a row.</summary>
public sealed class CommonCardGauge : AutoHierarchy
{
    public enum ColorStrength { Light, Deep }

    [Authored] Sprite m_gauge = null!, m_base = null!;
    [Authored] WidgetColorContainer? m_widget;
    [Authored] int m_value;

    public int Value => m_value;

    /// <summary>The gauge's place in its row, from 1: the number in its object's name.</summary>
    public int Number => Value;

    /// <param name="fillAmount">0 to 1; a full gauge is deep in colour.</param>
    public void SetGauge(float fillAmount)
    {
        SetGauge(fillAmount > 0);
        if (fillAmount <= 0) return;
        m_gauge.Filled = fillAmount;
        Tint(fillAmount == 1 ? ColorStrength.Deep : ColorStrength.Light);
    }

    public void SetGauge(bool enable)
    {
        m_gauge.Enabled = enable;
        if (enable) SetBase(true); // the empty gauge behind
    }

    public void SetGauge(bool enable, ColorStrength strength)
    {
        SetGauge(enable);
        if (!enable) return;
        m_gauge.Filled = 1;
        Tint(strength);
    }

    public void SetBase(bool enable) => m_base.Enabled = enable;

    protected override void Reset()
    {
        setHierarchy(out m_gauge, "Gauge");
        setHierarchy(out m_base, "Base");
        setHierarchy(out m_widget);
        string digitsInName = string.Concat(Object.Name.Where(char.IsAsciiDigit));
        m_value = int.TryParse(digitsInName, out int value) ? value : 0;
    }

    void Tint(ColorStrength strength)
    {
        if (m_widget != null && m_widget.ApplyColorIndex != (int)strength) m_widget.ApplyColor((int)strength);
    }
}
