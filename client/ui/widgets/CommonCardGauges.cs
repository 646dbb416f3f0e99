namespace Quorel.Ui.Widgets;

/// <summary>Shows a card's closeness, training or bloom in a row of gauge pieces.</summary>
public sealed class CommonCardGauges : AutoHierarchy
{
    /// <summary>The closeness that fills one piece of the gauge.</summary>
    const int IntimacyPerGauge = 100;

    [Authored] CommonCardGauge[] m_gauges = [];

    /// <summary>The value as a number, for gauges that are too short to tell it.</summary>
    [Authored] Label? m_points;

    /// <summary>Fills the pieces one after the other, of which each stands for <paramref name="scale"/>.</summary>
    /// <param name="value_max">Decides how many pieces there are.</param>
    public void Set(int value, int value_max, float scale)
    {
        int neededPieceCount = (int)scale == 0 ? 0 : value_max / (int)scale;
        foreach (var gauge in m_gauges)
        {
            bool isPieceNeeded = gauge.Value <= neededPieceCount;
            gauge.SetBase(isPieceNeeded);
            int earlierPieces = gauge.Value - 1;
            float filledPieces = value / scale;
            gauge.SetGauge(Math.Clamp(filledPieces - earlierPieces, 0, 1));
        }
    }

    public void SetIntimacy(int intimacy, int intimacy_max)
    {
        Set(intimacy, intimacy_max, IntimacyPerGauge);
        if (m_points != null) m_points.Text = NumberText.Of(intimacy);
    }

    public void SetTraining(int training) => Set(training, Sys.SpecialtrainingMax, scale: 1);

    /// <param name="fullIndex">Pieces up to this one are full; the next is filled in part.</param>
    public void SetTraining(int fullIndex, float fillAmount)
    {
        foreach (var gauge in m_gauges)
        {
            bool isFull = gauge.Value <= fullIndex, isPartlyFilled = gauge.Value == fullIndex + 1;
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
            bool isLit = gauge.Value <= Math.Max(bestBloomOfGroup, cardBloom);
            bool isDeep = cardBloom == gauge.Value || cardBloom >= bestBloomOfGroup;
            gauge.SetGauge(isLit, isDeep ? CommonCardGauge.ColorStrength.Deep : CommonCardGauge.ColorStrength.Light);
        }
    }

    protected override void Reset()
    {
        setHierarchyArray(out m_gauges);
        setHierarchy(out m_points, "Points");
    }
}
