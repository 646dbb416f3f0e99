namespace Quorel.Features.Exchange;

/// <summary>The content of a dialog that asks how many times the player takes an offer.</summary>
public sealed class Menu_DialogContM_CountExchange : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContM_CountExchange";

    [Authored] Picture m_img = null!;
    [Authored] Label m_title = null!, m_num = null!, m_note = null!;
    [Authored] CommonButton m_minus = null!, m_plus = null!;

    Offer m_offer = null!;

    public int Count { get; private set; } = 1;

    public void Init(Offer offer)
    {
        m_offer = offer;
        var reward = offer.Reward;
        m_img.Texture = AppResourceManager.Load<Texture>(
            SysPath.GetIcon(reward.type, reward.option_id), AppSceneExchange.TagName);
        m_title.Text = offer.NameWith(SysString.CardNameType.CardName_CharaName_oneLine);
        m_title.ShrinkToFit();
        m_minus.SetDelegate(_ => SetCount(Count - 1));
        m_plus.SetDelegate(_ => SetCount(Count + 1));
        HeldButton.RepeatWhileHeld(m_minus, m_plus);
        SetCount(1);
    }

    void SetCount(int count)
    {
        Count = Math.Clamp(count, 1, m_offer.MaxCount);
        m_num.Text = $"{Count}";
        Enable(m_minus, Count > 1);
        Enable(m_plus, Count < m_offer.MaxCount);
        // Tells why the player can't choose a higher count: the goods cost too much, or no more are left, or both.
        m_note.Text = (Count == m_offer.AffordableCount ? Ec_Dialog_Text08.Text() : "")
            + (Count == m_offer.RemainingCount ? "\n" + Ec_Dialog_Text09.Text() : "");
    }

    static void Enable(CommonButton button, bool isEnabled)
    {
        if (isEnabled) button.Enable();
        else button.Disable();
    }
}
