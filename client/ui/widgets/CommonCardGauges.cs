namespace Quorel.Ui.Widgets;

/// <summary>Shows a card's closeness, training or bloom in a row of small gauges.</summary>
public sealed class CommonCardGauges : AutoHierarchy
{
    /// <summary>The closeness that fills one gauge of the row.</summary>
    const int IntimacyPerGauge = 100;

    [Authored] CommonCardGauge[] m_gauges = [];

    /// <summary>The value as a number, for gauges that are too short to tell it.</summary>
    [Authored] Label? m_points;

    /// <summary>Fills the gauges one after the other.</summary>
    /// <param name="value_max">Decides how many gauges are shown.</param>
    public void Set(int value, int value_max, float valuePerGauge)
    {
        int shownGaugeCount = (int)valuePerGauge == 0 ? 0 : value_max / (int)valuePerGauge;
        float filledGaugeCount = value / valuePerGauge;
        foreach (var gauge in m_gauges)
        {
            gauge.SetBase(enable: gauge.Number <= shownGaugeCount);
            int gaugesBeforeThis = gauge.Number - 1;
            gauge.SetGauge(fillAmount: Math.Clamp(filledGaugeCount - gaugesBeforeThis, 0, 1));
        }
    }

    public void SetIntimacy(int intimacy, int intimacy_max)
    {
        Set(intimacy, intimacy_max, IntimacyPerGauge);
        if (m_points != null) m_points.Text = NumberText.Of(intimacy);
    }

    public void SetTraining(int training) => Set(training, Sys.SpecialtrainingMax, valuePerGauge: 1);

    /// <param name="lastFullGauge">Gauges up to this one, from 1, are full; the next is filled in part.</param>
    public void SetTraining(int lastFullGauge, float fillAmount)
    {
        foreach (var gauge in m_gauges)
        {
            bool isFull = gauge.Number <= lastFullGauge;
            bool isPartlyFilled = gauge.Number == lastFullGauge + 1;
            float partialFill = isPartlyFilled ? fillAmount : 0;
            gauge.SetGauge(isFull ? 1 : partialFill);
        }
    }

    /// <summary>
    /// Shows a card's stage of bloom in a deep colour, and stages that another card of its group has reached in a pale
    /// one.
    /// </summary>
    public void SetBloom(int cardBloom, int bloom_group_id, bool isMyCard)
    {
        int bestBloomOfGroup =
            isMyCard && CardBloomManager.Instance is { } blooms ? blooms.GetBloomNum(bloom_group_id) : 0;
        foreach (var gauge in m_gauges)
        {
            bool isLit = gauge.Number <= Math.Max(bestBloomOfGroup, cardBloom);
            bool isDeep = cardBloom == gauge.Number || cardBloom >= bestBloomOfGroup;
            gauge.SetGauge(isLit, isDeep ? CommonCardGauge.ColorStrength.Deep : CommonCardGauge.ColorStrength.Light);
        }
    }

    protected override void Reset()
    {
        setHierarchyArray(out m_gauges);
        setHierarchy(out m_points, "Points");
    }
}
