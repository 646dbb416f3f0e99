namespace Quorel.Features.Shop;

/// <summary>
/// The question how many chairs to buy, each of which is room for a card, with what remains of the pearls.
/// </summary>
public sealed class ShopExtendConfirm : Component
{
    public const string Path = "Prefab/UI/Shop/DialogContM_ExtendCaseSetup";

    /// <summary>Chairs, which are room for cards, are sold in fives, at a pearl each.</summary>
    public const int DiamondConsumption = 5;

    /// <summary>The number of chairs that a press of "+" or "-" adds or takes away.</summary>
    const int ChairStep = DiamondConsumption;

    const float RollDuration = 0.3f;

    [Authored]
    Label m_num = null!, m_chairsBefore = null!, m_chairsAfter = null!, m_pearlsBefore = null!, m_pearlsAfter = null!;
    [Authored] CommonButton m_minus = null!, m_plus = null!;

    public int ExtendCount { get; private set; } = ChairStep;

    static int MaxExtendCount
    {
        get
        {
            int missingChairs = Sys.CardListCountMax - SysUser.CardCountMax;
            int stepCount = Math.Min(SysUser.DiamondCount, missingChairs) / ChairStep;
            return stepCount * ChairStep;
        }
    }

    public void Init()
    {
        m_chairsBefore.Text = $"{SysUser.CardCountMax} →";
        m_pearlsBefore.Text = $"{SysUser.DiamondCount:#,0} →";
        m_minus.SetDelegate(_ => AddChairs(-ChairStep));
        m_plus.SetDelegate(_ => AddChairs(ChairStep));
        HeldButton.RepeatWhileHeld(m_minus, m_plus);
        Rolling.Of(m_chairsAfter).Set(SysUser.CardCountMax);
        Rolling.Of(m_pearlsAfter).Set(SysUser.DiamondCount);
        AddChairs(0); // shows the first numbers
    }

    void AddChairs(int count)
    {
        ExtendCount = Math.Clamp(ExtendCount + count, ChairStep, MaxExtendCount);
        m_num.Text = $"{ExtendCount}";
        if (ExtendCount > ChairStep) m_minus.Enable(); else m_minus.Disable();
        if (ExtendCount < MaxExtendCount) m_plus.Enable(); else m_plus.Disable();
        Rolling.Of(m_chairsAfter).RunTo(SysUser.CardCountMax + ExtendCount, RollDuration);
        Rolling.Of(m_pearlsAfter).RunTo(SysUser.DiamondCount - ExtendCount, RollDuration);
    }
}

/// <summary>Tells for how many cards there are chairs now, and what is left of the pearls.</summary>
public sealed class ShopExtendResult : Component
{
    public const string Path = "Prefab/UI/Shop/DialogContM_ExtendCase";

    [Authored]
    Label m_text = null!, m_chairsBefore = null!, m_chairsAfter = null!, m_pearlsBefore = null!, m_pearlsAfter = null!;

    public void Init(int addedChairs)
    {
        m_text.Text = Sp_Dialog_Text13.Text();
        int paidPearls = addedChairs; // a chair costs a pearl
        m_chairsBefore.Text = $"{SysUser.CardCountMax - addedChairs} →";
        m_chairsAfter.Text = $"{SysUser.CardCountMax}";
        m_pearlsBefore.Text = $"{SysUser.DiamondCount + paidPearls:#,0} →";
        m_pearlsAfter.Text = $"{SysUser.DiamondCount:#,0}";
    }
}
